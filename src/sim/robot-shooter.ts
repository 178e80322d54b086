/*
 * Works out the swipe with which a robot takes its kick. The wanted place in the goal, the choice
 * of a chip, the bend and the aim errors are drawn from the given source. A search then feeds
 * candidate swipes to `shotFromSwipe` with the neutral source and corrects them until the ball
 * should cross near the wanted point. The search so meets the same solver and item changes as a
 * player's swipe. Adding, moving or skipping a draw changes what the source gives to the later
 * steps.
 */
import { clamp, degrees, radians, roundHalfUp } from '../base/numbers.ts';
import { aimAngleScale, swipeUnit } from './cameras.ts';
import { lowLaunchAngle } from './launch.ts';
import { ballRadius, penaltyDistance } from './pitch.ts';
import { neutralRandom, type RandomSource, randomBelow } from './random.ts';
import { shotFromSwipe } from './shot.ts';
import type { ShotOptions, ShotParams, SwipePoint } from './shot-types.ts';
import { type PlayerStats, shotCurveFactor, shotSpeedCap } from './stat-curves.ts';
import { physicsTuning } from './tuning.ts';

export const robotLevels = { easy: 5, medium: 30, hard: 57 };

/** An item in use, and how it changes the shot. */
export type RobotItem = { item?: string; mods?: ShotOptions };

const { goal, gravity, swipe, curve, speed: speeds } = physicsTuning;

/** With these items a robot never chips. */
const drivenOnly: readonly (string | undefined)[] = ['fireball', 'bananaball', 'dope', 'mooncake'];

const start: Readonly<SwipePoint> = { x: 0, y: -0.25, t: 0 };

/** Where a robot wants the ball to cross the goal line. */
type Aim = { x: number; y: number };

/** Who kicks, with which item and on what screen: all that shapes a robot's shot besides the swipe. */
type Kicker = { aspect: number; unit: number; stats: PlayerStats; item?: string; mods: ShotOptions };

/**
 * A robot's shot, as the swipe a player would make for it. Its errors come from `random`, in a fixed order;
 * the search for a swipe that does what it wants draws nothing.
 */
export const robotShooterSwipe = (
  random: RandomSource,
  aspect: number,
  level: number,
  stats: PlayerStats,
  extraAimErrorCm = 0,
  options?: RobotItem | null,
): SwipePoint[] => {
  const kicker: Kicker = {
    aspect,
    unit: swipeUnit(aspect),
    stats,
    item: options?.item,
    mods: options?.mods ?? {},
  };
  const skill = Math.max(0, Math.floor(level) - 1);
  const rugby = kicker.item === 'rugbyball';

  const places = Math.floor((goal.right - goal.left - 2 * ballRadius) * 100);
  const x = goal.left + ballRadius + randomBelow(random, places) / 100;
  const heights = rugby ? 70 : Math.floor((goal.top - 2 * ballRadius) * 100);
  const y = ballRadius + randomBelow(random, heights) / 100;

  // Comes after x and y even for a low chip, which then draws a place of its own. Unlike a driven
  // shot, a chip gets no aim error.
  if (randomBelow(random, 100) < chipChance(skill, kicker.item)) {
    return rugby ? lowChip(random, kicker) : chipTo({ x, y }, kicker);
  }
  const bendDeg = drawBend(random, skill, kicker.item);
  const errorCm = Math.max(150 - 2 * skill, 20) + Math.max(0, roundHalfUp(extraAimErrorCm));
  const stray = () => (randomBelow(random, 2 * errorCm) - errorCm) / 100;
  const aim = { x: x + stray(), y: y + stray() };
  return drivenTo(aim, bendDeg, kicker);
};

/** In percent. */
const chipChance = (skill: number, item: string | undefined): number => {
  // The usual chance reaches its limit at skill 24, where 0.45 × 24 = 10.8 rounds to 11. A chance
  // of 0 cannot come up, as the draw is never below 0.
  if (item === 'rugbyball') return 72;
  return drivenOnly.includes(item) ? 0 : Math.min(roundHalfUp(0.45 * skill), 11);
};

/** Degrees; 0 when the curl would be too slight to count. */
const drawBend = (random: RandomSource, skill: number, item: string | undefined): number => {
  const bend = Math.min(74, 90 * drawCurl(random, skill, item));
  const side = randomBelow(random, 2) === 0 ? 1 : -1;
  return bend >= curve.minDeg ? side * bend : 0;
};

/**
 * The share of a 90° bend that the robot puts on the ball. For a plain shot at skill 56, 0.02 × 56
 * is held at 0.78 and the second draw scales that by 0.65 to 1, which makes 45.6° to 70.2°. The
 * second draw takes place only when the chance has come up.
 */
const drawCurl = (random: RandomSource, skill: number, item: string | undefined): number => {
  const chance = (percent: number) => randomBelow(random, 100) < percent;
  if (item === 'fireball') return 0;
  if (item === 'bananaball') {
    return chance(92) ? Math.min(0.2 + 0.02 * skill, 0.82) * (0.76 + randomBelow(random, 25) / 100) : 0;
  }
  if (item === 'rugbyball') return chance(35) ? Math.min(0.015 * skill, 0.45) : 0;
  return chance(58) ? Math.min(0.02 * skill, 0.78) * (0.65 + randomBelow(random, 36) / 100) : 0;
};

/** The direction on the screen, in degrees, that aims at x on the goal line. */
const swipeAngle = (x: number): number => 90 - degrees(Math.atan(x / penaltyDistance)) / aimAngleScale();

const solve = (points: SwipePoint[], { stats, aspect, mods }: Kicker): ShotParams | null =>
  shotFromSwipe(points, stats, { aspect }, neutralRandom, mods);

/** Seconds that an unbent ball needs to the goal line. */
const flightSeconds = (shot: ShotParams): number => penaltyDistance / Math.abs(shot.velocity.z);

const heightAtLine = ({ velocity, gravity: g }: ShotParams, t: number): number =>
  ballRadius + velocity.y * t - (g * t * t) / 2;

/**
 * Goes 25 units down and then up. Length and angle count from that dip and not from the start, so
 * they are not the figures of the whole stroke.
 */
const chipSwipe = (length: number, x: number, { unit }: Kicker): SwipePoint[] => {
  const dip = { x: 0, y: start.y - 25 * unit, t: 40 };
  const angle = radians(clamp(swipeAngle(x), 30, 150));
  const end = {
    x: Math.cos(angle) * length * unit,
    y: dip.y + Math.sin(angle) * length * unit,
    t: 200,
  };
  return [{ ...start }, dip, end];
};

/** Corrects the aim by how far the swipe would send the ball beside `x`. */
const straightened = (aim: number, x: number, length: number, kicker: Kicker): number => {
  const shot = solve(chipSwipe(length, aim, kicker), kicker);
  return shot ? aim + x - shot.velocity.x * flightSeconds(shot) : aim;
};

const lowChip = (random: RandomSource, kicker: Kicker): SwipePoint[] => {
  const x = (randomBelow(random, 420) - 210) / 100;
  const length = 100 + randomBelow(random, 47);
  const aim = straightened(straightened(x, x, length, kicker), x, length, kicker);
  return chipSwipe(length, aim, kicker);
};

const chipTo = ({ x, y }: Aim, kicker: Kicker): SwipePoint[] => {
  // Length and aim are settled in turn: each round seeks the length whose height comes closest for
  // the present aim, then corrects the aim for that length. The strict comparison below keeps the
  // shorter swipe when two miss by the same amount.
  let aim = x;
  let length = swipe.minHeightLength;
  for (let round = 0; round < 3; round++) {
    let smallestMiss = Number.POSITIVE_INFINITY;
    for (let tried = swipe.minHeightLength; tried <= swipe.maxHeightLength; tried += 2) {
      const shot = solve(chipSwipe(tried, aim, kicker), kicker);
      if (!shot) continue;
      const miss = Math.abs(heightAtLine(shot, flightSeconds(shot)) - y);
      if (miss < smallestMiss) {
        smallestMiss = miss;
        length = tried;
      }
    }
    aim = straightened(aim, x, length, kicker);
  }
  return chipSwipe(length, aim, kicker);
};

const drivenTo = (aim: Aim, bendDeg: number, kicker: Kicker): SwipePoint[] => {
  const { stats, mods } = kicker;
  const fullSpeed = mods.speed ?? shotSpeedCap(stats.attack);
  const bendCost = (Math.abs(bendDeg) / curve.maxDeg) * curve.speedCost;
  const speed = mods.speed ?? Math.max(speeds.min, fullSpeed * (1 - bendCost));
  const factor = mods.curve === 'none' ? 0 : (mods.curve ?? shotCurveFactor(stats.curve));
  const curveAccel = ((bendDeg / curve.maxDeg) * factor * speed * speed) / 10;
  // Both limits use the full speed even if the bend slows the ball, because `drivenLaunch` also
  // takes its angles from full power unless `swipeSpeed` is set.
  const lowest = lowLaunchAngle(fullSpeed, penaltyDistance, 0, gravity.shot);
  const highest = lowLaunchAngle(fullSpeed, penaltyDistance, goal.top + swipe.overBar, gravity.shot);

  const swipeToward = (x: number, y: number): SwipePoint[] => {
    const launch = lowLaunchAngle(speed, Math.hypot(penaltyDistance, x), y - ballRadius, gravity.shot);
    // Runs `heightShare` backwards, from the wanted angle to a share of the range and from that to
    // a length; an angle midway gives a length midway.
    const height = clamp((launch - lowest) / (highest - lowest), 0, 1);
    const length = swipe.minHeightLength + (swipe.maxHeightLength - swipe.minHeightLength) * height;
    return drivenSwipe(length, clamp(swipeAngle(x), 25, 155), bendDeg, kicker.unit);
  };

  const straightTime = penaltyDistance / speed;
  const boost = typeof mods.curve === 'number' && mods.curve > 0 ? Math.max(0, mods.sideBoost ?? 0) : 0;
  // Curl carries the ball sideways by half the acceleration times the time squared, so the aim
  // starts that far to the other side: 0.49 m for 2 m/s² over 0.7 s. The division takes out what
  // `widen` will add.
  let x =
    (aim.x - (curveAccel * straightTime * straightTime) / 2) / (1 + (boost * Math.abs(curveAccel)) / 10);
  let y = aim.y;
  let best = swipeToward(x, y);
  for (let round = 0; round < 4; round++) {
    const tried = swipeToward(x, y);
    const shot = solve(tried, kicker);
    if (!shot) break;
    best = tried;
    const t = flightSeconds(shot);
    // Sideways only part of the miss is corrected: with 2 wanted and 1.5 reached, x moves by 0.36.
    // Height is corrected in full.
    x += 0.72 * (aim.x - (shot.velocity.x * t + (shot.curveAccel * t * t) / 2));
    y += aim.y - heightAtLine(shot, t);
  }
  // The last correction has not been tried yet; if it makes no shot, the latest swipe that did
  // make one is used.
  const last = swipeToward(x, y);
  return solve(last, kicker) ? last : best;
};

/**
 * A straight swipe, or for a curled shot a short first leg toward the aim and then the turn that sets the curl.
 */
const drivenSwipe = (length: number, aimDeg: number, bendDeg: number, unit: number): SwipePoint[] => {
  const along = (deg: number, units: number, t: number): SwipePoint => ({
    x: Math.cos(radians(deg)) * units * unit,
    y: start.y + Math.sin(radians(deg)) * units * unit,
    t,
  });
  // Smaller angles lie further right, so a first leg at 90° with a bend of 30° ends at 60°,
  // measured from the start and not from the turn.
  const end = along(clamp(aimDeg - bendDeg, 12, 168), length, 200);
  const middle =
    bendDeg === 0 ? { x: (start.x + end.x) / 2, y: (start.y + end.y) / 2, t: 100 } : along(aimDeg, 22, 50);
  return [{ ...start }, middle, end];
};
