import { planKeeperDive } from './keeper-dive.ts';
import type { KeeperDive } from './keeper-types.ts';
import { ballRadius, penaltyDistance } from './pitch.ts';
import { type RandomSource, randomBelow } from './random.ts';
import type { ShotParams } from './shot-types.ts';
import { physicsTuning } from './tuning.ts';

const { robot, bounce } = physicsTuning;

/** For a dive that goes as low as this the robot allows twice the time. */
const lowDive = 0.2;

export const robotSkill = (level: number): { reflexMs: number; accuracyCm: number; timingMs: number } => {
  const n = Math.max(0, Math.floor(level));
  const at = (skill: { at0: number; perLevel: number; best: number }) =>
    Math.max(skill.at0 + skill.perLevel * n, skill.best);
  return { reflexMs: at(robot.reflex), accuracyCm: at(robot.accuracy), timingMs: at(robot.timing) };
};

/** Where and when the robot keeper expects the ball to pass. */
export const robotAimPoint = (shot: ShotParams): { s: number; h: number; t: number } => {
  const t = timeToKeepingPlane(shot);
  const { velocity, curveAccel, gravity } = shot;
  let y = ballRadius;
  let rise = velocity.y;
  let left = t;
  for (let bounces = 0; bounces < 20; bounces++) {
    const toGround = (rise + Math.sqrt(rise * rise + 2 * gravity * y)) / gravity;
    if (!(toGround < left)) break;
    left -= toGround;
    y = 0;
    rise = Math.abs(rise - gravity * toGround) * bounce.ground;
  }
  return {
    s: velocity.x * t + (curveAccel * t * t) / 2,
    h: y + rise * left - (gravity * left * left) / 2,
    t,
  };
};

const timeToKeepingPlane = ({ velocity, windZ: wind = 0 }: ShotParams): number => {
  const way = penaltyDistance - robot.plane;
  const toward = Math.abs(velocity.z);
  const unblown = way / toward;
  if (wind === 0) return unblown;
  const root = velocity.z * velocity.z - 2 * wind * way;
  const t = root > 0 ? (-velocity.z - Math.sqrt(root)) / wind : way / Math.max(2, 0.65 * toward);
  return t > 0 && Number.isFinite(t) ? t : unblown;
};

/**
 * The robot starts its dive in time to meet the ball. Its skill sets how far it misjudges place and time, and it
 * never starts before its reflexes allow.
 */
export const robotKeeperDive = (
  shot: ShotParams,
  level: number,
  defence: number,
  random: RandomSource,
  /** By how much the shooter's items worsen the robot's reflexes, accuracy and timing. */
  [slower, wider, vaguer]: readonly number[] = [1, 1, 1],
): KeeperDive => {
  const skill = robotSkill(level);
  const reflexMs = skill.reflexMs * slower;
  const accuracyCm = skill.accuracyCm * wider;
  const timingMs = skill.timingMs * vaguer;
  const aim = robotAimPoint(shot);
  const errorCm = shot.chip ? accuracyCm / 2 : accuracyCm;
  const stray = (most: number) => randomBelow(random, 2 * most) - most;
  const target = { s: aim.s + stray(errorCm) / 100, h: aim.h + stray(errorCm) / 100 };
  const plan = planKeeperDive(target, defence, 0);
  const flight = plan.T.h <= lowDive ? 2 * plan.flightTime : plan.flightTime;
  const lead = flight + stray(timingMs) / 1000;
  return { ...plan, start: Math.max(reflexMs, Math.floor((aim.t - lead) * 1000)) / 1000 };
};
