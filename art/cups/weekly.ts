// The weekly cups, of which there are `weeklyCupModels`. The game uses some numbers for two different cups, so no cup
// has a text on it.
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
  vase,
  whole,
} from '../tools/coated/fine-forms.ts';
import { turned } from '../tools/coated/forms.ts';
import { all, type Coat, many, type Shape } from '../tools/coated/shape.ts';
import {
  blossom,
  bolt,
  bothFaces,
  coin,
  crown,
  flame,
  heart,
  laurel,
  leaf,
  moon,
  shield,
  snowflake,
  sun,
  target,
  wing,
} from '../toys/signs.ts';
import { boot, glove, goal } from '../toys/things.ts';
import { bowl, cutFoot, ears, foot, onBelly, stem } from '../toys/trophies.ts';

/**
 * The foot and the stem up to the height top, with the given shapes added as they are. Nothing is
 * lifted for the caller, so each shape must bring its own height and reach down to the stem:
 * saturday passes 26 and starts its bowl at 25. Cups with a cut foot or a stem of two colours
 * can't use this and put their parts together themselves.
 */
const raised = (metal: Coat, stone: Coat, top: number, ...shapes: Shape[]) =>
  all(foot(metal, stone), stem(metal, top), ...shapes);

/** The cups for winning streaks: the higher the room, the larger the flames. */
const torch = (metal: Coat, stone: Coat, fire: Shape) =>
  all(
    foot(metal, stone),
    vase([11, 13, 4.5, 18, 5.5, 30, 9, 42], metal),
    bowl([8, 40, 15, 45, 18, 52], metal, stone),
    fineLevelHoop(6, 2, stone).up(28),
    fineLevelHoop(8, 2, stone).up(37),
    fire.up(69),
  );

/**
 * Without colours, undefined is passed on, which leaves flame to its own defaults. The result
 * stays round its own middle, because torch lifts it by 69; callers that shrink or enlarge it add
 * only a small correction to that height.
 */
const fire = (outer?: Coat, inner?: Coat) => flame(outer, inner).size(0.42, 0.42, 0.7);

/** A fairground tent over the ball, for the day without a cup. */
const saturday = () =>
  raised(
    'silver',
    'blue',
    26,
    bowl([4, 25, 18, 30, 25, 40], 'blue', 'green'),
    fineLevelHoop(25, 2.2, 'gold').up(40),
    bar(0, 40, 0, 62, 1.5, 'gold').at(0, 0, 22).around(4).turn(45),
    football(11).up(48),
    fineTurned([0, 61, 27, 61, 15, 69, 2, 80], 'red'),
    curl([27, 61.5, 1.6, 15, 69.5, 1.5, 2, 80, 1.2], 'white').around(6),
    fineBall(4.6, 'white').size(1, 1, 0.6).at(0, 60.5, 26.5).around(12),
    bar(0, 78, 0, 92, 1.1, 'gold'),
    plate([1, 92, 16, 87.5, 1, 83], 2.4, 'red', { round: 1 }),
  );

/**
 * Five balls that overlap, 60 wide in all, since the outer ones reach 24 + 6 to each side. Their
 * lowest points are 3 - 12 = -9, 0 - 9 = -9 and -2 - 6 = -8, which gives the cloud a nearly level
 * underside while its top stays humped. Keep that in mind when a radius changes: the height has to
 * change with it.
 */
const cloud = (coat: Coat) =>
  all(fineBall(12, coat).up(3), fineBall(9, coat).at(14, 0).paired(), fineBall(6, coat).at(24, -2).paired());

/** The referee's whistle, with the notes it blows. */
const whistle = () =>
  all(
    puck(19, 22, 'gold'),
    puck(12, 25, 'teal'),
    bothFaces(ridgedStar(9, 'white').at(0, 0, 12)),
    tile(38, 11, 20, 'gold', { round: 2 }).at(-19, 13.5),
    tile(7, 3, 13, 'navy', { round: 1 }).at(-7, 18.5),
    fineHoop(5, 1.6, 'silver').at(22, 4),
    many(3, k =>
      bar(0, 27, 0, 36, 2, 'teal')
        .lean(26 - k * 26)
        .at(-5, -1),
    ),
  );

/**
 * Two equal storeys stand on the gold base, whose flat top is at 38. The first is lifted by 38 and
 * the second by 51, and a column of 11 with the hoop at 12 fills the step of 13. Ten columns are
 * 36 degrees apart, so turning the upper storey by 18 puts its columns over the gaps of the lower
 * one. The upper hoop comes to 51 + 12 = 63, just above the wall that ends at 62, and the wall's
 * top sinks to 58 in the middle, where the pole of the star begins.
 */
const arena = () =>
  raised(
    'gold',
    'teal',
    28,
    fineTurned([0, 27, 10, 28, 27, 36, 27, 38, 0, 38], 'gold'),
    fineTurned([21, 38, 21, 62, 0, 58], 'teal'),
    many(2, k =>
      all(
        turned([2.4, 0, 2.4, 11], 'white', { sides: 8 })
          .at(0, 0, 24)
          .around(10)
          .turn(k * 18),
        fineLevelHoop(25, 2.6, 'gold').up(12),
      ).up(38 + k * 13),
    ),
    bar(0, 58, 0, 70, 2, 'gold'),
    ridgedStar(17).up(80),
  );

/**
 * The horns are ears whose thickness, the third number of each group, falls from 7 to 0.4, so they
 * end in points at 88, well above the rim. The bowl, the gold hoop and the six spikes all meet at
 * the height 66 and at a radius of about 21; a change to the rim has to be made in all three.
 */
const horned = () =>
  all(
    cutFoot('steel', 'crimson', 6),
    stem('black', 32, 'red'),
    bowl([4, 31, 17, 38, 23, 52, 21, 66], 'black', '#ff5a1e'),
    ears([18, 52, 7, 33, 58, 6, 37, 73, 3.8, 28, 88, 0.4], 'cream'),
    fineLevelHoop(21.5, 2.2, 'gold').up(66),
    onBelly(gem(9, 'red').size(1, 1, 0.5), 54, 22),
    turned([3.5, 0, 0, 10], 'gold', { sides: 8 }).at(0, 66, 21).around(6),
  );

/**
 * The parts share their seams. The fire ends at radius 8 and height 30, and the body starts at 7
 * and 29, inside it. The body ends at 12 and 68, exactly where the nose begins, and the nose
 * closes at radius 0. The four fins are repeated round the body first and then turned together by
 * 30 degrees, and the round window sits at 57, above them.
 */
const rocket = () =>
  all(
    cutFoot('silver', 'navy', 8),
    vase([0, 12, 7, 20, 8, 30], ['#ff7a1c', '#ffe66b']),
    vase([7, 29, 13, 42, 14.5, 56, 12, 68], 'silver'),
    vase([12, 68, 7, 79, 0, 88], 'red'),
    plate([11, 50, 24, 38, 25, 20, 10, 33], 4, 'red', { round: 6 }).around(4).turn(30),
    onBelly(all(fineHoop(7, 1.8, 'gold'), fineBall(7, 'teal').size(1, 1, 0.4)), 57, 14),
  );

/**
 * The wall widens from 12 to 19 below the top and closes with a flat roof at 60. The six
 * battlements start at 59, one unit inside that roof, so that they are joined to it. For the door
 * only the half with positive x is listed, and whole makes the full outline from it. The pole
 * reaches 88, just above the upper corner of the flag at 87.
 */
const tower = () =>
  all(
    cutFoot('gold', 'purple', 8),
    fineTurned([17, 13, 13, 22, 12, 48, 19, 55, 19, 60, 0, 60], 'silver'),
    turned([5.5, 0, 5.5, 8, 0, 8], 'silver', { sides: 4 }).at(0, 59, 15.5).around(6),
    fineLevelHoop(12.5, 1.8, 'gold').up(47),
    onBelly(plate(whole([0, 16, 5, 15, 5, 0, 5, 0]), 5, 'purple', { round: 8 }), 20, 12),
    bar(0, 60, 0, 88, 1.5, 'gold'),
    plate([1, 87, 24, 80, 1, 72], 3, 'red', { round: 1 }),
  );

/**
 * The crown of leaves is built round its own middle and only then moved to 2, 70, which is the
 * last point of the trunk; if the trunk bends differently, that place must follow. Six long leaves
 * stand 60 degrees apart, and the three short ones are turned by 30 so that they rise between
 * them. The depth factors 1.8 and 1.6 widen the round curls into leaves before they are repeated.
 */
const palm = () =>
  all(
    foot('gold', 'teal'),
    curl([0, 12, 7, -4, 30, 4.5, -2, 50, 3.8, 2, 70, 3.4], 'gold'),
    all(
      curl([0, 0, 2, 12, 9, 4, 24, 6, 4.4, 32, -7, 0.4], 'green').size(1, 1, 1.8).around(6),
      curl([0, 0, 2, 6, 12, 3.4, 16, 17, 0.4], 'green').size(1, 1, 1.6).around(3).turn(30),
      fineBall(5, 'gold').at(0, -5, 6).around(4),
    ).at(2, 70),
  );

/**
 * Three faces have pips: one in red, four and two. The block is 33 deep, so its front lies at
 * 16.5, and the flattened pips sit at 16.5 or 17 so that they stand out of it. The fours and twos
 * are laid out for the front and then swung by 90 degrees as a group, which is why the turn comes
 * after the spokes.
 */
const die = () =>
  all(
    tile(28, 28, 33, 'white', { round: 5 }),
    all(
      fineBall(4, 'red').size(1, 1, 0.4).at(0, 0, 16.5),
      fineBall(3.2, 'navy').size(1, 1, 0.4).at(8, 8, 17).spokes(4).turn(90),
      fineBall(3.2, 'navy').size(1, 1, 0.4).at(8, 8, 17).spokes(2).tip(-90),
    ),
  );

/** By their numbers. The lobby's own weekly cup is number 7. */
export const weeklyCups: Record<number, () => Shape> = {
  0: saturday,
  // The third factor, 0.8, is larger than the other two, so the sun shrinks in width and height
  // but keeps more of its thickness.
  1: () => raised('gold', 'orange', 36, sun('gold', 'orange').size(0.54, 0.54, 0.8).up(61)),
  // The cloud at 40 reaches down to about 31 and so covers the end of the stem at 34. The moon
  // rises out of it and needs no holder of its own.
  2: () =>
    raised(
      'silver',
      'navy',
      34,
      moon('gold').size(0.5, 0.5, 0.7).lean(-12).at(0, 63),
      cloud('lilac').size(1, 1, 1.1).at(3, 40),
    ),
  // Each pair of colours is one coat, the first for the outer flame and the second for the inner
  // one.
  3: () => torch('silver', 'blue', fire(['#1c5cf0', '#4fd0ff'], ['#9ce8ff', '#ffffff'])),
  // The smaller flame has to come down by 4, from 69 to 65, or it would float above the bowl.
  4: () => torch('bronze', 'green', fire().size(0.8).up(-4)),
  5: arena,
  // The thin bar goes on from the top of the stem at 32 to 50, which is behind the star of size 18
  // at 58. It joins the star to the foot through the open wreath.
  6: () =>
    all(
      cutFoot('gold', 'black'),
      stem('gold', 32),
      laurel().size(0.56, 0.56, 0.8).up(55),
      ridgedStar(18, 'white').up(58),
      bar(0, 32, 0, 50, 1.5, 'gold'),
    ),
  // The keys go from 6 to 8, so the cups are looked up by written numbers and not by their place
  // in a list. Here each small coin is tipped while it still lies round its own middle, then moved
  // 18 outwards and repeated five times, 72 degrees apart; all of them lean the same way as seen
  // from the centre.
  8: () =>
    raised(
      'gold',
      'green',
      32,
      bowl([4, 31, 20, 37, 29, 52], 'green', 'gold'),
      fineLevelHoop(29, 2.4, 'gold').up(52),
      all(puck(10, 4, 'gold'), ridgedStar(7).at(0, 0, 2))
        .tip(-25)
        .at(0, 57, 18)
        .around(5),
      coin().size(0.36).up(69),
    ),
  // Torch takes one fire and lifts it by 69. The two side flames are added outside it, so they
  // give their full height of 60 themselves.
  9: () =>
    all(torch('gold', 'crimson', fire().size(1.1).up(2)), fire().size(0.7).lean(-42).at(20, 60).paired()),
  10: horned,
  // The ball of 23 at 60 reaches down to 37, and four arms hold it from outside, ending at radius
  // 25. Their turn by 45 degrees leaves the front free for the star.
  11: () =>
    all(
      foot('gold', 'purple'),
      stem('gold', 34, 'teal'),
      curl([3, 32, 3, 17, 37, 3, 25, 50, 2.6, 25, 62, 1], 'gold').around(4).turn(45),
      fineBall(23, ['#5a22d0', '#e0a0ff']).up(60),
      onBelly(ridgedStar(11, 'white', { points: 4, inner: 0.35 }), 62, 22.5),
    ),
  12: () =>
    raised(
      'gold',
      'blue',
      26,
      vase([4, 25, 14, 32, 18, 48, 17, 60], 'gold'),
      fineLevelHoop(18, 2.2, 'blue').up(44),
      ears([16, 56, 2, 27, 57, 2.4, 28, 44, 2.4, 14, 34, 2], 'gold'),
      crown('gold', 'blue').size(0.5).up(73),
    ),
  // The two wings come from one formula. For k = 0 the depth factor is -0.5 and the place -9, for
  // k = 1 they are 0.5 and 9, so the wings mirror each other on the two sides of the boot. The
  // negative first factor makes both point the other way from a plain wing.
  13: () =>
    all(
      cutFoot('gold', 'navy'),
      stem('gold', 48),
      boot('teal', 'gold', 'white').size(0.56).lean(18).up(58),
      many(2, k =>
        wing()
          .size(-0.42, 0.42, k - 0.5)
          .lean(-12)
          .at(-15, 62, k * 18 - 9),
      ),
    ),
  14: () =>
    all(
      cutFoot('silver', 'green'),
      fineTurned([13, 13, 10, 22], 'silver'),
      glove('green', 'gold', 'white').size(0.62).up(48),
    ),
  15: rocket,
  16: () =>
    raised(
      'gold',
      'pink',
      42,
      heart().size(0.42, 0.42, 0.7).up(58),
      wing('gold').size(0.44, 0.5, 0.7).at(13, 58).paired(),
    ),
  // The arms begin at 34, inside the stem that ends at 36, and as in cup 11 the turn by 45 keeps
  // them from crossing the front of the gem.
  17: () =>
    all(
      cutFoot('silver', 'blue', 8),
      stem('silver', 36),
      curl([2, 34, 3, 12, 44, 2.6, 25, 66, 1.6], 'silver').around(4).turn(45),
      gem(28, '#5fd8ff').up(64),
    ),
  // Each of the three trails ends just below its star: the gold one at 0, 62 under the star at 1,
  // 68, the silver ones at 19, 40 and -22, 36 under those at 21, 43 and -23, 39. The trails are
  // all that carries the stars, so move both together.
  18: () =>
    all(
      cutFoot('gold', 'navy'),
      curl([-4, 12, 7, -9, 34, 4.5, 0, 62, 2.5], 'gold'),
      curl([5, 12, 4, 8, 26, 3, 19, 40, 1.5], 'silver'),
      curl([-8, 12, 3, -15, 22, 2.4, -22, 36, 1.2], 'silver'),
      ridgedStar(23).lean(-10).at(1, 68),
      ridgedStar(11, 'blue').lean(-25).at(21, 43),
      ridgedStar(8, 'blue').lean(20).at(-23, 39),
    ),
  // There is no stem: the bolt joins the neck, which ends at 24, to the cloud, whose underside is
  // at about 71 - 9.9 = 61.
  19: () =>
    all(
      cutFoot('steel', 'black', 6),
      fineTurned([11, 13, 5, 17, 3, 24], 'steel'),
      bolt('gold').size(0.56, 0.5, 0.7).at(6, 44),
      cloud('steel').size(1.1).at(3, 71),
    ),
  20: () =>
    all(cutFoot('silver', 'teal', 6), stem('silver', 32), snowflake('#bfeaff').size(0.56, 0.56, 0.8).up(58)),
  21: () =>
    all(
      foot('gold', 'green'),
      curl([0, 12, 5, 2, 30, 2.6, 0, 56, 2.4], 'gold'),
      leaf('green').lean(-48).at(1, 22).paired(),
      blossom().size(0.52, 0.52, 0.8).up(64),
    ),
  // The ring has radius 31 round a ball of 21, so it stays clear of it. It is flattened while
  // still level, then tipped and leaned, and lifted last to the height of the ball; flattening it
  // after the tilt would skew it. The bar to the little star starts at 8, 76, which is still
  // inside the ball.
  22: () =>
    raised(
      'silver',
      'purple',
      40,
      fineBall(21, ['#ff7a3c', '#ffd86b']).up(60),
      fineLevelHoop(31, 3, 'gold').size(1, 0.5, 1).tip(16).lean(18).up(60),
      bar(8, 76, 13, 86, 0.8, 'silver'),
      ridgedStar(7).at(14, 87),
    ),
  // The sword is built round its own middle, so leaning it by 36 and then pairing it makes the two
  // cross there. The shield at nearly the same height covers the crossing.
  23: () =>
    all(
      cutFoot('silver', 'crimson'),
      stem('silver', 24),
      all(bar(0, -34, 0, 30, 2, 'silver'), plate([-5, 28, 5, 28, 0, 42], 3, 'gold', { round: 1 }))
        .lean(36)
        .up(54)
        .paired(),
      all(shield('crimson', 'silver'), bothFaces(ridgedStar(26).at(0, 0, 8)))
        .size(0.5, 0.56, 0.7)
        .up(52),
    ),
  // The ball of 11 at the height 51 has its lowest point at 40, right on the green field, whose
  // upper side is at 39.5. It lies in front of the goal because its depth is 4 and that of the
  // goal -4.
  24: () =>
    all(
      foot('gold', 'green'),
      stem('gold', 36),
      tile(60, 3, 24, 'green', { round: 1 }).up(38),
      goal('gold').size(0.56).at(0, 58, -4),
      football(11).at(6, 51, 4),
      ridgedStar(8).at(0, 83, -4),
    ),
  25: palm,
  // An arc of 200 degrees turned by 170 runs from 170 to 370, so it is open at the top and both
  // ends stand 10 degrees above the middle. That puts the ends at about 58 + 27 × 0.17 = 62.7,
  // where the two balls at 64 hide them. Another arc length needs another turn to stay level.
  26: () =>
    all(
      cutFoot('gold', 'teal', 8),
      stem('gold', 30),
      fineHoop(27, 2.4, 'gold', { degrees: 200 }).lean(170).up(58),
      coin().size(0.52, 0.52, 0.7).up(59),
      fineBall(4.5, 'teal').at(27, 64).paired(),
    ),
  27: tower,
  // The ball reaches down to 57 - 17 = 40, two units into the stem, and the wings start inside it
  // at 12, so neither shows a gap.
  28: () =>
    raised(
      'gold',
      'crimson',
      42,
      football(17, 'white', 'crimson').up(57),
      wing('gold').size(0.5, 0.56, 0.7).lean(14).at(12, 56).paired(),
    ),
  // The die is shrunk and turned before it is moved, so that 15, 20, 8 is its real place beside
  // the stem, in front.
  29: () =>
    all(
      foot('silver', 'red'),
      stem('silver', 30),
      target().size(0.52).up(54),
      die().size(0.4).turn(25).at(15, 20, 8),
    ),
  30: () =>
    all(
      cutFoot('gold', 'orange', 6),
      stem('gold', 30),
      flame().size(0.58, 0.58, 0.5).up(58),
      football(16).up(47),
    ),
  31: () => raised('silver', 'teal', 34, whistle().lean(-14).at(5, 51)),
};
