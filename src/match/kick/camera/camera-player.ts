import { Euler, MathUtils, PerspectiveCamera, Quaternion, Vector3 } from 'three';
import { numberOr } from '../../../base/loose-numbers.ts';
import { shooterCamera, shooterCameraPosition, shooterFovForAspect } from '../../../sim/index.ts';
import { fovForAspect } from '../../../world/camera/presets.ts';
import { type CameraPose, type CameraShot, type GroundSpot, markOffset, shotPose } from './camera-shots.ts';

export const shotClipPlanes = { near: 2, far: 823.72 };

/**
 * A window that is about as wide as tall shows the ground at the camera's feet, in front of the usual near plane. There
 * the lower edge of the picture would stay empty.
 */
const nearFor = (aspect: number) => (aspect < 4 / 3 ? 0.5 : shotClipPlanes.near);

const euler = new Euler(0, 0, 0, 'YXZ');
const { degToRad, lerp } = MathUtils;

export const poseQuaternion = (
  { yawDeg, pitchDeg, rollDeg }: Pick<CameraPose, 'yawDeg' | 'pitchDeg' | 'rollDeg'>,
  out: Quaternion,
): Quaternion => out.setFromEuler(euler.set(degToRad(pitchDeg), degToRad(yawDeg), degToRad(rollDeg), 'YXZ'));

const setFov = (camera: PerspectiveCamera, fov: number, aspect: number) => {
  const near = nearFor(aspect);
  const { far } = shotClipPlanes;
  const same =
    Math.abs(camera.fov - fov) <= 1e-6 &&
    Math.abs(camera.aspect - aspect) <= 1e-6 &&
    camera.near === near &&
    camera.far === far;
  if (same) return;
  Object.assign(camera, { fov, aspect, near, far });
  camera.updateProjectionMatrix();
};

export const setShotLens = (camera: PerspectiveCamera, lensDeg: number, aspect: number) =>
  setFov(camera, fovForAspect(lensDeg, aspect), aspect);

export const applyPose = (camera: PerspectiveCamera, pose: CameraPose, aspect: number) => {
  camera.position.set(...pose.position);
  poseQuaternion(pose, camera.quaternion);
  setShotLens(camera, pose.lensDeg, aspect);
};

/** A camera that stands where the shooter's view comes to rest. */
export const shooterViewCamera = (): PerspectiveCamera => {
  const camera = new PerspectiveCamera(shooterCamera.verticalFovDeg, 16 / 9, 0.05, 300);
  const { x, y, z } = shooterCameraPosition();
  camera.position.set(x, y, z);
  camera.rotation.set(-degToRad(shooterCamera.tiltDeg), 0, 0);
  return camera;
};

export const fitShooterLens = (camera: PerspectiveCamera, aspect: number) => {
  camera.fov = shooterFovForAspect(aspect);
  camera.aspect = aspect;
  camera.updateProjectionMatrix();
};

export type PlayOptions = {
  /** Seconds into the shot. */
  from?: number;
  /** Where the filmed figure stands. */
  at?: GroundSpot | null;
  /** Seconds that the camera takes to get into the shot from where it was. */
  blend?: number;
  blendLens?: boolean;
};

/** Moves a camera through one shot at a time. */
export class CameraShotPlayer {
  /** Kept after the shot's end: the camera stays at the last pose. */
  current: CameraShot | null = null;
  time = 0;
  private offset: [number, number, number] = [0, 0, 0];
  private blend = 0;
  private blendLens = false;
  private capture = false;
  private startFov = 0;
  private readonly startPosition = new Vector3();
  private readonly startTurn = new Quaternion();
  private readonly turn = new Quaternion();
  private readonly scratch: CameraPose = {
    position: [0, 0, 0],
    yawDeg: 0,
    pitchDeg: 0,
    rollDeg: 0,
    lensDeg: 0,
  };

  play(shot: CameraShot, { from = 0, at, blend, blendLens = false }: PlayOptions = {}) {
    this.current = shot;
    this.time = Math.max(0, from);
    this.offset = markOffset(shot, at);
    this.blend = Math.max(0, blend ?? (shot.blendIn ? shot.duration : 0));
    this.blendLens = blendLens;
    this.capture = this.blend > 0;
  }

  clear() {
    this.current = null;
  }

  get active(): boolean {
    const { current } = this;
    return current !== null && (current.loop === true || this.time < current.duration);
  }

  pose(): CameraPose | null {
    return this.current && shotPose(this.current, this.time, this.offset);
  }

  /** Returns true while the shot plays. */
  update(camera: PerspectiveCamera, dt: number, aspect: number): boolean {
    const shot = this.current;
    if (!shot) return false;
    if (this.capture) {
      this.capture = false;
      this.startPosition.copy(camera.position);
      this.startTurn.copy(camera.quaternion).normalize();
      this.startFov = camera.fov;
    } else {
      this.time += Math.max(0, numberOr(dt, 0)) * (shot.speed ?? 1);
    }
    if (!shot.loop) this.time = Math.min(this.time, shot.duration);

    const pose = shotPose(shot, this.time, this.offset, this.scratch);
    if (this.time < this.blend) this.applyBlended(camera, pose, aspect);
    else applyPose(camera, pose, aspect);
    return this.active;
  }

  private applyBlended(camera: PerspectiveCamera, pose: CameraPose, aspect: number) {
    const share = this.time / this.blend;
    camera.position.set(...pose.position);
    camera.position.lerpVectors(this.startPosition, camera.position, share);
    poseQuaternion(pose, this.turn);
    camera.quaternion.slerpQuaternions(this.startTurn, this.turn, share);
    const fov = fovForAspect(pose.lensDeg, aspect);
    setFov(camera, this.blendLens ? lerp(this.startFov, fov, share) : fov, aspect);
  }
}

/** Plays the camera shots of one scene. */
export class ShotDirector {
  private readonly player = new CameraShotPlayer();

  /** `V1` is how the table of shots is written. There is no other yet. */
  playV1(shot: CameraShot, options?: PlayOptions) {
    this.player.play(shot, options);
  }
  clear() {
    this.player.clear();
  }
  get active() {
    return this.player.active;
  }
  get current() {
    return this.player.current;
  }
  update(camera: PerspectiveCamera, dt: number, aspect: number) {
    return this.player.update(camera, dt, aspect);
  }
}
