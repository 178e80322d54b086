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
import { step } from '../../../tools/sheet.ts';
import { board } from '../../../tools/solids/flat.ts';

export type Material = 'cloth' | 'gloss' | 'metal' | 'glow';
/** A colour of `print` stands for the kit's own cloth. */
export type Cut = { mesh: Mesh; colour: string; material: Material };
/** Makes one piece in up to three colours, to fit this trunk. */
export type Tailor = (a: string, b: string, c: string, trunk: Form) => Cut[];

export const cut = (mesh: Mesh, colour: string, material: Material = 'cloth'): Cut => ({
  mesh,
  colour,
  material,
});

export const chest = (): Shares => ({ Bip01_Spine1: 1 });
export const hips = (): Shares => ({ Bip01_Pelvis: 1 });

/**
 * What hangs from the waist round both legs: with the trunk under a belt, then with the thighs, and the lower the more
 * with the shins, since the thighs of a crouching keeper would lift the hem to the waist. No height has more than four
 * bones.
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

/** Cut from a board; its outline is a list of x and y in turn. */
export const plate = (numbers: number[], thick = 0.014): Mesh => {
  const outline = numbers.flatMap((x, k): Vec2[] => (k % 2 ? [] : [[x, numbers[k + 1]]]));
  return mapUvs(board(outline, thick), ([x, y]) => [0.5 + x, 0.5 - y]);
};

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
