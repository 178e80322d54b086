// A garden in blossom, just after a shower.
import { ball, cone, eyes, hoop, turned, wire } from '../../tools/coated/forms.ts';
import { all, type Coat, many, nth } from '../../tools/coated/shape.ts';
import { overLobby } from '../kit/heavens.ts';
import { fern, greatTree, roundTree, tulip } from '../kit/plants.ts';
import { arcade } from '../kit/roofs.ts';
import { hills } from '../kit/skylines.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Grows a garden of blossom trees, tulips and rainbows, with a rabbit and a watering can, and
 * packs it into a theme for stadiumRecipe. Blossom coats and petal colours are shared lists read
 * by index, so neighbouring objects differ while the palette stays the same. The rainbow builder
 * is used twice, behind the landmark tree and in the sky over the lobby. Positions within the
 * theme mostly follow from an index, often by odd and even.
 */
const blossom: Coat[] = [
  ['#F28AB0', '#FFD0E0'],
  ['#F8A8C4', '#FFE8F0'],
];
const petals = ['#F0485A', '#FFD23E', '#F58AC0', '#A878E8'];
const [white, pink] = ['#FFFBF6', '#F8B0C4'];

/**
 * The ears are raised before they lean, so they tilt from the root and not from their middle. The
 * pink inner ear is shorter than the white one and set 0.05 forward to show. The paws at height
 * 0.72 hold the carrot at 0.7.
 */
const rabbit = () =>
  all(
    ball(0.48, white).size(1, 1.1, 1).up(0.5),
    ball(0.38, white).size(1.1, 0.95, 1).at(0, 1.2, 0.08),
    eyes(0.085, 0.3).at(0, 1.27, 0.38),
    ball(0.05, '#F07A9A', { sides: 5 }).at(0, 1.15, 0.46),
    all(
      all(
        ball(0.13, white, { sides: 8 }).size(1, 3.2, 0.6),
        ball(0.08, pink, { sides: 6 }).size(1, 3.8, 0.6).at(0, 0, 0.05),
      )
        .up(0.36)
        .lean(-12)
        .at(0.14, 1.42),
      ball(0.17, white, { sides: 7 }).size(1, 0.7, 1.6).at(0.28, 0.1, 0.4),
      ball(0.11, white, { sides: 6 }).at(0.17, 0.72, 0.46),
    ).paired(),
    all(turned([0, -0.4, 0.11, 0.15, 0, 0.2], '#FF8A2A', { sides: 6 }), fern().size(0.25).up(0.18))
      .lean(-35)
      .at(0, 0.7, 0.56),
  );

/**
 * The spout rises 0.6 over a run of 0.5, about 40 degrees from upright, and the sprinkler head
 * leans by that angle. The five tulips fan out from -26 to 26 degrees and alternate between z 0.1
 * and -0.1, which keeps the flowers from crowding into one plane.
 */
const wateringCan = () =>
  all(
    cone({ foot: 0.5, top: 0.42, height: 0.85 }, '#58B0D8', { sides: 12 }),
    hoop(0.3, 0.045, '#3E90BC', { degrees: 200, steps: 8 }).lean(80).at(-0.42, 0.45),
    wire([0.4, 0.2, 0, 0.9, 0.8, 0], 0.06, '#58B0D8'),
    cone({ foot: 0.06, top: 0.16, height: 0.14 }, '#FFD23E', { sides: 8 }).lean(-40).at(0.88, 0.77),
    many(5, k =>
      tulip(nth(petals, k))
        .size(1.15 + (k % 2) * 0.25)
        .lean((k - 2) * 13)
        .at(0, 0.5, (k % 2) * -0.2 + 0.1),
    ),
  );

/**
 * Band spacing and thickness are shares of the radius, so the arch keeps its look at both 44 and
 * 30. At 44 the bands step inward by about 1.58. The colours are indexed directly: six bands use
 * all six, and a seventh would have none.
 */
const rainbow = (radius: number) =>
  many(6, k =>
    hoop(
      radius * (1 - k * 0.036),
      radius * 0.021,
      ['#F88A94', '#FFB878', '#FFE88A', '#9AE0A0', '#8AC8F8', '#B8A0F0'][k],
      { degrees: 180, steps: 28, sides: 4 },
    ).glow(),
  );

export const theme: Theme = {
  id: 'spring',
  hour: hours.noon,
  sky: { colours: ['#FBF0F0', '#C4DCF6', '#8AB8EE'], clouds: ['puffs', '#FFFFFF', '#E4DCF0'] },
  ground: { light: '#96D068', dark: '#7ABE5C', pattern: 'petals', litter: [pink, white, '#F58AB4'] },
  stands: { masonry: 'stakes', wall: '#A8C8A0', trim: white, seat: '#E89AB4', benches: true },
  boards: {
    ground: '#2F6E52',
    ink: '#FFE0EC',
    sign: 'M26 10L40 24L50 6L60 24L74 10Q82 56 54 58V84Q62 66 88 66Q82 94 50 96Q18 94 12 66Q38 66 46 84V58Q18 56 26 10z',
    sponsors: ['Bloomelle', 'Hoppa Seeds'],
  },
  fans: { shirts: ['#88B4E4', '#F4F0E4', '#B49CE0'], hat: 'flowers' },
  land: '#A4D878',
  props: [wateringCan, rabbit],
  ornament: k => tulip(nth(petals, k)).size(1.1),
  // arcade(...) returns a builder, hence the second pair of brackets: the shape itself is needed
  // here to be squeezed and joined with the blossom. The seven tufts run from x = -6 to 6.
  roof: k =>
    all(
      arcade(white, '#7ABE5C')().size(1, 0.8, 0.5),
      many(7, n => ball(0.9, nth(blossom, n + k), { sides: 6 }).at(n * 2 - 6, 3.6 + (n % 2) * 0.3, 0.3)),
    ),
  // Odd and even decide both side and size: tulips on the right are 16, those on the left 13. The
  // rainbow is stretched sideways, flattened and sunk by 2, so its crown stands near 44 × 0.85 - 2
  // = 35.4 and its feet are below ground.
  landmark: () =>
    all(
      greatTree(blossom, '#7A5244', 11).size(27),
      rainbow(44).size(1.25, 0.85, 1).at(0, -2, -16),
      many(6, k =>
        tulip(nth(petals, k))
          .size(13 + (k % 2) * 3)
          .at((k % 2 ? 1 : -1) * (21 + k * 4), 0, 10),
      ),
    ),
  neighbour: () => greatTree(blossom, '#7A5244'),
  skyline: hills(
    [
      ['#8ACB74', '#B8E48E'],
      ['#A4D484', '#D4EC9C'],
    ],
    15,
  ),
  // Every third tree, from k = 0, is green; the others take a blossom coat by index. A draw of 0.5
  // gives size 11.5.
  flora: (next, k) => roundTree(k % 3 ? nth(blossom, k) : ['#6ABC54', '#B4E478']).size(9 + next() * 5),
  heavens: () => overLobby(rainbow(30), -12, -1),
};

export default stadiumRecipe(theme);
