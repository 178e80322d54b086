/*
 * Draws two sets of flags as strings of SVG marks, on the same ground of 47 by 30. An entry starts
 * from a plain field, bands or an ensign and lays further marks over it, so what is written later
 * covers what came before. The ensigns take a ground colour and a badge, whose marks are drawn
 * around a centre of their own and then moved into the fly. Other helpers draw a small landscape
 * in a triangle and a curved row of stars. Everything is worked out once, when the module loads.
 */
import {
  bluntLine,
  disc,
  line,
  oval,
  path,
  placed,
  polygon,
  rect,
  ring,
  star,
} from '../../tools/pen/marks.ts';
import { rays } from '../../tools/pen/signs.ts';
import {
  columns,
  cross,
  eagle,
  ensign,
  field,
  high,
  rows,
  saltire,
  shield,
  slant,
  stars,
  wedge,
  wide,
  wreath,
} from './shapes.ts';

/**
 * White is also the edge a badge gets when none is named. Navy is the ground of the ensigns except
 * bm, which names its own red. The disc in br spells out the same blue by hand, so a change to
 * navy does not reach it.
 */
const [white, black, navy] = ['#fff', '#111', '#012169'];

/** The badge of an island in the fly of a British ensign. */
const badge = (colour: string, marks: string, edge = white) =>
  shield(colour, 35.4, 14.4, 6.2, { edge }) + placed({ x: 35.4, y: 14.4 }, marks);

/**
 * Three layers from back to front: a yellow triangle, a smaller light blue one that leaves a
 * yellow rim, and green hills standing on the blue one's lower edge. The points are in units of
 * size around (x, y), with negative y upwards. At size 3 around (23.5, 15.2), as in ni, the tip is
 * at 15.2 - 3.3 = 11.9 and the base at 15.2 + 2.4 = 17.6, which keeps it inside the middle band
 * from 10 to 20. A much larger size would spill over that band.
 */
const triangleBadge = (x: number, y: number, size: number) =>
  placed(
    { x, y, scale: size },
    polygon('#ffd34d', [0, -1.1], [1.1, 0.8], [-1.1, 0.8]) +
      polygon('#bfe6ff', [0, -0.7], [0.8, 0.6], [-0.8, 0.6]) +
      polygon('#3f9a4a', [-0.75, 0.6], [-0.35, 0], [0, 0.4], [0.35, 0], [0.75, 0.6]),
  );

/** A row of stars on a curve, from left to right. */
const arch = (
  colour: string,
  x: number,
  y: number,
  radius: number,
  { count, size, open }: { count: number; size: number; open: number },
) =>
  Array.from({ length: count }, (_, k) => {
    // The fraction runs from 0 to 1 over the row; taking off a half and multiplying by twice open
    // makes it run from -open to open. So open is half the spread, in radians. With 8 stars and
    // 1.2 the angles go from -1.2 to 1.2 in steps of 2.4 / 7, about 0.34. The count must be at
    // least 2, since a single star would divide zero by zero and get no position.
    const angle = (k / (count - 1) - 0.5) * 2 * open;
    // Angle 0 points straight up from the centre, so (x, y) lies below the arch and not on it. In
    // ve, with centre (23.5, 22.4) and radius 9, the first star is near (15.1, 19.1) and the
    // fourth near (22.0, 13.5). An even count leaves no star exactly at the top; the two middle
    // ones stand on either side of it.
    return star(colour, x + Math.sin(angle) * radius, y - Math.cos(angle) * radius, size);
  }).join('');

/**
 * In us the even bands are red, so 13 bands begin and end in red, and the blue corner covers
 * exactly seven. Its nine rows hold six and five dots in turn, 5 * 6 + 4 * 5 = 50, and the short
 * rows shift by 1.63, half the spacing of 3.26, to sit in the gaps. In dm the stripes touch
 * without overlapping: three of 3 from 10.5 down to 19.5, and three of 3.3 from 18.5 across to
 * 28.4. Where they cross, the colour painted last wins, so the order yellow, black, white matters
 * there.
 */
export const northAmerica: Record<string, string> = {
  ag:
    field('#ce1126') +
    polygon(black, [0, 0], [47, 0], [23.5, 30]) +
    star('#fcd116', 23.5, 11.6, 8, { points: 16, inner: 0.6 }) +
    polygon('#0072c6', [9.4, 12], [37.6, 12], [30.5, 21], [16.5, 21]) +
    polygon(white, [16.5, 21], [30.5, 21], [23.5, 30]),
  ai: ensign(
    navy,
    badge(
      white,
      line('#f0822a', 1.7, 'M-3 -2.4Q-.6 -5 1.6 -2.6M3.2 -1.6Q2.4 1.6 -.6 1.2M-3.4 -.4Q-3.4 2.4 -.6 2.6') +
        path('#5cbfe8', 'M-4.6 2.6H4.6Q3.4 5.4 0 7Q-3.4 5.4 -4.6 2.6Z'),
    ),
  ),
  aw:
    field('#418fde') +
    rect('#ffd100', 0, 19.6, wide, 1.8) +
    rect('#ffd100', 0, 23, wide, 1.8) +
    star(white, 8.4, 8, 6.2, { points: 4, inner: 0.32 }) +
    star('#d7282f', 8.4, 8, 4.8, { points: 4, inner: 0.3 }),
  bb:
    columns('#00267f', '#ffc726', '#00267f') +
    bluntLine(black, 1.5, 'M23.5 7.6V22.4M18.8 9Q18.6 16.4 23.5 17M28.2 9Q28.4 16.4 23.5 17') +
    polygon(black, [23.5, 5.8], [25.2, 9.4], [21.8, 9.4]) +
    polygon(black, [18.4, 7.6], [20.4, 10.4], [17.6, 11]) +
    polygon(black, [28.6, 7.6], [29.4, 11], [26.6, 10.4]),
  bm: ensign(
    '#cf142b',
    badge(
      white,
      path('#cf142b', 'M-2.6 3.6L-2 -.6L-3.2 -3L-.4 -4L1.6 -2L3 -3.2L2.6 .4L3.2 3.6H1.4L.8 1.4L-.8 3.6Z') +
        rect('#3f9a4a', -3.8, 4, 7.6, 1.2),
    ),
  ),
  bs: rows('#00778b', '#ffc72c', '#00778b') + wedge(black, 20.4),
  bz:
    rows(['#ce1126', 1], ['#003f87', 8], ['#ce1126', 1]) +
    disc(white, 23.5, 15, 9.4) +
    ring('#289400', 23.5, 15, 8, { width: 1.1 }) +
    shield('#e8d18a', 23.5, 15.2, 3, { edge: '#7a4a1e' }) +
    rect('#8a5a2c', 18.2, 12.6, 1.7, 6.2) +
    rect('#4a2d1a', 27.1, 12.6, 1.7, 6.2) +
    path('#289400', 'M20.6 11.4Q23.5 7.6 26.4 11.4Z'),
  ca:
    columns(['#d80621', 1], [white, 2], ['#d80621', 1]) +
    path(
      '#d80621',
      'M23.5 4L25.4 7.6L27.8 6.4L27 11.8L29.6 9.4L30.2 11L33 10.6L32 13.6L33.2 14.4L28.6 18L29 20L24.1 19.3V24.6H22.9V19.3L18 20L18.4 18L13.8 14.4L15 13.6L14 10.6L16.8 11L17.4 9.4L20 11.8L19.2 6.4L21.6 7.6Z',
    ),
  cr:
    rows(['#002b7f', 1], [white, 1], ['#ce1126', 2], [white, 1], ['#002b7f', 1]) +
    oval(white, 16.4, 15, 4.6, 4) +
    polygon('#3f9a4a', [13, 16.6], [15, 13], [16.4, 15], [17.8, 13], [19.8, 16.6]) +
    rect('#5cb4e8', 13.4, 16.4, 6, 1),
  cu: rows('#002a8f', white, '#002a8f', white, '#002a8f') + wedge('#cf142b', 22) + star(white, 7.4, 15, 4.6),
  cw:
    rows(['#002b7f', 5], ['#f9e814', 1], ['#002b7f', 2]) +
    star(white, 7.4, 6, 3.2) +
    star(white, 14.4, 11, 4.2),
  dm:
    field('#006b3f') +
    rect('#fcd116', 0, 10.5, wide, 3) +
    rect('#fcd116', 18.5, 0, 3.3, high) +
    rect(black, 0, 13.5, wide, 3) +
    rect(black, 21.8, 0, 3.3, high) +
    rect(white, 0, 16.5, wide, 3) +
    rect(white, 25.1, 0, 3.3, high) +
    disc('#d41c30', 23.5, 15, 7.4) +
    path('#009e49', 'M22.2 19.4L22.8 14.4Q21.8 11.4 24 10.6Q26 11 25.4 14L24.8 19.4Z') +
    path('#7a3fa0', 'M22.8 14.6L25.2 14.4L24.8 17.4L22.6 17Z'),
  do:
    field('#002d62') +
    rect('#ce1126', 23.5, 0, 23.5, 15) +
    rect('#ce1126', 0, 15, 23.5, 15) +
    cross(white, 6) +
    shield('#002d62', 23.5, 14.8, 2.3, { edge: '#3f9a4a' }) +
    rect('#ce1126', 23.5, 12.6, 1.8, 2.2),
  gd:
    field('#ce1126') +
    rect('#007a5e', 4, 4, 39, 22) +
    polygon('#fcd116', [4, 4], [43, 4], [23.5, 15]) +
    polygon('#fcd116', [4, 26], [43, 26], [23.5, 15]) +
    disc('#ce1126', 23.5, 15, 4.2) +
    star('#fcd116', 23.5, 15.2, 3.7) +
    stars('#fcd116', 1.5, [8, 2], [23.5, 2], [39, 2], [8, 28], [23.5, 28], [39, 28]) +
    path('#fcd116', 'M8 13Q11 14.4 9.6 17.4Q7.4 16.4 8 13Z'),
  gt:
    columns('#4997d0', white, '#4997d0') +
    wreath('#5a8f3a', 23.5, 15.4, 4.4, { width: 1.1 }) +
    rect('#f3e9c8', 21.4, 13.6, 4.2, 4.4) +
    path('#2f9a5a', 'M22.4 13.6Q22.6 10.8 24.6 10.4L24.8 12L26.6 16.6L24.4 13.6Z'),
  hn:
    rows('#00bce4', white, '#00bce4') +
    stars('#00bce4', 1.9, [23.5, 15.2], [18, 12.8], [29, 12.8], [18, 17.6], [29, 17.6]),
  ht:
    rows('#00209f', '#d21034') +
    rect(white, 17, 9.6, 13, 10.8) +
    rect('#8a5a2c', 23.1, 12.4, 0.9, 5) +
    path('#3f9a4a', 'M23.5 13L19.8 13.8L21.4 11.4L23.5 10.6L25.6 11.4L27.2 13.8Z') +
    path('#3f9a4a', 'M18.2 19.2Q23.5 15.4 28.8 19.2Z') +
    bluntLine('#00209f', 0.8, 'M20 17.6L18.6 14M27 17.6L28.4 14'),
  jm:
    field('#007749') +
    polygon(black, [0, 0], [23.5, 15], [0, 30]) +
    polygon(black, [47, 0], [23.5, 15], [47, 30]) +
    saltire('#ffb81c', 5.4),
  kn:
    field('#009e49') +
    polygon('#ce1126', [47, 0], [47, 30], [0, 30]) +
    slant('#fcd116', 13.6) +
    slant(black, 10) +
    star(white, 15.4, 20.4, 3.9, { turn: -10 }) +
    star(white, 31.6, 9.6, 3.9, { turn: -10 }),
  ky: ensign(
    navy,
    badge(
      white,
      rect('#cf142b', -4.9, -6, 9.8, 4.6) +
        bluntLine('#2a6fd0', 1.1, 'M-4.6 .4Q-2.3 -1 0 .4T4.6 .4M-4 2.6Q-2 1.2 0 2.6T4 2.6') +
        stars('#3f9a4a', 1.1, [-2.4, 0], [2.4, 0], [0, 3.4]) +
        rect('#ffce2e', -2.6, -4.6, 5.2, 1.4),
    ),
  ),
  lc:
    field('#66ccff') +
    polygon(white, [23.5, 3.6], [34, 26.4], [13, 26.4]) +
    polygon(black, [23.5, 6.6], [32.6, 26.4], [14.4, 26.4]) +
    polygon('#fcd116', [23.5, 15], [34, 26.4], [13, 26.4]),
  ms: ensign(
    navy,
    badge(
      '#8fd0f2',
      path('#3f9a4a', 'M-2.6 5.4L-1.6 -1L.4 -2.4L2 -.6L1.4 5.6Z') +
        bluntLine(black, 0.9, 'M2.8 -5V4.4M.6 -3H5') +
        disc('#f0c09a', 0.2, -3, 1.2) +
        path('#a5673f', 'M-4.9 3.4H4.4Q3 6 0 7Q-3 6 -4.9 3.4Z'),
    ),
  ),
  mx:
    columns('#006341', white, '#c8102e') +
    line('#5a8f3a', 1.1, 'M19.4 16.6Q20 20.8 23.5 21Q27 20.8 27.6 16.6') +
    eagle('#8a5a2c', 23.5, 14, 4.3) +
    line('#3f9a4a', 0.8, 'M21.4 13Q19.6 13.4 20 15'),
  ni:
    rows('#0067c6', white, '#0067c6') +
    ring('#d9b23a', 23.5, 15, 4.3, { width: 0.5 }) +
    triangleBadge(23.5, 15.2, 3),
  pa:
    field(white) +
    rect('#da121a', 23.5, 0, 23.5, 15) +
    rect('#072357', 0, 15, 23.5, 15) +
    star('#072357', 11.75, 7.9, 4.2) +
    star('#da121a', 35.25, 22.9, 4.2),
  pr: rows('#ef0000', white, '#ef0000', white, '#ef0000') + wedge('#0a4fa8', 23) + star(white, 7.8, 15, 4.9),
  sv:
    rows('#0047ab', white, '#0047ab') +
    wreath('#3f9a4a', 23.5, 15, 4.3, { width: 1 }) +
    triangleBadge(23.5, 15.2, 2.6),
  tc: ensign(
    navy,
    badge(
      '#ffd34d',
      path('#e8739a', 'M-3.6 -1L-1.6 -4.4L-.4 -1.6Z') +
        path('#cf142b', 'M.8 -1L2.6 -4.4L3.8 -1Z') +
        path('#3f9a4a', 'M-1.6 4.8V.8Q0 -.8 1.6 .8V4.8Z'),
    ),
  ),
  tt:
    field('#da1a35') +
    polygon(white, [0, 0], [15.6, 0], [47, 30], [31.4, 30]) +
    polygon(black, [2.6, 0], [13, 0], [44.4, 30], [34, 30]),
  us:
    rows(...Array.from({ length: 13 }, (_, k) => (k % 2 ? white : '#b22234'))) +
    rect('#3c3b6e', 0, 0, 19.6, high * (7 / 13)) +
    Array.from({ length: 9 }, (_, row) =>
      Array.from({ length: row % 2 ? 5 : 6 }, (_, k) =>
        disc(white, 1.65 + (row % 2 ? 1.63 : 0) + k * 3.26, 1.62 + row * 1.61, 0.62),
      ).join(''),
    ).join(''),
  vc:
    columns(['#002674', 1], ['#fcd022', 2], ['#007c2e', 1]) +
    [
      [19.2, 11],
      [27.8, 11],
      [23.5, 19],
    ]
      .map(([x, y]) => polygon('#007c2e', [x, y - 5], [x + 3.6, y], [x, y + 5], [x - 3.6, y]))
      .join(''),
  vg: ensign(
    navy,
    badge(
      '#118a3c',
      path(white, 'M-1 4.6L-.6 -1H.6L1 4.6Z') +
        disc('#f0c09a', 0, -2.2, 1.1) +
        stars('#ffce2e', 1, [-3, -3.4], [3, -3.4], [-3, -0.4], [3, -0.4], [-2.4, 2.4], [2.4, 2.4]),
    ),
  ),
  vi:
    field(white) +
    eagle('#f4c53d', 23.5, 14.4, 9.6) +
    shield(white, 23.5, 15, 3.6, { edge: '#0b3d91' }) +
    rect('#0b3d91', 20.7, 11.6, 5.6, 2) +
    [21.6, 23.1, 24.6].map(x => rect('#cf142b', x, 13.8, 0.8, 4)).join('') +
    bluntLine('#0b3d91', 1.7, 'M6 10L8.6 19.6L11.2 10M38.6 10V19.6'),
};

/**
 * In uy the even bands are white, so nine bands give five white and four blue, and the white
 * corner covers the upper five. The notches of its star reach in to 6.6 * 0.5 = 3.3, and the disc
 * of 3.6 hides them, so only the points stick out. In ar the rays begin at 2.4, under the disc of
 * 2.7, which leaves no gap but needs the disc to be painted after them. In gy the yellow triangle
 * stops at 43 on a white one that goes to 47, which leaves the white rim.
 */
export const southAmerica: Record<string, string> = {
  ar:
    rows('#74acdf', white, '#74acdf') +
    rays('#f6b40e', 23.5, 15, { from: 2.4, to: 4.6, count: 16 }) +
    disc('#f6b40e', 23.5, 15, 2.7) +
    ring('#a8690a', 23.5, 15, 2.6, { width: 0.35 }),
  bo: rows('#d52b1e', '#ffe000', '#007934'),
  br:
    field('#009739') +
    polygon('#fedd00', [23.5, 2.6], [43.4, 15], [23.5, 27.4], [3.6, 15]) +
    disc('#012169', 23.5, 15, 6.5) +
    bluntLine(white, 1.2, 'M17.3 13.6Q24 12.6 29.3 17.6') +
    [
      [20.4, 17],
      [22.8, 18.6],
      [25.4, 18],
      [23.6, 16.2],
      [26.6, 19.4],
      [21, 19.4],
      [25, 11.4],
    ]
      .map(([x, y]) => disc(white, x, y, 0.42))
      .join(''),
  cl: rows(white, '#d52b1e') + rect('#0039a6', 0, 0, 15.6, 15) + star(white, 7.8, 7.7, 4.2),
  co: rows(['#fcd116', 2], ['#003893', 1], ['#ce1126', 1]),
  ec:
    rows(['#ffdd00', 2], ['#034ea2', 1], ['#ed1c24', 1]) +
    `<ellipse cx="23.5" cy="15.4" rx="3.9" ry="4.8" fill="#bfe6ff" stroke="#8a6a2a" stroke-width=".8"/>` +
    polygon('#3f9a4a', [20.2, 18], [23, 13.4], [26.8, 18]) +
    path(
      '#3a3a3a',
      'M16.8 8.6Q20.6 7.6 22.6 9.4L23.5 8.4L24.4 9.4Q26.4 7.6 30.2 8.6Q27 11.8 23.5 11.6Q20 11.8 16.8 8.6Z',
    ),
  gy:
    field('#009e49') +
    polygon(white, [0, 0], [47, 15], [0, 30]) +
    polygon('#fcd116', [0, 1.6], [43, 15], [0, 28.4]) +
    wedge(black, 23.5) +
    wedge('#ce1126', 20.8),
  pe: columns('#d91023', white, '#d91023'),
  py:
    rows('#d52b1e', white, '#0038a8') +
    ring('#3f9a4a', 23.5, 15, 3.5, { width: 0.9 }) +
    star('#f4c53d', 23.5, 15.2, 2.1),
  sr:
    rows(['#377e3f', 2], [white, 1], ['#b40a2d', 4], [white, 1], ['#377e3f', 2]) +
    star('#ecc81d', 23.5, 15.5, 5.6),
  uy:
    rows(...Array.from({ length: 9 }, (_, k) => (k % 2 ? '#0038a8' : white))) +
    rect(white, 0, 0, 17, high * (5 / 9)) +
    star('#fcd116', 8.5, 8.2, 6.6, { points: 16, inner: 0.5 }) +
    disc('#fcd116', 8.5, 8.2, 3.6) +
    ring('#7b3f00', 8.5, 8.2, 3.5, { width: 0.45 }),
  ve: rows('#ffcc00', '#00247d', '#cf142b') + arch(white, 23.5, 22.4, 9, { count: 8, size: 1.35, open: 1.2 }),
};
