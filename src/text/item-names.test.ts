/*
 * Pins how item names and descriptions read in English and in Persian. The first tests call
 * `translateItemNameFa` directly, which gives Persian whatever the current language is. The later
 * ones go through `localItemName`, `nameWithLook` and `itemDescription`, which ask for the current
 * language; that is state shared by the whole module, so the Persian group sets it before each
 * test and puts English back afterwards.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { translateItemNameFa } from '../persian/item-names/translate.ts';
import { itemCatalogue } from '../rules/items/catalogue.ts';
import { officialClubSets, outfitCatalogue } from '../rules/items/outfits.ts';
import { passSets } from '../rules/items/pass-sets.ts';
import { isolateRtlLines, setLanguage, textCatalogue } from './index.ts';
import { itemDescription, localItemName, nameWithLook } from './item-names.ts';

// Home and Away move into brackets, while "1/1" and a look in brackets keep their order. Words
// without a translation stay in Latin letters. "Constructor" must come back unchanged although
// plain objects inherit a property of that name in lower case. Outer spaces are trimmed, except
// when the name is nothing but spaces.
it.each([
  ['Host Jersey', 'پیراهن میزبان'],
  ['Practice Ball (Lime)', 'توپ تمرین (لیمویی)'],
  ['Night Runner Boots (Pink Neon)', 'کفش دونده شب (صورتی نئون)'],
  ['Golden Lion Away', 'شیر طلایی (میهمان)'],
  ['Thunder Home 1/1', 'رعد (میزبان) 1/1'],
  ['Red Kit (Fade) 1/1', 'ست قرمز (محوشونده) 1/1'],
  ['Star Pin 1/1 (Fade)', 'ستاره سنجاق 1/1 (محوشونده)'],
  ['Red Kit Home', 'قرمز ست (میزبان)'],
  ['Mitt Gloves', 'دستکش'],
  ['Player’s Cap', 'کلاه Player'],
  ['Mask of the Dragon', 'ماسک اژدها'],
  ['Café Shirt', 'پیراهن Café'],
  ['Côte d’Ivoire Jersey', 'پیراهن ساحل عاج'],
  ['Full Moon and Star', 'ماه کامل و ستاره'],
  [' Crystal Ball ', 'گوی بلورین'],
  ['  Red   Cap  ', 'کلاه قرمز'],
  ['(Fade)', '(محوشونده)'],
  ['Constructor', 'Constructor'],
  ['   ', '   '],
])('turns "%s" into Persian', (english, persian) => {
  expect(translateItemNameFa(undefined, english)).toBe(persian);
});

it('leaves no English word in any name of ours', () => {
  const named = [
    ...itemCatalogue,
    ...outfitCatalogue,
    ...officialClubSets,
    ...passSets.flatMap(({ items }) => items),
  ];
  // Two Latin letters in a row count as English, so a mark like "1/1" passes.
  const english = named
    .map(({ id, name }) => translateItemNameFa(id, name))
    .filter(name => /[a-z]{2}/i.test(name));
  // Comparing with an empty list makes a failure show the names at fault.
  expect(english).toEqual([]);
});

it('speaks English as it is given, and gives a match item the name that the dock has for it', () => {
  expect(localItemName({ id: 'dope', name: 'Anything' })).toBe(textCatalogue.itemFx.items.dope);
  expect(localItemName({ id: 'kit-001', name: 'Practice Jersey' })).toBe('Practice Jersey');
  expect(itemDescription({ id: 'booster', desc: ['One.', 'Two.'], descFa: ['یک'] })).toBe('One. Two.');
  // Persian lines don't count in English, so the text comes from the table.
  expect(itemDescription({ id: 'booster', descFa: ['یک'] })).toMatch(/^Switch it on/);
});

describe('in Persian', () => {
  beforeEach(() => setLanguage('fa'));
  afterEach(() => setLanguage('en'));

  it('prefers the goods, then the table, and isolates only what it translated', () => {
    expect(localItemName({ id: 'luckybag', name: 'Anything' })).toBe(textCatalogue.chance101.lucky.title);
    expect(localItemName('fireball')).toBe(textCatalogue.itemFx.items.fireball);
    expect(localItemName('token_silver', 'Silver Token')).toBe(isolateRtlLines('توکن نقره‌ای'));
    // The id may also stand in `item`, and its entry wins over the English name.
    expect(localItemName({ item: 'kit-001', name: 'Anything' })).toBe(isolateRtlLines('پیراهن تمرین'));
    expect(localItemName({ name: 'Blorp Zing' })).toBe('Blorp Zing');
  });

  it('names a look as well, and the line reads from the right as a whole', () => {
    // One pair of marks goes round the whole line, with none left round the ball's name or the
    // look inside it.
    expect(nameWithLook('ball-030', 'Host Ball', 'Emerald')).toBe(isolateRtlLines('توپ میزبان (زمردی)'));
  });

  it("describes with the server's Persian, else ours, else the server's English", () => {
    expect(itemDescription({ id: 'booster', descFa: ['یک', 'دو'] })).toBe(isolateRtlLines('یک دو'));
    // An empty `descFa` counts as none, and our Persian table then goes before the server's
    // English.
    expect(itemDescription({ id: 'ball-130', desc: ['Golf'], descFa: [] })).toBe(
      isolateRtlLines('Golf 1/1: توپ گلف یکتا — فقط یک بازیکن در کل بازی آن را دارد.'),
    );
    expect(itemDescription({ id: 'eyes-001', desc: ['One.', 'Two.'] })).toBe('One. Two.');
    expect(itemDescription({ id: 'eyes-001' })).toBeNull();
  });
});
