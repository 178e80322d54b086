import { expect, test } from 'vitest';
import { normaliseUsername } from '../../../rules/people/accounts.ts';
import { timeAgo } from '../../../text/durations.ts';
import {
  accountLimits,
  codeGroups,
  passwordProblem,
  repeatProblem,
  tabsFor,
  usernameProblem,
} from './rules.ts';

const limits = accountLimits(null);

test('the server sets the limits, as far as they make sense', () => {
  const account = {
    usernameMin: 4.9,
    usernameMax: 0,
    usernamePattern: '[',
    passwordMin: JSON.parse('"9"'),
    passwordMax: 64,
  };
  expect(accountLimits({ config: { account } })).toEqual({ ...limits, usernameMin: 4, passwordMax: 64 });
});

test.each([
  [' Star.Player ', null],
  ['۰۹۱۲٣٤٥', null],
  ['star-player', 'Only small letters, numbers, _ and . are allowed.'],
  ['ab', 'At least 3 characters.'],
  ['  ', 'Fill this in.'],
  ['a'.repeat(21), 'At most 20 characters.'],
])('the user name "%s" gets: %s', (typed, problem) => {
  expect(usernameProblem(normaliseUsername(typed), limits)).toBe(problem);
});

test('passwords count in characters, and their repeat must be the same', () => {
  expect([passwordProblem('⚽'.repeat(7), limits), passwordProblem('⚽'.repeat(8), limits)]).toEqual([
    'At least 8 characters.',
    null,
  ]);
  expect([repeatProblem('a', ''), repeatProblem('a', 'b'), repeatProblem('a', 'a')]).toEqual([
    'Fill this in.',
    'The two passwords are not the same.',
    null,
  ]);
});

test('a recovery code is read however it was written down', () => {
  expect(codeGroups('ab2c-DEFG hjkl.mnp9')).toEqual(['AB2C', 'DEFG', 'HJKL', 'MNP9']);
});

test.each([
  [59, 'just now'],
  [60, '1 min ago'],
  [90 * 60, '1 h ago'],
  [47 * 3600, 'yesterday'],
  [48 * 3600, '2 days ago'],
])('%i seconds are "%s"', (seconds, words) => {
  expect(timeAgo(0, seconds * 1000)).toBe(words);
});

test('an account is offered only to a phone that has a player', () => {
  expect(tabsFor({ hasSecret: false, me: null })).toEqual(['login', 'recover']);
  expect(tabsFor({ hasSecret: true, me: null })).toEqual(['create', 'login', 'recover']);
});
