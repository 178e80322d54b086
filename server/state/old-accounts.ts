/*
 * Stores the accounts of an earlier game and finds them by username or by code. Taking one over
 * only fills `moved_to` and `moved_at`: the row stays and is still found afterwards. Neither
 * lookup filters by `movedTo` or `codeUntil`; both come back with the row for the caller to judge.
 */
import { sql } from './database.ts';
import type { Wallet } from './players.ts';
import { hashOf } from './random.ts';

/** A player of the game before this one, who may bring along what he had. */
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

const columns = `username, password, name, nation, xp, gold, cash, moved_to AS movedTo, moved_at AS movedAt,
  code_until AS codeUntil`;

/**
 * Stops at the first account still to be moved; the partial index `old_accounts_left` holds just
 * those.
 */
export const anyOldAccount = () =>
  sql.one('SELECT 1 FROM old_accounts WHERE moved_to IS NULL LIMIT 1') !== undefined;

export const oldAccountOf = (username: string) =>
  sql.one<OldAccount>(`SELECT ${columns} FROM old_accounts WHERE username = ?`, username);

export const oldAccountOfCode = (code: string) =>
  sql.one<OldAccount>(`SELECT ${columns} FROM old_accounts WHERE code_hash = ?`, hashOf(code));

export const markMoved = (username: string, player: string) =>
  sql.run(
    'UPDATE old_accounts SET moved_to = ?, moved_at = ? WHERE username = ?',
    player,
    Date.now(),
    username,
  );

type Import = Omit<OldAccount, 'movedTo' | 'movedAt'> & { code: string | null };

/**
 * Only the code's hash is stored. An account without a code gets null, which the UNIQUE column
 * accepts any number of times.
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
