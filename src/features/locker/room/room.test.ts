/*
 * Checks the values behind the room's pages, tiles and buy bar without opening the room itself.
 * The samples make items, copies and a locker; a test hands these, or a small room object around
 * them, to the function in question and compares the result with literal values. Some helpers only
 * shape the results, such as joining a folder's list into strings. The tests share constants but
 * no state that changes, so their order doesn't matter.
 */
import { expect, it } from 'vitest';
import type { LockerCopy, MasteryRecord } from '../../../rules/items/locker.ts';
import type { UpgradeTier } from '../../../rules/items/tiers.ts';
import type { Money } from '../../../rules/money/money.ts';
import { cash, type ShopItem } from '../../../rules/money/shop.ts';
import { lineOf } from '../frame/buying/bar.ts';
import { lockWords } from '../frame/buying/locks.ts';
import type { RoomController } from '../frame/controller.ts';
import { folderShot, narrowFocusClamp } from '../frame/stage/camera.ts';
import { tileFacts } from '../frame/tile-facts.ts';
import { leagueStatPreview } from '../item/facts.ts';
import { copyAtTier, firstTier, jerseyState } from '../item/jersey.ts';
import type { Locker } from '../model/copies.ts';
import { aCopy, aLocker, anItem, stats } from '../testing/samples.ts';
import { chosenEntries, emptyReason, filtersOf, ownedOfTotal, serverFolderOf } from './lists/choice.ts';
import { openingPages, type RoomArgs, shirtToEdit } from './opening.ts';

// Each string lists the stack from the lowest page to the top one, so its last part is the page
// that the player sees first.
it.each<[RoomArgs, string]>([
  [{}, 'hot'],
  [{ tab: 'clothes' }, 'gear'],
  [{ tab: 'bank' }, 'hot'],
  [{ tab: 'collection' }, 'skins'],
  [{ tab: 'hot', folder: 'officials' }, 'gear | sets officials'],
  [{ folder: 'legend' }, 'gear | jersey upgraded'],
  [{ item: 'glasses-001' }, 'looks | gear-looks glasses'],
  [{ item: 'face-001' }, 'looks | face tattoo'],
  [{ item: 'armband' }, 'items tokens | armband'],
  [{ item: 'luckybag' }, 'items boosters | lucky'],
])('opened with %o, the room shows %s', (args, stack) => {
  // The other fields are joined in the order in which the page object holds them, so reordering
  // them in openingPages changes the string. A page with nothing but a kind would come out empty,
  // so its kind is used.
  const names = openingPages(args).map(({ kind, ...rest }) => Object.values(rest).join(' ') || kind);
  expect(names.join(' | ')).toBe(stack);
});

it('edits the text of the worn shirt even when it ran out, else of a numbered one', () => {
  const numbered = aCopy('2', 'kit-020', { mark: { tier: 'plain', number: 4 } });
  // Being worn outranks both the expiry and the number on copy 2.
  expect(shirtToEdit(aLocker([aCopy('1', 'kit-005', { worn: true, expired: true }), numbered]))).toBe('1');
  expect(shirtToEdit(aLocker([aCopy('1', 'kit-005'), numbered]))).toBe('2');
  expect(shirtToEdit(null)).toBe('');
});

it('tames a close-up only on a narrow stage', () => {
  expect(narrowFocusClamp(folderShot('ball'), 0.85)).toEqual({ height: 0.14, zoom: 1.9 });
  // The same shot as above at 0.6 instead of 0.85: the zoom drops from 1.9 to 1.24, the height
  // goes from 0.14 to 0.18, and a yaw of 24 is expected as well.
  expect(narrowFocusClamp(folderShot('ball'), 0.6)).toEqual({ height: 0.18, zoom: 1.24, yaw: 24 });
  expect(narrowFocusClamp(folderShot('gear-looks', 'pins'), 0.6)).toEqual({ height: 0.55, zoom: 1 });
});

/**
 * Gives the folder that the server is asked for, then what the list shows. An entry with an item
 * becomes its id, and a heading becomes its values joined by spaces. The locker always holds just
 * boot-002.
 */
const shown = (folder: string, subTab: string, items: ShopItem[]) => {
  const filters = filtersOf({ subTab }, folder);
  const entries = chosenEntries({ items }, filters, aLocker([aCopy('1', 'boot-002')]));
  return [
    serverFolderOf(filters),
    ...entries.map(entry => ('item' in entry ? entry.item.id : Object.values(entry).join(' '))),
  ];
};

it("splits the server's folders between sub-tabs, and the OG list by folder", () => {
  // Both sub-tabs ask for the server's folder eyes and get the same two items; each keeps only its
  // own.
  const eyes = [anItem('eyes-001'), anItem('glasses-001')];
  expect(shown('face', 'eyes', eyes)).toEqual(['eyes', 'eyes-001']);
  expect(shown('gear-looks', 'glasses', eyes)).toEqual(['eyes', 'glasses-001']);
  const old = [anItem('boot-002'), anItem('kit-020')];
  // Jerseys come first although the boots lead the server's list. Only boot-002 is owned, hence 0
  // of 1 and 1 of 1.
  expect(shown('jersey', 'og', old)).toEqual(['og', 'Jerseys 0 of 1', 'kit-020', 'Boots 1 of 1', 'boot-002']);
});

it('blames "Mine" for an empty list only when nothing else is filtered', () => {
  const mine = { ...filtersOf({}, 'ball'), ownership: 'mine' } as const;
  expect([mine, { ...mine, query: 'x' }, filtersOf({}, 'ball')].map(emptyReason)).toEqual([
    'mine',
    'filtered',
    'empty',
  ]);
});

/**
 * Holds only some of a room's fields, and the cast hides the rest from the type checker. A tested
 * function that starts to read another field finds it undefined until it is added here.
 */
const roomOf = (locker: Locker, level = 1) =>
  ({
    locker,
    ogIds: new Set(),
    stage: { trying: null },
    stock: () => 0,
    game: { session: { serverNow: () => 0, lastMe: { level } } },
  }) as unknown as RoomController;

/**
 * The sale takes 20 % off 50, which gives 40. An expired copy is renewed at 50, so its tile must
 * not promise the discount and shows the league instead.
 */
const onSale = { price: cash(40), renewPrice: cash(50), sale: { pct: 20 }, minLeague: 2 };
it.each<[string, Partial<LockerCopy>[], string, Money | undefined]>([
  ['sold', [], '20 % off', { cash: 40 }],
  ['renewed at the full price', [{ expired: true }], 'L2', { cash: 50 }],
  ['owned', [{}], 'L2', undefined],
])('a tile says "off" only where the price is lower: what is %s', (_, copies, tag, price) => {
  // Each object in the row becomes one copy: an empty list means not owned, and a single empty
  // object means one copy with the sample's defaults.
  const locker = aLocker(copies.map(more => aCopy('1', 'boot-008', more)));
  const { shown } = tileFacts(roomOf(locker), anItem('boot-008', { slot: 'boots', ...onSale }), false);
  // A price of null becomes undefined here, so that one value in the table stands for no price.
  expect([shown.tag?.text, shown.price ?? undefined]).toEqual([tag, price]);
});

it('an open page no longer asks for a level that has been reached meanwhile', () => {
  const item = anItem('boot-008', { price: cash(40), locked: { error: 'level', level: 9 } });
  // The item keeps its lock on level 9 in both rounds; only the player's level differs. At 8 the
  // level replaces the price, and at exactly 9 the price of 40 is back.
  const asked = [8, 9].map(level => {
    const room = roomOf(aLocker(), level);
    const { shown } = tileFacts(room, item, false);
    return [lockWords(room, item), shown.level, shown.price];
  });
  expect(asked).toEqual([
    ['Needs level 9', 9, null],
    ['', null, { cash: 40 }],
  ]);
});

/**
 * With min and max equal the gain is a single number, not a span.
 */
const even = (value: number) => ({ attack: { min: value, max: value } });
const pack = {
  size: 4,
  price: cash(8),
  each: 2,
  kinds: ['Dope', 'Fireball'].map(name => ({ id: name, name })),
};
it.each<[string, Partial<ShopItem>, string]>([
  ['as strong as what is worn', { range: even(3) }, 'Same stats as now'],
  ['stronger', { range: even(5) }, 'Power\u00a0+2 for you'],
  ['without stats', { slot: null, kind: 'look' }, 'Looks only · no stats'],
  ['a pack', { slot: null, kind: 'powerup', pack }, '2 each: Dope · Fireball'],
])('the buy bar describes a thing that is %s', (_, more, line) => {
  // The worn shirt has an attack of 3, so a range of 3 changes nothing and a range of 5 gives +2.
  const worn = aCopy('1', 'kit-001', { worn: true, stats: stats(3, 0, 0) });
  expect(lineOf(roomOf(aLocker([worn])), anItem('kit-003', more))).toBe(line);
});

it('counts a folder without what only the season pass gives, also when the player has it', () => {
  const owned = ['boot-008', 'boot-901'].map((id, index) => aCopy(String(index), id));
  const items = ['boot-008', 'boot-009', 'boot-901'].map(id => anItem(id));
  // Counting boot-901 would give 2 of 3. It is left out of both numbers, which leaves boot-008
  // owned out of two.
  expect(ownedOfTotal(items, aLocker(owned))).toEqual([1, 2]);
});

it.each<[string, Partial<LockerCopy>[], string, string | undefined]>([
  ['a prize that runs', [{}], 'legend', '0'],
  ['one that ran out, and whose tier was never opened', [{ expired: true }], 'normal', undefined],
  ['one beside a plain jersey', [{ activeTier: 'normal', worn: true }, {}], 'normal', '1'],
])(
  "a jersey's page opens on the tier that can be had, and finds the Legend shirt to wear: %s",
  (_, copies, tier, legend) => {
    // Copies are Legend unless the row says otherwise, and their ids are their positions, so '1'
    // in the table is the second copy. The mastery record stays at normal in all rows, so a Legend
    // result can come only from a copy.
    const locker = aLocker(
      copies.map((more, index) => aCopy(String(index), 'kit-117', { activeTier: 'legend', ...more })),
      {
        mastery: { 'kit-117': { highestTier: 'normal' } as MasteryRecord },
      },
    );
    const item = anItem('kit-117');
    expect([firstTier(item, locker), jerseyState(item, locker).runningAt('legend')?.id]).toEqual([
      tier,
      legend,
    ]);
  },
);

it.each<[string, Partial<LockerCopy>, string | undefined]>([
  ['runs', {}, 'L'],
  ['ran out, and whose tier was never opened', { expired: true }, undefined],
])('the tile of a Legend prize that %s shows the tier that it names a price for', (_, more, grade) => {
  // As the opened tier is only normal, the badge depends on the prize still running.
  const mastery = { 'kit-117': { highestTier: 'normal' } as MasteryRecord };
  const locker = aLocker([aCopy('1', 'kit-117', { activeTier: 'legend', ...more })], { mastery });
  expect(tileFacts(roomOf(locker), anItem('kit-117'), false).grade?.text).toBe(grade);
});

it('a number or a text goes onto the shirt that is shown: the prize beside a plain jersey, or the worn one of two', () => {
  const mark = { tier: 'plain', number: 7 } as const;
  const prize = { activeTier: 'silver', mark } as const;
  const shownAt = (tier: UpgradeTier, copies: Partial<LockerCopy>[]) => {
    const locker = aLocker(copies.map((more, index) => aCopy(String(index), 'kit-117', more)));
    return copyAtTier(jerseyState(anItem('kit-117'), locker), tier)?.id;
  };
  // Copy 0 is the worn plain jersey and copy 1 the silver prize, so each tier finds its own shirt.
  const besidePlain = [{ worn: true }, prize];
  expect([shownAt('silver', besidePlain), shownAt('normal', besidePlain)]).toEqual(['1', '0']);
  // No copy is at Legend, and the result falls back to the worn one instead of to nothing.
  expect(shownAt('legend', besidePlain)).toBe('0');
  // Both copies are silver, and the worn one wins although it comes second.
  expect(shownAt('silver', [prize, { ...prize, worn: true }])).toBe('1');
});

it('offers no armband for a shirt that is a Captain already, which the server would refuse', () => {
  const takesArmband = (activeTier: UpgradeTier) =>
    jerseyState(anItem('kit-117'), aLocker([aCopy('1', 'kit-117', { activeTier })])).takesArmband;
  expect([takesArmband('legend'), takesArmband('captain')]).toEqual([true, false]);
});

it("shows no gain that the league's cap would take away", () => {
  const { stats: none } = aLocker();
  // Attack adds up to 35 + 20 = 55 but shows as 40, so 3 more brings nothing. Curve is below the
  // cap and goes from 5 to 7.
  const locker = aLocker([], { stats: { ...none, trained: stats(35, 5, 5), gear: stats(20, 0, 0) } });
  const item = anItem('kit-005', { range: { attack: { min: 3, max: 3 }, curve: { min: 2, max: 2 } } });
  // Defence is listed with a difference of 0 although the item doesn't touch it.
  expect(leagueStatPreview(item, locker, { step: 1 })?.lines).toEqual([
    { key: 'attack', now: 40, next: 40, diff: 0 },
    { key: 'defence', now: 5, next: 5, diff: 0 },
    { key: 'curve', now: 5, next: 7, diff: 2 },
  ]);
});
