// Drawing on a panel of cloth: x from -100 to 100, y from 0 at the collar to 200 at the hem. From straight ahead one
// sees about 70 to either side, and the chest lies at y 50 to 100.
import { between, hex } from '../../../tools/colour.ts';
import { letters } from '../../../tools/picture.ts';

export type Chance = () => number;
/** Draws in up to three colours; the third is the ground's unless the row says otherwise. */
export type Print = (a: string, b: string, c: string, chance: Chance) => string;

export const white = '#fff';
export const ink = '#1d1c24';
export const gold = '#ffc933';
export const rainbow = ['#ff3b4a', '#ff9a1f', '#ffe12e', '#3fd45a', '#22a7f0', '#9a4ae0'];

/**
 * Blends channel by channel; the parts are taken as 0 to 1 and scaled to 255. Padding keeps two
 * digits for each channel: a part of 0.03 rounds to 8 and must be written 08, or the colour would
 * come out too short.
 */
export const mixed = (from: string, to: string, share: number) =>
  `#${between(hex(from), hex(to), share)
    .map(part =>
      Math.round(part * 255)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
export const darker = (colour: string, share = 0.25) => mixed(colour, '#0c0818', share);
export const lighter = (colour: string, share = 0.3) => mixed(colour, '#ffffff', share);

export const rect = (fill: string, x: number, y: number, width: number, height: number, round = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}" fill="${fill}"/>`;
/**
 * Reaches 20 past the panel on either side, so that no edge shows where a drawing is stretched a
 * little too far.
 */
export const row = (fill: string, y: number, height: number) => rect(fill, -120, y, 240, height);
/**
 * Placed by its middle, unlike a row, which is placed by its top.
 */
export const column = (fill: string, middle: number, width: number) =>
  rect(fill, middle - width / 2, -20, width, 240);
export const all = (fill: string) => row(fill, -20, 240);
export const shape = (fill: string, d: string) => `<path d="${d}" fill="${fill}"/>`;
export const line = (colour: string, width: number, d: string) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
export const oval = (fill: string, x: number, y: number, across: number, down = across) =>
  `<ellipse cx="${x}" cy="${y}" rx="${across}" ry="${down}" fill="${fill}"/>`;
export const ring = (colour: string, width: number, x: number, y: number, radius: number) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;

/**
 * SVG applies the list from right to left: the drawing is scaled, then turned, then moved. So x
 * and y are in the units of the surrounding drawing, whatever the scale.
 */
export const at = (x: number, y: number, drawing: string, scale = 1, turnDeg = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turnDeg}) scale(${scale})">${drawing}</g>`;
/**
 * Mirrors about x 0, so pass only one side's drawing; lettering would come out reversed. Where the
 * two overlap, the mirrored one is on top.
 */
export const both = (half: string) => `${half}<g transform="scale(-1 1)">${half}</g>`;
export const faint = (opacity: number, drawing: string) => `<g opacity="${opacity}">${drawing}</g>`;
/**
 * The stroke is painted before the fill, so only its outer half shows: a width of 8 gives an edge
 * of 4. Shapes that set a stroke of their own, as line and ring do, keep it.
 */
export const edged = (colour: string, width: number, drawing: string) =>
  `<g stroke="${colour}" stroke-width="${width}" stroke-linejoin="round" paint-order="stroke">${drawing}</g>`;

export const times = (count: number, draw: (k: number) => string) =>
  Array.from({ length: count }, (_, k) => draw(k)).join('');
/** The same drawing, turned about 0 0. */
export const around = (count: number, drawing: string) =>
  times(count, k => at(0, 0, drawing, 1, (360 * k) / count));
/**
 * Takes exactly one number from chance, which must stay below 1; at 1 the index would fall past
 * the end. An empty list gives undefined.
 */
export const pick = <Thing>(things: readonly Thing[], chance: Chance) =>
  things[Math.floor(chance() * things.length)];

/** Over the whole panel, from the hem upward; every other row is moved by `shift` of a cell. */
export const tiles = (
  wide: number,
  high: number,
  draw: (across: number, down: number) => string,
  shift = 0.5,
) => {
  // Enough cells to pass the panel's edges: 22 wide and high gives 5 columns to either side of the
  // middle and 10 rows.
  const [columns, rows] = [Math.ceil(110 / wide), Math.ceil(210 / high)];
  // SVG paints later things on top, so working upward lets each row overlap the one below it. With
  // 10 rows, down goes from 10 to -1, the two extra rows covering the ends.
  return times(rows + 2, up => {
    const down = rows - up;
    // For the row at -1, the bitwise test still gives 1, where a remainder would give -1 and move
    // that row the wrong way. Callers get down + 1, which begins at 0.
    return times(columns * 2 + 1, k =>
      at((k - columns + (down & 1) * shift) * wide, down * high, draw(k, down + 1)),
    );
  });
};

/**
 * Rows 0.87 as far apart as the columns, with every other row moved by half a cell, put the cells
 * in nearly even triangles. Each drawing then strays by up to a fifth of the spacing, is scaled
 * from 0.75 to 1.15 and turned up to turnDeg either way. The calls to chance run in the order
 * written, draw included, so reordering them changes every picture made from the same seed.
 */
export const scattered = (chance: Chance, apart: number, draw: () => string, turnDeg = 180) =>
  tiles(apart, apart * 0.87, () =>
    at(
      (chance() - 0.5) * apart * 0.4,
      (chance() - 0.5) * apart * 0.4,
      draw(),
      0.75 + chance() * 0.4,
      (chance() * 2 - 1) * turnDeg,
    ),
  );

/**
 * Corners alternate between the full radius and the inner share of it, starting straight up. Five
 * points make ten corners, 36 degrees apart. Number pairs that follow the first after M are read
 * as lines, so no L is needed.
 */
export const star = (fill: string, radius: number, points = 5, inner = 0.45) =>
  shape(
    fill,
    `M${times(points * 2, k => {
      const [angle, far] = [(Math.PI * k) / points, k % 2 ? radius * inner : radius];
      return ` ${Math.sin(angle) * far} ${-Math.cos(angle) * far}`;
    })}Z`,
  );

/**
 * Petals are narrowed as their number grows: half a petal's width is 0.34 of the radius with 5 and
 * about 0.11 with 16. The heart is drawn last to cover where they meet.
 */
export const flower = (petal: string, heart: string, radius: number, petals = 5) =>
  around(petals, oval(petal, 0, -radius * 0.58, (radius * 1.7) / petals, radius * 0.45)) +
  oval(heart, 0, 0, radius * 0.26);

/**
 * The path is 20 high about 0 0, so size is half the leaf's height.
 */
export const leaf = (fill: string, size: number) =>
  at(
    0,
    0,
    shape(fill, 'M0 -10Q8 -2 0 10Q-8 -2 0 -10Z') +
      line(darker(fill), 0.6, 'M0 -7V11M0 0l2.500 -3M0 4l-2.500 -3'),
    size / 10,
  );

export const heart = (fill: string, size: number) =>
  at(0, 0, shape(fill, 'M0 9C-16 -2 -6 -13 0 -5C6 -13 16 -2 0 9Z'), size / 10);

/**
 * The edge is a sixth of the letters' size, half of it hidden under the fill: size 54 gives a
 * stroke of 9, of which 4.5 shows.
 */
export const word = (text: string, fill: string, edge: string, y: number, size: number, maxWidth = 104) =>
  edged(edge, size / 6, letters(text, { x: 0, y, size, maxWidth, style: `fill="${fill}"` }));

/**
 * Drops what can't stand in a url reference: down with #fff and #000 becomes down_fff000. As the
 * id comes from the arguments, two drawings that share a page can each define their own, and a
 * repeat with the same arguments brings the same definition.
 */
const idOf = (...parts: unknown[]) => parts.join('_').replace(/[^\w]/g, '');

/** From the collar down to the hem. */
export const gradient = (...colours: string[]) => {
  const id = idOf('down', colours);
  // Needs at least two colours, since the step divides by their number less one. Three colours
  // stop at 0.15, 0.525 and 0.9; naming one twice in a row keeps that stretch flat.
  const stops = times(
    colours.length,
    k => `<stop offset="${0.15 + (0.75 * k) / (colours.length - 1)}" stop-color="${colours[k]}"/>`,
  );
  return `<linearGradient id="${id}" x2="0" y2="1">${stops}</linearGradient>${all(`url(#${id})`)}`;
};

/**
 * The region is fixed to the same area that all covers. By default it would follow the bounds of
 * the drawing, and a wide blur could be cut off. Filters also work in linear light unless told
 * otherwise, which would shift the colours, hence sRGB.
 */
const filtered = (id: string, steps: string, drawing: string) =>
  `<filter id="${id}" filterUnits="userSpaceOnUse" x="-120" y="-20" width="240" height="240" color-interpolation-filters="sRGB">${steps}</filter><g filter="url(#${id})">${drawing}</g>`;

export const blurred = (radius: number, drawing: string) =>
  filtered(idOf('blur', radius), `<feGaussianBlur stdDeviation="${radius}"/>`, drawing);

/** As if stirred: `grain` is the size of the eddies. */
export const stirred = (strength: number, grain: number, drawing: string) =>
  filtered(
    idOf('stir', strength, grain),
    `<feTurbulence type="fractalNoise" baseFrequency="${1 / grain}" numOctaves="2" seed="4"/><feDisplacementMap in="SourceGraphic" scale="${strength}" xChannelSelector="R" yChannelSelector="G"/>`,
    drawing,
  );

/**
 * A blurred line two and a half times as wide lies under a sharp, paler one.
 */
export const glow = (colour: string, width: number, d: string) =>
  blurred(3, line(colour, width * 2.5, d)) + line(lighter(colour, 0.5), width, d);

/** Uneven triangles that fill the panel. */
export const facets = (chance: Chance, size: number, draw: (d: string) => string) => {
  // A size of 40 gives 6 cells each way, and so 7 by 7 corners.
  const count = Math.ceil(240 / size);
  // All corners are fixed before any triangle is drawn, because neighbours share them; that is
  // what keeps gaps from opening. Each moves by at most 0.35 of a cell along either axis, so two
  // neighbours can't change places.
  const points = Array.from({ length: (count + 1) ** 2 }, (_, k) => {
    const [x, y] = [k % (count + 1), Math.floor(k / (count + 1))];
    return `${-120 + (x + (chance() - 0.5) * 0.7) * size} ${-20 + (y + (chance() - 0.5) * 0.7) * size}`;
  });
  return times(count * count, k => {
    // Rows have one more corner than cells, so one is skipped for each finished row: with 6 cells
    // across, cell 6 starts at corner 7.
    const first = k + Math.floor(k / count);
    const [a, b, c, d] = [first, first + 1, first + count + 1, first + count + 2].map(
      corner => points[corner],
    );
    // Cuts the cell along one diagonal or the other at random; either way its two triangles fill
    // it.
    return chance() < 0.5
      ? draw(`M${a} ${b} ${d}Z`) + draw(`M${a} ${d} ${c}Z`)
      : draw(`M${a} ${b} ${c}Z`) + draw(`M${b} ${d} ${c}Z`);
  });
};
