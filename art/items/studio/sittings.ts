// How each category's pictures are taken: what of the figure is shown, from where, and how close.
import type { BodyKind } from '../../figure/body/forms.ts';
import { boneAt, bones } from '../../figure/skeleton.ts';
import { type Mesh, mix, normalAt, place, positionAt, type Vec3, vertexCount } from '../../tools/mesh.ts';

export type MannequinPart =
  'head' | 'hair' | 'clothes' | 'socks' | 'limbs' | 'toyArms' | 'toyLegs' | 'hands' | 'feet';

export type Sitting = {
  body?: BodyKind;
  /** What of a figure is shown with the item. */
  on: MannequinPart[];
  /** The camera's place: degrees from the front toward the figure's left, and above the level. */
  yaw: number;
  tilt: number;
  /** Moves every mesh out of the bind pose. */
  arrange?: (mesh: Mesh) => Mesh;
  /** A round cut-out of so many metres across; without it all is in the picture. */
  closeUp?: { at: Vec3; across: number };
};

/** Takes each vertex from where it is toward where one of two placements puts it: `sideOf` gives -1 to 1. */
const eachSide = (mesh: Mesh, placed: (sign: number) => Mesh, sideOf: (vertex: number) => number): Mesh => {
  const [left, right] = [placed(1), placed(-1)];
  const blended = (read: typeof positionAt) =>
    Array.from({ length: vertexCount(mesh) }, (_, vertex) => {
      const side = sideOf(vertex);
      return mix(read(mesh, vertex), read(side > 0 ? left : right, vertex), Math.abs(side));
    }).flat();
  return { ...mesh, positions: blended(positionAt), normals: blended(normalAt) };
};

const armSides = bones.map(({ name }) =>
  /Arm|Forearm|Hand|Finger/.test(name) ? (name.includes('_L_') ? 1 : -1) : 0,
);

export const armsDown = (mesh: Mesh): Mesh => {
  const { joints, weights } = mesh;
  if (!joints || !weights) return mesh;
  const [x, y] = boneAt('Bip01_L_UpperArm');
  return eachSide(
    mesh,
    sign =>
      place(place(mesh, { at: [-sign * x, -y, 0] }), { turnDeg: [0, 0, -sign * 52], at: [sign * x, y, 0] }),
    vertex =>
      [0, 1, 2, 3].reduce((side, k) => side + armSides[joints[vertex * 4 + k]] * weights[vertex * 4 + k], 0),
  );
};

const bySide = (mesh: Mesh) => (vertex: number) => (mesh.positions[vertex * 3] >= 0 ? 1 : -1);

/** Fingers up and side by side: the back of one hand, and behind it the palm of the other. */
export const handsUp = (apart: number) => (mesh: Mesh) => {
  const [x, y] = boneAt('Bip01_L_Hand');
  return eachSide(
    mesh,
    sign => {
      const upright = place(place(mesh, { at: [-sign * x, -y, 0] }), { turnDeg: [sign * 90, 0, sign * 90] });
      return place(upright, { turnDeg: [0, 0, -sign * 12], at: [sign * apart * 0.5, 0, sign * apart * 0.4] });
    },
    bySide(mesh),
  );
};

const oneFootAhead = (mesh: Mesh) =>
  eachSide(mesh, sign => place(mesh, { at: [-sign * 0.025, 0, sign * 0.01] }), bySide(mesh));

const face = (y: number, across: number): Sitting => ({
  on: ['head', 'hair'],
  yaw: 0,
  tilt: 0,
  closeUp: { at: [0, y, 0.2], across },
});
const chest = (at: Vec3, across: number): Sitting => ({
  on: ['clothes', 'limbs', 'head'],
  yaw: 10,
  tilt: 4,
  arrange: armsDown,
  closeUp: { at, across },
});

export const sittings = {
  ball: { on: [], yaw: -24, tilt: 14 },
  glove: { on: [], yaw: 8, tilt: 6, arrange: handsUp(0.14) },
  powerup: { on: [], yaw: 8, tilt: 6, arrange: handsUp(0.4) },
  boot: { on: [], yaw: 54, tilt: 15, arrange: oneFootAhead },
  kit: { on: ['clothes'], yaw: -14, tilt: 6, arrange: armsDown },
  hair: { on: ['head'], yaw: -28, tilt: 8 },
  beard: { on: ['head', 'hair'], yaw: -18, tilt: -2 },
  glasses: { on: ['head', 'hair'], yaw: -18, tilt: 2, closeUp: { at: [-0.02, 1.64, 0.14], across: 0.64 } },
  accessory: { on: ['head', 'hair'], yaw: -26, tilt: 2 },
  jewelry: chest([0, 1.2, 0.12], 0.42),
  pin: chest([0.07, 1.13, 0.14], 0.3),
  face: face(1.615, 0.52),
  makeup: face(1.585, 0.44),
  eyes: face(1.62, 0.4),
  mouth: face(1.485, 0.23),
} satisfies Record<string, Sitting>;
