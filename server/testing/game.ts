import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import type { Money } from '../../src/rules/money/money.ts';
import { levelStartXp } from '../../src/rules/progress/levels.ts';
import { seedChance } from '../frame/chance.ts';
import { nextTimer, now, setClock } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { nextJob } from '../frame/jobs.ts';
import { startServer } from '../main.ts';
import { addDevice } from '../players/devices.ts';
import { unbalanced } from '../players/ledger.ts';
import { createPlayer, type NewPlayer } from '../players/players.ts';
import { createTestPlayer, type TestPlayer } from './player.ts';
import { type Asking, ask } from './requests.ts';

type GameOptions = {
  /** The moment from which its clock runs. */
  at?: number;
  seed?: number;
  /** Beside the game's own. */
  families?: Family[];
  /** A data folder to go on with. It goes when the game closes, too. */
  data?: string;
};

type PlayerFacts = Omit<NewPlayer, 'money'> & Money & { level?: number; online?: boolean };

/** Moves the clock on, and stops at each timer and job on the way. */
const skip = async (ms: number) => {
  const until = now() + ms;
  for (;;) {
    const [next] = [nextTimer(), nextJob()].filter(one => one !== null).sort((a, b) => a.at - b.at);
    if (!next || next.at > until) break;
    setClock(Math.max(now(), next.at));
    next.run();
    await setImmediate();
  }
  setClock(Math.max(now(), until));
};

/** A server of the test's own, in this process: a test may also call `grant`, `mail` or `count` as a family would. */
export const startGame = async ({ at = Date.now(), seed = 1, families, ...options }: GameOptions = {}) => {
  const data = options.data ?? mkdtempSync(join(tmpdir(), 'penalty-server-'));
  const settings = {
    port: 0,
    host: '127.0.0.1',
    data,
    page: join(data, 'page'),
    artVersions: async () => ({ brand: '1a2b' }),
    unlimited: true,
  };
  setClock(at);
  seedChance(seed);
  let server = await startServer(settings, families);
  const players: TestPlayer[] = [];
  const origin = () => `http://127.0.0.1:${server.port}`;
  const call = (line: string, asking?: Asking) => ask(origin(), line, asking);

  return {
    data,
    page: settings.page,
    get origin() {
      return origin();
    },
    /** A bare request, for what the page's client would never send. */
    call,
    async guest() {
      const { token, secret } = (await call('POST /guest', { body: { device: 'web-test' } })).body;
      const { id } = (await call('GET /me', { token })).body;
      return { token, secret, id } as Record<'token' | 'secret' | 'id', string>;
    },
    /** A player past the Coach and in the hub, unless it says otherwise. */
    async player({ name, nation, body, coachLocked, level = 1, online = true, ...money }: PlayerFacts = {}) {
      const { id } = createPlayer({
        name,
        nation,
        body,
        coachLocked,
        money: { xp: levelStartXp(level), ...money },
      });
      const player = createTestPlayer(id, addDevice(id, null).secret, origin);
      players.push(player);
      if (online) await player.goOnline();
      return player;
    },
    skip,
    /** From now on every write fails. */
    setDiskFull: (full: boolean) => void sql.all(`PRAGMA query_only = ${full ? 'ON' : 'OFF'}`),
    /** The server is off for so long; whoever was in the hub comes back. */
    async restart(offForMs = 0) {
      await server.close();
      setClock(now() + offForMs);
      server = await startServer(settings, families);
      for (const player of players) if (player.isOnline) await player.goOnline();
    },
    async close() {
      const faults = unbalanced();
      await server.close();
      rmSync(data, { recursive: true, force: true });
      setClock(Date.now());
      seedChance(null);
      if (faults.length > 0) throw new Error(`Money moved past the ledger: ${JSON.stringify(faults)}`);
    },
  };
};

export type TestGame = Awaited<ReturnType<typeof startGame>>;
