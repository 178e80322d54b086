// Drawings that turn plain eyes into special ones. Each is drawn round the middle of one eye, with x away from the
// nose.
import { ink } from '../../figure/picture/eyes.ts';
import { downwards } from '../../tools/pen/blends.ts';
import {
  disc,
  faint,
  line,
  outlined,
  oval,
  path,
  placed,
  polygon,
  rect,
  ring,
  star,
  times,
} from '../../tools/pen/marks.ts';
import { drop, flame, heart, sparkle, spiral } from '../../tools/pen/signs.ts';
import { blurred } from '../../tools/pen/soft.ts';
import { black, pixelArt, white } from '../face/brushes.ts';

/**
 * Coordinates are those of the eye on the right of the picture. eyesItem mirrors under, over and
 * instead for the left one, so a sparkle at x = 44 lands on the outer side of both eyes. A look
 * with an iris gets ordinary eyes and passes instead by, while under and over are drawn in either
 * case.
 */
export type Motif = {
  /**
   * Goes to both eyes and replaces a pupil set in the look itself, even when it is undefined.
   * After that, other can still change it for the right eye.
   */
  pupil?: string;
  /**
   * Written into the picture before the eyes, and SVG paints in order, so the eyes cover it.
   */
  under?: string;
  /**
   * Written last, so it lies on top of the eyes.
   */
  over?: string;
  /** takes the place of eye and brow; `side` is -1 on the left of the picture */
  instead?: (side: number) => string;
};

/**
 * Centred 10 above the middle of the eye, so it reaches further over the lid than below.
 */
const shadow = (colour: string) => blurred(3, oval(colour, 5, -10, 41, 33, { turn: -10 }));
/**
 * A motif with instead loses the usual brow along with the eye, so it has to add its own. Another
 * d reshapes it, as in spirals, where it falls from -60 by the nose to -44 outside.
 */
const brow = (colour: string, d = 'M-24 -50Q2 -64 28 -48') => line(colour, 8, d);
/**
 * Each stroke runs through the middle from -19 to 19, so three of them at 0, 60 and 120 degrees
 * make all six arms.
 */
const snowflake = times(3, k =>
  placed({ turn: k * 60 }, line(white, 3.5, 'M0 -19V19M-5 -16L0 -10L5 -16M-5 16L0 10L5 16')),
);

// biome-ignore format: a table
export const motifs = {
  dots: { instead: () => oval(ink, -4, 2, 12, 17) + disc(white, -7, -5, 4) + line('#34180c', 6, 'M-16 -36Q-3 -44 11 -37') },
  bushy: {
    over:
      path('#d8d4d0', 'M-36 -32L-40 -52L-29 -49L-27 -66L-14 -57L-4 -69L5 -59L20 -68L23 -56L41 -58L36 -47L49 -38L32 -35L36 -25Q0 -42 -36 -32z') +
      line('#8f8a88', 2, 'M-24 -40l6 -12M-4 -42l8 -13M16 -40l12 -10')
  },
  bags: {
    under: blurred(2, oval('#6a4a86', 1, 18, 35, 21)) + line('#45285a', 2.5, 'M-20 33Q2 42 26 30'),
    over: line('#e0333a', 1.5, 'M31 8l-8 2l-3 -3M29 17l-8 -1'),
  },
  dollLashes: {
    over:
      line(ink, 4, 'M-14 -31l-4 -11M0 -34v-12M14 -32l5 -11M26 -24l10 -9M22 26l6 8M8 32l2 7M-8 32l-2 7') +
      disc(white, 9, -10, 5)
  },
  wing: { over: path(ink, 'M2 -22Q28 -24 58 -36Q46 -8 32 8Q26 -14 2 -22z') },
  dreams: { under: shadow('#f58fd0'), over: sparkle(white, 44, -22, 11) + sparkle('#ffe9a0', 47, 20, 7) },
  shine: {
    pupil:
      disc('#140a0c', 0, 0, 24) +
      disc(white, 12, -8, 6) +
      disc(white, -12, 14, 5) +
      line('#ffd9a8', 4, 'M-8 27Q8 30 20 19')
  },
  gem: {
    pupil:
      polygon('#b8ffd8', [0, -25], [17, -12], [17, 13], [0, 26], [-17, 13], [-17, -12]) +
      polygon('#12a866', [0, -15], [10, -7], [10, 8], [0, 16], [-10, 8], [-10, -7]) +
      polygon('#003a20', [0, -9], [6, -3], [6, 5], [0, 10], [-6, 5], [-6, -3]) +
      line('#eafff4', 1.6, 'M0 -25V-15M17 -12L10 -7M17 13L10 8M0 26V16M-17 13L-10 8M-17 -12L-10 -7'),
    over: sparkle(white, 42, -24, 11),
  },
  smoke: { under: shadow('#201a2c') + blurred(2, oval('#201a2c', 3, 8, 38, 28)) },
  stars: {
    pupil: star('#ffe14a', 0, 2, 27, { inner: 0.48 }) + star('#fffbe0', 0, 2, 12, { inner: 0.48 }),
    over: sparkle('#fff2a0', 42, -26, 10),
  },
  hearts: {
    // The lighter heart is smaller and sits 1 higher, which leaves the dark one showing as a rim.
    instead: () =>
      heart('#8f0f2e', 0, 0, 41) +
      heart('#ff2d62', 0, -1, 36) +
      oval(white, -17, -13, 7, 4.5, { turn: -40 }) +
      brow('#5a2410')
  },
  spirals: {
    // The spiral's 32 keeps it inside the disc and outline of 35.
    instead: () =>
      disc(white, 0, 0, 35) +
      ring(ink, 0, 0, 35, { width: 3 }) +
      spiral('#5a2fb8', 0, 0, 32, { width: 5.5 }) +
      brow('#34180c', 'M-24 -60Q0 -52 28 -44')
  },
  slit: { pupil: path('#0c140a', 'M0 -29Q13 0 0 29Q-13 0 0 -29z'), over: path(ink, 'M24 -18L50 -30L34 4zM-30 2L-42 22L-26 14z') },
  lamps: {
    // The housing starts at x = -55 and the eye's middle is 55 from the nose, so the two mirrored
    // housings meet on the nose. Order matters: the glow, bright bar and thin lines lie on the
    // dark screen.
    instead: () => `${rect('#8e9cb0', -55, -33, 100, 62, { round: 14 })}${rect('#0d1526', -38, -26, 76, 48, { round: 11 })}${blurred(3, rect('#22e6ff', -27, -14, 54, 24))}${rect('#d8fdff', -22, -9, 44, 14)}${faint(0.5, line('#0d1526', 1.5, 'M-30 -6h60M-30 1h60'))}${rect('#3a4656', -28, -54, 58, 10)}`
  },
  fire: {
    pupil: flame('#ff3d12', 0, 4, 21) + flame('#fff2a0', 0, 10, 11),
    under: flame('#e8260f', 14, -22, 32, { turn: 38 }) + flame('#ffb81f', 12, -16, 25, { turn: 38 }),
  },
  tears: {
    over:
      path('#7fd6ff', 'M-30 16Q-15 10 0 17T32 14Q34 36 0 36Q-32 36 -30 16z') +
      line(white, 3, 'M-18 22q8 -3 14 1') +
      drop('#4fbcff', 38, 27, 13, { turn: -20 }) +
      disc(white, 37, 29, 3)
  },
  googly: {
    // Here side makes the eyes unequal: the radius is 45 on the right and 39 on the left, with the
    // pupil high on the right and low on the left. The drawing is mirrored afterwards, so a
    // positive x is outwards on both.
    instead:
      side => disc(white, 0, -8, 42 + side * 3) +
      ring('#6a6f80', 0, -8, 42 + side * 3, { width: 3 }) +
      disc(black, side > 0 ? 15 : 12, side > 0 ? -25 : 9, 19) +
      line(white, 3, 'M-28 -22Q-22 -36 -8 -40')
  },
  alien: {
    // The id deep ties the fill to the gradient written just before it, so both names have to
    // change together.
    instead: () => `${downwards('deep', '#07060f', '#0d3a2a')}${outlined('url(#deep)', '#6af23d', 4, 'M-38 30C-42 -18 6 -50 50 -44C54 4 14 38 -38 30z')}${oval(white, 18, -22, 13, 6, { turn: -30 })}${disc('#9dff7a', -14, 14, 4)}`
  },
  pixels: {
    // Eight rows of 11 fill y = -44 to 44, and the eye itself is the last six, with its middle at
    // 11. Moving the paths up by 13 brings that to -2. A full stop has no ink and leaves a gap.
    // The move is a text replacement, so it depends on the squares being path tags.
    instead: () => pixelArt(
      11, { k: black, w: white, b: '#2f7df2', h: '#4a220c' }, '.hhhhh.', '.......', '.kkkkk.', 'kwbbwwk', 'kbwkbwk',
      'kbkkbwk', 'kwbbwwk', '.kkkkk.',
    ).replaceAll('<path', '<path transform="translate(0 -13)"')
  },
  frost: {
    pupil: snowflake, under: shadow('#bfeeff'),
    over: path('#f2fcff', 'M-18 -50l4 15l5 -17zM0 -54l5 19l5 -18zM17 -50l4 13l4 -11z') + sparkle(white, 42, 20, 10),
  },
  gold: {
    pupil: ring('#fff6c8', 0, 0, 17, { width: 2.5 }) + star('#5a2e00', 0, 0, 15, { points: 8, inner: 0.6 }),
    under: `${downwards('leaf', '#fff0a0', '#f5b012')}${outlined('url(#leaf)', '#a86400', 1.5, 'M-36 6C-40 -44 16 -44 56 -40L44 -24L58 -20L42 -6L52 2C34 46 -30 48 -36 6z')}`,
    over: sparkle(white, 38, -28, 13) + sparkle(white, -28, 27, 7),
  },
} satisfies Record<string, Motif>;
