/*
 * Checks the item rules against the real catalogue, from an id through its group, stats, tiers and
 * prices to the helpers that read ids. Most expectations are tied to particular items, so a change
 * in the data can fail a test although the rules still hold. The cases are chosen for their
 * branches: twins, borrowed stats, pass items without a row, and values at the edge of a range.
 * Stats are compared as short strings, which keeps the tables readable.
 */
import { expect, it } from 'vitest';
import { baseStatsOf } from './base-stats.ts';
import { isBoyOnlyFaceItem } from './catalogue.ts';
import {
  isFullBodyKit,
  isPassItemId,
  isPassOutfitId,
  itemForBody,
  itemIconPackId,
  itemTwins,
  kitCompanions,
} from './ids.ts';
import { itemInfo } from './item-info.ts';
import { itemIdOf } from './models.ts';
import { type ItemStats, itemStats, rescaleStats, statTotal } from './stats.ts';
import { conditionGrade, nextTier, shirtLabelToTier, tierForValue } from './tiers.ts';
import {
  addTierBonus,
  kitStatsAtTier,
  kitStatsByTier,
  upgradePrice,
  upgradePriceBase,
  upgradePriceList,
} from './upgrades.ts';

/**
 * Writes stats as attack/curve/defence, such as 11/7/6. Null passes through, so that a table can
 * also expect an item to have no stats.
 */
const said = (stats: ItemStats | null) => stats && `${stats.attack}/${stats.curve}/${stats.defence}`;

it.each([
  [
    'kit-200',
    {
      id: 'kit-200',
      group: 'costume',
      unlockChannel: 'wheel',
      archetype: 'balanced',
      outfitId: 'outfit-047',
      upgradable: true,
    },
  ],
  [
    'glove-081',
    {
      group: 'costume',
      unlockChannel: 'level',
      minLevel: 40,
      wholeSetUnlock: true,
      upgradable: false,
      permanent: false,
    },
  ],
  ['mouth-031', { group: 'costume', minLevel: 8, permanent: true }],
  ['hair-124', { group: 'costume', unlockChannel: 'luckyBox', permanent: false }],
  ['kit-188', { group: 'collection', upgradable: false, permanent: true }],
  ['ball-066', { group: 'collection' }],
  ['kit-147', { group: 'og', archetype: 'balanced', upgradable: true }],
  ['ball-119', { group: 'og', unlockChannel: 'og', bannedFromLuckyBox: true }],
  ['kit-044', { group: 'basic', unlockChannel: 'free', minLevel: 30, basicStep: 4 }],
  ['kit-003', { group: 'basic', unlockChannel: 'shop', basicStep: 1 }],
  ['kit-308', { group: 'club', outfitId: expect.stringMatching(/^official-/) }],
  ['hair-021', { group: 'basic', unlockChannel: 'free' }],
  ['kit-901', { group: 'pass', upgradable: true, archetype: 'balanced', permanent: false }],
  ['accessory-950', { group: 'pass', permanent: true }],
])('knows what %s is', (id, info) => {
  // Compares only the facts that are listed, so a case names what matters for its branch and
  // further fields don't fail it.
  expect(itemInfo(id)).toMatchObject(info);
});

it.each([
  ['kit-200', '8/8/8'],
  ['kit-144', '6/6/6'],
  ['kit-067', '7/7/7'],
  ['kit-188', null],
  ['boot-047', '22/21/0'],
  ['glove-121', '0/0/14'],
  ['ball-114', '12/12/10'],
  ['boot-901', '22/22/0'],
  ['accessory-950', null],
  ['sticker-999', null],
])('gives %s its stats', (id, stats) => {
  expect(said(baseStatsOf(id))).toBe(stats);
});

it('holds gear under its ceiling, lends stats, and hands out copies', () => {
  // The totals of a boot, a glove and a ball, in that order.
  expect(['boot-114', 'glove-081', 'ball-076'].map(id => statTotal(baseStatsOf(id)!))).toEqual([48, 24, 40]);
  expect(baseStatsOf('ball-025')).toEqual(baseStatsOf('ball-013'));
  // Writes into one answer and then asks again. If baseStatsOf handed out a shared object, the
  // next line would see 0/7/6, and so would every other caller.
  baseStatsOf('kit-117')!.attack = 0;
  expect(said(baseStatsOf('kit-117'))).toBe('11/7/6');
  // 5 can't be split evenly by three. Rounding each share of 1.67 alone would give 2/2/2, a total
  // of 6, so the last stat gets 1.
  expect(said(rescaleStats(itemStats(1, 1, 1), 5))).toBe('2/2/1');
  // With a total of 0 there are no proportions to keep, and the result must stay 0 rather than
  // become NaN.
  expect(said(rescaleStats(itemStats(0, 0, 0), 5))).toBe('0/0/0');
});

it('raises a kit tier by tier', () => {
  const tiers = (id: string) => Object.values(kitStatsByTier(id) ?? {}).map(said);
  // Each stat rises by the same amount: from the base of 11/7/6 it is 7, then 15, then 23 more,
  // which ends at 34/30/29.
  expect(tiers('kit-117')).toEqual(['11/7/6', '18/14/13', '26/22/21', '34/30/29']);
  expect(tiers('kit-215')).toEqual(['6/6/6', '13/13/13', '20/20/20', '27/27/27']);
  // A fashion kit has no table of tiers, but asking for its 'normal' tier still gives its base
  // stats.
  expect(tiers('kit-067')).toEqual([]);
  expect(said(kitStatsAtTier('kit-067', 'normal'))).toBe('7/7/7');
  // 23 is two more than 3 × 7, and the two spare points go to attack and defence.
  expect(said(addTierBonus(itemStats(0, 0, 0), 23))).toBe('8/7/8');
});

it('prices tiers and renewals', () => {
  expect(upgradePriceList('kit-067')).toEqual({ normal: { currency: 'cash', amount: 20 } });
  expect(upgradePriceList('kit-005')).toBeNull();
  // Both are OG kits, but kit-144 is one of the two priced like club kits, hence 65 and not 175.
  expect(['kit-144', 'kit-147'].map(id => upgradePriceBase(id, 'silver')?.amount)).toEqual([65, 175]);
  const fashion = { normal: { currency: 'gold', amount: 7 } } as const;
  // The price passed in replaces that of the fashion kit only. The costume kit-117 keeps its 125.
  expect(['kit-067', 'kit-117'].map(id => upgradePriceBase(id, 'normal', { fashion })?.amount)).toEqual([
    7, 125,
  ]);
  const renewal = (renewShare: number, expired = true) =>
    upgradePrice('kit-117', 'captain', { renewShare, expired })?.amount;
  // The share counts only once the kit has expired; before that the full 300 is due. Even a tiny
  // share costs at least 1.
  expect([renewal(0.21), renewal(0.41), renewal(0.0001), renewal(0.21, false)]).toEqual([62, 123, 1, 300]);
});

it('names tiers, conditions and bands', () => {
  // The label 'gold' maps to the tier 'normal', and so does a missing label.
  expect(['plain', 'gold', null].map(shirtLabelToTier)).toEqual(['silver', 'normal', 'normal']);
  expect([nextTier('legend'), nextTier('captain')]).toEqual(['captain', null]);
  // 895 permille is 89.5 percent, just short of the 90 that makes 'mint'. Without a unit the
  // number is read as percent.
  expect([conditionGrade(895, 'permille'), conditionGrade(90), conditionGrade(49.9)]).toEqual([
    'clean',
    'mint',
    'vintage',
  ]);
  // 19 lies below the lowest band and NaN in none, so both have no tier, while 1000 still falls in
  // the highest.
  expect([26.9, 1000, 19, Number.NaN].map(level => tierForValue(level)?.id)).toEqual([
    1,
    3,
    undefined,
    undefined,
  ]);
});

it('reads ids', () => {
  // kit-210 turns into kit-209 even for a girl, because that pair counts as one when owned but has
  // no girl's version to wear.
  expect([
    itemForBody('kit-200', 'boy'),
    itemForBody('kit-199', 'girl'),
    itemForBody('kit-210', 'girl'),
  ]).toEqual(['kit-199', 'kit-200', 'kit-209']);
  expect(itemTwins('kit-210')).toEqual(['kit-209', 'kit-210']);
  expect(['beard-950', 'mouth-002', 'mouth-013', 'hair-157'].map(isBoyOnlyFaceItem)).toEqual([
    true,
    true,
    false,
    false,
  ]);
  // The endings -orig and -preopt name variants of a model and are cut off before the lookup.
  expect([isFullBodyKit('kit-442-orig'), kitCompanions('kit-442-preopt')]).toEqual([
    true,
    ['glove-157', 'boot-139'],
  ]);
  // A pass item has a picture pack of its own, while other items share the one of their category.
  expect(['kit-901', 'glove-020'].map(itemIconPackId)).toEqual(['item.kit-901', 'itemicons.glove']);
  // A look of the big hands and an outfit have no model as an item, so both give null. An object
  // is read by its item, not by its id.
  expect(['powerup-012', { item: 'ball-044', id: 7 }, 'outfit-001'].map(itemIdOf)).toEqual([
    null,
    'ball-044',
    null,
  ]);
});

it('tells the season pass by its ids', () => {
  expect(['kit-901', 'beard-950', 'accessory-999'].every(isPassItemId)).toBe(true);
  // Each value fails for its own reason: a category the pass doesn't have, a digit too many, a
  // number below 900, an outfit, a line break at the end, and nothing at all.
  expect(['face-901', 'kit-9012', 'kit-091', 'outfit-901', 'kit-901\n', '', null].some(isPassItemId)).toBe(
    false,
  );
  expect(isPassOutfitId('outfit-901')).toBe(true);
  expect(['kit-901', 'outfit-800', undefined].some(isPassOutfitId)).toBe(false);
});
