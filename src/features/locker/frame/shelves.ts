// Loads the shop's lists, which the cache keeps for a short while.
import type { Api } from '../../../net/api.ts';
import { cacheFor, invalidateCaches } from '../../../net/cache.ts';
import type { ShopList, ShopQuery } from '../../../rules/money/shop.ts';
import { rememberShopItems } from '../../../stores/shop-items.ts';
import { isShopVisible } from '../model/pictures.ts';

const hotKey = 'shop:hot';
const folderKey = (folder: string) => `shop:folder:${folder}`;

const loadList = (api: Api, key: string, query: ShopQuery, force = false) => {
  const ask = async (): Promise<ShopList> => {
    const list = await api.call('GET /shop', { query });
    const items = list.items.filter(({ id }) => isShopVisible(id));
    rememberShopItems(items);
    return { ...list, items };
  };
  return cacheFor(api).getOrLoad(key, ask, { force });
};

export const loadFolder = (api: Api, folder: string) =>
  loadList(api, folderKey(folder), { tab: 'items', folder });
export const peekFolder = (api: Api, folder: string) => cacheFor(api).peek<ShopList>(folderKey(folder));

export const loadHot = (api: Api, force: boolean) => loadList(api, hotKey, { tab: 'hot' }, force);
export const peekHot = (api: Api) => cacheFor(api).peek<ShopList>(hotKey);

/** Loads a set: it is the first of `kits`, and its parts are in `items`. */
export const loadKit = (api: Api, kit: string, force = false) =>
  loadList(api, `shop:kit:${kit}`, { tab: 'items', kit }, force);

/** Forgets every list after a change: they all say what is owned, worn and fits the player's body. */
export const dropLists = (api: Api) => invalidateCaches(api, hotKey, 'shop:folder:', 'shop:kit:');
