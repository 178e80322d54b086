// The game's clock. Tests set it forward, so that code which reads it and waits by it is tested without waiting.
import { guarded } from '../../src/base/signal.ts';
import { minuteMs } from '../../src/rules/calendar.ts';

const checkEveryMs = 10_000;
const trustedJumpMs = minuteMs;
const trustAfterMs = 10 * minuteMs;

/** Added to the time since the process began, which nobody can set. */
let beganAt = Date.now() - performance.now();
/** Since when the machine's clock has been far ahead. */
let jumpedAt: number | null = null;
let wasSetBack = false;
let caughtUpMs = 0;
let aheadMs = 0;

const steadyNow = () => performance.now() + beganAt;

/**
 * The present moment in milliseconds, which all game code reads instead of `Date.now()`. It never goes back,
 * whatever is done to the machine's clock.
 */
export const now = () => Math.floor(steadyNow() + aheadMs);

/** By how much this clock has caught up with the machine's since the process began. */
export const caughtUp = () => Math.round(caughtUpMs);

/**
 * Catches up with a machine that has slept. A jump far ahead may be somebody's mistake, and would end weeks and cups
 * for good: it counts once it has stood for ten minutes.
 */
export const checkClock = () => {
  const jumpMs = Date.now() - steadyNow();
  const isSetBack = jumpMs < -trustedJumpMs;
  if (isSetBack && !wasSetBack)
    console.error("The machine's clock was set back. The game follows it when the server is started anew.");
  wasSetBack = isSetBack;
  if (jumpMs < trustedJumpMs) jumpedAt = null;
  else jumpedAt ??= performance.now();
  if (jumpMs <= 0 || (jumpedAt !== null && performance.now() - jumpedAt < trustAfterMs)) return;
  beganAt += jumpMs;
  caughtUpMs += jumpMs;
  jumpedAt = null;
  for (const timer of timers) wind(timer);
};

/** For as long as a server runs. */
export const keepClockRight = () => every(checkEveryMs, checkClock);

type Timer = { at: number; work: () => void; handle?: NodeJS.Timeout };

const timers = new Set<Timer>();
const beats = new Set<NodeJS.Timeout>();

const cancel = (timer: Timer) => {
  clearTimeout(timer.handle);
  timers.delete(timer);
};

const ring = (timer: Timer) => {
  cancel(timer);
  guarded(timer.work);
};

const wind = (timer: Timer) => {
  clearTimeout(timer.handle);
  timer.handle = setTimeout(() => ring(timer), Math.max(0, timer.at - now()));
};

/**
 * Calls back once, after a time. Only for what may be forgotten when the process ends, such as a shot clock:
 * everything else is a job. Returns a function that cancels it.
 */
export const after = (waitMs: number, work: () => void) => {
  const timer = { at: now() + waitMs, work };
  timers.add(timer);
  wind(timer);
  return () => cancel(timer);
};

/**
 * Calls back again and again in real time, also while a test skips a month. For what depends on the network, such
 * as pings.
 */
export const every = (gapMs: number, work: () => void) => {
  const beat = setInterval(() => guarded(work), gapMs);
  beats.add(beat);
  return () => {
    clearInterval(beat);
    beats.delete(beat);
  };
};

export const stopTimers = () => {
  for (const timer of timers) cancel(timer);
  for (const beat of beats) clearInterval(beat);
  beats.clear();
};

/** The clock runs on from this moment. */
export const setClock = (moment: number) => {
  aheadMs = moment - Math.floor(steadyNow());
  for (const timer of timers) wind(timer);
};

/** @public The timer that rings next, for tests, which move the clock. */
export const nextTimer = () => {
  const [first] = [...timers].sort((a, b) => a.at - b.at);
  return first ? { at: first.at, run: () => ring(first) } : null;
};
