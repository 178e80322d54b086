import { itemForBody } from '../../rules/items/ids.ts';
import { splitLook } from '../../rules/items/look.ts';
import { readyItemModel } from '../models/cache.ts';
import { type FigureDresser, figuresDressing } from './dresser.ts';

/**
 * Shows a figure that is still hidden for its dressing, without the items that are still loading. For places where
 * nobody can wait for them. Returns whether it did: false when the figure wasn't hidden, or is being dressed anew.
 */
export const comeWithoutLateThings = async (dresser: FigureDresser, outfit: readonly string[]) => {
  if (!figuresDressing.has(dresser.root)) return false;
  const { ids, look } = splitLook(outfit);
  // The figure may still wear the clothes of whoever it was before, so only what belongs to this outfit stays.
  const worn = [...dresser.outfit.ids().values()];
  const isThere = (id: string) => worn.includes(id) || readyItemModel(id) !== null;
  const late = ids.filter(id => !isThere(itemForBody(id, look?.girl ? 'girl' : 'boy')));
  await dresser.set(
    outfit.filter(id => !late.includes(id)),
    0,
  );
  return !figuresDressing.has(dresser.root);
};
