/*
 * Checks which names `nameInMatch` translates in Persian; the first import is there for its side
 * effects alone.
 */
import '../persian/learn.ts';
import { expect, test } from 'vitest';
import { setLanguage, stripIsolates } from '../text/index.ts';
import { nameInMatch } from './person-name.ts';

test('in Persian a boss is called as in the lobby, and a player keeps the name they chose', () => {
  setLanguage('fa');
  const name = 'Big Talk Tony';
  // Without a player's id, a missing robot id and 0 both get the translated name, while 3 keeps
  // the given one.
  const names = [{ id: null }, { id: null, robotId: 0 }, { id: 'p1' }, { id: null, robotId: 3 }].map(who =>
    nameInMatch({ ...who, name }),
  );
  expect(names.map(stripIsolates)).toEqual(['تونی پرحرف', 'تونی پرحرف', name, name]);
});
