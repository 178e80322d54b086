// What the tiles of a prize show, one for each of its parts.

import { ownEntry } from '../../base/own-entry.ts';
import type { PrizeBand } from '../../rules/competitions/leagues.ts';
import type { PrizePart, Reward } from '../../rules/money/rewards.ts';
import type { ShirtMark } from '../../rules/people/people.ts';
import { textCatalogue } from '../../text/index.ts';
import type { PictureSpec } from '../picture.ts';
import { type ItemNamer, isAmount } from '../rewards/lines.ts';
import { boxArt, currencyIcons, prizePicture, shirtArt } from '../rewards/pictures.ts';
import { rankPicture } from './pictures.ts';

export type BoardPrizeTile = {
  /** `trophy-1`, `shirt-0`, `item-2`, `box-1`, or a currency's name. */
  key: string;
  pic: PictureSpec;
  amount: number | null;
  alt: string;
  shirt?: { tier: ShirtMark['tier'] };
};

const mostTiles = 6;
const walletCurrencies = ['gold', 'cash', 'coupons', 'chips', 'keys'] as const;

export const currencyPicture = (currency: keyof typeof currencyIcons): PictureSpec => {
  if (currency === 'gold') return { mark: 'coin' };
  return currency === 'cash' ? { mark: 'cash' } : currencyIcons[currency];
};

export const prizeParts = (reward?: Reward | null): PrizePart[] => [
  ...(reward?.items ?? []).map(
    ({ item, count = 1, tier }): PrizePart =>
      tier ? { kind: 'shirt', tier } : { kind: 'item', item, count },
  ),
  ...walletCurrencies.flatMap((currency): PrizePart[] => {
    const amount = reward?.[currency];
    return isAmount(amount) ? [{ kind: 'currency', currency, amount }] : [];
  }),
];

const thingTiles = (part: PrizePart, index: number): BoardPrizeTile[] => {
  const key = `${part.kind}-${index}`;
  if (part.kind === 'shirt') {
    const { tier } = part;
    return [
      { key, pic: shirtArt(tier), amount: null, alt: textCatalogue.boards.shirtPrize[tier], shirt: { tier } },
    ];
  }
  if (part.kind !== 'item') return [];
  const { item, count = 1 } = part;
  return [{ key, pic: prizePicture(item), amount: count > 1 ? count : null, alt: item }];
};

export const boardPrizeTiles = (
  parts: readonly PrizePart[],
  trophyPlace: number | null,
): BoardPrizeTile[] => {
  const trophy = (trophyPlace === null ? [] : [trophyPlace]).map(place => ({
    key: `trophy-${place}`,
    pic: rankPicture(place),
    amount: null,
    alt: textCatalogue.boards.trophy(place),
  }));
  const boxes = parts.flatMap((part, index) =>
    part.kind === 'box'
      ? [{ key: `box-${index}`, pic: boxArt(part.colour), amount: null, alt: part.colour }]
      : [],
  );
  const money = [...walletCurrencies, 'league_tickets' as const].flatMap(key => {
    const amount = parts.reduce(
      (sum, part) => sum + (part.kind === 'currency' && part.currency === key ? part.amount : 0),
      0,
    );
    return amount > 0 ? [{ key, pic: currencyPicture(key), amount, alt: key }] : [];
  });
  return [...trophy, ...parts.flatMap(thingTiles), ...boxes, ...money].slice(0, mostTiles);
};

/** For a league's list of prizes, which names all that a place wins: the trophy takes no tile from the rest. */
export const allPrizeTiles = ({ places: [from, to], parts }: PrizeBand) => [
  ...(to <= 3 ? boardPrizeTiles([], from) : []),
  ...boardPrizeTiles(parts, null),
];

export const prizeLabel = ({ key, alt }: BoardPrizeTile, itemName?: ItemNamer) => {
  const { boards, itemFx, pass } = textCatalogue;
  if (key.startsWith('box-')) return boards.boxPrize(ownEntry(boards.boxColours, alt) ?? alt);
  if (key.startsWith('item-'))
    return ownEntry(itemFx.items, alt) ?? ownEntry(pass.names, alt) ?? itemName?.(alt) ?? alt;
  return ownEntry(boards.currencies, key) ?? alt;
};

const shirtWeights = { captain: 980, legend: 950, plain: 860 };
const boxWeights = { red: 830, yellow: 810, purple: 790 };
const moneyWeights = { cash: 600, gold: 500, keys: 450, coupons: 400, chips: 350, league_tickets: 320 };

const weightOf = ({ key, alt, pic, shirt }: BoardPrizeTile) => {
  if (shirt) return shirtWeights[shirt.tier];
  if (key.startsWith('trophy-')) return 900;
  if (key.startsWith('box-')) return ownEntry(boxWeights, alt) ?? 780;
  if (key.startsWith('item-')) return 'item' in pic ? 720 : 650;
  return ownEntry(moneyWeights, key) ?? 100;
};

/** Picks the most valuable tile, for places that have room for only one. */
export const primaryPrize = (all: readonly BoardPrizeTile[]) => ({
  primary: all.toSorted((one, other) => weightOf(other) - weightOf(one)).at(0) ?? null,
  all,
});
