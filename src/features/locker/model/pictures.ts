import { resilientPicture, shopMatchItemIds } from '../../../panels/item-pictures.ts';
import { itemIdOf } from '../../../rules/items/models.ts';
import type { ShopItem, ShopKit } from '../../../rules/money/shop.ts';
import { folderArtKey, isToken } from './folders.ts';
import { piecesOf } from './kits.ts';

export const folderPicture = (folder: string) =>
  resilientPicture({ pack: '', path: `ui/folder-${folderArtKey(folder)}.webp` }, 'folder');

/** The item whose picture stands for a whole set. */
export const kitPictureId = (kit: Pick<ShopKit, 'parts'>) => {
  const ids = piecesOf(kit);
  return ids.find(id => id.startsWith('kit-')) ?? ids[0] ?? '';
};

/** False for items without a picture: a newer server may list things that this game doesn't know. */
export const isShopVisible = (id: string) =>
  itemIdOf(id) !== null || id === 'luckybag' || isToken(id) || shopMatchItemIds.includes(id);

export const isWearable = ({ kind }: Pick<ShopItem, 'kind'>) => kind === 'gear' || kind === 'look';

/** Whether the item can be tried on and seen in 3D. */
export const hasModel = (item: Pick<ShopItem, 'id' | 'kind'>) =>
  isWearable(item) && itemIdOf(item.id) !== null;
