import { weekMs } from '../calendar.ts';
import type { MeRecord } from './me.ts';
import type { Body } from './people.ts';

export const startGold = 200;

/** The reward for beating the Coach. */
export const coachPrize = { gold: 100 };

export const nameChange = { min: 3, max: 20, cost: 100, currency: 'gold' } as const;
export const nameChangeGapMs = weekMs;
export const nationChange = { cost: 50, currency: 'gold' } as const;

/** What every way of signing in answers. */
export type TokenReply = {
  token: string;
  /** Server time. */
  expiresAt: number;
  /** Sent only when the server gives this device a new secret. */
  secret?: string;
};

/**
 * Where the server keeps a browser's copy of who plays there, in a cookie for these two calls alone. Other pages can't send
 * the header, as the server allows it to none. It says the page's port, since browsers keep the same cookies for all ports of
 * a machine, where other games may be.
 */
export const sessionCopyCall = { path: '/session-copy', header: 'X-Own-Page' };

export type NameCheck = { ok: boolean; error?: 'badName' | 'wordFilter' | 'taken' };

export type PlayerCalls = {
  /** With a secret, the answer is a new token for its player. With a device's name, it is a new guest. */
  'POST /guest': { body: { secret: string } | { device: string }; answer: TokenReply };
  'POST /account/start': {
    body: { name: string; nation: string; body: Body };
    answer: TokenReply & { name: string };
  };
  'GET /account/name-check': { query: { name: string }; answer: NameCheck };
  /** The player's present name counts as free. */
  'GET /name/check': { query: { name: string }; answer: NameCheck };
  'POST /me/profile': { body: { name?: string; nation?: string }; answer: { me: MeRecord } };
};
