// Whole heads under tomato, snow and soot, in the 512 pixels of the face picture.
import { seededRandom } from '../../src/sim/random.ts';
import { eyes } from '../figure/picture/eyes.ts';
import { mouth } from '../figure/picture/mouth.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { oneFile } from '../tools/recipe.ts';
import { blur, dot, fill, line, moved, type Point, splash, star, times } from './shapes.ts';

/**
 * Covers the whole picture, so it has to be the first layer of a head.
 */
const ground = (colour: string) => `<rect width="512" height="512" fill="${colour}"/>`;

/**
 * The same seed gives the same marks on each run. Middles stay in the upper 370 of the 512 pixels.
 * One `share` goes to each mark, so size and colour can hang together: in tomato's first layer
 * 0.75 gives a light spot of radius 26.5, and 0.25 a dark one of 15.5.
 */
const allOver = (seed: number, count: number, draw: (at: Point, share: number) => string) => {
  const random = seededRandom(seed).next;
  // Takes three numbers per mark, in the order x, y, share. One more call in here would shift all
  // the marks after the first.
  return times(count, () => draw([random() * 512, random() * 370], random())).join('');
};

/**
 * Relies on the `soft` filter that the export below adds to the SVG. Whatever is passed in one
 * call is blurred as one group.
 */
const soft = (...content: string[]) => `<g filter="url(#soft)">${content.join('')}</g>`;
const iris: [string, string] = ['#3d1c0c', '#c47a2c'];

/**
 * Half circles of radius 4, 9, 14 and 19, each starting where the last one ended. The turns lie 10
 * apart, so a line of 4 leaves 6 clear between them.
 */
const dizzy = line('M0 0a4 4 0 0 1 8 0a9 9 0 0 1-18 0a14 14 0 0 1 28 0a19 19 0 0 1-38 0', '#25110f', 4);

/**
 * Layers are listed from the bottom up. Tomato's drips come after the eyes and mouth so that they
 * run over the face, while the snowball's blue hollows come before the eyes that sit in them.
 */
const heads = {
  tomato: [
    ground('#d01c14'),
    soft(allOver(1, 50, (at, share) => dot(at, 10 + 22 * share, share > 0.5 ? '#f2452a' : '#a80e10'))),
    fill(splash(7, 11, 135, 70, [256, 160]), '#fa5a38'),
    allOver(2, 70, ([x, y], share) =>
      moved(`translate(${x} ${y}) rotate(${share * 180}) scale(1 1.8)`, dot([0, 0], 3, '#ffd870')),
    ),
    eyes({ iris, lid: 0.42, slant: 16, brow: { colour: '#6a0808', slant: 18 } }),
    mouth({ smile: -12, skew: 0, open: 14, teeth: 'upper' }),
    line('M168 92v52M338 96v76M262 84v44', '#b80f0f', 11),
    line('M165 100v34M335 104v54M259 92v28', '#ff9a80', 2.5),
  ],
  snowball: [
    ground('#cfe4fa'),
    allOver(
      3,
      170,
      ([x, y], share) =>
        soft(dot([x + 3, y + 5], 9 + 15 * share, '#a4c6ee')) + dot([x, y], 9 + 15 * share, '#f8fcff'),
    ),
    soft(dot([201, 143], 40, '#8fb8ea'), dot([311, 143], 40, '#8fb8ea'), dot([256, 183], 15, '#ff6a6a')),
    eyes({ iris, irisSize: 0.62, lid: 0.05, brow: { colour: '#6f9fdc', slant: -14, lift: 3 } }),
    mouth({ smile: -4, skew: 0, wide: 32, open: 16, teeth: 'both', lips: '#6f8fe0' }),
  ],
  fireball: [
    ground('#a9a6ad'),
    soft(allOver(4, 60, (at, share) => dot(at, 8 + 16 * share, share > 0.4 ? '#c4c1c6' : '#7c7880'))),
    soft(fill(star(13, 150, 62, [256, 170]), '#5c5760', 'opacity=".8"'), dot([256, 183], 17, '#ff6a1a')),
    allOver(5, 40, (at, share) => soft(dot(at, 6, '#ff5a10')) + dot(at, 1.5 + 1.5 * share, '#ffd060')),
    eyes({
      iris: ['#ffffff', '#ffffff'],
      pupil: dizzy,
      lid: 0.1,
      brow: { colour: '#ff7a1a', slant: -10, thick: 6 },
    }),
    line('M226 222l12-7l12 8l12-8l12 8l12-7', '#25110f', 5),
  ],
};

/**
 * The keys above become the file names.
 */
export default Object.entries(heads).map(([name, layers]) =>
  oneFile(`icons/itemfx/head-${name}.webp`, () =>
    webpOfSvg(svg({ width: 512, height: 512 }, blur('soft', 4), ...layers), 82),
  ),
);
