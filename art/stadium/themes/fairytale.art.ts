// A fairy-tale land below a pink castle.
import { arch, ball, block, cone, disc, eyes, foil, limb, smile, turned } from '../../tools/coated/forms.ts';
import { all, type Coat, many } from '../../tools/coated/shape.ts';
import { gabled, lamplight, turret } from '../kit/houses.ts';
import { banner } from '../kit/ornaments.ts';
import { roundTree, toadstool } from '../kit/plants.ts';
import { battlements } from '../kit/roofs.ts';
import { hills } from '../kit/skylines.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Makes a storybook castle, its creatures and its giant plants, and describes the stadium below
 * them. The builders return shapes around their own origin, and the theme enlarges and places
 * them. Toadstools come back as prop, ornament, landmark and plant, in one shared cap colour and
 * very different sizes. The theme is exported by name and also turned into the default export by
 * the stadium recipe.
 */
const [white, rose, blue, gold, green] = ['#FFF4F0', '#F078A8', '#7A88E8', '#FFD45E', '#62BC4E'];
/**
 * With the type written out, the pair is checked as a Coat here instead of being taken for a list
 * of strings.
 */
const capRed: Coat = ['#D02E3E', '#F8605A'];

/**
 * The wall ends at z = 6, so the gate lies at 6.1, and the merlons at 5.6 with a depth of 0.8 end
 * flush with it. The house behind ends at 4, its round window at 4.1. The three side turrets are
 * paired, which makes seven with the one in the middle.
 */
const castle = () =>
  all(
    block(30, 11, 8, white).at(0, 0, 2),
    block(1.3, 1.2, 0.8, white).row(12, 2.5).at(0, 11, 5.6),
    gabled(10, 17, 8, '#FFE0E4', rose),
    arch(4.4, 9.6, '#8A5A9E', { pointed: 0.15 }).at(0, 0, 6.1),
    all(disc(1.7, gold), disc(1.3, '#A8D8FF').at(0, 0, 0.05))
      .glow()
      .at(0, 15.5, 4.1),
    turret(2.5, 23, white, [rose, '#FFB0D0']).at(0, 0, -4),
    all(
      turret(1.8, 19, white, [blue, '#B8C4FF']).at(7, 0, 1),
      turret(2.7, 14, '#FFE0E4', [rose, '#FFB0D0']).at(15, 0, 4),
      turret(1.2, 17, white, [rose, '#FFB0D0']).at(11, 0, -3),
    ).paired(),
  );

/**
 * The frog is built from its own floor and lifted by 0.54 in one go, the height of the stone it
 * sits on. The spikes of the crown start at 0.1, below the rim at 0.12, so no gap shows.
 */
const frogKing = () =>
  all(
    turned([0.75, 0, 0.7, 0.4, 0.78, 0.42, 0.78, 0.54, 0, 0.54], '#B8AEC4', { sides: 9 }),
    all(
      ball(0.5, green).size(1.1, 0.95, 1).up(0.42),
      ball(0.38, '#EAF4B0', { sides: 8 }).at(0, 0.36, 0.2),
      ball(0.42, green).size(1.25, 0.7, 1).at(0, 0.85, 0.1),
      all(
        ball(0.17, green, { sides: 7 }).at(0.26, 1.1, 0.18),
        ball(0.24, green, { sides: 7 }).size(0.8, 1, 1.3).at(0.52, 0.22),
      ).paired(),
      eyes(0.125, 0.52).at(0, 1.12, 0.29),
      smile(0.34).size(1, 0.6, 1).at(0, 0.98, 0.5),
      all(
        cone({ foot: 0.15, top: 0.19, height: 0.12 }, gold, { sides: 6 }),
        cone({ foot: 0.06, top: 0, height: 0.18 }, gold, { sides: 4 }).at(0, 0.1, 0.15).around(5),
      )
        .glow(0.4)
        .at(0, 1.2),
      ball(0.17, gold).glow(0.4).at(0, 0.17, 0.6),
    ).up(0.54),
  );

/**
 * Door and window are placed in final units on the house already doubled in size; a new size needs
 * new places for both.
 */
const toadstoolHome = () =>
  all(
    toadstool(capRed, 9, 14).size(2),
    arch(0.26, 0.46, '#8A5230').at(0, 0, 0.345),
    disc(0.09, lamplight, { sides: 8 }).glow().at(0, 0.76, 0.285),
    toadstool(capRed, 4, 8).size(0.7).lean(-12).at(0.65, 0, 0.4),
  );

/**
 * Points are flattened to x, y, z and thickness. The two stems differ by 3.1 radians, nearly half
 * a turn, so they wind round each other on opposite sides. Over eight steps of 1.6 they make about
 * two turns, climb to 28.8 and thin from 1.3 to 0.5. The cloud balls at 29 hide the tips, and the
 * leaves change sides through the 180 degrees added for each k.
 */
const beanstalk = () =>
  all(
    many(2, n =>
      limb(
        Array.from({ length: 9 }, (_, k) => [
          Math.sin(k * 1.6 + n * 3.1) * 1.4,
          k * 3.6,
          Math.cos(k * 1.6 + n * 3.1) * 1.4,
          1.3 - k * 0.1,
        ]).flat(),
        ['#3E9444', '#8AD45E'],
        { sides: 6, steps: 2 },
      ),
    ),
    many(7, k =>
      foil([0, 0, 2, 1.6, 4.5, 1.4, 6, -0.4, 3.6, -1.2, 1.5, -0.8], ['#3E9444', '#8AD45E'])
        .lean(18)
        .turn(k * 180 + 10)
        .up(9 + k * 2.6),
    ),
    many(5, k =>
      ball(3 - Math.abs(k - 2) * 0.6, ['#FFD8E4', '#FFFFFF'], { sides: 8 })
        .glow(0.5)
        .at(k * 3 - 6, 29, 1),
    ),
  );

export const theme: Theme = {
  id: 'fairytale',
  hour: { shade: [0.94, 0.82, 0.98], sun: [1, 0.97, 0.94] },
  sky: { colours: ['#FFE0B8', '#F4A8B4', '#A890DC'], clouds: ['puffs', '#FFF0EC', '#F4BCD0'] },
  ground: { light: '#7CC47E', dark: '#5EB074', pattern: 'diamonds', litter: ['#FFFFFF', '#C8B0FF', gold] },
  stands: { masonry: 'bricks', wall: '#C8B0CC', trim: '#E888B0', seat: '#8A84D4', benches: true },
  boards: {
    ground: '#6E56A8',
    ink: '#FFE4F0',
    sign: 'M4 96V44L16 18L28 44V56h8V30L50 0L64 30V56h8V44L84 18L96 44V96H60V78a10 10 0 0 0-20 0V96zM46 38h8v14h-8z',
    sponsors: ['Ever After', 'Pea & Pillow'],
  },
  fans: { shirts: ['#D888B0', '#9A8CD8', '#E8C8D8'], hat: 'crown' },
  land: '#8ACC86',
  props: [toadstoolHome, frogKing],
  // Odd places get a toadstool and even ones a banner.
  ornament: k => (k % 2 ? toadstool(capRed, 5, 7).size(0.75) : banner(rose, gold)),
  roof: battlements('#F4E0E8', turret(1.2, 3.4, white, [rose, '#FFB0D0'])),
  // The castle is about 20 wide to either side after scaling, so the beanstalk at -38 and the
  // toadstools from 34 on stand clear of it. The glow belongs to this use only; the neighbour is
  // the plain castle.
  landmark: () =>
    all(
      castle().size(1.1).glow(0.4),
      beanstalk().at(-38, 0, 4),
      toadstool(capRed).size(17).at(34, 0, 6),
      toadstool(capRed).size(12).at(47, 0, 8),
    ),
  neighbour: castle,
  skyline: hills(
    [
      ['#8AB8A8', '#B8DCB0'],
      ['#B0A0D8', '#D8C0E8'],
    ],
    19,
  ),
  // Every fourth plant is a toadstool, first reduced to 0.85 and then scaled like the trees. With
  // a draw between 0 and 1, trees come out from 10 to 14 and toadstools from 8.5 to 11.9.
  flora: (next, k) =>
    (k % 4 ? roundTree(['#4EA878', '#A0E09A']) : toadstool(capRed, 5, 7).size(0.85)).size(10 + next() * 4),
};

export default stadiumRecipe(theme);
