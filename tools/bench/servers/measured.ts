// A server in a process of its own, and players who use it.
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import packageFile from '../../../package.json' with { type: 'json' };
import { admit, gatherCrowd, type ServerKind } from './crowd.ts';

/** What `npm start` tells Node: how much room new objects may take before it frees those that nobody uses. */
const nodeOptions = packageFile.scripts.start.split(' ').filter(word => word.startsWith('--max-'));

export const slowest = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length * 0.99)];

export const startMeasured = async (kind: ServerKind) => {
  const folder = mkdtempSync(join(tmpdir(), 'penalty-bench-'));
  const server = fork('server/testing/measured.ts', [kind, folder], {
    execArgv: ['--expose-gc', ...nodeOptions],
  });
  const [{ port }] = (await once(server, 'message')) as [{ port: number }];
  const origin = `http://127.0.0.1:${port}`;
  const leaving: (() => void)[] = [];

  return {
    origin,
    /** Adds this many new players, each in the hub. */
    async admit(count: number) {
      const players = await admit(origin, kind, count);
      for (const { hub } of players) leaving.push(() => void hub.leave());
      return players;
    },
    /** Adds players who only stand in the hub. */
    async gather(players: number, movesASecond = 0) {
      leaving.push(await gatherCrowd({ origin, kind, players, movesASecond }));
    },
    /**
     * The server's memory in megabytes after a garbage collection: `whole` for the process, `alive` for what is in
     * use.
     */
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
      for (const leave of leaving) leave();
      const ended = once(server, 'exit');
      server.disconnect();
      await ended;
      rmSync(folder, { recursive: true, force: true });
    },
  };
};
