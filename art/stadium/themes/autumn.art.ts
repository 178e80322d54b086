// Harvest time on the farm, with the leaves coming down.
import {
  ball,
  banded,
  board,
  cone,
  dome,
  eyes,
  foil,
  pane,
  smile,
  turned,
} from '../../tools/coated/forms.ts';
import { all, type Coat, gores, many, nth } from '../../tools/coated/shape.ts';
import { greatTree, roundTree } from '../kit/plants.ts';
import { shellRoof } from '../kit/roofs.ts';
import { hills } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Pairs of colours for the foliage. The trees of greatTree get the whole list, while the ornament
 * and flora take one pair by k, so neighbours differ.
 */
const leaves: Coat[] = [
  ['#C9441E', '#F8923A'],
  ['#E0801E', '#FFCC4A'],
  ['#A82E26', '#E8603A'],
];
const [red, white, straw, wood] = ['#B83A2E', '#FBF2E0', '#E8BE5A', '#7A5034'];

/**
 * The arm is built upright, leaned to 8 degrees above level about its own shoulder, and only then
 * moved out and mirrored. The bird comes after the mirroring, so there is one; its lowest point of
 * 1.39 meets the top of the sleeve at about 1.41 where x is 0.62.
 */
const scarecrow = () =>
  all(
    cone({ foot: 0.05, top: 0.05, height: 1 }, wood, { sides: 5 }),
    cone({ foot: 0.36, top: 0.22, height: 0.7 }, '#4A78B0', { sides: 8 }).up(0.65),
    pane(0.16, 0.16, red).lean(15).at(0.1, 0.8, 0.33),
    all(
      cone({ foot: 0.12, top: 0.15, height: 0.55 }, red, { sides: 6 }),
      cone({ foot: 0.08, top: 0.2, height: 0.2 }, straw, { sides: 5 }).up(0.55),
    )
      .lean(-82)
      .at(0.15, 1.2)
      .paired(),
    cone({ foot: 0.42, top: 0.3, height: 0.2 }, straw, { sides: 7 }).up(0.48),
    all(
      ball(0.27, '#EED8A8'),
      eyes(0.06, 0.2).at(0, 0.04, 0.23),
      cone({ foot: 0.045, top: 0, height: 0.16 }, '#F07A24', { sides: 4 }).tip(90).at(0, -0.03, 0.25),
      smile(0.14).at(0, 0, 0.24),
    ).up(1.58),
    turned([0, 0, 0.5, 0, 0.24, 0.08, 0.14, 0.34, 0, 0.36], wood).lean(10).up(1.72),
    all(
      ball(0.11, '#2A2838', { sides: 6 }).size(1.4, 1, 1),
      ball(0.07, '#2A2838', { sides: 6 }).at(-0.1, 0.13),
      cone({ foot: 0.03, top: 0, height: 0.1 }, straw, { sides: 4 }).lean(90).at(-0.15, 0.13),
    ).at(0.62, 1.5),
  );

/**
 * Apple 0 lies in the middle at 0.5 and the other four a little lower, 0.18 out and 90 degrees
 * apart. They are turned before the move to the basket at (0.5, 0.5); turned after it, they would
 * circle the trunk.
 */
const appleTree = () =>
  all(
    greatTree(leaves, wood, 6).size(2),
    cone({ foot: 0.28, top: 0.36, height: 0.36 }, gores(10, '#B8863E', '#9A6C30')).at(0.5, 0, 0.5),
    many(5, k =>
      ball(0.11, '#E0302E', { sides: 6 })
        .at(k ? 0.18 : 0, k ? 0.4 : 0.5)
        .turn(k * 90)
        .at(0.5, 0, 0.5),
    ),
    dome(0.45, 0.25, leaves[1], { sides: 8 }).at(-0.5, 0, 0.4),
  );

/**
 * The white edge is drawn for one half of the roof and mirrored, and at 15.4 deep it stands out
 * 0.7 beyond the walls at front and back. The front wall is at 7, so doors and windows start at
 * 7.05. The door's cross is lowered by half its length to lean about its middle: 49 degrees is the
 * diagonal of the 7.8 by 6.8 panel, whose centre is at 0.6 + 3.4 = 4.
 */
const barn = () =>
  all(
    board([-10, 0, 10, 0, 10, 13, 7, 19, 0, 22.5, -7, 19, -10, 13], 14, red),
    board([0, 22.5, 7, 19, 10.6, 12, 11.5, 12.4, 7.7, 19.8, 0, 23.6], 15.4, white).paired(),
    all(
      pane(9, 8, white),
      pane(7.8, 6.8, '#8E2A22').at(0, 0.6, 0.05),
      pane(0.6, 10.2, white).up(-5.1).lean(49).paired().at(0, 4, 0.1),
    ).at(0, 5, 7.05),
    all(pane(3.8, 3.8, white), pane(2.8, 2.8, straw).at(0, 0.5, 0.05)).at(0, 15.2, 7.05),
    all(
      banded({ foot: 3.8, top: 3.8, height: 22, count: 8 }, ['#C8C4BC', '#B0ACA8'], { sides: 12 }),
      dome(4, 3.6, '#6A7A8E').up(22),
    ).at(15, 0, -1),
  );

/** A tree in a corner of the far end, whose crown reaches over the walk. */
const shadeTree = (x: number) => {
  // The size of the tree and the numbers of its box are separate, so a change of 15.4 or 78.6
  // needs the box adjusted by hand; only x is followed.
  const shape = greatTree(leaves, wood, 8).size(15.4).at(x, 0, 78.6);
  // The box is 16 wide in both directions, about the trunk at x and near 78.6, with the underside
  // of the crown put at 6.55.
  return { shape, boxes: [{ xMin: x - 8, xMax: x + 8, zMin: 70.5, zMax: 86.5, bottom: 6.55 }] };
};

export const theme: Theme = {
  id: 'autumn',
  hour: hours.golden,
  sky: { colours: ['#FFE8BC', '#D4DCD4', '#78AEDC'], clouds: ['puffs', '#FFF6E4', '#EED0B0'] },
  ground: {
    light: '#98B050',
    dark: '#7AA04A',
    pattern: 'stripes',
    drift: '#C9782E',
    litter: ['#E8602A', '#FFB83A', '#B8362A'],
  },
  stands: { masonry: 'bricks', wall: '#6E6A5E', trim: '#5E3C28', seat: '#4A6660', benches: true },
  boards: {
    ground: '#2E4A46',
    ink: '#FFB84A',
    sign: 'M50 2L60 24L72 18L68 44L84 32L86 44L98 44L88 60L94 68L68 76L54 74V98H46V74L32 76L6 68L12 60L2 44H14L16 32L32 44L28 18L40 24z',
    sponsors: ['Acorn & Oak', 'Pippin Pie'],
  },
  fans: { shirts: ['#3E6660', '#8E3E3A', '#566A48'] },
  land: '#B89A48',
  props: [appleTree, scarecrow],
  // The outline is the right half of a leaf, from the stem at 0.3 to the tip at 1.05, and paired
  // adds the left. Even ones lean by -8 and odd ones by 10, so that a row does not look stamped.
  ornament: k =>
    all(
      turned([0.02, 0, 0.02, 0.4], wood, { sides: 4 }),
      foil(
        [0, 0.3, 0.3, 0.36, 0.24, 0.46, 0.42, 0.7, 0.2, 0.66, 0.2, 0.88, 0.1, 0.8, 0, 1.05],
        nth(leaves, k),
      ).paired(),
    ).lean(k % 2 ? 10 : -8),
  roof: shellRoof('#8E4A2E', ['#E0801E', white]),
  // The right tree stands farther out than the left because the silo is on that side: its cap
  // reaches (15 + 4) * 1.15 = 21.85, while the barn's roof ends at 13.2 on the left.
  landmark: () =>
    all(
      barn().size(1.15),
      greatTree(leaves, wood).size(27).at(-34, 0),
      greatTree(leaves, wood).size(24).at(42, 0),
    ),
  // Moved left by 8, the barn has its silo's cap end at 11, short of the trunk at 14.
  neighbour: () => all(barn().at(-8, 0), greatTree(leaves, wood, 7).size(24).at(14, 0, 4)),
  skyline: hills(
    [
      ['#B8702E', '#E0A44A'],
      ['#A8502E', '#D07E3E'],
    ],
    19,
  ),
  flora: (next, k) => roundTree(nth(leaves, k), wood).size(11 + next() * 6),
  // The boxes cover x from -27 to -11 and from 12 to 28, which leaves the middle of the far end
  // open. The index that map also passes is ignored by shadeTree.
  overhangs: () => [-19, 20].map(shadeTree),
};

export default stadiumRecipe(theme);
