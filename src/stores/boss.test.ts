import { expect, test } from 'vitest';
import { type BossStep, type BossView, bossLadderSteps, ladderWindow } from '../rules/competitions/boss.ts';
import { bossStore, isBossLadderDone } from './boss.ts';

const viewOf = (kind: BossView['kind'], beaten: number) =>
  ({ kind, beaten, of: 42, coach: { name: 'Coach', level: 1, prize: {} } }) as BossView;

test('two loads share a call, a failure keeps what is known, and an answer for the player before is dropped', async () => {
  const calls: PromiseWithResolvers<BossView>[] = [];
  const api = { call: () => calls[calls.push(Promise.withResolvers()) - 1].promise } as never;

  const both = [bossStore.load(api), bossStore.load(api)];
  calls[0].resolve(viewOf('done', 42));
  expect([await Promise.all(both), calls.length, isBossLadderDone()]).toEqual([
    [bossStore.view, bossStore.view],
    1,
    true,
  ]);
  const failing = bossStore.load(api);
  calls[1].reject(new Error('offline'));
  expect(await failing).toMatchObject({ kind: 'done' });

  const late = bossStore.load(api);
  bossStore.reset();
  const own = bossStore.load(api);
  calls[2].resolve(viewOf('done', 42));
  expect([await late, isBossLadderDone()]).toEqual([null, false]);
  expect(bossStore.load(api)).toBe(own);
});

test.each([
  ['coach', 0, 'now later later later later', 0, 38],
  ['boss', 1, 'done now later later later', 1, 37],
  ['done', 42, 'done done done done done', 0, 38],
] as const)('the strip of a player at %s with %i beaten', (kind, beaten, states, first, more) => {
  const steps = [8, 7, 6, 5, 4, 3, 2, 1].map(step => ({ step, figure: {} }) as BossStep);
  const strip = ladderWindow(bossLadderSteps(viewOf(kind, beaten), steps), 42);
  expect([strip.shown.map(({ state }) => state).join(' '), strip.shown[0].step, strip.more]).toEqual([
    states,
    first,
    more,
  ]);
});
