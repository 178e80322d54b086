// How a jersey can be raised: its tiers, its back numbers and its text.

import type { Currency, Wallet } from '../money/money.ts';
import type { ShownPrice } from '../money/shop.ts';
import type { ShirtMark, Stats } from '../people/people.ts';
import type { LockerCopy } from './locker.ts';
import { longestShirtText } from './look.ts';
import { tierIndex, type UpgradeTier } from './tiers.ts';

/** Progress in basis points. With this much, a jersey is ready for its next tier. */
export const fullMastery = 10_000;

/** What raises a jersey, toward which tier and by how much. Only wins lead to captain. */
export const masteryFood = {
  shard_silver: { toward: 'silver', bps: 250 },
  token_silver: { toward: 'silver', bps: 1000 },
  shard_legend: { toward: 'legend', bps: 250 },
  token_legend: { toward: 'legend', bps: 1000 },
} as const;
export type MasteryToken = keyof typeof masteryFood;

export const TOKEN_RECIPES = {
  shard_silver_to_token: { takes: 'shard_silver', count: 4, gives: 'token_silver' },
  token_silver_to_legend: { takes: 'token_silver', count: 10, gives: 'token_legend' },
  shard_legend_to_token: { takes: 'shard_legend', count: 4, gives: 'token_legend' },
  token_legend_to_armband: { takes: 'token_legend', count: 10, gives: 'armband' },
} as const;
export type TokenRecipe = keyof typeof TOKEN_RECIPES;

/** How many days a jersey runs at a tier above `normal`. */
export const tierDays = 10;

/**
 * The tier at which a jersey is renewed: its own, if the player has opened it. Otherwise they
 * get a normal jersey in addition.
 */
export const renewalTier = (own: UpgradeTier, highest: UpgradeTier): UpgradeTier =>
  tierIndex(own) <= tierIndex(highest) ? own : 'normal';

/** How many numbered shirts make one of the next tier. */
export const redeemCount = 10;

export const shirtTextTerms = {
  currency: 'cash' as Currency,
  price: 150,
  deletePrice: 50,
  maxLetters: longestShirtText,
};

export type ArmbandShirt = {
  copy: string;
  item: string;
  name: string;
  stats: Stats;
  captain: Stats;
  activeTier: UpgradeTier;
  mark?: ShirtMark | null;
  worn?: boolean;
  expiresAt?: number | null;
};

type Paid = { wallet: Wallet };

export type ShirtCalls = {
  'POST /locker/mastery/promote': { body: { item: string }; answer: Paid & { unlockedNumber?: number } };
  'POST /locker/mastery/feed': {
    body: { item: string; token: MasteryToken; count: 1 };
    answer: { addedBps: number };
  };
  'POST /locker/shirt-number': { body: { copy: string; number: number } };
  'POST /locker/shirt-number/unlock': {
    body: { item: string; mode: 'ticket' | 'direct'; number?: number };
    answer: Paid & { number: number; numberStyle: 'default' | 'holo' };
  };
  'POST /locker/combine-tokens': { body: { recipe: TokenRecipe; count: 1 }; answer: { produced: number } };
  'GET /locker/armband': { answer: { count: number; shirts: ArmbandShirt[] } };
  'POST /locker/armband': {
    body: { copy: string };
    answer: { count: number; copy: LockerCopy; unlockedNumber?: number };
  };
  'POST /locker/redeem': {
    body: { to: 'legend' | 'captain'; copies: string[] };
    answer: { copy: LockerCopy };
  };
  /** An empty text removes the old one. */
  'POST /locker/shirt-text': {
    body: { copy: string; text: string; colour: number } & ShownPrice;
    answer: Paid;
  };
};
