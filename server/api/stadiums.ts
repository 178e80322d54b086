import type { StadiumEntry } from '../../src/net/hub-messages.ts';
import type { Api } from '../calls.ts';
import { levelOf } from '../levels.ts';
import { refuse } from '../refusals.ts';
import { lobbyFor, peopleIn } from '../rooms/lobby.ts';
import { isHome, isStadiumId, kicksEach, stadiumModel, stadiums as table } from '../stadiums.ts';

export const stadiums: Api = {
  'GET /stadiums': ({ player }) => {
    const level = levelOf(player.xp);
    return {
      stadiums: table.map(
        (stadium): StadiumEntry => ({
          ...stadium,
          feeNow: stadium.fee,
          halfFee: false,
          kicksEach,
          itemsOn: true,
          open: level >= stadium.minLevel,
          locked: level >= stadium.minLevel ? null : { error: 'level', level: stadium.minLevel },
          home: isHome(stadium, level),
          lower: false,
          online: peopleIn(stadium.id),
          streak: 0,
          model: stadiumModel,
        }),
      ),
    };
  },

  'GET /lobby/:stadium': ({ player, params: { stadium } }) =>
    isStadiumId(stadium) ? lobbyFor(player.id, stadium) : refuse('unknownStadium'),
};
