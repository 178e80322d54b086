// What stands on each wheel. Gear and shirts change with the period; the rest stays.
import { type Calendar, day, type Period, threeDays, week } from '../../../src/rules/calendar.ts';
import { itemCatalogue } from '../../../src/rules/items/catalogue.ts';
import { boyVariantOf, itemForBody } from '../../../src/rules/items/ids.ts';
import { type ItemInfo, itemInfo } from '../../../src/rules/items/item-info.ts';
import type { Money } from '../../../src/rules/money/money.ts';
import type { ChancePlace, Wheel } from '../../../src/rules/money/wheels.ts';
import { shuffled } from '../../frame/chance.ts';
import { ownsForGood } from '../../locker/copies.ts';
import { daysOf, fitsBody } from '../../locker/things.ts';
import type { Player } from '../../players/players.ts';
import { fixedChance } from '../../players/residents.ts';
import { rewardFor } from '../../rewards/instead.ts';

/**
 * The key of the period seeds the picks in `placesOf`, so a wheel's calendar sets how often its
 * gear and shirts change.
 */
export const wheelCalendars: Record<Wheel, Calendar> = {
  coupon: threeDays,
  chip: day,
  golden: day,
  lucky: week,
};

/** A girl's cut of a kit is the same prize as the boy's. */
const wearables = itemCatalogue.flatMap(({ id }) => (boyVariantOf(id) === id && itemInfo(id)) || []);

const poolOf = (isIn: (info: ItemInfo) => boolean) => wearables.filter(isIn).map(({ id }) => id);

const found = (channel: 'wheel' | 'luckyBox', ...categories: string[]) =>
  poolOf(({ unlockChannel, category }) => unlockChannel === channel && categories.includes(category));

const looks = ['hair', 'beard', 'face', 'accessory', 'glasses'];
/**
 * Level 1 and a fit for both bodies keep these shirts open to beginners, whichever body they have.
 */
const numberedKits = poolOf(
  ({ id, group, unlockChannel, numberable, minLevel }) =>
    group === 'national' &&
    unlockChannel === 'shop' &&
    numberable &&
    minLevel === 1 &&
    fitsBody(id, 'girl') &&
    fitsBody(id, 'boy'),
);

/** Takes one from a pool that this wheel doesn't show yet. */
type Pick = (pool: string[]) => string;
/**
 * A prize is a function because what it holds may depend on the period's picks. `placesOf` calls
 * it once for each place and adds the id and the chance.
 */
type Prize = (pick: Pick) => Omit<ChancePlace, 'id' | 'myChance'>;

const goods =
  (kind: ChancePlace['kind'], item: string, count = 1): Prize =>
  () => ({ kind, reward: { items: [{ item, count }] } });

/**
 * One key gives the kind `key`; gold or cash gives `currency`.
 */
const money =
  (reward: Money): Prize =>
  () => ({ kind: reward.keys ? 'key' : 'currency', reward });

/** `terms` is how many times its usual days it is lent. */
const worn =
  (kind: 'gear' | 'look' | 'shirt', pool: string[], terms = 1): Prize =>
  pick => {
    // Picked when the places are made, not when the rings are set up, since the pick differs by
    // period and body.
    const item = pick(pool);
    // An item without usual days gets no `days` in its reward. With them, `terms` multiplies: 7
    // usual days and 3 terms make 21.
    const days = daysOf(item);
    return { kind, reward: { items: [{ item, ...(days && { days: days * terms }) }] } };
  };

/**
 * `mystery` also tells `lockOf` to skip the check for shirts that the player owns.
 */
const numbered =
  (tier: 'plain' | 'legend'): Prize =>
  pick => ({ kind: 'shirt', mystery: tier, reward: { items: [{ item: pick(numberedKits), tier }] } });

const wheelGear = found('wheel', 'ball', 'glove', 'boot');

/** Clockwise from the top, each with its chance in percent while none is locked. */
const rings: Record<Wheel, [percent: number, Prize][]> = {
  chip: [
    [12, goods('items', 'fakeball', 10)],
    [14, worn('gear', wheelGear)],
    [14, goods('items', 'dope', 5)],
    [12, money({ gold: 100 })],
    [12, goods('items', 'tomato', 20)],
    [14, goods('items', 'bighand', 5)],
    [14, goods('items', 'fireball', 5)],
    [8, goods('items', 'shard_silver')],
  ],
  coupon: [
    [20, goods('items', 'bighand', 6)],
    [10, worn('gear', wheelGear)],
    [22, goods('items', 'dope', 8)],
    [10, worn('look', found('wheel', ...looks))],
    [20, goods('items', 'fireball', 6)],
    [8, goods('items', 'number_ticket')],
    [6, goods('pack', 'luckybag')],
    [4, numbered('plain')],
  ],
  golden: [
    [10, numbered('legend')],
    [18, worn('shirt', found('wheel', 'kit'), 3)],
    [16, goods('items', 'token_silver', 3)],
    [5, goods('armband', 'armband')],
    [20, numbered('plain')],
    [14, goods('items', 'shard_legend', 3)],
    [9, money({ cash: 800 })],
    [8, goods('items', 'token_legend', 2)],
  ],
  lucky: [
    [1, numbered('legend')],
    [4, numbered('plain')],
    [6, worn('gear', found('luckyBox', 'kit'))],
    [6, worn('gear', found('luckyBox', 'kit'))],
    [12, worn('gear', found('luckyBox', 'glove'))],
    [12, worn('gear', found('luckyBox', 'boot'))],
    [10, worn('gear', found('luckyBox', 'ball'))],
    [12, worn('look', found('luckyBox', ...looks))],
    [11, goods('items', 'fireball', 10)],
    [11, goods('items', 'bighand', 10)],
    [11, money({ gold: 300 })],
    [4, money({ keys: 1 })],
  ],
};

/** Nobody wins what they couldn't wear, nor what they have for good. */
const lockOf = (
  { reward, mystery }: ReturnType<Prize>,
  { id, level, body }: Player,
): ChancePlace['locked'] => {
  // Each prize holds one item at most, so the first is enough. Money has none, and a place without
  // item info is never locked.
  const info = itemInfo(reward.items?.[0].item ?? '');
  if (!info) return undefined;
  // The level is checked first, so an item that is both too high and a wrong fit is shown with the
  // level it needs.
  if (info.minLevel > level) return { level: info.minLevel };
  // An empty object still counts as locked, only without a reason to show. Returning undefined
  // here would open the place.
  if (!fitsBody(info.id, body)) return {};
  return !mystery && ownsForGood(id, info.id) ? { reason: 'owned' } : undefined;
};

/** The chances of locked places are shared out among the others. */
export const placesOf = (wheel: Wheel, period: Period, player: Player): ChancePlace[] => {
  // Seeded by wheel and period but not by player, so everybody sees the same picks, each in the
  // cut for their body.
  const luck = fixedChance('wheel', wheel, period.key);
  const picked = new Set<string>();
  const pick: Pick = pool => {
    // Each pick draws on the same luck, so the order of the places in a ring decides what they
    // hold. A pool needs at least as many items as the ring has places that pick from it: the
    // lucky wheel takes two kits from one pool.
    const item = shuffled(pool, luck).find(id => !picked.has(id))!;
    // Noted before the cut for the body is chosen, because the pools hold the ids from before that
    // step.
    picked.add(item);
    return itemForBody(item, player.body);
  };
  const places = rings[wheel].map(([percent, prizeOf]) => {
    const prize = prizeOf(pick);
    const locked = lockOf(prize, player);
    // A box holds something else in its place.
    if (wheel === 'lucky' && locked?.reason === 'owned')
      return { kind: 'pack' as const, reward: rewardFor(player.id, prize.reward), weight: percent };
    // A locked place stays visible with its prize, but its weight of 0 means that it can't be won.
    return { ...prize, ...(locked && { locked }), weight: locked ? 0 : percent };
  });
  // Each ring adds up to 100 while nothing is locked. If the chip wheel's gear with its 14 is
  // locked, the total is 86, and a place of 12 rises from 0.12 to 12 / 86, about 0.14.
  const total = places.reduce((sum, { weight }) => sum + weight, 0);
  // The id follows from the position alone, so a place keeps it whatever it holds. `weight` is
  // taken out here and goes no further than the chance.
  return places.map(({ weight, ...place }, index) => ({
    id: `p${index + 1}`,
    ...place,
    myChance: weight / total,
  }));
};
