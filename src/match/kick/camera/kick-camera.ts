import type { PerspectiveCamera, Vector3 } from 'three';
import { applyCameraPreset, keeperView, shooterView } from '../../../world/camera/presets.ts';
import type { KickRole } from '../figures/kicker.ts';
import { BallFollow } from './camera-follow.ts';
import { fitShooterLens, ShotDirector } from './camera-player.ts';
import { CameraShake, impactAmplitude } from './camera-shake.ts';

/** How much the camera feels the foot on the ball, in metres, and a save against a post. */
const strikeAmplitude = 0.015;
const saveShare = 0.6;

/** Films a kick: authored shots, and on top of them an eye for the ball and a feeling for its blows. */
export class KickCamera {
  readonly shots = new ShotDirector();
  private readonly camera: PerspectiveCamera;
  private readonly shake = new CameraShake();
  private readonly follow = new BallFollow();
  private windowAspect = 1;

  constructor(camera: PerspectiveCamera) {
    this.camera = camera;
  }

  get aspect() {
    return this.windowAspect;
  }

  /** Only when it can have changed: to answer, the window lays out the page, and every frame would pay for it. */
  measure() {
    this.windowAspect = innerWidth / innerHeight;
  }

  /** Stands where this player looks from. */
  stand(role: KickRole) {
    this.measure();
    applyCameraPreset(this.camera, role === 'shooter' ? shooterView : keeperView, this.aspect);
  }

  calm() {
    this.measure();
    this.shake.end();
    this.follow.reset();
  }

  strike() {
    this.shake.hit(strikeAmplitude);
  }
  woodwork(speed: number) {
    this.shake.hit(impactAmplitude(speed));
  }
  save(speed: number) {
    this.shake.hit(impactAmplitude(speed) * saveShare);
  }

  /** `step` is the kick's time, `dt` the real one; the ball only while it is worth following. */
  film(step: number, dt: number, nowMs: number, ball: Vector3 | null, role: KickRole) {
    const { camera } = this;
    this.shots.update(camera, step, this.aspect);
    if (ball) this.follow.apply(camera, ball, step, role === 'keeper');
    this.shake.apply(camera, dt, nowMs);
  }

  resize(role: KickRole) {
    if (this.shots.current) this.shots.update(this.camera, 0, this.aspect);
    else if (role === 'shooter') fitShooterLens(this.camera, this.aspect);
    else this.stand(role);
  }
}
