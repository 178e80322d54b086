import { CloseCode, getMessageBytes, Protocol } from '@colyseus/core';
import { hiddenPage, type Presence } from '../../src/rules/people/hub.ts';
import type { HubMessages } from '../../src/rules/wire.ts';
import { after } from '../frame/clock.ts';
import { afterCommit } from '../frame/database.ts';
import { hasHappened } from '../frame/happenings.ts';
import { unreadOf } from '../frame/shares.ts';
import type { GameClient } from './game-room.ts';
import { playerOf } from './players.ts';

type Search = { stadium: string; mode: string };

const connections = new Map<string, GameClient>();
const searches = new Map<string, Search>();
const matches = new Map<string, Search>();
const watchers = new Set<string>();
/** Those who would see a match that they are called to, each with what stops the wait for their next word. */
const inSight = new Map<string, () => void>();

/** A match would run over another one here, begin before anybody has come into the game, or not be seen. */
const screensWithoutCalls = ['boot', 'match', 'pairing', 'watch', hiddenPage];
/** A page says every ten seconds which screen it shows, and falls silent when it is hidden. */
const silentAfterMs = 25_000;

const changed = (player: string) => hasHappened('presenceChanged', { player });

const loseSightOf = (player: string) => {
  inSight.get(player)?.();
  return inSight.delete(player);
};

/** Who is here and what they do, for everybody who shows it. */
export const online = {
  /**
   * Returns the connection that no longer counts, if there are two. It is the new one when that was asked for first: on a
   * bad line it may arrive long after its page has given it up and connected anew.
   */
  connect(player: string, client: GameClient) {
    const before = connections.get(player);
    if (before && before.auth!.number! > client.auth!.number!) return client;
    connections.set(player, client);
    loseSightOf(player); // The new page has yet to say which screen it shows.
    changed(player);
    return before;
  },
  /** Only the connection that counts: an older one that was replaced says nothing about the player. */
  disconnect(player: string, client: GameClient) {
    if (connections.get(player) !== client) return false;
    connections.delete(player);
    loseSightOf(player);
    changed(player);
    return true;
  },
  /** The player's page shows this screen, or is hidden. */
  showsScreen(player: string, screen: unknown) {
    const wasInSight = loseSightOf(player);
    const isInSight = connections.has(player) && !screensWithoutCalls.some(one => one === screen);
    if (isInSight) {
      const fallSilent = () => loseSightOf(player) && changed(player);
      inSight.set(player, after(silentAfterMs, fallSilent));
    }
    if (isInSight !== wasInSight) changed(player);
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
  /** Only the match that counts: a player may have sat down in the next one before leaving the last. */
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
  sendAway: (player: string) => afterCommit(() => connections.get(player)?.leave(CloseCode.WITH_ERROR)),
  has: (player: string) => connections.has(player),
  deviceOf: (player: string) => connections.get(player)?.auth?.device,
  everybody: () => [...connections.keys()],
  isPlaying: (player: string) => matches.has(player),
};

/** What the player does, as far as the server knows. Which screen they look at doesn't matter here. */
export const activityOf = (player: string): Presence => {
  const match = matches.get(player);
  if (match) return { state: 'match', stadium: match.stadium, mode: match.mode };
  const search = searches.get(player);
  if (search) return { state: 'busy', stadium: search.stadium };
  if (watchers.has(player)) return { state: 'busy', mode: 'watch' };
  return { state: connections.has(player) ? 'free' : 'offline' };
};

/** What others are shown: a player is free only while they would see a match that they are called to. */
export const presenceOf = (player: string): Presence => {
  const activity = activityOf(player);
  return activity.state === 'free' && !inSight.has(player) ? { state: 'busy' } : activity;
};

/**
 * Sends a message to a player, once the change is written: `tell(player, 'notice', { kind: 'wallet' })`. Their page
 * hears it with `hub.on('notice', …)`. Players who aren't online hear nothing.
 */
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

/** After a change of anything that the player's badges count. */
export const tellUnread = (player: string) =>
  afterCommit(() => {
    if (connections.has(player)) tell(player, 'unread', unreadOf(playerOf(player)));
  });
