import { createSignal, type Signal } from '../base/signal.ts';
import type { HubHello, Notice, Unread } from '../rules/hub.ts';
import type { ErrorReply } from '../rules/refusals.ts';
import type { HubMessages, HubSends } from '../rules/wire.ts';
import { joinErrorBody } from './join-error.ts';
import { serverOrigin } from './origin.ts';
import { createRoomClient, type GameRoom, leaveQuietly, type RoomClient } from './room-client.ts';
import { session } from './session.ts';
import { appVersion } from './version.ts';

export const HUB_CONFIG = {
  /** Waits before each retry; the last one repeats. */
  retryMs: [1000, 2000, 5000, 10_000, 30_000],
  screenEveryMs: 10_000,
  /** So long the chat waits for its own line to come back. */
  sendTimeoutMs: 8000,
};

export type HubState = 'off' | 'connecting' | 'open' | 'waiting' | 'refused' | 'replaced';

/** The server closes the older connection with this when the player signs in elsewhere. */
const replacedCode = 4000;
/** So soon after a late join of our own it was no other device that took the place. */
const lateJoinMs = 5000;
/** Trying again changes nothing about these. */
const finalRefusals = ['banned', 'tooOld'];

const isNotice = (value: unknown): value is Notice => typeof (value as Notice | null)?.kind === 'string';

/** The notice in a payload, which may also be the payload itself. */
export const noticeOf = (payload: unknown): Notice | null => {
  const wrapped = (payload as { notice?: unknown } | null | undefined)?.notice;
  if (isNotice(wrapped)) return wrapped;
  return wrapped === undefined && isNotice(payload) ? payload : null;
};

type HubParts = {
  serverUrl: () => string;
  token: () => Promise<string>;
  refresh: () => Promise<unknown>;
  version: string;
  config?: typeof HUB_CONFIG;
  makeClient?: (origin: string) => RoomClient;
  isVisible?: () => boolean;
};

/** What a listener is handed: a notice always comes wrapped, however it was sent. */
type Heard = Omit<HubMessages, 'notice'> & { notice: { notice: Notice } };

export const createHub = (parts: HubParts) => {
  const { serverUrl, token, refresh, version, config = HUB_CONFIG, makeClient = createRoomClient } = parts;
  const { isVisible = () => !globalThis.document?.hidden } = parts;
  const listeners = new Map<string, Signal<[payload: unknown]>>();
  const stateListeners = createSignal<[HubState]>();
  let state: HubState = 'off';
  let hello: HubHello | null = null;
  let unread: Unread | null = null;
  let refusal: ErrorReply | null = null;
  let room: GameRoom | null = null;
  let screen: string | null = null;
  /** Every start and stop begins a new run; what belongs to an older one does nothing any more. */
  let run = 0;
  let retries = 0;
  /** When a join of an older run came during this one. To the server that may be the newer one, which takes the other's place. */
  let lateJoinAt = Number.NEGATIVE_INFINITY;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  let screenTimer: ReturnType<typeof setInterval> | undefined;

  const setState = (next: HubState) => {
    if (next === state) return;
    state = next;
    stateListeners.tell(next);
  };

  const send = <Kind extends keyof HubSends>(kind: Kind, message: HubSends[Kind]): boolean => {
    if (!room || state !== 'open') return false;
    room.send(kind, message);
    return true;
  };

  const reportScreen = () => {
    if (screen !== null) send('screen', { name: screen });
  };

  const dispatch = (kind: string, payload: unknown) => {
    let told = payload;
    if (kind === 'notice') {
      const notice = noticeOf(payload);
      if (!notice) {
        console.warn('hub: a notice without a kind was dropped');
        return;
      }
      told = { notice };
    }
    if (kind === 'hello') {
      hello = payload as HubHello;
      unread = hello.unread;
    }
    if (kind === 'unread') unread = payload as Unread;
    listeners.get(kind)?.tell(told);
  };

  const join = async () => {
    const client = makeClient(serverUrl());
    client.setToken(await token());
    return client.joinOrCreate('hub', { version });
  };

  const joinWithFreshToken = async (mine: number) => {
    try {
      return await join();
    } catch (error) {
      if (joinErrorBody(error).error !== 'login' || mine !== run) throw error;
      await refresh();
      return join();
    }
  };

  const retryLater = (mine: number) => {
    const { retryMs } = config;
    const wait = retryMs[Math.min(retries, retryMs.length - 1)] ?? 30_000;
    retries++;
    setState('waiting');
    if (mine === run) retryTimer = setTimeout(() => void connect(mine), wait);
  };

  const hold = (joined: GameRoom, mine: number) => {
    joined.reconnection.enabled = false;
    room = joined;
    refusal = null;
    retries = 0;
    joined.onMessage('*', (kind, payload) => {
      if (room === joined) dispatch(String(kind), payload);
    });
    joined.onLeave(code => {
      if (room !== joined) return;
      room = null;
      clearInterval(screenTimer);
      if (mine !== run) return;
      if (code === replacedCode && performance.now() - lateJoinAt > lateJoinMs) setState('replaced');
      else retryLater(mine);
    });
    clearInterval(screenTimer);
    screenTimer = setInterval(() => {
      if (isVisible()) reportScreen();
    }, config.screenEveryMs);
    setState('open');
    reportScreen();
  };

  const connect = async (mine: number) => {
    if (mine !== run) return;
    setState('connecting');
    let joined: GameRoom;
    try {
      joined = await joinWithFreshToken(mine);
    } catch (error) {
      if (mine !== run) return;
      refusal = joinErrorBody(error);
      if (finalRefusals.includes(refusal.error)) setState('refused');
      else retryLater(mine);
      return;
    }
    if (mine === run) return hold(joined, mine);
    joined.onMessage('*', () => {}); // Its greeting is on the way already, and the client warns of what nobody hears.
    leaveQuietly(joined);
    lateJoinAt = performance.now();
    if (state === 'replaced') start();
  };

  const clearTimers = () => {
    clearTimeout(retryTimer);
    clearInterval(screenTimer);
  };

  const start = () => {
    if (state === 'connecting' || state === 'open') return;
    clearTimers();
    run++;
    retries = 0;
    lateJoinAt = Number.NEGATIVE_INFINITY;
    void connect(run);
  };

  return {
    get state() {
      return state;
    },
    get hello() {
      return hello;
    },
    get unread() {
      return unread;
    },
    /** Why the last join failed. */
    get refusal() {
      return refusal;
    },
    start,
    stop() {
      run++;
      clearTimers();
      const left = room;
      room = null;
      hello = null;
      unread = null;
      if (left) leaveQuietly(left);
      setState('off');
    },
    /** Hears every message of one kind. */
    on<Kind extends keyof Heard>(kind: Kind, listener: (payload: Heard[Kind]) => unknown) {
      const known = listeners.get(kind) ?? createSignal();
      listeners.set(kind, known);
      return known.on(payload => listener(payload as Heard[Kind]));
    },
    onState: stateListeners.on,
    /** False when there is nobody to send to. */
    send,
    /** Which screen the player is on, for those who see whether he is busy. */
    setScreen(name: string) {
      if (name === screen) return;
      screen = name;
      reportScreen();
    },
  };
};

export type Hub = ReturnType<typeof createHub>;

export const hub = createHub({
  serverUrl: serverOrigin,
  token: session.token,
  refresh: session.refresh,
  version: appVersion,
});

type Players = {
  me: { id: string } | null;
  onChange(listener: (me: { id: string } | null) => void): () => void;
};

/** The hub belongs to whoever is signed in: another player joins anew, and nobody leaves it. */
export const followPlayer = (players: Players = session, ofPlayer: Pick<Hub, 'start' | 'stop'> = hub) => {
  let current: string | null = null;
  const follow = (me: { id: string } | null) => {
    const next = me?.id ?? null;
    if (next === current) return;
    current = next;
    ofPlayer.stop();
    if (next !== null) ofPlayer.start();
  };
  follow(players.me);
  return players.onChange(follow);
};
