/*
 * Picks item ids slot by slot from one seeded sequence, so the order of slots and entries matters
 * too.
 */
import { type ItemModelEntry, type ItemSlot, itemSlots } from '../../../src/rules/items/models.ts';

const alwaysWorn: readonly ItemSlot[] = ['kit', 'boots', 'gloves', 'hair'];
const extraChance = 0.25;

/** A random outfit without a ball, the same for the same entries and seed. */
export const demoOutfit = (entries: readonly ItemModelEntry[], seed: number): string[] => {
  let state = Math.imul(seed + 1, 2654435761) >>> 0;
  const draw = () => {
    state = (Math.imul(state ^ (state >>> 15), 2246822519) + 2654435769) >>> 0;
    // Stays below 1, so 0.99 among 4 choices gives index 3, never 4.
    return state / 2 ** 32;
  };
  return itemSlots.flatMap(slot => {
    const choice = slot === 'ball' ? [] : entries.filter(entry => entry.slot === slot);
    // An empty slot or one that is always worn skips this `draw`, which shifts the later picks.
    const worn = choice.length > 0 && (alwaysWorn.includes(slot) || draw() < extraChance);
    return worn ? [choice[Math.floor(draw() * choice.length)].id] : [];
  });
};
