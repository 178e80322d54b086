import type { Presence } from '../../src/net/hub-messages.ts';
import type { GameClient } from './game-room.ts';

type Search = { stadium: string; mode: string };

const connections = new Map<string, GameClient>();
const searches = new Map<string, Search>();
const matches = new Map<string, Search>();
const listeners = new Set<(player: string) => void>();

const changed = (player: string) => {
  for (const listener of listeners) listener(player);
};

/** Who is here and what he does, for everybody who shows it. */
export const online = {
  connect(player: string, client: GameClient) {
    const before = connections.get(player);
    connections.set(player, client);
    changed(player);
    return before;
  },
  /** Only the connection that counts: an older one that was replaced says nothing about the player. */
  disconnect(player: string, client: GameClient) {
    if (connections.get(player) !== client) return false;
    connections.delete(player);
    changed(player);
    return true;
  },
  search(player: string, search: Search | null) {
    if (search) searches.set(player, search);
    else searches.delete(player);
    changed(player);
  },
  play(player: string, match: Search) {
    matches.set(player, match);
    changed(player);
  },
  /** Only the match that counts: he may have sat down in the next one before he leaves the last. */
  endPlay(player: string, match: Search) {
    if (matches.get(player) !== match) return;
    matches.delete(player);
    changed(player);
  },
  isPlaying: (player: string) => matches.has(player),
  onChange: (listener: (player: string) => void) => void listeners.add(listener),
};

export const presenceOf = (player: string): Presence => {
  const match = matches.get(player);
  if (match) return { state: 'match', stadium: match.stadium, mode: match.mode };
  const search = searches.get(player);
  if (search) return { state: 'busy', stadium: search.stadium };
  return { state: connections.has(player) ? 'free' : 'offline' };
};

/** Sends a message to the player's hub; false when he isn't there. */
export const tell = (player: string, kind: string, payload: object): boolean => {
  const client = connections.get(player);
  client?.send(kind, payload);
  return client !== undefined;
};
