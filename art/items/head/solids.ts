// Small free shapes, sparing with vertices: an item may have about 1,700 of them.
import { radians } from '../../figure/body/forms.ts';
import {
  emptyMesh,
  type Mesh,
  mapUvs,
  place,
  smoothNormals,
  type Vec2,
  type Vec3,
} from '../../tools/mesh.ts';
import { sheet, spaced, straight, through } from '../../tools/sheet.ts';
import { box, extrude, lathe, sphere, tube } from '../../tools/solids.ts';

const nowhere = (): Vec2 => [0, 0];
export const origin: Vec3 = [0, 0, 0];

/** A ball or an egg, the finer the larger. */
export const blob = (at: Vec3, size: number | Vec3, turnDeg?: Vec3): Mesh => {
  const largest = Math.max(...[size].flat());
  const ball =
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
  return place(ball, { at, scale: size, turnDeg });
};

/** Corners that share a place share a vertex. */
const welded = (mesh: Mesh, creaseDeg?: number) => {
  const first = new Map<string, number>();
  const triangles = mesh.triangles.map(vertex => {
    const key = mesh.positions
      .slice(vertex * 3, vertex * 3 + 3)
      .map(value => Math.round(value * 1e5))
      .join();
    if (!first.has(key)) first.set(key, vertex);
    return first.get(key)!;
  });
  return smoothNormals({ ...mesh, triangles }, creaseDeg);
};

type Horn = { steps?: number; sides?: number; flat?: number; facing?: Vec3 };

/** A smooth tube through points, whose radius runs through `radii`; `flat` squeezes it along `facing`. */
export const horn = (
  points: Vec3[],
  radii: number[],
  {
    steps = points.length > 2 ? 3 : Math.max(1, radii.length - 1),
    sides = 7,
    flat = 1,
    facing = [0, 0, 1],
  }: Horn = {},
) =>
  welded(
    tube(
      spaced(0, points.length - 1, (points.length - 1) * steps).map(place => through(points, place)),
      share =>
        radii.length > 1
          ? Math.max(
              0,
              through(
                radii.map(radius => [radius]),
                share * (radii.length - 1),
              )[0],
            )
          : radii[0],
      {
        sides,
        oval: flat,
        up: facing,
        closedEnds: Math.hypot(...points[0].map((value, k) => value - points.at(-1)![k])) > 1e-4,
        creaseDeg: 180,
      },
    ),
  );

export const rod = (from: Vec3, to: Vec3, radius: number, tip = radius) =>
  horn([from, to], [radius, tip], { sides: radius > 0.02 ? 8 : 5 });

/** A feather, a leaf or a long ear. */
export const plume = (points: Vec3[], wide: number, facing: Vec3 = [0, 0, 1], flat = 0.3) =>
  horn(points, [wide * 0.3, wide * 0.85, wide, wide * 0.8, 0], {
    sides: 6,
    flat,
    facing,
    steps: points.length > 3 ? 2 : points.length > 2 ? 3 : 4,
  });

/** A ring round the z axis. */
export const hoop = (radius: number, thick: number, count = radius > 0.06 ? 18 : 10) =>
  loop(circle(radius, count), thick);

export const loop = (outline: Vec2[], thick: number) =>
  horn(
    [...outline, outline[0]].map(([x, y]): Vec3 => [x, y, 0]),
    [thick],
    { steps: 1, sides: thick > 0.015 ? 6 : 4 },
  );

const counterClockwise = (outline: Vec2[]) => {
  const area = outline.reduce((sum, [x, y], k) => {
    const [nextX, nextY] = outline[(k + 1) % outline.length];
    return sum + x * nextY - y * nextX;
  }, 0);
  return area > 0 ? outline : outline.toReversed();
};

/** A cushion facing +z; all of the outline must be in sight of its middle. With a crease it is cut like a gem. */
export const cushion = (outline: Vec2[], depth: number, creaseDeg = 180): Mesh => {
  const edge = counterClockwise(outline);
  const count = edge.length;
  const middle = [0, 1].map(axis => edge.reduce((sum, point) => sum + point[axis], 0) / count);
  return smoothNormals(
    {
      ...emptyMesh(),
      positions: [...edge.flatMap(point => [...point, 0]), ...middle, depth, ...middle, -depth],
      triangles: edge.flatMap((_, k) => [k, (k + 1) % count, count, (k + 1) % count, k, count + 1]),
    },
    Math.min(creaseDeg, 80),
  );
};

/** Any outline, cut from a board. */
export const board = (outline: Vec2[], depth: number) => extrude(counterClockwise(outline), depth);

export const brick = (at: Vec3, [wide, high, deep]: Vec3, bevel = 0, turnDeg?: Vec3) =>
  place(box(wide, high, deep, bevel), { at, turnDeg });

export const circle = (radius: number, count = 12, high = radius): Vec2[] =>
  spaced(0, Math.PI * 2, count)
    .slice(1)
    .map(angle => [Math.sin(angle) * radius, Math.cos(angle) * high]);

export const starOutline = (radius: number, points = 5, inner = 0.48): Vec2[] =>
  circle(radius, points * 2).map(([x, y], k) => (k % 2 ? [x, y] : [x * inner, y * inner]));

export const heartOutline = (size: number): Vec2[] =>
  spaced(0, Math.PI * 2, 18)
    .slice(1)
    .map(t => [
      size * Math.sin(t) ** 3,
      (size * (13 * Math.cos(t) - 5 * Math.cos(2 * t) - 2 * Math.cos(3 * t) - Math.cos(4 * t) + 2)) / 16,
    ]);

/** An outline from its right half, told from the top down. */
export const symmetric = (...half: Vec2[]): Vec2[] => [
  ...half,
  ...half
    .filter(([x]) => x > 0)
    .map(([x, y]): Vec2 => [-x, y])
    .reverse(),
];

/** A profile of radius and height, from the top down, turned round y. A print lies on it with y = -200 × the height. */
export const turned = (profile: Vec2[], sides = 20, creaseDeg = 50): Mesh => {
  const mesh = place(lathe(profile, sides, creaseDeg), { turnDeg: [0, 180, 0] });
  return mapUvs(mesh, ([, y], _, vertex) => [mesh.uvs[vertex * 2], 0.5 - y / 1.8]);
};

/** The same through a smooth profile. */
export const rounded = (profile: Vec2[], sides = 20) =>
  turned(
    spaced(0, profile.length - 1, (profile.length - 1) * 2).map(place => through(profile, place)),
    sides,
    180,
  );

type Brim = {
  reach: number | ((turnDeg: number) => number);
  rise?: (turnDeg: number, out: number) => number;
  from?: number;
  turns?: Vec2;
  columns?: number;
};

/** Level round the y axis, with two sides. `rise` bends it; `out` is 0 at the crown and 1 at the edge. */
export const brim = ({ reach, rise = () => 0, from = 0.25, turns = [-180, 180], columns = 24 }: Brim) => {
  const section: Vec2[] = [[0, 1], [0.5, 1], [0.93, 1], [1, 0], [0.93, -1], [0.5, -1], [0, -1]]; // biome-ignore format: a table
  const farAt = (turn: number, out: number) =>
    from + ((typeof reach === 'number' ? reach : reach(turn)) - from) * out;
  return sheet({
    us: spaced(...turns, columns),
    vs: spaced(0, 6, 6),
    at: (turn, row) => {
      const [out, side] = straight(section, row);
      const far = farAt(turn, out);
      return [Math.sin(radians(turn)) * far, rise(turn, out) + side * 0.011, Math.cos(radians(turn)) * far];
    },
    uv: (turn, row) => [0.5 + turn / 360, 0.75 + straight(section, row)[0] * 0.24],
  });
};

/** Half a ball facing +z, dark at its foot: a curl, a tuft of wool, a bubble. */
export const lump = (radius: number, sides = 7): Mesh => {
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
