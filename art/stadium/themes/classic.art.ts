// The town's own ground on a fine afternoon, with its club house.
import {
  arch,
  archOutline,
  banded,
  block,
  board,
  cone,
  disc,
  drum,
  foil,
  pane,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, many, nth } from '../../tools/coated/shape.ts';
import { clockTower, cottage, gabled, pennant, windows } from '../kit/houses.ts';
import { roundTree } from '../kit/plants.ts';
import { shellRoof } from '../kit/roofs.ts';
import { hills } from '../kit/skylines.ts';
import { floodlight, football, trophy } from '../kit/sport.ts';
import { hours } from '../light.ts';
import { colouredSeatsRecipe, stadiumRecipe } from '../stadium.ts';
import { goalStandHeight } from '../terrace.ts';
import type { Theme } from '../theme.ts';

/**
 * Builds the props, the building and the scenery of one stadium look from simple coated forms and
 * gathers them in a single theme object. Most models are functions without arguments, put into the
 * theme uncalled, so a shape comes into being when one is called; the roof and the skyline are
 * made by calls while the module loads. The colours named here are shared by the models and some
 * theme fields, so a change to one shows in several places. The finished theme goes to two
 * recipes, whose results form the default export.
 */
const [blue, white, yellow, brick, tiles] = ['#2F6FE4', '#F7F9FC', '#FFB52E', '#D9805A', '#4A6394'];

/** A wall for practising free kicks: three tin players on a sledge. */
const practiceWall = () =>
  all(
    block(1.8, 0.08, 1.5, '#5A6478'),
    all(
      wire([0.13, 0, 0, 0.13, 0.9, 0], 0.035, '#5A6478').paired(),
      block(0.56, 0.8, 0.14, yellow, { bevel: 0.06 }).up(0.82),
      block(0.5, 0.26, 0.15, blue, { bevel: 0.04 }).up(0.66),
      pane(0.1, 0.5, white).row(3, 0.22).at(0, 1, 0.08),
      drum(0.21, 0.12, yellow, { sides: 12 }).tip(90).at(0, 1.855, -0.06),
      disc(0.03, '#2A3140', { sides: 6 }).at(0.07, 1.88, 0.07).paired(),
    ).row(3, 0.62),
    football(0.2, undefined, undefined, 10).at(0.5, 0.28, 0.5),
  );

/**
 * A shelf top lies at 0.2 + 0.06 and a ball has radius 0.19, which gives the 0.45 of the lowest
 * balls; shelves and balls then climb by the same 0.46 and must change together. The remainder of
 * k by 3 picks the column and the quotient the shelf, so k = 6 is alone on the third shelf and is
 * moved 0.3 inwards, to x = -0.14. Balls 0, 3 and 6 get their own colours, while undefined leaves
 * the rest to the defaults of football.
 */
const ballTrolley = () =>
  all(
    many(3, k => block(1.5, 0.06, 0.8, blue).up(0.2 + k * 0.46)),
    wire([0.72, 0.1, 0.37, 0.72, 1.5, 0.37, 0.72, 1.5, -0.37, 0.72, 0.1, -0.37], 0.03, white).paired(),
    drum(0.11, 0.06, '#2A3140', { sides: 8 }).tip(90).at(0.62, 0.11, 0.38).paired(),
    many(7, k =>
      football(0.19, k % 3 ? undefined : '#E0502E', k % 3 ? undefined : '#FFD45E', 8)
        .turn(k * 50)
        .at(((k % 3) - 1) * 0.44 + (k > 5 ? 0.3 : 0), 0.45 + Math.floor(k / 3) * 0.46, 0.1),
    ),
  );

/** Blue stairs up the stand; at their foot the tunnel, with steps inside and a flag on either side. */
const playersTunnel = () => {
  const [deep, step, edge] = ['#1F3F86', '#2C56AC', '#6A94E0'];
  // The block is sunk by its own height so that its top lies at 0, and the whole step can then be
  // lifted by the height of the terrace.
  const stair = (k: number) => {
    // Steps are 0.5 apart and 0.5 deep, so they meet without a gap. With k from 0 to 25, z runs
    // from -8.5 to -21, and the height is asked anew for each z so that the stairs follow the
    // stand.
    const z = -8.5 - k * 0.5;
    return all(
      block(0.86, 0.65, 0.5, [deep, step]).up(-0.65),
      block(0.9, 0.06, 0.06, edge).at(0, -0.05, 0.26),
    ).at(0, goalStandHeight(z) + 0.24, z);
  };
  // Pole and cloth both start at x = 0. The flag has to be moved aside before it is paired, or the
  // two poles would stand in the same spot.
  const flag = all(
    wire([0, 0, 0, 0, 1.3, 0], 0.025, '#8CA4D0'),
    foil([0, 1.28, 0, 0.8, 0.34, 0.94, 0.74, 0.98, 0.36, 1.14], '#4B78CC'),
  );
  // Each layer lies a little further forward, at 0.18 and then 0.22, or the frame would hide it.
  // The four panes grow narrower, from 1.04 to 0.74, higher and darker, which gives a flat opening
  // the look of depth.
  const tunnel = all(
    board(archOutline(1.3, 1.24), 0.3, step, { bevel: 0.04 }),
    arch(1.04, 1.1, '#0E1C3E').at(0, 0, 0.18),
    many(4, k =>
      pane(1.04 - k * 0.1, 0.1, ['#4470C4', '#33579E', '#25427C', '#19305E'][k]).at(0, k * 0.13, 0.22),
    ),
  );
  return all(many(26, stair), all(tunnel, flag.at(0.95, 0).paired()).at(0, 1.08, -7.7));
};

/**
 * The hall is turned so that its length of 46 runs across, which puts its front wall at z = 6,
 * half of 12; the windows are set there after the turn. The side houses are 14 deep and carry
 * theirs at z = 7. Change a depth and the windows must move with it.
 */
const clubHouse = () =>
  all(
    gabled(12, 12, 46, brick, tiles, 0.4).turn(90),
    windows(11, 1, 3.6, '#CDE8FA').at(0, 8.2, 6),
    all(
      gabled(11, 14, 14, '#F4E6CC', tiles),
      windows(3, 1, 3, '#9CCBF0').at(0, 10, 7),
      football(1.4).at(0, 15.6, 6.6),
    )
      .at(19, 0, 1)
      .paired(),
    clockTower(7.5, 22, '#F4E6CC', tiles, white).at(0, 0, 5),
    floodlight(23).turn(-18).at(40, 0, 14).paired(),
  );

/** Its tank is painted as a ball. */
const waterTower = () =>
  all(
    wire([2.8, 0, 2.8, 1.6, 8, 1.6], 0.25, white).around(4),
    banded({ foot: 0.7, top: 0.7, height: 8, count: 4 }, [blue, white]),
    cone({ foot: 3.4, top: 3.4, height: 0.4 }, blue, { sides: 12 }).up(7),
    football(4.4, blue, white, 18).up(11.4),
    turned([0.5, 0, 0, 1], blue, { sides: 6 }).up(15.7),
  );

export const theme: Theme = {
  id: 'classic',
  plan: 'classic',
  hour: hours.noon,
  sky: { colours: ['#D4EDFC', '#7CC0F6', '#3A8CE6'], clouds: ['puffs', '#FFFFFF', '#CFE3F6'] },
  ground: { light: '#7DBE58', dark: '#5FA84E', pattern: 'stripes' },
  stands: { masonry: 'panels', wall: '#B8B6B0', trim: '#3A62B0', seat: '#D63A3A', steep: true },
  boards: {
    ground: '#27477F',
    ink: '#EAF1FC',
    sign: 'M50 2Q70 14 90 12Q94 76 50 98Q6 76 10 12Q30 14 50 2zM50 24l7 16l17 1l-13 12l4 17l-15-9l-15 9l4-17l-13-12l17-1z',
    sponsors: ['Brummbus', 'FRUPPI'],
  },
  fans: { shirts: ['#3462B8', '#D9DEE8', '#274A90'] },
  land: '#8CC462',
  props: [practiceWall, ballTrolley],
  // The cup is raised by 0.4, the height of the plinth below it.
  corner: () =>
    all(
      cone({ foot: 0.3, top: 0.26, height: 0.4 }, blue, { sides: 8 }),
      trophy(['#9AA8BE', '#FFFFFF']).up(0.4),
    ),
  aisle: playersTunnel,
  ornament: k => pennant(nth([blue, white, yellow], k)),
  roof: shellRoof(white, [blue, white]),
  landmark: clubHouse,
  neighbour: waterTower,
  skyline: hills(
    [
      ['#6FB45C', '#9CD070'],
      ['#5EA862', '#86C474'],
    ],
    20,
  ),
  // Every fourth plant, from k = 0 on, is a cottage of fixed size. Trees alone draw from next, so
  // a cottage does not advance the sequence; a draw between 0 and 1 gives a size from 11 to 16.
  flora: (next, k) =>
    k % 4
      ? roundTree(['#3E9440', '#7CC84E']).size(11 + next() * 5)
      : cottage('#F4E6CC', '#C9584A', '#9CCBF0').size(1.3),
};

/**
 * Both recipes give lists, which are joined into one. The second takes the same theme with a seat
 * colour for each of two names.
 */
export default [...stadiumRecipe(theme), ...colouredSeatsRecipe(theme, { park: '#3FA34D', pro: '#F08A24' })];
