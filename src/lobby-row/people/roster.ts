import type { LobbyPerson } from '../../rules/people/lobby.ts';
import { randomBelow, seededRandom } from '../../sim/random.ts';

const roster = [
  ['Arman Daneshvar', 'ir', false, 1],
  ['Shirin Golzari', 'ir', true, 1],
  ['Jonas Feldhaus', 'de', false, 0],
  ['Lena Brückner', 'de', true, 0],
  ['Caio Brandão', 'br', false, 1],
  ['Luana Peixoto', 'br', true, 1],
  ['Haruto Mizuno', 'jp', false, 0],
  ['Aoi Kurihara', 'jp', true, 0],
  ['Mateo Olmedo', 'es', false, 1],
  ['Nuria Belmonte', 'es', true, 1],
  ['Luca Ferrante', 'it', false, 0],
  ['Giulia Santoro', 'it', true, 0],
  ['Tunde Okoro', 'ng', false, 2],
  ['Abena Darko', 'gh', true, 2],
  ['Elif Karaca', 'tr', true, 1],
  ['Kerem Soylu', 'tr', false, 1],
] as const;

/**
 * How many levels below a player of level 40 a stadium's robots are. At lower levels the difference shrinks in
 * proportion.
 */
const levelShares = new Map([
  ['park', 6],
  ['pro', 4],
  ['champion', 2],
]);

const hashOf = (text: string) =>
  [...text].reduce((hash, letter) => Math.imul(hash ^ letter.codePointAt(0)!, 16777619), 2166136261);

/**
 * The robots that stand in a lobby when the server can't say who is there. They are always the same for a stadium
 * and a level.
 */
export const robotRoster = (stadium: string, level: number, count = 8): LobbyPerson[] => {
  const random = seededRandom(hashOf(`${stadium}:${level}`));
  const start = randomBelow(random, roster.length);
  const base = level - Math.round(((levelShares.get(stadium) ?? 4) * level) / 40);
  return Array.from({ length: count }, (_, place) => {
    const [name, nation, girl, skin] = roster[(start + place) % roster.length];
    return {
      id: null,
      robotSeed: randomBelow(random, 1e9),
      name,
      nation,
      level: Math.max(1, base + (place % 5) - 2),
      state: 'available',
      outfit: [],
      look: { body: girl ? 'girl' : 'boy', skin },
    };
  });
};
