// The skins that a player has found, and which of them are worn.
import {
  type CollectionCopy,
  type SkinSlot,
  skinSlotOfCategory,
} from '../../../src/rules/items/collection.ts';
import type { LockerRecord } from '../../../src/rules/items/locker.ts';
import { itemStats } from '../../../src/rules/items/stats.ts';
import { conditionGrade } from '../../../src/rules/items/tiers.ts';
import { draw, wholeBetween } from '../../frame/chance.ts';
import { sql } from '../../frame/database.ts';
import { refuse } from '../../frame/refusals.ts';
import { noteGivenUp } from '../../players/ledger.ts';
import { nameOf } from '../things.ts';
import { type Design, designOf, designs } from './designs.ts';
import { happens } from './odds.ts';

/**
 * A row of the finds table. The art differs from the item when the find is a recolour, and wornAs
 * is null while it isn't worn.
 */
export type Find = {
  id: number;
  item: string;
  art: string;
  serial: number;
  quality: number;
  wornAs: SkinSlot | null;
};

const variantPercent = 25;
const columns = 'id, item, art, serial, quality, worn_as AS wornAs';

/**
 * The order matters: collectionOf relies on newest first to settle equal quality.
 */
export const findsOf = (player: string) =>
  sql.all<Find>(`SELECT ${columns} FROM finds WHERE player = ? ORDER BY id DESC`, player);

/**
 * Checks ownership too, so another player's id is refused like one that doesn't exist. Later
 * writes go by id alone and depend on this.
 */
export const findOf = (player: string, id: number) =>
  sql.one<Find>(`SELECT ${columns} FROM finds WHERE player = ? AND id = ?`, player, id) ?? refuse('notFound');

/**
 * Here active just means worn; collectionOf replaces it with its own choice per item.
 */
export const shownFind = ({ id, item, art, serial, quality, wornAs }: Find): CollectionCopy => {
  const { name, category, tier, unique, variants } = designOf(item);
  const worn = wornAs !== null;
  return {
    id: String(id),
    item,
    name,
    art,
    tier,
    serial,
    quality,
    category,
    worn,
    look: variants.find(variant => variant.art === art)?.look,
    of: unique ? 1 : null,
    qualityTier: conditionGrade(quality),
    active: worn,
    skinEquipped: worn,
    slot: skinSlotOfCategory[category],
    stats: itemStats(0, 0, 0),
    rare: unique || art !== item,
  };
};

/**
 * The table allows one find per slot, so no entry overwrites another. The name comes from the art,
 * so a recolour shows its own.
 */
export const skinsOf = (player: string): LockerRecord['skins'] =>
  Object.fromEntries(
    sql
      .all<Find>(`SELECT ${columns} FROM finds WHERE player = ? AND worn_as IS NOT NULL`, player)
      .map(({ id, item, art, wornAs }) => [wornAs, { item, art, name: nameOf(art), copyUid: String(id) }]),
  );

/** The ones of one that nobody has found yet. */
export const uniquesLeft = () => {
  // A serial row appears with the first find and isn't removed when a find is given up.
  const made = new Set(sql.all<{ item: string }>('SELECT item FROM find_serials').map(({ item }) => item));
  return designs.filter(({ item, unique }) => unique && !made.has(item));
};

export const makeFind = (player: string, { item, variants }: Design) => {
  // The count goes up first because the insert below takes its serial from this row. For an item
  // made twice before, made becomes 3 and so does the serial; for a new item, inserting first
  // would select no row and store nothing.
  sql.run(
    'INSERT INTO find_serials (item, made) VALUES (?, 1) ON CONFLICT DO UPDATE SET made = made + 1',
    item,
  );
  const id = sql.insert(
    'INSERT INTO finds (player, item, art, serial, quality) SELECT ?, item, ?, made, ? FROM find_serials WHERE item = ?',
    player,
    variants.length > 0 && happens(variantPercent) ? draw(variants).art : item,
    wholeBetween(0, 100),
    item,
  );
  return shownFind(findOf(player, id));
};

/** Returns its tier. */
export const giveUpFind = (player: string, { id, item, wornAs }: Find, why: 'break' | 'tradeup') => {
  const { tier, unique } = designOf(item);
  // Both refusals come before the delete. A one of one that was given up could never be found
  // again, as its serial row stays.
  if (wornAs !== null) refuse('copyWorn');
  if (unique) refuse('copyLimited');
  sql.run('DELETE FROM finds WHERE id = ?', id);
  noteGivenUp(player, item, why);
  return tier;
};
