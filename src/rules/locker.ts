import type { GearSlot } from './items/basics.ts';
import type { UpgradeTier } from './items/tiers.ts';
import type { Price, Wallet } from './money.ts';
import type { Body, ShirtMark, Stats } from './people.ts';

export const gearSlots = ['shirt', 'boots', 'gloves', 'ball'] as const satisfies GearSlot[];

/** What a player has a number of, beside match items. */
export const bagIds = [
  'luckybag',
  'armband',
  'shard_silver',
  'token_silver',
  'shard_legend',
  'token_legend',
  'number_ticket',
] as const;

export const highestShirtNumber = 11;

export type CountEntry = { item: string; count: number };

export type MasteryRecord = {
  highestTier: UpgradeTier;
  nextTier?: UpgradeTier | null;
  /** 10000 = ready for the next tier. */
  progressBps: number;
  canPromote: boolean;
  numbers: number[];
  numberStyle: 'default' | 'holo';
  tierStats: Partial<Record<UpgradeTier, Stats>>;
  tierPrices: Partial<Record<UpgradeTier, Price>>;
  promotePrice?: Price;
};

/** One piece of gear or one look that a player owns. */
export type LockerCopy = {
  id: string;
  item: string;
  name: string;
  /** null for a look. */
  slot?: GearSlot | null;
  /** Where a look is worn. */
  wear?: string;
  worn: boolean;
  /** It stays owned and can be renewed. */
  expired: boolean;
  expiresAt: number | null;
  permanent: boolean;
  stats: Stats;
  mark?: ShirtMark | null;
  activeTier?: UpgradeTier;
  numberStyle?: 'default' | 'holo';
  numbers?: number[];
  mastery?: MasteryRecord;
  shirtText?: { text: string; colour: number; freeUntil?: number };
};

export type LockerStats = Record<'base' | 'trained' | 'gear' | 'total' | 'cap', Stats>;

export type LockerRecord = {
  body?: Body;
  skin?: number;
  /** The copy in each slot, also when it has expired. */
  worn: Partial<Record<GearSlot, string>>;
  looks: Record<string, string>;
  /** Live ones first. */
  copies: LockerCopy[];
  /** Match items. */
  items: CountEntry[];
  bags: CountEntry[];
  skins: Record<string, { item: string; name: string; art: string; copyUid: string } | null>;
  mastery: Record<string, MasteryRecord>;
  stats: LockerStats;
  redeemCount?: number;
  directNumberPrice?: Price;
};

export const mostCelebrationsChosen = 12;

export type CelebrationState = {
  items: {
    id: string;
    name: string;
    kind: 'goal' | 'save' | 'win' | 'entrance';
    owned: boolean;
    price: Price;
    body?: Body;
  }[];
  chosen: string[];
  body: Body;
  stickers: { id: string; name: string; price: Price; owned: boolean; stickers: number[] }[];
  /** The sticker pack in use. */
  worn: string;
};

export type LockerCalls = {
  'GET /locker': { answer: LockerRecord };
  'POST /locker/wear': { body: { slot: string; copy: string }; answer: LockerRecord };
  'POST /locker/body': { body: { body: Body } };
  'GET /celebrations': { answer: CelebrationState };
  'POST /celebrations/buy': { body: { item: string }; answer: { wallet: Wallet; state: CelebrationState } };
  'POST /celebrations/choose': { body: { chosen: string[] }; answer: CelebrationState };
  'POST /celebrations/sticker': { body: { pack: string }; answer: CelebrationState };
};
