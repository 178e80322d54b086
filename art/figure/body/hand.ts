// The hands: a thick palm, three separate fingers and a thumb. A glove is the same hand, made thicker and with a cuff.
import { radians } from '../../../src/base/numbers.ts';
import {
  add,
  cross,
  length,
  type Mesh,
  merge,
  mix,
  place,
  scaled,
  subtract,
  unit,
  type Vec2,
  type Vec3,
} from '../../tools/mesh.ts';
import { sheet, spaced, step, straight, through } from '../../tools/sheet.ts';
import { arm, wrist } from './forms.ts';
import { litAs, shaded } from './shade.ts';
import { armShares, type Shares, weighted } from './weights.ts';

export type Glove = {
  /** metres by which a glove is thicker than the bare hand: 0.003 for silk, 0.009 for a keeper's */
  puff?: number;
  /** how far it reaches up the forearm, and how far its end stands off it */
  cuff?: { long: number; flare?: number };
  /** one piece for the three fingers */
  mitten?: boolean;
};

/** The left hand's picture, 2 : 1: its back on the left, its palm on the right; fingers to the right, thumb up. */
export const handSheet = { width: 512, height: 256 };

/** Where a point of the left hand lies in it, in pixels; the wrist is at x 0.695, the knuckles at 0.83. */
export const handPixel = (x: number, z: number, palm = false): Vec2 => [
  (palm ? 256 : 0) + 4 + Math.max(0, (x - 0.6) / 0.35) * 248,
  128 - (z - 0.03) * 820,
];

/** In the bind pose, where the palm looks down. */
export const fingers = {
  thumb: { from: [0.738, 1.218, 0.012], to: [0.815, 1.194, 0.122], radius: 0.031, bone: 'Finger0' },
  index: { from: [0.79, 1.226, 0.038], to: [0.917, 1.222, 0.048], radius: 0.029, bone: 'Finger1' },
  middle: { from: [0.79, 1.227, -0.005], to: [0.925, 1.222, -0.004], radius: 0.03, bone: 'Finger2' },
  little: { from: [0.79, 1.226, -0.048], to: [0.912, 1.222, -0.055], radius: 0.028, bone: 'Finger2' },
} as const;

type Finger = { from: Readonly<Vec3>; to: Readonly<Vec3>; radius: number; bone: string; flat?: number };
type Piece = { mesh: Mesh; shares: (point: Vec3) => Shares };

/** The upper and the lower half apart, since each has its own side of the picture. */
const halves = (at: (turnDeg: number, row: number) => Vec3, sides: number, vs: number[]) =>
  merge(
    ...[false, true].map(palm =>
      sheet({
        at,
        us: spaced(palm ? 90 : -90, palm ? 270 : 90, sides / 2),
        vs,
        uv: (_, __, [x, , z]) => {
          const [u, v] = handPixel(x, z, palm);
          return [u / handSheet.width, v / handSheet.height];
        },
      }),
    ),
  );

const finger = ({ from, to, radius, bone, flat = 1 }: Finger, puff: number, fine: boolean): Piece => {
  const line = subtract([...to], [...from]);
  const along = unit(line);
  const back = unit(cross([0, 1, 0], along));
  const top = cross(along, back);
  const size = radius + puff * 0.7;
  const long = length(line) + puff;
  const rows: Vec2[] = [
    [0, 1],
    // Thick at the joints, which lose some of it when they bend.
    [long * 0.33, 1.1],
    [(long * 1.33 - size) / 2, 1.06],
    [long - size, 0.98],
    [long - size * 0.3, 0.7],
    [long, 0],
  ];
  const mesh = halves(
    (turn, row) => {
      const [far, share] = through(rows, row);
      const round = add(scaled(top, Math.cos(radians(turn))), scaled(back, Math.sin(radians(turn)) * flat));
      return add([...from], add(scaled(along, far), scaled(round, size * share * (fine ? 1 : 1.12))));
    },
    fine ? 8 : 4,
    fine ? [0, 1, 2, 3, 4, 5] : [0, 2, 3.6, 5],
  );
  const shares = ([x, , z]: Vec3): Shares => {
    const far = (Math.abs(x) - from[0]) * along[0] + (z - from[2]) * along[2];
    const name = (part: string) => `Bip01_${x > 0 ? 'L' : 'R'}_${part}`;
    const [first, second] = [step(0.005, 0.07, far), step(0.055, 0.105, far)];
    return {
      [name('Hand')]: 1 - first,
      [name(bone)]: first * (1 - second),
      [name(`${bone}1`)]: first * second,
    };
  };
  return { mesh, shares };
};

/** x, half thickness, half width */
const palmRows: Vec3[] = [
  [wrist, 0.039, 0.046],
  [0.712, 0.039, 0.049],
  [0.748, 0.043, 0.067],
  [0.795, 0.041, 0.075],
  [0.826, 0.032, 0.07],
  [0.838, 0, 0.045],
];

const palm = (puff: number, fine: boolean): Piece => ({
  shares: armShares,
  mesh: halves(
    (turn, row) => {
      const [x, thick, wide] = through(palmRows, row);
      const square = 1 + 0.1 * Math.sin(radians(turn * 2)) ** 2 * step(0.7, 0.78, x);
      return [
        x + puff * step(3, 5, row),
        1.225 + Math.cos(radians(turn)) * (thick + puff * step(0, 1, row) * step(5, 4, row)) * square,
        -0.005 - Math.sin(radians(turn)) * (wide + puff * step(0, 1, row)) * square,
      ];
    },
    fine ? 12 : 6,
    fine ? [0, 1, 2, 3, 4, 5] : [0, 2.2, 3.8, 5],
  ),
});

/** Closes the hand where it begins. */
const stump = (fine: boolean): Piece => ({
  shares: armShares,
  mesh: halves(
    (turn, row) => mix([wrist - 0.02, 1.225, -0.005], arm.at(turn, wrist), row),
    fine ? 12 : 6,
    [0, 1],
  ),
});

const cuffOf = ({ long, flare = 0 }: NonNullable<Glove['cuff']>, puff: number, fine: boolean): Piece => {
  const [start, lift] = [0.715 - long, puff + 0.007];
  const rows: Vec2[] = [
    [start + 0.004, -0.01],
    [start, lift + flare - 0.004],
    [start + 0.008, lift + flare],
    [0.712, lift + 0.003],
    [0.722, 0],
  ];
  return {
    shares: armShares,
    mesh: halves(
      (turn, row) => arm.at(turn, ...straight(rows, row)),
      fine ? 12 : 6,
      fine ? [0, 1, 2, 3, 4] : [0, 2, 3.5],
    ),
  };
};

const mitt: Finger = {
  from: [0.78, 1.223, -0.004],
  to: [0.925, 1.22, -0.004],
  radius: 0.032,
  bone: 'Finger2',
  flat: 2.1,
};

/** Palm and fingers are lit as one flat form where they meet. */
const overKnuckles = (mesh: Mesh) =>
  litAs(mesh, ([x, y, z], normal) => [
    [0.1, normal[1] + (y - 1.225) * 20, (z + 0.005) * 9],
    step(0.76, 0.8, x) * step(0.875, 0.835, x) * step(0.085, 0.07, z) * 0.85,
  ]);

/** Both hands, skinned: bare without a glove. About 800 triangles, and 190 more with cuffs. */
export const hands = ({ puff = 0, cuff, mitten }: Glove = {}, fine = true): Mesh => {
  const pieces = [
    palm(puff, fine),
    ...(mitten ? [fingers.thumb, mitt] : Object.values(fingers)).map(one => finger(one, puff, fine)),
    cuff ? cuffOf(cuff, puff, fine) : stump(fine),
  ];
  const left = pieces.map(({ mesh, shares }) => ({
    shares,
    mesh: shaded(overKnuckles(mesh), puff ? 'cloth' : 'skin', ([x], normal) => {
      const between = step(0.5, 1, Math.abs(normal[2])) * step(0.8, 0.83, x) * step(0.92, 0.84, x);
      return between * 0.4 + step(-0.3, -1, normal[1]) * step(0.7, 0.76, x) * 0.12;
    }),
  }));
  // Each side's vertices stay together, so that a pair can be taken apart.
  return merge(
    ...[1, -1].flatMap(sign =>
      left.map(({ mesh, shares }) => weighted(place(mesh, { scale: [sign, 1, 1] }), shares)),
    ),
  );
};
