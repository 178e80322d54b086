/*
 * Turns the state of a chance wheel into words that say why it is closed. chanceLockReason covers
 * the moment of spinning, from a running spin to a price the wallet can't pay, while lockText
 * covers a place that is locked as a whole. Both take their texts from the catalogue and give null
 * when nothing is in the way.
 */
import { ownEntry } from '../base/own-entry.ts';
import type { Currency, Wallet } from '../rules/money/money.ts';
import type { ChancePlace, ChanceView } from '../rules/money/wheels.ts';
import { formatWait } from '../text/durations.ts';
import { textCatalogue } from '../text/index.ts';

export type ChanceLockState = {
  spinning?: boolean;
  /** The wheel is locked only when this is false, not when it is missing. */
  on?: boolean;
  view?: Pick<ChanceView, 'periodEndsAt' | 'daily' | 'price'>;
  wallet?: Wallet;
  now: number;
};

export type ChanceLock =
  | { why: 'spinning' | 'off' | 'loading' | 'newWheel' | 'used'; text: string }
  | { why: 'short'; text: string; money: Currency; need: number; have: number };

/** Why the wheel can't be spun now; null when it can. */
export const chanceLockReason = ({ spinning, on, view, wallet, now }: ChanceLockState): ChanceLock | null => {
  // The first reason that applies is used, so the order matters: the checks after the one for
  // loading need the view.
  const { lock } = textCatalogue.chance101;
  if (spinning) return { why: 'spinning', text: lock.spinning };
  if (on === false) return { why: 'off', text: lock.off };
  if (!view) return { why: 'loading', text: lock.loading };
  const { periodEndsAt, daily, price } = view;
  // A period that ends exactly now is already over, and its daily count and price no longer
  // matter.
  if (periodEndsAt <= now) return { why: 'newWheel', text: lock.newWheel };
  if (daily && daily.used >= daily.limit)
    return { why: 'used', text: lock.goldenUsed(formatWait(daily.nextAt - now)) };
  const { currency: money, amount: need } = price;
  // Until the wallet is known, the price counts as covered, so no shortage is claimed. A known
  // wallet without this currency counts as 0.
  const have = wallet ? (wallet[money] ?? 0) : need;
  if (have >= need) return null;
  // The words get the missing part: with a price of 50 and 30 in the wallet, that is 20.
  const text =
    money === 'chips' ? lock.noChips : (money === 'coupons' ? lock.noCoupons : lock.noCash)(need - have);
  return { why: 'short', text, money, need, have };
};

export const lockText = ({ locked }: Pick<ChancePlace, 'locked'>) => {
  const words = textCatalogue.chance101;
  if (!locked) return null;
  const { reason, level } = locked;
  // A reason without words of its own is shown as it came. It also wins over a level.
  if (reason) return ownEntry(words.lockedAs, reason) ?? reason;
  return level ? words.lockedLevel(level) : words.locked;
};
