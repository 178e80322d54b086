import { ServerError } from '@colyseus/core';
import type { ErrorReply, RefusalCode, RefusalExtras } from '../../src/rules/refusals.ts';

/** The rooms' framework hands on its own kind of error, by number and text, and logs every other one as a fault. */
export class Refusal extends ServerError {
  body: ErrorReply;

  constructor(status: number, body: ErrorReply) {
    super(status, JSON.stringify(body));
    this.name = 'Refusal';
    this.body = body;
  }
}

/** Codes that the client only believes together with their status; every other refusal is a plain 400. */
const statusOf: { [_ in RefusalCode]?: number } = {
  login: 401,
  badLogin: 401,
  badSecret: 401,
  forbidden: 403,
  notFound: 404,
  taken: 409,
  tooOld: 426,
  tooMany: 429,
  tooManyGuests: 429,
  locked: 429,
  server: 500,
  maintenance: 503,
  serverBusy: 503,
};

/**
 * Ends a call with a code of `rules/refusals.ts`: `refuse('level', { level: 8 })`. Nothing that the call has
 * written is kept, and the client gets the code with its extras.
 */
export const refuse = (error: RefusalCode, extras: RefusalExtras = {}): never => {
  throw new Refusal(statusOf[error] ?? 400, { error, ...extras });
};

/** What `check` is refused with; null when it isn't. */
export const refusalIn = (check: () => unknown): ErrorReply | null => {
  try {
    check();
    return null;
  } catch (error) {
    if (error instanceof Refusal) return error.body;
    throw error;
  }
};
