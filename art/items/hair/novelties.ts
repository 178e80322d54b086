// Hats in the form of other things: food, plants, a lamp.
import { bend, place, type Vec3 } from '../../tools/mesh.ts';
import { line, oval, rect, times } from '../../tools/pen/marks.ts';
import { daisy } from '../../tools/pen/signs.ts';
import { several } from '../../tools/several.ts';
import { board, cushion, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, plume, rod } from '../../tools/solids/long.ts';
import { circle } from '../../tools/solids/outlines.ts';
import { blob, brick, smoothFromTop, turnedFromTop } from '../../tools/solids/round.ts';
import { brim } from '../head/brim.ts';
import { beadEye, ringed } from '../head/trinkets.ts';
import { cloth, darker, enamelled, gloss, lit, metal, moved, paired, printed, snow } from '../wear.ts';
import { type Design, rainbow } from './design.ts';
import { cosine, donned, hatBand, hatOn, roundCrown, sine } from './hatter.ts';
import { longUnderHat } from './strands.ts';

/** Ribs from top to bottom. */
const fluted = (mesh: ReturnType<typeof turnedFromTop>, ribs: number, deep: number) =>
  bend(mesh, ([x, y, z]) => {
    // Halving the angle times `ribs` makes the absolute cosine peak `ribs` times in a full turn.
    // With 18 ribs and a depth of 0.06, angle 0 gives 1.06, 10 degrees gives 1 and 20 degrees 1.06
    // again. Nothing moves inwards, so the grooves keep the profile's radius.
    const out = 1 + deep * Math.abs(Math.cos((Math.atan2(x, z) * ribs) / 2));
    return [x * out, y, z * out];
  });

/**
 * Path of the cream, worked out once on load and used twice by the cupcake: as the horn's spine
 * and as places for sprinkles. Nothing may change it in place.
 */
const swirl = several(40, (_, share): Vec3 => {
  // Shrinks evenly from 0.25 to the axis.
  const far = 0.25 * (1 - share);
  // The angle is in degrees: 1050 is just under three turns. The power 1.2 keeps lower coils
  // closer together than upper ones. At share 0.5 the point is about [0.032, 0.308, -0.121].
  return [sine(share * 1050) * far, 0.19 + share ** 1.2 * 0.27, cosine(share * 1050) * far];
});

// biome-ignore format: a table
export const novelties = {
  // Profiles are pairs of radius and height, listed from the top down. The cone ends at height 0
  // while the plate's top reaches 0.02, so its open foot is hidden. One move tilts both.
  trafficCone: ({ hair, main }) => hatOn(
    hair,
    moved(
      { at: [0, 0.075, 0], turnDeg: [4, 0, 7] },
      enamelled(
        main, [rect(snow, -180, -44, 360, 18), rect(snow, -180, -80, 360, 15)],
        turnedFromTop([[0, 0.52], [0.05, 0.53], [0.25, 0]]),
      ),
      gloss(main, brick([0, 0, 0], [0.58, 0.04, 0.58], { bevel: 0.012 })),
    ),
  ),
  // The profile starts inside the cup, 0.08 below the rim, goes over the edge and down the outside
  // to the foot, so cup and stem are a single surface. The handle's ends lie within the cup's
  // wall, which hides them.
  trophyHat: ({ hair, main, second, accent }) => hatOn(
    hair, cloth(main, roundCrown(0.23)),
    cloth(second, hatBand(0, 0.05)),
    metal(
      accent,
      turnedFromTop([
          [0, 0.5], [0.17, 0.58], [0.185, 0.58], [0.17, 0.47], [0.11, 0.38], [0.035, 0.33], [0.035, 0.27], [0.12, 0.23],
          [0.12, 0.18],
        ], { sides: 16 }),
    ),
    paired(
      metal(accent, horn([[0.16, 0.54, 0], [0.27, 0.55, 0], [0.25, 0.43, 0], [0.11, 0.39, 0]], [0.018], { sides: 5 }))
    ),
    gloss(main, place(puffyStar(0.05), { at: [0, 0.49, 0.176], turnDeg: [12, 0, 0] })),
  ),
  // With `out` running from 0 at the inner edge to 1, the brim falls from 0.02 to -0.02. The bead
  // eyes, at z 0.172, are sunk into balls that reach 0.192.
  frogHat: ({ hair, main }) => hatOn(
    hair,
    printed(
      main, [line('#17401f', 2.4, 'M-34 -22Q0 -6 34 -22'), oval('#ff8fa8', -46, -20, 9, 5), oval('#ff8fa8', 46, -20, 9, 5)],
      smoothFromTop([[0, 0.25], [0.18, 0.22], [0.285, 0.11], [0.28, 0]]),
      brim({ reach: 0.36, rise: (_, out) => 0.02 - out * 0.04 }),
    ),
    paired(cloth(main, blob([0.135, 0.27, 0.1], 0.092)), moved({ at: [0.137, 0.28, 0.172] }, beadEye(0.038, snow))),
  ),
  // The neck has two path points but five widths: widths are spread along the path and need not
  // match its points. Toes start 0.01 above the leg's end so that they join.
  chickenHat: ({ hair, main, second, accent }) => hatOn(
    hair,
    cloth(
      second, smoothFromTop([[0, 0.29], [0.2, 0.25], [0.305, 0.11], [0.275, 0]]),
      horn([[0, 0.16, 0.12], [0, 0.44, 0.2]], [0.14, 0.1, 0.1, 0.085, 0.03], { sides: 10 }),
      [-0.1, 0, 0.1].map(x => plume([[x * 0.5, 0.16, -0.22], [x, 0.3, -0.34], [x * 1.6, 0.44, -0.36]], 0.06)),
    ),
    gloss(
      main, [0.13, 0.19, 0.25].map(z => blob([0, 0.47 - Math.abs(z - 0.19) * 0.3, z], [0.02, 0.055, 0.036])),
      blob([0, 0.27, 0.275], [0.022, 0.042, 0.022]),
    ),
    gloss(accent, rod([0, 0.34, 0.25], [0, 0.32, 0.37], 0.04, { tip: 0 })),
    paired(
      moved({ at: [0.055, 0.37, 0.25], turnDeg: [0, 36, 0] }, gloss('#1d1a24', blob([0, 0, 0], 0.016))),
      cloth('#ead9b8', plume([[0.26, 0.16, 0.12], [0.33, 0.13, -0.02], [0.33, 0.2, -0.2]], 0.08, { facing: [1, 0, 0] })),
      gloss(
        accent, rod([0.29, 0.04, 0.06], [0.32, -0.24, 0.1], 0.012),
        [-0.04, 0, 0.04].map(x => rod([0.32, -0.23, 0.1], [0.32 + x, -0.3, 0.13], 0.011)),
      ),
    ),
  ),
  // 36 sides over 18 ribs is two per rib, the fewest that can show the folds. The filter keeps the
  // odd swirl points, and the map's `k` counts anew from 0, so colours cycle through the first
  // five entries of `rainbow`. The factor 1.2 and the extra 0.05 lift the sprinkles out of the
  // cream.
  cupcakeHat: ({ hair, main, second, accent }) => hatOn(
    hair,
    cloth(accent, fluted(turnedFromTop([[0.2, 0.15], [0.305, 0.15], [0.268, 0], [0.2, 0]], { sides: 36 }), 18, 0.06)),
    gloss(second, roundCrown(0.3, 0.25)),
    gloss(main, horn(swirl, [0.07, 0.078, 0.066, 0.04], { steps: 1 })),
    gloss('#e0182f', blob([0, 0.53, 0], 0.058)),
    cloth('#4a8f2a', rod([0, 0.57, 0], [0.04, 0.66, 0], 0.007)),
    swirl.filter((_, k) => k % 2).map(
      ([x, y, z], k) => gloss(
        rainbow[k % 5],
        place(
          blob([0, 0, 0], [0.008, 0.016, 0.008]), { scale: 1.5, turnDeg: [0, 0, k * 50], at: [x * 1.2, y + 0.05, z * 1.2] },
        ),
      )
    ),
  ),
  // The profile begins lower at the axis, 0.33 against 0.37, which makes a dip for the stalk. Half
  // of the mouth is drawn: its inner edge, -0.085, is shifted by 0.085 to the middle, where
  // `paired` adds the mirror half. Change that shift and the halves part or overlap.
  pumpkinHat: ({ hair, main, accent }) => hatOn(
    hair,
    gloss(
      main,
      fluted(
        turnedFromTop([[0, 0.33], [0.1, 0.37], [0.22, 0.35], [0.3, 0.26], [0.32, 0.15], [0.3, 0.05], [0.25, -0.01]], { sides: 40, creaseDeg: 180 }), 10,
        0.08,
      ),
    ),
    cloth(darker(accent), horn([[0, 0.32, 0], [0, 0.42, 0], [0.06, 0.49, 0]], [0.045, 0.028, 0.03])),
    cloth(accent, place(puffyLeaf(0.19, 0.07), { at: [0, 0.38, 0.02], turnDeg: [20, 0, 66] })),
    paired(
      lit(
        '#ffe14a',
        place(board([[-0.055, 0], [0.055, 0], [0.02, 0.085]], 0.04), { at: [0.115, 0.18, 0.305], turnDeg: [-8, 20, 0] }),
        place(
          board([
              [-0.085, 0.03], [-0.04, 0.05], [0, 0.03], [0.085, 0.08], [0.04, -0.01], [0, 0], [-0.04, -0.03],
              [-0.085, -0.01],
            ], 0.04),
          { at: [0.085, 0.08, 0.312], turnDeg: [8, 14, 0] },
        ),
      )
    ),
  ),
  // Takes no `hair`; the strands have a fixed colour. Daisies stand 60 degrees apart, and each
  // tendril starts 16 further on and is 28 long: after the daisy at -180 it runs from -164 to
  // -136, short of the next at -120.
  teapotHat: ({ main, second, accent }) => [
    longUnderHat('#1f1a28'),
    donned(
      enamelled(
        main,
        [
          times(6, k => daisy(second, accent, k * 60 - 180, -32, 15, { petals: 6 }) +
            line(second, 2, `M${k * 60 - 164} -30q8 -14 14 0t14 0`)),
          rect(second, -180, -10, 360, 4), rect(second, -180, -58, 360, 4), rect(second, -180, 150, 360, 16),
        ],
        smoothFromTop([[0, 0.37], [0.15, 0.33], [0.285, 0.19], [0.265, 0]]), brim({ reach: 0.37, rise: (_, out) => out * 0.03 }),
      ),
      gloss(
        main, horn([[-0.24, 0.12, 0], [-0.38, 0.17, 0], [-0.42, 0.3, 0], [-0.51, 0.36, 0]], [0.075, 0.05, 0.034, 0.028]),
      ),
      gloss(second, horn([[0.22, 0.27, 0], [0.39, 0.32, 0], [0.43, 0.18, 0], [0.27, 0.08, 0]], [0.024])),
      metal(accent, blob([0, 0.4, 0], 0.042), place(hoop(0.14, 0.012), { at: [0, 0.338, 0], turnDeg: [90, 0, 0] })),
    ),
  ],
  // Each row holds distance from the axis, height, count and lean. Heights and leans are fitted by
  // hand to the cap's curve, so a new profile needs new ones. The `row * 24` turn keeps spots of
  // neighbouring rows from lining up.
  mushroomHat: ({ hair, main }) => hatOn(
    hair,
    gloss(main, smoothFromTop([[0, 0.34], [0.24, 0.28], [0.42, 0.13], [0.45, 0.03]], { sides: 24 })),
    cloth('#f5e6c8', turnedFromTop([[0.452, 0.032], [0.42, 0], [0.24, 0.02]], { sides: 24 })),
    [[0.12, 0.327, 3, 14], [0.29, 0.25, 6, 34], [0.41, 0.142, 8, 56]].map(
      ([far, y, count, lean], row) => moved(
        { turnDeg: [0, row * 24, 0] },
        ringed(
          count,
          () => cloth(snow, blob([0, y - 0.004, far], [0.058 - row * 0.005, 0.014, 0.055 - row * 0.006], { turnDeg: [lean, 0, 0] })),
        ),
      )
    ),
  ),
  // The cheese is 0.06 high in the middle and falls with the square of the distance to 0 at the
  // crust. Toppings are fitted to that: at 0.29 out the cheese is about 0.03 high and they sit at
  // 0.044, so a steeper rise would bury them.
  pizzaHat: ({ hair, main }) => hatOn(
    hair, cloth('#d9964a', roundCrown(0.2)),
    moved(
      { at: [0, 0.19, 0.02], turnDeg: [30, 0, 8] },
      cloth('#d9964a', place(hoop(0.42, 0.036, { corners: 24 }), { turnDeg: [90, 0, 0] }), turnedFromTop([[0.42, 0], [0.2, -0.06]])),
      printed(
        '#ffd45a', [rect('#d6401f', -180, 168, 360, 12), times(8, k => line('#d98f2a', 1.2, `M${k * 45 - 180} 90V180`))],
        brim({ from: 0.002, reach: 0.41, rise: (_, out) => 0.06 * (1 - out ** 2) }),
      ),
      [[0.12, 3, 0.068], [0.29, 8, 0.044]].map(
        ([far, count, y]) => ringed(
          count,
          () => [
            gloss(
              main, place(cushion(circle(0.056, { corners: 10 }), 0.012), { at: [0, y + 0.002, far], turnDeg: [far * 45 - 90, 0, 0] }),
            ),
            cloth('#2f9a3a', place(puffyLeaf(0.06, 0.018), { at: [far * 0.38, y + 0.004, far * 0.98], turnDeg: [-80, 30, 0] })),
          ],
        )
      ),
      gloss(
        '#ffd45a',
        [-50, 10, 46].map(
          turn => horn([
              [sine(turn) * 0.4, 0.03, cosine(turn) * 0.4], [sine(turn) * 0.455, 0.01, cosine(turn) * 0.455],
              [sine(turn) * 0.46, -0.06, cosine(turn) * 0.44],
            ], [0.03, 0.02, 0.016])
        ),
      ),
    ),
  ),
} satisfies Record<string, Design>;
