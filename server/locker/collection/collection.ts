/*
 * Answers the collection's calls and hands out keys and boxes for wins. Finds are made, read and
 * given up through the finds module, keys and pieces move through the ledger, and the droughts
 * table carries a player's luck from one box to the next. Several calls write before their last
 * check, so they count on a refusal undoing what the call has already written. Breaking a find
 * pays pieces, which are turned into keys at once when there are enough.
 */
import { day } from '../../../src/rules/calendar.ts';
import { type Rarity, rarities } from '../../../src/rules/items/catalogue.ts';
import {
  besideFullSkin,
  type CollectionRecord,
  piecesPerKey,
  skinSlotOfCategory,
  tradeUpCount,
} from '../../../src/rules/items/collection.ts';
import type { BoxColour } from '../../../src/rules/money/rewards.ts';
import { draw } from '../../frame/chance.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import type { Family } from '../../frame/family.ts';
import { listOf, oneOf, optional, read, whole } from '../../frame/fields.ts';
import { happened } from '../../frame/happenings.ts';
import { refuse } from '../../frame/refusals.ts';
import { count, countOf } from '../../players/counts.ts';
import { balanceOf, charge, pay } from '../../players/ledger.ts';
import { refOf } from '../../players/refs.ts';
import { addBox, boxesOf, takeBox } from '../stock.ts';
import { designOf, designs } from './designs.ts';
import { findOf, findsOf, giveUpFind, makeFind, shownFind, skinsOf, uniquesLeft } from './finds.ts';
import { type Drought, drawTier, droughtAfter, happens, odds } from './odds.ts';

const series = 's3';
const piecesOfTier: Record<Rarity, number> = { common: 1, rare: 2, epic: 4, legendary: 10, mythic: 20 };
const winsPerKey = 15;
const mostKeysADay = 2;
const streakForBox = 5;

const oneOfOnes = () => ({
  oneOfOnesRemaining: uniquesLeft().length,
  oneOfOnesTotal: designs.filter(({ unique }) => unique).length,
});

const collectionOf = (player: string): CollectionRecord => {
  const finds = findsOf(player);
  // Worn copies sort first, then higher quality. The sort is stable and the finds come newest
  // first, so the newest wins a tie.
  const bestFirst = finds.toSorted((a, b) => Number(!a.wornAs) - Number(!b.wornAs) || b.quality - a.quality);
  const byItem = Map.groupBy(bestFirst, ({ item }) => item);
  // A one of one stays secret to each player who doesn't hold it, even after somebody else has
  // found it.
  return {
    items: designs.map(({ variants: _, ...design }) => ({
      ...design,
      secret: design.unique && !byItem.has(design.item),
      owned: byItem.get(design.item)?.length ?? 0,
    })),
    // The active copy stands for its item, and is the last that a trade-up is filled with.
    copies: finds.map(find => ({ ...shownFind(find), active: byItem.get(find.item)![0] === find })),
    boxes: boxesOf(player).map(({ id, colour, source }) => {
      // A source such as 'streak:5' gives 'streak' and '5'; one without a colon gets an empty ref.
      const [what = '', ref = ''] = source.split(':');
      return { id: String(id), kind: colour, series, source: what, ref };
    }),
    keys: balanceOf(player, 'keys'),
    pieces: balanceOf(player, 'key_pieces'),
    piecesPerKey,
    keyRule: { winsPerKey, winsTowardKey: countOf(player, 'keyWins') % winsPerKey },
    breakUp: { on: true, pieces: piecesOfTier },
    tradeUp: { on: true, count: tradeUpCount, top: 'mythic' },
    skins: skinsOf(player),
    activeSeries: series,
    ...oneOfOnes(),
  };
};

/**
 * Leaves out the ones of one, so neither an ordinary draw nor a trade-up can make one.
 */
const drawDesign = (tier: Rarity) => draw(designs.filter(design => design.tier === tier && !design.unique));

const openBox = (player: string, colour: BoxColour) => {
  const drought = sql.one<Drought>('SELECT epic, legendary FROM droughts WHERE player = ?', player) ?? {
    epic: 0,
    legendary: 0,
  };
  // The percentage is rolled before the tier: 0.02 for purple is one box in 5,000, and 2 for red
  // is one in 50. If the roll succeeds but none are left, the box falls back to an ordinary draw.
  const uniques = happens(odds.oneOfOne[colour]) ? uniquesLeft() : [];
  const design = uniques.length > 0 ? draw(uniques) : drawDesign(drawTier(colour, drought));
  // Boxes of every colour move the counts. From 3 and 12, an epic leads to 0 and 13, while a
  // legendary or mythic sets both to 0.
  const { epic, legendary } = droughtAfter(drought, design.tier);
  sql.run(
    'INSERT OR REPLACE INTO droughts (player, epic, legendary) VALUES (?, ?, ?)',
    player,
    epic,
    legendary,
  );
  return makeFind(player, design);
};

const craftKeys = (player: string) => {
  // Only whole keys are charged for, so the pieces left over stay in the balance. With too few
  // pieces, both amounts are 0.
  const keysMade = Math.floor(balanceOf(player, 'key_pieces') / piecesPerKey);
  charge(player, { key_pieces: keysMade * piecesPerKey }, 'key');
  pay(player, { keys: keysMade }, 'key');
  return keysMade;
};

/** A key for so many wins, and a box for so many in a row. Returns what this win brought. */
export const collectForWin = (player: string, streak: number) => {
  const today = day.at(now());
  // Once the day's two keys are won, further wins are not counted at all, so they don't carry over
  // to the next day.
  const towardKey = countOf(player, 'winKeys', today) < mostKeysADay;
  if (towardKey) count(player, 'keyWins');
  // The check on towardKey is needed as well: after two keys the count may rest at 30, and 30 % 15
  // is 0, so every later win that day would bring another key.
  const key = towardKey && countOf(player, 'keyWins') % winsPerKey === 0;
  if (key) {
    pay(player, { keys: 1 }, 'wins');
    count(player, 'winKeys');
  }
  // The streak must include this win and start at 1, since 0 would pass as a multiple of five. A
  // streak of 10 brings a box only if none came earlier that day.
  const box = streak % streakForBox === 0 && countOf(player, 'streakBoxes', today) === 0;
  if (box) {
    addBox(player, 'purple', `streak:${streak}`);
    count(player, 'streakBoxes');
  }
  return { key, box };
};

/**
 * SQLite lets NULLs repeat in a UNIQUE column, so a player may have any number of unworn finds but
 * one per slot. The numbers in find_serials outlive the finds themselves.
 */
export const collection: Family = {
  name: 'collection',
  tables: [
    `CREATE TABLE finds (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      player TEXT NOT NULL REFERENCES players,
      item TEXT NOT NULL,
      art TEXT NOT NULL,
      serial INTEGER NOT NULL,
      quality INTEGER NOT NULL,
      worn_as TEXT,
      UNIQUE (player, worn_as),
      UNIQUE (item, serial)
    ) STRICT;
    CREATE TABLE find_serials (item TEXT PRIMARY KEY, made INTEGER NOT NULL) STRICT, WITHOUT ROWID;
    CREATE TABLE droughts (
      player TEXT PRIMARY KEY REFERENCES players,
      epic INTEGER NOT NULL,
      legendary INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID`,
  ],
  calls: {
    'GET /collection': ({ player }) => collectionOf(player.id),

    'GET /odds/collection': () => ({ ...odds, ...oneOfOnes() }),

    'POST /collection/skin': ({ player: { id }, body }) => {
      const { slot, copyUid } = read(body, {
        slot: oneOf(...Object.values(skinSlotOfCategory)),
        copyUid: optional(whole()),
      });
      // The slot is emptied first because two finds of a player can't share one. It also lets one
      // full skin replace another, as the old one no longer counts in the check below. Without a
      // copyUid the call ends with the slot empty.
      sql.run('UPDATE finds SET worn_as = NULL WHERE player = ? AND worn_as = ?', id, slot);
      if (copyUid !== undefined) {
        const { category } = designOf(findOf(id, copyUid).item);
        if (skinSlotOfCategory[category] !== slot) refuse('badRequest', { field: 'slot' });
        if (skinsOf(id).fullskin && !besideFullSkin.includes(slot)) refuse('fullSkinActive');
        sql.run('UPDATE finds SET worn_as = ? WHERE id = ?', slot, copyUid);
      }
      happened('personChanged', { player: id });
    },

    'POST /collection/open': ({ player: { id }, body }) => {
      const colour = takeBox(id, read(body, { box: whole() }).box) ?? refuse('notFound');
      // The box has been taken by now, so this refusal has to give it back.
      if (balanceOf(id, 'keys') === 0) refuse('noKey');
      charge(id, { keys: 1 }, 'box');
      count(id, 'boxesOpened');
      const copy = openBox(id, colour);
      // Ones of one are mythic too, so they are announced as well.
      if (copy.tier === 'mythic') {
        const { name: itemName, look = null, tier, serial } = copy;
        const player = refOf(id);
        const params = { who: player.name, itemName, look, tier, serial };
        happened('newsworthy', { kind: 'event', textKey: 'news.collectionFind', params, player });
      }
      return { copy };
    },

    'POST /collection/craft-key': ({ player }) => ({ keysMade: craftKeys(player.id) }),

    'POST /collection/break': ({ player: { id }, body }) => {
      const find = findOf(id, read(body, { copy: whole() }).copy);
      const gained = piecesOfTier[giveUpFind(id, find, 'break')];
      pay(id, { key_pieces: gained }, 'break');
      // The keys are made before the balance is read, so pieces is what remains after crafting.
      return { gained, keysMade: craftKeys(id), pieces: balanceOf(id, 'key_pieces') };
    },

    'POST /collection/tradeup': ({ player: { id }, body }) => {
      // An id sent twice counts once, which leaves the set too small and has the trade refused.
      const copies = new Set(read(body, { copies: listOf(whole(), tradeUpCount) }).copies);
      // Giving up returns the tier, so ten copies of one tier leave a single entry, and anything
      // in others means that tiers were mixed.
      const [from, ...others] = new Set([...copies].map(copy => giveUpFind(id, findOf(id, copy), 'tradeup')));
      if (copies.size < tradeUpCount || others.length > 0) refuse('badRequest', { field: 'copies' });
      // Mythic has no tier above it, so the lookup finds nothing and the trade is refused.
      const to = rarities[rarities.indexOf(from) + 1] ?? refuse('tradeUpTop');
      return { to, copy: makeFind(id, drawDesign(to)) };
    },
  },
};
