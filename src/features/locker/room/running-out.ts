import { dayMs } from '../../../rules/calendar.ts';
import type { Locker } from '../model/copies.ts';

const slackMs = 1000;
const againMs = 10_000;

/** Calls back when a copy runs out while the room is open, so that the room stops offering to wear it. */
export const watchRunningOut = (serverNow: () => number, onEnd: () => void) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    follow(locker: Locker) {
      clearTimeout(timer);
      const ends = (locker?.copies ?? []).map(({ expired, expiresAt }) => (expired ? null : expiresAt));
      const left = Math.min(...ends.map(end => end ?? Infinity)) - serverNow();
      // The extra time is for a server whose clock is a little behind what the page believes.
      if (left < dayMs) timer = setTimeout(onEnd, left > 0 ? left + slackMs : againMs);
    },
    stop: () => clearTimeout(timer),
  };
};
