// The pictures of the storage screen: the phone that keeps the downloads, and one for each kind of them.
import { bar, fineBall, fineHoop, football, plate, ridgedStar, tile } from '../../tools/coated/fine-forms.ts';
import { all, many } from '../../tools/coated/shape.ts';
import { toyPictures } from '../../toys/picture.ts';
import { boot, gift, goal, horn, shirt } from '../../toys/things.ts';
import { smallCup } from '../../toys/trophies.ts';

/** Its screen is a pitch, and an arrow brings in the ball. */
const phone = () =>
  all(
    tile(68, 108, 13, 'white', { round: 13 }),
    tile(56, 94, 15, 'green', { round: 8 }),
    all(fineHoop(15, 1.5, '#d9ffe0'), bar(-27, 0, 27, 0, 1.5, '#d9ffe0')).at(0, -14, 7),
    football(19).at(0, -14, 16),
    plate([-7, 22, 7, 22, 7, 4, 17, 4, 0, -16, -17, 4, -7, 4], 9, 'gold', { round: 3 }).at(0, 31, 13),
  ).lean(-9);

const fireworks = () =>
  all(
    ridgedStar(34, 'yellow'),
    many(7, k => {
      const [x, y] = [Math.cos(k * 0.9), Math.sin(k * 0.9)];
      return fineBall(6.5, ['pink', 'teal', 'orange', 'green'][k % 4]).at(x * 45, y * 45);
    }),
  );

export default toyPictures('ui/pack-*.webp', {
  phone,
  base: () => football(46),
  stadium: () => all(goal(), football(15).at(22, -24, 24)),
  item: () => all(shirt('blue', 'white').size(0.85).at(-10, 12), boot().size(0.62).at(20, -24, 18)),
  cup: smallCup,
  sounds: horn,
  celebration: fireworks,
  other: () => gift('red', 'gold'),
});
