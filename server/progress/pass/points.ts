// How a player comes by points, and what they bring by themselves.
import { clamp } from '../../../src/base/numbers.ts';
import { day, month, type Period } from '../../../src/rules/calendar.ts';
import type { PassTask } from '../../../src/rules/progress/pass.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import type { PlayerReport } from '../../play/mode.ts';
import { count, countOf, dailyCounts } from '../../players/counts.ts';
import { playerOf } from '../../players/players.ts';
import { mail } from '../../rewards/mail.ts';
import { trophiesOf } from '../../rewards/trophies.ts';
import { dailyTasksOf, passTerms, type SetTask, tasksAWeek, weeksOf } from './season.ts';

const { tiers, perTier, matches, bonus } = passTerms;

export const tierOf = (points: number) => Math.min(tiers, Math.floor(points / perTier));

export const bonusBoxesOf = (points: number) =>
  clamp(Math.floor((points - tiers * perTier) / bonus.every), 0, bonus.most);

export const passOf = (player: string, { startsAt }: Period) =>
  sql.one<{ points: number; paid: number }>(
    'SELECT points, paid FROM passes WHERE player = ? AND month = ?',
    player,
    startsAt,
  ) ?? {
    points: 0,
    paid: 0,
  };

export const addPassPoints = (player: string, points: number) => {
  const season = month.at(now());
  const before = passOf(player, season).points;
  sql.run(
    'INSERT INTO passes (player, month, points) VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET points = excluded.points, closed = 0',
    player,
    season.startsAt,
    before + points,
  );
  for (let box = bonusBoxesOf(before); box < bonusBoxesOf(before + points); box++)
    mail(player, 'pass.bonus', {}, { items: [{ item: 'luckybag' }] });
};

export const taskOf = (
  player: string,
  { metric, deed, text, target, points, from, until }: SetTask,
): PassTask => {
  const days = dailyCounts(player, deed, from, until);
  const reached = deed === 'saveRun' ? Math.max(0, ...days) : days.reduce((sum, one) => sum + one, 0);
  return { metric, text, target, points, progress: Math.min(target, reached), done: reached >= target };
};

const hasBossLeft = (player: string) => !trophiesOf(player).some(({ kind }) => kind === 'boss');

/** Remembers the level with which a player began the present week. Only the first call in a week counts. */
export const noteWeeksLevel = (player: string, level: number) =>
  sql.run(
    'INSERT OR IGNORE INTO pass_levels (player, week, level) VALUES (?, ?, ?)',
    player,
    weeksOf(month.at(now())).findLast(({ opensAt }) => opensAt <= now())!.opensAt,
    level,
  );

/** Whoever has reached no new level since then still has the one of that time. */
const levelAt = (player: string, opensAt: number) =>
  sql.one<{ level: number }>(
    'SELECT level FROM pass_levels WHERE player = ? AND week BETWEEN ? AND ? ORDER BY week LIMIT 1',
    player,
    opensAt,
    now(),
  )?.level ?? playerOf(player).level;

/**
 * The weeks with their tasks for this player: what they could do when the week opened. A task stays when a match that
 * fulfils it also brings a new level.
 */
export const weeksFor = (player: string, period: Period) =>
  weeksOf(period).map(({ tasks, ...week }) => {
    const level = levelAt(player, week.opensAt);
    const isFor = (task: SetTask) =>
      level >= (task.minLevel ?? 1) &&
      (task.metric !== 'bossWins' || hasBossLeft(player) || taskOf(player, task).done);
    return { ...week, tasks: tasks.filter(isFor).slice(0, tasksAWeek) };
  });

/** Every task counts something that a match brings, so a match's end is the only moment in which one gets done. */
export const earnPassPoints = ({ player, result }: PlayerReport) => {
  const today = day.at(now());
  const worth = result.quit ? 0 : result.result === 'win' ? matches.win : matches.loss;
  let points = Math.min(worth, matches.matchMost - countOf(player, 'passMatchPoints', today));
  count(player, 'passMatchPoints', points);

  const weekly = weeksFor(player, month.at(now())).flatMap(({ tasks }) => tasks);
  for (const task of [...dailyTasksOf(today), ...weekly].filter(one => taskOf(player, one).done)) {
    const first = sql.run(
      'INSERT OR IGNORE INTO pass_tasks (player, task, ends_at) VALUES (?, ?, ?)',
      player,
      task.key,
      task.until,
    );
    if (first > 0) points += task.points;
  }
  addPassPoints(player, points);
};
