import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout } from 'node:timers/promises';
import { accounts } from './api/accounts.ts';
import { content } from './api/content.ts';
import { events } from './api/events.ts';
import { locker } from './api/locker.ts';
import { moving } from './api/moving.ts';
import { players } from './api/players.ts';
import { session } from './api/session.ts';
import { stadiums } from './api/stadiums.ts';
import { createHttp } from './http.ts';
import { createPageDoor, type FindFile, findIn, usualPort } from './page.ts';
import { closeRooms, openRooms, roomsDoor } from './rooms/rooms.ts';
import { closeDatabase, openDatabase } from './state/database.ts';

type Settings = {
  /** 0 = any free one. */
  port: number;
  /** The folder that keeps players and everything they own. */
  data: string;
  /** The folder of the built page. */
  page: string;
  /** Asked for what that folder lacks; without it, the art is taken from `public/` as it lies there. */
  findFile?: FindFile;
};

const families = [session, players, accounts, moving, events, content, stadiums, locker];

const longestGoodbyeMs = 2000;

let running = false;

/** One server a process: the rooms' framework and the game's data are shared by everything in it. */
export const startServer = async ({ port, data, page, findFile = findIn('public') }: Settings) => {
  if (running) throw new Error('A game server runs in this process already: close it first.');
  running = true;
  let listensOn = port;
  const http = createServer(
    createHttp(families, [roomsDoor, createPageDoor(page, findFile, () => listensOn)]),
  );
  http.requestTimeout = 30_000;
  try {
    openDatabase(data);
    await openRooms(http);
    await new Promise<void>((resolve, reject) => {
      http.once('error', reject);
      http.listen(port, resolve);
    });
  } catch (error) {
    await closeRooms();
    closeDatabase();
    running = false;
    throw error;
  }
  listensOn = (http.address() as AddressInfo).port;

  const end = async () => {
    // Whoever waits for an answer still gets it; whoever doesn't hang up in time is cut off.
    const allGone = new Promise(resolve => http.close(resolve));
    await closeRooms();
    await Promise.race([allGone, setTimeout(longestGoodbyeMs, null, { ref: false })]);
    http.closeAllConnections();
    closeDatabase();
    running = false;
  };
  let ending: Promise<void> | null = null;
  const close = () => {
    ending ??= end();
    return ending;
  };
  return { port: listensOn, close };
};

if (import.meta.main) {
  const { port, close } = await startServer({
    port: Number(process.env.PORT ?? usualPort),
    data: process.env.DATA ?? 'data',
    page: 'dist',
  });
  console.log(`The game server listens on http://localhost:${port}`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const)
    process.once(signal, () => close().then(() => process.exit(0)));
}
