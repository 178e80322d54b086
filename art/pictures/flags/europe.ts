/*
 * Draws European flags as SVG text, mostly from the bands and crosses of shapes.ts, with local
 * helpers for emblems such as crowns and small crosses. The helpers measure in two ways: the crown
 * and the two-headed bird are outlines about one unit to each side of their origin, which placed
 * scales up, while the checks and the small cross reckon their rectangles directly in field units.
 * A `size` therefore can't be carried from one helper to another. flags.art.ts spreads this map
 * after those of Africa and Asia, so a code that stood in two of them would take its drawing from
 * the later one.
 */
import { bluntLine, disc, line, path, placed, polygon, rect, star } from '../../tools/pen/marks.ts';
import { columns, cross, eagle, field, high, nordic, rows, saltire, shield, stars, wedge } from './shapes.ts';

/**
 * Plain colour strings, since they end up as attributes in the markup: shield, for one, writes
 * both its colour and its edge straight into the path. The black is slightly lighter than #000
 * wherever it is used, in whole bands as well as in small details.
 */
const [white, black] = ['#fff', '#111'];

/**
 * The origin lies inside the crown, not at its foot: the outline reaches 0.9 above it, 0.6 below
 * and 1.1 to each side, all times `size`. To set it on a shield, reckon from the foot. In `es`
 * that is 11 + 0.6 × 2.2 = 12.32, just above the shield's top at 15.6 - 3.1 = 12.5.
 */
const crown = (colour: string, x: number, y: number, size: number) =>
  placed({ x, y, scale: size }, path(colour, 'M-1 .6L-1.1 -.5L-.5 0L0 -.9L.5 0L1.1 -.5L1 .6Z'));

/** Two heads, four feathers and a tail: 2 wide and 2 high. */
const twoHeaded = (colour: string, x: number, y: number, size: number) =>
  placed(
    { x, y, scale: size },
    path(
      colour,
      'M0 -.6L-.14 -.95L-.42 -1L-.5 -.78L-.3 -.74L-.26 -.5L-.5 -.5L-.98 -.78L-.9 -.3L-1 -.02L-.78 .04L-.8 .3L-.56 .26L-.56 .5L-.3 .36L-.44 .76L-.2 .7L0 1L.2 .7L.44 .76L.3 .36L.56 .5L.56 .26L.8 .3L.78 .04L1 -.02L.9 -.3L.98 -.78L.5 -.5L.26 -.5L.3 -.74L.5 -.78L.42 -1L.14 -.95Z',
    ),
  );

/**
 * A board of five by five cells around x, y, where `size` is the side of one cell. The white
 * square goes down first and the 13 even cells are painted red on top, which makes all four
 * corners red. Counting through by even numbers gives a chequered pattern only because a row has
 * an odd number of cells: cell 5 opens the second row and is white. With an even number per row
 * the colours would form stripes. In `hr` the board spans 18.5 to 28.5 across and 10.4 to 20.4
 * down, and the path above it is fitted to that upper edge by hand.
 */
const checks = (x: number, y: number, size: number) =>
  rect(white, x - 2.5 * size, y - 2.5 * size, size * 5, size * 5) +
  Array.from({ length: 25 }, (_, k) => k)
    .filter(k => k % 2 === 0)
    .map(k => rect('#ff0000', x + ((k % 5) - 2.5) * size, y + (Math.floor(k / 5) - 2.5) * size, size, size))
    .join('');

/**
 * Centred on x, y, with arms `size` long and a third of that thick, unlike the cross of shapes.ts,
 * which runs from edge to edge of the field. Since the thickness follows the length, laying a
 * smaller one on a larger one gives an uneven border. In `mt`, 6.2 over 7.4 leaves 0.6 free at the
 * ends of the arms but only about 0.2 along their sides.
 */
const smallCross = (colour: string, x: number, y: number, size: number) =>
  rect(colour, x - size / 6, y - size / 2, size / 3, size) +
  rect(colour, x - size / 2, y - size / 6, size, size / 3);

/**
 * Shares in rows and columns are relative, not units: 8, 9 and 8 in `ad` divide 47 into 15.04,
 * 16.92 and 15.04. Some shapes come about by covering, so their colours belong together. The
 * crescent of `tr` is a white disc under a red one; the red reaches 18.9 + 6 = 24.9, past the
 * white at 17 + 7.5 = 24.5, which opens it to the right, and it must have the colour of the
 * ground. In `gr` the corner of 16.67 equals five of the nine bands. Marks may also cross the
 * border, as the first star of `ba` does; the picture's edge cuts them off.
 */
export const europe: Record<string, string> = {
  ad:
    columns(['#10069f', 8], ['#fedd00', 9], ['#d50032', 8]) +
    shield('#c6a46a', 23.5, 14.8, 4.6, { edge: '#8a6a2a' }) +
    rect('#d50032', 20.4, 11, 2.8, 3.4) +
    rect('#fedd00', 24, 11, 2.8, 3.4) +
    rect('#d50032', 24, 15, 2.6, 2.4),
  al: field('#e41e20') + twoHeaded(black, 23.5, 15.4, 10.4),
  at: rows('#ed2939', white, '#ed2939'),
  ba:
    field('#002395') +
    polygon('#fecb00', [12, 0], [38, 0], [38, 30]) +
    stars(white, 2.2, [9, 0.6], [13.4, 5.7], [17.8, 10.8], [22.2, 15.9], [26.6, 21], [31, 26.1]),
  be: columns(black, '#fdda24', '#ef3340'),
  bg: rows(white, '#00966e', '#d62612'),
  by:
    rows(['#cf101a', 2], ['#007d2c', 1]) +
    rect(white, 0, 0, 5.4, high) +
    [3, 9, 15, 21, 27]
      .map(
        y =>
          polygon('#cf101a', [2.7, y - 2.7], [4.8, y], [2.7, y + 2.7], [0.6, y]) + disc(white, 2.7, y, 0.7),
      )
      .join(''),
  ch: field('#da291c') + rect(white, 20.5, 6, 6, 18) + rect(white, 14.5, 12, 18, 6),
  cy:
    field(white) +
    path(
      '#d57800',
      'M14.6 13.4Q18.6 13.4 21.4 11.4Q25.6 11.8 28.4 9.8L33.6 6.6Q31.6 10.6 29.4 12.4Q27.4 16.4 23.4 16.6Q18 18 14.6 13.4Z',
    ) +
    line('#4e5b31', 1.3, 'M23 23Q17.4 23 15 18.6M24 23Q29.6 23 32 18.6'),
  cz: rows(white, '#d7141a') + wedge('#11457e', 23.5),
  de: rows(black, '#dd0000', '#ffce00'),
  dk: nordic('#c8102e', white),
  ee: rows('#0072ce', black, white),
  es:
    rows(['#aa151b', 1], ['#f1bf00', 2], ['#aa151b', 1]) +
    shield('#aa151b', 15.4, 15.6, 3.1, { edge: '#7a0d12' }) +
    rect(white, 15.4, 12.8, 2.2, 2.8) +
    rect('#f1bf00', 13, 15.6, 2.3, 2.3) +
    crown('#aa151b', 15.4, 11, 2.2) +
    rect('#ccc7c0', 10.6, 12.4, 1.2, 6.6) +
    rect('#ccc7c0', 19, 12.4, 1.2, 6.6),
  fi: nordic(white, '#002f6c'),
  fo: nordic(white, '#005eb8', '#ef3340'),
  fr: columns('#002654', white, '#ed2939'),
  ge:
    field(white) +
    cross('#ff0000', 5.2) +
    [
      [10.4, 6.2],
      [36.6, 6.2],
      [10.4, 23.8],
      [36.6, 23.8],
    ]
      .map(([x, y]) => smallCross('#ff0000', x, y, 5.8))
      .join(''),
  gi:
    rows([white, 2], ['#da000c', 1]) +
    path(
      '#da000c',
      'M12 18V8.6H14V7H16V8.6H17.6V7H19.6V11H20.8V4.6H22.4V3.2H24.6V4.6H26.2V11H27.4V7H29.4V8.6H31V7H33V8.6H35V18Z',
    ) +
    rect('#f8d80e', 23, 14.6, 1, 9.6) +
    rect('#f8d80e', 24, 22, 2, 1) +
    path(black, 'M22 18V15.4Q23.5 13.6 25 15.4V18Z') +
    disc('#f8d80e', 23.5, 18.4, 1.2),
  gr:
    rows(...Array.from({ length: 9 }, (_, k) => (k % 2 ? white : '#0d5eaf'))) +
    rect('#0d5eaf', 0, 0, 16.67, 16.67) +
    rect(white, 6.67, 0, 3.33, 16.67) +
    rect(white, 0, 6.67, 16.67, 3.33),
  hr:
    rows('#ff0000', white, '#171796') +
    checks(23.5, 15.4, 2) +
    path('#0093dd', 'M18.5 10.4L19.4 7.2L21.4 8.6L23.5 6.8L25.6 8.6L27.6 7.2L28.5 10.4Z'),
  hu: rows('#ce2939', white, '#477050'),
  ie: columns('#169b62', white, '#ff883e'),
  is: nordic('#02529c', white, '#dc1e35'),
  it: columns('#009246', white, '#ce2b37'),
  li: rows('#002b7f', '#ce1126') + crown('#ffd83d', 11.4, 8.4, 4.6) + smallCross('#ffd83d', 11.4, 3.4, 2.4),
  lt: rows('#fdb913', '#006a44', '#c1272d'),
  lu: rows('#ed2939', white, '#00a1de'),
  lv: rows(['#9e3039', 2], [white, 1], ['#9e3039', 2]),
  mc: rows('#ce1126', white),
  md:
    columns('#0046ae', '#ffd200', '#cc092f') +
    eagle('#9a5b2c', 23.5, 15, 5.2) +
    shield('#cc092f', 23.5, 15.6, 1.9, { edge: '#0046ae' }),
  me:
    field('#d3ae3b') +
    rect('#c40308', 2, 2, 43, 26) +
    twoHeaded('#d3ae3b', 23.5, 15, 9.4) +
    shield('#1d5e91', 23.5, 15.4, 2, { edge: '#d3ae3b' }),
  mk:
    field('#d20000') +
    polygon('#ffe600', [0, 0], [7, 0], [23.5, 15]) +
    polygon('#ffe600', [47, 0], [40, 0], [23.5, 15]) +
    polygon('#ffe600', [0, 30], [7, 30], [23.5, 15]) +
    polygon('#ffe600', [47, 30], [40, 30], [23.5, 15]) +
    polygon('#ffe600', [20.6, 0], [26.4, 0], [23.5, 15]) +
    polygon('#ffe600', [20.6, 30], [26.4, 30], [23.5, 15]) +
    polygon('#ffe600', [0, 12], [0, 18], [23.5, 15]) +
    polygon('#ffe600', [47, 12], [47, 18], [23.5, 15]) +
    disc('#d20000', 23.5, 15, 5.4) +
    disc('#ffe600', 23.5, 15, 4.4),
  mt:
    columns(white, '#cf142b') +
    smallCross('#cf142b', 6.6, 6.2, 7.4) +
    smallCross('#b9bec4', 6.6, 6.2, 6.2) +
    disc('#8d949b', 6.6, 6.2, 1.2),
  nl: rows('#ae1c28', white, '#21468b'),
  no: nordic('#ba0c2f', white, '#00205b'),
  pl: rows(white, '#dc143c'),
  pt:
    columns(['#046a38', 2], ['#da291c', 3]) +
    disc('#ffe900', 18.8, 15, 6.4) +
    bluntLine('#046a38', 0.5, 'M13 13Q18.8 10 24.6 13M13 17Q18.8 20 24.6 17') +
    shield('#da291c', 18.8, 14.8, 4.2, { edge: white }) +
    shield(white, 18.8, 14.8, 2.6) +
    [
      [18.8, 13.2],
      [18.8, 15],
      [18.8, 16.8],
      [17.2, 15],
      [20.4, 15],
    ]
      .map(([x, y]) => rect('#002d73', x - 0.5, y - 0.6, 1, 1.2))
      .join(''),
  ro: columns('#002b7f', '#fcd116', '#ce1126'),
  rs:
    rows('#c6363c', '#0c4076', white) +
    shield('#c6363c', 17, 14.8, 5, { edge: white }) +
    twoHeaded(white, 17, 14.8, 3.8) +
    crown('#edb92e', 17, 7, 3),
  ru: rows(white, '#0039a6', '#d52b1e'),
  se: nordic('#006aa7', '#fecc02'),
  si:
    rows(white, '#005da4', '#ed1c24') +
    shield('#005da4', 12, 10, 4.2, { edge: '#ed1c24' }) +
    path(
      white,
      'M9 12L10.6 9.8L11.2 10.4L12 8.4L12.8 10.4L13.4 9.8L15 12Q13.8 13.8 12 14.4Q10.2 13.8 9 12Z',
    ) +
    stars('#ffdd00', 0.7, [10.7, 7.8], [13.3, 7.8], [12, 6.8]),
  sk:
    rows(white, '#0b4ea2', '#ee1c25') +
    shield('#ee1c25', 15.6, 14.6, 6.6, { edge: white }) +
    bluntLine(white, 1.4, 'M15.6 9.6V18M12.8 14.4H18.4M13.6 11.8H17.6') +
    path(
      '#0b4ea2',
      'M11.4 17.6Q13.4 15.6 15.6 17.2Q17.8 15.6 19.8 17.6Q18.4 20.4 15.6 21.6Q12.8 20.4 11.4 17.6Z',
    ),
  sm:
    rows(white, '#5eb6e4') +
    line('#6a9a3a', 1, 'M23.5 21.6Q17.6 20.4 18.2 13.4M23.5 21.6Q29.4 20.4 28.8 13.4') +
    shield('#5eb6e4', 23.5, 15.4, 3.6, { edge: '#d8ae3c' }) +
    stars(white, 0.9, [21.8, 14], [23.5, 13.4], [25.2, 14]) +
    path('#4a8a3a', 'M20.8 17L22 15.2L23.5 16.6L25 15.2L26.2 17Q25 18.8 23.5 19.4Q22 18.8 20.8 17Z') +
    crown('#d8ae3c', 23.5, 9.6, 2.8),
  tr:
    field('#e30a17') +
    disc(white, 17, 15, 7.5) +
    disc('#e30a17', 18.9, 15, 6) +
    star(white, 27, 15, 3.9, { turn: -18 }),
  ua: rows('#0057b7', '#ffd700'),
  xe: field(white) + cross('#ce1124', 6),
  xi:
    field(white) +
    cross('#cc0000', 6) +
    star(white, 23.5, 15.4, 6.6, { points: 6, inner: 0.577 }) +
    path('#cc0000', 'M21.6 18V14.6H22.2V12.2H23V11.6H23.9V12.2H24.7V14.2L25.8 13.8L25.2 16.8V18Z') +
    crown('#f0b400', 23.5, 7.4, 2.5),
  xk:
    field('#244aa5') +
    path(
      '#d0a650',
      'M23 9.6L26 12.2L29.6 15L27.8 18.4L25.4 18.2L24.4 21.8L21.4 22.6L20 19.6L17.4 17.6L19.4 14.6L21.4 13Z',
    ) +
    stars(white, 1.5, [13.6, 8.2], [17.4, 6], [21.4, 4.9], [25.6, 4.9], [29.6, 6], [33.4, 8.2]),
  xs: field('#005eb8') + saltire(white, 5.4),
  xw:
    rows(white, '#00ab39') +
    path(
      '#d30731',
      'M11 10.6L15.4 8.8L17.6 6.4L19 8.6L18 11.4L21.4 13L20.6 8.4L27.6 4.4L26.8 7.4L30.8 6.4L29 9.8L31.6 10.2L29.6 13.2Q34 13.8 35.4 11.6Q36.4 9 34 7.2L38.4 5.8L38 10Q38.6 14.4 34 16.4L35.6 20.2L38 22.2H33L31.6 18.6L26.6 18.4L27.2 22.2L29 24H23.8L23 19.6L18.4 18.8L15.4 21L17 23.6L12.4 23.8L13 20L16 16.6L15 15.4L10 17.4L11.4 14.8L15.6 12.2Z',
    ) +
    disc(white, 16.6, 9.6, 0.5),
};
