// A player's locker as the page gets it.
import { itemForBody } from '../../src/rules/items/ids.ts';
import { isUpgradable } from '../../src/rules/items/item-info.ts';
import { gearSlots, type LockerCopy, type LockerRecord } from '../../src/rules/items/locker.ts';
import { isMatchItem } from '../../src/rules/items/match-items.ts';
import type { WornLocker } from '../../src/rules/items/outfit-art.ts';
import { redeemCount } from '../../src/rules/items/shirts.ts';
import { directPickNumberPrice } from '../../src/rules/items/upgrades.ts';
import type { Player } from '../players/players.ts';
import { skinsOf } from './collection/finds.ts';
import { type Copy, copiesOf, isExpired, markOf, statsOfCopy } from './copies.ts';
import { masteriesOf, masteryRecord, numberStyleOf } from './shirts/mastery.ts';
import { skinToneOf } from './skin-tones.ts';
import { statsOfPlayer } from './stats.ts';
import { stockOf } from './stock.ts';
import { nameOf, slotOf } from './things.ts';

/**
 * Callers with a whole list pass the masteries in, so that they aren't read again for each copy.
 */
export const shownCopy = (copy: Copy, { id, body }: Player, masteries = masteriesOf(id)): LockerCopy => {
  const item = itemForBody(copy.item, body);
  // Things outside the gear slots get null here and carry their place in wear instead.
  const slot = gearSlots.find(gear => gear === slotOf(item)) ?? null;
  const mastery = isUpgradable(item) && masteries.of(item);
  // Spreading false or null adds nothing, so the conditional fields are absent rather than empty
  // when they don't apply.
  return {
    id: String(copy.id),
    item,
    name: nameOf(item),
    slot,
    ...(slot === null && { wear: slotOf(item) }),
    worn: copy.wornAs !== null,
    expired: isExpired(copy),
    expiresAt: copy.expiresAt,
    permanent: copy.expiresAt === null,
    stats: statsOfCopy(copy),
    ...(slot === 'shirt' && { mark: markOf(copy), activeTier: copy.tier }),
    ...(mastery && { numbers: mastery.numbers, numberStyle: numberStyleOf(mastery) }),
    ...(copy.textFreeUntil > 0 && {
      shirtText: { text: copy.text, colour: copy.textColour, freeUntil: copy.textFreeUntil },
    }),
  };
};

/** As much of it as dresses a figure, with these of the player's copies. */
export const wornLockerOf = (player: Player, owned: Copy[]): WornLocker => {
  const masteries = masteriesOf(player.id);
  const copies = owned.map(copy => shownCopy(copy, player, masteries));
  // A worn shirt with id 12 gives { shirt: '12' } for 'slot'. Copies that have run out keep their
  // place here, marked as expired in the list.
  const placesOf = (field: 'slot' | 'wear') =>
    Object.fromEntries(copies.flatMap(copy => (copy.worn && copy[field] ? [[copy[field], copy.id]] : [])));
  // Those that have run out go last; the stable sort otherwise keeps the order in which they were
  // passed.
  return {
    body: player.body,
    skin: skinToneOf(player.id),
    worn: placesOf('slot'),
    looks: placesOf('wear'),
    copies: copies.toSorted((a, b) => Number(a.expired) - Number(b.expired)),
    skins: skinsOf(player.id),
  };
};

export const lockerOf = (player: Player): LockerRecord => {
  // These items already fit the player's body, so the mastery below is keyed by the same ids as
  // the copies.
  const worn = wornLockerOf(player, copiesOf(player.id));
  // Read once and split by one test, so each entry lands in either items or bags, never both.
  const stock = stockOf(player.id);
  const masteries = masteriesOf(player.id);
  // The same jersey can appear several times, for instance as numbered shirts. Building the object
  // by item folds them into one mastery entry.
  const jerseys = worn.copies.map(({ item }) => item).filter(isUpgradable);
  return {
    ...worn,
    items: stock.filter(({ item }) => isMatchItem(item)),
    bags: stock.filter(({ item }) => !isMatchItem(item)),
    mastery: Object.fromEntries(jerseys.map(item => [item, masteryRecord(masteries.of(item))])),
    stats: statsOfPlayer(player),
    redeemCount,
    directNumberPrice: directPickNumberPrice(),
  };
};
