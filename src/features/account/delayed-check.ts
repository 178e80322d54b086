const WAIT_AFTER_TYPING_MS = 400;

/** Asks about a text once its typing has paused; only the newest text gets an answer. */
export const delayedCheck = <Answer>(ask: (text: string) => Promise<Answer>) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let newest = 0;

  const cancel = () => {
    clearTimeout(timer);
    newest += 1;
  };

  return {
    cancel,
    /** The answer comes as null when the question failed. */
    start(text: string, answered: (answer: Answer | null) => void) {
      cancel();
      const mine = newest;
      timer = setTimeout(async () => {
        const answer = await ask(text).catch(() => null);
        if (mine === newest) answered(answer);
      }, WAIT_AFTER_TYPING_MS);
    },
  };
};
