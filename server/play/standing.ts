// What a player's matches have made of him: his streaks, his fans, how often he wins.
import { residentNumber } from '../../src/rules/people.ts';
import { wholeBetween } from '../frame/chance.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { count, countBest, countOf } from '../players/counts.ts';
import { fixedChance } from '../players/residents.ts';
import type { PlayerReport } from './mode.ts';

const fansFor = { win: 5, loss: -2, draw: 0, void: 0 };

export const streakOf = (player: string, stadium: string) =>
  sql.one<{ wins: number }>('SELECT wins FROM streaks WHERE player = ? AND stadium = ?', player, stadium)
    ?.wins ?? 0;

export const fansOf = (player: string) =>
  sql.one<{ fans: number }>('SELECT fans FROM fans WHERE player = ?', player)?.fans ?? 0;

/** Percent; null before the first match. */
export const winRateOf = (id: string) => {
  const resident = residentNumber(id);
  if (resident !== null) return wholeBetween(40, 62, fixedChance('winRate', resident));
  const plays = countOf(id, 'plays');
  return plays === 0 ? null : Math.round((100 * countOf(id, 'wins')) / plays);
};

/** A match that earns nothing still costs the loser his streak and his fans. */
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
  count(player, 'plays');
  count(player, 'goals', goals);
  count(player, 'saves', saves);
  if (!won) return;
  count(player, 'wins');
  countBest(player, `streak:${stadium}`, after);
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
