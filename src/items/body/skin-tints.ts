/**
 * One a skin tone, in the locker's order: factors on the default skin in linear light. The body's pictures are painted
 * with them, and bare hands are tinted with them.
 */
export const skinTints: readonly [red: number, green: number, blue: number][] = [
  [1, 1, 1],
  [1.01, 0.985, 0.72],
  [1.01, 0.9, 0.56],
  [0.3, 0.1, 0.07],
  [0.34, 0.64, 0.66],
  [0.52, 0.74, 0.96],
  [0.73, 1.12, 1.51],
  [0.47, 1.01, 1.43],
  [0.73, 0.98, 1],
];
