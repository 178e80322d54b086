import type { ErrorReply } from '../rules/refusals.ts';
import { ApiError } from './api.ts';

/** The server or the network has refused the player a place in a room. */
export class MatchJoinError extends Error {
  body: ErrorReply;

  constructor(body: ErrorReply) {
    super(body.error);
    this.name = 'MatchJoinError';
    this.body = body;
  }

  get code() {
    return this.body.error;
  }
}

const replyIn = (text: string): ErrorReply | null => {
  try {
    const value: unknown = JSON.parse(text);
    return typeof (value as ErrorReply | null)?.error === 'string' ? (value as ErrorReply) : null;
  } catch {
    return null;
  }
};

/** The server's refusal, from whatever error came up while entering a room. */
export const joinErrorBody = (failure: unknown): ErrorReply => {
  if (failure instanceof MatchJoinError || failure instanceof ApiError) return failure.body;
  const text = failure instanceof Error ? failure.message : failure;
  const reply = typeof text === 'string' ? replyIn(text) : null;
  if (reply) return reply;
  const code = (failure as { code?: unknown } | null | undefined)?.code;
  return { error: typeof code === 'number' && code >= 400 && code <= 599 ? 'server' : 'noNetwork' };
};
