import type { StadiumEntry } from '../../src/rules/lobby.ts';
import { isHome, isStadiumId, kicksEach, stadiumModel, stadiums as table } from '../../src/rules/stadiums.ts';
import type { Family } from '../frame/family.ts';
import { refuse } from '../frame/refusals.ts';
import { lobbyFor, peopleIn } from './lobby.ts';

export const stadiums: Family = {
  name: 'stadiums',
  calls: {
    'GET /stadiums': ({ player }) => {
      const { level } = player;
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
  },
};
