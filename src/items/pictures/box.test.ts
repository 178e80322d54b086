import { expect, test, vi } from 'vitest';
import { itemIconBox } from './box.ts';

test('lazy pictures out of sight keep no others waiting', async () => {
  vi.useFakeTimers();
  class Picture extends EventTarget {
    complete = false;
    getBoundingClientRect = () => ({ top: 5000, right: 90, bottom: 5090, left: 0 });
  }
  vi.stubGlobal('Image', Picture);
  vi.stubGlobal('innerHeight', 400);
  vi.stubGlobal('innerWidth', 800);
  const shown: unknown[] = [];
  const box = (index: number) => {
    const host = {
      isConnected: true,
      classList: { add() {}, toggle() {} },
      toggleAttribute() {},
      hasAttribute: () => true,
      replaceChildren: (picture: unknown) => shown.push(picture),
    };
    itemIconBox({ path: `icons/${index}.webp` }, { host: host as never, waitForImage: true });
  };
  for (let index = 0; index < 20; index++) box(index);
  await vi.advanceTimersByTimeAsync(100);
  expect(shown).toHaveLength(20);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});
