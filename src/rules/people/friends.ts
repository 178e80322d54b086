import type { MatchResult } from '../match/results.ts';
import type { Presence } from './hub.ts';

export type PlayerRef = { id: string; name: string; nation: string | null; level: number };

/** How the player who asks stands to another one. */
export type Relation = 'friend' | 'requestedByThem' | 'requestedByMe' | 'blocked' | 'none';

export const PLAYER_REPORT_REASONS = ['abuse', 'name', 'cheat', 'other'] as const;

export type FriendList = {
  friends: { player: PlayerRef; presence: Presence; since: number }[];
  /** Newest first. */
  incoming: { player: PlayerRef; at: number }[];
  outgoing: { player: PlayerRef; at: number }[];
  blocked: PlayerRef[];
  limit: number;
};

/** A robot has no id, so its card is found by its number. */
export type RecentOpponent = {
  player: Omit<PlayerRef, 'id'> & { id: string | null; robotId?: number };
  result: MatchResult;
  at: number;
};

type Change<More = object> = { body: { player: string } & More; answer: { relation: Relation } };

export type FriendCalls = {
  'GET /friends': { answer: FriendList };
  'GET /friends/recent': { answer: { items: RecentOpponent[] } };
  'POST /friends/request': Change;
  'POST /friends/answer': Change<{ accept: boolean }>;
  /** Ends a friendship or withdraws a request. */
  'POST /friends/remove': Change;
  'POST /friends/block': Change;
  'POST /friends/unblock': Change;
  'POST /players/report': { body: { player: string; reason: (typeof PLAYER_REPORT_REASONS)[number] } };
};
