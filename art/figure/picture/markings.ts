// Markings for the skin tones that people don't have, such as blue or green: coloured cheeks, and spots or stripes on
// cheeks and arms. Hands are only tinted, so the markings fade out above the wrist.
import { rect } from '../../tools/pen/marks.ts';
import { inkSwatch, skin } from '../body/layout.ts';

type Markings = { colour: string; deep: string; form: 'scales' | 'freckles' | 'stars' | 'stripes' };

const markings: Partial<Record<number, Markings>> = {
  4: { colour: '#6fc244', deep: '#2f7a3a', form: 'scales' },
  5: { colour: '#b9a8ff', deep: '#5a48c4', form: 'freckles' },
  6: { colour: '#7fc8ff', deep: '#4f8fe8', form: 'stars' },
  7: { colour: '#34d0e0', deep: '#1690b8', form: 'stripes' },
};

const star = 'M0 -9L2.4 -2.400L9 0L2.400 2.400L0 9L-2.400 2.400L-9 0L-2.400 -2.400z';

/** One marking: a soft glow round it, and a bright middle. */
const mark = ({ colour, deep, form }: Markings, x: number, y: number, size: number, turn = 0) => {
  const place = `transform="translate(${x} ${y}) rotate(${turn}) scale(${size})"`;
  const shapes = {
    stars: `<path d="${star}" fill="${colour}"/><circle r="2.600" fill="#fff"/>`,
    stripes: `<path d="M-15 -2Q0 -9 15 -2Q0 4 -15 -2z" fill="${colour}"/><path d="M-8 -2.500Q0 -6 8 -2.500Q0 0 -8 -2.500z" fill="#fff"/>`,
    scales: `<path d="M0 -8L7 0L0 8L-7 0z" fill="${colour}" stroke="${deep}" stroke-width="1.200" stroke-linejoin="round"/><path d="M0 -4.500L3.500 0L0 3L-3.500 0z" fill="#fff" opacity=".85"/>`,
    freckles: `<circle r="4.500" fill="${colour}"/><circle r="2.200" fill="#fff"/>`,
  };
  return `<g ${place}><ellipse rx="${form === 'stripes' ? 19 : 13}" ry="13" fill="url(#glow)"/>${shapes[form]}</g>`;
};

/** Below the eyes and beside the mouth, and at the temples: the rest must stay plain. */
const cheekSpots = [
  [92, 206, 1.7, -12],
  [112, 222, 1.35, 14],
  [120, 198, 1.25, -20],
  [140, 212, 1, 6],
  [153, 112, 1.6, 60],
  [157, 140, 1.2, 74],
];

const onFace = (look: Markings) => {
  const cheek = (side: number) =>
    `<ellipse cx="${256 + side * 100}" cy="210" rx="46" ry="30" fill="url(#tint)"/><ellipse cx="${256 + side * 196}" cy="160" rx="72" ry="150" fill="url(#tint)"/>${cheekSpots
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

/**
 * The colour of lips, and of the lines of brows, lids and mouth. The game reads it here for whatever else is painted
 * on.
 */
const swatch = ({ deep }: Markings) => {
  const [x, y, width, height] = inkSwatch;
  return rect(deep, x, y, width, height);
};

const glow = ({ colour }: Markings) =>
  `<radialGradient id="glow"><stop offset=".2" stop-color="${colour}" stop-opacity=".75"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>`;

export const markingsOf = (tone: number) => {
  const look = markings[tone];
  if (!look) return { face: '', arms: '', ink: undefined };
  return { ink: look.deep, face: glow(look) + onFace(look) + swatch(look), arms: onArms(look) };
};
