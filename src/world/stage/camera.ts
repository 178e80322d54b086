import { Matrix4, PerspectiveCamera, Quaternion, Vector3 } from 'three';
import { clamp, lerp } from '../../base/numbers.ts';
import type { Point } from '../gestures.ts';
import type { Size, StageShot } from './framing.ts';
import { stageLayer } from './layer.ts';

const makePose = () => ({
  position: new Vector3(),
  orientation: new Quaternion(),
  fov: 30,
  near: 0.1,
  offsetX: 0,
  offsetY: 0,
});

type StagePose = ReturnType<typeof makePose>;

const blendPoses = (into: StagePose, from: StagePose, to: StagePose, share: number) => {
  into.position.lerpVectors(from.position, to.position, share);
  into.orientation.slerpQuaternions(from.orientation, to.orientation, share);
  into.fov = lerp(from.fov, to.fov, share);
  into.near = lerp(from.near, to.near, share);
  into.offsetX = lerp(from.offsetX, to.offsetX, share);
  into.offsetY = lerp(from.offsetY, to.offsetY, share);
};

const up = new Vector3(0, 1, 0);
const looking = new Matrix4();
const projected = new Vector3();

/**
 * Borrows the scene's one camera for the length of each render. Between renders the camera stands in its usual
 * place, which here is its home, and the lobby goes on moving it as if there were no stage.
 */
export class StageCamera {
  readonly camera: PerspectiveCamera;
  private readonly home = makePose();
  private readonly from = makePose();
  private readonly goal = makePose();
  private readonly now = makePose();
  private homeMask = 1;
  private homeView: PerspectiveCamera['view'] = null;
  private readonly ownView = {
    enabled: true,
    fullWidth: 1,
    fullHeight: 1,
    offsetX: 0,
    offsetY: 0,
    width: 1,
    height: 1,
  };
  /** The camera as it last drew the stage. */
  private readonly eye = new PerspectiveCamera();
  private drew = false;

  constructor(camera: PerspectiveCamera) {
    this.camera = camera;
  }

  get homePosition() {
    return this.home.position;
  }

  /** Changes when the camera has moved far enough to change the picture of the scene. */
  get poseKey(): string {
    const { position, orientation, fov, offsetX, offsetY } = this.now;
    const fixed = (digits: number, ...values: number[]) => values.map(value => value.toFixed(digits));
    return [
      fixed(3, ...position),
      fixed(4, ...orientation),
      fixed(2, fov),
      fixed(1, offsetX, offsetY),
    ].join();
  }

  readHome() {
    const { camera, home } = this;
    home.position.copy(camera.position);
    home.orientation.copy(camera.quaternion);
    home.fov = camera.fov;
    home.near = camera.near;
    this.homeMask = camera.layers.mask;
    this.homeView = camera.view;
  }

  /** Starts a new glide from what was drawn last. */
  startGlide() {
    const start = this.drew ? this.now : this.home;
    blendPoses(this.from, start, start, 0);
  }

  /** Lets the next glide start from home. */
  forget() {
    this.drew = false;
  }

  /** Moves part of the way to a shot, or without one towards home. */
  glide(shot: StageShot | null, fov: number, share: number, { width, height }: Size) {
    const { goal, now, camera, ownView } = this;
    if (shot) {
      goal.position.copy(shot.position);
      goal.orientation.setFromRotationMatrix(looking.lookAt(shot.position, shot.target, up));
      goal.fov = fov;
      goal.near = clamp(shot.distance * 0.08, 0.03, Math.max(0.03, this.home.near));
      goal.offsetX = shot.offsetX;
      goal.offsetY = shot.offsetY;
    }
    blendPoses(now, this.from, shot ? goal : this.home, share);
    ownView.fullWidth = ownView.width = width;
    ownView.fullHeight = ownView.height = height;
    ownView.offsetX = now.offsetX;
    ownView.offsetY = now.offsetY;
    this.take(now, ownView);
    this.eye.projectionMatrix.copy(camera.projectionMatrix);
    this.eye.matrixWorldInverse.copy(camera.matrixWorldInverse);
    this.drew = true;
  }

  see(what: 'stage' | 'both') {
    this.camera.layers.mask = (what === 'both' ? this.homeMask : 0) | (1 << stageLayer);
  }

  goHome() {
    this.camera.layers.mask = this.homeMask;
    this.take(this.home, this.homeView);
  }

  /**
   * Changes a point of the world into shares of the screen, from 0 at the left and bottom to 1. Returns false when
   * it is behind the camera.
   */
  toScreenShare(point: Vector3): boolean {
    const behind = point.applyMatrix4(this.eye.matrixWorldInverse).z >= 0;
    point.applyMatrix4(this.eye.projectionMatrix).addScalar(1).multiplyScalar(0.5);
    return !behind;
  }

  project(point: Vector3): Point | null {
    if (!this.drew || !this.toScreenShare(projected.copy(point))) return null;
    return { x: projected.x * this.ownView.width, y: (1 - projected.y) * this.ownView.height };
  }

  private take({ position, orientation, fov, near }: StagePose, view: PerspectiveCamera['view']) {
    const { camera } = this;
    camera.position.copy(position);
    camera.quaternion.copy(orientation);
    camera.fov = fov;
    camera.near = near;
    camera.view = view;
    camera.updateProjectionMatrix();
    camera.updateMatrixWorld();
  }
}
