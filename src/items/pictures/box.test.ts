/*
 * Runs twenty boxes through the real box and queue code on fake timers and stubbed browser
 * globals, and counts the pictures put into their hosts by a given time.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { itemIconBox } from './box.ts';

/** Asks for twenty lazy pictures out of sight, each to be decoded before the next. Counts those begun by `untilMs`. */
const beginTwenty = async ({ loadMs, untilMs }: { loadMs?: number; untilMs: number }) => {
  vi.useFakeTimers();
  class Picture extends EventTarget {
    complete = false;
    getBoundingClientRect = () => ({ top: 5000, right: 90, bottom: 5090, left: 0 });
    load() {
      this.complete = true;
      this.dispatchEvent(new Event('load'));
    }
  }
  vi.stubGlobal('Image', Picture);
  vi.stubGlobal('innerHeight', 400);
  vi.stubGlobal('innerWidth', 800);
  vi.stubGlobal('requestAnimationFrame', (next: () => void) => setTimeout(next, 16));
  const begun: Picture[] = [];
  for (let index = 0; index < 20; index++) {
    const host = {
      isConnected: true,
      classList: { add() {}, toggle() {} },
      toggleAttribute() {},
      hasAttribute: () => true,
      replaceChildren(picture: Picture) {
        begun.push(picture);
        if (loadMs) setTimeout(() => picture.load(), loadMs);
      },
    };
    // `loadMs` keeps the paths of the two tests apart: an address remembered after a load would be
    // shown without queueing.
    itemIconBox({ path: `icons/${loadMs}-${index}.webp` }, { host: host as never, waitForImage: true });
  }
  await vi.advanceTimersByTimeAsync(untilMs);
  const count = begun.length;
  // The queue outlives a test, so it is emptied here, after the count is taken.
  await vi.runAllTimersAsync();
  return count;
};

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('lazy pictures that the browser leaves unloaded keep no others waiting for long', async () => {
  // Out of sight at top 5000, each gives up its turn after 50 ms, so even one at a time the
  // twentieth begins at about 950 ms.
  expect(await beginTwenty({ untilMs: 1100 })).toBe(20);
});

test('those that it does load, as in a sheet that slides in, still come one after the other', async () => {
  // A turn lasts 30 ms of loading and a 16 ms frame, so one slot begins at most three in 100 ms.
  expect(await beginTwenty({ loadMs: 30, untilMs: 100 })).toBeLessThan(10);
});
