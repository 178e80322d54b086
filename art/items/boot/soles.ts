// The soles of a left boot: studs, heels, springs and the like.
import { type Mesh, place, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { sheet, spaced, straight } from '../../tools/sheet.ts';
import { lathe } from '../../tools/solids/plain.ts';
import { turnedFromTop } from '../../tools/solids/round.ts';
import { rainbow } from '../prints/panel.ts';
import { cloth, gloss, lit, type Wear } from '../wear.ts';
import { type Foot, footTurns, footMiddle as middle } from './foot.ts';

/**
 * Colours not needed are skipped with underscores, but the foot must stay fourth, since bootItem
 * passes it by position.
 */
export type Piece = (a: string, b: string, c: string, foot: Foot) => Wear;

/** Round a leg, with so many sides; without a number, round the foot. */
export const rings = (rows: Vec2[], at: (turnDeg: number, ...row: Vec2) => Vec3, sides?: number): Mesh =>
  sheet({
    us: sides ? spaced(-180, 180, sides) : footTurns,
    vs: rows.map((_, row) => row),
    at: (turn, row) => at(turn, ...straight(rows, row)),
    uv: () => [0, 0],
  });

/** Rows are the share of the upper's outline and metres below its edge. */
const underfoot = (foot: Foot, rows: Vec2[]) =>
  rings(rows, (turn, share, below) => {
    // The upper's lower edge, from which the rows widen and drop.
    const [x, y, z] = foot.at(turn, 1);
    // Extra width counts only half along the length: a share of 1.14 widens by 14% but lengthens
    // by 7%, so the toe does not stick out.
    const rim = share > 1 ? (share - 1) * 0.5 : 0;
    // Rows more than 0.03 down flatten to the heel's level, so the underside does not follow a
    // wavy edge. The curl is added back towards the toe, in full at z 0.25.
    const flat =
      below > 0.03
        ? Math.min(y - below, foot.at(180, 1)[1] - below + (foot.curl ?? 0) * Math.max(0, z * 4) ** 3)
        : y - below;
    // Nothing goes below the ground at y 0, however thick the sole.
    return [middle + (x - middle) * share, Math.max(0, flat), 0.06 + (z - 0.06) * (share - rim)];
  });

/**
 * Starts 0.005 above the edge and slightly inside it to hide the seam, bulges out, then closes
 * underneath at share 0.
 */
const sole = (foot: Foot) =>
  underfoot(foot, [
    [0.97, -0.005],
    [1.09, 0.003],
    [1.07, 0.033],
    [0, 0.034],
  ]);

export const soles: Record<string, Piece> = {
  sole: (a, _, __, foot) => cloth(a, sole(foot)),
  // None of its rows passes 0.03, so the band follows the upper's edge instead of being flattened.
  glowSole: (a, _, __, foot) =>
    lit(
      a,
      underfoot(foot, [
        [1, -0.008],
        [1.14, 0.004],
        [1.12, 0.024],
        [1, 0.026],
      ]),
    ),
  // The raise is added to the lower rows so that the wedge fills the room under a lifted foot:
  // 0.081 deep for platform.
  wedge: (a, _, __, foot) =>
    cloth(
      a,
      underfoot(foot, [
        [0.97, -0.005],
        [1.12, 0.006],
        [1.14, 0.026 + foot.raise],
        [1.05, 0.036 + foot.raise],
        [0, 0.036 + foot.raise],
      ]),
    ),
  // Four bands 0.018 high at steps of 0.017, overlapping by 0.001. Colours come from rainbow, not
  // the row.
  layers: (_, __, ___, foot) =>
    several(4, k =>
      cloth(
        rainbow[[0, 2, 3, 4][k]],
        underfoot(foot, [
          [1.1, k * 0.017],
          [1.18, k * 0.017 + 0.009],
          [1.1, k * 0.017 + 0.018],
        ]),
      ),
    ),
  // Blocks stand on the ground and reach 0.008 above the raise, into the sole.
  heel: (a, _, __, foot) =>
    cloth(
      a,
      [-0.035, 0.1].map(z =>
        place(
          turnedFromTop(
            [
              [0.052, foot.raise + 0.008],
              [0.047, 0],
              [0, 0],
            ],
            { sides: 8 },
          ),
          { at: [middle, 0, z] },
        ),
      ),
    ),
  // Placed without the foot. They are 0.03 high, so the cleats' raise of 0.024 leaves their tops
  // hidden in the sole.
  studs: a =>
    gloss(
      a,
      [
        [0.046, -0.05],
        [0.064, 0.06],
        [0.052, 0.145],
      ].flatMap(([aside, z]) =>
        [-1, 1].map(side =>
          place(
            lathe(
              [
                [0.018, 0.03],
                [0.012, 0.001],
                [0, 0],
              ],
              5,
              180,
            ),
            { at: [middle + side * aside, 0, z] },
          ),
        ),
      ),
    ),
};
