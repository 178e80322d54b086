// A clearing in a jungle with dinosaurs.
import {
  ball,
  block,
  cone,
  dome,
  eyes,
  foil,
  levelHoop,
  limb,
  smile,
  turned,
  wire,
} from '../../tools/coated/forms.ts';
import { all, type Coat, halo, many, nth } from '../../tools/coated/shape.ts';
import { overFarEnd, overLobby, smoke } from '../kit/heavens.ts';
import { torch } from '../kit/ornaments.ts';
import { fern, palm, roundTree } from '../kit/plants.ts';
import { awning, thatch } from '../kit/roofs.ts';
import { mountains } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Models dinosaurs, a nest and an erupting volcano from simple solids, then gathers them with
 * colours and kit pieces into one theme record. Each builder makes a new shape around its own
 * origin at its own scale, and the theme's entries resize and place the result. The record holds
 * functions for most scenery, so those shapes are built only when a caller asks. The props list
 * names its builders directly, so they must be declared above the record, which in turn must exist
 * before the recipe call at the end.
 */
const [bone, dark] = ['#F6EED6', '#3A2A22'];
const hide: Coat = ['#3E8E7A', '#7CC89A'];

/**
 * The head keeps a fixed #7CC89A whatever skin is passed. That is the second colour of both skins
 * used here, so a skin ending in another colour would no longer match the head. The head sits at
 * (13.4, 27, 2.4), close to the last neck point (13, 26.5, 2), so the two must move together. The
 * six spikes follow a parabola over the back: heights run from about 13.97 at k 0 to a peak near
 * 15.4 at k 3, then down to 14.65 at k 5.
 */
const longNeck = (skin: Coat) =>
  all(
    ball(6, skin, { sides: 12 }).size(1.5, 0.95, 0.9).up(10),
    limb([5, 11, 0, 3.6, 10, 15, 0, 2.3, 11.5, 22, 1, 1.6, 13, 26.5, 2, 1.4], skin, { sides: 9 }),
    limb([-6, 10.5, 0, 3.6, -13, 10, 0, 2, -19, 12, 0, 1, -22, 16, 0, 0.1], skin),
    cone({ foot: 1.9, top: 2.3, height: 8 }, skin, { sides: 8 }).row(2, 9).at(0, 0, 2.6).around(2),
    all(
      ball(2.1, '#7CC89A').size(1, 0.9, 1.1),
      ball(1.7, '#7CC89A').size(1.1, 0.7, 1.2).at(0, -0.6, 1.8),
      eyes(0.65, 1.9).at(0, 0.8, 1.6),
      smile(1.2).at(0, 0.1, 3.75),
    )
      .turn(30)
      .at(13.4, 27, 2.4),
    many(6, k =>
      cone({ foot: 1.1, top: 0, height: 1.8 }, '#F2A23E', { sides: 4 })
        .lean(28 - k * 11)
        .at(k * 2.2 - 6.5, 15.4 - (k - 2.9) ** 2 * 0.17),
    ),
  );

/**
 * The lower jaw is shifted forward before it is tipped, so it swings open about a hinge at the
 * back of the mouth. Each side has four teeth: the first three stay at x 0.24 with z 0.2, 0.36 and
 * 0.52, while the last moves in to x 0.11 and is capped at z 0.616, which carries the row round
 * the front of the snout.
 */
const tyrant = () => {
  const skin: Coat = ['#B8502E', '#F08A44'];
  return all(
    ball(0.5, skin).size(1, 1.25, 1).tip(15).up(0.85),
    ball(0.38, '#F8DCA0', { sides: 8 }).size(1, 1.3, 1).at(0, 0.8, 0.19),
    limb([0, 0.6, -0.2, 0.35, 0, 0.35, -0.8, 0.2, 0, 0.55, -1.25, 0.02], skin, { sides: 7 }),
    all(
      ball(0.26, skin, { sides: 7 }).size(0.8, 1.3, 1).at(0.38, 0.42),
      ball(0.18, '#B8502E', { sides: 6 }).size(1, 0.6, 1.6).at(0.38, 0.08, 0.15),
      wire([0.3, 1.1, 0.3, 0.34, 1, 0.55, 0.3, 1.08, 0.66], 0.06, '#E07A3C'),
    ).paired(),
    all(
      block(0.66, 0.46, 1, '#F08A44', { bevel: 0.15 }).at(0, 0, 0.2),
      all(block(0.54, 0.18, 0.8, '#D9683A', { bevel: 0.06 }), block(0.4, 0.04, 0.6, '#8A2430').up(0.17))
        .at(0, -0.18, 0.3)
        .tip(24)
        .at(0, 0, -0.1),
      many(4, k =>
        cone({ foot: 0.05, top: 0, height: 0.14 }, bone, { sides: 4 })
          .tip(180)
          .at(0.24 - (k > 2 ? 0.13 : 0), 0.03, 0.2 + Math.min(k, 2.6) * 0.16),
      ).paired(),
      eyes(0.13, 0.44).at(0, 0.46, 0.16),
    )
      .tip(-10)
      .at(0, 1.5, 0.12),
  ).turn(35);
};

/**
 * The hatchling's neck starts at height 0.6, below the broken shell's rim at 0.75, so its lower
 * end stays hidden. The head group is placed as one piece at 1.36, just above the neck's end at
 * 1.25, and takes the cap of shell with it.
 */
const nest = () =>
  all(
    fern().size(1.25).at(0, 0.2, -0.4),
    levelHoop(0.7, 0.18, '#8A6238', { steps: 10, sides: 5 }).up(0.16),
    many(2, k =>
      ball(0.27, [nth(['#9AD0C0', '#E8C88A'], k), bone])
        .size(1, 1.35, 1)
        .lean(k * 36 - 18)
        .at(0.42 - k * 0.84, 0.5, 0.2),
    ),
    turned([0, 0.2, 0.3, 0.35, 0.34, 0.75], bone, { sides: 8 }),
    limb([0, 0.6, 0, 0.2, 0, 1, 0, 0.13, 0, 1.25, 0.05, 0.13], hide, { sides: 7, steps: 1 }),
    all(
      ball(0.27, '#7CC89A'),
      ball(0.19, '#7CC89A', { sides: 8 }).at(0, -0.08, 0.2),
      eyes(0.09, 0.26).at(0, 0.1, 0.2),
      dome(0.22, 0.2, bone, { sides: 8 }).lean(15).at(-0.04, 0.19),
    ).at(0, 1.36, 0.08),
  );

/**
 * The outline climbs to a rim of radius 6 at height 26, then turns back down to a floor at 25, and
 * the lava disc at 25.5 covers that lip. The streams are tied to the same outline: the first ends
 * at height 11 and distance 16.6, where the slope's radius is 17, so its tip sinks into the
 * hillside. Change the slope and these points must follow.
 */
const volcano = () =>
  all(
    turned([30, 0, 17, 11, 9, 21, 6, 26, 4.5, 25, 0, 25], ['#5E6A44', '#6A4A44'], { sides: 11 }),
    cone({ foot: 6.3, top: 5, height: 1 }, '#FF7A1E', { sides: 11 }).glow().up(25.5),
    many(3, k =>
      limb(
        [0, 26, 5.6, 1.3, 0.8, 21, 8.6, 1, -0.6, 16, 12.8, 0.8, 0.5, 11 + k, 16.6 - k, 0.1],
        ['#E8401A', '#FFC83E'],
        { sides: 4, steps: 2 },
      )
        .glow()
        .turn(k * 36 - 36),
    ),
    halo(14, '#FF8A2E').at(0, 27, 6),
    smoke('#7A6460', '#B8A89A').size(4.5).at(0, 28.5, -1),
  );

/**
 * Only one half is drawn. Its outline begins and ends on x 0, so the mirrored copy meets it along
 * the middle without a gap.
 */
const flyer = () => foil([0, -0.25, 0.4, 0, 1, -0.15, 0.5, 0.35, 0.06, 0.15, 0, 0.5], '#7A4A44').paired();

export const theme: Theme = {
  id: 'jurassic',
  hour: hours.golden,
  sky: { colours: ['#FCE8A8', '#C8DCB4', '#62B0C0'], clouds: ['streaks', '#FBF0C8', '#C8CCA0'] },
  ground: {
    light: '#72A444',
    dark: '#4E8A3E',
    pattern: 'wild',
    drift: '#8A6A40',
    litter: ['#2E7038', '#A8C850'],
  },
  stands: { masonry: 'stakes', wall: '#7A5C3C', trim: '#4E7A38', seat: '#8A8468', benches: true },
  boards: {
    ground: '#3E3424',
    ink: '#E8D08A',
    sign: 'M50 2L62 50L90 20L76 70Q68 98 50 98Q32 98 24 70L10 20L38 50z',
    sponsors: ['FERNO', 'Rexi Crunch'],
  },
  fans: { shirts: ['#A89A68', '#6A7A48', '#8E8058'], hat: 'explorer' },
  land: '#4E8A44',
  props: [tyrant, nest],
  ornament: k => (k % 2 ? torch(dark) : fern().size(0.8)),
  roof: thatch(['#A8823E', '#DCC070']),
  landmark: () =>
    all(
      volcano().at(22, 0, -10),
      longNeck(hide).size(1.08).at(-22, 0, 8),
      palm().size(24).at(-52, 0, 6),
      palm().size(-22, 22, 22).at(52, 0, 8),
    ),
  neighbour: () => longNeck(['#6A6AB0', '#7CC89A']).at(2, -4),
  skyline: mountains(['#4E8460', '#6EA06A'], '#8A8A6A', 24),
  // Only odd k draws from next, so the number of values used depends on which plants are asked
  // for. A draw of 0.5 gives a palm of size 16.
  flora: (next, k) => (k % 2 ? palm().size(12 + next() * 8) : roundTree(['#2A6E3E', '#5EA848']).size(13)),
  heavens: () =>
    all(
      overFarEnd(flyer().size(5).lean(12), -44, 34),
      overFarEnd(flyer().size(3.5).lean(-10), 58, 31),
      overLobby(flyer().size(4), 50, 27),
    ),
  overhangs: () => [awning(-9, 3.9, ['#A8823E', '#DCC070'])],
  obstacles: () => [palm().fitted(3.899).at(-12.5, 0, -3.5)],
};

export default stadiumRecipe(theme);
