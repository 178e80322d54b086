// What several of the progress features do alike.
import { stored } from '../../base/stored.ts';
import { invalidateCaches } from '../../net/cache.ts';
import type { Wallet } from '../../rules/money.ts';
import type { Shell } from '../../shell/context.ts';
import { type BusyResult, errorCodeOf } from '../../ui/index.ts';

/** Nothing opens by itself over these. */
export const NO_MAINTENANCE_ROUTES = ['boot', 'pairing', 'match', 'practice'];

/** By so much the server's day may turn after the page's. */
export const dayTurnMs = 2000;

/** What fails here is mended by the next record that comes. */
export const refreshMeQuietly = ({ session }: Pick<Shell, 'session'>) =>
  void session.refreshMe().catch(() => {});

export const dropRewardCaches = ({ api }: Pick<Shell, 'api'>) =>
  invalidateCaches(api, 'shop:', 'pass:', 'achievements:');

export const takeWallet = (game: Pick<Shell, 'api' | 'session'>, wallet: Wallet) => {
  game.session.patchMe({ wallet });
  dropRewardCaches(game);
  refreshMeQuietly(game);
};

/** The code with which the server refused a button's action. */
export const refusalOf = (result: BusyResult<unknown>) =>
  !result.ok && result.reason === 'error' ? errorCodeOf(result.error) : null;

/** The screen shows something that is no longer there to take. */
export const wasOutdated = (result: BusyResult<unknown>) =>
  ['already', 'alreadyCollected', 'expired', 'notFound'].includes(refusalOf(result) ?? '');

const mostPlayersMarked = 10;

/** A moment for each of the last players of this device. With `field` they stand one level down in the stored record. */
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
