import { now } from './clock.ts';
import { sql } from './database.ts';
import type { Family } from './family.ts';
import { refuse } from './refusals.ts';

/** undefined while there is none. */
export const breakEndsAt = () =>
  sql.one<{ until: number }>('SELECT until FROM maintenance WHERE until > ?', now())?.until;

/** The break ends by itself at `until`; null ends it now. Matches that run are played to their end. */
export const setMaintenance = (until: number | null) => {
  sql.run('DELETE FROM maintenance');
  if (until !== null) sql.run('INSERT INTO maintenance (until) VALUES (?)', until);
};

export const refuseDuringMaintenance = () => {
  const until = breakEndsAt();
  if (until !== undefined) refuse('maintenance', { until });
};

export const maintenance: Family = {
  name: 'maintenance',
  tables: ['CREATE TABLE maintenance (until INTEGER NOT NULL) STRICT'],
  status: () => {
    const until = breakEndsAt();
    return until === undefined ? {} : { maintenance: { on: true, until } };
  },
};
