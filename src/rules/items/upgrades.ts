// What each tier adds to a kit's stats, and what it costs.
import { ogClubKits } from './fixed-lists.ts';
import { boyVariantOf } from './ids.ts';
import { type ItemGroup, type ItemInfo, itemInfo } from './item-info.ts';
import { type ItemStats, itemStats } from './stats.ts';
import { type UpgradeTier, upgradeTiers } from './tiers.ts';

export type Price = { currency: 'cash' | 'gold'; amount: number };
type ByTier<Value> = Record<UpgradeTier, Value>;

export type UpgradePrices = {
  costume: ByTier<Price>;
  clubNational: ByTier<Price>;
  fashion: { normal: Price };
  directPickNumber: Price;
};
/** Prices that the server may send. Each one replaces the whole default of its key. */
export type PriceOverrides = Partial<UpgradePrices> | null;

const cash = (amount: number): Price => ({ currency: 'cash', amount });

export const upgradePriceTable: Readonly<UpgradePrices> = {
  costume: { normal: cash(125), silver: cash(175), legend: cash(235), captain: cash(300) },
  clubNational: {
    normal: { currency: 'gold', amount: 150 },
    silver: cash(65),
    legend: cash(105),
    captain: cash(150),
  },
  fashion: { normal: cash(20) },
  directPickNumber: cash(100),
};

/**
 * Total points over all three stats, counted from `normal` and not from the tier before: a costume
 * at `legend` gets 45, not 21 + 45.
 */
const bonuses: Record<'costume' | 'clubNational', ByTier<number>> = {
  costume: { normal: 0, silver: 21, legend: 45, captain: 69 },
  clubNational: { normal: 0, silver: 21, legend: 42, captain: 63 },
};

/** The column in which both tables have this kit's values. */
const columnOf = (group: ItemGroup, id: string) => {
  if (group === 'club' || group === 'national') return 'clubNational';
  // These kits have no column of their own: the id from `boyVariantOf` decides, by whether
  // `ogClubKits` has it.
  if (group === 'og') return ogClubKits.has(boyVariantOf(id)) ? 'clubNational' : 'costume';
  // `fashion` ends as null here, so it gets no tier bonus; `upgradePriceBase` picks its price
  // column before asking.
  return group === 'costume' || group === 'pass' ? 'costume' : null;
};

export const tierBonusOf = (group: ItemGroup, tier: UpgradeTier, id: string): number => {
  const column = columnOf(group, id);
  return column ? bonuses[column][tier] : 0;
};

/**
 * Gives each stat a third of the bonus. A first leftover point goes to attack and a second to
 * defence, so 20 adds 7, 6 and 7. A negative bonus counts as 0.
 */
export const addTierBonus = ({ attack, curve, defence }: ItemStats, bonus: number): ItemStats => {
  const points = Math.max(0, bonus);
  const [each, rest] = [Math.floor(points / 3), points % 3];
  return itemStats(attack + each + (rest >= 1 ? 1 : 0), curve + each, defence + each + (rest === 2 ? 1 : 0));
};

/** Returns null unless the id is a kit that has this tier. */
const kitAt = (id: string, tier: UpgradeTier): ItemInfo | null => {
  const info = itemInfo(id);
  // A kit that isn't upgradable still passes for `normal`, so it keeps its base stats and price.
  return info?.category === 'kit' && (tier === 'normal' || info.upgradable) ? info : null;
};

/**
 * Tiers without a value are left out instead of being stored as null, so callers must expect
 * missing keys.
 */
const byTier = <Value>(valueAt: (tier: UpgradeTier) => Value | null): Partial<ByTier<Value>> =>
  Object.fromEntries(upgradeTiers.map(tier => [tier, valueAt(tier)]).filter(([, value]) => value));

export const kitStatsAtTier = (id: string, tier: UpgradeTier): ItemStats | null => {
  const kit = kitAt(id, tier);
  return kit?.baseStats ? addTierBonus(kit.baseStats, tierBonusOf(kit.group, tier, id)) : null;
};

/**
 * All four tiers or nothing: a kit that has only `normal` gives null here, although
 * `kitStatsAtTier` still answers for it.
 */
export const kitStatsByTier = (id: string): ByTier<ItemStats> | null => {
  const { normal, silver, legend, captain } = byTier(tier => kitStatsAtTier(id, tier));
  return normal && silver && legend && captain ? { normal, silver, legend, captain } : null;
};

export const upgradePriceBase = (id: string, tier: UpgradeTier, overrides?: PriceOverrides): Price | null => {
  const kit = kitAt(id, tier);
  const column = kit && (kit.group === 'fashion' ? 'fashion' : columnOf(kit.group, id));
  if (!column) return null;
  // An override isn't merged with the defaults, so a tier that it lacks has no price.
  const prices: Partial<ByTier<Price>> = overrides?.[column] ?? upgradePriceTable[column];
  const price = prices[tier];
  // A copy, so that a caller who changes the price can't alter the shared table.
  return price ? { ...price } : null;
};

export const upgradePrice = (
  id: string,
  tier: UpgradeTier,
  {
    overrides,
    renewShare = 1,
    expired,
  }: { overrides?: PriceOverrides; renewShare?: number; expired?: boolean } = {},
): Price | null => {
  const price = upgradePriceBase(id, tier, overrides);
  // Only an expired item with a share below 1 gets cheaper. The negated comparison also sends NaN
  // to the full price.
  if (!price || !expired || !(renewShare < 1)) return price;
  // Calculated in single precision like all earlier renewals; otherwise some prices would differ by a coin.
  const amount = Math.trunc(Math.fround(Math.fround(price.amount) * Math.fround(renewShare)));
  // Fractions are cut off, but a renewal costs at least 1: 235 at a share of 0.5 gives 117, and a
  // share of 0 gives 1.
  return { ...price, amount: Math.max(1, amount) };
};

/**
 * Holds just the tiers that have a price, and is null if none has, as for an id that isn't a kit.
 */
export const upgradePriceList = (id: string, overrides?: PriceOverrides): Partial<ByTier<Price>> | null => {
  const prices = byTier(tier => upgradePriceBase(id, tier, overrides));
  return Object.keys(prices).length ? prices : null;
};

export const directPickNumberPrice = (overrides?: PriceOverrides): Price => ({
  ...(overrides?.directPickNumber ?? upgradePriceTable.directPickNumber),
});
