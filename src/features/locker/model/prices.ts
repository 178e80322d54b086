import type { LockerCopy } from '../../../rules/locker.ts';
import { moneyOf, type Price } from '../../../rules/money.ts';
import type { ShopItem } from '../../../rules/shop.ts';

/** As buttons and tiles take it. */
export const priceToWallet = (price?: Price | null) => (price ? moneyOf(price) : undefined);

/** What the item's button asks of somebody who has this copy of it, or none. */
export const priceFor = ({ price, renewPrice }: ShopItem, copy?: LockerCopy) => (copy && renewPrice) || price;
