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

/** The keeper's choice as it is sent. */
export type DiveInput = {
  target: GoalPoint;
  /** Seconds after the kick. */
  release: number;
  /** Chosen before the kick. */
  early?: true;
};

/** Refusals that the player is told of in words of their own. */
export const shotRefusalWords = [
  'tooFewPoints',
  'tooFast',
  'tooQuick',
  'tooSlow',
  'tooManyPoints',
  'offScreen',
] as const;

export type ShotRefusal = (typeof shotRefusalWords)[number] | 'notAShot';

/** At most `maxPoints` points, the first and the last among them, whose times begin at 0 and never go back. */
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

/** The message of a finished swipe, or the word that tells why it is no shot. */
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
