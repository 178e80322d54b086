// A game server in a process of its own, so that it can be killed as a real server can.
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Match } from '../../server/play/shootout/state.ts';

type Order = { port: number; data: string; names: string[]; level: number };
type Ready = { port: number; secrets: string[] };

/** Starts the server, with a player for each name who has finished the Coach's lessons. */
export const startOwnServer = async (names: string[], level = 1) => {
  const data = mkdtempSync(join(tmpdir(), 'penalty-'));
  const start = async (order: Order) => {
    const child = fork(fileURLToPath(import.meta.url), [JSON.stringify(order)], { execArgv: [] });
    const ended = once(child, 'exit');
    const early = ended.then(() => Promise.reject(new Error('The server ended before it was ready.')));
    const [ready] = await Promise.race([once(child, 'message'), early]);
    const kill = async () => {
      child.kill('SIGKILL');
      await ended;
    };
    const matches = async (): Promise<Match[]> => {
      child.send('matches');
      return (await once(child, 'message'))[0];
    };
    return { ...(ready as Ready), kill, matches, beginDay: () => child.send('beginDay') };
  };
  let running = await start({ port: 0, data, names, level });
  const { port, secrets } = running;
  return {
    port,
    secrets,
    /** The matches under way, with everything that players aren't told. */
    matches: () => running.matches(),
    /** Lets all matches so far be of another day: after five in a day, a search no longer pairs the same two. */
    beginDay: () => running.beginDay(),
    async killAndStart() {
      await running.kill();
      running = await start({ port, data, names: [], level });
    },
    async close() {
      await running.kill();
      rmSync(data, { recursive: true, force: true });
    },
  };
};

if (import.meta.main) {
  const { port, data, names, level }: Order = JSON.parse(process.argv[2]);
  const { findArt } = await import('../../art/make.ts');
  const { startServer } = await import('../../server/main.ts');
  const { liveMatches } = await import('../../server/play/live-match.ts');
  const { addDevice } = await import('../../server/players/devices.ts');
  const { createPlayer } = await import('../../server/players/players.ts');
  const server = await startServer({ port, data, page: 'dist', findFile: findArt, unlimited: true });
  const { sql } = await import('../../server/frame/database.ts');
  const { dayMs } = await import('../../src/rules/calendar.ts');
  const { levelStartXp } = await import('../../src/rules/progress/levels.ts');
  const money = { gold: 5000, xp: levelStartXp(level) };
  const secrets = names.map(name => addDevice(createPlayer({ name, money }).id, null).secret);
  process.on('disconnect', () => process.exit());
  process.on('message', asked => {
    if (asked === 'beginDay') sql.run('UPDATE match_places SET ended_at = ended_at - ?', dayMs);
    else process.send!([...liveMatches.values()].map(({ state }) => state));
  });
  process.send!({ port: server.port, secrets } satisfies Ready);
}
