// Small pieces that the tabs of a player's card share.
import type { headToHeadSummary } from '../../../panels/player-facts.ts';
import type { FormLetter } from '../../../rules/people/cards.ts';
import { textCatalogue } from '../../../text/index.ts';
import { type Child, h } from '../../../ui/index.ts';

export const tabElement = (tab: string, ...content: Child[]) =>
  h('div', { class: 'pc-tab', 'data-tab': tab }, content);

export const cell = (cls: string, ...content: Child[]) => h('div', { class: `so-well ${cls}` }, content);

export const heading = (title: string, sub?: Child, ...more: Child[]) =>
  h(
    'div',
    { class: 'pc-heading' },
    h('b', null, title),
    h('span', { class: 'small soft grow live-ellipsis' }, sub),
    more,
  );

/**
 * Draws one mark per result, in the order given. The raw letter serves as the class for styling,
 * while the translated one is both shown and read out.
 */
export const resultMarks = (results: readonly FormLetter[]) =>
  h(
    'span',
    { class: 'pc-marks' },
    results.map(result => {
      const letter = textCatalogue.cards.record[result];
      return h('i', { class: `pc-mark ${result}`, role: 'img', 'aria-label': letter }, letter);
    }),
  );

/**
 * The summary may be missing, so callers check for it before they use the functions below.
 */
export type HeadToHead = NonNullable<ReturnType<typeof headToHeadSummary>>;

/**
 * A single draw is enough: 0 wins, 0 losses and 1 draw count as having played.
 */
export const havePlayed = ({ wins, losses, draws }: HeadToHead) => wins + losses + draws > 0;

/**
 * Also works for two players who never met, and then says so in place of the counts.
 */
export const headToHeadCell = (summary: HeadToHead) => {
  const words = textCatalogue.cards.info;
  // Wins and losses show even at zero, draws only above it: 3, 0 and 0 give two counts.
  const counts = [
    h('b', { class: 'green' }, words.wins(summary.wins)),
    h('b', { class: 'magenta' }, words.losses(summary.losses)),
    summary.draws > 0 && h('b', null, words.draws(summary.draws)),
  ];
  return cell(
    'row',
    h('b', { class: 'cyan' }, words.vs),
    h(
      'span',
      { class: 'row grow' },
      havePlayed(summary) ? counts : h('span', { class: 'soft small' }, words.neverPlayed),
    ),
    resultMarks(summary.recent),
  );
};
