import { clamp } from '../base/numbers.ts';
import type { DiveSide, KeeperDive, KeeperDiveKind } from './keeper-types.ts';
import type { GoalPoint } from './pitch.ts';
import { keeperLeapSpeed } from './stat-curves.ts';
import { physicsTuning } from './tuning.ts';

const { keeper, goal } = physicsTuning;
const gravity = physicsTuning.gravity.keeper;

/** Distance from the keeper's feet to the goal's upper corner, for which the keeper reaches farthest. */
const cornerDistance = Math.hypot(goal.top, 3.53);

/**
 * Plans a keeper's whole dive: a step when the target is near, else a leap that brings the target within reach.
 */
export const planKeeperDive = (target: GoalPoint, defence: number, start: number): KeeperDive => {
  const { s, h } = target;
  const asked = { s, h };
  if (Math.abs(s) < keeper.fullDiveFrom && h < keeper.fullDiveFrom) {
    return {
      kind: stepKind(s, h),
      start,
      target: asked,
      T: { s, h },
      E: { s: 0, h: 0 },
      r: 0,
      vs: 0,
      vh: 0,
      flightTime: keeper.stepTimes[Math.abs(s) < keeper.stepNear ? 0 : 1],
    };
  }

  const T = aimPoint(s, h);
  const distance = Math.hypot(T.s, T.h);
  const r = reachTo(distance);
  const E = { s: T.s - (T.s * r) / distance, h: T.h - (T.h * r) / distance };
  const takeOff = takeOffSpeeds(Math.abs(E.s), E.h);
  // The time is worked out before the leap is slowed down to what the keeper's stats allow.
  const flightTime =
    takeOff.aside > 1e-9 ? Math.abs(E.s) / takeOff.aside : Math.sqrt((2 * Math.max(0, E.h)) / gravity);
  const speed = Math.hypot(takeOff.aside, takeOff.up);
  const leap = keeperLeapSpeed(defence);
  const scale = speed >= leap ? leap / speed : 1;
  return {
    kind: 'full',
    start,
    target: asked,
    T,
    E,
    r,
    vs: E.s === 0 ? 0 : Math.sign(E.s) * takeOff.aside * scale,
    vh: takeOff.up * scale,
    flightTime,
  };
};

/** The side of a full dive follows what was asked for, not the aim point. */
export const diveSide = ({ target }: KeeperDive): DiveSide => {
  if (target.s > keeper.fullDiveFrom) return 'Left';
  return target.s < -keeper.fullDiveFrom ? 'Right' : 'Up';
};

const stepKind = (s: number, h: number): KeeperDiveKind => {
  if (s < -keeper.stepSide) return 'stepRight';
  if (s > keeper.stepSide) return 'stepLeft';
  return h >= keeper.stepUpFrom ? 'stepUp' : 'stepDown';
};

/** Wide targets are aimed at half a metre outward and down, at right angles to the line from the keeper. */
const aimPoint = (s: number, h: number): GoalPoint => {
  const wide = Math.abs(s);
  if (!(wide > keeper.fullDiveFrom)) return withinReach(s, h);
  if (h <= 0) return withinReach(s, h - keeper.push);
  const down = keeper.push / Math.sqrt((h / wide) ** 2 + 1);
  return withinReach(Math.sign(s) * (wide + (down * h) / wide), h - down);
};

const withinReach = (s: number, h: number): GoalPoint => ({
  s: clamp(s, -keeper.targetX, keeper.targetX),
  h: clamp(h, keeper.targetMinY, keeper.targetMaxY),
});

const reachTo = (distance: number): number => {
  const { reachMin, reachMax } = keeper;
  if (distance <= reachMin) return reachMin;
  if (distance >= cornerDistance) return reachMax;
  return reachMin + ((reachMax - reachMin) * (distance - reachMin)) / (cornerDistance - reachMin);
};

/** The leap that reaches a point `aside` and `height` away at its top, or at 45° when that is too flat. */
const takeOffSpeeds = (aside: number, height: number): { aside: number; up: number } => {
  if (height > 0) {
    const rise = Math.sqrt((2 * height) / gravity);
    if (gravity * rise >= aside / rise) return { aside: aside / rise, up: gravity * rise };
  }
  const speed = Math.sqrt((gravity * aside * aside) / (2 * Math.max(1e-6, aside - height)));
  return { aside: speed, up: speed };
};
