import { refuse } from '../refusals.ts';
import { sql, transaction } from './database.ts';
import { hashOf } from './random.ts';

/** So many tries are free; each one after them doubles the wait. With time they are forgiven, one by one. */
const patience = {
  account: { free: 5, forgivenEveryMs: 30 * 60_000 },
  // A whole school may stand behind one address, and somebody there always mistypes.
  address: { free: 20, forgivenEveryMs: 3 * 60_000 },
};
const firstWaitMs = 30_000;
const longestWaitMs = 60 * 60_000;
const forgetAfterMs = 24 * 60 * 60_000;

type Tries = { count: number; last_at: number; locked_until: number };

const keysOf = (username: string, address: string) => [
  { key: hashOf(`account ${username}`), ...patience.account },
  ...(address ? [{ key: hashOf(`address ${address}`), ...patience.address }] : []),
];

/** What still counts of earlier tries, and since when the next one is being forgiven. */
const remembered = (tries: Tries | undefined, forgivenEveryMs: number, now: number) => {
  const forgiven = tries ? Math.max(0, Math.floor((now - tries.last_at) / forgivenEveryMs)) : 0;
  return tries && tries.count > forgiven
    ? { count: tries.count - forgiven, since: tries.last_at + forgiven * forgivenEveryMs }
    : { count: 0, since: now };
};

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
      sql.one<Tries>('SELECT count, last_at, locked_until FROM tries WHERE key = ?', key),
    );
    // A wait beyond the longest one comes from a clock that was set back.
    const waits = before.map(tries => tries?.locked_until ?? 0).filter(until => until <= now + longestWaitMs);
    const until = Math.max(0, ...waits);
    if (until > now) refuse('locked', { until });
    for (const [index, { key, free, forgivenEveryMs }] of keys.entries()) {
      const { count: earlier, since } = remembered(before[index], forgivenEveryMs, now);
      const count = earlier + 1;
      const wait = count < free ? 0 : Math.min(firstWaitMs * 2 ** (count - free), longestWaitMs);
      sql.run(
        'INSERT OR REPLACE INTO tries (key, count, last_at, locked_until) VALUES (?, ?, ?, ?)',
        key,
        count,
        since,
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
