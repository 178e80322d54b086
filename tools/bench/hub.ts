import type { GameRoom } from '../../src/net/room-client.ts';
import type { Figure } from '../bench.ts';
import { type ServerKind, slowest, startMeasured } from './servers/measured.ts';

const players = 1000;
const samples = 5000;
/** Among so many, some always come and go. */
const movesASecond = 50;

const answerTime = (room: GameRoom) =>
  new Promise<number>(resolve => {
    const asked = performance.now();
    room.ping(() => resolve(performance.now() - asked));
  });

const measure = async (kind: ServerKind) => {
  const server = await startMeasured(kind);
  const rooms = (await server.admit(players)).map(({ hub }) => hub);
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
  const { whole } = await server.memory();
  await server.close();
  return { megabytes: whole, slowMs: slowest(times) };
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
