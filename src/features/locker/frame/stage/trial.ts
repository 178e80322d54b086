// What is being tried on.
import { itemCategoryOf } from '../../../../rules/items/ids.ts';
import type { TryOnRequest } from '../../../../rules/items/outfit-art.ts';
import { gearSlotOf, slotOfItem } from '../../../../rules/items/places.ts';
import type { ShopItem } from '../../../../rules/money/shop.ts';
import { seenShopItem } from '../../../../stores/shop-items.ts';
import { folderOfItemId } from '../../model/folders.ts';
import { hasModel } from '../../model/pictures.ts';
import type { LockerPage } from '../controller.ts';
import type { ViewedItem } from '../viewed-item.ts';

/** Something being tried on. `key` names it: an item's id, `kit:` and a set's id, or what a page has made up. */
export type Trial = TryOnRequest & { key: string; name: string; ids: readonly string[] };

const itemOnTrial = ({ key, name, ids, bigHandId }: Trial): ViewedItem | null => {
  if (bigHandId)
    return { id: bigHandId, name: name || bigHandId, kind: 'powerup', category: 'powerup', folder: 'items' };
  const [id] = ids;
  const worn = ids.length === 1 && slotOfItem(id);
  if (!worn) {
    const named = seenShopItem(key);
    return named && hasModel(named) ? named : null;
  }
  const slot = gearSlotOf(worn);
  const folder = folderOfItemId(id) ?? undefined;
  return (
    seenShopItem(id) ?? { id, name, kind: slot ? 'gear' : 'look', slot, category: itemCategoryOf(id), folder }
  );
};

/** The item that "See in 3D" opens with; null shows the whole player. */
export const itemInView = (page: LockerPage, picked: ShopItem | null, trial: Trial | null) => {
  if (page.kind === 'item' && hasModel(page.item)) return page.item;
  return picked ?? (trial && itemOnTrial(trial));
};
