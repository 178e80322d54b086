// A knockout as the server keeps it, and as a player's page gets it.

import {
  type ActiveKnockout,
  type KnockoutBracket,
  type KnockoutMatch,
  knockoutRules,
} from '../../../src/rules/competitions/knockout.ts';
import { cupReward } from '../../../src/rules/items/cup-rewards.ts';
import { isResident } from '../../../src/rules/people/people.ts';
import { sql, type TableStep } from '../../frame/database.ts';
import { knockoutSearchSeconds } from '../../frame/settings.ts';
import { liveMatchOf } from '../../play/live-match.ts';
import { scoreOf } from '../../play/shootout/state.ts';
import type { Hold } from '../../players/ledger.ts';
import { tell } from '../../players/online.ts';
import { refOf } from '../../players/refs.ts';

/**
 * Keeps each bracket as one JSON text, with tier, state and due time copied into columns for
 * queries, and one row for each human in it to find a player's brackets. Reading parses a fresh
 * object, so changes to it last only once saveBracket has written them. That call also sends the
 * bracket to its players and to whoever has it on the screen. What they get is built for each
 * viewer, with scores taken from the matches under way.
 */
export const rules = {
  ...knockoutRules,
  searchSeconds: knockoutSearchSeconds() ?? knockoutRules.searchSeconds,
};
/**
 * A bracket of eight gives 3: four ties, then two, then the final. The size has to be a power of
 * two.
 */
export const totalRounds = Math.log2(knockoutRules.bracketSize);

/** A seat is known by the id of whoever sits in it. */
export type Entry = {
  who: string;
  /**
   * Residents sit without a fee, so code that settles fees goes through humansOf first.
   */
  fee?: Hold;
  device?: string;
  address?: string;
  ready: boolean;
  /**
   * The champion stays 'in' to the end. 'out' means beaten in a match that was played out,
   * 'walkover' that the tie ended for another reason, and 'dropped' not ready at the draw.
   */
  state: 'in' | 'out' | 'walkover' | 'dropped';
  /**
   * Null until the place is settled, and for good after a walkover or a drop. With three rounds
   * the places are 5, 3, 2 and 1.
   */
  place: number | null;
};

/**
 * The two fields left out depend on matches under way, so shownBracket works them out each time.
 */
export type Tie = Omit<KnockoutMatch, 'watchable' | 'watchPlayer'>;

export type Bracket = Pick<ActiveKnockout, 'id' | 'state' | 'round'> & {
  tier: number;
  startsAt: number;
  /** When it moves on by itself, or is looked after during a round; null once it is over. */
  dueAt: number | null;
  entries: Entry[];
  matches: Tie[];
};

export const shownRecent = 10;

export const bracketTables: TableStep[] = [
  `CREATE TABLE brackets (id TEXT PRIMARY KEY, tier INTEGER NOT NULL, state TEXT NOT NULL, due_at INTEGER, whole TEXT NOT NULL) STRICT;
CREATE INDEX brackets_by_state ON brackets (state, tier);
CREATE INDEX brackets_due ON brackets (due_at) WHERE due_at IS NOT NULL;
CREATE TABLE bracket_entries (player TEXT NOT NULL REFERENCES players, bracket TEXT NOT NULL, starts_at INTEGER NOT NULL, PRIMARY KEY (player, bracket)) STRICT, WITHOUT ROWID;
CREATE INDEX entries_of_bracket ON bracket_entries (bracket)`,
  // Those that are over held their players' addresses once.
  () => {
    // Reading each one and writing it back through keptForm is what strips the addresses and
    // devices.
    for (const { id } of sql.all<{ id: string }>(
      "SELECT id FROM brackets WHERE state IN ('paid', 'cancelled')",
    ))
      sql.run('UPDATE brackets SET whole = ? WHERE id = ?', keptForm(findBracket(id)!), id);
  },
];

/**
 * The condition goes into the SQL as it stands, so it must be fixed text; whatever varies belongs
 * in the values.
 */
export const bracketsWhere = (condition: string, ...values: (string | number)[]): Bracket[] =>
  sql
    .all<{ whole: string }>(`SELECT whole FROM brackets ${condition}`, ...values)
    .map(({ whole }) => JSON.parse(whole));

export const findBracket = (id: string) => bracketsWhere('WHERE id = ?', id).at(0);

/** The latest first. */
export const bracketsOf = (player: string, most: number) =>
  bracketsWhere(
    'JOIN bracket_entries ON bracket = id WHERE player = ? ORDER BY starts_at DESC LIMIT ?',
    player,
    most,
  );

export const isOver = ({ state }: Bracket) => state === 'paid' || state === 'cancelled';
/**
 * During a round dueAt is just the next look at the matches, which says nothing about when the
 * round ends, so players get no time then.
 */
export const nextAtOf = ({ state, dueAt }: Bracket) =>
  state === 'playing' || dueAt === null ? undefined : dueAt;
export const lockAtOf = ({ startsAt }: Bracket) => startsAt - knockoutRules.checkInSeconds * 1000;
export const humansOf = ({ entries }: Bracket) => entries.filter(({ who }) => !isResident(who));
export const entryOf = ({ entries }: Bracket, player: string) => entries.find(({ who }) => who === player);
/**
 * Gives no, one or two ids. With an empty seat the position in the list no longer tells seat A
 * from seat B.
 */
export const seatsOf = ({ seatA, seatB }: Tie) => [seatA, seatB].filter(seat => seat !== null);

/** The one that the player is still in. */
export const activeOf = (player: string) =>
  bracketsOf(player, 2).find(bracket => !isOver(bracket) && entryOf(bracket, player)?.state === 'in');

/** Or the one that goes on without the player. */
export const followedBy = (player: string) =>
  activeOf(player) ?? bracketsOf(player, 1).find(bracket => !isOver(bracket));

/**
 * An onlooker without an entry gets null or false for their own fields. Dropped entries aren't
 * listed, though humanCount includes them.
 */
export const shownBracket = (bracket: Bracket, viewer: string): KnockoutBracket => {
  const { id, state, round, tier, startsAt } = bracket;
  const band = knockoutRules.tiers.find(one => one.id === tier)!;
  const mine = entryOf(bracket, viewer);
  const champion = bracket.entries.find(({ place }) => place === 1);
  // The prize shows as soon as the place is settled, which can be rounds before payOut sends it.
  // It depends on the number of humans as well.
  const prize = mine?.place ? cupReward(mine.place, humansOf(bracket).length) : null;
  return {
    id,
    state,
    round,
    totalRounds,
    tier,
    tierMin: band.min,
    tierMax: band.max,
    startsAt,
    rules,
    size: knockoutRules.bracketSize,
    humanCount: humansOf(bracket).length,
    lockAt: lockAtOf(bracket),
    nextAt: nextAtOf(bracket),
    entries: bracket.entries
      .filter(entry => entry.state !== 'dropped')
      .map(({ who, ready }) => {
        const { name, nation } = refOf(who);
        return { seatId: who, player: who, name, nation, anonymous: false, ready };
      }),
    matches: bracket.matches.map(tie => {
      // A called tie counts as being played once its match has had a kick. The seat found here
      // also serves as the player to watch.
      const playing =
        tie.state === 'calling' ? seatsOf(tie).find(seat => liveMatchOf(seat)?.state.kick) : undefined;
      // Home is seat A, as call books it. The live score covers the stored one, which takeResult
      // fills in at the end.
      const score = playing && scoreOf(liveMatchOf(playing)!.state);
      return {
        ...tie,
        ...(score && { scoreA: score.home, scoreB: score.away }),
        state: playing ? 'playing' : tie.state,
        watchable: playing !== undefined,
        watchPlayer: playing ?? null,
      };
    }),
    mySeatId: mine?.who ?? null,
    myState: mine?.state ?? null,
    myReady: mine?.ready ?? false,
    myPlace: mine?.place ?? null,
    myPrize: prize ? { cash: prize.cash } : undefined,
    championName: champion && refOf(champion.who).name,
  };
};

/** The bracket that each player has on the screen. */
export const watched = new Map<string, string>();

export const showBracket = (bracket: Bracket) => {
  const watchers = [...watched].filter(([, id]) => id === bracket.id).map(([player]) => player);
  // The set tells a player who both takes part and watches just once, and each gets a view of
  // their own.
  for (const player of new Set([...humansOf(bracket).map(({ who }) => who), ...watchers]))
    tell(player, 'knockoutState', { bracket: shownBracket(bracket, player) });
};

/** Once it is over, nobody needs to know from where its players came. */
const keptForm = (bracket: Bracket) =>
  JSON.stringify(bracket, (key, value) =>
    isOver(bracket) && (key === 'address' || key === 'device') ? undefined : value,
  );

/** A player's brackets stay as long as they can be looked up; each goes with the last player who could. */
const dropOldOf = (player: string) => {
  // SQLite takes an OFFSET only after a LIMIT, and -1 means no limit: the ten latest are skipped
  // and the older ones come back.
  for (const { bracket } of sql.all<{ bracket: string }>(
    'SELECT bracket FROM bracket_entries WHERE player = ? ORDER BY starts_at DESC LIMIT -1 OFFSET ?',
    player,
    shownRecent,
  )) {
    // This row has to go first, or the check below would still find it and keep the bracket.
    sql.run('DELETE FROM bracket_entries WHERE player = ? AND bracket = ?', player, bracket);
    sql.run(
      'DELETE FROM brackets WHERE id = ?1 AND NOT EXISTS (SELECT 1 FROM bracket_entries WHERE bracket = ?1)',
      bracket,
    );
  }
};

export const saveBracket = (bracket: Bracket) => {
  const { id, tier, state, dueAt, startsAt } = bracket;
  sql.run(
    'INSERT OR REPLACE INTO brackets VALUES (?, ?, ?, ?, ?)',
    id,
    tier,
    state,
    dueAt,
    keptForm(bracket),
  );
  // The rows are written anew because players can have left the entries since the last save.
  sql.run('DELETE FROM bracket_entries WHERE bracket = ?', id);
  for (const { who } of humansOf(bracket)) {
    sql.run('INSERT INTO bracket_entries VALUES (?, ?, ?)', who, id, startsAt);
    // The new row is in place by now, so this bracket counts among the player's ten.
    if (isOver(bracket)) dropOldOf(who);
  }
  // A search that everybody has left is nobody's past.
  if (isOver(bracket) && humansOf(bracket).length === 0) sql.run('DELETE FROM brackets WHERE id = ?', id);
  showBracket(bracket);
};
