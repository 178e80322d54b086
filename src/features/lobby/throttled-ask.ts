type Ask = {
  ask(): Promise<unknown>;
  /** Whether there is any use in asking just now. */
  can(): boolean;
  gapMs?: number;
};

/** However often it is run: one request at a time, a gap between two, and the last wish is never lost. */
export const throttledAsk = ({ ask, can, gapMs = 1500 }: Ask) => {
  let lastAt = -Infinity;
  let state: 'idle' | 'waiting' | 'asking' | 'askingAgain' | 'stopped' = 'idle';

  const done = () => {
    const again = state === 'askingAgain';
    if (state !== 'stopped') state = 'idle';
    if (again) run();
  };

  const run = () => {
    if (!can()) return;
    if (state === 'asking') state = 'askingAgain';
    if (state !== 'idle') return;
    const restMs = lastAt + gapMs - performance.now();
    if (restMs > 0) {
      state = 'waiting';
      setTimeout(() => {
        done();
        run();
      }, restMs);
      return;
    }
    state = 'asking';
    lastAt = performance.now();
    ask().then(done, done); // The next reason to ask will come.
  };

  return {
    run,
    stop() {
      state = 'stopped';
    },
  };
};
