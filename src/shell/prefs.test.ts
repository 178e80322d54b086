/*
 * Checks that stored settings are repaired field by field, and that several loaded copies can save
 * to the same record without undoing each other's changes. A map stands in for the browser's
 * storage and is emptied before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loadPrefs, PREFS_KEY, parsePrefs } from './prefs.ts';

const storage = new Map<string, string>();
const stored = () => JSON.parse(storage.get(PREFS_KEY) ?? '{}');

beforeEach(() => {
  storage.clear();
  // The module under test is already imported by now, so its storage access must look up
  // `localStorage` at each use.
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, value: string) => storage.set(key, value),
  });
});

// The long values are one over their limits: 41 characters and 33 entries. The number 60 fails
// because the setting is the text '60'.
test.each([
  ['music', 1.2, 0.6],
  ['frameRate', 60, 'auto'],
  ['textSize', 110, 100],
  ['soloBest', 2.5, null],
  ['soloBest', 7, 7],
  ['stadium', 'a'.repeat(41), undefined],
  ['stadium', 'winter.park', undefined],
  ['stadium', 'Winter_park-2', 'Winter_park-2'],
  ['itemLoadout', { shooter: Array(33).fill('fire') }, undefined],
  ['itemLoadout', { shooter: ['fire', 4, 'Fire'], keeper: 'x' }, { shooter: ['fire', null, null] }],
])('%s stored as %j reads as %j', (field, value, expected) => {
  expect(parsePrefs(JSON.stringify({ [field]: value }))[field as 'music']).toEqual(expected);
});

test.each([null, 'not json', '[]', '"text"', 'null'])('a broken record (%s) gives the defaults', text => {
  expect(parsePrefs(text)).toEqual(parsePrefs('{}'));
});

test('a stored dock layout is brought into bounds', () => {
  const slot = { x: 0.123456, y: -1, scale: 2 };
  const read = (layout: object) =>
    parsePrefs(JSON.stringify({ itemHudLayout: { keeper: { v: 1, slots: [], ...layout } } })).itemHudLayout
      ?.keeper;
  // The second slot lacks `y` and `scale`, so it becomes null, and the list is filled up to eight
  // places.
  expect(read({ slots: [slot, { x: 1 }] })?.slots).toEqual([
    { x: 0.1235, y: 0, scale: 1.35 },
    ...Array(7).fill(null),
  ]);
  expect(read({ opacity: 0.2 })).toMatchObject({ opacity: 0.5 });
  // Full opacity is enough to keep the layout but is left out of it.
  expect(read({ opacity: 1 })).toEqual({ v: 1, slots: Array(8).fill(null) });
  expect(read({ compact: false })).toBeUndefined();
  expect(read({ v: 2, opacity: 0.7 })).toBeUndefined();
});

test('two copies keep what the other saved', () => {
  const shell = loadPrefs();
  const dock = loadPrefs();
  dock.stadium = 'classic';
  dock.save();
  shell.music = 0.2;
  shell.save();
  expect(stored()).toMatchObject({ stadium: 'classic', music: 0.2 });
  expect(shell.stadium).toBe('classic');

  // In this copy `music` is still 0.6, but it wasn't changed here, so saving takes over 0.2.
  dock.effects = 0;
  dock.save();
  expect(stored()).toMatchObject({ stadium: 'classic', music: 0.2, effects: 0 });
});

test('an optional setting can be taken away again', () => {
  const prefs = loadPrefs();
  prefs.stadium = 'classic';
  prefs.save();
  // A missing value differs from the remembered one, so it counts as a change and isn't filled in
  // again from storage.
  delete prefs.stadium;
  prefs.save();
  expect('stadium' in stored()).toBe(false);
});

test('the game plays on where nothing can be stored', () => {
  vi.stubGlobal('localStorage', {
    getItem() {
      throw new Error('blocked');
    },
    setItem() {
      throw new Error('full');
    },
  });
  const prefs = loadPrefs();
  prefs.music = 0.1;
  prefs.save();
  expect(prefs.music).toBe(0.1);
});
