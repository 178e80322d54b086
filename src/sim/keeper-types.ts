import type { GoalPoint } from './pitch.ts';

export type KeeperDiveKind = 'stepLeft' | 'stepRight' | 'stepUp' | 'stepDown' | 'full';
export type DiveSide = 'Left' | 'Right' | 'Up';

/** A keeper's whole answer to a shot; every later pose and shape follows from it. Its key names cross the wire. */
export type KeeperDive = {
  kind: KeeperDiveKind;
  /** Seconds after the ball is struck. */
  start: number;
  /** The target as asked for. */
  target: GoalPoint;
  /** The point that the keeper's reach is aimed at. */
  T: GoalPoint;
  /** Where the keeper's feet are when the reach touches `T`. */
  E: GoalPoint;
  r: number;
  vs: number;
  vh: number;
  flightTime: number;
};

export type KeeperClipId =
  | 'ready'
  | 'stepLeft'
  | 'stepRight'
  | 'stepUp'
  | 'stepDown'
  | `takeoff${DiveSide}`
  | `rise${DiveSide}`
  | 'fallLeft'
  | 'fallRight'
  | `land${DiveSide}`
  | 'rollLeft'
  | 'rollRight';

export type GatherClipId = 'standing' | `rise${DiveSide}` | `land${DiveSide}`;

export type KeeperPose = {
  clip: KeeperClipId;
  /** Seconds into the clip. */
  time: number;
  loop: boolean;
  /** Turn of the whole keeper in the goal plane, radians, counter-clockwise as the shooter sees it. */
  roll: number;
  feet: GoalPoint;
  canHold: boolean;
};

/** The keeper's pose and the position of the ball in the hands, for drawing a caught ball. */
export type HeldBallPose = {
  /** Animation name. */
  clip: string;
  time: number;
  roll: number;
  feet: GoalPoint;
  ball: { x: number; y: number; z: number };
};
