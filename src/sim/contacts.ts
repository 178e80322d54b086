/*
 * Plane geometry for contacts, plus velocity changes that treat direction and speed separately.
 * The bar deflection first turns the ball with the general rotation, then tests how steeply the
 * result drops, and builds a new velocity of equal speed when that is too flat. No state is kept,
 * and the vectors passed in are only read.
 */
import { clamp } from '../base/numbers.ts';
import type { KeeperShape } from './ball-types.ts';
import { type Vec3, vec3 } from './pitch.ts';
import { physicsTuning } from './tuning.ts';

/** The point of a shape nearest to (x, y), or that point itself when it lies inside. */
export const closestOnShape = (
  shape: Pick<KeeperShape, 'x0' | 'x1' | 'y0' | 'y1' | 'pts'>,
  x: number,
  y: number,
): { cx: number; cy: number; inside: boolean } => {
  const { pts } = shape;
  if (!pts) {
    const cx = clamp(x, shape.x0, shape.x1);
    const cy = clamp(y, shape.y0, shape.y1);
    return { cx, cy, inside: cx === x && cy === y };
  }
  let inside = false;
  let nearest = Number.POSITIVE_INFINITY;
  let cx = pts[0];
  let cy = pts[1];
  // Starting from the last corner makes the first round of the loop test the edge that closes the
  // outline.
  let ax = pts[6];
  let ay = pts[7];
  for (let corner = 0; corner < 8; corner += 2) {
    const bx = pts[corner];
    const by = pts[corner + 1];
    // Each edge crossed by a ray toward larger x flips the answer, so an odd count means inside.
    // The first test also guarantees that ay and by differ, which keeps the division from being by
    // zero.
    if (by > y !== ay > y && x < ((ax - bx) * (y - by)) / (ay - by) + bx) inside = !inside;

    const ex = bx - ax;
    const ey = by - ay;
    const squared = ex * ex + ey * ey;
    // Two equal corners give an edge without length, which then counts as a single point.
    const share = squared === 0 ? 0 : clamp(((x - ax) * ex + (y - ay) * ey) / squared, 0, 1);
    const px = ax + ex * share;
    const py = ay + ey * share;
    const away = (x - px) * (x - px) + (y - py) * (y - py);
    if (away < nearest) {
      nearest = away;
      cx = px;
      cy = py;
    }
    ax = bx;
    ay = by;
  }
  return inside ? { cx: x, cy: y, inside } : { cx, cy, inside };
};

export const speedOf = (v: Vec3): number => Math.sqrt(v.x * v.x + v.y * v.y + v.z * v.z);

/** Turns a velocity part of the way toward a unit direction and scales its speed. */
export const rotateToward = (v: Vec3, dir: Vec3, fraction: number, scale: number): Vec3 => {
  const speed = speedOf(v);
  // A resting ball has no direction to turn, and dividing by its speed would give NaN.
  if (speed === 0) return v;
  const ax = v.x / speed;
  const ay = v.y / speed;
  const az = v.z / speed;
  const cosine = clamp(ax * dir.x + ay * dir.y + az * dir.z, -1, 1);
  const angle = Math.acos(cosine) * fraction;
  // What remains is the part of dir at right angles to the heading. Its length is the sine of the
  // full angle, so dividing by it below gives a unit vector.
  const tx = dir.x - cosine * ax;
  const ty = dir.y - cosine * ay;
  const tz = dir.z - cosine * az;
  const length = Math.sqrt(tx * tx + ty * ty + tz * tz);
  // With dir straight ahead or straight behind there is no single plane to turn in, so only the
  // speed changes.
  if (length < 1e-9) return vec3(v.x * scale, v.y * scale, v.z * scale);
  const along = Math.cos(angle);
  const across = Math.sin(angle) / length;
  return vec3(
    (ax * along + tx * across) * speed * scale,
    (ay * along + ty * across) * speed * scale,
    (az * along + tz * across) * speed * scale,
  );
};

/** Knocks a ball off the crossbar's lower half down into the goal; y and z tell where it met the bar's plane. */
export const forgivingBarDeflect = (
  v: Vec3,
  dx: number,
  dy: number,
  fraction: number,
  scale: number,
  y: number,
  z: number,
): Vec3 => {
  const turned = rotateToward(v, dy < 0 ? vec3(dx, dy, 0) : vec3(0, -1, 0), fraction, scale);
  // The drop needed per metre travelled toward the goal. A ball 0.3 above the reference height at
  // z 0.5 needs 0.6.
  const need = Math.max(0.45, (y - (physicsTuning.goal.top - 0.12)) / Math.max(0.05, z));
  if (turned.z < -0.5 && -turned.y / Math.abs(turned.z) >= need) return turned;
  const speed = speedOf(turned);
  if (speed === 0) return turned;
  // The limits keep the downward angle between about 29 and 58 degrees.
  const pitch = Math.atan(clamp(need, 0.55, 1.6));
  const heading = Math.sqrt(turned.x * turned.x + turned.z * turned.z);
  if (heading <= 1e-6) return vec3(0, -speed * Math.sin(pitch), -speed * Math.cos(pitch));
  return vec3(
    speed * (turned.x / heading) * Math.cos(pitch),
    -speed * Math.sin(pitch),
    -speed * (Math.abs(turned.z) / heading) * Math.cos(pitch),
  );
};
