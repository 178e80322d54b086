import { isResident } from '../../src/rules/people/people.ts';
import type { Trophy } from '../../src/rules/progress/trophies.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';

/** Puts it on the shelf of a player, or into the cabinet of a team. */
export const awardTrophy = (owner: string, trophy: Trophy) => {
  if (!isResident(owner))
    sql.run('INSERT INTO trophies (owner, trophy) VALUES (?, ?)', owner, JSON.stringify(trophy));
};

/** The cups that a player or a team has won, newest first. A player's medals are counted in the ledger. */
export const trophiesOf = (owner: string): Trophy[] =>
  sql
    .all<{ trophy: string }>('SELECT trophy FROM trophies WHERE owner = ? ORDER BY id DESC', owner)
    .map(({ trophy }) => JSON.parse(trophy));

export const trophies: Family = {
  name: 'trophies',
  tables: [
    `CREATE TABLE trophies (id INTEGER PRIMARY KEY, owner TEXT NOT NULL, trophy TEXT NOT NULL) STRICT;
    CREATE INDEX trophies_of_owner ON trophies (owner)`,
  ],
};
