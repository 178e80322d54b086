/*
 * Checks translateTeamName with the Persian words brought in by the bare import; direction marks
 * are stripped so that plain letters are compared.
 */
import '../persian/learn.ts';
import { expect, test } from 'vitest';
import { setLanguage, stripIsolates } from '../text/index.ts';
import { translateTeamName } from './team-emblem.ts';

test("in Persian the residents' teams have Persian names, and a player's team keeps the name that was typed", () => {
  setLanguage('fa');
  const names = ['Red Foxes', 'Samurai'].map(translateTeamName);
  expect(names.map(stripIsolates)).toEqual(['روباه‌های سرخ', 'Samurai']);
});
