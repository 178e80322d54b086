// Outlines and frames that the pictures of match items share.
import { seededRandom } from '../../src/sim/random.ts';
import type { Point } from '../tools/pen/marks.ts';
import { onCircle } from '../tools/pen/signs.ts';
import { several } from '../tools/several.ts';

/** The outline of a closed line that bends round each of the points. */
export const rounded = (points: Point[]) => {
  const halfway = (index: number) => {
    const [a, b] = [points[index % points.length], points[(index + 1) % points.length]];
    return `${(a[0] + b[0]) / 2} ${(a[1] + b[1]) / 2}`;
  };
  const bends = points.map((_, index) => {
    const corner = points[(index + 1) % points.length];
    return `Q${corner.join(' ')} ${halfway(index + 1)}`;
  });
  return `M${halfway(0)}${bends.join('')}z`;
};

type Splash = { seed: number; arms: number; outer: number; inner: number; middle?: Point };

/** The outline of something soft that has hit a wall: arms of all lengths, each with a round end. */
export const splash = ({ seed, arms, outer, inner, middle }: Splash) => {
  const random = seededRandom(seed).next;
  const arm = (index: number) => {
    const at = (index + random() * 0.3) / arms;
    const reach = inner + (outer - inner) * (0.35 + 0.65 * random());
    const half = (0.14 + 0.1 * random()) / arms;
    const neck = inner * (0.9 + 0.15 * random());
    return [
      [-half * 0.7, neck],
      [-half, reach],
      [half, reach],
      [half * 0.7, neck],
    ].map(([aside, radius]) => onCircle(at + aside, radius, middle));
  };
  return rounded(several(arms, arm).flat());
};

type Between = { seed: number; count: number; near: number; far: number };

/** Strews marks between two circles; `draw` gets each one's place and a number from 0 to 1 to vary by. */
export const strewnBetween = (
  { seed, count, near, far }: Between,
  draw: (at: Point, vary: number) => string,
) => {
  const random = seededRandom(seed).next;
  return several(count, index =>
    draw(onCircle((index + random()) / count, near + (far - near) * random()), random()),
  ).join('');
};

export const blurFilter = (id: string, by: number) =>
  `<filter id="${id}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${by}"/></filter>`;

/** A square picture with its origin in the middle, `reach` units to each edge. */
export const centred = (pixels: number, reach: number, ...content: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${pixels}" viewBox="${-reach} ${-reach} ${2 * reach} ${2 * reach}">${content.join('')}</svg>`;

export const heartPath = 'M0 38C-52 2-44-36-20-36C-8-36-2-28 0-20C2-28 8-36 20-36C44-36 52 2 0 38z';
export const boltPath = 'M10-44L-24 6H-4L-12 44L24-10H4z';
