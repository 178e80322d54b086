import { randomBytes, type ScryptOptions, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { refuse } from '../frame/refusals.ts';

/** About 60 ms and 32 MB a hash, on Node's own worker threads. */
const cost: ScryptOptions = { N: 2 ** 15, r: 8, p: 1, maxmem: 64 * 1024 * 1024 };
const hashBytes = 32;
const mostAtOnce = 32;

const run = promisify<string, Buffer, number, ScryptOptions, Buffer>(scrypt);
let running = 0;

const hashWith = async (text: string, salt: Buffer) => {
  if (running >= mostAtOnce) refuse('serverBusy', { retryAfter: 3 });
  running++;
  try {
    return await run(text.normalize('NFKC'), salt, hashBytes, cost);
  } finally {
    running--;
  }
};

/** For what people choose or type: passwords and recovery codes. */
export const slowHash = async (text: string) => {
  const salt = randomBytes(16);
  return `${salt.toString('base64url')}.${(await hashWith(text, salt)).toString('base64url')}`;
};

const nobodysHash = `${randomBytes(16).toString('base64url')}.${randomBytes(hashBytes).toString('base64url')}`;

/** Without a hash to compare with it takes just as long, so that nobody learns which accounts exist. */
export const fitsSlowHash = async (text: string, hash = nobodysHash) => {
  const [salt, wanted] = hash.split('.').map(part => Buffer.from(part, 'base64url'));
  return timingSafeEqual(await hashWith(text, salt), wanted);
};
