// The cups of the leagues, the emblems of the rooms, and the cups for the first three places.
import {
  fineBall,
  fineLevelHoop,
  football,
  gem,
  plate,
  ridgedStar,
  vase,
  word,
} from '../tools/coated/fine-forms.ts';
import { all, type Coat } from '../tools/coated/shape.ts';
import { crown, laurel, medallion, shield, wing } from '../toys/signs.ts';
import { bowl, cutFoot, ears, foot, onBelly, smallCup, stem } from '../toys/trophies.ts';

/**
 * Each entry is a function, so a cup is built only when its entry is called. The numbers for a
 * bowl or vase are pairs of radius and height, and those heights count from the bottom of the
 * whole cup. In all four cups the bowl or vase starts one unit below the top of its stem, as with
 * 38 and 37 in league-second, so that no gap shows. Whoever changes a stem must move everything
 * above it by the same amount.
 */
export const leagueCups = {
  'league-second': () =>
    all(
      foot('bronze', 'green'),
      stem('bronze', 38),
      bowl([4, 37, 17, 43, 23, 57, 24, 72], 'bronze', 'green'),
      ears([22, 66, 2.4, 31, 66, 2.6, 31, 55, 2.6, 20, 50, 2.2], 'bronze'),
      onBelly(ridgedStar(8, 'white'), 59, 23.5),
    ),
  'league-first': () =>
    all(
      foot('silver', 'blue'),
      stem('silver', 30, 'blue'),
      bowl([4, 29, 14, 36, 19, 52, 22, 68], 'silver', 'blue'),
      ears([20, 62, 2, 34, 72, 3, 33, 56, 2.8, 24, 44, 2.2, 14, 38, 2], 'silver'),
      fineLevelHoop(21, 2, 'blue').up(62),
      onBelly(ridgedStar(8, 'blue'), 51, 19),
      football(14, 'white', 'blue').up(74),
    ),
  'league-prime': () =>
    all(
      cutFoot('gold', 'crimson', 8),
      stem('gold', 28, 'red'),
      bowl([4, 27, 17, 34, 23, 48, 21, 62], 'gold', 'crimson'),
      vase([21, 62, 15, 68, 5, 71, 2, 78], 'red'),
      ears([20, 58, 2.2, 28, 68, 2.8, 38, 62, 3, 33, 46, 2.6, 23, 36, 2.2, 27, 30, 1.6], 'gold'),
      onBelly(gem(7.5, 'red').size(1, 1, 0.5), 51, 23, 4),
      ridgedStar(12).up(84),
    ),
  'league-master': () =>
    all(
      cutFoot('gold', 'purple', 8),
      stem('gold', 28, 'teal'),
      vase([4, 27, 15, 34, 20, 47, 18, 61], 'purple'),
      fineLevelHoop(15, 2, 'gold').up(34),
      wing('gold').size(0.48, 0.6, 0.7).lean(12).at(16, 43).paired(),
      onBelly(ridgedStar(10), 48, 20),
      crown('gold', 'teal').size(0.5).up(73),
      gem(8, '#7fe8ff').up(91),
      fineBall(4, 'gold').up(84),
    ),
};

/**
 * The layers are told apart by depth alone: the small cup at 11 and the stars at 9 stand in front
 * of the shield, and the factor 0.2 presses the cup nearly flat so that it does not stick out far.
 * The stars fall with the rank of the room, from 3 to 1, and rooms 1 and 2 both have 3.
 */
const room = (face: Coat, metal: Coat, stars: number) =>
  all(
    shield(face, metal),
    smallCup(metal).size(0.52, 0.52, 0.2).at(0, -8, 11),
    ridgedStar(8, 'white').row(stars, 17).at(0, 26, 9),
  );

/**
 * The ribbon hangs from 0 down to -62 at its sides and to -52 in the middle, which cuts a notch of
 * 10 into its end. It is leaned before it is moved and paired last, so the two ends spread away
 * from each other. The depth -8 keeps them behind the medallion, while the number at 9 stands
 * before it.
 */
const rank = (place: number, metal: Coat, face: Coat, ribbon: Coat) =>
  all(
    plate([-13, 0, 13, 0, 13, -62, 0, -52, -13, -62], 6, ribbon, { round: 1 })
      .lean(22)
      .at(6, -6, -8)
      .paired(),
    medallion(metal, face),
    word(String(place), 86, 'white').at(0, 0, 9),
  );

/**
 * Rooms 1 and 2 have equal stars, so their colours and what surrounds the shield must tell them
 * apart: wings and a crown for the first, a laurel for the second. Wings and laurel have a
 * negative depth and stay behind the shield.
 */
export const emblems = {
  'room-cup-1': () =>
    all(
      room('purple', 'gold', 3),
      wing('gold').size(0.5, 0.8, 1).at(36, -10, -4).paired(),
      crown().size(0.5, 0.5, 0.3).up(58),
    ),
  'room-cup-2': () => all(room('crimson', 'gold', 3), laurel().size(1.25).at(0, -4, -6)),
  'room-cup-3': () => room('blue', 'silver', 2),
  'room-cup-4': () => room('green', 'bronze', 1),
  'rank-1': () => rank(1, 'gold', '#ee9412', 'red'),
  'rank-2': () => rank(2, 'silver', '#7f90b8', 'blue'),
  'rank-3': () => rank(3, 'bronze', '#a85626', 'green'),
  'top-arena': () =>
    all(
      laurel().size(1.1),
      medallion('gold', 'teal').size(0.85),
      crown().size(0.56, 0.62, 0.25).at(0, 0, 14),
    ),
};
