/*
 * Runs the collection's pure rules on small hand-made records, with nothing drawn and no server
 * asked. Two builders supply whole copies and items, so that each test names just the facts that
 * decide its outcome. The copies then go through the trade, break, filter and full-skin rules, and
 * a fixed list of boxes through the choice of a box. Results are compared as ids, counts or joined
 * keys, so a change in order fails a test as surely as a change in content.
 */
import { expect, it } from 'vitest';
import type { Rarity } from '../../../rules/items/catalogue.ts';
import type { CollectionCopy, CollectionRecord } from '../../../rules/items/collection.ts';
import { oddsPercent, pickBox, specialSeries } from './boxes.ts';
import {
  breakGain,
  defaultTradeTier,
  itemsLostBy,
  lockReason,
  markUniqueCopies,
  tierCandidates,
} from './contract.ts';
import { copiesPerItem, filterCollection, isCoveredByFullSkin } from './copies.ts';

/**
 * With these defaults a copy is free: `of` is null and both worn flags are false, so `lockReason`
 * gives null until a test overrides one.
 */
const copy = (id: string, facts: Partial<CollectionCopy> = {}): CollectionCopy => ({
  id,
  item: 'ball-080',
  name: 'Ball',
  art: 'ball-080',
  tier: 'common',
  serial: 1,
  of: null,
  quality: 50,
  active: false,
  worn: false,
  skinEquipped: false,
  category: 'ball',
  stats: { attack: 0, defence: 0, curve: 0 },
  ...facts,
});
const some = (count: number, tier: Rarity) =>
  Array.from({ length: count }, (_, index) => copy(`${tier}${index}`, { tier }));
const item = (id: string, facts: Partial<CollectionRecord['items'][number]> = {}) =>
  ({ item: id, name: id, category: 'ball', tier: 'common', owned: 0, ...facts }) as const;

// Each tier counts for at most the ten copies that a contract takes. So 14 rare copies tie with 10
// common ones, and the stable sort keeps the lower tier in front; with 4 against 7 the fuller tier
// wins. Below `common` there is no tier to trade, hence null.
it.each([
  [4, 7, 'legendary', 'rare'],
  [4, 4, 'legendary', 'common'],
  [10, 14, 'legendary', 'common'],
  [10, 10, 'common', null],
] as const)(
  'with %i common and %i rare copies below %s, trade-up begins at %s',
  (commons, rares, top, tier) => {
    expect(defaultTradeTier([...some(commons, 'common'), ...some(rares, 'rare')], { count: 10, top })).toBe(
      tier,
    );
  },
);

// The copy of `only` has no limit of its own and gets locked just through its item's `unique`
// mark. Both locked copies have the lowest quality, which shows that the rank is compared before
// the quality.
it('offers the poorest copies first, the active one after them, and what is locked last', () => {
  const copies = markUniqueCopies(
    [
      copy('worn', { skinEquipped: true, quality: 1 }),
      copy('unique', { item: 'only', quality: 2 }),
      copy('active', { active: true, quality: 3 }),
      copy('fine', { quality: 90 }),
      copy('poor', { quality: 10 }),
    ],
    [item('only', { unique: true })],
  );
  expect(tierCandidates(copies, 'common').map(one => [one.id, lockReason(one)])).toEqual([
    ['poor', null],
    ['fine', null],
    ['active', null],
    ['worn', 'worn'],
    ['unique', 'limited'],
  ]);
});

// Giving up `a1` costs no item while `a2` stays; `b1` is the sole copy of `b`, so adding it makes
// one.
it('counts an item as lost only when all its copies go', () => {
  const copies = [copy('a1', { item: 'a' }), copy('a2', { item: 'a' }), copy('b1', { item: 'b' })];
  expect([[], ['a1'], ['a1', 'b1'], ['a1', 'a2', 'b1']].map(ids => itemsLostBy(ids, copies))).toEqual([
    0, 0, 1, 2,
  ]);
});

// 8 pieces and a gain of 5 make 13: one key at 10 each, with 3 left. A price of 0 is raised to 1,
// which gives 13 keys instead of a division by zero.
it.each([
  [10, { gain: 5, keys: 1, left: 3 }],
  [0, { gain: 5, keys: 13, left: 0 }],
])('foresees what a break gives at %i pieces a key', (piecesPerKey, gain) => {
  const breakUp = { on: true, pieces: { common: 1, rare: 2, epic: 5, legendary: 9, mythic: 20 } };
  expect(breakGain('epic', { breakUp, pieces: 8, piecesPerKey })).toEqual(gain);
});

// Both entries are shown as "Shown", yet that query finds just the open one.
it('finds a secret item by the name that the server gives it, and never by the shown one', () => {
  const entries = copiesPerItem(
    { items: [item('Comet'), item('Hidden', { secret: true })], copies: [] },
    false,
  );
  const found = (query: string) =>
    filterCollection(entries, { query, kind: '', tier: '' }, () => 'Shown').map(one => one.item.item);
  expect([' SHOWN ', 'hid', ''].map(found)).toEqual([['Comet'], ['Hidden'], ['Comet', 'Hidden']]);
});

it('lets only a ball, big hands or another full skin be worn with a full skin', () => {
  const categories = ['fullskin', 'ball', 'powerup', 'kit', 'hair'] as const;
  const covered = categories.filter(category =>
    isCoveredByFullSkin(copy('c', { category }), { fullskin: { copyUid: 'f' } }),
  );
  expect(covered).toEqual(['kit', 'hair']);
});

const boxes = [
  ['p1', 'purple', ''],
  ['y1', 'yellow', ''],
  ['p2', 'purple', 's3'],
  ['p3', 'purple', 's2'],
  ['r1', 'red', ''],
].map(([id, kind, series]) => ({ id, kind, series, source: '', ref: '' }));

// Keys read `kind|series`. The box `p1` has no series, and its kind appears under the active `s3`
// and not under an empty one. In the third case the id is not among the boxes, so the wanted group
// leads to `p3`; in the fourth no box has the kind or series, and the id decides.
it.each([
  [{}, 'p1', 'red| yellow| purple|s3 purple|s2'],
  [{ series: specialSeries }, 'y1', 'red| yellow|'],
  [{ kind: 'purple', id: 'opened', group: 'purple|s2' }, 'p3', 'purple|s3 purple|s2'],
  [{ kind: 'gift', series: 's1', id: 'r1' }, 'r1', 'red| yellow| purple|s3 purple|s2'],
])('the choice %o among the boxes comes to %s', (wanted, id, stacks) => {
  const { box, groups } = pickBox(
    { boxes, activeSeries: 's3' },
    { kind: '', series: '', id: '', group: '', ...wanted },
  );
  expect([box?.id, groups.map(({ key }) => key).join(' ')]).toEqual([id, stacks]);
});

it('writes small odds with a digit more', () => {
  expect([40, 12.5, 0.0456, 1.456].map(oddsPercent)).toEqual(['40 %', '12.5 %', '0.046 %', '1.46 %']);
});
