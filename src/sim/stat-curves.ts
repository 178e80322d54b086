import { physicsTuning } from './tuning.ts';

/** A shot's two stats and the keeper's one, whole numbers from 0 to 150. */
export type PlayerStats = { attack: number; curve: number; defence: number };

export const defaultStats: Readonly<PlayerStats> = Object.freeze({ attack: 50, curve: 50, defence: 50 });

const { speed, curve, ballCol, keeper } = physicsTuning;

// Straight lines through the values at 0 and 99; stats above 99 go on along them.

/** Full-power speed, m/s. */
export const shotSpeedCap = (attack: number): number => speed.capAt0 + (speed.capPer99 * attack) / 99;
export const shotCurveFactor = (curveStat: number): number => curve.at0 + (curve.per99 * curveStat) / 99;
export const catchRadiusFactor = (attack: number): number => ballCol.at0 + (ballCol.per99 * attack) / 99;
/** The keeper's fastest take-off, m/s. */
export const keeperLeapSpeed = (defence: number): number =>
  keeper.leapAt0 + (keeper.leapPer99 * defence) / 99;
export const keeperShapeScale = (defence: number): number =>
  keeper.shapeAt0 + (keeper.shapePer99 * defence) / 99;
