// A server of its own process whose memory can be asked for: the game's, or empty rooms on the same framework.
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Room, Server } from '@colyseus/core';
import { WebSocketTransport } from '@colyseus/ws-transport';
import { chatRules } from '../../src/rules/people/chat.ts';
import { startServer } from '../main.ts';

class EchoRoom extends Room {
  override maxClients = 2;

  override onCreate() {
    this.onMessage('*', (client, kind, message) => client.send(kind, message));
  }
}

class BroadcastRoom extends Room {
  override onCreate() {
    this.onMessage('chatSend', (_, message) => this.broadcast('chat', { message }));
  }
}

const startEmpty = async () => {
  const http = createServer();
  const transport = new WebSocketTransport({ server: http });
  const server = new Server({ transport, greet: false, gracefullyShutdown: false });
  server.define('hub', BroadcastRoom);
  server.define('echo', EchoRoom);
  await server.listen(0);
  return (http.address() as AddressInfo).port;
};

const [, , kind, data] = process.argv;
const port =
  kind === 'game'
    ? (await startServer({ port: 0, data, page: 'dist', unlimited: true })).port
    : await startEmpty();
process.on('message', wish => {
  // The crowd are newcomers, who could only read.
  if (wish === 'letAllChat') chatRules.publicMinLevel = 1;
  globalThis.gc?.();
  process.send?.(process.memoryUsage());
});
process.on('disconnect', () => process.exit());
process.send?.({ port });
