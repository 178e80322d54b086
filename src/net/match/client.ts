import { createSignal } from '../../base/signal.ts';
import { wait } from '../../base/wait.ts';
import type { MatchWelcome } from '../../rules/match/messages.ts';
import type { MatchedSeat, MatchMode, QueueMessages, QueueOptions } from '../../rules/match/seats.ts';
import type { ErrorReply } from '../../rules/refusals.ts';
import { joinErrorBody, MatchJoinError } from '../join-error.ts';
import { serverOrigin } from '../origin.ts';
import { createRoomClient, endWhenSilent, type GameRoom, type RoomClient } from '../room-client.ts';
import { session } from '../session.ts';
import { appVersion } from '../version.ts';
import { type MatchLinkConfig, matchLinkConfig } from './config.ts';
import { LinkEmitter } from './emitter.ts';
import { createEndedLink } from './ended-link.ts';
import { createMatchLink, type MatchLink } from './link.ts';
import { longestSeatMs, pageStorage, readStoredMatch, reconnectMs, type TextStorage } from './store.ts';

export type QueueWish = {
  stadium: string;
  mode?: MatchMode;
  /** The screen's width divided by its height. */
  aspect: number;
  /** Whether the player's screen can show a pairing. */
  pairing?: boolean;
  league?: boolean;
};

type QueueAnswers = Partial<QueueMessages>;

/** A running search for an opponent. */
export type QueueHandle = {
  readonly last: QueueAnswers;
  on<Kind extends keyof QueueMessages>(
    kind: Kind,
    handler: (message: QueueMessages[Kind]) => void,
  ): () => void;
  /** Called when the search ends without an opponent. */
  onClosed(listener: (error: ErrorReply) => void): () => void;
  cancel(): Promise<void>;
};

const followQueue = (room: GameRoom): QueueHandle => {
  room.reconnection.enabled = false;
  endWhenSilent(room);
  const last: QueueAnswers = {};
  const emitter = new LinkEmitter();
  let left = false;
  /** An opponent was found or the player has stopped searching, so the end of the room isn't reported. */
  let settled = false;

  room.onMessage('*', (type, payload) => {
    const kind = type as keyof QueueAnswers;
    if (!['pairing', 'queued', 'matched', 'stopped'].includes(kind)) return;
    last[kind] = payload;
    if (kind === 'matched') settled = true;
    emitter.emit(kind, payload);
  });
  room.onLeave(() => {
    left = true;
    if (settled) return;
    settled = true;
    emitter.emit('closed', last.stopped?.error ?? { error: 'noNetwork' });
  });

  return {
    last,
    on: (kind, handler) => emitter.on(kind, handler),
    onClosed: listener => emitter.on('closed', listener),
    async cancel() {
      if (left) return;
      left = true;
      settled = true;
      if (room.connection.isOpen) await room.leave().catch(() => {});
    },
  };
};

/** The room client's code for a seat that the room no longer keeps. */
const lapsedCode = 524;

type ClientParts = {
  serverUrl: () => string;
  token: () => Promise<string>;
  refresh: () => Promise<unknown>;
  version: string;
  config?: MatchLinkConfig;
  storage?: TextStorage;
  makeClient?: (origin: string) => RoomClient;
  clock?: () => number;
};

export const createMatchClient = (parts: ClientParts) => {
  const {
    serverUrl,
    token,
    refresh,
    version,
    config = matchLinkConfig,
    makeClient = createRoomClient,
  } = parts;
  const { storage = pageStorage(config.storeKey), clock = Date.now } = parts;
  let made: { origin: string; client: RoomClient } | null = null;

  const roomClient = () => {
    const origin = serverUrl();
    if (made?.origin !== origin) made = { origin, client: makeClient(origin) };
    return made.client;
  };

  const join = async (options: QueueOptions) => {
    const client = roomClient();
    client.setToken(await token());
    return client.joinOrCreate('queue', options);
  };

  /** Tries again while only the line is at fault, for as long as the room may keep the seat. */
  const insist = async (sitDown: () => Promise<GameRoom>, keptUntil: number) => {
    const { minDelayMs, maxDelayMs } = config.reconnect;
    for (let delay = minDelayMs; ; delay = Math.min(delay * 2, maxDelayMs)) {
      try {
        return await sitDown();
      } catch (error) {
        if (joinErrorBody(error).error !== 'noNetwork' || clock() > keptUntil) throw error;
      }
      await wait(delay);
    }
  };

  const linked = createSignal<[link: MatchLink, how: { resumed: boolean }]>();
  const announce = (link: MatchLink, resumed: boolean) => {
    linked.tell(link, { resumed });
    return link;
  };

  const linkOf = (room: GameRoom, welcome: MatchWelcome | null) =>
    announce(
      createMatchLink({
        room,
        welcome,
        storage,
        config,
        clock,
        reconnect: seat => roomClient().reconnect(seat),
      }),
      welcome !== null,
    );

  return {
    /** Called with every seat that is taken or taken again, before the caller gets it. */
    onLink: linked.on,

    /** Searches for an opponent. Fails with a `MatchJoinError`. */
    async queue({ stadium, mode = 'normal', aspect, pairing, league }: QueueWish): Promise<QueueHandle> {
      const options: QueueOptions = {
        stadium,
        mode,
        aspect,
        version,
        ...(pairing && { pairing: true }),
        ...(league !== undefined && { league }),
      };
      try {
        return followQueue(
          await join(options).catch(async error => {
            if (joinErrorBody(error).error !== 'login') throw error;
            await refresh();
            return join(options);
          }),
        );
      } catch (error) {
        throw new MatchJoinError(joinErrorBody(error));
      }
    },

    /** Takes the reserved seat. The search ends, even if the seat can't be taken. */
    async seat(matched: Pick<MatchedSeat, 'reservation'>, handle?: QueueHandle): Promise<MatchLink> {
      try {
        const takeSeat = () => roomClient().takeSeat(matched.reservation);
        return linkOf(await insist(takeSeat, clock() + longestSeatMs(null, config)), null);
      } catch (error) {
        const isLapsed = Object(error).code === lapsedCode;
        throw new MatchJoinError(isLapsed ? { error: 'roomNotOpen' } : joinErrorBody(error));
      } finally {
        void handle?.cancel();
      }
    },

    /** The match that a reloaded page can return to, and how long its seat is certainly kept. */
    get storedSeat(): { welcome: MatchWelcome; keptForMs: number } | null {
      const now = clock();
      const stored = readStoredMatch(storage, config, now);
      if (!stored) return null;
      const { welcome, at, ended } = stored;
      return { welcome, keptForMs: ended ? Infinity : Math.max(0, at + reconnectMs(welcome, config) - now) };
    },

    async resumeStored(): Promise<MatchLink | null> {
      const stored = readStoredMatch(storage, config, clock());
      if (!stored) return null;
      if (stored.ended) return announce(createEndedLink(stored, storage), true);
      try {
        const { token, welcome, at } = stored;
        const comeBack = () => roomClient().reconnect(token);
        return linkOf(await insist(comeBack, at + longestSeatMs(welcome, config)), welcome);
      } catch {
        storage.remove();
        return null;
      }
    },

    forgetStored: () => storage.remove(),
  };
};

export type MatchClient = ReturnType<typeof createMatchClient>;

export const matchClient: MatchClient = createMatchClient({
  serverUrl: serverOrigin,
  token: session.token,
  refresh: session.refresh,
  version: appVersion,
});
