import type { ScreenPoint, Vec3 } from './pitch.ts';

/** One sample of a swipe; t in milliseconds. */
export type SwipePoint = ScreenPoint & { t: number };

/** A swipe as it is sent: times counted from its first point, aspect = screen width / height. */
export type ShotInput = { points: SwipePoint[]; aspect: number };

/** What items, wind and match modes change about a shot. */
export type ShotOptions = {
  /** m/s; replaces the speed that the swipe's length gives. */
  speed?: number;
  speedMult?: number;
  speedMax?: number;
  /** Changes the flight only: the aim still reckons with the usual gravity. */
  gravityMult?: number;
  /** Curve factor in place of the player's own. */
  curve?: number | 'none';
  curveMult?: number;
  /** Widens a driven shot sideways, with a positive numeric `curve`. */
  sideBoost?: number;
  /** The finger's speed, not the swipe's length, sets the speed. */
  swipeSpeed?: boolean;
  tired?: boolean;
  snow?: boolean;
  tremble?: number;
  extraTremble?: number;
  upwardTrembleScale?: number;
  /** m/s², sideways. */
  windAccel?: number;
  /** m/s²; positive blows back toward the shooter. */
  windZ?: number;
  /** m/s, sideways at the first bounce. */
  bouncePush?: number;
  /** The crossbar's lower half turns the ball down into the goal. */
  crossbarForgiving?: boolean;
};

/** A solved shot. Its key names cross the wire. */
export type ShotParams = {
  velocity: Vec3;
  /** m/s² toward +x, wind included. */
  curveAccel: number;
  chip: boolean;
  gravity: number;
  /** The ball's radius against the keeper's shapes and the flat frame. */
  catchRadius: number;
  speed: number;
  elevationDeg: number;
  bendDeg: number;
  bouncePush?: number;
  crossbarForgiving?: true;
  windZ?: number;
  speedKmh?: number;
  overdrive?: boolean;
};
