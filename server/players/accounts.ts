/*
 * Keeps the accounts table, with one row for each player who has an account, and reads and writes
 * it for the account calls. It hashes and checks nothing itself: callers pass finished hashes and
 * make sure beforehand that player and user name are free.
 */
import { normaliseUsername } from '../../src/rules/people/accounts.ts';
import { sql } from '../frame/database.ts';

export type Account = { player: string; username: string; password: string; recovery: string };

/** User names were once kept with the digits as they had been typed. */
export const giveLatinDigits = (table: 'accounts' | 'old_accounts') => {
  // A name already in Latin digits is left alone, so running this again changes nothing. If the
  // Latin form is taken by another row, OR IGNORE keeps the old spelling instead of failing.
  for (const { username } of sql.all<{ username: string }>(`SELECT username FROM ${table}`))
    if (normaliseUsername(username) !== username)
      sql.run(
        `UPDATE OR IGNORE ${table} SET username = ? WHERE username = ?`,
        normaliseUsername(username),
        username,
      );
};

/**
 * The table has to exist before its names can be rewritten, so the function comes second.
 */
export const accountTables = [
  `CREATE TABLE IF NOT EXISTS accounts (
    player TEXT PRIMARY KEY REFERENCES players,
    username TEXT NOT NULL UNIQUE,
    password TEXT NOT NULL,
    recovery TEXT NOT NULL
  ) STRICT`,
  () => giveLatinDigits('accounts'),
];

export const accountOf = (player: string) =>
  sql.one<Account>('SELECT * FROM accounts WHERE player = ?', player);

export const findAccount = (username: string) =>
  sql.one<Account>('SELECT * FROM accounts WHERE username = ?', username);

/** Password and recovery code come as slow hashes. */
export const createAccount = ({ player, username, password, recovery }: Account) =>
  sql.run(
    'INSERT INTO accounts (player, username, password, recovery) VALUES (?, ?, ?, ?)',
    player,
    username,
    password,
    recovery,
  );

export const setPassword = (player: string, password: string) =>
  sql.run('UPDATE accounts SET password = ? WHERE player = ?', password, player);

export const setRecovery = (player: string, recovery: string) =>
  sql.run('UPDATE accounts SET recovery = ? WHERE player = ?', recovery, player);
