// A palace garden in turquoise and cobalt, glazed like a precious vase.
import {
  arch,
  ball,
  block,
  cone,
  disc,
  dome,
  drum,
  eyes,
  foil,
  hoop,
  levelHoop,
  limb,
  patch,
  starPoints,
  turned,
} from '../../tools/coated/forms.ts';
import { all, type Coat, many, nth } from '../../tools/coated/shape.ts';
import { cypress } from '../kit/plants.ts';
import { arcade } from '../kit/roofs.ts';
import { mountains } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Shapes a glazed palace with its towers, domes and garden ornaments, and binds them into a theme
 * for the stadium recipe. Colour comes from plain values, from pairs, or from a function that
 * looks at a point and answers with a colour, which is how the lozenges are laid over domes and
 * towers. Flat star ornaments are set just in front of walls and round bodies. Domes and towers
 * are built once at a small scale and then reused at several sizes.
 */
const [turquoise, cobalt, white, gold, brick] = ['#2EC0C8', '#2248A8', '#F8F6EE', '#F0C450', '#DEBC8A'];

/** A lattice of lozenges round something that was turned with this many sides. */
const glaze =
  (sides: number, step: number, ...colours: string[]): Coat =>
  ([x, y, z]) =>
    nth(colours, Math.floor((Math.atan2(x, z) / Math.PI / 2 + 1) * sides) + Math.floor(y / step));

/**
 * Both stars are drawn at unit size and scaled last, so the gap of 0.02 grows and shrinks with the
 * radius. Without the gap the two would lie in one plane and compete for the same pixels.
 */
const rosette = (radius: number, outer: string, inner: string) =>
  all(
    patch(starPoints(1, { points: 8, inner: 0.72 }), outer),
    patch(starPoints(0.55, { points: 8, inner: 0.6 }), inner).at(0, 0, 0.02),
  ).size(radius);

/**
 * The profile is a list of radius and height pairs, and its last pair dips to 1.9 to close the
 * mouth. The colour changes at heights 0.36 and 1.25, where gold rings cover the seams, so a ring
 * and its limit must move together. The stars sit at 0.565, just outside the widest radius of
 * 0.56, before they are repeated round the axis.
 */
const vase = () =>
  all(
    turned(
      [
        0.34, 0, 0.2, 0.14, 0.36, 0.36, 0.54, 0.7, 0.56, 0.95, 0.4, 1.25, 0.17, 1.45, 0.14, 1.75, 0.32, 2, 0,
        1.9,
      ],
      ([, y]) => (y > 0.36 && y < 1.25 ? turquoise : cobalt),
      { sides: 16 },
    ),
    many(3, k => levelHoop([0.37, 0.41, 0.31][k], 0.03, gold).up([0.36, 1.25, 2][k])),
    rosette(0.17, white, cobalt).at(0, 0.83, 0.565).around(8),
    hoop(0.26, 0.03, gold, { degrees: 200, steps: 8, sides: 4 }).lean(-90).at(0.26, 1.52).paired(),
  );

/**
 * The nine feathers fan out from -84 to 84 degrees. Each is leaned about its root and only then
 * moved behind the body. Odd ones lie 0.03 further back, so that overlapping neighbours do not
 * share a plane.
 */
const peacock = () =>
  all(
    cone({ foot: 0.45, top: 0.35, height: 0.3 }, cobalt, { sides: 8 }),
    many(9, k =>
      all(
        foil([0, 0, 0.2, 0.85, 0.14, 1.1, 0, 1.2, -0.14, 1.1, -0.2, 0.85], ['#1E7A6E', '#3ED0A8']),
        disc(0.12, gold, { sides: 8 }).at(0, 0.92, 0.01),
        disc(0.07, cobalt, { sides: 8 }).at(0, 0.92, 0.02),
      )
        .lean((k - 4) * 21)
        .at(0, 0.7, -0.2 - (k % 2) * 0.03),
    ),
    ball(0.28, cobalt).size(1, 1.1, 1.2).up(0.58),
    limb([0, 0.65, 0.15, 0.17, 0, 0.95, 0.24, 0.1, 0, 1.2, 0.2, 0.08], [cobalt, '#3E7AE8']),
    all(
      ball(0.13, '#3E7AE8', { sides: 8 }),
      eyes(0.045, 0.13).at(0, 0.03, 0.1),
      cone({ foot: 0.04, top: 0, height: 0.13 }, gold, { sides: 4 }).tip(100).at(0, -0.03, 0.1),
    ).at(0, 1.26, 0.22),
  );

/**
 * The glaze has the same 24 sides and steps of 0.2 as the dome, so the lozenges fit its facets. A
 * point straight ahead at height 0.5 gives 24 + 2 = 26, and counting round three colours that is
 * the third; one ring higher it is 27 and the first again. This shift by one per ring makes the
 * slanting pattern.
 */
const cupola = () =>
  all(
    drum(0.86, 0.45, cobalt, { sides: 20 }),
    rosette(0.13, white, gold).at(0, 0.22, 0.87).around(14),
    turned(
      [0.88, 0, 1, 0.2, 1.02, 0.4, 0.95, 0.6, 0.8, 0.8, 0.55, 1, 0.24, 1.2, 0, 1.42],
      glaze(24, 0.2, turquoise, turquoise, '#8AE4E0'),
      { sides: 24 },
    ).up(0.45),
    turned([0.03, 0, 0.09, 0.1, 0.02, 0.2, 0, 0.4], gold, { sides: 6 }).up(1.82),
  );

/**
 * Thirteen rings lie 2 apart, from radius 1.4 at the ground to 1.04 at height 24, and the glaze
 * uses the same step of 2. The cobalt collar starts at 23 and so covers the end of the shaft; the
 * drum from 25 to 27.4 carries the dome.
 */
const tower = () =>
  all(
    turned(
      Array.from({ length: 13 }, (_, k) => [1.4 - k * 0.03, k * 2]).flat(),
      glaze(10, 2, turquoise, brick, brick, cobalt, brick),
    ),
    turned([1, 0, 2, 1.2, 2, 2.2, 0, 2.2], cobalt).up(23),
    drum(0.9, 2.4, brick).up(25),
    dome(1.2, 1.8, turquoise, { sides: 8 }).up(27.4),
  );

/**
 * The gate block ends at z = 7.5, and arches and stars follow in thin layers from 7.55 to 7.8. The
 * great dome stands behind it at height 15; its drum ends at about 18.9, just below the top of the
 * block at 19, so from the front only the dome rises above. The small domes stand at 13, the
 * height of the wings.
 */
const palace = () =>
  all(
    cupola().size(8.6).at(0, 15, -6),
    block(17, 19, 5, cobalt).at(0, 0, 5),
    arch(12, 15.4, gold, { pointed: 0.16 }).at(0, 0, 7.55),
    arch(10.6, 14.6, ['#14286A', turquoise], { pointed: 0.16 }).at(0, 0, 7.65),
    many(5, k => rosette(0.9, white, turquoise).at(7.3, 8 + k * 2.4, 7.6)).paired(),
    rosette(2, white, gold).at(0, 11.5, 7.8),
    all(
      tower().at(10.5, 0, 6),
      all(
        block(30, 13, 6, brick),
        block(30, 1, 6.3, turquoise).up(12.2),
        arch(3.2, 4, [cobalt, turquoise], { pointed: 0.2 }).row(6, 4.7).at(0, 7, 3.1),
      ).at(26, 0),
      cupola().size(3.6).at(36, 13),
    ).paired(),
  );

/**
 * Gold is the one named colour used for stands, boards and fans; the rest are written out. A new
 * cobalt or turquoise therefore recolours the models but not the seats or walls.
 */
export const theme: Theme = {
  id: 'enamel',
  hour: hours.noon,
  sky: { colours: ['#F4EEE0', '#B4D0EA', '#6AA0DE'], clouds: ['streaks', '#FFFFFF', '#E0EAF6'] },
  ground: { light: '#4EB49A', dark: '#389E8E', pattern: 'petals', drift: '#2E6EB0' },
  stands: { masonry: 'tiles', wall: '#2E8EB0', trim: gold, seat: '#2A4A9E', benches: true },
  boards: {
    ground: '#1C3A8E',
    ink: '#A8F0EC',
    sign: 'M50 2L64 16H84V36L98 50L84 64V84H64L50 98L36 84H16V64L2 50L16 36V16H36zM50 26L57 43L74 50L57 57L50 74L43 57L26 50L43 43z',
    sponsors: ['Firuzeh', 'Golab & Co'],
  },
  fans: { shirts: ['#E0DACA', '#2E9AA8', '#C9A85E'] },
  land: '#C9B684',
  props: [vase, peacock],
  ornament: () =>
    turned([0.14, 0, 0.08, 0.08, 0.24, 0.36, 0.2, 0.56, 0.06, 0.7, 0.13, 0.95], [cobalt, turquoise], {
      sides: 8,
    }),
  // The arcade call gives a function, which is called at once because its shape is joined with the
  // stars here. The shift of 1.81 is about half the spacing of 3.625.
  roof: () =>
    all(arcade(brick, turquoise, 0.6)(), rosette(0.4, cobalt, white).row(4, 3.625).at(1.81, 3.3, 0.37)),
  landmark: palace,
  // The arches lie at 6.6, just before the wall at 6.5, and the dome rests on the block at height
  // 8.
  neighbour: () =>
    all(
      block(13, 8, 13, brick),
      arch(2.6, 4, cobalt, { pointed: 0.2 }).row(3, 3.8).at(0, 3, 6.6),
      cupola().size(6.4).up(8),
      tower().size(0.7).at(9, 0, 4).paired(),
    ),
  skyline: mountains(['#B8A090', '#C8B4A8'], '#F8F6F4', 25),
  flora: next => cypress().size(12 + next() * 6),
};

export default stadiumRecipe(theme);
