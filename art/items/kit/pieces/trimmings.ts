// Collars, armour and the small things on a kit.
import { type Form, leg } from '../../../figure/body/forms.ts';
import { armShares, legShares, torsoShares } from '../../../figure/body/weights.ts';
import { place } from '../../../tools/mesh.ts';
import { sheet, spaced } from '../../../tools/sheet.ts';
import { blade } from '../../../tools/solids/flat.ts';
import { spike, strand } from '../../../tools/solids/long.ts';
import { box, lathe } from '../../../tools/solids/plain.ts';
import { blob, levelHoop } from '../../../tools/solids/round.ts';
import { type Cut, chest, cut, hips, hung, many, moved, paired, plate, type Tailor } from './tailor.ts';

/**
 * A piece is modelled looking along z, and the same angle that finds its place on the outline
 * turns it outwards. `chest` gives every vertex to one bone, so the ring stays stiff when the
 * trunk bends.
 */
const roundNeck = (trunk: Form, count: number, y: number, make: (k: number) => Cut[]) =>
  hung(
    chest,
    many(count, k =>
      moved({ at: trunk.at((k * 360) / count, y), turnDeg: [0, (k * 360) / count, 0] }, make(k)),
    ),
  );

/**
 * A thicker ring also gets a larger radius: 0.028 gives 0.114 and 0.044 gives 0.122. The tilt of 9
 * degrees lowers it in front. The mesh has no weights yet, so callers hang it from `chest`.
 */
const neckRing = (thick: number) =>
  place(levelHoop(0.1 + thick * 0.5, thick, { sides: 14 }), { at: [0, 1.312, -0.004], turnDeg: [9, 0, 0] });

const dome = (radius: number, high: number) =>
  lathe(
    [
      [0, high],
      [radius * 0.55, high * 0.84],
      [radius * 0.9, high * 0.42],
      [radius, 0],
      [0, 0.01],
    ],
    10,
    60,
  );
/** Sits on the upper arm, and goes down with it. */
const onShoulders = (cuts: Cut[]) =>
  paired(
    ([x]) => armShares([Math.sign(x) * 0.215, 0, 0]),
    moved({ at: [0.205, 1.27, -0.008], turnDeg: [0, 0, 16] }, cuts),
  );
/**
 * For use inside `onShoulders`, which mirrors it and asks `armShares` for one fixed point a side,
 * picked by the sign of x. That keeps the plate stiff, but a piece that reached over the middle
 * would be pulled by both arms.
 */
const pauldron = (a: string, b: string) => [
  cut(dome(0.13, 0.085), a, 'metal'),
  cut(levelHoop(0.128, 0.012, { sides: 10, round: 4 }), b, 'metal'),
];

/**
 * Turn 0 is the middle of the front. `torsoShares` goes by where a vertex is, so the cuts have to
 * be moved before they are hung.
 */
const onChest = (trunk: Form, y: number, cuts: Cut[]) =>
  hung(torsoShares, moved({ at: trunk.at(0, y) }, cuts));

/** It hangs from the left hip. `lean` says how far its point goes back, in degrees. */
const swordLeaning =
  (lean: number): Tailor =>
  (a, b) =>
    hung(
      hips,
      moved({ at: [0.245, 0.8, 0.07], turnDeg: [lean, 0, 8] }, [
        cut(place(box(0.022, 0.5, 0.05, 0.008), { at: [0, -0.25, 0] }), a, 'gloss'),
        cut(blob([0, 0, 0], [0.035, 0.014, 0.065], { sides: 8 }), b, 'metal'),
        cut(
          strand(
            [
              [0, 0, 0],
              [0, 0.12, 0],
            ],
            0.015,
            { steps: 1 },
          ),
          a,
        ),
        cut(blob([0, 0.13, 0], 0.024, { sides: 6 }), b, 'metal'),
      ]),
    );

/**
 * Pieces that use `trunk` follow the outline of the kit's cut. Others, such as `tanks` and
 * `shell`, have fixed places, whichever trunk the kit has.
 */
export const trimmings = {
  furCollar: (a, _, __, trunk) =>
    roundNeck(trunk, 11, 1.29, () => [cut(blob([0, 0, 0.012], [0.06, 0.05, 0.058], { sides: 6 }), a)]),
  // A blade stands upright until it is turned; 100 and 112 degrees lay it outwards, 10 and 22
  // below level. The even count keeps the colours alternating where the ring closes: 13 is `b` and
  // 0 is `a`.
  ruff: (a, b, _, trunk) =>
    roundNeck(trunk, 14, 1.335, k => [
      cut(place(blade(0.17, 0.11), { turnDeg: [k % 2 ? 100 : 112, 0, 0] }), k % 2 ? b : a),
    ]),
  // Numbers 4 to 10 of the 14 stand between 103 and 257 degrees, round the back, and rise by 0.17;
  // those in front hang by 0.07. They start 10 mm inside the outline, so that no gap shows.
  icicles: (a, b, _, trunk) =>
    roundNeck(trunk, 14, 1.29, k => [
      cut(
        spike([0, 0, -0.01], [0, k > 3 && k < 11 ? 0.17 : -0.07, k % 2 ? 0.14 : 0.22], 0.036, { sides: 4 }),
        k % 2 ? b : a,
        'gloss',
      ),
    ]),
  // The call means the function above, not this entry of the same name.
  neckRing: a => hung(chest, [cut(neckRing(0.028), a, 'metal')]),
  highCollar: (a, b) =>
    hung(
      chest,
      many(2, k =>
        cut(
          sheet({
            us: spaced(75, 285, 10),
            vs: [1, 0.5, 0],
            at: (turn, up) => {
              // The distance grows from 0.11 at the neck to 0.36 at the rim. With a power below 1
              // here and a square in the height, the collar first spreads and then rises. The
              // second sheet, the lining, lies 8 mm further in and 4 mm higher, so that the two
              // don't coincide.
              const far = 0.11 + up ** 0.7 * 0.25 - k * 0.008;
              // Dividing by 57.3 turns degrees into radians. Dividing by 6.68 makes the 210
              // degrees from 75 to 285 into 31.4, five whole waves, so that the rim has a crest at
              // both of its front ends. `up * up` lets the waves die away towards the neck.
              return [
                Math.sin(turn / 57.3) * far,
                1.3 + up * up * (0.2 + 0.03 * Math.cos((turn - 75) / 6.68)) + k * 0.004,
                Math.cos(turn / 57.3) * far * 0.9 - 0.02,
              ];
            },
            uv: (turn, up) => [turn / 360, up],
          }),
          k ? b : a,
        ),
      ),
    ),
  // The ring goes stiffly with the chest, while the hanging end bends with the trunk. Its blocks
  // are 0.066 high and 0.058 apart, so that they overlap; a wider spacing needs taller blocks.
  scarf: (a, b, _, trunk) => [
    ...hung(chest, [cut(neckRing(0.044), a)]),
    ...hung(
      torsoShares,
      many(5, k =>
        cut(
          place(box(0.09, 0.066, 0.04), {
            at: trunk.at(24 + k, 1.25 - k * 0.058, 0.004),
            turnDeg: [-20 + k * 3, 22, 0],
          }),
          k % 2 ? b : a,
        ),
      ),
    ),
  ],
  // The turn of -20 degrees brings the lower point about 55 mm forward, off the chest.
  kerchief: (a, _, __, trunk) => [
    ...hung(chest, [cut(neckRing(0.024), a)]),
    ...onChest(trunk, 1.3, [
      cut(place(plate([-0.1, 0, 0.1, 0, 0, -0.16], 0.03), { at: [0, 0, 0.012], turnDeg: [-20, 0, 0] }), a),
    ]),
  ],
  bowTie: (a, _, __, trunk) =>
    onChest(trunk, 1.295, [
      cut(blob([0, 0, 0.018], 0.022, { sides: 6 }), a),
      ...many(2, k => cut(spike([k ? 0.085 : -0.085, 0, 0.014], [0, 0, 0.022], 0.04, { sides: 6 }), a)),
    ]),
  bell: (a, b, _, trunk) => [
    ...hung(chest, [cut(neckRing(0.02), b)]),
    ...onChest(trunk, 1.26, [
      cut(
        place(
          lathe(
            [
              [0, 0.03],
              [0.024, 0.02],
              [0.032, -0.03],
              [0.046, -0.05],
              [0, -0.045],
            ],
            8,
          ),
          { at: [0, 0, 0.035] },
        ),
        a,
        'metal',
      ),
    ]),
  ],
  hood: a =>
    hung(chest, [
      cut(neckRing(0.036), a),
      cut(blob([0, 1.3, -0.16], [0.15, 0.075, 0.085], { sides: 10 }), a),
    ]),
  pompoms: (a, b, _, trunk) =>
    many(3, k =>
      onChest(trunk, 1.14 - k * 0.15, [cut(blob([0, 0, 0.004], 0.044, { sides: 8 }), k % 2 ? b : a)]),
    ),
  /** Buttons for a `paunch`. */
  coals: (a, _, __, trunk) =>
    many(3, k =>
      onChest(trunk, 1.08 - k * 0.11, [
        cut(blob([0, 0, 0.082 + Math.min(k, 1) * 0.026], 0.028, { sides: 6 }), a, 'gloss'),
      ]),
    ),
  // The turn of 80 degrees points the lathe's axis forward and a little up, and takes the hoop
  // with it. The profile doesn't return to the axis at its back end, at -0.03, so that end is open
  // and has to stay turned to the chest.
  gem: (a, b, _, trunk) =>
    onChest(
      trunk,
      1.12,
      moved({ turnDeg: [80, 0, 0] }, [
        cut(
          lathe(
            [
              [0, 0.036],
              [0.03, 0.036],
              [0.052, 0.008],
              [0.05, -0.03],
            ],
            6,
            10,
          ),
          a,
          'glow',
        ),
        cut(levelHoop(0.058, 0.014, { sides: 10, round: 4 }), b, 'metal'),
      ]),
    ),
  pauldrons: (a, b) => onShoulders(pauldron(a, b)),
  spikedPauldrons: (a, b) =>
    onShoulders([
      ...pauldron(a, b),
      ...many(3, k =>
        cut(
          spike([0.015, 0.05, (k - 1) * 0.05], [0.02, k === 1 ? 0.2 : 0.15, (k - 1) * 0.12], 0.028),
          b,
          'metal',
        ),
      ),
    ]),
  shoulderPlates: (a, b) =>
    onShoulders(
      many(3, k =>
        moved({ at: [k * 0.06 - 0.02, 0.075 - k * 0.006, 0], turnDeg: [0, 0, 10] }, [
          cut(box(0.08, 0.014, 0.21), a, 'gloss'),
          cut(place(box(0.014, 0.02, 0.215), { at: [0.04, 0, 0] }), b, 'metal'),
        ]),
      ),
    ),
  epaulettes: a =>
    onShoulders([
      cut(blob([-0.02, 0.045, 0], [0.075, 0.028, 0.075], { sides: 8 }), a, 'metal'),
      ...many(6, (_, share) =>
        cut(
          spike([0.01, 0.05, (share - 0.5) * 0.13], [0.12, 0.048, (share - 0.5) * 0.15], 0.016, { sides: 4 }),
          a,
          'metal',
        ),
      ),
    ]),
  // `share` sets both turn and length: the blades fan from -55 to 55 degrees, 0.2 long in the
  // middle and 0.15 at the ends. The turn of -92 lays them out along the arm.
  shoulderTufts: (a, b) =>
    onShoulders(
      many(5, (k, share) =>
        cut(
          place(blade(0.2 - Math.abs(share - 0.5) * 0.1, 0.09), {
            at: [-0.06, 0.04, 0],
            turnDeg: [(share - 0.5) * 110, 0, -92],
          }),
          k % 2 ? b : a,
        ),
      ),
    ),
  kneePads: a =>
    paired(legShares, [cut(blob(leg.at(0, 0.395, 0.024), [0.062, 0.066, 0.04], { sides: 8 }), a, 'metal')]),
  sword: swordLeaning(52),
  /** It stays in front of a cape. */
  steepSword: swordLeaning(28),
  // Negative turns are on the right, across from the sword: -34, -54 and -74 degrees. The flasks
  // are moved but not turned outwards, as their shape is round about the upright axis.
  flasks: (a, b, _, trunk) =>
    hung(
      torsoShares,
      many(3, k =>
        moved({ at: trunk.at(-34 - k * 20, 0.77, 0.04) }, [
          cut(
            lathe(
              [
                [0, 0.06],
                [0.012, 0.06],
                [0.012, 0.02],
                [0.036, -0.03],
                [0.028, -0.05],
                [0, -0.05],
              ],
              7,
            ),
            k % 2 ? b : a,
            'glow',
          ),
        ]),
      ),
    ),
  // The scale thins the tank in x and z, hoops and pipe included, and leaves its height. The hoops
  // repeat the wall's radius of 0.068, so the two have to change together.
  tanks: (a, b) =>
    paired(
      chest,
      moved({ at: [0.208, 1.08, -0.17], scale: [0.82, 1, 0.82] }, [
        cut(
          lathe(
            [
              [0, 0.2],
              [0.045, 0.185],
              [0.068, 0.14],
              [0.068, -0.15],
              [0.04, -0.19],
              [0, -0.19],
            ],
            10,
            60,
          ),
          a,
          'gloss',
        ),
        ...many(2, k =>
          cut(
            place(levelHoop(0.068, 0.012, { sides: 10, round: 4 }), { at: [0, 0.1 - k * 0.2, 0] }),
            b,
            'metal',
          ),
        ),
        cut(
          strand(
            [
              [0, 0.19, 0],
              [0, 0.25, 0.03],
              [-0.05, 0.22, 0.12],
            ],
            0.016,
            { steps: 4, sides: 5 },
          ),
          b,
          'metal',
        ),
      ]),
    ),
  /** A drum across the back, with a short chimney at each end. */
  boiler: (a, b) => [
    ...hung(chest, [
      cut(
        place(
          lathe(
            [
              [0, 0.34],
              [0.1, 0.32],
              [0.145, 0.25],
              [0.145, -0.25],
              [0.1, -0.32],
              [0, -0.34],
            ],
            14,
            50,
          ),
          { at: [0, 1.17, -0.3], turnDeg: [0, 0, 90] },
        ),
        a,
        'metal',
      ),
    ]),
    ...paired(
      chest,
      moved({ at: [0.32, 1.17, -0.3] }, [
        cut(
          place(levelHoop(0.145, 0.02, { sides: 14, round: 5 }), { at: [-0.14, 0, 0], turnDeg: [0, 0, 90] }),
          b,
          'metal',
        ),
        cut(
          lathe(
            [
              [0.045, 0.26],
              [0.05, 0.33],
              [0.088, 0.33],
              [0.088, 0.27],
              [0.062, 0.26],
              [0.062, -0.06],
              [0, -0.09],
            ],
            12,
            50,
          ),
          b,
          'metal',
        ),
        ...[
          [0.01, 0.385, 0, 0.07],
          [0.09, 0.43, 0, 0.095],
          [0.02, 0.475, -0.02, 0.075],
          [0.175, 0.455, 0, 0.062],
        ].map(([x, y, z, size]) => cut(blob([x, y, z], size, { sides: 9 }), '#f4f4f8')),
      ]),
    ),
  ],
  // There is only one, on the right, so it goes through `hung` and not `paired`. The profile
  // starts at the rim, away from the axis, which leaves the top open. The blades start at 0.15,
  // below the rim at 0.2, so that their lower ends are hidden.
  quiver: (a, b) =>
    hung(
      chest,
      moved({ at: [-0.205, 1.12, -0.17], turnDeg: [0, 0, 4] }, [
        cut(
          lathe(
            [
              [0.055, 0.2],
              [0.04, -0.2],
              [0, -0.2],
            ],
            8,
          ),
          a,
        ),
        ...many(3, k =>
          cut(place(blade(0.2, 0.05), { at: [(k - 1) * 0.02, 0.15, 0], turnDeg: [0, 0, (1 - k) * 12] }), b),
        ),
      ]),
    ),
  windUpKey: a =>
    hung(torsoShares, [
      cut(
        strand(
          [
            [0, 0.79, -0.14],
            [0, 0.79, -0.33],
          ],
          0.018,
          { steps: 1 },
        ),
        a,
        'metal',
      ),
      ...many(2, k =>
        cut(
          place(levelHoop(0.06, 0.018, { sides: 10, round: 5 }), { at: [k ? 0.07 : -0.07, 0.79, -0.35] }),
          a,
          'metal',
        ),
      ),
    ]),
  // Built as a dome on level ground, then turned by -90 degrees so that its top points backwards.
  // Plate 0 goes on the top and the other six round it. 1.047 is 60 degrees in radians, so a
  // plate's place and its turn agree: `k` 2 stands at 2.094 and is turned by 120 degrees. Another
  // number of plates needs both changed.
  shell: (a, b) =>
    hung(
      torsoShares,
      moved({ at: [0, 0.98, -0.13], turnDeg: [-90, 0, 0], scale: [1, 1, 1.15] }, [
        cut(dome(0.27, 0.19), a, 'gloss'),
        cut(levelHoop(0.27, 0.03, { sides: 14, round: 5 }), b),
        ...many(7, k =>
          cut(
            place(
              lathe(
                [
                  [0, 0.03],
                  [0.055, 0.024],
                  [0.075, -0.02],
                ],
                6,
                20,
              ),
              k
                ? {
                    at: [Math.sin(k * 1.047) * 0.16, 0.14, Math.cos(k * 1.047) * 0.16],
                    turnDeg: [34, k * 60, 0],
                  }
                : { at: [0, 0.185, 0] },
            ),
            b,
            'gloss',
          ),
        ),
      ]),
    ),
} satisfies Record<string, Tailor>;
