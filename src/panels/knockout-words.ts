/*
 * Puts a player's knockout tournament into words. The state of an active tournament picks the
 * line: a countdown for the two waiting states, the round's name during play, a fixed text once it
 * is over. Without a matching state the tier's summary decides, and without that there is no line.
 */
import { knockoutRules } from '../rules/competitions/knockout.ts';
import type { MeRecord } from '../rules/people/me.ts';
import { textCatalogue } from '../text/index.ts';

export const knockoutRoundName = (round: number, totalRounds: number): string => {
  const { rounds } = textCatalogue.knockout;
  const byRoundsLeft = [rounds.final, rounds.semi, rounds.quarter, rounds.r16];
  // Rounds are counted back from the last: of 4 rounds, round 4 has index 0 and is the final,
  // round 1 has index 3. Round 1 of 5 has index 4, past the list, and is named by its number.
  return byRoundsLeft[Math.max(0, totalRounds - round)] ?? rounds.round(round);
};

/** Minutes and seconds, rounded up to the next second: 01:15, 75:00. */
export const clockText = (ms: number) => {
  // A time already past counts as 0, so the clock stops at 00:00.
  const seconds = Math.max(0, Math.ceil(ms / 1000));
  return [Math.floor(seconds / 60), seconds % 60].map(part => String(part).padStart(2, '0')).join(':');
};

/** One line about the player's knockout tournament; null when there is nothing to tell. */
export const knockoutPlateLine = (
  { knockout }: MeRecord,
  now: number,
  entryCash = knockoutRules.entryCash,
): string | null => {
  const words = textCatalogue.knockout.plate;
  const { active, tierSummary } = knockout ?? {};
  switch (active?.state) {
    case 'searching':
      return words.searching(clockText((active.startsAt ?? now) - now));
    case 'checkin':
      return words.checkin(clockText((active.startsAt ?? active.nextAt ?? now) - now));
    case 'playing':
    case 'break':
      return words.live(knockoutRoundName(active.round, active.totalRounds));
    case 'finished':
    case 'paid':
      return words.finished;
  }
  if (!tierSummary) return null;
  const { state, humans, size } = tierSummary;
  return state !== 'idle' && humans > 0
    ? words.openTier(entryCash, humans, size)
    : words.ready(entryCash, size);
};
