import { day, dayMs, month } from '../calendar.ts';
import type { Wallet } from '../money/money.ts';
import { mergeRewards, type Reward } from '../money/rewards.ts';

/** The gifts of the row of five days. After the last day, or a missed one, the row begins anew. */
const rowGifts: Reward[] = [
  { gold: 20 },
  { gold: 30, cash: 5 },
  { gold: 40, coupons: 10 },
  { gold: 50, cash: 10 },
  { gold: 60, cash: 15, chips: 1 },
];

/** The gift for a day of the month. Missing a day loses only that day's gift. */
const monthGift = (startsAt: number): Reward =>
  new Date(startsAt).getUTCDate() % 10 === 0 ? { gold: 100, items: [{ item: 'luckybag' }] } : { gold: 10 };

/** `reward` is everything that the day pays, for the row and for the month. */
export type DailyTile = { day: number; state: 'taken' | 'today' | 'missed' | 'coming'; reward: Reward };

export type DailyView = {
  /** Today's place in the row, from 1. */
  day: number;
  row: DailyTile[];
  month?: { label: string; day: number; daysLeft: number; cells: DailyTile[] };
  claimedToday: boolean;
  /** Whether the page collects the gift by itself when the lobby shows. */
  auto: boolean;
  nextAt: number;
};

/** A gift that was collected: when its day began, and the day's place in the row. */
export type DailyClaim = { dayStartsAt: number; place: number };

/** Works out the gifts. `claims` must cover this month and the last day of the one before. */
export const dailyView = (claims: DailyClaim[], now: number): Required<DailyView> => {
  const today = day.at(now);
  const thisMonth = month.at(now);
  const placeOn = (startsAt: number) => claims.find(claim => claim.dayStartsAt === startsAt)?.place;
  const claimedToday = placeOn(today.startsAt) !== undefined;
  const place = placeOn(today.startsAt) ?? ((placeOn(today.startsAt - dayMs) ?? 0) % rowGifts.length) + 1;
  const date = (today.startsAt - thisMonth.startsAt) / dayMs + 1;
  const dates = (thisMonth.endsAt - thisMonth.startsAt) / dayMs;

  /** A day's place in the row. For a day to come, it assumes that none is missed until then. */
  const placeOf = (startsAt: number) => {
    const ahead = (startsAt - today.startsAt) / dayMs;
    return ahead < 0 ? placeOn(startsAt) : ((place - 1 + ahead) % rowGifts.length) + 1;
  };
  const giftOf = (startsAt: number, rowPlace = placeOf(startsAt)) =>
    mergeRewards([rowPlace ? rowGifts[rowPlace - 1] : {}, monthGift(startsAt)]);

  const tile = (number: number, todays: number, wasTaken: boolean, reward: Reward): DailyTile => {
    if (number > todays) return { day: number, state: 'coming', reward };
    if (number === todays) return { day: number, state: claimedToday ? 'taken' : 'today', reward };
    return { day: number, state: wasTaken ? 'taken' : 'missed', reward };
  };
  const cells = Array.from({ length: dates }, (_, index) => {
    const startsAt = thisMonth.startsAt + index * dayMs;
    return tile(index + 1, date, placeOn(startsAt) !== undefined, giftOf(startsAt));
  });
  return {
    day: place,
    row: rowGifts.map((_, index) =>
      tile(index + 1, place, true, giftOf(today.startsAt + (index + 1 - place) * dayMs, index + 1)),
    ),
    month: { label: thisMonth.label, day: date, daysLeft: dates - date, cells },
    claimedToday,
    auto: true,
    nextAt: today.endsAt,
  };
};

export type DailyCalls = {
  'GET /daily': { answer: DailyView };
  'POST /daily/claim': { answer: { wallet: Wallet; daily: DailyView; reward: Reward } };
};
