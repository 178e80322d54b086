// How an item would change the player's stats.
import type { GearSlot } from '../../../rules/items/basics.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import type { Stats } from '../../../rules/people/people.ts';
import { eachStat, type StatKey, statKeys } from '../../../sim/player-stats.ts';
import { oneLine, textCatalogue } from '../../../text/index.ts';
import { copyOf, type Locker, tierOfCopy, tierToRun } from './copies.ts';

export type WithStats = Pick<ShopItem, 'slot' | 'range'>;
export type StatLine = { key: StatKey; now: number; next: number; diff: number };

export const toTenths = (value: number) => Math.round(value * 10) / 10 || 0;

/** The least that any copy of the item adds. */
export const statMins = ({ range }: Pick<ShopItem, 'range'>) => eachStat(key => range[key]?.min ?? 0);

export const withStats = <Item extends Partial<ShopItem>>(item: Item, stats: Stats): Item => ({
  ...item,
  range: Object.fromEntries(statKeys.map(key => [key, { min: stats[key], max: stats[key] }])),
});

/** The item with the stats of the player's copy: a Legend shirt, say, adds more than the one in the shop. */
export const asOwned = <Item extends Partial<ShopItem> & { id: string }>(item: Item, locker: Locker) => {
  const copy = copyOf(locker, item.id);
  return copy && tierToRun(copy, locker) === tierOfCopy(copy) ? withStats(item, copy.stats) : item;
};

export const wornCopyInSlot = (locker: Locker, slot?: GearSlot | null) =>
  (slot && locker?.copies.find(({ id, expired }) => id === locker.worn[slot] && !expired)) || null;

export const statLine = (key: StatKey, now: number, next: number): StatLine => ({
  key,
  now,
  next: toTenths(next),
  diff: toTenths(next - now),
});

export const statDeltas = (item: WithStats, locker: Locker): StatLine[] => {
  const worn = wornCopyInSlot(locker, item.slot);
  const own = statMins(item);
  return statKeys.map(key => {
    const now = locker?.stats.total[key] ?? 0;
    return statLine(key, now, item.slot ? now - (worn?.stats[key] ?? 0) + own[key] : now);
  });
};

/** "Power +2 · Curve -1", or an empty text when nothing changes. A line may break only between the skills. */
export const changesText = (lines: readonly Pick<StatLine, 'key' | 'diff'>[]) =>
  oneLine(
    lines
      .filter(({ diff }) => diff !== 0)
      .map(({ key, diff }) => textCatalogue.locker.statChange(textCatalogue.shop.stat[key], diff))
      .map(change => change.replaceAll(' ', '\u00a0')),
  );
