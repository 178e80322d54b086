import { itemForBody } from '../../src/rules/items/ids.ts';
import { isMatchItem } from '../../src/rules/items/match-items.ts';
import { gearSlots, type LockerCopy, type LockerRecord } from '../../src/rules/locker.ts';
import { type Body, bodies } from '../../src/rules/people.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, read, text, whole } from '../frame/fields.ts';
import { refuse } from '../frame/refusals.ts';
import { type Player, setBody } from '../players/players.ts';
import { dressFor, giveBasicGear, giveFirstThings } from './basics.ts';
import { type Copy, copiesOf, isExpired, markOf, putOn, statsOfCopy, wornBy } from './copies.ts';
import { statsOf } from './stats.ts';
import { stockOf } from './stock.ts';
import { fitsBody, nameOf, slotOf } from './things.ts';

const shown = (copy: Copy, body: Body): LockerCopy => {
  const item = itemForBody(copy.item, body);
  const slot = gearSlots.find(gear => gear === slotOf(item)) ?? null;
  return {
    id: String(copy.id),
    item,
    name: nameOf(item),
    slot,
    ...(slot === null && { wear: slotOf(item) }),
    worn: copy.wornAs !== null,
    expired: isExpired(copy),
    expiresAt: copy.expiresAt,
    permanent: copy.expiresAt === null,
    stats: statsOfCopy(copy),
    ...(slot === 'shirt' && { mark: markOf(copy), activeTier: copy.tier }),
  };
};

const lockerOf = ({ id, body, level }: Player): LockerRecord => {
  const copies = copiesOf(id).map(copy => shown(copy, body));
  const placesOf = (field: 'slot' | 'wear') =>
    Object.fromEntries(copies.flatMap(copy => (copy.worn && copy[field] ? [[copy[field], copy.id]] : [])));
  const stock = stockOf(id);
  return {
    body,
    worn: placesOf('slot'),
    looks: placesOf('wear'),
    copies: copies.toSorted((a, b) => Number(a.expired) - Number(b.expired)),
    items: stock.filter(({ item }) => isMatchItem(item)),
    bags: stock.filter(({ item }) => !isMatchItem(item)),
    skins: {},
    mastery: {},
    stats: statsOf(level, wornBy(id)),
  };
};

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
  ],

  /** Players from before there were lockers get theirs now. */
  starts() {
    const bare = sql.all<{ id: string }>(
      'SELECT id FROM players WHERE NOT EXISTS (SELECT 1 FROM copies WHERE player = players.id)',
    );
    for (const { id } of bare) giveFirstThings(id);
  },

  hears: {
    playerCreated: ({ player }) => giveFirstThings(player),
    levelReached: ({ player, level }) => giveBasicGear(player, level),
    bodyChanged: ({ player, body }) => dressFor(player, body),
  },

  calls: {
    'GET /locker': ({ player }) => lockerOf(player),

    'POST /locker/wear': ({ player, body }) => {
      const { slot, copy: id } = read(body, { slot: text(), copy: whole() });
      const copy = copiesOf(player.id).find(one => one.id === id) ?? refuse('notFound');
      if (slot !== slotOf(copy.item)) refuse('badRequest', { field: 'slot' });
      if (isExpired(copy)) refuse('expired');
      if (!fitsBody(copy.item, player.body)) refuse('itemLocked', { reason: 'body' });
      putOn(player.id, copy);
      return lockerOf(player);
    },

    'POST /locker/body': ({ player, body }) => {
      setBody(player.id, read(body, { body: oneOf(...bodies) }).body);
    },
  },
};
