import type { accountRules } from './accounts.ts';
import type { seasons } from './calendar.ts';
import type { FunPublicConfig } from './fun.ts';
import type { MeRecord } from './me.ts';
import type { shirtTextTerms } from './shirts.ts';
import type { teamRules } from './teams.ts';

type FunVariant =
  'Classic' | 'Crossbar' | 'Chip' | 'TopCorners' | 'Curve' | 'Windy' | 'Rugby' | 'GiantKeeper';

/** The switches of a server. */
export type Flag =
  | 'eventLog'
  | 'pairing'
  | 'woodworkVar'
  | 'matchSplit'
  | 'spectate'
  | 'tv'
  | 'lobbyWhere'
  | 'league'
  | 'wheel'
  | 'funChallenge'
  | 'fun2v2'
  | 'funToggleSwipeSpeed'
  | `funVariant${FunVariant | 'Turbo'}`;

type Cost = { cost: number; currency: string };

/** The figures that a server may set otherwise than the page would guess. */
export type ServerConfig = {
  account: typeof accountRules;
  nameChange: Cost & { min: number; max: number };
  nationChange: Cost;
  locker: { shirtText: typeof shirtTextTerms };
  teams: typeof teamRules;
  migrate: { on: boolean };
  chance: { minLevel: number };
  bet: { level: number };
  cup: { minLevel: number };
  knockout: { minLevel: number; entryCash: number };
  league: { prizeMinMatches: number; prizeMinOpponents: number };
  toparena: { minLevel: number };
  champions: typeof seasons;
  fun: FunPublicConfig;
};

export type StatusRecord = {
  serverTime: number;
  maintenance: { on: boolean; until?: number };
  minClient: string;
  flags: { [_ in Flag]?: { on: boolean } };
  config: { [Feature in keyof ServerConfig]?: Partial<ServerConfig[Feature]> };
};

export type StatusCalls = {
  'GET /status': { answer: StatusRecord };
  'GET /me': { answer: MeRecord };
};
