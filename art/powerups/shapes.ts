// Outlines and fills that the pictures of match items share.
import { seededRandom } from '../../src/sim/random.ts';

export type Point = readonly [x: number, y: number];

export const times = <Thing>(count: number, make: (index: number) => Thing): Thing[] =>
  Array.from({ length: count }, (_, index) => make(index));

/** Angles are in turns, from the top and with the clock. */
export const onCircle = (turns: number, radius: number, [x, y]: Point = [0, 0]): Point => [
  x + Math.sin(turns * 2 * Math.PI) * radius,
  y - Math.cos(turns * 2 * Math.PI) * radius,
];

const spell = ([x, y]: Point) => `${x.toFixed(1)} ${y.toFixed(1)}`;

export const polygon = (points: Point[]) => `M${points.map(spell).join('L')}z`;

/** A closed line that bends round each of the points. */
export const rounded = (points: Point[]) => {
  const halfway = (index: number) => {
    const [a, b] = [points[index % points.length], points[(index + 1) % points.length]];
    return spell([(a[0] + b[0]) / 2, (a[1] + b[1]) / 2]);
  };
  return `M${halfway(0)}${points.map((_, index) => `Q${spell(points[(index + 1) % points.length])} ${halfway(index + 1)}`).join('')}z`;
};

export const star = (tips: number, outer: number, inner: number, middle?: Point) =>
  polygon(times(tips * 2, corner => onCircle(corner / tips / 2, corner % 2 ? inner : outer, middle)));

/** Something soft that has hit a wall: arms of all lengths, each with a round end. */
export const splash = (seed: number, arms: number, outer: number, inner: number, middle?: Point) => {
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
  return rounded(times(arms, arm).flat());
};

/** Small things strewn between two circles; `draw` gets a place and a share by which to vary each. */
export const strewn = (
  seed: number,
  count: number,
  [near, far]: Point,
  draw: (at: Point, share: number) => string,
) => {
  const random = seededRandom(seed).next;
  return times(count, index =>
    draw(onCircle((index + random()) / count, near + (far - near) * random()), random()),
  ).join('');
};

export const dot = ([x, y]: Point, radius: number, fill: string, more = '') =>
  `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${radius.toFixed(1)}" fill="${fill}" ${more}/>`;

export const fill = (path: string, paint: string, more = '') => `<path d="${path}" fill="${paint}" ${more}/>`;

export const line = (path: string, paint: string, width: number, more = '') =>
  `<path d="${path}" fill="none" stroke="${paint}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;

export const moved = (transform: string, ...content: string[]) =>
  `<g transform="${transform}">${content.join('')}</g>`;

const stops = (colours: string[]) =>
  colours
    .map((colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`)
    .join('');

/** A fill that is lit from the upper left. */
export const lit = (id: string, ...colours: string[]) =>
  `<radialGradient id="${id}" cx=".38" cy=".3" r=".8">${stops(colours)}</radialGradient>`;

export const downwards = (id: string, ...colours: string[]) =>
  `<linearGradient id="${id}" x2="0" y2="1">${stops(colours)}</linearGradient>`;

export const blur = (id: string, by: number) =>
  `<filter id="${id}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${by}"/></filter>`;

/** A square picture with its origin in the middle, `reach` units to each edge. */
export const centred = (pixels: number, reach: number, ...content: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${pixels}" viewBox="${-reach} ${-reach} ${2 * reach} ${2 * reach}">${content.join('')}</svg>`;

export const heartPath = 'M0 38C-52 2-44-36-20-36C-8-36-2-28 0-20C2-28 8-36 20-36C44-36 52 2 0 38z';
export const boltPath = 'M10-44L-24 6H-4L-12 44L24-10H4z';
