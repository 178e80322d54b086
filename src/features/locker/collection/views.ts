// The page of an item's copies, the page of a copy just won, and the note that the market is still to come.
import type { CollectionCopy } from '../../../rules/items/collection.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { type Child, h } from '../../../ui/element.ts';
import { on } from '../../../ui/taps.ts';
import { button } from '../../../ui/widgets/button.ts';
import { tag } from '../../../ui/widgets/pills.ts';
import { largeSign } from '../../../ui/widgets/state-note.ts';
import { boxPicture } from '../box-show/pictures.ts';
import { oneAtATime } from '../frame/buying/actions.ts';
import { backButton, titledHead } from '../frame/parts.ts';
import { breakUpCopy } from './break-up.ts';
import type { CasesTab } from './cases-tab.ts';
import { markUniqueCopies } from './contract.ts';
import { copiesInOrder, isSkinEquipped } from './copies.ts';
import { copyLines, copyName, framedPicture, lockWords, oneOfOnePill, statBars } from './copy-parts.ts';
import type { CollectionView, Desk, Drawn } from './desk.ts';
import { revealCard } from './reveal-card.ts';
import { openCopyViewer, skinButton, tryOnCopy } from './wearing.ts';

const column = (...parts: Child[]): Drawn => ({ el: h('div', { class: 'lk-fill' }, parts) });

/**
 * The copy is marked as a list of one against the record's items, because the lock words are read
 * from a marked copy. A second tap is ignored while the first break-up is still running.
 */
const breakButton = (desk: Desk, copy: CollectionCopy) =>
  button(textCatalogue.collection.brk.button, {
    size: 'small',
    art: boxPicture('key-piece'),
    locked: lockWords(markUniqueCopies([copy], desk.record.items)[0]),
    onTap: oneAtATime(tapped => breakUpCopy(desk, tapped, copy)),
  });

const copyRow = (desk: Desk, copy: CollectionCopy) => {
  const { room } = desk;
  const { seeIn3d } = textCatalogue.locker;
  const worn = isSkinEquipped(copy, desk.skins);
  const picture = h(
    'button',
    { type: 'button', title: seeIn3d, 'aria-label': seeIn3d },
    framedPicture(room, copy),
  );
  // Two parts can be false and are then left out: the tag unless the copy is worn as a skin, and
  // the break-up button while the record has breaking up switched off.
  const row = h(
    'div',
    { class: `cl-copy tier-${copy.tier}` },
    picture,
    h(
      'div',
      { class: 'col grow' },
      h(
        'div',
        { class: 'lk-facts' },
        h('b', null, copyName(copy)),
        worn && tag(textCatalogue.collection.skinEquipped, 'good'),
      ),
      copyLines(copy),
      statBars(copy),
      h(
        'div',
        { class: 'lk-buttons' },
        skinButton(desk, copy),
        desk.record.breakUp.on && breakButton(desk, copy),
      ),
    ),
  );
  // The picture is itself a button, so the row's handler below leaves this tap alone and the copy
  // is tried on once.
  on(picture, 'tap', () => {
    tryOnCopy(room, copy);
    openCopyViewer(room, copy);
  });
  // Taps on the buttons inside the row bubble up to here too. Without the closest check, tapping
  // to wear or break up a copy would also try it on.
  on(row, 'tap', ({ target }) => !(target as Element).closest('button') && tryOnCopy(room, copy));
  return row;
};

/**
 * Lists the copies of one item. When the record has no item with this id the page still draws: the
 * title is the bare id, and the line beside it holds just the number of copies, which may be 0.
 */
export const itemCopiesView = (desk: Desk, id: string) => {
  const { collection: words, locker } = textCatalogue;
  const { record } = desk;
  const item = record.items.find(one => one.item === id);
  const copies = copiesInOrder(
    record.copies.filter(copy => copy.item === id),
    record.skins,
  );
  const facts = item ? [words.tiers[item.tier], words.kinds[item.category]] : [];
  return column(
    titledHead(
      backButton(locker.rail.skins, desk.back),
      item ? localItemName(item) : id,
      dotted(...facts, words.copies(copies.length)),
    ),
    h(
      'div',
      { class: 'lk-scroll cl-copies' },
      h('p', { class: 'cl-note es-prose' }, words.skinLayerNote),
      copies.map(copy => copyRow(desk, copy)),
    ),
  );
};

/**
 * Draws the page of a copy just won. The view's from decides the words and the main button: after
 * a trade the button goes back, otherwise it opens another box. Drawing can also try the copy on,
 * so a redraw may do that again.
 */
export const revealView = (
  desk: Desk,
  cases: CasesTab,
  view: Extract<CollectionView, { kind: 'reveal' }>,
) => {
  const words = textCatalogue.collection;
  const { record, room } = desk;
  // The record's copy is preferred, since it may have changed after the view was pushed, for
  // instance by being put on. The view's own copy serves as long as the record doesn't list it.
  const copy = record.copies.find(({ id }) => id === view.copy.id) ?? view.copy;
  const worn = isSkinEquipped(copy, desk.skins);
  const traded = view.from === 'trade';
  // Another box is offered when both a box and a key are left: with 2 boxes and 0 keys this is
  // false, and no button is drawn.
  const again = traded
    ? button(words.trade.again, { kind: 'main', size: 'small', icon: 'swap', onTap: desk.back })
    : record.boxes.length > 0 &&
      record.keys > 0 &&
      button(words.openAnother, {
        kind: 'main',
        size: 'small',
        art: boxPicture('key'),
        onTap: cases.openChosen,
      });
  // Being worn as a skin and the copy's own worn mark are separate, so both are checked; a copy
  // that is on in either way isn't tried on again.
  if (!worn && !copy.worn) tryOnCopy(room, copy);
  return column(
    titledHead(
      backButton(traded ? words.trade.title : words.boxTitle, desk.back),
      traded ? words.trade.got : words.found,
    ),
    revealCard({
      tier: copy.tier,
      picture: framedPicture(room, copy),
      name: copyName(copy),
      facts: [copyLines(copy), statBars(copy)],
      actions: [
        !worn && copy.slot && skinButton(desk, copy),
        again,
        button(words.done, { kind: 'plain', size: 'small', onTap: () => desk.showTab('skins') }),
      ],
    }),
  );
};

/**
 * Uses the desk for two things: the record behind the one-of-one pill, and the way to the skins
 * tab. Nothing can be bought here.
 */
export const marketTab = (desk: Desk): Drawn => {
  const words = textCatalogue.collection;
  return {
    el: h(
      'div',
      { class: 'cl-market lk-scroll' },
      largeSign('cart'),
      tag(words.tabs.market, 'gold'),
      h('h2', null, words.marketSoonTitle),
      h('p', { class: 'soft small' }, words.marketSoonBody),
      oneOfOnePill(desk.record),
      button(words.tabs.skins, { kind: 'main', size: 'small', onTap: () => desk.showTab('skins') }),
    ),
  };
};
