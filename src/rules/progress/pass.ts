import { clamp, clamp01 } from '../../base/numbers.ts';
import type { Currency, Wallet } from '../money/money.ts';
import type { BoxColour } from '../money/rewards.ts';

export type PassReward =
  | { kind: 'currency'; currency: Currency | 'keys'; amount: number }
  | { kind: 'box'; colour: BoxColour }
  | { kind: 'badge' }
  /** `star` marks an item that only the pass gives. */
  | { kind: 'item'; item: string; count: number; star?: boolean };

export const passSides = ['free', 'paid'] as const;
export type PassSide = (typeof passSides)[number];

export type PassTrackRow = Record<PassSide, PassReward[]> & {
  tier: number;
  gotFree: boolean;
  gotPaid: boolean;
};

export type PassTask = {
  metric: string;
  target: number;
  progress: number;
  done: boolean;
  points: number;
  /** Shown by pages that have no text for this metric. */
  text: string;
};

/** A week that hasn't begun lists no tasks, only their number and the points for all of them. */
export type PassWeek = {
  week: number;
  open: boolean;
  opensAt: number;
  tasks: PassTask[];
  count: number;
  points: number;
};

export type PassItem = { id: string; name: string; desc?: string; descFa?: string };
export type PassKit = PassItem & { parts: string[] };

export type PassView = {
  on: boolean;
  season: number;
  theme?: { id: string; name: string };
  tier: number;
  tiers: number;
  /** Points between two tiers. */
  perTier: number;
  points: number;
  /** Points that were won in matches. */
  today: { matchPoints: number; matchMost: number; win: number; loss: number };
  /** Lucky Boxes that are given after the last tier. */
  bonus: { got: number; most: number; every: number };
  track: PassTrackRow[];
  paid: boolean;
  canBuy: boolean;
  /** In cash. */
  price: number;
  claimable: number;
  endsAt: number;
  daily: { endsAt: number; tasks: PassTask[] };
  weeks: PassWeek[];
  badges: { theme: string; name: string; season: number }[];
  items: PassItem[];
  kit?: PassKit;
};

export const passRewardState = (view: Pick<PassView, 'tier' | 'paid'>, row: PassTrackRow, side: PassSide) => {
  if (row[side].length === 0) return 'none';
  if (side === 'free' ? row.gotFree : row.gotPaid) return 'got';
  if (side === 'paid' && !view.paid) return 'locked';
  return row.tier <= view.tier ? 'ready' : 'far';
};

/** Every reward that can be collected now, in the order of the track. */
export const passReadyCells = (view: Pick<PassView, 'tier' | 'paid' | 'track'>) =>
  view.track.flatMap(row =>
    passSides.filter(side => passRewardState(view, row, side) === 'ready').map(side => ({ row, side })),
  );

/** The tier that the track shows first. */
export const passFocusTier = (view: PassView) =>
  passReadyCells(view)[0]?.row.tier ?? clamp(view.tier + 1, 1, Math.max(1, view.tiers));

/** How much of the line along the tiers is filled, from 0 to 1. Each tier stands in the middle of its column. */
export const passProgressFraction = ({ tier, tiers, points, perTier }: PassView) => {
  if (tiers <= 0) return 0;
  if (tier >= tiers) return 1;
  const part = perTier > 0 ? clamp01((points - tier * perTier) / perTier) : 0;
  return clamp01((tier - 0.5 + part) / tiers);
};

export const passTaskTier = (points: number) => (points < 90 ? 1 : points < 120 ? 2 : 3);

/** How many rewards the player could collect at once after buying the pass. */
export const passUnclaimedPaid = ({ track, tier }: PassView) =>
  track.filter(row => row.tier <= tier && row.paid.length > 0 && !row.gotPaid).length;

export const isStarItem = (reward: PassReward): reward is PassReward & { kind: 'item' } =>
  reward.kind === 'item' && reward.star === true;

export const passPaidSummary = ({ track }: Pick<PassView, 'track'>) => {
  const sum = { items: 0, gold: 0, cash: 0, bags: 0, boxes: 0 };
  for (const reward of track.flatMap(({ paid }) => paid)) {
    if (reward.kind === 'item' && reward.star) sum.items += 1;
    else if (reward.kind === 'item' && reward.item === 'luckybag') sum.bags += reward.count;
    else if (reward.kind === 'box') sum.boxes += 1;
    else if (reward.kind === 'currency' && (reward.currency === 'gold' || reward.currency === 'cash'))
      sum[reward.currency] += reward.amount;
  }
  return sum;
};

/** Each item of the track with the last tier that gives it. */
export const passItemTiers = ({ track }: Pick<PassView, 'track'>) =>
  new Map(
    track.flatMap(({ tier, free, paid }) =>
      [...free, ...paid].flatMap(reward => (reward.kind === 'item' ? [[reward.item, tier] as const] : [])),
    ),
  );

export type PassCalls = {
  'GET /pass': { answer: PassView };
  'POST /pass/claim': {
    body: { tier: number; side: PassSide };
    answer: { wallet: Wallet; got: PassReward[]; pass: PassView };
  };
  'POST /pass/buy': { answer: { wallet: Wallet; pass: PassView } };
};
