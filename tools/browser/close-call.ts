// Finds a swipe whose goal has to be reviewed. That is one in thousands, and another one for every kick.
import { keeperDefenceOf, shotOfSwipe } from '../../server/play/shootout/shots.ts';
import type { Match } from '../../server/play/shootout/state.ts';
import { replayShot } from '../../src/sim/index.ts';

/** A place in window heights from the middle of the window. */
export type Spot = { x: number; y: number };

/**
 * How exact the swipe has to be, in window heights: a finger's place is rounded a little on its way to the page.
 */
const leeway = 1e-5;

/**
 * Where a straight swipe must end so that the ball only just goes in off the post or bar, past a keeper who
 * doesn't dive.
 */
export const closeCallIn = (match: Match, from: Spot, aspect: number): Spot => {
  const { contactClip } = match.kick!;
  const keeper = { dive: null, keeperPresent: true, keeperDefence: keeperDefenceOf(match) };
  const isClose = (to: Spot) => {
    const points = [from, to].map((spot, index) => ({ ...spot, t: index * 120 }));
    const shot = shotOfSwipe(match, { points, aspect });
    return (
      typeof shot !== 'string' &&
      replayShot({ shot, contactClip, woodwork3d: true, ...keeper }).varCheck?.isGoal === true
    );
  };
  for (let x = 0.2; x < 0.5; x += 0.01) {
    // Lower swipes stay clear of the bar, and higher ones go over it.
    for (let y = 0.25; y < 0.38; y += 0.001) {
      if ([0, -leeway, leeway].every(off => isClose({ x: x + off, y: y + off }))) return { x, y };
    }
  }
  throw new Error('No swipe makes a close call of this kick.');
};
