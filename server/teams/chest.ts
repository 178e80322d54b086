// The week's chest: each win of a member is a point, and whoever played gets a part on Monday.
import { type Period, week } from '../../src/rules/calendar.ts';
import { mergeRewards } from '../../src/rules/money/rewards.ts';
import type { TeamChest } from '../../src/rules/people/teams.ts';
import { wholeBetween } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import { fixedChance, scoredSoFar } from '../players/residents.ts';
import { mail } from '../rewards/mail.ts';
import { findTeam, membershipOf, playersOf, type TeamRow } from './roster.ts';

const steps = 5;
/**
 * Five steps of 60 make a full chest at 300 points; what comes after that brings no further
 * reward.
 */
const perStep = 60;
const rewardOfStep = { gold: 20, coupons: 5 };
const teamsAtOnce = 10;

/**
 * The week's figure is drawn between 40 and 160 from a chance tied to team and week, and
 * `scoredSoFar` is asked for the part that counts in the period. A team founded by a player has
 * none.
 */
const residentPoints = ({ residents }: TeamRow, period: Period) =>
  residents === null
    ? 0
    : scoredSoFar(
        residents,
        'chest',
        period,
        wholeBetween(40, 160, fixedChance('chest', residents, period.key)),
      );

const sharesOf = (team: string, period: Period) =>
  sql.all<{ player: string; points: number }>(
    'SELECT player, points FROM chest_points WHERE week = ? AND team = ?',
    period.key,
    team,
  );

export const chestOf = (team: TeamRow, period = week.at(now())): TeamChest => {
  const points = sharesOf(team.id, period).reduce(
    (sum, share) => sum + share.points,
    residentPoints(team, period),
  );
  // Only full steps count: 130 points give step 2, and 400 would give 6 but stop at 5.
  const step = Math.min(steps, Math.floor(points / perStep));
  return { steps, step, perStep, points, rewards: Array(steps).fill(rewardOfStep), next: rewardOfStep };
};

/**
 * Points go to the team the player is in at that moment. After a change of team the earlier ones
 * stay with the old team, in a row of their own.
 */
export const playForChest = (player: string, points: number) => {
  const team = membershipOf(player)?.team;
  if (!team) return;
  sql.run(
    'INSERT INTO chest_points (week, team, player, points) VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET points = points + excluded.points',
    week.at(now()).key,
    team.id,
    player,
    points,
  );
};

/**
 * Pays up to ten teams a call and says 'more' if it found any, so the end is known only from a
 * call that finds none.
 */
export const payChests = (period: Period) => {
  const due = sql.all<{ id: string }>(
    'SELECT DISTINCT team AS id FROM chest_points WHERE week = ? LIMIT ?',
    period.key,
    teamsAtOnce,
  );
  for (const { id } of due) {
    const team = findTeam(id);
    // A team closed since then has no chest to pay, but its rows still have to go.
    const { step, rewards } = team ? chestOf(team, period) : { step: 0, rewards: [] };
    for (const { player } of sharesOf(id, period)) {
      // Whoever has left the team by now gets nothing, though his points still helped to fill the
      // chest.
      if (team && step > 0 && playersOf(team).includes(player))
        mail(player, 'teams.chest', { team: team.name, steps: step }, mergeRewards(rewards.slice(0, step)));
    }
    // This marks the team as paid; with the rows left in place, the next call would find and pay
    // it again. It has to follow `chestOf` and `sharesOf`, which read them.
    sql.run('DELETE FROM chest_points WHERE week = ? AND team = ?', period.key, id);
  }
  return due.length > 0 ? 'more' : undefined;
};
