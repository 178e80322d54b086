/*
 * Connects the fun rooms store with the rest of the app: the waiting room, the start of a match,
 * the pill and the chat. The chat gets its views and actions as hooks, so it needs no import of
 * this feature. The waiting room and the builder are loaded only when first needed.
 */
import { pinWornModels } from '../../../items/models/cache.ts';
import type { FunStart } from '../../../rules/fun.ts';
import { outfitOf } from '../../../rules/outfit-art.ts';
import type { AppContext } from '../../../shell/context.ts';
import { setChatFunHooks } from '../../../stores/chat/panel.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { textCatalogue } from '../../../text/index.ts';
import { busy, toast } from '../../../ui/index.ts';
import { prefetchStadiumPack } from '../../../world/stadium/gate.ts';
import { chosenStadium } from '../../play/live/args.ts';
import { setChatFunViews } from '../chat/fun-views.ts';
import { chatFunViews } from './chat-cards.ts';
import { mountWaitingPill } from './pill.ts';

const failed = () => toast(textCatalogue.ui.failed, 'bad');

export const wireFunRooms = (game: AppContext) => {
  const { nav } = game;
  // Does nothing until the waiting room's module has loaded, since before that there is no panel
  // to close.
  let closeRoom = () => {};

  const open = () =>
    import('./waiting-room.ts').then(({ openFunRoom, closeFunPanel }) => {
      closeRoom = closeFunPanel;
      openFunRoom();
    }, failed);

  const startMatch = (funStart: FunStart) => {
    const { stadiumModel, stadium, rosters } = funStart;
    // The stadium and the outfits of both sides start loading before the match opens, and nothing
    // here waits for them.
    prefetchStadiumPack(chosenStadium(stadiumModel) ?? stadium);
    void pinWornModels([...rosters.home, ...rosters.away].flatMap(outfitOf));
    nav.open('match', { funStart });
  };

  // `close` looks up `closeRoom` at each call. Passing the variable itself would keep the empty
  // function for good.
  funRooms.setModalHooks({ open, close: () => closeRoom() });
  funRooms.setOnStart(startMatch);
  // Comes after the hooks are set, so whatever it triggers finds them in place.
  funRooms.start();
  mountWaitingPill(game, open);
  setChatFunViews(chatFunViews);
  setChatFunHooks({
    enabled: funRooms.funEnabled,
    equalStatValue: () => funRooms.publicConfig().equalStatValue,
    myRoomId: () => funRooms.currentRoom?.id ?? null,
    onCreate: (tab, channel) =>
      channel && import('./builder.ts').then(({ openFunBuilder }) => openFunBuilder(tab, channel), failed),
    onJoin: ({ roomId }, button) => button && busy(button, () => funRooms.joinRoom(roomId)),
    onOpenRoom: open,
    onWatch: ({ creator: { id } }, btn) => id && nav.open('watchPlayer', { id, name: '', btn }),
    onRoomChange: funRooms.onChange,
  });
};
