// Which copies may be traded up or broken, and what the player gets for them. A selection is a list of ids
// in the order of their slots.

import type { Rarity } from '../../../rules/items/catalogue.ts';
import { type CollectionCopy, type CollectionRecord, tradeUpCount } from '../../../rules/items/collection.ts';

type Copies = readonly CollectionCopy[];
type Selection = readonly string[];
type TradeTerms = Partial<Pick<CollectionRecord['tradeUp'], 'count'>> & { top: Rarity };

export const QUALITY_TIERS: readonly Rarity[] = ['common', 'rare', 'epic', 'legendary', 'mythic'];

export const nextQualityTier = (tier: Rarity): Rarity | null =>
  QUALITY_TIERS[QUALITY_TIERS.indexOf(tier) + 1] ?? null;

export const tradeableTiers = ({ top }: TradeTerms) =>
  QUALITY_TIERS.slice(0, Math.max(0, QUALITY_TIERS.indexOf(top)));

export const contractSize = ({ count = tradeUpCount }: TradeTerms) => Math.max(1, count);

export const lockReason = ({ of, worn, skinEquipped }: CollectionCopy) => {
  if (of !== null) return 'limited';
  return worn || skinEquipped ? 'worn' : null;
};

/** Marks every copy of a one-of-one item as limited, also where its own record doesn't say so. */
export const markUniqueCopies = (copies: Copies, items: CollectionRecord['items']) => {
  const unique = new Set(items.filter(item => item.unique).map(({ item }) => item));
  return copies.map(copy => (copy.of === null && unique.has(copy.item) ? { ...copy, of: 1 } : copy));
};

const freeCopies = (copies: Copies, tier: Rarity) =>
  copies.filter(copy => copy.tier === tier && !lockReason(copy));

export const freeCopyCount = (copies: Copies, tier: Rarity) => freeCopies(copies, tier).length;

/** The tier that the trade opens on: one with enough copies to fill a contract, else the one with the most. */
export const defaultTradeTier = (copies: Copies, terms: TradeTerms): Rarity | null => {
  const filled = (tier: Rarity) => Math.min(freeCopyCount(copies, tier), contractSize(terms));
  return tradeableTiers(terms).sort((a, b) => filled(b) - filled(a))[0] ?? null;
};

const rankOf = (copy: CollectionCopy) => (lockReason(copy) ? 2 : Number(copy.active));

/** All copies of a tier, in the order in which the player would miss them least. */
export const tierCandidates = (copies: Copies, tier: Rarity) =>
  copies
    .filter(copy => copy.tier === tier)
    .sort((a, b) => rankOf(a) - rankOf(b) || a.quality - b.quality || a.serial - b.serial);

/** Adds or removes a copy. Returns the same array when there is no free slot for it. */
export const toggleContractCopy = (selection: Selection, id: string, max: number): Selection => {
  if (selection.includes(id)) return selection.filter(other => other !== id);
  return selection.length < max ? [...selection, id] : selection;
};

export const fillContract = (selection: Selection, free: readonly { id: string }[], max: number): Selection =>
  [...new Set([...selection, ...free.map(({ id }) => id)])].slice(0, max);

export const pruneContract = (selection: Selection, free: readonly { id: string }[]): Selection =>
  selection.filter(id => free.some(copy => copy.id === id));

/** Counts the items of which the player would have no copy left. */
export const itemsLostBy = (selection: Selection, copies: Copies) => {
  const staying = new Set(copies.filter(({ id }) => !selection.includes(id)).map(({ item }) => item));
  return new Set(copies.map(({ item }) => item).filter(item => !staying.has(item))).size;
};

export const breakGain = (
  tier: Rarity,
  { breakUp, pieces, piecesPerKey }: Pick<CollectionRecord, 'breakUp' | 'pieces' | 'piecesPerKey'>,
) => {
  const gain = Math.max(0, Math.floor(breakUp.pieces[tier] ?? 0));
  const per = Math.max(1, piecesPerKey);
  return { gain, keys: Math.floor((pieces + gain) / per), left: (pieces + gain) % per };
};
