import { registerPlugin } from '@capacitor/core';
import { nativePlugin } from '../device/native.ts';

type SecureStoragePlugin = {
  get(options: { key: string }): Promise<{ value: string | null }>;
  set(options: { key: string; value: string }): Promise<void>;
};

/** A place for one text that only this app can read. */
export type TextStore = { get(): Promise<string | null | undefined>; set(text: string): Promise<unknown> };

/** The phone's key store, or null where there is none, as in a browser. */
export const protectedStore = (key: string): TextStore | null => {
  const plugin = nativePlugin('SecureStorage', registerPlugin<SecureStoragePlugin>('SecureStorage'));
  return (
    plugin && { get: async () => (await plugin.get({ key })).value, set: value => plugin.set({ key, value }) }
  );
};
