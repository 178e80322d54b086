/*
 * Solves a swipe into the velocity, curve and gravity with which the ball flies. `readStroke`
 * first reduces the points to a stroke; a chip or a driven launch then sets speed and elevation,
 * and the first leg sets the direction. Tremble, curl, side boost and wind follow in that order,
 * each building on the figures before it. Chance enters only through the given source, with one
 * draw for a chip and two for a driven shot, so a kick can be repeated as long as these counts
 * stay.
 */
import { clamp, degrees, radians, roundHalfUp } from '../base/numbers.ts';
import { aimAngleScale, swipeUnit } from './cameras.ts';
import { lowLaunchAngle, minSpeedLaunch } from './launch.ts';
import { ballRadius, penaltyDistance, type Vec3, vec3 } from './pitch.ts';
import { type RandomSource, randomBelow } from './random.ts';
import type { ShotOptions, ShotParams, SwipePoint } from './shot-types.ts';
import { catchRadiusFactor, type PlayerStats, shotCurveFactor, shotSpeedCap } from './stat-curves.ts';
import { readStroke, type Stroke } from './stroke.ts';
import { physicsTuning } from './tuning.ts';

const { gravity, speed: speeds, curve, swipe, chip: chips, jitter, swipeSpeed, items, goal } = physicsTuning;

/** Upper limit for a multiplied curve (m/s²) and for a widened swipe-speed shot (m/s). */
const hardLimit = 22;

export const toKmh = (speed: number): number => roundHalfUp(speed * 3.6);

/**
 * Turns a swipe and the player's stats into a shot, or gives null when the gesture is none:
 * `shotFromSwipe(points, stats, { aspect }, seededRandom(seed))`.
 */
export const shotFromSwipe = (
  points: readonly SwipePoint[],
  stats: PlayerStats,
  view: { aspect: number },
  random: RandomSource,
  options: ShotOptions = {},
): ShotParams | null => {
  const stroke = readStroke(points, swipeUnit(view.aspect));
  if (!stroke) return null;

  const launch = stroke.chip
    ? chipLaunch(stroke, stats, random, options)
    : drivenLaunch(stroke, stats, options);
  // A first leg straight up (90°) gives 0, and smaller angles turn the ball toward +x. The robots'
  // `swipeAngle` inverts this line, so the two must change together.
  const yaw = radians((90 - stroke.firstLegDeg) * aimAngleScale());
  const tremble = stroke.chip ? { side: 0, up: 0 } : drawTremble(launch, random, options);
  let velocity = aimedVelocity(launch.speed, yaw, launch.elevation, tremble);
  let speed = launch.speed;

  // Uses the launch speed before any widening. With a third of the greatest bend, a factor of 0.3
  // and 20 m/s this gives 0.3 × 400 / 3 / 10 = 4 m/s².
  let curveAccel = ((stroke.bendDeg / curve.maxDeg) * curveFactor(stats, options) * speed * speed) / 10;
  if (options.curveMult !== undefined && curveAccel !== 0) {
    curveAccel = clamp(curveAccel * options.curveMult, -hardLimit, hardLimit);
  }
  if (!stroke.chip && hasOwnCurve(options) && (options.sideBoost ?? 0) > 0) {
    ({ velocity, speed } = widen(velocity, curveAccel, options));
  }
  // Comes last so that wind is neither multiplied nor limited with the curl, and does not count
  // when the shot is widened.
  curveAccel += options.windAccel ?? 0;

  return {
    velocity,
    curveAccel,
    chip: stroke.chip,
    gravity: launch.gravity,
    catchRadius: ballRadius * (stroke.chip ? 1 : catchRadiusFactor(stats.attack)),
    speed,
    elevationDeg: degrees(launch.elevation),
    bendDeg: stroke.bendDeg,
    ...(options.bouncePush ? { bouncePush: options.bouncePush } : {}),
    ...(options.crossbarForgiving ? { crossbarForgiving: true } : {}),
    ...(options.windZ ? { windZ: options.windZ } : {}),
    ...(options.swipeSpeed ? { speedKmh: toKmh(speed), overdrive: launch.overdrive > 0 } : {}),
  };
};

type Launch = { speed: number; elevation: number; gravity: number; overdrive: number };

const hasOwnCurve = (options: ShotOptions): boolean => typeof options.curve === 'number' && options.curve > 0;

const curveFactor = (stats: PlayerStats, options: ShotOptions): number => {
  // A curve of 0 is kept as 0; only a missing one falls back to the player's own.
  const factor = options.curve === 'none' ? 0 : (options.curve ?? shotCurveFactor(stats.curve));
  return options.tired ? factor * items.tiredCurveScale : factor;
};

/** How high a shot is aimed, from 0 to 1: longer swipes aim higher. */
const heightShare = (length: number): number =>
  clamp((length - swipe.minHeightLength) / (swipe.maxHeightLength - swipe.minHeightLength), 0, 1);

const chipLaunch = (
  stroke: Stroke,
  stats: PlayerStats,
  random: RandomSource,
  options: ShotOptions,
): Launch => {
  const tiredStat = options.tired ? stats.curve * items.tiredCurve : stats.curve;
  // An item's own curve counts as a stat of 99, and tiredness then does not lower the chip's
  // height.
  const curveStat = hasOwnCurve(options) ? 99 : tiredStat;
  const height =
    chips.heightAt0 + (chips.heightPer99 * curveStat) / 99 + randomBelow(random, chips.heightJitterCm) / 100;
  // The two ends of the range: a chip that comes down `shortestLanding` before the line, and one
  // that reaches the line at the height drawn above. The swipe's length blends speed and angle
  // between them, so a share of 0.5 lies halfway in both.
  const short = minSpeedLaunch(penaltyDistance - chips.shortestLanding, 0, gravity.chip);
  const long = minSpeedLaunch(penaltyDistance, height, gravity.chip);
  const share = heightShare(stroke.length);
  return {
    speed: short.v + (long.v - short.v) * share,
    elevation: short.theta + (long.theta - short.theta) * share,
    gravity: gravity.chip,
    overdrive: 0,
  };
};

const drivenLaunch = (stroke: Stroke, stats: PlayerStats, options: ShotOptions): Launch => {
  const cap = shotSpeedCap(stats.attack);
  // A fixed speed is used as it is here, multiplied and capped but without the cost of the bend.
  const fullPower = limited(options.speed ?? cap, options);
  const swiped =
    options.speed === undefined ? swipedSpeed(stroke, cap, options) : { speed: fullPower, overdrive: 0 };
  const speed = options.tired
    ? Math.max(items.tiredSpeedMin, swiped.speed * items.tiredSpeedScale)
    : swiped.speed;

  // The aim reckons with full power and the usual gravity, so weak shots drop short of it.
  const reference = options.swipeSpeed ? speed : fullPower;
  const low = lowLaunchAngle(reference, penaltyDistance, 0, gravity.shot);
  const high = lowLaunchAngle(reference, penaltyDistance, goal.top + swipe.overBar, gravity.shot);
  return {
    speed,
    elevation: low + (high - low) * heightShare(stroke.length),
    gravity: options.gravityMult === undefined ? gravity.shot : gravity.shot * options.gravityMult,
    overdrive: swiped.overdrive,
  };
};

const limited = (speed: number, { speedMult, speedMax }: ShotOptions): number => {
  const scaled = speedMult === undefined ? speed : speed * speedMult;
  return speedMax === undefined ? scaled : Math.min(speedMax, scaled);
};

type SwipedSpeed = Pick<Launch, 'speed' | 'overdrive'>;

/** The speed that the player gives the ball, less what its curl costs. */
const swipedSpeed = (stroke: Stroke, cap: number, options: ShotOptions): SwipedSpeed => {
  // Stays null also for a swipe that took no time, and the speed then comes from the length as
  // usual.
  const finger = options.swipeSpeed ? fingerSpeed(stroke) : null;
  const { speed: straight, overdrive } =
    finger === null
      ? { speed: between(cap, stroke.length, swipe.minSpeedLength, swipe.maxSpeedLength), overdrive: 0 }
      : speedOfFinger(finger, cap);
  const cost = (Math.abs(stroke.bendDeg) / curve.maxDeg) * curve.speedCost;
  const curled = stroke.bendDeg === 0 ? straight : Math.max(speeds.min, straight * (1 - cost));
  const speed = limited(curled, options);
  // This limit comes after the multipliers. The overdrive is passed on even if the limit cuts the
  // speed, so such a shot still trembles more.
  return { speed: options.swipeSpeed ? Math.min(swipeSpeed.maxSpeed, speed) : speed, overdrive };
};

/** A finger faster than needed for full power adds some more. */
const speedOfFinger = (finger: number, cap: number): SwipedSpeed => {
  const { minVel, capVel, overdriveVel, overdriveBonus } = swipeSpeed;
  if (finger <= capVel) return { speed: between(cap, finger, minVel, capVel), overdrive: 0 };
  // Starts at 0 where full power is reached, so the speed does not jump there; halfway to
  // `overdriveVel` the ball gets half the bonus.
  const overdrive = clamp((finger - capVel) / (overdriveVel - capVel), 0, 1);
  return { speed: cap * (1 + overdriveBonus * overdrive), overdrive };
};

const between = (cap: number, value: number, slowest: number, fullest: number): number =>
  speeds.min + (cap - speeds.min) * clamp((value - slowest) / (fullest - slowest), 0, 1);

/** Swipe units per second, or null for a swipe that took no time. */
const fingerSpeed = ({ turnedBack, pivot, bend, end, length }: Stroke): number | null => {
  // After a turn back the time runs only to the bend, unless the bend is no later than the pivot.
  // Very short times are raised to `minDtMs`, which keeps the speed from growing without bound.
  const ms = (turnedBack && bend.t > pivot.t ? bend.t : end.t) - pivot.t;
  return ms > 0 ? length / (Math.max(swipeSpeed.minDtMs, ms) / 1000) : null;
};

/** How much a driven shot may stray from its aim. */
export const shotTremble = (speed: number, options: ShotOptions & { overdriveFactor?: number }): number => {
  const excess = Math.max(0, speed - speeds.min);
  const factor = options.overdriveFactor ?? 0;
  const overdrive = factor > 0 ? swipeSpeed.overdriveTremble * clamp(factor, 0, 1) : 0;
  const extra = Math.max(0, options.extraTremble ?? 0);
  // In snow or when tired the worst single cause counts and a given tremble can only raise it. In
  // other cases a given tremble replaces the usual one, even with 0.
  if (options.snow || options.tired) {
    const snow = options.snow ? items.snowPerMs * excess : 0;
    const tired = options.tired ? items.tiredBase + items.tiredPerMs * excess : 0;
    return Math.max(snow, tired, options.tremble ?? 0) + overdrive + extra;
  }
  return (options.tremble ?? jitter.perMs * excess + jitter.base) + overdrive + extra;
};

const drawTremble = (
  launch: Launch,
  random: RandomSource,
  options: ShotOptions,
): { side: number; up: number } => {
  const amplitude = shotTremble(launch.speed, { ...options, overdriveFactor: launch.overdrive });
  // The extra step makes both ends possible: with 100 steps the draw runs from 0 to 100, and the
  // result from −0.5 to 0.5 of the amplitude.
  const draw = () => (randomBelow(random, jitter.steps + 1) / jitter.steps - 0.5) * amplitude;
  const side = draw();
  // Drawn after `side`, and also when the amplitude is 0, so that the count of draws stays at two.
  // Downward results become 0: tremble can lift a shot but not press it down.
  const up = Math.max(0, draw()) * Math.max(0, options.upwardTrembleScale ?? 1);
  return { side, up };
};

const aimedVelocity = (
  speed: number,
  yaw: number,
  elevation: number,
  tremble: { side: number; up: number },
): Vec3 => {
  const ahead = Math.cos(yaw) - Math.sin(yaw) * tremble.side;
  const sideways = Math.sin(yaw) + Math.cos(yaw) * tremble.side;
  const forward = ahead * Math.cos(elevation) - tremble.up * Math.sin(elevation);
  const upward = ahead * Math.sin(elevation) + tremble.up * Math.cos(elevation);
  // The tremble has made the direction a little longer than 1; dividing by its length keeps the
  // ball at exactly `speed`. Forward becomes −z, the way to the goal.
  const length = Math.hypot(sideways, upward, forward);
  return vec3((speed * sideways) / length, (speed * upward) / length, (-speed * forward) / length);
};

/** A curled special shot starts out wider, the more so the more it bends. */
const widen = (
  velocity: Vec3,
  curveAccel: number,
  options: ShotOptions,
): { velocity: Vec3; speed: number } => {
  // Only x grows, by half for a boost of 1 and a curve of 5 m/s², and so the speed rises too.
  const x = velocity.x * (1 + ((options.sideBoost ?? 0) * Math.abs(curveAccel)) / 10);
  const speed = Math.hypot(x, velocity.y, velocity.z);
  // Without `swipeSpeed` and `speedMax` there is no cap, and the widened ball keeps its higher
  // speed.
  const cap = options.swipeSpeed ? Math.min(options.speedMax ?? hardLimit, hardLimit) : options.speedMax;
  if (cap === undefined || speed <= cap) return { velocity: vec3(x, velocity.y, velocity.z), speed };
  // Shrinks the three parts alike, so the shot keeps its wider direction and loses only speed.
  const scale = cap / speed;
  return { velocity: vec3(x * scale, velocity.y * scale, velocity.z * scale), speed: cap };
};
