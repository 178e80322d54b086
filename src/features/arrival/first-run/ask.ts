import type { Shell } from '../../../shell/context.ts';
import type { FirstRunResult } from './first-run.ts';

let asking: Promise<FirstRunResult | 'skip'> | null = null;

const loadAndAsk = async (shell: Shell) => {
  const { runFirstRunIfNeeded } = await import('./first-run.ts');
  return runFirstRunIfNeeded(shell);
};

/**
 * Loads the screen for new players and opens it. On a slow line "Play" may be tapped again meanwhile: a second screen
 * would close the first one, and with it itself.
 */
export const askNewPlayer = (shell: Shell) => {
  asking ??= loadAndAsk(shell).finally(() => {
    asking = null;
  });
  return asking;
};
