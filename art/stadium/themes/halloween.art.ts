// The graveyard below a crooked house, under a huge moon.
import {
  archOutline,
  ball,
  block,
  board,
  cone,
  disc,
  foil,
  limb,
  pane,
  patch,
  turned,
} from '../../tools/coated/forms.ts';
import { all, halo, many } from '../../tools/coated/shape.ts';
import { fullMoon, overFarEnd } from '../kit/heavens.ts';
import { gabled, turret, windows } from '../kit/houses.ts';
import { deadTree } from '../kit/plants.ts';
import { mountains } from '../kit/skylines.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Stages a haunted graveyard with pumpkins, ghosts, bats and a leaning house, and wraps it in a
 * theme for the stadium recipe. A few builders supply nearly everything: ghost and pumpkin appear
 * as props and again, enlarged, in the landmark, and the bat is used on the roof and before the
 * moon. Builders work around their own origin, so callers size and lean first and move last.
 */
const [orange, candle, night, ghostly] = ['#F07A1E', '#FFE25A', '#2E2442', '#EEF0FF'];

/**
 * The lobes are stretched balls set 0.42 from the axis and repeated round it. Their front lies at
 * 0.92 and the face at 0.93, so a change to the lobes must move the face too. The first lobe looks
 * forward whatever the number of lobes, which keeps the face on it. At 0.67 the centre is as high
 * as half a lobe, so the pumpkin rests on the ground.
 */
const pumpkin = (lobes = 8, sides = 7) =>
  all(
    ball(0.5, ['#C9500E', '#FF9A30'], { sides }).size(0.85, 1.35, 1).at(0, 0.67, 0.42).around(lobes),
    cone({ foot: 0.14, top: 0.08, height: 0.4 }, '#5E7A2E', { sides: 5 }).lean(-12).up(1.2),
    all(
      patch([0.14, 0.74, 0.5, 0.76, 0.36, 1.04], candle).paired(),
      patch(
        [
          -0.52, 0.56, -0.26, 0.48, -0.18, 0.56, 0, 0.44, 0.18, 0.56, 0.26, 0.48, 0.52, 0.56, 0.3, 0.26, 0.16,
          0.32, 0, 0.2, -0.16, 0.32, -0.3, 0.26,
        ],
        candle,
      ),
    )
      .glow()
      .at(0, 0, 0.93),
    halo(1.5, '#C96A14').at(0, 0.6, 1),
  );

/**
 * The balls round the foot make the wavy hem. Arm and eye are given for one side and paired; the
 * mouth lies in the middle and stays outside the pair.
 */
const ghost = () =>
  all(
    turned([0.62, 0, 0.5, 0.6, 0.46, 1, 0.34, 1.28, 0, 1.42], ['#B8BCEC', ghostly]).glow(0.5),
    ball(0.17, '#B8BCEC', { sides: 5 }).glow(0.5).at(0, 0, 0.47).around(7),
    all(
      limb([0.4, 0.7, 0, 0.16, 0.68, 0.86, 0.1, 0.12, 0.8, 1.06, 0.12, 0.04], ghostly, {
        sides: 6,
        steps: 2,
      }).glow(0.5),
      ball(0.08, night, { sides: 6 }).size(1, 1.5, 0.5).at(0.16, 1, 0.43),
    ).paired(),
    ball(0.11, night, { sides: 6 }).size(1, 1.3, 0.5).at(0, 0.72, 0.47),
  );

/**
 * The stone is 0.25 thick at z = 0.4 and ends at 0.525, so the engraved lines lie at 0.54. The
 * ghost stands behind and rises from 0.85.
 */
const haunt = () =>
  all(
    board(archOutline(0.9, 1.1), 0.25, '#8A86A4').lean(6).at(-0.4, 0, 0.4),
    pane(0.5, 0.08, night).at(-0.46, 0.6, 0.54),
    pane(0.5, 0.08, night).at(-0.44, 0.42, 0.54),
    ghost().lean(-8).at(0.25, 0.85, -0.1),
  );

/**
 * Only one wing is drawn. Its outline starts and ends at x = 0, so the mirrored half joins without
 * a gap, and the span is twice the size given.
 */
const bat = () =>
  foil(
    [0, -0.3, 0.25, 0, 0.5, -0.15, 0.65, 0.1, 1, 0, 0.6, 0.5, 0.15, 0.25, 0.12, 0.5, 0, 0.35],
    '#1A1428',
  ).paired();

/**
 * Windows lie at half the depth of their wall, 5 for the main house and 4.5 for the annex. The
 * annex is leaned together with its windows, or they would slip off the wall.
 */
const house = () =>
  all(
    gabled(13, 15, 10, '#4A3C66', night, 0.7),
    windows(3, 2, 3.4, candle).at(0, 8, 5),
    disc(1.4, candle).glow().at(0, 18, 5.1),
    all(gabled(8, 11, 9, '#3E3258', night, 0.8), windows(2, 1, 3, '#A8F06A').at(0, 8.4, 4.5))
      .lean(6)
      .at(-9, 0, 1),
    turret(2.8, 20, '#4A3C66', night, orange).lean(-6).at(7.5, 0, 2),
    turret(1.5, 20, '#3E3258', night, orange).lean(9).at(-4, 0, -2),
  );

/**
 * The small pumpkin sits at 1.25, just below the top of the large one, and so hides most of its
 * stem.
 */
export const theme: Theme = {
  id: 'halloween',
  hour: { shade: [0.76, 0.62, 0.92], sun: [0.98, 0.88, 0.95] },
  sky: { colours: ['#D9603E', '#6A2A5E', '#24143E'], clouds: ['streaks', '#A84A62', '#341A48'], stars: true },
  ground: {
    light: '#6E8A48',
    dark: '#566E48',
    pattern: 'wild',
    drift: '#6E5A96',
    litter: [orange, '#8A3A1E'],
  },
  stands: { masonry: 'boulders', wall: '#54486E', trim: night, seat: '#B8561E', benches: true },
  boards: {
    ground: '#2A1C40',
    ink: '#FF9A30',
    sign: 'M50 76L38 60L26 68L20 54L0 58L18 26L42 42L44 26l6 8l6-8l2 16L82 26l18 32L80 54L74 68L62 60z',
    sponsors: ['BOO BREW', 'Cobweb & Co'],
  },
  fans: { shirts: ['#56368A', '#C9641E', '#3A2860'], hat: 'witch' },
  land: '#3A3050',
  props: [() => all(pumpkin(), pumpkin(6, 6).size(0.6).turn(10).lean(-8).up(1.25)), haunt],
  // A simpler pumpkin, with a single ball of radius 0.3 in place of the lobes and its face at
  // 0.31, just before it.
  ornament: () =>
    all(
      ball(0.3, orange, { sides: 6 }).size(1.2, 1, 1).up(0.3),
      patch([0.04, 0.32, 0.22, 0.32, 0.13, 0.48], candle).glow().paired().at(0, 0, 0.31),
      patch([-0.2, 0.24, 0.2, 0.24, 0, 0.1], candle).glow().at(0, 0, 0.31),
      cone({ foot: 0.05, top: 0.03, height: 0.14 }, '#5E7A2E', { sides: 4 }).up(0.58),
      halo(0.6, orange).at(0, 0.3, 0.3),
    ),
  // Twelve posts 1.2 apart span 13.2, and the rail of 14.5 reaches a little beyond both ends. The
  // ghost floats from 2.6, the height of the tips.
  roof: () =>
    all(
      all(
        cone({ foot: 0.07, top: 0.07, height: 2 }, night, { sides: 4 }),
        cone({ foot: 0.2, top: 0, height: 0.6 }, night, { sides: 4 }).up(2),
      ).row(12, 1.2),
      block(14.5, 0.12, 0.1, night).up(1.5),
      bat().lean(12).at(2, 4.4),
      ghost().size(1.8).at(-4, 2.6, 1),
    ),
  // Pumpkin and ghost are the same models as in the props, here ten and five times as large. Both
  // are moved last, so their places are in final units.
  landmark: () =>
    all(
      house(),
      pumpkin().size(10).turn(14).at(-32, 5, 4),
      deadTree().size(30).at(27, 0, 4),
      ghost().size(5).lean(-10).at(43, 13, 4),
    ),
  // Called with its own numbers, as the defaults of 8 and 7 are meant for the smaller pumpkins.
  neighbour: () => pumpkin(10, 9),
  skyline: mountains('#2E2044', '#3E2A54', 20),
  flora: next => deadTree().size(13 + next() * 8),
  // The bats are grouped with the moon before the whole is placed, so they keep their positions in
  // front of it. Their sizes repeat as 2, 2.7 and 3.4, and the heights run 4, 7, 10, 13 and start
  // again, which breaks up the even spacing of 9 across.
  heavens: () =>
    overFarEnd(
      all(
        fullMoon(17, '#FFE0A0', '#F2C880'),
        many(7, k =>
          bat()
            .size(2 + (k % 3) * 0.7)
            .lean(k * 9 - 25)
            .at(k * 9 - 24, 4 + ((k * 5) % 4) * 3, 2),
        ),
      ),
      6,
      27,
      -10,
    ),
};

export default stadiumRecipe(theme);
