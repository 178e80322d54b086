import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import type { FirstRunResult } from './first-run.ts';

type Answer = FirstRunResult | 'skip';

let asking: Promise<Answer> | null = null;

const loadAndAsk = async (shell: Shell): Promise<Answer> => {
  try {
    const { runFirstRunIfNeeded } = await import('./first-run.ts');
    return await runFirstRunIfNeeded(shell);
  } catch (error) {
    console.error(error);
    toast(textCatalogue.ui.failed, 'bad'); // Mostly the line is down. The next tap tries again.
    return 'back';
  }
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
