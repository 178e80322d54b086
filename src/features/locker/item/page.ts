// One item of the shop: what it is, what it would change, and what can be done with it.

import type { LockerCopy } from '../../../rules/items/locker.ts';
import type { UpgradeTier } from '../../../rules/items/tiers.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { itemDescription, localItemName } from '../../../text/item-names.ts';
import { h, raw } from '../../../ui/element.ts';
import { icon } from '../../../ui/icons.ts';
import { on } from '../../../ui/taps.ts';
import { button } from '../../../ui/widgets/button.ts';
import { tag } from '../../../ui/widgets/pills.ts';
import { actionButton } from '../frame/buying/actions.ts';
import { lockWords } from '../frame/buying/locks.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { openKitById } from '../frame/open-kit.ts';
import { isPermanentBasic } from '../frame/tile-facts.ts';
import { copyOf, isOwned, isUpgradableItem, isWorn, timeLeftText } from '../model/copies.ts';
import { hasModel } from '../model/pictures.ts';
import { shirtPrintSpec } from '../model/shirts.ts';
import { autoDesc, kitOfItem, tierPill } from './facts.ts';
import { actionNote, itemFrame } from './frame.ts';
import { copyAtTier, firstTier, itemAtTier, type JerseyPage, jerseyState, lookAtTier } from './jersey.ts';
import { masteryBox, tierAction } from './mastery-box.ts';
import { numbersBox } from './numbers-box.ts';
import { powerUpPage } from './power-up-page.ts';
import { statsBlock } from './stats-block.ts';

/**
 * Only an item with a model gets a picture that can be tapped to open the viewer; for others it is
 * a plain box.
 */
const pictureOf = (room: RoomController, item: ShopItem) => {
  if (!hasModel(item)) return h('div', { class: 'lk-item-pic' }, room.pic(item.id));
  const { seeIn3d, badge3d } = textCatalogue.locker;
  const badge = h('span', { class: 'lk-fact' }, raw(icon('eye')), badge3d);
  const opener = h(
    'button',
    { class: 'lk-item-pic', type: 'button', 'aria-label': seeIn3d },
    room.pic(item.id),
    badge,
  );
  on(opener, 'tap', () => room.stage.openViewer(item));
  return opener;
};

/**
 * The time tag takes the first case that fits: the time left on the player's copy, then free for
 * good, then the days that a purchase would bring. The last is left out for an owned item, whose
 * days are no longer on offer.
 */
const tagsOf = ({ locker, game }: RoomController, item: ShopItem, copy?: LockerCopy) => {
  const words = textCatalogue.locker;
  const { label, kind } = tierPill(item.group, item.tier);
  const left = timeLeftText(copy, game.session.serverNow());
  const timeTag = () => {
    if (left) return tag(left, 'gold');
    if (isPermanentBasic(item)) return tag(words.mastery.permanentFree, 'good');
    // An item of the pass lasts as long as the pass's theme, so no days are named.
    if (!item.days || isOwned(item, locker) || item.unlockChannel === 'pass') return null;
    return tag(words.daysTag(item.days), 'gold');
  };
  return [
    tag(label, kind),
    item.minLeague ? tag(words.leagueBadge(item.minLeague), 'official') : null,
    timeTag(),
  ];
};

/** `shirt` is the player's copy, if the item is a shirt. */
const sideButtons = (room: RoomController, item: ShopItem, shirt?: LockerCopy) => {
  const { editText, mastery } = textCatalogue.locker;
  // The item's own outfit goes before a lookup by id. If neither finds a set, there is no button
  // for one.
  const set = item.outfitId ?? kitOfItem(item.id);
  const small = { size: 'small', icon: 'shirt' } as const;
  return [
    shirt && button(editText, { ...small, onTap: () => room.open({ kind: 'text', copy: shirt.id }) }),
    set && button(mastery.viewFullSet, { ...small, onTap: tapped => void openKitById(room, set, tapped) }),
  ];
};

/**
 * Gets only a copy that still runs, so a shirt that has run out is described as it is before a
 * purchase.
 */
const backText = (shirt?: LockerCopy) => {
  const words = textCatalogue.locker;
  const line = shirt ? words.textOwned(shirt.shirtText?.text.trim() ?? '') : words.textBefore;
  return h(
    'div',
    { class: 'lk-card es-prose' },
    h('b', null, words.backTextLabel),
    h('span', { class: 'small soft' }, line),
  );
};

/**
 * The order matters. A lock is named before a copy that ran out, because the player has to deal
 * with it before renewing. A copy that ran out doesn't count as owned, so it gets past the first
 * check.
 */
const noteOf = (room: RoomController, item: ShopItem) => {
  const { ranOut, forDays } = textCatalogue.locker;
  if (isOwned(item, room.locker)) return null;
  const lock = lockWords(room, item);
  if (lock) return lock;
  if (copyOf(room.locker, item.id)?.expired) return ranOut;
  return item.days ? forDays(item.days) : null;
};

/**
 * The selected tier lives in this closure and outlasts each redraw, while everything about the
 * locker is read again from the room. Power-ups leave for their own page at once. For the rest,
 * tiers are only used if the item is a shirt and can be upgraded; otherwise the tier stays
 * `normal` and the jersey boxes are left out.
 */
export const itemPage = (room: RoomController, item: ShopItem): PageView => {
  if (item.kind === 'powerup') return powerUpPage(room, item);
  const words = textCatalogue.locker;
  const { id } = item;
  const name = localItemName(item);
  const hasTiers = item.slot === 'shirt' && isUpgradableItem(item);
  const { el, draw } = itemFrame(room, item, pictureOf(room, item));
  let selected: UpgradeTier = hasTiers ? firstTier(item, room.locker) : 'normal';
  let open = true;

  // A worn item is on the figure already, so there is nothing to preview.
  const mayPreview = () => hasModel(item) && !isWorn(room.locker, id);
  // Reads the locker at the time of the call, so that after a purchase the figure shows the new
  // copy, number and tier. A jersey is dressed for the selected tier, even one that the player
  // hasn't opened.
  const tryOn = () => {
    const { locker } = room;
    room.stage.tryOn(
      [id],
      name,
      id,
      hasTiers ? lookAtTier(jerseyState(item, locker), selected) : shirtPrintSpec(copyOf(locker, id)),
    );
  };

  // A snapshot for one drawing. Its `selected` doesn't follow later changes, so each repaint has
  // to make a new one.
  const jerseyPage = (): JerseyPage => ({
    ...jerseyState(item, room.locker),
    room,
    item,
    name,
    selected,
    select(tier) {
      selected = tier;
      // A purchase may finish after the player has left the page, and it ends by selecting a tier.
      // Without this check the closed page would still change the figure.
      if (open) tryOn();
    },
    // Returns the promise of the refresh, so that callers can wait for the new locker before they
    // select a tier.
    settle(answer, sound) {
      room.till.paid(answer, sound);
      return room.refresh();
    },
  });

  const previewButton = () =>
    room.stage.trying === id
      ? button(words.stopPreview, { icon: 'cross', onTap: () => room.stage.tryOff() })
      : button(words.preview, { icon: 'eye', onTap: tryOn });

  // `tierAction` goes first for a jersey, and its null hands over to the usual button. That button
  // also gets the selected tier.
  const repaint = () => {
    const jersey = hasTiers ? jerseyPage() : null;
    const about = itemDescription(item);
    const isShirt = item.slot === 'shirt';
    const copy = jersey ? copyAtTier(jersey, selected) : copyOf(room.locker, id);
    // Only a running shirt can have its text edited, so the edit button and the back text both
    // ignore a copy that has run out. The tags above them still get that copy.
    const shirt = isShirt && !copy?.expired ? copy : undefined;
    draw({
      tags: tagsOf(room, item, copy),
      beside: sideButtons(room, item, shirt),
      body: [
        h('p', { class: `es-prose${about ? '' : ' soft'}` }, about ?? autoDesc(item)),
        jersey && masteryBox(jersey),
        statsBlock(room, jersey ? itemAtTier(item, jersey, selected) : item),
        jersey && numbersBox(jersey),
        isShirt && backText(shirt),
      ],
      actions: [
        mayPreview() && previewButton(),
        actionNote(noteOf(room, item)),
        (jersey && tierAction(jersey)) ?? actionButton(room, item, repaint, selected),
      ],
    });
  };

  // Dresses the figure before the first drawing, so the preview button can start out in its stop
  // form. If this item is being tried on already, it is left as it is.
  if (mayPreview() && room.stage.trying !== id) tryOn();
  repaint();
  return {
    el,
    repaint,
    // The only thing to undo is the right to dress the figure; requests under way still finish and
    // settle.
    destroy() {
      open = false;
    },
  };
};
