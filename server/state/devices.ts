/*
 * Keeps the devices a player is logged in on and trades their lasting secrets for tokens that live
 * an hour. Adding a device yields its secret and a first token; later the secret fetches further
 * tokens, and a token leads back to player and device. Both are stored only as hashes, so neither
 * can be read back from the tables. Listeners hear of a dropped device after the commit.
 */
import type { TokenReply } from '../../src/net/session.ts';
import { afterCommit, sql } from './database.ts';
import { findPlayer, type Player } from './players.ts';
import { hashOf, newSecret, readableCode } from './random.ts';

const tokenLifeMs = 60 * 60_000;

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

const issueToken = (device: string): TokenReply => {
  const now = Date.now();
  const token = newSecret();
  const expiresAt = now + tokenLifeMs;
  // Expired tokens of all devices go here, while earlier tokens of this device stay valid until
  // their own end.
  sql.run('DELETE FROM tokens WHERE expires_at < ?', now);
  sql.run('INSERT INTO tokens (hash, device, expires_at) VALUES (?, ?, ?)', hashOf(token), device, expiresAt);
  // Fetching a token counts as use and moves the device up in `devicesOf`; calls made with the
  // token don't.
  sql.run('UPDATE devices SET last_used_at = ? WHERE id = ?', now, device);
  return { token, expiresAt };
};

/** A new device of the player, with the secret that only it will ever know. */
export const addDevice = (player: string, label: string | null): TokenReply & { secret: string } => {
  const others = devicesOf(player);
  // The list begins with the last used, so its first nine stay and the new device is the tenth: of
  // 10 devices one goes, of 12 three.
  for (const unused of others.slice(maxDevices - 1)) dropDevice(unused.id);
  const id = readableCode(12);
  const secret = newSecret();
  sql.run(
    'INSERT INTO devices (id, player, secret_hash, label, created_at) VALUES (?, ?, ?, ?, ?)',
    id,
    player,
    hashOf(secret),
    label,
    Date.now(),
  );
  // The device's row has to be there first, as the token refers to it and `last_used_at` is set on
  // it.
  return { ...issueToken(id), secret };
};

export const tokenForSecret = (secret: string): TokenReply | null => {
  const device = sql.one<{ id: string }>('SELECT id FROM devices WHERE secret_hash = ?', hashOf(secret));
  return device ? issueToken(device.id) : null;
};

/** Last used first. */
export const devicesOf = (player: string) =>
  sql.all<Device>(
    `SELECT ${columns} FROM devices WHERE player = ? ORDER BY coalesce(last_used_at, created_at) DESC, rowid DESC`,
    player,
  );

export const findDevice = (id: string) => sql.one<Device>(`SELECT ${columns} FROM devices WHERE id = ?`, id);

export const labelDevice = (device: string, label: string | null) =>
  sql.run('UPDATE devices SET label = ? WHERE id = ?', label, device);

const dropped = new Set<(device: string) => void>();

/** Rooms listen here: a dropped device leaves them at once. */
export const onDeviceDropped = (listener: (device: string) => void) => {
  dropped.add(listener);
  return () => dropped.delete(listener);
};

/** Its secret and all its tokens end with it. */
export const dropDevice = (device: string) => {
  // The tokens go through the ON DELETE CASCADE of their table.
  sql.run('DELETE FROM devices WHERE id = ?', device);
  // After a rollback the device still exists, so nobody may hear of it earlier.
  afterCommit(() => {
    for (const listener of dropped) listener(device);
  });
};

export type Caller = { player: Player; device: string };

export const callerOfToken = (token: string | undefined): Caller | null => {
  if (!token) return null;
  const found = sql.one<{ device: string; player: string }>(
    `SELECT devices.id AS device, devices.player FROM tokens JOIN devices ON devices.id = tokens.device
     WHERE tokens.hash = ? AND tokens.expires_at > ?`,
    hashOf(token),
    Date.now(),
  );
  const player = found && findPlayer(found.player);
  return player ? { player, device: found.device } : null;
};
