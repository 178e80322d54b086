/*
 * Connects the shop and the locker to the rest of the game when it starts. Each registered name
 * turns its own arguments into those of the room, whose code is loaded only when one of them is
 * opened. Beside that, the wallet's notices and the ends of items are watched for the session, and
 * the shop items that were seen are forgotten when another player takes over.
 */
import { hub } from '../../net/hub.ts';
import type { AppContext } from '../../shell/context.ts';
import { watchEnds, watchWalletNotices } from '../../stores/locker.ts';
import { forgetShopItems } from '../../stores/shop-items.ts';
import type { RoomArgs } from './room/opening.ts';

/** Registers every name that opens the shop or the locker: all of them open the same room. */
export const wireLocker = (game: AppContext) => {
  const { api, nav, session } = game;
  const room = async (args: RoomArgs = {}) => (await import('./room/screen.ts')).roomScreen(game, args);
  nav.registerScreen('locker', (_, args) => room(args));
  nav.registerScreen('shop', (_, args) => room({ tab: args?.tab, folder: args?.folder }));
  nav.registerScreen('item', (_, { item }) => room({ item }));
  nav.registerScreen('shirt', () => room({ tab: 'gear', folder: 'jersey', shirt: true }));
  // Only the tab 'stickers' leads to the stickers; any other tab, or none, opens the celebrations.
  nav.registerScreen('celebrations', (_, args) =>
    room({ tab: 'looks', folder: args?.tab === 'stickers' ? 'stickers' : 'celebrations' }),
  );

  watchWalletNotices(hub, session);
  watchEnds(api, session);
  let owner: string | undefined;
  nav.onSession(player => {
    // The session may be announced again for the same player, and the items are kept then. A
    // different id clears them, and so does signing out, where the id becomes undefined.
    if (player?.id !== owner) forgetShopItems();
    owner = player?.id;
  });
};
