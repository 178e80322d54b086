// Hats for feasts and seasons.
import { place, type Vec3 } from '../../tools/mesh.ts';
import { line, oval, rect, star, times } from '../../tools/pen/marks.ts';
import { strewn } from '../../tools/pen/strewn.ts';
import { several } from '../../tools/several.ts';
import { board, cushion, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, plume, rod } from '../../tools/solids/long.ts';
import { circle, symmetric } from '../../tools/solids/outlines.ts';
import { blob, brick, smoothFromTop, turnedFromTop } from '../../tools/solids/round.ts';
import { brim } from '../head/brim.ts';
import { cord } from '../head/surfaces.ts';
import { gem, pompom, ringed } from '../head/trinkets.ts';
import { cloth, gloss, gold, metal, moved, paired, printed, snow, soot } from '../wear.ts';
import type { Design } from './design.ts';
import { zigzag } from './hats.ts';
import { cosine, cuff, hatBand, hatOn, peak, roundCrown, sine } from './hatter.ts';
import { shortHair } from './strands.ts';

/** A soft cone whose tip hangs to the wearer's right. */
const floppy = (...tip: Vec3[]) => horn([[0, 0, 0], [0, 0.17, 0], ...tip], [0.285, 0.235, 0.13, 0.065, 0.02], { sides: 16 }); // biome-ignore format: a table

const bell = (where: Vec3) => metal(gold, blob(where, 0.046));
/**
 * Centre lines of the jester's horns: the first goes out to the side, the second up and forward
 * over the brow. Each has four points to match the four radii it is drawn with. The bells are
 * placed by hand near the last points, so moving an end means moving its bell too.
 */
const jester: Vec3[][] = [[[0.08, 0.1, 0], [0.26, 0.3, 0], [0.44, 0.3, 0.02], [0.52, 0.14, 0.04]], [[0, 0.1, 0], [0, 0.36, 0], [0, 0.52, 0.1], [0, 0.48, 0.25]]]; // biome-ignore format: a table
const mapleLeaf = symmetric(
  [0, 1],
  [0.16, 0.66],
  [0.48, 0.76],
  [0.38, 0.46],
  [0.56, 0.3],
  [0.14, 0.14],
  [0, 0],
);

// biome-ignore format: a table
export const festiveHats = {
  // Three tip points bring the cone's path to five, one for each radius in floppy. The pompom
  // centred at y 0.12 with size 0.08 reaches up to 0.20 and so swallows the cone's end at 0.18.
  // The hair is a fixed white, so the row's hair colour has no effect here.
  santaHat: ({ main, second }) => hatOn(
    '#e8e8f0',
    cloth(main, floppy([-0.08, 0.35, -0.02], [-0.28, 0.36, -0.04], [-0.4, 0.18, -0.02])),
    cloth(second, cuff(0.1, 0.33)), pompom(second, [-0.41, 0.12, -0.02], 0.08),
  ),
  // The ten collar points are 0.184 wide and stand 0.28 out, where ten flat sides need about 0.182
  // each, so neighbours just meet. Fewer points would leave gaps unless they were widened. Each
  // bead at y 0.16 sits on a point's apex, at 0.035 + 0.12 = 0.155. The ears are fitted to the
  // head and so stay outside hatOn.
  elfHat: ({ main, second, accent }) => [
    hatOn(
      '#d9731f',
      cloth(
        main,
        horn([[0, 0, 0], [0, 0.2, -0.01], [0, 0.42, -0.06], [-0.08, 0.57, -0.08], [-0.2, 0.55, -0.04]], [0.28, 0.215, 0.1, 0.04, 0.012], { sides: 14 }),
      ),
      bell([-0.23, 0.52, -0.03]),
      cloth(second, hatBand(0, 0.045, 0.292)),
      ringed(
        10,
        () => [
          cloth(second, place(cushion([[-0.092, 0], [0.092, 0], [0, 0.12]], 0.014), { at: [0, 0.035, 0.28] })),
          gloss(accent, blob([0, 0.16, 0.28], 0.016)),
        ],
      ),
    ),
    // Ears of felt, since skin comes in many tones.
    paired(
      cloth(main, plume([[0.25, -0.08, 0], [0.35, -0.04, -0.02], [0.47, 0.05, -0.07]], 0.076, { facing: [0.5, 0, 1], flat: 0.5 })),
      cloth(second, plume([[0.285, -0.07, 0.022], [0.36, -0.038, 0.002], [0.44, 0.02, -0.04]], 0.042, { facing: [0.5, 0, 1], flat: 0.5 })),
    ),
  ],
  // The sprig sits at x -0.14, z 0.3, a bearing of about -25 degrees, and its -26 degree turn
  // makes it face straight out from the crown. Move it round the hat and the turn has to follow.
  // The berries lie 0.014 in front of the leaves so that they are not buried.
  northPoleHat: ({ hair, main, second, accent }) => [
    hatOn(
      hair,
      printed(
        main, [times(8, k => star(second, k * 45 - 180, -34, 11, { points: 6, inner: 0.4 })), zigzag(accent, 3, -50, 4)],
        roundCrown(0.32, 0.29),
      ),
      cloth(second, cuff(0.1, 0.325)), pompom(accent, [0, 0.36, 0], 0.07),
      moved(
        { at: [-0.14, 0.08, 0.3], turnDeg: [0, -26, 0] },
        [70, -60].map(turn => gloss(accent, place(puffyLeaf(0.12, 0.04), { turnDeg: [0, 0, turn] }))),
        gloss('#f0232e', blob([0.016, 0, 0.014], 0.022), blob([-0.02, 0.006, 0.014], 0.022)),
      ),
    ),
    paired(
      cloth(second, blob([0.285, -0.06, -0.01], [0.06, 0.138, 0.11])),
      cloth(main, rod([0.29, -0.18, 0], [0.27, -0.27, 0.1], 0.008), blob([0.27, -0.28, 0.11], 0.03)),
    ),
  ],
  // Each maple leaf is placed twice: first leaned about its own base and pushed out to the crown,
  // then swung round the head. One step could not do both, since the turn must be about the head's
  // axis. The distance 0.3 - turn * 0.0002 gives 0.314, 0.309 and 0.303, so the overlapping leaves
  // lie in layers instead of sharing a surface.
  harvestHat: ({ hair, main, second, accent }) => hatOn(
    hair,
    cloth(
      second, smoothFromTop([[0, 0.33], [0.13, 0.3], [0.23, 0.17], [0.28, 0]]),
      brim({ reach: 0.46, rise: (turn, out) => 0.01 + out ** 2 * 0.025 * cosine(turn * 4) }),
    ),
    cloth(main, hatBand(0.01, 0.08, 0.288, 0.27)),
    ([[-70, main, 40], [-44, '#c42a1f', 14], [-16, accent, -24]] as const).map(
      ([turn, colour, lean]) => cloth(
        colour,
        place(
          place(cushion(mapleLeaf, 0.05), { scale: 0.23, at: [0, 0.04, 0.3 - turn * 0.0002], turnDeg: [0, 0, lean] }),
          { turnDeg: [0, turn, 0] },
        ),
      )
    ),
    several(
      3,
      k => cloth(
        accent, rod([0.2, 0.04, 0.19], [0.24 + k * 0.05, 0.24, 0.17], 0.006),
        plume([[0.24 + k * 0.05, 0.22, 0.17], [0.26 + k * 0.08, 0.38 - k * 0.02, 0.16]], 0.022, { flat: 1 }),
      ),
    ),
    gloss('#d6232e', blob([0.08, 0.065, 0.32], 0.055)),
  ),
  // Every stripe shifts by 60 over the full 360 of the print, twice the 30 between stripes, so
  // stripe 0 ends at -100, just where stripe 2 begins, and the spiral carries on across the seam.
  // The inner moved lifts the cone onto the head before the outer one tilts it, so it leans about
  // the head's centre and not about its own foot.
  partyHat: ({ hair, main, second, accent }) => [
    shortHair(hair),
    moved(
      { turnDeg: [-6, 0, 16] },
      moved(
        { at: [0, 0.255, 0] },
        printed(
          main,
          [
            times(8, k => line(second, 11, `M-180 ${k * 30 - 160}l360 60`)),
            strewn(60, [0, -40, 200, 60], (x, y) => oval(snow, x, y, 4, 2)),
          ],
          turnedFromTop([[0, 0.42], [0.045, 0.315], [0.09, 0.21], [0.135, 0.105], [0.18, 0]]),
        ),
        pompom(accent, [0, 0.43, 0], 0.06),
        cloth(accent, place(hoop(0.18, 0.028), { turnDeg: [90, 0, 0], at: [0, 0.012, 0] })),
      ),
    ),
  ],
  // The gold cord across the front hangs by the cosine: y is 0.33 - 0.23 = 0.10 at the middle,
  // about 0.17 at 45 degrees and 0.29 at 80. The bands are a little wider than the crown behind
  // them, 0.303 against about 0.296 at height 0.36, or they would sink into it. The chin strap
  // follows the head, so it is outside hatOn.
  nutcrackerHat: ({ main, second, accent }) => [
    hatOn(
      '#ececf2',
      cloth(second, turnedFromTop([[0, 0.42], [0.3, 0.42], [0.272, 0]])),
      cloth(main, hatBand(0.36, 0.425, 0.303, 0.308), hatBand(0, 0.05, 0.282)),
      gloss(soot, peak(0.12, 0.05)),
      metal(
        accent, place(puffyStar(0.085, { points: 8, inner: 0.6 }), { at: [0, 0.25, 0.295] }),
        horn([-80, -45, 0, 45, 80].map((turn): Vec3 => [sine(turn) * 0.295, 0.33 - cosine(turn) * 0.23, cosine(turn) * 0.29]), [0.013], { sides: 4 }),
      ),
      cloth(snow, plume([[0, 0.38, 0.27], [0, 0.52, 0.29], [0, 0.66, 0.25]], 0.055, { flat: 1 })),
    ),
    metal(accent, cord(0.01, [-80, 10, 0.02], [-68, -34, 0.008], [0, -68, 0.008], [68, -34, 0.008], [80, 10, 0.02])),
  ],
  // The two side horns share one path, but the second is mirrored by a scale of -1 and not by
  // paired, because it needs its own colour. The side bells match, so paired serves for them,
  // while the front bell lies on the middle line and is drawn once.
  jesterHat: ({ hair, main, second, accent }) => hatOn(
    hair,
    cloth(accent, roundCrown(0.22), cuff(0.06, 0.3)),
    cloth(main, horn(jester[0], [0.15, 0.11, 0.055, 0.012], { sides: 10 })),
    cloth(second, place(horn(jester[0], [0.15, 0.11, 0.055, 0.012], { sides: 10 }), { scale: [-1, 1, 1] })),
    cloth(accent, horn(jester[1], [0.15, 0.1, 0.05, 0.012], { sides: 10, facing: [1, 0, 0] })),
    paired(bell([0.525, 0.1, 0.04])), bell([0, 0.46, 0.28]),
  ),
  // The brim waves three times round, its edge moving 0.04 up and down. The multiplier of turn
  // must stay a whole number, or the edge would not meet itself at the back. The star is set 0.016
  // in front of the badge so that it shows above the disc.
  fanHat: ({ hair, main, second, accent }) => hatOn(
    hair,
    printed(
      second, [times(3, k => rect(main, -180, -20 - k * 40, 360, 20)), rect(accent, -180, 80, 360, 100)],
      smoothFromTop([[0, 0.52], [0.27, 0.51], [0.31, 0.42], [0.255, 0.2], [0.275, 0]]),
      brim({ reach: 0.41, rise: (turn, out) => out ** 2 * 0.04 * cosine(turn * 3) }),
    ),
    moved(
      { at: [0, 0.25, 0.275] },
      cloth(accent, cushion(circle(0.11, { corners: 14 }), 0.02)),
      gloss(snow, place(puffyStar(0.085), { at: [0, 0, 0.016] })),
    ),
    paired(
      cloth(soot, rod([0.27, 0.05, 0.05], [0.44, 0.5, 0.05], 0.008)),
      cloth(accent, board([[0.44, 0.5], [0.39, 0.36], [0.58, 0.38]], 0.012)),
    ),
  ),
  // Ring, disc and square centre share the point [0.49, 0.21, -0.1] and must move together. The
  // rod ends at x 0.42, just past the ring's near side at 0.49 - 0.085 = 0.405, which joins them.
  // Hair is fixed to soot, whatever the row says.
  wealthHat: ({ main, second, accent }) => hatOn(
    soot,
    cloth(second, roundCrown(0.25), place(roundCrown(0.38, 0.21), { at: [0, 0, -0.07] })),
    metal(main, hatBand(0, 0.07, 0.293)),
    moved({ at: [0, 0.045, 0.297] }, gem(accent, 0.03)),
    moved(
      { at: [0, 0.21, 0.21] },
      metal(
        main, horn([[-0.13, 0.07, 0], [-0.06, 0, 0], [0.06, 0, 0], [0.13, 0.07, 0]], [0.008, 0.056, 0.056, 0.008]),
        blob([0, 0.05, 0], 0.05),
      ),
    ),
    paired(
      metal(
        main, rod([0.15, 0.16, -0.12], [0.42, 0.2, -0.1], 0.013), place(hoop(0.085, 0.016, { corners: 12 }), { at: [0.49, 0.21, -0.1] }),
        brick([0.49, 0.21, -0.1], [0.055, 0.055, 0.05]),
      ),
      cloth(second, place(cushion(circle(0.085), 0.014), { at: [0.49, 0.21, -0.1] }), blob([0.17, 0.33, 0.1], 0.04)),
      metal(main, rod([0.14, 0.18, 0.1], [0.17, 0.32, 0.1], 0.006)),
    ),
  ),
} satisfies Record<string, Design>;
