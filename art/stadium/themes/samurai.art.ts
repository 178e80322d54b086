// A castle among cherry trees, with the sun going down behind a snowy peak.
import { ball, block, board, cone, disc, foil, limb, patch, turned } from '../../tools/coated/forms.ts';
import { all, type Coat, many, nth } from '../../tools/coated/shape.ts';
import { overFarEnd, sun } from '../kit/heavens.ts';
import { gabled, pagoda } from '../kit/houses.ts';
import { paperLantern } from '../kit/ornaments.ts';
import { greatTree, roundTree } from '../kit/plants.ts';
import { awning, pavilion } from '../kit/roofs.ts';
import { hills } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Makes a castle scene at sunset and passes it on as a theme. The builders below shape single
 * objects, while the theme's callbacks place them and choose variants by index. The blossom coats
 * are shared by the large landmark trees, the neighbour's tree and the flora, so recolouring them
 * changes all of these together. Many placements repeat a size given elsewhere, such as a storey
 * height or a drum's rim, and have to be changed along with it.
 */
const [red, white, tiles, gold, black] = ['#C9343A', '#FBF4E8', '#3A4660', '#F2C24A', '#2A2430'];
const blossom: Coat[] = [
  ['#E8709A', '#FFC4D6'],
  ['#F28AB0', '#FFDCE6'],
];

/**
 * The gables climb by 4.6, the pagoda's storey height, while getting narrower and moving back with
 * the shrinking walls: width 7 at z 8.6, then 5 at 6.6. The pagoda is raised by 8, the height of
 * the stone base.
 */
const keep = () =>
  all(
    cone({ foot: 16, top: 12, height: 8 }, ['#6E6A74', '#9A949A'], { sides: 4 }),
    pagoda({ storeys: 4, wide: 16, high: 4.6, shrink: 0.19 }, white, tiles, gold).up(8),
    many(2, k => gabled(7 - k * 2, 0.4, 3, white, tiles, 0.36).at(0, 13 + k * 4.6, 8.6 - k * 2)),
    limb([1.4, 28, 0, 0.5, 2, 29, 0, 0.35, 1.5, 30, 0, 0.05], gold, { sides: 5, steps: 2 }).paired(),
  );

/**
 * The drum is lathed about the upright axis, then tipped so that it faces forward. Its skin
 * repeats the rim's numbers, radius 0.62 and distance 0.45, and closes the front end only. The
 * painted marks and studs lie 0.01 ahead of the skin to stay visible.
 */
const warDrum = () =>
  all(
    block(0.12, 1.1, 0.12, black).lean(18).at(0.62, 0, 0.3).paired().around(2),
    block(1.2, 0.1, 0.7, black).up(0.3),
    all(
      turned([0.62, -0.45, 0.74, -0.15, 0.74, 0.15, 0.62, 0.45], '#A8402A', { sides: 14 }).tip(90),
      all(
        disc(0.62, '#F2E2C0', { sides: 16 }),
        patch(
          [0, 0.04, 0.16, 0.1, 0.2, 0.26, 0.06, 0.42, -0.2, 0.42, -0.38, 0.26, -0.14, 0.3, -0.1, 0.14],
          red,
        )
          .spokes(3)
          .at(0, 0, 0.01),
        disc(0.035, black, { sides: 6 }).at(0, 0.56, 0.01).spokes(14),
      ).at(0, 0, 0.45),
    ).up(1.35),
  );

/**
 * Each ring of the skirt starts wider than the one below ends: the first narrows to 0.46, the
 * second begins at 0.52. That makes the overhanging plates. Rings are 0.2 high but set 0.19 apart,
 * so no gap opens between them.
 */
const armour = () =>
  all(
    block(1.1, 0.4, 0.8, black),
    many(4, k =>
      cone({ foot: 0.58 - k * 0.06, top: 0.46 - k * 0.03, height: 0.2 }, [gold, red], { sides: 8 }).up(
        0.4 + k * 0.19,
      ),
    ),
    many(3, k =>
      block(0.36, 0.13, 0.42, [gold, red])
        .lean(-35)
        .at(0.5 + k * 0.08, 1.12 - k * 0.13),
    ).paired(),
    ball(0.25, black, { sides: 8 }).at(0, 1.36, 0.08),
    patch([0.04, 1.38, 0.18, 1.44, 0.16, 1.37], white).glow().paired().at(0, 0, 0.33),
    turned([0.52, 0, 0.32, 0.22, 0.28, 0.4, 0, 0.52], red).tip(-16).at(0, 1.3, -0.06),
    board([0, 1.56, 0.3, 1.68, 0.46, 2.15, 0.2, 1.8, 0, 1.7], 0.04, gold).glow(0.4).paired().at(0, 0, 0.3),
  );

const warFlag = () =>
  all(
    turned([0.02, 0, 0.02, 1.4], black, { sides: 4 }),
    foil([0, 1.36, 0.36, 1.36, 0.36, 0.4, 0, 0.4], white),
    disc(0.12, red, { sides: 10 }).at(0.18, 1.08, 0.01),
  );

/**
 * The snow cap starts at radius 13.4, outside the mountain's rim of 13, and so covers the seam;
 * its profile dips from 32 to 31 for a crater. The tongues tip by 50 degrees to lie on the slope,
 * which falls 11 over a run of 13. They must be pushed out to 13.3 before turning, or they would
 * spin in place instead of spreading round the peak at 360 / 16 = 22.5 degrees.
 */
const snowyPeak = () =>
  all(
    turned([48, 0, 26, 12, 13, 23], ['#9A6A9A', '#7A6AA8'], { sides: 16 }),
    turned([13.4, 22.6, 5, 32, 0, 31], white, { sides: 16 }),
    many(16, k =>
      foil([-2.7, 0, 2.7, 0, 0, -3 - (k % 2) * 2.4], white)
        .tip(-50)
        .at(0, 22.9, 13.3)
        .turn(k * 22.5 + 11),
    ),
  );

export const theme: Theme = {
  id: 'samurai',
  hour: hours.sunset,
  sky: { colours: ['#FFD8A0', '#F4947A', '#B85A80'], clouds: ['streaks', '#FFE4C0', '#E8808A'] },
  ground: { light: '#8AA85A', dark: '#72944E', pattern: 'checks', litter: ['#FFC4D6', '#F590B4'] },
  stands: { masonry: 'boulders', wall: '#7A747E', trim: black, seat: '#A83238', benches: true },
  boards: {
    ground: '#7E1E28',
    ink: '#FBE8C8',
    sign: 'M50 90L2 42Q50-8 98 42zM47 70L24 32l-6 5zM50 66l4-42h-8zM53 70L76 32l6 5z',
    sponsors: ['Katanori', 'Mochi Mochi'],
  },
  fans: { shirts: ['#38446A', '#A8383E', '#2C3654'], hat: 'headband' },
  land: '#6E8A52',
  props: [armour, warDrum],
  ornament: k => (k % 2 ? warFlag() : paperLantern('#F0503C')),
  roof: pavilion(tiles, red, gold),
  // The peak is squashed to half its depth in z and set back at -26, behind the keep and the
  // trees.
  landmark: () =>
    all(
      keep().size(1.08).at(-6, 0, 2),
      snowyPeak().size(1, 1.05, 0.5).at(42, 0, -26),
      greatTree(blossom, '#4A3038', 7).size(19).at(-36, 0, 6),
      greatTree(blossom, '#4A3038', 7).size(15).at(18, 0, 10),
    ),
  neighbour: () =>
    all(
      pagoda({ storeys: 5, wide: 7, high: 3, shrink: 0.11 }, red, tiles, gold),
      cone({ foot: 0.3, top: 0.05, height: 4 }, gold, { sides: 5 }).up(16),
      greatTree(blossom, '#4A3038', 7).size(11).at(-9, 0),
    ),
  skyline: hills([['#8A5A86', '#A8709A']], 14),
  // Unlike a theme that leaves gaps, this plants a tree for every k, moving through the blossom
  // coats by index. A draw of 0.5 gives size 11.
  flora: (next, k) => roundTree(nth(blossom, k), '#4A3038').size(9 + next() * 4),
  heavens: () => overFarEnd(sun(13, '#F0483C', '#FFB080'), -32, 29, 6),
  overhangs: () => [-9, 9].map(x => awning(x, 3.9, [red, white])),
};

export default stadiumRecipe(theme);
