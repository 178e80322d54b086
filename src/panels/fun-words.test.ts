import { expect, it } from 'vitest';
import type { FunRoomResult } from '../rules/match/fun.ts';
import { funResultText } from './fun-words.ts';

it.each([
  ['home', 3, 1, 'Ada & Bo won 3–1'],
  ['away', 0, 2, 'Cleo won 2–0'],
  [null, 1, 1, 'Draw 1–1'],
  ['home', 0, 0, 'Cleo left at 0–0'],
  ['away', 3, 1, 'Ada & Bo left at 3–1'],
] as const)('tells a fun match from its winner: %s, %i to %i', (winner, home, away, words) => {
  const result = { winner, score: { home, away }, homeNames: ['Ada', 'Bo'], awayNames: ['Cleo'] };
  expect(funResultText(result as FunRoomResult)).toBe(words);
});
