import { clamp, clamp01, radians } from '../../base/numbers.ts';
import { clampEyeHeight, moveWithCollision, nearestFreeSpot } from './collision.ts';
import type { WalkLimits } from './limits.ts';

const walkTuning = {
  pitch: { min: radians(-40), max: radians(30) },
  /** Metres a second, and how many times that from the greatest height. */
  speed: 9,
  speedHigh: 1.5,
  turnPerWidth: radians(225),
  tiltPerHeight: radians(90),
  eyePerPx: 0.012,
  /** For a pinch by a factor of e, how many metres the walker flies, and how many they climb for each of those. */
  flyBack: 10,
  flyClimb: 0.8,
  focusMax: 40,
  /** The share of a fling that is left after a second. */
  flingLeft: 0.02,
  glowFor: 0.9,
};

/** A yaw of 0 looks toward the match goal, and a growing one to the left. */
export type Eye = { x: number; y: number; z: number; yaw: number; pitch: number };
export type ScreenSide = 'left' | 'right' | 'top' | 'bottom';

const bearable = (pitch: number) => clamp(pitch, walkTuning.pitch.min, walkTuning.pitch.max);

/** The eye of somebody who walks and flies through a stadium. */
export class WalkPose {
  pose: Eye;
  /** How far the stick is pushed to the right and forward. */
  stick = { x: 0, y: 0 };
  /** The side of the screen on which the walker has just been stopped. */
  edge: ScreenSide | null = null;
  private edgeAge = 0;
  private spin = 0;
  private readonly start: Eye;
  private readonly limits: WalkLimits;

  constructor(limits: WalkLimits, from: Eye) {
    const y = clamp(from.y, limits.eye.min, limits.eye.max);
    this.limits = limits;
    this.start = { ...nearestFreeSpot(limits, from, y), y, yaw: from.yaw, pitch: bearable(from.pitch) };
    this.pose = { ...this.start };
  }

  update(dt: number) {
    const { pose, stick } = this;
    pose.yaw -= this.spin * dt;
    this.spin *= walkTuning.flingLeft ** dt;
    if (Math.abs(this.spin) < 0.01) this.spin = 0;
    this.edgeAge += dt;
    if (this.edgeAge > walkTuning.glowFor) this.edge = null;

    const push = Math.hypot(stick.x, stick.y);
    if (push < 0.001) return;
    const { min, max } = this.limits.eye;
    const speed = walkTuning.speed * (1 + (walkTuning.speedHigh - 1) * clamp01((pose.y - min) / (max - min)));
    const way = (speed * dt) / Math.max(1, push);
    const [sin, cos] = [Math.sin(pose.yaw), Math.cos(pose.yaw)];
    this.move((stick.x * cos - stick.y * sin) * way, (-stick.x * sin - stick.y * cos) * way);
  }

  /** Turns the view by a drag of so many pixels in a window of that size. */
  turn(dx: number, dy: number, width: number, height: number) {
    this.spin = 0;
    this.pose.yaw -= (dx / Math.max(1, width)) * walkTuning.turnPerWidth;
    this.tilt((-dy / Math.max(1, height)) * walkTuning.tiltPerHeight);
  }

  fling(vx: number, width: number) {
    this.spin = (vx / Math.max(1, width)) * walkTuning.turnPerWidth;
  }

  pinch(scale: number, twist: number, centreDy: number) {
    this.spin = 0;
    this.fly(scale);
    this.pose.yaw -= twist;
    this.rise(-centreDy * walkTuning.eyePerPx);
  }

  /**
   * Flies back and up for a factor below 1, forward and down above it. What the player looks at stays in the
   * middle.
   */
  fly(factor: number) {
    if (!Number.isFinite(factor) || factor <= 0 || factor === 1) return;
    const { flyBack, flyClimb, focusMax } = walkTuning;
    const { pose } = this;
    const { x, y, z, yaw, pitch } = pose;
    const back = -Math.log(factor) * flyBack;
    const focus = pitch < 0 ? Math.min(focusMax, y / Math.tan(-pitch)) : focusMax;
    this.spin = 0;
    // Goes up before the move and down after it, so as to clear as much as possible.
    if (back > 0) this.rise(back * flyClimb);
    this.move(Math.sin(yaw) * back, Math.cos(yaw) * back);
    if (back < 0) this.rise(back * flyClimb);
    const moved = (pose.x - x) * Math.sin(yaw) + (pose.z - z) * Math.cos(yaw);
    this.tilt(Math.atan2(y, focus) - Math.atan2(pose.y, Math.max(0.5, focus + moved)));
  }

  reset() {
    this.pose = { ...this.start };
    this.stick = { x: 0, y: 0 };
    this.spin = 0;
    this.edge = null;
  }

  private tilt(angle: number) {
    this.pose.pitch = bearable(this.pose.pitch + angle);
  }

  private rise(change: number) {
    this.pose.y = clampEyeHeight(this.limits, this.pose, this.pose.y, change);
  }

  private move(dx: number, dz: number) {
    const { pose } = this;
    const { x, z, hitX, hitZ } = moveWithCollision(this.limits, pose, dx, dz);
    pose.x = x;
    pose.z = z;
    if (hitX === 0 && hitZ === 0) return;
    const right = hitX * Math.cos(pose.yaw) - hitZ * Math.sin(pose.yaw);
    const ahead = -hitX * Math.sin(pose.yaw) - hitZ * Math.cos(pose.yaw);
    if (Math.abs(right) >= Math.abs(ahead)) this.edge = right > 0 ? 'right' : 'left';
    else this.edge = ahead > 0 ? 'top' : 'bottom';
    this.edgeAge = 0;
  }
}
