// The locker's tabs and folders.
import {
  bar,
  curl,
  fineBall,
  fineHoop,
  fineLevelHoop,
  fineTurned,
  football,
  gem,
  plate,
  puck,
  ridgedStar,
  tile,
  whole,
  word,
} from '../../tools/coated/fine-forms.ts';
import { all, many } from '../../tools/coated/shape.ts';
import { toyPictures } from '../../toys/picture.ts';
import { bolt, flame, heart, laurel, medallion, shield, sparkle } from '../../toys/signs.ts';
import { boot, gift, glove, palette, shirt } from '../../toys/things.ts';

/**
 * Shared by the face and by the nose in the beard picture, so both keep one tone.
 */
const skin = '#f2a988';

/**
 * The head is a ball of 40 squeezed to a depth of 28. At x = 14 its surface lies at 28 * sqrt(1 -
 * (14 / 40)²), about 26, which is why the eyes sit at depth 26. The smile is an arc of 110 degrees
 * leaned by 215, so its middle points to 215 + 55 = 270, straight down.
 */
const face = (coat = skin) =>
  all(
    fineBall(40, coat).size(1, 1, 0.7),
    all(fineBall(9, coat).at(40, -4), fineBall(5, 'navy').size(1, 1.5, 0.7).at(14, 0, 26)).paired(),
    fineHoop(15, 2.4, 'crimson', { degrees: 110 }).lean(215).at(0, -6, 25),
  );

/**
 * The face moves down by 10 to make room for the hair. The hair ball is wider than the head, about
 * 43 against 40, but its front ends near 25 where the face reaches 28, so the face stays
 * uncovered. Each further lock is smaller, leans more and lies 4 nearer to the front.
 */
const quiff = () =>
  all(
    face().up(-10),
    fineBall(42, 'wood').size(1.03, 0.8, 0.72).at(0, 8, -5),
    many(4, k =>
      curl([-34, 14, 8, -20, 30, 13, 6, 36, 11, 26, 50, 1], 'wood')
        .size(1 - k * 0.1)
        .lean(-k * 11)
        .at(k * 9, -k * 3, 10 + k * 4),
    ),
  );

/**
 * The neck starts at height 16, inside the ball, whose top is at 36 - 14 = 22. The ball is still
 * about 20 wide from its axis there and the neck 14, so the joint is hidden.
 */
const potion = () =>
  all(
    fineBall(36, ['#b0128a', '#ff6ad0']).up(-14),
    fineTurned([14, 16, 12, 36], '#cfeaff'),
    fineLevelHoop(13, 4, '#e8f6ff').up(36),
    fineTurned([10, 36, 12, 50, 0, 51], 'wood'),
    bolt().size(0.46).at(0, -12, 35),
  ).lean(-12);

/**
 * The rim is stretched by 1.12 and then raised by 16, so its lowest point lies at 16 - 35 * 1.12,
 * about -23. The handle begins at -24 and has to follow if either number changes.
 */
const mirror = () =>
  all(
    bar(0, -24, 0, -52, 8, 'pink'),
    all(puck(34, 8, '#3fa4f5'), fineHoop(35, 7, 'pink'), sparkle(20).at(-5, 6, 6), sparkle(9).at(14, -13, 6))
      .size(1, 1.12, 1)
      .up(16),
  ).lean(-24);

/**
 * A card is raised by 50, leaned and lowered by 50 again, which turns it about a point 14 below
 * its lower edge, like cards in a hand. Leaning about its own middle would give a cross instead of
 * a fan. The last card, k = 2, stays upright in gold at the front.
 */
const cards = () =>
  all(
    many(3, k =>
      all(
        tile(50, 72, 4, k === 2 ? 'gold' : 'white'),
        tile(41, 63, 6, ['blue', 'red', 'purple'][k], { round: 4 }),
      )
        .up(50)
        .lean([24, -24, 0][k])
        .at(0, -50, k * 7),
    ),
    ridgedStar(20).at(0, 0, 18),
  );

/**
 * The pink sign stands 8 further forward, so it passes in front of the blue ring where the two
 * overlap.
 */
const genders = () =>
  all(
    all(fineHoop(22, 6.5, 'blue'), bar(0, 24, 0, 46, 6, 'blue'), plate([-15, 42, 15, 42, 0, 60], 12, 'blue'))
      .lean(-45)
      .at(12, 6),
    all(fineHoop(22, 6.5, 'pink'), bar(0, -24, 0, -56, 6, 'pink'), bar(-13, -42, 13, -42, 6, 'pink')).at(
      -16,
      4,
      8,
    ),
  );

const eye = () => {
  // Half an outline, from the top middle round the right side to the bottom middle; whole adds the
  // mirrored half. The corner of the eye at 52, 0 stands twice.
  const almond = whole([0, 34, 30, 30, 52, 0, 52, 0, 30, -28, 0, -30]);
  return all(
    plate(almond, 12, 'white', { round: 60 }),
    fineBall(24, 'teal').size(1, 1, 0.4).at(0, 0, 5),
    fineBall(13, 'navy').size(1, 1, 0.5).at(0, 0, 11),
    fineBall(5.5, '#ffffff').at(-9, 9, 15),
    curl([-54, -1, 2, -30, 25, 5, 0, 33, 6, 30, 25, 5, 54, -1, 2], 'navy').at(0, 0, 6),
    many(3, k =>
      bar(0, 62, 0, 76, 3.5, 'navy')
        .lean(28 - k * 28)
        .up(-30),
    ),
  );
};

/**
 * The glints are added after paired() on purpose: mirrored ones would slant against each other,
 * whereas these are one stroke shifted by 58, as from a single light.
 */
const sunglasses = () =>
  all(
    all(
      plate([6, 20, 6, 20, 52, 22, 52, 22, 48, -22, 10, -22], 10, 'red', { round: 20 }),
      plate([13, 14, 13, 14, 45, 15, 45, 15, 42, -15, 16, -15], 12, ['#7a3ce0', '#1c2a6a'], { round: 16 }),
      bar(0, 0, 0, 50, 4, 'red').tip(-70).at(50, 17),
    ).paired(),
    bar(-8, 12, 8, 12, 5, 'red'),
    bar(-36, -4, -26, 9, 2.4, '#ffffff').at(0, 0, 6),
    bar(22, -4, 32, 9, 2.4, '#ffffff').at(0, 0, 6),
  ).lean(14);

/**
 * Each turned piece starts at the radius and height where the one before ends, such as 13 at -28,
 * so the cone has no gaps. The last one runs inwards from 24 at height 2 to the axis at -6 and
 * makes a hollow mouth.
 */
const popper = () =>
  all(
    all(
      fineTurned([0, -62, 13, -28], 'gold'),
      fineTurned([13, -28, 18, -14], 'red'),
      fineTurned([18, -14, 24, 2], 'gold'),
      fineTurned([24, 2, 0, -6], 'crimson'),
    ).tip(18),
    curl([0, 2, 3, -7, 18, 3.5, 6, 30, 3.5, -2, 48, 3], 'teal'),
    ridgedStar(14, 'yellow').at(-27, 30),
    ridgedStar(12, 'pink').at(25, 38),
    fineBall(6, 'blue').at(24, 17),
    fineBall(6, 'green').at(-18, 52),
  ).lean(-40);

/**
 * The half of the upper lip runs 2 past the middle, so it overlaps its mirror image and leaves no
 * slit. Both lips thin out to 2 at the same corners, 52 to either side at height 8.
 */
const lips = () =>
  all(
    plate(whole([0, 14, 46, 4, 30, -18, 0, -20]), 10, 'white', { round: 20 }),
    curl([-52, 8, 2, -32, 18, 9, -14, 24, 12, 2, 19, 9], 'red').at(0, 0, 6).paired(),
    curl([-52, 8, 2, -30, -16, 10, 0, -25, 14, 30, -16, 10, 52, 8, 2], 'red').at(0, 0, 6),
  ).lean(8);

const lipstick = () =>
  all(
    fineTurned([0, -50, 20, -50, 21, -14, 0, -14], 'purple'),
    fineTurned([16, -14, 16, 10, 0, 10], 'gold'),
    fineLevelHoop(20, 3, 'gold').up(-14),
    plate([-9, 10, 9, 10, 9, 52, -9, 36], 20, 'red', { round: 7 }),
  ).lean(-26);

const folders = {
  kit: () => shirt('red', 'white', '9'),
  package: () =>
    all(
      shirt('blue', 'yellow').size(0.85).at(0, 16),
      plate(whole([26, 0, 31, -28, 5, -30, 0, -16]), 14, 'white').at(0, -24),
      football(20).at(38, -36, 18),
      ridgedStar(15).at(0, 14, 8),
    ),
  boots: () => boot().lean(-16),
  gloves: () => glove().lean(-12),
  ball: () => football(50),
  collection: cards,
  others: () => gift('teal', 'white'),
  gender: genders,
  hair: quiff,
  eyes: eye,
  accessory: sunglasses,
  celebration: popper,
  official: () => all(shield('blue'), football(23).size(1, 1, 0.6).at(0, -4, 8), ridgedStar(9).at(0, 29, 9)),
  og: () =>
    all(laurel().size(1.05), medallion('gold', 'black').size(0.8), word('OG', 42, 'gold').at(0, 0, 8)),
  legend: () => all(shirt('gold', 'crimson', '10'), sparkle(13).at(44, 42, 12)),
  skin: () => palette('white', ['#ffd2b4', '#e69a70', '#b06a3c', '#6a3a22']),
  mouth: lips,
  beard: () =>
    all(
      plate(whole([0, -8, 30, -4, 40, 24, 40, 24, 46, -22, 20, -46, 0, -62, 0, -62]), 20, 'darkWood', {
        round: 30,
      }),
      curl([0, 10, 7, 16, 8, 12, 36, 2, 8, 52, 14, 1], 'wood').at(0, 0, 14).paired(),
      fineBall(13, skin).at(0, 24, 16),
      fineHoop(11, 3.4, 'pink', { degrees: 140 }).lean(200).at(0, -8, 11),
    ),
  makeup: lipstick,
  jewelry: () =>
    all(fineHoop(28, 7, 'gold').up(-20), gem(28, '#6fe0ff').up(32), sparkle(11).at(34, 46, 10)).lean(-14),
  // The needle and its head lie at depth -8, behind the medallion, so the needle shows just where
  // it comes out at the two corners.
  pin: () =>
    all(
      bar(-40, -40, 44, 44, 3, 'silver').at(0, 0, -8),
      fineBall(8, 'gold').at(44, 44, -8),
      medallion('gold', 'teal').size(0.82),
      heart('white').size(0.42).at(0, -1, 6),
    ),
  // The white flap is the cut corner folded over: 44, -44 mirrored in the cut from 44, -16 to 16,
  // -44 lands on 16, -16, the flap's third point. Move the cut and the flap together.
  sticker: () =>
    all(
      plate([-44, 44, 44, 44, 44, -16, 44, -16, 16, -44, 16, -44, -44, -44], 8, 'yellow', { round: 26 }),
      plate([44, -16, 16, -44, 16, -16], 8, 'white', { round: 8 }).at(0, 0, 5),
      fineBall(6, 'navy').size(1, 1.6, 0.6).at(16, 14, 4).paired(),
      fineHoop(22, 3.6, 'navy', { degrees: 100 }).lean(205).at(0, 2, 4),
    ).lean(10),
  // The call to face() reaches the function above, not this entry. The stripes are drawn for one
  // cheek and mirrored with paired().
  face: () =>
    all(
      face(),
      many(2, k => bar(17, -11 - k * 8, 30, -8 - k * 8, 3, k ? 'red' : 'blue').at(0, 0, 22 - k)).paired(),
      ridgedStar(13, 'blue').tip(-20).at(0, 22, 24),
    ),
};

const tabs = {
  hot: () => flame(),
  gear: () =>
    all(
      shirt('blue', 'white').at(-6, 8),
      ridgedStar(17).at(-6, 10, 8),
      boot().size(0.66).lean(-10).at(20, -28, 22),
    ),
  items: potion,
  looks: mirror,
};

export default [...toyPictures('ui/folder-*.webp', folders), ...toyPictures('ui/tab-*.webp', tabs)];
