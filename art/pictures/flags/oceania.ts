/*
 * Draws the flags of Oceania as SVG text by country code, for flags.art.ts to turn into pixels.
 * Many rest on ensign, which paints the ground, then the British flag over the upper left 23.5 ×
 * 15, then whatever badge string it is given. Badges use the coordinates of the whole field, not
 * of the fly, so they have to keep clear of that corner by themselves.
 */
import { bluntLine, disc, path, placed, polygon, rect, star } from '../../tools/pen/marks.ts';
import { crescent, rays } from '../../tools/pen/signs.ts';
import {
  eagle,
  ensign,
  field,
  high,
  rows,
  shield,
  slant,
  southernCross,
  stars,
  wedge,
  wide,
} from './shapes.ts';

/**
 * The navy equals the blue inside the British flag in shapes.ts, so on the ensigns that use it the
 * corner flows into the ground without a visible border. Change both together.
 */
const [white, black, navy] = ['#fff', '#111', '#012169'];

/**
 * Each of the seven repeats draws a crest and, through `t`, its mirrored trough, and moves on by
 * 8. The line thus runs from -2 to 54 and both ends fall outside the field. The curve swings 1
 * above and below `y`, with half the stroke of 2 added to that.
 */
const waves = (colour: string, y: number) =>
  bluntLine(colour, 2, `M-2 ${y}${Array.from({ length: 7 }, () => 'q2 -2 4 0t4 0').join('')}`);

/**
 * `pf` needs its nested svg as a window: it shows only the strip from 15.6 to 20.6 of a blue disc
 * whose centre, 17 + 6.5 and 15.6 - 1.4, is that of the yellow disc at 23.5, 14.2. Move one and
 * the other must follow. In `ki` the blue rectangle comes after the sun, to hide its lower part.
 */
export const oceania: Record<string, string> = {
  as:
    field('#000066') +
    polygon('#bd1021', [47, 0], [47, 30], [0, 15]) +
    polygon(white, [47, 2.4], [47, 27.6], [6.6, 15]) +
    eagle('#8a5a2c', 35, 15.2, 5.8),
  au:
    ensign(navy, southernCross(white, 35.4, 14.8, 1.75)) +
    star(white, 11.75, 22.4, 4, { points: 7, inner: 0.45 }) +
    star(white, 39.2, 17.8, 1),
  ck: ensign(
    navy,
    Array.from({ length: 15 }, (_, k) => {
      // Steps of 24 degrees. Sine for x and minus cosine for y start the ring at the top and run
      // clockwise: star 0 stands at 35.2, 6.6 and star 1 at about 38.6, 7.3. As `k` ends at 14, no
      // star falls on the first again.
      const angle = (2 * Math.PI * k) / 15;
      return star(white, 35.2 + Math.sin(angle) * 8.4, 15 - Math.cos(angle) * 8.4, 1.45);
    }).join(''),
  ),
  fj: ensign(
    '#62b5e5',
    shield(white, 35.4, 14.6, 6.6) +
      rect('#d21034', 30.12, 8, 10.56, 3.8) +
      rect('#d21034', 34.7, 11.8, 1.4, 9.6) +
      rect('#d21034', 30.4, 15.4, 10, 1.4) +
      rect('#ffce2e', 33.6, 9, 3.6, 1.6) +
      disc('#3f9a4a', 32.6, 13.6, 1) +
      disc('#e8b83a', 38.2, 13.6, 1) +
      disc('#3f9a4a', 33, 18.4, 1) +
      disc('#8fb8d8', 37.8, 18.4, 1),
  ),
  fm: field('#75b2dd') + stars(white, 3.1, [23.5, 7], [23.5, 23.6], [14, 15.3], [33, 15.3]),
  gu:
    field('#be0027') +
    rect('#003b87', 1.6, 1.6, wide - 3.2, high - 3.2) +
    path('#be0027', 'M23.5 4.4Q31 15 23.5 25.6Q16 15 23.5 4.4Z') +
    path('#8fd0f2', 'M23.5 6.4Q29.2 15 23.5 23.6Q17.8 15 23.5 6.4Z') +
    path('#f4d9a0', 'M20.6 18H26.4Q25.6 21 23.5 23.6Q21.4 21 20.6 18Z') +
    bluntLine('#7a5230', 0.7, 'M23.2 18.6Q24 14 23.4 11.6') +
    path('#2f8a3a', 'M23.4 11.8L20.4 12.8Q21.4 10 23.4 10.4Q25.6 9.8 26.4 12.8Z'),
  ki:
    field('#ce1126') +
    rays('#fcd116', 23.5, 16.4, { from: 6, to: 9.4, count: 20, width: 1.1 }) +
    disc('#fcd116', 23.5, 16.4, 5.8) +
    path(
      '#fcd116',
      'M14.6 4.4Q20 2.4 22.4 4.6L23.5 3.8L24.8 4.6Q27 2.4 32.4 4.4Q27 5 24.4 7.4L23 6.8Q19.6 5 14.6 4.4Z',
    ) +
    rect('#003f87', 0, 17.6, wide, 12.4) +
    waves(white, 19.4) +
    waves(white, 23.4) +
    waves(white, 27.4),
  mh:
    field('#003893') +
    polygon('#dd7500', [0, 30], [47, 2.4], [47, 7]) +
    polygon(white, [0, 30], [47, 7], [47, 12]) +
    star(white, 10.4, 9.4, 6.6, { points: 12, inner: 0.4 }) +
    rays(white, 10.4, 9.4, { from: 3, to: 8, count: 4, width: 0.9 }),
  nc:
    rows('#0035ad', '#e30a17', '#009543') +
    disc(black, 16.6, 15, 8.6) +
    disc('#fae600', 16.6, 15, 7.9) +
    rect(black, 16, 7.6, 1.2, 14.8) +
    path(black, 'M13.6 12.4H19.6L18 14.4H15.2ZM14.2 16.6Q16.6 15.2 19 16.6L17.6 19.4H15.6Z'),
  nr:
    rows(['#002b7f', 12], ['#ffc61e', 1], ['#002b7f', 12]) +
    star(white, 11.6, 22, 4.9, { points: 12, inner: 0.55 }),
  nz: ensign(navy, southernCross('#cc142b', 35.4, 15, 1.62, { edge: white })),
  pf:
    rows(['#ce1126', 1], [white, 2], ['#ce1126', 1]) +
    disc('#f9d33c', 23.5, 14.2, 5.8) +
    `<svg x="17" y="15.6" width="13" height="5">${placed({ x: 6.5, y: -1.4 }, disc('#2f7fd0', 0, 0, 5.8))}</svg>` +
    path('#ce1126', 'M19.4 17.6H27.6L26.6 19.4H20.4ZM22.6 11H24.4V17.6H22.6Z'),
  pg:
    field(black) +
    polygon('#ce1126', [0, 0], [47, 0], [47, 30]) +
    southernCross(white, 12, 20.6, 1.25) +
    path(
      '#fcd116',
      'M25.4 12.8Q28.6 12.4 30 9Q31.6 6 36 5.4L34.6 7.6Q38.6 8 40.4 11.4Q36.6 10.4 34.4 11.8Q32 14.8 28.4 14Z',
    ),
  pw: field('#4aadd6') + disc('#ffde00', 20.6, 15, 8.6),
  sb:
    field('#215b33') +
    polygon('#0051ba', [0, 0], [47, 0], [0, 30]) +
    slant('#fcd116', 2.6) +
    stars(white, 2, [4.4, 4], [13.6, 4], [9, 7.8], [4.4, 11.6], [13.6, 11.6]),
  to:
    field('#c10000') +
    rect(white, 0, 0, 19.6, 15) +
    rect('#c10000', 8, 2.4, 3.6, 10.2) +
    rect('#c10000', 4.7, 5.7, 10.2, 3.6),
  tv: ensign(
    '#5b97b1',
    stars(
      '#fff200',
      1.9,
      [28, 24.4],
      [32, 20],
      [36, 22.6],
      [33.4, 13.4],
      [38, 15.6],
      [42.4, 18.6],
      [37.4, 8.6],
      [42, 10.6],
      [43.2, 4.8],
    ),
  ),
  vu:
    rows('#d21034', '#009543') +
    bluntLine(black, 9, 'M0 0L19 15H47M0 30L19 15') +
    bluntLine('#fdce12', 3, 'M-1 -1L19.6 15H47M-1 31L19.6 15') +
    wedge(black, 15.4) +
    crescent('#fdce12', 6, 15, 3.8, { turn: -60, hole: 0.78, shift: 0.3 }),
  ws:
    field('#ce1126') +
    rect('#002b7f', 0, 0, 23.5, 15) +
    southernCross(white, 11.75, 7.4, 1.05) +
    star(white, 13.8, 9.6, 0.9),
};
