// How far a player has come with a jersey. It belongs to the jersey, not to one copy of it.
import { boyVariantOf } from '../../../src/rules/items/ids.ts';
import { highestShirtNumber, type MasteryRecord } from '../../../src/rules/items/locker.ts';
import { fullMastery } from '../../../src/rules/items/shirts.ts';
import { nextTier, type UpgradeTier, upgradeTiers } from '../../../src/rules/items/tiers.ts';
import { kitStatsByTier } from '../../../src/rules/items/upgrades.ts';
import { draw } from '../../frame/chance.ts';
import { sql } from '../../frame/database.ts';
import { fullPriceOf } from '../terms.ts';

/**
 * `numbers` are the back numbers opened so far, and `progress` counts towards the tier after
 * `highest`.
 */
export type Mastery = { item: string; highest: UpgradeTier; progress: number; numbers: number[] };

/**
 * One row for each player and jersey. `numbers` is a JSON list in a text column.
 */
export const masteryTable = `CREATE TABLE masteries (
  player TEXT NOT NULL REFERENCES players,
  item TEXT NOT NULL,
  highest TEXT NOT NULL,
  progress INTEGER NOT NULL,
  numbers TEXT NOT NULL,
  PRIMARY KEY (player, item)
) STRICT, WITHOUT ROWID`;

/**
 * Reads all rows of the player once, and `of` searches that list. A later save does not show in
 * it, so ask anew after saving.
 */
export const masteriesOf = (player: string) => {
  const rows = sql.all<Omit<Mastery, 'numbers'> & { numbers: string }>(
    'SELECT item, highest, progress, numbers FROM masteries WHERE player = ?',
    player,
  );
  return {
    of(jersey: string): Mastery {
      // Both cuts of a jersey share one record, kept under the boy's variant.
      const item = boyVariantOf(jersey);
      const row = rows.find(one => one.item === item);
      // A jersey without a row gets a starting record. Nothing is written until somebody saves it.
      return row
        ? { ...row, numbers: JSON.parse(row.numbers) }
        : { item, highest: 'normal', progress: 0, numbers: [] };
    },
  };
};

export const masteryOf = (player: string, item: string) => masteriesOf(player).of(item);

/**
 * Replaces the whole row, so pass a complete record, with `item` as `masteryOf` gave it. Progress
 * beyond `fullMastery` is cut off. The numbers are sorted, which makes `numbers[0]` the lowest:
 * the one that a copy without its own number gets.
 */
export const saveMastery = (player: string, { item, highest, progress, numbers }: Mastery) =>
  sql.run(
    'INSERT OR REPLACE INTO masteries (player, item, highest, progress, numbers) VALUES (?, ?, ?, ?, ?)',
    player,
    item,
    highest,
    Math.min(fullMastery, progress),
    JSON.stringify(numbers.toSorted((a, b) => a - b)),
  );

/**
 * The numbers from 1 to `highestShirtNumber` that are not in the list.
 */
export const shutNumbers = ({ numbers }: Pick<Mastery, 'numbers'>) =>
  Array.from({ length: highestShirtNumber }, (_, place) => place + 1).filter(one => !numbers.includes(one));

export const numberStyleOf = (mastery: Mastery) => (shutNumbers(mastery).length === 0 ? 'holo' : 'default');

export const masteryRecord = (mastery: Mastery): MasteryRecord => {
  const { item, highest, progress, numbers } = mastery;
  // null at the highest tier. Progress then reads as full, but `canPromote` is false and there is
  // no promotion price.
  const next = nextTier(highest);
  return {
    highestTier: highest,
    nextTier: next,
    progressBps: next ? progress : fullMastery,
    canPromote: next !== null && progress >= fullMastery,
    numbers,
    numberStyle: numberStyleOf(mastery),
    tierStats: kitStatsByTier(item) ?? {},
    tierPrices: Object.fromEntries(upgradeTiers.map(tier => [tier, fullPriceOf(item, tier)])),
    ...(next && { promotePrice: fullPriceOf(item, next) }),
  };
};

/** Opens this number, or one by chance. undefined when there was nothing to open. */
export const openNumber = (player: string, item: string, wanted?: number | null) => {
  const mastery = masteryOf(player, item);
  const shut = shutNumbers(mastery);
  const number = wanted ?? (shut.length > 0 ? draw(shut) : undefined);
  // A wanted number that is open already or out of range ends here too, with nothing saved.
  if (number === undefined || !shut.includes(number)) return undefined;
  saveMastery(player, { ...mastery, numbers: [...mastery.numbers, number] });
  return number;
};
