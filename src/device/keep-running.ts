let letSleep: (() => void) | null = null;

/**
 * Keeps the page running while it is hidden. To spare a laptop's battery, Edge and Chrome put hidden pages to sleep after
 * some minutes, but none that holds a lock.
 */
export const keepRunning = (wanted: boolean) => {
  if (!wanted) {
    letSleep?.();
    letSleep = null;
  } else if (!letSleep) {
    const asleep = new Promise<void>(resolve => {
      letSleep = resolve;
    });
    // Browsers give locks only to pages with https. Others may fall asleep.
    navigator.locks?.request('running', { mode: 'shared' }, () => asleep).catch(() => {});
  }
};
