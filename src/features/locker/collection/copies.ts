// The copies in the collection, and what can be worked out from a copy's record.
import {
  besideFullSkin,
  type CollectionCopy,
  type CollectionRecord,
  skinSlotOfCategory,
} from '../../../rules/items/collection.ts';
import { isIconPowerup } from '../../../rules/items/ids.ts';
import { conditionGrade } from '../../../rules/items/tiers.ts';
import { holdsTyped } from '../../../rules/letters.ts';

export type WornSkins = CollectionRecord['skins'];
export type CollectionEntry = {
  item: CollectionRecord['items'][number];
  active: CollectionCopy | null;
  count: number;
};
/** The filters of the collection's list; an empty text lets everything through. */
export type CollectionFilter = { query: string; kind: string; tier: string };

/**
 * The tier recorded on the copy wins; the grade worked out from its quality is used when there is
 * none.
 */
export const qualityTierOf = ({ qualityTier, quality }: CollectionCopy) =>
  qualityTier ?? conditionGrade(quality);

/**
 * Two sources can say that a copy is on: its own flag, or a slot of the worn skins that names its
 * id. The skins may be undefined, and then the flag alone decides.
 */
export const isSkinEquipped = ({ id, skinEquipped }: CollectionCopy, skins: WornSkins) =>
  skinEquipped || Object.values(skins ?? {}).some(skin => skin?.copyUid === id);

export const skinSlotOf = ({ slot, category }: CollectionCopy) => slot ?? skinSlotOfCategory[category];

export const isFullSkin = ({ slot, category }: CollectionCopy) =>
  slot === 'fullskin' || category === 'fullskin';

export const isBigHand = ({ slot, category, art }: CollectionCopy) =>
  category === 'powerup' || slot === 'bighand' || isIconPowerup(art);

/**
 * Nothing is covered until a full skin is on. With one on, a kit is covered while a ball is not,
 * because the ball's slot is listed in `besideFullSkin`.
 */
export const isCoveredByFullSkin = (copy: CollectionCopy, skins: WornSkins) =>
  Boolean(skins?.fullskin) && !besideFullSkin.includes(skinSlotOf(copy));

/**
 * The count comes from the copies themselves and not from the item's `owned` figure, so the two
 * lists must belong to the same record.
 */
export const copiesPerItem = (
  { items, copies }: Pick<CollectionRecord, 'items' | 'copies'>,
  mineOnly: boolean,
) =>
  items
    .map((item): CollectionEntry => {
      const own = copies.filter(copy => copy.item === item.item);
      // If no copy is marked active, the first one stands in, so `active` is null exactly when the
      // count is 0.
      return { item, active: own.find(copy => copy.active) ?? own[0] ?? null, count: own.length };
    })
    .filter(({ count }) => count > 0 || !mineOnly);

export const filterCollection = (
  entries: readonly CollectionEntry[],
  { query, kind, tier }: CollectionFilter,
  nameOf: (entry: CollectionEntry) => string,
) => {
  return entries.filter(entry => {
    const { item } = entry;
    if ((kind && item.category !== kind) || (tier && item.tier !== tier)) return false;
    // The record's own name is tried for every item. The shown name is left out for a secret one,
    // since it would tell a player typing it which entries are secret.
    return holdsTyped(item.name, query) || (!item.secret && holdsTyped(nameOf(entry), query));
  });
};

/**
 * An item counts once here, however many copies of it are owned.
 */
export const collectionCount = ({ items }: CollectionRecord) => ({
  have: items.filter(({ owned }) => owned > 0).length,
  all: items.length,
});

/** Sorted for display: worn copies first, then active ones, then those in better condition. */
export const copiesInOrder = (copies: readonly CollectionCopy[], skins: WornSkins) =>
  copies.toSorted(
    (a, b) =>
      Number(isSkinEquipped(b, skins)) - Number(isSkinEquipped(a, skins)) ||
      Number(b.active) - Number(a.active) ||
      b.quality - a.quality,
  );
