// Wings on the back of a kit.
import { place, type Vec3 } from '../../../tools/mesh.ts';
import { blade } from '../../../tools/solids/flat.ts';
import { spike, strand } from '../../../tools/solids/long.ts';
import { lathe } from '../../../tools/solids/plain.ts';
import { blob } from '../../../tools/solids/round.ts';
import { type Cut, chest, cut, many, moved, paired, plate, type Tailor } from './tailor.ts';

/** The left wing is drawn flat, from its root at the origin outward. */
const onBack = (scale: number, cuts: Cut[]) =>
  paired(chest, moved({ at: [0.11, 1.13, -0.16], turnDeg: [0, 22, 0], scale }, cuts));

/**
 * Lays eight long `b` blades in a fan, then six shorter `a` blades over their roots. Both fans
 * swing upward and move outward as `share` grows: at 0.5 a long blade is `blade(0.36, 0.12)`
 * turned -102 degrees. The small negative z staggers the long blades, and the 2.2 depth scale lets
 * the short ones stand out from them. The strand along the leading edge covers the blade roots.
 */
const featherWing = (a: string, b: string): Cut[] => [
  ...many(8, (_, share) =>
    cut(
      place(blade(0.26 + share * 0.2, 0.12), {
        at: [0.04 + share * 0.22, share * 0.25, -0.006 * share],
        turnDeg: [0, 0, -158 + share * 112],
      }),
      b,
    ),
  ),
  ...many(6, (_, share) =>
    cut(
      place(blade(0.17 + share * 0.08, 0.11), {
        at: [0.03 + share * 0.22, 0.02 + share * 0.24, 0],
        turnDeg: [0, 0, -150 + share * 100],
        scale: [1, 1, 2.2],
      }),
      a,
    ),
  ),
  cut(
    strand(
      [
        [-0.02, -0.02, 0.03],
        [0.1, 0.16, 0],
        [0.28, 0.28, 0],
      ],
      t => 0.038 - t * 0.016,
      { steps: 4, sides: 5 },
    ),
    a,
  ),
];

/**
 * Keys match words in the rows' `wear` strings, such as `smallWings:1,1`, so a rename must reach
 * those rows too. `satisfies` checks each entry as a `Tailor` yet keeps the exact key names in the
 * type.
 */
export const wings = {
  wings: (a, b) => onBack(1.15, featherWing(a, b)),
  smallWings: (a, b) => onBack(0.72, featherWing(a, b)),
  batWings: (a, b) => {
    const tips: Vec3[] = [
      [0.68, 0.22, 0],
      [0.56, -0.12, 0],
      [0.3, -0.26, 0],
      [0, 0, 0],
    ];
    // The bones fan out from the joint at 0.26, 0.36 and end on points of the plate's outline, so
    // a changed corner must change in `tips` as well. The root must stay last in `tips`: `k === 3`
    // gives that arm bone an even 0.026, while the others thin from 0.022 to 0.008.
    return onBack(1, [
      cut(
        plate(
          [
            0, 0, 0.26, 0.36, 0.68, 0.22, 0.55, 0.16, 0.51, 0.04, 0.56, -0.12, 0.44, -0.06, 0.34, -0.11, 0.3,
            -0.26, 0.2, -0.14, 0.1, -0.12, 0, -0.16,
          ],
          0.01,
        ),
        b,
      ),
      ...tips.map((tip, k) =>
        cut(
          strand([[0.26, 0.36, 0], tip], t => (k === 3 ? 0.026 : 0.022 - t * 0.014), { steps: 1, sides: 5 }),
          a,
          'gloss',
        ),
      ),
      cut(spike([0.26, 0.35, 0], [0.24, 0.46, 0], 0.028), a, 'gloss'),
    ]);
  },
  // The upper wing (`k` 0) is full size; the lower is turned further down, shrunk to 0.72 and
  // shifted 0.01 in z so the overlapping faces don't coincide. The white dots sit at x -0.09,
  // -0.03, 0.03 and 0.09, the outer two lower to follow the rounded tip.
  butterflyWings: (a, b) =>
    onBack(
      1,
      many(2, k =>
        moved({ turnDeg: [0, 0, k ? -128 : -52], scale: k ? 0.72 : 1, at: [0, 0, k * 0.01] }, [
          cut(blob([0, 0.34, 0], [0.21, 0.35, 0.012], { sides: 14 }), b),
          ...many(3, n =>
            cut(
              place(blade(0.56, 0.165), {
                at: [0, 0.03, 0],
                turnDeg: [0, 0, (n - 1) * 14],
                scale: [1, 1, 1.3],
              }),
              a,
            ),
          ),
          ...many(4, n =>
            cut(
              blob([(n - 1.5) * 0.06, 0.63 - Math.abs(n - 1.5) * 0.025, 0], 0.018, { sides: 4 }),
              '#ffffff',
            ),
          ),
        ]),
      ),
    ),
  // The blob reaches from y -0.01 to 0.45, so its end stays at the root when the lower wing is
  // turned and shrunk. Only one colour is used.
  beeWings: a =>
    onBack(
      1,
      many(2, k =>
        cut(
          place(blob([0, 0.22, 0], [0.1, 0.23, 0.01], { sides: 12 }), {
            turnDeg: [0, 0, k ? -100 : -52],
            scale: k ? 0.72 : 1,
          }),
          a,
          'gloss',
        ),
      ),
    ),
  // The tip panel is thicker than the wing, 0.038 against 0.03, so it shows over the surface. The
  // engine's profile ends in a hollow, rim at -0.18 and centre at -0.16, and the flame starts
  // inside it at -0.17; the two share x and z and must move together.
  jetWings: (a, b, c) =>
    onBack(1, [
      cut(
        plate([-0.1, 0.12, 0.2, 0.14, 0.66, -0.04, 0.68, -0.16, 0.2, -0.08, -0.1, -0.12], 0.03),
        a,
        'metal',
      ),
      cut(plate([0.54, 0.012, 0.66, -0.03, 0.74, 0.08, 0.69, -0.17, 0.55, -0.145], 0.038), b, 'gloss'),
      cut(
        place(
          lathe(
            [
              [0, 0.2],
              [0.06, 0.15],
              [0.075, 0],
              [0.05, -0.18],
              [0, -0.16],
            ],
            10,
          ),
          { at: [0.2, 0, -0.04] },
        ),
        c,
        'metal',
      ),
      cut(spike([0.2, -0.17, -0.04], [0.2, -0.42, -0.04], 0.048, { sides: 7 }), '#ff9a1f', 'glow'),
    ]),
  // One bolt outline, starting at the root, is repeated at -36, -74 and -112 degrees with scales
  // 1, 0.84 and 0.68, coloured `a`, `b`, `a`.
  boltWings: (a, b) =>
    onBack(
      1,
      many(3, k =>
        cut(
          place(
            plate(
              [
                0, 0, 0.06, 0.3, 0.01, 0.29, 0.07, 0.52, 0.02, 0.51, 0.03, 0.8, -0.09, 0.42, -0.03, 0.43,
                -0.09, 0.2, -0.03, 0.21,
              ],
              0.02,
            ),
            { turnDeg: [0, 0, -36 - k * 38], scale: 1 - k * 0.16 },
          ),
          k % 2 ? b : a,
          'glow',
        ),
      ),
    ),
} satisfies Record<string, Tailor>;
