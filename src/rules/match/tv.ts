/*
 * Describes the data of the TV calls. The guide lists channels and short cards of live and
 * recorded matches, and a second call fetches one whole replay by its id, with the events needed
 * to play it again.
 */
import type { Score } from './messages.ts';
import type { RecordedEvent, WatchOver } from './recording.ts';
import type { MatchMode, Side } from './seats.ts';
import type { WatchWelcome } from './watch.ts';

export type TvTag = 'live' | 'suddenDeath' | 'comeback' | 'thriller' | 'topRank' | 'woodwork' | 'items';

/**
 * Unlike in `SeatPlayer`, the level can't be null here, so a seat without one needs a number
 * first.
 */
export type TvPlayer = { name: string; nation: string | null; level: number; rank?: number };

export type TvCard = {
  kind: 'live' | 'replay';
  id: string;
  isPrivate: boolean;
  stadium: string;
  league: string;
  leagueName: string;
  mode: MatchMode;
  tags: TvTag[];
  watchers?: number;
  /** When the match ended. */
  at?: number;
  views?: number;
  /** The player whose live match is joined. */
  watchPlayer?: string;
  home: TvPlayer;
  away: TvPlayer;
  score: Score;
  kicks: number;
  winner: Side | null;
  mySide?: Side;
};

/** The id is `featured`, `mine`, or a league's. */
export type TvChannel = {
  id: string;
  name: string;
  step?: number;
  stadium?: string;
  liveCount: number;
  replayCount: number;
};

export type TvGuide = {
  channels: TvChannel[];
  active: string;
  myLeague: string;
  liveTotal: number;
  live: TvCard[];
  replays: TvCard[];
};

/**
 * Takes only these fields from the card: the players are in `welcome.seats`, and the final score
 * and the winner in `over`.
 */
export type ReplayRecord = Pick<TvCard, 'league' | 'leagueName' | 'mode' | 'isPrivate' | 'mySide'> & {
  welcome: WatchWelcome;
  events: RecordedEvent[];
  over: WatchOver;
  views: number;
};

export type TvCalls = {
  'GET /tv': { query: { channel?: string; limit?: number }; answer: TvGuide };
  /** Each call counts as a view. */
  'GET /tv/replay/:id': { answer: ReplayRecord };
};
