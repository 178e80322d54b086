import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { happened } from '../frame/happenings.ts';
import { online, tell, tellUnread } from '../players/online.ts';

/** A `ban` is no notice: it ends the player's connection, and the next try to come back says why. */
type Note = { player: string; kind: 'mail' | 'wallet' | 'ban' };

/** The operator's command is a process of its own, in which nobody is online: the server passes its notices on. */
export const leaveNotice = ({ player, kind }: Note) =>
  sql.run('INSERT INTO operator_notices (player, kind) VALUES (?, ?)', player, kind);

export const operator: Family = {
  name: 'operator',
  tables: [
    'CREATE TABLE operator_notices (player TEXT NOT NULL REFERENCES players, kind TEXT NOT NULL) STRICT',
  ],
  jobs: [
    {
      dueAt: () => (sql.one('SELECT 1 FROM operator_notices') ? 0 : null),
      run() {
        for (const { player, kind } of sql.all<Note>('SELECT * FROM operator_notices')) {
          if (kind === 'ban') {
            online.sendAway(player);
            continue;
          }
          tell(player, 'notice', { kind });
          tellUnread(player);
          happened('personChanged', { player });
        }
        sql.run('DELETE FROM operator_notices');
      },
    },
  ],
};
