/*
 * Checks two things about the Persian board texts: prize mails drop the period phrase when it is
 * empty, and the help text quotes the league caps.
 */
import { expect, test } from 'vitest';
import { STADIUM_CAPS } from '../../rules/competitions/leagues.ts';
import { boards } from './boards.ts';

const { fanLeagueBody, boardBody } = boards.mail;

test.each([
  [fanLeagueBody('لیگ برتر', 'نفر 2', 'هفته‌ی 3'), 'در هفته‌ی 3 در لیگ برتر نفر 2 شدی. این هم جایزه‌ات.'],
  [fanLeagueBody('لیگ برتر', 'نفر 2', ''), 'در لیگ برتر نفر 2 شدی. این هم جایزه‌ات.'],
  [boardBody('هوادار', 'نفر 1', ''), 'در جدول هوادار نفر 1 شدی. این هم جایزه‌ات.'],
])('a prize mail names its period only when it has one', (body, expected) => {
  expect(body).toBe(expected);
});

test('the help gives the lowest and the highest cap as the leagues have them', () => {
  const { park, top } = STADIUM_CAPS;
  // Reads the first two numbers after a bracket. If none are found the result is undefined, which
  // fails the comparison too.
  expect(/\((\d+)\D+(\d+)/.exec(boards.help.text)?.slice(1).map(Number)).toEqual([park, top]);
});
