import { afterEach, expect, test, vi } from 'vitest';
import { installTapFullscreen } from './tap-fullscreen.ts';

afterEach(() => vi.unstubAllGlobals());

type Step = [kind: 'down' | 'up', finger: number, atMs: number, x?: number];

test.each<[string, number, Step[]]>([
  [
    'a short tap',
    1,
    [
      ['down', 1, 0],
      ['up', 1, 90, 12],
    ],
  ],
  [
    'a drag',
    0,
    [
      ['down', 1, 0],
      ['up', 1, 90, 13],
    ],
  ],
  [
    'a long press',
    0,
    [
      ['down', 1, 0],
      ['up', 1, 600],
    ],
  ],
  [
    'a tap with two fingers',
    0,
    [
      ['down', 1, 0],
      ['down', 2, 20],
      ['up', 1, 90],
      ['up', 2, 95],
    ],
  ],
])('%s asks for full screen %i times', (_, times, steps) => {
  const requestFullscreen = vi.fn(async () => {});
  const page = Object.assign(new EventTarget(), { documentElement: { requestFullscreen } });
  vi.stubGlobal('document', page);
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  vi.stubGlobal('screen', { orientation: { lock: async () => {} } });
  installTapFullscreen();
  for (const [kind, pointerId, timeStamp, clientX = 0] of steps) {
    const event = new Event(`pointer${kind}`);
    const facts = { pointerId, timeStamp, clientX, clientY: 0, pointerType: 'touch' };
    for (const [name, value] of Object.entries(facts)) Object.defineProperty(event, name, { value });
    page.dispatchEvent(event);
  }
  expect(requestFullscreen).toHaveBeenCalledTimes(times);
});
