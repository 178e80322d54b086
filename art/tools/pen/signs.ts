// Small signs drawn with the pen. Each stands round x, y and is about twice its size across.
import { bluntLine, disc, line, oval, type Point, path, placed, star, times } from './marks.ts';

export const sparkle = (colour: string, x: number, y: number, size: number) =>
  star(colour, x, y, size, { points: 4, inner: 0.28 });

const sign =
  (d: string) =>
  (colour: string, x: number, y: number, size: number, { turn = 0 } = {}) =>
    placed({ x, y, turn, scale: size / 10 }, path(colour, d));

export const heart = sign('M0 9C-15 -1 -9 -13 0 -5C9 -13 15 -1 0 9z');
/** Hangs in softer curves than `heart`. */
export const softHeart = sign('M0 9C-16 -2 -6 -13 0 -5C6 -13 16 -2 0 9Z');
export const drop = sign('M0 -12C9 1 9 9 0 9C-9 9 -9 1 0 -12z');
export const flame = sign(
  'M0 10C-10 9 -9 0 -6 -5L-4 0C-4 -6 -2 -10 2 -14C1 -7 5 -6 5 -2L7 -5C10 2 9 9 0 10z',
);

type Petals = { petals?: number };

/** Round petals that lie over each other. */
export const flower = (
  petal: string,
  middle: string,
  x: number,
  y: number,
  radius: number,
  { petals = 5 }: Petals = {},
) =>
  placed(
    { x, y },
    times(petals, k =>
      placed(
        { turn: (360 * k) / petals },
        oval(petal, 0, -radius * 0.58, (radius * 1.7) / petals, radius * 0.45),
      ),
    ),
    disc(middle, 0, 0, radius * 0.26),
  );

/** Narrow petals that stand apart. */
export const daisy = (
  petal: string,
  middle: string,
  x: number,
  y: number,
  radius: number,
  { petals = 8 }: Petals = {},
) =>
  placed(
    { x, y, scale: radius / 10 },
    times(petals, k => placed({ turn: (360 * k) / petals }, oval(petal, 0, -6, 19 / petals + 0.3, 4.4))),
    disc(middle, 0, 0, 3.2),
  );

export const spiral = (
  colour: string,
  x: number,
  y: number,
  radius: number,
  { width, turns = 2.5 }: { width: number; turns?: number },
) =>
  line(
    colour,
    width,
    times(61, k => {
      const [far, angle] = [(radius * k) / 60, (k / 60) * turns * Math.PI * 2];
      return `${k ? 'L' : 'M'}${x + Math.cos(angle) * far} ${y + Math.sin(angle) * far}`;
    }),
  );

type Crescent = {
  turn?: number;
  /** radius of the disc that is cut out, as a share of the whole */
  hole?: number;
  /** how far that disc stands from the middle */
  shift?: number;
};

/** A moon that opens to the right. */
export const crescent = (
  colour: string,
  x: number,
  y: number,
  radius: number,
  { turn = 0, hole = 0.8, shift = 0.32 }: Crescent = {},
) => {
  const [small, away] = [radius * hole, radius * shift];
  const cut = (radius ** 2 - small ** 2 + away ** 2) / (2 * away);
  const tip = Math.sqrt(Math.max(0, radius ** 2 - cut ** 2));
  const d = `M${cut} ${-tip}A${radius} ${radius} 0 1 0 ${cut} ${tip}A${small} ${small} 0 1 1 ${cut} ${-tip}Z`;
  return placed({ x, y, turn }, path(colour, d));
};

/** Short strokes round a middle, for suns; `from` and `to` are radii. */
export const rays = (
  colour: string,
  x: number,
  y: number,
  { from, to, count, width = 0.7 }: { from: number; to: number; count: number; width?: number },
) =>
  bluntLine(
    colour,
    width,
    times(count, k => {
      const angle = (2 * Math.PI * k) / count;
      const [right, up] = [Math.sin(angle), Math.cos(angle)];
      return `M${x + right * from} ${y - up * from}L${x + right * to} ${y - up * to}`;
    }),
  );

/** Places on a circle, from the top with the clock. `turn` is in whole turns. */
export const onCircle = (turn: number, radius: number, [x, y]: Point = [0, 0]): Point => [
  x + Math.sin(turn * 2 * Math.PI) * radius,
  y - Math.cos(turn * 2 * Math.PI) * radius,
];
