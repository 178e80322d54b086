// The rooms that there are: telling everybody of a change, keeping seats for those who are offline, and the end.
import { minuteMs } from '../../../src/rules/calendar.ts';
import type { FunEndReason, FunRoomCard } from '../../../src/rules/match/fun.ts';
import { after, now } from '../../frame/clock.ts';
import { transaction } from '../../frame/database.ts';
import { isInMatch } from '../../play/history.ts';
import { areKeptApart, keptApartFrom } from '../../players/blocks.ts';
import { presenceOf, tell, tellMany } from '../../players/online.ts';
import type { Channel } from '../chat/channels.ts';
import { keepCard } from '../fun-cards.ts';
import { cardOf, type Room, viewOf } from './room.ts';
import { funSettings } from './settings.ts';

const unusedForMs = 15 * minuteMs;

export const rooms = new Map<string, Room>();

export const roomOf = (player: string) =>
  [...rooms.values()].find(({ seats }) => seats.some(seat => seat.player === player));

const playersIn = ({ seats }: Room) => seats.map(({ player }) => player);

/** Nobody is shown the room of somebody who is kept apart from them. */
export const tellActive = ({ key, name: channel }: Channel, readers: string[]) => {
  const active = [...rooms.values()]
    .filter(room => room.channel.key === key)
    .reverse()
    .map(room => ({ card: cardOf(room), apart: keptApartFrom(room.creator) }));
  const { spared = [], whole = [] } = Object.groupBy(readers, reader =>
    active.some(({ apart }) => apart.has(reader)) ? 'spared' : 'whole',
  );
  tellMany(whole, 'funActive', { channel, rooms: active.map(({ card }) => card) });
  for (const reader of spared) {
    tell(reader, 'funActive', {
      channel,
      rooms: active.filter(({ apart }) => !apart.has(reader)).map(({ card }) => card),
    });
  }
};

const showCard = ({ channel, creator }: Room, card: FunRoomCard) => {
  if (!keepCard(card)) return;
  const [readers, apart] = [channel.readers(), keptApartFrom(creator)];
  tellMany(
    readers.filter(reader => !apart.has(reader)),
    'funCard',
    { channel: channel.name, card },
  );
  tellActive(channel, readers);
};

export const endRoom = (room: Room, reason: FunEndReason) => {
  const ended = reason === 'expired' ? 'expired' : 'cancelled';
  room.stopWaiting();
  rooms.delete(room.id);
  // To a player on the way into a match, "Cancelled" would seem to speak of that match.
  for (const player of playersIn(room)) tell(player, 'funRoom', isInMatch(player) ? {} : { reason });
  showCard(room, { ...cardOf(room), status: room.lastResult ? 'finished' : ended, cancelReason: reason });
};

export const unseat = (room: Room, player: string) => {
  room.seats = room.seats.filter(seat => seat.player !== player);
};

/** Whoever came later goes: they wouldn't be let in now. */
export const partBlocked = (room: Room) => {
  const staying: Room['seats'] = [];
  for (const seat of room.seats) {
    if (staying.some(({ player }) => areKeptApart(player, seat.player)))
      tell(seat.player, 'funRoom', { reason: 'kicked' });
    else staying.push(seat);
  }
  room.seats = staying;
};

const lapse = (room: Room) => {
  const gone = room.seats.filter(({ offlineUntil }) => offlineUntil !== null && offlineUntil <= now());
  if (gone.some(({ player }) => player === room.creator)) return endRoom(room, 'creatorOffline');
  if (room.usedAt + unusedForMs <= now()) return endRoom(room, 'expired');
  for (const { player } of gone) unseat(room, player);
  publish(room);
};

/** While a match is on, it is the match that waits for whoever is away. */
const awaitLapse = (room: Room) => {
  const open = room.status === 'open';
  for (const seat of room.seats) {
    const offline = open && presenceOf(seat.player).state === 'offline';
    seat.offlineUntil = offline
      ? (seat.offlineUntil ?? now() + funSettings.offlineGraceSeconds * 1000)
      : null;
  }
  room.stopWaiting();
  if (!open) return;
  const at = Math.min(
    room.usedAt + unusedForMs,
    ...room.seats.flatMap(({ offlineUntil }) => offlineUntil ?? []),
  );
  room.stopWaiting = after(at - now(), () => transaction(() => lapse(room)));
};

/** After every change, and after all that could still refuse it: a room isn't taken back with a transaction. */
export const publish = (room: Room) => {
  awaitLapse(room);
  const view = viewOf(room);
  tellMany(playersIn(room), 'funRoom', { room: view });
  showCard(room, cardOf(room));
  return { room: view };
};

/** After what a player has done. */
export const used = (room: Room) => {
  room.usedAt = now();
  return publish(room);
};

export const makeUnready = ({ seats }: Room) => {
  for (const seat of seats) seat.ready = false;
};
