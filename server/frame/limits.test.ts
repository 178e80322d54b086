import type { IncomingMessage } from 'node:http';
import { expect, test } from 'vitest';
import { addressOf, createGuestLimit, createLimit } from './limits.ts';

const requestFrom = (remoteAddress: string, forwarded?: string) =>
  ({ socket: { remoteAddress }, headers: { 'x-forwarded-for': forwarded } }) as unknown as IncomingMessage;

test.each([
  ['10.0.0.5', '1.2.3.4', [], '10.0.0.5'],
  ['127.0.0.1', '1.2.3.4', [], '127.0.0.1'],
  ['10.0.0.5', '1.2.3.4', ['127.0.0.1'], '10.0.0.5'],
  ['::ffff:127.0.0.1', '6.6.6.6, 1.2.3.4', ['127.0.0.1'], '1.2.3.4'],
  ['127.0.0.1', undefined, ['127.0.0.1'], '127.0.0.1'],
  ['127.0.0.1', '1.2.3.4, ', ['127.0.0.1'], '127.0.0.1'],
  ['127.0.0.1', 'anybody', ['127.0.0.1'], '127.0.0.1'],
  ['::ffff:10.0.0.5', undefined, [], '10.0.0.5'],
  ['2001:db8::7:1:2:3:4', undefined, [], '2001:db8:0:7'],
])(
  'a request from %s that names %s, with the proxies %j, comes from "%s"',
  (remote, forwarded, proxies, address) => {
    expect(addressOf(requestFrom(remote, forwarded), proxies)).toBe(address);
  },
);

test('an address may ask so much at once, and then no faster than it is given back', () => {
  let now = 0;
  const limit = createLimit({ burst: 3, perSecond: 2 }, () => now);
  const ask = (address = 'a') => {
    try {
      limit(address);
      return 'ok';
    } catch (refusal) {
      return (refusal as { body: object }).body;
    }
  };
  expect([ask(), ask(), ask(), ask()]).toEqual(['ok', 'ok', 'ok', { error: 'tooMany', retryAfter: 1 }]);
  expect([ask('b'), ask('')]).toEqual(['ok', 'ok']);
  now = 500;
  expect([ask(), ask()]).toMatchObject(['ok', { error: 'tooMany' }]);
});

test('new players from one address are counted by the day', () => {
  let now = 0;
  const count = createGuestLimit(() => now);
  for (let guest = 0; guest < 50; guest++) count('a');
  expect(() => count('a')).toThrow('tooManyGuests');
  now = 24 * 3_600_000;
  count('a');
});
