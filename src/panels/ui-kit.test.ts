/*
 * Checks the kit's small helpers by their results: numbers, prices and clocks in words, flags and
 * country search, league steps, popover placement and zoom. Most cases sit on a boundary, where
 * rounding or a change of format is easiest to break.
 */
import { describe, expect, onTestFinished, test } from 'vitest';
import { parseLeagueStep } from '../rules/competitions/leagues.ts';
import { setLanguage } from '../text/index.ts';
import { COUNTRY_CODES } from '../ui/values/countries.ts';
import { groups, shortNumber } from '../ui/values/numbers.ts';
import { clockWords } from '../ui/widgets/counting.ts';
import { emblemBackground, flagBackground, searchCountries } from '../ui/widgets/flags.ts';
import { computePopoverPlacement } from '../ui/widgets/popovers.ts';
import { priceOf } from '../ui/widgets/prices.ts';
import { zoomAt, zoomShare } from '../ui/widgets/stage-zoom.ts';
import { playerLeagueStep } from './league.ts';
import { uiKit } from './ui-kit.ts';

test('the kit has all its members', () => {
  // Adding or removing a member of the kit means changing this number too.
  expect(Object.keys(uiKit)).toHaveLength(106);
});

// The full form rounds, the short form cuts: 999.6 gives 1,000 and 999, and 1,999,999 stays 1.9M.
// Shortening starts at 100,000, and negative numbers follow their size.
test.each([
  [999.6, '1,000', '999'],
  [99_999, '99,999', '99,999'],
  [100_000, '100,000', '100K'],
  [1_250_000, '1,250,000', '1.2M'],
  [1_999_999, '1,999,999', '1.9M'],
  [12_345_678, '12,345,678', '12M'],
  [1e12, '1,000,000,000,000', '1T'],
  [-250_000, '-250,000', '-250K'],
  [-1234, '-1,234', '-1,234'],
])('%d is %s in full and %s in short', (value, full, short) => {
  expect([groups(value), shortNumber(value)]).toEqual([full, short]);
});

test('a price asks for the first money it names', () => {
  expect(priceOf({ gold: 0, cash: 40 })).toEqual({ money: 'cash', amount: 40 });
  expect(priceOf({ gold: 10, cash: 40 })).toEqual({ money: 'gold', amount: 10 });
  // Negative amounts and numeric strings are no price.
  expect(priceOf({ chips: -3, gold: '40' as unknown as number })).toBeNull();
});

// Seconds round up, so 59,999 ms reads as a full minute. From 48 hours on, days and hours replace
// the clock.
test.each([
  [59_999, '1:00'],
  [3_600_000, '1:00:00'],
  [(47 * 60 + 59) * 60_000, '47:59:00'],
  [48 * 3_600_000, '2 d 0 h'],
  [-5000, '0:00'],
])('%d ms left reads %s', (ms, words) => {
  expect(clockWords(ms)).toBe(words);
});

describe('flags', () => {
  test('are cut out of the sheet', () => {
    expect(COUNTRY_CODES).toHaveLength(218);
    expect(flagBackground(' AD ')).toBe(
      'url("./flags/flags.webp") 0.1357% 0.2392% / 1668.0851% 1493.3333% no-repeat',
    );
    // An unknown code still gets a picture from the sheet; only an empty one gives null.
    expect(flagBackground('zz')).toContain('66.6214% 99.7608%');
    expect(flagBackground('')).toBeNull();
    expect(emblemBackground('ZZZ')).toBeNull();
  });

  test('are found by any word of the name, without accents, or by code', () => {
    expect(searchCountries('cote')).toEqual(['ci']);
    // Denmark is found by its name, Germany by its code.
    expect(searchCountries('de')).toEqual(['dk', 'de']);
    expect(searchCountries('')).toHaveLength(218);
  });

  test('are found in Persian, also from an Arabic keyboard', async () => {
    await import('../persian/learn.ts');
    setLanguage('fa');
    // Registered before the checks, so English comes back even if one of them fails.
    onTestFinished(() => void setLanguage('en'));
    // Typed with the Arabic yeh, and the next with the Arabic kaf, which are other characters than
    // the Persian letters.
    expect(searchCountries('ايران')).toEqual(['ir']);
    expect(searchCountries('كانادا')).toEqual(['ca']);
    // A zero-width non-joiner, a space and nothing at all between the two words must find the same
    // country.
    for (const typed of ['هنگ\u200cکنگ', 'هنگ کنگ', 'هنگکنگ']) expect(searchCountries(typed)).toEqual(['hk']);
  });
});

test('a league is known by its number or its name', () => {
  const values = [3.6, 0, 'league_5', 'L5', 'league #5', 'League5', 'gold'];
  expect(values.map(parseLeagueStep)).toEqual([4, null, 5, 5, 5, 5, null]);
  expect(playerLeagueStep({ league: { id: 'master' } as never })).toBe(6);
});

test('a popover opens below its anchor while it fits there, else where there is more room', () => {
  const insets = { top: 8, right: 8, bottom: 8, left: 8 };
  const place = (top: number, height: number) =>
    computePopoverPlacement(
      { top, bottom: top + 40, left: 0, right: 100 },
      { width: 100, height },
      { width: 640, height: 320 },
      'start',
      insets,
    );
  expect(place(20, 200)).toEqual({ side: 'below', top: 66, maxHeight: 246 });
  // Below the anchor 320 − 8 − 246 = 66 is left, above it 200 − 6 − 8 = 186, so a height of 180
  // fits only above.
  expect(place(200, 180)).toEqual({ side: 'above', top: 246, maxHeight: 186 });
  // 400 fits on neither side; below has 166 and above 86, so below wins.
  expect(place(100, 400).side).toBe('below');
});

test('equal zoom steps move the knob equally far', () => {
  // The scale is logarithmic: 1.35 is halfway from 1 to 1.35², though the plain middle would be
  // about 1.41.
  expect(zoomShare(1.35, 1, 1.35 ** 2)).toBeCloseTo(0.5);
  expect(zoomAt(0.5, 1, 1.35 ** 2)).toBeCloseTo(1.35);
  // With equal limits there is no range to divide by, and the share is 0.
  expect(zoomShare(2, 1, 1)).toBe(0);
});
