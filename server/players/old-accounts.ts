/*
 * Keeps accounts of the earlier game in a table, to be found by username or by move code. A row is
 * inserted with its hashed password and, if it has a code, the hash of that; markMoved later ties
 * it to a player. Until then moved_to is null, which is what anyOldAccount looks for.
 */
import type { Wallet } from '../../src/rules/money/money.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import { hashOf } from '../frame/secrets.ts';
import { giveLatinDigits } from './accounts.ts';

/** A player of the game before this one, who may bring along what they had. */
export type OldAccount = {
  username: string;
  /** As a slow hash. */
  password: string;
  name: string;
  nation: string | null;
  xp: number;
  movedTo: string | null;
  movedAt: number | null;
  /**
   * The look-ups here don't compare this with the clock: a code past its time still finds its
   * account, and the caller has to check.
   */
  codeUntil: number | null;
  items: string[];
  /** Its name. */
  team: string | null;
} & Pick<Wallet, 'gold' | 'cash'>;

export const oldAccountTables = [
  `CREATE TABLE IF NOT EXISTS old_accounts (
    username TEXT PRIMARY KEY,
    password TEXT NOT NULL,
    code_hash TEXT UNIQUE,
    code_until INTEGER,
    name TEXT NOT NULL,
    nation TEXT,
    xp INTEGER NOT NULL,
    gold INTEGER NOT NULL,
    cash INTEGER NOT NULL,
    moved_to TEXT REFERENCES players,
    moved_at INTEGER
  ) STRICT`,
  // The status says whether anybody is left to move, and is asked all the time.
  'CREATE INDEX IF NOT EXISTS old_accounts_left ON old_accounts (username) WHERE moved_to IS NULL',
  () => giveLatinDigits('old_accounts'),
  `ALTER TABLE old_accounts ADD COLUMN items TEXT NOT NULL DEFAULT '[]';
  ALTER TABLE old_accounts ADD COLUMN team TEXT`,
];

/** As it is stored, however it was typed. */
export const plainMoveCode = (code: string) => code.toUpperCase().replace(/[^A-Z0-9]/g, '');

const columns = `username, password, name, nation, xp, gold, cash, moved_to AS movedTo, moved_at AS movedAt,
  code_until AS codeUntil, items, team`;

type Row = Omit<OldAccount, 'items'> & { items: string };

/**
 * The column goes into the SQL text itself, so its type allows just these two names; the value is
 * bound. No row gives undefined.
 */
const findOne = (column: 'username' | 'code_hash', value: string): OldAccount | undefined => {
  const row = sql.one<Row>(`SELECT ${columns} FROM old_accounts WHERE ${column} = ?`, value);
  return row && { ...row, items: JSON.parse(row.items) };
};

export const anyOldAccount = () =>
  sql.one('SELECT 1 FROM old_accounts WHERE moved_to IS NULL LIMIT 1') !== undefined;

export const oldAccountOf = (username: string) => findOne('username', username);

export const oldAccountOfCode = (code: string) => findOne('code_hash', hashOf(code));

/**
 * Sets both fields together. It doesn't ask whether the account has moved before: a second call
 * would overwrite the player and the time.
 */
export const markMoved = (username: string, player: string) =>
  sql.run('UPDATE old_accounts SET moved_to = ?, moved_at = ? WHERE username = ?', player, now(), username);

type Import = Omit<OldAccount, 'movedTo' | 'movedAt'> & { code: string | null };

/**
 * The code is hashed exactly as given, here and in oldAccountOfCode, so both need the same
 * spelling of it. Accounts without a code store null, which the UNIQUE column accepts many times.
 */
export const addOldAccount = ({
  username,
  password,
  code,
  codeUntil,
  name,
  nation,
  xp,
  gold,
  cash,
  items,
  team,
}: Import) =>
  sql.run(
    `INSERT INTO old_accounts (username, password, code_hash, code_until, name, nation, xp, gold, cash, items, team)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
    username,
    password,
    code === null ? null : hashOf(code),
    codeUntil,
    name,
    nation,
    xp,
    gold,
    cash,
    JSON.stringify(items),
    team,
  );
