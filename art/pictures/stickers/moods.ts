// Ten moods, each as eyes, a mouth and signs around the head. They fit every character.
import { disc, faint, line, lined, oval, path, placed, sharplyLined, twice } from '../../tools/pen/marks.ts';

/**
 * The sticker drawing outlines heads and screens in this same colour, so changing it here keeps
 * features and head alike.
 */
export const ink = '#0b1a3c';

/**
 * Drawn around the origin, like the drop and the spark below, so that it can be scaled and turned
 * about its own middle before it is moved into place.
 */
const heart = (colour: string) => path(colour, 'M0 18Q-22 2 -19 -9Q-14 -21 0 -10Q14 -21 19 -9Q22 2 0 18Z');
const drop = (colour: string) => path(colour, 'M0 -14Q9 0 9 6Q9 14 0 14Q-9 14 -9 6Q-9 0 0 -14Z');
const spark = (colour: string) => path(colour, 'M0 -14Q2 -2 14 0Q2 2 0 14Q-2 2 -14 0Q-2 -2 0 -14Z');

const steam = sharplyLined(
  ink,
  5,
  path(
    '#dfe9fa',
    'M-14 10Q-26 8 -22 -4Q-20 -14 -10 -13Q-4 -24 7 -17Q20 -20 20 -6Q26 6 14 10Q6 18 0 11Q-8 18 -14 10Z',
  ),
);

/** A white keeper's glove, thumb up and to the right. */
const glove = lined(
  ink,
  5,
  path(
    '#ffffff',
    'M-20 24Q-26 4 -21 -12Q-19 -21 -11 -19Q-8 -28 0 -26Q9 -28 12 -18Q20 -17 19 -7L19 2Q27 -8 33 -2Q37 4 29 13Q22 22 17 26Z',
  ),
  path('#2f86f5', 'M-21 22H19L17 36H-19Z'),
);

/**
 * Sleepy strokes this path twice, 17 wide in ink and then 8 wide in light blue, which leaves 4.5
 * units of ink on both sides.
 */
const zzz = 'M196 66H216L196 90H216M222 26H238L222 46H238';

/**
 * `side` is -1 for an eye on the left and 1 for one on the right. The drawing is centred on the
 * origin, and the caller moves it to the character's eye.
 */
type Eye = (side: number) => string;

/**
 * Ignores the side, so both pupils look the same way. `size` widens the white but not the pupil. A
 * look of 7 to the right puts the pupil's edge at 7 + 9 = 16, just within the white's 17.
 */
const openEye =
  (look: [number, number], size = 1): Eye =>
  () =>
    lined(ink, 5, oval('#ffffff', 0, 0, 17 * size, 20 * size)) +
    oval(ink, look[0], look[1], 9, 11) +
    disc('#ffffff', look[0] - 3, look[1] - 4, 3.4);

/**
 * Two frames meet here. Eyes, `over` and mouth are drawn around their own origin and follow the
 * character's head, while `around` and `hands` have fixed places in the field, whatever the head's
 * shape.
 */
type Mood = {
  eye: Eye;
  /** worn over both eyes at once */
  over?: string;
  mouth: string;
  /** around the head, in a field that is 256 wide */
  around?: string;
  hands?: string;
};

/**
 * `high` is the y of the lower lip. The teeth stay put and reach down to 9, while the tongue hangs
 * on `high`: at 42 its middle runs from 25.5 to 39. Below about 25.5 the tongue would climb over
 * the teeth.
 */
const laughing = (high: number) =>
  lined(ink, 6, path('#8a1230', `M-36 -8Q0 2 36 -8Q36 ${high} 0 ${high}Q-36 ${high} -36 -8Z`)) +
  path('#ffffff', 'M-31 -4Q0 5 31 -4L29 5Q0 13 -29 5Z') +
  path(
    '#ff6f8a',
    `M-19 ${high - 9}Q0 ${high - 24} 19 ${high - 9}Q10 ${high - 3} 0 ${high - 3}Q-10 ${high - 3} -19 ${high - 9}Z`,
  );

/**
 * `inner` is the height at the nose and `outer` at the temple; the side mirrors x alone. Cry
 * passes -26 and -18, so its brows rise towards the nose.
 */
const brow =
  (inner: number, outer: number): ((side: number) => string) =>
  side =>
    line(ink, 8, `M${-15 * side} ${inner}L${16 * side} ${outer}`);

export const moods: Record<string, Mood> = {
  goal: {
    eye: () => line(ink, 8, 'M-16 7Q0 -17 16 7'),
    mouth: laughing(42),
    around:
      placed({ x: 28, y: 62, scale: 1.1 }, spark('#ffd84a')) +
      placed({ x: 226, y: 48, scale: 1.3 }, spark('#8fe6ff')) +
      placed({ x: 236, y: 116, scale: 0.8 }, spark('#ff9cc4')),
    hands:
      placed({ x: 34, y: 190, scale: 1.02, turn: -24 }, glove) +
      placed({ x: 222, y: 190, scale: 1.02, turn: 24 }, placed({ scale: [-1, 1] }, glove)),
  },
  clap: {
    eye: openEye([0, 2]),
    mouth: line(ink, 7, 'M-28 -4Q0 24 28 -4'),
    around: line('#ffd84a', 8, 'M74 196L54 184M182 196L202 184M78 226L56 230M178 226L200 230'),
    hands:
      placed({ x: 112, y: 208, scale: 1.02, turn: 18 }, glove) +
      placed({ x: 144, y: 208, scale: 1.02, turn: -18 }, placed({ scale: [-1, 1] }, glove)),
  },
  wow: {
    eye: openEye([0, 0], 1.22),
    mouth: lined(ink, 6, oval('#8a1230', 0, 10, 17, 23)) + oval('#ff6f8a', 0, 22, 10, 8),
    hands:
      placed({ x: 46, y: 176, scale: 0.98, turn: 10 }, glove) +
      placed({ x: 210, y: 176, scale: 0.98, turn: -10 }, placed({ scale: [-1, 1] }, glove)),
  },
  cry: {
    // The stream starts 22 wide under the shut lid and its foot leans outwards by 3: on the right
    // it ends between -11 and 17, on the left between -17 and 11.
    eye: side =>
      line(ink, 8, 'M-16 -4Q0 12 16 -4') +
      faint(0.92, path('#4fb8ff', `M-11 6Q0 12 11 6L${14 + side * 3} 62Q0 74 ${-14 + side * 3} 62Z`)) +
      brow(-26, -18)(side),
    mouth: lined(ink, 6, path('#8a1230', 'M-24 20Q-22 -8 0 -8Q22 -8 24 20Q0 8 -24 20Z')),
  },
  angry: {
    // The pupils move 3 towards the nose. The thick line falls from -25 outside to -7 inside and
    // cuts across the top of the white, which gives the scowl.
    eye: side => openEye([side * -3, 3])(side) + line(ink, 9, `M${-19 * side} -7L${20 * side} -25`),
    mouth:
      lined(ink, 6, path('#ffffff', 'M-30 14Q-28 -8 0 -8Q28 -8 30 14Q0 4 -30 14Z')) +
      line(ink, 4, 'M-14 -5V8M0 -7V6M14 -5V8'),
    around: placed({ x: 128, y: 134 }, twice(placed({ x: 92, y: -70, scale: 1.05 }, steam))),
  },
  cool: {
    // Still a function, because the drawing code calls it for the character's eyes in any mood.
    // The glasses are in `over`, as one bridge has to join both lenses.
    eye: () => '',
    over:
      lined(
        ink,
        5,
        path('#152347', 'M-66 -20H66L62 8Q56 24 34 24Q12 24 7 4Q0 -3 -7 4Q-12 24 -34 24Q-56 24 -62 8Z'),
      ) +
      line('#6aa5f7', 6, 'M-50 -9L-38 12M24 -9L36 12') +
      line('#6aa5f7', 4, 'M-36 -9L-28 6M38 -9L46 6'),
    mouth: line(ink, 7, 'M-18 6Q8 16 26 -8') + line(ink, 5, 'M24 -14Q32 -10 32 -2'),
    hands: placed({ x: 214, y: 196, scale: 1.06, turn: -14 }, glove),
  },
  nervous: {
    eye: openEye([7, 2]),
    mouth:
      lined(ink, 6, path('#ffffff', 'M-32 -6H32V14H-32Z')) +
      line(ink, 4, 'M-32 4H32M-16 -6V14M0 -6V14M16 -6V14'),
    around:
      placed({ x: 42, y: 74, scale: 1.1, turn: 20 }, drop('#4fb8ff')) +
      placed({ x: 222, y: 96, scale: 0.9, turn: -16 }, drop('#4fb8ff')),
  },
  laugh: {
    // The points of both chevrons face the nose, so the two sides need mirrored paths.
    eye: side => line(ink, 8, side > 0 ? 'M14 -13L-10 0L14 13' : 'M-14 -13L10 0L-14 13'),
    mouth: laughing(46),
    around:
      placed({ x: 40, y: 132, scale: 1.3, turn: 50 }, drop('#4fb8ff')) +
      placed({ x: 216, y: 132, scale: 1.3, turn: -50 }, drop('#4fb8ff')),
  },
  love: {
    eye: () => sharplyLined(ink, 4.5, placed({ scale: 1.2 }, heart('#f0305c'))),
    mouth: laughing(34),
    around:
      placed({ x: 32, y: 58, scale: 0.9, turn: -16 }, heart('#ff6f8a')) +
      placed({ x: 226, y: 44, scale: 1.1, turn: 14 }, heart('#ff6f8a')) +
      placed({ x: 236, y: 100, scale: 0.6, turn: 8 }, heart('#ff9cc4')),
  },
  sleepy: {
    eye: () => line(ink, 8, 'M-16 -2Q0 12 16 -2'),
    mouth: lined(ink, 6, oval('#8a1230', 4, 6, 11, 13)),
    around: line(ink, 17, zzz) + line('#8fd4ff', 8, zzz),
  },
};
/**
 * The order of the keys matters: a sticker takes the mood at its own place in the pack, so moving
 * an entry above changes which character gets it.
 */
export const moodNames = Object.keys(moods);
