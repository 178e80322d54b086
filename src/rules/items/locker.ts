import type { Price, Wallet } from '../money/money.ts';
import type { Body, ShirtMark, Stats } from '../people/people.ts';
import type { GearSlot } from './basics.ts';
import type { UpgradeTier } from './tiers.ts';

export const gearSlots = ['shirt', 'boots', 'gloves', 'ball'] as const satisfies GearSlot[];

/** Things that a player has a number of, besides match items. */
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
  /** At 10000 the jersey is ready for its next tier. */
  progressBps: number;
  canPromote: boolean;
  numbers: number[];
  numberStyle: 'default' | 'holo';
  tierStats: Partial<Record<UpgradeTier, Stats>>;
  tierPrices: Partial<Record<UpgradeTier, Price>>;
  promotePrice?: Price;
};

/** One copy of a piece of gear or of a look, as a player owns it. */
export type LockerCopy = {
  id: string;
  item: string;
  name: string;
  /** null for a look. */
  slot?: GearSlot | null;
  /** The place on the figure where a look is worn. */
  wear?: string;
  worn: boolean;
  /** It has run out. The player still owns it and can renew it. */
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
  /** The tone of the figure's skin. */
  skin?: number;
  /** The copy worn in each slot, even if it has run out. */
  worn: Partial<Record<GearSlot, string>>;
  looks: Record<string, string>;
  /** Those that still run come first. */
  copies: LockerCopy[];
  /** Match items with their numbers. */
  items: CountEntry[];
  bags: CountEntry[];
  /** Skins from the collection that show in place of what is worn, by slot. `name` is that of `art`, with its look. */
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
  /** The sticker pack that the player uses. */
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
