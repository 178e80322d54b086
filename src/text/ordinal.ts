const endings = ['th', 'st', 'nd', 'rd'];

/** 1st, 2nd, 3rd, 4th, 11th, 21st … */
export const ordinal = (n: number): string => {
  const size = Math.abs(n) % 100;
  return `${n}${((size < 11 || size > 13) && endings[size % 10]) || 'th'}`;
};
