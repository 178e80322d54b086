// A land of cake, with chocolate underfoot and mountains of ice cream.
import {
  ball,
  banded,
  block,
  dome,
  drum,
  hoop,
  levelHoop,
  pane,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, gores, many, nth } from '../../tools/coated/shape.ts';
import { flame } from '../kit/ornaments.ts';
import { awning } from '../kit/roofs.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

const [pink, cream, chocolate, wafer, cherry] = ['#FF9AC4', '#FFF6EA', '#7A4630', '#E8B46E', '#E02848'];
const scoops = [pink, '#A8EAD0', '#FFE9A0', '#C9B0F4'];

const berry = () =>
  all(ball(0.16, cherry, { sides: 8 }), wire([0, 0.1, 0, 0.08, 0.36, 0], 0.015, '#5E8A3A', { sides: 3 }));

/**
 * The rings of icing narrow from 0.56 to 0.38 and 0.2. The last is as thick as its radius, 0.2, so
 * its hole closes and the berry has something to sit on.
 */
const cupcake = () =>
  all(
    turned([0.5, 0, 0.72, 0.7], gores(16, '#7CC8F0', '#5AAEE0'), { sides: 16 }),
    many(3, k =>
      levelHoop(0.56 - k * 0.18, 0.24 - k * 0.02, [pink, '#FFD0E4'], { sides: 6 }).up(0.82 + k * 0.28),
    ),
    berry().size(1.3).up(1.7),
  );

/**
 * The second scoop takes the next colour after k, so the two differ. The tip of the cone is at 0
 * and the top at 0.92 + 0.19 = 1.11, which neighbour needs for its berry.
 */
const iceCream = (k: number, sides = 10) =>
  all(
    turned([0.02, 0, 0.2, 0.55], ['#C98A46', wafer], { sides }),
    ball(0.23, nth(scoops, k), { sides }).up(0.65),
    ball(0.19, nth(scoops, k + 1), { sides }).up(0.92),
  );

/**
 * The icing is thinner than the dough, 0.31 against 0.34, but 0.09 further forward, so it shows at
 * the front and stays hidden behind. The sprinkles lie at 0.41, just before its face at 0.4. Their
 * first lean twists each in place; the second, about 360 / 14, spreads them round the ring. The
 * lift of 0.96 is 0.62 + 0.34, which sets the doughnut on the ground.
 */
const doughnut = (icing: string) =>
  all(
    hoop(0.62, 0.34, wafer, { steps: 14, sides: 7 }),
    hoop(0.62, 0.31, icing, { steps: 14, sides: 7 }).at(0, 0, 0.09),
    many(14, k =>
      pane(0.05, 0.15, nth([cream, '#FFD84A', '#58B4F0'], k))
        .lean(k * 70)
        .at(0, 0.54 + (k % 3) * 0.07, 0.41)
        .lean(k * 25.7),
    ),
  ).up(0.96);

const cake = () =>
  all(
    many(3, k => {
      // The lowest tier stands on the ground, as k && gives 0 for the first; the others start on
      // the top of the one below. Radius, foot and top are 16, 0, 12, then 11.6, 12, 18, then 7.2,
      // 18, 24.
      const [radius, foot, top] = [16 - k * 4.4, k && 6 + k * 6, 12 + k * 6];
      // Eleven drips fan over the front, from -80 to 80 degrees on the lowest tier and from -110
      // to 110 on the smallest, where a wider step makes up for the shorter radius. Odd ones are
      // longer.
      const drip = (n: number) =>
        ball(1.15, cream, { sides: 6 })
          .size(1.2, 1.2 + (n % 2) * 0.7, 0.6)
          .at(0, top - 1, radius)
          .turn((n - 5) * (16 + k * 3));
      // The icing ends 0.2 above the tier, and cherries of radius 0.9 at 0.8 sink slightly into
      // it. They stand 1.3 inside the rim, which on the lowest tier is 14.7, clear of the next
      // tier at 11.6.
      return all(
        drum(radius, top - foot, [pink, chocolate, pink][k], { sides: 20 }).up(foot),
        drum(radius + 0.3, 1.2, cream, { sides: 20 }).up(top - 1),
        many(11, drip),
        ball(0.9, cherry, { sides: 6 })
          .at(0, top + 0.8, radius - 1.3)
          .around(10 - k * 2),
      );
    }),
    all(
      banded({ foot: 0.5, top: 0.5, height: 4, count: 4 }, ['#58B4F0', cream], { sides: 6 }),
      flame().size(2.2).up(4),
    )
      .row(3, 3)
      .up(24),
  );

export const theme: Theme = {
  id: 'candyland',
  hour: { shade: [1, 0.88, 0.96], sun: [1, 0.99, 0.97] },
  sky: { colours: ['#FFEAD8', '#F8BCDC', '#C0A0EC'], clouds: ['puffs', '#FFFFFF', '#FFD8EC'] },
  ground: {
    light: '#A86C4A',
    dark: '#8E583C',
    pattern: 'checks',
    grain: 'smooth',
    drift: '#FFB4D2',
    litter: [cream, pink, '#FFD84A', '#7CD0F8'],
  },
  stands: { masonry: 'wafer', wall: '#D9A868', trim: '#F58AB4', seat: '#E880AA', benches: true, snow: true },
  boards: {
    ground: '#B8568A',
    ink: cream,
    sign: 'M22 60h56L70 96H30zM14 54q-4-18 14-20q0-16 16-15a8 8 0 1 1 12 0q16-1 16 15q18 2 14 20z',
    sponsors: ['Wuppa Wafers', 'Gateaulo'],
  },
  fans: { shirts: ['#B494DC', '#F0A8C8', '#9C80CC'], hat: 'party' },
  land: '#FFC8DE',
  props: [cupcake, () => doughnut(pink)],
  ornament: k => iceCream(k, 6),
  // The four puffs stand 3.6 apart from -5.4 to 5.4. The step to the next bay is 14.5 - 10.8 =
  // 3.7, so the row runs on evenly over the joints.
  roof: () =>
    all(
      block(14.5, 1.4, 0.8, wafer),
      many(4, k =>
        turned([1.2, 0, 1.5, 0.6, 0.9, 1.1, 1, 1.5, 0.4, 2, 0, 2.8], [nth(scoops, k), cream], {
          sides: 8,
        }).at(k * 3.6 - 5.4, 1.4),
      ),
    ),
  landmark: () =>
    all(
      cake(),
      doughnut(chocolate).size(9).turn(15).at(-30, 4, 3),
      iceCream(0).size(25).lean(-8).at(24, 0, 3),
      cupcake().size(9).at(43, 4, 3),
      iceCream(2).size(20).lean(8).at(-46, 0, 3),
    ),
  neighbour: () =>
    all(iceCream(3, 12), berry().size(0.35).up(1.14), doughnut('#A8EAD0').size(0.36).at(-0.55, 0.1)),
  // The sauce begins at 13.4 and ends at 21, one above the top of the scoop, so it covers it; the
  // cherry of radius 2 rests inside at 20. Size comes last and keeps these fits in every hill.
  skyline: (next, k) =>
    all(
      dome(20, 20, nth(scoops, k)),
      dome(14.6, 7.6, k % 2 ? cream : chocolate).up(13.4),
      ball(2, cherry, { sides: 6 }).up(22),
    ).size(0.8 + next() * 0.4),
  overhangs: () => [awning(-9, 3.9, [pink, cream])],
};

export default stadiumRecipe(theme);
