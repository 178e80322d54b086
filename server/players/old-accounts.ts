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
  codeUntil: number | null;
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
];

/** As it is stored, however it was typed. */
export const plainMoveCode = (code: string) => code.toUpperCase().replace(/[^A-Z0-9]/g, '');

const columns = `username, password, name, nation, xp, gold, cash, moved_to AS movedTo, moved_at AS movedAt,
  code_until AS codeUntil`;

export const anyOldAccount = () =>
  sql.one('SELECT 1 FROM old_accounts WHERE moved_to IS NULL LIMIT 1') !== undefined;

export const oldAccountOf = (username: string) =>
  sql.one<OldAccount>(`SELECT ${columns} FROM old_accounts WHERE username = ?`, username);

export const oldAccountOfCode = (code: string) =>
  sql.one<OldAccount>(`SELECT ${columns} FROM old_accounts WHERE code_hash = ?`, hashOf(code));

export const markMoved = (username: string, player: string) =>
  sql.run('UPDATE old_accounts SET moved_to = ?, moved_at = ? WHERE username = ?', player, now(), username);

type Import = Omit<OldAccount, 'movedTo' | 'movedAt'> & { code: string | null };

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
}: Import) =>
  sql.run(
    `INSERT INTO old_accounts (username, password, code_hash, code_until, name, nation, xp, gold, cash)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)`,
    username,
    password,
    code === null ? null : hashOf(code),
    codeUntil,
    name,
    nation,
    xp,
    gold,
    cash,
  );
