// Icons of things that a player owns a number of: money, tickets, tokens, boxes and shirts.
import {
  fineHoop,
  fineLevelHoop,
  fineTurned,
  football,
  gem,
  plate,
  puck,
  ridgedStar,
  tile,
  word,
} from '../../tools/coated/fine-forms.ts';
import { all, type Coat, many } from '../../tools/coated/shape.ts';
import { toyPictures } from '../../toys/picture.ts';
import {
  arrow,
  bolt,
  burst,
  coin,
  crown,
  flame,
  heart,
  medallion,
  shield,
  sparkle,
} from '../../toys/signs.ts';
import {
  type ChestCoats,
  chest,
  chip,
  flag,
  gift,
  horn,
  key,
  palette,
  pencil,
  shirt,
  ticket,
  wheel,
} from '../../toys/things.ts';
import { smallCup } from '../../toys/trophies.ts';

/**
 * The loop fans three notes: k = 0, 1, 2 gives leans of 16, 8, 0 and depths of -12, -6, 0, so the
 * brightest note lies straight in front before the whole bundle leans by 10. The gold band is 53
 * high against the note's 52, so it reaches past both long edges.
 */
const notes = () =>
  all(
    many(3, k =>
      tile(92, 52, 6, ['#0f7a3c', '#17984a', '#27b95e'][k])
        .lean(16 - k * 8)
        .at(0, 16 - k * 8, k * 6 - 12),
    ),
    tile(76, 37, 8, '#9ceab0'),
    all(
      puck(17, 11, 'green'),
      fineHoop(17, 2.6, 'gold').at(0, 0, 5),
      ridgedStar(12, '#f4ffe0').at(0, 0, 6),
    ).at(-8, 0),
    tile(10, 53, 11, 'gold', { round: 1 }).at(27, 0),
  ).lean(10);

/**
 * Gives back a function, not a shape, so that its result can stand in the record beside the plain
 * arrow functions.
 */
const multiplier = (times: number, coat: Coat) => () =>
  all(burst(coat), word(`x${times}`, 60, 'white', { depth: 12 }).at(0, 0, 8)).lean(8);

/**
 * Outlines for turning are pairs of radius and height: the wall bulges from 42 to 43 and back, and
 * the hoops cover its ends at 24 and -24. The letter is flat on a round band: 15 to the side, a
 * wall of radius 43 has already fallen back to about 40.3, hence the depth of 14.
 */
const armband = () =>
  all(
    fineTurned([38, 24, 38, -24, 42, -24], 'darkWood'),
    fineTurned([42, -24, 43, 0, 42, 24], 'yellow'),
    many(2, k => fineLevelHoop(41, 4, 'red').up(k ? 24 : -24)),
    word('C', 52, 'navy', { depth: 14 }).at(0, 0, 41),
  )
    .turn(-10)
    .tip(12)
    .lean(10);

/**
 * Keys and drawings do not match by name: medal draws a coin, while coin draws the notes. The keys
 * go to toyPictures together with the path pattern, so treat them as data and not as labels.
 */
const goods = {
  medal: () => coin().turn(8).lean(8),
  coin: notes,
  coupon: () => ticket('#0284c7', '#18c8eb').lean(20),
  // Inside the arrow function, chip means the imported function and not this entry, so nothing
  // calls itself. The entry for key below works the same way.
  chip: () => chip().turn(8),
  'golden-wheel': () => wheel('gold', '#fff2b0', '#f59a12'),
  'league-ticket': () => ticket('purple', 'lilac', smallCup().size(0.42, 0.42, 0.15)).lean(20),
  'item-package': () => gift('blue', 'yellow'),
  luckybag: () =>
    all(
      gift('purple', 'gold'),
      word('?', 50, 'white', { depth: 10 }).turn(-14).at(-10, -20, 52),
      sparkle(11).at(48, 42),
      sparkle(8).at(-52, 34),
    ),
  armband,
  booster: () =>
    all(
      arrow().size(0.8).at(24, 18, -12),
      coin().size(0.74).at(-14, 0),
      word('x2', 46, 'red', { depth: 12 }).at(20, -26, 14),
    ),
  'score-x2': multiplier(2, 'blue'),
  'score-x3': multiplier(3, 'purple'),
  'score-x4': multiplier(4, 'red'),
  horn,
  'change-name': () =>
    all(
      tile(88, 60, 8, 'blue', { round: 10 }),
      tile(76, 46, 10, 'white'),
      word('Ab', 44, 'navy').at(-8, 0, 6),
      pencil().size(0.66).at(36, 4, 16),
    ).lean(8),
  'change-colour': () => palette('cream', ['red', 'yellow', 'green', 'blue']),
  'change-flag': () => flag().lean(-8),
  // Points are x, y pairs. The three points of the tail stand twice in the list and the bubble's
  // corners once; move both twins together, or a stray short edge appears between them.
  slogan: () =>
    all(
      plate(
        [-48, 40, 48, 40, 48, -24, -4, -24, -4, -24, -30, -46, -30, -46, -24, -24, -24, -24, -48, -24],
        16,
        'teal',
        { round: 20 },
      ),
      word('GO!', 46, 'white').at(0, 8, 9),
    ).lean(6),
};

/**
 * The four coats share one type, so the compiler does not notice when two are swapped; the order
 * is body, lid, metal, glow.
 */
const box = (body: Coat, lid: Coat, metal: Coat, glow: Coat): ChestCoats => ({ body, lid, metal, glow });

const boxes = {
  key: () => key().lean(42),
  'key-piece': () =>
    all(
      fineHoop(30, 11, 'gold').up(20),
      ridgedStar(25, 'teal', { points: 4, inner: 0.7 }).up(20),
      plate([-9, -12, 9, -12, 9, -46, 3, -38, -2, -48, -9, -36], 18, 'gold', { round: 1 }),
      plate([-6, 0, 6, 4, 3, -9], 8, 'gold', { round: 1 }).at(18, -52),
    ).lean(38),
  // The plain chest gets no second argument. The others that have one pass a small emblem, often
  // squeezed further in depth than in width, such as 0.3 by 0.3 by 0.12 for the cup, so that it
  // lies flat on the chest.
  box: () => chest(box('darkWood', 'wood', 'steel', '#ffe9b8')),
  'box-red': () => chest(box('#5a1020', '#c01c30', '#FF9A62', '#FF3B3B'), gem(14, '#FF3B3B')),
  'box-yellow': () => chest(box('#6a4410', '#e09a18', 'gold', '#FFE478')),
  'box-purple': () => chest(box('#3a2070', '#6534c4', 'silver', '#B968FF'), gem(14, '#B968FF')),
  'box-gift': () => chest(box('#b0205e', 'pink', 'white', '#ffe0ee'), heart('white').size(0.26)),
  'box-cup': () => chest(box('navy', 'blue', 'gold', '#bfe0ff'), smallCup().size(0.3, 0.3, 0.12)),
  'box-streak': () => chest(box('#5a1c08', 'orange', 'black', '#ffe478'), flame().size(0.3)),
  'box-arena': () => chest(box('#0a4650', 'teal', 'gold', '#c8fff8'), crown().size(0.3, 0.34, 0.12)),
  'box-champions': () => chest(box('#0c4a2a', 'green', 'gold', '#e0ffc8'), football(14).size(1, 1, 0.6)),
  'box-knockout': () => chest(box('black', '#3c4262', 'gold', '#B968FF'), bolt().size(0.32)),
};

/**
 * A star of two points is a narrow rhombus: the large one reaches 50 along its length and 50 * 0.5
 * = 25 across, which reads as a splinter.
 */
const shard = (metal: Coat) => () =>
  all(
    ridgedStar(50, metal, { points: 2, inner: 0.5 }).size(1, 1, 1.2).lean(-18),
    ridgedStar(26, metal, { points: 2, inner: 0.55 }).lean(32).at(-28, -20, 8),
    ridgedStar(20, metal, { points: 2, inner: 0.55 }).lean(-58).at(26, -28, 10),
    sparkle(13).at(-24, 30, 10),
  );

/**
 * The medallion shrinks to 0.9 in width and height but keeps its depth, while the burst grows by
 * 1.08, so the rays look out all round behind it.
 */
const token = (metal: Coat, face: Coat, letter: string) => () =>
  all(
    burst(metal, 8, 0.88).size(1.08),
    medallion(metal, face).size(0.9, 0.9, 1),
    word(letter, 74, metal).at(0, 0, 9),
  );

const marks = {
  'shard-silver': shard('silver'),
  'token-silver': token('silver', 'steel', 'S'),
  'shard-legend': shard('gold'),
  'token-legend': token('gold', 'crimson', 'L'),
  captain: () => all(shield('red'), word('C', 74, 'white').at(0, 2, 10)),
};

const shirts = {
  'legend-senior': () => shirt('silver', 'navy', '7'),
  // The locker's legend folder makes the same calls with the same values; change both if the two
  // pictures are to stay alike.
  legend: () => all(shirt('gold', 'crimson', '10'), sparkle(13).at(44, 42, 12)),
};

export default [
  ...toyPictures('icons/goods/*.webp', goods),
  ...toyPictures('icons/boxes/*.webp', boxes),
  ...toyPictures('icons/marks/*.webp', marks),
  ...toyPictures('icons/folders/*.webp', shirts),
];
