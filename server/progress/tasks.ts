// Three tasks a day and three a week. Which they are follows from player and period, how far they are from the counts.
// What was done and not collected comes by mail when its period ends.
import { day, type Period, week } from '../../src/rules/calendar.ts';
import { isMatchItem } from '../../src/rules/items/match-items.ts';
import { mergeRewards, type Reward } from '../../src/rules/money/rewards.ts';
import {
  doneTaskCount,
  type Goal,
  type TaskPeriod,
  type TasksView,
  taskBonusOf,
  taskPeriods,
} from '../../src/rules/progress/tasks.ts';
import { shuffled } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, read, text } from '../frame/fields.ts';
import { afterEach, keptForMs, sweep } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { stockOf } from '../locker/stock.ts';
import { type Counted, countOf } from '../players/counts.ts';
import { fixedChance } from '../players/residents.ts';
import { grant } from '../rewards/grant.ts';
import { mail } from '../rewards/mail.ts';
import { basicDeedsOf, deedsOf } from './deeds.ts';
import { addPassPoints } from './pass/points.ts';

const tasksAtOnce = 3;
const passPointsPerWeeklyTask = 10;

/**
 * A day's are done within ten matches and a week's within fifty. A clean sheet is too rare for a day. The page has the
 * words for each `textKey` in src/text/words/progress.ts.
 */
const kinds: ({ deed: Counted; textKey: string } & { [_ in TaskPeriod]?: number })[] = [
  { deed: 'plays', textKey: 'task.play', day: 5, week: 30 },
  { deed: 'wins', textKey: 'task.win', day: 3, week: 15 },
  { deed: 'goals', textKey: 'task.goals', day: 12, week: 80 },
  { deed: 'saves', textKey: 'task.saves', day: 4, week: 25 },
  { deed: 'items', textKey: 'task.items', day: 3, week: 20 },
  { deed: 'cleanSheets', textKey: 'task.cleanSheets', week: 1 },
];

const rewards: Record<TaskPeriod, { task: Reward; bonus: Reward }> = {
  day: { task: { gold: 20, cash: 3, xp: 30 }, bonus: { cash: 6, coupons: 5 } },
  week: { task: { cash: 15 }, bonus: { items: [{ item: 'luckybag' }] } },
};

const calendars = { day, week };

const setOf = (player: string, kind: TaskPeriod, period: Period) =>
  shuffled(
    kinds.filter(task => task[kind]),
    fixedChance('tasks', player, period.key),
  )
    .slice(0, tasksAtOnce)
    .map(({ deed, textKey, [kind]: target = 0 }) => ({
      // With its period, so that a tap after midnight can't take the next day's.
      id: `${period.label}:${deed}`,
      deed,
      textKey,
      target,
      done: countOf(player, deed, period),
    }));

const viewOf = (player: string, kind: TaskPeriod, period = calendars[kind].at(now())): TasksView => {
  const claimed = sql
    .all<{ task: string }>('SELECT task FROM task_claims WHERE player = ? AND period = ?', player, period.key)
    .map(({ task }) => task);
  const goal = (id: string, count: number, target: number, reward: Reward): Goal => ({
    state: claimed.includes(id) ? 'claimed' : count >= target ? 'done' : 'open',
    count: Math.min(count, target),
    target,
    reward,
  });
  const lacksItems = () => !stockOf(player).some(({ item }) => isMatchItem(item));
  const tasks = setOf(player, kind, period).map(({ id, deed, textKey, target, done }) => ({
    id,
    textKey,
    params: { n: target },
    ...goal(id, done, target, rewards[kind].task),
    go: deed === 'items' && lacksItems() ? ('shop' as const) : ('play' as const),
  }));
  const bonus = goal(
    'bonus',
    tasks.filter(({ state }) => state !== 'open').length,
    tasks.length,
    rewards[kind].bonus,
  );
  const view = { period: kind, endsAt: period.endsAt, tasks };
  if (kind === 'day') return { ...view, bonus };
  const taken = tasks.filter(({ state }) => state === 'claimed').length;
  return {
    ...view,
    weeklyBonus: bonus,
    passWeekly: { pointsPerTask: passPointsPerWeeklyTask, claimed: taken, max: tasks.length },
  };
};

type NamedGoal = Goal & { id: string };

const goalsIn = (view: TasksView): NamedGoal[] => [...view.tasks, { id: 'bonus', ...taskBonusOf(view)! }];

const isWaiting = ({ state }: Goal) => state === 'done';

/** Notes that they are collected, and returns all that is to be paid for them. */
const take = (player: string, kind: TaskPeriod, { key, endsAt }: Period, done: NamedGoal[]): Reward => {
  for (const { id } of done) {
    sql.run(
      'INSERT INTO task_claims (player, period, task, ends_at) VALUES (?, ?, ?, ?)',
      player,
      key,
      id,
      endsAt,
    );
    if (kind === 'week' && id !== 'bonus') addPassPoints(player, passPointsPerWeeklyTask);
  }
  return mergeRewards(done.map(({ reward }) => reward));
};

const closedAtOnce = 50;

/** A player's `closed` keeps their place while a period with many players is being closed. */
const sendUncollected = (kind: TaskPeriod) => (period: Period) => {
  const open = sql.all<{ player: string }>(
    `SELECT DISTINCT player FROM counts WHERE period = ?1 AND what IN (${kinds.map(({ deed }) => `'${deed}'`)})
     AND NOT EXISTS (SELECT 1 FROM task_claims WHERE player = counts.player AND period = ?1 AND task = 'closed') LIMIT ?2`,
    period.key,
    closedAtOnce,
  );
  for (const { player } of open) {
    const waiting = goalsIn(viewOf(player, kind, period)).filter(isWaiting);
    if (waiting.length > 0) mail(player, `tasks.${kind}`, {}, take(player, kind, period, waiting));
    sql.run(
      "INSERT INTO task_claims (player, period, task, ends_at) VALUES (?, ?, 'closed', ?)",
      player,
      period.key,
      period.endsAt,
    );
  }
  if (open.length === closedAtOnce) return 'more';
  // After a clock that was wrong, a period can end once more.
  sql.run("DELETE FROM task_claims WHERE period = ? AND task = 'closed'", period.key);
  return null;
};

export const tasks: Family = {
  name: 'tasks',
  tables: [
    `CREATE TABLE task_claims (
      player TEXT NOT NULL REFERENCES players,
      period TEXT NOT NULL,
      task TEXT NOT NULL,
      ends_at INTEGER NOT NULL,
      UNIQUE (player, period, task)
    ) STRICT;
    CREATE INDEX task_claims_by_end ON task_claims (ends_at)`,
  ],
  me: ({ id }) => ({
    badges: { tasks: doneTaskCount(viewOf(id, 'day')) + doneTaskCount(viewOf(id, 'week')) },
  }),
  jobs: [
    afterEach(day, 'dailyTasks', sendUncollected('day')),
    afterEach(week, 'weeklyTasks', sendUncollected('week')),
    // A clock that was weeks ahead may be set right. What had no record then would be paid again.
    sweep({ table: 'task_claims', key: 'rowid', moment: 'ends_at', keepMs: keptForMs }),
  ],
  hears: {
    matchEnded(match) {
      for (const report of match.players.filter(({ earns }) => earns)) {
        const gained = { ...basicDeedsOf(report), ...deedsOf(match, report) };
        // The result card calls them daily tasks. Weekly ones are marked in the lobby.
        const finished = setOf(report.player, 'day', day.at(now())).filter(
          ({ deed, target, done }) => done >= target && done - (gained[deed] ?? 0) < target,
        );
        if (finished.length > 0) report.result.tasksDone = finished.map(({ id }) => id);
      }
    },
  },
  calls: {
    'GET /tasks': ({ player, query }) =>
      viewOf(player.id, read(query, { period: oneOf(...taskPeriods) }).period),

    'POST /tasks/claim': ({ player, body }) => {
      const { period: kind, task } = read(body, { period: oneOf(...taskPeriods), task: text() });
      const period = calendars[kind].at(now());
      const named = goalsIn(viewOf(player.id, kind, period)).filter(
        ({ id }) => task === 'all' || id === task,
      );
      const waiting = named.filter(isWaiting);
      if (named.length === 0) refuse('notFound');
      if (waiting.length === 0) refuse(task !== 'all' && named[0].state === 'open' ? 'notDone' : 'already');
      const reward = take(player.id, kind, period, waiting);
      return { wallet: grant(player.id, reward, 'tasks').wallet, reward };
    },
  },
};
