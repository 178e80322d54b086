import { Client, type Room } from '@colyseus/sdk';

export type GameRoom = Room;

/** The part of the rooms' client that the game uses. */
export type RoomClient = {
  /** The token is sent with every request for a place. */
  setToken(token: string): void;
  joinOrCreate(name: string, options: object): Promise<GameRoom>;
  takeSeat(reservation: object): Promise<GameRoom>;
  reconnect(token: string): Promise<GameRoom>;
};

/** A broken connection may neither answer nor fail for minutes. After this time the request counts as failed. */
const answerWithinMs = 8000;

const ask: typeof fetch = async (url, options) => {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), answerWithinMs);
  try {
    // The token alone says who the player is, so no cookies are needed.
    return await fetch(url, { ...options, credentials: 'omit', signal: abort.signal });
  } finally {
    clearTimeout(timer);
  }
};

export const createRoomClient = (origin: string): RoomClient => {
  const client = new Client(origin, { fetchFn: ask });
  return {
    setToken: token => {
      client.http.authToken = token;
    },
    joinOrCreate: (name, options) => client.joinOrCreate(name, options),
    takeSeat: reservation => client.consumeSeatReservation(reservation as never),
    reconnect: token => client.reconnect(token),
  };
};

/** Leaves a room for good, without waiting for the server. */
export const leaveQuietly = (room: GameRoom) => {
  room.reconnection.enabled = false;
  try {
    if (room.connection.isOpen) void room.leave().catch(() => {});
    else room.connection.close();
  } catch {
    // The connection has ended already.
  }
};
