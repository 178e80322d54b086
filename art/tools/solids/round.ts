// Round solids: balls, and what comes off a lathe. They are sparing with vertices, since an item may have about 1,700.
import { type Mesh, mapUvs, place, type Vec2, type Vec3 } from '../mesh.ts';
import { sheet, spaced, through } from '../sheet.ts';
import { box, lathe, sphere } from './plain.ts';
import { welded } from './welded.ts';

const nowhere = (): Vec2 => [0, 0];

const unitBall = (largest: number) =>
  largest < 0.06 || largest > 0.14
    ? sphere(1, largest < 0.017 ? 0 : largest < 0.06 ? 1 : 2)
    : sheet({
        us: spaced(0, Math.PI * 2, 12),
        vs: spaced(0, Math.PI, 7),
        at: (round, down) => [
          Math.sin(round) * Math.sin(down),
          Math.cos(down),
          Math.cos(round) * Math.sin(down),
        ],
        uv: nowhere,
      });

const turnedBall = (sides: number) =>
  lathe(
    spaced(0, Math.PI, Math.round(sides * 0.6)).map((angle): Vec2 => [Math.sin(angle), Math.cos(angle)]),
    sides,
    180,
  );

/**
 * A ball or an egg; `size` is one radius or three. The larger it is the finer it gets, unless its `sides` are given.
 */
export const blob = (
  at: Vec3,
  size: number | Vec3,
  { turnDeg, sides }: { turnDeg?: Vec3; sides?: number } = {},
): Mesh =>
  place(sides ? turnedBall(sides) : unitBall(Math.max(...[size].flat())), { at, scale: size, turnDeg });

/** Half a ball facing +z, dark at its foot: a curl, a tuft of wool, a bubble. */
export const lump = (radius: number, { sides = 7 } = {}): Mesh => {
  const mesh = welded(
    sheet({
      us: spaced(0, Math.PI * 2, sides),
      vs: [0, 0.7, 1.4, 2.2],
      at: (round, back) => [
        -Math.sin(round) * Math.sin(back) * radius,
        Math.cos(round) * Math.sin(back) * radius,
        Math.cos(back) * radius,
      ],
      uv: nowhere,
    }),
  );
  return {
    ...mesh,
    colours: mesh.positions.map((_, k) =>
      Math.min(1, 0.8 + (0.4 * mesh.positions[k - (k % 3) + 2]) / radius),
    ),
  };
};

/**
 * Turned round the upright from points of radius and height, from the top down. A print lies on it with y = -200 × the
 * height.
 */
export const turnedFromTop = (profile: Vec2[], { sides = 20, creaseDeg = 50 } = {}): Mesh => {
  const mesh = place(lathe(profile, sides, creaseDeg), { turnDeg: [0, 180, 0] });
  return mapUvs(mesh, ([, y], _, vertex) => [mesh.uvs[vertex * 2], 0.5 - y / 1.8]);
};

/** The same, smoothly through its points. */
export const smoothFromTop = (profile: Vec2[], { sides = 20 } = {}) =>
  turnedFromTop(
    spaced(0, profile.length - 1, (profile.length - 1) * 2).map(place => through(profile, place)),
    { sides, creaseDeg: 180 },
  );

/** A ring that lies level. `sides` go round the ring and `round` round its thickness. */
export const levelHoop = (radius: number, thick: number, { sides = 16, round = 6 } = {}): Mesh =>
  lathe(
    spaced(0, Math.PI * 2, round).map(
      (angle): Vec2 => [radius + Math.sin(angle) * thick, Math.cos(angle) * thick],
    ),
    sides,
    180,
  );

/** `size` is its width, height and depth. */
export const brick = (
  at: Vec3,
  [wide, high, deep]: Vec3,
  { bevel, turnDeg }: { bevel?: number; turnDeg?: Vec3 } = {},
) => place(box(wide, high, deep, bevel), { at, turnDeg });
