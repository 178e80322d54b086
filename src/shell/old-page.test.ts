import { afterEach, expect, test, vi } from 'vitest';
import { createSignal } from '../base/signal.ts';
import { renewOldPage } from './old-page.ts';

const reload = vi.fn();
afterEach(() => {
  vi.unstubAllGlobals();
  reload.mockClear();
});

const pageWith = (script: string) => `<script type="module" crossorigin src="./assets/${script}"></script>`;

/** A tab with the script `old.js`, and what the server now answers to a reload. */
const openTab = (answer: () => Response) => {
  const page = new EventTarget();
  vi.stubGlobal('document', { querySelector: () => ({ getAttribute: () => './assets/old.js' }) });
  vi.stubGlobal('location', { reload, href: 'https://game.test/' });
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  vi.stubGlobal('fetch', async () => answer());
  const changed = createSignal<[null]>();
  const router = { current: 'lobby', top: null, onChange: changed.on };
  renewOldPage(router);
  return {
    async lackScript() {
      page.dispatchEvent(new Event('vite:preloadError'));
      await new Promise(setImmediate);
    },
    async show(current: string) {
      router.current = current;
      changed.tell(null);
      await new Promise(setImmediate);
    },
  };
};

test.each([
  ['a newer page', () => new Response(pageWith('new.js')), 1],
  ['the same page', () => new Response(pageWith('old.js')), 0],
  ['an error page of a proxy, as if all were well', () => new Response('<h1>Back soon</h1>'), 0],
  ['nothing', () => Promise.reject(new TypeError('Failed to fetch')) as never, 0],
])('a page that lacks a script, and whose server answers with %s', async (_, answer, times) => {
  await openTab(answer).lackScript();
  expect(reload).toHaveBeenCalledTimes(times);
});

test('a page that lacks a script while its player is being paired begins anew only when they leave the result', async () => {
  const tab = openTab(() => new Response(pageWith('new.js')));
  await tab.show('pairing');
  await tab.lackScript();
  await tab.show('match');
  expect(reload).not.toHaveBeenCalled();
  await tab.show('lobby');
  expect(reload).toHaveBeenCalledOnce();
});
