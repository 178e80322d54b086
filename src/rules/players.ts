import { weekMs } from './calendar.ts';
import type { MeRecord } from './me.ts';
import type { Body } from './people.ts';

export const startGold = 200;

/** What beating the Coach pays. */
export const coachPrize = { gold: 100 };

export const nameChange = { min: 3, max: 20, cost: 100, currency: 'gold' } as const;
export const nameChangeGapMs = weekMs;
export const nationChange = { cost: 50, currency: 'gold' } as const;

/** The answer of every way to sign in. */
export type TokenReply = {
  token: string;
  /** Server time. */
  expiresAt: number;
  /** Only when the server gives this phone a new one. */
  secret?: string;
};

export type NameCheck = { ok: boolean; error?: 'badName' | 'wordFilter' | 'taken' };

export type PlayerCalls = {
  /** With a secret: a new token for its player. With the name of an installation: a new guest. */
  'POST /guest': { body: { secret: string } | { device: string }; answer: TokenReply };
  'POST /account/start': {
    body: { name: string; nation: string; body: Body };
    answer: TokenReply & { name: string };
  };
  'GET /account/name-check': { query: { name: string }; answer: NameCheck };
  /** The player's own name counts as free. */
  'GET /name/check': { query: { name: string }; answer: NameCheck };
  'POST /me/profile': { body: { name?: string; nation?: string }; answer: { me: MeRecord } };
};
