import { expect, it } from 'vitest';
import type { ShopItem } from '../../../rules/shop.ts';
import { leagueStatPreview } from '../item/facts.ts';
import { aCopy, aLocker, anItem, stats } from '../testing/samples.ts';
import { chosenEntries, emptyReason, filtersOf, serverFolderOf } from './lists/choice.ts';
import { openingPages, type RoomArgs, shirtToEdit } from './opening.ts';
import { folderShot, narrowFocusClamp } from './stage/camera.ts';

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
  const names = openingPages(args).map(({ kind, ...rest }) => Object.values(rest).join(' ') || kind);
  expect(names.join(' | ')).toBe(stack);
});

it('edits the text of the worn shirt even when it ran out, else of a numbered one', () => {
  const numbered = aCopy('2', 'kit-020', { mark: { tier: 'plain', number: 4 } });
  expect(shirtToEdit(aLocker([aCopy('1', 'kit-005', { worn: true, expired: true }), numbered]))).toBe('1');
  expect(shirtToEdit(aLocker([aCopy('1', 'kit-005'), numbered]))).toBe('2');
  expect(shirtToEdit(null)).toBe('');
});

it('tames a close-up only on a narrow stage', () => {
  expect(narrowFocusClamp(folderShot('ball'), 0.85)).toEqual({ height: 0.14, zoom: 1.9 });
  expect(narrowFocusClamp(folderShot('ball'), 0.6)).toEqual({ height: 0.18, zoom: 1.24, yaw: 24 });
  expect(narrowFocusClamp(folderShot('gear-looks', 'pins'), 0.6)).toEqual({ height: 0.55, zoom: 1 });
});

const shown = (folder: string, subTab: string, items: ShopItem[]) => {
  const filters = filtersOf({ subTab }, folder);
  const entries = chosenEntries({ items }, filters, aLocker([aCopy('1', 'boot-002')]));
  return [
    serverFolderOf(filters),
    ...entries.map(entry => ('item' in entry ? entry.item.id : Object.values(entry).join(' '))),
  ];
};

it("splits the server's folders between sub-tabs, and the OG list by folder", () => {
  const eyes = [anItem('eyes-001'), anItem('glasses-001')];
  expect(shown('face', 'eyes', eyes)).toEqual(['eyes', 'eyes-001']);
  expect(shown('gear-looks', 'glasses', eyes)).toEqual(['eyes', 'glasses-001']);
  const old = [anItem('boot-002'), anItem('kit-020')];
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

it("shows no gain that the league's cap would take away", () => {
  const { stats: none } = aLocker();
  const locker = aLocker([], { stats: { ...none, trained: stats(35, 5, 5), gear: stats(20, 0, 0) } });
  const item = anItem('kit-005', { range: { attack: { min: 3, max: 3 }, curve: { min: 2, max: 2 } } });
  expect(leagueStatPreview(item, locker, { step: 1 })?.lines).toEqual([
    { key: 'attack', now: 40, next: 40, diff: 0 },
    { key: 'defence', now: 5, next: 5, diff: 0 },
    { key: 'curve', now: 5, next: 7, diff: 2 },
  ]);
});
