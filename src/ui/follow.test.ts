import { afterEach, expect, test, vi } from 'vitest';
import { createSignal } from '../base/signal.ts';
import type { MeRecord } from '../rules/people/me.ts';
import { followWhileAttached } from './follow.ts';

afterEach(() => vi.unstubAllGlobals());

test('an element that was in the page for less than a frame is no longer followed', async () => {
  vi.stubGlobal('requestAnimationFrame', () => 0); // No frame comes while the test runs.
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

test('a sheet that is opened again and again over one screen leaves no listeners behind', () => {
  vi.stubGlobal('requestAnimationFrame', () => 0);
  const changed = createSignal<[MeRecord | null]>();
  for (let opened = 0; opened < 5; opened++) {
    const element = { isConnected: true };
    followWhileAttached(element as Element, { me: null, onChange: changed.on }, () => {});
    element.isConnected = false;
  }
  expect(changed.size).toBe(1);
});
