import { afterEach, expect, test, vi } from 'vitest';
import { createSignal } from '../base/signal.ts';
import type { MeRecord } from '../rules/me.ts';
import { followWhileAttached } from './follow.ts';

afterEach(() => vi.unstubAllGlobals());

test('an element that was in the page for less than a frame is no longer followed', async () => {
  vi.stubGlobal('requestAnimationFrame', () => 0); // The next frame is long in coming.
  const changed = createSignal<[MeRecord | null]>();
  const element = { isConnected: false };
  const heard = vi.fn();
  followWhileAttached(element as Element, { me: null, onChange: changed.on }, heard);
  element.isConnected = true;
  await null;
  element.isConnected = false;
  changed.tell(null);
  expect(heard).not.toHaveBeenCalled();
});
