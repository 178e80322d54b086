// What the operator has answered to complaints: who may not chat for a while, and who may not play.
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { refuse } from '../frame/refusals.ts';

type Sanction = 'muted' | 'banned';

/** It ends by itself at `until`; null ends it now. */
export const setSanction = (player: string, kind: Sanction, until: number | null) => {
  sql.run('DELETE FROM sanctions WHERE player = ? AND kind = ?', player, kind);
  if (until !== null)
    sql.run('INSERT INTO sanctions (player, kind, until) VALUES (?, ?, ?)', player, kind, until);
};

const endOf = (player: string, kind: Sanction) =>
  sql.one<{ until: number }>(
    'SELECT until FROM sanctions WHERE player = ? AND kind = ? AND until > ?',
    player,
    kind,
    now(),
  )?.until;

export const refuseIf = (kind: Sanction, player: string) => {
  const until = endOf(player, kind);
  if (until !== undefined) refuse(kind, { until });
};

export const sanctions: Family = {
  name: 'sanctions',
  tables: [
    `CREATE TABLE sanctions (
      player TEXT NOT NULL REFERENCES players,
      kind TEXT NOT NULL,
      until INTEGER NOT NULL,
      PRIMARY KEY (player, kind)
    ) STRICT, WITHOUT ROWID`,
  ],
};
