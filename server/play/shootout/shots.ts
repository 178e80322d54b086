/*
 * Turns a kick into a shot or a dive, whether it comes from a player's message, from a robot or
 * from nobody at all. Shots go through `solve`, which adds the shooter's stats and the effects of
 * items, while swipe and options come from the caller. The functions change nothing in the match
 * and need an open kick. Their chances come from `chanceFor`, so the same match and input give the
 * same shot, as long as the draws are made in the same order.
 */
import { isNumber } from '../../../src/base/loose-numbers.ts';
import { clamp } from '../../../src/base/numbers.ts';
import { matchItems } from '../../../src/rules/items/match-items.ts';
import type { MatchRefusal } from '../../../src/rules/match/messages.ts';
import { swipeUnit } from '../../../src/sim/cameras.ts';
import { planKeeperDive } from '../../../src/sim/keeper-dive.ts';
import type { KeeperDive } from '../../../src/sim/keeper-types.ts';
import type { RandomSource } from '../../../src/sim/random.ts';
import { robotKeeperDive } from '../../../src/sim/robot-keeper.ts';
import { robotShooterSwipe } from '../../../src/sim/robot-shooter.ts';
import { shotFromSwipe } from '../../../src/sim/shot.ts';
import type { ShotInput, ShotOptions, ShotParams } from '../../../src/sim/shot-types.ts';
import { checkSwipe, type SwipeFault, swipeLimits } from '../../../src/sim/swipe-check.ts';
import { physicsTuning } from '../../../src/sim/tuning.ts';
import { variantOptions } from './fun-variants.ts';
import { effectsIn, itemOptions, itemsIn, robotAimErrorCm } from './items.ts';
import { chanceFor, contestantIn, type Match } from './state.ts';

/** The screen on which the server swipes. */
const ownAspect = 16 / 9;

/**
 * The first is added to a gentle robot's aiming error, the second multiplies what hinders it as a
 * keeper.
 */
const gentleness = { aimErrorCm: 150, keeping: 1.5 };

const shooterOf = (match: Match) => contestantIn(match, match.kick!.shooter);

export const keeperDefenceOf = (match: Match) =>
  contestantIn(match, match.kick!.keeper).stats.counted.defence;

/**
 * Item options come last and win over a variant's where both set the same one. Both are handed the
 * same source, so swapping them could change what each draws.
 */
const optionsOf = (match: Match, random: RandomSource): ShotOptions => ({
  ...variantOptions(match.setup.rules.fun, match.kick!.wind, random),
  ...itemOptions(match.kick!, shooterOf(match).stats.counted.attack, random),
});

const solve = (match: Match, { points, aspect }: ShotInput, options: ShotOptions, random: RandomSource) => {
  const shot = shotFromSwipe(points, shooterOf(match).stats.counted, { aspect }, random, options);
  // A swipe that makes no shot stays null, and the callers decide what that means. Without a
  // `hitScale` the catch radius stays as it is.
  return shot && { ...shot, catchRadius: shot.catchRadius * (effectsIn(match.kick!).shot.hitScale ?? 1) };
};

/**
 * Faults in the form of the message share one word. The others, such as a rule of the swipe
 * itself, keep their name as the refusal.
 */
const wordFor = (fault: SwipeFault): MatchRefusal =>
  fault === 'shape' || fault === 'aspect' || fault === 'time' || fault === 'timeBackwards'
    ? 'notAShot'
    : fault;

/** The shot that a player's swipe makes. Nothing of the message counts but the points and the shape of the screen. */
export const shotOfSwipe = (match: Match, input: unknown): ShotParams | MatchRefusal => {
  const check = checkSwipe(input);
  if (!check.ok) return wordFor(check.reason);
  const random = chanceFor(match, match.kick!.number, 'shot');
  // The options draw from the source before the shot does. The cast holds only because
  // `checkSwipe` has passed the input.
  return solve(match, input as ShotInput, optionsOf(match, random), random) ?? 'notAShot';
};

/** For a player who doesn't shoot: as slow as a shot can be, and at the keeper. */
export const softShot = (match: Match): ShotParams => {
  // The length is the shortest that counts as a swipe, measured for the server's own screen.
  const length = physicsTuning.swipe.minHeightLength * swipeUnit(ownAspect);
  const points = [0, 0.5, 1].map(share => ({ x: 0, y: -0.25 + share * length, t: share * 300 }));
  const random = chanceFor(match, match.kick!.number, 'shot');
  // Leaves out the options of variant and items, so neither can speed up or refuse this shot. It
  // has to succeed, as `robotShot` falls back on it.
  return solve(match, { points, aspect: ownAspect }, { speed: physicsTuning.speed.min }, random)!;
};

export const robotShot = (match: Match): ShotParams => {
  const kick = match.kick!;
  const { robotLevel, stats, gentle } = shooterOf(match);
  const errorCm = robotAimErrorCm(kick) + (gentle ? gentleness.aimErrorCm : 0);
  const random = chanceFor(match, kick.number, 'shot');
  // Drawn once and used twice: the robot plans its swipe with the same options under which the
  // shot is then worked out.
  const mods = optionsOf(match, random);
  const item = itemsIn(kick, kick.shooter).find(used => matchItems[used].power);
  const points = robotShooterSwipe(random, ownAspect, robotLevel!, stats.counted, errorCm, {
    item,
    mods,
  });
  return solve(match, { points, aspect: ownAspect }, mods, random) ?? softShot(match);
};

export const robotDive = (match: Match, shot: ShotParams): KeeperDive => {
  const kick = match.kick!;
  const { robotLevel, gentle } = contestantIn(match, kick.keeper);
  const hindrance = effectsIn(kick).robotKeeper.map(factor => factor * (gentle ? gentleness.keeping : 1));
  // A source apart from the shot's, so that the dive doesn't depend on how many draws the shot
  // took.
  const random = chanceFor(match, kick.number, 'dive');
  return robotKeeperDive(shot, robotLevel!, keeperDefenceOf(match), random, hindrance);
};

/** The dive that a keeper asks for; it begins no earlier than `earliest`, whatever the message says. */
export const diveOfInput = (match: Match, input: unknown, earliest: number): KeeperDive | MatchRefusal => {
  // `Object` makes an empty object of null or undefined, so a message without content is refused
  // below instead of throwing here.
  const { target, release, early } = Object(input);
  const { s, h } = Object(target);
  if (!isNumber(s) || !isNumber(h) || !isNumber(release) || release < 0) return 'badRequest';
  const { maxRelease, maxDiveSide, minDiveHeight, maxDiveHeight } = swipeLimits;
  if (release > maxRelease) return 'tooLate';
  // A target out of reach is no fault, but is moved to the nearest one within reach.
  const reached = { s: clamp(s, -maxDiveSide, maxDiveSide), h: clamp(h, minDiveHeight, maxDiveHeight) };
  // Only a literal `true` counts as early and puts the release at 0. `earliest` then still
  // applies: with 0.5, both an early dive and a release of 0.1 begin at 0.5, and one of 0.7 stays.
  return planKeeperDive(reached, keeperDefenceOf(match), Math.max(early === true ? 0 : release, earliest));
};
