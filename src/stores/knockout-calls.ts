// The knockout matches that wait for the player, each with their seat.
import { createSignal } from '../base/signal.ts';
import type { KnockoutCall } from '../rules/competitions/knockout.ts';

export type MatchCall = Extract<KnockoutCall, { kind: 'match' }>;

/** The server waits this much longer than it says. */
const graceMs = 5000;

const calls = new Map<string, MatchCall>();
const called = createSignal<[MatchCall]>();

export const callKey = (bracketId: string, matchId: string) => `${bracketId}:${matchId}`;

export const onKnockoutCall = called.on;

export const keepKnockoutCall = (call: MatchCall) => {
  calls.set(callKey(call.bracketId, call.matchId), call);
  called.tell(call);
};

export const pendingKnockoutCall = (bracketId: string, matchId: string, now: number) => {
  const key = callKey(bracketId, matchId);
  if (now - (calls.get(key)?.until ?? now) >= graceMs) calls.delete(key);
  return calls.get(key) ?? null;
};

/** Forgets all calls, those of one bracket, or a single one. */
export const clearKnockoutCalls = (bracketId?: string, matchId?: string) => {
  for (const [key, call] of calls) {
    if (call.bracketId === (bracketId ?? call.bracketId) && call.matchId === (matchId ?? call.matchId))
      calls.delete(key);
  }
};
