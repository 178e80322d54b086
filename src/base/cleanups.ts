import { guarded } from './signal.ts';

/**
 * Collects what has to be undone when a screen closes: `const cleanups = createCleanups();
 * cleanups.add(session.onChange(draw)); return cleanups.run;`. What is added after `run` is undone at once.
 */
export const createCleanups = () => {
  const steps: (() => unknown)[] = [];
  let done = false;
  const add = (...more: (() => unknown)[]) => {
    if (done) for (const step of more) guarded(step);
    else steps.push(...more);
  };
  return {
    add,
    /** Whether `run` was called. An answer that comes late has to ask this first. */
    get done() {
      return done;
    },
    /** Starts a timer that ends with the rest. The returned function ends it earlier. */
    after(ms: number, call: () => void): () => void {
      const timer = setTimeout(call, ms);
      const cancel = () => clearTimeout(timer);
      add(cancel);
      return cancel;
    },
    every(ms: number, call: () => void): () => void {
      const timer = setInterval(call, ms);
      const cancel = () => clearInterval(timer);
      add(cancel);
      return cancel;
    },
    /** Undoes everything, the last thing first. */
    run() {
      done = true;
      for (const step of steps.splice(0).reverse()) guarded(step);
    },
  };
};

export type Cleanups = ReturnType<typeof createCleanups>;
