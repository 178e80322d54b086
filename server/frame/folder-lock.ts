import { chmodSync, lchownSync, mkdirSync, statSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { SetupError } from './settings.ts';

/** How long to wait for an old server that is still shutting down. */
const waitMs = 500;
/** It takes longest when only npm was told to end, and players are connected. */
const longestEndMs = 6000;
/** SQLite's numbers for what another process has locked, and for a full disk. */
const busyCode = 5;
const fullCode = 13;

type Fault = NodeJS.ErrnoException & { errcode?: number };

const nothingKept = (folder: string, { code, errcode, message }: Fault) => {
  const isFull = errcode === fullCode || code === 'ENOSPC';
  const advice = isFull
    ? 'make room on its disk'
    : "make it and all in it this user's own, or set DATA to another folder";
  return new SetupError(`Nothing can be kept in ${resolve(folder)}: ${advice}. (${message})`);
};

const openLock = (folder: string, timeout: number) => {
  const file = join(folder, 'server.lock');
  try {
    mkdirSync(folder, { recursive: true });
    chmodSync(folder, 0o700);
    const lock = new DatabaseSync(file, { timeout });
    // Who may only read the file locks nothing. So it belongs to the folder's owner, also when root was here first.
    // Where a link lies in its place, only the link does: root gives away no file outside the folder.
    lchownSync(file, statSync(folder).uid, -1);
    return lock;
  } catch (error) {
    throw nothingKept(folder, error as Fault);
  }
};

const lockWithAdvice = (folder: string, whenServed: string, timeout = waitMs) => {
  const lock = openLock(folder, timeout);
  try {
    lock.exec('BEGIN EXCLUSIVE');
  } catch (error) {
    lock.close();
    const fault = error as Fault;
    throw fault.errcode === busyCode ? new SetupError(whenServed) : nothingKept(folder, fault);
  }
  return () => lock.close();
};

/**
 * Keeps a data folder for one server: a second one would call off the first one's matches. The system lets go of the
 * lock with the process, however that ends. Returns what lets go of it now.
 */
export const lockFolder = (folder: string, timeout?: number) =>
  lockWithAdvice(
    folder,
    `Another server runs on ${resolve(folder)}: stop it, or set DATA to a folder of its own.`,
    timeout,
  );

/** For long work before the start, which would be for nothing while another server has the folder. */
export const awaitFolder = (folder: string) => lockFolder(folder, longestEndMs)();

/** A server that began before an update couldn't open its folder again once that has the new tables. */
export const refuseWhileServed = (folder: string) =>
  lockWithAdvice(
    folder,
    `The game was updated, but the server on ${resolve(folder)} still runs as it was before: stop it and start it anew, then run this again.`,
  )();
