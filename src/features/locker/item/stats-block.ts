/*
 * Draws the card that shows what an item does to the player's stats. The sums come from `statBars`
 * and `leagueStatPreview`; here they are only turned into rows, bars and chips. Gear with a slot
 * is compared with what is worn now, while other items show at most their own gains.
 */
import type { ShopItem } from '../../../rules/money/shop.ts';
import type { StatKey } from '../../../sim/player-stats.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { type Child, h } from '../../../ui/element.ts';
import type { RoomController } from '../frame/controller.ts';
import { type StatLine, wornCopyInSlot } from '../model/stats.ts';
import { leagueStatPreview, statBars } from './facts.ts';

const trendOf = (diff: number) => (diff > 0 ? 'up' : diff < 0 ? 'down' : 'flat');

/**
 * A loss brings its own minus sign, so only a gain needs one added: 3 gives `+3 ▲`, and -3 gives
 * `-3 ▼`.
 */
const diffText = (diff: number) => {
  if (diff === 0) return textCatalogue.locker.same;
  return diff > 0 ? `+${diff} ▲` : `${diff} ▼`;
};

/**
 * The two bar lengths go to the stylesheet as custom properties. The fixed decimals keep very
 * small numbers out of exponent notation.
 */
const statRow = (key: StatKey, diff: number, [base, top]: number[], numbers: Child) =>
  h(
    'div',
    { class: `lk-stat-row ${trendOf(diff)}`, 'data-stat': key },
    h('span', null, textCatalogue.locker.statName[key]),
    h('span', { class: 'lk-stat-bar', style: { '--now': base.toFixed(4), '--next': top.toFixed(4) } }),
    h('span', { class: 'lk-stat-numbers' }, numbers),
    h('b', { class: 'lk-stat-diff' }, diffText(diff)),
  );

/**
 * The direction is fixed so that the old value stays left of the new one in right-to-left
 * languages too.
 */
const leagueChip = ({ key, now, next, diff }: StatLine) =>
  h(
    'span',
    { class: `lk-fact ${trendOf(diff)}` },
    textCatalogue.locker.statName[key],
    h('b', { dir: 'ltr' }, diff === 0 ? now : `${now} → ${next}`),
  );

/** Compares the player's stats with the item on to those with what they wear now. */
export const statsBlock = ({ locker, game }: RoomController, item: ShopItem) => {
  const words = textCatalogue.locker;
  const bars = statBars(item, locker);
  const card = (...content: Child[]) => h('div', { class: 'lk-card lk-stats' }, content);

  if (item.kind !== 'gear' || !item.slot) {
    // Only a look can have gains of its own here. Their bars start from 0, as there is no worn
    // item to compare with, and without gains the card just says so.
    const gains = item.kind === 'look' ? bars.filter(({ own }) => own > 0) : [];
    if (gains.length === 0) return card(h('span', { class: 'soft' }, words.looksOnly));
    return card(
      gains.map(({ key, own, fillTop }) => statRow(key, own, [0, fillTop], h('b', null, `+${own}`))),
    );
  }

  const worn = wornCopyInSlot(locker, item.slot);
  const against = worn ? words.nowYouWear(localItemName(worn.item, worn.name)) : words.nothingWorn;
  // The league is missing while the session has no player, so the preview must cope with
  // undefined. Without a result its chips are left out.
  const league = leagueStatPreview(item, locker, game.session.me?.league);
  return card(
    h(
      'div',
      { class: 'es-prose' },
      h('b', null, words.withItOn),
      h('span', { class: 'soft small' }, ` · ${against}`),
    ),
    bars.map(({ key, now, next, diff, fillBase, fillTop }) =>
      statRow(key, diff, [fillBase, fillTop], [`${now} → `, h('b', null, next)]),
    ),
    league &&
      h(
        'div',
        { class: 'lk-facts' },
        h('span', { class: 'lk-fact bonus' }, words.leagueCapChip(league.step)),
        league.lines.map(leagueChip),
      ),
  );
};
