/*
 * Gives records of news to the templates of both languages and compares the whole line, also where
 * fields are empty, unknown or absent. The Persian templates are called directly, not through the
 * catalogue, so the marks found here are their own.
 */
import { expect, test } from 'vitest';
import { news101 as persian } from '../../persian/words/chat-friends-news.ts';
import { stripIsolates } from '../marks.ts';
import { news101 as english } from './chat-friends-news.ts';

/**
 * The away side leads, so a line told from the winner's side must turn 1–3 into 3–1.
 */
const match = { home: 'Omid', away: 'Leo', homeScore: 1, awayScore: 3, format: '2v2', variant: 'windy' };
const result = { cup: 'Night Cup', winner: 'Leo', loser: 'Omid', goals: 3, against: 1 };

// With an empty winner the home side is told first and the score stays 1–3. Round 7 lies beyond
// the known stages, and a round may come as the text "3".
test.each([
  ['fun.teamResultWin', { ...match, winner: 'Leo' }, 'Leo won 3–1 vs Omid (2v2 · Windy)'],
  ['fun.teamResultWin', { ...match, winner: '', format: '' }, 'Omid won 1–3 vs Leo (Windy)'],
  ['fun.teamResultWin', { ...match, winner: 'Leo', variant: 'moon' }, 'Leo won 3–1 vs Omid (2v2 · moon)'],
  ['fun.teamResultLeft', { ...match, winner: 'Omid' }, 'Leo left at 3–1 vs Omid (2v2 · Windy)'],
  ['news.game.cupResult', { ...result, round: '3' }, 'Night Cup, the quarter-final: Leo beat Omid 3–1.'],
  ['news.game.cupResult', { ...result, round: 7 }, 'Night Cup, a round: Leo beat Omid 3–1.'],
  ['news.knockoutChampion', { winner: '', name: 'Leo' }, 'A player won The Knockout Cup!'],
  ['news.collectionFind', { text: 'A rare find' }, 'A rare find'],
  ['news.game.cupSoon', { cup: 'Night Cup', minutes: null }, 'Night Cup starts in ? min. Join now.'],
] as const)('%s tells %o', (kind, news, line) => {
  expect(english.game[kind](news)).toBe(line);
});

test.each([
  ['fun.teamResultWin', { ...match, winner: 'Leo' }, 'Leo با نتیجه 3–1 مقابل Omid برد (2v2 · باد تصادفی)'],
  ['news.game.cupResult', { ...result, round: 0 }, 'Night Cup، یک دور: Leo با نتیجه 3–1 Omid را برد.'],
  ['news.collectionFind', {}, ''],
  ['news.game.cupFinal', { cup: 'Night Cup', a: 'Leo' }, 'فینال Night Cup: Leo مقابل ?.'],
] as const)('%s tells %o in Persian', (kind, news, line) => {
  // Stripped, so that only the wording counts; the next test looks at the marks.
  expect(stripIsolates(persian.game[kind](news))).toBe(line);
});

test('a Latin name and a score keep their order in a Persian line', () => {
  const line = persian.game['news.game.cupResult']({ ...result, winner: 'امید', round: 1 });
  expect(line).toContain('امید با نتیجه \u20663–1\u2069 \u2066Omid\u2069 را برد');
});
