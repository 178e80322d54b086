// An ancient arena of warm stone, after sunset.
import { block, board, cone, dome, drum, hoop, levelHoop, patch, turned } from '../../tools/coated/forms.ts';
import { all, gores, many } from '../../tools/coated/shape.ts';
import { banner, flame, torch } from '../kit/ornaments.ts';
import { cypress } from '../kit/plants.ts';
import { arcade } from '../kit/roofs.ts';
import { hills } from '../kit/skylines.ts';
import { football } from '../kit/sport.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

const [stone, pale, red, bronze] = ['#D9A878', '#F4E2C4', '#A82A36', '#D9A03A'];

/**
 * Stands high + 0.3 tall, because the slab on top adds 0.3 to the shaft. Callers rely on that sum:
 * brazier sets its bowl at 2.4 + 0.3 = 2.7 and armour its helmet at 1.7 + 0.3 = 2.
 */
const column = (high: number) =>
  all(
    block(1.5, 0.4, 1.5, pale),
    turned([0.55, 0, 0.45, high], gores(12, pale, '#DEC8A4'), { sides: 12 }),
    turned([0.45, -0.4, 0.8, 0, 0, 0], pale).up(high),
    block(1.6, 0.3, 1.6, pale).up(high),
  );

const brazier = () =>
  all(
    column(2.4),
    turned([0.3, 0, 0.95, 0.5, 0.95, 0.65, 0, 0.6], bronze).up(2.7),
    flame().size(1.7).up(3.2),
    hoop(0.5, 0.12, '#5E9A48', { steps: 10, sides: 4 }).at(0, 1.5, 0.52),
  );

/**
 * Helmet, shield and spear are shaped round their own origins, then turned and moved; a turn after
 * the move would swing them round the column. The dark patch lies at 0.64, just before the drum of
 * radius 0.62 that would otherwise hide it.
 */
const armour = () =>
  all(
    column(1.7),
    all(
      dome(0.62, 0.75, bronze).up(0.5),
      drum(0.62, 0.55, bronze, { sides: 12 }),
      patch(
        [-0.4, 0.62, 0.4, 0.62, 0.36, 0.42, 0.12, 0.38, 0.14, 0, -0.14, 0, -0.12, 0.38, -0.36, 0.42],
        '#2E1C22',
      ).at(0, 0, 0.64),
      hoop(0.72, 0.24, ['#8A1E2A', '#E0404A'], { degrees: 180, steps: 8 }).size(1, 1, 0.5).up(0.75),
    ).up(2),
    all(dome(0.85, 0.25, red), levelHoop(0.85, 0.07, bronze), dome(0.22, 0.36, bronze, { sides: 8 }))
      .tip(76)
      .at(0.6, 0.88, 0.95),
    all(
      cone({ foot: 0.04, top: 0.04, height: 3.3 }, '#6A4428', { sides: 5 }),
      turned([0, 0, 0.14, 0.15, 0, 0.6], '#DCE2EE', { sides: 4 }).up(3.2),
    )
      .lean(8)
      .at(-0.8, 0, 0.4),
  );

/**
 * The storeys are stacked by hand: columns 6.7 high grow by 1.7 to 11.39 and start at 7, so they
 * end at 18.39 and the beam lies at 18.4; the gable follows at 18.4 + 1.8 = 20.2. Sizing comes
 * before the row, so the spacing stays 4.2.
 */
const temple = () =>
  all(
    block(30, 7, 14, stone),
    block(24, 12, 8, ['#FFB45E', '#8A4A3A']).glow(0.7).at(0, 7, -2),
    column(6.4).size(1.7).row(7, 4.2).at(0, 7, 5),
    block(29, 1.8, 14, pale).up(18.4),
    board([-15.5, 0, 15.5, 0, 0, 6.4], 15, pale).up(20.2),
    patch([-11.5, 0, 11.5, 0, 0, 4.6], red).at(0, 20.9, 7.6),
    football(1.7, '#8A5A1E', '#FFD45E', 10).at(0, 22.7, 7.4),
  );

/**
 * A roof bay is 14.5 wide, so at 1.5 times its size the two in a row stand 21.75 apart to join
 * without a gap.
 */
const aqueduct = () =>
  many(2, k =>
    arcade(stone, pale)()
      .size(1.5, 1.5, 3)
      .row(2, 21.75)
      .up(5 + k * 6.6),
  );

export const theme: Theme = {
  id: 'arena',
  hour: hours.sunset,
  sky: { colours: ['#F5A878', '#A8628A', '#46387A'], clouds: ['streaks', '#FFB48A', '#7A4A82'] },
  ground: { light: '#C99A62', dark: '#B5844F', pattern: 'rings', grain: 'grit' },
  stands: {
    masonry: 'blocks',
    wall: '#B88E6C',
    trim: '#E0C8A4',
    seat: '#8E2E38',
    benches: true,
    steep: true,
  },
  boards: {
    ground: '#6E1E2C',
    ink: '#F2C46A',
    sign: 'M4 30L50 4L96 30v8H4zM12 44h14v38H12zM33 44h13v38H33zM54 44h13v38H54zM74 44h14v38H74zM2 87h96v9H2z',
    sponsors: ['OLIVORUM', 'SANDALIA'],
  },
  fans: { shirts: ['#DCCFB8', '#A8343C', '#C9B898'], hat: 'plume' },
  land: '#8A7A52',
  props: [brazier, armour],
  ornament: k => (k % 2 ? torch(bronze) : banner(red, bronze)),
  roof: arcade(stone, pale),
  // The aqueduct is 43.5 wide round its middle at 39, so it starts at 17.25, just where the
  // temple's base ends at 15 times 1.15. Another size for the temple needs another place for the
  // aqueduct.
  landmark: () =>
    all(temple().size(1.15), all(aqueduct().at(39, 0, -2), brazier().size(4.4).at(23, 0, 8)).paired()),
  neighbour: temple,
  skyline: hills([['#6A4A72', '#8A5E7E']], 20),
  flora: next => cypress().size(13 + next() * 6),
};

export default stadiumRecipe(theme);
