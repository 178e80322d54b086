import { type Client, CloseCode, Room } from '@colyseus/core';
import type { Side } from '../../src/net/match/messages.ts';
import { checkVersion } from '../http.ts';
import { refuse } from '../refusals.ts';
import { callerOfToken, onDeviceDropped } from '../state/devices.ts';

/** Who sits in a room, and with which phone. */
export type Seat = { player: string; device: string };
export type GameClient = Client<{ auth: Seat; userData: { side: Side } }>;

const rooms = new Set<GameRoom>();

onDeviceDropped(device => {
  for (const room of rooms) room.endDevice(device);
});

type Receiver = { _onMessage(client: GameClient, bytes: Buffer): void };

/** What every room does the same: who may come in, and what happens to those who send nonsense. */
export abstract class GameRoom extends Room<{ client: GameClient }> {
  maxMessagesPerSecond = 60;

  constructor() {
    super();
    rooms.add(this);
    // The framework decodes the kind of a message outside of any guard: broken bytes would end the whole server.
    const receiver = this as unknown as Receiver;
    const receive = receiver._onMessage;
    receiver._onMessage = function (this: GameRoom, client, bytes) {
      try {
        receive.call(this, client, bytes);
      } catch {
        client.leave(CloseCode.WITH_ERROR);
      }
    };
    // A kind that nobody knows is left alone; it may come from a newer client.
    this.onMessage('*', () => {});
  }

  static override async onAuth(token: string, options: Record<string, unknown>): Promise<Seat> {
    checkVersion(options.version);
    const caller = callerOfToken(token) ?? refuse('login');
    return { player: caller.player.id, device: caller.device };
  }

  override onUncaughtException(error: Error, method: string) {
    console.error(`room ${this.roomName}, ${method}:`, error.cause ?? error);
  }

  override onDispose() {
    rooms.delete(this);
  }

  endDevice(device: string) {
    for (const client of [...this.clients])
      if (client.auth?.device === device) client.leave(CloseCode.WITH_ERROR);
  }
}
