// Each step is paid by mail in the moment in which it is reached.

import { residentNumber } from '../../src/rules/people/people.ts';
import type { AchievementTrack } from '../../src/rules/progress/achievements.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { read, text } from '../frame/fields.ts';
import { refuse } from '../frame/refusals.ts';
import { matchesOfResident, pastOfResident } from '../play/standing.ts';
import { countOf } from '../players/counts.ts';
import { playerOf } from '../players/players.ts';
import { resident } from '../players/residents.ts';
import { mail } from '../rewards/mail.ts';
import { type Achievement, achievementList, type Measure } from './achievement-list.ts';

const measured = (player: string, measure: Measure) => {
  if (measure === 'coachBeaten') return Number(!playerOf(player).coachLocked);
  if (measure === 'level') return playerOf(player).level;
  return measure === 'levelsGained' ? playerOf(player).level - 1 : countOf(player, measure);
};

const matchesADay = 10;

/** What follows from a resident's record. The rest they have never done. */
const measuredOfResident = (number: number): Partial<Record<Measure, number>> => {
  const { level } = resident(number)!;
  const { matches, wins } = pastOfResident(number);
  const { inStadiums } = matchesOfResident(number);
  const [, pro, champion, top] = inStadiums;
  const goldWon = inStadiums.reduce((sum, one) => sum + one.wins * one.prize, 0);
  const days = Math.ceil(matches / matchesADay);
  return {
    coachBeaten: 1,
    level,
    levelsGained: level - 1,
    wins,
    'wins:firstLeague': pro.wins + champion.wins + top.wins,
    'wins:primeLeague': champion.wins + top.wins,
    losses: matches - wins,
    goals: 3 * matches,
    saves: matches,
    streak: Math.max(...inStadiums.map(({ streak }) => streak.best)),
    goldWon,
    // Their clothes have cost them all of it, and a training is free on each day.
    goldSpent: goldWon,
    daysSeen: days,
    daysPlayed: days,
    trainings: days,
  };
};

const reachedOf = (player: string, id: string) =>
  sql.one<{ steps: number; at: number }>(
    'SELECT steps, at FROM achievements WHERE player = ? AND id = ?',
    player,
    id,
  );

const settle = (player: string, ...measures: Measure[]) => {
  for (const { id, textKey, measure, steps } of achievementList.filter(one =>
    measures.includes(one.measure),
  )) {
    const value = measured(player, measure);
    const reached = steps.filter(({ target }) => value >= target);
    const fresh = reached.slice(reachedOf(player, id)?.steps ?? 0);
    if (fresh.length === 0) continue;
    sql.run(
      'INSERT OR REPLACE INTO achievements (player, id, steps, at) VALUES (?, ?, ?, ?)',
      player,
      id,
      reached.length,
      now(),
    );
    for (const { reward } of fresh) mail(player, 'ach.reached', { key: textKey }, reward);
  }
};

const trackOf = (player: string, { id, textKey, measure, steps }: Achievement): AchievementTrack => {
  const reached = reachedOf(player, id);
  return {
    id,
    textKey,
    value: measured(player, measure),
    ...(reached && { reachedAt: reached.at }),
    steps: steps.map((step, index) => ({
      ...step,
      state: index < (reached?.steps ?? 0) ? 'claimed' : 'open',
    })),
  };
};

const achievementsOf = (player: string) => achievementList.map(one => trackOf(player, one));

export const achievements: Family = {
  name: 'achievements',
  tables: [
    `CREATE TABLE achievements (
      player TEXT NOT NULL REFERENCES players,
      id TEXT NOT NULL,
      steps INTEGER NOT NULL,
      at INTEGER NOT NULL,
      PRIMARY KEY (player, id)
    ) STRICT, WITHOUT ROWID`,
    `UPDATE achievements SET id = id || CASE id
      WHEN 'sharpShooter' THEN 20 WHEN 'safeHands' THEN 21 WHEN 'winner' THEN 5 WHEN 'wall' THEN 12 WHEN 'onFire' THEN 8
      WHEN 'climber' THEN 33 WHEN 'hardWorker' THEN 31 WHEN 'loyal' THEN 24 WHEN 'lucky' THEN 29 ELSE '' END`,
  ],
  // Their rewards wait in the inbox, and its badge counts them.
  me: () => ({ badges: { achievements: 0 } }),
  profile(who) {
    const all = achievementList;
    const number = residentNumber(who);
    const values = number === null ? null : measuredOfResident(number);
    const done = all
      .filter(({ id, measure, steps }) =>
        values ? (values[measure] ?? 0) >= steps.at(-1)!.target : reachedOf(who, id)?.steps === steps.length,
      )
      .map(({ id }) => id);
    return {
      achievements: { done, total: all.length },
      achievementsPct: Math.round((100 * done.length) / all.length),
    };
  },
  hears: {
    counted: ({ player, what }) => settle(player, what),
    levelReached: ({ player }) => settle(player, 'level', 'levelsGained'),
    // Also for players who have brought their level along from an old account.
    matchEnded({ players }) {
      for (const { player } of players) settle(player, 'coachBeaten', 'level', 'levelsGained');
    },
    // For those who had done all their training while the last step for it was higher: none will be counted any more.
    hubJoined: ({ player }) => settle(player, 'trainings'),
  },
  calls: {
    'GET /achievements': ({ player }) => ({ byMail: true, items: achievementsOf(player.id) }),
    'POST /achievements/claim': ({ player, body }) => {
      const { id } = read(body, { id: text() });
      if (!achievementList.some(one => one.id === id)) refuse('notFound');
      return refuse(reachedOf(player.id, id) ? 'already' : 'notDone');
    },
  },
};
