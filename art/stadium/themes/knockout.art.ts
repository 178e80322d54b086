// A boxing ring in the open air at night, for knockout matches.
import {
  ball,
  block,
  cone,
  disc,
  dome,
  levelHoop,
  limb,
  patch,
  starPoints,
  wire,
} from '../../tools/coated/forms.ts';
import { all, halo, many } from '../../tools/coated/shape.ts';
import { beam, overFarEnd } from '../kit/heavens.ts';
import { lattice } from '../kit/houses.ts';
import { torch } from '../kit/ornaments.ts';
import { city } from '../kit/skylines.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Builds boxing gloves, a bell and a burst of light, and assembles them into a night-time theme.
 * One glove builder serves every size of glove: it is drawn small, and the callers scale it for a
 * prop on a spring or for the great pair in the landmark. Red and blue gloves are set against each
 * other by a negative x scale, which mirrors the thumb, together with an opposite lean. The
 * finished record goes straight to the recipe when the module loads.
 */
const [red, blue, white, iron] = ['#E0303A', '#2E62D8', '#F8F4F0', '#3A303E'];

/** Upright, with its thumb towards -x; about 1.5 high. */
const glove = (colour: string) =>
  all(
    cone({ foot: 0.33, top: 0.37, height: 0.45 }, colour, { sides: 12 }),
    cone({ foot: 0.37, top: 0.39, height: 0.14 }, white, { sides: 12 }).up(0.16),
    ball(0.55, colour, { sides: 14 }).size(1, 1.1, 0.88).up(0.92),
    ball(0.4, colour).size(1.2, 0.9, 1).at(0, 1.14, 0.18),
    limb(
      [-0.25, 0.5, 0.15, 0.2, -0.55, 0.75, 0.22, 0.2, -0.5, 1, 0.3, 0.16, -0.46, 1.08, 0.3, 0.02],
      colour,
      { steps: 2 },
    ),
    ball(0.1, '#FFFFFF', { sides: 6 }).size(1.6, 0.7, 0.4).glow(0.6).lean(-25).at(0.2, 1.3, 0.48),
  );

/**
 * The hoops lean by -8 and 8 in turn to suggest a coiled spring. The top one sits at 0.28 + 3 ×
 * 0.13 = 0.67, so the glove at 0.72 rests just above it, and a fifth hoop at 0.80 would run into
 * the glove.
 */
const gloveOnPost = (colour: string) =>
  all(
    cone({ foot: 0.6, top: 0.5, height: 0.2 }, iron, { sides: 8 }),
    many(4, k =>
      levelHoop(0.2, 0.045, '#C9D0DC', { steps: 8 })
        .lean(k % 2 ? 8 : -8)
        .up(0.28 + k * 0.13),
    ),
    glove(colour).up(0.72),
  );

/**
 * The dome is tipped to face forward before it is moved to the post. Tipping it afterwards would
 * swing it away from the post's top.
 */
const bell = () =>
  all(
    gloveOnPost(blue).size(-0.8, 0.8, 0.8).at(0.45, 0, -0.1),
    block(0.14, 1.1, 0.14, iron).at(-0.55, 0, 0.2),
    all(
      dome(0.42, 0.2, ['#D9901C', '#FFE27A'], { sides: 14 }).glow(0.3),
      ball(0.07, iron, { sides: 6 }).up(0.2),
    )
      .tip(90)
      .at(-0.55, 1.05, 0.3),
  );

/**
 * Each star has twelve points, 30 degrees apart, so leaning the smaller one by 15 puts its points
 * midway between those of the larger. It also lies 0.2 in front, which keeps the two flat shapes
 * out of one plane, and the halo stays behind both.
 */
const clash = () =>
  all(
    glove(red).size(13).lean(62).at(19.5, 11),
    glove(blue).size(-13, 13, 13).lean(-62).at(-19.5, 11),
    lattice(3, 12, '#8A8498').at(18, 0).paired(),
    all(
      patch(starPoints(15, { points: 12, inner: 0.6 }), '#FF7A1E'),
      patch(starPoints(11, { points: 12, inner: 0.55 }), '#FFE66B')
        .lean(15)
        .at(0, 0, 0.2),
      halo(26, '#FF5A1E').at(0, 0, -1),
    )
      .glow()
      .at(0, 21, -7),
    all(cone({ foot: 1.2, top: 0.9, height: 15 }, iron, { sides: 6 }), torch(iron).size(9).up(12))
      .at(40, 0, 4)
      .paired(),
  );

export const theme: Theme = {
  id: 'knockout',
  hour: { shade: [0.82, 0.66, 0.76], sun: [1, 0.95, 0.9] },
  sky: { colours: ['#B8483E', '#59263C', '#1E1222'], clouds: ['streaks', '#C9543E', '#3E1C30'] },
  ground: { light: '#4E9A52', dark: '#3A8248', pattern: 'chevrons', drift: '#7A2E38' },
  stands: { masonry: 'rivets', wall: '#4A3C4A', trim: '#B82E36', seat: '#8E2630', steep: true },
  boards: {
    ground: '#2A161E',
    ink: '#FF6A4A',
    sign: 'M34 70Q12 60 12 42Q14 32 26 36Q24 4 58 4Q90 4 88 38Q86 60 74 70zM34 76H74V96H34z',
    sponsors: ['LAST ONE UP', 'KNORPS'],
  },
  fans: { shirts: ['#A82E36', '#3A3240', '#862630'], hat: 'headband' },
  land: '#34242E',
  props: [() => gloveOnPost(red), bell],
  corner: () => torch(iron),
  ornament: () => torch(iron),
  // The colours are picked by k from a list of exactly three, giving blue at height 1, white at 2
  // and red at 3. A fourth rope would need a fourth colour. The post at x 7 stands just inside the
  // ropes' end at 7.25.
  roof: () =>
    all(
      many(3, k =>
        wire([-7.25, 1 + k, 0, 7.25, 1 + k, 0], 0.14, [blue, white, red][k], { sides: 6 }).glow(0.4),
      ),
      cone({ foot: 0.45, top: 0.45, height: 3.8 }, red, { sides: 8 }).at(7, 0),
      all(disc(0.35, '#FFFBE6', { sides: 8 }).glow(), halo(2, '#FFE8C8')).at(7, 4.2, 0.3),
    ),
  landmark: clash,
  neighbour: () =>
    all(glove(red).lean(-14).at(0.3, 0), glove(blue).size(-1, 1, 1).lean(14).at(-0.6, 0, -0.3)),
  skyline: city(['#34202E', '#42283A'], '#FF8A4A', 24),
  // The beams form a symmetrical fan: x runs -63, -21, 21, 63 while the lean runs -24, -8, 8, 24.
  // The z step of 0.2 gives each beam its own depth, so they do not lie in one plane where they
  // cross.
  heavens: () =>
    overFarEnd(
      many(4, k =>
        beam(70, '#E8806A', '#34182A')
          .lean((1.5 - k) * -16)
          .at((k - 1.5) * 42, 0, k * 0.2),
      ),
      0,
      0,
      -14,
    ),
};

export default stadiumRecipe(theme);
