// The clubs' symbols, each in a field of 32 × 32 round its middle, simple enough to be recognised when they are tiny.
import { disc, line, path, ring, star, twice } from '../tools/pen/marks.ts';

/**
 * The dark colour inside the symbols, for pupils, stripes and the like. It is a separate value
 * from the ink of the shields, so changing one leaves the other as it is.
 */
const ink = '#0b1a3c';

/**
 * Draws one eye and leaves the other to twice, so x is the distance from the middle line and
 * should be positive. The pupil has the same centre and 0.55 of the radius: the usual 1.7 gives
 * about 0.94, and 1.9 gives about 1.05. The pupil follows the white in the string because SVG
 * paints in order; the other way round it would be hidden. For the same reason eyes must come
 * after the face in a symbol.
 */
const eyes = (colour: string, x: number, y: number, size = 1.7) =>
  twice(disc(colour, x, y, size) + disc(ink, x, y, size * 0.55));

/**
 * Every value is a finished string of SVG elements, made once when the module loads, and the parts
 * are joined from back to front. In bad, for example, the ears come first, so the head covers
 * their lower edge, and the eyes come after the dark patches. Parts inside twice are drawn on the
 * right only. Emblem enlarges a symbol by 1.32 and moves it down by 1, so a point at 16 below the
 * middle lands at about 22, still inside the ground that ends at 25.8 there. Keep new drawings
 * near the field, and their keys equal to those of the dresses.
 */
export const symbols: Record<string, string> = {
  amb:
    path('#ff9d12', 'M0 -15Q10 -3 10 5Q10 14 0 14Q-10 14 -10 5Q-10 -3 0 -15Z') +
    path('#ffd05a', 'M-1 -9Q5 -2 5 4Q5 9 0 9.6Q-6 9 -6 4Q-6 -1 -1 -9Z') +
    line('#a34a00', 1.8, 'M0 1V8M-3.6 3.4L0 5M3.6 3.4L0 5M-3 8.6L0 6.6M3 8.6L0 6.6'),
  anc:
    line('#ffffff', 3.6, 'M0 -7V13M-6.5 -4H6.5M-12 3Q-10 12.5 0 13.5Q10 12.5 12 3') +
    twice(path('#ffffff', 'M15 5.5L12.2 -1L8 4Z')) +
    ring('#ffffff', 0, -10.5, 3.2, { width: 3 }),
  arr:
    line('#ffffff', 4, 'M-10 10L7 -7') +
    path('#ffd84a', 'M14 -14L11.5 3L-3 -11.5Z') +
    line('#ffd84a', 3, 'M-14 7.5L-9.5 9.5L-7.5 14M-9.5 3.5L-5.5 5.5L-3.5 9.5'),
  bad:
    twice(disc('#1b2036', 9, -9.5, 4.2) + disc('#ffffff', 9, -9.2, 1.7)) +
    path('#ffffff', 'M0 -13Q11 -12 12 -3Q12 4 5.5 8L0 14.5L-5.5 8Q-12 4 -12 -3Q-11 -12 0 -13Z') +
    twice(path('#1b2036', 'M3.4 -12.5Q9.5 -11 10.5 -4Q10 3 5 7L2.8 8Q4.6 -1 3.4 -12.5Z')) +
    eyes('#ffffff', 5.8, -1.5, 1.9) +
    path('#1b2036', 'M-3.2 8.5H3.2L0 13.5Z'),
  bel:
    disc('#a85a00', 0, 10.6, 3.6) +
    path('#ffc62e', 'M0 -13Q8.5 -12 9 -2Q9.2 4.5 13 8.5H-13Q-9.2 4.5 -9 -2Q-8.5 -12 0 -13Z') +
    path('#ffe88a', 'M-2 -10Q-6 -8 -6 0Q-6 4 -8 6H-4.6Q-3 -2 -2 -10Z') +
    line('#a85a00', 2.2, 'M-12 8.5H12') +
    disc('#ffc62e', 0, -13.4, 2.4),
  bri:
    line('#ffffff', 2.6, 'M-15 2Q-11 1 -8 -9Q0 6 8 -9Q11 1 15 2') +
    line('#ffffff', 1.5, 'M-4.5 -3V3M0 -1V3M4.5 -3V3') +
    twice(path('#ffd84a', 'M6.2 -13H9.8V12H6.2Z')) +
    path('#ffd84a', 'M-16 3H16V6.5H-16Z') +
    line('#8fd8ff', 2, 'M-15 12Q-11.5 9.6 -8 12T-1 12T6 12T13 12'),
  cas:
    path('#ffffff', 'M-12 13V-10H-7.5V-6.5H-3V-10H3V-6.5H7.5V-10H12V13H4.2V5Q0 -.5 -4.2 5V13Z') +
    twice(path('#3f64a8', 'M6 -1H9V4H6Z')) +
    path('#c9dcfb', 'M-12 8H-4.2V13H-12ZM4.2 8H12V13H4.2Z'),
  com:
    path('#8fe6ff', 'M-15 14L-.5 -4L5.5 2Z') +
    path('#ffffff', 'M-9 11.5L1 -3L5 1Z') +
    star('#ffd84a', 5.5, -4.5, 9.6, { inner: 0.45 }),
  cop:
    disc('#ffb070', 6, -6.5, 6.4) +
    path('#c8611f', 'M-16 12Q-9 -8 -2.5 -8Q3 -8 8 3Q12 5 16 12Z') +
    path('#f08a3c', 'M-16 12Q-9 -8 -2.5 -8Q-5 -2 -6 12Z') +
    line('#7a3008', 1.8, 'M2 12L5 6M7.5 12L9.5 8.5'),
  cor:
    line(
      '#ff7d92',
      4,
      'M0 14V-3M0 8Q-9 7 -9 -3M-9 2L-13 -3M0 3Q9 3 9 -7M9 -2L13.5 -6M0 -2Q-4 -6 -3.5 -12M0 -3Q3 -6 2.5 -11',
    ) + line('#ffc2cc', 1.3, 'M-.8 12V0M-9.5 1V-2M8.8 -3V-6'),
  cro:
    path('#ffc62e', 'M-12 9L-14 -7L-6.5 -1L0 -12L6.5 -1L14 -7L12 9Z') +
    path('#a85a00', 'M-12 9H12V13H-12Z') +
    disc('#ffe88a', 0, -12, 2.4) +
    twice(disc('#ffe88a', 14, -7.5, 2)) +
    disc('#e8304f', 0, 4, 2.6) +
    twice(disc('#3fb4ff', 7, 4.6, 1.7)),
  dol:
    path(
      '#ffffff',
      'M-10.5 8Q-12 -8 1 -10.5L4 -15.5L7 -9.5Q12 -7 15.5 -1Q11.5 -.5 9 -1Q4 0 0 2Q-5 4.5 -6.5 8.5L-2.5 14L-9 12.5L-15.5 14.5L-13.5 9.5Z',
    ) +
    path('#9fd4ff', 'M15 -1.2Q11.5 -.5 9 -1Q4 0 0 2Q-5 4.5 -6.5 8.5L-8.6 8Q-7 0 1 -3.2Q8 -5 15 -1.2Z') +
    path('#ffffff', 'M2.5 -1L3.5 7L-2 1.5Z') +
    disc(ink, 7.5, -5.8, 1.4),
  dra:
    path(
      '#ffd84a',
      'M-12 -13Q-3 -14 1.5 -9L6 -14L6.5 -8Q11 -6 14.5 1L9.5 4.5L2.5 3Q2 8 8 13H-10Q-12.5 4 -6 -1L-13 -1L-8 -6L-14 -8Z',
    ) +
    path('#c8102e', 'M3.8 -5L7.6 -3.5L4 -2.2Z') +
    line('#a85a00', 1.5, 'M14 1L7 .5M-7.5 4Q-5 2 -2 4M-8 8.5Q-5 6.5 -1.5 8.5') +
    disc('#a85a00', 11, -1.6, 0.9),
  ech:
    [13.5, 9, 4.5].map(radius => ring('#ffffff', 0, -1, radius, { width: 2.2 })).join('') +
    disc('#ffd84a', 0, -1, 2.2) +
    path('#3fae6a', 'M-17 14V3Q-13 -3 -9.5 -2L0 10L9.5 -2Q13 -3 17 3V14Z') +
    path('#8ff0b0', 'M-17 3Q-13 -3 -9.5 -2L-4.4 4.4Q-11 2 -17 7ZM17 3Q13 -3 9.5 -2L7 1.2Q12 2 17 7Z'),
  fal:
    path(
      '#ffffff',
      'M0 14L-3.5 6Q-15 4 -16 -11Q-9 -5 -4 -4.5Q-4 -12 1.5 -12.5L6 -9.5L3 -8.5Q3.5 -6 4 -4.5Q9 -5 16 -11Q15 4 3.5 6Z',
    ) +
    path('#ffb21f', 'M2 -12.3L7.5 -9.5L2.8 -8.4Z') +
    disc(ink, 0.6, -9.6, 1.1) +
    twice(line('#9fb4d8', 1.5, 'M5.5 -1Q10 -2 13 -5.5M4.5 2.5Q8.5 2 11.5 -.5')),
  fer:
    line('#b6ff8f', 2.2, 'M0 15Q1 0 0 -13') +
    twice(line('#b6ff8f', 3, 'M.5 9Q7 8 10.5 3M.5 4Q7 3 9.5 -2M.5 -1Q5.5 -2 7.5 -6.5M.2 -6Q3.5 -7 5 -10.5')),
  fla:
    path(
      '#ff7a1f',
      'M1 -15Q3 -8 8 -4Q12.5 0 11 7Q9 14.5 0 14.5Q-9.5 14 -11 6Q-11.5 0 -7 -4Q-6.5 0 -4 1Q-4.5 -8 1 -15Z',
    ) + path('#ffd84a', 'M1 -4Q6.5 1.5 6 7Q5 12.5 0 12.5Q-6 12 -6 7Q-6 4 -4 2.5Q-2.5 5 -1 5Q-1.5 0 1 -4Z'),
  fox:
    path('#ff8a2a', 'M-14 -13L-5 -7H5L14 -13Q15 -2 11 3L0 14.5L-11 3Q-15 -2 -14 -13Z') +
    twice(path('#ffffff', 'M12.5 .5Q6 .5 0 14.5L11 3.5Z') + path('#7a2f08', 'M12 -9.5L7.5 -6.5L11.5 -4Z')) +
    eyes('#ffffff', 5.2, -0.8, 1.9) +
    disc('#3a1606', 0, 12, 2.5),
  gal:
    line(
      '#ffffff',
      3.4,
      'M-15 -5H4Q10 -5 10 -9.5Q9.5 -13.5 5.5 -12.5M-12 1H10Q15.5 1.5 15 6Q13.5 10 9.5 8.5',
    ) + line('#8fe6ff', 3.4, 'M-15 7H0Q4.5 7.5 4 11.5Q2 14.5 -1.5 13'),
  gra:
    path('#c3ccdc', 'M-13 9L-9.5 -6L-1 -12L9 -8L13.5 3L9 12H-8Z') +
    path('#eef2fa', 'M-9.5 -6L-1 -12L9 -8L2.5 -2Z') +
    path('#8794ad', 'M2.5 -2L9 -8L13.5 3L9 12L1 12Z') +
    line('#5d6b86', 1.3, 'M2.5 -2L1 12M-9.5 -6L2.5 -2'),
  hor:
    twice(path('#dff4ff', 'M1 -4Q9 -14 15 -9Q16 -2 3 1Z')) +
    path('#ffc62e', 'M0 -9Q6.5 -6 6 2Q5 9.5 0 15.5Q-5 9.5 -6 2Q-6.5 -6 0 -9Z') +
    path(ink, 'M-6 -1.5H6L6 1.8H-6ZM-5.4 5H5.4L3.9 8.4H-3.9Z') +
    disc(ink, 0, -9, 4) +
    line(ink, 1.4, 'M-2 -12L-4.5 -15M2 -12L4.5 -15') +
    twice(disc('#ffffff', 1.7, -9.4, 1)),
  ivy:
    path('#58d66f', 'M0 -14L5 -7L13 -8L10 0L13.5 6L4.5 7L0 14L-4.5 7L-13.5 6L-10 0L-13 -8L-5 -7Z') +
    line('#12703a', 1.7, 'M0 13V-8M0 5L9 4M0 5L-9 4M0 0L8.5 -5M0 0L-8.5 -5'),
  jad:
    path('#2fc88f', 'M-8 -12H8L14 -3L0 14L-14 -3Z') +
    path('#a8ffd9', 'M-8 -12H8L5 -3H-5Z') +
    path('#128a5e', 'M5 -3H14L0 14Z') +
    path('#5be8b4', 'M-14 -3H-5L0 14Z'),
  kin:
    path('#ff8a2a', 'M-4 0Q4 -1 5 5Q4 11 -3 13Q-8 9 -4 0Z') +
    path(
      '#28b8f0',
      'M15.5 -6L5 -4.5Q3 -13 -5 -12.5Q-11 -11 -11 -4Q-11 3 -8 7L-13 14L-5 10.5Q-1 4 -3 0Q0 -2 4 -2Z',
    ) +
    path('#ffd84a', 'M16 -6.5L5.3 -7.5L5 -3.6Z') +
    path('#ffffff', 'M-3.5 -3.5Q0 -3.5 2.5 -5L0 -.8Z') +
    disc(ink, 1, -8, 1.6),
  lan:
    `<path fill="none" stroke="#ffffff" stroke-width="2.2" d="M-4.5 -10Q0 -17 4.5 -10"/>` +
    path('#ffffff', 'M-7 -10H7L9 -6H-9ZM-9 9H9L7 13.5H-7Z') +
    path('#ffd84a', 'M-7.5 -5H7.5V8H-7.5Z') +
    path('#ff8a1f', 'M0 -4Q4 1 3 4.5Q2 7 0 7Q-2 7 -3 4.5Q-4 1 0 -4Z') +
    twice(line('#ffffff', 1.8, 'M7.5 -5V8')),
  lyn:
    twice(path('#e8b26a', 'M3 -8L12.5 -15L12.5 -2Z') + path(ink, 'M10.5 -12.5L13 -16L12.6 -10Z')) +
    path('#f0c07a', 'M0 -9.5Q11.5 -9 12 .5L14.5 7L8.5 8.5L0 14L-8.5 8.5L-14.5 7L-12 .5Q-11.5 -9 0 -9.5Z') +
    path('#ffffff', 'M0 2Q6 4 6.5 9.5L0 14L-6.5 9.5Q-6 4 0 2Z') +
    eyes('#ffe94a', 5.4, 0.2, 2.1) +
    path('#7a3f1a', 'M-2.3 5H2.3L0 8Z') +
    twice(line('#8a5a2a', 1.3, 'M2 -8V-4.5M5.5 -7L5 -4.5')),
  map:
    path(
      '#ff5a3c',
      'M0 -15L3.5 -8.5L8 -10.5L6.8 -2.5L11.5 -6.5L12.6 -3.5L16 -3.8L14 2L8 7.5L9 11L1.2 9.6V15H-1.2V9.6L-9 11L-8 7.5L-14 2L-16 -3.8L-12.6 -3.5L-11.5 -6.5L-6.8 -2.5L-8 -10.5L-3.5 -8.5Z',
    ) + line('#ffb59f', 1.3, 'M0 9V-8M0 6L7 0M0 6L-7 0'),
  mer:
    `<circle r="12.5" fill="#2a8cf0" stroke="#ffffff" stroke-width="2.4"/>` +
    `<ellipse rx="5.5" ry="12.5" fill="none" stroke="#ffffff" stroke-width="1.8"/>` +
    line('#ffffff', 1.8, 'M-12 0H12M-10 -6.5H10M-10 6.5H10') +
    path('#ffd84a', 'M-1.4 -16H1.4V16H-1.4Z'),
  nor:
    line('#5df0b0', 3, 'M-14 9Q-11 -1 -4.5 2.5T4.5 2T14 -1') +
    line('#8fe6ff', 2.6, 'M-12 13.5Q-8 5.5 -2 8T8 7T14 5') +
    star('#ffffff', 1, -6, 9.6, { points: 4, inner: 0.3 }),
  oak:
    path('#d88a3a', 'M-8.5 -1H8.5Q8.5 9 0 15Q-8.5 9 -8.5 -1Z') +
    path('#f0b268', 'M-5 0H-1Q-1 7 -1.5 11Q-5 7 -5 0Z') +
    path('#7a4a1e', 'M-10.5 0Q-11 -9 0 -9.5Q11 -9 10.5 0Z') +
    line(
      '#b57a3c',
      1.2,
      'M-7 -5L-3 -1M-2.5 -8L4 -1.5M3 -8.5L8.5 -3.5M7 -5L3 -1M2.5 -8L-4 -1.5M-3 -8.5L-8.5 -3.5',
    ) +
    line('#7a4a1e', 2.4, 'M0 -9.5Q0 -13 3 -14.5'),
  ori:
    line('#8fb4ff', 1.2, 'M-9 -11.5L-5 1.8L-8 12.5M9 -9.5L5 -1.8L9 11.5') +
    star('#ffffff', -9, -11, 5.2, { points: 4, inner: 0.36 }) +
    star('#ffffff', 9, -9.5, 4.2, { points: 4, inner: 0.36 }) +
    disc('#ffd84a', -5, 1.8, 2.2) +
    disc('#ffd84a', 0, 0, 2.2) +
    disc('#ffd84a', 5, -1.8, 2.2) +
    star('#ffffff', -8, 12, 4.2, { points: 4, inner: 0.36 }) +
    star('#8fe6ff', 9, 11.5, 5.4, { points: 4, inner: 0.36 }),
  pan:
    twice(disc('#1d2238', 8.5, -9, 4.4) + disc('#e86a9a', 8.6, -8.8, 1.9)) +
    path(
      '#1d2238',
      'M0 -11Q12 -10.5 12.5 0Q12 7 7 10.5Q4 13.5 0 13.5Q-4 13.5 -7 10.5Q-12 7 -12.5 0Q-12 -10.5 0 -11Z',
    ) +
    twice(
      path('#7dff6a', 'M2.6 .5Q6 -4.5 9.5 -2.5Q8 2 2.6 .5Z') +
        path('#0a0e1e', 'M5.6 -3L6.8 -3L6.4 .6L5.8 .6Z'),
    ) +
    path('#e86a9a', 'M-2.6 4.5H2.6L0 7.5Z') +
    line('#5a648a', 1.3, 'M0 7.5V9.5M0 9.5Q-3 11 -5 9M0 9.5Q3 11 5 9'),
  qua:
    line('#c98a4a', 3.2, 'M-10.5 13L8 -7M10.5 13L-8 -7') +
    path('#e6edf8', 'M0 -11.5Q8 -14 13.5 -5Q15 -1 14.5 2Q10 -6 3.5 -6.5Z') +
    path('#b4c2da', 'M0 -11.5Q-8 -14 -13.5 -5Q-15 -1 -14.5 2Q-10 -6 -3.5 -6.5Z'),
  rav:
    path(
      '#232a48',
      'M15.5 -5L7 -3.5Q7 3 2 7L4 14H1.5L-1 9Q-6 10.5 -15 14Q-9 6 -7 -2Q-5 -12 2 -12.5Q7 -12.5 8 -8Z',
    ) +
    path('#4a5688', 'M-9 9Q-5 0 2 -3Q2 5 -9 9Z') +
    path('#ffb21f', 'M16 -5.3L7.8 -8.6L6.8 -3.3Z') +
    disc('#ffffff', 3.8, -8, 1.7) +
    disc(ink, 4.1, -8, 0.9),
  sal:
    path('#ffffff', 'M-4.5 -7H4.5L7 12H-7Z') +
    path('#e8304f', 'M-5.1 -2H5.1L5.7 2.5H-5.7ZM-6.2 7H6.2L6.9 12H-6.9Z') +
    path('#ffd84a', 'M-3.5 -12H3.5V-7H-3.5Z') +
    path('#e8304f', 'M-4.5 -12L0 -16L4.5 -12Z') +
    twice(path('#fff3b0', 'M4.5 -10.5L15 -14V-5L4.5 -8.5Z')) +
    line('#8fe6ff', 2, 'M-14 14Q-10.5 11.6 -7 14T0 14T7 14T14 14'),
  sum:
    path('#7f9cd0', 'M-16 12L-5 -5L1 3L6 -2L16 12Z') +
    path('#b9cdf2', 'M-12 12L2 -13L15 12Z') +
    path('#ffffff', 'M2 -13L8 -1.5L4.5 .5L1.5 -2.5L-1.5 1L-4.6 -1Z') +
    path('#ffd84a', 'M2 -13V-17L8 -15Z'),
  tig:
    twice(disc('#ff9d2a', 9.5, -9, 4.2) + disc('#ffffff', 9.5, -8.8, 1.8)) +
    path(
      '#ff9d2a',
      'M0 -11.5Q12.5 -11 13 0Q12.5 8 7 11Q4 14 0 14Q-4 14 -7 11Q-12.5 8 -13 0Q-12.5 -11 0 -11.5Z',
    ) +
    path('#ffffff', 'M0 3Q7 3 7.5 9Q5 14 0 14Q-5 14 -7.5 9Q-7 3 0 3Z') +
    twice(path(ink, 'M13 -2L7.5 0L12.8 2ZM12 4.5L8 5L10.8 7.5ZM4 -11.2L3.6 -5.5L6.5 -10.5Z')) +
    path(ink, 'M-1.3 -11.5H1.3L0 -5Z') +
    eyes('#ffffff', 5, -1.2, 2) +
    path(ink, 'M-2.8 5H2.8L0 8.5Z'),
  vio:
    star('#ffffff', 0, 0.6, 15.5, { inner: 0.45 }) +
    star('#a85cf0', 0, 0.6, 11.4, { inner: 0.45 }) +
    star('#dcb8ff', 0, 0.6, 5, { inner: 0.45 }),
  wil:
    path('#9a6a3c', 'M-2 14Q-1 4 -1.5 -2H1.5Q1 4 2.5 14Z') +
    path(
      '#8fe07a',
      'M0 -13.5Q13 -13 14 -1Q14 6 12.5 10Q10.5 7 10.5 2Q9 9 7.5 11.5Q5.5 6 5.5 0Q3 5 0 5Q-3 5 -5.5 0Q-5.5 6 -7.5 11.5Q-9 9 -10.5 2Q-10.5 7 -12.5 10Q-14 6 -14 -1Q-13 -13 0 -13.5Z',
    ) +
    line('#3f9a4a', 1.3, 'M-8 -5Q-8 0 -7.6 4M8 -5Q8 0 7.6 4M-3 -8Q-3 -4 -2.6 0M3 -8Q3 -4 2.6 0'),
};
