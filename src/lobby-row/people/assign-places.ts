import type { LobbyPerson } from '../../rules/people/lobby.ts';
import { isRobotPerson, personKey } from './person.ts';

type Seated = LobbyPerson | null;

const keyOf = (person: Seated | undefined) => (person ? personKey(person) : null);

/**
 * Whoever already stands in the part of the row that is for these members stays in place. The others fill the gaps
 * in order.
 */
const fillBand = (members: readonly LobbyPerson[], before: readonly Seated[]): LobbyPerson[] => {
  const waiting = new Map(members.map(member => [personKey(member), member]));
  const stayers = members.map((_, place) => {
    const key = keyOf(before[place]) ?? '';
    const stayer = waiting.get(key);
    waiting.delete(key);
    return stayer;
  });
  const newcomers = [...waiting.values()];
  return stayers.map(stayer => stayer ?? newcomers.shift()!);
};

/** Gives everybody a place: players nearest to the boss, and robots beyond them. Nobody moves without need. */
export const assignLobbyPlaces = (
  current: readonly Seated[],
  incoming: readonly LobbyPerson[],
  count: number,
) => {
  const placed = new Set(current.map(keyOf));
  const people = incoming.filter(
    (person, at) => incoming.findIndex(one => keyOf(one) === keyOf(person)) === at,
  );
  const humans = people.filter(person => !isRobotPerson(person));
  const players = [
    ...humans.filter(person => placed.has(personKey(person))),
    ...humans.filter(person => !placed.has(personKey(person))),
  ].slice(0, count);
  const robots = people.filter(isRobotPerson).slice(0, count - players.length);
  const lined = [...fillBand(players, current), ...fillBand(robots, current.slice(players.length))];

  const places = Array.from({ length: count }, (_, place): Seated => lined[place] ?? null);
  const swapped: number[] = [];
  const updated: number[] = [];
  for (const [place, person] of places.entries()) {
    const before = current[place] ?? null;
    if (keyOf(person) !== keyOf(before)) swapped.push(place);
    else if (JSON.stringify(person) !== JSON.stringify(before)) updated.push(place);
  }
  return { places, swapped, updated };
};
