/*
 * Checks which odds line a prize counts toward, with a table that pins the precedence: the mystery
 * decides before the kind, some kinds before the item ids, and a box gives null, so it joins no
 * sum.
 */
import { expect, it } from 'vitest';
import type { ChancePlace } from '../../../rules/money/wheels.ts';
import { luckyPlaceKind } from './lucky-odds.ts';

it.each<[ChancePlace['kind'], string[], ChancePlace['mystery'], string | null]>([
  ['shirt', [], 'legend', 'legend'],
  ['gear', ['kit-005'], 'plain', 'shirt'],
  ['look', ['glove-012'], undefined, 'gloves'],
  ['look', ['glove-012', 'kit-005'], undefined, 'kits'],
  ['armband', ['armband'], undefined, 'look'],
  ['currency', [], undefined, 'items'],
  ['box', [], undefined, null],
])('a %s of %j (%s) counts under %s', (kind, ids, mystery, summed) => {
  const reward = { items: ids.map(item => ({ item })) };
  expect(luckyPlaceKind({ id: 'p', kind, mystery, reward, myChance: 0.1 })).toBe(summed);
});
