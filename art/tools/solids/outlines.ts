// Flat outlines, to be made solid by what stands in `flat.ts` and `long.ts`. They face +z, with y up.
import type { Vec2 } from '../mesh.ts';
import { spaced } from '../sheet.ts';

/** With the clock; the last corner is on top. `high` makes an oval of it. */
export const circle = (radius: number, { corners = 12, high = radius } = {}): Vec2[] =>
  spaced(0, Math.PI * 2, corners)
    .slice(1)
    .map(angle => [Math.sin(angle) * radius, Math.cos(angle) * high]);

/** `inner` is how far the corners between the points lie from the middle, as a share of the radius. */
export type StarForm = { points?: number; inner?: number };

export const starOutline = (radius: number, { points = 5, inner = 0.48 }: StarForm = {}): Vec2[] =>
  circle(radius, { corners: points * 2 }).map(([x, y], k) => (k % 2 ? [x, y] : [x * inner, y * inner]));

export const heartOutline = (size: number): Vec2[] =>
  spaced(0, Math.PI * 2, 18)
    .slice(1)
    .map(t => [
      size * Math.sin(t) ** 3,
      (size * (13 * Math.cos(t) - 5 * Math.cos(2 * t) - 2 * Math.cos(3 * t) - Math.cos(4 * t) + 2)) / 16,
    ]);

/** The whole outline of which the right half is given, from the top down. */
export const symmetric = (...half: Vec2[]): Vec2[] => [
  ...half,
  ...half
    .filter(([x]) => x > 0)
    .map(([x, y]): Vec2 => [-x, y])
    .reverse(),
];

/** The same outline against the clock, whichever way round it was given. */
export const againstTheClock = (outline: Vec2[]): Vec2[] => {
  const area = outline.reduce((sum, [x, y], k) => {
    const [nextX, nextY] = outline[(k + 1) % outline.length];
    return sum + x * nextY - y * nextX;
  }, 0);
  return area > 0 ? outline : outline.toReversed();
};
