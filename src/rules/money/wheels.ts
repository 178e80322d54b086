// The three wheels of chance, and the Lucky Box, which works like a fourth one.

import type { StatusRecord } from '../status.ts';
import type { Price, Wallet } from './money.ts';
import type { Reward } from './rewards.ts';
import { luckyBoxPrice } from './shop.ts';

export const CHANCE_KINDS = ['coupon', 'chip', 'golden'] as const;
export type ChanceKind = (typeof CHANCE_KINDS)[number];
export type Wheel = ChanceKind | 'lucky';

export const spinPrices: Record<Wheel, Price> = {
  coupon: { currency: 'coupons', amount: 30 },
  chip: { currency: 'chips', amount: 1 },
  golden: { currency: 'cash', amount: 500 },
  lucky: luckyBoxPrice,
};

/** Also for the Lucky Box. */
export const wheelsOpenAtLevel = 3;

export const chanceConfig = {
  lightRounds: 3,
  lightFastMs: 55,
  lightSlowMs: 330,
  lightSlowSteps: 9,
  winBlinks: 3,
  /** Half the length of a blink. */
  winBlinkMs: 160,
  /** Replaces the running light for players who want less motion. */
  reducedMs: 250,
  boxShakeMs: 900,
  /** From this price in cash on, the player is asked before a spin. */
  confirmCashFrom: 100,
  lastSpins: 4,
  chanceDigits: 1,
  preloadMaxMs: 2000,
};

/** The match item on a place of kind `items`, by the wheel and the place's id. */
export const ringMatchItems: { [_ in Wheel]?: Record<string, string> } = {
  chip: { p1: 'fakeball', p3: 'dope', p5: 'tomato', p6: 'bighand', p7: 'fireball' },
  coupon: { p1: 'bighand', p3: 'dope', p5: 'fireball' },
};

/** The names of the power-ups in the earlier version of the game. */
export const powerupV1: Record<string, string> = {
  'powerup-001': 'bananaball',
  'powerup-002': 'fakeball',
  'powerup-003': 'fakeball',
  'powerup-004': 'fakeball',
  'powerup-005': 'rugbyball',
  'powerup-006': 'snowball',
  'powerup-007': 'tomato',
};

export type ChancePlace = {
  id: string;
  kind: 'box' | 'key' | 'armband' | 'pack' | 'look' | 'gear' | 'shirt' | 'items' | 'currency';
  reward: Reward;
  /** From 0 to 1; 0 while the place is locked. */
  myChance: number;
  locked?: { reason?: string; level?: number };
  /** The place is a numbered shirt, shown as "?". */
  mystery?: 'plain' | 'legend';
  /** This prize doesn't exist yet. Whoever wins it gets gold instead. */
  standIn?: true;
};

export type ChanceView = {
  /** The page sends it back with a spin, so that nobody plays for prizes they haven't seen. */
  period: string;
  periodEndsAt: number;
  price: Price;
  daily?: { used: number; limit: number; nextAt: number };
  /** The first is at the top, the others follow clockwise. */
  places: ChancePlace[];
  /** Newest first. */
  history: { place: string; reward: Reward }[];
  lucky?: { bag?: 'luckybag'; owned: number; best: string[] };
};

export type ChipPack = { id: string; chips: number; price: Price };
export type ChanceList = { wheels: { wheel: Wheel; on: boolean; price: Price }[]; chipPacks: ChipPack[] };

export type SpinResult = {
  wheel: Wheel;
  view: ChanceView;
  place: string;
  wallet: Wallet;
  reward: Reward;
  /** The id of the copy, if the prize can be worn. */
  copy?: string;
};

export type WheelCalls = {
  'GET /chance': { answer: ChanceList };
  'GET /chance/:wheel': { answer: ChanceView };
  /** `bag` opens a Lucky Box that the player owns. */
  'POST /chance/spin': { body: { wheel: Wheel; pay: 'price' | 'bag'; period: string }; answer: SpinResult };
  'POST /chance/chips/buy': { body: { pack: string }; answer: { wallet: Wallet } };
  'GET /wheel': { answer: { freeReady: boolean } };
};

export const chanceKindOf = (name?: string): ChanceKind => CHANCE_KINDS.find(kind => kind === name) ?? 'chip';

export const chanceMinLevel = (status: Pick<StatusRecord, 'config'> | null | undefined) => {
  const level = status?.config.chance?.minLevel ?? 1;
  return Number.isFinite(level) && level > 1 ? Math.floor(level) : 1;
};

export const levelGateFor = (need: number, level?: number) =>
  level !== undefined && level < need ? need : null;

/** How many spins are left; null where no number is shown. */
export const affordableCount = ({ daily, price }: Pick<ChanceView, 'daily' | 'price'>, wallet?: Wallet) => {
  if (daily) return Math.max(0, daily.limit - daily.used);
  if (price.currency === 'cash' || !wallet || price.amount === 0) return null;
  return Math.floor((wallet[price.currency] ?? 0) / price.amount);
};

/** A chance in percent, without the sign. */
export const formatChance = (probability: number, digits = chanceConfig.chanceDigits) => {
  const percent = Math.max(0, probability) * 100;
  const least = 10 ** -digits;
  if (percent > 0 && percent < least) return `<${least.toFixed(digits)}`;
  return String(Number(percent.toFixed(digits)));
};

/** The lamps in the order in which they light up: from the one after `start`, several times round, to `target`. */
export const lightSequence = (
  start: number,
  target: number,
  count: number,
  rounds = chanceConfig.lightRounds,
) => {
  if (count <= 0) return [];
  const lamp = (index: number) => ((index % count) + count) % count;
  const steps = Math.max(0, rounds) * count + (lamp(target - start) || count);
  return Array.from({ length: steps }, (_, step) => lamp(start + step + 1));
};

/** How long each lamp stays lit, in milliseconds. The last ones get slower and slower. */
export const lightStepTimes = (
  steps: number,
  fastMs = chanceConfig.lightFastMs,
  slowMs = chanceConfig.lightSlowMs,
  slowSteps = chanceConfig.lightSlowSteps,
) => {
  const slowing = Math.min(slowSteps, steps);
  return Array.from({ length: steps }, (_, step) => {
    const share = Math.max(0, step + 1 - (steps - slowing)) / Math.max(1, slowing);
    return Math.round(fastMs + (slowMs - fastMs) * share ** 2);
  });
};

/** Whether a period's key is that of a single day. */
export const isDayKey = (period: string) => /^\d{4}-\d\d-\d\d$/.test(period);
