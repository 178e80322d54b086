// What several of the progress features share.
import { stored } from '../../base/stored.ts';
import { invalidateCaches } from '../../net/cache.ts';
import type { Wallet } from '../../rules/money/money.ts';
import type { Shell } from '../../shell/context.ts';
import { loadLocker } from '../../stores/locker.ts';
import { type BusyResult, errorCodeOf } from '../../ui/index.ts';

/** How much later than the page's clock the server's day may begin. */
export const dayTurnMs = 2000;

/** Loads the player's record. A failure doesn't matter, as the next record brings the same. */
export const refreshMeQuietly = ({ session }: Pick<Shell, 'session'>) =>
  void session.refreshMe().catch(() => {});

/**
 * Call it when a reward was collected: that may have been over the open locker room, which then shows what has come, and
 * what a new level opens.
 */
export const dropRewardCaches = ({ api }: Pick<Shell, 'api'>) => {
  invalidateCaches(api, 'shop:', 'pass:', 'achievements:');
  loadLocker(api).catch(() => {}); // The room asks again when it opens.
};

export const takeWallet = (game: Pick<Shell, 'api' | 'session'>, wallet: Wallet) => {
  game.session.patchMe({ wallet });
  dropRewardCaches(game);
  refreshMeQuietly(game);
};

/** The code with which the server refused what a button asked for, or null. */
export const refusalCodeOf = (result: BusyResult<unknown>) =>
  !result.ok && result.reason === 'error' ? errorCodeOf(result.error) : null;

/** True when the server refused because the screen is out of date: what it shows has been taken or has ended. */
export const wasOutdated = (result: BusyResult<unknown>) =>
  ['already', 'alreadyCollected', 'expired', 'notFound'].includes(refusalCodeOf(result) ?? '');

const mostPlayersMarked = 10;

/**
 * Remembers a point in time for each of this device's last players. With `field`, they are kept in
 * that field of the stored record.
 */
export const playerMarks = (key: string, field?: string) => {
  const kept = stored(key);
  const read = () => {
    const record = Object(kept.read());
    const marks = Object.entries(Object(field ? record[field] : record));
    return new Map(marks.filter((mark): mark is [string, number] => Number.isFinite(mark[1])));
  };
  return {
    of: (player: string) => read().get(player),
    set(player: string, moment: number | undefined) {
      const marks = read();
      if (moment === undefined) marks.delete(player);
      else marks.set(player, moment);
      const last = Object.fromEntries([...marks].slice(-mostPlayersMarked));
      kept.write(field ? { [field]: last } : last);
    },
  };
};
