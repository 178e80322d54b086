import { textCatalogue } from '../../../../text/index.ts';
import { toast } from '../../../../ui/notices.ts';
import type { RoomController } from '../controller.ts';
import { loadKit } from '../shelves.ts';

/** Opens the page of a set of which only the id is known, unless the page that asked has gone meanwhile. */
export const openKitById = async (room: RoomController, id: string, asker: Element) => {
  const list = await loadKit(room.game.api, id).catch(() => null);
  const kit = list?.kits?.[0];
  if (!kit) toast(textCatalogue.locker.failed, 'bad');
  else if (asker.isConnected) room.open({ kind: 'kit', kit });
};
