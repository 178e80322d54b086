import type { CollectionOdds, CollectionRecord } from '../../../rules/collection.ts';
import { textCatalogue } from '../../../text/index.ts';
import { bar } from '../../../ui/bars.ts';
import { h } from '../../../ui/element.ts';
import { dialog } from '../../../ui/modals.ts';
import { oddsBarWidth, oddsPercent } from './boxes.ts';
import { QUALITY_TIERS } from './contract.ts';
import { oneOfOnePill } from './copy-parts.ts';
import type { Desk } from './desk.ts';

/** Without a chance it is locked. */
const oddsRow = (tier: string, name: string, percent: number | null) =>
  h(
    'div',
    { class: `cl-odds-row tier-${tier}` },
    h('b', { class: 'cl-tier-word' }, name),
    bar(percent === null ? 0 : oddsBarWidth(percent) / 100).el,
    h('b', null, percent === null ? textCatalogue.collection.oneOfOneLocked : oddsPercent(percent)),
  );

const oddsTable = (odds: CollectionOdds, record: CollectionRecord) => {
  const words = textCatalogue.collection;
  const { tiers, oneOfOne, pity, kinds } = odds;
  const open = oneOfOne?.locked === false ? oneOfOne : null;
  const notes = [words.pity(pity.epic, pity.legendary), words.kindsLine(kinds.yellowMythic)];
  if (open) notes.push(words.oneOfOneKinds(oddsPercent(open.yellow), oddsPercent(open.red)));
  return h(
    'div',
    { class: 'col' },
    oneOfOnePill({ ...record, ...odds }),
    QUALITY_TIERS.map(tier => oddsRow(tier, words.tiers[tier], tiers[tier])),
    oneOfOne && oddsRow('mythic', words.oneOfOne, open ? open.purple : null),
    h('p', { class: 'soft small es-prose' }, notes.join(' ')),
  );
};

/** The result opens it; the odds are asked for until they have come once. */
export const boxOddsDialog = (desk: Desk) => {
  let odds: CollectionOdds | undefined;
  return async () => {
    const { collection: words, locker } = textCatalogue;
    const block = h('div', null, locker.loading);
    const keysLine = h('p', { class: 'soft small' }, words.keysFrom(desk.record.keyRule.winsPerKey));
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
    odds ??= await desk.room.game.api.call('GET /odds/collection').catch(() => undefined);
    block.replaceChildren(odds ? oddsTable(odds, desk.record) : locker.failed);
  };
};
