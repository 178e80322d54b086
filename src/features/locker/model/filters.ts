// Which items of a list are shown, and in what order.
import { type Archetype, costumeLineOf } from '../../../rules/items/costume-lines.ts';
import { isPassItemId, isPassOutfitId } from '../../../rules/items/ids.ts';
import { itemInfo, type UnlockChannel } from '../../../rules/items/item-info.ts';
import { tierIndex } from '../../../rules/items/tiers.ts';
import { holdsTyped } from '../../../rules/letters.ts';
import type { Price } from '../../../rules/money/money.ts';
import type { ShopItem, ShopKit } from '../../../rules/money/shop.ts';
import { statKeys } from '../../../sim/player-stats.ts';
import { activeTierOf, copyOf, isOwned, isWorn, itemState, type Locker, masteryOf } from './copies.ts';
import { asOwned } from './stats.ts';

export const OWNERSHIP_FILTERS = ['all', 'mine', 'buyable', 'locked'] as const;
export type Ownership = (typeof OWNERSHIP_FILTERS)[number];

export const ITEM_SORTS = ['default', 'cheapest', 'strongest', 'newest'] as const;
export type ItemSort = (typeof ITEM_SORTS)[number];

/**
 * The type check refuses a name that isn't an `Archetype`, but doesn't notice one that is missing
 * from the list.
 */
export const archetypes = ['power', 'curve', 'defence', 'balanced'] as const satisfies Archetype[];
export const ARCHETYPE_GLYPHS = { power: '⚡', curve: '🌀', defence: '🛡️', balanced: '⭐' };

/** The order in which locked items are listed, by the way to win them. */
// biome-ignore format: a list
const unlockOrder: readonly UnlockChannel[] = [
  'luckyBox', 'wheel', 'league', 'level', 'achievement', 'pass', 'og', 'collection',
];

/**
 * The item's own source wins, then its plain channel, and the built-in item table is asked last.
 */
export const unlockChannelOf = ({ id, unlockSource, unlockChannel }: ShopItem): UnlockChannel | undefined =>
  unlockSource?.channel ?? unlockChannel ?? itemInfo(id)?.unlockChannel;

export const archetypeOf = ({ id, archetype }: ShopItem) =>
  archetype ?? costumeLineOf(id)?.archetype ?? itemInfo(id)?.archetype ?? null;

/**
 * An item counts as owned by its `owned` number, its own `copy` or the locker, so one of the three
 * is enough for 'mine'.
 */
export const matchesOwnership = (filter: Ownership, item: ShopItem, locker: Locker) => {
  if (filter === 'all') return true;
  const owned = item.owned > 0 || Boolean(item.copy) || isOwned(item, locker);
  if (filter === 'mine') return owned;
  const state = itemState(item, locker);
  // An item with any state, such as 'yours', isn't buyable, and neither is one without a state
  // that counts as owned above.
  return filter === 'locked' ? state === 'locked' : state === null && !owned;
};

export const isPassKit = ({ id }: ShopKit) => isPassOutfitId(id) || isPassItemId(id);

export const isUnsoldKit = (kit: ShopKit) => isPassKit(kit) || Boolean(kit.winOnly) || !kit.price;

export const hasOwnedPart = ({ parts }: ShopKit) => parts.some(({ owned }) => owned);

/**
 * One owned part is enough for 'mine', so a set that is partly owned can also be listed as
 * buyable. A set that isn't wearable falls under exactly one of 'locked' and 'buyable'.
 */
export const kitMatchesOwnership = (filter: Ownership, kit: ShopKit) => {
  if (filter === 'all') return true;
  if (filter === 'mine') return kit.wearable || kit.worn || hasOwnedPart(kit);
  return !kit.wearable && isUnsoldKit(kit) === (filter === 'locked');
};

export const searchMatches = (query: string, { id, name }: { id: string; name: string }, more = '') =>
  [name, id, more].some(text => holdsTyped(text, query));

/** Sorts by several keys: the first that differs decides, and lower comes first. Equal things keep their order. */
const sortedBy = <Thing>(things: readonly Thing[], keysOf: (thing: Thing) => number[]) =>
  things
    .map(thing => ({ thing, keys: keysOf(thing) }))
    .sort((a, b) => {
      // Equal keys are skipped before anything is subtracted, because two missing prices would
      // give Infinity - Infinity, which is NaN. Lists that start alike must have the same length,
      // or a number is compared with undefined.
      const at = a.keys.findIndex((key, place) => key !== b.keys[place]);
      return at < 0 ? 0 : a.keys[at] - b.keys[at];
    })
    .map(({ thing }) => thing);

/** Sorts every price in gold before every price in cash. */
const priceSortKey = (price?: Price | null) =>
  price ? price.amount + (price.currency === 'cash' ? 1_000_000 : 0) : Infinity;

const strengthOf = ({ range }: ShopItem) => statKeys.reduce((sum, key) => sum + (range[key]?.max ?? 0), 0);

/**
 * The digits after the last hyphen: 'kit-021' gives 21, and an id that doesn't end so gives 0.
 */
const idNumber = (id: string) => Number(/-(\d+)$/.exec(id)?.[1] ?? 0);

/**
 * Each channel has a block of a thousand by its place in `unlockOrder`: the wheel, second, gets
 * 2000, and level 20 gets 4000 + 20. A level or league must stay below 1000 to remain in its
 * block.
 */
const lockRank = (item: ShopItem) => {
  const { unlockSource, minLevel = 0, locked } = item;
  const channel = unlockChannelOf(item);
  const rank = 1000 * ((channel ? unlockOrder.indexOf(channel) : -1) + 1);
  if (channel === 'level') return rank + (unlockSource?.level ?? minLevel);
  if (channel === 'league') return rank + (unlockSource?.league ?? 0);
  if (rank > 0) return rank;
  // Without a listed channel the lock itself decides. The 4000 and 3000 repeat the places of
  // 'level' and 'league' in `unlockOrder`, so they must change along with that list. Other locks
  // come last.
  if (locked?.error === 'level') return 4000 + locked.level;
  return locked?.error === 'league' ? 3000 : 99_000;
};

/** The usual order: worn items, then owned, run out, for sale, locked. */
const defaultKeys = (item: ShopItem, locker: Locker) => {
  if (isWorn(locker, item.id)) return [0];
  const owned = isOwned(item, locker);
  // A copy that ran out isn't owned but is still found here, which keeps it out of the for-sale
  // group.
  if (!owned && !copyOf(locker, item.id)) return item.locked ? [4, lockRank(item)] : [3];
  const tier = activeTierOf(item, locker);
  const { highestTier = tier, progressBps = 0 } = masteryOf(locker, item) ?? {};
  // Minus signs put the higher tier and the greater progress first. Without a mastery record the
  // active tier and 0 stand in.
  return [owned ? 1 : 2, -tierIndex(tier), -tierIndex(highestTier), -progressBps];
};

/**
 * Without a locker the default order has no keys, so the list stays as it came. 'strongest' counts
 * the player's own copy, not the shop's figures.
 */
const sortKeys: Record<ItemSort, (item: ShopItem, locker: Locker) => number[]> = {
  default: (item, locker) => (locker ? defaultKeys(item, locker) : []),
  cheapest: ({ price }) => [priceSortKey(price)],
  strongest: (item, locker) => [-strengthOf(asOwned(item, locker))],
  newest: ({ id, tags }) => [tags.includes('new') ? 0 : 1, -idNumber(id)],
};

export const sortItems = (items: readonly ShopItem[], sort: ItemSort, locker: Locker) =>
  sortedBy(items, item => sortKeys[sort](item, locker));

/**
 * 'default' and 'strongest' give no keys for sets, so both leave the order alone.
 */
export const sortKits = (kits: readonly ShopKit[], sort: ItemSort) =>
  sortedBy(kits, ({ id, rest, price }) => {
    if (sort === 'cheapest') return [priceSortKey(rest ?? price)];
    return sort === 'newest' ? [-idNumber(id)] : [];
  });
