import { type Calendar, dayMs, hourMs, minuteMs, type Period } from '../../src/rules/calendar.ts';
import { now } from './clock.ts';
import { type Done, onCommit, sql, transaction } from './database.ts';
import { allFamilies, type Family } from './family.ts';

/**
 * Work that falls due. When it does follows from rows, so a restart loses nothing. Long work does one slice and stays
 * due: calls get their turn in between.
 */
export type Job = {
  /** null = nothing to do. Asked often: keep it to one look-up. */
  dueAt: () => number | null;
  /** One transaction. */
  run: () => Done;
  /** When several are due, it waits until all others are done. */
  isLast?: true;
};

const restMs = minuteMs;

/** The operator's command writes from another process, which tells nobody. So the jobs are looked at this often. */
const longestSleepMs = 1000;

const restsUntil = new Map<Job, number>();

const attempt = <Result>(family: Family, job: Job, work: () => Result) => {
  try {
    return work();
  } catch (error) {
    console.error(`A job of "${family.name}" failed and rests a minute:`, error);
    restsUntil.set(job, now() + restMs);
    return null;
  }
};

/** The job whose turn it is, or will be next. */
export const nextJob = () => {
  let first: { at: number; turn: number; run: () => void } | null = null;
  for (const family of allFamilies()) {
    for (const job of family.jobs ?? []) {
      const rest = restsUntil.get(job) ?? 0;
      const at = rest > now() ? rest : attempt(family, job, job.dueAt);
      if (at === null) continue;
      const turn = job.isLast ? Math.max(at, now()) : at;
      if (first && first.turn <= turn) continue;
      const run = () => {
        // Its rest may end with nothing left to do.
        const dueAt = job.dueAt();
        if (dueAt !== null && dueAt <= now()) return job.run();
      };
      first = { at, turn, run: () => void attempt(family, job, () => transaction(run)) };
    }
  }
  return first;
};

/** Runs every job when it falls due. Returns what stops that. */
export const startJobs = () => {
  let timer: NodeJS.Timeout;
  const sleep = (ms: number) => {
    clearTimeout(timer);
    timer = setTimeout(look, ms);
  };
  let woken = false;
  const look = () => {
    woken = false;
    const job = nextJob();
    const waitMs = job ? job.at - now() : longestSleepMs;
    if (job && waitMs <= 0) job.run();
    sleep(Math.max(0, Math.min(waitMs, longestSleepMs)));
  };
  const stopHearing = onCommit(() => {
    if (!woken) sleep(0);
    woken = true;
  });
  restsUntil.clear();
  look();
  return () => {
    stopHearing();
    clearTimeout(timer);
  };
};

/**
 * Closes each period once, in order, also those that ended while the server was off. `close` says `'more'` to be
 * called again for the same period. `name` is what it is remembered by.
 */
export const afterEach = (
  calendar: Calendar,
  name: string,
  close: (period: Period) => 'more' | Done,
): Job => {
  const openPeriod = () => {
    const row = sql.one<{ since: number }>('SELECT since FROM open_periods WHERE name = ?', name);
    return row ? calendar.at(row.since) : null;
  };
  return {
    dueAt: () => openPeriod()?.endsAt ?? 0,
    run() {
      const period = openPeriod();
      if (period && transaction(() => close(period)) === 'more') return;
      // On a new server no period has ended yet, so the first one begins now.
      sql.run(
        'INSERT OR REPLACE INTO open_periods (name, since) VALUES (?, ?)',
        name,
        period?.endsAt ?? now(),
      );
    },
  };
};

/**
 * How long to keep records that nobody needs once their month has ended and is paid. The second month is there for
 * players' questions.
 */
export const keptForMs = 62 * dayMs;

const sweptAtOnce = 200;

/**
 * Deletes the rows of a table some time after the moment in one of its columns, which needs an index. It comes a
 * minute late, so that it finds a minute's worth. After a time in which the server was off other jobs come first: they
 * may close a period from these rows.
 */
export const sweep = (rows: { table: string; key: string; moment: string; keepMs?: number }): Job => {
  const { table, key, moment, keepMs = 0 } = rows;
  return {
    isLast: true,
    dueAt() {
      const { oldest } = sql.one<{ oldest: number | null }>(`SELECT min(${moment}) AS oldest FROM ${table}`)!;
      return oldest === null ? null : oldest + keepMs + minuteMs;
    },
    run: () =>
      sql.run(
        `DELETE FROM ${table} WHERE ${key} IN
         (SELECT ${key} FROM ${table} WHERE ${moment} < ? ORDER BY ${moment} LIMIT ${sweptAtOnce})`,
        now() - keepMs,
      ),
  };
};

/**
 * Whether somebody is still owed a period's prize, which is then noted as given: `isOwed(player, 'bets', period, place)`.
 * A period that was closed while the machine's clock was ahead ends once more, and pays nobody twice for the same deeds.
 * Only who has come to a better place since gets the prize for that as well.
 */
export const isOwed = (who: string, prize: string, period: Period, place = 1) =>
  sql.run(
    `INSERT INTO period_prizes (period, prize, who, place, at) VALUES (?, ?, ?, ?, ?)
     ON CONFLICT DO UPDATE SET place = excluded.place WHERE excluded.place < place`,
    period.key,
    prize,
    who,
    place,
    now(),
  ) > 0;

/**
 * For `starts`: moments that lie ahead were written while the machine's clock was wrong, and count as the present one.
 * Else a line would stay unread, or a pause last, until that day. Where a moment may lie ahead, `latest` says how far.
 */
export const noneAhead = (table: string, moment: string, latest = now()) =>
  sql.run(`UPDATE ${table} SET ${moment} = ?1 WHERE ${moment} > ?1`, latest);

export const periods: Family = {
  name: 'periods',
  tables: [
    'CREATE TABLE open_periods (name TEXT PRIMARY KEY, since INTEGER NOT NULL) STRICT',
    `CREATE TABLE period_prizes (
      period TEXT NOT NULL,
      prize TEXT NOT NULL,
      who TEXT NOT NULL,
      place INTEGER NOT NULL,
      at INTEGER NOT NULL,
      UNIQUE (period, prize, who)
    ) STRICT;
    CREATE INDEX period_prizes_by_age ON period_prizes (at)`,
  ],
  jobs: [sweep({ table: 'period_prizes', key: 'rowid', moment: 'at', keepMs: keptForMs })],
  /**
   * Closed periods lie ahead only if the machine's clock was wrong. They are opened again, and closed once more at their
   * real end, so that nobody plays the rest of a week for nothing.
   */
  starts: () => sql.run('UPDATE open_periods SET since = ?1 WHERE since > ?1 + ?2', now(), hourMs),
};
