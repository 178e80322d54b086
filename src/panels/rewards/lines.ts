// Turns a reward into words.

import { isNumber } from '../../base/loose-numbers.ts';
import type { BoxColour, Reward } from '../../rules/money/rewards.ts';
import type { ShirtMark } from '../../rules/people/people.ts';
import { oneLine, textCatalogue } from '../../text/index.ts';

/** The counted parts of a reward in the order in which they are shown, each with its field. */
const fields = {
  gold: 'gold',
  cash: 'cash',
  coupons: 'coupons',
  chips: 'chips',
  keys: 'keys',
  leagueTickets: 'league_tickets',
  trophies: 'trophies',
  xp: 'xp',
  cupTickets: 'cup_tickets',
} as const;

type CountedKind = keyof typeof fields;

/**
 * `text` holds the finished words for the line; `amount` is kept beside it for views that set the
 * number themselves.
 */
export type RewardLine = { amount: number; text: string } & (
  | { kind: CountedKind }
  | ({ kind: 'item'; item: string; days?: number } & Partial<ShirtMark>)
  | { kind: 'box'; box: BoxColour }
);

/**
 * Null means that the item has no known name, and the words for the item must cope with that.
 */
export type ItemNamer = (id: string) => string | null;

const nameless: ItemNamer = () => null;

/**
 * Zero and negative values are no amounts, so a part of a reward with 0 gets no line.
 */
export const isAmount = (value: unknown): value is number => isNumber(value) && value > 0;

/**
 * The caller's order decides the order of the lines, since rewardLines and eventRewardLines show
 * the same parts differently.
 */
const countedLines = (
  reward: Reward,
  order: readonly CountedKind[],
  words: Record<CountedKind, (amount: number) => string>,
) =>
  order.flatMap(kind => {
    const amount = reward[fields[kind]];
    return isAmount(amount) ? [{ kind, amount, text: words[kind](amount) }] : [];
  });

export const rewardLines = (reward?: Reward | null, itemName = nameless): RewardLine[] => {
  if (!reward) return [];
  const { progress, progress101, progressTexts } = textCatalogue;
  // Later spreads win, so progress101 replaces words of the same name in progress, and chips come
  // from progressTexts in any case.
  const words = { ...progress.reward, ...progress101.reward, chips: progressTexts.chips };
  // Unlike the sums, each item gives a line whatever its count. Days of 0 are left out, while a
  // shirt number of 0 is kept.
  const items = (reward.items ?? []).map(({ item, count = 1, days, tier, number }): RewardLine => {
    const text = words.item(count, days, itemName(item));
    return {
      kind: 'item',
      amount: count,
      text,
      item,
      ...(days && { days }),
      ...(tier && { tier }),
      ...(number !== undefined && { number }),
    };
  });
  const boxes = (reward.boxes ?? []).map(
    ({ colour = 'purple', count = 1 }): RewardLine => ({
      kind: 'box',
      amount: count,
      text: words.box(colour, count),
      box: colour,
    }),
  );
  // Object.keys returns the names as they stand in `fields`, so moving an entry there changes the
  // order on screen.
  return [...countedLines(reward, Object.keys(fields) as CountedKind[], words), ...items, ...boxes];
};

/**
 * When there are no lines, the joined text is empty and the words for "nothing" take its place.
 */
const joined = (lines: { text: string }[], { and, nothing }: { and: string; nothing: string }) =>
  oneLine(
    lines.map(({ text }) => text),
    and,
  ) || nothing;

export const rewardText = (reward?: Reward | null, itemName = nameless) =>
  joined(rewardLines(reward, itemName), textCatalogue.progress.reward);

/**
 * Goes by the lines and not by the fields, so { cash: 0 } or an empty list of items counts as no
 * reward.
 */
export const hasReward = (reward?: Reward | null) => rewardLines(reward).length > 0;

/**
 * The set drops repeated ids and keeps them in the order in which they first appear.
 */
export const rewardItemIds = (rewards: readonly (Reward | null | undefined)[]) => [
  ...new Set(rewards.flatMap(reward => reward?.items ?? []).map(({ item }) => item)),
];

// biome-ignore format: a list
const eventOrder = [
  'gold', 'cash', 'xp', 'cupTickets', 'chips', 'coupons', 'keys', 'trophies', 'leagueTickets',
] as const;

/** The lines as wheels and events show them: in another order, without boxes, with counts before days. */
export const eventRewardLines = (reward?: Reward | null, itemName = nameless) => {
  if (!reward) return [];
  const { events, progress101, progressTexts } = textCatalogue;
  const { chips, coupons } = progressTexts;
  const items = (reward.items ?? []).map(({ item, count, days }) => {
    // A count that is missing, zero or negative becomes 1 here, whereas rewardLines replaces only
    // a missing one.
    const amount = isAmount(count) ? count : 1;
    return {
      kind: 'item',
      amount,
      text: events.reward.item(itemName(item), amount, isAmount(days) ? days : null),
    };
  });
  // The words of events replace those of progress101 where both have a name, and chips and coupons
  // are set last.
  const counted = countedLines(reward, eventOrder, {
    ...progress101.reward,
    ...events.reward,
    chips,
    coupons,
  });
  // Event views get this one kind under the reward's own field name, so code that compares kinds
  // must not expect 'leagueTickets' here.
  return [
    ...counted.map(line => (line.kind === 'leagueTickets' ? { ...line, kind: 'league_tickets' } : line)),
    ...items,
  ];
};

/**
 * As boxes give no event lines, a reward of boxes alone reads as "nothing" here, though rewardText
 * would list them.
 */
export const eventRewardText = (reward?: Reward | null, itemName = nameless) =>
  joined(eventRewardLines(reward, itemName), textCatalogue.events.reward);
