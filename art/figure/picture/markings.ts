// Markings for the skin tones that people don't have, such as blue or green: head, arms and knees in one bright colour,
// with scales, freckles, stars or stripes on cheeks and arms.
import { brightSkins } from '../../../src/items/body/bright-skins.ts';
import { toByte, toLinear } from '../../tools/colour.ts';
import { downwards, outwards } from '../../tools/pen/blends.ts';
import { disc, faint, lined, oval, path, placed, rect, times } from '../../tools/pen/marks.ts';
import { type Area, inkSwatch, skin } from '../body/layout.ts';
import { deepest } from '../body/shade.ts';

type Markings = { colour: string; deep: string; form: 'scales' | 'freckles' | 'stars' | 'stripes' };

const markings: Partial<Record<number, Markings>> = {
  4: { colour: brightSkins[4], deep: '#2a7434', form: 'scales' },
  5: { colour: brightSkins[5], deep: '#5a44c0', form: 'freckles' },
  6: { colour: brightSkins[6], deep: '#2f6fd6', form: 'stars' },
  7: { colour: brightSkins[7], deep: '#0f7ea6', form: 'stripes' },
};

const shapes: Record<Markings['form'], (deep: string) => string> = {
  stars: deep =>
    lined(deep, 0.8, path('#fff', 'M0 -10L2.8 -2.8L10 0L2.8 2.8L0 10L-2.8 2.8L-10 0L-2.8 -2.8z')),
  stripes: deep => path(deep, 'M-18 -2Q0 -9 18 -2Q0 2 -18 -2z'),
  scales: deep => lined(deep, 1.6, path('#c8f08a', 'M0 -8L7 0L0 8L-7 0z')),
  freckles: deep => disc(deep, 0, 0, 4.2),
};

const mark = ({ deep, form }: Markings, x: number, y: number, size: number, turn = 0) =>
  placed({ x, y, turn, scale: size }, shapes[form](deep));

/**
 * What to paint where the body has shade of this depth. That shade turns skin redder, which would make a green neck brown
 * and a blue one grey, so there is less red in the paint.
 */
const underShade = (colour: string, depth: number) => {
  const left = deepest.skin.map(share => 1 - depth * (1 - share));
  const parts = [1, 3, 5].map((at, part) => {
    const light = toLinear[Number.parseInt(colour.slice(at, at + 2), 16)];
    return toByte((light * left[1]) / left[part]);
  });
  return `rgb(${parts.join()})`;
};

/** Over all of the head, under the eyes and the mouth. The chin is in the shade from below. */
const mask = ({ colour }: Markings) => {
  const chin = underShade(colour, 0.4);
  return (
    downwards('mask', { 0.53: colour, 0.66: chin, 0.8: chin, 0.85: [chin, 0] }) +
    rect('url(#mask)', 0, 0, 512, 512)
  );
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
  // On another colour a red blush is grey, or looks like a rash.
  const plain = outwards('plain', { 0.7: look.colour, 1: [look.colour, 0] });
  const cheek = (side: number) => [
    oval('url(#plain)', 256 + side * 100, 210, 44, 32),
    ...cheekSpots.map(([x, y, size, turn]) => mark(look, 256 + side * x, y, size, side * turn)),
  ];
  return [plain, ...cheek(-1), ...cheek(1)].join('');
};

/** An area and what lies round it, which would show as a thin line where the area's two sides meet behind a limb. */
const withEdge = ([x, y, width, height]: Area): Area => [x - 8, y - 8, width + 16, height + 16];

/** Neck, legs and arms lie in the shade of head, shorts and sleeves at their upper ends. */
const onLimbs = ({ colour }: Markings) =>
  [
    downwards('neck', { 0.2: underShade(colour, 0.85), 1: underShade(colour, 0.35) }),
    downwards('leg', { 0: underShade(colour, 0.85), 0.5: colour }),
    downwards('arm', { 0: underShade(colour, 0.75), 0.25: colour }),
    rect('url(#neck)', ...withEdge(skin.neck)),
    rect('url(#leg)', ...withEdge(skin.leg)),
    rect('url(#arm)', ...withEdge(skin.arm)),
  ].join('');

/** From the shoulder down to the middle of the forearm. */
const onArms = (look: Markings) => {
  const [left, top, width, height] = skin.arm;
  const rows = 7;
  return times(rows * 5, k => {
    const [row, column] = [Math.floor(k / 5), k % 5];
    const down = (row + 0.5) / rows;
    const x = left + ((column + (row % 2 ? 0.75 : 0.25)) / 5) * width;
    const drawn = mark(look, x, top + down * 0.8 * height, 2 - down * 0.9, 20 * (column % 3) - 20);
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

export const markingsOf = (tone: number) => {
  const look = markings[tone];
  if (!look) return { mask: '', face: '', arms: '', ink: undefined };
  return {
    ink: look.deep,
    mask: mask(look),
    face: onFace(look) + swatch(look),
    arms: onLimbs(look) + onArms(look),
  };
};
