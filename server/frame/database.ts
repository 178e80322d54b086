import { statSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite';
import { type Family, joinFamilies } from './family.ts';
import { SetupError } from './settings.ts';

/** Anything but a promise: work in a transaction waits for nothing. */
// biome-ignore lint/suspicious/noConfusingVoidType: a plain `void` would let an async function through
export type Done = void | null | boolean | number | string | (object & { then?: never });

/** Statements, or work that they can't do. */
export type TableStep = string | (() => Done);

let database: DatabaseSync | null = null;
let home = '';
const statements = new Map<string, StatementSync>();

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

let wrote = false;

/**
 * Runs a statement of SQL: `sql.one<Row>('SELECT * FROM teams WHERE id = ?', id)`. The values always go in as
 * parameters and never into the text.
 */
export const sql = {
  all: <Row>(text: string, ...values: SQLInputValue[]) => statement(text).all(...values) as Row[],
  one: <Row>(text: string, ...values: SQLInputValue[]) => statement(text).get(...values) as Row | undefined,
  /** How many rows it changed. */
  run(text: string, ...values: SQLInputValue[]) {
    wrote = true;
    return Number(statement(text).run(...values).changes);
  },
  /** The number of the new row. */
  insert(text: string, ...values: SQLInputValue[]) {
    wrote = true;
    return Number(statement(text).run(...values).lastInsertRowid);
  },
};

let waiting: (() => void)[] | null = null;
const commitListeners = new Set<() => void>();

const finished = <Result>(result: Result) => {
  if (!(result instanceof Promise)) return result;
  result.catch(() => {}); // The error below says what is wrong with it.
  throw new Error('Work in a transaction must not be async: do the waiting before it or after it.');
};

const savepoint = <Result>(work: () => Result, steps: (() => void)[]) => {
  // A full disk ends the whole transaction, and what is written after that would stand by itself.
  if (!opened().isTransaction) throw new Error('The transaction has been taken back already.');
  const stepsBefore = steps.length;
  statement('SAVEPOINT inner').run();
  try {
    return finished(work());
  } catch (error) {
    steps.length = stepsBefore;
    if (opened().isTransaction) opened().exec('ROLLBACK TO inner');
    throw error;
  } finally {
    if (opened().isTransaction) statement('RELEASE inner').run();
  }
};

const wholly = <Result>(begin: string, work: () => Result): Result => {
  if (waiting) return savepoint(work, waiting);
  const steps: (() => void)[] = [];
  let result: Result;
  try {
    waiting = steps;
    wrote = false;
    statement(begin).run();
    result = finished(work());
    statement('COMMIT').run();
  } catch (error) {
    if (database?.isTransaction) database.exec('ROLLBACK');
    throw error;
  } finally {
    waiting = null;
  }
  for (const step of wrote ? [...steps, ...commitListeners] : steps) {
    try {
      step();
    } catch (error) {
      // The change stands, so whoever asked for it must not hear that it failed.
      console.error('A change is saved, but not everybody was told:', error);
    }
  }
  return result;
};

/**
 * Runs `work` in a transaction: either all that it writes is kept, or nothing. Inside another transaction it can
 * fail alone, and is undone if the outer one fails.
 */
export const transaction = <Result>(work: () => Result) => wholly('BEGIN IMMEDIATE', work);

/** Like `transaction`, for work that mostly only reads: it takes the write lock when it writes for the first time. */
export const reading = <Result>(work: () => Result) => wholly('BEGIN', work);

/** Runs a step after the commit. For telling others, who must hear nothing of a change that is taken back. */
export const afterCommit = (step: () => void) => {
  if (waiting) waiting.push(step);
  else step();
};

/** Hears of every transaction that wrote something. */
export const onCommit = (listener: () => void) => {
  commitListeners.add(listener);
  return () => commitListeners.delete(listener);
};

/** The first servers counted their two table steps here. From 3 on they take a folder for too new and keep off. */
const layoutVersion = 3;

const takeSteps = ({ name, tables = [] }: Family, mayChange: () => void) => {
  const done = sql.one<{ done: number }>('SELECT done FROM table_steps WHERE family = ?', name)?.done ?? 0;
  if (done > tables.length) {
    throw new SetupError(
      `The data in ${home} comes from a newer version of the game (the tables of "${name}").`,
    );
  }
  if (done === tables.length) return;
  mayChange();
  for (const step of tables.slice(done)) {
    if (typeof step === 'string') opened().exec(step);
    else step();
  }
  sql.run('INSERT OR REPLACE INTO table_steps (family, done) VALUES (?, ?)', name, tables.length);
};

export const closeDatabase = () => {
  statements.clear();
  database?.close();
  database = null;
};

const fileIn = (folder: string) => join(folder, 'game.sqlite');

/** Throws when this user may not even look into the folder. */
export const holdsGame = (folder: string) =>
  statSync(fileIn(folder), { throwIfNoEntry: false }) !== undefined;

const damaged = 'is damaged, put a backup in its place';

/** What keeps the game's data from being opened, by SQLite's number for it, and what to do. */
const whyShut: Record<number, string> = {
  8: 'is locked against writing: let this user write to it',
  11: damaged,
  13: 'has no room left: free some on its disk',
  14: 'is closed to this user: let them read and write it',
  26: damaged,
};

const shutBecause = (why: string, details: string) =>
  new SetupError(`${resolve(fileIn(home))} ${why}. (${details})`);

/** Does `work`, and says what to do when the file itself is the reason why it fails. */
const withAdvice = <Result>(work: () => Result) => {
  try {
    return work();
  } catch (error) {
    const { errcode = 0, message } = error as Error & { errcode?: number };
    // The higher bits only say where in the file.
    const why = whyShut[errcode % 256];
    throw why ? shutBecause(why, message) : error;
  }
};

/**
 * Opens a data folder and brings the tables of these families up to date, all or none. Before it changes any,
 * `mayChange` can refuse by throwing.
 */
export const openDatabase = (folder: string, families: Family[], mayChange = () => {}) => {
  closeDatabase();
  joinFamilies(families);
  home = folder;
  try {
    withAdvice(() => {
      database = new DatabaseSync(fileIn(folder), { timeout: 2000 });
      // FULL: what players were told they own is on the disk, also when the power goes.
      database.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON');
      transaction(() => {
        opened().exec(`PRAGMA user_version = ${layoutVersion};
          CREATE TABLE IF NOT EXISTS table_steps (family TEXT PRIMARY KEY, done INTEGER NOT NULL) STRICT`);
        for (const family of families) takeSteps(family, mayChange);
      });
    });
  } catch (error) {
    closeDatabase();
    throw error;
  }
};

/** Checking this much takes about a second. A larger file isn't checked, as that would hold up every start. */
const mostCheckedBytes = 300 * 1024 * 1024;

/**
 * Refuses to start on a damaged database. Playing on would lose more each day, until the last good backup is
 * replaced too.
 */
export const refuseIfDamaged = () => {
  if (statSync(fileIn(home)).size > mostCheckedBytes) return;
  const { quick_check: fault } = withAdvice(() => sql.one<{ quick_check: string }>('PRAGMA quick_check(1)')!);
  if (fault !== 'ok') throw shutBecause(damaged, fault);
};

/** A file beside the database, such as a log or the content packs. */
export const inDataFolder = (...names: string[]) => join(home, ...names);
