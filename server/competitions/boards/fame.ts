// The Hall of Fame weighs the first three places of four competitions.

import type { Period } from '../../../src/rules/calendar.ts';
import type { HallOfFameReply } from '../../../src/rules/competitions/boards.ts';
import { isResident } from '../../../src/rules/people/people.ts';
import type { Trophy } from '../../../src/rules/progress/trophies.ts';
import { sql } from '../../frame/database.ts';
import { awardTrophy } from '../../rewards/trophies.ts';

/**
 * Points for first, second and third, read at `place - 1`.
 */
export const fameWeights: HallOfFameReply['weights'] = {
  toparena: [10, 6, 3],
  league: [3, 2, 1],
  goalrush: [8, 5, 3],
  wincoin: [5, 3, 2],
};

/**
 * Ties a kind of trophy to its weights. A kind left out, such as 'season' or 'boss', brings no
 * fame.
 */
const weighedAs: { [_ in Trophy['kind']]?: keyof typeof fameWeights } = {
  arena: 'toparena',
  league: 'league',
  goalrush: 'goalrush',
  wincoin: 'wincoin',
};

/**
 * The fields carry the names of the table's columns, so a row can be read as a Fame without
 * conversion.
 */
export type Fame = { who: string; value: number; golds: number; silvers: number; bronzes: number };

export const fameTable = `CREATE TABLE fame (
  who TEXT PRIMARY KEY REFERENCES players,
  value INTEGER NOT NULL,
  golds INTEGER NOT NULL,
  silvers INTEGER NOT NULL,
  bronzes INTEGER NOT NULL
) STRICT, WITHOUT ROWID;
CREATE INDEX fame_by_value ON fame (value DESC)`;

/**
 * Returns a new total and stores nothing. The place must be 1, 2 or 3, as there is no weight
 * beyond. A player with 10 points who comes second in goalrush gets 15 and one more silver.
 */
export const withPlace = (
  fame: Fame | undefined,
  who: string,
  board: keyof typeof fameWeights,
  place: number,
): Fame => ({
  who,
  value: (fame?.value ?? 0) + fameWeights[board][place - 1],
  golds: (fame?.golds ?? 0) + Number(place === 1),
  silvers: (fame?.silvers ?? 0) + Number(place === 2),
  bronzes: (fame?.bronzes ?? 0) + Number(place === 3),
});

export const mostFamous = (most: number) =>
  sql.all<Fame>('SELECT * FROM fame ORDER BY value DESC LIMIT ?', most);

/** One of the first three places of a period. On some boards it brings fame alone, and no trophy. */
export const addFame = (player: string, kind: Trophy['kind'], place: number) => {
  const board = weighedAs[kind];
  if (!board || isResident(player)) return;
  // Reads, adds and writes back, so a second call for the same place would count it again. The
  // caller must see to it that each place comes once.
  const { value, golds, silvers, bronzes } = withPlace(
    sql.one('SELECT * FROM fame WHERE who = ?', player),
    player,
    board,
    place,
  );
  // The values follow the order of the columns in fameTable. Change one and the other must follow.
  sql.run('INSERT OR REPLACE INTO fame VALUES (?, ?, ?, ?, ?)', player, value, golds, silvers, bronzes);
};

/** A trophy for a period that has ended, and its fame. */
export const honour = (player: string, period: Period, trophy: Omit<Trophy, 'at' | 'period'>) => {
  // Dated by the end of the period and not by the clock, so a job that runs late gives the same
  // trophy.
  awardTrophy(player, { ...trophy, at: period.endsAt, period: period.key });
  addFame(player, trophy.kind, trophy.place);
};
