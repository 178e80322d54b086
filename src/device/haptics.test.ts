/*
 * Checks both what `vibrate` returns and whether it reaches the page's stubbed vibration. The
 * mocked native module offers no plugin unless a test supplies one, and each test sets the stored
 * settings before it calls `vibrate`.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { type HapticKind, vibrate } from './haptics.ts';
import { nativePlugin } from './native.ts';

vi.mock('./native.ts', () => ({ Haptics: {}, nativePlugin: vi.fn(() => null) }));

const page = vi.fn((_pattern: number[]) => true);
const settings = (text: string | null) => {
  vi.stubGlobal('navigator', { vibrate: page });
  vi.stubGlobal('localStorage', { getItem: () => text });
};

afterEach(() => {
  vi.unstubAllGlobals();
  page.mockClear();
});

test.each([
  ['nudge', null, true],
  ['nudge', '{"vibration":false}', false],
  ['nudge', 'not json', true],
  ['earthquake', null, false],
])('%s with the settings %s: %s', (kind, stored, started) => {
  settings(stored);
  expect(vibrate(kind as HapticKind)).toBe(started);
  expect(page).toHaveBeenCalledTimes(started ? 1 : 0);
});

test('a phone whose plugin refuses still vibrates through its web view', async () => {
  settings(null);
  vi.mocked(nativePlugin).mockReturnValueOnce({
    vibratePattern: () => Promise.reject(new Error('no motor')),
  });
  expect(vibrate('ready')).toBe(true);
  // The rejection is handled only after `vibrate` has returned, so the page call has to be polled
  // for.
  await expect.poll(() => page).toHaveBeenCalledWith([45]);
});
