import type { Vec3 } from './pitch.ts';
import type { KeeperShapeId, WoodworkPart } from './tuning.ts';

export type KickOutcome = 'goal' | 'saved' | 'post' | 'crossbar' | 'over' | 'wide';

/** One collision quadrilateral of the keeper, standing in the plane `z` in front of the goal line. */
export type KeeperShape = {
  id: KeeperShapeId;
  z: number;
  x0: number;
  x1: number;
  y0: number;
  y1: number;
  /** Four corners as x, y pairs in order round the edge; without them the shape is the box. */
  pts?: number[];
  /** A ball whose centre hits this shape is caught. */
  holds?: boolean;
};

/**
 * The keeper's shapes at a ball time in seconds; the same time must give the same shapes. Where `only` names one
 * shape, the others may be left out.
 */
export type KeeperShapesAt = ((t: number, only?: KeeperShapeId) => KeeperShape[]) & { bounds?: KeeperBounds };

/**
 * What holds for a keeper throughout a kick. A ball outside these limits can't touch the keeper, so the shapes
 * needn't be worked out for it.
 */
export type KeeperBounds = {
  /** All shapes stay between these two planes. */
  nearest: number;
  farthest: number;
  /** The farthest that any point of a shape moves in one tick. */
  stride: number;
};

export type ContactKind =
  'keeper-catch' | 'keeper-parry' | 'keeper-graze' | 'post' | 'crossbar' | 'ground' | 'net';

export type ContactHow = 'full' | 'edge' | 'graze';

export type ContactEvent = {
  kind: ContactKind;
  t: number;
  speed: number;
  shape?: KeeperShapeId;
  part?: WoodworkPart;
  at?: Vec3;
  how?: ContactHow;
};

/**
 * What is tracked about a ball in the detailed model of the woodwork, where posts and crossbar are round pipes.
 */
export type WoodworkState = {
  hitWoodwork: boolean;
  firstWoodworkKind: 'post' | 'crossbar' | null;
  firstWoodworkT: number;
  /** Spin, rad/s. */
  omega: Vec3;
  /** Ball time of each pipe's last bounce. */
  pipeCooldown: Record<WoodworkPart, number>;
  keeperReboundAfterWoodwork: boolean;
  lastKeeperReboundT: number;
  inGoalNet: boolean;
  goalCrossed: boolean;
  goalCrossT: number | null;
  goalCrossAt: { x: number; y: number } | null;
  hasMouthApproach: boolean;
  deepestZ: number;
  deepestT: number;
  deepestPos: Vec3;
  bouncedBackOutAfterDeepest: boolean;
  atRest: boolean;
};

/** The measurements of a call at the goal line that is close enough to be reviewed. */
export type VarCheck = {
  isGoal: boolean;
  /** How far the whole ball was over the line, in cm with one decimal; negative when it was short of it. */
  clearanceCm: number;
  tVar: number;
  atVar: Vec3;
  bouncedOut: boolean;
};

/** One ball in flight; `stepBall` changes it in place. */
export type BallState = {
  /** Seconds between two pictures of the keeper's animations. The ball's flight doesn't ask for it. */
  frame: number;
  pos: Vec3;
  vel: Vec3;
  curveAccel: number;
  windZ: number;
  bouncePush: number;
  crossbarForgiving: boolean;
  gravity: number;
  /** The ball's radius against the keeper's shapes and the flat frame. */
  catchRadius: number;
  /** The ball's time is tick × `simTickSeconds`. */
  tick: number;
  outcome: KickOutcome | null;
  decidedAt: number | null;
  caught: boolean;
  firstHit: ContactKind | null;
  finished: boolean;
  /** Keeper shapes already grazed; they are not met again. */
  brushed: KeeperShapeId[];
  goalAt?: { x: number; y: number };
  ownGoal?: boolean;
  keeperPinballOut?: boolean;
  varCheck?: VarCheck;
  woodwork3d?: boolean;
  woodworkState?: WoodworkState;
};
