// The weekly cup: announced on Monday and played on Saturday. Its prizes are paid when it ends.

import type { Price, Wallet } from '../money/money.ts';
import type { PrizePart } from '../money/rewards.ts';
import type { ErrorReply } from '../refusals.ts';
import type { BoardPlayer } from './boards.ts';

/** Each week has the next of these cups, numbered from 0. Their models are in `art/cups/weekly.ts`. */
export const weeklyCupModels = 32;

export type CupView = {
  edition: '355';
  name: string;
  cupModel: number | null;
  state: 'announced' | 'running' | 'over' | 'paid';
  startsAt: number;
  endsAt: number;
  serverNow: number;
  stadium: { id: string; fee: number; prize: number; online: number };
  rules: {
    joinPrice: Price;
    start: number;
    win: number;
    loss: number;
    robotHalf: boolean;
    minLevel: number;
    tickets?: number;
    /** With more than one team it is a team cup. */
    teams: { id: string; name: string; kit: string }[];
  };
  prizes: { from: number; to: number; parts: PrizePart[] }[];
  /** What every other player who took part gets. */
  playedGold: number;
  treat?: PrizePart[];
  bestTeamBonus?: PrizePart[];
  trophies: { places: number };
  me: {
    team?: string;
    points: number;
    wins: number;
    losses: number;
    place: number | null;
    teamPoints?: number;
    ticketsLeft?: number;
    ticketsTotal?: number;
    league?: string;
  } | null;
  myGroup?: { league: string };
  teams: { team: string; players: number }[];
  champion?: { player: { name: string } };
  myPrize?: PrizePart[];
  next: { name: string; startsAt: number };
  locked?: ErrorReply;
};

export type CupRow = {
  place: number;
  player: BoardPlayer;
  points: number;
  goalDiff?: number;
  prize: PrizePart[];
};

export type CupCalls = {
  'GET /cup': { answer: CupView };
  'POST /cup/join': {
    body: { team?: string };
    answer: { cup: CupView; wallet?: Wallet; stadium: string; repeat: boolean };
  };
  'GET /cup/board': {
    query: { team?: string; before?: string };
    answer: { rows: CupRow[]; me: CupRow | null; next: string | null };
  };
};
