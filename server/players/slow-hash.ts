import { randomBytes, type ScryptOptions, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { plainDigits } from '../../src/rules/letters.ts';
import { ownCrowd } from '../frame/limits.ts';
import { refuse } from '../frame/refusals.ts';

/** About 60 ms and 32 MB a hash, on Node's own worker threads. */
const cost: ScryptOptions = { N: 2 ** 15, r: 8, p: 1, maxmem: 64 * 1024 * 1024 };
const hashBytes = 32;
const mostAtOnce = 32;

const run = promisify<string, Buffer, number, ScryptOptions, Buffer>(scrypt);
let running = 0;

/** The hashes of one address, which take turns: a script must not keep everybody else from logging in. */
type Queue = { running: number; waiting: (() => void)[] };

const queues = new Map<string, Queue>();
const mostAtOnceEach = 2;
const mostWaitingEach = 30;

const busy = () => refuse('serverBusy', { retryAfter: 3 });

const inTurn = async <Result>(address: string, work: () => Promise<Result>) => {
  if (address === ownCrowd) return work();
  const queue = queues.get(address) ?? { running: 0, waiting: [] };
  queues.set(address, queue);
  if (queue.running < mostAtOnceEach) queue.running++;
  else if (queue.waiting.length >= mostWaitingEach) busy();
  else await new Promise<void>(resolve => queue.waiting.push(resolve));
  try {
    return await work();
  } finally {
    const next = queue.waiting.shift();
    if (next) next();
    else if (--queue.running === 0) queues.delete(address);
  }
};

const hashWith = (text: string, salt: Buffer, address: string) =>
  inTurn(address, async () => {
    if (running >= mostAtOnce) busy();
    running++;
    try {
      return await run(text, salt, hashBytes, cost);
    } finally {
      running--;
    }
  });

/**
 * A password with Latin digits in place of Persian ones. Persian keyboards write their own, but in a password's field
 * some phones offer only Latin ones, and nobody sees there which they are typing.
 */
const asOnAnyKeyboard = (text: string) => plainDigits(text.normalize('NFKC'));

/** For what people choose or type: passwords and recovery codes. `address` is where they do it. */
export const slowHash = async (text: string, address = ownCrowd) => {
  const salt = randomBytes(16);
  const hash = await hashWith(asOnAnyKeyboard(text), salt, address);
  return `${salt.toString('base64url')}.${hash.toString('base64url')}`;
};

const nobodysHash = `${randomBytes(16).toString('base64url')}.${randomBytes(hashBytes).toString('base64url')}`;

/** Without a hash to compare with it takes just as long, so that nobody learns which accounts exist. */
export const fitsSlowHash = async (text: string, address: string, hash = nobodysHash) => {
  const [salt, wanted] = hash.split('.').map(part => Buffer.from(part, 'base64url'));
  const fits = async (typed: string) => timingSafeEqual(await hashWith(typed, salt, address), wanted);
  const [plain, typed] = [asOnAnyKeyboard(text), text.normalize('NFKC')];
  // Earlier hashes were made with the digits as they had been typed.
  return (await fits(plain)) || (typed !== plain && (await fits(typed)));
};
