// What a place in a competition is paid with. Each competition has its own list of prizes.
import type { PrizeBand } from '../../src/rules/competitions/leagues.ts';
import { itemCatalogue } from '../../src/rules/items/catalogue.ts';
import { boyVariantOf } from '../../src/rules/items/ids.ts';
import { itemInfo } from '../../src/rules/items/item-info.ts';
import { type BoxColour, mergeRewards, type PrizePart, type Reward } from '../../src/rules/money/rewards.ts';
import type { ShirtMark } from '../../src/rules/people/people.ts';
import { draw } from '../frame/chance.ts';
import { fitsBody } from '../locker/things.ts';

type Amounts = { [_ in Extract<PrizePart, { kind: 'currency' }>['currency']]?: number };

/**
 * Parts come out as shirt, box, then the currencies in the order they were written. A missing
 * shirt or box gives no part, but a currency written with 0 still gives one.
 */
export const partsOf = ({
  shirt,
  box,
  ...money
}: Amounts & { shirt?: ShirtMark['tier']; box?: BoxColour }): PrizePart[] => [
  ...(shirt ? [{ kind: 'shirt', tier: shirt } as const] : []),
  ...(box ? [{ kind: 'box', colour: box } as const] : []),
  ...Object.entries(money).map(([currency, amount]) => ({ kind: 'currency', currency, amount }) as PrizePart),
];

/**
 * Both ends of a band belong to it, and the first match wins. With bands 1 to 1 and 2 to 3, place
 * 3 gets the second and place 4 gets no parts.
 */
export const prizeAt = (bands: readonly PrizeBand[], place: number) =>
  bands.find(({ places: [from, to] }) => place >= from && place <= to)?.parts ?? [];

/**
 * Worked out once, when the module loads. Keeping only ids that are their own boy variant lists a
 * jersey once, and the last filter leaves those that fit either body.
 */
const prizeJerseys = itemCatalogue
  .map(({ id }) => itemInfo(id)!)
  .filter(
    ({ id, upgradable, unlockChannel }) => upgradable && unlockChannel === 'shop' && boyVariantOf(id) === id,
  )
  .map(({ id }) => id)
  .filter(id => fitsBody(id, 'boy') && fitsBody(id, 'girl'));

const rewardOfPart = (part: PrizePart): Reward => {
  // Each shirt part draws for itself, so working out the same prize twice can give different
  // jerseys.
  if (part.kind === 'shirt') return { items: [{ item: draw(prizeJerseys), tier: part.tier }] };
  if (part.kind === 'item') return { items: [{ item: part.item, count: part.count }] };
  return part.kind === 'box' ? { boxes: [{ colour: part.colour }] } : { [part.currency]: part.amount };
};

/** Which jersey a prize shirt is, is drawn here. */
export const rewardOf = (parts: PrizePart[]) => mergeRewards(parts.map(rewardOfPart));

/**
 * Residents' trophies are cut to this many places too, on the boards and in the cup.
 */
export const trophyPlaces = 3;

/** What the leagues' trophies are called, by stadium from the Park up. */
export const leagueCups = ['second', 'first', 'prime', 'master'];
