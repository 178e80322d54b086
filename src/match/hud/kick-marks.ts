import { h, icon, raw } from '../../ui/index.ts';

/**
 * One side's kicks, a mark each: scored, missed, or still to come. In sudden death, past
 * `atMost`, the row moves on to the latest ones. `now` marks the kick about to be taken.
 */
export const kickMarks = (
  marks: readonly boolean[],
  kicksEach: number,
  now: boolean,
  atLeast = 0,
  atMost = kicksEach,
): HTMLElement => {
  const count = Math.max(kicksEach, atLeast, marks.length + (now ? 1 : 0));
  const first = Math.max(0, count - atMost);
  const row = Array.from({ length: count - first }, (_, place) =>
    markOf(first + place, marks, kicksEach, now),
  );
  return h('div', { class: 'fh-marks' }, row);
};

const markOf = (kick: number, marks: readonly boolean[], kicksEach: number, now: boolean) => {
  const suddenDeath = { 'data-sd': kick >= kicksEach && '1' };
  const scored = marks[kick];
  if (scored === undefined) {
    const isNext = now && kick === marks.length;
    return h('span', { class: isNext ? 'fh-mark now' : 'fh-mark', ...suddenDeath }, kick + 1);
  }
  return h(
    'span',
    { class: scored ? 'fh-mark goal' : 'fh-mark miss', ...suddenDeath },
    raw(icon(scored ? 'check' : 'cross')),
  );
};
