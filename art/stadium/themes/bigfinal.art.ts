// A big arena on the night of a final, with the cup beside it.
import { block, boardStar, cone, foil } from '../../tools/coated/forms.ts';
import { all, halo, many, nth } from '../../tools/coated/shape.ts';
import { banner } from '../kit/ornaments.ts';
import { steelWing } from '../kit/roofs.ts';
import { city } from '../kit/skylines.ts';
import { floodlight, football, trophy } from '../kit/sport.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

const [navy, silver, gold, white] = ['#26346E', '#C9D4EC', '#FFD45E', '#F8FAFF'];

/**
 * The plinth is 0.42 high and the cup starts there. The halo lies 0.3 behind it, so that it shines
 * round the cup and does not veil it.
 */
const cupOnShow = () =>
  all(
    cone({ foot: 0.4, top: 0.36, height: 0.42 }, navy, { sides: 8 }),
    boardStar(0.13, gold).glow().at(0, 0.22, 0.38),
    trophy().up(0.42),
    foil([0.43, 1.25, 0.52, 1.22, 0.56, 0.6, 0.47, 0.68], '#3E6AE8').paired(),
    halo(0.9, '#B8963A').at(0, 1.1, -0.3),
  );

/**
 * Steps 0.7 wide stand 0.71 apart, at -0.71, 0 and 0.71, which keeps their side faces from
 * touching. The lists go from left to right, so the highest step and the gold star share index 1.
 * The stars lie at 0.36, just before the front at 0.35.
 */
const podium = () =>
  all(
    many(3, k =>
      all(
        block(0.7, [0.5, 0.8, 0.32][k], 0.7, white),
        boardStar(0.13, [silver, gold, '#D98A4A'][k]).at(0, [0.3, 0.52, 0.17][k], 0.36),
      ).at(k * 0.71 - 0.71, 0),
    ),
    football(0.5, '#3454C8').glow(0.3).up(1.32),
  );

/** A wreath of stars in the night, the largest beside the cup. */
const starWreath = () =>
  many(5, k => {
    // The stars follow an ellipse 48 wide and 35.5 high to each side while they shrink. For k = 0
    // the angle of 1.2 radians gives x = 17.4 and y = 33.1 with radius 3.6; for k = 4 it is 0.44,
    // which gives 43.4 and 15.1 with radius 2.2.
    const [angle, radius] = [1.2 - k * 0.19, 3.6 - k * 0.35];
    // The star is leaned round its own centre before it moves out, or it would leave the ellipse.
    // Its halo lies 1 behind it.
    return all(
      boardStar(radius, nth([white, '#FF8A96', '#8AC4FF'], k)).glow(),
      halo(radius * 2.2, '#A8C0FF').at(0, 0, -1),
    )
      .lean(-k * 12)
      .at(Math.cos(angle) * 48, Math.sin(angle) * 35.5);
  }).paired();

export const theme: Theme = {
  id: 'bigfinal',
  hour: { shade: [0.72, 0.76, 0.98], sun: [1, 0.99, 0.97] },
  sky: { colours: ['#8A94CC', '#3E4A94', '#1A2058'], stars: true },
  ground: { light: '#5CB45A', dark: '#3E9A4E', pattern: 'tartan', litter: [gold, white, '#7AA0FF'] },
  stands: { masonry: 'panels', wall: '#5A6494', trim: silver, seat: '#2A3E8E', steep: true },
  boards: {
    ground: '#1A2666',
    ink: '#FFE08A',
    sign: 'M24 6H76V14H96Q96 46 70 52Q64 62 56 64V78H70V94H30V78H44V64Q36 62 30 52Q4 46 4 14H24zM13 22Q15 38 26 42L24 22zM87 22H76L74 42Q85 38 87 22z',
    sponsors: ['THE FINAL', 'TUKTANO'],
  },
  fans: { shirts: ['#3454B0', '#D8DEEE', '#B83A48'] },
  land: '#343E6E',
  props: [cupOnShow, podium],
  corner: () =>
    all(
      cone({ foot: 0.5, top: 0.12, height: 1 }, white, { sides: 8 }),
      boardStar(0.62, gold).glow(0.6).up(1.35),
    ),
  ornament: k => banner(nth(['#3454C8', '#C83A4A'], k), white),
  roof: steelWing(silver, '#6A9AFF'),
  // Depth orders the layers: halo at -8, stars at -6, cup at 0, banners at 6 and floodlights at
  // 14. The cup starts at 8.6 on a plinth of 9, sunk by 0.4 so that no gap shows. The banners
  // shrink outwards, 17, 15 and 13 high at 18, 27 and 36, and paired repeats them on the left.
  landmark: () =>
    all(
      starWreath().at(0, 0, -6),
      cone({ foot: 8, top: 6.5, height: 9 }, navy, { sides: 12 }),
      trophy().size(22).up(8.6),
      halo(22, '#C9A040').at(0, 21, -8),
      many(3, k =>
        banner(nth(['#3454C8', '#C83A4A'], k), white)
          .size(17 - k * 2)
          .at(18 + k * 9, 0, 6),
      ).paired(),
      floodlight(24, 11).turn(-20).at(52, 0, 14).paired(),
    ),
  // Left at the size of the shape itself, since a neighbour may have any size; the halo is placed
  // in the same small units.
  neighbour: () => all(trophy(), halo(0.9, '#C9A040').at(0, 0.6, -0.4)),
  skyline: city(['#38447E', '#444F8C'], '#C8D8FF', 22),
};

export default stadiumRecipe(theme);
