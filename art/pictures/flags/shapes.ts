// What only flags are made of, in a field of 47 × 30: the size in which they are shown.
import { flagSheet } from '../../../src/ui/values/sheets.ts';
import { bluntLine, line, path, placed, polygon, rect, star } from '../../tools/pen/marks.ts';

export const { w: wide, h: high } = flagSheet;

export const field = (colour: string) => rect(colour, 0, 0, wide, high);

type Band = string | [colour: string, share: number];
const bands = (all: Band[], length: number) => {
  const parts = all.map(band => (typeof band === 'string' ? ([band, 1] as const) : band));
  const whole = parts.reduce((sum, [, share]) => sum + share, 0);
  let start = 0;
  return parts.map(([colour, share]) => {
    const from = start;
    start += (share / whole) * length;
    return { colour, from, size: start - from };
  });
};

/** Bands from top to bottom, even or by share. */
export const rows = (...all: Band[]) =>
  bands(all, high)
    .map(({ colour, from, size }) => rect(colour, 0, from, wide, size))
    .join('');
/** Bands from the pole outwards. */
export const columns = (...all: Band[]) =>
  bands(all, wide)
    .map(({ colour, from, size }) => rect(colour, from, 0, size, high))
    .join('');

/** A triangle at the pole. */
export const wedge = (colour: string, depth: number) => polygon(colour, [0, 0], [depth, high / 2], [0, high]);

export const cross = (colour: string, width: number, x = wide / 2, y = high / 2) =>
  rect(colour, x - width / 2, 0, width, high) + rect(colour, 0, y - width / 2, wide, width);
export const nordic = (ground: string, outer: string, inner?: string) =>
  field(ground) + cross(outer, inner ? 7.4 : 5.6, 16.5) + (inner ? cross(inner, 3.6, 16.5) : '');
export const saltire = (colour: string, width: number) =>
  bluntLine(
    colour,
    width,
    `M-3 ${-3 * (high / wide)}L50 ${high + 3 * (high / wide)}M-3 ${high + 3 * (high / wide)}L50 ${-3 * (high / wide)}`,
  );
/** A band from the foot of the pole up to the far corner; `down` the other way. */
export const slant = (colour: string, width: number, down = false) =>
  bluntLine(colour, width, down ? 'M-9.4 -6L56.4 36' : 'M-9.4 36L56.4 -6');

/** Five-pointed stars of one size, but for those that name their own. */
export const stars = (colour: string, radius: number, ...places: [x: number, y: number, radius?: number][]) =>
  places.map(([x, y, own]) => star(colour, x, y, own ?? radius)).join('');

const unionJack = (width = wide, height = high) => {
  const blue = '#012169';
  const red = '#c8102e';
  const diagonal = (colour: string, thick: number, shift = 0) =>
    bluntLine(
      colour,
      thick,
      `M0 ${shift}L30 ${15 + shift}M60 ${30 - shift}L30 ${15 - shift}M60 ${-shift}L30 ${15 - shift}M0 ${30 + shift}L30 ${15 + shift}`,
    );
  const upright = 'M30 0V30M0 15H60';
  const drawn = [
    rect(blue, 0, 0, 60, 30),
    diagonal('#fff', 6),
    diagonal(red, 2.2, 1),
    bluntLine('#fff', 10, upright),
    bluntLine(red, 6, upright),
  ];
  return `<svg width="${width}" height="${height}" viewBox="0 0 60 30" preserveAspectRatio="none">${drawn.join('')}</svg>`;
};
/** The British flag in the corner, and a badge in the fly. */
export const ensign = (ground: string, badge: string) => field(ground) + unionJack(23.5, 15) + badge;

export const shield = (
  colour: string,
  x: number,
  y: number,
  size: number,
  { edge = 'none' }: { edge?: string } = {},
) =>
  placed(
    { x, y, scale: size },
    `<path fill="${colour}" stroke="${edge}" stroke-width=".14" d="M-.8 -1H.8V.1Q.8 .8 0 1.15Q-.8 .8 -.8 .1Z"/>`,
  );

/** A circle of leaves, open at the top. */
export const wreath = (colour: string, x: number, y: number, radius: number, { width = 1.2 } = {}) =>
  line(
    colour,
    width,
    `M${x - radius * 0.6} ${y - radius * 0.8}A${radius} ${radius} 0 1 0 ${x + radius * 0.6} ${y - radius * 0.8}`,
  );

/** A bird with raised wings that faces left. */
export const eagle = (colour: string, x: number, y: number, size: number) =>
  placed(
    { x, y, scale: size },
    path(
      colour,
      'M-.12 -.95Q.2 -1.05 .22 -.7Q.3 -.45 .55 -.6Q.85 -.8 1 -.75Q.95 .1 .45 .4L.3 .35L.45 .75L.15 .65L0 1L-.15 .65L-.45 .75L-.3 .35L-.45 .4Q-.95 .1 -1 -.75Q-.85 -.8 -.55 -.6Q-.3 -.45 -.22 -.65L-.42 -.72Z',
    ),
  );

/** The four bright stars of the southern sky, each on a larger one of the colour of the edge, if that is named. */
export const southernCross = (
  colour: string,
  x: number,
  y: number,
  size: number,
  { edge }: { edge?: string } = {},
) =>
  [
    [0, 5],
    [-3.6, -0.6],
    [0, -5.2],
    [3.4, -1.5],
  ]
    .map(([right, down]) => {
      const [starX, starY, radius] = [x + right * size, y + down * size, 1.15 * size];
      return (edge ? star(edge, starX, starY, radius * 1.5) : '') + star(colour, starX, starY, radius);
    })
    .join('');
