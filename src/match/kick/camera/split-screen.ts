import { PerspectiveCamera, Vector3 } from 'three';
import { clamp01 } from '../../../base/numbers.ts';
import type { KickRole } from '../figures/kicker.ts';
import { cameraRules } from './camera-shots.ts';

export type SplitLens = {
  role: KickRole;
  /** The direction on the ground from the head to the camera. */
  dir: readonly [x: number, z: number];
  away: number;
  above: number;
  lowest: number;
  /** How far below the head the camera looks. */
  drop: number;
  verticalFovDeg: number;
  near: number;
  far: number;
  /** Seconds in which the camera catches up with a moving head. */
  soft: number;
};

const framing = {
  away: 4.2,
  above: 0.28,
  lowest: 0.45,
  drop: 0.5,
  verticalFovDeg: 30,
  near: 0.2,
  far: 300,
  soft: 0.15,
};

const lenses: Record<KickRole, SplitLens> = {
  shooter: { role: 'shooter', dir: [-0.087, -0.996], ...framing },
  keeper: { role: 'keeper', dir: [-0.259, 0.966], ...framing },
};

export const splitSetup = () => ({ lens: lenses });

/** Films one head in half of a split screen. */
export class SplitLensCamera {
  readonly camera = new PerspectiveCamera(30, 1, 0.2, 300);
  private lens: SplitLens;
  private readonly point = new Vector3();
  private following = false;

  constructor(lens: SplitLens) {
    this.lens = lens;
    this.applyLens(1);
  }

  setLens(lens: SplitLens) {
    this.lens = lens;
    this.reset();
  }

  /** The next `aim` puts the camera straight at the head, without following. */
  reset() {
    this.following = false;
  }

  aim(head: Vector3, dt: number, aspect: number): PerspectiveCamera {
    const { camera, lens, point } = this;
    if (this.following) point.lerp(head, Math.min(1, Math.max(0, dt) / lens.soft));
    else point.copy(head);
    this.following = true;
    camera.position.set(
      point.x + lens.dir[0] * lens.away,
      Math.max(lens.lowest, point.y + lens.above),
      point.z + lens.dir[1] * lens.away,
    );
    camera.lookAt(point.x, point.y - lens.drop, point.z);
    this.applyLens(aspect);
    return camera;
  }

  applyLens(aspect: number) {
    const { verticalFovDeg, near, far } = this.lens;
    Object.assign(this.camera, { fov: verticalFovDeg, near, far, aspect });
    this.camera.updateProjectionMatrix();
  }
}

export const wipeTiming = { wipeMs: cameraRules.splitWipe * 1000 };

export const wipeProgress = (ms: number, { wipeMs } = wipeTiming): number =>
  wipeMs <= 0 ? 1 : clamp01(ms / wipeMs);

type Rect = { x: number; y: number; w: number; h: number };

/** The width in pixels of the line between the halves. */
export const splitGap = 4;

/** The halves in the renderer's pixels, with y up: the left one slides in downward, the right one upward. */
export const splitRects = (
  width: number,
  height: number,
  progress: number,
  gap = splitGap,
): { left: Rect; right: Rect; gap: Rect } => {
  const half = Math.max(1, Math.floor((width - gap) / 2));
  const shown = Math.max(0, Math.round(height * clamp01(progress)));
  return {
    left: { x: 0, y: height - shown, w: half, h: shown },
    right: { x: width - half, y: 0, w: half, h: shown },
    gap: { x: half, y: 0, w: Math.max(0, width - 2 * half), h: shown >= height ? height : 0 },
  };
};
