/*
 * Checks the effects from their tables to the moving particles: how tracks are sampled, when
 * emitters give birth, which effect an outfit gets, and when a running effect is emptied. The
 * definitions come from `art/`, and files that would be read from packs are replaced by the ones
 * made there, so the real data is tested without a network.
 */
import { readFileSync } from 'node:fs';
import { Group, Matrix3, Scene, Vector3 } from 'three';
import { expect, it, vi } from 'vitest';
import { effects } from '../../../art/item-effects/effects.ts';
import { ballEffects, chooseFigureEffects, suitEffects } from './choice.ts';
import { sampleTrack, type Track } from './definitions.ts';
import { EmitterSim } from './emitter.ts';
import { ItemEffect, sweepItemEffects } from './item-effect.ts';

// Vitest lifts this above the imports, so the replacement is in place before the effect modules
// load. Pictures are empty objects, as nothing is drawn.
vi.mock('../../net/content/pack-files.ts', async () => {
  const { madeFile } = await import('../../../art/make.ts');
  return {
    packJson: async (path: string) => JSON.parse(readFileSync(await madeFile(path), 'utf8')),
    packPicture: async () => ({}),
  };
});

// Step 7.5 is halfway from key 5 to key 10, so halfway from 2 to 10. A looping track starts again
// after 10 + 1 steps, hence 18.5 reads as 7.5.
it.each([
  [0, 0, 2],
  [0, 7.5, 6],
  [0, 99, 10],
  [1, 11 + 7.5, 6],
] as const)('a track with loop %i at step %d is %d', (l, step, value) => {
  const track: Track = {
    k: [
      [5, 2],
      [10, 10],
    ],
    l,
  };
  expect(sampleTrack(track, step)).toBe(value);
});

// Ten steps are 0 to 9. Interval 3 emits at 0, 4 and 8; lifetime 5 includes both ends, 0 to 5;
// thinning by 2 keeps every other birth; delay 8 leaves steps 8 and 9.
it.each([
  [{ interval: 3 }, 1, 3],
  [{ interval: 0, lifetime: 5 }, 1, 6],
  [{ interval: 0 }, 2, 5],
  [{ interval: 0, delay: 8 }, 1, 2],
])('%o, thinned by %i, has borne %i after ten steps', (timing, thin, born) => {
  const sim = Object.assign(new EmitterSim({ ...effects.ball_heart[0], ...timing }), { thin });
  for (let step = 0; step < 10; step++) sim.frame(new Vector3(), new Matrix3());
  expect(sim.alive).toBe(born);
});

// In the first row `kit-204` counts as `kit-203`, and the full suit beats the aura of `kit-396`.
// `kit-397` is in the range but has no colour, and `kit-438` lies past its end.
it.each([
  ['hair-135 kit-204 ball-076 kit-396', 'astronaut_suit', null],
  ['hair-135 kit-396 ball-076', 'tier_mythic', 0xff737c],
  ['kit-397', null, null],
  ['kit-438', null, null],
])('%s shows %s', (ids, body, tint) =>
  expect(chooseFigureEffects(ids.split(' '))).toMatchObject({ body, tint }),
);

it('has every effect that an item asks for', () => {
  const asked = [
    ...suitEffects.map(({ effect }) => effect),
    ...Object.values(ballEffects).flatMap(ball => Object.values(ball!).flat()),
  ];
  // Equality works both ways: a missing effect fails, and so does one that nothing asks for. The
  // two tiers are added by hand because the tables don't name them.
  expect(Object.keys(effects).sort()).toEqual([...new Set(asked), 'tier_legendary', 'tier_mythic'].sort());
});

it('takes three steps a frame at most, and is emptied when it is hidden or no longer moved', async () => {
  const target = new Group();
  const scene = new Scene().add(target);
  const effect = new ItemEffect('ball_700', target);
  await effect.ready;
  const after = (change: () => void) => {
    change();
    return [effect.alive, scene.children.length > 1];
  };
  const sweep = (covered: boolean) => () => [1, 2, 3, 4].map(() => sweepItemEffects(covered));
  // 0.2 s would be six steps, but only three are done.
  expect(after(() => effect.update(0.2))).toEqual([3, true]);
  expect(after(sweep(true))).toEqual([3, true]);
  // Four sweeps without an update empty the effect, though not while they are told that it is
  // covered.
  expect(after(sweep(false))).toEqual([0, false]);
  // 0.05 s is one and a half steps, of which one is done.
  expect(after(() => effect.update(0.05))).toEqual([1, true]);
  target.visible = false;
  expect(after(() => effect.update(0.05))).toEqual([0, false]);
}, 60_000);
