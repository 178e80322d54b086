import { isIconPowerup, itemIconPackId, itemIdPattern } from '../../rules/items/ids.ts';
import { itemIdOf } from '../../rules/items/models.ts';
import { itemPicturePath } from '../../rules/items/places.ts';

/** A picture among the game's files. `pack` is empty when none is known. */
export type PictureRef = { pack: string; path: string };

/** Whatever a screen holds: an item's id, a record of an item, a path, or a pack and a path. */
export type PictureSource = string | { item: string } | { pack?: string; path?: string } | null | undefined;

const ofItem = (id: string): PictureRef | null =>
  itemIdOf(id) || isIconPowerup(id) ? { pack: itemIconPackId(id), path: itemPicturePath(id) } : null;

const ofPath = (path: string): PictureRef | null => {
  const steps = path.split('/');
  if (path.startsWith('icons/')) return { pack: steps[1] ? `icons.${steps[1]}` : '', path };
  if (!path.startsWith('models/items/')) return null;
  const name = steps.at(-1)!.replace(/\.webp$/i, '');
  return { pack: itemIdPattern.test(name) ? itemIconPackId(name) : '', path };
};

export const iconSource = (source: PictureSource): PictureRef | null => {
  if (!source) return null;
  if (typeof source === 'string') return ofItem(source.trim()) ?? ofPath(source.trim().replace(/^\/+/, ''));
  if ('item' in source) return ofItem(source.item);
  return source.path ? { pack: source.pack ?? '', path: source.path } : null;
};
