// A pitch cleared between heaps of old cars, in the late sun.
import { block, cone, disc, drum, levelHoop, pane, turned, wire } from '../../tools/coated/forms.ts';
import { all, type Coat, many, nth } from '../../tools/coated/shape.ts';
import { car } from '../kit/cars.ts';
import { overFarEnd, sun } from '../kit/heavens.ts';
import { lattice } from '../kit/houses.ts';
import { flame } from '../kit/ornaments.ts';
import { peak } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Piles up wrecked cars, tyres and drums in several arrangements and offers them to stadiumRecipe
 * as a theme. Control runs from wreck, a single rusted car, to wrecks, a crooked stack, which then
 * serves as prop, landmark and neighbour at different scales. Variety comes from shifting an index
 * into the shared paint list, so adding or reordering paints recolours cars, roof sheets, drums
 * and heaps alike.
 */
const [yellow, rust, rubber, iron] = ['#F2B52A', '#A85A30', '#444654', '#5E6270'];
const paints: Coat[] = ['#48B4D0', '#E8503C', '#84C458', '#F8D45A', '#B088E0'];

/**
 * Lies flat near the ground. The stack in tyresAndFire sets one every 0.29, a little less than its
 * thickness, so the tyres touch.
 */
const tyre = () => levelHoop(0.36, 0.16, rubber, { steps: 10, sides: 5 }).up(0.15);
const oilDrum = (coat: Coat) =>
  all(
    drum(0.34, 0.9, coat, { sides: 8 }),
    many(2, k => turned([0.36, 0, 0.36, 0.05], '#4A3028', { sides: 8 }).up(0.26 + k * 0.32)),
  );
/**
 * around(2) applies to the rust patches alone and repeats them on the car's other side. They sit
 * at z 0.87, against the bodywork.
 */
const wreck = (paint: Coat) =>
  all(
    car(paint, '#3A4450'),
    many(3, k =>
      disc(0.16 + k * 0.04, rust, { sides: 6 })
        .size(1.5, 1, 1)
        .at(k * 1.3 - 1.4, 0.95 - (k % 2) * 0.2, 0.87),
    ).around(2),
  );
/**
 * Turning and leaning come before at(), so each car tilts about its own foot and not about the
 * bottom of the stack. Even cars lean -4 and shift to x -0.2, odd ones face the other way, lean 5
 * and shift to 0.2. first moves the starting paint: wrecks(4, 2) asks for indices 2 to 5, one past
 * the five paints, which nth has to cope with.
 */
const wrecks = (count: number, first = 0) =>
  many(count, k =>
    wreck(nth(paints, k + first))
      .size(1, 0.8, 1)
      .turn(k % 2 ? 168 : 8)
      .lean(k % 2 ? 5 : -4)
      .at((k % 2) * 0.4 - 0.2, k * 1.42),
  );

const tyresAndFire = () =>
  all(
    many(5, k => tyre().at(-0.45 + (k % 2) * 0.08, k * 0.29)),
    oilDrum(paints[1]).at(0.5, 0, 0.2),
    flame().size(0.9).at(0.5, 0.85, 0.2),
    tyre().tip(75).size(0.8).at(-0.1, 0.42, 0.5),
    cone({ foot: 0.2, top: 0.03, height: 0.5 }, '#F07A24', { sides: 7 }).lean(12).at(-0.42, 1.4),
  );

/**
 * The jib is a lattice laid on its side, from x = -9 to 31. Hook cable, magnet and hanging wreck
 * share x of about 22, and their heights follow one another, so move them together. The stay
 * passes over the mast's tip at 27 + 6 = 33.
 */
const crane = () =>
  all(
    lattice(3, 27, yellow),
    lattice(2, 40, yellow).lean(-90).at(-9, 27.5),
    block(5, 4, 4, '#D0503C').at(1.5, 22.4, 1),
    pane(2.6, 1.8, '#BFE2F4').at(2.2, 24, 3.1),
    block(4, 3.5, 3, iron).at(-8, 24),
    wire([-8, 28.5, 0, 0, 33, 0, 26, 28.5, 0], 0.12, rubber),
    cone({ foot: 1.2, top: 0, height: 6 }, yellow, { sides: 4 }).up(27),
    wire([22, 27, 0, 22, 22, 0], 0.15, rubber),
    turned([0, 0, 3, 0, 3, 1, 1, 2, 0, 2], iron).at(22, 20.4),
    wreck(paints[1]).size(2.9).lean(-9).at(21.2, 14.7),
  );

/**
 * Draws from next in a fixed order: the peak, the height, then once per block. An added draw
 * shifts the values behind it. Blocks spread less as they climb: the first strays up to 11
 * sideways for draws between 0 and 1, the seventh only 2.
 */
const heap = (next: () => number, k: number) =>
  all(
    peak(next, ['#6A4A3C', '#8A624A'], '#9A7458', 8).size(20, 13 + next() * 6, 14),
    many(7, n =>
      block(4, 2.2, 2.6, nth(paints, n + k))
        .lean(n * 47)
        .turn(n * 20)
        .at((next() - 0.5) * (22 - n * 3), 4 + n * 1.6, 8 - n),
    ),
  );

export const theme: Theme = {
  id: 'scrapyard',
  hour: hours.golden,
  sky: { colours: ['#FFD890', '#E8C0A0', '#6E9CC0'], clouds: ['streaks', '#FFE8B8', '#D89A78'] },
  ground: {
    light: '#BC9462',
    dark: '#A47E56',
    pattern: 'lanes',
    grain: 'grit',
    drift: '#8AA04A',
    litter: [rust, '#6A707E', '#48B4D0'],
  },
  stands: { masonry: 'sheets', wall: '#6E8488', trim: rust, seat: '#B8863A', benches: true },
  boards: {
    ground: '#3A5058',
    ink: yellow,
    sign: 'M62 4a26 26 0 0 0-18 36L6 78a11 11 0 0 0 16 16L60 56A26 26 0 0 0 96 34L80 46L62 38L58 22L74 6z',
    sponsors: ['Dent & Sons', 'RUSTIKO'],
  },
  fans: { shirts: ['#4A6080', '#A8603A', '#5E6A5A'], hat: 'goggles' },
  land: '#8A6C4E',
  props: [() => wrecks(3), tyresAndFire],
  // The tyre is stood up and lifted by 0.36, about its outer radius after scaling, (0.36 + 0.16) ×
  // 0.7, so it rests on the ground.
  ornament: k => (k % 2 ? oilDrum(nth(paints, k)).size(0.7) : tyre().tip(85).size(0.7).up(0.36)),
  // Sheets are 3.9 wide at a spacing of 3.6, so they overlap; the posts use that same spacing.
  // Adding k moves the colours along from one roof section to the next.
  roof: k =>
    all(
      many(4, n =>
        block(3.9, 0.12, 5, nth(paints, n + k))
          .glow(0.5)
          .tip(-16)
          .lean(n % 2 ? 5 : -4)
          .at(n * 3.6 - 5.4, 3.2 + (n % 2) * 0.3, 2),
      ),
      block(0.2, 3, 0.2, iron).row(4, 3.6),
    ),
  landmark: () =>
    all(
      crane().at(-14, 0),
      wrecks(5).size(3).at(-36, 0, 5),
      wrecks(4, 2).size(3).at(28, 0, 6),
      wrecks(5, 3).size(2.8).turn(-20).at(44, 0, 4),
    ),
  neighbour: () => all(wrecks(5, 1), wrecks(3, 4).turn(20).at(-4.2, 0)),
  skyline: heap,
  heavens: () => overFarEnd(sun(7, '#FFF4D0', '#FFD890'), 52, 27, 22),
};

export default stadiumRecipe(theme);
