/*
 * Plays training through its calls, on a new game for each test with the clock at noon, and tries
 * `drawGo` directly. The first test follows one player's cash and stats through roll, restart,
 * accept and the next day. The other two draw many goes, since a single one is random, and check
 * their range and how many lead to the cap.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { dayMs } from '../../src/rules/calendar.ts';
import { trainingCapOf } from '../../src/rules/progress/training.ts';
import { eachStat } from '../../src/sim/player-stats.ts';
import { personOf } from '../locker/person.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { achievementList } from './achievement-list.ts';
import { drawGo } from './training.ts';

let game: TestGame;
beforeEach(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 4, 12) });
});
afterEach(() => game.close());

test('one go a day is free, an open one is not paid twice, and only a kept one counts', async () => {
  // 15 pays for one go at 10 and leaves 5, which is 5 short of another.
  const anna = await game.player({ cash: 15 });
  const before = personOf(anna.id).totalStats;
  const { training, wallet } = await anna.call('POST /training/roll');
  expect([wallet.cash, training.freeToday]).toEqual([15, false]);
  await game.restart();
  expect(await anna.call('POST /training/roll')).toEqual({ training, wallet });

  const { id: offer, deltas } = training.offer!;
  await anna.call('POST /training/accept', { body: { offer, keep: true } });
  expect(await anna.refused('POST /training/accept', { body: { offer, keep: true } })).toEqual({
    error: 'notFound',
  });
  expect(personOf(anna.id).totalStats).toEqual({
    attack: before.attack + deltas.attack,
    curve: before.curve + deltas.curve,
    defence: before.defence + deltas.defence,
  });

  const second = await anna.call('POST /training/roll');
  const left = await anna.call('POST /training/accept', {
    body: { offer: second.training.offer!.id, keep: false },
  });
  // The go that was left stays paid, 15 - 10 = 5, and the trained stats are still those of the
  // first go alone.
  expect([second.wallet.cash, left.training.stats.trained]).toEqual([5, deltas]);
  expect(await anna.refused('POST /training/roll')).toEqual({
    error: 'insufficient',
    currency: 'cash',
    missing: 5,
  });
  await game.skip(dayMs);
  expect((await anna.call('POST /training/roll')).wallet.cash).toBe(5);
});

test('a go stays between 0 and the cap, and mostly lifts the skill with the most room', () => {
  // The room is 11, 1 and 0, which makes the weights 33, 1 and 0. Attack rises in about 97 of 100
  // goes and can't fall from 0, curve can gain its last 1, and defence can only fall.
  const goes = Array.from({ length: 600 }, () => drawGo({ attack: 0, curve: 10, defence: 11 }, 11));
  const values = (skill: 'attack' | 'curve' | 'defence') => [...new Set(goes.map(go => go[skill]))].sort();
  expect([values('attack'), values('curve'), values('defence')]).toEqual([
    [0, 1, 2, 3],
    [-1, 0, 1],
    [-1, 0],
  ]);
  expect(goes.filter(({ attack }) => attack > 0).length).toBeGreaterThan(500);
});

test('nobody is fully trained before the last prize for training', () => {
  const trainings = achievementList.filter(({ measure }) => measure === 'trainings');
  const most = Math.max(...trainings.flatMap(({ steps }) => steps.map(({ target }) => target)));
  const cap = trainingCapOf(Infinity);
  const goesToTheTop = () => {
    let [trained, goes] = [eachStat(() => 0), 0];
    for (; Object.values(trained).some(value => value < cap); goes++) {
      const go = drawGo(trained, cap);
      trained = eachStat(skill => trained[skill] + go[skill]);
    }
    return goes;
  };
  // Even the quickest of 20 runs has to take as many goes as the highest target asks for.
  expect(Math.min(...Array.from({ length: 20 }, goesToTheTop))).toBeGreaterThanOrEqual(most);
});
