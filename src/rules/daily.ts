import { day, dayMs, month } from './calendar.ts';
import type { Wallet } from './money.ts';
import { mergeRewards, type Reward } from './rewards.ts';

/** A missed day starts the row again, and so does its end. */
const rowGifts: Reward[] = [
  { gold: 20 },
  { gold: 30, cash: 5 },
  { gold: 40, coupons: 10 },
  { gold: 50, cash: 10 },
  { gold: 60, cash: 15, chips: 1 },
];

/** In the month a missed day loses only itself. */
const monthGift = (date: number): Reward =>
  date % 10 === 0 ? { gold: 100, items: [{ item: 'luckybag' }] } : { gold: 10 };

export type DailyTile = { day: number; state: 'taken' | 'today' | 'missed' | 'coming'; reward: Reward };

export type DailyView = {
  /** Today's place in the row, from 1. */
  day: number;
  row: DailyTile[];
  month?: { label: string; day: number; daysLeft: number; cells: DailyTile[] };
  claimedToday: boolean;
  /** The page claims by itself when the lobby shows. */
  auto: boolean;
  nextAt: number;
};

/** A gift that was taken: the start of its day and its place in the row. */
export type DailyClaim = { dayStartsAt: number; place: number };

/** Needs the claims of this month and of the day before it. */
export const dailyView = (claims: DailyClaim[], now: number): Required<DailyView> => {
  const today = day.at(now);
  const thisMonth = month.at(now);
  const placeOn = (startsAt: number) => claims.find(claim => claim.dayStartsAt === startsAt)?.place;
  const claimedToday = placeOn(today.startsAt) !== undefined;
  const place = placeOn(today.startsAt) ?? ((placeOn(today.startsAt - dayMs) ?? 0) % rowGifts.length) + 1;
  const date = (today.startsAt - thisMonth.startsAt) / dayMs + 1;
  const dates = (thisMonth.endsAt - thisMonth.startsAt) / dayMs;

  const tile = (number: number, todays: number, wasTaken: boolean, reward: Reward): DailyTile => {
    if (number > todays) return { day: number, state: 'coming', reward };
    if (number === todays) return { day: number, state: claimedToday ? 'taken' : 'today', reward };
    return { day: number, state: wasTaken ? 'taken' : 'missed', reward };
  };
  const cells = Array.from({ length: dates }, (_, index) =>
    tile(index + 1, date, placeOn(thisMonth.startsAt + index * dayMs) !== undefined, monthGift(index + 1)),
  );
  return {
    day: place,
    row: rowGifts.map((reward, index) => tile(index + 1, place, true, reward)),
    month: { label: thisMonth.label, day: date, daysLeft: dates - date, cells },
    claimedToday,
    auto: true,
    nextAt: today.endsAt,
  };
};

/** One claim takes today's tile of the row and of the month. */
export const todaysGift = (view: Required<DailyView>): Reward =>
  mergeRewards([rowGifts[view.day - 1], monthGift(view.month.day)]);

export type DailyCalls = {
  'GET /daily': { answer: DailyView };
  'POST /daily/claim': { answer: { wallet: Wallet; daily: DailyView; reward: Reward } };
};
