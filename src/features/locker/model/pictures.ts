import { resilientPicture, shopMatchItemIds } from '../../../panels/item-pictures.ts';
import { itemIdOf } from '../../../rules/items/models.ts';
import type { ShopItem, ShopKit } from '../../../rules/shop.ts';
import { folderArtKey, isToken } from './folders.ts';

export const folderPicture = (folder: string) =>
  resilientPicture({ pack: '', path: `ui/folder-${folderArtKey(folder)}.webp` }, 'folder');

/** The item whose picture stands for a whole set. */
export const kitPictureId = ({ parts }: Pick<ShopKit, 'parts'>) => {
  const ids = parts.flatMap(({ items }) => items);
  return ids.find(id => id.startsWith('kit-')) ?? ids[0] ?? '';
};

/** A newer server may list things of which this game has no picture. */
export const isShopVisible = (id: string) =>
  itemIdOf(id) !== null || id === 'luckybag' || isToken(id) || shopMatchItemIds.includes(id);

export const isWearable = ({ kind }: Pick<ShopItem, 'kind'>) => kind === 'gear' || kind === 'look';

/** It can be tried on and seen in 3D. */
export const hasModel = (item: Pick<ShopItem, 'id' | 'kind'>) =>
  isWearable(item) && itemIdOf(item.id) !== null;
