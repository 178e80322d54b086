/** The only source of chance in a kick: the same source and the same swipe give the same shot everywhere. */
export type RandomSource = {
  /** A number in [0, 1). */
  next(): number;
  range(a: number, b: number): number;
};

/** A whole number from 0 to n − 1. */
export const randomBelow = (random: RandomSource, n: number): number => Math.floor(random.next() * n);

/** Always draws the middle of the range, so that a swipe gives its shot without any random error. */
export const neutralRandom: RandomSource = {
  next: () => 0.5,
  range: (a, b) => (a + b) / 2,
};

/**
 * Random numbers (mulberry32) that follow from one 32-bit seed, so that a kick is the same on every device:
 * `const random = seededRandom(seed); … random.next()`.
 */
export const seededRandom = (seed: number): RandomSource => {
  let state = seed >>> 0;
  const next = () => {
    state = (state + 1831565813) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
  return { next, range: (a, b) => a + (b - a) * next() };
};
