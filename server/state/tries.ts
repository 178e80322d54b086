import { refuse } from '../refusals.ts';
import { sql, transaction } from './database.ts';
import { hashOf } from './random.ts';

/** So many tries are free; each one after them doubles the wait. */
const freeTries = { account: 5, address: 20 };
const firstWaitMs = 30_000;
const longestWaitMs = 60 * 60_000;
const forgetAfterMs = 24 * 60 * 60_000;

type Tries = { count: number; locked_until: number };

const keysOf = (username: string, address: string) => [
  { key: hashOf(`account ${username}`), free: freeTries.account },
  ...(address ? [{ key: hashOf(`address ${address}`), free: freeTries.address }] : []),
];

/**
 * Counts a guess at somebody's password before it is looked at, so that many at once are slowed down as well.
 * `right` takes it back.
 */
export const beginTry = (username: string, address: string) => {
  const keys = keysOf(username, address);
  transaction(() => {
    const now = Date.now();
    sql.run('DELETE FROM tries WHERE last_at < ?', now - forgetAfterMs);
    const before = keys.map(({ key }) =>
      sql.one<Tries>('SELECT count, locked_until FROM tries WHERE key = ?', key),
    );
    const until = Math.max(...before.map(tries => tries?.locked_until ?? 0));
    if (until > now) refuse('locked', { until });
    for (const [index, { key, free }] of keys.entries()) {
      const count = (before[index]?.count ?? 0) + 1;
      const wait = count < free ? 0 : Math.min(firstWaitMs * 2 ** (count - free), longestWaitMs);
      sql.run(
        'INSERT OR REPLACE INTO tries (key, count, last_at, locked_until) VALUES (?, ?, ?, ?)',
        key,
        count,
        now,
        now + wait,
      );
    }
  });
  return {
    right: () => {
      const [account, from] = keys;
      sql.run('DELETE FROM tries WHERE key = ?', account.key);
      // One's own account is no way to wipe out the tries at others.
      if (from) sql.run('UPDATE tries SET count = count - 1, locked_until = 0 WHERE key = ?', from.key);
    },
  };
};
