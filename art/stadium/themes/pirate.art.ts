// On deck, at anchor off Skull Rock.
import {
  archOutline,
  ball,
  block,
  board,
  cone,
  disc,
  dome,
  foil,
  hoop,
  pane,
  patch,
  rock,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, type Coat, gores, halo, many, nth } from '../../tools/coated/shape.ts';
import { pennant, windows } from '../kit/houses.ts';
import { streetLamp } from '../kit/ornaments.ts';
import { palm } from '../kit/plants.ts';
import { awning, sail } from '../kit/roofs.ts';
import { peak } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Builds a harbour scene of ship, rock, chest and cannon, and hands it to stadiumRecipe as a
 * theme. Small parts are reused at very different scales: skullMark appears on the little flag and
 * on the galleon's sail, and flag is both an ornament and part of the chest. A change to one of
 * these parts therefore shows in several places. The theme's callbacks pick between variants by
 * their index.
 */
const [wood, dark, bone, black, red] = ['#9A6238', '#5A3622', '#F6EEDA', '#26222E', '#C9383A'];
/**
 * The annotation has the pair checked as one Coat; a bare array literal would be inferred as
 * string[].
 */
const gold: Coat = ['#E8A01C', '#FFE66B'];

/**
 * The bone is centred on the origin before it leans, so its mirrored copy crosses it in the
 * middle. Bones, skull and eyes lie at z 0, 0.03 and 0.06, because flat pieces in one plane would
 * fight for the same pixels.
 */
const skullMark = () =>
  all(
    all(pane(0.16, 2.3, bone).up(-1.15), disc(0.15, bone, { sides: 6 }).at(0, 1.15).spokes(2))
      .lean(55)
      .paired()
      .up(-0.25),
    all(disc(0.62, bone).up(0.2), pane(0.66, 0.4, bone).up(-0.62)).at(0, 0, 0.03),
    all(disc(0.17, black, { sides: 8 }).at(0.25, 0.12), patch([0, -0.08, 0.08, -0.26, 0, -0.26], black))
      .paired()
      .at(0, 0, 0.06),
  );

/**
 * Exactly 1 high, which is why cannon can stand a second one on it at y = 1. The hoops have radius
 * 0.47 against the belly's 0.46, so they stay visible.
 */
const barrel = () =>
  all(
    turned([0.36, 0, 0.46, 0.3, 0.46, 0.7, 0.36, 1, 0, 1], gores(10, wood, '#86522E')),
    many(2, k => cone({ foot: 0.47, top: 0.47, height: 0.07 }, '#3E4250').up(0.26 + k * 0.42)),
  );

/**
 * The lid is first moved so that its back edge lies on the origin, then tipped open, then carried
 * to the chest's top rear edge at (0.7, -0.45). In another order it would not swing about its
 * hinge. Calling flag, a const declared further down, works because chest is not run until the
 * whole module body has passed that declaration.
 */
const chest = () =>
  all(
    block(1.5, 0.7, 0.9, wood),
    block(0.14, 0.72, 0.94, gold).row(2, 1.1),
    block(0.24, 0.28, 0.1, gold).at(0, 0.4, 0.45),
    all(
      board(archOutline(0.9, 0.46), 1.5, dark).turn(90),
      board(archOutline(0.96, 0.5), 0.14, gold).turn(90).row(2, 1.1),
    )
      .at(0, 0, 0.45)
      .tip(-105)
      .at(0, 0.7, -0.45),
    dome(0.7, 0.4, gold).size(1, 1, 0.6).glow(0.5).up(0.68),
    many(3, k => rock(0.11, nth([red, '#38C0F0', '#4AE08A'], k)).at(k * 0.36 - 0.36, 0.98, 0.2)),
    halo(1.1, '#E8B02A').at(0, 1, 0.3),
    flag().size(1.5).at(-0.6, 0, -0.7),
  );

const flag = () =>
  all(
    turned([0.025, 0, 0.02, 1.35], dark, { sides: 4 }),
    foil([0, 1.32, 0, 0.82, 0.75, 0.86, 0.68, 1.08, 0.75, 1.3], black),
    skullMark().size(0.2).at(0.33, 1.09, 0.01),
  );

/**
 * The barrel's outline turns back inside the muzzle, from 0.98 to 0.6, and so forms a bore 0.38
 * deep. It is modelled upright and tipped afterwards; gun, carriage and wheels then turn together
 * as one group.
 */
const cannon = () =>
  all(
    all(
      turned(
        [0, -0.7, 0.3, -0.6, 0.33, -0.3, 0.22, 0.8, 0.29, 0.85, 0.29, 0.98, 0.17, 0.98, 0.15, 0.6, 0, 0.6],
        '#454A5C',
      )
        .tip(66)
        .up(0.75),
      block(0.6, 0.4, 1, wood).at(0, 0.2, -0.1),
      all(hoop(0.36, 0.07, dark, { steps: 10, sides: 4 }), block(0.06, 0.36, 0.06, wood).spokes(6))
        .turn(90)
        .at(0.4, 0.42)
        .paired(),
    )
      .turn(-40)
      .at(-0.1, 0, 0.3),
    barrel().at(0.6, 0, -0.55),
    barrel().size(0.85).at(0.55, 1, -0.55),
  );

const galleon = () => {
  // Sail positions and drops are fractions of the mast's height. A mast of 32 has its sails at
  // 22.4 and 28.8, about 8.3 and 5.4 tall.
  const mast = (high: number, wide: number, coat: Coat) =>
    all(
      cone({ foot: 0.45, top: 0.25, height: high }, dark, { sides: 6 }),
      sail(wide, high * 0.26, coat).at(0, high * 0.7, 0.5),
      sail(wide * 0.72, high * 0.17, coat).at(0, high * 0.9, 0.5),
      pennant(red)
        .size(3)
        .up(high - 1.5),
    );
  // The hull is 9 thick and its trims 9.3, so they stand out 0.15 on both sides. The skull mark is
  // placed by hand at x = 1 in front of the main sail; it does not follow if that mast is moved or
  // resized.
  return all(
    board(
      [-19, 0, 16, 0, 23, 9, 26, 14, 15, 13, 14, 11, -10, 11, -11, 14, -16, 14, -17, 16.5, -24, 17, -23, 8],
      9,
      [dark, wood],
      { bevel: 0.8 },
    ),
    block(45, 0.5, 9.3, '#E8B44A').at(-0.3, 10.2),
    block(44, 0.4, 9.3, red).at(-0.5, 7.2),
    all(pane(1.7, 1.6, black), disc(0.55, '#6A7084', { sides: 8 }).at(0, 0.8, 0.05))
      .row(8, 4.4)
      .at(0, 8.1, 4.6),
    windows(2, 1, 2.4).at(-19.5, 13, 4.5),
    wire([24, 13, 0, 34, 18, 0], 0.3, dark),
    foil([33, 18, 16, 26, 21, 15], bone),
    mast(32, 15, '#34303E').at(1, 0),
    skullMark().size(3.1).at(1, 18.8, 3.9),
    mast(27, 10, bone).at(14.5, 0),
    mast(28, 10, bone).at(-13, 0),
  );
};

const skullRock = () =>
  all(
    rock(5, ['#A89E8C', '#E4DCC8'], { seed: 3, splits: 1 }).up(7.5),
    block(5.6, 5, 6, '#B8AE9A', { bevel: 0.6 }).at(0, 0, 1),
    ball(1.3, '#2E2830', { sides: 8 }).size(1, 1.1, 0.6).at(1.9, 7.2, 4.4).paired(),
    patch([-0.6, 0, 0.6, 0, 0, 1.3], '#2E2830').at(0, 4.7, 5),
    pane(0.22, 1.8, '#2E2830').row(4, 1.1).at(0, 2, 4.05),
    palm().size(11).at(6, 0),
  );

export const theme: Theme = {
  id: 'pirate',
  hour: hours.noon,
  sky: { colours: ['#D8F8F4', '#6AD0EA', '#2A9CDC'], clouds: ['puffs', '#FFFFFF', '#C4E8F0'] },
  ground: { light: '#CC965A', dark: '#BC844C', pattern: 'wild', grain: 'planks' },
  stands: { masonry: 'planks', wall: '#7A4E32', trim: '#C99A44', seat: '#8E3430', benches: true },
  boards: {
    ground: '#22404E',
    ink: bone,
    sign: 'M50 2a12 12 0 0 1 5 23v7h15v9H55V82q18-3 24-18l-9-2l20-16l6 26l-8-4Q78 92 50 98Q22 92 12 68l-8 4l6-26l20 16l-9 2q6 15 24 18V41H30v-9h15v-7a12 12 0 0 1 5-23zM50 9a5 5 0 1 0 .1 0z',
    sponsors: ['Plank & Peg', 'Salty Polly'],
  },
  fans: { shirts: ['#A83A3A', '#D9CFBA', '#3A4A66'], hat: 'pirate' },
  land: '#2AB4CC',
  props: [chest, cannon],
  ornament: k => (k % 2 ? flag() : streetLamp(dark)),
  // On even k the coat is a function of position: dividing x by 1.55 gives red and bone stripes of
  // that width. Since x also takes negative and fractional values, this leans on nth to handle
  // them. The ropes run from the mast's top at 7 down to 7 on either side.
  roof: k =>
    all(
      cone({ foot: 0.25, top: 0.15, height: 7 }, dark, { sides: 6 }),
      sail(10, 4.4, k % 2 ? bone : ([x]) => nth([red, bone], x / 1.55)).at(0, 6, 0.3),
      wire([-7, 0, 0, 0, 7, 0, 7, 0, 0], 0.04, dark, { sides: 3 }),
    ),
  landmark: galleon,
  neighbour: skullRock,
  // Two places out of three stay empty; k = 0, 3, 6 and so on get an island with a palm.
  skyline: (next, k) =>
    k % 3
      ? all()
      : all(peak(next, ['#7A8A6A', '#4E9A58'], '#6ABC5E').size(20, 20, 14), palm().size(16).at(11, 0, 10)),
  overhangs: () => [-9, 9].map(x => awning(x, 3.9, [black, bone])),
};

export default stadiumRecipe(theme);
