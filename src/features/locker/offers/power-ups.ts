// The packs of power-ups that are offered on the card after a lost match.
import { invalidateCaches } from '../../../net/cache.ts';
import { fetchItemPicture, lazyPicture, shopMatchItemIds } from '../../../panels/item-pictures.ts';
import { moneyOf } from '../../../rules/money/money.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import type { Shell } from '../../../shell/context.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import { localItemName } from '../../../text/item-names.ts';
import { busy, errorBodyOf } from '../../../ui/busy.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { isAnswerLost } from '../../../ui/request-ids.ts';
import type { PackOffer } from '../../play/live/result/hooks.ts';

type Buyer = Pick<Shell, 'api' | 'session'>;

const mostOffers = 3;

const isHot = ({ tags }: ShopItem) => tags.includes('hot');

const pickHotPacks = (items: readonly ShopItem[]) =>
  items
    .filter(
      ({ id, locked, price }) => id.startsWith('pack-') && shopMatchItemIds.includes(id) && !locked && price,
    )
    .sort((a, b) => Number(isHot(b)) - Number(isHot(a)))
    .slice(0, mostOffers);

const offerOf = ({ api, session }: Buyer, pack: ShopItem): PackOffer => {
  const name = localItemName(pack);
  // One request id for each offer, so that it is bought once, however often it is tapped.
  const body = { item: pack.id, requestId: api.newRequestId() };
  return {
    name,
    art: lazyPicture(fetchItemPicture(pack.id)),
    count: pack.pack?.size ?? 1,
    price: moneyOf(pack.price!),
    hot: isHot(pack),
    async onBuy(button) {
      if (button.disabled) return;
      const words = textCatalogue.locker;
      const result = await busy(button, () => api.call('POST /shop/buy', { body }));
      if (!result.ok) {
        // The player has already been told why the server refused.
        if (result.reason === 'timeout' || !errorBodyOf(result.error)) toast(words.failed, 'bad');
        if (result.reason === 'error' && !isAnswerLost(result.error)) return;
        // The server may have sold it all the same.
        invalidateCaches(api, 'shop:');
        session.refreshMe().catch(() => {}); // The next screen asks again.
        return;
      }
      // Another tap would send the same request id: the server would answer with success again, but sell nothing.
      button.disabled = true;
      session.patchMe({ wallet: result.value.wallet });
      invalidateCaches(api, 'shop:');
      playSound('buy');
      toast(words.bought(name), 'good');
    },
  };
};

/** Returns null when the shop can't be loaded, or has no pack to offer. */
export const powerUpOffers = async (buyer: Buyer) => {
  const list = await buyer.api
    .call('GET /shop', { query: { tab: 'items', folder: 'items' } })
    .catch(() => null);
  const packs = pickHotPacks(list?.items ?? []);
  return packs.length > 0 ? packs.map(pack => offerOf(buyer, pack)) : null;
};
