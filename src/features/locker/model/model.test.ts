/*
 * Checks the locker's rules by calling them directly on small lockers and items and comparing the
 * plain results. Most tests are tables, in which the first entry of a row names the case and the
 * last is usually what must come out. A row gives only the fields that matter to it, and the
 * sample helpers fill in the others. The sorting cases share one list and one locker, which works
 * because sorting builds a new array and leaves the list as it was.
 */
import { describe, expect, it } from 'vitest';
import { dayMs } from '../../../rules/calendar.ts';
import type { LockerCopy, MasteryRecord } from '../../../rules/items/locker.ts';
import { cash, gold, type ShopItem } from '../../../rules/money/shop.ts';
import { statMarkOf } from '../frame/tile-facts.ts';
import { aCopy, aLocker, anItem, stats } from '../testing/samples.ts';
import { copyOf, itemState, timeLeftText } from './copies.ts';
import { type ItemSort, searchMatches, sortItems } from './filters.ts';
import { offerOf } from './prices.ts';
import { shirtTextAction, shirtTextPrices } from './shirts.ts';
import { styleOfItem } from './styles.ts';

const mark = { tier: 'plain', number: 7 } as const;

// The number is the place of the copy that must be chosen. A copy that still runs beats one that
// ran out, even if that one is worn.
it.each<[string, Partial<LockerCopy>[], number]>([
  ['the worn one', [{}, { mark, worn: true }], 1],
  ['one without a mark', [{ mark }, {}, {}], 1],
  ['one that runs, before a plain one that ran out', [{ expired: true }, { mark }], 1],
  ['one that runs, before a worn one that ran out', [{ expired: true, worn: true }, { mark }], 1],
  ["the other body's twin", [{ item: 'kit-200' }], 0],
])('of several copies: %s', (_, copies, chosen) => {
  // Each copy's id is its place in the row, so the id that comes back tells which was chosen.
  // `more` comes last and may replace the item, as in the twin's row.
  const locker = aLocker(copies.map((more, index) => aCopy(String(index), 'kit-199', more)));
  expect(copyOf(locker, 'kit-199')?.id).toBe(String(chosen));
});

// The columns are the copy, the item's lock, the id being tried on and the expected state. Only
// the lock for the other body outweighs owning the item, and null means that no state applies.
it.each<[string, Partial<LockerCopy>, ShopItem['locked'], string | null, string | null]>([
  ['owned, but for the other body', {}, { error: 'itemLocked', reason: 'body' }, null, 'locked'],
  ['owned under any other lock', {}, { error: 'level', level: 9 }, null, 'yours'],
  ['worn and tried', { worn: true }, null, 'kit-005', 'wearing'],
  ['run out while worn', { worn: true, expired: true }, null, null, null],
])('an item that is %s', (_, copy, locked, trying, state) => {
  expect(itemState(anItem('kit-005', { locked }), aLocker([aCopy('1', 'kit-005', copy)]), trying)).toBe(
    state,
  );
});

it('rounds the time left down, but not right after buying, and says none at the very end', () => {
  const copy = aCopy('1', 'kit-005', { expiresAt: 150 * 60_000 });
  // 150 minutes are two and a half hours, shown as 2.
  expect(timeLeftText(copy, 0)).toMatch(/^2 h.* left$/);
  expect(timeLeftText(copy, 150 * 60_000)).toBeNull();
  // Five seconds after buying, plain rounding down would already say 9 days.
  expect(timeLeftText(aCopy('1', 'glove-025', { expiresAt: 10 * dayMs }), 5000)).toBe('10 days left');
});

// The first row's copy is of another item, so the shop's own price and days apply. The last row's
// Legend copy is of a tier that the player hasn't reached, so the normal 30 days are sold beside
// it.
it.each<[string, Partial<LockerCopy>, string, object]>([
  ['none', { item: 'kit-999' }, 'normal', { price: gold(10), days: 30 }],
  ['a Silver one that ran out', { activeTier: 'silver' }, 'silver', { price: cash(175), days: 10 }],
  ['a prize of a tier not opened', { activeTier: 'legend' }, 'normal', { days: 30, plainBeside: true }],
])('what the button sells to somebody who has %s', (_, copy, highestTier, offer) => {
  const item = anItem('kit-117', { price: gold(10), renewPrice: cash(175), days: 30 });
  const mastery = { 'kit-117': { highestTier } as MasteryRecord };
  // Only the fields named in a row are compared, so the last row says nothing about the price.
  expect(
    offerOf(item, aLocker([aCopy('1', 'kit-117', { expired: true, ...copy })], { mastery })),
  ).toMatchObject(offer);
});

it('a raised shirt counts for what it brings, not for what the shop sells', () => {
  const range = { attack: { min: 1, max: 1 } };
  const [legend, plain] = [
    anItem('kit-117', { range }),
    anItem('kit-118', { range: { attack: { min: 9, max: 9 } } }),
  ];
  // The shop's figure for this shirt is 1, but the worn copy brings 22 for each skill.
  const worn = aCopy('1', 'kit-117', { worn: true, activeTier: 'legend', stats: stats(22) });
  const ranOut = aCopy('2', 'kit-119', { expired: true, activeTier: 'silver', stats: stats(15) });
  const locker = aLocker([worn, ranOut], {
    stats: { ...aLocker().stats, total: stats(22) },
    mastery: { 'kit-119': { highestTier: 'silver' } as MasteryRecord },
  });
  // The worn shirt shows its whole worth, 3 × 22 = 66. The plain one brings 9 in its place, and 9
  // - 66 = -57. The Silver one that ran out is counted as if renewed: 3 × 15 - 66 = -21.
  expect(statMarkOf(legend, locker)).toEqual({ text: '+66', kind: 'flat' });
  expect(statMarkOf(plain, locker)).toEqual({ text: '-57', kind: 'down' });
  expect(statMarkOf(anItem('kit-119', { range }), locker)).toEqual({ text: '-21', kind: 'down' });
  // By the shop's figures the plain shirt would lead with 9 against 1.
  expect(sortItems([plain, legend], 'strongest', locker)).toEqual([legend, plain]);
});

describe('sorting', () => {
  const winOnly = { error: 'itemLocked', reason: 'winOnly' } as const;
  const items = [
    anItem('kit-300', { price: null, locked: winOnly, unlockSource: { channel: 'level', level: 20 } }),
    anItem('kit-021', { price: null, locked: winOnly, unlockSource: { channel: 'wheel' } }),
    anItem('kit-010', { price: cash(5), tags: ['new'] }),
    anItem('kit-022', { price: gold(900) }),
    ...['kit-023', 'kit-024', 'kit-025'].map(id => anItem(id)),
  ];
  // One copy for each group of the default order: run out, owned at two tiers, and worn.
  const locker = aLocker([
    aCopy('1', 'kit-022', { expired: true }),
    aCopy('2', 'kit-023', { activeTier: 'silver' }),
    aCopy('3', 'kit-024', { activeTier: 'legend' }),
    aCopy('4', 'kit-025', { worn: true }),
  ]);
  // By default the wheel's item comes before the one for level 20. In 'cheapest', 900 gold comes
  // before 5 cash, and the two without a price stay last in their given order. In 'newest', the
  // tag puts 010 before 300.
  it.each<[ItemSort, string]>([
    ['default', '025 024 023 022 010 021 300'],
    ['cheapest', '023 024 025 022 010 300 021'],
    ['newest', '010 300 025 024 023 022 021'],
  ])('%s', (sort, order) => {
    expect(sortItems(items, sort, locker).map(({ id }) => id.slice(4))).toEqual(order.split(' '));
  });
});

// The pass group outweighs number 20, which is listed under club, and number 128 outweighs the
// word "Runner". "Long Hat" fits two styles and headwear is tried first, while "Chatter" merely
// contains "hat" and isn't a match.
it.each([
  ['jersey', { id: 'kit-020', name: '', group: 'pass' }, 'costume'],
  ['shoes', { id: 'boot-128', name: 'Runner' }, 'fantasy'],
  ['hair', { id: 'hair-400', name: 'Long Hat' }, 'headwear'],
  ['hair', { id: 'hair-400', name: 'Chatter' }, 'short'],
  ['pins', { id: 'pin-001', name: '' }, null],
] as const)('the style in %s of %o', (folder, item, style) => {
  expect(styleOfItem(folder, item)).toBe(style);
});

// The rows differ in the form of the letter yeh, in how the two halves of a word are joined, and
// in capitals.
it.each(['توپ چرمی', 'توپ چرمي', 'یخزده', 'یخ زده', 'LEATHER'])(
  'the search for "%s" finds the ball, whatever the keyboard',
  typed => {
    expect(searchMatches(typed, { id: 'ball-001', name: 'Leather Ball' }, 'توپ چرمی یخ‌زده')).toBe(true);
  },
);

it("a shirt's text: another colour is a change, no text twice is none, and broken terms give the usual ones", () => {
  expect(shirtTextAction({ text: 'Ace', colour: 1 }, 'Ace ', 2)).toBe('save');
  // With no text before or after, the colour makes no difference.
  expect(shirtTextAction(undefined, ' ', 3)).toBe('same');
  const shirtText = { currency: 'gold', price: -1, deletePrice: 0, maxLetters: 0 } as const;
  // The price of -1 is refused, a deletion for 0 is kept as free, and a limit of 0 letters gives
  // way to the usual 12.
  expect(shirtTextPrices({ config: { locker: { shirtText } } })).toEqual({
    save: gold(150),
    del: gold(0),
    max: 12,
  });
});
