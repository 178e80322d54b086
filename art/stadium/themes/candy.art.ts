// A sweet shop's window in mint and cherry red.
import { arch, ball, banded, cone, disc, dome, hoop, pane, turned } from '../../tools/coated/forms.ts';
import { all, gores, many, nth } from '../../tools/coated/shape.ts';
import { awning, tents } from '../kit/roofs.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

const [red, white, mint, lemon, sky] = ['#EE4458', '#FFF8F4', '#4FD0B0', '#FFD84A', '#58B4F0'];
/**
 * Used by k for gumballs, ornaments, hills and flora alike, and as a whole for the litter on the
 * ground.
 */
const sweets = [red, lemon, mint, sky, '#B47AF0', '#FF9A4A'];

/**
 * The number of gores divides the number of sides, so colours change at an edge: 16 sides get 8
 * gores of two sides, 12 sides get 12 of one. The sweet is turned lying flat, tipped to face the
 * front and then lifted to 0.8; its rim reaches down to 0.5, so the stick of 0.6 ends inside it.
 */
const lollipop = (colour: string, sides = 16) =>
  all(
    turned([0.025, 0, 0.025, 0.6], white, { sides: 4 }),
    turned([0, -0.05, 0.3, -0.04, 0.3, 0.04, 0, 0.06], gores(sides > 12 ? 8 : 12, colour, white), { sides })
      .tip(90)
      .up(0.8),
  );

/**
 * Six pieces of 34 degrees make a hook of 204, a little past the half circle. Its centre is 0.26
 * to the left, the same as its radius, so it begins right on top of the stick.
 */
const cane = () =>
  all(
    banded({ foot: 0.08, top: 0.08, height: 1.5, count: 8 }, [red, white], { sides: 7 }),
    many(6, k => hoop(0.26, 0.08, nth([red, white], k), { degrees: 34, steps: 2, sides: 7 }).lean(k * 34)).at(
      -0.26,
      1.5,
    ),
  );

/**
 * Built standing, with the twist of paper at one end repeated at the other by spokes, and laid on
 * its side at the end.
 */
const wrapped = (colour: string) =>
  all(
    ball(0.3, gores(8, colour, white), { sides: 8 }).size(1, 1.3, 1),
    turned([0.04, 0.35, 0.26, 0.7, 0, 0.62], colour, { sides: 6 }).spokes(2),
  ).lean(90);

const gumballs = (count: number) =>
  all(
    turned([1, 0, 0.95, 0.2, 0.75, 0.3, 0.62, 1.3, 0.75, 1.45, 0, 1.45], red, { sides: 14 }),
    all(disc(0.25, '#DCE4F0'), pane(0.36, 0.1, '#7A86A0').at(0, -0.05, 0.02)).at(0, 1, 0.7),
    arch(0.4, 0.4, '#6A1A2A').at(0, 0.28, 0.79),
    ball(0.93, ['#A8DCF0', '#EAF8FF'], { sides: 14 }).up(2.25),
    many(count, k => {
      // Heights rise evenly from -0.72 and stay below 0.43 for whatever count, so y * y is at most
      // 0.52 and the root of 0.7 - y * y below is real.
      const y = -0.72 + (1.15 * k) / count;
      // The centres lie 0.84 from the middle of the globe, so balls of 0.2 come through the glass
      // of 0.93 and can be seen. The turn stays between -100 and 100 degrees, which spends them on
      // the front: of 20, ball 10 has y = -0.145, is 0.82 out and turned by 1375 % 200 - 100 = 75.
      return ball(0.2, nth(sweets, k), { sides: 6 })
        .at(0, 2.25 + y, Math.sqrt(0.7 - y * y))
        .turn(((k * 137.5) % 200) - 100);
    }),
    dome(0.5, 0.25, red).up(3.03),
    ball(0.12, white, { sides: 6 }).up(3.35),
  );

/**
 * The hook of a cane points left; the width of -1 mirrors it to the right, the way the cane leans.
 */
const jar = () =>
  all(
    cone({ foot: 0.45, top: 0.55, height: 0.55 }, mint),
    lollipop(red).size(2).at(0, 0, -0.1),
    lollipop(sky).size(1.45).lean(24).at(0, 0, 0.15),
    cane().size(0.85).size(-1, 1, 1).lean(-16).at(0.1, 0, 0.2),
    wrapped(lemon).size(0.6).at(0, 0.2, 0.65),
  );

export const theme: Theme = {
  id: 'candy',
  hour: hours.noon,
  sky: { colours: ['#FFF0F4', '#B8E8EE', '#7CCBEA'], clouds: ['puffs', '#FFFFFF', '#FFD0E0'] },
  ground: { light: '#62CCAA', dark: '#46B698', pattern: 'swirl', grain: 'smooth', litter: sweets },
  stands: { masonry: 'stripes', wall: '#E8808E', trim: white, seat: '#F4C4CC' },
  boards: {
    ground: '#C2364E',
    ink: white,
    sign: 'M2 28L26 44a26 24 0 0 1 48 0L98 28V72L74 56a26 24 0 0 1-48 0L2 72zM44 36l8-1l6 29l-8 1z',
    sponsors: ['POLAPOP', 'Minty Moo'],
  },
  fans: { shirts: ['#3EB8A4', '#F4ECEC', '#58A8DC'], hat: 'party' },
  land: '#9CE4CC',
  props: [jar, () => gumballs(20)],
  ornament: k => lollipop(nth(sweets, k), 12),
  roof: tents(red, white),
  // The machine is 9.5 times as large here and takes 44 balls, where the prop has 20. What stands
  // beside it is built for the right, leaning outwards, and mirrored to the left.
  landmark: () =>
    all(
      gumballs(44).size(9.5),
      all(
        cane().size(14).size(-1, 1, 1).lean(-5).at(16, 0, 3),
        lollipop(sky).size(24).lean(-8).at(32, 0),
        lollipop(lemon).size(18).lean(-14).at(44, 0, 4),
      ).paired(),
    ),
  neighbour: () => all(gumballs(26), wrapped(mint).lean(50).at(1.5, 1.2)),
  // Hills are 13 in radius throughout; their height and colour alone differ.
  skyline: (next, k) => dome(13, 14 + next() * 10, [nth(sweets, k), '#FFF0F4']),
  flora: (next, k) => lollipop(nth(sweets, k), 12).size(10 + next() * 6),
  overhangs: () => [awning(9, 3.9, [red, white])],
};

export default stadiumRecipe(theme);
