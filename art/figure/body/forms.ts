// The surfaces of trunk, limbs and kit in the bind pose, as functions: the body is laid over them, and so is
// whatever is worn. All are the left ones; `pair` adds the right.
import { radians } from '../../../src/base/numbers.ts';
import { type Mesh, merge, place, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { sheet, spaced, step, straight, through } from '../../tools/sheet.ts';
import {
  armShares,
  legShares,
  neckShares,
  type Shares,
  shortsShares,
  torsoShares,
  trousersShares,
  weighted,
} from './weights.ts';

export type BodyKind = 'boy' | 'girl' | 'market';

/**
 * Upright forms: `along` is y, and `turn` goes from the front (0) over the figure's left (90) to the back.
 * Arms: `along` is x, and `turn` goes from the top (0) over the back (90) to the underside.
 * `lift` is metres off the surface.
 */
export type Form = {
  at: (turnDeg: number, along: number, lift?: number) => Vec3;
  shares: (point: Vec3) => Shares;
};

/** Half sizes, and where the ring's middle lies: x for upright forms and y for arms, then z. */
type Ring = readonly [along: number, across: number, deep: number, middle: number, ahead: number];

const ringAt = (rings: readonly Ring[], along: number) => {
  const way = Math.sign(rings[1][0] - rings[0][0]);
  let [low, high] = [0, rings.length - 1];
  for (let halving = 0; halving < 22; halving++) {
    const middle = (low + high) / 2;
    if (through(rings, middle)[0] * way < along * way) low = middle;
    else high = middle;
  }
  return through(rings, low);
};

const upright = (shares: Form['shares'], rings: readonly Ring[]): Form => ({
  shares,
  at: (turn, y, lift = 0) => {
    const [, across, deep, x, z] = ringAt(rings, y);
    return [x + Math.sin(radians(turn)) * (across + lift), y, z + Math.cos(radians(turn)) * (deep + lift)];
  },
});

const outward = (rings: readonly Ring[]): Form => ({
  shares: armShares,
  at: (turn, x, lift = 0) => {
    const [, across, deep, y, z] = ringAt(rings, x);
    return [x, y + Math.cos(radians(turn)) * (across + lift), z - Math.sin(radians(turn)) * (deep + lift)];
  },
});

export const collarLine = 1.335;
export const shirtHem = 0.715;
export const shortsHem = 0.475;
/** Arm and hand share a ring here, so that no seam shows however the hand turns. */
export const wrist = 0.685;
export const sockTop = 0.335;
export const sleeveEnd: Record<BodyKind, number> = { boy: 0.375, girl: 0.355, market: 0.665 };

/** The neckline dips in front. */
const trunk = (rings: readonly Ring[]): Form => {
  const level = upright(torsoShares, rings);
  return {
    ...level,
    at: (turn, along, lift) => {
      const [x, y, z] = level.at(turn, along, lift);
      return [x, y - 0.026 * step(1.2, collarLine, y) * ((1 + Math.cos(radians(turn))) / 2) ** 2, z];
    },
  };
};

/** The shirt, widest at the belly. */
export const torso: Record<BodyKind, Form> = {
  boy: trunk([
    [1.335, 0.09, 0.086, 0, -0.014],
    [1.298, 0.142, 0.113, 0, -0.016],
    [1.22, 0.178, 0.138, 0, -0.014],
    [1.1, 0.19, 0.159, 0, -0.001],
    [0.96, 0.205, 0.175, 0, 0.013],
    [0.83, 0.213, 0.178, 0, 0.013],
    [0.715, 0.203, 0.163, 0, 0.002],
  ]),
  girl: trunk([
    [1.335, 0.087, 0.084, 0, -0.014],
    [1.292, 0.13, 0.106, 0, -0.015],
    [1.22, 0.16, 0.128, 0, -0.01],
    [1.1, 0.17, 0.15, 0, 0.006],
    [0.96, 0.171, 0.147, 0, 0.011],
    [0.83, 0.19, 0.158, 0, 0.005],
    [0.715, 0.204, 0.163, 0, 0],
  ]),
  // The market man is fatter.
  market: trunk([
    [1.335, 0.092, 0.088, 0, -0.014],
    [1.298, 0.144, 0.116, 0, -0.015],
    [1.22, 0.182, 0.146, 0, -0.008],
    [1.1, 0.205, 0.18, 0, 0.012],
    [0.96, 0.232, 0.212, 0, 0.036],
    [0.83, 0.238, 0.216, 0, 0.038],
    [0.715, 0.218, 0.188, 0, 0.016],
  ]),
};

/** It begins inside the chest, so that the line from the neck runs on over the shoulder however the arm hangs. */
const boySleeve = outward([
  [0.06, 0.05, 0.05, 1.265, -0.014],
  [0.125, 0.076, 0.076, 1.236, -0.011],
  [0.19, 0.079, 0.086, 1.224, -0.007],
  [0.28, 0.075, 0.08, 1.224, -0.005],
  [0.375, 0.073, 0.076, 1.224, -0.005],
]);

export const sleeve: Record<BodyKind, Form> = {
  boy: boySleeve,
  girl: outward([
    [0.06, 0.045, 0.045, 1.262, -0.014],
    [0.125, 0.066, 0.072, 1.232, -0.011],
    [0.19, 0.065, 0.072, 1.218, -0.007],
    [0.28, 0.066, 0.069, 1.222, -0.005],
    [0.375, 0.066, 0.068, 1.224, -0.005],
  ]),
  // The jacket's sleeves reach the wrist.
  market: outward([
    [0.06, 0.05, 0.05, 1.265, -0.014],
    [0.125, 0.076, 0.076, 1.236, -0.011],
    [0.19, 0.08, 0.086, 1.224, -0.007],
    [0.32, 0.073, 0.077, 1.224, -0.005],
    [0.48, 0.067, 0.071, 1.225, -0.005],
    [0.665, 0.058, 0.063, 1.225, -0.005],
  ]),
};

/** Slim at the elbow, full in the forearm. */
export const arm = outward([
  [0.28, 0.053, 0.055, 1.225, -0.005],
  [0.37, 0.053, 0.054, 1.225, -0.005],
  [0.445, 0.049, 0.051, 1.225, -0.006],
  [0.525, 0.055, 0.06, 1.225, -0.005],
  [0.61, 0.048, 0.054, 1.225, -0.005],
  [0.685, 0.039, 0.046, 1.225, -0.005],
  [0.73, 0.034, 0.042, 1.225, -0.005],
]);

/** One leg of the shorts; the two meet in the middle. */
export const shorts = upright(shortsShares, [
  [0.79, 0.14, 0.13, 0.025, 0.002],
  [0.71, 0.145, 0.145, 0.043, -0.002],
  [0.63, 0.128, 0.138, 0.082, -0.004],
  [0.55, 0.114, 0.124, 0.114, 0],
  [0.475, 0.114, 0.122, 0.13, 0.004],
]);

/** One leg of long trousers. */
export const trousers = upright(trousersShares, [
  [0.79, 0.14, 0.13, 0.025, 0.002],
  [0.71, 0.148, 0.152, 0.046, 0.002],
  [0.62, 0.125, 0.138, 0.086, 0],
  [0.5, 0.102, 0.112, 0.112, 0.002],
  [0.36, 0.092, 0.1, 0.119, 0.002],
  [0.118, 0.078, 0.088, 0.12, -0.012],
]);

/** Thigh, knee and calf; the sock lies on it. */
export const leg = upright(legShares, [
  [0.58, 0.082, 0.086, 0.117, 0],
  [0.48, 0.076, 0.08, 0.119, 0.003],
  [0.4, 0.068, 0.072, 0.119, 0.008],
  [0.345, 0.067, 0.07, 0.119, 0],
  [0.275, 0.072, 0.077, 0.121, -0.012],
  [0.2, 0.059, 0.063, 0.12, -0.015],
  [0.13, 0.045, 0.049, 0.12, -0.018],
  [0.06, 0.044, 0.049, 0.12, -0.018],
]);

export const neck = upright(neckShares, [
  [1.46, 0.092, 0.088, 0, -0.012],
  [1.37, 0.08, 0.077, 0, -0.013],
  [1.28, 0.085, 0.082, 0, -0.014],
]);

/** A place along a form and how far the piece stands off it there; two stations at the same place make an edge. */
export type Station = readonly [along: number, lift: number];

export type Wrapping = {
  /** from the top down, on arms from the shoulder outward; a lift below 0 tucks an end in */
  stations: readonly Station[];
  sides?: number;
  /** the part of the way round, in degrees; all of it, with the seam behind or below, when missing */
  turns?: Vec2;
  /** moves a point of it, for folds and slanted edges */
  shape?: (turnDeg: number, station: Station, row: number) => Station;
  /** `round` and `down` go from 0 to 1 over the piece and are its UVs when this is missing */
  uv?: (round: number, down: number, point: Vec3) => Vec2;
};

/** A skinned piece that lies round a form: a sock, a belt, a pad, a cape. */
export const wrap = (
  form: Form,
  { stations, sides = 12, turns = [-180, 180], shape, uv }: Wrapping,
): Mesh => {
  const places = stations.map(([along]) => along);
  const [first, span] = [places[0], Math.max(...places) - Math.min(...places)];
  const mesh = sheet({
    us: spaced(turns[0], turns[1], sides),
    vs: stations.map((_, row) => row),
    at: (turn, row) => {
      const station = straight(stations, row);
      return form.at(turn, ...(shape ? shape(turn, station, row) : station));
    },
    uv: (turn, row, point) => {
      const round = (turn - turns[0]) / (turns[1] - turns[0]);
      const down = Math.min(1, Math.abs(places[row] - first) / span);
      return uv ? uv(round, down, point) : [round, down];
    },
  });
  return weighted(mesh, form.shares);
};

/** A piece of the left side together with its mirror image, each on the bones of its side. */
export const pair = (left: Mesh, shares: Form['shares']): Mesh =>
  weighted(merge(left, place(left, { scale: [-1, 1, 1] })), shares);

export const onSurface = (...places: number[]): Station[] => places.map(along => [along, 0]);
