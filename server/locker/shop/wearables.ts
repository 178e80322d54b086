// Gear and looks as the shop lists them: what a player wears.
import { itemCatalogue, rarities } from '../../../src/rules/items/catalogue.ts';
import { type ItemCategory, itemForBody } from '../../../src/rules/items/ids.ts';
import { itemIndex } from '../../../src/rules/items/item-index.ts';
import { type ItemGroup, type ItemInfo, itemInfo } from '../../../src/rules/items/item-info.ts';
import { gearSlots } from '../../../src/rules/items/locker.ts';
import { passSets } from '../../../src/rules/items/pass-sets.ts';
import { renewalTier } from '../../../src/rules/items/shirts.ts';
import type { ShopItem } from '../../../src/rules/money/shop.ts';
import type { Customer } from '../customer.ts';
import { masteryRecord } from '../shirts/mastery.ts';
import { fullPriceOf, lockOf, priceOf, salePercent, weekPicks } from '../terms.ts';
import { daysOf, fitsBody, isWearable, nameOf, slotOf } from '../things.ts';

const otherFolders: { [_ in ItemCategory]?: string } = {
  kit: 'jersey',
  boot: 'shoes',
  glove: 'gloves',
  beard: 'mustache',
  face: 'tattoo',
  accessory: 'accessories',
  glasses: 'accessories',
  jewelry: 'jewellery',
  pin: 'pins',
};
const folderOf = ({ category }: ItemInfo) => otherFolders[category] ?? category;

const starsOfGroup: Record<ItemGroup, number> = {
  basic: 1,
  fashion: 2,
  club: 2,
  national: 2,
  costume: 3,
  collection: 4,
  pass: 4,
  og: 5,
};

const wearables = [...itemCatalogue, ...passSets.flatMap(({ items }) => items)]
  .filter(({ id }) => isWearable(id))
  .map(({ id }) => itemInfo(id)!);

const unlockOf = ({ unlockChannel: channel, minLevel, minLeague, achievement, wholeSetUnlock }: ItemInfo) =>
  channel !== 'shop' &&
  channel !== 'free' && {
    unlockChannel: channel,
    unlockSource: { channel, level: minLevel, league: minLeague, achievement, wholeSet: wholeSetUnlock },
  };

export const shownWearable = (info: ItemInfo, customer: Customer): ShopItem => {
  const { id, category, group, permanent, upgradable, archetype, outfitId, minLevel, minLeague } = info;
  const slot = gearSlots.find(gear => gear === slotOf(id)) ?? null;
  const copies = customer.copiesOf(id);
  const mastery = customer.masteries.of(id);
  const { fresh, onSale } = weekPicks();
  const rarity = itemIndex().rowById.get(id)?.tier;
  const days = daysOf(id);
  const stats = Object.entries(info.baseStats ?? {}).filter(([, value]) => value > 0);
  return {
    id,
    category,
    group,
    permanent,
    upgradable,
    archetype,
    outfitId,
    minLevel,
    minLeague,
    slot,
    days,
    name: nameOf(id),
    kind: slot ? 'gear' : 'look',
    ...(!slot && { wear: slotOf(id) }),
    folder: folderOf(info),
    tier: rarity ? rarities.indexOf(rarity) + 1 : starsOfGroup[group],
    tags: fresh.includes(id) ? ['new'] : onSale.includes(id) ? ['hot'] : [],
    price: priceOf(info),
    ...(days !== null && {
      renewPrice: fullPriceOf(id, renewalTier(copies[0]?.tier ?? 'normal', mastery.highest)),
    }),
    ...(onSale.includes(id) && { sale: { pct: salePercent } }),
    owned: copies.length,
    copy: copies[0] ? String(copies[0].id) : null,
    // What was won may be renewed, however hard it is to get.
    locked: copies.length > 0 && fitsBody(id, customer.body) ? null : lockOf(info, customer),
    range: Object.fromEntries(stats.map(([stat, value]) => [stat, { min: value, max: value }])),
    ...unlockOf(info),
    ...(upgradable && copies.length > 0 && { mastery: masteryRecord(mastery) }),
  };
};

/** Of a kit that is cut for boys and for girls, only the one that the player would wear. */
export const wearablesWhere = (customer: Customer, fits: (info: ItemInfo) => boolean) =>
  wearables
    .filter(info => itemForBody(info.id, customer.body) === info.id && fits(info))
    .map(info => shownWearable(info, customer));

export const isInFolder = (folder: string) => (info: ItemInfo) => {
  if (folder === 'og' || info.group === 'og') return folder === 'og' && info.group === 'og';
  return folderOf(info) === folder || (folder === 'eyes' && info.category === 'glasses');
};
