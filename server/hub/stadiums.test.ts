import { afterEach, expect, test } from 'vitest';
import { dayMs, minuteMs, weekMs } from '../../src/rules/calendar.ts';
import { lookOfRoom, roomsWithWeeklyLooks } from '../../src/rules/match/stadium-looks.ts';
import { hiddenPage } from '../../src/rules/people/hub.ts';
import { lobbyPlaces } from '../../src/rules/people/lobby.ts';
import { residentId } from '../../src/rules/people/people.ts';
import { count } from '../players/counts.ts';
import { online } from '../players/online.ts';
import { medalsOf } from '../teams/roster.ts';
import { startGame, type TestGame } from '../testing/game.ts';

const saturdayNoon = Date.UTC(2026, 11, 26, 12);

let game: TestGame | undefined;
afterEach(async () => {
  await game?.close();
  game = undefined;
});

test('each room with a weekly look shows every theme in turn, as announced, and never that of another', () => {
  const weeks = Array.from({ length: 24 }, (_, index) =>
    roomsWithWeeklyLooks.map(room => lookOfRoom(room, saturdayNoon + (index - 12) * weekMs)),
  );
  expect(new Set(weeks.map(([pro]) => pro.model)).size).toBe(24);
  for (const [before, looks] of weeks.slice(1).entries()) {
    const models = looks.map(({ model }) => model);
    expect(weeks[before].map(({ next }) => next?.model)).toEqual(models);
    expect(new Set(models).size).toBe(3);
  }
});

test('on Monday whoever is online is told the new looks, and the list agrees', async () => {
  game = await startGame({ at: Date.UTC(2026, 11, 27, 23, 59, 55) });
  const anna = await game.player();
  const pro = async () => (await anna.call('GET /stadiums')).stadiums[1];
  const { next } = await pro();
  await game.skip(10_000);
  const { stadiums } = await anna.heard('stadiumLooks');
  expect(stadiums[1]).toMatchObject({
    id: 'pro',
    model: next!.model,
    weekly: { until: next!.from + weekMs },
  });
  expect(await pro()).toMatchObject(stadiums[1]);
});

test('the people of a lobby and the player have a league and medals for their plates', async () => {
  game = await startGame({ at: saturdayNoon });
  const [anna, bo] = [await game.player(), await game.player()];
  count(bo.id, 'medals', 7);
  bo.send('watch', { topic: 'lobby', stadium: 'park' });
  await bo.heard('lobby');
  const [player, robot] = (await anna.call('GET /lobby/:stadium', { params: { stadium: 'park' } })).people;
  expect(player).toMatchObject({ id: bo.id, league: 'league_1', medals: 7 });
  expect(robot).toMatchObject({ id: null, league: 'league_1', medals: medalsOf(residentId(robot.robotId!)) });
  expect((await bo.call('GET /me')).league?.medals).toBe(7);
});

test('pages that were left open make room in the row, until somebody looks at them again', async () => {
  game = await startGame({ at: saturdayNoon });
  const come = async () => {
    const player = await game!.player();
    player.send('watch', { topic: 'lobby', stadium: 'park' });
    await player.heard('lobby');
    return player;
  };
  const left = [];
  for (let place = 0; place < lobbyPlaces; place++) left.push(await come());
  const [first, ...others] = left;
  const practising = await come();
  const newcomer = await come();
  const row = async () => {
    const { people } = await newcomer.call('GET /lobby/:stadium', { params: { stadium: 'park' } });
    return people.flatMap(({ id }) => id ?? []);
  };
  await expect.poll(row).toEqual(left.map(({ id }) => id));

  for (const player of left) player.send('screen', { name: hiddenPage });
  online.play(first.id, { stadium: 'park', mode: 'normal' });
  await game.skip(4 * minuteMs);
  expect(await row()).toHaveLength(lobbyPlaces);
  const look = () => {
    practising.send('screen', { name: 'match' });
    newcomer.send('screen', { name: 'lobby' });
  };
  look();
  await game.skip(2 * minuteMs);
  look();
  newcomer.unheard().length = 0;
  // Nobody does anything, and still the newcomer's page is told.
  await expect.poll(row).toEqual([first.id, practising.id]);
  expect((await newcomer.heard('lobby')).people).toHaveLength(lobbyPlaces);
  const countFor = async ({ call }: typeof newcomer) => (await call('GET /stadiums')).stadiums[0].online;
  expect([await countFor(newcomer), await countFor(others[0])]).toEqual([3, 4]);

  others[0].send('screen', { name: 'lobby' });
  await expect.poll(row).toContain(others[0].id);
});

test('a player stands where they chose, may choose only what is open, and is sent home when the cup ends', async () => {
  game = await startGame({ at: saturdayNoon });
  const anna = await game.player({ level: 11, gold: 100, online: false });
  const refused = (stadium: string) => anna.refused('POST /lobby/where', { body: { stadium } });
  expect(await anna.call('GET /lobby/where')).toEqual({ stadium: 'park' });
  expect(await refused('champion')).toEqual({ error: 'level', level: 26 });
  expect(await refused('moon')).toEqual({ error: 'unknownStadium' });

  const goIntoCup = async () => {
    const team = (await anna.call('GET /cup')).rules.teams.at(0)?.id;
    await anna.call('POST /cup/join', { body: { team } });
    await anna.call('POST /lobby/where', { body: { stadium: 'cup' } });
  };
  await goIntoCup();
  await game.restart();
  expect(await anna.call('GET /lobby/where')).toEqual({ stadium: 'cup' });
  await game.restart(dayMs);
  expect(await anna.call('GET /lobby/where')).toMatchObject({ stadium: 'pro', moved: { from: 'cup' } });
  expect(await anna.call('GET /lobby/where')).toEqual({ stadium: 'pro' });
  expect(await refused('cup')).toMatchObject({ error: 'closed' });
  const room = (await anna.call('GET /stadiums')).stadiums.find(({ id }) => id === 'cup');
  expect(room?.cup?.until).toBe((await anna.me()).cup?.endsAt);

  await game.restart(weekMs - dayMs);
  await goIntoCup();
  await game.restart(weekMs); // They haven't joined the next cup yet.
  expect(await anna.call('GET /lobby/where')).toEqual({ stadium: 'pro' });
});
