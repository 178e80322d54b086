import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout } from 'node:timers/promises';
import type { Identify } from './answering.ts';
import { keepClockRight, stopTimers } from './clock.ts';
import { closeDatabase, openDatabase, refuseIfDamaged, transaction } from './database.ts';
import type { Family } from './family.ts';
import { lockFolder } from './folder-lock.ts';
import { createHttp } from './http.ts';
import { startJobs } from './jobs.ts';
import { addressOf, ownCrowd } from './limits.ts';
import { createPageDoor, findIn } from './page.ts';
import { closeRooms, openRooms, roomsDoor } from './rooms.ts';
import { sessionCopyDoor } from './session-copy.ts';
import { type Settings, SetupError } from './settings.ts';

const longestGoodbyeMs = 2000;

/** What keeps a server from listening, by the system's code for it, and what to do. */
const whyDeaf = (port: number, host?: string): Record<string, string> => {
  const foreignHost = `This machine has no address "${host}": set HOST to one of its own, or leave it out.`;
  return {
    EADDRINUSE: `Something else listens on port ${port}: stop it, or set PORT to another one.`,
    EACCES: `This user may not listen on port ${port}: set PORT to one from 1024 on, such as 2567.`,
    EADDRNOTAVAIL: foreignHost,
    ENOTFOUND: foreignHost,
    EAI_AGAIN: foreignHost,
  };
};

let running = false;

/** One server a process: the rooms' framework and the game's data are shared by everything in it. */
export const serve = async (settings: Settings, families: Family[], identify: Identify) => {
  const {
    port,
    host,
    data,
    page,
    findFile = findIn('public'),
    artVersions = async () => ({}),
    proxies = [],
    unlimited,
  } = settings;
  if (running) throw new Error('A game server runs in this process already: close it first.');
  const http = createServer(
    createHttp({
      families,
      doors: [roomsDoor, sessionCopyDoor, createPageDoor(page, findFile, artVersions)],
      identify,
      addressOf: request => (unlimited ? ownCrowd : addressOf(request, proxies)),
    }),
  );
  http.requestTimeout = 30_000;
  // After so many, a client is told to connect anew. Only one that doesn't read its answers goes on asking.
  http.maxRequestsPerSocket = 100;
  http.on('dropRequest', (_, socket) => socket.destroy());
  const unlockFolder = lockFolder(data);
  running = true;

  const letGo = () => {
    stopTimers();
    closeDatabase();
    unlockFolder();
    running = false;
  };

  try {
    openDatabase(data, families);
    refuseIfDamaged();
    await openRooms(http);
    await new Promise<void>((resolve, reject) => {
      http.once('error', (error: NodeJS.ErrnoException) => {
        const advice = whyDeaf(port, host)[error.code ?? ''];
        reject(advice ? new SetupError(advice) : error);
      });
      http.listen({ port, host }, resolve);
    });
    transaction(() => {
      for (const { starts } of families) if (starts) transaction(starts);
    });
  } catch (error) {
    http.close();
    await closeRooms();
    letGo();
    throw error;
  }
  keepClockRight();
  const stopJobs = startJobs();

  const end = async () => {
    stopJobs();
    // Whoever waits for an answer still gets it; whoever doesn't hang up in time is cut off.
    const allGone = new Promise(resolve => http.close(resolve));
    await closeRooms();
    await Promise.race([allGone, setTimeout(longestGoodbyeMs, null, { ref: false })]);
    http.closeAllConnections();
    letGo();
  };
  let ending: Promise<void> | null = null;
  const close = () => {
    ending ??= end();
    return ending;
  };
  return { port: (http.address() as AddressInfo).port, close };
};
