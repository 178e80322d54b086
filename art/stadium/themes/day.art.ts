// A summer's day among the fields, on a wide ground.
import { ball, block, cone, dome, eyes, turned } from '../../tools/coated/forms.ts';
import { all, many } from '../../tools/coated/shape.ts';
import { hotAirBalloon, overFarEnd, overLobby } from '../kit/heavens.ts';
import { cottage, windows } from '../kit/houses.ts';
import { cypress, daisy, roundTree } from '../kit/plants.ts';
import { awning, strings } from '../kit/roofs.ts';
import { hills } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Models a farm scene and describes the stadium that stands in it. Small builders make the
 * animals, flowers and mill around their own origin, and the theme scales and places them where
 * they are used. The windmill serves twice, alone as the neighbour and enlarged between two
 * cottages as the landmark, so a change to it shows in both. The theme object then goes to the
 * stadium recipe, whose result is the default export.
 */
const [red, white, straw, wood] = ['#D9503C', '#FBF6EA', '#E8C25A', '#8A5A38'];

/**
 * Body and legs are turned by the same -35 degrees, so the legs stay below the body while the head
 * looks straight ahead; the dark patches are given in their final places. For the legs, k % 2
 * picks the side and k < 2 the front pair, so k = 3 stands at x = 0.28, z = -0.7. The pairs at z =
 * 0.1 and -0.7 lie evenly about the middle of the body at -0.3.
 */
const cow = () =>
  all(
    ball(0.55, white).size(1, 0.95, 1.4).at(0, 0.85, -0.3).turn(-35),
    ball(0.3, '#33303A', { sides: 7 }).at(0.44, 1.02, -0.2),
    ball(0.28, '#33303A', { sides: 7 }).at(-0.2, 0.75, 0.18),
    many(4, k =>
      cone({ foot: 0.12, top: 0.14, height: 0.6 }, ['#6A5A58', white], { sides: 6 }).at(
        k % 2 ? 0.28 : -0.28,
        0,
        k < 2 ? 0.1 : -0.7,
      ),
    ).turn(-35),
    all(
      ball(0.38, white),
      ball(0.3, '#F5AFAE').size(1.15, 0.75, 0.9).at(0, -0.2, 0.24),
      eyes(0.09, 0.3).at(0, 0.12, 0.3),
      all(
        ball(0.04, '#A85A62', { sides: 5 }).at(0.12, -0.14, 0.49),
        ball(0.1, '#33303A', { sides: 6 }).size(1.8, 0.9, 0.5).at(0.48, 0.12),
        cone({ foot: 0.07, top: 0, height: 0.26 }, straw, { sides: 5 }).lean(-25).at(0.2, 0.28),
      ).paired(),
      cone({ foot: 0.13, top: 0.06, height: 0.2 }, '#F2B52A', { sides: 6 }).at(0, -0.62, 0.12),
    ).at(-0.2, 1.4, 0.45),
  );

/**
 * Both the bunch in the props and the single ornament are made from this flower, so they keep the
 * same colours.
 */
const sunflower = () => daisy('#FFC81E', '#6B4020');

/**
 * Size, lean and place are read from parallel lists by k, so each list needs four entries. The
 * tallest flower, k = 0, stands upright at the back. The two bands are slightly higher and deeper
 * than the bale, 0.52 and 0.62 against 0.5 and 0.6, or they would vanish inside it.
 */
const sunflowers = () =>
  all(
    many(4, k =>
      sunflower()
        .size([1.9, 1.5, 1.3, 1.65][k])
        .lean([0, 14, -18, -9][k])
        .at([0, -0.3, 0.35, 0.3][k], 0, [-0.3, 0, 0.2, -0.1][k]),
    ),
    all(
      block(1.3, 0.5, 0.6, ['#C99A3A', straw], { bevel: 0.07 }),
      block(0.04, 0.52, 0.62, wood).row(2, 0.7),
    ).at(0, 0, 0.55),
  );

const windmill = () => {
  // The wing points up from the hub at y = 0, as the copies are later spread about that point. The
  // sail covers x from 0.2 to 2.8, on one side of the spar only, and the last slat, at 3 + 4 *
  // 2.06 = 11.24, ends level with its top at 11.4.
  const wing = all(
    block(0.45, 11.5, 0.3, wood),
    block(2.6, 8.4, 0.15, white).at(1.5, 3),
    many(5, k => block(2.9, 0.16, 0.3, wood).at(1.5, 3 + k * 2.06)),
  );
  // The 22.5 degrees are half of one of the eight sides, so flat faces come where edges were. The
  // cross is leaned before it is moved and thus turns about its own hub. At z = 6 the hub stands
  // clear of the cap, whose radius is 4.3.
  return all(
    turned([6.4, 0, 5.6, 10, 3.8, 20], ['#C96A4A', '#E89A6E'], { sides: 8 }).turn(22.5),
    cone({ foot: 7.4, top: 7.4, height: 0.5 }, wood, { sides: 8 }).up(9.5),
    dome(4.3, 4.2, '#4A5A7A').up(20),
    windows(1, 2, 2.6, '#CDE8FA').at(0, 11.5, 5),
    all(wing.spokes(4), ball(0.9, red)).lean(32).at(0, 21, 6),
  );
};

export const theme: Theme = {
  id: 'day',
  plan: 'day',
  hour: hours.noon,
  sky: { colours: ['#E2F4FD', '#8FD0FA', '#48A0F0'], clouds: ['puffs', '#FFFFFF', '#D6E8F8'] },
  ground: { light: '#8CC656', dark: '#6FB24A', pattern: 'lanes', litter: ['#FFFFFF', '#FFE04A'] },
  stands: { masonry: 'planks', wall: '#B98E5E', trim: '#F0E8D6', seat: '#D9B45A', benches: true },
  boards: {
    ground: '#3F7A48',
    ink: '#FFE680',
    sign: 'M50 2l9 18l17-11l-1 20l20-1l-11 17l14 9l-17 8l9 19l-20-3l-1 20l-19-14l-19 14l-1-20l-20 3l9-19L2 54l14-9L5 28l20 1l-1-20l17 11zM50 32a20 20 0 1 0 .1 0z',
    sponsors: ['Moolie Milk', 'Nimbelo Air'],
  },
  fans: { shirts: ['#5E94C8', '#E6DCC4', '#4A7CB0'], hat: 'straw' },
  land: '#9CCB5E',
  props: [sunflowers, cow],
  ornament: () => sunflower().size(1.1),
  roof: strings([red, white, '#4A90E0', straw]),
  // The cottages stand 24 and 22 from the middle, beyond the reach of the wings, which is 11.5 *
  // 1.12, or about 13.
  landmark: () =>
    all(
      windmill().size(1.12),
      cottage(white, red, '#9CCBF0').size(1.7).at(-24, 0, 2),
      cottage(white, straw, '#9CCBF0').size(1.5).at(22, 0, 2),
    ),
  neighbour: windmill,
  skyline: hills(
    [
      ['#D9B440', '#F2D664'],
      ['#6FB45C', '#9CD070'],
      ['#86BC4E', '#B4DA6A'],
    ],
    18,
  ),
  // Odd k gives a round tree and even k a cypress. Either kind takes one draw from next, so the
  // sizes do not depend on the kind.
  flora: (next, k) =>
    (k % 2 ? roundTree(['#3E9440', '#8CD04E']) : cypress(['#3E8A44', '#7CC24E'])).size(11 + next() * 5),
  // The balloons at the far end shrink from 14 to 11 and 7. Each is sized before it is handed
  // over, so the numbers that place it are not scaled.
  heavens: () =>
    all(
      overFarEnd(hotAirBalloon(red, '#FFD45E').size(14), -46, 23),
      overFarEnd(hotAirBalloon('#4A90E0', white).size(11), 40, 26),
      overFarEnd(hotAirBalloon('#8A5AD8', '#FFB0C8').size(7), 66, 21),
      overLobby(hotAirBalloon(red, white).size(11), -28, 17),
    ),
  overhangs: () => [awning(-9, 3.9, [red, white])],
};

export default stadiumRecipe(theme);
