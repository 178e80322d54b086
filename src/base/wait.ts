export const wait = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms));

/** Gives what `work` resolves to, or undefined when that takes longer than `ms`. The work itself goes on. */
export const within = async <Value>(ms: number, work: PromiseLike<Value>): Promise<Value | undefined> => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<undefined>(resolve => {
    timer = setTimeout(() => resolve(undefined), ms);
  });
  return Promise.race([work, late]).finally(() => clearTimeout(timer));
};

/** Whole seconds until a moment, rounded up, so that a countdown shows 0 only when it is over. */
export const secondsUntil = (moment: number, now: number) => Math.max(0, Math.ceil((moment - now) / 1000));
