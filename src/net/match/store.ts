import { storedForTab } from '../../base/stored.ts';
import type { MatchWelcome } from '../../rules/match/messages.ts';
import type { MatchLinkConfig } from './config.ts';

export type LoggedMessage = { type: string; msg: unknown };

/** A seat that a reloaded page takes again, or the result of a match that it shows again. */
export type StoredMatch = {
  /** Empty when the match has ended. */
  token: string;
  welcome: MatchWelcome;
  at: number;
  ended?: { at: number; messages: LoggedMessage[] };
};

export type TextStorage = { get(): string | null; set(text: string): void; remove(): void };

/** Storage that is kept when the page is reloaded, but not when it is closed. */
export const pageStorage: (key: string) => TextStorage = storedForTab;

export const reconnectMs = (welcome: MatchWelcome | null, config: MatchLinkConfig) => {
  const seconds = Number(welcome?.config?.reconnectSeconds);
  return (seconds || config.fallbackReconnectSeconds) * 1000;
};

/** How long after its last word a room may still keep the seat. */
export const longestSeatMs = (welcome: MatchWelcome | null, config: MatchLinkConfig) =>
  reconnectMs(welcome, config) + config.resumeSlackMs;

/** Forgets a match that is over. If a rematch has stored its own seat meanwhile, that one is kept. */
export const forgetStoredMatch = (storage: TextStorage, match: StoredMatch | null) => {
  if (match && storage.get() === JSON.stringify(match)) storage.remove();
};

/** The stored match. Returns null if it is too old to return to. */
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
    : now - at > longestSeatMs(welcome, config);
  if (!stale) return record;
  storage.remove();
  return null;
};
