// Boots and shoes: rings from the opening at the ankle down over the instep to the sole.
import { radians } from '../../../src/base/numbers.ts';
import { type Mesh, mapUvs, merge, place, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { sheet, spaced, step, straight, through } from '../../tools/sheet.ts';
import { lathe, tube } from '../../tools/solids/plain.ts';
import { leg, pair, wrap } from './forms.ts';
import { shaded } from './shade.ts';
import { bootShares } from './weights.ts';

export type Boot = {
  /** the height of a shaft round the leg, 0.15 to 0.38; a low shoe has none */
  shaft?: number;
  /** false: a flat sole down to the ground */
  studs?: boolean;
  laces?: boolean;
  /** metres fuller all round */
  puff?: number;
  /** metres longer at the toe */
  toe?: number;
};

/** The left boot seen from the side, toe to the right, for both its sides. Two swatches lie above the toe. */
export const bootSheet = { width: 512, height: 256 };

/** In pixels: the heel is at z -0.1, the toe at 0.225, the sole's top at y 0.036, the opening at 0.135. */
export const bootPixel = (z: number, y: number): Vec2 => [
  Math.min(508, 160 + z * 1300),
  // A shaft is squeezed into the rows above the opening.
  252 - Math.min(y, 0.14) * 1300 - Math.max(0, y - 0.14) * 270,
];

/** x, y, width, height */
export const bootSwatches = { laces: [448, 0, 64, 32], studs: [448, 32, 64, 32] } as const;

const uvOfPixel = ([x, y]: Vec2): Vec2 => [x / bootSheet.width, y / bootSheet.height];
const fromSide = ([, y, z]: Vec3) => uvOfPixel(bootPixel(z, y));
const inSwatch = (mesh: Mesh, name: keyof typeof bootSwatches) =>
  mapUvs(mesh, () => uvOfPixel([bootSwatches[name][0] + 32, bootSwatches[name][1] + 16]));

type Ring = readonly [heel: number, toe: number, wide: number, heelY: number, toeY: number];

const upper: Ring[] = [
  [-0.078, 0.044, 0.055, 0.134, 0.146],
  [-0.086, 0.082, 0.062, 0.112, 0.124],
  [-0.094, 0.145, 0.069, 0.088, 0.103],
  [-0.098, 0.203, 0.075, 0.062, 0.08],
  [-0.094, 0.222, 0.075, 0.036, 0.044],
];

const onRing = (
  [heel, toe, wide, heelY, toeY]: Ring,
  turnDeg: number,
  { puff = 0, toe: longer = 0 }: Boot,
): Vec3 => {
  const [across, ahead] = [Math.sin(radians(turnDeg)), Math.cos(radians(turnDeg))];
  const share = (1 + ahead) / 2;
  const z = heel - puff + (toe - heel + puff * 2 + longer * step(0.05, 0.2, toe)) * share;
  // Widest at the ball of the foot, with a full toe and heel.
  const width = (wide + puff) * (0.93 + 0.13 * step(-0.02, 0.13, z)) * (1 + 0.2 * ahead * ahead);
  return [0.12 + across * width + 0.004 * step(0, 0.15, z), heelY + (toeY - heelY) * share * share, z];
};

/**
 * A point of the left boot's upper: `turn` from the toe (0) over the outside, `down` from the opening (0) to the sole
 * (1).
 */
export const bootAt = (turnDeg: number, down: number, boot: Boot = {}): Vec3 =>
  onRing(through(upper, down * (upper.length - 1)), turnDeg, boot);

const studPlaces: Vec2[] = [
  [0.088, 0.15],
  [0.16, 0.15],
  [0.076, 0.07],
  [0.168, 0.07],
  [0.088, -0.045],
  [0.152, -0.045],
];

export const leftBoot = (boot: Boot, fine: boolean): Mesh => {
  const { shaft, studs = true, laces = true, puff = 0 } = boot;
  const us = spaced(-180, 180, fine ? 16 : 8);
  const ground = studs && fine ? 0.015 : 0;
  const lining: Ring = [-0.055, 0.02, 0.035, 0.128, 0.134];
  const edged = (rings: Ring[]) =>
    sheet({
      us,
      vs: rings.map((_, row) => row),
      at: (turn, row) => onRing(straight(rings, row), turn, boot),
      uv: (_, __, point) => fromSide(point),
    });
  const pieces = [
    sheet({
      us,
      vs: fine ? spaced(0, 1, 4) : [0, 0.4, 0.75, 1],
      at: (turn, down) => bootAt(turn, down, boot),
      uv: (_, __, point) => fromSide(point),
    }),
    edged([lining, upper[0]]),
    edged([
      upper[4],
      ...(fine ? [[-0.1, 0.229, 0.08, 0.031, 0.038] as const] : []),
      [-0.095, 0.222, 0.077, ground, ground + 0.006],
      [0.05, 0.05, -puff, ground, ground],
    ]),
  ];
  if (shaft) {
    const lift = puff + 0.013;
    const rows = spaced(shaft - 0.008, 0.11, shaft > 0.22 ? 3 : 1).map(y => [y, lift] as const);
    pieces.push(
      wrap(leg, {
        stations: [[shaft - 0.004, 0], [shaft, lift - 0.003], ...rows],
        sides: fine ? 12 : 6,
        uv: (_, __, point) => fromSide(point),
      }),
    );
  }
  if (studs && fine) {
    const stud = lathe(
      [
        [0.016, 0.02],
        [0.011, 0.001],
        [0, 0],
      ],
      4,
      180,
    );
    pieces.push(...studPlaces.map(([x, z]) => inSwatch(place(stud, { at: [x, 0, z] }), 'studs')));
  }
  if (laces && fine) {
    for (const down of [0.14, 0.28, 0.41]) {
      const [x, y, z] = bootAt(0, down, boot);
      const across = [-1, 0, 1].map(
        (side): Vec3 => [x + side * 0.034, y + 0.003 - side * side * 0.011, z - side * side * 0.012],
      );
      pieces.push(inSwatch(tube(across, 0.0075, { sides: 3, closedEnds: false, creaseDeg: 180 }), 'laces'));
    }
  }
  return shaded(
    merge(...pieces),
    'cloth',
    ([, y], normal) => step(-0.5, -1, normal[1]) * 0.45 + step(0.07, 0.03, y) * 0.1,
  );
};

/** Both, skinned: about 700 triangles. */
export const boots = (boot: Boot = {}, fine = true): Mesh => pair(leftBoot(boot, fine), bootShares);
