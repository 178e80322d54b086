import { getMessageBytes, Protocol } from '@colyseus/core';
import type { Presence } from '../../src/rules/hub.ts';
import type { HubMessages } from '../../src/rules/wire.ts';
import { afterCommit } from '../frame/database.ts';
import { happened } from '../frame/happenings.ts';
import { unreadOf } from '../frame/shares.ts';
import type { GameClient } from './game-room.ts';
import { playerOf } from './players.ts';

type Search = { stadium: string; mode: string };

const connections = new Map<string, GameClient>();
const searches = new Map<string, Search>();
const matches = new Map<string, Search>();
const watchers = new Set<string>();

const changed = (player: string) => happened('presenceChanged', { player });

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
  watch(player: string, watching: boolean) {
    if (watching) watchers.add(player);
    else watchers.delete(player);
    changed(player);
  },
  has: (player: string) => connections.has(player),
  deviceOf: (player: string) => connections.get(player)?.auth?.device,
  everybody: () => [...connections.keys()],
  isPlaying: (player: string) => matches.has(player),
};

export const presenceOf = (player: string): Presence => {
  const match = matches.get(player);
  if (match) return { state: 'match', stadium: match.stadium, mode: match.mode };
  const search = searches.get(player);
  if (search) return { state: 'busy', stadium: search.stadium };
  if (watchers.has(player)) return { state: 'busy', mode: 'watch' };
  return { state: connections.has(player) ? 'free' : 'offline' };
};

/** Sends a message to the player's hub once the change stands. Whoever isn't there hears nothing. */
export const tell = <Kind extends keyof HubMessages>(
  player: string,
  kind: Kind,
  message: HubMessages[Kind],
) => afterCommit(() => connections.get(player)?.send(kind, message));

/** The same for many, packed once. */
export const tellMany = <Kind extends keyof HubMessages>(
  players: string[],
  kind: Kind,
  message: HubMessages[Kind],
) =>
  afterCommit(() => {
    const bytes = getMessageBytes.raw(Protocol.ROOM_DATA, kind, message);
    for (const player of players) connections.get(player)?.enqueueRaw(bytes);
  });

/** After a change of anything that his badges count. */
export const tellUnread = (player: string) =>
  afterCommit(() => {
    if (connections.has(player)) tell(player, 'unread', unreadOf(playerOf(player)));
  });
