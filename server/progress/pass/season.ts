// What a month's pass holds. It is the same for everybody, and follows from the calendar.
import { dayMs, type Period } from '../../../src/rules/calendar.ts';
import { bossLevels } from '../../../src/rules/competitions/boss.ts';
import { passSets } from '../../../src/rules/items/pass-sets.ts';
import { cupRoom } from '../../../src/rules/match/stadiums.ts';
import { mergeRewards, type Reward } from '../../../src/rules/money/rewards.ts';
import { isStarItem, type PassReward, type PassSide } from '../../../src/rules/progress/pass.ts';
import { titleCase } from '../../../src/rules/title-case.ts';
import { shuffled } from '../../frame/chance.ts';
import { now } from '../../frame/clock.ts';
import { daysOf, usualDays } from '../../locker/things.ts';
import type { Counted } from '../../players/counts.ts';
import { fixedChance } from '../../players/residents.ts';

export const passTerms = {
  tiers: 30,
  perTier: 90,
  price: 600,
  matches: { win: 10, loss: 4, matchMost: 60 },
  bonus: { every: 200, most: 5 },
};

const firstYear = 2026;
const timesOfYear = ['christmas', 'spring', 'summer', 'autumn'];

const monthsOfTheme = 3;

/** The game's first winter has a dress and a badge of its own. */
const firstWinterEndsAt = Date.UTC(2027, 2, 1);

export const seasonOf = ({ startsAt }: Pick<Period, 'startsAt'>) => {
  const date = new Date(startsAt);
  const monthsSinceDecember = (date.getUTCMonth() + 1) % 12;
  const time = timesOfYear[Math.floor(monthsSinceDecember / monthsOfTheme)];
  const monthsLeft = monthsOfTheme - (monthsSinceDecember % monthsOfTheme);
  const id = time === 'christmas' && startsAt < firstWinterEndsAt ? 'christmas-2027' : time;
  return {
    season: (date.getUTCFullYear() - firstYear) * 12 + date.getUTCMonth() + 1,
    theme: { id, name: titleCase(id) },
    themeEndsAt: Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + monthsLeft),
    set: passSets.find(({ season }) => season === time)!,
  };
};

const money = (currency: 'gold' | 'cash' | 'coupons' | 'keys', amount: number): PassReward => ({
  kind: 'currency',
  currency,
  amount,
});
const box: PassReward = { kind: 'box', colour: 'purple' };
const bag: PassReward = { kind: 'item', item: 'luckybag', count: 1 };

/** Each reward with the tiers that hold it. */
type Side = [reward: PassReward, tiers: number[]][];

const freeSide: Side = [
  [money('gold', 50), [1, 5, 11, 16, 21, 26]],
  [money('cash', 10), [2, 7, 13, 18, 23, 28]],
  [money('coupons', 10), [3, 8, 14, 19, 24, 29]],
  [box, [10, 20]],
  [{ kind: 'badge' }, [30]],
];

const paidSide: Side = [
  [money('gold', 100), [2, 9]],
  [money('gold', 200), [13, 19, 23, 28]],
  [money('cash', 30), [3, 7, 11, 14, 18, 21, 22, 24, 26, 29]],
  [bag, [4, 12, 30]],
  [box, [5, 16, 27]],
  [money('keys', 1), [6, 17, 25]],
];

/** The tiers that give the pieces of the set. The shirt comes last. */
const setTiers: Record<string, number[]> = { hair: [1], glove: [8], ball: [10], boot: [15], kit: [20] };

export const trackOf = (month: Period): ({ tier: number } & Record<PassSide, PassReward[]>)[] => {
  const set = seasonOf(month).set.items.map(({ id }): Side[number] => [
    { kind: 'item', item: id, count: 1, star: true },
    setTiers[id.split('-')[0]],
  ]);
  const at = (side: Side, tier: number) =>
    side.filter(([, tiers]) => tiers.includes(tier)).map(([reward]) => reward);
  return Array.from({ length: passTerms.tiers }, (_, index) => ({
    tier: index + 1,
    free: at(freeSide, index + 1),
    paid: at([...set, ...paidSide], index + 1),
  }));
};

/** The set's gear lasts as long as its theme, and never shorter than gear that is won elsewhere. */
const daysOfPiece = (item: string, month: Period) =>
  daysOf(item) && Math.max(usualDays, Math.ceil((seasonOf(month).themeEndsAt - now()) / dayMs));

/** Without the badge, which is no thing that could be mailed. */
export const payableOf = (rewards: PassReward[], month: Period) =>
  mergeRewards(
    rewards.map((reward): Reward => {
      if (reward.kind === 'currency') return { [reward.currency]: reward.amount };
      if (reward.kind === 'box') return { boxes: [{ colour: reward.colour }] };
      if (reward.kind === 'badge') return {};
      const { item, count } = reward;
      const days = isStarItem(reward) && daysOfPiece(item, month);
      return { items: [{ item, count, ...(days && { days }) }] };
    }),
  );

/** `minLevel` opens what a task asks for. Without one, a player of any level can do it on any day. */
const metrics = {
  plays: { deed: 'plays', text: 'Play matches' },
  wins: { deed: 'wins', text: 'Win matches' },
  goals: { deed: 'goals', text: 'Score goals' },
  saves: { deed: 'saves', text: 'Save shots' },
  leagueWins: { deed: 'wins:league', text: 'Win League matches' },
  shutouts: { deed: 'shutouts', text: 'Win without letting a goal in' },
  suddenWins: { deed: 'suddenWins', text: 'Win in sudden death' },
  saveRun: { deed: 'saveRun', text: 'Save kicks in a row' },
  itemHits: { deed: 'itemHits', text: 'Use power-ups that lead to a goal or a save' },
  seasonFans: { deed: 'fansWon', text: 'Win fans' },
  seasonMedals: { deed: 'medals', text: 'Win medals' },
  cupPlays: { deed: 'plays:cup', text: 'Play Cup matches', minLevel: cupRoom.minLevel },
  cupWins: { deed: 'wins:cup', text: 'Win Cup matches', minLevel: cupRoom.minLevel },
  bossWins: { deed: 'wins:boss', text: 'Beat bosses', minLevel: bossLevels.first },
} satisfies Record<string, { deed: Counted; text: string; minLevel?: number }>;

type Targets = { [_ in keyof typeof metrics]?: number };

const dailyTargets: Targets = { plays: 4, wins: 2, goals: 10, saves: 3, leagueWins: 1 };

/** A player gets the first three of a week's list that they can do: the last one stands in for a cup or a boss. */
export const tasksAWeek = 3;

/**
 * Those that speak of the whole season stand in its first week. A cup is played on Saturdays only, and each week's tasks
 * stay open over one at least.
 */
const weeklyTargets: Targets[] = [
  { plays: 25, seasonFans: 150, seasonMedals: 45 },
  { cupPlays: 5, goals: 80, suddenWins: 2, leagueWins: 10 },
  { bossWins: 1, wins: 15, itemHits: 10, saveRun: 2 },
  { cupWins: 3, saves: 20, shutouts: 1, goals: 60 },
];

/** It counts what is done from `from` until `until`. */
export type SetTask = {
  key: string;
  metric: string;
  deed: Counted;
  text: string;
  minLevel?: number;
  target: number;
  points: number;
  from: number;
  until: number;
};

const tasksOf = (targets: Targets, name: string, points: number, from: number, until: number): SetTask[] =>
  Object.entries(targets).map(([metric, target]) => ({
    key: `${name}:${metric}`,
    metric,
    ...metrics[metric as keyof Targets],
    target,
    points,
    from,
    until,
  }));

export const dailyTasksOf = ({ key, startsAt, endsAt }: Period) =>
  shuffled(tasksOf(dailyTargets, key, 15, startsAt, endsAt), fixedChance('pass', key)).slice(0, 2);

export const weeksOf = ({ key, startsAt, endsAt }: Period) =>
  weeklyTargets.map((targets, index) => {
    const opensAt = startsAt + index * 7 * dayMs;
    return { week: index + 1, opensAt, tasks: tasksOf(targets, `${key}:${index + 1}`, 50, opensAt, endsAt) };
  });
