/*
 * Checks the rules with small worked cases: leagues and their zones, periods, version gates, wheel
 * lights, achievement steps and training. Each test feeds literal inputs to pure functions and
 * compares whole lists, so order matters as much as values. The tests share no state.
 */
import { expect, test } from 'vitest';
import { periodStart, zoneOf } from './competitions/boards.ts';
import {
  capOfStep,
  LEAGUES,
  leagueOf,
  leagueStadium,
  leagueStatCap,
  stadiumOfStep,
} from './competitions/leagues.ts';
import { formatChance, lightSequence, lightStepTimes } from './money/wheels.ts';
import { stepProgress } from './progress/achievements.ts';
import { type TrainingView, trainingLeaguePreview } from './progress/training.ts';
import { compareVersions, serverGate } from './server-gate.ts';

test('a league is found by id before step, and a named cap or stadium wins over the table', () => {
  expect(
    [{ id: 'x', step: 3 }, { id: 'league_5', step: 2 }, undefined].map(ref => leagueOf(ref).step),
  ).toEqual([3, 5, 1]);
  // A cap of 0 falls back to step 4's 72, 210 is held to 150, and 61.6 is rounded to 62.
  expect([{ statCap: 0, step: 4 }, { statCap: 210 }, { statCap: 61.6 }].map(leagueStatCap)).toEqual([
    72, 150, 62,
  ]);
  expect([{ stadium: 'Champ Park' }, { stadium: 'Arena', step: 7 }].map(leagueStadium)).toEqual([
    'champion',
    'top',
  ]);
  expect([capOfStep(9), stadiumOfStep(9), stadiumOfStep(1, ' Top Arena')]).toEqual([150, 'park', 'top']);
  expect(LEAGUES[6].prizes.at(-1)).toEqual({
    places: [11, 30],
    parts: [{ kind: 'currency', currency: 'coupons', amount: 75 }],
  });
});

// Three rows go up and two down, except that level 3 has no way up and level 0 none down. With
// only 3 rows at level 3, nobody goes down either.
test.each([
  [1, 10, 'uuu-----dd'],
  [3, 10, '--------dd'],
  [0, 10, 'uuu-------'],
  [3, 3, '---'],
])('the zones at level %d of %d rows', (level, total, zones) => {
  const drawn = Array.from(
    { length: total },
    (_, index) => zoneOf({ level, up: 3, down: 2 }, index + 1, total)?.[0] ?? '-',
  );
  expect(drawn.join('')).toBe(zones);
});

test('the first week of 2026 begins in 2025', () => {
  // Months count from 0 in `Date.UTC`, so 11 is December.
  expect([periodStart('week:2026-W1')?.at, periodStart('month:2026-01')]).toEqual([
    Date.UTC(2025, 11, 29),
    null,
  ]);
});

test('versions are compared by their first three numbers, and maintenance comes first', () => {
  const pairs = ['2.0.0 2.0', '2.0.0-beta 2.0.0', '2.10.0 2.9.9', 'v3.0.0 1.0.0'].map(pair =>
    pair.split(' '),
  );
  // `-beta` falls in a fourth part, which isn't compared; `v3` isn't a number, so it counts as 0
  // and loses to 1.
  expect(pairs.map(([one, other]) => compareVersions(one, other))).toEqual([0, 0, 1, -1]);
  const gates = [{}, { minClient: '2.0.1' }, { minClient: '3', maintenance: { on: true } }];
  expect(gates.map(status => serverGate(status, '2.0.0')?.kind)).toEqual([
    undefined,
    'tooOld',
    'maintenance',
  ]);
});

test('the light goes round three times, slows down, and ends on the prize', () => {
  const [far, same] = [lightSequence(7, 2, 8), lightSequence(2, 2, 4)];
  // From 7 to 2 among 8 lamps is 3 steps, after three rounds of 8: 27. When start and target are
  // the same, a full round is added: 3 × 4 + 4 = 16.
  expect([far.length, far[0], far.at(-1), same.length, same.at(-1)]).toEqual([27, 0, 2, 16, 2]);
  // Only the last nine steps slow down, by the square of their share; with five steps, all do.
  expect(lightStepTimes(12)).toEqual([55, 55, 55, 58, 69, 86, 109, 140, 177, 221, 272, 330]);
  expect(lightStepTimes(5)).toEqual([66, 99, 154, 231, 330]);
  expect([0.0004, 0.5, 0.123, 0.12999, 0].map(chance => formatChance(chance))).toEqual([
    '<0.1',
    '50',
    '12.3',
    '13',
    '0',
  ]);
});

test('steps that wait are counted before the open one', () => {
  const steps = [
    { state: 'done', target: 10, reward: { cash: 1 } },
    { state: 'done', target: 20, reward: { cash: 2 } },
    { state: 'open', target: 50 },
  ] as const;
  // The waiting rewards add up, 1 + 2, and the value of 27 is held to the last waiting target, 20.
  expect(stepProgress({ value: 27, steps: [...steps] })).toMatchObject({
    claimableReward: { cash: 3 },
    count: { value: 20, target: 20 },
  });
  expect(stepProgress({ value: 27, steps: steps.slice(2) }).count).toEqual({ value: 27, target: 50 });
});

test("a go counts only up to the league's cap", () => {
  const all = (each: number) => ({ attack: each, curve: each, defence: each });
  const view = {
    stats: { base: all(0), trained: all(10), gear: all(29), total: all(39), cap: all(20) },
    offer: { id: '1', deltas: { attack: 3, curve: -1, defence: 0 } },
    capped: {},
  } as TrainingView;
  const { rows } = trainingLeaguePreview(view, undefined);
  // Attack is 10 + 3 + 29 = 42, of which the first league counts 40.
  expect(rows.map(({ key, next, rawNext }) => `${key} ${next} ${rawNext}`)).toEqual([
    'attack 40 42',
    'defence 39 39',
    'curve 38 38',
  ]);
});
