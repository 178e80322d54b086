import { splitLook } from '../../rules/look.ts';
import { type FigureDresser, figuresDressing } from './dresser.ts';

/**
 * A figure hides until it has all its things. Where nobody can wait for them, it comes without those that are still on
 * their way. Answers whether there were any.
 */
export const comeWithoutLateThings = (dresser: FigureDresser, outfit: readonly string[]) => {
  if (!figuresDressing.has(dresser.root)) return false;
  const { ids } = splitLook(outfit);
  const look = outfit.filter(entry => !ids.includes(entry));
  void dresser.set([...dresser.outfit.ids().values(), ...look], 0);
  return true;
};
