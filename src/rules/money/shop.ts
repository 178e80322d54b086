import type { Archetype, ItemAchievement } from '../items/costume-lines.ts';
import type { ItemGroup, UnlockChannel } from '../items/item-info.ts';
import type { LockerCopy, MasteryRecord } from '../items/locker.ts';
import type { OutfitHome } from '../items/outfits.ts';
import type { UpgradeTier } from '../items/tiers.ts';
import type { Stats } from '../people/people.ts';
import type { Price, Wallet } from './money.ts';

export const cash = (amount: number): Price => ({ currency: 'cash', amount });
export const gold = (amount: number): Price => ({ currency: 'gold', amount });

export const luckyBoxPrice = cash(60);

export type ItemLock =
  | { error: 'level'; level: number }
  | { error: 'league'; league: number }
  | { error: 'itemLocked'; reason: 'notForSale' | 'winOnly' | 'body' };

/** The ways to get an item other than buying it. */
export type ShopChannel = Exclude<UnlockChannel, 'shop' | 'free'>;

export type ShopItem = {
  id: string;
  name: string;
  /** `powerup` is a match item; `bag` is a Lucky Box, an armband or a token. */
  kind: 'gear' | 'look' | 'powerup' | 'bag';
  slot?: LockerCopy['slot'];
  wear?: string;
  folder: string;
  category: string;
  group: ItemGroup;
  /** From 1 to 5. */
  tier: number;
  tags: ('new' | 'hot')[];
  /** null = not for sale. During a sale this is the lowered price. */
  price: Price | null;
  /** The price of renewing the player's copy at its own tier. */
  renewPrice?: Price;
  sale?: { pct: number } | null;
  /** null = it never runs out. */
  days: number | null;
  owned: number;
  copy?: string | null;
  locked?: ItemLock | null;
  minLevel?: number;
  minLeague?: number;
  range: { [_ in keyof Stats]?: { min: number; max: number } };
  unlockSource?: {
    channel: ShopChannel;
    level?: number;
    league?: number;
    achievement?: ItemAchievement;
    wholeSet?: boolean;
  };
  unlockChannel?: ShopChannel;
  archetype?: Archetype;
  permanent?: boolean;
  upgradable?: boolean;
  mastery?: MasteryRecord;
  bunches?: { count: number; price: Price }[];
  max?: number;
  role?: 'shooter' | 'keeper' | 'both';
  desc?: string[];
  descFa?: string[];
  outfitId?: string;
  /** A pack of match items: `each` is how many of every kind it holds. */
  pack?: { size: number; price: Price; each: number; kinds: { id: string; name: string }[] };
  prices?: { price: Price; days: number }[];
};

/**
 * A set of things that are sold together: an outfit, a club's set or the set of a season's pass. Everywhere else a kit
 * is a shirt with its shorts.
 */
export type ShopKit = {
  id: string;
  name: string;
  folder: 'custom' | 'officials' | 'og';
  official?: boolean;
  /**
   * One part for each slot. If a part has several items, such as a club's three shirts, the first is worn
   * and any of them makes it owned.
   */
  parts: { items: string[]; owned: boolean }[];
  price: Price | null;
  /** The price of the parts that the player doesn't have. */
  rest?: Price | null;
  worn: boolean;
  wearable: boolean;
  winOnly?: boolean;
  /** What every stat gains when the whole set is worn in its home stadium or mode. */
  set?: { bonus: Stats; home: OutfitHome };
  desc?: string[];
  descFa?: string[];
};

export type SkinTone = { id: number; name: string; price: Price; owned: boolean; worn: boolean };

/** While it runs, a win pays double gold and double XP. */
export type BoosterOffer = { price: Price; minutes: number; until?: number };

export const shopTabs = ['hot', 'featured', 'clothes', 'looks', 'items'] as const;

export type ShopQuery = { tab: (typeof shopTabs)[number]; folder?: string; kit?: string };

export type ShopList = {
  items: ShopItem[];
  kits?: ShopKit[];
  featured?: ShopItem;
  booster?: BoosterOffer;
  /** Tones of the figure's skin. A locker's `skins` are something else. */
  skins?: SkinTone[];
};

type Paid = { wallet: Wallet };

/** The price that the button shows, for prices that change with time. The server refuses any other. */
export type ShownPrice = { shown?: number };

export type ShopCalls = {
  'GET /shop': { query: ShopQuery; answer: ShopList };
  'POST /shop/buy': {
    body: { item: string; bunch?: number } & ShownPrice;
    answer: Paid & { stock?: { count: number } };
  };
  /** The server goes by the item and its tier, not by `days`. */
  'POST /shop/renew': { body: { copy: string; days: number; tier?: UpgradeTier } & ShownPrice; answer: Paid };
  'POST /shop/kits/buy': { body: { kit: string } & ShownPrice; answer: Paid };
  'POST /locker/wear-kit': { body: { kit: string } };
  'POST /locker/skin': { body: { skin: number }; answer: Paid & { skins: SkinTone[] } };
  'POST /locker/booster': { answer: Paid & { booster: BoosterOffer } };
};
