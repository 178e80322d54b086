import { expect, vi } from 'vitest';
import { ApiError, createApiClient } from '../../src/net/api.ts';
import { createRoomClient, type GameRoom, leaveQuietly } from '../../src/net/room-client.ts';
import { appVersion } from '../../src/net/version.ts';
import type { CallArguments, HubMessages, HubSends, Line } from '../../src/rules/wire.ts';
import { presenceOf } from '../players/online.ts';

/** For what is sure to come, but may take long on a busy machine. */
export const patiently = { timeout: 30_000, interval: 2 };

/** A client in a room, which keeps all that it is told. */
const listenIn = <Messages, Sends>(room: GameRoom) => {
  const unheard: [kind: unknown, message: unknown][] = [];
  room.reconnection.enabled = false;
  room.onMessage('*', (kind, message) => unheard.push([kind, message]));
  return {
    room,
    /** What has come and wasn't taken by `heard`, oldest first. */
    unheard,
    /** Takes the next message of this kind, and waits for it if it has to. */
    heard: <Kind extends keyof Messages & string>(kind: Kind) =>
      vi.waitFor(() => {
        const index = unheard.findIndex(([told]) => told === kind);
        if (index < 0) throw new Error(`No "${kind}" came. There is: ${unheard.map(([told]) => told)}`);
        return unheard.splice(index, 1)[0][1] as Messages[Kind];
      }, patiently),
    send: <Kind extends keyof Sends & string>(kind: Kind, message: Sends[Kind]) => room.send(kind, message),
    leave: () => leaveQuietly(room),
  };
};

/** A signed-in phone. It goes through the page's own clients, and renews its token as they do. */
export const createTestPlayer = (id: string, secret: string, origin: () => string) => {
  const api = createApiClient({ baseUrl: origin, version: appVersion });
  const newToken = async () => (await api.call('POST /guest', { body: { secret } })).token;
  let token = '';
  const refresh = async () => (token = await newToken());
  api.useAuth({ playerChanges: 0, token: async () => token || refresh(), refresh });

  const rooms = async () => {
    const client = createRoomClient(origin());
    client.setToken(await newToken());
    return client;
  };
  const join = async <Messages, Sends>(name: string, options = {}) =>
    listenIn<Messages, Sends>(await (await rooms()).joinOrCreate(name, { version: appVersion, ...options }));

  let hub: Awaited<ReturnType<typeof join<HubMessages, HubSends>>> | null = null;
  const inHub = () => {
    if (!hub) throw new Error('This player is not online.');
    return hub;
  };

  return {
    id,
    secret,
    call: api.call,
    me: () => api.call('GET /me'),
    /** What a call is refused with. */
    refused: <L extends Line>(line: L, ...options: CallArguments<L>) =>
      api.call(line, ...options).then(
        answer => Promise.reject(new Error(`${line} was answered: ${JSON.stringify(answer)}`)),
        error => (error instanceof ApiError ? error.body : Promise.reject(error)),
      ),

    get isOnline() {
      return hub !== null;
    },
    /** Joins the hub, and returns its `hello`. */
    async goOnline() {
      hub = await join<HubMessages, HubSends>('hub');
      const hello = await hub.heard('hello');
      await this.standInLobby();
      return hello;
    },
    /** Says so as a page does every ten seconds. After 25 without a word nobody can challenge the player. */
    async standInLobby() {
      inHub().send('screen', { name: 'lobby' });
      await vi.waitFor(() => expect(presenceOf(id)).not.toEqual({ state: 'busy' }), patiently);
    },
    goOffline() {
      hub?.leave();
      hub = null;
    },
    heard: <Kind extends keyof HubMessages>(kind: Kind) => inHub().heard(kind),
    unheard: () => inHub().unheard,
    send: <Kind extends keyof HubSends>(kind: Kind, message: HubSends[Kind]) => inHub().send(kind, message),

    /** Any other room, by its name or with a seat. */
    join,
    takeSeat: async <Messages, Sends>(reservation: object) =>
      listenIn<Messages, Sends>(await (await rooms()).takeSeat(reservation)),
  };
};

export type TestPlayer = ReturnType<typeof createTestPlayer>;
