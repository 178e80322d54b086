import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';

/** Shows the sheet of the room that the player sits in. */
export const openWaitingRoom = () =>
  import('./waiting-room.ts').then(
    ({ openFunRoom }) => openFunRoom(),
    () => toast(textCatalogue.ui.failed, 'bad'),
  );
