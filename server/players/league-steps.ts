// The league that a player's weeks have brought them to. Their level and their training may put them higher.
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';

export const earnedStepOf = (player: string) =>
  sql.one<{ step: number }>('SELECT step FROM league_steps WHERE player = ?', player)?.step ?? 1;

export const setEarnedStep = (player: string, step: number) =>
  sql.run('INSERT OR REPLACE INTO league_steps (player, step) VALUES (?, ?)', player, step);

export const leagueSteps: Family = {
  name: 'leagueSteps',
  tables: [
    'CREATE TABLE league_steps (player TEXT PRIMARY KEY REFERENCES players, step INTEGER NOT NULL) STRICT, WITHOUT ROWID',
  ],
};
