import { connect, type Socket } from 'node:net';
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
/** No player notices a single wait of this length. */
const unnoticedMs = 50;
/** How many calls the server allows from one address. */
const callsASecond = 40;
/** How many players change lobbies each second: among so many, some always do. */
const movesASecond = 50;

const answerTime = (room: GameRoom) =>
  new Promise<number>(resolve => {
    const asked = performance.now();
    room.ping(() => resolve(performance.now() - asked));
  });

/** Begins to be rude, and returns what ends it. */
type Rudeness = (origin: string, player: { hub: GameRoom; token: string }) => () => void;

/** Asks for one lobby after the other and for the most expensive records, as fast as the server allows. */
const askForEverything: Rudeness = (origin, { hub, token }) => {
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

const deafConnections = 140;
const pagesEach = 2000;

/** Asks for thousands of pages in one piece, on one connection after the other, and reads none of them. */
const readNothing: Rudeness = origin => {
  const { hostname, port } = new URL(origin);
  const asking = `GET / HTTP/1.1\r\nHost: ${hostname}\r\n\r\n`.repeat(pagesEach);
  const sockets: Socket[] = [];
  const timer = setInterval(() => {
    if (sockets.length === deafConnections) return clearInterval(timer);
    const socket = connect(Number(port), hostname).pause();
    socket.on('error', () => {}); // The server may hang up.
    socket.write(asking);
    sockets.push(socket);
  }, restMs);
  return () => {
    clearInterval(timer);
    for (const socket of sockets) socket.destroy();
  };
};

const measure = async (kind: ServerKind, beRude?: Rudeness) => {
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
  const stopDisturbing = beRude?.(server.origin, everybody.pop()!);
  for (let round = 0; round < samples; round++) {
    const rested = setTimeout(restMs);
    for (const room of rooms.slice(0, asking - 1)) times.push(await answerTime(room));
    await rested;
  }
  const { whole } = await server.memory();
  stopDisturbing?.();
  measured = true;
  await server.close();
  return { megabytes: whole, slowMs: slowest(times), slowestMs: Math.max(...times) };
};

/**
 * Compares a thousand players in the hub, who see each other, with as many in an empty room of the same framework.
 */
export const benchHub = async (): Promise<Figure[]> => {
  const empty = await measure('empty');
  const game = await measure('game');
  const disturbed = await measure('game', askForEverything);
  const unread = await measure('game', readNothing);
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
    {
      name: 'memory of the server beside one who asks for thousands of pages and reads none',
      ratio: unread.megabytes / game.megabytes,
      limit: 1.2,
      note: `${unread.megabytes.toFixed(0)} MB, without them ${game.megabytes.toFixed(0)} MB`,
    },
    {
      name: 'the longest that anybody waits for an answer meanwhile',
      ratio: unread.slowestMs / Math.max(game.slowestMs, unnoticedMs),
      limit: 3,
      note: `${unread.slowestMs.toFixed(0)} ms, without them ${game.slowestMs.toFixed(0)} ms; under ${unnoticedMs} ms is always enough`,
    },
  ];
};
