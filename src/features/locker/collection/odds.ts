/*
 * Shows the chances of a box's contents in a dialog. Opening it puts up a loading text at once,
 * asks the server for the odds if they aren't held yet, and then swaps the table or a failure text
 * into the same block. The loaded odds live in the closure that `boxOddsDialog` returns, so they
 * last as long as the caller keeps that function.
 */
import type { CollectionOdds, CollectionRecord } from '../../../rules/items/collection.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { dialog } from '../../../ui/layers/modals.ts';
import { bar } from '../../../ui/widgets/bars.ts';
import { oddsBarWidth, oddsPercent } from './boxes.ts';
import { QUALITY_TIERS } from './contract.ts';
import { oneOfOnePill } from './copy-parts.ts';
import type { Desk } from './desk.ts';

/** A row of the table of odds. One without a chance (`null`) reads as locked. */
const oddsRow = (tier: string, name: string, percent: number | null) =>
  h(
    'div',
    { class: `cl-odds-row tier-${tier}` },
    h('b', { class: 'cl-tier-word' }, name),
    bar(percent === null ? 0 : oddsBarWidth(percent) / 100).el,
    h('b', null, percent === null ? textCatalogue.collection.oneOfOneLocked : oddsPercent(percent)),
  );

/**
 * The one-of-one part has three forms. Without `oneOfOne` its row is left out; locked, it has a
 * row with a null chance; open, the row gives the purple chance and the notes add the yellow and
 * red ones.
 */
const oddsTable = (odds: CollectionOdds, record: CollectionRecord) => {
  const words = textCatalogue.collection;
  const { tiers, oneOfOne, pity, kinds } = odds;
  const open = oneOfOne?.locked === false ? oneOfOne : null;
  const notes = [words.pity(pity.epic, pity.legendary), words.kindsLine(kinds.yellowMythic)];
  if (open) notes.push(words.oneOfOneKinds(oddsPercent(open.yellow), oddsPercent(open.red)));
  // The odds are spread after the record, so their own one-of-one counters replace the record's
  // where both have them.
  return h(
    'div',
    { class: 'col' },
    oneOfOnePill({ ...record, ...odds }),
    QUALITY_TIERS.map(tier => oddsRow(tier, words.tiers[tier], tiers[tier])),
    oneOfOne && oddsRow('mythic', words.oneOfOne, open ? open.purple : null),
    h('p', { class: 'soft small es-prose' }, notes.join(' ')),
  );
};

/**
 * Returns a function that opens the table of odds. They are loaded once; after a failure they are asked for again.
 */
export const boxOddsDialog = (desk: Desk) => {
  let odds: CollectionOdds | undefined;
  return async () => {
    const { collection: words, locker } = textCatalogue;
    const block = h('div', null, locker.loading);
    const keysLine = h('p', { class: 'soft small' }, words.keysFrom(desk.record.keyRule.winsPerKey));
    // Not awaited, since the promise belongs to the dialog's answer and the odds must load while
    // it is open.
    void dialog({
      title: words.boxOddsTitle,
      icon: 'info',
      extra: h(
        'div',
        { class: 'col cl-odds' },
        h('p', { class: 'small' }, words.insideLine),
        block,
        keysLine,
      ),
      actions: [{ label: words.boxOddsClose, value: true, kind: 'main' }],
    });
    // A failure becomes undefined, which `??=` treats as not loaded at the next opening.
    odds ??= await desk.room.game.api.call('GET /odds/collection').catch(() => undefined);
    block.replaceChildren(odds ? oddsTable(odds, desk.record) : locker.failed);
  };
};
