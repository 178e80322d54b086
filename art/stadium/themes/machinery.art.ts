// The yard of a great works, all brass, steam and cog wheels.
import {
  arch,
  banded,
  block,
  board,
  cone,
  disc,
  hoop,
  lamp,
  levelHoop,
  limb,
  pane,
  patch,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, type Coat, halo, many } from '../../tools/coated/shape.ts';
import { smoke } from '../kit/heavens.ts';
import { lattice } from '../kit/houses.ts';
import { works } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Makes cog wheels, gauges, chimneys and a furnace, and combines them into the props, roof and
 * landmark of an industrial theme. Cogs and gauges are drawn with a radius of 1, so the size a
 * caller gives is the finished radius, and wheels can be spaced by adding their sizes. The larger
 * machines reuse these small parts, and the theme record then names the machines or wraps them in
 * functions that place them. Nothing here keeps state between calls.
 */
const brass: Coat = ['#B8782A', '#F4CA62'];
const [iron, copper, brick, fire] = ['#4A4E5E', '#C9683A', '#8A4636', '#FFB02E'];

/**
 * Each tooth takes four outline points, two at radius 1 and two at 0.8, going round from the top.
 * The 0.15 shifts draw each pair together, which slopes the flanks. With ten teeth a step is 9
 * degrees, so the first tooth has its tip from 1.35 to 7.65 degrees and the gap floor runs from
 * 19.35 to 25.65.
 */
const cog = (teeth: number, coat: Coat) => {
  const outline = Array.from({ length: teeth * 4 }, (_, k) => {
    const [angle, out] = [((k + (k % 2 ? -0.15 : 0.15)) / teeth / 2) * Math.PI, k % 4 < 2 ? 1 : 0.8];
    return [Math.sin(angle) * out, Math.cos(angle) * out];
  });
  // The outline is flattened because board takes a plain run of x and y values. The dark openings
  // reach from 0.28 to 0.63, so they stay between the hub at 0.2 and the tooth roots at 0.8.
  return all(
    board(outline.flat(), 0.2, coat),
    patch([-0.08, 0.28, 0.08, 0.28, 0.22, 0.58, 0, 0.63, -0.22, 0.58], '#5A3E32').at(0, 0, 0.11).spokes(6),
    cone({ foot: 0.2, top: 0.16, height: 0.2 }, iron, { sides: 6 }).tip(90),
  );
};

const gauge = () =>
  all(
    hoop(1, 0.16, brass, { steps: 12, sides: 4 }),
    disc(1, '#FFF4DC').glow(0.6),
    pane(0.14, 0.85, '#D02A2A').lean(-40).at(0, 0, 0.05),
  );

/**
 * Heights are stacked by hand: the body ends at 1.3, the head runs from 1.36 to 1.86, and the
 * aerial starts at 1.86. Changing one block means moving everything above it. Face details use z
 * 0.285 because the head's front is at 0.275. Each hand is a hoop of 260 degrees, and the missing
 * 100 make the grip.
 */
const robot = () =>
  all(
    block(0.85, 0.75, 0.6, copper, { bevel: 0.08 }).up(0.55),
    gauge().size(0.2).at(0, 0.95, 0.32),
    block(0.7, 0.5, 0.55, brass, { bevel: 0.08 }).up(1.36),
    pane(0.06, 0.1, iron).row(4, 0.1).at(0, 1.43, 0.285),
    all(cone({ foot: 0.02, top: 0.02, height: 0.2 }, iron, { sides: 4 }), lamp(0.06, '#FF5A3A').up(0.24)).up(
      1.86,
    ),
    all(
      disc(0.1, '#8AF4FF').glow().at(0.17, 1.68, 0.285),
      banded({ foot: 0.1, top: 0.1, height: 0.5, count: 4 }, [iron, '#8A90A4'], { sides: 6 }).at(0.22, 0.1),
      block(0.32, 0.14, 0.46, copper).at(0.22, 0, 0.05),
      wire([0.42, 1.15, 0, 0.7, 1.05, 0.05, 0.78, 1.35, 0.1], 0.06, '#8A90A4'),
      hoop(0.12, 0.045, brass, { degrees: 260, steps: 6, sides: 4 }).lean(140).at(0.79, 1.46, 0.1),
    ).paired(),
  );

/**
 * The two upper wheels are about 1.03 apart while their radii add up to 1.18, so their teeth
 * overlap as if meshed. Slightly different z values keep the overlapping faces from coinciding.
 */
const clockwork = () =>
  all(
    block(1.7, 0.25, 0.8, iron),
    block(0.2, 1.6, 0.2, iron).at(0, 0, -0.2),
    cog(10, brass).size(0.72).at(-0.2, 0.95),
    cog(7, copper).size(0.46).lean(12).at(0.55, 1.66, 0.02),
    cog(6, '#9AA2B8').size(0.34).at(0.72, 0.52, 0.1),
  );

/**
 * The iron bands have a fixed radius of 1.9 around a tapering stack. At a height of 20 the lower
 * band starts at 16.4, where the stack's radius is about 1.63. Below a height of roughly 6.3 the
 * wall there would be wider than the band and hide it.
 */
const chimney = (high: number) =>
  all(
    cone({ foot: 2.2, top: 1.5, height: high }, brick, { sides: 8 }),
    many(2, k => cone({ foot: 1.9, top: 1.9, height: 0.8 }, iron, { sides: 8 }).up(high - 0.6 - k * 3)),
    smoke('#B88A6A', '#F8E0C0', 4)
      .size(2.8)
      .up(high + 1),
  );

/**
 * The hoops at 6 and 13 have radius 6.05 and the glowing door stands at z 6.1, both just outside
 * the wall's radius of 6. The side pipes begin at x 5, inside the wall, so their open ends do not
 * show.
 */
const furnace = () =>
  all(
    turned([6, 0, 6, 13, 4.5, 16, 1.6, 18, 1.6, 22, 2.3, 23], ['#8A4426', '#E8904E'], { sides: 12 }),
    many(2, k => levelHoop(6.05, 0.3, iron).up(6 + k * 7)),
    arch(4.4, 4.4, ['#FFE66B', '#FF6A1E']).glow().at(0, 7, 6.1),
    halo(7, '#FF8A2E').at(0, 9, 7),
    gauge().size(1.6).at(0, 15, 5.6),
    limb([5, 12, 0, 0.9, 9, 13, 0, 0.9, 10, 9, 0, 0.9, 10, 0, 0, 0.9], brass, { sides: 6 }).paired(),
    smoke('#B88A6A', '#F8E0C0', 3).size(2.6).up(24),
  );

export const theme: Theme = {
  id: 'machinery',
  hour: hours.golden,
  sky: { colours: ['#F4B060', '#8E6058', '#34384E'], clouds: ['puffs', '#B8907A', '#6A4E52'] },
  ground: { light: '#7E8896', dark: '#687282', pattern: 'chevrons', grain: 'plates', drift: '#96603C' },
  stands: { masonry: 'rivets', wall: '#4E5464', trim: '#C9963E', seat: '#3E5A68' },
  boards: {
    ground: '#32323E',
    ink: fire,
    sign: 'M42 2h16l3 14l8 4l13-8l10 12l-9 11l3 8l13 3v14l-14 3l-4 8l7 12l-11 10l-11-8l-8 3l-2 11H42l-3-12l-8-4l-12 7L9 78l8-11l-3-8l-12-3V42l13-3l4-8l-7-12L23 9l11 9l6-3zM50 33a17 17 0 1 0 .1 0z',
    sponsors: ['KOLBENZ', 'Cog & Sprock'],
  },
  fans: { shirts: ['#3E5478', '#5A7490', '#34465E'], hat: 'hard' },
  land: '#5E4A42',
  props: [clockwork, robot],
  ornament: k =>
    all(
      turned([0.05, 0, 0.05, 0.6], iron, { sides: 4 }),
      cog(6, k % 2 ? brass : copper)
        .size(0.36)
        .at(0, 0.7, 0.05),
    ),
  // The uprights stand at x -3.625 and 3.625. If sections meet at 7.25, the spacing across the
  // joint is also 7.25, and the row stays even.
  roof: () =>
    all(
      many(2, k =>
        wire([-7.25, 1.2 + k * 1.3, 0, 7.25, 1.2 + k * 1.3, 0], 0.5 - k * 0.15, k ? brass : copper, {
          sides: 7,
        }),
      ),
      block(0.4, 3.2, 1.3, iron).row(2, 7.25),
      gauge().size(0.9).at(0, 2.6, 0.7),
      cog(9, brass).size(2.2).at(5, 3.2, -0.9),
    ),
  // The large wheel's neighbours are about 19.9 and 17.5 from its centre, less than the summed
  // radii of 21.6 and 19, so the teeth interlock. Placing them at z 1 and -1 avoids faces in the
  // same plane.
  landmark: () =>
    all(
      cog(14, brass).size(13).at(0, 17),
      cog(10, copper).size(8.6).lean(8).at(19, 11, 1),
      cog(8, '#9AA2B8').size(6).at(15.6, 25, -1),
      lattice(3, 18, iron).at(0, 0, -3),
      furnace().at(-27, 0, 3),
      chimney(25).at(36, 0),
      chimney(20).at(46, 0, 3),
      chimney(22).at(-48, 0),
    ),
  neighbour: () => all(furnace(), cog(10, brass).size(7).at(-11, 15, -3)),
  skyline: works('#463E4E', '#C9A888'),
};

export default stadiumRecipe(theme);
