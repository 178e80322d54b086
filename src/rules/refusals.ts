import type { errors } from '../text/errors.ts';

/** What a server may refuse with: every code that has words, but for the two that the client makes itself. */
export type RefusalCode = Exclude<keyof typeof errors, 'noNetwork' | 'timeout'>;

/** The facts that the text of some codes reads. */
export type RefusalExtras = {
  until?: number;
  /** Seconds. */
  retryAfter?: number;
  reason?: string;
  field?: string;
  max?: number;
  limit?: number;
  level?: number;
  league?: number;
  missing?: number;
  currency?: string;
  minClient?: string;
};

/** A refusal as it arrives. A newer server may know more codes than this page. */
export type ErrorReply = { error: string } & RefusalExtras;
