// What the bet screens work out from the server's view. The limits stand in src/rules/competitions/bets.ts.
import { clamp } from '../../../base/numbers.ts';
import type { BetBook, BetLimits, BetRanking, BetView } from '../../../rules/competitions/bets.ts';

/**
 * A missing or null entry means no limit, so such an option is never full. Otherwise 40 left with
 * a `minStake` of 50 is already full, as no bet fits any more.
 */
export const isFull = ({ canTake }: BetBook, option: number, minStake: number) =>
  (canTake[option] ?? Infinity) < minStake;

/** How full an option of a book is; null where it has no limit. */
export const optionCapacity = (
  book: Pick<BetBook, 'house' | 'canTake' | 'stakes'>,
  option: number,
  minStake: number,
) => {
  // A book of the house counts as unlimited here, whatever its `canTake` says.
  const left = book.house ? null : (book.canTake[option] ?? null);
  if (left === null) return null;
  const remaining = Math.max(0, left);
  if (remaining < minStake) return { pct: 100, remaining, tone: 'full' };
  const staked = book.stakes[option] ?? 0;
  // With 300 staked and 100 remaining this gives 75, which is already 'warn'. The divisor is at
  // least 1, so 0 is never divided by 0.
  const pct = Math.round((100 * staked) / Math.max(1, staked + remaining));
  return { pct, remaining, tone: pct >= 75 ? 'warn' : 'open' };
};

/**
 * Puts the minimum first and drops duplicates and values out of range: 50, 80 and [50, 100] give
 * [50].
 */
const within = (least: number, most: number, values: number[]) =>
  [...new Set([least, ...values])].filter(value => value >= least && value <= most);

export const stakePresets = ({ minStake, maxStake }: BetLimits) => within(minStake, maxStake, [50, 100]);
export const poolPresets = ({ minPool, maxPool }: BetLimits) => within(minPool, maxPool, [1000, 2500, 5000]);

/** Reads a typed stake. Only the digits count; without any the result is null. */
export const parseStake = (typed: string, least: number, most: number) => {
  // "1,200" is read as 1200. An empty text becomes 0 and so null, as does a typed 0.
  const stake = Number(typed.replace(/\D/g, ''));
  return stake > 0 ? clamp(stake, least, most) : null;
};

/**
 * Null lifts a limit. The result never falls below `minStake`, so it can serve as the upper end of
 * a clamp that starts there.
 */
export const topStake = ({ limits, dayLeft }: Pick<BetView, 'limits' | 'dayLeft'>, canTake: number | null) =>
  Math.max(limits.minStake, Math.min(limits.maxStake, canTake ?? Infinity, dayLeft ?? Infinity));

const tenths = (odds: number) => Math.round(odds * 10);

/**
 * Counts in whole tenths, so that repeated steps don't pile up rounding errors: 2.3 becomes 23,
 * then 24, then 2.4.
 */
export const stepOdds = (odds: number, way: number, { minOdds, maxOdds }: BetLimits) =>
  clamp(tenths(odds) + way, tenths(minOdds), tenths(maxOdds)) / 10;

export const stepPool = (pool: number, way: number, { minPool, maxPool }: BetLimits) =>
  clamp(pool + way * 100, minPool, maxPool);

/**
 * Looks only at the first row, so the rows have to come sorted with the best first. Without rows
 * or a cash part above 0 the result is null.
 */
export const weeklyTopCashPrize = (rows: BetRanking['rows']) =>
  rows[0]?.prize
    .flatMap(part =>
      part.kind === 'currency' && part.currency === 'cash' && part.amount > 0 ? part.amount : [],
    )
    .at(0) ?? null;
