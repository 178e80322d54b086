import { type PerspectiveCamera, Vector3 } from 'three';

const seconds = 0.22;

/** How hard a ball of this speed on the woodwork shakes the camera, in metres. */
export const impactAmplitude = (speed: number): number =>
  speed > 9 ? Math.min(0.085, 0.032 + (speed - 9) * 0.004) : 0;

const wantsCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** A short tremble of the camera, on top of whatever shot poses it. */
export class CameraShake {
  private left = 0;
  private amplitude = 0;
  private readonly offset = new Vector3();

  hit(amplitude: number) {
    if (amplitude <= 0 || wantsCalm()) return;
    this.left = seconds;
    this.amplitude = amplitude;
  }

  end() {
    this.left = 0;
    this.offset.set(0, 0, 0);
  }

  /**
   * Takes the shake out again before the camera is posed. Otherwise a camera that no shot poses would wander off.
   */
  lift(camera: PerspectiveCamera) {
    camera.position.sub(this.offset);
    this.offset.set(0, 0, 0);
  }

  /** Adds the shake, after the camera is posed. */
  apply(camera: PerspectiveCamera, dt: number, nowMs: number) {
    if (this.left <= 0) return;
    this.left = Math.max(0, this.left - dt);
    const reach = this.amplitude * (this.left / seconds) ** 2;
    this.offset.set(Math.sin(nowMs * 0.095) * reach, Math.cos(nowMs * 0.13) * reach * 0.7, 0);
    camera.position.add(this.offset);
  }
}
