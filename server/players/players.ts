import { coachName } from '../../src/rules/match/seats.ts';
import type { Money } from '../../src/rules/money/money.ts';
import { nameKey } from '../../src/rules/people/names.ts';
import type { Body } from '../../src/rules/people/people.ts';
import { startGold } from '../../src/rules/people/players.ts';
import { levelOf } from '../../src/rules/progress/levels.ts';
import { now } from '../frame/clock.ts';
import { sql, type TableStep, transaction } from '../frame/database.ts';
import { happened } from '../frame/happenings.ts';
import { readableCode } from '../frame/secrets.ts';
import { balanceOf, setBalances } from './ledger.ts';

/** A player as of the moment of the look-up. What they have is asked of the ledger. */
export type Player = {
  id: string;
  name: string;
  nation: string | null;
  body: Body;
  level: number;
  /** The next change of name costs nothing. */
  nameFree: boolean;
  nameChangeAt: number | null;
  /** The Coach still has to be beaten. */
  coachLocked: boolean;
  coachPaid: boolean;
  createdAt: number;
};

export const playerTables: TableStep[] = [
  `CREATE TABLE IF NOT EXISTS players (
    id TEXT PRIMARY KEY,
    name TEXT NOT NULL,
    name_key TEXT NOT NULL UNIQUE,
    nation TEXT,
    body TEXT NOT NULL DEFAULT 'boy',
    xp INTEGER NOT NULL DEFAULT 0,
    gold INTEGER NOT NULL DEFAULT 0 CHECK (gold >= 0),
    cash INTEGER NOT NULL DEFAULT 0 CHECK (cash >= 0),
    chips INTEGER NOT NULL DEFAULT 0 CHECK (chips >= 0),
    coupons INTEGER NOT NULL DEFAULT 0 CHECK (coupons >= 0),
    name_free INTEGER NOT NULL DEFAULT 1,
    name_change_at INTEGER,
    coach_locked INTEGER NOT NULL DEFAULT 0,
    coach_paid INTEGER NOT NULL DEFAULT 0,
    created_at INTEGER NOT NULL
  ) STRICT`,
  // More names look alike now. Of two that do, both stay, and one of them keeps all others from it.
  () => {
    for (const { id, name } of sql.all<{ id: string; name: string }>(
      'SELECT id, name FROM players ORDER BY rowid',
    ))
      sql.run('UPDATE OR IGNORE players SET name_key = ? WHERE id = ?', nameKey(name), id);
  },
];

type Switch = 'nameFree' | 'coachLocked' | 'coachPaid';
type Row = Omit<Player, Switch | 'level'> & Record<Switch, number>;

export const findPlayer = (id: string): Player | null => {
  const row = sql.one<Row>(
    `SELECT id, name, nation, body, name_free AS nameFree, name_change_at AS nameChangeAt,
       coach_locked AS coachLocked, coach_paid AS coachPaid, created_at AS createdAt
     FROM players WHERE id = ?`,
    id,
  );
  if (!row) return null;
  return {
    ...row,
    level: levelOf(balanceOf(id, 'xp')),
    nameFree: row.nameFree === 1,
    coachLocked: row.coachLocked === 1,
    coachPaid: row.coachPaid === 1,
  };
};

/**
 * The player of an id that the server itself has stored, so there always is one: players are never deleted. For an
 * id from a client use `findPlayer`.
 */
export const playerOf = (id: string): Player => {
  const player = findPlayer(id);
  if (!player) throw new Error(`There is no player ${id}.`);
  return player;
};

/** Somebody has played on this server. */
export const hasPlayers = () => sql.one('SELECT 1 FROM players LIMIT 1') !== undefined;

const ownerOf = (name: string) =>
  sql.one<{ id: string }>('SELECT id FROM players WHERE name_key = ?', nameKey(name))?.id;

/** By what a person would type. */
export const findByIdOrName = (typed: string) =>
  findPlayer(typed.trim().toUpperCase()) ?? findPlayer(ownerOf(typed) ?? '');

/** The name is somebody else's than `me`. Screens know the Coach by name alone. */
export const nameTaken = (name: string, me?: string) =>
  nameKey(name) === nameKey(coachName) || (ownerOf(name) ?? me) !== me;

export type NewPlayer = {
  /** Without one the player is a guest with a number, whose first own name costs nothing. */
  name?: string;
  nation?: string | null;
  body?: Body;
  money?: Money;
  coachLocked?: boolean;
};

export const createPlayer = ({ name, nation = null, body = 'boy', money, coachLocked = false }: NewPlayer) =>
  transaction(() => {
    // Ids begin with a letter: one made of digits alone would not be taken for an id where players type it.
    let id = '';
    do id = readableCode(8);
    while (!/^[A-Z]/.test(id) || findPlayer(id));
    const called = name ?? `Guest ${id}`;
    sql.run(
      `INSERT INTO players (id, name, name_key, nation, body, name_free, coach_locked, created_at)
       VALUES (?, ?, ?, ?, ?, ?, ?, ?)`,
      id,
      called,
      nameKey(called),
      nation,
      body,
      Number(name === undefined),
      Number(coachLocked),
      now(),
    );
    setBalances(id, { gold: startGold, ...money }, 'start');
    happened('playerCreated', { player: id });
    return playerOf(id);
  });

export const renamePlayer = (player: string, name: string, nextChangeAt: number | null) => {
  sql.run(
    'UPDATE players SET name = ?, name_key = ?, name_free = 0, name_change_at = ? WHERE id = ?',
    name,
    nameKey(name),
    nextChangeAt,
    player,
  );
  happened('personChanged', { player });
};

export const setNation = (player: string, nation: string) => {
  sql.run('UPDATE players SET nation = ? WHERE id = ?', nation, player);
  happened('personChanged', { player });
};

export const setBody = (player: string, body: Body) => {
  if (!sql.run('UPDATE players SET body = ?1 WHERE id = ?2 AND body != ?1', body, player)) return;
  happened('bodyChanged', { player, body });
  happened('personChanged', { player });
};

/** True the one time that it opens the game to the player: then the prize is to be paid. */
export const setCoachBeaten = (player: string) =>
  sql.run('UPDATE players SET coach_locked = 0, coach_paid = 1 WHERE id = ? AND coach_locked = 1', player) >
  0;
