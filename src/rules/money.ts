/** What the bar at the top shows. */
export const currencies = ['gold', 'cash', 'chips', 'coupons'] as const;
export type Currency = (typeof currencies)[number];

/** Always the whole wallet, never a difference. */
export type Wallet = Record<Currency, number>;

export type Price = { currency: Currency; amount: number };

/** Everything that a player has a number of and can run short of. */
export const moneyKinds = [
  ...currencies,
  'xp',
  'trophies',
  'keys',
  'key_pieces',
  'league_tickets',
  'cup_tickets',
  'legend_badges',
] as const;
export type MoneyKind = (typeof moneyKinds)[number];

/** Whole amounts from 0. */
export type Money = Partial<Record<MoneyKind, number>>;

export const moneyOf = ({ currency, amount }: Price): Money => ({ [currency]: amount });
