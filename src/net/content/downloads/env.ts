import { normalProfile } from '../../../device/profile.ts';
import type { KeyMap } from '../lists/pack-manifest.ts';
import type { ContentSettings } from './settings.ts';
import type { Bytes, ContentMeta, ContentStore } from './stores.ts';

/** Limits that may change while the game runs. A missing one is taken from the settings. */
export type ContentLimits = {
  maxParallel?: number;
  maxBackgroundParallel?: number;
  backgroundYieldMs?: number;
  urlKeepMs?: number;
  maxObjectUrls?: number;
};

/** Everything that the downloads need from outside. Tests pass their own. */
export type ContentEnv = {
  store: ContentStore;
  /** The stored record as it is, unchecked. */
  loadMeta(): unknown;
  saveMeta(meta: ContentMeta): void;
  fetch(url: string, options: { headers?: Record<string, string>; signal?: AbortSignal }): Promise<Response>;
  serverUrl(): string;
  /** Put before the paths of the app's own files. */
  baseUrl: string;
  keys: KeyMap;
  appVersion: string;
  now(): number;
  sleep(ms: number): Promise<void>;
  /** Waits for the next frame. */
  frame(): Promise<void>;
  digest(bytes: Bytes): Promise<string>;
  objectUrl(bytes: Bytes): string;
  revokeUrl(url: string): void;
  limits?(): ContentLimits;
  config?: Partial<ContentSettings>;
  urlKeepMs?: number;
};

export const limitsOf = (
  { limits, urlKeepMs = normalProfile.urlKeepMs }: ContentEnv,
  settings: ContentSettings,
) => {
  const given = limits?.() ?? {};
  const maxParallel = Math.max(1, Math.floor(given.maxParallel ?? settings.maxParallel));
  const background = Math.floor(given.maxBackgroundParallel ?? settings.maxBackgroundParallel);
  return {
    maxParallel,
    maxBackgroundParallel: Math.max(1, Math.min(maxParallel, background)),
    backgroundYieldMs: Math.max(0, Math.floor(given.backgroundYieldMs ?? settings.backgroundYieldMs)),
    urlKeepMs: Math.max(5000, Math.floor(given.urlKeepMs ?? urlKeepMs)),
    maxObjectUrls: Math.max(8, Math.floor(given.maxObjectUrls ?? settings.maxObjectUrls)),
  };
};
