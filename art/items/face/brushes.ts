// Marks that eyes, mouths, make-up and face paint are drawn with, as SVG in the 512 pixels of the face picture.
import { disc, path, placed, star, stroke } from '../../pictures/flags/shapes.ts';
import { chance } from '../../stadium/chance.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import { type LayerName, layer } from '../stuffs.ts';

export const white = '#ffffff';
export const black = '#17131c';

export const line = (colour: string, width: number, d: string) => stroke(colour, width, d, 'round');

export const oval = (colour: string, x: number, y: number, wide: number, high: number, turn = 0) =>
  placed(x, y, 1, `<ellipse rx="${wide}" ry="${high}" fill="${colour}"/>`, turn);

export const outlined = (colour: string, edge: string, width: number, d: string) =>
  path(colour, d) + line(edge, width, d);

export const faint = (opacity: number, ...content: string[]) =>
  `<g opacity="${opacity}">${content.join('')}</g>`;

export const blurred = (pixels: number, ...content: string[]) =>
  `<filter id="blur${pixels}" filterUnits="userSpaceOnUse" x="-512" y="-512" width="1024" height="1024"><feGaussianBlur stdDeviation="${pixels}"/></filter>
   <g filter="url(#blur${pixels})">${content.join('')}</g>`;

export const inside = (id: string, d: string, ...content: string[]) =>
  `<clipPath id="${id}"><path d="${d}"/></clipPath><g clip-path="url(#${id})">${content.join('')}</g>`;

/** From top to bottom; what it fills names it as `url(#id)`. */
export const gradient = (id: string, ...colours: string[]) =>
  `<linearGradient id="${id}" x2="0" y2="1">${colours.map((colour, k) => `<stop offset="${k / (colours.length - 1)}" stop-color="${colour}"/>`).join('')}</linearGradient>`;

/** The drawing and its mirror image about x = 0. */
export const twice = (...content: string[]) =>
  `${content.join('')}<g transform="scale(-1 1)">${content.join('')}</g>`;

export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/** Strewn over an oval, the same on every run; `draw` also gets a number from 0 to 1 to vary by. */
export const strewn = (
  count: number,
  [x, y, wide, high]: [number, number, number, number],
  draw: (x: number, y: number, vary: number) => string,
) => {
  const next = chance(count * 977 + wide);
  return times(count, index => {
    const [far, angle] = [Math.sqrt((index + 0.5) / count), index * 2.4 + next() * 0.5];
    return draw(x + Math.cos(angle) * far * wide, y + Math.sin(angle) * far * high, next());
  });
};

export const heart = (colour: string, x: number, y: number, size: number, turn = 0) =>
  placed(x, y, size / 10, path(colour, 'M0 9C-15 -1 -9 -13 0 -5C9 -13 15 -1 0 9z'), turn);

export const sparkle = (colour: string, x: number, y: number, size: number) =>
  star(colour, x, y, size, { points: 4, inner: 0.28 });

export const drop = (colour: string, x: number, y: number, size: number, turn = 0) =>
  placed(x, y, size / 10, path(colour, 'M0 -12C9 1 9 9 0 9C-9 9 -9 1 0 -12z'), turn);

export const flame = (colour: string, x: number, y: number, size: number, turn = 0) =>
  placed(
    x,
    y,
    size / 10,
    path(colour, 'M0 10C-10 9 -9 0 -6 -5L-4 0C-4 -6 -2 -10 2 -14C1 -7 5 -6 5 -2L7 -5C10 2 9 9 0 10z'),
    turn,
  );

export const flower = (petal: string, middle: string, x: number, y: number, size: number, petals = 8) =>
  placed(
    x,
    y,
    size / 10,
    times(petals, k => placed(0, 0, 1, oval(petal, 0, -6, 19 / petals + 0.3, 4.4), (k * 360) / petals)) +
      disc(middle, 0, 0, 3.2),
  );

export const spiral = (colour: string, width: number, x: number, y: number, radius: number, turns = 2.5) =>
  line(
    colour,
    width,
    times(61, k => {
      const [far, angle] = [(radius * k) / 60, (k / 60) * turns * Math.PI * 2];
      return `${k ? 'L' : 'M'}${x + Math.cos(angle) * far} ${y + Math.sin(angle) * far}`;
    }),
  );

/** Rows of letters, each a square of the colour that `inks` gives it, round the origin. */
export const pixelArt = (size: number, inks: Record<string, string>, ...rows: string[]) =>
  times(rows.length, row =>
    times(rows[row].length, column => {
      const colour = inks[rows[row][column]];
      const [x, y] = [(column - rows[row].length / 2) * size, (row - rows.length / 2) * size];
      return colour ? path(colour, `M${x} ${y}h${size + 0.5}v${size + 0.5}h${-size - 0.5}z`) : '';
    }),
  );

/** An item that is nothing but a picture on the face; `picture` is a whole SVG. */
export const paintedItem = async (name: LayerName, picture: string) => ({
  parts: [layer(name, await webpOfSvg(picture, 92))],
});

/** With x = 0 on the nose: the eyes are at x ±55 and y 141, the nose at y 181, the mouth at 218, the chin at 272. */
export const aboutTheNose = (drawing: string) => svg({ width: 512, height: 512 }, placed(256, 0, 1, drawing));
