const scales: [size: number, letter: string][] = [
  [1e12, 'T'],
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
];

/** An exact amount: 1,234,567. */
export const groups = (value: number): string => {
  const rounded = Math.round(value);
  const digits = String(Math.abs(rounded)).replace(/\B(?=(\d{3})+$)/g, ',');
  return rounded < 0 ? `-${digits}` : digits;
};

/** For wallets and counters, where room is short: 99,999, then 100K, 1.2M. */
export const shortNumber = (value: number): string => {
  const whole = Math.floor(value);
  const size = Math.abs(whole);
  const scale = size >= 100_000 && scales.find(([least]) => size >= least);
  if (!scale) return groups(whole);
  const [unit, letter] = scale;
  // Cut, never rounded up: nobody should read more money than they have.
  const short = size < 10 * unit ? Math.floor(size / (unit / 10)) / 10 : Math.floor(size / unit);
  return `${whole < 0 ? '-' : ''}${short}${letter}`;
};

/** A score or an amount, which is never below 0. */
export const groupedNumber = (value: number): string => groups(Math.max(0, value));

/** A difference: +3, 0, -2. */
export const signedText = (value = 0): string =>
  (Math.round(value) > 0 ? '+' : '') + String(Math.round(value));
