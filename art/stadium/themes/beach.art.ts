// On the sand below the lighthouse.
import {
  arch,
  ball,
  banded,
  block,
  board,
  cone,
  dome,
  drum,
  foil,
  hoop,
  rock,
  turned,
} from '../../tools/coated/forms.ts';
import { all, gores, halo, many, nth } from '../../tools/coated/shape.ts';
import { overFarEnd, sun } from '../kit/heavens.ts';
import { bunting } from '../kit/ornaments.ts';
import { palm } from '../kit/plants.ts';
import { thatch } from '../kit/roofs.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

const [red, white, teal, yellow, sand] = ['#F0544A', '#FFFBF2', '#22B8C8', '#FFD04A', '#E8C884'];

/**
 * The outline goes out along the underside to the rim at 0.55 and back over the top, so the canopy
 * is closed when seen from below. There are as many gores as sides, which gives each flat side one
 * colour; the number must be even for red and white to alternate all round.
 */
const parasol = (colour: string, sides = 12) =>
  all(
    turned([0.02, 0, 0.02, 0.9], white, { sides: 4 }),
    turned([0, 0.84, 0.55, 0.76, 0.32, 0.94, 0, 1], gores(sides, colour, white), { sides }),
  );
/**
 * Has radius 1 round its own centre, so whoever places it must lift it by its size, as sandCastle
 * does with 0.22 and 0.22.
 */
const beachBall = () =>
  ball(1, gores(6, red, white, teal, white, yellow, white), { sides: 12 })
    .lean(30)
    .tip(30);
/**
 * A ball pressed flat. The white stripe is narrower but thicker, 0.075 against 0.06, and so shows
 * on both faces. Lifted by 0.85 with a half length of 1.05, the board sticks 0.2 into the sand.
 */
const surfboard = (colour: string) =>
  all(ball(1, colour).size(0.27, 1.05, 0.06), ball(1, white, { sides: 8 }).size(0.06, 1.03, 0.075)).up(0.85);

/**
 * The ring is made of eight pieces of 45 degrees, each leaned by k * 45 to close the circle,
 * because a piece carries one colour. The whole ring is tipped back afterwards.
 */
const surfCorner = () =>
  all(
    surfboard(red).lean(12).at(-0.4, 0),
    surfboard(yellow).lean(-4).size(1.1).at(0.05, 0, -0.15),
    surfboard(teal).lean(-18).size(0.9).at(0.4, 0, 0.1),
    many(8, k => hoop(0.3, 0.1, nth([red, white], k), { degrees: 45, steps: 2, sides: 6 }).lean(k * 45))
      .tip(-15)
      .at(-0.3, 0.38, 0.4),
  );

/**
 * The battlements go round a tower while it still stands at the origin; only then does row make
 * two of it. In the other order the blocks would circle the middle of the castle.
 */
const sandCastle = () =>
  all(
    block(1.1, 0.4, 0.6, sand),
    all(
      cone({ foot: 0.24, top: 0.18, height: 0.62 }, sand, { sides: 8 }),
      block(0.08, 0.1, 0.08, sand).at(0, 0.62, 0.14).around(5),
    )
      .row(2, 1.1)
      .at(0, 0, 0.25),
    cone({ foot: 0.3, top: 0.2, height: 0.9 }, sand, { sides: 8 }),
    arch(0.2, 0.28, '#8A6838').at(0, 0, 0.32),
    parasol(red).size(1.9).lean(-10).at(-0.2, 0, -0.45),
    beachBall().size(0.22).at(0.2, 0.22, 0.75),
  );

/**
 * Each part starts where the one below ends: the tower from 5 to 23, the gallery to 23.6, the lamp
 * to 26.6, then the cap. The windows must follow the taper: at 9.6 the wall has a radius of 3.62
 * and the window is at 3.7, at 16.8 they are 3.02 and 3.08.
 */
const lighthouse = () =>
  all(
    many(4, k =>
      rock(5.5, ['#8A8E98', '#C4C4C0'], { seed: k })
        .at(4, 3)
        .turn(k * 90),
    ),
    banded({ foot: 4, top: 2.5, height: 18, count: 5 }, [red, white], { sides: 14 }).up(5),
    cone({ foot: 3.7, top: 3.7, height: 0.6 }, '#2E3A54', { sides: 14 }).up(23),
    all(
      drum(2, 3, '#FFF0A0', { sides: 8 }).glow(),
      block(0.25, 3, 0.25, '#2E3A54').at(0, 0, 2).around(8),
      halo(6, '#FFF4C0').at(0, 1.5, 2.5),
    ).up(23.6),
    dome(2.5, 2.4, red).up(26.6),
    many(2, k => arch(1.1, 1.7, '#2E5A8A').at(0, 9.6 + k * 7.2, 3.7 - k * 0.62)),
  );

/**
 * Seven balls of foam follow the crest of the outline, the middle one of radius 1.9 and the outer
 * ones of 1.3. The two lists hold their x and y, so another count needs both lists changed as
 * well.
 */
const wave = () =>
  all(
    board(
      [-20, 0, 12, 0, 6, 6, 3, 11, 4, 15, 8, 16, 10, 14, 11, 17, 7, 21, 0, 21.5, -6, 17, -11, 9],
      6,
      ['#1484C0', '#4ADCE0'],
      { bevel: 0.8 },
    ),
    many(7, k =>
      ball(1.9 - Math.abs(k - 3) * 0.2, white, { sides: 7 })
        .glow(0.7)
        .size(1, 1, 2)
        .at([-6, -3, 0, 3.5, 7, 9.6, 10.6][k], [17, 19.8, 21.2, 21.5, 20.6, 18.2, 15.4][k]),
    ),
  );

const boat = () =>
  all(
    board([-4, 0, 4, 0, 5.5, 2, -5, 2], 3, red),
    foil([0, 2.6, 0, 14, -5, 2.6], white),
    foil([0.5, 2.6, 0.5, 12, 5, 2.6], yellow),
  );

/** Flags on a line high over the far goal. */
const flagLine = () => ({
  shape: all(
    bunting(40, 32, [red, yellow, teal, white]).up(16.04),
    cone({ foot: 0.2, top: 0.12, height: 16.2 }, white, { sides: 6 }).at(20, 0).paired(),
  ).at(0, 0, 77.6),
  boxes: [{ xMin: -20, xMax: 20, zMin: 77.5, zMax: 77.75, bottom: 11.19 }],
});

export const theme: Theme = {
  id: 'beach',
  hour: hours.noon,
  sky: { colours: ['#E4FAFC', '#86DAF8', '#38A8F0'], clouds: ['puffs', '#FFFFFF', '#D0F0FA'] },
  ground: {
    light: '#E8C47E',
    dark: '#D9B068',
    pattern: 'ripples',
    grain: 'grit',
    litter: ['#FFF4E8', '#F8A090'],
  },
  stands: { masonry: 'planks', wall: '#6ABCC4', trim: white, seat: '#F4EEDC', benches: true },
  boards: {
    ground: '#127AA8',
    ink: '#E8FCFF',
    sign: 'M2 78Q20 76 28 46Q38 12 68 14Q90 18 90 40Q78 30 68 38Q58 52 70 68Q80 78 98 78V92H2z',
    sponsors: ['Koko Loko', 'SURFOLA'],
  },
  fans: { shirts: ['#34B4C8', '#F4F0E4', '#3A8ED8'], hat: 'straw' },
  land: '#34C0D8',
  props: [surfCorner, sandCastle],
  // Eight sides in place of twelve, since some fifty of these are built.
  ornament: k => parasol(nth([red, teal, yellow], k), 8),
  roof: thatch(['#C9A050', '#F4DC94']),
  // The lighthouse is 29 high and grows to 31.9, just within the 32 m that are seen. A negative
  // width mirrors a palm, so that two of the same shape do not look alike.
  landmark: () =>
    all(
      lighthouse().size(1.1).at(8, 0),
      wave().size(1.25).at(-38, 0, -4),
      palm().size(24).at(28, 0, 8),
      palm().size(-20, 20, 20).at(48, 0, 8),
      palm().size(20).at(-60, 0, 8),
    ),
  neighbour: () => all(lighthouse(), palm().size(-22, 22, 22).at(-9, 0, 3)),
  // Two of three places stay empty, since all() without parts gives a shape with nothing in it;
  // thirty places make ten boats. A number is drawn from next for the boats alone.
  skyline: (next, k) => (k % 3 ? all() : boat().size(1.1 + next() * 0.4)),
  // Half the places get a palm, which thins the seventy down to 35.
  flora: (next, k) => (k % 2 ? all() : palm().size(12 + next() * 6)),
  heavens: () => overFarEnd(sun(5, '#FFFBE0', '#FFF8C0'), -50, 36),
  overhangs: () => [flagLine()],
};

export default stadiumRecipe(theme);
