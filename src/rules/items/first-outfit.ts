import type { Body } from '../people/people.ts';

const forBoth = ['boot-001', 'glove-001', 'ball-001'];

/** What every new player wears. The form in which they choose their name shows it already. */
export const firstOutfit: Record<Body, string[]> = {
  boy: ['kit-001', 'hair-001', 'eyes-001', 'mouth-001', ...forBoth],
  girl: ['kit-022', 'hair-021', 'eyes-016', 'mouth-013', ...forBoth],
};
