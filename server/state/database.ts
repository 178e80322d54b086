import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite';
import { steps } from './tables.ts';

let database: DatabaseSync | null = null;
let home = '';
const statements = new Map<string, StatementSync>();

export const openDatabase = (folder: string) => {
  closeDatabase();
  mkdirSync(folder, { recursive: true });
  const opened = new DatabaseSync(join(folder, 'game.sqlite'), { timeout: 2000 });
  opened.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON');
  const { user_version: done } = opened.prepare('PRAGMA user_version').get() as { user_version: number };
  if (done > steps.length) {
    opened.close();
    throw new Error(
      `The data in ${folder} comes from a newer version of the game (${done} > ${steps.length}).`,
    );
  }
  for (const [index, step] of steps.entries()) {
    if (index >= done) opened.exec(`BEGIN; ${step}; PRAGMA user_version = ${index + 1}; COMMIT`);
  }
  database = opened;
  home = folder;
};

/** A file beside the database, such as a log or the content packs. */
export const inDataFolder = (...names: string[]) => join(home, ...names);

export const closeDatabase = () => {
  statements.clear();
  database?.close();
  database = null;
};

const opened = () => {
  if (!database) throw new Error('The game data is not open.');
  return database;
};

const statement = (text: string) => {
  const known = statements.get(text);
  if (known) return known;
  const made = opened().prepare(text);
  statements.set(text, made);
  return made;
};

/** Every statement is written once as text and takes its values as parameters. */
export const sql = {
  all: <Row>(text: string, ...values: SQLInputValue[]) => statement(text).all(...values) as Row[],
  one: <Row>(text: string, ...values: SQLInputValue[]) => statement(text).get(...values) as Row | undefined,
  /** How many rows it changed. */
  run: (text: string, ...values: SQLInputValue[]) => Number(statement(text).run(...values).changes),
};

let waiting: (() => void)[] | null = null;

/** Runs `work` wholly or not at all. Inside another transaction it is part of that one. */
export const transaction = <Result>(work: () => Result): Result => {
  if (waiting) return work();
  const after: (() => void)[] = [];
  waiting = after;
  let result: Result;
  try {
    opened().exec('BEGIN IMMEDIATE');
    result = work();
    opened().exec('COMMIT');
  } catch (error) {
    if (database?.isTransaction) database.exec('ROLLBACK');
    throw error;
  } finally {
    waiting = null;
  }
  for (const step of after) {
    try {
      step();
    } catch (error) {
      // The change stands, so whoever asked for it must not hear that it failed.
      console.error('A change is saved, but not everybody was told:', error);
    }
  }
  return result;
};

/** For what others are told: it must not reach them when the change is taken back. */
export const afterCommit = (step: () => void) => {
  if (waiting) waiting.push(step);
  else step();
};
