// The unopened boxes, the one to be opened next, and the keys for it.
import './cases.css';
import { ownEntry } from '../../../base/own-entry.ts';
import type { CollectionRecord } from '../../../rules/items/collection.ts';
import { dotted, errorText, spaced, textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { on } from '../../../ui/taps.ts';
import { bar } from '../../../ui/widgets/bars.ts';
import { button, iconButton } from '../../../ui/widgets/button.ts';
import { select } from '../../../ui/widgets/select.ts';
import { boxPicture, boxPictureOf } from '../box-show/pictures.ts';
import { playBoxOpening } from '../box-show/show.ts';
import { oneAtATime } from '../frame/buying/actions.ts';
import { chipRow } from '../frame/chips.ts';
import {
  BOX_KIND_ORDER,
  type BoxChoice,
  type BoxGroup,
  pickBox,
  seriesPresent,
  shareOf,
  specialSeries,
} from './boxes.ts';
import { copyName } from './copy-parts.ts';
import type { Desk, Drawn } from './desk.ts';
import { boxOddsDialog } from './odds.ts';

type Choose = (change: Partial<BoxChoice>) => void;

const boxName = (kind: string) => ownEntry(textCatalogue.collection.boxNames, kind) ?? kind;
const noBoxText = ({ boxes }: CollectionRecord) =>
  textCatalogue.collection[boxes.length > 0 ? 'boxNoMatch' : 'noBox'];

const kindPills = ({ boxes }: CollectionRecord, pressed: string, choose: Choose) => {
  const words = textCatalogue.collection;
  const countOf = (kind: string) => boxes.filter(box => !kind || box.kind === kind).length;
  const pills = chipRow({
    keys: ['', ...BOX_KIND_ORDER.filter(countOf)],
    label: kind => spaced(ownEntry(words.boxKindShort, kind) ?? words.boxFilterAll, `(${countOf(kind)})`),
    onTap: kind => choose({ kind, id: '' }),
  });
  pills.press(pressed);
  return pills.el;
};

const seriesSelect = (record: CollectionRecord, chosen: string, choose: Choose) => {
  const words = textCatalogue.collection;
  const options = seriesPresent(record).map(value => ({
    value,
    label: words.seriesTag(value === specialSeries ? '' : value),
  }));
  const all = { value: '', label: words.boxAllSeries };
  return options.length > 1 && select([all, ...options], series => choose({ series, id: '' }), chosen).el;
};

const caseCard = ({ key, kind, series, boxes }: BoxGroup, chosen: string, choose: Choose) => {
  const words = textCatalogue.collection;
  const card = h(
    'button',
    { class: `cl-case box-${kind}`, type: 'button', role: 'option', 'aria-selected': String(key === chosen) },
    key === chosen && h('i', { class: 'cl-rays' }),
    h(
      'span',
      { class: 'cl-case-top' },
      h('span', null, words.seriesTag(series)),
      h('b', null, `×${boxes.length}`),
    ),
    boxPictureOf(boxes[0]),
    h('b', null, boxName(kind)),
    h('small', null, ownEntry(words.boxKindShort, kind)),
  );
  on(card, 'tap', () => choose({ id: boxes[0].id, group: key }));
  return card;
};

const noCases = (record: CollectionRecord) =>
  h(
    'div',
    { class: 'ui-note' },
    boxPicture('box'),
    h('p', null, noBoxText(record)),
    h('span', { class: 'soft small' }, textCatalogue.collection.keysFrom(record.keyRule.winsPerKey)),
  );

const inspector = (
  record: CollectionRecord,
  group: BoxGroup | undefined,
  onTap: (tapped: HTMLButtonElement) => void,
) => {
  const words = textCatalogue.collection;
  const noKey = record.keys < 1 ? errorText({ error: 'noKey' }) : null;
  const line = group
    ? dotted(words.seriesTag(group.series), `×${group.boxes.length}`)
    : words.youHave(record.boxes.length, record.keys);
  return h(
    'div',
    { class: `cl-inspector box-${group?.kind ?? 'none'}` },
    group && h('i', { class: 'cl-rays' }),
    boxPictureOf(group),
    h('b', null, group ? boxName(group.kind) : words.boxSelectHint),
    h('small', null, line),
    button(words.openOne, {
      kind: 'main',
      size: 'small',
      art: boxPicture('key'),
      locked: group ? noKey : noBoxText(record),
      onTap,
    }),
  );
};

const craftKeys = async (desk: Desk, tapped: Element) => {
  const { room } = desk;
  const answer = await room.till.act(tapped, 'collection-craft-key', requestId =>
    room.game.api.call('POST /collection/craft-key', { body: { requestId } }),
  );
  if (!answer) return;
  room.till.paid({});
  toast(textCatalogue.collection.craftKeyToast(answer.keysMade), 'good');
  await desk.reload();
  desk.draw();
};

const keysFoot = (desk: Desk) => {
  const words = textCatalogue.collection;
  const { pieces, piecesPerKey, keyRule } = desk.record;
  const keys = piecesPerKey > 0 ? Math.floor(pieces / piecesPerKey) : 0;
  const craft =
    keys > 0
      ? button(words.craftKeyCount(keys), {
          kind: 'buy',
          size: 'small',
          onTap: oneAtATime(tapped => craftKeys(desk, tapped)),
        })
      : button(words.craftKey, { size: 'small', locked: words.craftKeyNeed(piecesPerKey, pieces) });
  const meter = bar(shareOf(pieces, piecesPerKey), { color: 'yellow' }).el;
  return h(
    'div',
    { class: 'cl-keys-foot' },
    boxPicture('key-piece'),
    h(
      'div',
      { class: 'col' },
      h('span', null, h('b', null, `${pieces} / ${piecesPerKey}`), ' ', words.pieces),
      meter,
    ),
    craft,
    h('small', { class: 'soft' }, words.keyProgress(keyRule.winsTowardKey, keyRule.winsPerKey)),
  );
};

export type CasesTab = ReturnType<typeof casesTab>;

export const casesTab = (desk: Desk) => {
  const { room } = desk;
  const showOdds = boxOddsDialog(desk);
  let choice: BoxChoice = { kind: '', series: '', id: '', group: '' };

  const settle = () => {
    const settled = pickBox(desk.record, choice);
    choice = settled.choice;
    return settled;
  };
  const choose: Choose = change => {
    choice = { ...choice, ...change };
    desk.draw();
  };

  const openChosen = oneAtATime(async tapped => {
    const box = settle().box ?? desk.record.boxes[0];
    if (!box) return;
    const answer = await room.till.act(tapped, `collection-open:${box.id}`, requestId =>
      room.game.api.call('POST /collection/open', { body: { box: box.id, requestId } }),
    );
    if (!answer) return;
    // The server has given the copy already; the show only presents it.
    const { copy } = answer;
    choice.id = '';
    room.pic(copy.art); // Loads its picture during the show.
    await Promise.all([
      playBoxOpening({ host: desk.host(), box, tier: copy.tier, itemName: copyName(copy) }),
      desk.reload(),
    ]);
    desk.push({ kind: 'reveal', copy });
  });

  const draw = (): Drawn => {
    const words = textCatalogue.collection;
    const { record } = desk;
    const { groups } = settle();
    const cards = groups.map(group => caseCard(group, choice.group, choose));
    const toolbar = h(
      'div',
      { class: 'cl-case-tools' },
      record.boxes.length > 0 && kindPills(record, choice.kind, choose),
      iconButton('info', words.boxOddsBtn, showOdds),
      seriesSelect(record, choice.series, choose),
    );
    const grid = h(
      'div',
      { class: 'cl-case-grid lk-scroll', role: 'listbox', 'aria-label': words.boxTitle },
      cards.length > 0 ? cards : noCases(record),
    );
    const chosen = groups.find(({ key }) => key === choice.group);
    return {
      el: h(
        'div',
        { class: 'cl-cases' },
        h('div', { class: 'lk-fill' }, toolbar, grid),
        h('div', { class: 'lk-fill' }, inspector(record, chosen, openChosen), keysFoot(desk)),
      ),
    };
  };

  return { draw, openChosen };
};
