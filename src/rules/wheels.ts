// The three wheels of chance and the Lucky Box, which is a fourth one in a box.
import type { Price, Wallet } from './money.ts';
import type { Reward } from './rewards.ts';
import { luckyBoxPrice } from './shop.ts';
import type { StatusRecord } from './status.ts';

export const CHANCE_KINDS = ['coupon', 'chip', 'golden'] as const;
export type ChanceKind = (typeof CHANCE_KINDS)[number];
export type Wheel = ChanceKind | 'lucky';

export const spinPrices: Record<Wheel, Price> = {
  coupon: { currency: 'coupons', amount: 30 },
  chip: { currency: 'chips', amount: 1 },
  golden: { currency: 'cash', amount: 500 },
  lucky: luckyBoxPrice,
};

/** The Lucky Box too. */
export const wheelsOpenAtLevel = 3;

export const chanceConfig = {
  lightRounds: 3,
  lightFastMs: 55,
  lightSlowMs: 330,
  lightSlowSteps: 9,
  winBlinks: 3,
  /** Each half of a blink. */
  winBlinkMs: 160,
  /** In place of the light's run, for whoever wants less motion. */
  reducedMs: 250,
  boxShakeMs: 900,
  /** A spin for so much cash asks first. */
  confirmCashFrom: 100,
  lastSpins: 4,
  chanceDigits: 1,
  preloadMaxMs: 2000,
};

/** The match item that a place of kind `items` shows, by its wheel and id. */
export const ringMatchItems: { [_ in Wheel]?: Record<string, string> } = {
  chip: { p1: 'fakeball', p3: 'dope', p5: 'tomato', p6: 'bighand', p7: 'fireball' },
  coupon: { p1: 'bighand', p3: 'dope', p5: 'fireball' },
};

/** What the game before this one called its power-ups. */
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
  /** 0 to 1; 0 while it is locked. */
  myChance: number;
  locked?: { reason?: string; level?: number };
  /** A numbered shirt, shown as "?". */
  mystery?: 'plain' | 'legend';
  /** Its prize doesn't exist yet, and is paid in gold. */
  standIn?: true;
};

export type ChanceView = {
  /** Sent back with a spin, so that nobody spins for prizes that he hasn't seen. */
  period: string;
  periodEndsAt: number;
  price: Price;
  daily?: { used: number; limit: number; nextAt: number };
  /** The first stands at the top, the rest follow clockwise. */
  places: ChancePlace[];
  /** The newest first. */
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
  /** Of a prize that can be worn. */
  copy?: string;
};

export type WheelCalls = {
  'GET /chance': { answer: ChanceList };
  'GET /chance/:wheel': { answer: ChanceView };
  /** `bag` opens a Lucky Box that he owns. */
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

/** Spins left; null where no count is shown. */
export const affordableCount = ({ daily, price }: Pick<ChanceView, 'daily' | 'price'>, wallet?: Wallet) => {
  if (daily) return Math.max(0, daily.limit - daily.used);
  if (price.currency === 'cash' || !wallet || price.amount === 0) return null;
  return Math.floor((wallet[price.currency] ?? 0) / price.amount);
};

/** Percent, without the sign. */
export const formatChance = (probability: number, digits = chanceConfig.chanceDigits) => {
  const percent = Math.max(0, probability) * 100;
  const least = 10 ** -digits;
  if (percent > 0 && percent < least) return `<${least.toFixed(digits)}`;
  return String(Number(percent.toFixed(digits)));
};

/** The lamps that light one after another: from the one after `start`, some times round, to `target`. */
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

/** Milliseconds after each lamp: the last ones ever slower. */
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

/** Whether a period is one day. */
export const isDayKey = (period: string) => /^\d{4}-\d\d-\d\d$/.test(period);
