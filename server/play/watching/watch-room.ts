import { CloseCode } from '@colyseus/core';
import { createCleanups } from '../../../src/base/cleanups.ts';
import { leagueName } from '../../../src/rules/competitions/leagues.ts';
import {
  hasStand,
  isOfLeague,
  type WatchMessages,
  watchKinds,
  watchRules,
} from '../../../src/rules/match/watch.ts';
import { after, now } from '../../frame/clock.ts';
import { afterCommit } from '../../frame/database.ts';
import type { Fields } from '../../frame/fields.ts';
import { refuse } from '../../frame/refusals.ts';
import { areKeptApart } from '../../players/blocks.ts';
import { type GameClient, GameRoom, type Seat } from '../../players/game-room.ts';
import { activityOf, online } from '../../players/online.ts';
import { playerOf } from '../../players/players.ts';
import { liveMatches, liveMatchOf } from '../live-match.ts';
import { type Broadcast, broadcastOf } from './broadcast.ts';
import { makeResidentMatches, presentResidentMatchId, residentBroadcast } from './resident-matches.ts';

/** After the end the screens have all that they need. */
const lingerMs = 5000;
const windowMs = watchRules.emojiSeconds * 1000;

type Watcher = { player: string; name: string };

/** When each player has sent their last faces. It outlives their place, so that coming back brings no new ones. */
const facesAt = new Map<string, number[]>();

const isRecent = (moment: number) => moment + windowMs > now();

const stands = new Map<string, WatchRoom>();

export const watcherCount = (match: string) => stands.get(match)?.watcherCount ?? 0;

/** Neither goes on watching the other. */
export const endWatchingBetween = (one: string, other: string) => {
  for (const stand of stands.values()) {
    stand.part(one, other);
    stand.part(other, one);
  }
};

/** A fun room's card leads to its match through its host, also when the host has left it to a team-mate. */
const matchWith = (who: unknown) =>
  (typeof who === 'string' && liveMatchOf(who)) ||
  [...liveMatches.values()].find(
    ({ state, booking }) => !state.ending && booking.players.some(({ player }) => player === who),
  );

/** The match of a player, or that of a resident on TV. */
const broadcastWith = (who: unknown): Broadcast => {
  const live = matchWith(who);
  if (live) return hasStand(live.booking.setup.mode) ? broadcastOf(live) : refuse('watchNotWatchable');
  const onAir = residentBroadcast();
  return onAir?.players.some(id => id === who) ? onAir : refuse('watchNotPlaying');
};

const mustBeWelcome = (watcher: string, { id, players, isOver }: Broadcast) => {
  const { maxWatchers: max } = watchRules;
  if (isOver()) refuse('watchEnded');
  if (players.includes(watcher)) refuse('watchSelf');
  if (['busy', 'match'].includes(activityOf(watcher).state)) refuse('watchBusy');
  if (players.some(player => areKeptApart(watcher, player))) refuse('watchBlocked');
  if (watcherCount(id) >= max) refuse('watchFull', { max });
};

/** Whichever of its players is asked for, all who watch a match sit in one room. */
export const watchRoomKey = ({ player }: Fields) =>
  matchWith(player)?.booking.setup.matchId ?? presentResidentMatchId();

/** The stand of one match. Its players have heard of everything before anybody in here does. */
export class WatchRoom extends GameRoom {
  #match!: Broadcast;
  readonly #watchers = new Map<GameClient, Watcher>();
  readonly #cleanups = createCleanups();

  static override async onAuth(token: string, options: Fields): Promise<Seat> {
    const seat = await GameRoom.onAuth(token, options);
    if (!matchWith(options.player)) await makeResidentMatches();
    mustBeWelcome(seat.player, broadcastWith(options.player));
    return seat;
  }

  override onCreate({ player }: Fields) {
    const match = broadcastWith(player);
    this.#match = match;
    stands.set(match.id, this);
    this.#cleanups.add(
      () => stands.get(match.id) === this && stands.delete(match.id),
      match.follow(({ t, msg }) => {
        this.broadcast(watchKinds[t], msg);
        // The player's page may have been loaded anew, and has missed what was said meanwhile.
        if (t === 'peer' && msg.state === 'back') this.#tellCount();
        if (t === 'over') this.#cleanups.add(after(lingerMs, () => void this.disconnect()));
      }),
    );
    this.onMessage('emoji', (client: GameClient, message) => this.#cheer(client, Object(message).id));
    this.onMessage('leave', (client: GameClient) => this.#letGo(client));
  }

  override onJoin(client: GameClient) {
    super.onJoin(client);
    const { player } = client.auth!;
    const match = this.#match;
    mustBeWelcome(player, match); // Much may have changed since the seat was reserved.
    this.#watchers.set(client, { player, name: playerOf(player).name });
    online.watch(player, true);
    this.#send(client, 'watchWelcome', {
      ...match.opening(),
      ...(isOfLeague(match.mode) && { leagueName: leagueName(match) }),
      rules: watchRules,
      count: this.#watchers.size,
    });
    this.#tellCount();
  }

  override onLeave(client: GameClient) {
    this.#letGo(client);
  }

  override onDispose() {
    for (const [player, moments] of facesAt) if (!moments.some(isRecent)) facesAt.delete(player);
    this.#cleanups.run();
    super.onDispose();
  }

  get watcherCount() {
    return this.#watchers.size;
  }

  part(watcher: string, player: string) {
    if (!this.#match.players.includes(player)) return;
    for (const [client, seat] of this.#watchers)
      if (seat.player === watcher) afterCommit(() => client.leave(CloseCode.WITH_ERROR));
  }

  #send<Kind extends keyof WatchMessages>(client: GameClient, kind: Kind, message: WatchMessages[Kind]) {
    client.send<string>(kind, message);
  }

  #letGo(client: GameClient) {
    const watcher = this.#watchers.get(client);
    if (!watcher) return;
    this.#watchers.delete(client);
    online.watch(watcher.player, false);
    this.#tellCount();
    // Whoever stays on would look on without being counted.
    this.#cleanups.add(after(1000, () => client.leave()));
  }

  #tellCount() {
    const message = { count: this.#watchers.size };
    this.broadcast('watchCount', message);
    this.#match.tellPlayers({ kind: 'watchers', message });
  }

  #cheer(client: GameClient, id: number) {
    const watcher = this.#watchers.get(client);
    if (!watcher || !Number.isInteger(id) || id < 0 || id >= watchRules.emojis) return;
    const at = now();
    const sent = (facesAt.get(watcher.player) ?? []).filter(isRecent);
    const freeInMs = (sent[0] ?? at) + windowMs - at;
    if (sent.length >= watchRules.emojiMax) return this.#send(client, 'watchSlow', { againInMs: freeInMs });
    facesAt.set(watcher.player, [...sent, at]);
    const message = { id, name: watcher.name };
    this.#send(client, 'watchEmojiAck', {
      id,
      remaining: watchRules.emojiMax - sent.length - 1,
      resetInMs: freeInMs,
    });
    this.broadcast('watchEmoji', message, { except: client });
    this.#match.tellPlayers({ kind: 'watcherFace', message });
  }
}
