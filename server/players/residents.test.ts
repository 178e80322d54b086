import { expect, test } from 'vitest';
import { hourMs, week } from '../../src/rules/calendar.ts';
import { statTotal } from '../../src/rules/items/stats.ts';
import { faultOfName, nameKey } from '../../src/rules/people/names.ts';
import { findPerson, personOf } from '../locker/person.ts';
import { fullPriceOf } from '../locker/terms.ts';
import { fitsBody, isWearable } from '../locker/things.ts';
import { drawResidentFor } from '../play/contestants.ts';
import { bookPlace, closePlace } from '../play/history.ts';
import { startGame } from '../testing/game.ts';
import { refOf } from './refs.ts';
import { residentsInGroup } from './resident-leagues.ts';
import { allResidents, residentsNear, scoredSoFar } from './residents.ts';

const everybody = () => allResidents().map(({ id }) => personOf(id));

test('400 residents of every level live on a server, the same after a restart and others on the next', async () => {
  const game = await startGame({ seed: 1 });
  const people = everybody();
  expect(new Set(people.map(({ name }) => nameKey(name))).size).toBe(400);
  expect(people.filter(({ name }) => faultOfName(name))).toEqual([]);
  for (const { outfit, look } of people) {
    expect(outfit.filter(item => isWearable(item) && fitsBody(item, look.body!)).length).toBe(outfit.length);
    expect(outfit.length).toBeGreaterThanOrEqual(7);
    // A price to dream of: nobody could have paid it.
    expect(outfit.filter(item => fullPriceOf(item).amount === 9999)).toEqual([]);
  }
  for (const level of [1, 2, 30, 60, 99]) expect(residentsNear(level).length).toBeGreaterThanOrEqual(6);
  const teams = Map.groupBy(allResidents(), ({ team }) => team);
  teams.delete(null);
  expect([...teams.values()].filter(({ length }) => length >= 6 && length <= 10)).toHaveLength(24);
  expect(['r0', 'r401', 'r017'].map(id => findPerson(id))).toEqual([null, null, null]);

  const period = week.at(Date.UTC(2020, 0, 1));
  const wholeLeague = residentsInGroup(4, 0, 400, period).map(({ who }) => who);
  expect(new Set(wholeLeague).size).toBe(wholeLeague.length);
  const scores = () =>
    Array.from({ length: 169 }, (_, hour) =>
      scoredSoFar(17, 'medals', period, 130, period.startsAt + hour * hourMs),
    );
  const before = scores();
  expect([before[0], before.at(-1), before]).toEqual([0, 130, before.toSorted((a, b) => a - b)]);

  await game.restart();
  expect([everybody(), scores()]).toEqual([people, before]);
  await game.close();

  const next = await startGame({ seed: 2 });
  expect(everybody()).not.toEqual(people);
  await next.close();
});

test('a resident goes by another name as soon as a player has chosen theirs', async () => {
  const game = await startGame();
  const player = await game.player({ name: refOf('r17').name });
  const names = [personOf(player.id), ...everybody()].map(({ name }) => nameKey(name));
  expect(new Set(names).size).toBe(401);
  expect(refOf('r17').name).toBe(personOf('r17').name);
  await game.close();
});

test('a newcomer meets residents who are hardly stronger, and if possible neither the last one nor one who is playing', async () => {
  const game = await startGame();
  const [{ id }, friend, ...others] = await Promise.all(Array.from({ length: 4 }, () => game.player()));
  const strength = (who: string) => statTotal(personOf(who).totalStats);
  const rivalsOf = (player: string) => [
    ...new Set(Array.from({ length: 30 }, () => drawResidentFor(player))),
  ];
  const play = (player: string, opponent: string) =>
    bookPlace({ match: player, player, mode: 'normal', stadium: 'park', opponent, opponentName: 'Rival' });
  const rivals = rivalsOf(id);
  const stronger = () => Math.max(...rivalsOf(friend.id).map(strength)) - strength(friend.id);
  expect(stronger()).toBeLessThan(10);

  play(id, rivals[0]);
  expect(rivalsOf(friend.id)).not.toContain(rivals[0]);
  for (const [index, { id: other }] of others.entries()) play(other, rivals[index + 1]);
  expect(stronger()).toBeLessThan(10);

  closePlace(id, { player: id, result: { result: 'loss' }, score: { me: 2, them: 3 }, leftEarly: false });
  expect(rivalsOf(id)).not.toContain(rivals[0]);
  await game.close();
});

test('whoever has outgrown all residents still meets many different ones', async () => {
  const game = await startGame();
  const { id } = await game.player({ level: 61 });
  expect(new Set(Array.from({ length: 200 }, () => drawResidentFor(id))).size).toBeGreaterThan(30);
  await game.close();
});
