/** The currencies that the bar at the top shows. */
export const currencies = ['gold', 'cash', 'chips', 'coupons'] as const;
export type Currency = (typeof currencies)[number];

/** The full amount of every currency, never a difference. */
export type Wallet = Record<Currency, number>;

export type Price = { currency: Currency; amount: number };

/** Everything that a player has an amount of. */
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

/** Whole numbers that are never negative. */
export type Money = Partial<Record<MoneyKind, number>>;

export const moneyOf = ({ currency, amount }: Price): Money => ({ [currency]: amount });
