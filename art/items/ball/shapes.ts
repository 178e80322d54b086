// The shapes of balls.
import { scaled, type Vec3 } from '../../tools/mesh.ts';
import { bell, step } from '../../tools/sheet.ts';

/**
 * The fourth power gives narrow grooves between broad ribs, and `count` of them, because the angle
 * is halved. With 8 and 0.1 the radius is 1 straight ahead and 0.9 at a turn of 22.5 degrees. The
 * last factor fades the grooves out at the poles, where they would all meet.
 */
const rippled = (count: number, deep: number) => (at: Vec3) =>
  scaled(at, 1 - deep * Math.sin(Math.atan2(at[0], at[2]) * count * 0.5) ** 4 * (1 - at[1] ** 2));

/** Each function moves a point of a round ball of radius 1 to where it lies on this shape. */
export const shapes = {
  round: at => at,
  cut: at => at,
  /** A flat table in front and a point behind. */
  brilliant: ([x, y, z]) => [
    x,
    y,
    z > 0 ? Math.min(z, 0.62) : -1.05 * Math.max(0, 1 - Math.hypot(x, y)) ** 0.7,
  ],
  core: at => scaled(at, 0.66),
  seed: at => scaled(at, 0.3),
  stuffed: at => scaled(at, 0.92),
  oval: ([x, y, z]) => [x * (1 - 0.22 * y * y), y * 1.84, z * (1 - 0.22 * y * y)],
  egg: ([x, y, z]) => [x * (0.93 - y * 0.13), y * 1.025 + 0.17, z * (0.93 - y * 0.13)],
  slimEgg: ([x, y, z]) => [x * (0.86 - y * 0.13), y, z * (0.86 - y * 0.13)],
  berry: ([x, y, z]) => [x * (0.92 + y * 0.24), y - 0.14 * step(0.6, 1, y), z * (0.92 + y * 0.24)],
  balloon: ([x, y, z]) => [x * (0.8 + y * 0.2), y * 0.76 + 0.24, z * (0.8 + y * 0.2)],
  // Dividing by the eighth-power length pushes points out to a cube with soft edges: a face's
  // middle lies at 0.97, a corner at about 0.85 on each axis.
  cube: at => scaled(at, 0.97 / at.reduce((sum, part) => sum + part ** 8, 0) ** 0.125),
  barrel: ([x, y, z]) => {
    const out = 1 / (Math.hypot(x, z) ** 7 + Math.abs(y) ** 7) ** (1 / 7);
    return [x * out * (1 - 0.3 * y * y), y * out * 1.07, z * out * (1 - 0.3 * y * y)];
  },
  // Thins the ball towards its axis but leaves a thin web, since moving points can't open a hole.
  ring: ([x, y, z]) => [x, y, z * 0.72 * (1 - bell(Math.hypot(x, y), 0.36) * 0.96)],
  ribbed: rippled(8, 0.1),
  lumpy: ([x, y, z]) =>
    scaled([x, y, z], 0.99 + 0.06 * Math.sin(x * 8 + 1) * Math.sin(y * 7) * Math.sin(z * 8 + 1)),
  rolled: ([x, y, z]) => scaled([x * 1.12, y, z], 1 - 0.12 * Math.sin(x * 5.5) ** 2),
  split: ([x, y, z]) => [x, y, z - 0.55 * step(0.55, 0.85, z)],
} satisfies Record<string, (at: Vec3) => Vec3>;
