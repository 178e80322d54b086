/*
 * Holds what the fun variants change about a kick: which shots are allowed, how the ball flies,
 * how long there is to shoot and what a goal counts. Variants with rules of their own have an
 * entry in one table, and the exported functions read it with a neutral answer for the rest. Turbo
 * and swipe speed are switches that combine with any variant, and wind is drawn separately and
 * handed in.
 */
import { degrees } from '../../../src/base/numbers.ts';
import { funShareConstant, funTuning, keeperScaleForVariant } from '../../../src/rules/items/fun-variants.ts';
import type { FunBadge, FunSetup, MatchRefusal, Wind } from '../../../src/rules/match/messages.ts';
import type { RandomSource } from '../../../src/sim/random.ts';
import type { ShotOutcome } from '../../../src/sim/replay.ts';
import type { ShotOptions, ShotParams } from '../../../src/sim/shot-types.ts';
import { timing } from './timing.ts';

/** What a fun variant changes about a kick. */
type Variant = {
  options?: (random: RandomSource) => ShotOptions;
  refusal?: (shot: ShotParams) => MatchRefusal | null;
  /** A goal that counts for more. */
  bonus?: { points: number; badge: FunBadge; isEarned: (outcome: ShotOutcome) => boolean };
};

/**
 * A variant without an entry follows the ordinary rules here. Windy gets its effect from drawWind,
 * and the keeper's size comes from variantKeeperScale.
 */
const variants: Partial<Record<FunSetup['variant'], Variant>> = {
  crossbar: {
    options: () => ({ crossbarForgiving: true }),
    bonus: {
      points: funTuning.crossbarPoints,
      badge: 'crossbar2x',
      // Any touch of the bar is enough, but pointsFor asks only after a goal, so a ball that goes
      // out off the bar earns nothing.
      isEarned: ({ woodwork }) => woodwork.some(({ part }) => part === 'crossbar'),
    },
  },
  topCorners: {
    bonus: {
      points: funTuning.topCornerPoints,
      badge: 'topCorner3x',
      // The absolute value covers both corners. Both limits are strict, so a ball exactly on one
      // counts as an ordinary goal.
      isEarned: ({ goalAt }) =>
        goalAt !== undefined &&
        Math.abs(goalAt.x) > funTuning.topCornerMinX &&
        goalAt.y > funTuning.topCornerMinY,
    },
  },
  chip: { refusal: ({ chip }) => (chip ? null : 'funChipOnly') },
  curve: {
    options: () => ({ curveMult: funTuning.curveBoost }),
    // Bends to either side count, and one of exactly the minimum is allowed.
    refusal: ({ bendDeg }) => (Math.abs(bendDeg) < funTuning.curveMinDeg ? 'funCurveOnly' : null),
  },
  rugby: {
    options: random => ({ bouncePush: random.range(-funTuning.rugbyBounceMax, funTuning.rugbyBounceMax) }),
  },
};

/**
 * The empty variant lets callers ask for any part without checking for a match that has no fun
 * rules.
 */
const variantOf = (fun: FunSetup | undefined): Variant => (fun && variants[fun.variant]) ?? {};

export const mostPointsPerKick = (fun?: FunSetup) => variantOf(fun).bonus?.points ?? 1;

export const shootSecondsOf = (fun?: FunSetup) =>
  fun?.turbo ? funTuning.turboShootSeconds : timing.shootSeconds;

export const variantKeeperScale = (fun?: FunSetup) => keeperScaleForVariant(fun?.variant ?? 'classic');

export const variantRefusal = (fun: FunSetup | undefined, shot: ShotParams) =>
  variantOf(fun).refusal?.(shot) ?? null;

/**
 * Switches that are off spread nothing, so those options stay absent instead of being set to
 * undefined or false.
 */
export const variantOptions = (fun: FunSetup | undefined, wind: Wind, random: RandomSource): ShotOptions => ({
  ...variantOf(fun).options?.(random),
  ...(fun?.turbo && { speedMult: funTuning.turboSpeedMult, speedMax: funTuning.turboSpeedMax }),
  ...(fun?.swipeSpeed && { swipeSpeed: true }),
  ...(wind.windLevel !== undefined && { windAccel: wind.windAccel, windZ: wind.windAccelZ }),
});

export const pointsFor = (
  fun: FunSetup | undefined,
  outcome: ShotOutcome,
): { points: number; badge?: FunBadge } => {
  if (outcome.outcome !== 'goal') return { points: 0 };
  const { bonus } = variantOf(fun);
  // The bonus replaces the single point and isn't added to it.
  return bonus?.isEarned(outcome) ? bonus : { points: 1 };
};

/** An angle of 0 blows toward the goal, one of 90 degrees to the shooter's right. */
export const drawWind = (fun: FunSetup | undefined, random: RandomSource): Wind => {
  // Leaves before drawing, so other variants use up no random numbers here.
  if (fun?.variant !== 'windy') return {};
  const { windMin, windMax } = funTuning;
  const strength = random.range(windMin, windMax);
  const angle = random.range(0, 2 * Math.PI);
  // The level runs from 1 at windMin to 10 at windMax; halfway gives 1 + 4.5, rounded to 6. At
  // angle 0 the sideways part is 0 and the other is negative, as the goal lies toward negative z.
  return {
    windAccel: strength * Math.sin(angle),
    windAccelZ: -funShareConstant * strength * Math.cos(angle),
    windAngleDeg: degrees(angle),
    windLevel: Math.round(1 + (9 * (strength - windMin)) / (windMax - windMin)),
  };
};
