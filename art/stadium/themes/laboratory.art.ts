// A laboratory with glass vessels and glowing liquids.
import {
  ball,
  banded,
  cone,
  dome,
  foil,
  hoop,
  lamp,
  levelHoop,
  pane,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, gores, halo, many, nth } from '../../tools/coated/shape.ts';
import { city } from '../kit/skylines.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Builds glass vessels, a sparking coil and an atom, and hands them to the theme at several
 * scales, from small ornaments to the landmark. The vessels take the colour of their brew as a
 * parameter and use it for liquid and halo alike, so one builder gives many variants. Glass and
 * liquid are separate turned outlines that share an edge, which means they have to be edited as a
 * pair.
 */
const [lime, cyan, pink, steel, glass] = ['#8AF04A', '#4AE8F0', '#FF5AC8', '#5A6290', '#C8D8F8'];

/**
 * The radius shrinks by 0.008 a step, from 0.07 to 0.046 over four bubbles. It would turn negative
 * at the tenth, so a longer stream needs a smaller step.
 */
const bubbles = (colour: string) =>
  many(4, k =>
    ball(0.07 - k * 0.008, colour, { sides: 6 })
      .glow()
      .at(k % 2 ? 0.06 : -0.05, k * 0.12),
  );

/**
 * Liquid and glass meet at radius 0.27, height 0.44. The three glints follow the sloping side: at
 * height 0.16 the wall's radius is 0.41 and the glint lies at 0.42, and the next two keep the same
 * 0.01 clearance, so they are not buried in the liquid.
 */
const flask = (brew: string) =>
  all(
    turned([0.4, 0, 0.46, 0.06, 0.27, 0.44], ['#2A7A6A', brew], { sides: 12 }).glow(0.9),
    turned([0.27, 0.44, 0.12, 0.72, 0.12, 0.95, 0.17, 1, 0, 0.98], glass, { sides: 12 }),
    many(3, k =>
      pane(0.1, 0.02, '#FFFFFF')
        .glow()
        .tip(-26)
        .at(0, 0.16 + k * 0.1, 0.42 - k * 0.05),
    ),
    bubbles(brew).up(1.08),
    halo(0.8, brew).at(0, 0.3, -0.3),
  );

const testTube = (brew: string) =>
  all(
    turned([0, 0.05, 0.12, 0.14, 0.12, 0.65], brew, { sides: 7 }).glow(),
    turned([0.12, 0.65, 0.12, 0.95, 0.16, 1, 0, 0.98], glass, { sides: 7 }),
    cone({ foot: 0.2, top: 0.16, height: 0.12 }, steel, { sides: 6 }),
    halo(0.45, brew).at(0, 0.4, 0.15),
  );

const bolt = () => foil([0, 0, 0.3, 0.16, 0.34, 0.04, 0.7, 0.3, 0.42, 0.16, 0.36, 0.28], '#E8FFFF').glow();

/**
 * The bolts are moved out to 0.25 before being copied into spokes, and the whole burst is then
 * shrunk, which leaves their inner ends about 0.16 from the centre, inside the ball of radius 0.3.
 * The ball's underside at 1.3 overlaps the winding's top at 1.35, so no gap shows.
 */
const coil = () =>
  all(
    cone({ foot: 0.5, top: 0.36, height: 0.25 }, steel),
    banded({ foot: 0.17, top: 0.15, height: 1.1, count: 9 }, ['#E8904E', '#9A5230'], { sides: 8 }).up(0.25),
    many(3, k => levelHoop(0.4 - k * 0.07, 0.05, glass, { steps: 10 }).up(0.6 + k * 0.26)),
    ball(0.3, [cyan, '#FFFFFF']).glow(0.8).up(1.6),
    bolt().at(0.25, 0).spokes(5).size(0.65).up(1.6),
    halo(1.1, cyan).at(0, 1.6, -0.3),
  );

/**
 * Tipping a ring leaves its points at x 1 and -1 where they were, so a lamp placed there still
 * lies on the ring, and the shared lean then carries both. The six inner balls are raised by 0.12
 * before they are leaned, which spreads them round a small circle instead of spinning them in
 * place.
 */
const atom = () =>
  all(
    many(3, k =>
      all(
        hoop(1, 0.035, nth([cyan, lime, pink], k), { steps: 24, sides: 4 })
          .glow()
          .tip(68),
        lamp(0.09, '#FFFFFF', { shine: 3 }).at(k % 2 ? 1 : -1, 0),
      ).lean(k * 60),
    ),
    many(6, k =>
      ball(0.13, nth([pink, '#FFFFFF'], k), { sides: 8 })
        .glow(0.5)
        .at(0, 0.12, (k % 2) * 0.08)
        .lean(k * 60),
    ),
    halo(1.2, '#7A5AF0').at(0, 0, -0.4),
  );

export const theme: Theme = {
  id: 'laboratory',
  hour: { shade: [0.68, 0.66, 0.95], sun: [0.92, 0.97, 1] },
  sky: { colours: ['#7A6AB8', '#3E3478', '#181438'], clouds: ['streaks', '#5AC8B8', '#4A4090'], stars: true },
  ground: { light: '#3EA8B8', dark: '#3490AC', pattern: 'tartan', grain: 'grid' },
  stands: { masonry: 'circuits', wall: '#3E4474', trim: '#3EC8C8', seat: '#5A4AA8' },
  boards: {
    ground: '#1C1C44',
    ink: lime,
    sign: 'M34 4h32v9h-5V38L90 84q4 12-8 12H18Q6 96 10 84L39 38V13h-5zM47 13V41L35 60H65L53 41V13zM42 72a5 5 0 1 0 .1 0z',
    sponsors: ['FIZZIKA', 'Quark & Co'],
  },
  fans: { shirts: ['#C8D0E4', '#AEB8D4', '#4AA8A8'], hat: 'goggles' },
  land: '#34345E',
  props: [() => all(flask(lime).size(1.4), testTube(pink).at(0.75, 0, 0.2)), coil],
  ornament: k => testTube(nth([lime, pink, cyan], k)),
  // The pipe ends at height 1 on both sides, so neighbouring sections would join up. The two glass
  // balls sit at x -3 and 3, height 3, exactly on the upper bends.
  roof: k =>
    all(
      wire([-7.25, 1, 0, -4, 1, 0, -3, 3, 0, 3, 3, 0, 4, 1, 0, 7.25, 1, 0], 0.3, nth([lime, pink], k), {
        sides: 6,
      }).glow(0.9),
      ball(0.55, glass, { sides: 6 }).row(2, 6).up(3),
      flask(cyan).size(2.2),
    ),
  landmark: () =>
    all(
      atom().size(11).up(22),
      dome(12, 11, gores(12, glass, '#A8B8E4')),
      flask(lime).size(20).at(-27, 2, 3),
      coil().size(14).at(27, 0, 3),
      many(3, k =>
        testTube(nth([pink, cyan, lime], k))
          .size(20 - k * 2)
          .at(42 + k * 6.5, 0),
      ),
      flask(pink).size(14).at(-46, 2),
    ),
  neighbour: () => all(cone({ foot: 0.4, top: 0.1, height: 0.8 }, steel), atom().up(1.6)),
  skyline: city(['#34306A', '#403C7E'], cyan, 22),
};

export default stadiumRecipe(theme);
