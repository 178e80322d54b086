import { createCipheriv, createDecipheriv, createHash, randomBytes } from 'node:crypto';
import { hourMs } from '../../src/rules/calendar.ts';
import { now } from './clock.ts';
import { sql } from './database.ts';
import type { Family } from './family.ts';
import { noneAhead, sweep } from './jobs.ts';

/** A button keeps its request id after a time-out; the player may press it again much later. */
const keepMs = hourMs;

/** More than anybody presses in that hour. A script that never stops would fill the disk with its answers. */
const mostKeptEach = 300;

const nonceBytes = 12;
const tagBytes = 16;

/**
 * Answers can hold secrets, so each is locked with a key made of the request itself: whoever reads the data folder
 * finds neither, and the same request opens its answer again.
 */
const lockOf = (request: string) => createHash('sha256').update(`answer lock ${request}`).digest();
const keyOf = (request: string) => createHash('sha256').update(`answer key ${request}`).digest('base64url');

/** The first answer to this request, or undefined when it was never answered. */
export const keptAnswer = (request: string): string | undefined => {
  const row = sql.one<{ answer: Uint8Array }>('SELECT answer FROM answers WHERE key = ?', keyOf(request));
  if (!row) return undefined;
  const opener = createDecipheriv('aes-256-gcm', lockOf(request), row.answer.subarray(0, nonceBytes));
  opener.setAuthTag(row.answer.subarray(nonceBytes, nonceBytes + tagBytes));
  return opener.update(row.answer.subarray(nonceBytes + tagBytes), undefined, 'utf8') + opener.final('utf8');
};

/** `asker` is the player, or an address where nobody has signed in yet. */
export const keepAnswer = (request: string, answer: string, asker: string) => {
  const nonce = randomBytes(nonceBytes);
  const cipher = createCipheriv('aes-256-gcm', lockOf(request), nonce);
  const body = Buffer.concat([cipher.update(answer, 'utf8'), cipher.final()]);
  sql.run(
    'INSERT INTO answers (key, answer, at, asker) VALUES (?, ?, ?, ?)',
    keyOf(request),
    Buffer.concat([nonce, cipher.getAuthTag(), body]),
    now(),
    asker,
  );
  sql.run(
    `DELETE FROM answers WHERE asker = ?1 AND at < (SELECT at FROM answers WHERE asker = ?1
       ORDER BY at DESC LIMIT 1 OFFSET ${mostKeptEach - 1})`,
    asker,
  );
};

export const answers: Family = {
  name: 'answers',
  tables: [
    `CREATE TABLE IF NOT EXISTS answers (
      key TEXT PRIMARY KEY,
      answer BLOB NOT NULL,
      at INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX IF NOT EXISTS answers_by_time ON answers (at)`,
    `ALTER TABLE answers ADD COLUMN asker TEXT NOT NULL DEFAULT '';
    CREATE INDEX answers_of_asker ON answers (asker, at)`,
  ],
  starts: () => noneAhead('answers', 'at'),
  jobs: [sweep({ table: 'answers', key: 'key', moment: 'at', keepMs })],
};
