// Small shapes that several entrances share.
import { type Mesh, merge, place, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { extrude, lathe, sphere, tube } from '../tools/solids.ts';
import { type Lacquer, lacquered } from './paint.ts';

/** An outline round the middle whose radius swings between two sizes: a star with that many rays. */
export const star = (rays: number, outer: number, inner: number, depth: number, bevel = 0.012): Mesh =>
  extrude(
    Array.from({ length: rays * 2 }, (_, k): Vec2 => {
      const angle = Math.PI / 2 + (k / (rays * 2)) * Math.PI * 2;
      const out = k % 2 ? inner : outer;
      return [Math.cos(angle) * out, Math.sin(angle) * out];
    }),
    depth,
    bevel,
  );

/** A rectangle with round corners, pulled to a depth. */
export const slab = (width: number, height: number, depth: number, round: number, bevel = 0.02): Mesh => {
  const outline: Vec2[] = [];
  for (const [x, y, from] of [
    [1, 1, 0],
    [-1, 1, 90],
    [-1, -1, 180],
    [1, -1, 270],
  ]) {
    for (let k = 0; k <= 5; k++) {
      const angle = ((from + k * 18) * Math.PI) / 180;
      outline.push([
        x * (width / 2 - round) + Math.cos(angle) * round,
        y * (height / 2 - round) + Math.sin(angle) * round,
      ]);
    }
  }
  return extrude(outline, depth, bevel);
};

export const turnedFrom = (colour: Lacquer, profile: Vec2[], segments = 24, creaseDeg = 35): Mesh =>
  lacquered(lathe(profile, segments, creaseDeg), colour);

/** A ball with twelve round patches that lie a hair above it, as a football is remembered. */
export const football = (radius: number, ground: Lacquer, patches: Lacquer): Mesh => {
  const spots = sphere(1, 0);
  const cap = lathe(
    [0, 12, 23].map((deg): Vec2 => {
      const angle = (deg * Math.PI) / 180;
      return [Math.sin(angle) * radius * 1.012, Math.cos(angle) * radius * 1.012];
    }),
    10,
    180,
  );
  const dots = Array.from({ length: 12 }, (_, k) => {
    const [x, y, z] = spots.positions.slice(k * 3, k * 3 + 3);
    return place(cap, { turnDeg: [(Math.acos(y) * 180) / Math.PI, (Math.atan2(x, z) * 180) / Math.PI, 0] });
  });
  return merge(lacquered(sphere(radius, 2), ground), lacquered(merge(...dots), patches));
};

/** Bulbs in a row or ring. */
export const bulbs = (places: Vec3[], radius: number, colour: (k: number) => Lacquer): Mesh =>
  merge(...places.map((at, k) => lacquered(place(sphere(radius, 1), { at }), colour(k))));

export const ring = (radius: number, thick: number, y: number, colour: Lacquer): Mesh =>
  lacquered(
    tube(
      // One step more than once round: ends that only met would leave a crack.
      Array.from({ length: 26 }, (_, k): Vec3 => {
        const angle = (k / 24) * Math.PI * 2;
        return [Math.sin(angle) * radius, y, Math.cos(angle) * radius];
      }),
      thick,
      { sides: 6, closedEnds: false },
    ),
    colour,
  );
