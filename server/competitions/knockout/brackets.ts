// A knockout as the server keeps it, and as a player's page gets it.

import { cupReward } from '../../../src/rules/items/cup-rewards.ts';
import {
  type ActiveKnockout,
  type KnockoutBracket,
  type KnockoutMatch,
  knockoutRules,
} from '../../../src/rules/knockout.ts';
import { isResident } from '../../../src/rules/people.ts';
import { sql } from '../../frame/database.ts';
import { knockoutSearchSeconds } from '../../frame/settings.ts';
import { liveMatchOf } from '../../play/live-match.ts';
import type { Hold } from '../../players/ledger.ts';
import { tell } from '../../players/online.ts';
import { refOf } from '../../players/refs.ts';

export const rules = {
  ...knockoutRules,
  searchSeconds: knockoutSearchSeconds() ?? knockoutRules.searchSeconds,
};
export const totalRounds = Math.log2(knockoutRules.bracketSize);

/** A seat is known by the id of whoever sits in it. */
export type Entry = {
  who: string;
  fee?: Hold;
  device?: string;
  address?: string;
  ready: boolean;
  state: 'in' | 'out' | 'walkover' | 'dropped';
  place: number | null;
};

export type Tie = Omit<KnockoutMatch, 'watchable' | 'watchPlayer'>;

export type Bracket = Pick<ActiveKnockout, 'id' | 'state' | 'round'> & {
  tier: number;
  startsAt: number;
  /** When it moves on by itself; null while it waits for matches, and once it is over. */
  dueAt: number | null;
  entries: Entry[];
  matches: Tie[];
};

export const bracketTables = `CREATE TABLE brackets (id TEXT PRIMARY KEY, tier INTEGER NOT NULL, state TEXT NOT NULL, due_at INTEGER, whole TEXT NOT NULL) STRICT;
CREATE INDEX brackets_by_state ON brackets (state, tier);
CREATE INDEX brackets_due ON brackets (due_at) WHERE due_at IS NOT NULL;
CREATE TABLE bracket_entries (player TEXT NOT NULL REFERENCES players, bracket TEXT NOT NULL, starts_at INTEGER NOT NULL, PRIMARY KEY (player, bracket)) STRICT, WITHOUT ROWID;
CREATE INDEX entries_of_bracket ON bracket_entries (bracket)`;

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
export const lockAtOf = ({ startsAt }: Bracket) => startsAt - knockoutRules.checkInSeconds * 1000;
export const humansOf = ({ entries }: Bracket) => entries.filter(({ who }) => !isResident(who));
export const entryOf = ({ entries }: Bracket, player: string) => entries.find(({ who }) => who === player);
export const seatsOf = ({ seatA, seatB }: Tie) => [seatA, seatB].filter(seat => seat !== null);

/** The one that he is still in. */
export const activeOf = (player: string) =>
  bracketsOf(player, 2).find(bracket => !isOver(bracket) && entryOf(bracket, player)?.state === 'in');

/** Or the one that goes on without him. */
export const followedBy = (player: string) =>
  activeOf(player) ?? bracketsOf(player, 1).find(bracket => !isOver(bracket));

export const shownBracket = (bracket: Bracket, viewer: string): KnockoutBracket => {
  const { id, state, round, tier, startsAt, dueAt } = bracket;
  const band = knockoutRules.tiers.find(one => one.id === tier)!;
  const mine = entryOf(bracket, viewer);
  const champion = bracket.entries.find(({ place }) => place === 1);
  const prize = mine?.place ? cupReward(mine.place, humansOf(bracket).length) : null;
  return {
    ...{
      id,
      state,
      round,
      totalRounds,
      tier,
      tierMin: band.min,
      tierMax: band.max,
      startsAt,
      rules,
    },
    ...{
      size: knockoutRules.bracketSize,
      humanCount: humansOf(bracket).length,
      lockAt: lockAtOf(bracket),
      nextAt: dueAt ?? undefined,
    },
    entries: bracket.entries
      .filter(entry => entry.state !== 'dropped')
      .map(({ who, ready }) => {
        const { name, nation } = refOf(who);
        return { seatId: who, player: who, name, nation, anonymous: false, ready };
      }),
    matches: bracket.matches.map(tie => {
      const playing =
        tie.state === 'calling' ? seatsOf(tie).find(seat => liveMatchOf(seat)?.state.kick) : undefined;
      // A resident is played by a robot, and such a match has no stand.
      const watchPlayer = (!seatsOf(tie).some(isResident) && playing) || null;
      return {
        ...tie,
        state: playing ? 'playing' : tie.state,
        watchable: watchPlayer !== null,
        watchPlayer,
      };
    }),
    ...{
      mySeatId: mine?.who ?? null,
      myState: mine?.state ?? null,
      myReady: mine?.ready ?? false,
      myPlace: mine?.place ?? null,
    },
    myPrize: prize ? { cash: prize.cash } : undefined,
    championName: champion && refOf(champion.who).name,
  };
};

/** The bracket that each player has on his screen. */
export const watched = new Map<string, string>();

export const showBracket = (bracket: Bracket) => {
  const watchers = [...watched].filter(([, id]) => id === bracket.id).map(([player]) => player);
  for (const player of new Set([...humansOf(bracket).map(({ who }) => who), ...watchers]))
    tell(player, 'knockoutState', { bracket: shownBracket(bracket, player) });
};

export const saveBracket = (bracket: Bracket) => {
  const { id, tier, state, dueAt, startsAt } = bracket;
  sql.run(
    'INSERT OR REPLACE INTO brackets VALUES (?, ?, ?, ?, ?)',
    id,
    tier,
    state,
    dueAt,
    JSON.stringify(bracket),
  );
  sql.run('DELETE FROM bracket_entries WHERE bracket = ?', id);
  for (const { who } of humansOf(bracket))
    sql.run('INSERT INTO bracket_entries VALUES (?, ?, ?)', who, id, startsAt);
  showBracket(bracket);
};
