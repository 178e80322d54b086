import { expect, test, vi } from 'vitest';
import type { Router, Screen } from '../shell/router.ts';
import { releaseOnScreenChanges, watchMemoryPressure } from './memory.ts';

const { calls, note } = vi.hoisted(() => {
  const calls: string[] = [];
  return { calls, note: (name: string) => () => calls.push(name) };
});
vi.mock('../world/models/warm-up.ts', () => ({ warmUp: note('warm up') }));
vi.mock('../world/models/gltf.ts', () => ({ dropPrewarmed: note('prewarmed') }));
vi.mock('../world/models/decoders.ts', () => ({ releaseIdleDecoders: note('decoders') }));

test('idle memory goes when the game is out of sight or the phone runs short, in a match only when urgent', () => {
  const page = Object.assign(new EventTarget(), { hidden: false, visibilityState: 'visible' });
  const view = new EventTarget();
  let inMatch = false;
  let released = 0;
  const stop = watchMemoryPressure({
    releasers: [
      () => {
        throw new Error('nothing to give');
      },
      () => 2,
    ],
    report: count => {
      released += count;
    },
    matchActive: () => inMatch,
    document: page as unknown as Document,
    window: view,
    lifecycle: null,
  });
  const setHidden = (hidden: boolean) => {
    page.hidden = hidden;
    page.visibilityState = hidden ? 'hidden' : 'visible';
    page.dispatchEvent(new Event('visibilitychange'));
  };
  const trim = (level: unknown) =>
    view.dispatchEvent(Object.assign(new Event('trimMemory'), { detail: { level } }));
  const freedBy = (steps: () => void) => {
    released = 0;
    steps();
    return released;
  };

  expect(freedBy(() => [true, true, false, true, false].forEach(setHidden))).toBe(4);
  expect(freedBy(() => trim(10))).toBe(2);
  inMatch = true;
  expect(freedBy(() => setHidden(true))).toBe(0);
  expect(freedBy(() => trim(10))).toBe(0);
  expect(freedBy(() => trim('15'))).toBe(0);
  expect(freedBy(() => trim(15))).toBe(2);
  stop();
  expect(freedBy(() => trim(80))).toBe(0);
});

test('screens leave nothing behind, and pairing warms the match up', async () => {
  vi.useFakeTimers();
  let top = 'boot';
  let change: (screen: Screen) => void = () => {};
  const router = {
    get current() {
      return top;
    },
    onChange: (listener: typeof change) => {
      change = listener;
    },
  };
  releaseOnScreenChanges({
    router: router as unknown as Router,
    prefs: { graphics: 'high' } as never,
    renderer: {} as never,
    scene: {} as never,
    camera: {} as never,
    loaded: () => true,
  });
  const go = async (id: string, waitMs = 0) => {
    calls.length = 0;
    top = id;
    change({ id } as Screen);
    await vi.advanceTimersByTimeAsync(waitMs);
    return [...calls];
  };

  await go('shop');
  expect(await go('lobby')).toEqual(['decoders']);
  await go('settings');
  expect(await go('lobby')).toEqual([]);
  expect(await go('pairing', 1000)).toEqual(['prewarmed']);
  expect(await go('match', 5000)).toEqual(['prewarmed']);
  expect(await go('pairing', 5000)).toEqual(['prewarmed', 'warm up']);
});
