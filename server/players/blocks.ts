// Who wants nothing to do with whom. It holds both ways: in chat, requests, matches and watching.
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { createLimit } from '../frame/limits.ts';
import { refusalIn, refuse } from '../frame/refusals.ts';

const idsOf = (rows: { id: string }[]) => rows.map(({ id }) => id);

export const blockedBy = (player: string) =>
  idsOf(sql.all('SELECT other AS id FROM blocks WHERE player = ?', player));

/** Those whom the player has blocked, and those who have blocked the player. */
export const keptApartFrom = (player: string) =>
  new Set([
    ...blockedBy(player),
    ...idsOf(sql.all('SELECT player AS id FROM blocks WHERE other = ?', player)),
  ]);

export const areKeptApart = (one: string, other: string) =>
  sql.one(
    'SELECT 1 FROM blocks WHERE (player = ?1 AND other = ?2) OR (player = ?2 AND other = ?1)',
    one,
    other,
  ) !== undefined;

export const refuseIfBlocked = (one: string, other: string) => {
  if (areKeptApart(one, other)) refuse('blocked');
};

const countAsking = createLimit({ burst: 3, perSecond: 1 / 600 }, now);

/**
 * Each request or invitation rings on the other's phone: nobody is asked again and again. Take one back (`-1`) that didn't
 * get through.
 */
export const refuseIfPestering = (asker: string, asked: string, amount = 1) =>
  countAsking(`${asker} ${asked}`, amount);

/** Nor does anybody ring everybody's phone: after so many others at once there is one every half minute. */
export const createAskerLimit = (burst: number) => createLimit({ burst, perSecond: 1 / 30 }, now);

/**
 * One person may come as many guests: of all strangers together, so many get through to a player at once, and then one a
 * minute. Take one back (`-1`) when the player has answered: a class that makes friends in one lesson does so, a script
 * doesn't get that far.
 */
export const createStrangerLimit = (burst: number) => {
  const countStranger = createLimit({ burst, perSecond: 1 / 60 }, now);
  return (asked: string, amount = 1) => {
    // Whoever asks may do so for the first time, so they don't read that they have tried too often.
    if (refusalIn(() => countStranger(asked, amount))) refuse('busy');
  };
};

export const block = (player: string, other: string) =>
  sql.run('INSERT OR IGNORE INTO blocks (player, other) VALUES (?, ?)', player, other);

export const unblock = (player: string, other: string) =>
  sql.run('DELETE FROM blocks WHERE player = ? AND other = ?', player, other);

export const blocks: Family = {
  name: 'blocks',
  tables: [
    `CREATE TABLE blocks (
      player TEXT NOT NULL REFERENCES players,
      other TEXT NOT NULL REFERENCES players,
      PRIMARY KEY (player, other)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX blocks_by_other ON blocks (other)`,
  ],
  hears: { wantsToChallenge: ({ challenger, target }) => refuseIfBlocked(challenger, target) },
};
