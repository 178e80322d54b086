/*
 * Draws Asian flags as fragments of SVG text, one for each country code, in the coordinates of the
 * 47 × 30 field from shapes.ts. A drawing is a chain of strings joined with +, and the order of
 * the chain is the order of painting: the ground comes first and later marks cover what lies
 * beneath. Local helpers draw a sign around its own origin and let placed move it, or work
 * straight in field units. The strings are made once, when the module loads; flags.art.ts then
 * spreads the map into its own, looks drawings up by code and turns them into pixels.
 */
import { bluntLine, disc, line, path, placed, polygon, rect, ring, star } from '../../tools/pen/marks.ts';
import { crescent, rays } from '../../tools/pen/signs.ts';
import { columns, field, high, rows, stars, wedge, wide, wreath } from './shapes.ts';

/**
 * Shared by the helpers and the map below, so a change here reaches every drawing that names them.
 * The black is a very dark grey, not #000. The files for Europe and Oceania hold their own copies
 * of both values, and shapes.ts writes its white out by hand, so a new shade has to be set there
 * as well.
 */
const [white, black] = ['#fff', '#111'];

/** Writing that runs along a line, as the eye sees it from afar. */
const script = (colour: string, x: number, y: number, size: number) =>
  placed(
    { x, y, scale: size },
    line(
      colour,
      1.1,
      'M-9 2.4Q-8 -.6 -6.6 2Q-5.6 3 -5 1V-3M-3.4 -3.4V2.4Q-1 3.4 -.6 .4Q.4 -1.4 1.2 .6Q1.4 2.6 3 2.2V-3.4M5 -3V2.2Q6.6 3 7 .4Q8.4 -1.2 9 1.6M-8 -2.4H-6.4M.2 -3.2H1.8M6.6 -2.6H8.2',
    ),
  );

/** The pole side in white, with teeth. */
const teeth = (ground: string, count: number, depth: number, width: number) =>
  field(ground) +
  polygon(
    white,
    [0, 0],
    ...Array.from({ length: count * 2 + 1 }, (_, k): [number, number] => [
      k % 2 ? width + depth : width,
      (k * high) / (count * 2),
    ]),
    [0, high],
  );

/**
 * The outline is drawn around its own origin, 18 wide and from 5.4 above to 4.4 below it, and no
 * scale is passed, so these are field units. The one call puts it at 23.5, 15.4: it then reaches
 * from 14.5 to 32.5 across and from 10 to 19.8 down. The middle band there has two of four shares,
 * from 7.5 to 22.5, so the white shape stays within it. The dark lines must follow the white path,
 * or it would cover them.
 */
const temple = (x: number, y: number) =>
  placed(
    { x, y },
    path(
      white,
      'M-9 4.4H9V2.8H7.6V-.6L6.4 -3L5.2 -.6V1.6H2.2V-1.6L0 -5.4L-2.2 -1.6V1.6H-5.2V-.6L-6.4 -3L-7.6 -.6V2.8H-9Z',
    ) + bluntLine('#1a1a3a', 0.4, 'M-7.6 3H7.6M-2.2 1.6V3M2.2 1.6V3M-5.2 1.6V3M5.2 1.6V3M0 -1V3'),
  );

/**
 * Stacks three bars, numbered 0 to 2 from the top as they lie before the turn; `broken` names
 * those split into halves. An empty list leaves all three whole, and neither order nor repeats in
 * it matter. The four calls under `kr` work in pairs: signs in opposite corners share a turn,
 * mirror each other through the centre (10 + 37 = 47, 6.6 + 23.4 = 30) and break just the bars
 * that the other keeps whole, as [0, 2] against [1]. Inside the callback, `line` is a bar's number
 * and hides the imported pen function of that name.
 */
const trigram = (x: number, y: number, turn: number, broken: number[]) =>
  placed(
    { x, y, turn },
    [0, 1, 2]
      .map(line => {
        // Upper edge of the bar: -2.3, -0.6 and 1.1 for bars 0, 1 and 2. At a height of 1.1 the
        // first ends at -1.2, which leaves 0.6 free before the next. The halves of a broken bar
        // run from -3 to -0.3 and from 0.3 to 3, so the split is 0.6 wide too and the outer width
        // stays 6. Whoever changes the step, the height or the split should change them together
        // to keep these gaps equal.
        const top = (line - 1) * 1.7 - 0.6;
        return broken.includes(line)
          ? rect(black, -3, top, 2.7, 1.1) + rect(black, 0.3, top, 2.7, 1.1)
          : rect(black, -3, top, 6, 1.1);
      })
      .join(''),
  );

/**
 * A column of six diamonds, each 5 high, so that 6 × 5 fills the height of 30; these numbers are
 * fixed and do not follow `high`. `x` is the middle of the column and `width` only half its
 * breadth: with 3.4 and 1.7 the first diamond has its corners at 3.4, 0, at 5.1, 2.5, at 3.4, 5
 * and at 1.7, 2.5. Neighbours meet at a single point.
 */
const ornament = (colour: string, x: number, width: number) =>
  Array.from({ length: 6 }, (_, k) =>
    polygon(colour, [x, k * 5], [x + width, k * 5 + 2.5], [x, k * 5 + 5], [x - width, k * 5 + 2.5]),
  ).join('');

/**
 * The keys must match the codes in COUNTRY_CODES, since a code without a drawing stops the build
 * of the sheet with an error. Some entries lean on details elsewhere. `ir` puts its dashes in by
 * replacing the text `<path` in what bluntLine returns; if that markup began otherwise, the lines
 * would silently become solid. `my` ends its corner at 30 × 8 / 14, about 17.14, exactly where the
 * eighth of fourteen bands ends. `bh` asks teeth for 5 points: the edge steps down by 3 and swings
 * between 12.6 and 17.6, with tips at 3, 9, 15, 21 and 27.
 */
export const asia: Record<string, string> = {
  ae: rows('#00732f', white, black) + rect('#ff0000', 0, 0, 11.8, high),
  af:
    columns(black, '#d32011', '#007a36') +
    wreath(white, 23.5, 15, 5, { width: 1 }) +
    path(white, 'M20.8 17.6V14.4Q23.5 10.4 26.2 14.4V17.6Z') +
    rect('#d32011', 22.8, 15.2, 1.4, 2.4),
  am: rows('#d90012', '#0033a0', '#f2a800'),
  az:
    rows('#00b5e2', '#ef3340', '#509e2f') +
    crescent(white, 22, 15, 4.2, { hole: 0.82, shift: 0.24 }) +
    star(white, 26.4, 15, 2.5, { points: 8, inner: 0.6 }),
  bd: field('#006a4e') + disc('#f42a41', 21.2, 15, 9.2),
  bh: teeth('#ce1126', 5, 5, 12.6),
  bn:
    field('#f7e017') +
    polygon(white, [0, 0], [47, 18], [47, 30], [0, 12]) +
    polygon(black, [0, 5.6], [47, 24], [47, 30], [44, 30], [0, 12]) +
    crescent('#cf1126', 23.5, 16, 6, { turn: -90, hole: 0.86, shift: 0.26 }) +
    rect('#cf1126', 22.9, 7.4, 1.2, 12) +
    path('#cf1126', 'M18.6 9.6Q23.5 6 28.4 9.6L27.2 11.4Q23.5 9 19.8 11.4Z'),
  bt:
    field('#ff4e12') +
    polygon('#ffd520', [0, 0], [47, 0], [0, 30]) +
    line(
      white,
      3,
      'M9 24Q9.6 18.6 15 19.4Q20 20 20.6 15.4Q21.4 11 26.6 12.2Q31.6 13.4 32.4 9.2Q33 6.4 37 6.6',
    ) +
    line(
      white,
      1.1,
      'M14 19L13 15.6M19.8 17L23.4 20.4M26 12L24.8 8.4M31.6 11.4L35 14.4M37 6.6L40.6 4.4M37 6.6L40.8 8',
    ),
  cn:
    field('#ee1c25') +
    star('#ffff00', 7.8, 7.6, 4.9) +
    [
      [15.6, 3, 23],
      [18.8, 6.2, 46],
      [18.8, 10.8, 0],
      [15.6, 14, 20],
    ]
      .map(([x, y, turn]) => star('#ffff00', x, y, 1.75, { turn }))
      .join(''),
  hk:
    field('#de2910') +
    [0, 72, 144, 216, 288]
      .map(turn =>
        placed(
          { x: 23.5, y: 15, turn },
          path(white, 'M0 -.6Q-4.4 -3.4 -2.4 -7.4Q-.4 -10 2.6 -8.6Q1 -7.2 1.8 -5Q2.2 -2.2 0 -.6Z') +
            star('#de2910', -0.5, -5.6, 0.9),
        ),
      )
      .join(''),
  id: rows('#e70011', white),
  il:
    field(white) +
    rect('#0038b8', 0, 3.2, wide, 4.6) +
    rect('#0038b8', 0, 22.2, wide, 4.6) +
    `<path fill="none" stroke="#0038b8" stroke-width="1.2" d="M23.5 10.2L27.7 17.4H19.3ZM23.5 19.8L19.3 12.6H27.7Z"/>`,
  in:
    rows('#ff9933', white, '#138808') +
    ring('#000080', 23.5, 15, 3.9, { width: 0.9 }) +
    rays('#000080', 23.5, 15, { from: 0, to: 3.6, count: 16, width: 0.35 }) +
    disc('#000080', 23.5, 15, 0.9),
  iq: rows('#ce1126', white, black) + script('#007a3d', 23.5, 15, 0.86),
  ir:
    rows('#239f40', white, '#da0000') +
    bluntLine(white, 0.9, 'M0 9.7H47M0 20.3H47').replace('<path', '<path stroke-dasharray="1.4 .7"') +
    line('#da0000', 1.3, 'M21.6 12Q19.4 15 22.4 18.2M25.4 12Q27.6 15 24.6 18.2') +
    rect('#da0000', 22.9, 11.4, 1.2, 7.2),
  jo:
    rows(black, white, '#007a3d') +
    wedge('#ce1126', 23.5) +
    star(white, 7.8, 15, 2.8, { points: 7, inner: 0.5 }),
  jp: field(white) + disc('#bc002d', 23.5, 15, 9),
  kg:
    field('#e8112d') +
    rays('#ffef00', 23.5, 15, { from: 5.4, to: 9, count: 32, width: 0.8 }) +
    disc('#ffef00', 23.5, 15, 6) +
    ring('#e8112d', 23.5, 15, 4, { width: 0.8 }) +
    bluntLine(
      '#e8112d',
      0.7,
      'M20 13.2Q23.5 15.6 27 13.2M20 16.8Q23.5 14.4 27 16.8M22 11.6Q24 15 22 18.4M25 11.6Q23 15 25 18.4',
    ),
  kh: rows(['#032ea1', 1], ['#e00025', 2], ['#032ea1', 1]) + temple(23.5, 15.4),
  kp:
    rows(['#024fa2', 6], [white, 1], ['#ed1c27', 16], [white, 1], ['#024fa2', 6]) +
    disc(white, 16.4, 15, 6.2) +
    star('#ed1c27', 16.4, 15.3, 5.9),
  kr:
    field(white) +
    placed(
      { x: 23.5, y: 15, turn: 33 },
      path('#cd2e3a', 'M-7.4 0A7.4 7.4 0 0 1 7.4 0A3.7 3.7 0 0 1 0 0A3.7 3.7 0 0 0 -7.4 0Z') +
        path('#0047a0', 'M7.4 0A7.4 7.4 0 0 1 -7.4 0A3.7 3.7 0 0 1 0 0A3.7 3.7 0 0 0 7.4 0Z'),
    ) +
    trigram(10, 6.6, -56, []) +
    trigram(37, 23.4, -56, [0, 1, 2]) +
    trigram(37, 6.6, 56, [0, 2]) +
    trigram(10, 23.4, 56, [1]),
  kw: rows('#007a3d', white, '#ce1126') + polygon(black, [0, 0], [11.8, 10], [11.8, 20], [0, 30]),
  kz:
    field('#00afca') +
    ornament('#fec50c', 3.4, 1.7) +
    rays('#fec50c', 25.5, 12.6, { from: 5.2, to: 7.8, count: 24 }) +
    disc('#fec50c', 25.5, 12.6, 4.6) +
    path('#fec50c', 'M15 16.6Q20 23.4 25.5 20.6Q31 23.4 36 16.6Q35 24.4 25.5 24.6Q16 24.4 15 16.6Z'),
  la: rows(['#ce1126', 1], ['#002868', 2], ['#ce1126', 1]) + disc(white, 23.5, 15, 6),
  lb:
    rows(['#ed1c24', 1], [white, 2], ['#ed1c24', 1]) +
    path('#00a651', 'M23.5 7.8L27 11H25.6L30 14.2H27.8L32 17.8H25V22H22V17.8H15L19.2 14.2H17L21.4 11H20Z'),
  lk:
    field('#ffbe29') +
    rect('#00534e', 1.6, 2, 5.6, 26) +
    rect('#eb7400', 7.2, 2, 5.6, 26) +
    rect('#8d153a', 14.6, 2, 30.8, 26) +
    path(
      '#ffbe29',
      'M21 22L22.6 16.4Q21 13.6 23 11Q26.4 8.4 28 12.4Q33.6 11.4 36.2 14.4Q39 11 36.8 8.4L38.6 7.6Q41.6 12 37.8 16L38.6 22H35.8L34.8 17.8H28.4L27.6 22H25L25.4 17.6L23.4 22Z',
    ) +
    bluntLine('#ffbe29', 1, 'M20 7.4V18.4') +
    stars('#ffbe29', 1.5, [17, 4.6], [43, 4.6], [17, 25.4], [43, 25.4]),
  mm: rows('#fecb00', '#34b233', '#ea2839') + star(white, 23.5, 16, 10.4),
  mn:
    columns('#c4272f', '#015197', '#c4272f') +
    rect('#f9cf02', 4.2, 13.4, 1.7, 11.6) +
    rect('#f9cf02', 9.8, 13.4, 1.7, 11.6) +
    disc('#f9cf02', 7.85, 18, 1.9) +
    path('#f9cf02', 'M6.4 14.6H9.3L7.85 13ZM6.4 22.4H9.3V24H6.4Z') +
    crescent('#f9cf02', 7.85, 10, 2.5, { turn: -90, hole: 0.9, shift: 0.4 }) +
    disc('#f9cf02', 7.85, 8.6, 1.4) +
    path('#f9cf02', 'M7.85 4L9 7H6.7Z'),
  mo:
    field('#00785e') +
    path(
      white,
      'M23.5 9.4Q26.8 13 25.4 17.6H21.6Q20.2 13 23.5 9.4ZM18.4 12Q21.4 14 21 17.6H18.6Q15.6 16 18.4 12ZM28.6 12Q25.6 14 26 17.6H28.4Q31.4 16 28.6 12Z',
    ) +
    bluntLine(white, 1, 'M15 19.2H32M16.6 21.4H30.4M19 23.6H28') +
    star('#fbd20e', 23.5, 6, 2.2) +
    stars('#fbd20e', 1.3, [18.4, 6.9], [28.6, 6.9], [14.8, 9.6], [32.2, 9.6]),
  mv:
    field('#d21034') +
    rect('#007e3a', 9, 7.4, 29, 15.2) +
    crescent(white, 22.6, 15, 5, { hole: 0.92, shift: 0.34 }),
  my:
    rows(...Array.from({ length: 14 }, (_, k) => (k % 2 ? white : '#cc0001'))) +
    rect('#010066', 0, 0, 23.5, high * (8 / 14)) +
    crescent('#ffcc00', 9, 8.6, 6.2, { hole: 0.86, shift: 0.24 }) +
    star('#ffcc00', 14, 8.6, 4.6, { points: 14, inner: 0.55 }),
  np:
    field('#e9eef7') +
    `<path fill="#dc143c" stroke="#003893" stroke-width="1.5" stroke-linejoin="round" d="M13 1.6L33.4 14H22L33.4 27.8H13Z"/>` +
    crescent(white, 18.4, 9, 3, { turn: -90, hole: 0.94, shift: 0.44 }) +
    disc(white, 18.4, 9, 1.5) +
    star(white, 18.6, 21.2, 3.7, { points: 12, inner: 0.6 }),
  om:
    rows(white, '#db161b', '#008000') +
    rect('#db161b', 0, 0, 12.6, high) +
    line(white, 1, 'M3.6 3L9 8.4M9 3L3.6 8.4') +
    rect(white, 5.6, 3.4, 1.4, 5.8),
  ph:
    rows('#0038a8', '#ce1126') +
    wedge(white, 24) +
    rays('#fcd116', 8.4, 15, { from: 2.6, to: 5.6, count: 8, width: 1.2 }) +
    disc('#fcd116', 8.4, 15, 2.9) +
    stars('#fcd116', 1.5, [2.2, 4.6], [2.2, 25.4], [20, 15]),
  pk:
    field('#01411c') +
    rect(white, 0, 0, 11.75, high) +
    crescent(white, 28.4, 15.6, 8, { turn: -40, hole: 0.9, shift: 0.26 }) +
    star(white, 33, 10.6, 3, { turn: 20 }),
  ps: rows(black, white, '#009736') + wedge('#ee2a35', 16),
  qa: teeth('#8a1538', 9, 4.6, 13),
  sa:
    field('#006c35') +
    script(white, 23.5, 11.4, 1.24) +
    line(white, 1.3, 'M13 21.4H33.6') +
    line(white, 1.1, 'M30.6 19.6V23.2'),
  sg:
    rows('#ef3340', white) +
    crescent(white, 8.6, 7.6, 5.4, { hole: 0.92, shift: 0.34 }) +
    stars(white, 1.35, [13.4, 3.6], [10.4, 6], [16.4, 6], [11.5, 9.8], [15.3, 9.8]),
  sy: rows('#007a3d', white, black) + stars('#ce1126', 3, [12.6, 15.2], [23.5, 15.2], [34.4, 15.2]),
  th: rows(['#a51931', 1], ['#f4f5f8', 1], ['#241d4f', 2], ['#f4f5f8', 1], ['#a51931', 1]),
  tj:
    rows(['#cc0000', 2], [white, 3], ['#006600', 2]) +
    path('#f8c300', 'M19.6 18.6L18.8 14.4L21.4 16L23.5 12.8L25.6 16L28.2 14.4L27.4 18.6Z') +
    stars('#f8c300', 1, [18, 12.2], [20.6, 10.8], [23.5, 10.2], [26.4, 10.8], [29, 12.2]),
  tl:
    field('#dc241f') + wedge('#ffc726', 23.5) + wedge(black, 15.6) + star(white, 5.6, 15, 4.2, { turn: -30 }),
  tm:
    field('#00843d') +
    rect('#d22630', 6, 0, 8, high) +
    [3.6, 9.3, 15, 20.7, 26.4]
      .map(y => disc(white, 10, y, 2.2) + disc('#00843d', 10, y, 1.5) + disc('#ffc72c', 10, y, 0.8))
      .join('') +
    crescent(white, 22, 7.4, 4.4, { hole: 0.9, shift: 0.26 }) +
    stars(white, 1.1, [24.4, 4.4], [27, 4], [24.8, 7.4], [27.6, 7], [26.2, 10]),
  tw:
    field('#fe0000') +
    rect('#000095', 0, 0, 23.5, 15) +
    star(white, 11.75, 7.5, 5.7, { points: 12, inner: 0.56 }) +
    disc('#000095', 11.75, 7.5, 3.3) +
    disc(white, 11.75, 7.5, 2.8),
  uz:
    rows(['#0099b5', 20], ['#ce1126', 1], [white, 19], ['#ce1126', 1], ['#1eb53a', 20]) +
    crescent(white, 7, 4.8, 3.5, { hole: 0.94, shift: 0.3 }) +
    stars(
      white,
      0.85,
      [18, 1.9],
      [20.4, 1.9],
      [22.8, 1.9],
      [15.6, 4.7],
      [18, 4.7],
      [20.4, 4.7],
      [22.8, 4.7],
      [13.2, 7.5],
      [15.6, 7.5],
      [18, 7.5],
      [20.4, 7.5],
      [22.8, 7.5],
    ),
  vn: field('#da251d') + star('#ffff00', 23.5, 15.8, 9),
  ye: rows('#ce1126', white, black),
};
