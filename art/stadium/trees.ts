// Firs with drooping branches, round summer trees, and the big fir that the village lights up.
import { type Mesh, merge, place, type Vec3 } from '../tools/mesh.ts';
import { grid, lathe, sphere, tube } from '../tools/solids.ts';
import { inColour, inStrip } from './atlas.ts';
import { chance } from './chance.ts';

/** One ring of branches: its lower edge runs in points that hang down. */
const branches = (top: number, low: number, wide: number, points: number, rows: number): Mesh => {
  // Two sides make one point: odd sides are the hanging tips, even ones the notches between them.
  // The loop below also visits side `sides`, which repeats the first place, so a row has sides + 1
  // vertices and the strip can close with a UV of its own.
  const sides = points * 2;
  const rings: Vec3[] = [];
  for (let row = 0; row <= rows; row++) {
    const t = row / rows;
    for (let side = 0; side <= sides; side++) {
      const angle = (side / sides) * Math.PI * 2;
      const tip = side % 2 ? 1 : -1;
      // The t * t factor leaves the top edge round and lets the points grow downwards. At the
      // lower edge a tip reaches 1.11 times `wide` and hangs 0.05 times `wide` below `low`; a
      // notch stays at 0.89 and as much above it.
      const out = wide * (0.1 + 0.9 * t ** 0.85) * (1 + 0.11 * tip * t * t);
      rings.push([
        Math.sin(angle) * out,
        top + (low - top) * t ** 1.25 - tip * 0.05 * wide * t * t,
        Math.cos(angle) * out,
      ]);
    }
  }
  return inStrip(grid(rings, sides + 1, 80), 'needles', Math.max(1, Math.round(wide * 1.6)) * 4);
};

export const fir = (height: number, points = 4, tiers = 3, rows = 1): Mesh => {
  const pieces: Mesh[] = [
    inColour(
      lathe(
        [
          [0.05 * height, 0.2 * height],
          [0.06 * height, 0],
        ],
        5,
      ),
      'trunk',
    ),
  ];
  for (let tier = 0; tier < tiers; tier++) {
    const t = tier / tiers;
    // With three tiers the lower edges lie at about 0.12, 0.40 and 0.66 of the height.
    const low = height * (0.12 + 0.82 * t * (1.05 - 0.1 * t));
    // A tier reaches up 1.35 times its even share, past the lower edge of the next one, so no bare
    // trunk shows between them. Three tiers end at 0.57, 0.85 and, cut off by the minimum, 1 times
    // the height.
    const top = Math.min(height, low + (height * 1.35) / tiers);
    pieces.push(branches(tier === tiers - 1 ? height : top, low, height * (0.27 - 0.2 * t), points, rows));
  }
  return merge(...pieces);
};

/**
 * The trunk ends at half the height, inside the crown, which begins at about a third. The turn
 * depends on the height, so trees of different sizes can show different facets.
 */
export const roundTree = (height: number): Mesh =>
  merge(
    inColour(
      lathe(
        [
          [0.04 * height, 0.5 * height],
          [0.06 * height, 0],
        ],
        5,
      ),
      'trunk',
    ),
    inColour(
      place(sphere(0.3 * height, 1), {
        at: [0, 0.66 * height, 0],
        scale: [1, 1.1, 1],
        turnDeg: [0, height * 90, 0],
      }),
      'leaf',
    ),
  );

/** Metres from the trunk to the big fir's branches at a height. */
const spanAt = (height: number, y: number) => height * 0.27 * (1 - y / height) ** 0.9 + 0.12;

export const festiveFir = (height: number): { tree: Mesh; lampPath: Vec3[] } => {
  // The fixed seed gives the same baubles on every call; each draws one number, for its height.
  const next = chance(4);
  const baubles = Array.from({ length: 40 }, (_, k) => {
    const y = height * (0.16 + 0.66 * next());
    // Steps of 2.4 radians, about 137.5 degrees, keep baubles that follow each other from lining
    // up in columns.
    const [angle, out] = [k * 2.4, spanAt(height, y) * 0.98];
    const paint = (['gold', 'red', 'blue', 'white'] as const)[k % 4];
    return inColour(place(sphere(0.2, 0), { at: [Math.sin(angle) * out, y, Math.cos(angle) * out] }), paint);
  });
  const ray = lathe(
    [
      [0, 0.78],
      [0.2, 0.2],
      [0, 0],
    ],
    4,
    20,
  );
  const star = merge(...[0, 1, 2, 3, 4].map(k => place(ray, { turnDeg: [0, 0, k * 72] })));
  const foot = lathe(
    [
      [0, 0.55],
      [1.05, 0.55],
      [1.15, 0.45],
      [0.95, 0],
    ],
    16,
  );
  // The 17th point falls on the first, so the tube meets itself and needs no end caps. It runs
  // halfway down the foot's bevel, between 1.05 at 0.55 and 1.15 at 0.45.
  const ring = tube(
    Array.from({ length: 17 }, (_, k): Vec3 => {
      const angle = (k / 16) * Math.PI * 2;
      return [Math.sin(angle) * 1.1, 0.5, Math.cos(angle) * 1.1];
    }),
    0.09,
    { sides: 6, closedEnds: false },
  );
  // The path climbs from about 0.17 to 0.92 of the height in some five turns, 0.06 outside the
  // branches' span. It is no part of the mesh, but shares its coordinates.
  const lampPath = Array.from({ length: 90 }, (_, k): Vec3 => {
    const t = (k + 4) / 96;
    const y = height * (0.14 + 0.8 * t);
    const angle = t * Math.PI * 2 * 5.5;
    const out = spanAt(height, y) + 0.06;
    return [Math.sin(angle) * out, y, Math.cos(angle) * out];
  });
  const tree = merge(
    fir(height, 9, 6, 3),
    ...baubles,
    inColour(place(star, { at: [0, height + 0.3, 0] }), 'gold'),
    inColour(foot, 'accent'),
    inColour(ring, 'gold'),
  );
  return { tree, lampPath };
};
