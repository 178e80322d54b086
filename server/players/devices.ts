import { createSignal } from '../../src/base/signal.ts';
import { hourMs } from '../../src/rules/calendar.ts';
import type { TokenReply } from '../../src/rules/people/players.ts';
import type { Caller } from '../frame/calls.ts';
import { now } from '../frame/clock.ts';
import { afterCommit, sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { noneAhead, sweep } from '../frame/jobs.ts';
import { hashOf, newSecret, readableCode } from '../frame/secrets.ts';
import { findPlayer } from './players.ts';
import { refuseIf } from './sanctions.ts';

const tokenLifeMs = hourMs;

/** One account may be logged in on this many phones and browsers; the longest unused one makes room. */
export const maxDevices = 10;

export type Device = {
  id: string;
  player: string;
  label: string | null;
  createdAt: number;
  lastUsedAt: number | null;
};

const columns = 'id, player, label, created_at AS createdAt, last_used_at AS lastUsedAt';

export const issueToken = (device: string): TokenReply => {
  const token = newSecret();
  const expiresAt = now() + tokenLifeMs;
  sql.run('INSERT INTO tokens (hash, device, expires_at) VALUES (?, ?, ?)', hashOf(token), device, expiresAt);
  sql.run('UPDATE devices SET last_used_at = ? WHERE id = ?', now(), device);
  return { token, expiresAt };
};

/** A new device of the player, with the secret that only it will ever know. */
export const addDevice = (player: string, label: string | null): TokenReply & { secret: string } => {
  const others = devicesOf(player);
  for (const unused of others.slice(maxDevices - 1)) dropDevice(unused.id);
  const id = readableCode(12);
  const secret = newSecret();
  sql.run(
    'INSERT INTO devices (id, player, secret_hash, label, created_at) VALUES (?, ?, ?, ?, ?)',
    id,
    player,
    hashOf(secret),
    label,
    now(),
  );
  return { ...issueToken(id), secret };
};

/** Last used first. */
export const devicesOf = (player: string) =>
  sql.all<Device>(
    `SELECT ${columns} FROM devices WHERE player = ? ORDER BY coalesce(last_used_at, created_at) DESC, rowid DESC`,
    player,
  );

export const findDevice = (id: string) => sql.one<Device>(`SELECT ${columns} FROM devices WHERE id = ?`, id);

export const deviceWithSecret = (secret: string) =>
  sql.one<Device>(`SELECT ${columns} FROM devices WHERE secret_hash = ?`, hashOf(secret));

export const labelDevice = (device: string, label: string | null) =>
  sql.run('UPDATE devices SET label = ? WHERE id = ?', label, device);

const dropped = createSignal<[device: string]>();

/** Rooms listen here: a dropped device leaves them at once. */
export const onDeviceDropped = dropped.on;

/** Its secret and all its tokens end with it. */
export const dropDevice = (device: string) => {
  sql.run('DELETE FROM devices WHERE id = ?', device);
  afterCommit(() => dropped.tell(device));
};

export const dropDevicesOf = (player: string, but?: string) => {
  for (const { id } of devicesOf(player)) if (id !== but) dropDevice(id);
};

/** Refuses players who are banned. They may still log out, so that somebody else can play on their phone. */
export const callerOfToken = (token: string | undefined, line = ''): Caller | null => {
  if (!token) return null;
  const found = sql.one<{ device: string; player: string }>(
    `SELECT devices.id AS device, devices.player FROM tokens JOIN devices ON devices.id = tokens.device
     WHERE tokens.hash = ? AND tokens.expires_at > ?`,
    hashOf(token),
    now(),
  );
  const player = found && findPlayer(found.player);
  if (!player) return null;
  if (line !== 'POST /account/logout') refuseIf('banned', player.id);
  return { player, device: found.device };
};

export const devices: Family = {
  name: 'devices',
  tables: [
    `CREATE TABLE IF NOT EXISTS devices (
      id TEXT PRIMARY KEY,
      player TEXT NOT NULL REFERENCES players,
      secret_hash TEXT NOT NULL UNIQUE,
      label TEXT,
      created_at INTEGER NOT NULL,
      last_used_at INTEGER
    ) STRICT;
    CREATE INDEX IF NOT EXISTS devices_of_player ON devices (player);
    CREATE TABLE IF NOT EXISTS tokens (
      hash TEXT PRIMARY KEY,
      device TEXT NOT NULL REFERENCES devices ON DELETE CASCADE,
      expires_at INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX IF NOT EXISTS tokens_of_device ON tokens (device);
    CREATE INDEX IF NOT EXISTS tokens_by_end ON tokens (expires_at)`,
    `CREATE TABLE game (word TEXT NOT NULL) STRICT;
    INSERT INTO game (word) VALUES (hex(randomblob(6)))`,
  ],
  status: () => ({ config: { guests: { game: sql.one<{ word: string }>('SELECT word FROM game')!.word } } }),
  starts: () => noneAhead('devices', 'last_used_at'),
  jobs: [sweep({ table: 'tokens', key: 'hash', moment: 'expires_at' })],
};
