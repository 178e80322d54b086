// A room, and what its players and its channel see of it.
import type {
  FunConfig,
  FunPlayer,
  FunRoom,
  FunRoomCard,
  FunRoomResult,
} from '../../../src/rules/match/fun.ts';
import { type Side, type Slot, sideOfSlot } from '../../../src/rules/match/seats.ts';
import { now } from '../../frame/clock.ts';
import { online, presenceOf } from '../../players/online.ts';
import { playerOf } from '../../players/players.ts';
import type { Channel } from '../chat/channels.ts';

export type Seat = { player: string; slot: Slot; ready: boolean; offlineUntil: number | null };

export type Room = {
  id: string;
  channel: Channel;
  creator: string;
  config: FunConfig;
  status: FunRoom['status'];
  seats: Seat[];
  /** They don't get in again. */
  removed: Set<string>;
  lastResult?: FunRoomResult;
  /** When a player last did something in it. */
  usedAt: number;
  postedAt: number;
  nudgedAt: number;
  stopWaiting: () => void;
};

/** In the order in which they fill, so that the sides grow evenly. */
export const slotsOf = ({ format }: FunConfig): Slot[] =>
  format === '2v2' ? ['home:0', 'away:0', 'home:1', 'away:1'] : ['home:0', 'away:0'];

export const freeSlot = ({ config, seats }: Room, side?: Side) =>
  slotsOf(config).find(
    slot => (!side || sideOfSlot(slot) === side) && !seats.some(seat => seat.slot === slot),
  );

export const sideOf = ({ seats }: Room, side: Side) =>
  seats
    .filter(({ slot }) => sideOfSlot(slot) === side)
    .sort((a, b) => a.slot.localeCompare(b.slot))
    .map(({ player }) => player);

/** Whom the host may ask to get ready. The banner that asks would cost somebody who plays their kick. */
export const awaitedIn = ({ seats, creator }: Room) =>
  seats.filter(({ player, ready }) => !ready && player !== creator && !online.isPlaying(player));

export const blockedReason = (room: Room): FunRoom['startBlockedReason'] => {
  if (freeSlot(room)) return 'notFull';
  if (room.seats.some(({ offlineUntil }) => offlineUntil !== null)) return 'slotOffline';
  if (awaitedIn(room).length > 0) return 'notReady';
  return room.seats.some(({ player }) => presenceOf(player).state !== 'free') ? 'slotBusy' : null;
};

const shownPlayer = (id: string): FunPlayer => {
  const { name, level, nation } = playerOf(id);
  return { id, name, level, nation };
};

export const viewOf = (room: Room): FunRoom => {
  const { id, status, creator, config, seats, lastResult } = room;
  const slots = slotsOf(config).map(slot => {
    const seat = seats.find(one => one.slot === slot);
    return {
      slot,
      side: sideOfSlot(slot),
      player: seat ? shownPlayer(seat.player) : null,
      ready: seat !== undefined && (seat.ready || seat.player === creator),
      offlineUntil: seat?.offlineUntil ?? null,
    };
  });
  const startBlockedReason = status === 'open' ? blockedReason(room) : null;
  return {
    id,
    status,
    creatorId: creator,
    slots,
    count: seats.length,
    max: slots.length,
    config,
    canStart: status === 'open' && !startBlockedReason,
    startBlockedReason,
    ...(lastResult && { lastResult }),
    creatorOfflineUntil: seats.find(({ player }) => player === creator)?.offlineUntil ?? null,
    now: now(),
  };
};

export const cardOf = ({ id, status, seats, config, creator, lastResult }: Room): FunRoomCard => ({
  roomId: id,
  status,
  count: seats.length,
  max: slotsOf(config).length,
  config,
  creator: shownPlayer(creator),
  ...(lastResult && { result: lastResult }),
});
