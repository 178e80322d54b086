// Fun rooms, in which players set their own rules and play for nothing.
import {
  type FunTuning,
  type FunVariant,
  funTuning,
  funVariants,
  kicksEachChoices,
  parseFunMode,
} from '../items/fun-variants.ts';
import type { FunSetup, Score } from './messages.ts';
import { type MatchedSeat, type SeatPlayer, type Side, type Slot, swapSide } from './seats.ts';

export const funFormats = ['1v1', '2v2'] as const;

export type FunConfig = FunSetup & { kicksEach: (typeof kicksEachChoices)[number]; equalStats: boolean };

export type FunPublicConfig = {
  enabled: boolean;
  allow2v2: boolean;
  allowTurbo: boolean;
  allowSwipeSpeed: boolean;
  variants: Partial<Record<FunVariant, boolean>>;
  allowedStadiumModels: string[];
  equalStatValue: number;
  /** How many of each match item a player gets, by the number of kicks for each side. */
  sandboxStockByKicks: Record<FunConfig['kicksEach'], number>;
  offlineGraceSeconds: number;
  variantParams: Partial<FunTuning>;
};

export const FUN_ROOM_DEFAULTS: FunPublicConfig = {
  enabled: false,
  allow2v2: false,
  allowTurbo: true,
  allowSwipeSpeed: true,
  variants: Object.fromEntries(funVariants.map(variant => [variant, true])),
  allowedStadiumModels: ['classic', 'night', 'day', 'arena'],
  equalStatValue: 80,
  sandboxStockByKicks: { 1: 1, 3: 2, 5: 3 },
  offlineGraceSeconds: 30,
  variantParams: { ...funTuning },
};

export const nudgeCooldownMs = 4000;

export type FunPlayer = { id: string; name: string; level: number; nation: string | null };

export type FunRoomSlot = {
  slot: Slot;
  side: Side;
  player: FunPlayer | null;
  ready: boolean;
  /** Until when the seat is kept for a player who is offline. */
  offlineUntil: number | null;
};

export type FunRoomResult = {
  /** null for a draw. */
  winner: Side | null;
  score: Score;
  variant?: string;
  homeNames?: string[];
  awayNames?: string[];
};

/** Who wins without the higher score has been left alone by the other side. */
export const wasLeft = ({ winner, score }: FunRoomResult) =>
  winner !== null && score[winner] <= score[swapSide(winner)];

export type FunRoom = {
  id: string;
  status: 'open' | 'starting' | 'playing';
  creatorId: string;
  slots: FunRoomSlot[];
  count: number;
  max: number;
  config: FunConfig;
  canStart: boolean;
  startBlockedReason: 'notFull' | 'notReady' | 'slotOffline' | 'slotBusy' | null;
  lastResult?: FunRoomResult;
  creatorOfflineUntil: number | null;
  /** The server's time at which this was sent. */
  now: number;
};

export type FunEndReason = 'creatorLeft' | 'creatorOffline' | 'creatorBusy' | 'expired' | 'server';

/** A fun room as the chat shows it. */
export type FunRoomCard = Pick<FunRoom, 'count' | 'max' | 'config'> & {
  roomId: string;
  status: FunRoom['status'] | 'finished' | 'expired' | 'cancelled';
  creator: Omit<FunPlayer, 'id'> & { id: string | null };
  result?: FunRoomResult | null;
  cancelReason?: FunEndReason;
};

export const isActiveCard = ({ status }: Pick<FunRoomCard, 'status'>) =>
  status === 'open' || status === 'starting' || status === 'playing';

export type FunStart = Pick<MatchedSeat, 'reservation' | 'you' | 'me' | 'opponent' | 'stadium'> & {
  roomId: string;
  stadiumModel: string;
  rosters: Record<Side, (SeatPlayer | null)[]>;
  config: FunConfig;
  mySlot: Slot;
};

/** Asks players to get ready: those in `targetIds`, or else everybody who isn't. */
export type FunNudge = { roomId: string; targetIds: string[]; fromName: string };

type Room = { answer: { room: FunRoom } };

export type FunCalls = {
  'GET /fun/rooms/mine': { answer: { room?: FunRoom } };
  'GET /fun/rooms/:id': Room;
  'POST /fun/rooms': Room & { body: { channel: string; config: FunConfig } };
  'POST /fun/rooms/:id/join': Room;
  'POST /fun/rooms/:id/leave': object;
  'POST /fun/rooms/:id/ready': Room & { body: { ready: boolean } };
  'POST /fun/rooms/:id/team': Room & { body: { side: Side } };
  'POST /fun/rooms/:id/kick': Room & { body: { player: string } };
  'POST /fun/rooms/:id/config': Room & { body: FunConfig };
  'POST /fun/rooms/:id/bump': object;
  'POST /fun/rooms/:id/nudge': { answer: { cooldownMs?: number; targetNames: string[] } };
  /** The players get their seats in a `funStart` message. */
  'POST /fun/rooms/:id/start': object;
};

export type FunMessages = {
  /** A message without a room means that the player is no longer in one. */
  funRoom: { room?: FunRoom; reason?: FunEndReason | 'kicked' };
  funStart: FunStart;
  funNudge: FunNudge;
  funCard: { channel: string; card: FunRoomCard };
  /** Newest first. */
  funActive: { channel: string; rooms: FunRoomCard[] };
};

const ruleFields = [
  'format',
  'kicksEach',
  'equalStats',
  'powerups',
  'turbo',
  'swipeSpeed',
  'variant',
  'stadiumModel',
] as const;

export const sameFunSettings = (a: FunConfig, b: FunConfig) =>
  ruleFields.every(field => a[field] === b[field]);

/** Rules that were stored by an earlier version, or only some of them. */
type LooseConfig = Partial<Omit<FunConfig, 'variant' | 'kicksEach'> & { variant: string; kicksEach: number }>;

export const normalizeFunConfig = (
  settings: Pick<FunPublicConfig, 'allowedStadiumModels'>,
  allow2v2: boolean,
  enabledVariants: readonly FunVariant[],
  initial: LooseConfig = {},
): FunConfig => {
  const mode = parseFunMode(initial.variant, initial.turbo);
  return {
    variant: enabledVariants.find(variant => variant === mode?.variant) ?? enabledVariants[0] ?? 'classic',
    format: initial.format === '2v2' && allow2v2 ? '2v2' : '1v1',
    kicksEach: kicksEachChoices.find(kicks => kicks === initial.kicksEach) ?? 3,
    stadiumModel: settings.allowedStadiumModels.find(model => model === initial.stadiumModel) ?? 'random',
    equalStats: initial.equalStats ?? true,
    powerups: initial.powerups ?? true,
    turbo: mode?.turbo ?? initial.turbo ?? false,
    swipeSpeed: initial.swipeSpeed ?? false,
  };
};
