import { afterEach, expect, test } from 'vitest';
import { dayMs, weekMs } from '../../src/rules/calendar.ts';
import { lookOfRoom, roomsWithWeeklyLooks } from '../../src/rules/match/stadium-looks.ts';
import { residentId } from '../../src/rules/people/people.ts';
import { count } from '../players/counts.ts';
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
