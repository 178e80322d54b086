// The two kits that are a whole character, a bear and a rock giant. They hide the figure inside.
import { boots } from '../../figure/body/boot.ts';
import { arm, leg, shorts, torso, wrap } from '../../figure/body/forms.ts';
import { hands } from '../../figure/body/hand.ts';
import { armShares, headShares, legShares, torsoShares } from '../../figure/body/weights.ts';
import { place, type Vec3 } from '../../tools/mesh.ts';
import { sheet, spaced } from '../../tools/sheet.ts';
import { spike, strand } from '../../tools/solids/long.ts';
import { lathe } from '../../tools/solids/plain.ts';
import { blob } from '../../tools/solids/round.ts';
import { bothLimbs } from '../gear/limb.ts';
import { type Cut, cut, hips, hung, many, paired } from './pieces/tailor.ts';

/**
 * For pieces that must move with the head. They are placed in the figure's own coordinates, where
 * both heads here have their middle at height 1.6, not round the origin.
 */
const head = (cuts: Cut[]) => hung(headShares, cuts);
/**
 * For eyes, ears, horns and brows. Callers write a piece at positive x only, and the pair is made
 * from it.
 */
const onHeadPaired = (cuts: Cut[]) => paired(headShares, cuts);

/** Trunk, arms and legs in one colour; `stout` is how many metres thicker than a player's they are. */
const stoutBody = (colour: string, stout: number): Cut[] => [
  cut(
    wrap(torso.boy, {
      stations: [
        [1.4, 0],
        [1.3, stout + 0.02],
        [1.2, stout],
        [1.05, stout],
        [0.88, stout],
        [0.74, stout - 0.005],
        [0.64, -0.03],
        [0.6, -0.15],
      ],
      sides: 12,
    }),
    colour,
  ),
  cut(
    bothLimbs(
      wrap(arm, {
        stations: [
          [0.12, 0],
          [0.22, stout + 0.012],
          [0.34, stout],
          [0.445, stout * 0.8],
          [0.56, stout * 0.7],
          [0.69, 0.012],
          [0.7, -0.03],
        ],
        sides: 8,
      }),
      armShares,
    ),
    colour,
  ),
  cut(
    bothLimbs(
      wrap(leg, {
        stations: [
          [0.76, 0],
          [0.6, stout + 0.012],
          [0.46, stout],
          [0.39, stout],
          [0.26, stout * 0.6],
          [0.12, 0.018],
          [0.1, -0.03],
        ],
        sides: 8,
      }),
      point => (point[1] > 0.5 ? shorts.shares(point) : legShares(point)),
    ),
    colour,
  ),
];

/** An oval patch that lies on the bear's trunk. */
const belly = sheet({
  us: spaced(Math.PI * 2, 0, 16),
  vs: [0, 0.5, 0.9, 1],
  // Angle 0 is the top of the oval, which spans 36 degrees to each side and heights from 0.76 to
  // 1.16. The bear's fur is 0.066 thick here, so the patch stands proud of it at 0.082 in the
  // middle and about 0.075 at `out` 0.9, then dives to 0.05 at the rim. That hides the edge in the
  // fur and leaves no gap. If the bear's stoutness changes, these lifts must change with it.
  at: (angle, out) =>
    torso.boy.at(
      Math.sin(angle) * out * 36,
      0.96 + Math.cos(angle) * out * 0.2,
      out > 0.95 ? 0.05 : 0.082 - out * 0.008,
    ),
  // The patch has one plain colour, so a single point of the print serves for the whole of it.
  uv: () => [0, 0],
});

/**
 * The trunk, arms and legs come first, and the rest is sized to stick out of them or of the head.
 * On the face the order of depth matters: the muzzle reaches z 0.35, the nose 0.365, and the mouth
 * follows the muzzle's front. Likewise the glint reaches 0.277 against the eye's 0.269, or it
 * would vanish inside. The claws hang on the toe bone of their own side, picked by the sign of x,
 * so they bend with the toes.
 */
const bear = (fur: string, pale: string, dark: string): Cut[] => [
  ...stoutBody(fur, 0.066),
  cut(hands({ puff: 0.016, mitten: true }, false), fur),
  cut(boots({ studs: false, laces: false, puff: 0.018 }, false), fur),
  ...hung(torsoShares, [cut(belly, pale)]),
  ...hung(hips, [cut(blob([0, 0.74, -0.22], 0.07, { sides: 6 }), fur)]),
  ...paired(
    ([x]) => ({ [`Bip01_${x > 0 ? 'L' : 'R'}_Toe0`]: 1 }),
    many(3, k =>
      cut(
        spike([0.08 + k * 0.04, 0.04, 0.18], [0.075 + k * 0.045, 0.015, 0.27], 0.02, { sides: 4 }),
        pale,
        'gloss',
      ),
    ),
  ),
  ...head([
    cut(blob([0, 1.6, 0], [0.32, 0.3, 0.285], { sides: 16 }), fur),
    cut(blob([0, 1.53, 0.23], [0.135, 0.1, 0.12], { sides: 10 }), pale),
    cut(blob([0, 1.575, 0.335], [0.052, 0.036, 0.03], { sides: 7 }), dark, 'gloss'),
    cut(
      strand(
        [
          [-0.07, 1.51, 0.328],
          [-0.035, 1.49, 0.336],
          [0, 1.515, 0.35],
          [0.035, 1.49, 0.336],
          [0.07, 1.51, 0.328],
        ],
        0.007,
        { steps: 6, sides: 3 },
      ),
      dark,
    ),
  ]),
  ...onHeadPaired([
    cut(blob([0.22, 1.85, -0.02], [0.095, 0.095, 0.05], { sides: 8 }), fur),
    cut(blob([0.215, 1.85, 0.015], [0.055, 0.055, 0.025], { sides: 6 }), pale),
    cut(blob([0.115, 1.665, 0.245], [0.036, 0.044, 0.024], { sides: 8 }), dark, 'gloss'),
    cut(blob([0.105, 1.682, 0.266], 0.011, { sides: 4 }), '#ffffff'),
  ]),
];

/**
 * The profile runs from 1 above the middle to 1 below and is widest low down, at -0.56. `size`
 * therefore counts from the middle outward, not from end to end: the titan's top rock, at height
 * 1.76 with 0.14, spans 1.62 to 1.90. The horns of light on the head start at 1.84, inside it, so
 * their feet are hidden.
 */
const rock = (at: Vec3, size: Vec3, turnDeg: Vec3 = [0, 0, 0]) =>
  place(
    lathe(
      [
        [0, 1],
        [0.92, 0.62],
        [1, -0.56],
        [0, -1],
      ],
      5,
      10,
    ),
    { at, scale: size, turnDeg },
  );

/** Rocks on a glowing body. Its fists and boots are items of their own. */
const titan = (stone: string, magma: string, bright: string): Cut[] => [
  ...stoutBody(magma, 0.012).map(({ mesh }) => cut(mesh, magma, 'glow')),
  ...hung(torsoShares, [
    ...many(21, k => {
      // Three rows of seven, 51.4 degrees apart, which is a seventh of a turn. The first and last
      // rows are shifted by half a gap and the middle one is not, so joints do not line up: k 1
      // gives row 0 at 77.1 degrees, k 8 gives row 1 at 51.4.
      const [row, turn] = [Math.floor(k / 7), (k % 7) * 51.4 + 25.7 * (Math.floor(k / 7) === 1 ? 0 : 1)];
      // Rows are 0.19 apart and a rock reaches 0.125 up and down, so they overlap in height. The
      // middles sit just under the trunk's skin, and the depth of 0.07 carries the stone out past
      // the glowing body, which is only 0.012 thick and shows in the gaps. The tilt goes through
      // -14, 0 and 14 degrees, so that neighbours differ.
      return cut(
        rock(
          torso.boy.at(turn, 0.76 + row * 0.19, -0.005),
          [0.105, 0.125, 0.07],
          [0, turn, (k % 3) * 14 - 14],
        ),
        stone,
      );
    }),
    cut(blob([0, 1.13, 0.17], 0.06, { sides: 8 }), bright, 'glow'),
  ]),
  ...paired(
    ([x]) => armShares([Math.sign(x) * 0.25, 0, 0]),
    [
      cut(rock([0.26, 1.27, 0], [0.15, 0.14, 0.15], [0, 20, 40]), stone),
      cut(spike([0.22, 1.34, 0], [0.08, 1.56, -0.02], 0.06, { sides: 4 }), stone),
    ],
  ),
  ...paired(armShares, [cut(rock([0.56, 1.225, 0], [0.095, 0.11, 0.095], [0, 0, 90]), stone)]),
  cut(bothLimbs(rock([0.125, 0.54, 0], [0.125, 0.13, 0.135]), legShares), stone),
  cut(bothLimbs(rock([0.12, 0.29, 0], [0.105, 0.1, 0.115], [0, 36, 0]), legShares), stone),
  ...head([
    cut(blob([0, 1.6, 0], [0.22, 0.24, 0.21], { sides: 8 }), magma, 'glow'),
    cut(rock([0, 1.76, -0.02], [0.27, 0.14, 0.26], [0, 36, 0]), stone),
    cut(rock([0, 1.425, 0.03], [0.24, 0.085, 0.24]), stone),
    cut(rock([0, 1.59, -0.1], [0.27, 0.17, 0.2], [0, 36, 0]), stone),
    cut(rock([0, 1.59, 0.2], [0.05, 0.08, 0.06]), stone),
    ...many(5, (k, share) =>
      cut(
        spike(
          [(share - 0.5) * 0.24, 1.84, -0.02],
          [(share - 0.5) * 0.34, 2.1 - Math.abs(share - 0.5) * 0.26, -0.08],
          0.06,
        ),
        k % 2 ? bright : magma,
        'glow',
      ),
    ),
  ]),
  ...onHeadPaired([
    cut(rock([0.11, 1.675, 0.21], [0.115, 0.036, 0.07], [0, 14, 18]), stone),
    cut(rock([0.15, 1.545, 0.14], [0.1, 0.045, 0.09]), stone),
    cut(blob([0.1, 1.618, 0.19], [0.05, 0.028, 0.03], { sides: 6 }), '#fff6c8', 'glow'),
    cut(
      strand(
        [
          [0.2, 1.76, 0],
          [0.36, 1.82, 0],
          [0.38, 2, 0.03],
        ],
        t => 0.07 * (1 - t),
        { steps: 3, sides: 5 },
      ),
      stone,
    ),
  ]),
];

/**
 * Both take three colours by position, but the order means different things: the first colours the
 * bear's whole body, while for the titan it colours the rocks and the second the body beneath.
 */
export const characters = { bear, titan };
