import type { Group, Object3D, PerspectiveCamera, Quaternion } from 'three';
import { clone as cloneWithSkeleton } from 'three/addons/utils/SkeletonUtils.js';
import { ballRadius, type VarCheck, type Vec3 } from '../../sim/index.ts';
import type { CameraView } from './director.ts';
import { VarGroundOverlay, type VarLaser } from './var-overlay.ts';

const nearPlane = 0.08;
const smallestMove = 0.00001;

/** The pitch of a goal-line review: nothing on it but the ball and the marks on the turf. */
export class VarScene {
  readonly overlay = new VarGroundOverlay();
  private on = false;
  private readonly parent: Group;
  private ball: Object3D | null = null;
  private last: Vec3 | null = null;
  /** The camera as it stood before the review, to return to. */
  private viewBefore: (CameraView & { near: number }) | null = null;
  private hidden: { object: Object3D; visible: boolean }[] = [];

  constructor(parent: Group) {
    this.parent = parent;
    parent.add(this.overlay.group);
  }

  get inIsolatedVar() {
    return this.on;
  }

  /** Whether the review poses the camera. */
  get varCameraActive() {
    return this.viewBefore !== null;
  }

  /** Hides the actors of the kick and puts a copy of the ball on the pitch. */
  enterIsolatedVarReplay(ball: Object3D, actors: readonly Object3D[]) {
    if (this.on) return;
    this.on = true;
    this.last = null;
    this.ball?.removeFromParent();
    this.ball = cloneWithSkeleton(ball);
    this.ball.name = 'isolated-var-ball';
    this.ball.visible = true;
    this.parent.add(this.ball);
    this.hidden = [ball, ...actors].map(object => ({ object, visible: object.visible }));
    for (const { object } of this.hidden) object.visible = false;
  }

  poseIsolatedVarReplay(
    position: Readonly<Vec3>,
    check: VarCheck,
    laser: VarLaser,
    progress: number,
    groundCircle: boolean,
  ) {
    const { ball, last } = this;
    if (!this.on || !ball) return;
    for (const { object } of this.hidden) object.visible = false;
    const { x, y, z } = position;
    ball.position.set(x, y, z);
    if (last) {
      const dx = x - last.x;
      const dy = y - last.y;
      const dz = z - last.z;
      if (Math.hypot(dx, dy, dz) > smallestMove) {
        ball.rotation.x += (dz - 0.45 * dy) / ballRadius;
        ball.rotation.z -= dx / ballRadius;
      }
    }
    this.last = { x, y, z };
    this.overlay.update(check, groundCircle, laser, progress, position);
  }

  exitIsolatedVarReplay() {
    this.overlay.update(null, false);
    this.ball?.removeFromParent();
    this.ball = null;
    this.last = null;
    this.on = false;
    for (const { object, visible } of this.hidden) object.visible = visible;
    this.hidden = [];
  }

  applyVarCamera(
    camera: PerspectiveCamera,
    position: Readonly<Vec3>,
    quaternion: Quaternion,
    fovDeg: number,
  ) {
    const { fov, near } = camera;
    this.viewBefore ??= {
      position: camera.position.clone(),
      quaternion: camera.quaternion.clone(),
      fov,
      near,
    };
    camera.position.set(position.x, position.y, position.z);
    camera.quaternion.copy(quaternion);
    const changed = Math.abs(camera.near - nearPlane) > 0.0001 || Math.abs(camera.fov - fovDeg) > 0.001;
    if (!changed) return;
    camera.near = nearPlane;
    camera.fov = fovDeg;
    camera.updateProjectionMatrix();
  }

  releaseVarCamera(camera: PerspectiveCamera) {
    const { viewBefore } = this;
    if (!viewBefore) return;
    this.viewBefore = null;
    camera.position.copy(viewBefore.position);
    camera.quaternion.copy(viewBefore.quaternion);
    camera.fov = viewBefore.fov;
    camera.near = viewBefore.near;
    camera.updateProjectionMatrix();
  }

  dispose() {
    this.exitIsolatedVarReplay();
    this.overlay.dispose();
  }
}
