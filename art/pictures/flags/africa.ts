/*
 * Draws flags as strings of SVG marks on a ground 47 wide and 30 high, one string for each
 * two-letter key. An entry begins with a ground from field, rows or columns and may add further
 * marks with a plus. SVG paints in the order of writing, so a later mark covers an earlier one and
 * the order of the terms is part of the picture. The strings are put together once, when the
 * module loads, with small helpers for the shapes that need sums or a place of their own.
 */
import { bluntLine, disc, line, oval, path, placed, polygon, rect, star } from '../../tools/pen/marks.ts';
import { crescent, rays } from '../../tools/pen/signs.ts';
import {
  columns,
  eagle,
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
 * These two are shared by the entries and by the spears of warrior, so a change here shows in many
 * flags at once. The black is slightly lighter than pure black.
 */
const [white, black] = ['#fff', '#111'];

/** A long shield with two spears behind it. */
const warrior = (x: number, y: number, size: number, body: string, marks: string) =>
  placed(
    { x, y, scale: size },
    bluntLine(white, 0.28, 'M-1.1 -2L1.1 2M1.1 -2L-1.1 2') +
      path(body, 'M0 -2Q1.25 -1 1.25 0Q1.25 1 0 2Q-1.25 1 -1.25 0Q-1.25 -1 0 -2Z') +
      marks,
  );

/**
 * Draws a five-pointed star as one crossing line. With no fill, the ground shows through and the
 * crossings inside stay visible. The radius runs to the middle of the line, so the stroke reaches
 * a little beyond it.
 */
const pentagram = (colour: string, x: number, y: number, radius: number) => {
  const corner = (k: number) => {
    // Each step turns by 144 degrees, two fifths of a circle, so the line skips a corner each
    // time. The five corners lie at 0, 144, 288, 72 and 216 degrees, and a sixth would fall on the
    // first again. Steps of one fifth would draw a plain pentagon.
    const angle = (Math.PI * 4 * k) / 5;
    // The cosine is subtracted because y grows downwards in SVG, which puts corner 0 at the top.
    // For a centre of (23.5, 15.5) and a radius of 7, corner 0 is "23.50 8.50" and corner 1 is
    // "27.61 21.16".
    return `${(x + Math.sin(angle) * radius).toFixed(2)} ${(y - Math.cos(angle) * radius).toFixed(2)}`;
  };
  // Joining with L makes one path through the five corners, and Z draws the last side back to the
  // first.
  return `<path fill="none" stroke="${colour}" stroke-width="1.5" d="M${[0, 1, 2, 3, 4].map(corner).join('L')}Z"/>`;
};

/** Only what stands in the first of three bands. */
const inFirstBand = (content: string) => `<svg width="${wide}" height="10">${content}</svg>`;

/**
 * Bands given as plain colours are equal; a pair adds a share of the height. In bw the shares add
 * up to 24, so the first band is 9 / 24 of 30, or 11.25 high. Borders come from painting a wide
 * mark and then a narrower one on it, as with the two slants in cd. In za the gold wedge has to
 * lie between the white and the green line, and the green, 6 wide on 10, leaves 2 of white on each
 * side. In mw the rays circle a point on the band's lower edge, and inFirstBand cuts off those
 * that point down.
 */
export const africa: Record<string, string> = {
  ao:
    rows('#cc092f', black) +
    bluntLine('#ffcb00', 1.7, 'M21 9.4A6.6 6.6 0 1 1 18.6 20.6') +
    star('#ffcb00', 22.6, 13.6, 3) +
    line('#ffcb00', 1.5, 'M17.6 17.4Q22 21.6 29.6 22.4'),
  bf: rows('#ef2b2d', '#009e49') + star('#fcd116', 23.5, 15, 5.6),
  bi:
    field('#ce1126') +
    polygon('#1eb53a', [0, 0], [23.5, 15], [0, 30]) +
    polygon('#1eb53a', [47, 0], [23.5, 15], [47, 30]) +
    saltire(white, 5) +
    disc(white, 23.5, 15, 7.6) +
    [
      [23.5, 11.4],
      [20, 17.4],
      [27, 17.4],
    ]
      .map(
        ([x, y]) =>
          star('#1eb53a', x, y, 2.6, { points: 6, inner: 0.58 }) +
          star('#ce1126', x, y, 1.9, { points: 6, inner: 0.58 }),
      )
      .join(''),
  bj: rows('#fcd116', '#e8112d') + rect('#008751', 0, 0, 18.8, high),
  bw: rows(['#75aadb', 9], [white, 1], [black, 4], [white, 1], ['#75aadb', 9]),
  cd: field('#007fff') + slant('#f7d618', 11.6) + slant('#ce1021', 7.8) + star('#f7d618', 7.8, 7.6, 5.2),
  cf:
    rows('#003082', white, '#289728', '#ffce00') +
    rect('#d21034', 20, 0, 7, high) +
    star('#ffce00', 7, 3.9, 3.1),
  cg: field('#009543') + polygon('#dc241f', [47, 0], [47, 30], [0, 30]) + slant('#fbde4a', 12.5),
  ci: columns('#ff8200', white, '#009a44'),
  cm: columns('#007a5e', '#ce1126', '#fcd116') + star('#fcd116', 23.5, 15, 4.6),
  cv:
    rows(['#003893', 6], [white, 1], ['#cf2027', 1], [white, 1], ['#003893', 3]) +
    Array.from({ length: 10 }, (_, k) => {
      // Ten steps of 36 degrees make one full turn, so the stars are evenly spaced and none falls
      // on another.
      const angle = (Math.PI * k) / 5;
      // The first star is at the top, (17.6, 12.2), and the sixth opposite it at (17.6, 25.4). The
      // centre height of 18.8 lies in the red band: the shares add up to 12, each is 2.5 high, and
      // that band runs from 17.5 to 20.
      return star('#f7d116', 17.6 + Math.sin(angle) * 6.6, 18.8 - Math.cos(angle) * 6.6, 1.7);
    }).join(''),
  dj: rows('#6ab2e7', '#12ad2b') + wedge(white, 23) + star('#d7141a', 8, 15, 4.2),
  dz:
    columns('#006233', white) +
    crescent('#d21034', 23, 15, 7.4, { hole: 0.8, shift: 0.26 }) +
    star('#d21034', 26.4, 15, 3.6, { turn: -18 }),
  eg:
    rows('#ce1126', white, black) +
    eagle('#c09300', 23.5, 15, 4.3) +
    shield(white, 23.5, 15.4, 1.3, { edge: '#c09300' }),
  er:
    rows('#12ad2b', '#4189dd') +
    polygon('#ea0437', [0, 0], [47, 15], [0, 30]) +
    wreath('#ffc726', 13, 15, 5.6, { width: 1.2 }) +
    bluntLine('#ffc726', 1.3, 'M13 19.6V11'),
  et:
    rows('#078930', '#fcdd09', '#da121a') +
    disc('#0f47af', 23.5, 15, 7.8) +
    star('#fcdd09', 23.5, 15.3, 5.8) +
    star('#0f47af', 23.5, 15.3, 3.1),
  ga: rows('#009e60', '#fcd116', '#3a75c4'),
  gh: rows('#ce1126', '#fcd116', '#006b3f') + star(black, 23.5, 15.2, 5.2),
  gm: rows(['#ce1126', 6], [white, 1], ['#0c1c8c', 4], [white, 1], ['#3a7728', 6]),
  gn: columns('#ce1126', '#fcd116', '#009460'),
  gq:
    rows('#3e9a00', white, '#e32118') +
    wedge('#0073ce', 11) +
    shield('#d5dbe0', 24.6, 14.6, 3, { edge: '#8a949c' }) +
    disc('#3e9a00', 24.6, 13.6, 1.5) +
    rect('#7a5230', 24.2, 14.4, 0.9, 2.4),
  gw: rows('#fcd116', '#009e49') + rect('#ce1126', 0, 0, 15.6, high) + star(black, 7.8, 15, 4.8),
  ke:
    rows([black, 6], [white, 1], ['#bb1a1a', 6], [white, 1], ['#00733b', 6]) +
    warrior(
      23.5,
      15,
      4.6,
      '#bb1a1a',
      path(
        black,
        'M-1.25 0Q-1.25 -.7 -.8 -1.2Q-.35 0 -.8 1.2Q-1.25 .7 -1.25 0ZM1.25 0Q1.25 -.7 .8 -1.2Q.35 0 .8 1.2Q1.25 .7 1.25 0Z',
      ) + oval(white, 0, 0, 0.3, 0.8),
    ),
  km:
    rows('#ffc61e', white, '#ce1126', '#3a75c4') +
    wedge('#3d8e33', 23) +
    crescent(white, 8.6, 15, 5.6, { hole: 0.86, shift: 0.26 }) +
    stars(white, 1.2, [11.6, 10.8], [11.6, 13.6], [11.6, 16.4], [11.6, 19.2]),
  lr:
    rows(...Array.from({ length: 11 }, (_, k) => (k % 2 ? white : '#bf0a30'))) +
    rect('#002868', 0, 0, 16, high * (5 / 11)) +
    star(white, 8, 6.9, 4.7),
  ls:
    rows(['#00209f', 3], [white, 4], ['#009543', 3]) +
    path(black, 'M23.5 9.2L24.4 11.4Q27.8 15.6 29.4 19.6H17.6Q19.2 15.6 22.6 11.4Z') +
    line(black, 0.9, 'M22.4 9.6H24.6'),
  ly:
    rows(['#e70013', 1], [black, 2], ['#239e46', 1]) +
    crescent(white, 22.2, 15, 4.6, { hole: 0.8, shift: 0.28 }) +
    star(white, 26.6, 15, 2.5, { turn: -18 }),
  ma: field('#c1272d') + pentagram('#006233', 23.5, 15.5, 7),
  mg: rows('#fc3d32', '#007e3a') + rect(white, 0, 0, wide / 3, high),
  ml: columns('#14b53a', '#fcd116', '#ce1126'),
  mr:
    rows(['#d01c1f', 1], ['#00a95c', 4], ['#d01c1f', 1]) +
    crescent('#ffd700', 23.5, 12.6, 8.2, { turn: -90, hole: 0.96, shift: 0.3 }) +
    star('#ffd700', 23.5, 10.6, 3.2),
  mu: rows('#ea2839', '#1a206d', '#ffd500', '#00a551'),
  mw:
    rows(black, '#ce1126', '#339e35') +
    path('#ce1126', 'M17.5 10A6 6 0 0 1 29.5 10Z') +
    inFirstBand(rays('#ce1126', 23.5, 10, { from: 6.6, to: 9, count: 24, width: 0.8 })),
  mz:
    rows(['#007168', 6], [white, 1], [black, 6], [white, 1], ['#fce100', 6]) +
    wedge('#d21034', 19.6) +
    star('#fce100', 6.8, 15, 5.2) +
    rect(white, 5, 14.4, 3.8, 2.2) +
    bluntLine(black, 0.8, 'M4 18L10 12.4'),
  na:
    field('#009543') +
    polygon('#003580', [0, 0], [47, 0], [0, 30]) +
    slant(white, 11.6) +
    slant('#d21034', 8.2) +
    disc('#ffce00', 9.4, 8, 3) +
    rays('#ffce00', 9.4, 8, { from: 3.6, to: 5.6, count: 12, width: 1.1 }),
  ne: rows('#e05206', white, '#0db02b') + disc('#e05206', 23.5, 15, 4.1),
  ng: columns('#008751', white, '#008751'),
  rw:
    rows(['#00a1de', 2], ['#fad201', 1], ['#20603d', 1]) +
    disc('#e5be01', 38.6, 7.4, 2.6) +
    rays('#e5be01', 38.6, 7.4, { from: 3.2, to: 5.2, count: 24, width: 0.6 }),
  sc:
    field('#007a3d') +
    polygon(white, [0, 30], [47, 20], [47, 0], [0, 0]) +
    polygon('#d62828', [0, 30], [47, 10], [47, 0], [0, 0]) +
    polygon('#fcd856', [0, 30], [31.3, 0], [0, 0]) +
    polygon('#003f87', [0, 30], [15.7, 0], [0, 0]),
  sd: rows('#d21034', white, black) + wedge('#007229', 15.6),
  sl: rows('#1eb53a', white, '#0072c6'),
  sn: columns('#00853f', '#fdef42', '#e31b23') + star('#00853f', 23.5, 15, 4.8),
  so: field('#4189dd') + star(white, 23.5, 15.4, 6.8),
  ss:
    rows([black, 6], [white, 1], ['#da121a', 6], [white, 1], ['#078930', 6]) +
    wedge('#0f47af', 21) +
    star('#fcdd09', 7.6, 15, 5, { turn: -18 }),
  st:
    rows(['#12ad2b', 2], ['#ffce00', 3], ['#12ad2b', 2]) +
    wedge('#d21034', 11.8) +
    stars(black, 4, [23.5, 15.2], [36, 15.2]),
  sz:
    rows(['#3e5eb9', 3], ['#ffd900', 1], ['#b10c0c', 8], ['#ffd900', 1], ['#3e5eb9', 3]) +
    placed(
      { x: 23.5, y: 15 },
      bluntLine('#ffd900', 0.7, 'M-13 -2.4H13M-13 2.4H13') +
        path(white, 'M-9 0Q-4.6 -5 0 -5Q4.6 -5 9 0Q4.6 5 0 5Q-4.6 5 -9 0Z') +
        path(black, 'M-9 0Q-4.6 -5 0 -5V5Q-4.6 5 -9 0Z') +
        bluntLine(white, 0.9, 'M-6 0H-2') +
        bluntLine(black, 0.9, 'M2 0H6'),
    ),
  td: columns('#002664', '#fecb00', '#c60c30'),
  tg:
    rows('#006a4e', '#ffce00', '#006a4e', '#ffce00', '#006a4e') +
    rect('#d21034', 0, 0, 18, 18) +
    star(white, 9, 9.4, 6),
  tn:
    field('#e70013') +
    disc(white, 23.5, 15, 7.6) +
    crescent('#e70013', 23.4, 15, 5.6, { hole: 0.8, shift: 0.28 }) +
    star('#e70013', 25.4, 15, 3.2, { turn: -18 }),
  tz:
    field('#00a3dd') +
    polygon('#1eb53a', [0, 0], [47, 0], [0, 30]) +
    slant('#fcd116', 13) +
    slant(black, 8.6),
  ug:
    rows(black, '#fcdc04', '#d90000', black, '#fcdc04', '#d90000') +
    disc(white, 23.5, 15, 5.2) +
    path('#55585c', 'M21.4 17.4Q20.6 14.6 23 13.6L23.4 11.6L24.6 12.2L24 14Q26.6 15 26 18Z') +
    bluntLine('#55585c', 0.5, 'M23.6 18V19.8') +
    disc('#d90000', 23.9, 11.2, 0.9),
  za:
    rows('#e03c31', '#001489') +
    bluntLine(white, 10, 'M0 -2L23 15H47M0 32L23 15') +
    wedge('#ffb81c', 17.6) +
    bluntLine('#007749', 6, 'M-3 -3L23 15H47M-3 33L23 15') +
    wedge(black, 12.6),
  zm:
    field('#198a00') +
    rect('#de2010', 31.4, 11, 5.2, 19) +
    rect(black, 36.6, 11, 5.2, 19) +
    rect('#ef7d00', 41.8, 11, 5.2, 19) +
    path(
      '#ef7d00',
      'M31.6 5.4Q35 5 37.6 7L39.2 5.6L40.6 7Q43 5 46.4 5.4Q44 9 40.4 8.8L39.2 10L38 8.8Q34 9 31.6 5.4Z',
    ),
  zw:
    rows('#319208', '#ffd200', '#de2010', black, '#de2010', '#ffd200', '#319208') +
    wedge(black, 20.4) +
    wedge(white, 19) +
    star('#de2010', 6.6, 15, 5) +
    path('#ffd200', 'M4.4 18L5.6 14Q5.2 11.6 6.6 11L8 12L7.2 14L8.8 18Z'),
};
