import { textCatalogue } from '../../../text/index.ts';
import { closeLayers } from '../../../ui/layers/close-layers.ts';
import { toast } from '../../../ui/notices/notices.ts';

/** Shows the sheet of the room that the player sits in. */
export const openWaitingRoom = () =>
  import('./waiting-room.ts').then(
    ({ openFunRoom }) => openFunRoom(),
    () => toast(textCatalogue.ui.failed, 'bad'),
  );

/** For taps on a notice, which may lie over another sheet: the room takes that sheet's place. */
export const openRoomFromNotice = () => {
  closeLayers();
  return openWaitingRoom();
};
