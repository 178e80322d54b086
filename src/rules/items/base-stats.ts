// What an item adds to the player's stats before any upgrade.
import { basicItemOf } from './basics.ts';
import type { CatalogueItem } from './catalogue.ts';
import { archetypeStats, costumeLineOf } from './costume-lines.ts';
import { costumeGear, fashionKits, fixedStatBalls, ogClubKits } from './fixed-lists.ts';
import { boyVariantOf, isPassItemId, itemCategoryOf } from './ids.ts';
import { itemIndex, likeTermsOf } from './item-index.ts';
import { type ItemStats, itemStats, rescaleStats, statTotal } from './stats.ts';

/**
 * The value counts three times in the total: `even(8)` adds up to 24.
 */
const even = (each: number) => itemStats(each, each, each);
/**
 * Pass balls, OG balls and the balls in `fixedStatBalls` share this one object, so changing it
 * changes all of them.
 */
const bestBall = itemStats(12, 12, 10);

/**
 * A category without an entry gives undefined, which `baseStatsOf` turns into null.
 */
const passStats: Partial<Record<string, ItemStats>> = {
  kit: even(8),
  boot: itemStats(22, 22, 0),
  glove: itemStats(1, 1, 20),
  ball: bestBall,
  hair: even(1),
  beard: even(1),
};

const ogStats: Partial<Record<string, ItemStats>> = {
  kit: even(8),
  boot: itemStats(22, 21, 0),
  glove: itemStats(0, 0, 21),
  ball: bestBall,
  hair: even(1),
};

/**
 * Limits for the sum of an item's stats. Every item is lowered to the ceiling; only parts of
 * costumes are raised to the floor.
 */
const gearCaps: Partial<Record<string, { floor: number; ceiling: number }>> = {
  boot: { floor: 40, ceiling: 48 },
  glove: { floor: 20, ceiling: 24 },
  ball: { floor: 32, ceiling: 40 },
};
/**
 * Used for categories that `gearCaps` lacks. Kits don't get this far, because `statsOf` answers
 * them earlier.
 */
const lookCaps = { floor: 0, ceiling: 3 };

/**
 * The fashion list is asked first, so a kit that also belongs to a costume line still gets 7 of
 * each stat.
 */
const kitStats = (id: string): ItemStats => {
  if (fashionKits.has(id)) return even(7);
  const line = costumeLineOf(id);
  return line ? archetypeStats[line.archetype] : even(6);
};

/**
 * An item's own stats go before those of the item it is like. With boots, a total of 52 is
 * rescaled to 48 and 44 stays as it is; 36 becomes 40 for a costume's part but stays 36 otherwise.
 */
const cappedStats = ({ id, category, stats: own }: CatalogueItem): ItemStats | undefined => {
  const stats = own ?? likeTermsOf(id)?.stats;
  if (!stats) return undefined;
  const { floor, ceiling } = gearCaps[category] ?? lookCaps;
  const total = statTotal(stats);
  if (total > ceiling) return rescaleStats(stats, ceiling);
  const costume = costumeGear.has(id) || itemIndex().costumeParentOfPart.has(id);
  return costume && total < floor ? rescaleStats(stats, floor) : stats;
};

/**
 * The first rule that matches wins, so the order matters: an OG kit has to be caught before the
 * general kit rule, which would give it other stats. Pass items are answered from the id alone,
 * without a catalogue row. After the lookup the rules use the row's own id, which can differ from
 * the one asked for.
 */
const statsOf = (asked: string): Readonly<ItemStats> | undefined => {
  if (isPassItemId(asked)) return passStats[itemCategoryOf(asked)];
  const { rowById, collectionIds, ogIds, officialIds } = itemIndex();
  const row = rowById.get(boyVariantOf(asked));
  if (!row || collectionIds.has(row.id)) return undefined;
  const { id, category } = row;
  const basic = basicItemOf(id);
  if (basic) return basic.stats;
  if (ogIds.has(id)) return ogClubKits.has(id) ? even(6) : ogStats[category];
  if (category === 'kit') return kitStats(id);
  if (category === 'glove' && officialIds.has(id)) return itemStats(0, 0, 14);
  return fixedStatBalls.has(id) ? bestBall : cappedStats(row);
};

/**
 * Hands out a copy, so that a caller who changes the result can't alter shared objects such as
 * `bestBall`.
 */
export const baseStatsOf = (id: string): ItemStats | null => {
  const stats = statsOf(id);
  return stats ? { ...stats } : null;
};
