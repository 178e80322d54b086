import { itemTwins } from '../rules/items/ids.ts';
import type { LockerRecord } from '../rules/items/locker.ts';
import { moneyOf } from '../rules/money/money.ts';
import type { ShopItem } from '../rules/money/shop.ts';
import type { Worn } from '../rules/people/cards.ts';
import type { Stats } from '../rules/people/people.ts';
import { eachStat, statKeys } from '../sim/player-stats.ts';
import type { Price } from '../ui/widgets/prices.ts';

export type ShopEntry = { owned?: boolean; minLevel?: number; price?: Price; stats?: Partial<Stats> };

/**
 * What the player could do about an item. Their locker says whether they have it, because the shop's record may be older
 * than a prize, or than the day when theirs ran out. What ran out can be renewed at any level.
 */
export const shopEntryOf = (item: ShopItem, locker: Pick<LockerRecord, 'copies'> | null): ShopEntry => {
  const { id, pack, prices = [], renewPrice, locked, owned, range } = item;
  const mine = locker?.copies.filter(copy => itemTwins(id).includes(copy.item));
  const stats = eachStat(skill => {
    const { min = 0, max = 0 } = range[skill] ?? {};
    return Math.round(Math.round((min + max) * 5) / 10);
  });
  if (mine?.length)
    return { stats, owned: mine.some(({ expired }) => !expired), price: renewPrice && moneyOf(renewPrice) };
  const isForOtherBody = locked?.error === 'itemLocked' && locked.reason === 'body';
  const cheapest =
    pack?.price ?? prices.map(offer => offer.price).toSorted((a, b) => a.amount - b.amount)[0] ?? item.price;
  return {
    stats,
    owned: !mine && owned > 0,
    price: cheapest && !isForOtherBody ? moneyOf(cheapest) : undefined,
    minLevel: locked?.error === 'level' ? locked.level : item.minLevel,
  };
};

/** What the viewer of the card can do about an item. */
export type ItemStand =
  { kind: 'yours' } | { kind: 'level'; level: number } | { kind: 'price'; price: Price } | { kind: 'none' };

const slotOrder = [
  'shirt',
  'boots',
  'gloves',
  'ball',
  'hair',
  'beard',
  'face',
  'glasses',
  'accessory',
  'jewelry',
  'pin',
  'eyes',
  'mouth',
  'makeup',
];
const slotOfKind: Record<string, string> = { kit: 'shirt', boot: 'boots', glove: 'gloves' };

/** The part of an id before its number: `kit` for `kit-021`. */
export const itemKindOf = (item: string): string => item.slice(0, Math.max(0, item.lastIndexOf('-')));

const slotOf = ({ item, slot }: Worn) => {
  const kind = itemKindOf(item) || slot;
  return slotOfKind[kind] ?? kind;
};

const placeOf = (slot: string) => {
  const place = slotOrder.indexOf(slot);
  return place < 0 ? slotOrder.length : place;
};

const standOf = (offer: ShopEntry | undefined, { myLevel, self }: Viewer): ItemStand => {
  if (self || offer?.owned) return { kind: 'yours' };
  if (offer?.minLevel && offer.minLevel > myLevel) return { kind: 'level', level: offer.minLevel };
  return offer?.price?.gold || offer?.price?.cash ? { kind: 'price', price: offer.price } : { kind: 'none' };
};

type Viewer = { myLevel: number; self: boolean };

/** The list of what a player wears, from the shirt to the make-up. */
export const wornItemRows = (worn: readonly Worn[], shop: ReadonlyMap<string, ShopEntry>, viewer: Viewer) =>
  worn
    .map(entry => ({ entry, slot: slotOf(entry) }))
    .sort((a, b) => placeOf(a.slot) - placeOf(b.slot))
    .map(({ entry, slot }) => {
      const { item, name, masteryTier, skin, skinOnly } = entry;
      const offer = shop.get(item);
      const stats = entry.stats ?? offer?.stats ?? {};
      return {
        slot,
        item,
        name,
        picture: `/models/items/${itemKindOf(item)}/${item}.webp`,
        stats: statKeys
          .map(key => ({ key, value: Math.round(stats[key] ?? 0) }))
          .filter(({ value }) => value > 0),
        stand: standOf(offer, viewer),
        ...(masteryTier !== undefined && { masteryTier }),
        ...(skin !== undefined && { skin }),
        ...(skinOnly && { skinOnly }),
      };
    });
