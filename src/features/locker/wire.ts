import { hub } from '../../net/hub.ts';
import type { AppContext } from '../../shell/context.ts';
import { watchEnds, watchWalletNotices } from '../../stores/locker.ts';
import { forgetShopItems } from '../../stores/shop-items.ts';
import type { RoomArgs } from './room/opening.ts';

/** Registers every name that opens the shop or the locker: all of them open the same room. */
export const wireLocker = (game: AppContext) => {
  const { api, nav, router, session } = game;
  const openRoom = async (args: RoomArgs = {}) => {
    const { roomScreen } = await import('./room/screen.ts');
    router.go(roomScreen(game), args);
  };
  nav.register('locker', (_, args) => openRoom(args));
  nav.register('shop', (_, args) => openRoom({ tab: args?.tab, folder: args?.folder }));
  nav.register('item', (_, { item }) => item && openRoom({ item }));
  nav.register('shirt', () => openRoom({ tab: 'gear', folder: 'jersey', shirt: true }));
  nav.register('celebrations', (_, args) =>
    openRoom({ tab: 'looks', folder: args?.tab === 'stickers' ? 'stickers' : 'celebrations' }),
  );

  watchWalletNotices(hub, session);
  watchEnds(api, session);
  let owner: string | undefined;
  nav.onSession(player => {
    if (player?.id !== owner) forgetShopItems();
    owner = player?.id;
  });
};
