// What a player's matches add up to: streaks, fans, how often they win.

import { stadiums } from '../../src/rules/match/stadiums.ts';
import { type FormLetter, formLength } from '../../src/rules/people/cards.ts';
import { residentNumber } from '../../src/rules/people/people.ts';
import { levelGold, levelOf, levelStartXp } from '../../src/rules/progress/levels.ts';
import { shuffled, wholeBetween } from '../frame/chance.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { count, countBest } from '../players/counts.ts';
import { balanceOf, type LevelUp } from '../players/ledger.ts';
import { fixedChance, resident } from '../players/residents.ts';
import type { PlayerReport } from './mode.ts';
import { recordOf } from './records.ts';

const fansFor = { win: 5, loss: -2, draw: 0, void: 0 };

export const fansOf = (player: string) =>
  sql.one<{ fans: number }>('SELECT fans FROM fans WHERE player = ?', player)?.fans ?? 0;

/** How many matches it takes a resident to earn so much XP. */
const matchesFor = (xp: number) => 10 + Math.round(xp / 110);

/** What a resident has played to reach their level. */
export const pastOfResident = (number: number) => {
  const { level } = resident(number)!;
  const luck = fixedChance('winRate', number);
  const share = wholeBetween(40, 62, luck) / 100;
  const xp = wholeBetween(levelStartXp(level), levelStartXp(level + 1) - 1, luck);
  const matches = matchesFor(xp);
  return { xp, matches, wins: Math.round(matches * share) };
};

/**
 * The last matches of a resident, newest first, and what all of them add up to in each stadium. Each match is drawn, and
 * the streaks are counted in them: else the last matches would deny a streak.
 */
export const matchesOfResident = (number: number) => {
  const { matches, wins } = pastOfResident(number);
  const all = shuffled(
    Array.from({ length: matches }, (_, index): FormLetter => (index < wins ? 'w' : 'l')),
    fixedChance('matches', number),
  );
  const inStadiums = stadiums.map(({ id, minLevel, maxLevel, prize }) => {
    const first = minLevel === 1 ? 0 : matchesFor(levelStartXp(minLevel));
    const end = maxLevel === null ? matches : matchesFor(levelStartXp(maxLevel + 1));
    const runs = all
      .slice(first, end)
      .join('')
      .split('l')
      .map(run => run.length);
    return {
      id,
      prize,
      wins: runs.reduce((sum, run) => sum + run, 0),
      streak: { now: runs.at(-1)!, best: Math.max(...runs) },
    };
  });
  return { recent: all.slice(-formLength).reverse(), inStadiums };
};

/** How many matches a player or a resident has won in a row there. */
export const streakOf = (id: string, stadium: string) => {
  const number = residentNumber(id);
  if (number !== null)
    return matchesOfResident(number).inStadiums.find(one => one.id === stadium)?.streak.now ?? 0;
  return (
    sql.one<{ wins: number }>('SELECT wins FROM streaks WHERE player = ? AND stadium = ?', id, stadium)
      ?.wins ?? 0
  );
};

/** Percent; null before the first match. */
export const winRateOf = (id: string) => {
  const number = residentNumber(id);
  if (number !== null) {
    const { wins, matches } = pastOfResident(number);
    return Math.round((100 * wins) / matches);
  }
  const { wins, losses, draws } = recordOf(id);
  const matches = wins + losses + draws;
  return matches === 0 ? null : Math.round((100 * wins) / matches);
};

/** A match that earns nothing still costs losers their streak and their fans. */
export const noteResult = ({ player, earns, goals, saves, result, extra }: PlayerReport, stadium: string) => {
  const won = earns && result.result === 'win';
  const lost = result.result === 'loss';
  const before = streakOf(player, stadium);
  const after = lost ? 0 : before + Number(won);
  sql.run('INSERT OR REPLACE INTO streaks (player, stadium, wins) VALUES (?, ?, ?)', player, stadium, after);
  result.streak = { before, after, stadium };

  const fans = fansOf(player);
  extra.fans = won || lost ? Math.max(-fans, fansFor[result.result]) + 0 : 0;
  sql.run('INSERT OR REPLACE INTO fans (player, fans) VALUES (?, ?)', player, fans + extra.fans);

  countBest(player, 'mostFans', fans + extra.fans);
  if (!earns) return;
  count(player, 'plays', Number(!result.quit));
  count(player, 'goals', goals);
  count(player, 'saves', saves);
  if (!won) return;
  count(player, 'wins');
  countBest(player, `streak:${stadium}`, after);
};

/** The next result tells only the levels that come after this one. */
export const noteLevelTold = (player: string, level: number) =>
  sql.run('INSERT OR REPLACE INTO told_levels (player, level) VALUES (?, ?)', player, level);

/** All the levels since the player's last result: some may have come from tasks, where nothing says so. */
export const levelsToTell = (player: string, levelUp: LevelUp | null): LevelUp | null => {
  const to = levelOf(balanceOf(player, 'xp'));
  const told = sql.one<{ level: number }>('SELECT level FROM told_levels WHERE player = ?', player)?.level;
  const from = told ?? levelUp?.from ?? to;
  noteLevelTold(player, to);
  if (to <= from) return null;
  const paid = Array.from({ length: to - from }, (_, index) => levelGold(from + 1 + index));
  return { from, to, gold: paid.reduce((sum, gold) => sum + gold, 0) };
};

export const standing: Family = {
  name: 'standing',
  tables: [
    `CREATE TABLE streaks (
      player TEXT NOT NULL REFERENCES players,
      stadium TEXT NOT NULL,
      wins INTEGER NOT NULL,
      PRIMARY KEY (player, stadium)
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE fans (player TEXT PRIMARY KEY REFERENCES players, fans INTEGER NOT NULL) STRICT, WITHOUT ROWID`,
    'CREATE TABLE told_levels (player TEXT PRIMARY KEY REFERENCES players, level INTEGER NOT NULL) STRICT, WITHOUT ROWID',
  ],
  me({ id }) {
    const rows = sql.all<{ stadium: string; wins: number }>(
      'SELECT stadium, wins FROM streaks WHERE player = ?',
      id,
    );
    const streaks = Object.fromEntries(rows.map(({ stadium, wins }) => [stadium, { now: wins }]));
    return { streaks, fans: { now: fansOf(id) } };
  },
};
