// Draws a mouth in the 512 pixels of the face picture, inside the rows that get erased. Which mouth and lips a body has
// of its own stands in `face.ts`.
import { bluntLine, faint, inside, line, oval, path, placed, rect } from '../../tools/pen/marks.ts';
import { gaspColumn, openMouthRow } from '../body/layout.ts';
import { openOutline } from '../body/open-mouth.ts';

export type Mouth = {
  /** half its width, at most 52 */
  wide?: number;
  /** pixels by which the middle hangs below the corners; below 0 it frowns */
  smile?: number;
  /** pixels by which the corner on the right of the picture is higher */
  skew?: number;
  /** pixels between the lips, at most 28 */
  open?: number;
  teeth?: 'upper' | 'both';
  tongue?: boolean;
  /** a lip colour */
  lips?: string;
  /** the light on the lower lip */
  shine?: string;
};

const ink = '#431312';

export const mouth = ({
  wide = 36,
  smile = 13,
  skew = 5,
  open = 0,
  teeth,
  tongue,
  lips,
  shine: light = '#ffc9b4',
}: Mouth = {}) => {
  const [left, right] = [`${-wide} ${skew / 2}`, `${wide} ${-skew / 2}`];
  const sag = open ? smile * 0.45 : smile;
  const upper = `M${left} Q2 ${sag * 2} ${right}`;
  const lower = (gap: number) => {
    const low = (sag + gap) * 1.33;
    return `C${wide * (open ? 0.75 : 0.42)} ${low} ${-wide * (open ? 0.75 : 0.4)} ${low} ${left}z`;
  };
  const outline = upper + lower(open || 3.5);
  const between = inside(
    'mouth',
    outline,
    tongue ? oval('#f2646a', 0, sag + open + 2, wide * 0.55, open * 0.5) : '',
    teeth ? bluntLine('#fff', teeth === 'both' ? 80 : 17, upper) : '',
    teeth === 'both' ? bluntLine('#b9a9b4', 1.5, `M${left} Q2 ${sag * 2 + open} ${right}`) : '',
  );
  const under = sag + open + 11;
  // A light lower lip under the dark line: one of the two reads on every skin.
  const lowerLip = lips
    ? path(
        lips,
        `M${left} Q${-wide * 0.4} ${sag - 4} -7 ${sag - 7} L0 ${sag - 5} L7 ${sag - 7} Q${wide * 0.4} ${sag - 5} ${right}${lower(open + 13)}`,
      )
    : '';
  const shine = faint(0.5, line(light, 4, `M-10 ${under - 1} Q1 ${under + 3} 12 ${under - 2}`));
  const dimple = faint(0.75, line(ink, 2.6, `M${wide - 3} ${-skew / 2 - 5} q6 2 7 8`));
  return placed(
    { x: 256, y: 218 - (sag + open) / 2 - (open ? 0 : 1) },
    lowerLip,
    open < 20 ? shine : '',
    path(open ? '#6d1620' : ink, outline),
    open ? between : '',
    bluntLine(ink, 2.6, outline),
    skew > 0 && smile > 0 ? dimple : '',
  );
};

/** The upper teeth in a colour, and the tongue. */
export const openInside = (teeth = '#fff') =>
  oval('#f2646a', 0, 33, 27, 17) + path(teeth, 'M-60 -40H60V-18Q0 22 -60 -18z');

const openLips = `M${Array.from({ length: 60 }, (_, k) =>
  openOutline(k * 6)
    .map(Math.round)
    .join(' '),
).join('L')}z`;

/** What is seen when the mouth opens wide, and when it gasps; `content` takes the place of teeth and tongue. */
export const openedMouth = (lips = ink, content = openInside()) =>
  placed(
    { x: 256, y: openMouthRow },
    rect('#6d1620', -60, -36, 120, 84),
    content,
    bluntLine(lips, 9, openLips),
  ) +
  placed(
    { x: gaspColumn, y: openMouthRow + 7 },
    rect(lips, -40, -40, 80, 80),
    oval('#5a101a', 0, 0, 15, 19),
    oval('#e0525c', 0, 13, 10, 6),
  );
