import type { ErrorReply } from '../refusals.ts';
import type { Look } from './people.ts';

export type LobbyState = 'available' | 'busy' | 'match' | 'offline';

/** A person who stands in a lobby. */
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

/** So many people can stand in a lobby's row besides the player. */
export const lobbyPlaces = 8;

export type LobbyPeople = { stadium: string; people: LobbyPerson[]; me?: LobbyState };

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

export type LobbyCalls = {
  'GET /stadiums': { query: { in?: string }; answer: { stadiums: StadiumEntry[] } };
  /** `moved` says why the player is no longer in the stadium that they had chosen. */
  'GET /lobby/where': { answer: { stadium: string; moved?: { from: string; error: ErrorReply } } };
  'POST /lobby/where': { body: { stadium: string }; answer: undefined };
  'GET /lobby/:stadium': { answer: LobbyPeople };
};

export type LobbyMessages = {
  lobby: LobbyPeople;
  /** The page removes fields that are missing here. */
  stadiumLooks: {
    stadiums: Pick<StadiumEntry, 'id' | 'name' | 'model' | 'pack' | 'seats' | 'theme' | 'weekly' | 'next'>[];
  };
};
