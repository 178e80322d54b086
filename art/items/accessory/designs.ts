// What is worn on ears and face, made round the head's middle.
import { earLobe, landmarks } from '../../figure/body/head.ts';
import { headMiddle } from '../../figure/skeleton.ts';
import { add, origin, place, subtract, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { spaced } from '../../tools/sheet.ts';
import { cushion, puffyDisc, puffyLeaf, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, loop, plume, rod } from '../../tools/solids/long.ts';
import { circle } from '../../tools/solids/outlines.ts';
import { blob } from '../../tools/solids/round.ts';
import { charms } from '../gear/charms.ts';
import { shifted, sized, spun } from '../gear/limb.ts';
import { at, on } from '../head/surfaces.ts';
import { gem } from '../head/trinkets.ts';
import type { Generator } from '../recipe.ts';
import type { Sitting } from '../studio/sittings.ts';
import { cloth, gloss, gold, headParts, metal, paired, snow, soot, steel, type Wear } from '../wear.ts';

/**
 * Two frames of reference meet here: the wear is measured from the middle of the head, but the
 * close-up's point from the figure's own origin. That is why the sittings add earLobe or
 * headMiddle while the wear uses lobe.
 */
type Made = { wear: Wear; sitting?: Partial<Sitting> };

const lobe = subtract(earLobe, headMiddle);
const red = '#e5232d';

/**
 * The wear is drawn for one ear with the lobe as its origin. It is turned 42 degrees before it is
 * shifted, so it turns about the lobe; the other way round it would swing about the middle of the
 * head. The close-up aims 0.062 below the lobe, since most of these pieces hang down.
 */
const onEars = (...wear: Wear[]): Made => ({
  wear: paired(shifted(add(lobe, [0.008, 0, 0.008]), spun([0, 42, 0], wear))),
  sitting: { yaw: 52, tilt: 0, closeUp: { at: add(earLobe, [0, -0.062, 0.008]), across: 0.19 } },
});
/**
 * Placed just as onEars does it, but the sitting is replaced as a whole, not merged, so the tilt
 * of 0 is not carried over. The close-up aims slightly above the lobe.
 */
const highOnEars = (...wear: Wear[]): Made => ({
  ...onEars(wear),
  sitting: { yaw: 52, closeUp: { at: add(earLobe, [0, 0.01, 0.01]), across: 0.21 } },
});
/**
 * The bead sits on the lobe and the rod runs down from it by the drop. The wear's origin is then
 * the lower end of that rod, 0.006 further forward: with a drop of 0.08, a charm drawn round its
 * own origin hangs 0.08 below the lobe.
 */
const hanging = (setting: string, drop: number, ...wear: Wear[]) =>
  onEars(
    metal(setting, blob(origin, 0.013), rod(origin, [0, -drop, 0], 0.004)),
    shifted([0, -drop, 0.006], wear),
  );
/**
 * The up angle and the width only aim the close-up. Nothing is moved here, so each design has to
 * set its own pieces on the face with on or at, and a piece that moves needs its angle changed in
 * both places.
 */
const onFace = (up: number, across: number, ...wear: Wear[]): Made => ({
  wear,
  sitting: { yaw: 20, closeUp: { at: add(headMiddle, at(0, up, -0.05)), across } },
});
/**
 * Shared by the designs that reach above the ear, hence the aim 0.08 over the lobe and the wider
 * view.
 */
const sideOfHead: Partial<Sitting> = { yaw: 60, closeUp: { at: add(earLobe, [0, 0.08, 0]), across: 0.38 } };

/**
 * Each entry is a function, so the solids of a design are built only when that design is asked
 * for. The check at the end uses satisfies, which keeps the exact keys, and Design is made from
 * them; a misspelt name in the table of rows therefore fails to compile.
 */
const designs = {
  // The strap goes once round the head on a slant: its height is 4 degrees at turn 0 and 180,
  // sinks to -18 at turn 90 and climbs to 26 at turn 270. The added 21 degrees swings that slant
  // round the head, so changing it alters where the strap passes the patch.
  eyepatch: () =>
    onFace(
      0,
      0.56,
      on(
        [...landmarks.eye, 0.012],
        gloss(soot, cushion(circle(0.074, { high: 0.07 }), 0.016)),
        shifted([0, 0, 0.012], sized(0.7, charms.skull(snow, soot))),
      ),
      cloth(
        soot,
        horn(
          spaced(0, 360, 24).map(turn => at(turn + 21, 4 - Math.sin((turn * Math.PI) / 180) * 22, 0.006)),
          [0.009],
          { steps: 1, sides: 4 },
        ),
      ),
    ),
  // The small ball lies 0.026 below the middle of the hoop, which is the hoop's own radius, so it
  // sits on the metal at the lowest point. Change the two numbers together.
  noseRing: () =>
    onFace(
      -24,
      0.3,
      on([0, -28, 0.022], metal(gold, hoop(0.026, 0.0065, { corners: 14 }), blob([0, -0.026, 0], 0.011))),
    ),
  redNose: () => onFace(-18, 0.38, on([...landmarks.nose, 0.03], gloss(red, blob(origin, 0.0601)))),
  earbuds: () =>
    highOnEars(
      gloss('#22305c', blob([0, 0.04, 0.012], [0.034, 0.034, 0.022])),
      shifted(
        [0, 0.04, 0.03],
        gloss('#ff7a1a', hoop(0.021, 0.006)),
        gloss('#2fe0ff', puffyDisc(0.011, { z: 0.004 })),
      ),
      gloss(
        '#ff7a1a',
        horn(
          [
            [0, 0.06, 0.02],
            [0.012, 0.11, 0.022],
            [0.045, 0.09, 0.012],
            [0.046, 0.01, 0.006],
          ],
          [0.008],
        ),
      ),
    ),
  // Four rods meet end to end along z, at -0.1, 0.09 and 0.125, so moving one joint means changing
  // two rods. The wood narrows from 0.014 to 0.005, which is where the lead begins. It is not
  // paired, so only one ear carries a pencil.
  pencil: () => ({
    wear: shifted(
      add(lobe, [0.006, 0.118, 0]),
      spun(
        [18, -8, 0],
        gloss('#ffc21f', rod([0, 0, -0.1], [0, 0, 0.09], 0.014)),
        cloth('#f0d6ac', rod([0, 0, 0.09], [0, 0, 0.125], 0.014, { tip: 0.005 })),
        cloth(soot, rod([0, 0, 0.125], [0, 0, 0.142], 0.005, { tip: 0 })),
        cloth('#ff8fa5', rod([0, 0, -0.13], [0, 0, -0.1], 0.0145)),
      ),
    ),
    sitting: sideOfHead,
  }),
  // Green, since skin comes in many tones.
  pointedEars: () => ({
    wear: paired(
      shifted(
        add(lobe, [-0.006, 0.03, 0.004]),
        spun(
          [0, 32, 0],
          spun(
            [0, 0, -42],
            cloth(
              '#8fd16a',
              plume(
                [
                  [0, -0.04, 0],
                  [0, 0.06, 0],
                  [-0.014, 0.2, 0],
                ],
                0.062,
                { flat: 0.5 },
              ),
            ),
            shifted([0, 0, 0.024], cloth('#5fa545', puffyLeaf(0.14, 0.028))),
          ),
        ),
      ),
    ),
  }),
  // The stick ends about 0.034 from the middle of the sweet, within its radius of 0.05, so the two
  // join. The spiral moves out by 0.0026 a step and reaches 0.0494 at the last of its 20 points,
  // just inside the rim, while its depth falls from 0.014 to 0.0026 to follow the rounded face.
  lollipop: () =>
    onFace(
      -34,
      0.52,
      on(
        [8, landmarks.mouth[1], 0],
        cloth(snow, rod(origin, [0.07, -0.016, 0.07], 0.006)),
        shifted(
          [0.1, -0.022, 0.085],
          spun(
            [-30, 0, 0],
            gloss('#fff4e0', puffyDisc(0.05, { corners: 14 })),
            gloss(
              '#ff3d8f',
              horn(
                several(
                  20,
                  (k): Vec3 => [
                    Math.sin(k * 0.8) * k * 0.0026,
                    Math.cos(k * 0.8) * k * 0.0026,
                    0.014 - k * 0.0006,
                  ],
                ),
                [0.007],
                { steps: 1, sides: 4 },
              ),
            ),
          ),
        ),
      ),
    ),
  // Two strands run round the same ring half a twist apart: where one lies outside, the other lies
  // inside.
  ropeHoops: () =>
    onEars(
      [0, Math.PI].map(start =>
        metal(
          gold,
          horn(
            spaced(0, Math.PI * 2, 36).map((angle): Vec3 => {
              // Six twists go into one round. At angle 0 the first strand is 0.058 from the middle
              // and the second 0.046; that gap of 0.012 is just under two strand radii of 0.0062,
              // so they touch. The 6 must stay a whole number, or a strand would not meet its own
              // beginning.
              const far = 0.052 + Math.cos(angle * 6 + start) * 0.006;
              // Lowering the ring by 0.05 brings its top to about the height of the lobe, so that
              // it seems to pass through the ear.
              return [
                Math.sin(angle) * far,
                Math.cos(angle) * far - 0.05,
                Math.sin(angle * 6 + start) * 0.006,
              ];
            }),
            [0.0062],
            { steps: 1, sides: 4 },
          ),
        ),
      ),
    ),
  studs: () => highOnEars(metal(steel, blob([0, 0.006, 0.008], 0.021))),
  // Each stem ends inside its cherry: the first stops at -0.07, while the fruit round -0.084
  // reaches up to -0.057. A smaller cherry needs a longer stem.
  cherries: () =>
    onEars(
      gloss('#3fa845', rod(origin, [-0.026, -0.07, 0], 0.004), rod(origin, [0.026, -0.08, 0], 0.004)),
      spun([0, 0, -70], gloss('#3fa845', puffyLeaf(0.05))),
      gloss('#d1142f', blob([-0.028, -0.084, 0], 0.027), blob([0.028, -0.096, 0], 0.027)),
    ),
  footballs: () => hanging(steel, 0.08, sized(1.2, charms.football(snow, soot))),
  safetyPins: () =>
    onEars(
      metal(
        steel,
        loop(
          [
            [0.014, 0.01],
            [0.016, -0.1],
            [0, -0.118],
            [-0.016, -0.1],
            [-0.014, 0.01],
          ],
          0.0045,
        ),
        place(hoop(0.013, 0.004), { at: [0, -0.122, 0] }),
        blob([0, 0.004, 0], [0.022, 0.024, 0.01]),
      ),
    ),
  // Neighbours overlap by about 0.002, so no gap shows: the upper two radii add up to 0.0392 over
  // a distance of 0.037, the lower two to 0.051 over 0.049.
  pearls: () =>
    hanging(
      gold,
      0.03,
      gloss('#fff3f0', blob(origin, 0.0172), blob([0, -0.037, 0], 0.022), blob([0, -0.086, 0], 0.029)),
    ),
  // The turns near 180 make the feathers hang down and fan out by 24 degrees to either side. The
  // middle one is larger and lies 0.005 further forward, which keeps it from sharing a plane with
  // its neighbours.
  feathers: () =>
    hanging(
      steel,
      0.03,
      gloss(red, blob(origin, 0.013)),
      [156, 180, 204].map(turn =>
        spun(
          [0, 0, turn],
          sized(
            turn === 180 ? 1.25 : 0.95,
            shifted([0, 0, turn === 180 ? 0.005 : 0], charms.feather('#14c4c4', '#0f5f9a')),
          ),
        ),
      ),
    ),
  dice: () => hanging(gold, 0.078, sized(1.25, charms.dice(red, snow))),
  bolts: () => hanging(steel, 0.085, sized(1.15, charms.bolt('#ffdf1f'))),
  butterflies: () =>
    highOnEars(
      shifted([0.008, -0.022, 0.012], spun([0, 0, -18], sized(1.35, charms.butterfly('#1f7fff', '#6fdcff')))),
    ),
  skulls: () => hanging(steel, 0.07, sized(1.3, charms.skull('#d6dde8', '#d10f3a'))),
  chillies: () =>
    hanging(
      gold,
      0.03,
      gloss('#3fa845', blob([0, -0.004, 0], [0.021, 0.012, 0.021])),
      gloss(red, horn([origin, [0.004, -0.06, 0], [0.04, -0.115, 0]], [0.018, 0.021, 0.013, 0.002])),
    ),
  // Seven threads at steps of 0.9 radians make almost exactly one round, as 7 times 0.9 is 6.3.
  // They all start from one point under the cap and spread only at the foot; another number of
  // threads needs another step.
  tassels: () =>
    hanging(
      gold,
      0.028,
      metal(gold, rod([0, 0.004, 0], [0, -0.026, 0], 0.009, { tip: 0.021 })),
      several(7, k =>
        cloth(
          k % 2 ? '#e01f9a' : '#ff4fb8',
          rod([0, -0.015, 0], [Math.sin(k * 0.9) * 0.026, -0.125, Math.cos(k * 0.9) * 0.02], 0.011, {
            tip: 0.009,
          }),
        ),
      ),
    ),
  crescents: () =>
    hanging(
      gold,
      0.03,
      shifted(
        [0, -0.05, 0],
        sized(1.45, charms.moon('#e6ecf8')),
        shifted([0.016, 0, 0], metal(gold, puffyStar(0.028))),
      ),
    ),
  // Only the eye rims and the side leaves are paired. The gem and the three plumes lie about the
  // middle line, with the outer plumes going to 36 degrees on either side and the middle one
  // standing further out, 0.24 against 0.19.
  carnivalMask: () => ({
    wear: [
      paired(
        on(
          [...landmarks.eye, 0.016],
          spun(
            [0, 0, 10],
            gloss('#7a24c9', loop(circle(0.086, { corners: 14, high: 0.07 }), 0.023)),
            shifted([0, 0, 0.006], metal(gold, loop(circle(0.108, { corners: 14, high: 0.092 }), 0.007))),
          ),
        ),
        on([40, 2, 0.02], spun([0, 24, -58], gloss('#7a24c9', puffyLeaf(0.11, 0.04)))),
      ),
      on([0, 10, 0.03], gem('#19d6b0', 0.026)),
      ['#ff3d9a', '#ffc933', '#19c8e0'].map((colour, k) =>
        cloth(
          colour,
          plume(
            [at(0, 13, 0.03), at((k - 1) * 16, 32, 0.09), at((k - 1) * 36, 48, k === 1 ? 0.24 : 0.19)],
            0.042,
          ),
        ),
      ),
    ],
  }),
  // The three lowest gems come from one list, in which side 0 counts as false: the middle gem
  // hangs lower, at -0.104, and is larger, while the outer two hang under the corners of the gold
  // triangle.
  chandeliers: () =>
    onEars(
      gem('#12c46f', 0.013),
      metal(
        gold,
        loop(
          [
            [0, -0.012],
            [0.044, -0.066],
            [-0.044, -0.066],
          ],
          0.004,
        ),
      ),
      shifted([0, -0.046, 0.004], gem('#12c46f', 0.014)),
      [-1, 0, 1].map(side =>
        shifted([side * 0.042, side ? -0.088 : -0.104, 0], gem('#12c46f', side ? 0.014 : 0.022)),
      ),
    ),
  // The body runs from the thin tail below to the neck, where the blob of the head covers its end.
  // The list of radii is separate from the list of points, here four for six. The origin lies
  // 0.045 above the lobe and the close-up aims at that same height, so shift both together.
  dragons: () => ({
    wear: paired(
      shifted(
        add(lobe, [0.012, 0.045, 0]),
        spun(
          [0, 50, 0],
          metal(
            gold,
            horn(
              [
                [-0.016, -0.13, 0.01],
                [0.02, -0.1, 0],
                [0, -0.055, 0.008],
                [0.052, -0.01, 0],
                [0.044, 0.06, 0],
                [0, 0.088, 0.012],
              ],
              [0.002, 0.011, 0.016, 0.016],
              { steps: 2, sides: 6 },
            ),
            blob([-0.022, 0.084, 0.018], [0.034, 0.02, 0.018]),
          ),
          gloss(red, blob([-0.02, 0.094, 0.032], 0.007)),
          shifted([-0.052, 0.08, 0.02], spun([0, 0, 110], sized(0.5, charms.flame('#ff5a14', gold)))),
          shifted([0.054, 0.01, 0], spun([0, 0, -40], sized(0.7, charms.batWing('#c91f2a')))),
          metal(gold, rod([-0.006, 0.095, 0.014], [0.018, 0.13, 0.01], 0.007, { tip: 0 })),
        ),
      ),
    ),
    sitting: { ...sideOfHead, closeUp: { at: add(earLobe, [0, 0.045, 0]), across: 0.33 } },
  }),
  trophies: () =>
    hanging(
      gold,
      0.03,
      shifted(
        [0, -0.05, 0],
        sized(1.3, charms.cup(gold)),
        shifted([0, 0.022, 0.036], gloss(red, puffyStar(0.016))),
      ),
    ),
  planets: () =>
    hanging(
      steel,
      0.08,
      sized(1.4, charms.planet('#8a4fe8', gold)),
      gloss('#3fd0ff', blob([0.05, 0.052, 0], 0.013)),
      shifted([-0.04, -0.052, 0.01], sized(0.45, charms.sparkle(snow))),
    ),
  // Each flame is first moved out by 0.036 and then turned, which carries it round the sun. Turned
  // first, all eight would be moved to the same spot. The depth of -0.008 sets them behind the
  // middle of the sun.
  suns: () =>
    hanging(
      gold,
      0.085,
      sized(1.3, charms.sun('#ffe96a', '#ff9a14')),
      several(8, k =>
        spun([0, 0, k * 45 + 22], shifted([0, 0.036, -0.008], sized(0.55, charms.flame('#ff4a0f', gold)))),
      ),
    ),
} satisfies Record<string, () => Made>;

export type Design = keyof typeof designs;

/**
 * The design's function is called here, once for each item. The Made annotation gives sitting a
 * type even for designs that leave it out, and it is then passed on as undefined.
 */
export const accessoryItem: Generator<Design> = async design => {
  const { wear, sitting }: Made = designs[design]();
  return { parts: await headParts('accessory', wear), sitting };
};
