import { newRequestId } from './api.ts';

/** A guest who has played on this device and can be chosen again. */
export type SavedGuest = {
  secret: string;
  id: string;
  name: string;
  level: number;
  nation: string | null;
  at: number;
  /** The game that didn't know them when they were chosen. On a server with another one they can be chosen again. */
  refusedBy?: string;
};

/** What the device stores about its player. */
export type SessionRecord = {
  secret: string | null;
  device: string;
  guests: SavedGuest[];
  /** The player of this secret has an account, and comes back with its password alone. */
  hasAccount: boolean;
};

export const maxGuests = 6;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isSecret = (value: unknown): value is string => typeof value === 'string' && value !== '';
const isDevice = (value: unknown): value is string =>
  typeof value === 'string' && value.length >= 4 && value.length <= 200;

const readGuests = (value: unknown): SavedGuest[] =>
  (Array.isArray(value) ? value : [])
    .filter(
      guest =>
        isRecord(guest) &&
        isSecret(guest.secret) &&
        typeof guest.id === 'string' &&
        typeof guest.name === 'string',
    )
    .slice(0, maxGuests)
    .map(({ secret, id, name, level, nation, at, refusedBy }) => ({
      secret,
      id,
      name,
      level: typeof level === 'number' ? level : 1,
      nation: typeof nation === 'string' ? nation : null,
      at: typeof at === 'number' ? at : 0,
      ...(typeof refusedBy === 'string' && { refusedBy }),
    }));

const parsed = (text: string | null | undefined): Record<string, unknown> => {
  try {
    const value: unknown = JSON.parse(text || '{}');
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
};

export const readSessionRecord = (text: string | null | undefined): SessionRecord => {
  const { secret, device, guests, hasAccount } = parsed(text);
  return {
    secret: isSecret(secret) ? secret : null,
    device: isDevice(device) ? device : `web-${newRequestId()}`,
    guests: readGuests(guests),
    hasAccount: hasAccount === true,
  };
};

/** Adds what the device has lost from a copy of its record. */
export const mergeSessionRecord = (
  own: SessionRecord,
  copyText: string | null | undefined,
): SessionRecord => {
  const copy = parsed(copyText);
  const guests = own.guests.length ? own.guests : readGuests(copy.guests);
  if (own.secret !== null || !isSecret(copy.secret)) return { ...own, guests };
  return {
    secret: copy.secret,
    device: isDevice(copy.device) ? copy.device : own.device,
    guests,
    hasAccount: copy.hasAccount === true,
  };
};

/** The record from the key store. If this page has begun another one meanwhile, only its gaps are filled. */
export const restoreSessionRecord = (own: SessionRecord, text: string | null | undefined): SessionRecord =>
  text && own.secret === null && own.guests.length === 0
    ? readSessionRecord(text)
    : mergeSessionRecord(own, text);

export const withGuest = (guests: SavedGuest[], guest: SavedGuest): SavedGuest[] =>
  [guest, ...guests.filter(({ id, secret }) => id !== guest.id && secret !== guest.secret)].slice(
    0,
    maxGuests,
  );
