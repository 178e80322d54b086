// A pair of glasses is drawn flat round the left eye, then bent round the face and given its arms.
import { bend, type Mesh, place, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { spaced, through } from '../../tools/sheet.ts';
import { board, cushion } from '../../tools/solids/flat.ts';
import { horn, loop, rod } from '../../tools/solids/long.ts';
import { circle, heartOutline, starOutline } from '../../tools/solids/outlines.ts';
import { blob } from '../../tools/solids/round.ts';
import { at, patch, roll } from '../head/surfaces.ts';
import {
  along,
  clear,
  cloth,
  glass,
  gloss,
  gold,
  headParts,
  metal,
  moved,
  paired,
  reshaped,
  snow,
  soot,
  type Wear,
} from '../wear.ts';

/**
 * The middle of the left eye, seen from the front. Shapes given to `overEye` are drawn around 0,
 * 0, with negative x towards the nose.
 */
const eye: Vec2 = [0.104, -0.022];

/**
 * Shifts a point to the eye and sets it back along a parabola, deeper the further it is from the
 * figure's middle. At the bridge z is 0.272, at the eye's middle about 0.255, and 0.092 further
 * out about 0.213.
 */
const onFace = ([x, y, z]: Vec3): Vec3 => [x + eye[0], y + eye[1], z + 0.272 - 1.55 * (x + eye[0]) ** 2];
const overEye = (...wear: Wear[]) => reshaped(mesh => bend(mesh, onFace), wear);

/**
 * Draws a smooth closed curve through the corners. The last corner is repeated in front and the
 * first two behind, so the curve has neighbours on both sides where it closes. Places run from 1
 * to the number of corners plus 1, which are the same point, so the first is dropped to avoid a
 * double.
 */
const rounded = (...corners: Vec2[]): Vec2[] => {
  const closed = [corners.at(-1)!, ...corners, ...corners.slice(0, 2)];
  return spaced(1, corners.length + 1, corners.length * 3)
    .slice(1)
    .map(place => through(closed, place));
};

const pane = (outline: Vec2[]) => cushion(outline, 0.012);

/** The bridge, and the arm from a rim that ends `reach` from the eye's middle. */
const fittings = (reach: number, thick: number): Mesh[] => [
  horn([onFace([-eye[0], 0.028, 0]), onFace([-reach * 0.92, 0.018, 0])], [thick], { sides: 5 }),
  horn([onFace([reach, 0.022, 0]), at(66, 0, 0.022), at(88, 1, 0.024), at(104, -6, 0.012)], [thick], {
    sides: 5,
  }),
];

/**
 * Drawn flat at z 0.012 to lie in front of a pane, so it has to go inside `overEye` to be bent
 * along with it.
 */
const glint = () => gloss(snow, place(cushion([[-0.006, -0.024], [0.006, -0.024], [0.006, 0.024], [-0.006, 0.024]], 0.002), { at: [-0.03, 0.018, 0.012], turnDeg: [0, 0, -35] })); // biome-ignore format: a table

const square = rounded([-0.076, 0.056], [0.01, 0.064], [0.092, 0.058], [0.07, -0.052], [-0.058, -0.054]);
const teardrop = rounded([-0.07, 0.05], [0.06, 0.056], [0.088, -0.02], [0.04, -0.082], [-0.05, -0.04]);
/**
 * The points at x 0 look needless on a straight edge, but they give the bend something to move
 * there. The lower corner towards the nose is cut off.
 */
const card = (wide: number, high: number): Vec2[] => [[-wide, high], [0, high], [wide, high], [wide, -high], [0, -high], [-wide * 0.7, -high], [-wide, -high * 0.3]]; // biome-ignore format: a table

// biome-ignore format: a table
const frames = {
  round: () => paired(
    overEye(metal(gold, loop(circle(0.082, { corners: 20 }), 0.009)), clear('#e6f4ff', pane(circle(0.082, { corners: 20 })))),
    metal(gold, fittings(0.082, 0.007)),
  ),
  // The tint's share is 0.6 at y 0; it reaches 0 at y -0.05 and 1 at about 0.033.
  shades: () => paired(
    overEye(
      gloss(soot, loop(square, 0.013)),
      gloss(([, y]) => along(['#3a3f66', '#0d0c14'], y * 12 + 0.6), pane(square)), glint(),
    ),
    gloss(soot, fittings(0.086, 0.013)),
  ),
  // The rod runs from the figure's middle to the rim, so with its mirror image it forms a second
  // bridge above the usual one.
  aviators: () => paired(
    overEye(
      metal(gold, loop(teardrop, 0.006), rod([-eye[0], 0.056, 0], [-0.03, 0.058, 0], 0.005)),
      gloss(([, y]) => along(['#ffb03a', '#2f7a6a', '#12303a'], y * 8 + 0.6), pane(teardrop)), glint(),
    ),
    metal(gold, fittings(0.08, 0.006)),
  ),
  hearts: () => paired(
    overEye(
      gloss('#f0234f', loop(heartOutline(0.092), 0.012)),
      glass('#ff3d9a', pane(heartOutline(0.092)), place(pane(heartOutline(0.09)), { at: [0, 0, 0.005] })),
    ),
    gloss('#f0234f', fittings(0.092, 0.009)),
  ),
  // One shield across both eyes, laid on the head's own surface by angle. It therefore needs
  // neither `overEye` nor a mirror image; just the arms are paired, starting near its edge at 66
  // degrees.
  visor: () => [
    gloss(
      ([, y]) => along(['#ffd21f', '#ff3d7a', '#3d4fff'], y * 7 + 0.65),
      patch(
        { top: 10, bottom: [[0, -10], [12, -19], [30, -21], [68, -6]], turns: [-70, 70], lift: 0.036, columns: 20, rows: 3 }
      ),
    ),
    gloss(snow, roll(10, 0.034, 0.012, [-66, 66])),
    paired(gloss(snow, horn([at(66, 10, 0.034), at(88, 3, 0.026), at(106, -6, 0.012)], [0.012], { sides: 5 }))),
  ],
  // The star behind is a solid board, not a ring, so the smaller tinted one has to sit 0.014 in
  // front of it to be seen.
  stars: () => paired(
    overEye(
      gloss('#ffd21f', board(starOutline(0.122, { inner: 0.62 }), 0.016)),
      gloss(
        ([, y]) => along(['#ff4fd0', '#4a1fb8'], y * 7 + 0.5),
        place(pane(starOutline(0.092, { inner: 0.62 })), { at: [0, 0, 0.014] }),
      ),
    ),
    gloss('#ffd21f', fittings(0.096, 0.009)),
  ),
  // Built on the left like the rest, then mirrored as a whole to the other eye instead of paired.
  // The chain stays outside `overEye`, as its points are already on the face and would be shifted
  // twice.
  monocle: () => moved(
    { scale: [-1, 1, 1] },
    overEye(metal(gold, loop(circle(0.08, { corners: 20 }), 0.012)), clear('#d6f0ff', pane(circle(0.08, { corners: 20 }))), glint()),
    metal(
      gold,
      horn([onFace([0.07, -0.04, 0]), at(48, -36, 0.03), at(66, -42, 0.03), at(86, -24, 0.03)], [0.006], { sides: 4 }),
      blob(at(86, -24, 0.03), 0.016),
    ),
  ),
  // The strap runs from 42 to 318 degrees, round the back of the head in one piece, so it stays
  // outside `paired`.
  goggles: () => [
    paired(
      overEye(
        gloss('#12c46a', loop(circle(0.078, { corners: 16, high: 0.066 }), 0.019), rod([-eye[0], 0.012, 0], [-0.07, 0.006, 0], 0.011)),
        glass('#1fb8ff', blob([0, 0, 0], [0.078, 0.066, 0.028]), pane(circle(0.076, { high: 0.064 }))),
      )
    ),
    cloth('#12c46a', roll([[40, -4], [88, 2], [180, 0]], 0.02, 0.013, [42, 318])),
  ],
  // The lenses differ in colour, so `paired` can't make them: the second is the same card in the
  // other colour, with x turned round by the scale of -1.
  cinema: () => [
    paired(
      overEye(cloth(snow, board(card(0.104, 0.07), 0.008))),
      cloth(
        snow,
        horn([onFace([0.1, 0.03, 0]), at(66, 1, 0.024), at(88, 2, 0.024), at(104, -6, 0.012)], [0.028, 0.014], { flat: 0.2, facing: [1, 0, 0], sides: 4 }),
      ),
    ),
    ['#12c8f0', '#f0232e'].map(
      (colour, side) => moved(
        { scale: [side ? -1 : 1, 1, 1] },
        overEye(gloss(colour, place(board(card(0.072, 0.046), 0.008), { at: [0.006, 0, 0.008] }))),
      )
    ),
  ],
} satisfies Record<string, () => Wear>;

/**
 * Taken from the table's keys, so a new frame can be named in a row as soon as it is added there.
 */
export type GlassesLook = { frame: keyof typeof frames };

/**
 * The frames are functions, so a call builds the one its row names and no other.
 */
export const glassesItem = async ({ frame }: GlassesLook) => ({
  parts: await headParts('glasses', frames[frame]()),
});
