import { expect, test } from 'vitest';
import { boards } from './boards.ts';

const { fanLeagueBody, boardBody } = boards.mail;

test.each([
  [fanLeagueBody('لیگ برتر', 'نفر 2', 'هفته‌ی 3'), 'در هفته‌ی 3 در لیگ برتر نفر 2 شدی. این هم جایزه‌ات.'],
  [fanLeagueBody('لیگ برتر', 'نفر 2', ''), 'در لیگ برتر نفر 2 شدی. این هم جایزه‌ات.'],
  [boardBody('هوادار', 'نفر 1', ''), 'در جدول هوادار نفر 1 شدی. این هم جایزه‌ات.'],
])('a prize mail names its period only when it has one', (body, expected) => {
  expect(body).toBe(expected);
});
