// What fans wear on their heads, modelled round the head's middle: its skin is 0.27 m away, its hair 0.3.
import { hex, toLinear } from '../tools/colour.ts';
import { type Mesh, merge, paint, place, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { box, extrude, lathe, sphere, tube } from '../tools/solids/plain.ts';

/**
 * Vertex colours are kept linear, so each share of the hex colour is looked up in the table of 256
 * linear values before the whole mesh gets it.
 */
const coloured = (colour: string, mesh: Mesh): Mesh => {
  const linear = hex(colour).map(share => toLinear[Math.round(share * 255)]) as Vec3;
  return paint(mesh, () => linear);
};

/** Closed round a profile of [radius, height], from top to bottom. */
const round = (colour: string, ...profile: Vec2[]) => coloured(colour, lathe(profile, 18, 50));
/**
 * The place is given as three loose numbers after the radius, not as an array.
 */
const ball = (colour: string, radius: number, ...at: Vec3) =>
  coloured(colour, place(sphere(radius, 1), { at }));
/**
 * The base of most hats. Its widest part, 0.31 at height 0.08, clears the hair, and the last point
 * turns in to 0.27, the skin, so that no gap shows from below.
 */
const crown = (colour: string) =>
  round(colour, [0, 0.36], [0.12, 0.35], [0.23, 0.29], [0.295, 0.19], [0.31, 0.08], [0.27, 0.06]);
/** A rolled edge, or a flat one that stands out. */
const brim = (colour: string, out: number, thick = 0.05, y = 0.09) =>
  round(
    colour,
    [0.27, y + thick],
    [out - 0.02, y + thick],
    [out, y + thick * 0.5],
    [out - 0.02, y - thick * 0.2],
    [0.27, y - thick * 0.2],
  );
/**
 * The path first rises straight and then leans towards the tip, already reaching the tip's height
 * at 0.65 of the way out: a tip far to the side, like Santa's at x 0.4, therefore flops over. The
 * radius shrinks from `foot` + 0.01 to 0.01 and never to nothing.
 */
const cone = (colour: string, foot: number, tip: Vec3, y = 0.12) =>
  coloured(
    colour,
    tube(
      [
        [0, y - 0.04, 0],
        [0, y + 0.06, 0],
        [tip[0] * 0.25, y + (tip[1] - y) * 0.55, tip[2] * 0.3],
        [tip[0] * 0.65, tip[1], tip[2] * 0.7],
        tip,
      ],
      t => foot * (1 - t) ** 0.75 + 0.01,
      { sides: 14 },
    ),
  );
/**
 * An outline seen from the front, given some depth and set at `z` before the head.
 */
const flat = (colour: string, outline: Vec2[], z: number, depth = 0.04) =>
  coloured(colour, place(extrude(outline, depth, 0.008), { at: [0, 0, z] }));

/**
 * Each entry builds its mesh anew when called. `knitted` and `cap` need two colours from the
 * caller; the others bring their own and are called without arguments, which is why `Hat` leaves
 * those two out.
 */
export const hats = {
  knitted: (main: string, second: string) =>
    merge(crown(main), brim(second, 0.345, 0.1, 0.05), ball(second, 0.085, 0, 0.41, 0)),
  // The peak is a whole disc, tilted and pushed forward by 0.2: its back half vanishes inside the
  // crown, while its front reaches about 0.48, well past the crown's 0.31.
  cap: (main: string, second: string) =>
    merge(
      crown(main),
      coloured(
        second,
        place(lathe([[0, 0.02], [0.25, 0.015], [0.27, 0], [0, -0.005]], 18), {
          at: [0, 0.09, 0.2],
          turnDeg: [12, 0, 0],
          scale: [1, 1, 1.05],
        }),
      ),
    ),
  santa: () => merge(cone('#C9303C', 0.33, [0.4, 0.42, 0.06]), brim('#F2F2F6', 0.36, 0.12, 0.05), ball('#F2F2F6', 0.08, 0.42, 0.38, 0.06)),
  bobble: () => merge(crown('#3F7FC4'), brim('#E6F0FA', 0.35, 0.11, 0.05), ball('#E6F0FA', 0.1, 0, 0.42, 0)),
  // The coloured band begins at about 0.134 and the wide brim ends at 0.14, so they overlap
  // slightly and leave no slit.
  witch: () => merge(cone('#2A2040', 0.29, [0.1, 0.72, 0]), brim('#F08A24', 0.31, 0.08, 0.15), brim('#2A2040', 0.5, 0.03, 0.11)),
  wizard: () => merge(cone('#5B44B8', 0.3, [-0.08, 0.72, 0]), brim('#FFD86B', 0.315, 0.05, 0.15), brim('#47339A', 0.46, 0.03, 0.11)),
  // The narrow cone starts higher than the others: its foot, 0.19 wide at height 0.22, lies about
  // 0.29 from the head's middle, just inside the hair.
  party: () => merge(cone('#F27BA8', 0.18, [0, 0.74, 0], 0.26), brim('#FFF1C9', 0.3, 0.04, 0.24), ball('#FFE27A', 0.06, 0, 0.75, 0)),
  // The calls of `crown` in the other entries mean the function above, not this entry.
  crown: () =>
    merge(
      round('#F2C240', [0.31, 0.3], [0.33, 0.28], [0.32, 0.13], [0.3, 0.13], [0.29, 0.28]),
      ...Array.from({ length: 7 }, (_, k) => {
        const turn = (k / 7) * Math.PI * 2;
        // 0.31 is the middle of the ring's wall, which runs from 0.29 to 0.33, so the points grow
        // out of it.
        const [x, z] = [Math.sin(turn) * 0.31, Math.cos(turn) * 0.31];
        return merge(
          coloured('#F2C240', tube([[x, 0.26, z], [x, 0.42, z]], t => 0.07 * (1 - t) + 0.015, { sides: 6 })),
          ball(k % 2 ? '#E2434B' : '#5AC8F0', 0.03, x, 0.44, z),
        );
      }),
    ),
  pirate: () =>
    merge(
      crown('#26222E'),
      flat('#26222E', [[-0.46, 0.1], [0, 0.18], [0.46, 0.1], [0.3, 0.4], [0, 0.5], [-0.3, 0.4]], 0.24),
      flat('#D9B45A', [[-0.47, 0.08], [0, 0.16], [0.47, 0.08], [0.46, 0.13], [0, 0.21], [-0.46, 0.13]], 0.27),
      ball('#F2ECDC', 0.07, 0, 0.33, 0.25),
    ),
  // Nineteen points in steps of 20 degrees: the last falls on the first and closes the ring, so
  // the tube needs no end caps.
  space: () =>
    merge(
      coloured('#E6ECF6', place(tube(Array.from({ length: 19 }, (_, k): Vec3 => [Math.sin(k * Math.PI / 9) * 0.35, Math.cos(k * Math.PI / 9) * 0.35, 0]), 0.055, { sides: 8, closedEnds: false }), { at: [0, 0.02, 0.12] })),
      round('#E6ECF6', [0, 0.42], [0.2, 0.37], [0.33, 0.22], [0.36, 0.05], [0.33, 0.03]),
      ball('#FF6A4A', 0.045, 0.2, 0.42, 0),
    ),
  headband: () => merge(brim('#F4F0E6', 0.325, 0.07, 0.13), ball('#D1343A', 0.05, 0, 0.16, 0.31)),
  reed: () => round('#DDBB70', [0, 0.44], [0.06, 0.42], [0.5, 0.12], [0.52, 0.1], [0.28, 0.14]),
  straw: () => merge(crown('#E8C878'), brim('#D0503C', 0.325, 0.07, 0.13), brim('#DDBB68', 0.5, 0.03, 0.1)),
  explorer: () => merge(crown('#D5C391'), brim('#B9A571', 0.43, 0.035, 0.08), ball('#B9A571', 0.04, 0, 0.37, 0)),
  // Five boxes hang down each side. Each is 0.085 high and sits 0.085 lower than the one before,
  // so the stripes touch, and 0.012 farther out, so the cloth widens downwards.
  headcloth: () =>
    merge(
      crown('#E8BC48'),
      ...[-1, 1].map(side =>
        merge(
          ...[0, 1, 2, 3, 4].map(k =>
            coloured(k % 2 ? '#27539E' : '#E8BC48', place(box(0.13, 0.085, 0.2, 0.01), { at: [side * (0.31 + k * 0.012), 0.1 - k * 0.085, 0.05] })),
          ),
        ),
      ),
      brim('#27539E', 0.325, 0.05, 0.13),
    ),
  hard: () => merge(crown('#F2B52A'), brim('#D99718', 0.38, 0.035, 0.08), coloured('#FFD566', place(box(0.07, 0.1, 0.5, 0.02), { at: [0, 0.31, 0] }))),
  // The smaller ball sits farther forward and reaches 0.377 against 0.355 for the pale one, so
  // just a cap of it shows as the glass.
  goggles: () =>
    merge(
      brim('#2C3350', 0.325, 0.06, 0.14),
      ...[-0.1, 0.1].map(x => merge(ball('#E6ECF6', 0.085, x, 0.18, 0.27), ball('#4FE0D0', 0.062, x, 0.18, 0.315))),
    ),
  flowers: () =>
    merge(
      ...Array.from({ length: 11 }, (_, k) => {
        const turn = (k / 11) * Math.PI * 2;
        // Neighbours are about 0.17 apart and each is 0.15 across, so they nearly touch; another
        // count needs another radius.
        return ball(k % 2 ? '#FFF4F6' : '#F592B4', 0.075, Math.sin(turn) * 0.3, 0.19, Math.cos(turn) * 0.3);
      }),
    ),
  // The crest is half an ellipse, drawn from the side in 13 points and then turned by 90 degrees,
  // so that it runs from front to back.
  plume: () =>
    merge(
      crown('#C9A04A'),
      brim('#A9802F', 0.335, 0.05, 0.09),
      coloured('#B8323A', place(extrude(Array.from({ length: 13 }, (_, k): Vec2 => [Math.cos((k * Math.PI) / 12) * 0.4, Math.sin((k * Math.PI) / 12) * 0.34]), 0.09, 0.03), { at: [0, 0.24, 0], turnDeg: [0, 90, 0] })),
    ),
}; // biome-ignore format: models
export type Hat = Exclude<keyof typeof hats, 'knitted' | 'cap'>;
