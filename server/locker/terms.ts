// What a piece of gear or a look costs, and who may buy it.
import { week } from '../../src/rules/calendar.ts';
import { basicItemOf } from '../../src/rules/items/basics.ts';
import { itemCatalogue } from '../../src/rules/items/catalogue.ts';
import { boyVariantOf } from '../../src/rules/items/ids.ts';
import { itemIndex, likeTermsOf } from '../../src/rules/items/item-index.ts';
import { type ItemInfo, itemInfo } from '../../src/rules/items/item-info.ts';
import type { UpgradeTier } from '../../src/rules/items/tiers.ts';
import { upgradePriceBase } from '../../src/rules/items/upgrades.ts';
import type { Price } from '../../src/rules/money/money.ts';
import { cash, gold, type ItemLock } from '../../src/rules/money/shop.ts';
import type { Body } from '../../src/rules/people/people.ts';
import { shuffled } from '../frame/chance.ts';
import { now } from '../frame/clock.ts';
import { fixedChance } from '../players/residents.ts';
import { fitsBody, isWearable } from './things.ts';

export const salePercent = 20;
const picksOfAKind = 6;

/** For gear that was never sold, so that it can run again once it has run out. */
const unlistedRenewal = cash(50);

const listedPrice = (item: string): Price | null => {
  const basic = basicItemOf(item);
  if (basic) return gold(basic.goldPrice);
  const row = itemIndex().rowById.get(boyVariantOf(item));
  const terms = row?.inGame ? (row.shop ?? likeTermsOf(item)?.line) : null;
  return terms ? { currency: terms.currency ?? 'gold', amount: terms.price } : null;
};

/** Also what a renewal costs. */
export const fullPriceOf = (item: string, tier: UpgradeTier = 'normal'): Price =>
  (tier === 'normal' ? listedPrice(item) : null) ?? upgradePriceBase(item, tier) ?? unlistedRenewal;

export const isSold = ({ id, unlockChannel }: ItemInfo) =>
  ['shop', 'free', 'level', 'league'].includes(unlockChannel) && listedPrice(id) !== null;

/** Jerseys keep the prices of their tiers, and the first things their few coins. */
const pickable = itemCatalogue
  .map(({ id }) => itemInfo(id)!)
  .filter(info => isWearable(info.id) && isSold(info) && !info.upgradable && !basicItemOf(info.id))
  .filter(({ id, unlockChannel }) => unlockChannel === 'shop' && fullPriceOf(id).amount >= 10)
  .map(({ id }) => id);

let picks = { week: '', fresh: [] as string[], onSale: [] as string[] };

/** New every Monday, and the same for everybody. */
export const weekPicks = () => {
  const { key } = week.at(now());
  if (picks.week !== key) {
    const drawn = shuffled(pickable, fixedChance('picks', key));
    picks = { week: key, fresh: drawn.splice(0, picksOfAKind), onSale: drawn.splice(0, picksOfAKind) };
  }
  return picks;
};

/** null = not sold. */
export const priceOf = (info: ItemInfo): Price | null => {
  if (!isSold(info)) return null;
  const { currency, amount } = fullPriceOf(info.id);
  const share = weekPicks().onSale.includes(info.id) ? 1 - salePercent / 100 : 1;
  return { currency, amount: Math.round(amount * share) };
};

export type Shopper = { level: number; body: Body; leagueStep: number };

export const lockOf = (info: ItemInfo, { level, body, leagueStep }: Shopper): ItemLock | null => {
  if (!fitsBody(info.id, body)) return { error: 'itemLocked', reason: 'body' };
  if (!isSold(info)) {
    // What boxes hold is kept as a skin. Of anything else that can be won, the page says that it is renewed afterwards.
    const notForSale = ['og', 'shop', 'collection'].includes(info.unlockChannel);
    return { error: 'itemLocked', reason: notForSale ? 'notForSale' : 'winOnly' };
  }
  if (level < info.minLevel) return { error: 'level', level: info.minLevel };
  return info.minLeague && leagueStep < info.minLeague ? { error: 'league', league: info.minLeague } : null;
};
