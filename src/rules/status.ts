import type { seasons } from './calendar.ts';
import type { shirtTextTerms } from './items/shirts.ts';
import type { FunPublicConfig } from './match/fun.ts';
import type { accountRules } from './people/accounts.ts';
import type { MeRecord } from './people/me.ts';
import type { teamRules } from './people/teams.ts';

type FunVariant =
  'Classic' | 'Crossbar' | 'Chip' | 'TopCorners' | 'Curve' | 'Windy' | 'Rugby' | 'GiantKeeper';

/** Switches with which the server turns features on and off. */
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

/** Values that the server sends because it may set them differently from the game's defaults. */
export type ServerConfig = {
  account: typeof accountRules;
  /** `game` is another word for every game that a server began: only the same one knows the same guests. */
  guests: { game: string };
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
