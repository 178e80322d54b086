// What flags are made of, as SVG in a field of 47 × 30: the size in which they are shown.
export const wide = 47;
export const high = 30;

const at = (value: number) => +value.toFixed(2);

export const rect = (colour: string, x: number, y: number, width: number, height: number) =>
  `<rect x="${at(x)}" y="${at(y)}" width="${at(width)}" height="${at(height)}" fill="${colour}"/>`;
export const field = (colour: string) => rect(colour, 0, 0, wide, high);
export const disc = (colour: string, x: number, y: number, radius: number) =>
  `<circle cx="${at(x)}" cy="${at(y)}" r="${at(radius)}" fill="${colour}"/>`;
export const ring = (colour: string, x: number, y: number, radius: number, width: number) =>
  `<circle cx="${at(x)}" cy="${at(y)}" r="${at(radius)}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;
export const shape = (colour: string, ...points: [x: number, y: number][]) =>
  `<path fill="${colour}" d="M${points.map(([x, y]) => `${at(x)} ${at(y)}`).join('L')}Z"/>`;
export const path = (colour: string, d: string) => `<path fill="${colour}" d="${d}"/>`;
export const stroke = (colour: string, width: number, d: string, cap = 'butt') =>
  `<path fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="${cap}" stroke-linejoin="round" d="${d}"/>`;
export const placed = (x: number, y: number, scale: number, content: string, turn = 0) =>
  `<g transform="translate(${at(x)} ${at(y)}) rotate(${turn}) scale(${scale})">${content}</g>`;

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
export const wedge = (colour: string, depth: number) => shape(colour, [0, 0], [depth, high / 2], [0, high]);

export const cross = (colour: string, width: number, x = wide / 2, y = high / 2) =>
  rect(colour, x - width / 2, 0, width, high) + rect(colour, 0, y - width / 2, wide, width);
export const nordic = (ground: string, outer: string, inner?: string) =>
  field(ground) + cross(outer, inner ? 7.4 : 5.6, 16.5) + (inner ? cross(inner, 3.6, 16.5) : '');
export const saltire = (colour: string, width: number) =>
  stroke(
    colour,
    width,
    `M-3 ${-3 * (high / wide)}L50 ${high + 3 * (high / wide)}M-3 ${high + 3 * (high / wide)}L50 ${-3 * (high / wide)}`,
  );
/** A band from the foot of the pole up to the far corner; `down` the other way. */
export const slant = (colour: string, width: number, down = false) =>
  stroke(colour, width, down ? 'M-9.4 -6L56.4 36' : 'M-9.4 36L56.4 -6');

type Star = { points?: number; inner?: number; turn?: number };
export const star = (
  colour: string,
  x: number,
  y: number,
  radius: number,
  { points = 5, inner = 0.382, turn = 0 }: Star = {},
) =>
  shape(
    colour,
    ...Array.from({ length: points * 2 }, (_, k): [number, number] => {
      const angle = (Math.PI * k) / points + (turn * Math.PI) / 180;
      const far = k % 2 ? radius * inner : radius;
      return [x + Math.sin(angle) * far, y - Math.cos(angle) * far];
    }),
  );
export const stars = (colour: string, radius: number, ...places: [x: number, y: number, radius?: number][]) =>
  places.map(([x, y, own]) => star(colour, x, y, own ?? radius)).join('');

/** Opens to the right; `turn` in degrees clockwise. `hole` is the size and the shift of what is cut out. */
export const crescent = (
  colour: string,
  x: number,
  y: number,
  radius: number,
  turn = 0,
  [hole, shift]: [number, number] = [0.8, 0.32],
) => {
  const small = radius * hole;
  const away = radius * shift;
  const cut = (radius ** 2 - small ** 2 + away ** 2) / (2 * away);
  const tip = Math.sqrt(Math.max(0, radius ** 2 - cut ** 2));
  const d = `M${at(cut)} ${at(-tip)}A${at(radius)} ${at(radius)} 0 1 0 ${at(cut)} ${at(tip)}A${at(small)} ${at(small)} 0 1 1 ${at(cut)} ${at(-tip)}Z`;
  return placed(x, y, 1, path(colour, d), turn);
};

const unionJack = (width = wide, height = high) => {
  const blue = '#012169';
  const red = '#c8102e';
  const diagonal = (colour: string, thick: number, shift = 0) =>
    `<path stroke="${colour}" stroke-width="${thick}" fill="none" d="M0 ${shift}L30 ${15 + shift}M60 ${30 - shift}L30 ${15 - shift}M60 ${-shift}L30 ${15 - shift}M0 ${30 + shift}L30 ${15 + shift}"/>`;
  return `<svg width="${width}" height="${height}" viewBox="0 0 60 30" preserveAspectRatio="none"><rect width="60" height="30" fill="${blue}"/>${diagonal('#fff', 6)}${diagonal(red, 2.2, 1)}<path stroke="#fff" stroke-width="10" d="M30 0V30M0 15H60"/><path stroke="${red}" stroke-width="6" d="M30 0V30M0 15H60"/></svg>`;
};
/** The British flag in the corner, and a badge in the fly. */
export const ensign = (ground: string, badge: string) => field(ground) + unionJack(23.5, 15) + badge;

export const shield = (colour: string, x: number, y: number, size: number, edge = '') =>
  placed(
    x,
    y,
    size,
    `<path fill="${colour}" ${edge && `stroke="${edge}" stroke-width=".14"`} d="M-.8 -1H.8V.1Q.8 .8 0 1.15Q-.8 .8 -.8 .1Z"/>`,
  );

/** A circle of leaves, open at the top. */
export const wreath = (colour: string, x: number, y: number, radius: number, width = 1.2) =>
  stroke(
    colour,
    width,
    `M${at(x - radius * 0.6)} ${at(y - radius * 0.8)}A${radius} ${radius} 0 1 0 ${at(x + radius * 0.6)} ${at(y - radius * 0.8)}`,
    'round',
  );

/** Short strokes round a middle, for suns. */
export const rays = (
  colour: string,
  x: number,
  y: number,
  from: number,
  to: number,
  count: number,
  width = 0.7,
) =>
  stroke(
    colour,
    width,
    Array.from({ length: count }, (_, k) => {
      const angle = (2 * Math.PI * k) / count;
      const [right, up] = [Math.sin(angle), Math.cos(angle)];
      return `M${at(x + right * from)} ${at(y - up * from)}L${at(x + right * to)} ${at(y - up * to)}`;
    }).join(''),
  );

/** A bird with raised wings that faces left: 2 wide and 2 high round its middle. */
export const eagle = (colour: string, x: number, y: number, size: number) =>
  placed(
    x,
    y,
    size,
    path(
      colour,
      'M-.12 -.95Q.2 -1.05 .22 -.7Q.3 -.45 .55 -.6Q.85 -.8 1 -.75Q.95 .1 .45 .4L.3 .35L.45 .75L.15 .65L0 1L-.15 .65L-.45 .75L-.3 .35L-.45 .4Q-.95 .1 -1 -.75Q-.85 -.8 -.55 -.6Q-.3 -.45 -.22 -.65L-.42 -.72Z',
    ),
  );

/** The four bright stars of the southern sky, as far as they stand on a flag: places in shares of 10. */
export const southernCross = (colour: string, x: number, y: number, size: number, edge = '') =>
  [
    [0, 5, 1.15],
    [-3.6, -0.6, 1.15],
    [0, -5.2, 1.15],
    [3.4, -1.5, 1.15],
  ]
    .map(([right, down, radius]) => {
      const [starX, starY, starSize] = [x + right * size, y + down * size, radius * size];
      return (edge && star(edge, starX, starY, starSize * 1.5)) + star(colour, starX, starY, starSize);
    })
    .join('');
