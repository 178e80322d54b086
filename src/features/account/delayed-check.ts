import { createLatest } from '../../base/latest.ts';

const WAIT_AFTER_TYPING_MS = 400;

/** Asks about a text once the player has paused typing. Only the newest text gets an answer. */
export const delayedCheck = <Answer>(ask: (text: string) => Promise<Answer>) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const latest = createLatest();

  const cancel = () => {
    clearTimeout(timer);
    latest.drop();
  };

  return {
    cancel,
    /** The answer comes as null when the question failed. */
    start(text: string, answered: (answer: Answer | null) => void) {
      cancel();
      const mine = latest.current();
      timer = setTimeout(async () => {
        const answer = await ask(text).catch(() => null);
        if (mine.isLatest) answered(answer);
      }, WAIT_AFTER_TYPING_MS);
    },
  };
};
