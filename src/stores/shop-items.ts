// The shop's items that any screen has loaded so far.
import type { Api } from '../net/api.ts';
import { itemTwins } from '../rules/items/ids.ts';
import type { ShopItem } from '../rules/money/shop.ts';

const seen = new Map<string, ShopItem>();

export const rememberShopItems = (items: readonly (ShopItem | null | undefined)[]) => {
  for (const item of items) if (item) seen.set(item.id, item);
};

/** Forgets all items. Needed when the player changes, as the records say what one player owns and may buy. */
export const forgetShopItems = () => seen.clear();

export const seenShopItem = (id: string) => seen.get(id) ?? null;

/**
 * Loads the shop's tabs one after another until one has the item. Returns null when none does. A jersey that is cut for
 * boys and for girls is found in the cut that the player would wear, as the shop lists no other.
 */
export const findShopItem = async (api: Api, id: string) => {
  const find = () => [id, ...itemTwins(id)].map(seenShopItem).find(Boolean) ?? null;
  for (const tab of ['featured', 'clothes', 'looks', 'items'] as const) {
    if (find()) break;
    const { featured, items } = await api.call('GET /shop', { query: { tab } });
    rememberShopItems([featured, ...items]);
  }
  return find();
};
