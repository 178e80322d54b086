import { expect, test, vi } from 'vitest';
import { assignLobbyPlaces } from '../../../lobby-row/people/assign-places.ts';
import { ownLobbyState, personAvailability } from '../../../lobby-row/people/person.ts';
import { robotRoster } from '../../../lobby-row/people/roster.ts';
import type { LobbyPeople, LobbyPerson } from '../../../rules/people/lobby.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import { lobbyPeopleFeed } from './feed.ts';

/**
 * Makes people from a text: a capital is a player, a digit a robot, a dot nobody; `!` is player A a level further.
 */
const people = (letters: string) =>
  [...letters].map((letter): LobbyPerson | null => {
    // The level is all that tells `!` from `A`: both carry id `A`, so sending `!A` is the same
    // player twice.
    if (letter === '.') return null;
    const name = letter === '!' ? 'A' : letter;
    const who = /\d/.test(name) ? { id: null, robotId: Number(name) } : { id: name };
    return { ...who, name, nation: null, level: letter === '!' ? 2 : 1, state: 'available', outfit: [] };
  });

// The numbers are indexes of places. In the first row robot 3 keeps place 4, while 7 and 4 take
// places 2 and 3 from robots 1 and 2, hence `[2, 3]`. A new level in an unchanged place counts as
// updated, not swapped.
test.each([
  ['two robots are replaced', 'AB123', 'AB734', 'AB743', [2, 3], []],
  ['the server sends them in another order', 'ABC12', '21CAB', 'ABC12', [], []],
  ['a player comes, and the robot in that place moves out', 'A1234', 'AB123', 'AB231', [1, 4], []],
  ['a player goes, and the last one closes the gap', 'ABC1.', 'BC1', 'CB1..', [0, 2, 3], []],
  ['those who stand there go before newcomers', 'AB', 'CDAB', 'AB', [], []],
  ['somebody is sent twice, and has a new level', 'A.', '!A', 'A.', [], [0]],
])('places when %s', (_, before, sent, after, swapped, updated) => {
  // The sent list has no gaps; the number of places comes from `before`, whose dots count.
  const incoming = people(sent).filter(person => person !== null);
  const result = assignLobbyPlaces(people(before), incoming, before.length);
  expect({ ...result, places: result.places.map(one => one?.name ?? '.').join('') }).toEqual({
    places: after,
    swapped,
    updated,
  });
});

test('the robots of a lobby are always the same, a little below the player', () => {
  expect(robotRoster('park', 1).map(({ level }) => level)).toEqual([1, 1, 1, 2, 3, 1, 1, 1]);
  expect(robotRoster('park', 40, 5).map(({ level }) => level)).toEqual([32, 33, 34, 35, 36]);
  expect(robotRoster('pro', 12)).toEqual(robotRoster('pro', 12));
});

// With 100 gold the fee of 120 is out of reach, so the player is busy even when the server says
// `match`. A lost connection also outweighs the server's word.
test.each([
  [true, 100, 'match', 'busy'],
  [true, 200, 'offline', 'busy'],
  [true, 200, 'match', 'match'],
  [true, 200, null, 'available'],
  [false, 200, 'match', 'offline'],
] as const)(
  'online %s with %i gold for a fee of 120, %s to the server: %s',
  (online, gold, server, state) => {
    expect(ownLobbyState(personAvailability({ online, gold, fee: 120 }), server)).toBe(state);
  },
);

test('the feed shows the newest word on the stadium that is shown, and robots when there is none', async () => {
  // Each call to the api adds one open promise here, which the test settles by hand.
  const calls: PromiseWithResolvers<LobbyPeople>[] = [];
  const heard = new Map<string, (lobby: LobbyPeople) => void>();
  // It is being started anew all the while, as after a short loss of the connection.
  const session = { state: 'connecting', me: null as MeRecord | null };
  const send = vi.fn();
  const shown: string[] = [];
  const feed = lobbyPeopleFeed({
    api: { call: () => calls[calls.push(Promise.withResolvers()) - 1].promise } as never,
    hub: { send, on: (kind: string, listener: never) => heard.set(kind, listener), onState() {} } as never,
    session,
    top: () => true,
    onPeople: lobby => shown.push(`${lobby.stadium} ${lobby.people.length}`),
  });

  // Without a player record the eight robots are shown at once, with no call and nothing sent.
  await feed.show('park', 1);
  expect([shown.splice(0), calls, send.mock.calls]).toEqual([['park 8'], [], []]);

  session.me = { id: 'anna' } as MeRecord;
  // Three shows make two calls. The answer and the message for `park` come after `pro` was chosen,
  // so neither is shown; the failed second call leaves robots for `pro`.
  const asked = [feed.show('park', 1), feed.show('park', 1), feed.show('pro', 1)];
  calls[0].resolve({ stadium: 'park', people: [] });
  heard.get('lobby')!({ stadium: 'park', people: [] });
  calls[1].reject(new Error('no answer'));
  await Promise.all(asked);
  expect([shown.splice(0), calls.length]).toEqual([['pro 8'], 2]);

  // The pushed list of three arrives while the call is still open, so the empty answer that
  // follows must not replace it.
  const overtaken = feed.show('pro', 2);
  heard.get('lobby')!({ stadium: 'pro', people: robotRoster('pro', 2, 3) });
  calls[2].resolve({ stadium: 'pro', people: [] });
  await overtaken;
  expect(shown).toEqual(['pro 3']);
});
