import { itemForBody } from '../../src/rules/items/ids.ts';
import { type Person, residentNumber } from '../../src/rules/people.ts';
import { findPlayer, type Player } from '../players/players.ts';
import { type Resident, resident } from '../players/residents.ts';
import { markOf, wornBy } from './copies.ts';
import { dressResident } from './resident-looks.ts';
import { countedStats, statsOf } from './stats.ts';

const dressed = new WeakMap<Resident, Person>();

const ofResident = (one: Resident) => {
  if (!dressed.has(one)) dressed.set(one, dressResident(one));
  // A copy: a robot is handed the stats of whoever he plays.
  return structuredClone(dressed.get(one)!);
};

const ofPlayer = ({ id, name, nation, level, body }: Player): Person => {
  const worn = wornBy(id);
  const mark = worn.map(markOf).find(Boolean);
  const stats = statsOf(level, worn);
  return {
    id,
    name,
    nation,
    level,
    outfit: worn.map(({ item }) => itemForBody(item, body)),
    look: { body, ...(mark && { shirt: { mark } }) },
    stats: countedStats(level, stats),
    totalStats: stats.total,
  };
};

/** For an id that a client has named. */
export const findPerson = (id: string): Person | null => {
  const number = residentNumber(id);
  const found = number === null ? findPlayer(id) : resident(number);
  if (!found) return null;
  return 'number' in found ? ofResident(found) : ofPlayer(found);
};

/** A player (`K7M2QX9A`) or a resident (`r17`), the same for whoever looks. */
export const personOf = (id: string): Person => {
  const person = findPerson(id);
  if (!person) throw new Error(`There is nobody with the id ${id}.`);
  return person;
};
