import { setImmediate } from 'node:timers/promises';
import { type Match, type MatchSetup, newMatch, type Said } from './state.ts';
import { dueAt, step } from './step.ts';

/** A match between robots needs no room: here is all of it, each thing with its moment. */
export const playAlone = async (setup: MatchSetup, openedAt: number) => {
  let match: Match = newMatch(setup, openedAt);
  const events: (Said['events'][number] & { at: number })[] = [];
  for (let at = dueAt(match); at !== null; at = dueAt(match)) {
    const next = step(match, { is: 'time' }, at);
    events.push(...next.events.map(event => ({ ...event, at })));
    match = next.match;
    await setImmediate(); // The matches of real players go on meanwhile.
  }
  return { match, events };
};
