// What a player may not do to others, a line each.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { teamChannel } from '../src/rules/people/chat.ts';
import { startGame, type TestGame } from './testing/game.ts';
import { search } from './testing/matches.ts';
import type { TestPlayer } from './testing/player.ts';

let game: TestGame;
/** The captains of two teams, and somebody who has asked the second one. */
let anna: TestPlayer;
let ben: TestPlayer;
let cleo: TestPlayer;
let teamOfBen: string;
let deviceOfBen: string;
let lineToCleo: string;

const found = async (name: string) => {
  const captain = await game.player({ level: 7, gold: 900 });
  const terms = { door: 'ask', club: 'fox', minLevel: 1, minLeague: 1 } as const;
  const crest = { shape: 'hex' as const, colours: [0, 1] };
  const { team } = await captain.call('POST /team/create', { body: { name, crest, ...terms } });
  return { captain, team: team.id };
};

beforeAll(async () => {
  game = await startGame();
  anna = (await found('Annas')).captain;
  ({ captain: ben, team: teamOfBen } = await found('Bens'));
  cleo = await game.player();
  await cleo.call('POST /team/join', { body: { team: teamOfBen } });
  deviceOfBen = (await ben.call('GET /account/devices')).items[0].id;
  ben.send('chatSend', { channel: `private:${cleo.id}`, phrase: 'gg' });
  lineToCleo = (await cleo.heard('chat')).message.id;
});
afterAll(() => game.close());

test.each([
  [
    'read the chat of another team',
    'noTeam',
    () => anna.refused('GET /chat/history', { query: { channel: teamChannel(teamOfBen) } }),
  ],
  [
    'sign out somebody else’s phone',
    'notFound',
    () => anna.refused('POST /account/devices/drop', { body: { device: deviceOfBen } }),
  ],
  [
    'take in somebody who has asked another team',
    'notFound',
    () => anna.refused('POST /team/requests/answer', { body: { player: cleo.id, accept: true } }),
  ],
  [
    'report a line of a talk between two others',
    'notFound',
    () => anna.refused('POST /chat/report', { body: { message: lineToCleo, reason: 'abuse' } }),
  ],
])('nobody may %s', async (_, error, ask) => expect(await ask()).toMatchObject({ error }));

test('the queue keeps apart those who blocked each other', async () => {
  await anna.call('POST /friends/block', { body: { player: ben.id } });
  const queues = [await search(anna), await search(ben), await search(cleo)];
  expect((await queues[0].heard('matched')).opponent.id).toBe(cleo.id);
  expect(queues[1].unheard.map(([kind]) => kind)).toEqual(['queued']);
});
