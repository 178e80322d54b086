import { dayMs, week } from '../../src/rules/calendar.ts';
import { lookOfRoom } from '../../src/rules/match/stadium-looks.ts';
import {
  cupKicksEach,
  cupRoom,
  cupWindow,
  isBelowHome,
  isHome,
  isStadiumId,
  kicksEach,
  type Stadium,
  stadiums as table,
} from '../../src/rules/match/stadiums.ts';
import type { StadiumEntry } from '../../src/rules/people/lobby.ts';
import { cupFeeFor } from '../competitions/cup.ts';
import { cupEntryOf } from '../competitions/cup-standings.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { afterEach } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { paysHalf } from '../play/half-fee.ts';
import { openMatch } from '../play/open-match.ts';
import { streakOf } from '../play/standing.ts';
import { admissionOf } from '../play/terms.ts';
import { online, tell } from '../players/online.ts';
import type { Player } from '../players/players.ts';
import { lobbyFor, peopleIn } from './lobby.ts';

const rooms = [...table, cupRoom];
const firstRoom = table[0].id;

/** Why a player can't go into a room now. */
const lockOf = (room: Stadium, { level }: Player) => {
  if (level < room.minLevel) return { error: 'level', level: room.minLevel } as const;
  const { running, until } = cupWindow(now());
  return room === cupRoom && !running ? ({ error: 'closed', reason: 'cupOff', until } as const) : null;
};

/** On the day after the cup its card says that it is over, not when the next one opens, which has another name. */
const cupOfWeek = () => {
  const { running, until } = cupWindow(now());
  return { running, until: Math.min(until, week.at(now()).endsAt - dayMs) };
};

const entryOf = (room: Stadium, player: Player): StadiumEntry => {
  const locked = lockOf(room, player);
  return {
    ...room,
    ...lookOfRoom(room.id, now()),
    ...(room === cupRoom && { cup: cupOfWeek() }),
    feeNow:
      room === cupRoom
        ? cupFeeFor(player.id)
        : admissionOf(player.id, { mode: openMatch, stadium: room.id }).fee,
    halfFee: paysHalf(player.id, room.id),
    kicksEach: room === cupRoom ? cupKicksEach : kicksEach,
    itemsOn: true,
    open: !locked,
    locked,
    home: room !== cupRoom && isHome(room, player.level),
    lower: isBelowHome(room, player.level),
    online: peopleIn(room.id, player.id),
    streak: streakOf(player.id, room.id),
  };
};

const settle = (player: Player, stadium: string) =>
  sql.run('INSERT OR REPLACE INTO lobby_places (player, stadium) VALUES (?, ?)', player.id, stadium);

const tellLooks = () => {
  const looks = rooms.map(({ id, name }) => ({ id, name, ...lookOfRoom(id, now()) }));
  for (const player of online.everybody()) tell(player, 'stadiumLooks', { stadiums: looks });
};

/** The rooms, how they look this week, and which of them each player has chosen. */
export const stadiums: Family = {
  name: 'stadiums',
  tables: [
    'CREATE TABLE lobby_places (player TEXT PRIMARY KEY REFERENCES players, stadium TEXT NOT NULL) STRICT',
  ],
  status: () => ({ flags: { lobbyWhere: { on: true } } }),
  jobs: [afterEach(week, 'stadium looks', tellLooks)],
  calls: {
    'GET /stadiums': ({ player }) => ({ stadiums: rooms.map(room => entryOf(room, player)) }),

    'GET /lobby/where': ({ player }) => {
      const kept = sql.one<{ stadium: string }>(
        'SELECT stadium FROM lobby_places WHERE player = ?',
        player.id,
      );
      const room = rooms.find(({ id }) => id === kept?.stadium);
      const error = room && lockOf(room, player);
      // Who was last here on the day of an earlier cup may not play in this one before they join it.
      const isOfEarlierCup = room === cupRoom && !cupEntryOf(player.id, week.at(now()));
      if (!error && !isOfEarlierCup) return { stadium: room?.id ?? firstRoom };
      const home = table.find(one => isHome(one, player.level))!.id;
      settle(player, home); // The player is told why only once.
      return { stadium: home, ...(error && { moved: { from: room.id, error } }) };
    },

    'POST /lobby/where': ({ player, body: { stadium } }) => {
      const room = rooms.find(({ id }) => id === stadium) ?? refuse('unknownStadium');
      const lock = lockOf(room, player);
      if (lock) refuse(lock.error, lock);
      settle(player, room.id);
    },

    'GET /lobby/:stadium': ({ player, params: { stadium } }) =>
      isStadiumId(stadium) ? lobbyFor(player.id, stadium) : refuse('unknownStadium'),
  },
};
