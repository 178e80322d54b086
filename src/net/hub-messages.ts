import type { ErrorReply } from './api.ts';
import type { Look } from './match/messages.ts';

/** Counters of what the player hasn't seen. */
export type Unread = {
  chat: { public: number; team: number; private: number };
  friends: number;
  news: number;
  inbox: number;
};

export type ChatConfig = {
  maxLetters?: number;
  publicMinLevel?: number;
  phrasesOnly?: boolean;
  emoji?: number;
  stickers?: boolean;
};

/** The hub's first message at each join. */
export type HubHello = { unread: Unread; publicChannel: string; teamChannel?: string; chat: ChatConfig };

/** Something that happened to the player elsewhere. */
export type Notice = { kind: string } & Record<string, unknown>;

export type Presence = {
  state: 'free' | 'busy' | 'match' | 'offline';
  stadium?: string;
  mode?: string;
  lastOnline?: number;
};

export type LobbyState = 'available' | 'busy' | 'match' | 'offline';

/** Somebody who stands in a lobby. */
export type LobbyPerson = {
  /** null = a robot. */
  id: string | null;
  robotId?: number;
  robotSeed?: number;
  name: string;
  nation: string | null;
  level: number;
  state: LobbyState;
  watching?: boolean;
  league?: string;
  team?: { id: string; name: string };
  medals?: number;
  trophies?: number;
  fans?: number;
  pose?: 'stand' | 'sit' | 'cup' | 'streak';
  outfit: string[];
  look?: Look;
};

export type LobbyPeople = { stadium: string; people: LobbyPerson[]; me?: LobbyState };

export type HubRefusal = { type: string; error: ErrorReply };

export type StadiumEntry = {
  id: string;
  name: string;
  minLevel: number;
  maxLevel?: number | null;
  fee: number;
  /** What a match costs this player now; null = no price is shown. */
  feeNow: number | null;
  halfFee: boolean;
  prize: number;
  kicksEach: number;
  itemsOn: boolean;
  open: boolean;
  locked: ErrorReply | null;
  home: boolean;
  lower: boolean;
  ticketCost?: number;
  online: number;
  streak: number;
  model: string;
  seats?: string | null;
  pack?: string | null;
  theme?: { until: number };
  weekly?: { until: number };
  next?: { from: number; model: string; pack?: string };
  cup?: { running: boolean; until: number };
};
