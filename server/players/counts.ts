// One table of what each player has done, by period: tasks, achievements, limits and boards all read it.
import {
  type Calendar,
  day,
  dayMs,
  ever,
  month,
  type Period,
  season,
  week,
} from '../../src/rules/calendar.ts';
import { isResident } from '../../src/rules/people/people.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { happened } from '../frame/happenings.ts';
import { afterEach, keptForMs } from '../frame/jobs.ts';

// biome-ignore format: a line each, so that two new ones merge
type Deed =
  | 'cleanSheets'
  | 'cupsPlayed'
  | 'cupsWon'
  | 'dailyGifts'
  | 'daysPlayed'
  | 'daysSeen'
  | 'fansWon'
  | 'goldWon'
  | 'itemHits'
  | 'items'
  | 'losses'
  | 'mostFans'
  | 'passMatchPoints'
  | 'saveRun'
  | 'shutouts'
  | 'spins'
  | 'suddenWins'
  | 'trainings'
  | 'walkovers'
  | 'goalDiff'
  | 'goals'
  | 'openGold'
  | 'boxesOpened'
  | 'goldSpent'
  | 'keyWins'
  | 'renewals'
  | 'streakBoxes'
  | 'winKeys'
  | 'medals'
  | 'plays'
  | 'saves'
  | 'streak'
  | 'wins';

/** A deed, or a part of it such as `wins:park`, which is counted by itself. */
export type Counted = Deed | `${Deed}:${string}`;

const periodsNow = () => [...[day, week, month, season].map(calendar => calendar.at(now())), ever];

const write = (change: string, player: string, what: Counted, value: number) => {
  if (value === 0 || isResident(player)) return;
  for (const { key } of periodsNow()) {
    sql.run(
      `INSERT INTO counts (player, what, period, value, at) VALUES (?, ?, ?, ?, ?)
       ON CONFLICT DO UPDATE SET at = excluded.at, ${change}`,
      player,
      what,
      key,
      value,
      now(),
    );
  }
  happened('counted', { player, what });
};

/** Adds to today, this week, month and season, and to `ever`. What residents do follows from their seed instead. */
export const count = (player: string, what: Counted, amount = 1) =>
  write('value = value + excluded.value', player, what, amount);

/** For records such as a streak: each period keeps its highest. */
export const countBest = (player: string, what: Counted, value: number) =>
  write('value = excluded.value WHERE excluded.value > value', player, what, value);

export const countOf = (player: string, what: Counted, period: Period = ever) =>
  sql.one<{ value: number }>(
    'SELECT value FROM counts WHERE player = ? AND what = ? AND period = ?',
    player,
    what,
    period.key,
  )?.value ?? 0;

/** The count of each day from one midnight until another, as far as anything was done on it. */
export const dailyCounts = (player: string, what: Counted, from: number, until: number) =>
  sql
    .all<{ value: number }>(
      'SELECT value FROM counts WHERE player = ? AND what = ? AND period >= ? AND period < ?',
      player,
      what,
      day.at(from).key,
      day.at(until).key,
    )
    .map(({ value }) => value);

/** The best first; of two with the same, whoever had it first. */
export const top = (what: Counted, period: Period, most: number) =>
  sql.all<{ player: string; value: number }>(
    'SELECT player, value FROM counts WHERE what = ? AND period = ? ORDER BY value DESC, at LIMIT ?',
    what,
    period.key,
    most,
  );

export const howManyHaveMore = (what: Counted, period: Period, value: number) =>
  sql.one<{ many: number }>(
    'SELECT count(*) AS many FROM counts WHERE what = ? AND period = ? AND value > ?',
    what,
    period.key,
    value,
  )!.many;

/** The Hall of Fame shows the last four seasons and their weeks. */
const boardsKeptMs = 150 * dayMs;
const kept: Record<string, [Calendar, number]> = {
  day: [day, keptForMs],
  month: [month, keptForMs],
  week: [week, boardsKeptMs],
  season: [season, boardsKeptMs],
};
const sweptAtOnce = 500;

/**
 * Finds them by the index that the boards use, one kind of deed after the other. The names of periods of one kind are in
 * order where they are as long: season 9 comes before 11.
 */
const sweepOld = ({ startsAt }: Period) => {
  for (const [kind, [calendar, keptMs]] of Object.entries(kept)) {
    const gone = sql.run(
      `WITH RECURSIVE deeds (what) AS (
         SELECT min(what) FROM counts
         UNION ALL SELECT (SELECT min(what) FROM counts WHERE counts.what > deeds.what) FROM deeds WHERE what IS NOT NULL)
       DELETE FROM counts WHERE (player, what, period) IN (SELECT player, what, period FROM deeds
         CROSS JOIN counts USING (what) WHERE period > ? AND period <= ? AND length(period) = length(?2) LIMIT ${sweptAtOnce})`,
      `${kind}:`,
      calendar.at(startsAt - keptMs).key,
    );
    if (gone === sweptAtOnce) return 'more';
  }
  return null;
};

export const counts: Family = {
  name: 'counts',
  tables: [
    `CREATE TABLE counts (
      player TEXT NOT NULL REFERENCES players,
      what TEXT NOT NULL,
      period TEXT NOT NULL,
      value INTEGER NOT NULL,
      at INTEGER NOT NULL,
      PRIMARY KEY (player, what, period)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX counts_by_value ON counts (what, period, value DESC, at)`,
  ],
  jobs: [afterEach(day, 'oldCounts', sweepOld)],
};
