// High on a glacier, under the northern lights.
import {
  arch,
  archOutline,
  ball,
  block,
  board,
  cone,
  dome,
  eyes,
  levelHoop,
  pane,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, type Coat, halo, many } from '../../tools/coated/shape.ts';
import { lamplight, lattice, pennant } from '../kit/houses.ts';
import { awning } from '../kit/roofs.ts';
import { mountains, peak } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Sets up a snowy mountain scene and the theme that goes with it. Penguins, igloo and icicles are
 * small models around their own origin, while the cable car is laid out in the final units of the
 * landmark. The icicles are reused as ornament, plant and decoration at the igloo, at different
 * sizes. Ice and snow colours are shared between the models and the awning.
 */
const ice: Coat = ['#5AA8DC', '#E4F8FF'];
const [snow, red, black, beak] = ['#F6FAFF', '#E04848', '#28304A', '#FFA22E'];

/**
 * The white belly is smaller than the body but moved forward, so it ends at about 0.53 against
 * 0.475 and shows only in front. Wings are stretched first and leaned afterwards; the other order
 * would skew them.
 */
const penguin = () =>
  all(
    ball(0.5, black).size(1, 1.35, 0.95).up(0.68),
    ball(0.42, snow).size(1, 1.3, 0.9).at(0, 0.62, 0.15),
    ball(0.37, black).up(1.4),
    eyes(0.1, 0.26).at(0, 1.46, 0.3),
    cone({ foot: 0.09, top: 0, height: 0.22 }, beak, { sides: 5 }).tip(90).at(0, 1.33, 0.33),
    levelHoop(0.34, 0.08, '#2FC4B2').up(1.14),
    cone({ foot: 0.3, top: 0.06, height: 0.3 }, '#2FC4B2', { sides: 8 }).up(1.62),
    ball(0.1, snow, { sides: 6 }).up(1.95),
    all(
      ball(0.12, black, { sides: 6 }).size(0.6, 3.2, 1.3).lean(40).at(0.6, 0.8),
      ball(0.14, beak, { sides: 6 }).size(1, 0.4, 1.5).at(0.2, 0.05, 0.3),
    ).paired(),
  );

/**
 * The ring radii follow the curve of the dome, which is 1 wide and 1.05 high: at height 0.56 it
 * measures about 0.85. New heights need new radii. The porch ends at z = 1.2, so the lit doorway
 * lies at 1.22 and its halo before that.
 */
const igloo = () =>
  all(
    dome(1, 1.05, ['#B8D8F4', snow], { sides: 14 }),
    many(3, k =>
      levelHoop([0.97, 0.85, 0.62][k], 0.018, '#7AA8D8', { steps: 14, sides: 3 }).up(0.28 + k * 0.28),
    ),
    board(archOutline(0.85, 0.72), 0.6, '#E4F0FC').at(0, 0, 0.9),
    arch(0.55, 0.55, '#FFC45E').glow().at(0, 0, 1.22),
    halo(0.8, '#FFC45E').at(0, 0.3, 1.3),
    pennant(red).size(0.7).up(1),
  );

/**
 * Each icicle is 1 high before scaling, so a size given from outside is the height of the tallest.
 * The others measure 0.78 and 0.56 and lean to either side from the same foot.
 */
const icicles = () =>
  many(3, k =>
    turned([0.14, 0, 0.12, 0.6, 0, 1], ice, { sides: 4 })
      .glow(0.3)
      .size(1 - k * 0.22)
      .lean([0, -22, 26][k]),
  );

/**
 * Lowered by 6, the height of cabin and hanger together, so that the origin is the point where it
 * hangs from the cable.
 */
const cabin = () =>
  all(
    block(4, 3.6, 3, red, { bevel: 0.5 }),
    pane(1.3, 1.3, lamplight).glow().row(2, 1.7).at(0, 1.7, 1.55),
    block(3.8, 0.5, 2.8, snow).up(3.6),
    block(0.25, 2, 0.25, black).up(4),
  ).up(-6);

const summit = () => {
  // A counter local to each call gives the peak the same numbers every time: 0.618, 0.236, 0.854
  // and so on, all below 1.
  let turn = 0;
  const next = () => (++turn * 0.618) % 1;
  // The cabins must lie on the cable, which climbs from 14 at x = -62 to 27.8 at x = 40. That is
  // about 0.135 per unit, so x = -26 gives 18.9 and x = 20 gives 25.1. Move an end and both
  // heights have to be worked out again. The masts, 14.5 and 28 high, end just above the cable.
  return all(
    peak(next, ['#3A5E96', '#5E86BE'], snow, 14).size(36, 35, 20).at(0, 0, -6),
    wire([-62, 14, 15, 40, 27.8, 15, 66, 6, 15], 0.13, black),
    lattice(2.4, 28, '#D8E4F4', 0.4).at(40, 0, 14),
    lattice(2.4, 14.5, '#D8E4F4', 0.4).at(-62, 0, 14),
    cabin().at(-26, 18.9, 15),
    cabin().at(20, 25.1, 15),
  );
};

export const theme: Theme = {
  id: 'firn',
  hour: hours.dusk,
  sky: { colours: ['#5AA4CC', '#1E548C', '#0E2450'], clouds: ['aurora', '#6AFFC0', '#8A6AF0'], stars: true },
  ground: { light: '#7CBCE4', dark: '#62A6D8', pattern: 'wild', grain: 'smooth', drift: '#F0F8FF' },
  stands: { masonry: 'blocks', wall: '#7AAED8', trim: '#B8DCF4', seat: '#3A6AA8', benches: true, snow: true },
  boards: {
    ground: '#235A94',
    ink: '#E4F8FF',
    sign: 'M45 2h10v18l12-8l5 8l-17 12v10l9-5l2-21l10 1l-1 14l15-9l5 9l-15 9l13 6l-4 9l-19-8l-9 5l9 5l19-8l4 9l-13 6l15 9l-5 9l-15-9l1 14l-10 1l-2-21l-9-5v10l17 12l-5 8l-12-8v18H45V80l-12 8l-5-8l17-12V58l-9 5l-2 21l-10-1l1-14l-15 9l-5-9l15-9l-13-6l4-9l19 8l9-5l-9-5l-19 8l-4-9l13-6L5 31l5-9l15 9l-1-14l10-1l2 21l9 5V32L28 20l5-8l12 8z',
    sponsors: ['GLACIO', 'Mitt & Muff'],
  },
  fans: { shirts: ['#3A6EB0', '#C9DAEC', '#2E5890'], hat: 'bobble' },
  land: '#E0ECFA',
  props: [() => all(penguin(), penguin().size(0.5).turn(-20).at(0.75, 0, 0.35)), igloo],
  ornament: icicles,
  landmark: summit,
  neighbour: () => all(igloo(), icicles().size(1.4).at(-1.1, 0, -0.3)),
  skyline: mountains(['#5E92C4', '#8AB8E0'], '#DCEAFA', 24),
  // With a draw between 0 and 1 the clusters are 9 to 15 high.
  flora: next => icicles().size(9 + next() * 6),
  overhangs: () => [awning(9, 3.9, ['#5AA8DC', snow])],
};

export default stadiumRecipe(theme);
