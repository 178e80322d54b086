import type { IncomingMessage } from 'node:http';
import { isIPv6 } from 'node:net';
import { refuse } from './refusals.ts';

const isLoopback = (address: string) => address === '::1' || address.startsWith('127.');

/** A household owns one short address or millions of long ones, whose first half is the same. */
const householdOf = (address: string) => {
  if (!isIPv6(address)) return address;
  const [before, after = []] = address.split('::').map(part => part.split(':').filter(Boolean));
  const zeros = Array(8 - before.length - after.length).fill('0');
  return [...before, ...zeros, ...after].slice(0, 4).join(':');
};

/**
 * Where a request comes from. A proxy on this machine names the real address last in its header; nobody else is
 * believed. Empty = this machine itself, which is never limited.
 */
export const addressOf = (request: IncomingMessage): string => {
  // The short addresses come dressed as long ones.
  const address = request.socket.remoteAddress?.replace(/^::ffff:/, '') ?? 'unknown';
  if (!isLoopback(address)) return householdOf(address);
  const forwarded = String(request.headers['x-forwarded-for'] ?? '');
  return householdOf(forwarded.slice(forwarded.lastIndexOf(',') + 1).trim());
};

/** So many at once, and then so many a second, for each address. The clock must never be set back. */
export const createLimit = (
  { burst, perSecond }: { burst: number; perSecond: number },
  clock = () => performance.now(),
) => {
  const used = new Map<string, { count: number; at: number }>();

  const forgetIdle = (now: number) => {
    for (const [address, { count, at }] of used) {
      if (count <= ((now - at) / 1000) * perSecond) used.delete(address);
    }
  };

  return (address: string) => {
    if (address === '') return;
    const now = clock();
    if (used.size > 10_000) forgetIdle(now);
    const before = used.get(address);
    const count = before ? Math.max(0, before.count - ((now - before.at) / 1000) * perSecond) : 0;
    if (count + 1 > burst) refuse('tooMany', { retryAfter: Math.ceil((count + 1 - burst) / perSecond) });
    used.set(address, { count: count + 1, at: now });
  };
};

const guestsADay = 50;
const dayMs = 24 * 60 * 60_000;

/** New players from one address: a whole school may begin, a script may not fill the data folder. */
export const createGuestLimit = (clock = Date.now) => {
  let day = 0;
  const made = new Map<string, number>();
  return (address: string) => {
    if (address === '') return;
    const today = Math.floor(clock() / dayMs);
    if (today !== day) made.clear();
    day = today;
    const count = (made.get(address) ?? 0) + 1;
    if (count > guestsADay) refuse('tooManyGuests');
    made.set(address, count);
  };
};

export const countGuest = createGuestLimit();
