import type { Object3D, Quaternion, Vector3 } from 'three';
import type { KeeperDive, ShotReplay, SwipePoint, VarCheck, Vec3, Verdict } from '../../sim/index.ts';
import type { RobotPreset } from './robots.ts';

export type Kicker = 'you' | 'robot';

/** What there is to know of a kick besides its outcome. */
export type KickInfo = {
  ownGoal?: true;
  keeperPinballOut?: true;
  /** The call was so close that it is reviewed. */
  varCheck?: VarCheck;
  replay: ShotReplay & { dive: KeeperDive | null };
};

export type PracticeEvents = {
  badSwipe(): void;
  badDive(): void;
  dived(): void;
  kicked(): void;
  outcome(outcome: Verdict, info: KickInfo): void;
  done(outcome: Verdict): void;
};

export type CameraSnapshot = { position: Vector3; quaternion: Quaternion; fov: number };

/** Plays one penalty at a time between the player and a robot, wholly on the device. */
export type PracticeMatch = {
  readonly group: Object3D;
  /** The driver's callbacks; all do nothing at first. */
  events: PracticeEvents;
  /** Set by the driver when it takes the stage; `stop` clears it. */
  active: boolean;
  readonly who: Kicker;
  readonly robot: RobotPreset;
  readonly waitingForYou: boolean;
  readonly waitingForDive: boolean;
  readonly highAction: boolean;
  readonly goalBox: DOMRect;

  begin(who: Kicker, difficulty: string): void;
  stop(): void;
  shoot(points: readonly SwipePoint[], by: Kicker): void;
  /** The soft shot of a player whose time is up. */
  autoShoot(): void;
  keeperSwipe(points: readonly SwipePoint[]): void;
  update(dt: number, timeMs: number): void;
  resize(): void;

  previewRole(role: 'shooter' | 'keeper'): void;
  stopPreview(): void;

  setVarHold(on: boolean): void;
  cameraSnapshot(): CameraSnapshot;
  enterIsolatedVarReplay(): void;
  poseIsolatedVarReplay(
    position: Readonly<Vec3>,
    check: VarCheck,
    laserMode: 'scan' | 'verdict',
    scanProgress: number,
    groundCircle: boolean,
  ): void;
  exitIsolatedVarReplay(): void;
  applyVarCamera(position: Readonly<Vec3>, quaternion: Quaternion, fovDeg: number): void;
  releaseVarCamera(): void;
};
