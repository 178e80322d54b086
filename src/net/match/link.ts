import { createSignal } from '../../base/signal.ts';
import type {
  Marks,
  MatchInputs,
  MatchMessages,
  MatchResume,
  MatchWelcome,
  Score,
} from '../../rules/match/messages.ts';
import type { MatchVerdict } from '../../rules/match/results.ts';
import { type GameRoom, leaveQuietly } from '../room-client.ts';
import type { MatchLinkConfig } from './config.ts';
import { LinkEmitter } from './emitter.ts';
import {
  forgetStoredMatch,
  type LoggedMessage,
  reconnectMs,
  type StoredMatch,
  type TextStorage,
} from './store.ts';

export type LinkState = 'open' | 'cut' | 'closed';

type LinkListener = (state: LinkState, code?: number) => void;
type Heard = {
  [Kind in keyof MatchMessages]: [kind: Kind, message: MatchMessages[Kind]];
}[keyof MatchMessages];
type AnyListener = (...heard: Heard) => void;

/** The game's hold on a seated match, live or as the record of one that has ended. */
export type MatchLink = {
  readonly welcome: MatchWelcome | null;
  readonly state: LinkState;
  /** The last ping time in ms. */
  readonly rtt: number | null;
  /** How long nothing was heard. */
  readonly quietMs: number;
  on<Kind extends keyof MatchMessages>(
    kind: Kind,
    handler: (message: MatchMessages[Kind]) => void,
  ): () => void;
  /** Hears everything, what has been said so far first. */
  onAny(listener: AnyListener): () => void;
  send<Kind extends keyof MatchInputs>(kind: Kind, message?: MatchInputs[Kind]): void;
  onLink(listener: LinkListener): () => void;
  onPing(listener: (ms: number) => void): () => void;
  /** From now on the link keeps trying for as long as the server keeps the seat. */
  holdSeat(): void;
  /** Reconnects a cut link at once. */
  retry(): void;
  leave(): Promise<void>;
  close(): void;
};

export type LinkParts = {
  room: GameRoom;
  /** Known already when a stored seat was taken again. */
  welcome: MatchWelcome | null;
  reconnect: (token: string) => Promise<GameRoom>;
  storage: TextStorage;
  config: MatchLinkConfig;
  clock?: () => number;
};

/** Left on purpose, server closed, closed with an error, and the room client's own attempts failed. */
const stopCodes = [4000, 4001, 4002, 4003];
const reconnectFailed = 4003;
/** Tells the room client to treat the connection as dropped. */
const comeBackCode = 4010;

const seatWriteGapMs = 1000;

const quietly = (work: () => void) => {
  try {
    work();
  } catch {
    // A connection on its way out may refuse anything; its leave is what counts.
  }
};

/** The server has given the seat away, as opposed to being out of reach. */
const isRefusal = (error: unknown) => {
  const code = (error as { code?: unknown } | null)?.code;
  return typeof code === 'number' && ((code >= 400 && code <= 499) || (code >= 520 && code <= 526));
};

type ScoreMemo = { score: Score; marks: Marks; kick: number; round: number };

export const createMatchLink = (parts: LinkParts): MatchLink => {
  const { reconnect, storage, config, clock = Date.now } = parts;
  let { room, welcome } = parts;
  let state: LinkState = 'open';
  let heardAt = clock();
  let rtt: number | null = null;
  /** This side has ended the link: whatever still arrives is ignored. */
  let done = false;
  let ended: StoredMatch | null = null;
  let over = false;
  let returning = false;
  let held = false;
  let seatWrittenAt = Number.NEGATIVE_INFINITY;
  let stored: StoredMatch | null = null;
  let memo: ScoreMemo | null = null;
  const log: LoggedMessage[] = [];
  const emitter = new LinkEmitter();
  const anyListeners = createSignal<Heard>();
  const linkListeners = createSignal<Parameters<LinkListener>>();
  const pingListeners = createSignal<[ms: number]>();

  const setState = (next: LinkState, code?: number) => {
    if (state === next || state === 'closed') return;
    state = next;
    linkListeners.tell(next, code);
  };

  const store = (match: StoredMatch) => {
    stored = match;
    storage.set(JSON.stringify(match));
  };

  const writeSeat = (force = false) => {
    const now = clock();
    if (!welcome || done || over || (!force && now - seatWrittenAt < seatWriteGapMs)) return;
    seatWrittenAt = now;
    store({ token: room.reconnectionToken, welcome, at: now });
  };

  const rememberScore = (message: Partial<ScoreMemo>) => {
    const { score, marks, kick, round } = message;
    if (!score || !marks) return;
    memo = { score, marks, kick: Number(kick) || memo?.kick || 0, round: Number(round) || memo?.round || 0 };
  };

  /** So that a reload shows the end again instead of an empty seat. */
  const writeEnd = (verdict: MatchVerdict) => {
    over = true;
    if (!welcome || done) return forgetStoredMatch(storage, stored);
    const now = clock();
    const lastState: MatchResume = {
      you: verdict.you,
      matchId: verdict.matchId,
      phase: 'over',
      paused: false,
      kick: memo?.kick ?? 0,
      round: memo?.round ?? 0,
      suddenDeath: false,
      shooter: null,
      score: verdict.score,
      marks: memo?.marks ?? { home: [], away: [] },
      runUp: null,
      shot: null,
      lastResult: null,
      comebacksLeft: 0,
      opponentConnected: true,
    };
    const messages = [
      { type: 'resume', msg: lastState },
      { type: 'matchEnd', msg: verdict },
    ];
    ended = { token: '', welcome, at: now, ended: { at: now, messages } };
    store(ended);
  };

  const greet = (message: MatchWelcome) => {
    welcome = message;
    writeSeat(true);
    if (!over && room.connection.isOpen) quietly(() => room.send('clientCaps', { woodworkVar: true }));
  };

  // biome-ignore lint/suspicious/noExplicitAny: the kind says what a message holds
  const receive = (kind: keyof MatchMessages, message: any) => {
    if (done) return;
    heardAt = clock();
    if (state === 'cut') setState('open');
    if (kind === 'ping') room.send('pong', { n: message?.n });
    if (kind === 'roundResult' || kind === 'resume') rememberScore(message ?? {});
    if (kind === 'welcome') greet(message);
    else if (kind === 'matchEnd') writeEnd(message);
    else if (kind === 'matchExtra' && ended?.ended) {
      ended.ended.messages.push({ type: kind, msg: message });
      store(ended);
    } else writeSeat();
    log.push({ type: kind, msg: message });
    anyListeners.tell(...([kind, message] as Heard));
    emitter.emit(kind, message);
  };

  const wire = (current: GameRoom) => {
    const { minDelayMs, maxDelayMs, maxRetries } = config.reconnect;
    Object.assign(current.reconnection, {
      enabled: true,
      minUptime: 0,
      minDelay: minDelayMs,
      maxDelay: maxDelayMs,
      maxRetries,
    });
    current.onMessage('*', (kind, message) => {
      if (room === current) receive(kind as keyof MatchMessages, message);
    });
    current.onDrop(() => {
      if (room === current && !done) setState('cut');
    });
    current.onReconnect(() => {
      if (done) return leaveQuietly(current);
      if (room !== current) return;
      heardAt = clock();
      setState('open');
      writeSeat(true);
      // The room gets its new token only after this event: the one just written is used up.
      queueMicrotask(() => writeSeat(true));
    });
    current.onLeave((code, reason) => {
      if (room !== current || done) return;
      const outOfRetries = typeof reason !== 'string' || /no more retries/i.test(reason);
      const comesBack = !stopCodes.includes(code) || (code === reconnectFailed && (held || !outOfRetries));
      if (!over && comesBack) void comeBack(code);
      else endWith(code);
    });
  };

  const endWith = (code: number) => {
    clearInterval(watchdog);
    setState('closed', code);
  };

  const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

  /** Goes on where the room client has given up. */
  const comeBack = async (code: number) => {
    if (returning) return;
    returning = true;
    setState('cut');
    const deadline = clock() + reconnectMs(welcome, config);
    const token = room.reconnectionToken;
    let delay = config.reconnect.minDelayMs;
    while (!done && (held || clock() < deadline)) {
      await wait(delay);
      if (done) break;
      try {
        const next = await reconnect(token);
        if (done) {
          leaveQuietly(next);
          break;
        }
        room = next;
        wire(next);
        returning = false;
        heardAt = clock();
        setState('open');
        writeSeat(true);
        return;
      } catch (error) {
        if ((held || code === reconnectFailed) && isRefusal(error)) break;
        delay = Math.min(delay * 2, config.reconnect.maxDelayMs);
      }
    }
    returning = false;
    if (!done) endWith(code);
  };

  const watch = () => {
    if (done || state !== 'open') return;
    if (!over && clock() - heardAt > config.silenceMs) {
      setState('cut');
      quietly(() => room.connection.close(comeBackCode, 'silent'));
      return;
    }
    if (!room.connection.isOpen) return;
    const asked = room;
    asked.ping(ms => {
      if (done || room !== asked) return;
      heardAt = clock();
      rtt = ms;
      pingListeners.tell(ms);
    });
  };

  /** Nothing more is taken from or kept for this match. True when the server can still be told. */
  const finish = () => {
    const live = state === 'open' && room.connection.isOpen;
    done = true;
    clearInterval(watchdog);
    forgetStoredMatch(storage, stored);
    room.reconnection.enabled = false;
    return live;
  };

  wire(room);
  const watchdog = setInterval(watch, config.pingEveryMs);
  writeSeat(true);

  return {
    get welcome() {
      return welcome;
    },
    get state() {
      return state;
    },
    get rtt() {
      return rtt;
    },
    get quietMs() {
      return Math.max(0, clock() - heardAt);
    },
    on: (kind, handler) => emitter.on(kind, handler),
    onAny(listener) {
      for (const { type, msg } of [...log]) listener(...([type, msg] as Heard));
      return anyListeners.on(listener);
    },
    send(kind, message) {
      if (!done) room.send(kind, message ?? {});
    },
    onLink: linkListeners.on,
    onPing: pingListeners.on,
    holdSeat() {
      held = true;
    },
    retry() {
      if (done || state !== 'cut' || returning || !room.connection.isOpen || room.reconnection.isReconnecting)
        return;
      quietly(() => room.connection.close(comeBackCode, 'retry'));
    },
    async leave() {
      const live = !done && finish();
      setState('closed');
      if (live) await Promise.race([room.leave().catch(() => {}), wait(config.leaveWaitMs)]);
      else quietly(() => room.connection.close());
    },
    close() {
      if (done) return;
      const wasCut = state === 'cut';
      const live = finish();
      state = 'closed';
      emitter.clear();
      for (const listeners of [anyListeners, linkListeners, pingListeners]) listeners.clear();
      if (live) leaveQuietly(room);
      else if (wasCut) quietly(() => room.connection.close());
    },
  };
};

/** A match that has ended, as a reload finds it: its last messages can be heard again, and nothing else happens. */
export const createReplayLink = (match: StoredMatch, storage: TextStorage): MatchLink => {
  const { welcome, ended } = match;
  const nothing = () => () => {};
  let open = true;
  const close = () => {
    if (open) forgetStoredMatch(storage, match);
    open = false;
  };
  return {
    welcome,
    state: 'closed',
    rtt: null,
    quietMs: 0,
    on: nothing,
    onAny(listener) {
      listener('welcome', welcome);
      for (const { type, msg } of ended?.messages ?? []) listener(...([type, msg] as Heard));
      return () => {};
    },
    send: () => {},
    onLink: nothing,
    onPing: nothing,
    holdSeat: () => {},
    retry: () => {},
    leave: async () => close(),
    close,
  };
};
