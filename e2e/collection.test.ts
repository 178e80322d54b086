import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { designOf } from '../server/locker/collection/designs.ts';
import { findsOf, makeFind, shownFind } from '../server/locker/collection/finds.ts';
import { copiesOf, giveCopy } from '../server/locker/copies.ts';
import { personOf } from '../server/locker/person.ts';
import { addStock, countInStock } from '../server/locker/stock.ts';
import { walletOf } from '../server/players/ledger.ts';
import { findByIdOrName } from '../server/players/players.ts';
import { grant } from '../server/rewards/grant.ts';
import { type Arena, type Game, openArena } from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { enterLocker, prepareOnServer } from '../tools/browser/locker.ts';

let arena: Arena;
let game: Game;

beforeAll(async () => {
  arena = await openArena();
});
afterEach(async () => {
  expect(game.errors.filter(error => !error.startsWith('Failed to load resource'))).toEqual([]);
  await game.close();
});
afterAll(() => arena?.close());

const withThings = async (name: string, give: (player: string) => void) => {
  const player = { name, level: 12, cash: 300 };
  game = await arena.open({
    player,
    width: 844,
    height: 390,
    prepare: async () => prepareOnServer(name, give),
  });
  return { id: findByIdOrName(name)!.id, room: await enterLocker(game) };
};
const press = (selector: string) => game.tap(game.page.locator(selector).first());
const see = (selector: string) => game.page.locator(selector).first().waitFor();
const gone = (selector: string) => game.page.locator(selector).waitFor({ state: 'detached' });
const confirm = async () => {
  await press('.live-dialog .good');
  await gone('.live-dialog');
};

test('a box is opened once through a lost answer, ten copies are traded up, and what came of it is broken', async () => {
  const { id, room } = await withThings('Mira', player => {
    grant(player, { keys: 2, boxes: [{ colour: 'red', count: 2 }] }, 'trial');
    for (let made = 0; made < 10; made++) makeFind(player, designOf('ball-080'));
  });
  const { page } = game;
  const tiers = () => findsOf(id).map(find => shownFind(find).tier);
  await room.railTab('skins');
  await room.subTab(1);

  await page.route('**/collection/open', route => route.fetch().then(() => route.abort()));
  await press('.cl-inspector > .ui-btn');
  await expect.poll(tiers, { timeout: 20_000 }).toContain('mythic');
  await see('.cl-inspector > .ui-btn:not([aria-busy])');
  await page.unroute('**/collection/open');
  await press('.cl-inspector > .ui-btn');
  await see('.cl-show-overlay canvas');
  expect(tiers().filter(tier => tier === 'mythic')).toHaveLength(1);
  const won = shownFind(findsOf(id).find(find => shownFind(find).tier === 'mythic')!);
  await see('.cl-reveal.tier-mythic');
  expect(await page.locator('.cl-reveal h2').textContent()).toContain(won.name);
  await game.tap('Wear as Skin');
  await game.seeText('worn as Skin');
  expect(findsOf(id).map(shownFind)).toContainEqual(
    expect.objectContaining({ id: won.id, skinEquipped: true }),
  );
  await gone('.cl-reveal .main');

  await room.back();
  expect(await page.locator('.cl-keys').textContent()).toBe('1key');
  await room.subTab(2);
  await game.tap('Fill');
  await press('.tu-board > .main');
  await game.seeText('You will have no copy left of 1 item.');
  await confirm();
  await see('.cl-reveal.tier-rare');
  expect(tiers().sort()).toEqual(['mythic', 'rare']);
  await gone('.tu-show');

  await game.tap('Done');
  await room.subTab(5);
  await press('.cl-tile:has(.tier-rare)');
  await game.tap('Break');
  await confirm();
  await see('.bk-show.counted');
  await gone('.bk-show');
  expect(tiers()).toEqual(['mythic']);
  expect(await page.locator('.cl-tile').count()).toBe(1);
});

test('a Lucky Box is bought and opened, ten shirts make a Legend, and a text goes on its back', async () => {
  const { id, room } = await withThings('Nova', player => {
    addStock(player, 'shard_silver', 4);
    for (let number = 1; number <= 10; number++) giveCopy(player, { item: 'kit-077', tier: 'plain', number });
  });
  await room.railTab('items');
  await room.subTab(2);
  await press('.lk-tokens-grid > .kit-tile');
  await press('.lk-recipe.ready .ui-btn');
  await gone('.lk-recipe.ready');
  expect([countInStock(id, 'shard_silver'), countInStock(id, 'token_silver')]).toEqual([0, 1]);
  await room.subTab(1);
  await game.tap('Fill');
  await press('.tu-board > .main');
  await confirm();
  await see('.cl-reveal.tier-legend');
  await gone('.tu-show');
  expect(copiesOf(id).filter(({ item }) => item === 'kit-077')).toHaveLength(1);
  await game.tap('Wear it now');
  await gone('.cl-reveal .main');

  await openFeature(game, 'shirt');
  await game.page.locator('.lk-text input').fill(' VALE ');
  await press('.lk-text-bar > .main');
  await gone('.lk-text');
  expect(personOf(id).look).toMatchObject({ shirt: { text: 'VALE', mark: { tier: 'legend' } } });
  expect(walletOf(id).cash).toBe(150);

  await room.railTab('items');
  await room.subTab(1);
  await press('.lk-boost-lucky > .ui-btn');
  await see('.lb1-prize');
  await press('.lb1-foot .ui-btn');
  await game.seeText('You have 1 box');
  expect(walletOf(id).cash).toBe(90);
  await press('.lb1-foot .ui-btn');
  await see('.ch1-won');
  expect(countInStock(id, 'luckybag')).toBe(0);
});
