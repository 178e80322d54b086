import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createSignal } from '../base/signal.ts';
import { createSession } from '../net/session.ts';
import { sessionKey } from '../net/session-store.ts';
import type { Shell } from './context.ts';
import { followOtherTabs } from './other-tabs.ts';

const storedAs = (secret: string | null) => JSON.stringify({ secret, device: 'web-1' });
const reload = vi.fn();

beforeEach(() => {
  reload.mockClear();
  const page = new EventTarget();
  vi.stubGlobal('document', Object.assign(new EventTarget(), { hidden: false }));
  vi.stubGlobal('location', { reload });
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  vi.stubGlobal('dispatchEvent', page.dispatchEvent.bind(page));
});
afterEach(() => vi.unstubAllGlobals());

const openTab = (secret: string | null) => {
  let text: string | null = storedAs(secret);
  const storage = {
    get: () => text,
    set: (next: string) => void (text = next),
    remove: () => void (text = null),
  };
  const session = createSession({ api: { call: vi.fn() }, storage });
  const changed = createSignal();
  const router = { current: 'lobby', top: { quiet: false }, onChange: changed.on };
  followOtherTabs({ session, router } as unknown as Shell);
  return {
    show(current: string, quiet = false) {
      Object.assign(router, { current, top: { quiet } });
      changed.tell();
    },
    hide(hidden: boolean) {
      Object.assign(document, { hidden });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    otherTabStores(next: string | null) {
      text = storedAs(next);
      dispatchEvent(Object.assign(new Event('storage'), { key: sessionKey }));
    },
  };
};

test.each([
  ['logs out', 'anna', null, 1],
  ['logs in as somebody else', 'anna', 'ben', 1],
  ['logs in, while nobody is logged in here', null, 'ben', 1],
  ['stores something else about the same player', 'anna', 'anna', 0],
])('when another tab %s', (_, here, there, times) => {
  openTab(here).otherTabStores(there);
  expect(reload).toHaveBeenCalledTimes(times);
});

test('a page begins anew only when it is seen and nobody plays there', () => {
  const tab = openTab('anna');
  tab.hide(true);
  tab.otherTabStores('ben');
  tab.show('pairing');
  tab.hide(false);
  tab.show('match', true);
  expect(reload).not.toHaveBeenCalled();
  tab.show('lobby');
  expect(reload).toHaveBeenCalledOnce();
});
