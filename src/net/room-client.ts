import { Client, type Room } from '@colyseus/sdk';

export type GameRoom = Room;

/** What the game needs of the rooms' client. */
export type RoomClient = {
  /** Sent with every request for a place. */
  setToken(token: string): void;
  joinOrCreate(name: string, options: object): Promise<GameRoom>;
  takeSeat(reservation: object): Promise<GameRoom>;
  reconnect(token: string): Promise<GameRoom>;
};

/** A dead line may neither answer nor fail for minutes; whoever waits for a place wants to try again before that. */
const answerWithinMs = 8000;

const ask: typeof fetch = async (url, options) => {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), answerWithinMs);
  try {
    // The player is known by his token alone: no cookie has to cross from page to server.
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

/** Leaves for good; whether the server still hears it doesn't matter. */
export const leaveQuietly = (room: GameRoom) => {
  room.reconnection.enabled = false;
  try {
    if (room.connection.isOpen) void room.leave().catch(() => {});
    else room.connection.close();
  } catch {
    // A connection that is gone already needs no goodbye.
  }
};
