/** The only source of chance in a kick: the same source and the same swipe give the same shot everywhere. */
export type RandomSource = {
  /** A number in [0, 1). */
  next(): number;
  range(a: number, b: number): number;
};

/** A whole number from 0 to n − 1. */
export const randomBelow = (random: RandomSource, n: number): number => Math.floor(random.next() * n);

/** Takes the middle of every draw: what a swipe does when nothing trembles. */
export const neutralRandom: RandomSource = {
  next: () => 0.5,
  range: (a, b) => (a + b) / 2,
};

/** The mulberry32 generator: one 32-bit seed gives the same kick on every device. */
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
