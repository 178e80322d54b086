// What a player has a number of: match items, bags and unopened boxes.

import type { CountEntry } from '../../src/rules/items/locker.ts';
import { isMatchItem, type MatchItemId } from '../../src/rules/items/match-items.ts';
import type { BoxColour } from '../../src/rules/money/rewards.ts';
import { sql } from '../frame/database.ts';
import { refuse } from '../frame/refusals.ts';

export const stockOf = (player: string) =>
  sql.all<CountEntry>('SELECT item, count FROM stock WHERE player = ? AND count > 0 ORDER BY item', player);

export const matchItemsOf = (player: string): Partial<Record<MatchItemId, number>> =>
  Object.fromEntries(
    stockOf(player).flatMap(({ item, count }) => (isMatchItem(item) ? [[item, count]] : [])),
  );

export const countInStock = (player: string, item: string) =>
  sql.one<{ count: number }>('SELECT count FROM stock WHERE player = ? AND item = ?', player, item)?.count ??
  0;

export const addStock = (player: string, item: string, count: number) =>
  sql.run(
    'INSERT INTO stock (player, item, count) VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET count = count + excluded.count',
    player,
    item,
    count,
  );

/** False, and nothing taken, when the player has fewer. */
export const spendStock = (player: string, item: string, count = 1) => {
  if (!Number.isSafeInteger(count) || count < 1) throw new Error(`${count} of ${item} can't be spent.`);
  return (
    sql.run(
      'UPDATE stock SET count = count - ?1 WHERE player = ?2 AND item = ?3 AND count >= ?1',
      count,
      player,
      item,
    ) > 0
  );
};

export const mustSpendStock = (player: string, item: string, count = 1) => {
  if (!spendStock(player, item, count)) refuse('notFound');
};

type Box = { id: number; colour: BoxColour; source: string };

export const boxesOf = (player: string) =>
  sql.all<Box>('SELECT id, colour, source FROM boxes WHERE player = ? ORDER BY id', player);

/** Its colour, if the player had it. */
export const takeBox = (player: string, id: number) => {
  const box = boxesOf(player).find(one => one.id === id);
  if (box) sql.run('DELETE FROM boxes WHERE id = ?', id);
  return box?.colour;
};

export const addBox = (player: string, colour: BoxColour, source: string) =>
  sql.insert('INSERT INTO boxes (player, colour, source) VALUES (?, ?, ?)', player, colour, source);
