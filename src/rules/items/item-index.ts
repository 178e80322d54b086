// Tables of which items belong together. They are worked out once, from the catalogue and the outfits.
import untieredCollection from '../../data/untiered-collection.json' with { type: 'json' };
import { type CatalogueItem, itemCatalogue, type ShopTerms } from './catalogue.ts';
import { type CostumeLine, costumeLineOf } from './costume-lines.ts';
import { costumeSetParts, ogClubKits, ogLegacyNumbers, unofficialClubOutfit } from './fixed-lists.ts';
import { boyVariantOf } from './ids.ts';
import { type ItemLike, itemLikes } from './likes.ts';
import { officialClubSets, outfitCatalogue, outfitItems } from './outfits.ts';
import type { ItemStats } from './stats.ts';

export type ItemIndex = {
  rowById: ReadonlyMap<string, Readonly<CatalogueItem>>;
  collectionIds: ReadonlySet<string>;
  ogIds: ReadonlySet<string>;
  officialIds: ReadonlySet<string>;
  outfitOfItem: ReadonlyMap<string, string>;
  costumeParentOfPart: ReadonlyMap<string, Readonly<CostumeLine>>;
};

/**
 * Reads the number from a v1 key, so cloth515 gives 515, which is in the list. A key of another
 * form gives NaN, which the list doesn't hold.
 */
const hasOgKey = ({ v1 }: CatalogueItem) =>
  ogLegacyNumbers.has(Number(/^(?:hair|cloth|glove|boot|ball)(\d+)$/.exec(v1)?.[1]));

/** Names the owner of these items. An item that has one already keeps it. */
const claim = <Owner>(owners: Map<string, Owner>, ids: readonly string[], owner?: Owner | null) => {
  // Callers pass on the result of a search as it is, so an owner that wasn't found simply claims
  // nothing.
  if (!owner) return;
  for (const id of ids) if (!owners.has(id)) owners.set(id, owner);
};

const buildIndex = (): ItemIndex => {
  const outfits = new Map<string, string>();
  const costumes = new Map<string, CostumeLine>();
  // The order decides who owns a shared item: the first to claim it keeps it, so the outfits of
  // the catalogue go before the official club sets.
  for (const outfit of [...outfitCatalogue, ...officialClubSets])
    claim(outfits, outfitItems(outfit), outfit.id);
  // The first item with a costume line, normally the kit, makes the whole outfit part of that
  // costume. An outfit without one claims nothing.
  for (const items of outfitCatalogue.map(outfitItems))
    claim(costumes, items, items.map(costumeLineOf).find(Boolean));
  for (const [kit, parts] of Object.entries(costumeSetParts)) claim(costumes, parts, costumeLineOf(kit));
  const tiered = itemCatalogue.filter(({ tier }) => tier);
  const clubs = [...officialClubSets, ...outfitCatalogue.filter(({ id }) => id === unofficialClubOutfit)];
  return {
    rowById: new Map(itemCatalogue.map(row => [row.id, row])),
    collectionIds: new Set([...tiered.map(({ id }) => id), ...untieredCollection]),
    ogIds: new Set([...ogClubKits, ...itemCatalogue.filter(hasOgKey).map(({ id }) => id)]),
    officialIds: new Set(clubs.flatMap(outfitItems)),
    outfitOfItem: outfits,
    costumeParentOfPart: costumes,
  };
};

let index: ItemIndex | undefined;

/**
 * Built on the first call and then shared by all callers, so nobody may change the maps and sets
 * it returns.
 */
export const itemIndex = (): ItemIndex => (index ??= buildIndex());

/**
 * The boy's kit is tried first, so kit-200 finds the outfit that lists kit-199. The id itself is
 * the fallback for an item listed only under its own id.
 */
export const outfitOfItem = (id: string): string | null => {
  const outfits = itemIndex().outfitOfItem;
  return outfits.get(boyVariantOf(id)) ?? outfits.get(id) ?? null;
};

export type LikeTerms = ItemLike & { line: ShopTerms; stats?: ItemStats };

/**
 * Borrows the shop terms of the item that this one is said to be like. Stats are lent only when
 * the item's own row has none. Both are copied, so a caller can change the top level of either
 * without touching the lender's row. Without an entry, or when the lender isn't sold, the answer
 * is null.
 */
export const likeTermsOf = (id: string): LikeTerms | null => {
  const entry = itemLikes.get(id);
  const { rowById } = itemIndex();
  const lender = entry && rowById.get(entry.like);
  if (!entry || !lender?.shop) return null;
  const stats = rowById.get(id)?.stats ? undefined : lender.stats;
  return { line: { ...lender.shop }, ...(stats && { stats: { ...stats } }), ...entry };
};
