// Hair of any style: a smooth cap on the skull, and swept locks that taper to a point.
import { curveAt } from '../../tools/curve.ts';
import {
  add,
  cross,
  dot,
  length,
  type Mesh,
  merge,
  place,
  scaled,
  subtract,
  unit,
  type Vec2,
  type Vec3,
} from '../../tools/mesh.ts';
import { sheet, spaced, step, straight, through } from '../../tools/sheet.ts';
import { headMiddle } from '../skeleton.ts';
import { bothWays, headAt, outOfHead, type Spot } from './head.ts';
import { shaded } from './shade.ts';
import { headShares, tailShares, weighted } from './weights.ts';

/** The edge of a cap on the left half of the head, from the forehead (turn 0) to the nape (180). */
export type Hairline = readonly (readonly [turnDeg: number, upDeg: number])[];

export const hairlines = {
  /** temples, sideburns, round the ear and down to the nape */
  short: [
    [0, 37],
    [42, 33],
    [60, 18],
    [69, -10],
    [76, -14],
    [84, 3],
    [97, 3],
    [109, -20],
    [126, -42],
    [150, -54],
    [180, -57],
  ],
  /** combed away from the face */
  swept: [
    [0, 38],
    [42, 31],
    [60, 16],
    [72, 4],
    [84, 3],
    [97, 2],
    [109, -20],
    [126, -40],
    [150, -51],
    [180, -54],
  ],
  /** over the ears */
  long: [
    [0, 37],
    [42, 30],
    [60, 8],
    [72, -26],
    [90, -42],
    [126, -54],
    [180, -60],
  ],
  /** level, as a hat sits */
  hat: [
    [0, 27],
    [60, 21],
    [97, 8],
    [180, -10],
  ],
} as const satisfies Record<string, Hairline>;

export type Cap = {
  line: Hairline;
  /** metres off the skin on top, and at the edge */
  top?: number;
  edge?: number;
};

export type Lock = {
  /** its middle line from root to tip, three places or more */
  over: readonly Spot[];
  /** half its width and half its thickness where it is fullest */
  wide: number;
  thick?: number;
  /** where along it that is, 0 to 1 */
  fullest?: number;
  /** 0 ends in a point, 1 roundly */
  blunt?: number;
  /** swings with the head's movement: for what hangs behind it */
  swings?: boolean;
  /** left out at low detail */
  small?: boolean;
};

/** A band round a tail where it leaves the head. */
export type Tie = { at: Spot; radius: number };

export type HairStyle = { cap?: Cap; locks: readonly Lock[]; ties?: readonly Tie[] };

/** Locks together with their mirror images. */
export const onBothSides = (...locks: Lock[]): Lock[] =>
  locks.flatMap(lock => [
    lock,
    { ...lock, over: lock.over.map(([turn, up, lift]): Spot => [-turn, up, lift]) },
  ]);

/** The hair's picture goes from the crown down, so that its band of light runs round the head across all locks. */
const rowOf = (point: Vec3) => Math.min(0.88, Math.max(0.02, Math.acos(outOfHead(point)[1]) / 2.6));

/** `smooth` is the figure's own hair. Bought hair is `usual`: it has many more locks. */
type Detail = 'smooth' | 'usual' | 'low';

const capColumns = bothWays([0, 21, 42, 60, 69, 76, 84, 97, 109, 126, 144, 162, 180]);
const capSheets = {
  smooth: { us: capColumns, vs: [0, 0.13, 0.26, 0.39, 0.52, 0.66, 0.8, 0.93, 1] },
  usual: { us: capColumns, vs: [0, 0.16, 0.32, 0.48, 0.64, 0.79, 0.93, 1] },
  low: { us: bothWays([0, 42, 72, 90, 114, 146, 180]), vs: [0, 0.33, 0.63, 0.9, 1] },
};

/** Metres between two rows along a lock. */
const lockRows = {
  smooth: { round: 0.03, flat: 0.037 },
  usual: { round: 0.036, flat: 0.052 },
  low: { round: 0.075, flat: 0.098 },
};

const fineAngles = { round: spaced(-180, 180, 10), flat: [-180, -90, -42, 0, 42, 90, 180] };
const lockAngles = {
  smooth: fineAngles,
  usual: fineAngles,
  low: { round: spaced(-180, 180, 6), flat: [-180, -90, 0, 90, 180] },
};

/** Skinned, like all that is made here. With another picture it is a hat's crown or a helmet. */
export const cap = ({ line, top = 0.034, edge = 0.017 }: Cap, detail: Detail = 'usual'): Mesh => {
  const keys = line.map(([t, up]) => ({ t, value: [up] }));
  const edgeAt = (turn: number) => curveAt(keys, 180 - Math.abs(180 - Math.abs(turn)))[0];
  const mesh = sheet({
    ...capSheets[detail],
    at: (turn, down) => {
      const up = 90 + (edgeAt(turn) - 90) * down;
      const full = edge + (top - edge) * step(-35, 45, up) + (detail === 'low' ? 0.005 : 0);
      return headAt(turn, up, full - (full + 0.008) * Math.max(0, (down - 0.9) / 0.1) ** 2);
    },
    uv: (turn, _, point) => [0.25 + (turn / 180) * 0.24, rowOf(point)],
  });
  return weighted(
    shaded(mesh, 'hair', (_, normal) => 0.22 + step(0.1, -0.9, normal[1]) * 0.35),
    headShares,
  );
};

/** A lock lies flat on the head, with a soft ridge along its back. */
export const lock = (
  { over, wide, thick = wide * 0.5, fullest = 0.38, blunt = 0, swings }: Lock,
  detail: Detail = 'usual',
): Mesh => {
  // Direction and distance from the head's middle are blended apart, so that the line goes round the skull.
  const places = over.map(([turn, up, lift]) => {
    const point = headAt(turn, up, lift);
    return [...outOfHead(point), length(subtract(point, headMiddle))];
  });
  const middleAt = (t: number) => {
    const [x, y, z, far] = through(places, t * (places.length - 1));
    return add(headMiddle, scaled(unit([x, y, z]), far));
  };
  const sizeAt = (t: number) =>
    t < fullest
      ? Math.max(0, 1 - (1 - t / fullest) ** 2) ** 0.6
      : Math.max(0, 1 - ((t - fullest) / (1 - fullest)) ** 2) ** (1 - blunt * 0.55);
  const frameAt = (t: number) => {
    const middle = middleAt(t);
    const along = unit(subtract(middleAt(t + 0.02), middleAt(t - 0.02)));
    // Where it points straight out of the head, it lies in the plane of the whole lock.
    const plane = unit(cross(outOfHead(middleAt(0.15)), outOfHead(middleAt(0.85))));
    const lying = add(cross(outOfHead(middle), along), scaled(plane, 0.25));
    const side = unit(subtract(lying, scaled(along, dot(lying, along))));
    return { middle, side, out: cross(along, side) };
  };
  const line = spaced(0, 1, 8).map(middleAt);
  const long = line.slice(1).reduce((sum, point, index) => sum + length(subtract(point, line[index])), 0);
  const section = thick > wide * 0.75 ? 'round' : 'flat';
  const angles = lockAngles[detail][section];
  const mesh = sheet({
    us: angles,
    vs: spaced(0, 1, Math.max(3, Math.round(long / lockRows[detail][section]))),
    at: (angleDeg, t) => {
      const { middle, side, out } = frameAt(t);
      const angle = (angleDeg * Math.PI) / 180;
      const aside = Math.sin(angle) * wide * sizeAt(t);
      const hug = section === 'round' ? 0 : aside ** 2 / 0.56;
      return add(middle, add(scaled(side, aside), scaled(out, Math.cos(angle) * thick * sizeAt(t) - hug)));
    },
    uv: (angleDeg, _, point): Vec2 => [0.75 + (angleDeg / 180) * 0.24, rowOf(point)],
  });
  const depths = angles.map(
    angle => straight([[0], [0.36], [0.85]], Math.abs(angle) / 90)[0] * step(20, 90, Math.abs(angle)),
  );
  const dark = shaded(
    mesh,
    'hair',
    (_, __, vertex) => depths[vertex % angles.length] * (section === 'round' ? 0.5 : 1),
  );
  return weighted(dark, swings ? tailShares : headShares);
};

const tie = ({ at: [turn, up, lift], radius }: Tie, fine: boolean): Mesh => {
  const ring = sheet({
    us: spaced(0, Math.PI * 2, fine ? 10 : 6),
    vs: spaced(0.6, -2.8, fine ? 4 : 2),
    at: (round, over) => {
      const far = radius + Math.sin(-over) * 0.02;
      return [Math.cos(round) * far, Math.sin(round) * far, Math.cos(over) * 0.024];
    },
    uv: () => [0.25, 0.97],
  });
  return weighted(place(ring, { at: headAt(turn, up, lift), turnDeg: [-up, turn, 0] }), headShares);
};

/** About 360 triangles for the cap and 140 for a lock from crown to nape; `hairPicture` colours it. */
export const hair = (style: HairStyle, fine = true): Mesh =>
  merge(
    ...(style.cap ? [cap(style.cap, fine ? 'smooth' : 'low')] : []),
    ...style.locks.filter(({ small }) => fine || !small).map(one => lock(one, fine ? 'smooth' : 'low')),
    ...(style.ties ?? []).map(one => tie(one, fine)),
  );
