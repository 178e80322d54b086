// What makes a creature of the tones that no people have: coloured cheeks, and spots or stripes on cheeks and arms.
// The hands take only the tone, so all of it fades out above the wrist.
import { skin } from '../body/layout.ts';

type Markings = { colour: string; deep: string; form: 'scales' | 'freckles' | 'stars' | 'stripes' };

const markings: Partial<Record<number, Markings>> = {
  4: { colour: '#6fc244', deep: '#2f7a3a', form: 'scales' },
  5: { colour: '#b9a8ff', deep: '#5a48c4', form: 'freckles' },
  6: { colour: '#7fc8ff', deep: '#4f8fe8', form: 'stars' },
  7: { colour: '#34d0e0', deep: '#1690b8', form: 'stripes' },
};

const star = 'M0 -9L2.4 -2.400L9 0L2.400 2.400L0 9L-2.400 2.400L-9 0L-2.400 -2.400z';

const mark = ({ colour, deep, form }: Markings, x: number, y: number, size: number, turn = 0) => {
  const place = `transform="translate(${x} ${y}) rotate(${turn}) scale(${size})"`;
  if (form === 'stars') return `<path ${place} d="${star}" fill="${colour}"/>`;
  if (form === 'stripes')
    return `<path ${place} d="M-13 -2Q0 -8 13 -2Q0 3 -13 -2z" fill="${colour}" stroke="${deep}" stroke-opacity=".5"/>`;
  if (form === 'scales')
    return `<path ${place} d="M0 -7L7 0L0 7L-7 0z" fill="${colour}" stroke="${deep}" stroke-width="1.500" stroke-linejoin="round"/>`;
  return `<circle ${place} r="4" fill="${colour}"/>`;
};

/** Below the eyes and beside the mouth, and at the temples: the rest must stay plain. */
const cheekSpots = [
  [84, 204, 1.7, -12],
  [106, 220, 1.35, 14],
  [113, 196, 1.25, -20],
  [134, 210, 1, 6],
  [145, 112, 1.6, 60],
  [150, 140, 1.2, 74],
];

const onFace = (look: Markings) => {
  const cheek = (side: number) =>
    `<ellipse cx="${256 + side * 100}" cy="210" rx="46" ry="30" fill="url(#tint)"/>${cheekSpots
      .map(([x, y, size, turn]) => mark(look, 256 + side * x, y, size, side * turn))
      .join('')}`;
  return `<radialGradient id="tint"><stop offset="0" stop-color="${look.colour}" stop-opacity=".5"/><stop offset="1" stop-color="${look.colour}" stop-opacity="0"/></radialGradient>${cheek(-1)}${cheek(1)}`;
};

/** From the shoulder down to the middle of the forearm. */
const onArms = (look: Markings) => {
  const [left, top, width, height] = skin.arm;
  const rows = 7;
  return Array.from({ length: rows * 5 }, (_, k) => {
    const [row, column] = [Math.floor(k / 5), k % 5];
    const down = (row + 0.5) / rows;
    const x = left + ((column + (row % 2 ? 0.75 : 0.25)) / 5) * width;
    const drawn = mark(look, x, top + down * 0.72 * height, 2 - down * 0.9, 20 * (column % 3) - 20);
    return `<g opacity="${Math.min(1, (1 - down) * 2.2).toFixed(2)}">${drawn}</g>`;
  }).join('');
};

export const markingsOf = (tone: number) => {
  const look = markings[tone];
  return { face: look ? onFace(look) : '', arms: look ? onArms(look) : '' };
};
