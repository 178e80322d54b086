import type { DiveInput } from '../../../rules/match/messages.ts';
import {
  checkSwipe,
  defaultStats,
  type GoalPoint,
  type ShotInput,
  type SwipePoint,
  seededRandom,
  shotFromSwipe,
  swipeLimits,
} from '../../../sim/index.ts';

/** Reasons for refusing a shot that have a text of their own for the player. */
export const shotRefusalWords = [
  'tooFewPoints',
  'tooFast',
  'tooQuick',
  'tooSlow',
  'tooManyPoints',
  'offScreen',
] as const;

export type ShotRefusal = (typeof shotRefusalWords)[number] | 'notAShot';

/**
 * Thins a swipe out to at most `maxPoints` points, with the first and the last among them. Their times begin at 0
 * and never go back.
 */
export const resampleSwipe = (points: readonly SwipePoint[], maxPoints: number): SwipePoint[] | null => {
  if (points.length < 2 || maxPoints < 2) return null;
  let latest = 0;
  const timed = points.map(({ x, y, t }) => {
    latest = Math.max(latest, t - points[0].t);
    return { x, y, t: latest };
  });
  if (timed.length <= maxPoints) return timed;
  return Array.from(
    { length: maxPoints },
    (_, i) => timed[Math.round((i * (timed.length - 1)) / (maxPoints - 1))],
  );
};

const solvesToShot = (points: readonly SwipePoint[], aspect: number): boolean =>
  shotFromSwipe([...points], defaultStats, { aspect }, seededRandom(1)) !== null;

/** The message for a finished swipe, or the reason why it is no shot. */
export const readShotSwipe = (
  points: readonly SwipePoint[],
  aspect: number,
  maxPoints: number,
  limits = swipeLimits,
): { msg: ShotInput; word: null } | { msg: null; word: ShotRefusal } => {
  const resampled = resampleSwipe(points, maxPoints);
  if (!resampled) return { msg: null, word: 'tooFewPoints' };
  const msg = { points: resampled, aspect };
  const check = checkSwipe(msg, limits);
  if (!check.ok) {
    const word = shotRefusalWords.find(known => known === check.reason) ?? 'notAShot';
    return { msg: null, word };
  }
  return solvesToShot(points, aspect) ? { msg, word: null } : { msg: null, word: 'notAShot' };
};

export const keeperDivePick = ({ s, h }: GoalPoint, release: number): DiveInput => ({
  target: { s, h },
  release: Math.max(0, release),
});
