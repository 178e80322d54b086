import { wait } from '../../base/wait.ts';
import { downloadsPaused } from '../../net/content/assets.ts';

const everyMs = 15_000;

/**
 * Tries again to bring an item that couldn't be loaded, if it is still wanted after a while. Otherwise a player who
 * starts without a connection would miss it until the next start. Waits for the end of a match, in which nothing is
 * downloaded.
 */
export const tryLater = async (isWanted: () => boolean, bring: () => void) => {
  do await wait(everyMs);
  while (isWanted() && downloadsPaused() !== 'none');
  if (isWanted()) bring();
};
