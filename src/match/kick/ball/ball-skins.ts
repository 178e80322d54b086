/*
 * Offers the item models as ball skins, either at once from what is already loaded or by loading
 * catalogue, pack and model in turn.
 */
import { fetchItemModel, holdItemModel, readyItemModel } from '../../../items/models/cache.ts';
import { itemModelEntry, loadItemModelCatalogue } from '../../../items/models/catalogue.ts';
import { ensurePacks, hasPack } from '../../../net/content/assets.ts';
import { itemPackId } from '../../../rules/items/ids.ts';
import type { BallSkins } from './ball-swapper.ts';

/** The ball items, as skins of the match ball. */
export const itemBallSkins: BallSkins = {
  ready: id => (hasPack(itemPackId(id)) ? (readyItemModel(id)?.scene ?? null) : null),
  hold: holdItemModel,
  async fetch(id, stillWanted) {
    await loadItemModelCatalogue();
    // The slot is known only after the catalogue has loaded. `stillWanted` is asked after each of
    // the first two waits, so that an outdated wish starts no further loading.
    if (!stillWanted() || itemModelEntry(id)?.slot !== 'ball') return null;
    const state = await ensurePacks([itemPackId(id)], { priority: 'match' });
    return state === 'ready' && stillWanted() ? (await fetchItemModel(id, 'match')).scene : null;
  },
};
