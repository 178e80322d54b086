// From a full room into its match, and back.
import { type FunRoomResult, wasLeft } from '../../../src/rules/match/fun.ts';
import { type Side, sideOfSlot } from '../../../src/rules/match/seats.ts';
import { draw } from '../../frame/chance.ts';
import { transaction } from '../../frame/database.ts';
import { refuse } from '../../frame/refusals.ts';
import { admit, type Booking, bookMatch, refusalOf } from '../../play/booking.ts';
import { callToSeat } from '../../play/challenges.ts';
import type { MatchReport } from '../../play/mode.ts';
import { openBooked } from '../../play/start.ts';
import { online, tell } from '../../players/online.ts';
import { everybodysChannel } from '../chat/channels.ts';
import { postLine } from '../chat/lines.ts';
import { makeUnready, partBlocked, rooms, used } from './open-rooms.ts';
import { blockedReason, type Room, sideOf } from './room.ts';
import { funMode, funSettings } from './settings.ts';

const stadium = 'park';

const refusals = {
  notFull: 'notReady',
  notReady: 'notReady',
  slotOffline: 'slotOffline',
  slotBusy: 'busy',
} as const;

export const reopen = (room: Room) => {
  if (!rooms.has(room.id)) return;
  room.status = 'open';
  makeUnready(room);
  partBlocked(room);
  used(room);
};

const lineOf = (result: FunRoomResult) => {
  if (!result.winner) return 'fun.teamResultDraw';
  return wasLeft(result) ? 'fun.teamResultLeft' : 'fun.teamResultWin';
};

const noteResult = (room: Room, { ending, recording: { welcome, over } }: MatchReport) => {
  if (ending.void) return;
  const namesOf = (side: Side) =>
    (welcome.rosters?.[side] ?? [welcome.seats[side]]).flatMap(seat => seat?.name ?? []);
  const { format, variant } = room.config;
  const { winner, score } = over;
  room.lastResult = { winner, score, variant, homeNames: namesOf('home'), awayNames: namesOf('away') };
  if (room.channel === everybodysChannel) return;
  const names = { home: namesOf('home').join(' & '), away: namesOf('away').join(' & ') };
  const params = {
    ...names,
    winner: winner && names[winner],
    homeScore: score.home,
    awayScore: score.away,
    format,
    variant,
  };
  postLine(room.channel, null, { game: { key: lineOf(room.lastResult), params } });
};

export const bookRoom = (room: Room) => {
  const blocked = blockedReason(room);
  if (blocked) refuse(refusals[blocked]);
  const { config } = room;
  const stadiumModel =
    config.stadiumModel === 'random' ? draw(funSettings.allowedStadiumModels) : config.stadiumModel;
  const mode = funMode({ ...config, stadiumModel });
  // The host reads their own refusal in full. A guest's is worded for the guest.
  admit(room.creator, { mode, stadium });
  if (room.seats.some(({ player }) => refusalOf(player, { mode, stadium }))) refuse('busy');
  const ended = (report: MatchReport) => {
    noteResult(room, report);
    reopen(room);
  };
  const booking = bookMatch({
    mode: { ...mode, ended },
    stadium,
    stadiumModel,
    home: sideOf(room, 'home'),
    away: sideOf(room, 'away'),
    shown: { funSandbox: config.powerups },
    funRoomId: room.id,
  });
  room.status = 'starting';
  used(room);
  return { room, booking };
};

export const seatPlayers = async ({ room, booking }: { room: Room; booking: Booking }) => {
  const { players, setup } = booking;
  const devices = Object.fromEntries(players.map(({ player }) => [player, online.deviceOf(player)!]));
  const seats = await openBooked(booking, devices); // Should it fail, the match is called off and the room opens again.
  const rosterOf = (side: Side) =>
    setup.contestants.filter(({ slot }) => sideOfSlot(slot) === side).map(({ seat }) => seat);
  const shared = {
    roomId: room.id,
    config: room.config,
    stadiumModel: setup.stadiumModel!,
    rosters: { home: rosterOf('home'), away: rosterOf('away') },
  };
  transaction(() => {
    for (const { player, slot } of players) {
      const start = { ...seats.get(player)!, ...shared, mySlot: slot };
      callToSeat(player, () => tell(player, 'funStart', start));
    }
    if (!rooms.has(room.id) || room.status !== 'starting') return;
    room.status = 'playing';
    used(room);
  });
  return undefined;
};
