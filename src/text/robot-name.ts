const names = ['Max', 'Otto', 'Ada', 'Nico', 'Mia', 'Felix', 'Zoe', 'Hugo'];

/** The first name of robot number n, the same in every language; numbers start at 1. */
export const robotName = (n: number): string => names[(n - 1) % names.length]!;
