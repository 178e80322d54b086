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
  const startMatch = (funStart: FunStart) => {
    const { stadiumModel, stadium, rosters } = funStart;
    closeChat();
    prefetchStadiumPack(chosenStadium(stadiumModel) ?? stadium);
    void pinWornModels([...rosters.home, ...rosters.away].flatMap(outfitOf));
    game.nav.open('match', { funStart });
  };
  tellFunNews(funRooms, startMatch);
  mountWaitingPill(game, openRoomFromNotice);
  funRooms.start();
};
