import { pinWornModels } from '../../../items/models/cache.ts';
import { outfitOf } from '../../../rules/items/outfit-art.ts';
import type { FunStart } from '../../../rules/match/fun.ts';
import type { AppContext } from '../../../shell/context.ts';
import { closeChat } from '../../../stores/chat/panel.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { prefetchStadiumPack } from '../../../world/stadium/choice/gate.ts';
import { chosenStadium } from '../../play/live/args.ts';
import { tellFunNews } from './news.ts';
import { openRoomFromNotice } from './open-room.ts';
import { mountWaitingPill } from './pill.ts';

export const wireFunRooms = (game: AppContext) => {
  /**
   * The seat that the player takes or has taken. The server tells the start again after a lost connection, while the
   * match's stadium may still be loading, or the match may not have its own connection back yet.
   */
  let taken: string | null = null;
  const startMatch = async (funStart: FunStart) => {
    const { reservation, stadiumModel, stadium, rosters } = funStart;
    const seat = JSON.stringify(reservation);
    if (seat === taken) return;
    closeChat();
    prefetchStadiumPack(chosenStadium(stadiumModel) ?? stadium);
    void pinWornModels([...rosters.home, ...rosters.away].flatMap(outfitOf));
    taken = seat;
    game.nav.open('match', { funStart });
    await game.nav.opened();
    const isSeated = ['pairing', 'match'].includes(game.router.current ?? '');
    if (seat === taken && !isSeated) taken = null;
  };
  tellFunNews(funRooms, startMatch);
  mountWaitingPill(game, openRoomFromNotice);
  funRooms.start();
};
