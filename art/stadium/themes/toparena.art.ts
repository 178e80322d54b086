// The Top Arena's stadium: black and gold, under a crown.
import {
  ball,
  block,
  board,
  boardStar,
  cone,
  dome,
  levelHoop,
  pane,
  rock,
  turned,
} from '../../tools/coated/forms.ts';
import { all, type Coat, halo, many, nth } from '../../tools/coated/shape.ts';
import { beam, overFarEnd, overLobby } from '../kit/heavens.ts';
import { banner } from '../kit/ornaments.ts';
import { steelWing } from '../kit/roofs.ts';
import { city } from '../kit/skylines.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Gathers a stadium's colours, patterns and solid shapes into one theme. Small shape makers feed
 * larger ones: the crown stands on a plinth as a show piece, and again on the drum of the hall at
 * ten and a half times the size. The theme refers to these makers, and the recipe built from it
 * becomes the default export.
 */
const gold: Coat = ['#D9901C', '#FFE27A'];
const [black, velvet, bright] = ['#26222E', '#8E1E38', '#FFD45E'];

/**
 * Eight flat points, 45 degrees apart, make the ring. Each is 0.86 wide at 1.02 from the middle,
 * about the side of an octagon there, so their feet just meet. A point 0.85 long tipped by 14
 * degrees ends near height 1.34 and 1.23 out, which is where its ball sits. The turn has to follow
 * the move, or the parts would spin in place.
 */
const crown = () =>
  all(
    turned([1, 0, 1.04, 0.1, 1, 0.2, 1.1, 0.55], gold, { sides: 16 }).glow(0.45),
    dome(1, 0.75, velvet).up(0.5),
    levelHoop(1.02, 0.11, '#FFF8EC', { steps: 16 }),
    many(8, k =>
      all(
        board([-0.43, 0, 0.43, 0, 0, 0.85], 0.08, gold).glow(0.45).tip(14).at(0, 0.52, 1.02),
        ball(0.11, '#FFF8EC', { sides: 6 }).at(0, 1.42, 1.24),
        rock(0.13, nth(['#E8304E', '#38A8F0'], k))
          .glow(0.5)
          .at(0, 0.38, 1.06),
      ).turn(k * 45),
    ),
  );

const plinth = (high: number) =>
  all(
    cone({ foot: 1.25, top: 1.2, height: 0.2 }, bright, { sides: 8 }),
    cone({ foot: 1, top: 0.9, height: high }, '#3A3446', { sides: 8 }),
    cone({ foot: 1.15, top: 1.2, height: 0.16 }, bright, { sides: 8 }).up(high),
  );
const crownOnShow = () => all(plinth(1.6), crown().up(1.9), halo(2.4, '#A87A20').up(2.4));
const starOnShow = () =>
  all(plinth(1.2), boardStar(1.25, gold).glow(0.5).up(2.4), halo(2.4, '#A87A20').at(0, 2.4, -0.4));

const hall = () =>
  all(
    many(5, k => {
      // The towers step down outwards: 19, 16.8, 14.6, 12.4 and 10.2 high, at 16 to 46.4 from the
      // middle. Steps of 7.6 leave 0.2 between caps 7.4 wide.
      const high = 19 - k * 2.2;
      return all(
        block(7, high, 8, '#3A3446'),
        pane(0.4, high - 1, gold)
          .glow()
          .row(3, 2)
          .at(0, 0, 4.1),
        block(7.4, 0.5, 8.4, bright).glow(0.5).up(high),
        boardStar(1.3, gold)
          .glow()
          .up(high + 2),
      ).at(16 + k * 7.6, 0);
    }).paired(),
    cone({ foot: 14, top: 11.5, height: 13 }, '#3A3446', { sides: 12 }),
    many(3, k =>
      cone({ foot: 13.2 - k * 0.5, top: 13.1 - k * 0.5, height: 0.4 }, bright, { sides: 12 })
        .glow()
        .up(7 + k * 2.5),
    ),
    crown().size(10.5).up(14.2),
    halo(30, '#B8862A').at(0, 22, -14),
  );

export const theme: Theme = {
  id: 'toparena',
  hour: { shade: [0.8, 0.72, 0.8], sun: [1, 0.96, 0.88] },
  sky: { colours: ['#7A5E52', '#3A2E40', '#16121F'], stars: true },
  ground: { light: '#3F9658', dark: '#2A7C4A', pattern: 'diamonds', litter: ['#FFD45E'] },
  stands: { masonry: 'panels', wall: '#3A3446', trim: '#C99A32', seat: '#6E2236', steep: true },
  boards: {
    ground: '#1A1720',
    ink: bright,
    sign: 'M10 74L2 22L30 46L50 8L70 46L98 22L90 74zM10 80h80v12H10z',
    sponsors: ['AURELLO', 'Velvetta'],
  },
  fans: { shirts: ['#3A3444', '#B8923A', '#2C2834'], hat: 'crown' },
  land: '#2C2834',
  props: [starOnShow, crownOnShow],
  ornament: () => banner(black, bright),
  roof: steelWing('#3A3446', bright),
  landmark: hall,
  neighbour: crownOnShow,
  skyline: city(['#2C2636', '#383044'], '#D9A84A', 26),
  // The six beams lean from -42.5 to 42.5 degrees while their feet run from 35 to -35. Each stands
  // 0.2 further along z than the one before, so crossing beams don't share a plane.
  heavens: () =>
    all(
      overFarEnd(
        many(6, k =>
          beam(75, '#C9A05A', '#241E2E')
            .lean((k - 2.5) * 17)
            .at((2.5 - k) * 14, 0, k * 0.2),
        ),
        0,
        0,
        -12,
      ),
      overLobby(beam(50, '#C9A05A', '#3A2E40').lean(20).at(-4, 0).paired(), 22, 0),
    ),
};

export default stadiumRecipe(theme);
