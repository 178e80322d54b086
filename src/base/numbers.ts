/**
 * The value, but never below `low` or above `high`. NaN gives `low`, so that garbage never reaches a table index.
 */
export const clamp = (value: number, low: number, high: number): number =>
  value > low ? Math.min(value, high) : low;

export const radians = (degrees: number): number => (degrees * Math.PI) / 180;
export const degrees = (radians: number): number => (radians * 180) / Math.PI;

/** To the nearest whole number, halves upward, never −0. */
export const roundHalfUp = (value: number): number => Math.round(value) + 0;

export const clamp01 = (value: number): number => clamp(value, 0, 1);
export const lerp = (from: number, to: number, share: number): number => from + (to - from) * share;

/** Rises from 0 to 1, gently at both ends. */
export const smoothstep = (value: number): number => {
  const share = clamp01(value);
  return share * share * (3 - 2 * share);
};
