import { Capacitor, registerPlugin } from '@capacitor/core';

/** A listener on a native event; `remove` takes it off. */
export type ListenerHandle = { remove(): Promise<void> };

export type AppPlugin = {
  addListener(event: 'pause' | 'resume' | 'backButton', listener: () => void): Promise<ListenerHandle>;
  exitApp(): Promise<void>;
};

export type PreferencesPlugin = {
  get(options: { key: string }): Promise<{ value: string | null }>;
  set(options: { key: string; value: string }): Promise<void>;
  remove(options: { key: string }): Promise<void>;
};

/** The device's key store. */
export type SecureStoragePlugin = {
  get(options: { key: string }): Promise<{ value: string | null }>;
  set(options: { key: string; value: string }): Promise<void>;
};

export type HapticsPlugin = {
  vibratePattern(options: { kind: string; pattern: number[] }): Promise<void>;
};

export type FrameRatePlugin = {
  /** Answers with the screen mode that the device chose. */
  set(options: { fps: 60 | 120 }): Promise<unknown>;
};

export type PowerThermalPlugin = {
  getState(): Promise<unknown>;
  addListener(event: 'stateChange', listener: (state: unknown) => void): Promise<ListenerHandle>;
};

export type KeyboardPlugin = {
  hide(): Promise<void>;
  addListener(
    event: 'keyboardWillShow' | 'keyboardDidShow' | 'keyboardWillHide',
    listener: (info: { keyboardHeight?: number }) => void,
  ): Promise<ListenerHandle>;
};

/** Only `info` is used here. The plugin's other calls belong to the code that installs updates. */
export type WebUpdatePlugin = { info(): Promise<{ nativeVersion?: number }> };

const silentListener = async () => ({ remove: async () => {} });

// In a browser these two do nothing. The page's own visibility and storage take their place.
export const App = registerPlugin<AppPlugin>('App', {
  web: { addListener: silentListener, exitApp: async () => {} },
});
export const Preferences = registerPlugin<PreferencesPlugin>('Preferences', {
  web: { get: async () => ({ value: null }), set: async () => {}, remove: async () => {} },
});

// These exist only inside the phone app: ask `isNativeApp` or `nativePlugin` before calling them.
export const SecureStorage = registerPlugin<SecureStoragePlugin>('SecureStorage');
export const Haptics = registerPlugin<HapticsPlugin>('Haptics');
export const FrameRate = registerPlugin<FrameRatePlugin>('FrameRate');
export const PowerThermal = registerPlugin<PowerThermalPlugin>('PowerThermal');
export const Keyboard = registerPlugin<KeyboardPlugin>('Keyboard');
export const WebUpdate = registerPlugin<WebUpdatePlugin>('WebUpdate');

type PageWithBridge = { Capacitor?: { isNativePlatform?(): boolean } };

/** True only inside the phone app. */
export const isNativeApp = (page: PageWithBridge = globalThis as PageWithBridge): boolean => {
  try {
    return page.Capacitor?.isNativePlatform?.() === true;
  } catch {
    return false;
  }
};

/** The plugin's handle when this phone app has the plugin, else null. */
export const nativePlugin = <Plugin>(name: string, plugin: Plugin): Plugin | null =>
  isNativeApp() && Capacitor.isPluginAvailable(name) ? plugin : null;

export const webUpdatePlugin = () => nativePlugin('WebUpdate', WebUpdate);

export const isPageHidden = (page: Document = document) => page.hidden || page.visibilityState === 'hidden';

export const appLifecycle = {
  onPause: (callback: () => void) => App.addListener('pause', callback),
  onResume: (callback: () => void) => App.addListener('resume', callback),
};
export type AppLifecycle = typeof appLifecycle;
