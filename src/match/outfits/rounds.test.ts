/*
 * Checks how `dressRounds` copes with an item whose pack never arrives. The mocks replace the
 * dresser by one that notes each outfit it is given and the pack store by one without kit-061.
 * `scene` builds a stub of the kick scene with two plain groups as figures, and its `lineUp` fires
 * the listener that `dressRounds` registered. Fake timers then carry the tests past the waits of
 * 1500 ms.
 */
import { Group } from 'three';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { figuresDressing } from '../../items/figure/dresser.ts';
import type { KickScene } from '../kick/kick-scene.ts';
import { type DressingGame, dressRounds } from './rounds.ts';

/**
 * The last outfit given to each figure, by its root. Every `scene` makes new roots, so the tests
 * don't mix.
 */
const worn = new Map<object, readonly string[]>();

vi.mock('../../items/figure/dresser.ts', () => {
  const figuresDressing = new WeakSet();
  // With `dresserOf` answering null, `dressRounds` builds the `FigureDresser` below for each
  // figure.
  return {
    figuresDressing,
    dresserOf: () => null,
    FigureDresser: class {
      readonly root: object;
      readonly outfit = { ids: () => new Map() };
      constructor(root: object) {
        this.root = root;
      }
      async set(outfit: readonly string[]) {
        worn.set(this.root, outfit);
        figuresDressing.delete(this.root);
      }
    },
  };
});
vi.mock('../../net/content/assets.ts', () => ({
  // Resolves without changing what `hasPack` says, so kit-061 stays missing even after it has been
  // asked for.
  ensurePacks: async () => 'standIn',
  hasPack: (pack: string) => !pack.includes('kit-061'),
}));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const scene = () => {
  const [shooter, keeper] = [new Group(), new Group()];
  let lineUp = () => {};
  const play = {
    active: true,
    standsForResult: false,
    role: 'shooter',
    kicker: { figure: { root: shooter } },
    keeper: { figure: { root: keeper }, seeThrough: { prepare() {} } },
    setBall() {},
    onLineUp(listener: (role: 'shooter') => void) {
      lineUp = () => listener('shooter');
    },
  };
  const outfits = { shooter: ['boot-007', 'kit-061'], keeper: ['kit-061'] };
  dressRounds(
    play as unknown as KickScene,
    { onFrame() {}, prefs: {} } as unknown as DressingGame,
    () => outfits,
  );
  return { play, shooter, keeper, outfits, lineUp: () => lineUp() };
};

it('leaves off for a kick what is still to be downloaded, and gives it to both players beside a result', async () => {
  const { play, shooter, keeper, outfits, lineUp } = scene();
  // The flag is set after the line-up. In the second call the kit is therefore left off at first,
  // and the dressing 3000 ms later, two waits of 1500, brings it. 5000 ms covers both waits.
  const wornAfter = async (standsForResult: boolean) => {
    lineUp();
    play.standsForResult = standsForResult;
    await vi.advanceTimersByTimeAsync(5000);
    return [worn.get(shooter), worn.get(keeper)];
  };
  expect(await wornAfter(false)).toEqual([['boot-007'], []]);
  expect(await wornAfter(true)).toEqual([outfits.shooter, outfits.keeper]);
});

it('gives a figure that had to come half dressed the rest in the same kick', async () => {
  const { shooter, lineUp } = scene();
  lineUp();
  // Must follow the line-up, since the mocked `set` takes the root out of this set again.
  figuresDressing.add(shooter);
  // Past the first wait at 1500 ms, but short of the second at 3000 ms.
  await vi.advanceTimersByTimeAsync(2000);
  expect(worn.get(shooter)).toEqual(['boot-007']);
});
