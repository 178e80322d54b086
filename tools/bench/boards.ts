import { groupOf, noteLeagueMatch } from '../../server/competitions/league-groups.ts';
import { now, setClock } from '../../server/frame/clock.ts';
import { sql, transaction } from '../../server/frame/database.ts';
import { nextJob } from '../../server/frame/jobs.ts';
import { count } from '../../server/players/counts.ts';
import { startGame } from '../../server/testing/game.ts';
import type { TestPlayer } from '../../server/testing/player.ts';
import { week } from '../../src/rules/calendar.ts';
import type { Figure } from '../bench.ts';

const [few, many] = [100, 100_000];
/** The share of the stored players who have played in this week. */
const activeShare = 0.2;
const samples = 41;
const saturday = Date.UTC(2027, 0, 9, 15);

const looks: Record<string, (player: TestPlayer) => Promise<unknown>> = {
  'GET /me': player => player.me(),
  'GET /league': player => player.call('GET /league'),
  'the Top Arena': player =>
    player.call('GET /boards', { query: { type: 'top', period: 'week', friends: false } }),
  'Win Coin': player =>
    player.call('GET /boards/:board', { params: { board: 'wincoin_season' }, query: { scope: 'all' } }),
  'the Hall of Fame': player => player.call('GET /boards/hall_of_fame'),
};

const storePlayers = (players: number) =>
  transaction(() => {
    const period = week.at(now());
    for (let number = 0; number < players; number++) {
      const id = `P${number}`;
      sql.run(
        "INSERT INTO players (id, name, name_key, body, name_free, coach_locked, created_at) VALUES (?1, ?1, ?1, 'boy', 0, 0, 0)",
        id,
      );
      if (number >= players * activeShare) continue;
      const medals = 1 + ((number * 37) % 200);
      noteLeagueMatch(id, period, groupOf(id, 7, period), medals, 0);
      count(id, 'medals:top', medals);
      count(id, 'openGold', medals * 40);
    }
    sql.run('UPDATE league_places SET matches = 12');
  });

const medianMs = async (work: () => Promise<unknown>) => {
  const times: number[] = [];
  while (times.length < samples) {
    const started = performance.now();
    await work();
    times.push(performance.now() - started);
  }
  return times.sort((a, b) => a - b)[samples >> 1];
};

/**
 * The longest job when a week closes. A call waits for the job that is running, so it can be held up for that
 * long.
 */
const longestJobMs = () => {
  setClock(week.at(now()).endsAt + 1000);
  let longest = 0;
  for (let job = nextJob(); job && job.at <= now(); job = nextJob()) {
    const started = performance.now();
    job.run();
    longest = Math.max(longest, performance.now() - started);
  }
  return longest;
};

const measure = async (players: number) => {
  const game = await startGame({ at: saturday });
  await game.skip(1000);
  storePlayers(players);
  const player = await game.player({ level: 40, online: false });
  count(player.id, 'medals:top', 100);
  count(player.id, 'openGold', 4000);
  const times: Record<string, number> = {};
  for (const [name, look] of Object.entries(looks)) times[name] = await medianMs(() => look(player));
  const closingMs = longestJobMs();
  await game.close();
  return { times, closingMs };
};

export const benchBoards = async (): Promise<Figure[]> => {
  const [small, large] = [await measure(few), await measure(many)];
  return [
    ...Object.keys(looks).map(name => ({
      name: `${name} with ${many} stored players`,
      ratio: large.times[name] / small.times[name],
      limit: 3,
      note: `${large.times[name].toFixed(1)} ms, with ${few} ${small.times[name].toFixed(1)} ms`,
    })),
    {
      name: 'longest hold-up while a week closes, in 50 ms',
      ratio: large.closingMs / 50,
      limit: 1,
      note: `${large.closingMs.toFixed(1)} ms`,
    },
  ];
};
