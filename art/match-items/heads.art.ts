// Faces covered in tomato, snow and soot, in the 512 pixels of the face picture.
import { seededRandom } from '../../src/sim/random.ts';
import { eyes } from '../figure/picture/eyes.ts';
import { mouth } from '../figure/picture/mouth.ts';
import { disc, faint, filtered, line, type Point, path, placed, rect, star } from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { oneFile } from '../tools/recipe.ts';
import { several } from '../tools/several.ts';
import { blurFilter, splash } from './shapes.ts';

const ground = (colour: string) => rect(colour, 0, 0, 512, 512);

const allOver = (seed: number, count: number, draw: (at: Point, share: number) => string) => {
  const random = seededRandom(seed).next;
  return several(count, () => draw([random() * 512, random() * 370], random())).join('');
};

const soft = (...content: string[]) => filtered('soft', ...content);
const iris: [string, string] = ['#3d1c0c', '#c47a2c'];

const dizzy = line('#25110f', 4, 'M0 0a4 4 0 0 1 8 0a9 9 0 0 1-18 0a14 14 0 0 1 28 0a19 19 0 0 1-38 0');

const heads = {
  tomato: [
    ground('#d01c14'),
    soft(allOver(1, 50, (at, share) => disc(share > 0.5 ? '#f2452a' : '#a80e10', ...at, 10 + 22 * share))),
    path('#fa5a38', splash({ seed: 7, arms: 11, outer: 135, inner: 70, middle: [256, 160] })),
    allOver(2, 70, ([x, y], share) =>
      placed({ x, y, turn: share * 180, scale: [1, 1.8] }, disc('#ffd870', 0, 0, 3)),
    ),
    eyes({ iris, lid: 0.42, slant: 16, brow: { colour: '#6a0808', slant: 18 } }),
    mouth({ smile: -12, skew: 0, open: 14, teeth: 'upper' }),
    line('#b80f0f', 11, 'M168 92v52M338 96v76M262 84v44'),
    line('#ff9a80', 2.5, 'M165 100v34M335 104v54M259 92v28'),
  ],
  snowball: [
    ground('#cfe4fa'),
    allOver(
      3,
      170,
      ([x, y], share) =>
        soft(disc('#a4c6ee', x + 3, y + 5, 9 + 15 * share)) + disc('#f8fcff', x, y, 9 + 15 * share),
    ),
    soft(disc('#8fb8ea', 201, 143, 40), disc('#8fb8ea', 311, 143, 40), disc('#ff6a6a', 256, 183, 15)),
    eyes({ iris, irisSize: 0.62, lid: 0.05, brow: { colour: '#6f9fdc', slant: -14, lift: 3 } }),
    mouth({ smile: -4, skew: 0, wide: 32, open: 16, teeth: 'both', lips: '#6f8fe0' }),
  ],
  fireball: [
    ground('#a9a6ad'),
    soft(allOver(4, 60, (at, share) => disc(share > 0.4 ? '#c4c1c6' : '#7c7880', ...at, 8 + 16 * share))),
    soft(
      faint(0.8, star('#5c5760', 256, 170, 150, { points: 13, inner: 0.41 })),
      disc('#ff6a1a', 256, 183, 17),
    ),
    allOver(
      5,
      40,
      (at, share) => soft(disc('#ff5a10', ...at, 6)) + disc('#ffd060', ...at, 1.5 + 1.5 * share),
    ),
    eyes({
      iris: ['#ffffff', '#ffffff'],
      pupil: dizzy,
      lid: 0.1,
      brow: { colour: '#ff7a1a', slant: -10, thick: 6 },
    }),
    line('#25110f', 5, 'M226 222l12-7l12 8l12-8l12 8l12-7'),
  ],
};

export default Object.entries(heads).map(([name, layers]) =>
  oneFile(`icons/itemfx/head-${name}.webp`, () =>
    webpOfSvg(svg({ width: 512, height: 512 }, blurFilter('soft', 4), ...layers), 82),
  ),
);
