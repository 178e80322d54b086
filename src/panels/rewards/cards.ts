// A reward as cards, as a small label and as a tile.
import './rewards.css';
import { itemIconBox } from '../../items/pictures/box.ts';
import type { Reward } from '../../rules/money/rewards.ts';
import { textCatalogue } from '../../text/index.ts';
import { h, raw } from '../../ui/element.ts';
import { icon } from '../../ui/icons.ts';
import { groupedNumber } from '../../ui/values/numbers.ts';
import { type ItemNamer, type RewardLine, rewardLines } from './lines.ts';
import { rewardLineName } from './names.ts';
import { rewardLineArt } from './pictures.ts';

const standIns = { trophies: 'medal', cupTickets: 'ticket' } as const;

/** The picture of a line of a reward. Without one, the box is marked as missing and shows an icon. */
export const lineArtElement = (line: RewardLine, alt = ''): HTMLElement => {
  const picture = rewardLineArt(line);
  if (picture) return itemIconBox(picture, { cls: 'pg101-item-art', alt });
  const { kind } = line;
  const sign =
    kind === 'trophies' || kind === 'cupTickets'
      ? raw(icon(standIns[kind]))
      : textCatalogue.progressTexts.names.xp;
  return h('span', { class: 'pg101-item-art pg101-sign', 'data-missing': true }, h('i', null, sign));
};

/**
 * For these kinds the amount is a number of pieces, so a label may leave out a 1. For the others
 * it is a sum that must be shown even when it is 1.
 */
export const isCountedThing = ({ kind }: RewardLine) => kind === 'item' || kind === 'box';

export type PrizeCardOptions = { itemName?: ItemNamer; collected?: boolean; animate?: boolean };

/**
 * The namer goes to rewardLineName and not to rewardLines, as the cards use the line's name and
 * never its `text`. The index in `--index` lets the style sheet tell the cards apart by position.
 */
export const prizeCards = (reward: Reward, { itemName, collected, animate }: PrizeCardOptions = {}) =>
  rewardLines(reward).map((line, index) => {
    const name = rewardLineName(line, itemName);
    // Compared with undefined so that a shirt number of 0 is still shown. One shirt with number 7
    // reads "×1 · #7".
    const number = line.kind === 'item' && line.number !== undefined ? ` · #${line.number}` : '';
    return h(
      'div',
      {
        class: ['pg-card', line.kind, collected && 'collected', animate && 'animate']
          .filter(Boolean)
          .join(' '),
        'data-kind': line.kind,
        title: name,
        style: { '--index': index },
      },
      lineArtElement(line, name),
      h('b', { class: 'pg-card-amount' }, `×${groupedNumber(line.amount)}${number}`),
      h('span', { class: 'pg-card-name' }, name),
      line.kind === 'item' &&
        line.days &&
        h('span', { class: 'pg-card-name' }, textCatalogue.chance101.won.forDays(line.days)),
      collected && h('i', { class: 'pg-tick' }, '✓'),
    );
  });

/** A small label with the first thing of a reward and the number of others. */
export const rewardPill = (reward: Reward): HTMLElement | null => {
  // The first line follows the order of rewardLines, where sums come before items and boxes. A
  // reward of 50 cash and one item therefore shows 50 with "+1".
  const [first, ...more] = rewardLines(reward);
  if (!first) return null;
  // Empty for a single item or box, whose picture says enough. Sums don't use this text.
  const count = first.amount > 1 ? `×${first.amount}` : '';
  return h(
    'span',
    { class: 'pg101-pill' },
    lineArtElement(first),
    h('b', { class: 'es-num' }, isCountedThing(first) ? count : groupedNumber(first.amount)),
    more.length > 0 && h('small', null, `+${more.length}`),
  );
};
