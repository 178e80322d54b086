// What the pieces of kits are made with.
import { type Form, type Station, type Wrapping, wrap } from '../../../figure/body/forms.ts';
import { type Shares, torsoShares, weighted } from '../../../figure/body/weights.ts';
import {
  type Mesh,
  mapUvs,
  merge,
  type Placement,
  place,
  type Vec2,
  type Vec3,
} from '../../../tools/mesh.ts';
import { spaced, step, through } from '../../../tools/sheet.ts';
import { extrude, lathe, tube } from '../../../tools/solids.ts';

export type Stuff = 'cloth' | 'gloss' | 'metal' | 'glow';
/** A colour of `print` stands for the kit's own cloth. */
export type Cut = { mesh: Mesh; colour: string; stuff: Stuff };
/** Makes one piece in up to three colours, to fit this trunk. */
export type Tailor = (a: string, b: string, c: string, trunk: Form) => Cut[];

export const cut = (mesh: Mesh, colour: string, stuff: Stuff = 'cloth'): Cut => ({ mesh, colour, stuff });

export const chest = (): Shares => ({ Bip01_Spine1: 1 });
export const hips = (): Shares => ({ Bip01_Pelvis: 1 });

/**
 * What hangs from the waist round both legs: with the trunk under a belt, then with the thighs, and the lower the more with
 * the shins, since the thighs of a crouching keeper would lift a hem to his waist. No height has more than four bones.
 */
export const skirtShares = (point: Vec3): Shares => {
  const [x, y] = point;
  const [legs, left] = [step(0.73, 0.58, y), step(-0.11, 0.11, x)];
  const shin = step(0.58, 0.45, y) * 0.49 + step(0.4, 0.32, y) * 0.2;
  const { Bip01_Spine, Bip01_Pelvis, Bip01_L_Thigh, Bip01_R_Thigh } = torsoShares(point);
  return {
    Bip01_Spine: Bip01_Spine * (1 - legs),
    Bip01_Pelvis: Bip01_Pelvis * (1 - legs),
    Bip01_L_Thigh: Bip01_L_Thigh * (1 - legs) + legs * left * (1 - shin),
    Bip01_R_Thigh: Bip01_R_Thigh * (1 - legs) + legs * (1 - left) * (1 - shin),
    Bip01_L_Calf: legs * left * shin,
    Bip01_R_Calf: legs * (1 - left) * shin,
  };
};

export const hung = (shares: Form['shares'], cuts: Cut[]): Cut[] =>
  cuts.map(one => ({ ...one, mesh: weighted(one.mesh, shares) }));

/** The left ones, and their mirror images. */
export const paired = (shares: Form['shares'], cuts: Cut[]): Cut[] =>
  hung(
    shares,
    cuts.map(one => ({ ...one, mesh: merge(one.mesh, place(one.mesh, { scale: [-1, 1, 1] })) })),
  );

export const moved = (placement: Placement, cuts: Cut[]): Cut[] =>
  cuts.map(one => ({ ...one, mesh: place(one.mesh, placement) }));

export const many = (count: number, make: (k: number, share: number) => Cut | Cut[]): Cut[] =>
  Array.from({ length: count }, (_, k) => make(k, count > 1 ? k / (count - 1) : 0.5)).flat();

export const blob = (at: Vec3, size: number | Vec3, sides = 8): Mesh => {
  const profile = spaced(0, Math.PI, Math.round(sides * 0.6)).map(
    (angle): Vec2 => [Math.sin(angle), Math.cos(angle)],
  );
  return place(lathe(profile, sides, 180), { at, scale: size });
};

export const spike = (from: Vec3, to: Vec3, radius: number, sides = 5): Mesh =>
  tube([from, to], t => radius * (1 - t), { sides, closedEnds: false, creaseDeg: 80 });

/** A smooth tube through a few points. */
export const strand = (
  points: Vec3[],
  radius: number | ((t: number) => number),
  steps = 8,
  sides = 6,
): Mesh =>
  tube(
    spaced(0, points.length - 1, steps).map(along => through(points, along)),
    radius,
    { sides, creaseDeg: 85 },
  );

/** A ring that lies level round the origin. */
export const hoop = (radius: number, thick: number, sides = 16, round = 6): Mesh =>
  lathe(
    spaced(0, Math.PI * 2, round).map(
      (angle): Vec2 => [radius + Math.sin(angle) * thick, Math.cos(angle) * thick],
    ),
    sides,
    180,
  );

/** A flat shape from x, y pairs, whichever way round they go. */
export const plate = (numbers: number[], thick = 0.014): Mesh => {
  const points = numbers.flatMap((x, k): Vec2[] => (k % 2 ? [] : [[x, numbers[k + 1]]]));
  const area = points.reduce(
    (sum, [x, y], k) => sum + x * points.at(k - 1)![1] - y * points.at(k - 1)![0],
    0,
  );
  return mapUvs(extrude(area > 0 ? points.reverse() : points, thick), ([x, y]) => [0.5 + x, 0.5 - y]);
};

/** A feather, leaf or petal from the origin upward, thickest along its rib. */
export const blade = (long: number, wide: number): Mesh =>
  place(
    lathe(
      [
        [0, 1],
        [0.75, 0.86],
        [1, 0.6],
        [0.25, 0],
      ],
      4,
      180,
    ),
    { scale: [wide / 2, long, wide / 7] },
  );

/** A padded band round a form. Its edges go deep, so that it sits on the slimmer body too. */
export const band = (
  form: Form,
  from: number,
  to: number,
  lift: number,
  more: Partial<Wrapping> = {},
): Mesh => {
  const edge = (to - from) * 0.22;
  const stations: Station[] = [
    [from, -0.04],
    [from, lift * 0.5],
    [from + edge, lift],
    [to - edge, lift],
    [to, lift * 0.5],
    [to, -0.04],
  ];
  return wrap(form, { stations, sides: 14, ...more });
};
