import { ballRadius, type Vec3 } from '../../sim/index.ts';
import { nearestNetPoint, netSideX } from './ball/surroundings.ts';

const fullSpeed = 14;
const deepest = 0.42;
/** How far round the ball the net gives way. */
const reach = 0.85;
const pushSeconds = 0.07;
const springSeconds = 0.2;
const overAfter = 1.2;

/** The pocket that the ball punches into the net where it hits, on top of the net's own movement. */
export class NetPocket {
  private start = Number.NEGATIVE_INFINITY;
  private depth = 0;
  private readonly at = { x: 0, y: 0, z: 0 };
  private readonly way = { x: 0, y: 0, z: 0 };

  hit({ x, y, z }: Readonly<Vec3>, speed: number, inward: boolean, now: number) {
    this.start = now;
    this.depth = deepest * Math.min(1, speed / fullSpeed) * (inward ? 1 : -0.5);
    Object.assign(this.at, { x, y, z });
    const intoSide = netSideX - Math.abs(x) < ballRadius * 1.2;
    const { normalZ, normalY } = nearestNetPoint(z, y);
    this.way.x = intoSide ? Math.sign(x) : 0;
    this.way.y = intoSide ? 0 : -normalY;
    this.way.z = intoSide ? 0 : -normalZ;
  }

  /** Pushes vertices that have just been written out. */
  press(positions: Float32Array, rest: ArrayLike<number>, now: number) {
    const since = now - this.start;
    if (since < 0 || since > overAfter) return;
    const swing = Math.cos(Math.max(0, since - pushSeconds) * 9);
    const push =
      this.depth *
      Math.min(1, since / pushSeconds) *
      Math.exp(-Math.max(0, since - pushSeconds) / springSeconds) *
      swing;
    const { at, way } = this;
    for (let i = 0; i < positions.length; i += 3) {
      const far = Math.hypot(rest[i] - at.x, rest[i + 1] - at.y, rest[i + 2] - at.z) / reach;
      if (far >= 1) continue;
      // Bar, posts and ground hold the net's edges.
      const loose = Math.min(1, -rest[i + 2] / 0.4) * Math.min(1, rest[i + 1] / 0.3);
      const share = push * (1 - far * far) ** 2 * loose;
      positions[i] += way.x * share;
      positions[i + 1] += way.y * share;
      positions[i + 2] += way.z * share;
    }
  }
}
