import type { MatchWelcome } from '../../src/rules/match/messages.ts';
import type { Recording } from '../../src/rules/match/recording.ts';
import type { MatchExtra, PlayerMatchResult } from '../../src/rules/match/results.ts';
import type { MatchMode, Side, Slot } from '../../src/rules/match/seats.ts';
import type { Done } from '../frame/database.ts';
import { allFamilies } from '../frame/family.ts';
import type { Player } from '../players/players.ts';
import type { Contestant, Ending, MatchRules, MatchSetup } from './shootout/state.ts';

/** What a match is played for. */
export type Terms = {
  /** Gold, at stake 1. */
  fee: number;
  prize: number;
  /** For a win. A stadium that is nobody's home gives each player the XP of their own. */
  xp: number | 'home';
  /** Only a match that counts pays, and shows in a player's record. */
  counts: boolean;
};

/** One kind of match: who may play it, for what, by which rules, and what follows from it. */
export type Mode = {
  name: MatchMode;
  /** Refuses a stadium that this isn't played in. */
  terms(stadium: string): Terms;
  /** Whether this player pays half the fee at a moment. */
  paysHalf?(player: string, stadium: string, at: number): boolean;
  /** Refuses who may not play. That players are free and can pay is checked for every mode. */
  admit(player: Player, stadium: string): Done;
  /** Takes the place of the fee for whoever has one. */
  ticket?: { has(player: string): boolean; take(player: string): Done; giveBack(player: string): Done };
  rules?(stadium: string): Partial<MatchRules>;
  /** In a stadium below their own, the skills of players count for less. */
  balanced?: boolean;
  /** Changes what somebody brings along, such as stats or items. */
  equip?(contestant: Contestant): Contestant;
  /** "Match 3 of 10". */
  counter?(player: string): MatchWelcome['counter'];
  /** How the queue finds its opponents. Without it the mode can't be searched for. */
  search?: {
    /** There at once, in place of whoever else is searching. */
    opponent?: Entrant;
    /** Nobody withdraws once they are paired. */
    binding?: boolean;
  };
  rematch?: boolean;
  /** In the transaction that ends the match, before everybody else hears of it. */
  ended?(report: MatchReport): Done;
};

/** The id of a player or a resident, or somebody who exists for this match alone, such as the Coach or a boss. */
export type Entrant = string | (Pick<Contestant, 'seat' | 'robotLevel'> & Partial<Contestant>);

export type MatchPlan = Pick<MatchSetup, 'stadiumModel' | 'straightIn' | 'shown'> & {
  mode: Mode;
  stadium: string;
  /** One a side, or two. */
  home: Entrant[];
  away: Entrant[];
  /** Multiplies fee and prize. */
  stake?: number;
  /** When the players were told what it costs them: that holds, although the week may end. Now, unless it is given. */
  pricedAt?: number;
  /** Drawn by lot unless it is given. */
  first?: Side;
  funRoomId?: string;
};

/** What a player asks to play, or is asked to. */
export type Wish = Pick<MatchPlan, 'mode' | 'stadium' | 'stake' | 'pricedAt'>;

/** One player's part in a match that has ended. Listeners write into `result` and `extra` what they have given. */
export type PlayerReport = {
  player: string;
  slot: Slot;
  side: Side;
  /** A player's or a resident's id; null for somebody made up for this match. */
  opponent: string | null;
  /** False where the match brings no progress: it doesn't count, or a limit of the day is reached. */
  earns: boolean;
  ticket: boolean;
  goals: number;
  saves: number;
  result: PlayerMatchResult;
  /** Follows the result card. */
  extra: MatchExtra;
};

/** What the result says in the place of medals or points, where the day's limit kept them back. */
export const whyNoProgress = ({ result }: PlayerReport) =>
  result.rewardCut?.reason === 'quitCap' ? 'robotCap' : 'sameOpponent';

export type MatchReport = {
  id: string;
  mode: MatchMode;
  stadium: string;
  ending: Ending;
  /** Robots have no entry. */
  players: PlayerReport[];
  recording: Recording;
};

/** One of those that a family has named: they can be searched for, and their tickets come back after a restart. */
export const modeNamed = (name: unknown): Mode | null =>
  allFamilies()
    .flatMap(({ modes = [] }) => modes)
    .find(mode => mode.name === name) ?? null;
