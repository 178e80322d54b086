import { storedForTab } from '../../base/stored.ts';
import type { MatchWelcome } from '../../rules/match/messages.ts';
import type { MatchLinkConfig } from './config.ts';

export type LoggedMessage = { type: string; msg: unknown };

/** The seat that a reload takes again, or the end of a match that it shows again. */
export type StoredMatch = {
  /** Empty once the match has ended. */
  token: string;
  welcome: MatchWelcome;
  at: number;
  ended?: { at: number; messages: LoggedMessage[] };
};

export type TextStorage = { get(): string | null; set(text: string): void; remove(): void };

/** Survives a reload, not the closing of the page. */
export const pageStorage: (key: string) => TextStorage = storedForTab;

export const reconnectMs = (welcome: MatchWelcome | null, config: MatchLinkConfig) => {
  const seconds = Number(welcome?.config?.reconnectSeconds);
  return (seconds || config.fallbackReconnectSeconds) * 1000;
};

/** By the time that a match is put away, a rematch may have stored a seat of its own: that one stays. */
export const forgetStoredMatch = (storage: TextStorage, match: StoredMatch | null) => {
  if (match && storage.get() === JSON.stringify(match)) storage.remove();
};

/** The stored match, unless it is too old to come back to. */
export const readStoredMatch = (
  storage: TextStorage,
  config: MatchLinkConfig,
  now: number,
): StoredMatch | null => {
  const text = storage.get();
  if (!text) return null;
  let record: StoredMatch | null;
  try {
    record = JSON.parse(text);
  } catch {
    storage.remove();
    return null;
  }
  if (typeof record?.token !== 'string' || !record.welcome) return null;
  const { ended, at, welcome } = record;
  const stale = ended
    ? !Array.isArray(ended.messages) || now - ended.at > config.endShowMs
    : now - at > reconnectMs(welcome, config) + config.resumeSlackMs;
  if (!stale) return record;
  storage.remove();
  return null;
};
