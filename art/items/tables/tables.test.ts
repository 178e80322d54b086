// The counts in here are those of the whole catalogue: they change with every new row.
import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import models from '../../../src/data/item-models.json' with { type: 'json' };
import { itemCatalogue } from '../../../src/rules/items/catalogue.ts';
import { itemIndex, likeTermsOf } from '../../../src/rules/items/item-index.ts';
import { itemInfo } from '../../../src/rules/items/item-info.ts';
import { itemLikes } from '../../../src/rules/items/likes.ts';
import { officialClubSets, outfitCatalogue } from '../../../src/rules/items/outfits.ts';
import { hasGirlPicture } from '../../../src/rules/items/places.ts';
import { itemTables } from './tables.ts';
import { descriptions } from './words.ts';

/**
 * Counts by the text of each kind. Things of kind undefined are skipped, but null is counted under
 * the key `null`, which is how free items and items without a day limit show up below.
 */
const tally = <Thing>(things: readonly Thing[], kindOf: (thing: Thing) => unknown) => {
  const counts: Record<string, number> = {};
  for (const kind of things.map(kindOf))
    if (kind !== undefined) counts[`${kind}`] = (counts[`${kind}`] ?? 0) + 1;
  return counts;
};

// Builds every table afresh and compares it with the file on disk, character by character.
it('has the tables that the rows give: otherwise run `npm run items`', () => {
  // Triangle counts and sizes are taken from the models file itself, so this test can't notice a
  // wrong one. A new item that has no record there yet makes `modelRecords` throw on the undefined
  // size.
  const sizes = new Map(models.items.map(record => [record.id, record]));
  for (const [file, content] of Object.entries(itemTables(id => sizes.get(id)!))) {
    // Comparing to a boolean makes a failure show just the file's name instead of two long texts.
    expect(readFileSync(`src/data/${file}`, 'utf8') === content, file).toBe(true);
  }
});

it('keeps ids and art keys apart, names short, and finds out of the shop', () => {
  expect(new Set(itemCatalogue.map(({ id }) => id)).size).toBe(1301);
  expect(new Set(itemCatalogue.map(({ v1 }) => v1)).size).toBe(1301);
  // Collects the offenders, so a failure lists them. A name may have up to 30 characters, an item
  // with a tier may not be in the shop, and one with stats must be.
  expect(
    itemCatalogue.filter(
      ({ name, tier, shop, stats }) => name.length > 30 || (tier && shop) || (stats && !shop),
    ),
  ).toEqual([]);
  // Every id with likes must have like terms and must not be for sale.
  expect([...itemLikes.keys()].filter(id => !likeTermsOf(id) || itemIndex().rowById.get(id)!.shop)).toEqual(
    [],
  );
});

it('lists for the page what has a second picture, on a girl', () => {
  const listed = itemCatalogue.filter(({ id }) => hasGirlPicture(id));
  // Compares both ways: a girl's picture without the `girlCut` flag fails just as the flag without
  // the picture does.
  expect(listed).toEqual(itemCatalogue.filter(({ girlCut }) => girlCut));
});

it('stocks the shop and the boxes as the economy reckons', () => {
  const counted = (kindOf: (item: (typeof itemCatalogue)[number]) => unknown) => tally(itemCatalogue, kindOf);
  expect(counted(({ tier }) => tier)).toEqual({ common: 52, rare: 68, epic: 99, legendary: 54, mythic: 23 });
  // Currencies and days each add up to the same 848 shop entries, so a new shop row changes both
  // lines.
  expect(counted(({ shop }) => shop?.currency)).toEqual({ cash: 487, gold: 350, null: 11 });
  expect(counted(({ shop }) => shop?.days)).toEqual({ 10: 630, 30: 111, 12: 3, 20: 2, 13: 1, null: 101 });
  expect(counted(({ shop }) => shop?.body)).toEqual({ boy: 26, girl: 34 });
  expect(counted(({ shop }) => shop?.hidden).true).toBe(171);
  expect(counted(({ gender }) => gender)).toEqual({ girl: 36, boy: 8 });
  expect(counted(({ source }) => source)).toEqual({ 'tavlo-own': 701, vantolo: 600 });
  // `toMatchObject` checks only the fields named here; the counts of other fields are free to
  // change.
  expect(tally(itemCatalogue.flatMap(Object.keys), String)).toMatchObject({
    stats: 583,
    wheel: 272,
    brand: 287,
    girlCut: 15,
  });
  // Counts the items that have exactly six fields.
  expect(counted(item => Object.keys(item).length)[6]).toBe(119);
});

it('sorts every item into its group', () => {
  // The sizes follow the order of the properties in what `itemIndex` returns, so reordering those
  // breaks this line. The first is the whole catalogue.
  expect(Object.values(itemIndex()).map(({ size }) => size)).toEqual([1301, 363, 19, 155, 428, 262]);
  const infos = itemCatalogue.map(({ id }) => itemInfo(id)!);
  // The groups add up to 1301, so each item falls into exactly one.
  expect(tally(infos, ({ group }) => group)).toEqual({
    collection: 363,
    costume: 315,
    fashion: 243,
    club: 157,
    national: 101,
    basic: 100,
    og: 22,
  });
  // Items that can't be upgraded give undefined and drop out of the tally. All 101 national items
  // remain, but only 72 of the 315 costumes.
  expect(tally(infos, ({ group, upgradable }) => (upgradable ? group : undefined))).toEqual({
    costume: 72,
    club: 119,
    national: 101,
    og: 6,
  });
});

it('has the outfits and the clubs of eleven leagues', () => {
  // Keys are the number of parts, values how many outfits have that many; together they make 100
  // outfits.
  expect(tally(outfitCatalogue, ({ parts }) => parts.length)).toEqual({
    2: 1,
    3: 13,
    4: 58,
    5: 23,
    6: 4,
    7: 1,
  });
  expect(tally(outfitCatalogue.flatMap(Object.keys), String)).toMatchObject({
    set: 50,
    home: 47,
    dropped: 13,
  });
  // Only the sizes of the leagues are compared, largest first, not which league has which. The
  // plain `sort` compares as text, which is right while every count has one digit.
  const leagues = Object.values(tally(officialClubSets, ({ official }) => official?.league));
  expect(leagues.sort().reverse()).toEqual([7, 5, 5, 4, 4, 4, 3, 2, 2, 1, 1]);
});

it('describes items in a length that their page can show', () => {
  expect(Object.keys(descriptions.english)).toHaveLength(582);
  // Lengths from 26 to 98 pass, both ends included. Only the English texts are measured.
  expect(Object.values(descriptions.english).filter(({ length }) => length < 26 || length > 98)).toEqual([]);
});
