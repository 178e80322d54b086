// The shop's items as far as any screen has seen them.
import type { Api } from '../net/api.ts';
import type { ShopItem } from '../rules/shop.ts';

const seen = new Map<string, ShopItem>();

export const rememberShopItems = (items: readonly (ShopItem | null | undefined)[]) => {
  for (const item of items) if (item) seen.set(item.id, item);
};

/** They say what one player owns and may buy: the next one mustn't see them. */
export const forgetShopItems = () => seen.clear();

export const seenShopItem = (id: string) => seen.get(id) ?? null;

/** Goes through the shop's tabs until one holds it; null when none does. */
export const findShopItem = async (api: Api, id: string) => {
  for (const tab of ['featured', 'clothes', 'looks', 'items'] as const) {
    if (seen.has(id)) break;
    const { featured, items } = await api.call('GET /shop', { query: { tab } });
    rememberShopItems([featured, ...items]);
  }
  return seenShopItem(id);
};
