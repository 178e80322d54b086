// A stadium that has just opened to a player costs them half until the week is over.
import { week } from '../../src/rules/calendar.ts';
import { stadiums } from '../../src/rules/match/stadiums.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { noneAhead } from '../frame/jobs.ts';

export const paysHalf = (player: string, stadium: string, at = now()) => {
  const opened = sql.one<{ at: number }>(
    'SELECT at FROM opened_stadiums WHERE player = ? AND stadium = ?',
    player,
    stadium,
  );
  return opened !== undefined && at < week.at(opened.at).endsAt;
};

export const halfFee: Family = {
  name: 'half fee',
  tables: [
    `CREATE TABLE opened_stadiums (
      player TEXT NOT NULL REFERENCES players,
      stadium TEXT NOT NULL,
      at INTEGER NOT NULL,
      PRIMARY KEY (player, stadium)
    ) STRICT, WITHOUT ROWID`,
  ],
  starts: () => noneAhead('opened_stadiums', 'at'),
  hears: {
    levelReached({ player, level }) {
      const opened = stadiums.find(({ minLevel }) => minLevel === level);
      if (!opened) return;
      sql.run('INSERT OR REPLACE INTO opened_stadiums VALUES (?, ?, ?)', player, opened.id, now());
    },
  },
};
