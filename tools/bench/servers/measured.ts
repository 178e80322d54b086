// A server in a process of its own, and a crowd to send to it.
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { newRequestId } from '../../../src/net/api.ts';
import { createRoomClient, type GameRoom } from '../../../src/net/room-client.ts';
import type { TokenReply } from '../../../src/rules/players.ts';

export type ServerKind = 'game' | 'empty';

const comeAtOnce = 25;

export const slowest = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length * 0.99)];

export const quiet = (room: GameRoom) => {
  room.reconnection.enabled = false;
  room.onMessage('*', () => {});
  return room;
};

export const startMeasured = async (kind: ServerKind) => {
  const folder = mkdtempSync(join(tmpdir(), 'penalty-bench-'));
  const server = fork('server/testing/measured.ts', [kind, folder], { execArgv: ['--expose-gc'] });
  const [{ port }] = (await once(server, 'message')) as [{ port: number }];
  const origin = `http://127.0.0.1:${port}`;
  const hubs: GameRoom[] = [];

  const newPlayer = async () => {
    const client = createRoomClient(origin);
    if (kind === 'game') {
      const body = JSON.stringify({ device: 'bench', requestId: newRequestId() });
      const answer = await fetch(`${origin}/guest`, { method: 'POST', body });
      client.setToken(((await answer.json()) as TokenReply).token);
    }
    const hub = quiet(await client.joinOrCreate('hub', { version: '2.0.0' }));
    hubs.push(hub);
    return { client, hub };
  };

  return {
    /** So many new players, each in the hub. */
    async admit(count: number) {
      const players = [];
      while (players.length < count)
        players.push(...(await Promise.all(Array.from({ length: comeAtOnce }, newPlayer))));
      return players;
    },
    /** In megabytes, after a collection: all of the process, and what is alive in it. */
    async memory() {
      server.send('memory');
      const [{ rss, heapUsed }] = (await once(server, 'message')) as [NodeJS.MemoryUsage];
      return { whole: rss / 2 ** 20, alive: heapUsed / 2 ** 20 };
    },
    async letAllChat() {
      server.send('letAllChat');
      await once(server, 'message');
    },
    async close() {
      for (const hub of hubs) void hub.leave();
      const ended = once(server, 'exit');
      server.disconnect();
      await ended;
      rmSync(folder, { recursive: true, force: true });
    },
  };
};
