type Ask = {
  ask(): Promise<unknown>;
  /** Whether asking makes sense just now. */
  can(): boolean;
  gapMs?: number;
};

/**
 * Limits how often something is asked, however often `run` is called: one request at a time, with a gap between
 * two. The last call is never dropped.
 */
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
    ask().then(done, done); // After a failure, the next call of `run` tries again.
  };

  return {
    run,
    stop() {
      state = 'stopped';
    },
  };
};
