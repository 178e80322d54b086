// Badges: one for each achievement, and one for each theme of the season pass.
import {
  bar,
  curl,
  fineBall,
  fineHoop,
  fineTurned,
  football,
  plate,
  puck,
  ridgedStar,
  tile,
  word,
} from '../../tools/coated/fine-forms.ts';
import { all, type Coat, many, type Shape } from '../../tools/coated/shape.ts';
import { toyPictures } from '../../toys/picture.ts';
import {
  arrow,
  blossom,
  bolt,
  burst,
  circlingArrows,
  clover,
  coin,
  crown,
  flame,
  heart,
  laurel,
  leaf,
  mapleLeaf,
  medallion,
  shield,
  snowflake,
  sun,
  wing,
} from '../../toys/signs.ts';
import {
  boot,
  calendar,
  chip,
  coinPile,
  dumbbell,
  glove,
  goal,
  horn,
  hornedHead,
  purse,
  shirt,
} from '../../toys/things.ts';
import { smallCup } from '../../toys/trophies.ts';

/**
 * Flattens the sign to 0.6 of its depth and brings it forward, so that it stands on the face of
 * the medallion.
 */
const sign = (shape: Shape, size: number) => shape.size(size, size, size * 0.6).at(0, 0, 16);

/**
 * The coat of the jagged rim behind each metal. `badge` accepts exactly these keys, so a further
 * metal needs an entry here.
 */
const edges = { gold: 'orange', silver: 'steel', bronze: 'wood' };

/**
 * `size` scales just the sign; slim signs such as the bolt ask for more than the usual 0.66.
 */
const badge = (metal: keyof typeof edges, face: Coat, shape: Shape, size = 0.66) =>
  all(burst(edges[metal], 14, 0.9).size(1.1), medallion(metal, face), sign(shape, size));

/** For the few that take a long time. */
const honour = (face: Coat, shape: Shape) =>
  all(
    laurel().size(1.16).at(0, 0, 6),
    medallion('gold', face),
    sign(shape, 0.64),
    ridgedStar(13).at(0, 50, 10),
  );

/**
 * The navy puck has the same centre as the silver one but is 2 deeper, otherwise it would vanish
 * inside it. The lean comes last and turns all the parts together.
 */
const whistle = () =>
  all(
    puck(28, 30, 'silver').at(12, -8),
    tile(56, 14, 26, 'silver', { round: 3 }).at(-18, 11),
    puck(11, 32, 'navy').at(12, -8),
    fineHoop(10, 3.5, 'red').at(42, 16),
  ).lean(12);

/**
 * Both tiles of the patch are leaned and brought forward as one, so the wooden pad stays in the
 * middle of the strip.
 */
const patchedHeart = () =>
  all(
    heart(),
    all(tile(56, 14, 6, 'cream', { round: 8 }), tile(12, 10, 8, 'wood', { round: 2 }))
      .lean(30)
      .at(0, 4, 14),
  );

/**
 * Courses from the bottom up, at heights -33, -11, 11 and 33, with three and two bricks in turn so
 * that the joints do not line up. Bricks of 26 by 15 at steps of 33 and 22 leave gaps of 7 both
 * ways.
 */
const wall = () =>
  many(4, k =>
    tile(26, 15, 14, k % 2 ? 'red' : 'orange', { round: 2 })
      .row(k % 2 ? 2 : 3, 33)
      .up(-33 + k * 22),
  );

/**
 * The leaf is tilted and repeated in a ring before it is lifted onto the ball. The tip comes last,
 * so that ball, leaves and stalk go over together.
 */
const tomato = () =>
  all(
    fineBall(44, 'red').size(1.08, 0.92, 1).up(-4),
    leaf('green').lean(-96).around(6).up(39).size(1.15, 1, 1.15),
    bar(0, 36, 4, 52, 4, 'green'),
  ).tip(24);

/**
 * The numbers of the curl go in threes: x, y and thickness. It is thickest, 18, at -10, -20 and
 * thins out to both ends; the dark stalk starts by the first point.
 */
const banana = () =>
  all(
    curl([-26, 44, 4, -30, 16, 15, -10, -20, 18, 24, -32, 13, 46, -24, 3], 'yellow'),
    bar(-26, 42, -22, 52, 5, 'darkWood'),
  );

/**
 * The screen is 3 deeper than the case and so stands out of it. One aerial is described and
 * `paired` adds the other.
 */
const television = () =>
  all(
    tile(86, 62, 22, 'wood', { round: 12 }).up(-10),
    tile(68, 46, 25, '#bfeaff', { round: 12 }).up(-10),
    football(17).at(0, -10, 10),
    bar(0, 22, 20, 48, 3, 'silver').paired(),
  );

/**
 * Three overlapping balls make the cloud; a single slanting drop is repeated 26 apart.
 */
const rainCloud = () =>
  all(
    fineBall(24, 'white').at(-26, 12),
    fineBall(31, 'white').at(0, 22),
    fineBall(22, 'white').at(28, 10),
    bar(3, -24, -3, -42, 5, '#7fd8ff').row(3, 26),
  );

/**
 * Each step is 26 taller than the last and its middle 13 higher, half as much, so all stand on the
 * same ground: -34 - 12, -21 - 25 and -8 - 38 are all -46. The star hovers over the lowest step.
 */
const stairs = () =>
  all(
    many(3, k => tile(24, 24 + k * 26, 18, 'white', { round: 3 }).at(-29 + k * 29, -34 + k * 13)),
    ridgedStar(20).at(-18, 24),
  );

/** By number. The first stands for an achievement without one. */
const achievements: (() => Shape)[] = [
  () => badge('gold', 'blue', ridgedStar(56)),
  () => all(wing().size(0.62, 0.8, 1).at(36, -8, -4).paired(), shield('crimson'), sign(ridgedStar(50), 0.62)),
  () => badge('bronze', 'green', word('1', 130, 'white')),
  () => badge('bronze', 'navy', patchedHeart()),
  () => badge('silver', 'teal', purse()),
  () => badge('bronze', 'blue', smallCup('silver')),
  () => badge('silver', 'blue', all(shield('navy', 'silver'), ridgedStar(28, 'white').at(0, 0, 8))),
  () => badge('gold', 'crimson', all(shield('purple'), ridgedStar(28).at(0, 0, 8))),
  () => badge('bronze', 'navy', flame()),
  () => honour('black', hornedHead()),
  () => badge('silver', 'purple', bolt(), 0.74),
  () => badge('silver', 'navy', rainCloud()),
  () => badge('silver', 'teal', wall()),
  () => honour('crimson', boot('gold', 'white').lean(-16)),
  () => honour('blue', glove('gold', 'white')),
  () => badge('bronze', 'purple', television()),
  () => honour('purple', shirt('gold', 'crimson', '10')),
  () => badge('silver', 'green', whistle()),
  () => honour('green', smallCup()),
  () => badge('bronze', 'green', coinPile(), 0.72),
  () => badge('bronze', 'green', all(goal(), football(24).at(8, -12, 16))),
  () => badge('bronze', 'blue', glove('orange')),
  () => badge('bronze', 'purple', coin()),
  () => badge('silver', 'navy', arrow()),
  () => badge('silver', 'blue', all(circlingArrows('white'), football(24))),
  () => badge('bronze', 'cream', tomato()),
  () => badge('bronze', 'purple', glove('white', 'red', 'yellow'), 0.86),
  () => badge('bronze', 'crimson', all(flame().up(6), football(27).at(0, -16, 8)), 0.72),
  () => badge('silver', 'navy', chip()),
  () => badge('silver', 'cream', clover(), 0.72),
  () => badge('bronze', 'teal', banana()),
  () => badge('bronze', 'yellow', dumbbell(), 0.74),
  () => badge('bronze', 'teal', calendar('4')),
  () => badge('bronze', 'blue', stairs()),
  () => badge('gold', 'blue', all(horn(), heart('pink').size(0.36).at(-24, 34, 10)), 0.74),
];

/**
 * The plate is one ribbon tail, given as x and y in turn, with its notch at 0, -56. It hangs
 * slanted behind the rest, and `paired` adds the second. The medallion is made a little narrower
 * so that more of the pleats shows around it.
 */
const rosette = (pleats: Coat, face: Coat, shape: Shape) =>
  all(
    plate([-13, 0, 13, 0, 13, -66, 0, -56, -13, -66], 6, pleats, { round: 1 })
      .lean(24)
      .at(6, -8, -10)
      .paired(),
    burst(pleats, 16, 0.86).size(1.16),
    medallion('gold', face).size(0.94, 0.94, 1),
    sign(shape, 0.66),
  );

/**
 * The tiers get narrower upwards, with radii of 44, 34 and 24. Each is 34 high but only 24 above
 * the one below, so they overlap and no gap shows. The baubles lie less far forward the higher
 * they hang, because the tree is thinner there: 28 near the foot, 17 near the top.
 */
const firTree = () =>
  all(
    many(3, k =>
      fineTurned([0, 0, 44 - k * 10, 0, 40 - k * 10, 6, 14 - k * 7, 34], 'green').up(-42 + k * 24),
    ),
    bar(0, -52, 0, -40, 8, 'wood'),
    ridgedStar(17).at(0, 46, 6),
    fineBall(6.5, 'red').at(-14, -28, 28),
    fineBall(6.5, 'yellow').at(18, -32, 30),
    fineBall(6, 'white').at(8, -6, 25),
    fineBall(5.5, 'red').at(-5, 16, 17),
  );

/**
 * The keys go into the file names in place of the star.
 */
const passBadges = {
  'christmas-2027': () => all(rosette('red', 'navy', firTree()), crown().size(0.4, 0.4, 0.25).at(0, 58, 8)),
  christmas: () => rosette('red', 'blue', snowflake()),
  spring: () => rosette('green', '#c8f4ff', blossom()),
  summer: () => rosette('teal', 'blue', sun()),
  autumn: () => rosette('orange', '#5a2a4a', mapleLeaf()),
};

/**
 * The place in the list is the number in the file name, with two digits: the tomato, at index 25,
 * becomes achievement-25. A new badge belongs at the end, since one put in between would renumber
 * all that follow.
 */
export default [
  ...toyPictures(
    'icons/achievements/achievement-*.webp',
    Object.fromEntries(achievements.map((toy, number) => [String(number).padStart(2, '0'), toy])),
  ),
  ...toyPictures('pass/badge-*.webp', passBadges),
];
