// The facts about an item by its id. Screens use what the server says first, and this for whatever it leaves out.
import { baseStatsOf } from './base-stats.ts';
import { basicItemOf, isGearCategory } from './basics.ts';
import type { CatalogueItem } from './catalogue.ts';
import {
  type Archetype,
  type ClassicSeason,
  type CostumeLine,
  costumeLineOf,
  type ItemAchievement,
} from './costume-lines.ts';
import { costumeGear, fashionKits, furtherClubKits, ogClubKits } from './fixed-lists.ts';
import { type ItemCategory, isPassItemId, itemCategoryOf } from './ids.ts';
import { itemIndex, likeTermsOf, outfitOfItem } from './item-index.ts';
import { itemLikes } from './likes.ts';
import type { ItemStats } from './stats.ts';

export type ItemGroup = 'pass' | 'collection' | 'og' | 'basic' | 'fashion' | 'costume' | 'club' | 'national';
export type UnlockChannel = 'pass' | 'collection' | 'og' | 'free' | CostumeLine['unlockChannel'];

export type ItemInfo = {
  id: string;
  category: ItemCategory;
  group: ItemGroup;
  upgradable: boolean;
  /**
   * Always equal to upgradable, because infoOf fills both from the same fact.
   */
  numberable: boolean;
  /** Once bought, it never runs out. */
  permanent: boolean;
  unlockChannel: UnlockChannel;
  minLevel: number;
  minLeague?: number;
  achievement?: ItemAchievement;
  outfitId?: string;
  wholeSetUnlock: boolean;
  bannedFromLuckyBox: boolean;
  archetype?: Archetype;
  classicSeasonal?: ClassicSeason;
  basicStep?: number;
  baseStats?: ItemStats;
};

/** The facts that a rule decides. All others are those of a plain item of the shop. */
type Kind = Pick<ItemInfo, 'group'> & Partial<Omit<ItemInfo, 'id' | 'category' | 'numberable' | 'baseStats'>>;

/** Items of a pass and OG items are given, never sold. Their gear runs out, their looks don't. */
const given = (group: 'pass' | 'og', id: string, category: string): Kind => ({
  group,
  unlockChannel: group,
  upgradable: category === 'kit',
  permanent: !isGearCategory(category),
  bannedFromLuckyBox: true,
  archetype: category === 'kit' && !ogClubKits.has(id) ? 'balanced' : undefined,
});

/**
 * For items that stay for good and can't be won from a lucky box. It is spread into several kinds
 * below.
 */
const kept = { permanent: true, bannedFromLuckyBox: true };

/**
 * The item's own level in the shop wins. Only without one is the level of a similar item borrowed,
 * and if that is missing too, infoOf falls back to 1.
 */
const minLevelOf = ({ id, shop }: CatalogueItem) => shop?.level ?? likeTermsOf(id)?.line.level;

/**
 * Sorts an item into its group. The tests run from the strongest claim to the weakest and the
 * first match wins: an item of the collection that also belongs to an outfit is still
 * 'collection'. Moving a test can therefore change the group, price channel and lifetime of an
 * item.
 */
const kindOf = (row: CatalogueItem, hasStats: boolean): Kind => {
  const { id, category } = row;
  const { collectionIds, ogIds, officialIds } = itemIndex();
  const outfitId = outfitOfItem(id) ?? undefined;
  if (collectionIds.has(id)) return { group: 'collection', unlockChannel: 'collection', outfitId, ...kept };
  if (ogIds.has(id)) return { ...given('og', id, category), outfitId };
  const basic = basicItemOf(id);
  if (basic) {
    // A basic item with a price in gold is sold, and one without is free: kit-003 comes from the
    // shop, kit-044 is unlocked without payment at level 30.
    const unlockChannel = basic.goldPrice ? 'shop' : 'free';
    return { group: 'basic', unlockChannel, minLevel: basic.level, basicStep: basic.step, ...kept };
  }
  if (category === 'kit') return kitKind(row, outfitId);
  const minLevel = minLevelOf(row);
  if (category === 'powerup' || category === 'sticker') {
    // Stickers are kept for good, while powerups are not. Neither names a channel, so infoOf makes
    // it 'shop'.
    return { group: 'basic', permanent: category === 'sticker', minLevel };
  }
  // Only the gloves of a club's set count as club items here. Its kit was dealt with above, and
  // its other items go on to the tests below.
  if (category === 'glove' && officialIds.has(id)) return { group: 'club', minLevel, outfitId };
  // The set is tried before the single item, since singleKind accepts whatever reaches it.
  return costumePartKind(row, hasStats, outfitId) ?? singleKind(row);
};

/**
 * Kits that are neither collection, OG nor basic. Whatever isn't fashion, a costume or a club's
 * falls through to 'national', so a new club kit must be in an official set or in furtherClubKits.
 */
const kitKind = (row: CatalogueItem, outfitId?: string): Kind => {
  const { id, shop } = row;
  if (fashionKits.has(id)) return { group: 'fashion', bannedFromLuckyBox: true };
  const jersey = { upgradable: true, outfitId };
  const line = costumeLineOf(id);
  // The line is spread last, so its outfit replaces the one looked up, which remains only if the
  // line has none. The line also carries the boy's id, but infoOf doesn't read it: kit-200 keeps
  // its own id.
  if (line) return { group: 'costume', ...jersey, ...line };
  const ofClub = itemIndex().officialIds.has(id) || furtherClubKits.has(id);
  if (ofClub) return { group: 'club', ...jersey, minLevel: shop?.level };
  return { group: 'national', ...jersey, minLevel: minLevelOf(row) };
};

/** What is worn with a costume's kit, and all headwear with stats. Returns null for anything else. */
const costumePartKind = (row: CatalogueItem, hasStats: boolean, outfitId?: string): Kind | null => {
  const { id, category, stats } = row;
  // Gear and anything with stats runs out, and mere looks are kept. That is why hair-124, which
  // has stats, isn't permanent although it is hair.
  const costume = { group: 'costume', permanent: !isGearCategory(category) && !hasStats } as const;
  const parent = itemIndex().costumeParentOfPart.get(id);
  // A part takes over its costume's terms: glove-081 needs level 40 because its kit does. It isn't
  // upgradable, since a line says nothing about that.
  if (parent) return { ...costume, outfitId, ...parent };
  const headwear = category === 'hair' && (stats !== undefined || itemLikes.get(id)?.group === 'headwear');
  return costumeGear.has(id) || headwear ? { ...costume, minLevel: minLevelOf(row) } : null;
};

/** An item that belongs to no set. */
const singleKind = (row: CatalogueItem): Kind => {
  const { category, inGame, shop } = row;
  const minLevel = minLevelOf(row);
  if (isGearCategory(category)) {
    // Gear that is no longer inGame counts as OG and, below, is barred from the lucky box.
    const kind = inGame ? ({ group: 'basic' } as const) : ({ group: 'og', unlockChannel: 'og' } as const);
    // Only days that are explicitly null mean no time limit. Without shop terms the value is
    // undefined, and the item isn't permanent.
    return { ...kind, permanent: shop?.days === null, minLevel, bannedFromLuckyBox: !inGame };
  }
  // Free needs both a null currency and a price of 0. An item without shop terms fails this and
  // becomes fashion.
  const free = shop?.currency === null && shop.price === 0;
  return { group: free ? 'basic' : 'fashion', unlockChannel: free ? 'free' : 'shop', minLevel, ...kept };
};

/**
 * Fills in the defaults of a plain shop item and copies only the named fields, so extra ones in a
 * kind don't leak out. Optional facts are left out when empty, and minLevel is never below 1.
 */
const infoOf = (id: string, category: ItemCategory, kind: Kind, baseStats: ItemStats | null): ItemInfo => ({
  id,
  category,
  group: kind.group,
  upgradable: kind.upgradable ?? false,
  numberable: kind.upgradable ?? false,
  permanent: kind.permanent ?? false,
  unlockChannel: kind.unlockChannel ?? 'shop',
  minLevel: Math.max(1, kind.minLevel ?? 1),
  ...(kind.minLeague && { minLeague: kind.minLeague }),
  ...(kind.achievement && { achievement: kind.achievement }),
  ...(kind.outfitId && { outfitId: kind.outfitId }),
  wholeSetUnlock: kind.wholeSetUnlock ?? false,
  bannedFromLuckyBox: kind.bannedFromLuckyBox ?? false,
  ...(kind.archetype && { archetype: kind.archetype }),
  ...(kind.classicSeasonal && { classicSeasonal: kind.classicSeasonal }),
  ...(kind.basicStep && { basicStep: kind.basicStep }),
  ...(baseStats && { baseStats }),
});

/** Returns null for an id that is neither in the catalogue nor in a season pass. */
export const itemInfo = (id: string): ItemInfo | null => {
  const baseStats = baseStatsOf(id);
  // Pass items are recognised by their number alone and need no row in the catalogue, so this has
  // to come before the lookup, which could give null for them.
  if (isPassItemId(id)) {
    const category = itemCategoryOf(id) as ItemCategory;
    return infoOf(id, category, given('pass', id, category), baseStats);
  }
  const row = itemIndex().rowById.get(id);
  return row ? infoOf(id, row.category, kindOf(row, baseStats !== null), baseStats) : null;
};

/**
 * An unknown id counts as not upgradable.
 */
export const isUpgradable = (id: string): boolean => itemInfo(id)?.upgradable ?? false;
