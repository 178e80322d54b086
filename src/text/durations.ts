import { textCatalogue } from './catalogue.ts';
import { twoDigits } from './digits.ts';

/** In whole seconds, rounded up: a clock shows 0 only when the time is over. */
const partsOf = (ms: number) => {
  const left = Math.max(0, Math.ceil(ms / 1000));
  return {
    days: Math.floor(left / 86_400),
    hours: Math.floor(left / 3600) % 24,
    minutes: Math.floor(left / 60) % 60,
    seconds: left % 60,
  };
};

const clockOf = (...parts: number[]) => parts.map(twoDigits).join(':');

/** 25:00:00 */
export const hmsText = (ms: number) => {
  const { days, hours, minutes, seconds } = partsOf(ms);
  return clockOf(days * 24 + hours, minutes, seconds);
};

const daysOrClock = (ms: number, withDays: (days: number, clock: string) => string) => {
  const { days, hours, minutes } = partsOf(ms);
  return days > 0 ? withDays(days, clockOf(hours, minutes)) : hmsText(ms);
};

/** 1 d 01:01, then 23:59:59 */
export const boardCountdownText = (ms: number) => daysOrClock(ms, textCatalogue.boards.clockDays);

/** The same, in the words of the wheels. */
export const formatWait = (ms: number) => daysOrClock(ms, textCatalogue.chance101.waitDays);

/** 2d 4h, 3h 05m, 0m 07s. The lobby's entrances have a `countdownText` of their own. */
export const countdownText = (ms: number) => {
  const { days, hours, minutes, seconds } = partsOf(ms);
  const { left } = textCatalogue.progressTexts;
  if (days > 0) return left.days(days, hours);
  return hours > 0 ? left.hours(hours, minutes) : left.minutes(minutes, seconds);
};

export const timeAgo = (when: number, now: number): string => {
  const ago = textCatalogue.progress.when;
  const minutes = Math.floor((now - when) / 60_000);
  if (minutes < 1) return ago.now;
  if (minutes < 60) return ago.minutes(minutes);
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return ago.hours(hours);
  const days = Math.floor(hours / 24);
  return days <= 1 ? ago.yesterday : ago.days(days);
};
