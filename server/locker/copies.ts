// The gear and looks that a player owns, and which of them are worn.

import { dayMs } from '../../src/rules/calendar.ts';
import { baseStatsOf } from '../../src/rules/items/base-stats.ts';
import { itemTwins } from '../../src/rules/items/ids.ts';
import { highestShirtNumber } from '../../src/rules/items/locker.ts';
import { tierDays } from '../../src/rules/items/shirts.ts';
import { itemStats } from '../../src/rules/items/stats.ts';
import { shirtLabelToTier, tierToShirtLabel, type UpgradeTier } from '../../src/rules/items/tiers.ts';
import { kitStatsAtTier } from '../../src/rules/items/upgrades.ts';
import type { RewardItem } from '../../src/rules/money/rewards.ts';
import type { ShirtMark } from '../../src/rules/people/people.ts';
import { wholeBetween } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import { happened } from '../frame/happenings.ts';
import { refuse } from '../frame/refusals.ts';
import { openNumber } from './shirts/mastery.ts';
import { daysOf, slotOf } from './things.ts';

export type Copy = {
  id: number;
  item: string;
  /** null = for good. */
  expiresAt: number | null;
  tier: UpgradeTier;
  number: number | null;
  /** Where it is worn, or null. It keeps its place when it runs out. */
  wornAs: string | null;
  /** On a shirt's back; empty for none. */
  text: string;
  textColour: number;
  /** 0 until a text was first paid for. */
  textFreeUntil: number;
};

const columns = `id, item, expires_at AS expiresAt, tier, number, worn_as AS wornAs,
  text, text_colour AS textColour, text_free_until AS textFreeUntil`;

export const copiesOf = (player: string) =>
  sql.all<Copy>(`SELECT ${columns} FROM copies WHERE player = ? ORDER BY id`, player);

/** Refuses one that isn't the player's. */
export const copyOf = (player: string, id: number) =>
  sql.one<Copy>(`SELECT ${columns} FROM copies WHERE player = ? AND id = ?`, player, id) ??
  refuse('notFound');

export const isExpired = ({ expiresAt }: Copy) => expiresAt !== null && expiresAt <= now();

/** What shows on the player's figure and counts for the stats. */
export const wornBy = (player: string) =>
  sql
    .all<Copy>(`SELECT ${columns} FROM copies WHERE player = ? AND worn_as IS NOT NULL`, player)
    .filter(copy => !isExpired(copy));

export const statsOfCopy = ({ item, tier }: Pick<Copy, 'item' | 'tier'>) =>
  kitStatsAtTier(item, tier) ?? baseStatsOf(item) ?? itemStats(0, 0, 0);

export const markOf = ({ tier, number }: Copy): ShirtMark | null => {
  const label = tierToShirtLabel(tier);
  return label && number !== null ? { tier: label, number } : null;
};

const addCopy = (player: string, item: string, days: number | null, mark?: ShirtMark) =>
  sql.insert(
    'INSERT INTO copies (player, item, expires_at, tier, number) VALUES (?, ?, ?, ?, ?)',
    player,
    item,
    days === null ? null : now() + days * dayMs,
    shirtLabelToTier(mark?.tier),
    mark?.number ?? null,
  );

/** Writes all of it but where it is worn. */
export const changeCopy = (
  player: string,
  { id, expiresAt, tier, number, text, textColour, textFreeUntil, wornAs }: Copy,
) => {
  sql.run(
    'UPDATE copies SET expires_at = ?, tier = ?, number = ?, text = ?, text_colour = ?, text_free_until = ? WHERE id = ?',
    expiresAt,
    tier,
    number,
    text,
    textColour,
    textFreeUntil,
    id,
  );
  if (wornAs) happened('personChanged', { player });
};

export const dropCopy = ({ id }: Copy) => sql.run('DELETE FROM copies WHERE id = ?', id);

/** The days come on top of those that are left; null = for good. */
export const runLonger = (player: string, copy: Copy, days: number | null) => {
  const expiresAt =
    days === null || copy.expiresAt === null ? null : Math.max(now(), copy.expiresAt) + days * dayMs;
  changeCopy(player, { ...copy, expiresAt });
};

/** The copy that another one of the same would only make run longer. */
const plainCopyOf = (player: string, item: string) =>
  copiesOf(player).find(copy => copy.tier === 'normal' && itemTwins(item).includes(copy.item));

export const ownsForGood = (player: string, item: string) => plainCopyOf(player, item)?.expiresAt === null;

/**
 * Gives one, not put on, and returns its id. A numbered shirt is always a copy of its own, and opens its number; of
 * anything else the one they have runs longer.
 */
export const giveCopy = (player: string, { item, days: lent, tier, number }: RewardItem): number => {
  if (tier) {
    const mark = { tier, number: number ?? wholeBetween(1, highestShirtNumber) };
    openNumber(player, item, mark.number);
    return addCopy(player, item, lent ?? tierDays, mark);
  }
  const days = lent ?? daysOf(item);
  const owned = plainCopyOf(player, item);
  if (!owned) return addCopy(player, item, days);
  runLonger(player, owned, days);
  return owned.id;
};

export const takeOff = (player: string, slot: string) =>
  sql.run('UPDATE copies SET worn_as = NULL WHERE player = ? AND worn_as = ?', player, slot);

/** In the place of what its slot held. */
export const putOn = (player: string, { id, item }: Pick<Copy, 'id' | 'item'>) => {
  takeOff(player, slotOf(item));
  sql.run('UPDATE copies SET worn_as = ? WHERE id = ? AND player = ?', slotOf(item), id, player);
  happened('personChanged', { player });
};
