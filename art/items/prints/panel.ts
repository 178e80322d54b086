// Drawing on a panel of cloth: x from -100 to 100, y from 0 at the collar to 200 at the hem. From straight ahead one
// sees about 70 to either side, and the chest lies at y 50 to 100.
import { lighter, mixed } from '../../tools/colour.ts';
import { downwards } from '../../tools/pen/blends.ts';
import { edged, line, path, placed, rect, times } from '../../tools/pen/marks.ts';
import { letters } from '../../tools/picture.ts';

export type Chance = () => number;
/** Draws in up to three colours; the third is the ground's unless the row says otherwise. */
export type Print = (a: string, b: string, c: string, chance: Chance) => string;

export const white = '#fff';
export const ink = '#1d1c24';
export const gold = '#ffc933';
export const rainbow = ['#ff3b4a', '#ff9a1f', '#ffe12e', '#3fd45a', '#22a7f0', '#9a4ae0'];

/** A darker shade, towards the dark of printed ink. */
export const deeper = (colour: string, share = 0.25) => mixed(colour, '#0c0818', share);

// --- The panel from edge to edge -------------------------------------------------------------------------------------

export const row = (colour: string, y: number, height: number) => rect(colour, -120, y, 240, height);
export const column = (colour: string, middle: number, width: number) =>
  rect(colour, middle - width / 2, -20, width, 240);
export const all = (colour: string) => row(colour, -20, 240);

const idOf = (...parts: unknown[]) => parts.join('_').replace(/[^\w]/g, '');

/** All of it, in colours that run from the collar down to the hem. */
export const fading = (...colours: string[]) => {
  const id = idOf('down', colours);
  const places = colours.map((colour, k) => [0.15 + (0.75 * k) / (colours.length - 1), colour]);
  return downwards(id, Object.fromEntries(places)) + all(`url(#${id})`);
};

// --- Repeated drawings ------------------------------------------------------------------------------------------------

export const pick = <Thing>(things: readonly Thing[], chance: Chance) =>
  things[Math.floor(chance() * things.length)];

/** Over the whole panel, from the hem upward; every other row is moved by `shift` of a cell. */
export const tiles = (
  wide: number,
  high: number,
  draw: (across: number, down: number) => string,
  shift = 0.5,
) => {
  const [columns, rows] = [Math.ceil(110 / wide), Math.ceil(210 / high)];
  return times(rows + 2, up => {
    const down = rows - up;
    return times(columns * 2 + 1, k =>
      placed({ x: (k - columns + (down & 1) * shift) * wide, y: down * high }, draw(k, down + 1)),
    );
  });
};

/** Over the whole panel, each a little moved, scaled and turned by up to `turn` degrees to either side. */
export const scattered = (chance: Chance, apart: number, draw: () => string, turn = 180) =>
  tiles(apart, apart * 0.87, () => {
    const [x, y] = [(chance() - 0.5) * apart * 0.4, (chance() - 0.5) * apart * 0.4];
    const drawing = draw();
    return placed({ x, y, scale: 0.75 + chance() * 0.4, turn: (chance() * 2 - 1) * turn }, drawing);
  });

/** Uneven triangles that fill the panel; `draw` gets the outline of each. */
export const facets = (chance: Chance, size: number, draw: (d: string) => string) => {
  const count = Math.ceil(240 / size);
  const points = Array.from({ length: (count + 1) ** 2 }, (_, k) => {
    const [x, y] = [k % (count + 1), Math.floor(k / (count + 1))];
    return `${-120 + (x + (chance() - 0.5) * 0.7) * size} ${-20 + (y + (chance() - 0.5) * 0.7) * size}`;
  });
  return times(count * count, k => {
    const first = k + Math.floor(k / count);
    const [a, b, c, d] = [first, first + 1, first + count + 1, first + count + 2].map(
      corner => points[corner],
    );
    return chance() < 0.5
      ? draw(`M${a} ${b} ${d}Z`) + draw(`M${a} ${d} ${c}Z`)
      : draw(`M${a} ${b} ${c}Z`) + draw(`M${b} ${d} ${c}Z`);
  });
};

// --- Signs and effects ------------------------------------------------------------------------------------------------

/** Stands upright on the panel and points down to a tip. */
export const leaf = (colour: string, x: number, y: number, size: number) =>
  placed(
    { x, y, scale: size / 10 },
    path(colour, 'M0 -10Q8 -2 0 10Q-8 -2 0 -10Z'),
    line(deeper(colour), 0.6, 'M0 -7V11M0 0l2.500 -3M0 4l-2.500 -3'),
  );

type Word = { colour: string; edge: string; y: number; size: number; maxWidth?: number };

export const word = (text: string, { colour, edge, y, size, maxWidth = 104 }: Word) =>
  edged(edge, size / 6, letters(text, { x: 0, y, size, maxWidth, style: `fill="${colour}"` }));

/** A filter is cut off at the edges of the panel. */
const filtered = (id: string, steps: string, drawing: string) =>
  `<filter id="${id}" filterUnits="userSpaceOnUse" x="-120" y="-20" width="240" height="240" color-interpolation-filters="sRGB">${steps}</filter><g filter="url(#${id})">${drawing}</g>`;

export const softened = (radius: number, drawing: string) =>
  filtered(idOf('blur', radius), `<feGaussianBlur stdDeviation="${radius}"/>`, drawing);

/** As if stirred: `grain` is the size of the eddies. */
export const stirred = (strength: number, grain: number, drawing: string) =>
  filtered(
    idOf('stir', strength, grain),
    `<feTurbulence type="fractalNoise" baseFrequency="${1 / grain}" numOctaves="2" seed="4"/><feDisplacementMap in="SourceGraphic" scale="${strength}" xChannelSelector="R" yChannelSelector="G"/>`,
    drawing,
  );

export const glowing = (colour: string, width: number, d: string) =>
  softened(3, line(colour, width * 2.5, d)) + line(lighter(colour, 0.5), width, d);
