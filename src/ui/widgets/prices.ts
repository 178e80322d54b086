import './prices.css';
import { textCatalogue } from '../../text/index.ts';
import { h, raw } from '../element.ts';
import { CASH, COIN, chipsIconSvg, couponIconSvg } from '../values/money-marks.ts';
import { groups } from '../values/numbers.ts';

/** The order in which money is looked for and shown. */
const moneyKinds = ['gold', 'cash', 'chips', 'coupons'] as const;

export type Money = (typeof moneyKinds)[number];
export type Price = { [Kind in Money]?: number | null } | null | undefined;

export const MONEY_SIGN: Readonly<Record<Money, string>> = {
  gold: COIN,
  cash: CASH,
  chips: chipsIconSvg,
  coupons: couponIconSvg,
};

/** The one money that a price asks for; null when the thing is free. */
export const priceOf = (price: Price): { money: Money; amount: number } | null => {
  for (const money of moneyKinds) {
    const amount = price?.[money];
    if (typeof amount === 'number' && amount > 0) return { money, amount };
  }
  return null;
};

export const priceWords = (price: Price): string => {
  const asked = priceOf(price);
  return asked ? textCatalogue.kit.amount[asked.money](asked.amount) : textCatalogue.kit.tile.free;
};

export const priceTag = (price: Price, { box = false }: { box?: boolean } = {}): HTMLElement => {
  const asked = priceOf(price);
  return h(
    'span',
    { class: box ? 'kit-price box' : 'kit-price', 'data-money': asked?.money },
    asked ? [raw(MONEY_SIGN[asked.money]), h('b', null, groups(asked.amount))] : textCatalogue.kit.tile.free,
  );
};
