import { randomBytes, type ScryptOptions, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { plainDigits } from '../../src/rules/letters.ts';
import { ownCrowd } from '../frame/limits.ts';
import { refuse } from '../frame/refusals.ts';

/** About 60 ms and 32 MB a hash, on Node's own worker threads. */
const cost: ScryptOptions = { N: 2 ** 15, r: 8, p: 1, maxmem: 64 * 1024 * 1024 };
const hashBytes = 32;

const run = promisify<string, Buffer, number, ScryptOptions, Buffer>(scrypt);

/** Node reads files on the same four threads. Two of them stay free for these, whoever asks for hashes. */
const mostAtOnce = 2;
let running = 0;

/** By address, those who wait for a hash. The address whose turn comes next stands first. */
const waiting = new Map<string, (() => void)[]>();
const mostWaitingEach = 30;
/** With more of them, a player would wait for longer than the page does. */
const mostAddresses = 200;

const waitForTurn = (address: string) => {
  const own = waiting.get(address) ?? [];
  const isFull = own.length > 0 ? own.length >= mostWaitingEach : waiting.size >= mostAddresses;
  if (isFull) refuse('serverBusy', { retryAfter: 3 });
  waiting.set(address, own);
  return new Promise<void>(begin => own.push(begin));
};

/** Whose turn it is. Their address goes to the end of the line, so a script keeps nobody else from logging in. */
const takeNext = () => {
  const [next] = waiting;
  if (!next) return null;
  const [address, [begin, ...others]] = next;
  waiting.delete(address);
  if (others.length > 0) waiting.set(address, others);
  return begin;
};

const hashWith = async (text: string, salt: Buffer, address: string) => {
  if (running < mostAtOnce) running++;
  else await waitForTurn(address);
  try {
    return await run(text, salt, hashBytes, cost);
  } finally {
    const begin = takeNext();
    if (begin) begin();
    else running--;
  }
};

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
