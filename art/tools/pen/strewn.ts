import { chance } from '../chance.ts';
import { times } from './marks.ts';

/**
 * Strews marks over an oval of radius `wide` and `high`, the same on every run. `draw` gets each one's place and a
 * number from 0 to 1 to vary by.
 */
export const strewn = (
  count: number,
  [x, y, wide, high]: [number, number, number, number],
  draw: (x: number, y: number, vary: number) => string,
) => {
  const next = chance(count * 977 + wide);
  return times(count, index => {
    const [far, angle] = [Math.sqrt((index + 0.5) / count), index * 2.4 + next() * 0.5];
    return draw(x + Math.cos(angle) * far * wide, y + Math.sin(angle) * far * high, next());
  });
};
