/*
 * Checks, with small hand-made records, what the helpers behind a player's card return for
 * trophies, skills, presence, challenges, results and worn items. The records hold just the fields
 * in question, some of them through casts, so a helper that begins to read another field needs it
 * added here too. The last test runs two helpers as a chain: the entry from shopEntryOf goes into
 * the map that wornItemRows reads.
 */
import { expect, test } from 'vitest';
import type { LockerCopy } from '../rules/items/locker.ts';
import { cash, type ShopItem } from '../rules/money/shop.ts';
import type { Stats } from '../rules/people/people.ts';
import { cupsWonOf, type Trophy } from '../rules/progress/trophies.ts';
import {
  cardSubject,
  challengeState,
  headToHeadSummary,
  levelProgress,
  presenceState,
  skillBars,
} from './player-facts.ts';
import { trophyShelf } from './trophies.ts';
import { shopEntryOf, wornItemRows } from './worn-items.ts';

test('the server counts cups where it can; the list counts the rest', () => {
  const period = 'week:2026-W44';
  const list: Trophy[] = [
    { kind: 'goalrush', at: 5, place: 1, period },
    { kind: 'goalrush', at: 9, place: 2, period },
    { kind: 'league', at: 3, place: 1, period },
    { kind: 'streak', at: 4, place: 1, period },
  ];
  // Goalrush takes the server's 3 although the list holds two of them, while the league has no
  // count in cupsWon and gets its 1 from the list. The 'fans' count has no trophy in the list, so
  // it gets no place on the shelf.
  const counted = trophyShelf({
    trophies: { list },
    cupsWon: [
      { id: 'goalrush', count: 3 },
      { id: 'fans', count: 9 },
    ],
  });
  // The third value is the latest `at` of the kind, so 9 and not 5 for goalrush, and the streak
  // has no entry at all.
  expect(counted.shelf.map(({ id, count, last, history }) => [id, count, last, history.length])).toEqual([
    ['goalrush', 3, 9, 2],
    ['league-second', 1, 3, 1],
  ]);
  // Three entries of the list have place 1, but only two of them are counted.
  expect(counted.places).toEqual({ first: 2, second: 1, third: 0 });
  // A first place must not make the shelf forget the others.
  for (const cupsWon of [undefined, cupsWonOf(list)])
    expect(trophyShelf({ trophies: { list }, cupsWon }).shelf[0]).toMatchObject({ id: 'goalrush', count: 2 });
  expect(trophyShelf(null)).toEqual({ places: null, shelf: [], first: null });
});

test('skills keep the part of gear within the whole, and need all three totals', () => {
  // The total of 40.4 is rounded to 40. Gear's attack of 99 is cut to the total of 60, and the two
  // values that gear lacks count as 0.
  const total = { attack: 60, defence: 40.4, curve: 20 };
  const powerOnly = { attack: 99 } as Stats;
  expect(skillBars({ skills: { total, gear: powerOnly } })).toEqual([
    { key: 'attack', total: 60, gear: 60 },
    { key: 'defence', total: 40, gear: 0 },
    { key: 'curve', total: 20, gear: 0 },
  ]);
  // With the two swapped, defence and curve have no total, so the result is null and not a single
  // bar.
  expect(skillBars({ skills: { total: powerOnly, gear: total } })).toBeNull();
});

test('a card knows whom it is about and whether they can be challenged', () => {
  const mine = cardSubject({ seed: { id: '7', name: 'Zoe' } }, '7');
  // Here the id and the viewer's id are both null. They are equal, yet the robot must not pass for
  // the viewer.
  const robot = cardSubject({ seed: { id: null, name: 'Robot' } }, null);
  const other = cardSubject({ person: { id: '8', name: 'Ann', state: 'available' } }, '7');
  expect([mine.self, robot.self, other.self]).toEqual([true, false, false]);
  expect([mine, robot, other].map(subject => presenceState(subject))).toEqual(['busy', 'free', 'free']);
  // The live state wins over the 'available' of the lobby, and a state that isn't known counts as
  // busy.
  expect(presenceState(other, { state: 'searching' })).toBe('busy');
  expect(() => cardSubject({}, 7)).toThrow('a card needs a person or a seed');
  // Three reasons apply at once: the block, the missing stadium and the offline friend. The block
  // must be the one that is told.
  expect(challengeState({ online: true, relation: 'blocked', state: 'offline' })).toBe('blocked');
  expect(challengeState({ online: true, stadium: 'park', state: 'free' })).toBeNull();
});

test('the last score stands in for results that are missing', () => {
  const headToHead = { wins: 0, losses: 0, draws: 1, recent: [], last: { me: 2, them: 2 } };
  expect(headToHeadSummary({ headToHead })?.recent).toEqual(['d']);
  expect(levelProgress({ level: 50, xp: 9, levelStartXp: 9, nextLevelXp: 9 })).toEqual({
    level: 50,
    share: 1,
    left: null,
  });
});

test('worn items stand from the shirt down, each with what the viewer can do', () => {
  const shop = new Map([
    ['boot-002', { minLevel: 12, price: { gold: 5 } }],
    ['hair-003', { price: { gold: 40 }, stats: { attack: 2.6 } }],
  ]);
  // Each slot is 'x' and the order is mixed, so the slots and the order expected below can't come
  // from these fields.
  const worn = ['tail-009', 'hair-003', 'boot-002', 'kit-021'].map(item => ({ slot: 'x', item, name: item }));
  const rows = wornItemRows(worn, shop, { myLevel: 7, self: false });
  // The boots need level 12 and the viewer has 7. The shirt and the tail aren't in the shop, so
  // nothing can be done about them.
  expect(rows.map(({ slot, stand }) => [slot, stand.kind])).toEqual([
    ['shirt', 'none'],
    ['boots', 'level'],
    ['hair', 'price'],
    ['tail', 'none'],
  ]);
  expect(rows[2]).toMatchObject({
    picture: '/models/items/hair/hair-003.webp',
    stats: [{ key: 'attack', value: 3 }],
  });
});

// The columns are the case, the changes to the shop's item, whether each copy in the locker has
// expired (null when there is no locker yet), and the stand expected.
test.each<[string, Partial<ShopItem>, boolean[] | null, string]>([
  ['bought since the shop was asked', {}, [false], 'yours'],
  ['that ran out since', { owned: 1, minLevel: 9 }, [true], 'price 40'],
  ['that ran out beside one that runs', {}, [true, false], 'yours'],
  ['for sale', {}, [], 'price 30'],
  ['made for the other body', { locked: { error: 'itemLocked', reason: 'body' } }, [], 'none'],
  ['owned, while the locker is on its way', { owned: 1 }, null, 'yours'],
])('a card tells of an item %s what the locker does', (_, more, expired, shown) => {
  // The two prices differ so that the result tells whether a first purchase (30) or a renewal (40)
  // is offered.
  const item = { id: 'kit-199', owned: 0, range: {}, price: cash(30), renewPrice: cash(40), ...more };
  // The girls' cut of the same jersey.
  const copies = expired?.map(ended => ({ item: 'kit-200', expired: ended }) as LockerCopy);
  const entry = shopEntryOf(item as ShopItem, copies ? { copies } : null);
  const worn = [{ slot: 'shirt', item: item.id, name: '' }];
  const [{ stand }] = wornItemRows(worn, new Map([[item.id, entry]]), { myLevel: 1, self: false });
  expect(stand.kind === 'price' ? `price ${stand.price?.cash}` : stand.kind).toBe(shown);
});
