import { week } from '../../../src/rules/calendar.ts';
import { isGearCategory } from '../../../src/rules/items/basics.ts';
import { itemForBody } from '../../../src/rules/items/ids.ts';
import { itemInfo } from '../../../src/rules/items/item-info.ts';
import { renewalTier } from '../../../src/rules/items/shirts.ts';
import { tierIndex, type UpgradeTier, upgradeTiers } from '../../../src/rules/items/tiers.ts';
import { type ShopList, type ShopQuery, shopTabs } from '../../../src/rules/money/shop.ts';
import { lockerNews } from '../../../src/rules/people/news.ts';
import { shuffled } from '../../frame/chance.ts';
import { now } from '../../frame/clock.ts';
import type { Family } from '../../frame/family.ts';
import { oneOf, optional, read, text, whole } from '../../frame/fields.ts';
import { refuse } from '../../frame/refusals.ts';
import { count } from '../../players/counts.ts';
import type { Player } from '../../players/players.ts';
import { fixedChance } from '../../players/residents.ts';
import { boosterOf } from '../booster.ts';
import { type Copy, copyOf, giveCopy, isExpired } from '../copies.ts';
import { type Customer, customerOf, mustBeAsShown, payAtTill, refuseLocked } from '../customer.ts';
import { itemSets, piecesOf } from '../sets.ts';
import { masteryOf } from '../shirts/mastery.ts';
import { runOpenTier } from '../shirts/running.ts';
import { skinTonesOf } from '../skin-tones.ts';
import { fullPriceOf, lockOf, priceOf, weekPicks } from '../terms.ts';
import { fitsBody, isWearable } from '../things.ts';
import { buySet, setOf, shownKit, wearSet } from './kits.ts';
import { buySupply, isSupply, shownSupplies } from './supplies.ts';
import { isInFolder, shownWearable, wearablesWhere } from './wearables.ts';

const hotKits = 4;

const kitsIn = (folder: string, customer: Customer) =>
  itemSets.filter(set => set.folder === folder).map(set => shownKit(set, customer));

const hotList = (customer: Customer): ShopList => {
  const { fresh, onSale } = weekPicks();
  const forSale = kitsIn('custom', customer).filter(({ price }) => price);
  return {
    items: [
      ...wearablesWhere(customer, ({ id }) => fresh.includes(id) || onSale.includes(id)),
      ...shownSupplies(customer).filter(({ id }) => id === 'luckybag'),
    ],
    kits: shuffled(forSale, fixedChance('hotKits', week.at(now()).key)).slice(0, hotKits),
  };
};

const folderList = (folder: string, customer: Customer): ShopList => {
  if (folder === 'items') return { items: shownSupplies(customer) };
  if (folder === 'others') return { items: [], booster: boosterOf(customer.id) };
  if (folder === 'skin') return { items: [], skins: skinTonesOf(customer.id) };
  return { items: wearablesWhere(customer, isInFolder(folder)), kits: kitsIn(folder, customer) };
};

const listOf = ({ tab, folder, kit }: ShopQuery, customer: Customer): ShopList => {
  if (tab === 'hot') return hotList(customer);
  if (tab === 'featured') {
    const { items } = hotList(customer);
    return { featured: items[0], items };
  }
  if (tab !== 'items')
    return { items: wearablesWhere(customer, info => isGearCategory(info.category) === (tab === 'clothes')) };
  if (!kit) return folderList(folder ?? 'items', customer);
  const set = setOf(kit);
  const pieces = piecesOf(set, customer.body).map(item => itemInfo(itemForBody(item, customer.body))!);
  return { kits: [shownKit(set, customer)], items: pieces.map(info => shownWearable(info, customer)) };
};

const buyWearable = (item: string, customer: Customer, shown?: number) => {
  const info = isWearable(item) ? itemInfo(item)! : refuse('notFound');
  refuseLocked(lockOf(info, customer));
  if (customer.copiesOf(item).some(({ expiresAt }) => expiresAt === null)) refuse('already');
  const price = priceOf(info)!;
  mustBeAsShown(price, shown);
  giveCopy(customer.id, { item });
  return { wallet: payAtTill(customer.id, price) };
};

type Renewal = { tier?: UpgradeTier; shown?: number };

const renew = (player: Player, copy: Copy, { tier: asked, shown }: Renewal) => {
  const { highest } = masteryOf(player.id, copy.item);
  const tier = asked ?? renewalTier(copy.tier, highest);
  if (!fitsBody(copy.item, player.body)) refuse('itemLocked', { reason: 'body' });
  if (copy.expiresAt === null) refuse('already');
  if (tierIndex(tier) > tierIndex(highest)) refuse('forbidden');
  if (!isExpired(copy) && tierIndex(tier) < tierIndex(copy.tier)) refuse('badRequest', { field: 'tier' });
  const price = fullPriceOf(copy.item, tier);
  mustBeAsShown(price, shown);
  runOpenTier(player, copy, tier);
  count(player.id, 'renewals');
  return { wallet: payAtTill(player.id, price, 'renewal') };
};

export const shop: Family = {
  name: 'shop',
  stories(from, to) {
    const { label, startsAt: at } = week.at(to);
    return at > from
      ? [{ id: `picks-${label}`, at, kind: 'update', textKey: 'news.picks', params: lockerNews }]
      : [];
  },
  calls: {
    'GET /shop': ({ player, query }) =>
      listOf(
        read(query, { tab: oneOf(...shopTabs), folder: optional(text()), kit: optional(text()) }),
        customerOf(player),
      ),

    'POST /shop/buy': ({ player, body }) => {
      const fields = { item: text(), bunch: optional(whole(1)), shown: optional(whole()) };
      const { item, bunch = 1, shown } = read(body, fields);
      if (isSupply(item)) return buySupply(player, item, bunch);
      if (bunch !== 1) refuse('badRequest', { field: 'bunch' });
      return buyWearable(item, customerOf(player), shown);
    },

    'POST /shop/renew': ({ player, body }) => {
      const { copy, ...asked } = read(body, {
        copy: whole(),
        tier: optional(oneOf(...upgradeTiers)),
        shown: optional(whole()),
      });
      return renew(player, copyOf(player.id, copy), asked);
    },

    'POST /shop/kits/buy': ({ player, body }) => {
      const { kit, shown } = read(body, { kit: text(), shown: optional(whole()) });
      return { wallet: buySet(setOf(kit), customerOf(player), shown) };
    },

    'POST /locker/wear-kit': ({ player, body }) => {
      wearSet(setOf(read(body, { kit: text() }).kit), customerOf(player));
    },
  },
};
