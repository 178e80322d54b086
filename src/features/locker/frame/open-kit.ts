import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import type { RoomController } from './controller.ts';
import { loadKit } from './shelves.ts';

/** Opens a set's page when only its id is known. Does nothing if the page that asked has been closed meanwhile. */
export const openKitById = async (room: RoomController, id: string, asker: Element) => {
  const list = await loadKit(room.game.api, id).catch(() => null);
  const kit = list?.kits?.[0];
  if (!kit) toast(textCatalogue.locker.failed, 'bad');
  else if (asker.isConnected) room.open({ kind: 'kit', kit });
};
