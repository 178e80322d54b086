// Players who only stand in the hub. They are in a process of their own, because reading what the server tells a
// thousand of them would delay the players whose answers are timed.
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';
import { newRequestId } from '../../../src/net/api.ts';
import { createRoomClient, type GameRoom } from '../../../src/net/room-client.ts';
import type { TokenReply } from '../../../src/rules/people/players.ts';

export type ServerKind = 'game' | 'empty';

const comeAtOnce = 25;

export const quiet = (room: GameRoom) => {
  room.reconnection.enabled = false;
  room.onMessage('*', () => {});
  return room;
};

const enterHub = async (origin: string, kind: ServerKind) => {
  const client = createRoomClient(origin);
  let token = '';
  if (kind === 'game') {
    const body = JSON.stringify({ device: 'bench', requestId: newRequestId() });
    const answer = await fetch(`${origin}/guest`, { method: 'POST', body });
    token = ((await answer.json()) as TokenReply).token;
    client.setToken(token);
  }
  const hub = quiet(await client.joinOrCreate('hub', { version: '2.0.0' }));
  return { client, hub, token };
};

/** Adds this many new players, each in the hub. */
export const admit = async (origin: string, kind: ServerKind, count: number) => {
  const players: Awaited<ReturnType<typeof enterHub>>[] = [];
  while (players.length < count) {
    const group = Math.min(comeAtOnce, count - players.length);
    players.push(...(await Promise.all(Array.from({ length: group }, () => enterHub(origin, kind)))));
  }
  return players;
};

type Crowd = {
  origin: string;
  kind: ServerKind;
  /** Each benchmark says how many. */
  players: number;
  /** How often in a second one of them goes to another lobby. */
  movesASecond: number;
};

/** Brings players into the lobby, where they see each other. They stay until the returned function is called. */
export const gatherCrowd = async (crowd: Crowd) => {
  const child = fork(fileURLToPath(import.meta.url), [JSON.stringify(crowd)], { execArgv: [] });
  const early = once(child, 'exit').then(() =>
    Promise.reject(new Error('The crowd left before it had come.')),
  );
  await Promise.race([once(child, 'message'), early]);
  early.catch(() => {});
  return () => void child.kill();
};

if (import.meta.main) {
  const { origin, kind, players, movesASecond }: Crowd = JSON.parse(process.argv[2]);
  const hubs = (await admit(origin, kind, players)).map(({ hub }) => hub);
  if (kind === 'game') {
    for (const hub of hubs) hub.send('watch', { topic: 'lobby', stadium: 'park' });
    let moves = 0;
    const move = () => {
      const stadium = moves % 2 ? 'park' : 'pro';
      hubs[moves++ % players].send('watch', { topic: 'lobby', stadium });
    };
    if (movesASecond > 0) setInterval(move, 1000 / movesASecond);
  }
  process.on('disconnect', () => process.exit());
  process.send!('here');
}
