// A mountain village on Christmas Eve, in the blue hour.
import {
  ball,
  block,
  boardStar,
  cone,
  drum,
  hoop,
  lamp,
  levelHoop,
  limb,
  smile,
  wire,
} from '../../tools/coated/forms.ts';
import { all, halo, many, nth } from '../../tools/coated/shape.ts';
import { fullMoon, overFarEnd } from '../kit/heavens.ts';
import { clockTower, cottage, gabled, windows } from '../kit/houses.ts';
import { streetLamp } from '../kit/ornaments.ts';
import { fir } from '../kit/plants.ts';
import { awning, chalets } from '../kit/roofs.ts';
import { mountains } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

const [red, snow, gold, coal] = ['#D9303E', '#F6FAFF', '#FFD35C', '#2A3140'];
/**
 * Gold comes every second time, so that it outweighs the three other colours.
 */
const lamps = [gold, '#FF7A66', gold, '#7CE8A0', gold, '#7CC8FF'];
/**
 * Typed as a pair because TypeScript would otherwise widen the list to string[] and lose its
 * length of two.
 */
const needles: [string, string] = ['#2F9A62', '#14603F'];

/** A snowman with a keeper's gloves. */
const snowKeeper = () =>
  all(
    ball(0.56, snow, { sides: 12 }).size(1, 0.84, 1).up(0.42),
    ball(0.4, snow, { sides: 12 }).up(1),
    ball(0.32, snow, { sides: 12 }).up(1.54),
    levelHoop(0.27, 0.08, red).up(1.3),
    limb([0.16, 1.28, 0.27, 0.07, 0.2, 1.08, 0.41, 0.07, 0.22, 0.86, 0.43, 0.08], red, {
      sides: 5,
      steps: 2,
    }),
    cone({ foot: 0.055, top: 0, height: 0.3 }, '#FF8A2A', { sides: 6 }).tip(90).at(0, 1.53, 0.29),
    ball(0.04, coal, { sides: 5 }).at(0.11, 1.63, 0.28).paired(),
    smile(0.14, coal).at(0, 1.54, 0.3),
    many(2, k => ball(0.04, coal, { sides: 5 }).at(0, 0.92 + k * 0.17, 0.39)),
    all(
      drum(0.33, 0.04, coal),
      cone({ foot: 0.2, top: 0.22, height: 0.32 }, coal),
      cone({ foot: 0.215, top: 0.22, height: 0.09 }, red).up(0.04),
    )
      .lean(-8)
      .up(1.78),
    all(
      wire([0.34, 1.05, 0, 0.62, 1.15, 0.05, 0.8, 1.4, 0.05], 0.03, '#7A5236'),
      ball(0.14, red, { sides: 7 }).size(1, 1.25, 0.55).at(0.85, 1.52, 0.05),
      ball(0.06, red, { sides: 5 }).at(0.71, 1.5, 0.05),
    ).paired(),
  );

/**
 * Made one unit wide and sized at the end, so the ribbon keeps its proportions. The ribbon reaches
 * 1.12 where the lid has 1.08, so it lies outside, and its two bands differ in height by 0.01 to
 * keep their tops from flickering where they cross.
 */
const present = (side: number, paper: string, ribbon: string) =>
  all(
    block(1, 0.8, 1, paper),
    block(1.08, 0.2, 1.08, paper).up(0.7),
    block(0.2, 0.92, 1.12, ribbon).around(2),
    block(1.12, 0.91, 0.2, ribbon),
    hoop(0.16, 0.06, ribbon, { steps: 6, sides: 3 }).at(0.18, 1.04).paired(),
  ).size(side);

/** One unit high, without its star. */
const litFir = (count: number, lampSize: number) =>
  all(
    fir(needles, 6, 9),
    many(count, k => {
      // The power of 1.3 gathers the lamps lower down, where the tree is wide: the first is at
      // 0.15, the one halfway through the count at about 0.43, and the last stays below 0.85.
      const y = 0.15 + 0.7 * (k / count) ** 1.3;
      // The distance from the trunk shrinks with height like the tree itself, from 0.29 at 0.15 to
      // 0.06 near 0.85. Steps of 137.5 degrees, the golden angle, keep the lamps from lining up in
      // columns.
      return lamp(lampSize, nth(lamps, k), { shine: 3.5 })
        .at(0, y, 0.335 * (1.02 - y))
        .turn(k * 137.5);
    }),
    all(boardStar(0.075, gold).glow(), halo(0.2, gold)).up(1.04),
  );

/**
 * The tree's lamps are sized along with it, so 0.02 becomes 0.04 here, while village passes 0.011
 * for a tree 34 wide and gets about 0.37.
 */
const treeWithPresents = () =>
  all(
    litFir(18, 0.02).size(2),
    present(0.42, red, gold).turn(20).at(-0.5, 0, 0.5),
    present(0.32, '#3F7FE0', snow).turn(-15).at(0.45, 0, 0.55),
  );

/**
 * The nave is 9 deep, so its windows are at 4.5, on the front wall, and both move together to the
 * right of the tower.
 */
const church = () =>
  all(
    clockTower(5.5, 18, '#F4E2C4', ['#A8323C', snow], '#8A5A48'),
    all(gabled(10, 8, 9, '#F4E2C4', snow), windows(3, 1, 2.8).at(0, 5, 4.5)).at(6.5, 0, -2),
  );

/**
 * The fir is pressed to 28 in height but stays at 34 across, which puts the middle of its star at
 * 1 + 1.04 * 28 = 30.1. The list of places holds one x for each of the seven cottages and leaves a
 * gap from -37 to 16 for church and tree. The remainders of k vary size and depth, so the row
 * looks grown rather than copied.
 */
const village = () =>
  all(
    litFir(46, 0.011).size(34, 28, 34).at(0, 1, 6),
    church().at(-25, 0, 4),
    many(7, k =>
      cottage(nth(['#C9584A', '#F0D9B0', '#6E9AB8', '#D9A05A'], k), snow)
        .size(1.35 + 0.2 * (k % 3))
        .turn(k * 9 - 25)
        .at([-48, -37, 16, 26, 37, 47, 57][k], 0, 6 + (k % 2) * 4),
    ),
  );

export const theme: Theme = {
  id: 'christmas',
  hour: hours.dusk,
  sky: { colours: ['#8FB6E0', '#2F66AE', '#14306E'], clouds: ['streaks', '#B9CDF0', '#5C86C8'], stars: true },
  ground: { light: '#66B474', dark: '#4A9E64', pattern: 'stripes', drift: '#E4F0FA' },
  stands: { masonry: 'planks', wall: '#8A6450', trim: '#9E2A36', seat: '#9A3A40', snow: true },
  boards: {
    ground: '#1B4F4A',
    ink: '#F4EBD6',
    sign: 'M50 2L72 32H61L82 58H68L92 86H57V98H43V86H8L32 58H18L39 32H28z',
    sponsors: ['snorri soup', 'Wuppa Wafers'],
  },
  fans: { shirts: ['#2F8062', '#C23A44', '#2A6E58'], hat: 'santa' },
  land: '#E6EFFB',
  props: [treeWithPresents, snowKeeper],
  // Takes no k, so the lamps along the walls are all alike.
  ornament: () => streetLamp('#24303E'),
  roof: chalets('#7A4A34', lamps),
  landmark: village,
  // The church is the one of the landmark, with a cottage on the free side of its tower, since the
  // nave is on the right.
  neighbour: () => all(church(), cottage('#C9584A', snow).size(1.3).at(-8, 0, 1)),
  skyline: mountains(['#4A6CA4', '#6486BC'], '#B9CFF0', 34),
  flora: next => fir(needles).size(10 + next() * 6),
  heavens: () => overFarEnd(fullMoon(4.5), 27, 37),
  overhangs: () => [awning(-9, 4.24, [red, snow])],
};

export default stadiumRecipe(theme);
