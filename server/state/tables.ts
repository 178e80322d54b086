/**
 * The tables, as the steps that lead to them. A step that has been released never changes: data folders out there
 * have run it already. What comes later is a new step at the end.
 */
export const steps = [
  `
  CREATE TABLE players (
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
  ) STRICT;

  CREATE TABLE accounts (
    player TEXT PRIMARY KEY REFERENCES players,
    username TEXT NOT NULL UNIQUE,
    password TEXT NOT NULL,
    recovery TEXT NOT NULL
  ) STRICT;

  CREATE TABLE devices (
    id TEXT PRIMARY KEY,
    player TEXT NOT NULL REFERENCES players,
    secret_hash TEXT NOT NULL UNIQUE,
    label TEXT,
    created_at INTEGER NOT NULL,
    last_used_at INTEGER
  ) STRICT;
  CREATE INDEX devices_of_player ON devices (player);

  CREATE TABLE tokens (
    hash TEXT PRIMARY KEY,
    device TEXT NOT NULL REFERENCES devices ON DELETE CASCADE,
    expires_at INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX tokens_of_device ON tokens (device);
  CREATE INDEX tokens_by_end ON tokens (expires_at);

  CREATE TABLE answers (
    key TEXT PRIMARY KEY,
    answer BLOB NOT NULL,
    at INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
  CREATE INDEX answers_by_time ON answers (at);

  CREATE TABLE old_accounts (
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
  ) STRICT;

  CREATE TABLE tries (
    key TEXT PRIMARY KEY,
    count INTEGER NOT NULL,
    last_at INTEGER NOT NULL,
    locked_until INTEGER NOT NULL
  ) STRICT, WITHOUT ROWID;
  `,
  // The status says whether anybody is left to move, and is asked all the time.
  'CREATE INDEX old_accounts_left ON old_accounts (username) WHERE moved_to IS NULL',
];
