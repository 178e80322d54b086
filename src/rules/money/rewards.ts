import type { ShirtMark } from '../people/people.ts';
import { type Currency, type Money, moneyKinds } from './money.ts';

export const boxColours = ['purple', 'yellow', 'red'] as const;
export type BoxColour = (typeof boxColours)[number];

export type RewardItem = {
  item: string;
  /** 1 if it is missing. */
  count?: number;
  /** How many days the player can use it. */
  days?: number;
} & Partial<ShirtMark>;

/** Anything that can be collected or sent by mail. */
export type Reward = Money & { items?: RewardItem[]; boxes?: { colour: BoxColour; count?: number }[] };

/** One thing in the list of prizes of a board, a cup or a ranking. */
export type PrizePart =
  | { kind: 'shirt'; tier: ShirtMark['tier'] }
  | { kind: 'item'; item: string; count?: number }
  | { kind: 'box'; colour: BoxColour }
  | { kind: 'currency'; currency: Currency | 'keys' | 'league_tickets'; amount: number };

export const isEmptyReward = (reward: Reward) =>
  !moneyKinds.some(kind => reward[kind]) && !reward.items?.length && !reward.boxes?.length;

/** Joins entries that differ only in their count. */
const stacked = <Entry extends { count?: number }>(entries: Entry[]) => {
  const stacks = new Map<string, Entry>();
  for (const entry of entries) {
    const { count = 1, ...what } = entry;
    const key = JSON.stringify(Object.entries(what).sort());
    const held = stacks.get(key);
    stacks.set(key, held ? { ...held, count: (held.count ?? 1) + count } : entry);
  }
  return [...stacks.values()];
};

export const mergeRewards = (rewards: (Reward | undefined)[]): Reward => {
  const sum: Reward = {};
  for (const kind of moneyKinds) {
    const amount = rewards.reduce((total, reward) => total + (reward?.[kind] ?? 0), 0);
    if (amount > 0) sum[kind] = amount;
  }
  const items = stacked(rewards.flatMap(reward => reward?.items ?? []));
  const boxes = stacked(rewards.flatMap(reward => reward?.boxes ?? []));
  return { ...sum, ...(items.length > 0 && { items }), ...(boxes.length > 0 && { boxes }) };
};
