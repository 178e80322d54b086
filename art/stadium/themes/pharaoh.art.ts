// In the desert, at the feet of the pyramids.
import {
  ball,
  banded,
  block,
  board,
  cone,
  disc,
  levelHoop,
  limb,
  pane,
  patch,
  smile,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, gores, many, nth } from '../../tools/coated/shape.ts';
import { overFarEnd, sun } from '../kit/heavens.ts';
import { palm } from '../kit/plants.ts';
import { hills } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Models a desert ground with its coffins, cats, obelisks, pyramids and sphinx, and describes it
 * as a theme for stadiumRecipe. Several shapes are built about one unit high and scaled where they
 * are used, so one builder serves both small and huge copies. The mask is shared in the same way
 * by the coffin and the sphinx. Proportions belong in the builders; final sizes and places belong
 * in the theme or in the shape that borrows them.
 */
const [sand, pale, gold, lapis, black] = ['#D9AE68', '#F4DCA4', '#F5C43E', '#2A56A8', '#2A2838'];

/** A king's head in its striped cloth, about one unit high. */
const mask = (skin: string, stripes: string[]) =>
  all(
    many(8, k => {
      // Half the width of the cloth at each band edge. Eight bands have nine edges, so the list
      // needs one entry more than the band count; a ninth band would read undefined and turn its
      // outline into NaN.
      const half = (band: number) => [0.42, 0.58, 0.56, 0.52, 0.48, 0.44, 0.38, 0.3, 0.14][band];
      // Each band's top edge is the next one's bottom edge, which keeps the silhouette unbroken:
      // band 1 narrows from 0.58 to 0.56, and band 2 starts at 0.56. The details below also read
      // stripes[1], so callers must pass at least two colours.
      return board([-half(k), 0, half(k), 0, half(k + 1), 0.13, -half(k + 1), 0.13], 0.4, nth(stripes, k)).up(
        k * 0.13,
      );
    }),
    ball(0.3, skin, { sides: 12 }).size(0.95, 1.15, 0.8).at(0, 0.52, 0.2),
    block(0.52, 0.08, 0.2, stripes[1]).at(0, 0.72, 0.3),
    all(
      patch([0.04, 0.58, 0.12, 0.64, 0.26, 0.59, 0.12, 0.54], '#FFFFFF'),
      disc(0.04, black, { sides: 8 }).at(0.125, 0.59, 0.005),
      patch([0.04, 0.66, 0.13, 0.69, 0.25, 0.65, 0.13, 0.665], black),
    )
      .paired()
      .at(0, 0, 0.44),
    cone({ foot: 0.06, top: 0.01, height: 0.17 }, skin, { sides: 4 }).at(0, 0.42, 0.44),
    smile(0.1, '#7A4420').at(0, 0.44, 0.43),
    cone({ foot: 0.06, top: 0.045, height: 0.22 }, stripes[1], { sides: 6 }).at(0, 0.02, 0.34),
    ball(0.05, gold, { sides: 6 }).size(1, 2, 1).at(0, 0.86, 0.36),
  );

/**
 * The painted bands widen from 0.46 to 0.67 as the case does, and sit at z 0.235, just in front of
 * its face at 0.225. The mask starts at 1.2 while the case ends at 1.25, so the overlap hides the
 * joint.
 */
const coffin = () =>
  all(
    board([-0.3, 0, 0.3, 0, 0.27, 0.3, 0.5, 1.25, -0.5, 1.25, -0.27, 0.3], 0.45, gold, { bevel: 0.05 }),
    many(4, k => pane(0.46 + k * 0.07, 0.07, nth([lapis, '#2AB0A8'], k)).at(0, 0.2 + k * 0.17, 0.235)),
    wire([0.4, 0.85, 0.26, -0.25, 1.2, 0.3], 0.045, lapis).paired(),
    mask(gold, [gold, lapis]).size(0.95).at(0, 1.2, 0.02),
  );

const cat = () =>
  all(
    block(1, 0.4, 1.1, sand),
    ball(0.38, black).size(1, 1.1, 1.2).at(0, 0.75, -0.12),
    limb([0, 0.8, 0, 0.3, 0, 1.2, 0.12, 0.24, 0, 1.55, 0.14, 0.15], black),
    ball(0.27, black).size(1.1, 0.95, 1).at(0, 1.68, 0.18),
    levelHoop(0.21, 0.06, gold).tip(15).at(0, 1.38, 0.14),
    all(
      cone({ foot: 0.08, top: 0.09, height: 0.7 }, black, { sides: 6 }).at(0.13, 0.4, 0.33),
      cone({ foot: 0.12, top: 0, height: 0.34 }, [gold, black], { sides: 4 }).lean(-12).at(0.16, 1.82, 0.16),
      patch([0.04, 1.68, 0.12, 1.76, 0.22, 1.76, 0.15, 1.66], '#5AF0C8').glow().at(0, 0, 0.44),
    ).paired(),
  );

/**
 * The tip's foot equals the shaft's top, 0.13, so the two join flush. The blue marks step back by
 * 0.009 each to follow the narrowing shaft, from z 0.135 down to 0.108.
 */
const obelisk = () =>
  all(
    cone({ foot: 0.2, top: 0.13, height: 1.1 }, pale, { sides: 4 }),
    cone({ foot: 0.13, top: 0, height: 0.2 }, gold, { sides: 4 }).glow(0.4).up(1.1),
    many(4, k => pane(0.08, 0.1, lapis).at(0, 0.25 + k * 0.2, 0.135 - k * 0.009)),
  );

/**
 * Stands exactly 1 high: 0.84 of bands plus a 0.16 tip. A call such as size(35) thus gives the
 * height directly. The tip's foot must keep matching the 0.2 top of the bands.
 */
const pyramid = () =>
  all(
    banded({ foot: 1.25, top: 0.2, height: 0.84, count: 9 }, [sand, '#E4BE7A'], { sides: 4 }),
    cone({ foot: 0.2, top: 0, height: 0.16 }, gold, { sides: 4 }).glow(0.5).up(0.84),
  ).turn(28);

/**
 * The head begins at 8, one unit inside the body, whose top is at 9. Its first stripe colour
 * equals the skin, so only the blue bands stand out from the face.
 */
const sphinx = () =>
  all(
    block(11, 9, 18, sand, { bevel: 1.5 }).at(0, 0, -6),
    block(3.6, 4, 10, sand, { bevel: 0.9 }).at(4, 3.5, 6).paired(),
    mask('#E8C484', ['#E8C484', '#3E78B8']).size(13).at(0, 8, 1),
  );

export const theme: Theme = {
  id: 'pharaoh',
  hour: hours.golden,
  sky: { colours: ['#FBEAC0', '#A8D0DC', '#4E9CD8'] },
  ground: { light: '#DCB068', dark: '#C99A54', pattern: 'ripples', grain: 'grit' },
  stands: { masonry: 'blocks', wall: '#C49E64', trim: lapis, seat: '#2A8E94', benches: true },
  boards: {
    ground: '#1E3E7E',
    ink: gold,
    sign: 'M2 44Q46 6 98 42Q52 72 2 44zM48 28a13 13 0 1 0 .1 0zM6 22Q46-6 94 18l-2 7Q46 4 10 29zM36 62h9L38 94zM54 62Q66 88 86 78l6 7Q60 102 47 63z',
    sponsors: ['Papyro', 'SKARAB'],
  },
  fans: { shirts: ['#E4D8BC', '#2E8E96', '#D0C09C'], hat: 'headcloth' },
  land: '#E4C080',
  props: [coffin, cat],
  ornament: obelisk,
  // Heights are chained by hand: columns reach 3, capitals run from 2.8 to 3.7, and the beam rests
  // at 3.7. Changing one means moving those above it.
  roof: () =>
    all(
      all(
        cone({ foot: 0.55, top: 0.45, height: 3 }, pale, { sides: 8 }),
        turned([0.45, 0, 0.6, 0.5, 1, 0.9], gores(8, '#2AB0A8', gold), { sides: 8 }).up(2.8),
      ).row(4, 3.6),
      block(14.5, 0.9, 1.8, sand).up(3.7),
      pane(0.9, 0.4, lapis).row(8, 1.8).at(0, 3.95, 0.92),
    ),
  landmark: () =>
    all(
      pyramid().size(35).at(26, 0, -22),
      pyramid().size(27).at(-36, 0, -12),
      sphinx().size(1.25).at(-3, 0, 4),
      obelisk().size(17).at(19, 0, 12).paired(),
    ),
  neighbour: pyramid,
  skyline: hills([['#D9AA62', '#F4D494']], 13),
  // Odd places get an empty shape, and next() is not drawn for them. Even ones get a palm; a draw
  // of 0.5 makes its size 14.
  flora: (next, k) => (k % 2 ? all() : palm().size(11 + next() * 6)),
  heavens: () => overFarEnd(sun(4.5, '#FFFBE6', '#FFF0B0'), -56, 35),
};

export default stadiumRecipe(theme);
