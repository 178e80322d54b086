/*
 * Builds the person that others see, with outfit, look and stats, from an id. The form of the id
 * decides the way: a resident is dressed once and then copied, while a player is put together anew
 * at each call from what is worn at that moment. A `ground` matters only to players, whose stats
 * can gain the bonus of a set worn at home. `findPerson` answers null for an unknown id, and
 * `personOf` throws.
 */
import { composeOutfitArt, type WornLocker } from '../../src/rules/items/outfit-art.ts';
import { type Look, type Person, residentNumber } from '../../src/rules/people/people.ts';
import { findPlayer, type Player } from '../players/players.ts';
import { nameOfResident, type Resident, resident } from '../players/residents.ts';
import { wornBy } from './copies.ts';
import { wornLockerOf } from './locker-record.ts';
import { dressResident } from './resident-looks.ts';
import { type Ground, homeBonus, isAtHome } from './sets.ts';
import { countedStats, leagueStepOf, statsOfPlayer } from './stats.ts';

/**
 * Keyed by the resident object itself, not its number, so an entry lasts no longer than that
 * object.
 */
const dressed = new WeakMap<Resident, Person>();

/**
 * The name is added outside the kept person, so it is asked for at each call.
 */
const ofResident = (one: Resident) => {
  if (!dressed.has(one)) dressed.set(one, dressResident(one));
  // A copy: a robot is handed the stats of the player it meets.
  return { ...structuredClone(dressed.get(one)!), name: nameOfResident(one) };
};

/**
 * A skin hides mark and text, and a full skin goes before one for the shirt alone. Without a skin,
 * a number style by itself is not enough: with neither mark nor text the result is undefined.
 */
const shirtOf = ({ copies, skins }: WornLocker): Look['shirt'] => {
  const { mark, numberStyle, shirtText, activeTier } = copies.find(({ slot }) => slot === 'shirt') ?? {};
  const skin = skins.fullskin ?? skins.shirt;
  if (skin) return { skin: skin.art, underlyingTier: activeTier };
  if (!mark && !shirtText?.text) return undefined;
  return {
    ...(mark && { mark }),
    ...(numberStyle === 'holo' && { numberStyle }),
    ...(shirtText?.text && { text: shirtText.text, colour: shirtText.colour }),
  };
};

const ofPlayer = (player: Player, ground?: Ground): Person => {
  const { id, name, nation, level, body } = player;
  const worn = wornBy(id);
  const locker = wornLockerOf(player, worn);
  const { skin, skins } = locker;
  const shirt = shirtOf(locker);
  const atHome =
    ground &&
    isAtHome(
      body,
      worn.map(({ item }) => item),
      ground,
    );
  // Without a ground `atHome` is undefined, so the bonus is 0.
  const stats = statsOfPlayer(player, atHome ? homeBonus : 0);
  return {
    id,
    name,
    nation,
    level,
    outfit: composeOutfitArt({ locker }).artIds,
    look: {
      body,
      ...(skin ? { skin } : {}),
      ...(shirt && { shirt }),
      ...(skins.bighand && { bighandSkin: skins.bighand.art }),
    },
    stats: countedStats(level, stats, leagueStepOf(player)),
    totalStats: stats.total,
  };
};

/** For an id that a client has named. */
export const findPerson = (id: string, ground?: Ground): Person | null => {
  // null means that the id does not have the form of a resident's, so it is looked up among the
  // players.
  const number = residentNumber(id);
  const found = number === null ? findPlayer(id) : resident(number);
  if (!found) return null;
  // Only a resident has the field `number`, which tells the two types apart.
  return 'number' in found ? ofResident(found) : ofPlayer(found, ground);
};

/** A player (`K7M2QX9A`) or a resident (`r17`), the same for whoever looks. On its `ground` a set's bonus counts. */
export const personOf = (id: string, ground?: Ground): Person => {
  const person = findPerson(id, ground);
  if (!person) throw new Error(`There is nobody with the id ${id}.`);
  return person;
};
