// Eyes, lids and brows, drawn in the 512 pixels of the face picture. They stay inside the rows that get erased.
import { downwards } from '../../tools/pen/blends.ts';
import {
  bluntLine,
  disc,
  faint,
  inside,
  line,
  lined,
  oval,
  path,
  placed,
  rect,
} from '../../tools/pen/marks.ts';

export type Eye = {
  /** the iris, dark above and light below */
  iris: [deep: string, light: string];
  /** 1 is the usual size; more than 1.1 leaves the erased area */
  size?: number;
  irisSize?: number;
  /** how far the upper lid has come down, 0 to 0.7 */
  lid?: number;
  /** degrees by which the lid slopes: above 0 down toward the nose (fierce), below 0 away from it (sad) */
  slant?: number;
  /** how far the cheek pushes the lower lid up, 0 to 0.5 */
  squint?: number;
  lashes?: boolean;
  /** a line in place of the eye */
  shut?: 'happy' | 'asleep';
  /** drawn in place of the pupil, round the origin; the iris is about 25 in radius */
  pupil?: string;
  /** pixels to the picture's right and down */
  look?: [number, number];
  brow: { colour: string; thick?: number; lift?: number; slant?: number; arch?: number };
};

export const ink = '#25110f';

const middle = { aside: 55, row: 141 };

/** x runs away from the nose in both eyes. */
const brow = ({ colour, thick = 11, lift = 0, slant = 0, arch = 8 }: Eye['brow']) =>
  placed(
    { x: 2, y: -51 - lift, turn: -slant },
    lined(
      colour,
      3,
      path(
        colour,
        `M-27 ${thick * 0.45} Q${-29 - thick * 0.3} 0 -26 ${-thick * 0.45} Q4 ${-arch - thick * 0.9} 31 5 Q2 ${-arch + thick * 0.45} -27 ${thick * 0.45}z`,
      ),
    ),
  );

const shutEye = ({ shut, lashes }: Eye) => {
  const bow = shut === 'happy' ? -30 : 24;
  return line(ink, 8, `M-29 8 Q0 ${8 + bow} 30 8${lashes ? ' l8 -7' : ''}`);
};

const openEye = (eye: Eye, side: number) => {
  const { iris, irisSize = 1, lid = 0.19, slant = 0, squint = 0.08, lashes, pupil, look = [0, 0] } = eye;
  const id = (name: string) => `${name}${side > 0 ? 'Left' : 'Right'}`;
  const top = -38 + lid * 68;
  const lean = Math.tan((slant * Math.PI) / 180) * 32;
  const corner = Math.max(4, top + 10);
  const bottom = 35 - squint * 50;
  const upperLid = `M-32 ${corner + 3} C-33 ${top - 8 + lean} 30 ${top - 12 - lean} 34 ${corner}`;
  const outline = `${upperLid} C34 ${bottom + 9} -29 ${bottom + 10} -32 ${corner + 3}z`;
  const [rx, ry] = [24.5 * irisSize, 29 * irisSize];
  const lashLine = `${upperLid} l${lashes ? '4 -4' : '2 -1'} C35 ${top - 21 - lean} -36 ${top - 15 + lean} -32 ${corner + 3}z`;
  return [
    downwards(id('iris'), { 0.25: iris[0], 1: iris[1] }),
    inside(
      id('white'),
      outline,
      rect('#fffdfa', -40, -50, 80, 100),
      placed(
        { x: -3 + look[0] * side, y: look[1], scale: [side, 1] },
        lined(`${ink}cc`, 2.5, oval(`url(#${id('iris')})`, 0, 0, rx, ry)),
        pupil ?? oval('#140a0c', 0, -1, rx * 0.58, ry * 0.6),
        oval('#fff', -rx * 0.36, Math.max(-ry * 0.36, top + 15), 7, 7.5),
        faint(0.85, disc('#fff', rx * 0.42, ry * 0.42, 3.2)),
      ),
      faint(0.2, bluntLine('#3b2a55', 17, upperLid)),
    ),
    faint(0.4, bluntLine(ink, 1.6, outline)),
    lined(ink, 2, path(ink, lashLine)),
    lashes
      ? path(
          ink,
          `M28 ${corner - 16} q9 1 14 -7 q-1 13 -9 17z M21 ${top + 7 - lean * 0.6} q8 -1 12 -9 q1 11 -5 16z`,
        )
      : '',
  ].join('');
};

/** `other` is the one on the right of the picture, where it differs: a wink. */
export const eyes = (eye: Eye, other: Eye = eye) =>
  [eye, other]
    .map((one, index) => {
      const side = index ? 1 : -1;
      return placed(
        { x: 256 + side * middle.aside, y: middle.row, scale: [side, 1] },
        placed({ scale: one.size }, one.shut ? shutEye(one) : openEye(one, side)),
        brow(one.brow),
      );
    })
    .join('');
