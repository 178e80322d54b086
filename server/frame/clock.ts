// The one clock of the game. Whoever reads and waits by it can be tested in no time.

let aheadMs = 0;

export const now = () => Date.now() + aheadMs;

type Timer = { at: number; work: () => void; handle?: NodeJS.Timeout };

const timers = new Set<Timer>();
const beats = new Set<NodeJS.Timeout>();

const guarded = (work: () => void) => {
  try {
    work();
  } catch (error) {
    console.error('Timed work failed:', error);
  }
};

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

/** For what may die with the process, such as a shot clock; all else is a job. Returns what calls it off. */
export const after = (waitMs: number, work: () => void) => {
  const timer = { at: now() + waitMs, work };
  timers.add(timer);
  wind(timer);
  return () => cancel(timer);
};

/** For what keeps pace with the network, such as pings: it beats in real time, also while a test skips a month. */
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
  aheadMs = moment - Date.now();
  for (const timer of timers) wind(timer);
};

/** @public The timer that rings next, for tests, which move the clock. */
export const nextTimer = () => {
  const [first] = [...timers].sort((a, b) => a.at - b.at);
  return first ? { at: first.at, run: () => ring(first) } : null;
};
