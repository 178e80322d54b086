/*
 * Checks that content written through one store is found by a second one, under an https address
 * even where the page itself has another scheme.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { chooseContentStore } from './stores.ts';

afterEach(() => vi.unstubAllGlobals());

/** Like a browser's, it takes only addresses of the web. */
const fakeCache = () => {
  const held = new Map<string, Response>();
  return {
    put: async (url: string, answer: Response) => {
      if (!url.startsWith('http')) throw new TypeError(`Request scheme of ${url} is unsupported`);
      held.set(url, answer);
    },
    // A response's body can be read only once, so each match hands out a copy.
    match: async (url: string) => held.get(url)?.clone(),
    delete: async (url: string) => held.delete(url),
    keys: async () => [...held.keys()].map(url => ({ url })),
  };
};

test.each([
  ['a browser', 'https://zorv.example', 'https://zorv.example/__content/manifest'],
  ['an app on Android', 'https://localhost', 'https://localhost/__content/manifest'],
  ['an app on an iPhone', 'capacitor://localhost', 'https://localhost/__content/manifest'],
])('%s finds its downloads at the next start, where they always were', async (_, origin, address) => {
  const cache = fakeCache();
  vi.stubGlobal('caches', { open: async () => cache });
  vi.stubGlobal('isSecureContext', true);
  // The pattern keeps only the scheme with its colon, as in `capacitor:`, which is the form of a
  // browser's `location.protocol`.
  vi.stubGlobal('location', { origin, protocol: origin.replace(/\/\/.*/, '') });
  await chooseContentStore('packs').put('manifest', Uint8Array.of(7));
  const later = chooseContentStore('packs');
  expect([await later.get('manifest'), await later.keys()]).toEqual([Uint8Array.of(7), ['manifest']]);
  // The single key also shows that the store's trial entry `probe` was deleted again.
  expect([later.lasting, await cache.keys()]).toEqual([true, [{ url: address }]]);
});
