import type { ShopKit } from '../../../rules/money/shop.ts';

type Parts = Pick<ShopKit, 'parts'>;

/** Every item that is sold with a set. */
export const piecesOf = ({ parts }: Parts) => parts.flatMap(({ items }) => items);

/** The items of a set that are worn at the same time: one of each part, so of a club's three shirts the first. */
export const wornTogether = ({ parts }: Parts) => parts.flatMap(({ items }) => items.slice(0, 1));
