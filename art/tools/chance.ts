import { seededRandom } from '../../src/sim/random.ts';

/** Random numbers from 0 to 1, the same on every run: `const next = chance(7); next()`. */
export const chance = (seed: number) => seededRandom(seed).next;

/** Soft hills and dips between 0 and 1 over the plane; repeats after `period` steps. */
export const softNoise = (seed: number, period = 256) => {
  const next = chance(seed);
  const heights = Float32Array.from({ length: period * period }, next);
  const at = (x: number, y: number) =>
    heights[(((y % period) + period) % period) * period + (((x % period) + period) % period)];
  const ease = (t: number) => t * t * (3 - 2 * t);
  return (x: number, y: number) => {
    const [x0, y0] = [Math.floor(x), Math.floor(y)];
    const [u, v] = [ease(x - x0), ease(y - y0)];
    const top = at(x0, y0) * (1 - u) + at(x0 + 1, y0) * u;
    const bottom = at(x0, y0 + 1) * (1 - u) + at(x0 + 1, y0 + 1) * u;
    return top * (1 - v) + bottom * v;
  };
};
