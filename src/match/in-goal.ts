import { type KeeperDive, type KeeperShapesAt, keeperInPlay, type ShotReplay } from '../sim/index.ts';

/** What the ball meets in the goal: the keeper's dive, stat and size. */
export type KeeperInGoal = Readonly<{
  dive: KeeperDive | null;
  defence: number;
  /** Above 1 when an item or a fun variant makes the keeper bigger. */
  scale: number;
  present: boolean;
}>;

export const standingKeeper = (defence: number): KeeperInGoal => ({
  dive: null,
  defence,
  scale: 1,
  present: true,
});

export const keeperOfReplay = (replay: ShotReplay): KeeperInGoal => ({
  dive: replay.keeperPresent ? (replay.dive ?? null) : null,
  defence: replay.keeperDefence,
  scale: replay.keeperScale ?? 1,
  present: replay.keeperPresent,
});

export const shapesOf = ({ dive, defence, scale, present }: KeeperInGoal): KeeperShapesAt =>
  present ? keeperInPlay(dive, defence, scale) : () => [];

const tolerance = 0.001;

/** Whether `other` has every value of `own`. Numbers may differ by a thousandth. */
export const nearlyEqual = (own: unknown, other: unknown): boolean => {
  if (typeof own === 'number' && typeof other === 'number') return Math.abs(own - other) <= tolerance;
  if (own == null || other == null) return own == null && other == null;
  if (typeof own !== 'object' || typeof other !== 'object') return own === other;
  return Object.entries(own).every(([key, value]) => nearlyEqual(value, Reflect.get(other, key)));
};
