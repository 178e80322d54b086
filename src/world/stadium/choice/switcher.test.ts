import { BoxGeometry, Group, Mesh, MeshBasicMaterial, type Object3D, Scene } from 'three';
import { beforeEach, expect, test, vi } from 'vitest';
import { lookOf } from '../looks.ts';
import { makeShadowPlane } from '../shadow-plane.ts';
import { StadiumSwitcher } from './switcher.ts';

const christmas = lookOf('christmas');
const green = lookOf('classic', '#3fa34d');
const night = lookOf('night');

const scene = new Scene();
/**
 * Keeps the console quiet and counts the warnings. They are the visible trace of a failed switch,
 * since the promise from `show` resolves even then.
 */
const warnings = vi.spyOn(console, 'warn').mockImplementation(() => {});
/** Stadiums whose memory was given back, in that order. */
const freed: string[] = [];
const painted: (string | null)[] = [];
/**
 * One entry for each call of `load`, in order. Its promise settles when a test calls `arrive` or
 * `fail`.
 */
const loads: { model: string; arrive(): void; fail(): void }[] = [];
let packs: 'ready' | 'standIn';
let switcher: StadiumSwitcher;

const stadium = (model: string) => {
  const root = new Group();
  root.name = `stadium:${model}`;
  const stands = new Mesh(new BoxGeometry(), new MeshBasicMaterial());
  // Geometry tells its listeners when it is disposed, which puts the model on the list at the
  // moment its memory is given back.
  stands.geometry.addEventListener('dispose', () => void freed.push(model));
  return root.add(stands);
};
/**
 * Joins the names of everything in the scene, so comparing it with one name also proves that no
 * second stadium stands beside it.
 */
const standing = () => scene.children.map(({ name }) => name).join();
/**
 * Polls, because the switcher reaches `load` some promise steps after `show` has returned. `count`
 * includes the loads that came earlier in the same test.
 */
const arrival = (count: number) => expect.poll(() => loads).toHaveLength(count);

beforeEach(() => {
  scene.clear();
  for (const list of [freed, painted, loads]) list.length = 0;
  warnings.mockClear();
  packs = 'ready';
  // Of the stadiums made here, the first alone gets a shadow plane. Shadows found under a later
  // one must therefore have been moved there.
  const first = stadium('christmas').add(makeShadowPlane());
  scene.add(first);
  const parts = {
    parent: scene,
    load: (model: string) =>
      new Promise<Object3D>((resolve, reject) => {
        loads.push({
          model,
          arrive: () => resolve(stadium(model)),
          fail: () => reject(new Error('offline')),
        });
      }),
    paintClassic: async () => ({
      set: (colour: string | null) => void painted.push(colour),
      dispose: () => void freed.push('paint'),
    }),
    warmUps: [async () => expect(standing()).toMatch(/^stadium:\w+$/)],
    // Reads `packs` at the time of the call, so a test can change the answer between two wishes.
    ensure: async () => packs,
    frame: async () => {},
    changed: (model: string) => expect(standing()).toBe(`stadium:${model}`),
  };
  switcher = new StadiumSwitcher(parts, first, christmas);
});

test('the old stadium stays until the new one is complete, then leaves its shadows and its memory', async () => {
  const done = switcher.show(green);
  await arrival(1);
  expect(standing()).toBe('stadium:christmas');
  loads[0].arrive();
  await done;
  expect(standing()).toBe('stadium:classic');
  expect(scene.getObjectByName('shadows')?.parent?.name).toBe('stadium:classic');
  expect(freed).toEqual(['christmas']);

  // The model is the same and just the seats differ, so the standing ground is used again: its
  // paint gets the new colour, and nothing is loaded or freed.
  await switcher.show(lookOf('classic', '#f08a24'));
  expect(loads).toHaveLength(1);
  expect(painted).toEqual(['#3fa34d', '#f08a24']);
});

// In the first row the classic stadium arrives unwanted and is freed unseen, and the second wish
// finds christmas still shown. In the second row `green` is wanted again before its load ends.
// Wishes are compared by identity, so that load counts and christmas goes. In the third row
// classic is dropped first, then night replaces christmas.
test.each([
  { asked: [green, christmas], left: 'christmas', gone: ['classic'] },
  { asked: [green, christmas, green], left: 'classic', gone: ['christmas'] },
  { asked: [green, night], left: 'night', gone: ['classic', 'christmas'] },
])('of several stadiums asked for in a row the last one stays: $left', async ({ asked, left, gone }) => {
  const done = [switcher.show(asked[0])];
  // Waits until the first load is under way. Wishes made earlier would replace the first one
  // before it was begun.
  await arrival(1);
  for (const look of asked.slice(1)) done.push(switcher.show(look));
  loads[0].arrive();
  if (left === 'night') {
    await arrival(2);
    loads[1].arrive();
  }
  await Promise.all(done);
  expect(standing()).toBe(`stadium:${left}`);
  expect(freed).toEqual(gone);
});

test('without a connection the stadium stays, and the next wish tries again', async () => {
  const done = switcher.show(green);
  await arrival(1);
  loads[0].fail();
  await done;
  expect(standing()).toBe('stadium:christmas');
  // It is the very object given to the constructor, because a failed load never gets as far as
  // replacing `shown`.
  expect(switcher.shown).toBe(christmas);
  expect(warnings).toHaveBeenCalledOnce();

  // The queue caught the error, so a further wish still runs after it.
  const again = switcher.show(green);
  await arrival(2);
  loads[1].arrive();
  await again;
  expect(standing()).toBe('stadium:classic');
});

test.each(['its download is slow', 'it does not load'])(
  'the classic stadium stands in for another one when %s, until that is asked for again',
  async reason => {
    if (reason === 'its download is slow') packs = 'standIn';
    const done = switcher.show(night);
    await arrival(1);
    // With a slow download the classic model is the first load. Otherwise night is loaded first,
    // and its failure starts the classic one as a second load.
    if (packs === 'ready') {
      loads[0].fail();
      await arrival(2);
    }
    loads.at(-1)?.arrive();
    await done;
    expect(standing()).toBe('stadium:classic');
    expect(switcher.standingIn).toBe(night);

    packs = 'ready';
    const again = switcher.show(night);
    // Waits for the model and not for a count, which is 2 after a slow download and 3 after a
    // failed load.
    await expect.poll(() => loads.at(-1)?.model).toBe('night');
    loads.at(-1)?.arrive();
    await again;
    expect(standing()).toBe('stadium:night');
    expect(switcher.standingIn).toBeNull();
    // The paint goes before the stadium it belongs to, as `free` disposes them in that order.
    expect(freed).toEqual(['christmas', 'paint', 'classic']);
  },
);

test('an expected stadium is made ready beside the shown one, and goes when it is not wanted after all', async () => {
  const ready = switcher.expect(green);
  await arrival(1);
  loads[0].arrive();
  await ready;
  expect([standing(), freed]).toEqual(['stadium:christmas', []]);
  await switcher.show(green);
  expect([standing(), freed, loads.length]).toEqual(['stadium:classic', ['christmas'], 1]);

  const unwanted = switcher.expect(night);
  await arrival(2);
  // Withdraws the wish while night is still loading. When it arrives it is no longer expected, and
  // is freed without having stood in the scene.
  const forgotten = switcher.expect(null);
  loads[1].arrive();
  await Promise.all([unwanted, forgotten]);
  expect([standing(), freed]).toEqual(['stadium:classic', ['christmas', 'night']]);
});
