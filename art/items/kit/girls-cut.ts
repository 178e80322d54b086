import type { KitLook } from './look.ts';

/** The same kit on the slimmer body, with a skirt unless something hangs there already. */
export const girlsCut = (look: KitLook): KitLook => {
  const { wear = '' } = look;
  return {
    ...look,
    cut: 'girl',
    wear: /skirt|gown|coatTails|fronds/i.test(wear) ? wear : `${wear} skirt:1,2`.trim(),
  };
};
