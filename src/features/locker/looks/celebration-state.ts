// Celebrations and sticker packs come in one record, which both folders keep up to date.
import { cacheFor } from '../../../net/cache.ts';
import type { CelebrationState } from '../../../rules/locker.ts';
import type { Price } from '../../../rules/money.ts';
import type { RoomController } from '../room/controller.ts';
import type { Source } from './rack.ts';

const cacheKey = 'shop:celebrations';

export const celebrationSource = ({ game: { api } }: RoomController): Source<CelebrationState> => ({
  atHand: cacheFor(api).peek(cacheKey),
  load: () => cacheFor(api).getOrLoad(cacheKey, () => api.call('GET /celebrations')),
});

export const keepCelebrations = (room: RoomController, state: CelebrationState) =>
  cacheFor(room.game.api).set(cacheKey, state);

type Ware = { id: string; name: string; price: Price };

/** null when nothing was bought, which the player has been told. */
export const buyCelebrationWare = async (
  room: RoomController,
  tapped: Element,
  key: string,
  { id, name, price }: Ware,
) => {
  if (!(await room.canPay(price, name))) return null;
  const answer = await room.act(tapped, `${key}:${id}`, requestId =>
    room.game.api.call('POST /celebrations/buy', { body: { item: id, requestId } }),
  );
  if (answer) room.paid(answer);
  return answer?.state ?? null;
};
