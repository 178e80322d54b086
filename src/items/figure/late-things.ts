import { splitLook } from '../../rules/items/look.ts';
import { type FigureDresser, figuresDressing } from './dresser.ts';

/**
 * Shows a figure that is still hidden for its dressing, without the items that are still loading. For places where
 * nobody can wait for them. Returns whether the figure was hidden.
 */
export const comeWithoutLateThings = (dresser: FigureDresser, outfit: readonly string[]) => {
  if (!figuresDressing.has(dresser.root)) return false;
  const { ids } = splitLook(outfit);
  const look = outfit.filter(entry => !ids.includes(entry));
  void dresser.set([...dresser.outfit.ids().values(), ...look], 0);
  return true;
};
