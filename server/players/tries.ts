import { dayMs } from '../../src/rules/calendar.ts';
import { now as clock } from '../frame/clock.ts';
import { sql, transaction } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { noneAhead, sweep } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { hashOf } from '../frame/secrets.ts';

/** So many tries are free; each one after them doubles the wait. With time they are forgiven, one by one. */
const patience = {
  account: { free: 5, forgivenEveryMs: 30 * 60_000 },
  // A whole school may stand behind one address, and somebody there always mistypes.
  address: { free: 20, forgivenEveryMs: 3 * 60_000 },
};
const firstWaitMs = 30_000;
const longestWaitMs = 60 * 60_000;

type Tries = { count: number; last_at: number; locked_until: number };

/** Each is counted by itself: a stranger's wrong passwords must not lock the owner's way back in. */
export type Guess = 'password' | 'recoveryCode' | 'oldPassword' | 'newAccount';

const keysOf = (guess: Guess, username: string, address: string) => [
  { key: hashOf(`${guess} of ${username}`), ...patience.account },
  ...(address ? [{ key: hashOf(`${guess} from ${address}`), ...patience.address }] : []),
];

export const forgetTries = (guess: Guess, username: string) =>
  sql.run('DELETE FROM tries WHERE key = ?', keysOf(guess, username, '')[0].key);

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
export const beginTry = (guess: Guess, username: string, address: string) => {
  const keys = keysOf(guess, username, address);
  transaction(() => {
    const now = clock();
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
      const [, from] = keys;
      forgetTries(guess, username);
      // One's own account is no way to wipe out the tries at others.
      if (from) sql.run('UPDATE tries SET count = count - 1, locked_until = 0 WHERE key = ?', from.key);
    },
  };
};

export const tries: Family = {
  name: 'tries',
  tables: [
    `CREATE TABLE IF NOT EXISTS tries (
      key TEXT PRIMARY KEY,
      count INTEGER NOT NULL,
      last_at INTEGER NOT NULL,
      locked_until INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX tries_by_time ON tries (last_at)`,
  ],
  starts: () => noneAhead('tries', 'last_at'),
  jobs: [sweep({ table: 'tries', key: 'key', moment: 'last_at', keepMs: dayMs })],
};
