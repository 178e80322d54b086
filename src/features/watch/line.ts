/*
 * Joins the room on the server in which a match is watched, and wraps it as a `WatchLine`.
 * Whatever the room sends goes into an inbox, which keeps messages until somebody listens for
 * their kind, so those that arrive between joining and subscribing aren't lost. Inputs go the
 * other way, and are dropped without an error once the line has ended.
 */
import { createSignal, type Signal, type Unsubscribe } from '../../base/signal.ts';
import { joinErrorBody, MatchJoinError } from '../../net/join-error.ts';
import { serverOrigin } from '../../net/origin.ts';
import { createRoomClient, endWhenSilent, type GameRoom, leaveQuietly } from '../../net/room-client.ts';
import { session } from '../../net/session.ts';
import { appVersion } from '../../net/version.ts';
import type { WatchInputs, WatchMessages } from '../../rules/match/watch.ts';

type Kind = keyof WatchMessages;

/** Brings the messages of a watched match, from its room on the server or from a recording. */
export type WatchLine = {
  on<K extends Kind>(kind: K, listener: (message: WatchMessages[K]) => void): Unsubscribe;
  /** Called when the connection has ended, or has gone silent. */
  onClosed(listener: () => void): Unsubscribe;
  send<K extends keyof WatchInputs>(kind: K, message: WatchInputs[K]): void;
  /** Says that the watcher is leaving, but stays connected. */
  leave(): void;
  close(): void;
};

/** Passes messages on by their kind. One that has no listener yet waits for the first. */
export const createWatchInbox = () => {
  const listeners = new Map<Kind, Signal<[never]>>();
  let waiting: { kind: Kind; message: unknown }[] = [];
  const on: WatchLine['on'] = (kind, listener) => {
    const signal = listeners.get(kind) ?? createSignal<[never]>();
    listeners.set(kind, signal);
    const unsubscribe = signal.on(listener);
    const early = waiting.filter(one => one.kind === kind);
    // They leave the queue before they are told, so a listener that subscribes to the same kind
    // while it runs doesn't bring them up again.
    waiting = waiting.filter(one => one.kind !== kind);
    for (const { message } of early) signal.tell(message as never);
    return unsubscribe;
  };
  const tell = (kind: Kind, message: unknown) => {
    const signal = listeners.get(kind);
    // Asks for the size too, because a signal stays in the map after its last listener has gone.
    // Messages then wait again.
    if (signal?.size) signal.tell(message as never);
    else waiting.push({ kind, message });
  };
  return { on, tell };
};

const lineOf = (room: GameRoom): WatchLine => {
  const inbox = createWatchInbox();
  const closed = createSignal();
  let open = true;
  const send: WatchLine['send'] = (kind, message) => {
    if (open) room.send(kind, message);
  };
  // A lost connection isn't taken up again by the room; it ends this line, and `onClosed` tells of
  // it.
  room.reconnection.enabled = false;
  endWhenSilent(room);
  room.onMessage('*', (kind, message) => inbox.tell(kind as Kind, message));
  room.onLeave(() => {
    open = false;
    closed.tell();
  });
  return {
    on: inbox.on,
    onClosed: closed.on,
    send,
    leave: () => send('leave', {}),
    close() {
      // A second `close`, or one after the room has ended, doesn't leave again.
      if (open) leaveQuietly(room);
      open = false;
    },
  };
};

class WatchJoinError extends MatchJoinError {
  override name = 'WatchJoinError';
}

export const openWatchLine = async (player: string): Promise<WatchLine> => {
  try {
    const client = createRoomClient(serverOrigin());
    // Fetched inside the `try`, so a failure to get the token reaches the caller as a
    // `WatchJoinError` too.
    client.setToken(await session.token());
    return lineOf(await client.joinOrCreate('watch', { player, version: appVersion }));
  } catch (error) {
    throw new WatchJoinError(joinErrorBody(error));
  }
};
