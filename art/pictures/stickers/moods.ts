// Ten ways to watch a penalty, as eyes, a mouth and what flies around the head. Any character can wear them.
export const ink = '#0b1a3c';

export const fill = (colour: string, d: string, more = '') => `<path fill="${colour}" d="${d}" ${more}/>`;
export const pen = (colour: string, width: number, d: string) =>
  `<path fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" d="${d}"/>`;
export const oval = (colour: string, x: number, y: number, wide: number, high = wide, more = '') =>
  `<ellipse cx="${x}" cy="${y}" rx="${wide}" ry="${high}" fill="${colour}" ${more}/>`;
/** Drawn for the right half, seen on both. */
export const both = (half: string) => `${half}<g transform="scale(-1 1)">${half}</g>`;
export const at = (x: number, y: number, size: number, content: string, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})">${content}</g>`;

const heart = (colour: string) => fill(colour, 'M0 18Q-22 2 -19 -9Q-14 -21 0 -10Q14 -21 19 -9Q22 2 0 18Z');
const drop = (colour: string) => fill(colour, 'M0 -14Q9 0 9 6Q9 14 0 14Q-9 14 -9 6Q-9 0 0 -14Z');
const spark = (colour: string) => fill(colour, 'M0 -14Q2 -2 14 0Q2 2 0 14Q-2 2 -14 0Q-2 -2 0 -14Z');

const steam = `<g stroke="${ink}" stroke-width="5">${fill('#dfe9fa', 'M-14 10Q-26 8 -22 -4Q-20 -14 -10 -13Q-4 -24 7 -17Q20 -20 20 -6Q26 6 14 10Q6 18 0 11Q-8 18 -14 10Z')}</g>`;

/** A white keeper's glove, thumb up and to the right. */
const glove = `<g stroke="${ink}" stroke-width="5" stroke-linejoin="round">${fill('#ffffff', 'M-20 24Q-26 4 -21 -12Q-19 -21 -11 -19Q-8 -28 0 -26Q9 -28 12 -18Q20 -17 19 -7L19 2Q27 -8 33 -2Q37 4 29 13Q22 22 17 26Z')}${fill('#2f86f5', 'M-21 22H19L17 36H-19Z')}</g>`;

const zzz = 'M196 66H216L196 90H216M222 26H238L222 46H238';

type Eye = (side: number) => string;

const openEye =
  (look: [number, number], size = 1): Eye =>
  () =>
    oval('#ffffff', 0, 0, 17 * size, 20 * size, `stroke="${ink}" stroke-width="5"`) +
    oval(ink, look[0], look[1], 9, 11) +
    oval('#ffffff', look[0] - 3, look[1] - 4, 3.4);

type Mood = {
  eye: Eye;
  /** worn over both eyes at once */
  over?: string;
  mouth: string;
  /** around the head, in a field that is 256 wide */
  around?: string;
  hands?: string;
};

const laughing = (high: number) =>
  `<g stroke="${ink}" stroke-width="6" stroke-linejoin="round">${fill('#8a1230', `M-36 -8Q0 2 36 -8Q36 ${high} 0 ${high}Q-36 ${high} -36 -8Z`)}</g>` +
  fill('#ffffff', 'M-31 -4Q0 5 31 -4L29 5Q0 13 -29 5Z') +
  fill(
    '#ff6f8a',
    `M-19 ${high - 9}Q0 ${high - 24} 19 ${high - 9}Q10 ${high - 3} 0 ${high - 3}Q-10 ${high - 3} -19 ${high - 9}Z`,
  );

const brow =
  (inner: number, outer: number): ((side: number) => string) =>
  side =>
    pen(ink, 8, `M${-15 * side} ${inner}L${16 * side} ${outer}`);

export const moods: Record<string, Mood> = {
  goal: {
    eye: () => pen(ink, 8, 'M-16 7Q0 -17 16 7'),
    mouth: laughing(42),
    around:
      at(28, 62, 1.1, spark('#ffd84a')) +
      at(226, 48, 1.3, spark('#8fe6ff')) +
      at(236, 116, 0.8, spark('#ff9cc4')),
    hands: at(34, 190, 1.02, glove, -24) + at(222, 190, 1.02, `<g transform="scale(-1 1)">${glove}</g>`, 24),
  },
  clap: {
    eye: openEye([0, 2]),
    mouth: pen(ink, 7, 'M-28 -4Q0 24 28 -4'),
    around: pen('#ffd84a', 8, 'M74 196L54 184M182 196L202 184M78 226L56 230M178 226L200 230'),
    hands: at(112, 208, 1.02, glove, 18) + at(144, 208, 1.02, `<g transform="scale(-1 1)">${glove}</g>`, -18),
  },
  wow: {
    eye: openEye([0, 0], 1.22),
    mouth: oval('#8a1230', 0, 10, 17, 23, `stroke="${ink}" stroke-width="6"`) + oval('#ff6f8a', 0, 22, 10, 8),
    hands: at(46, 176, 0.98, glove, 10) + at(210, 176, 0.98, `<g transform="scale(-1 1)">${glove}</g>`, -10),
  },
  cry: {
    eye: side =>
      pen(ink, 8, 'M-16 -4Q0 12 16 -4') +
      fill('#4fb8ff', `M-11 6Q0 12 11 6L${14 + side * 3} 62Q0 74 ${-14 + side * 3} 62Z`, 'opacity=".92"') +
      brow(-26, -18)(side),
    mouth: `<g stroke="${ink}" stroke-width="6" stroke-linejoin="round">${fill('#8a1230', 'M-24 20Q-22 -8 0 -8Q22 -8 24 20Q0 8 -24 20Z')}</g>`,
  },
  angry: {
    eye: side =>
      openEye([side * -3, 3])(side) +
      `<g stroke="${ink}" stroke-width="9" stroke-linecap="round"><path d="M${-19 * side} -7L${20 * side} -25"/></g>`,
    mouth:
      `<g stroke="${ink}" stroke-width="6" stroke-linejoin="round">${fill('#ffffff', 'M-30 14Q-28 -8 0 -8Q28 -8 30 14Q0 4 -30 14Z')}</g>` +
      pen(ink, 4, 'M-14 -5V8M0 -7V6M14 -5V8'),
    around: at(128, 134, 1, both(at(92, -70, 1.05, steam))),
  },
  cool: {
    eye: () => '',
    over:
      `<g stroke="${ink}" stroke-width="5" stroke-linejoin="round">${fill('#152347', 'M-66 -20H66L62 8Q56 24 34 24Q12 24 7 4Q0 -3 -7 4Q-12 24 -34 24Q-56 24 -62 8Z')}</g>` +
      pen('#6aa5f7', 6, 'M-50 -9L-38 12M24 -9L36 12') +
      pen('#6aa5f7', 4, 'M-36 -9L-28 6M38 -9L46 6'),
    mouth: pen(ink, 7, 'M-18 6Q8 16 26 -8') + pen(ink, 5, 'M24 -14Q32 -10 32 -2'),
    hands: at(214, 196, 1.06, glove, -14),
  },
  nervous: {
    eye: openEye([7, 2]),
    mouth:
      `<g stroke="${ink}" stroke-width="6" stroke-linejoin="round">${fill('#ffffff', 'M-32 -6H32V14H-32Z')}</g>` +
      pen(ink, 4, 'M-32 4H32M-16 -6V14M0 -6V14M16 -6V14'),
    around: at(42, 74, 1.1, drop('#4fb8ff'), 20) + at(222, 96, 0.9, drop('#4fb8ff'), -16),
  },
  laugh: {
    eye: side => pen(ink, 8, side > 0 ? 'M14 -13L-10 0L14 13' : 'M-14 -13L10 0L-14 13'),
    mouth: laughing(46),
    around: at(40, 132, 1.3, drop('#4fb8ff'), 50) + at(216, 132, 1.3, drop('#4fb8ff'), -50),
  },
  love: {
    eye: () => `<g stroke="${ink}" stroke-width="4.5">${at(0, 0, 1.2, heart('#f0305c'))}</g>`,
    mouth: laughing(34),
    around:
      at(32, 58, 0.9, heart('#ff6f8a'), -16) +
      at(226, 44, 1.1, heart('#ff6f8a'), 14) +
      at(236, 100, 0.6, heart('#ff9cc4'), 8),
  },
  sleepy: {
    eye: () => pen(ink, 8, 'M-16 -2Q0 12 16 -2'),
    mouth: oval('#8a1230', 4, 6, 11, 13, `stroke="${ink}" stroke-width="6"`),
    around: pen(ink, 17, zzz) + pen('#8fd4ff', 8, zzz),
  },
};
export const moodNames = Object.keys(moods);
