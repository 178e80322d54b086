// Fakes an Android app around the built page: where the page comes from, and the plugins that the game asks for.
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { findArt } from '../../art/make.ts';

export const appOrigin = 'https://localhost';

/** What stays on the phone, however often the app is started. */
export type Phone = {
  keyStore: 'works' | 'fails' | 'never answers';
  kept: Map<string, string>;
};

type Bridge = { callPhone: (plugin: string, method: string, options: unknown) => Promise<unknown> };

/** Runs in the page. */
const buildBridge = () => {
  const promise = (...names: string[]) => names.map(name => ({ name, rtype: 'promise' }));
  const addListener = { name: 'addListener', rtype: 'callback' };
  Object.assign(globalThis, {
    androidBridge: {},
    Capacitor: {
      PluginHeaders: [
        { name: 'App', methods: [addListener, ...promise('exitApp')] },
        { name: 'Keyboard', methods: [addListener, ...promise('hide')] },
        { name: 'Preferences', methods: promise('get', 'set', 'remove') },
        { name: 'SecureStorage', methods: promise('get', 'set') },
      ],
      nativePromise: (globalThis as unknown as Bridge).callPhone,
      nativeCallback: async () => 'listener',
    },
  });
  navigator.clipboard.writeText = async () => {
    throw new DOMException('Write permission denied.', 'NotAllowedError');
  };
};

/** `arena.open({ origin: appOrigin, prepare: page => startApp(page, phone, folder) })` opens the page built in `folder`. */
export const startApp = async (page: Page, phone: Phone, folder: string) => {
  await page.context().grantPermissions(['local-network-access', 'clipboard-read']);
  await page.route(`${appOrigin}/**`, async route => {
    const file = new URL(route.request().url()).pathname.slice(1) || 'index.html';
    await route.fulfill({ path: (await findArt(file)) ?? join(folder, file) });
  });
  await page.exposeFunction(
    'callPhone',
    async (plugin: string, _: string, { key, value }: { key: string; value?: string }) => {
      if (plugin !== 'SecureStorage') return { value: null };
      if (phone.keyStore === 'never answers') await new Promise(() => {});
      if (phone.keyStore === 'fails') throw new Error('The key is gone.');
      if (value !== undefined) phone.kept.set(key, value);
      return { value: phone.kept.get(key) ?? null };
    },
  );
  await page.addInitScript(buildBridge);
};
