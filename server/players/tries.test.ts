import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { now, setClock } from '../frame/clock.ts';
import { closeDatabase, openDatabase } from '../frame/database.ts';
import { beginTry, tries } from './tries.ts';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'penalty-tries-'));
  openDatabase(folder, [tries]);
});
afterEach(() => {
  setClock(Date.now());
  closeDatabase();
  rmSync(folder, { recursive: true });
});

const minutes = 60_000;

test('a school where somebody mistypes now and then is never locked out; a script is, at every account', () => {
  for (let pupil = 0; pupil < 100; pupil++) {
    beginTry('password', `pupil ${pupil}`, 'school');
    setClock(now() + 5 * minutes);
  }
  for (let victim = 0; victim < 20; victim++) beginTry('password', `victim ${victim}`, 'school');
  expect(() => beginTry('password', 'next victim', 'school')).toThrow('locked');
});

test('a clock that is set back leaves nobody waiting for days', () => {
  for (let guess = 0; guess < 5; guess++) beginTry('password', 'owner', '');
  expect(() => beginTry('password', 'owner', '')).toThrow('locked');
  setClock(now() - 24 * 60 * minutes);
  tries.starts!();
  beginTry('password', 'owner', '');
  setClock(now() + 3 * 60 * minutes);
  for (let guess = 0; guess < 5; guess++) beginTry('password', 'owner', '');
});
