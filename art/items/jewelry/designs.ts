// Necklaces and chains. They lie on the boy's shirt, which is the wider of the two.
import { radians } from '../../../src/base/numbers.ts';
import { type Form, torso, wrap } from '../../figure/body/forms.ts';
import { torsoShares, weighted } from '../../figure/body/weights.ts';
import { place, type Vec3 } from '../../tools/mesh.ts';
import { placed } from '../../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import { several } from '../../tools/several.ts';
import { spaced } from '../../tools/sheet.ts';
import { cushion, puffyDisc, puffyStar } from '../../tools/solids/flat.ts';
import { hoop, horn, rod } from '../../tools/solids/long.ts';
import { symmetric } from '../../tools/solids/outlines.ts';
import { blob, brick, lump } from '../../tools/solids/round.ts';
import { charms } from '../gear/charms.ts';
import { facing, partsOfWear, shifted, sized, spun } from '../gear/limb.ts';
import { allOver, drawPaint, paintedSurface } from '../gear/paint.ts';
import { flower } from '../head/trinkets.ts';
import type { Generator } from '../recipe.ts';
import { cloth, gloss, gold, metal, reshaped, snow, soot, steel, type Wear } from '../wear.ts';

/**
 * How far a turn looks to the front: 1 at the chest, 0.5 at the sides and 0 at the nape.
 */
const ahead = (turnDeg: number) => (1 + Math.cos(radians(turnDeg))) / 2;

/** A string round the neck that hangs `drop` metres down the chest. */
const stringOf = (trunk: Form, drop: number) => {
  // The fourth power keeps the string up at the neck until it is nearly in front. With a drop of
  // 0.15 it lies at 1.318 behind, about 1.309 at the sides and 1.168 in front.
  const pointAt = (turnDeg: number): Vec3 => trunk.at(turnDeg, 1.318 - drop * ahead(turnDeg) ** 4, 0.016);
  // Turns lie closer together in front, where the string runs steeply down.
  const turns = (count: number) =>
    spaced(-1, 1, count).map(share => 180 * share * (0.55 + 0.45 * share * share));
  // The turns run from -180 to 180, which are the same place at the nape, so the cord closes there
  // and `beads` drops the first turn to avoid two beads in one spot. Beads face outward and also
  // upward, by 1.1 at the nape but only 0.4 in front.
  return {
    cord: (radius: number) => horn(turns(28).map(pointAt), [radius], { steps: 1, sides: 4 }),
    beads: (count: number, make: (k: number) => Wear) =>
      turns(count)
        .slice(1)
        .map((turn, k) =>
          facing(
            pointAt(turn),
            [Math.sin(radians(turn)), 1.1 - ahead(turn) * 0.7, Math.cos(radians(turn))],
            make(k),
          ),
        ),
    // The origin of the wear becomes the string's lowest point, so designs draw a pendant downward
    // from y 0. It is moved forward first and tilted after, before it is carried to the chest.
    pendant: (...wear: Wear[]) => shifted(pointAt(0), spun([-12, 0, 0], shifted([0, 0, 0.006], wear))),
  };
};

/**
 * The keys are the names that the rows may use. A design gets the trunk it must lie on and
 * measures from that, never from a fixed depth.
 */
const designs = {
  // Every other link is tipped by 40 degrees, so that neighbours do not lie flat in a row.
  chain: trunk => {
    const string = stringOf(trunk, 0.15);
    return [
      metal(gold, string.cord(0.006)),
      string.beads(26, k =>
        metal(gold, place(hoop(0.016, 0.006, { corners: 6 }), { turnDeg: [k % 2 ? 40 : 0, 0, 0] })),
      ),
    ];
  },
  // No cord is drawn here; the pearls alone make the string.
  pearls: trunk => stringOf(trunk, 0.1).beads(34, () => gloss('#fff3f0', lump(0.0175, { sides: 7 }))),
  // The cord changes colour at x 0, one half red and one blue. The disc's middle hangs 0.05 down
  // and its radius is 0.052, so its top edge just covers the string.
  medal: trunk => {
    const string = stringOf(trunk, 0.15);
    return [
      cloth(([x]) => (x > 0 ? '#e5333a' : '#2466d9'), string.cord(0.013)),
      string.pendant(
        shifted(
          [0, -0.05, 0.004],
          metal(gold, puffyDisc(0.052, { corners: 14 }), hoop(0.05, 0.007, { corners: 14 })),
          shifted([0, 0, 0.013], metal('#fff0a8', puffyStar(0.034))),
        ),
      ),
    ];
  },
  tooth: trunk => {
    const string = stringOf(trunk, 0.12);
    return [
      cloth('#4a2c18', string.cord(0.006)),
      string.beads(14, k => gloss(k % 2 ? '#19b5c9' : '#d9a86a', lump(0.013, { sides: 6 }))),
      string.pendant(
        gloss('#fbf6e4', cushion(symmetric([0, -0.004], [0.036, 0.004], [0.02, -0.03], [0, -0.095]), 0.016)),
      ),
    ];
  },
  // Neighbouring flowers differ by 0.005 in lift, so overlapping petals do not share one plane.
  // The yellow one takes a red middle, the others gold.
  garland: trunk => {
    const string = stringOf(trunk, 0.19);
    return [
      cloth('#3fa845', string.cord(0.014)),
      string.beads(18, k =>
        shifted(
          [0, 0, 0.012 + (k % 2) * 0.005],
          flower(['#ff5f9a', '#ffd21f', snow, '#ff7a2f'][k % 4], k % 4 === 1 ? '#e5333a' : gold, 0.046),
        ),
      ),
    ];
  },
  // The mouthpiece is as deep as the barrel is long, 0.034, and its top is nearly level with the
  // barrel's. The dark disc lies on the barrel's front end, at z 0.018.
  whistle: trunk => {
    const string = stringOf(trunk, 0.17);
    return [
      cloth('#ffd21f', string.cord(0.007)),
      string.pendant(
        shifted(
          [0.012, -0.04, 0.012],
          metal(
            steel,
            rod([0, 0, -0.016], [0, 0, 0.018], 0.032),
            brick([-0.04, 0.02, 0], [0.075, 0.023, 0.034]),
          ),
          cloth(soot, puffyDisc(0.012, { z: 0.018 })),
        ),
      ),
    ];
  },
  shawl: async trunk => {
    const paint = drawPaint(allOver, {
      colours: ['#b8202f', '#ffc94a', '#14707f'],
      form: '',
      paint: 'paisley:3,2',
    });
    // Three copies 240 apart fill the picture's width of 720.
    const strip = several(3, k => placed({ x: 120 + k * 240, y: -40 }, paint)).join('');
    // Lowest in front and behind, at 1.062, and highest over the arms, at 1.262. The edge cord and
    // the tassels use it too, so they follow any change.
    const hem = (turn: number) => 1.262 - 0.2 * Math.abs(Math.cos(radians(turn))) ** 4;
    const mesh = wrap(trunk, {
      stations: spaced(0, 1, 4).map(down => [down, 0]),
      sides: 24,
      // The cloth bulges from 0.012 at the neck to 0.03 near the middle and ends at about 0.018,
      // the lift of the cord along the hem. Change one and the other must follow.
      shape: (turn, [down]) => [1.345 + (hem(turn) - 1.345) * down, 0.012 + Math.sin(down * 2.8) * 0.018],
    });
    return [
      {
        mesh,
        surface: {
          ...paintedSurface(await webpOfSvg(svg({ width: 720, height: 110 }, strip))),
          doubleSided: true,
        },
      },
      cloth(
        '#ffc94a',
        horn(
          spaced(-180, 180, 24).map(turn => trunk.at(turn, hem(turn), 0.018)),
          [0.009],
          { steps: 1, sides: 4 },
        ),
      ),
      cloth(
        '#8f1622',
        horn(
          spaced(-180, 180, 14).map(turn => trunk.at(turn, 1.335, 0.014)),
          [0.02],
          { steps: 1 },
        ),
      ),
      [-32, -16, 0, 16, 32].map(turn =>
        shifted(trunk.at(turn, hem(turn), 0.024), sized(0.7, charms.tassel('#ffc94a'))),
      ),
      metal(gold, blob(trunk.at(0, 1.3, 0.04), 0.02)),
    ];
  },
} satisfies Record<string, (trunk: Form) => Wear | Promise<Wear>>;

export type Design = keyof typeof designs;

/**
 * The weights are put on last, over whatever the design returned, so the whole piece moves with
 * the trunk. Awaiting also suits the designs that return at once.
 */
export const jewelryItem: Generator<Design> = async (design, { girlCut }) => {
  const wear = await designs[design](torso[girlCut ? 'girl' : 'boy']);
  return {
    parts: partsOfWear(
      'jewelry',
      reshaped(mesh => weighted(mesh, torsoShares), wear),
    ),
  };
};
