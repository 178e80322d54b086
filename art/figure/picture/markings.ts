// Markings for the skin tones that people don't have, such as blue or green: coloured cheeks, and spots or stripes on
// cheeks and arms. Hands are only tinted, so the markings fade out above the wrist.
import { outwards } from '../../tools/pen/blends.ts';
import { disc, faint, lined, oval, path, placed, rect, times } from '../../tools/pen/marks.ts';
import { inkSwatch, skin } from '../body/layout.ts';

type Markings = { colour: string; deep: string; form: 'scales' | 'freckles' | 'stars' | 'stripes' };

const markings: Partial<Record<number, Markings>> = {
  4: { colour: '#6fc244', deep: '#2f7a3a', form: 'scales' },
  5: { colour: '#b9a8ff', deep: '#5a48c4', form: 'freckles' },
  6: { colour: '#7fc8ff', deep: '#4f8fe8', form: 'stars' },
  7: { colour: '#34d0e0', deep: '#1690b8', form: 'stripes' },
};

const shapes: Record<Markings['form'], (colour: string, deep: string) => string> = {
  stars: colour =>
    path(colour, 'M0 -9L2.4 -2.4L9 0L2.4 2.4L0 9L-2.4 2.4L-9 0L-2.4 -2.4z') + disc('#fff', 0, 0, 2.6),
  stripes: colour =>
    path(colour, 'M-15 -2Q0 -9 15 -2Q0 4 -15 -2z') + path('#fff', 'M-8 -2.5Q0 -6 8 -2.5Q0 0 -8 -2.5z'),
  scales: (colour, deep) =>
    lined(deep, 1.2, path(colour, 'M0 -8L7 0L0 8L-7 0z')) +
    faint(0.85, path('#fff', 'M0 -4.5L3.5 0L0 3L-3.5 0z')),
  freckles: colour => disc(colour, 0, 0, 4.5) + disc('#fff', 0, 0, 2.2),
};

/** One marking: a soft glow round it, and a bright middle. */
const mark = ({ colour, deep, form }: Markings, x: number, y: number, size: number, turn = 0) => {
  const halo = oval('url(#glow)', 0, 0, form === 'stripes' ? 19 : 13, 13);
  return placed({ x, y, turn, scale: size }, halo, shapes[form](colour, deep));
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
    oval('url(#tint)', 256 + side * 100, 210, 46, 30) +
    oval('url(#tint)', 256 + side * 196, 160, 72, 150) +
    cheekSpots.map(([x, y, size, turn]) => mark(look, 256 + side * x, y, size, side * turn)).join('');
  return outwards('tint', { 0: [look.colour, 0.5], 1: [look.colour, 0] }) + cheek(-1) + cheek(1);
};

/** From the shoulder down to the middle of the forearm. */
const onArms = (look: Markings) => {
  const [left, top, width, height] = skin.arm;
  const rows = 7;
  return times(rows * 5, k => {
    const [row, column] = [Math.floor(k / 5), k % 5];
    const down = (row + 0.5) / rows;
    const x = left + ((column + (row % 2 ? 0.75 : 0.25)) / 5) * width;
    const drawn = mark(look, x, top + down * 0.72 * height, 2 - down * 0.9, 20 * (column % 3) - 20);
    return faint(Math.min(1, (1 - down) * 2.2), drawn);
  });
};

/**
 * The colour of lips, and of the lines of brows, lids and mouth. The game reads it here for whatever else is painted
 * on.
 */
const swatch = ({ deep }: Markings) => {
  const [x, y, width, height] = inkSwatch;
  return rect(deep, x, y, width, height);
};

const glow = ({ colour }: Markings) => outwards('glow', { 0.2: [colour, 0.75], 1: [colour, 0] });

export const markingsOf = (tone: number) => {
  const look = markings[tone];
  if (!look) return { face: '', arms: '', ink: undefined };
  return { ink: look.deep, face: glow(look) + onFace(look) + swatch(look), arms: onArms(look) };
};
