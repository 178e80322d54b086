// Times and currencies in words, for use within other texts. What a screen counts down is in `durations.ts`.
import { units101 } from './words/units.ts';

const minuteMs = 60_000;
/** The page knows the server's time only so well. Three days from now are three days, and not a bit more. */
const clockSlackMs = 5000;

let clock: () => number = Date.now;

/** Sets the clock for words such as "in 3 hours". The start sets the server's. */
export const setClock = (now: () => number): void => {
  clock = now;
};

/** The time until a moment in words, rounded up; a moment in the past counts as one minute. */
export const timeUntilWords = (when: number, now = clock()): string => {
  const minutes = Math.max(1, Math.ceil((when - now - clockSlackMs) / minuteMs));
  if (minutes < 120) return units101.min(minutes);
  if (minutes < 48 * 60) return units101.hours(Math.ceil(minutes / 60));
  return units101.days(Math.ceil(minutes / (24 * 60)));
};

/** The same, rounded down. */
export const timeUntilWordsFloor = (when: number, now = clock()): string => {
  const minutes = Math.max(1, Math.floor((when - now) / minuteMs));
  const hours = Math.floor(minutes / 60);
  if (minutes < 120) return units101.min(minutes);
  if (hours < 48) return units101.hours(hours);
  return units101.days(Math.floor(hours / 24));
};

export const currencyName = (kind: string): string =>
  Object.hasOwn(units101.currency, kind) ? units101.currency[kind as keyof typeof units101.currency] : kind;
