import { createLatest, type Turn } from '../base/latest.ts';
import { createSignal, type Signal } from '../base/signal.ts';
import { isInSight } from '../device/sight.ts';
import { type HubHello, hiddenPage, type Notice, type Unread } from '../rules/people/hub.ts';
import type { ErrorReply } from '../rules/refusals.ts';
import type { HubMessages, HubSends } from '../rules/wire.ts';
import { joinErrorBody } from './join-error.ts';
import { serverOrigin } from './origin.ts';
import {
  createRoomClient,
  endWhenSilent,
  type GameRoom,
  leaveQuietly,
  type RoomClient,
} from './room-client.ts';
import { session } from './session.ts';
import { appVersion } from './version.ts';

export const HUB_CONFIG = {
  /** How long to wait before each new attempt. The last value is used for all later ones. */
  retryMs: [1000, 2000, 5000, 10_000, 30_000],
  screenEveryMs: 10_000,
  /** How long the chat waits for the server to send its own line back. */
  sendTimeoutMs: 8000,
};

type Timer = ReturnType<typeof setTimeout>;

/** How far the connection has come, and what exists only in that moment. */
type Phase =
  | { is: 'off' | 'connecting' | 'replaced' }
  | { is: 'open'; room: GameRoom; reports: Timer }
  | { is: 'waiting'; retry: Timer; refusal: ErrorReply | null }
  | { is: 'refused'; refusal: ErrorReply };

export type HubState = Phase['is'];

/** The code with which the server closes a connection when the player has connected from elsewhere. */
const replacedCode = 4000;
/** How the server refuses a hidden page whose player is on another device. No page that is seen is refused so. */
const usedElsewhere = 'busy';
/** If the connection is replaced this soon after a late one of this page, no other device is to blame. */
const lateJoinMs = 5000;
/** Refusals that another attempt wouldn't change. */
const finalRefusals = ['banned', 'tooOld'];

const isHidden = () => globalThis.document?.hidden === true;

const isNotice = (value: unknown): value is Notice => typeof (value as Notice | null)?.kind === 'string';

/** Finds the notice in a message, which may itself be the notice. */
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

/** The messages as listeners get them. A notice always has the same form, in whichever one it was sent. */
type Heard = Omit<HubMessages, 'notice'> & { notice: { notice: Notice } };

export const createHub = (parts: HubParts) => {
  const { serverUrl, token, refresh, version, config = HUB_CONFIG, makeClient = createRoomClient } = parts;
  const { isVisible = isInSight } = parts;
  const listeners = new Map<string, Signal<[payload: unknown]>>();
  const stateListeners = createSignal<[HubState]>();
  let phase: Phase = { is: 'off' };
  let hello: HubHello | null = null;
  let unread: Unread | null = null;
  let screen: string | null = null;
  /** Each start and stop begins a new run. Whatever still happens for an earlier one is ignored. */
  const runs = createLatest();
  let retries = 0;
  /**
   * When an earlier run's attempt connected during this one. The server may take it for the newer
   * connection, and close this one.
   */
  let lateJoinAt = Number.NEGATIVE_INFINITY;

  const enter = (next: Phase) => {
    const before = phase;
    phase = next;
    if (before.is === 'waiting') clearTimeout(before.retry);
    if (before.is === 'open') clearInterval(before.reports);
    if (before.is !== next.is) stateListeners.tell(next.is);
  };

  const send = <Kind extends keyof HubSends>(kind: Kind, message: HubSends[Kind]): boolean => {
    if (phase.is !== 'open') return false;
    phase.room.send(kind, message);
    return true;
  };

  const reportScreen = () => {
    if (screen !== null) send('screen', { name: isVisible() ? screen : hiddenPage });
  };
  const reportWhileVisible = () => isVisible() && reportScreen();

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
    return client.joinOrCreate('hub', { version, hidden: isHidden() });
  };

  const joinWithFreshToken = async (mine: Turn) => {
    try {
      return await join();
    } catch (error) {
      if (joinErrorBody(error).error !== 'login' || !mine.isLatest) throw error;
      await refresh();
      return join();
    }
  };

  const retryLater = (mine: Turn, refusal: ErrorReply | null = null) => {
    const { retryMs } = config;
    const wait = retryMs[Math.min(retries, retryMs.length - 1)] ?? 30_000;
    retries++;
    enter({ is: 'waiting', retry: setTimeout(() => void connect(mine), wait), refusal });
  };

  const hold = (room: GameRoom, mine: Turn) => {
    const isHeld = () => phase.is === 'open' && phase.room === room;
    room.reconnection.enabled = false;
    retries = 0;
    room.onMessage('*', (kind, payload) => {
      if (isHeld()) dispatch(String(kind), payload);
    });
    room.onLeave(code => {
      if (!isHeld()) return;
      if (code === replacedCode && performance.now() - lateJoinAt > lateJoinMs) enter({ is: 'replaced' });
      else retryLater(mine);
    });
    endWhenSilent(room);
    enter({ is: 'open', room, reports: setInterval(reportWhileVisible, config.screenEveryMs) });
    reportScreen();
  };

  const connect = async (mine: Turn) => {
    enter({ is: 'connecting' });
    let joined: GameRoom;
    try {
      joined = await joinWithFreshToken(mine);
    } catch (error) {
      if (!mine.isLatest) return;
      const refusal = joinErrorBody(error);
      if (finalRefusals.includes(refusal.error)) enter({ is: 'refused', refusal });
      else if (refusal.error !== usedElsewhere) retryLater(mine, refusal);
      else if (isHidden()) enter({ is: 'replaced' });
      else void connect(mine); // The page has been seen since it asked.
      return;
    }
    if (mine.isLatest) return hold(joined, mine);
    joined.onMessage('*', () => {}); // The greeting still arrives, and the client would warn that nobody listens.
    leaveQuietly(joined);
    lateJoinAt = performance.now();
    if (phase.is === 'replaced') start();
  };

  const start = () => {
    if (phase.is === 'connecting' || phase.is === 'open') return;
    retries = 0;
    lateJoinAt = Number.NEGATIVE_INFINITY;
    void connect(runs.begin());
  };

  return {
    get state() {
      return phase.is;
    },
    get hello() {
      return hello;
    },
    get unread() {
      return unread;
    },
    /** Why the last attempt to connect was refused. */
    get refusal() {
      return 'refusal' in phase ? phase.refusal : null;
    },
    start,
    stop() {
      runs.drop();
      const left = phase;
      hello = null;
      unread = null;
      enter({ is: 'off' });
      if (left.is === 'open') leaveQuietly(left.room);
    },
    /** Listens to every message of one kind: `hub.on('notice', ({ notice }) => …)`. */
    on<Kind extends keyof Heard>(kind: Kind, listener: (payload: Heard[Kind]) => unknown) {
      const known = listeners.get(kind) ?? createSignal();
      listeners.set(kind, known);
      return known.on(payload => listener(payload as Heard[Kind]));
    },
    onState: stateListeners.on,
    /**
     * Sends a message to the server's family that lists its kind under `hub`. Returns false when there is no
     * connection.
     */
    send,
    /**
     * Tells the server which screen shows. Call it when the page is hidden or seen again: nobody is called to a match that
     * they wouldn't see, and has to pay.
     */
    reportScreen,
    /**
     * Takes the player back from another device, which had the connection last. Call it when the player uses this
     * page, never on a timer: two open devices would take it from each other for ever. Returns whether there was
     * another device.
     */
    takeBack(): boolean {
      if (phase.is !== 'replaced') return false;
      start();
      return true;
    },
    /** Sets the name of the player's screen, by which others see whether they are busy. */
    setScreen(name: string) {
      if (name === screen) return;
      screen = name;
      reportScreen();
    },
  };
};

export type Hub = ReturnType<typeof createHub>;

/** The connection over which the server tells the player's page what happens: `hub.on('notice', listener)`. */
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

/** Connects the hub for whoever signs in, and disconnects it when nobody is signed in. */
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
