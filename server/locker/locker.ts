/*
 * Keeps what players own and wear, and answers the calls that show or change it. Things arrive
 * mostly by events: a new player, a moved account and a reached level each add copies, and a
 * changed body leads to other clothes. The calls check a request and leave the change to `putOn`
 * or `setBody`. `copies` holds wearable things one by one, `stock` holds counted ones, and `boxes`
 * has a row for each box.
 */
import { bodies } from '../../src/rules/people/people.ts';
import { byState } from '../frame/calls.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, read, text, whole } from '../frame/fields.ts';
import { refuse } from '../frame/refusals.ts';
import { setBody } from '../players/players.ts';
import { dressFor, giveBasicGear, giveFirstThings } from './basics.ts';
import { copyOf, giveCopy, isExpired, putOn } from './copies.ts';
import { lockerOf } from './locker-record.ts';
import { fitsBody, slotOf } from './things.ts';

/**
 * `worn_as` is null for a copy that is not worn. SQLite lets nulls repeat in a UNIQUE constraint,
 * so a player can have many unworn copies but only one in each place: the old one must leave a
 * place before another takes it.
 */
export const locker: Family = {
  name: 'locker',
  tables: [
    `CREATE TABLE copies (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      player TEXT NOT NULL REFERENCES players,
      item TEXT NOT NULL,
      expires_at INTEGER,
      tier TEXT NOT NULL,
      number INTEGER,
      worn_as TEXT,
      UNIQUE (player, worn_as)
    ) STRICT;
    CREATE TABLE stock (
      player TEXT NOT NULL REFERENCES players,
      item TEXT NOT NULL,
      count INTEGER NOT NULL CHECK (count >= 0),
      PRIMARY KEY (player, item)
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE boxes (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      player TEXT NOT NULL REFERENCES players,
      colour TEXT NOT NULL,
      source TEXT NOT NULL
    ) STRICT;
    CREATE INDEX boxes_of_player ON boxes (player)`,
    `ALTER TABLE copies ADD COLUMN text TEXT NOT NULL DEFAULT '';
    ALTER TABLE copies ADD COLUMN text_colour INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE copies ADD COLUMN text_free_until INTEGER NOT NULL DEFAULT 0`,
  ],

  /** Players from before there were lockers get theirs now. */
  starts() {
    // Having no copy at all is the sign, so whoever was served at one start is passed over at the
    // next.
    const bare = sql.all<{ id: string }>(
      'SELECT id FROM players WHERE NOT EXISTS (SELECT 1 FROM copies WHERE player = players.id)',
    );
    for (const { id } of bare) giveFirstThings(id);
  },

  hears: {
    playerCreated: ({ player }) => giveFirstThings(player),
    // Only the item is named: no term, tier or number is carried over.
    accountMoved({ player, items }) {
      for (const item of items) giveCopy(player, { item });
    },
    levelReached: ({ player, level }) => giveBasicGear(player, level),
    bodyChanged: ({ player, body }) => dressFor(player, body),
  },

  calls: {
    'GET /locker': ({ player }) => lockerOf(player),

    // A veteran's locker is 100 kB. If each answer were kept, a script that changes clothes would fill the disk.
    'POST /locker/wear': byState(({ player, body }) => {
      const { slot, copy: id } = read(body, { slot: text(), copy: whole() });
      const copy = copyOf(player.id, id);
      // The client names the slot, but the item decides it. A mismatch is refused, not corrected.
      if (slot !== slotOf(copy.item)) refuse('badRequest', { field: 'slot' });
      // A copy that ran out while worn stays in its place, but cannot be put on anew.
      if (isExpired(copy)) refuse('expired');
      if (!fitsBody(copy.item, player.body)) refuse('itemLocked', { reason: 'body' });
      putOn(player.id, copy);
      return lockerOf(player);
    }),

    'POST /locker/body': ({ player, body }) => {
      // The clothes are not touched here. They follow through `bodyChanged`, which leads to
      // `dressFor`.
      setBody(player.id, read(body, { body: oneOf(...bodies) }).body);
    },
  },
};
