import { setTimeout } from 'node:timers/promises';
import type { GameRoom } from '../../src/net/room-client.ts';
import type { Figure } from '../bench.ts';
import type { ServerKind } from './servers/crowd.ts';
import { slowest, startMeasured } from './servers/measured.ts';

const players = 1000;
/** How often each of the `asking` is timed. */
const samples = 200;
/** How many of the players have their answers timed. In one measurement the last of them is the rude one. */
const asking = 25;
/**
 * Whoever sends more than 60 messages between two counts of the server is thrown out. It counts once a second, and
 * sometimes only after two, so everybody here stays below 30 a second.
 */
const restMs = 40;
/** How many calls the server allows from one address. */
const callsASecond = 40;
/** How many players change lobbies each second: among so many, some always do. */
const movesASecond = 50;

const answerTime = (room: GameRoom) =>
  new Promise<number>(resolve => {
    const asked = performance.now();
    room.ping(() => resolve(performance.now() - asked));
  });

/**
 * Plays a rude player, who asks for one lobby after the other and for the most expensive records, as fast as the
 * server allows.
 */
const disturb = (origin: string, { hub, token }: { hub: GameRoom; token: string }) => {
  const headers = { Authorization: `Bearer ${token}` };
  const ask = (path: string) => fetch(`${origin}${path}`, { headers }).then(answer => answer.arrayBuffer());
  let asked = 0;
  const timer = setInterval(() => {
    const stadium = ['park', 'pro', 'champion'][++asked % 3];
    if (asked % 2) hub.send('watch', { topic: 'lobby', stadium });
    void ask(['/champions', '/profile/r1', '/lobby/park'][asked % 3]).catch(() => {});
  }, 1000 / callsASecond);
  return () => clearInterval(timer);
};

const measure = async (kind: ServerKind, rude = false) => {
  const server = await startMeasured(kind);
  await server.gather(players - asking, movesASecond);
  const everybody = await server.admit(asking);
  const rooms = everybody.map(({ hub }) => hub);
  if (kind === 'game') for (const room of rooms) room.send('watch', { topic: 'lobby', stadium: 'park' });
  let measured = false;
  for (const room of rooms)
    room.onLeave(() => {
      if (!measured) throw new Error('The server has thrown out a player whose answers are timed.');
    });
  const times: number[] = [];
  const stopDisturbing = rude ? disturb(server.origin, everybody.pop()!) : () => {};
  for (let round = 0; round < samples; round++) {
    const rested = setTimeout(restMs);
    for (const room of rooms.slice(0, asking - 1)) times.push(await answerTime(room));
    await rested;
  }
  stopDisturbing();
  measured = true;
  const { whole } = await server.memory();
  await server.close();
  return { megabytes: whole, slowMs: slowest(times) };
};

/**
 * Compares a thousand players in the hub, who see each other, with as many in an empty room of the same framework.
 */
export const benchHub = async (): Promise<Figure[]> => {
  const empty = await measure('empty');
  const game = await measure('game');
  const disturbed = await measure('game', true);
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
    {
      name: '99th percentile of the others’ answer time beside one who asks for everything all the time',
      ratio: disturbed.slowMs / game.slowMs,
      limit: 3,
      note: `${disturbed.slowMs.toFixed(2)} ms, without him ${game.slowMs.toFixed(2)} ms`,
    },
  ];
};
