import { fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join as joinPath } from 'node:path';
import { newRequestId } from '../../src/net/api.ts';
import { createRoomClient, type GameRoom } from '../../src/net/room-client.ts';
import type { TokenReply } from '../../src/rules/players.ts';
import type { Figure } from '../bench.ts';

const players = 1000;
const samples = 5000;
/** Among so many, some always come and go. */
const movesASecond = 50;

const signIn = async (origin: string) => {
  const body = JSON.stringify({ device: 'bench', requestId: newRequestId() });
  const answer = await fetch(`${origin}/guest`, { method: 'POST', body });
  return ((await answer.json()) as TokenReply).token;
};

const join = async (origin: string, signedIn: boolean) => {
  const client = createRoomClient(origin);
  if (signedIn) client.setToken(await signIn(origin));
  const room = await client.joinOrCreate('hub', { version: '2.0.0' });
  room.reconnection.enabled = false;
  room.onMessage('*', () => {});
  return room;
};

const answerTime = (room: GameRoom) =>
  new Promise<number>(resolve => {
    const asked = performance.now();
    room.ping(() => resolve(performance.now() - asked));
  });

const measure = async (kind: 'game' | 'empty') => {
  const folder = mkdtempSync(joinPath(tmpdir(), 'penalty-bench-'));
  const server = fork('server/testing/measured.ts', [kind, folder], { execArgv: ['--expose-gc'] });
  const [{ port }] = (await once(server, 'message')) as [{ port: number }];
  const rooms: GameRoom[] = [];
  while (rooms.length < players) {
    const next = Array.from({ length: 25 }, () => join(`http://127.0.0.1:${port}`, kind === 'game'));
    rooms.push(...(await Promise.all(next)));
  }
  let moves = 0;
  const crowd =
    kind === 'game'
      ? setInterval(() => {
          const stadium = moves % 2 ? 'park' : 'pro';
          rooms[moves++ % players].send('watch', { topic: 'lobby', stadium });
        }, 1000 / movesASecond)
      : undefined;
  if (kind === 'game') for (const room of rooms) room.send('watch', { topic: 'lobby', stadium: 'park' });
  const times: number[] = [];
  for (let count = 0; count < samples; count++) times.push(await answerTime(rooms[(count * 7) % players]));
  clearInterval(crowd);
  server.send('memory');
  const [{ bytes }] = (await once(server, 'message')) as [{ bytes: number }];
  for (const room of rooms) void room.leave();
  const ended = once(server, 'exit');
  server.disconnect();
  await ended;
  rmSync(folder, { recursive: true, force: true });
  times.sort((a, b) => a - b);
  return { megabytes: bytes / 1024 / 1024, slowMs: times[Math.floor(samples * 0.99)] };
};

/** A thousand players in the hub, who see each other, beside as many in an empty room of the same framework. */
export const benchHub = async (): Promise<Figure[]> => {
  const empty = await measure('empty');
  const game = await measure('game');
  return [
    {
      name: `memory of the server with ${players} players in the hub`,
      ratio: game.megabytes / empty.megabytes,
      limit: 1.5,
      note: `${game.megabytes.toFixed(0)} MB, an empty room ${empty.megabytes.toFixed(0)} MB`,
    },
    {
      name: `99th percentile of the answer time with ${players} players in the hub`,
      ratio: game.slowMs / empty.slowMs,
      limit: 5,
      note: `${game.slowMs.toFixed(2)} ms, an empty room ${empty.slowMs.toFixed(2)} ms`,
    },
  ];
};
