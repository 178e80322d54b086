// Celebrations and sticker packs come from the server in one record, which both folders read and update.
import { cacheFor } from '../../../net/cache.ts';
import type { CelebrationState } from '../../../rules/items/locker.ts';
import type { Price } from '../../../rules/money/money.ts';
import type { RoomController } from '../frame/controller.ts';
import type { Source } from './rack.ts';

const cacheKey = 'shop:celebrations';

export const celebrationSource = ({ game: { api } }: RoomController): Source<CelebrationState> => ({
  atHand: cacheFor(api).peek(cacheKey),
  load: () => cacheFor(api).getOrLoad(cacheKey, () => api.call('GET /celebrations')),
});

export const keepCelebrations = (room: RoomController, state: CelebrationState) =>
  cacheFor(room.game.api).set(cacheKey, state);

type Ware = { id: string; name: string; price: Price };

/** Buys a celebration or a sticker pack. Returns null when nothing was bought; the player has been told then. */
export const buyCelebrationWare = async (
  room: RoomController,
  tapped: Element,
  key: string,
  { id, name, price }: Ware,
) => {
  const answer = await room.till.pay(tapped, { key: `${key}:${id}`, name, price }, requestId =>
    room.game.api.call('POST /celebrations/buy', { body: { item: id, requestId } }),
  );
  if (answer) room.till.paid(answer);
  return answer?.state ?? null;
};
