// Every match has a row for each of its players from the moment it is booked. While that has no result, they are in it.
import { dayMs, minuteMs } from '../../src/rules/calendar.ts';
import type { Recording } from '../../src/rules/match/recording.ts';
import type { FinishedMatch } from '../../src/rules/match/results.ts';
import type { MatchMode } from '../../src/rules/match/seats.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { optional, read, whole } from '../frame/fields.ts';
import { keptForMs, noneAhead, sweep } from '../frame/jobs.ts';
import { giveBack, type Hold } from '../players/ledger.ts';
import { modeNamed, type PlayerReport } from './mode.ts';
import { noteRecord, recordTables } from './records.ts';

/** Who leaves so many matches before their first kick, in so short a time, has to wait. */
const coolOff = { leaves: 3, withinMs: 10 * minuteMs, waitMs: 2 * minuteMs };
/** Nobody plays so many in so short a time: it takes a script that only opens and leaves them. */
const rush = { matches: 20, withinMs: 2 * minuteMs };
export const recordingsKeptMs = 7 * dayMs;
const mostListed = 50;

export type Booked = {
  match: string;
  player: string;
  mode: MatchMode;
  stadium: string;
  opponent: string | null;
  opponentName: string;
};

/** What a player has put in. Before the first kick: nothing. */
export type Entry = { fee: number; hold: Hold | null; ticket: number };

export const bookPlace = ({ match, player, mode, stadium, opponent, opponentName }: Booked) =>
  sql.run(
    'INSERT INTO match_places (match, player, mode, stadium, opponent, opponent_name) VALUES (?, ?, ?, ?, ?, ?)',
    match,
    player,
    mode,
    stadium,
    opponent,
    opponentName,
  );

export const isInMatch = (player: string) =>
  sql.one('SELECT 1 FROM match_places WHERE player = ? AND result IS NULL', player) !== undefined;

export const noteEntry = (match: string, player: string, { fee, hold, ticket }: Entry) =>
  sql.run(
    'UPDATE match_places SET fee = ?, hold = ?, ticket = ? WHERE match = ? AND player = ?',
    fee,
    hold,
    ticket,
    match,
    player,
  );

export const entryOf = (match: string, player: string) =>
  sql.one<Entry>('SELECT fee, hold, ticket FROM match_places WHERE match = ? AND player = ?', match, player)!;

type Outcome = Pick<PlayerReport, 'player' | 'result'> & {
  score: FinishedMatch['score'];
  leftEarly: boolean;
};

export const closePlace = (match: string, { player, result, score, leftEarly }: Outcome) => {
  const { fee, feeBack, gold = 0, xp = 0, trophies, cupPoints } = result;
  sql.run(
    'UPDATE match_places SET result = ?, ended_at = ?, left_early = ?, outcome = ? WHERE match = ? AND player = ?',
    result.result,
    now(),
    Number(leftEarly),
    JSON.stringify({ score, fee, feeBack, rewards: { gold, xp, trophies, cupPoints } }),
    match,
    player,
  );
  const { mode, opponent } = sql.one<Pick<Booked, 'mode' | 'opponent'>>(
    'SELECT mode, opponent FROM match_places WHERE match = ? AND player = ?',
    match,
    player,
  )!;
  if (result.counts) noteRecord({ player, mode, opponent, result: result.result, score });
  dropOldPlaces(player);
};

/**
 * Of the old ones those stay that the player's list of matches can show. One without a result goes as soon as it has
 * dropped out of the list, unless it may still count as walking out.
 */
const dropOldPlaces = (player: string) => {
  sql.run(
    `DELETE FROM match_places WHERE result = 'void' AND NOT left_early AND rowid = (SELECT rowid FROM match_places
       WHERE player = ? AND ended_at IS NOT NULL ORDER BY ended_at DESC LIMIT 1 OFFSET ${mostListed})`,
    player,
  );
  sql.run(
    `DELETE FROM match_places WHERE player = ?1 AND ended_at < ?2 AND ended_at < (SELECT ended_at FROM match_places
       WHERE player = ?1 AND ended_at IS NOT NULL ORDER BY ended_at DESC LIMIT 1 OFFSET ${mostListed - 1})`,
    player,
    now() - keptForMs,
  );
};

/** How many matches with a result these two have played since a moment. */
export const meetingsSince = (player: string, opponent: string, since: number) =>
  sql.one<{ meetings: number }>(
    `SELECT count(*) AS meetings FROM match_places
     WHERE player = ? AND ended_at >= ? AND opponent = ? AND result != 'void' AND mode != 'fun'`,
    player,
    since,
    opponent,
  )!.meetings;

/** How many different ones the player has met in such matches since a moment. */
export const opponentsSince = (player: string, mode: MatchMode, since: number) =>
  sql.one<{ met: number }>(
    `SELECT count(DISTINCT coalesce(opponent, opponent_name)) AS met FROM match_places
     WHERE player = ? AND ended_at >= ? AND mode = ? AND result != 'void'`,
    player,
    since,
    mode,
  )!.met;

/** Until when the player may not begin another match; null when they may. */
export const coolsOffUntil = (player: string) => {
  const leaves = sql.all<{ at: number }>(
    'SELECT ended_at AS at FROM match_places WHERE player = ? AND ended_at > ? AND left_early ORDER BY ended_at DESC LIMIT ?',
    player,
    now() - coolOff.withinMs - coolOff.waitMs,
    coolOff.leaves,
  );
  if (leaves.length < coolOff.leaves || leaves[0].at - leaves.at(-1)!.at > coolOff.withinMs) return null;
  const until = leaves[0].at + coolOff.waitMs;
  return until > now() ? until : null;
};

export const isRushing = (player: string) =>
  sql.one(
    'SELECT 1 FROM match_places WHERE player = ? AND ended_at > ? LIMIT 1 OFFSET ?',
    player,
    now() - rush.withinMs,
    rush.matches - 1,
  ) !== undefined;

export const keepRecording = (match: string, recording: Recording) =>
  sql.run(
    'INSERT INTO recordings (match, at, recording) VALUES (?, ?, ?)',
    match,
    now(),
    JSON.stringify(recording),
  );

export const recordingOf = (match: string): Recording | null => {
  const row = sql.one<{ recording: string }>('SELECT recording FROM recordings WHERE match = ?', match);
  return row ? JSON.parse(row.recording) : null;
};

export const dropRecording = (match: string) => sql.run('DELETE FROM recordings WHERE match = ?', match);

/** Ends a match without a result and gives back all that was put in. A place that has its result stays as it is. */
export const voidPlaces = (match?: string) => {
  const open = sql.all<Entry & Pick<Booked, 'match' | 'player' | 'mode'>>(
    'SELECT * FROM match_places WHERE result IS NULL AND match = coalesce(?, match)',
    match ?? null,
  );
  for (const { player, mode, fee, hold, ticket, ...place } of open) {
    if (hold !== null) giveBack(hold);
    if (ticket) modeNamed(mode)?.ticket?.giveBack(player);
    const result = { result: 'void' as const, ...(fee > 0 && { fee, feeBack: fee }) };
    closePlace(place.match, { player, result, score: { me: 0, them: 0 }, leftEarly: false });
  }
};

type Row = Pick<FinishedMatch, 'id' | 'at' | 'stadium' | 'result'> & {
  human: string | null;
  name: string;
  outcome: string;
};

export const finishedMatchesOf = (player: string, most: number): FinishedMatch[] =>
  sql
    .all<Row>(
      `SELECT match AS id, ended_at AS at, stadium, result, outcome, opponent_name AS name,
         (SELECT id FROM players WHERE id = opponent) AS human
       FROM match_places WHERE player = ? AND ended_at IS NOT NULL ORDER BY ended_at DESC LIMIT ?`,
      player,
      most,
    )
    .map(({ human, name, outcome, ...row }) => ({
      ...row,
      opponent: { id: human, name },
      ...JSON.parse(outcome),
    }));

export const history: Family = {
  name: 'matches',
  tables: [
    `CREATE TABLE match_places (
      match TEXT NOT NULL,
      player TEXT NOT NULL REFERENCES players,
      mode TEXT NOT NULL,
      stadium TEXT NOT NULL,
      opponent TEXT,
      opponent_name TEXT NOT NULL,
      fee INTEGER NOT NULL DEFAULT 0,
      hold INTEGER,
      ticket INTEGER NOT NULL DEFAULT 0,
      result TEXT,
      ended_at INTEGER,
      left_early INTEGER NOT NULL DEFAULT 0,
      outcome TEXT,
      PRIMARY KEY (match, player)
    ) STRICT;
    CREATE UNIQUE INDEX one_match_at_a_time ON match_places (player) WHERE result IS NULL;
    CREATE INDEX matches_of_player ON match_places (player, ended_at);
    CREATE TABLE recordings (match TEXT PRIMARY KEY, at INTEGER NOT NULL, recording TEXT NOT NULL) STRICT;
    CREATE INDEX recordings_by_age ON recordings (at)`,
    ...recordTables,
  ],
  jobs: [sweep({ table: 'recordings', key: 'match', moment: 'at', keepMs: recordingsKeptMs })],
  starts() {
    noneAhead('match_places', 'ended_at');
    noneAhead('recordings', 'at');
    voidPlaces(); // Whatever is still open was cut off with the last process.
  },
  calls: {
    'GET /matches': ({ player, query }) => {
      const { limit = 20 } = read(query, { limit: optional(whole(1, mostListed)) });
      return { items: finishedMatchesOf(player.id, limit) };
    },
  },
};
