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

/** Of a jersey that is cut for boys and for girls, the shop lists only the cut that the player would wear. */
const seenInAnyCut = (id: string) => [id, ...itemTwins(id)].map(seenShopItem).find(Boolean);

/**
 * Finds items in the shop, each under the id that was asked for. Its tabs are loaded one after another until all are
 * there; what the shop doesn't have is left out.
 */
export const findShopItems = async (api: Api, ids: readonly string[]) => {
  for (const tab of ['featured', 'clothes', 'looks', 'items'] as const) {
    if (ids.every(seenInAnyCut)) break;
    const { featured, items } = await api.call('GET /shop', { query: { tab } });
    rememberShopItems([featured, ...items]);
  }
  const found = new Map<string, ShopItem>();
  for (const id of ids) {
    const item = seenInAnyCut(id);
    if (item) found.set(id, item);
  }
  return found;
};
