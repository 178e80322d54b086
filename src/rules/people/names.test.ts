/*
 * Runs tables of cases through the name and word rules: the fault a name gets, when two spellings
 * share one key, and which lines hold a forbidden word.
 */
import { expect, test } from 'vitest';
import { holdsForbiddenWord } from '../words.ts';
import { faultOfName, nameKey } from './names.ts';

// A half-space passes only between two Arabic letters, so one at the end fails; nine accents
// exceed the three allowed per letter.
test.each([
  ['علی\u200cرضا', null],
  ['Who Really', null],
  ['Scunthorpe', null],
  ['Nguye\u0302\u0303n', null],
  ['ကျော်', null],
  [`Ann${'\u0301'.repeat(9)}`, 'badName'],
  ['Al\u200cex', 'badName'],
  ['علی\u200c', 'badName'],
  ['علی\u200c\u200cرضا', 'badName'],
  ['the admin', 'wordFilter'],
])('the name "%s": %s', (name, fault) => {
  expect(faultOfName(name)).toBe(fault);
});

test.each([
  ['علي', 'علی', true],
  ['كيان', 'کیان', true],
  ['علی\u200cرضا', 'علیرضا', true],
  ['سارا ۷', 'سارا 7', true],
  ['\u041c\u0430r\u0441\u043e', 'marco', true],
  ['\u039d\u0399\u039a\u039f', 'Niko', true],
  ['Иван', 'иван', true],
  ['Ada  Lo', 'Ada Lo', true],
  ['José', 'Jose', false],
  ['مینا', 'نیما', false],
])('"%s" and "%s" are one name: %s', (one, other, same) => {
  expect(nameKey(one) === nameKey(other)).toBe(same);
});

// Spaces, digits and look-alike letters must not hide a word, yet `who really` must not form one
// across its gap.
test.each([
  ['who really scored that?', false],
  ['I support this team, it was a cross hit', false],
  ['هر کس گل بزند برنده است', false],
  ['سنجنده', false],
  ['you wh0re', true],
  ['f u c k off', true],
  ['xxFU\u0421Kxx', true],
  ['ای حرام\u200cزاده', true],
  ['كوني', true],
])('"%s" holds a forbidden word: %s', (line, forbidden) => {
  expect(holdsForbiddenWord(line)).toBe(forbidden);
});
