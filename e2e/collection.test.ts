/*
 * Drives the locker in a real page and compares what it shows with the server's state, which the
 * tests read by calling the server's functions directly. A test first calls withThings, which
 * gives the player things, opens the game, enters the locker and starts noting which shows leave
 * the page. The small helpers then act on that one shared game, and afterEach checks its errors
 * and closes it. Lost answers are staged by letting a request reach the server and then aborting
 * it in the page, so a second press must lead to the same result instead of paying or opening
 * again.
 */
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { boostOf } from '../server/locker/booster.ts';
import { celebrationsOf } from '../server/locker/celebrations.ts';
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
/**
 * The game of the running test. withThings replaces it, and the helpers below and afterEach all
 * use it, so these tests can't run side by side.
 */
let game: Game;

beforeAll(async () => {
  arena = await openArena();
});
afterEach(async () => {
  // An aborted request makes the browser log a failed resource. The tests abort some on purpose,
  // so those messages are left out, and any other error fails the test.
  expect(game.errors.filter(error => !error.startsWith('Failed to load resource'))).toEqual([]);
  await game.close();
});
afterAll(() => arena?.close());

/**
 * Every player starts with 500 gold and 300 cash, and the sums checked in the tests count from
 * there. The id is looked up by name on the server, so that a test can read the player's state
 * there.
 */
const withThings = async (name: string, give: (player: string) => void) => {
  const player = { name, level: 12, gold: 500, cash: 300 };
  game = await arena.open({
    player,
    moves: true,
    width: 844,
    height: 390,
    prepare: async () => prepareOnServer(name, give),
  });
  const room = await enterLocker(game);
  // The observer lives in the page's document, so it has to be installed after the locker is
  // entered and before the first show. A reload would lose it.
  await game.page.evaluate(noteWhatWent);
  return { id: findByIdOrName(name)!.id, room };
};

/** Notes what has left the page. Shows and messages go by themselves, sooner than a busy machine may look. */
const noteWhatWent = () => {
  const { dataset } = document.body;
  new MutationObserver(changes => {
    // Looks at the removed nodes themselves, not at what is inside them. The class names are those
    // at the moment of removal, so a class that a show gained while it played is noted too.
    for (const node of changes.flatMap(({ removedNodes }) => [...removedNodes]))
      if (node instanceof Element && node.matches('.cl-show-overlay, .bk-show, .unlock-pop'))
        dataset.went = `${dataset.went ?? ''} ${node.className}`;
  }).observe(document.body, { childList: true, subtree: true });
};
/**
 * Runs in the page. Lets the first frame of the next box's show take a second, as on a phone that compiles its shaders
 * there, and notes in how many frames the chest drops in, before the key goes into it.
 */
const slowDownFirstFrame = () => {
  let frames = 0;
  const look = () => {
    const show = document.querySelector('.cl-show-overlay');
    // Comes before the count, so the frame in which the key goes in isn't counted. Returning here
    // also ends the loop, as no further frame is requested.
    if (show?.matches('.inserting')) return void (document.body.dataset.dropFrames = String(frames));
    if (show) frames++;
    // An empty loop that blocks the page for a second, while the count is exactly 1. In the next
    // frame the count is 2 and the condition fails at once.
    for (const until = performance.now() + 1000; frames === 1 && performance.now() < until; );
    requestAnimationFrame(look);
  };
  look();
};
/**
 * Waits for a show to have come and gone, even if it did so before this call. The note is deleted
 * afterwards, or a later wait for the same class would be met by the earlier show.
 */
const hasPlayed = async (cls: string) => {
  await game.page.locator(`body[data-went~="${cls}"]`).waitFor({ state: 'attached' });
  await game.page.evaluate(() => delete document.body.dataset.went);
};
const press = (selector: string) => game.tap(game.page.locator(selector).first());
const see = (selector: string) => game.page.locator(selector).first().waitFor();
const gone = (selector: string) => game.page.locator(selector).waitFor({ state: 'detached' });
/**
 * Waiting until the dialog is gone keeps the next press from landing on it.
 */
const confirm = async () => {
  await press('.live-dialog .buy');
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

  // The server carries out the opening, but the page gets a network error in place of the answer.
  await page.route('**/collection/open', route => route.fetch().then(() => route.abort()));
  await press('.cl-inspector > .ui-btn');
  await expect.poll(tiers).toContain('mythic');
  // The button is busy until the page has given up on the lost answer. A press before that
  // wouldn't test a second try.
  await see('.cl-inspector > .ui-btn:not([aria-busy])');
  await page.unroute('**/collection/open');
  await page.evaluate(slowDownFirstFrame);
  await press('.cl-inspector > .ui-btn');
  await hasPlayed('popped');
  // If the first frame's second counted towards the drop, the chest would be down after very few
  // frames. A missing attribute gives null, which becomes 0 and fails as well.
  expect(Number(await page.locator('body').getAttribute('data-drop-frames'))).toBeGreaterThan(4);
  // Two presses, one mythic find: the second press has shown the box that the first had opened.
  expect(tiers().filter(tier => tier === 'mythic')).toHaveLength(1);
  const won = shownFind(findsOf(id).find(find => shownFind(find).tier === 'mythic')!);
  await see('.cl-reveal.tier-mythic');
  expect(await page.locator('.cl-reveal h2').textContent()).toContain(won.name);
  await game.tap('Wear as Skin');
  await gone('.cl-reveal .buy');
  expect(findsOf(id).map(shownFind)).toContainEqual(
    expect.objectContaining({ id: won.id, skinEquipped: true }),
  );

  await room.back();
  // Two keys were given and one is left, so the second press has cost none.
  expect(await page.locator('.cl-keys').textContent()).toBe('1key');
  await room.subTab(2);
  await game.tap('Fill');
  await press('.tu-board > .main');
  await game.seeText('You will have no copy left of 1 item.');
  await confirm();
  await see('.cl-reveal.tier-rare');
  // The ten equal copies have become one rare find, and the mythic one wasn't used up: eleven
  // finds are now two.
  expect(tiers().sort()).toEqual(['mythic', 'rare']);
  await gone('.tu-show');

  await game.tap('Done');
  await room.subTab(5);
  await press('.cl-tile:has(.tier-rare)');
  await game.tap('Break');
  await confirm();
  await hasPlayed('bk-show');
  expect(tiers()).toEqual(['mythic']);
  await expect.poll(() => page.locator('.cl-tile').count()).toBe(1);
});

test('a Lucky Box is bought and opened once though both answers are lost and its page closed, ten shirts make a Legend, and a text goes on its back', async () => {
  const { id, room } = await withThings('Nova', player => {
    addStock(player, 'shard_silver', 4);
    for (let number = 1; number <= 10; number++) giveCopy(player, { item: 'kit-077', tier: 'plain', number });
  });
  await room.railTab('items');
  await room.subTab(2);
  await press('.lk-tokens-grid > .kit-tile');
  await press('.lk-recipe.ready .ui-btn');
  await gone('.lk-recipe.ready');
  // Four shards make one token, with none left over.
  expect([countInStock(id, 'shard_silver'), countInStock(id, 'token_silver')]).toEqual([0, 1]);
  await room.subTab(1);
  await game.tap('Fill');
  await press('.tu-board > .main');
  await confirm();
  await see('.cl-reveal.tier-legend');
  await gone('.tu-show');
  // All ten plain shirts went into the trade, so the one copy left is the Legend.
  expect(copiesOf(id).filter(({ item }) => item === 'kit-077')).toHaveLength(1);
  await game.tap('Wear it now');
  await gone('.cl-reveal .buy');

  await openFeature(game, 'shirt');
  await game.page.locator('.lk-text input').fill(' VALE ');
  await press('.lk-text-bar > .buy');
  await gone('.lk-text');
  // The text was typed with a space on either side and is stored without them.
  expect(personOf(id).look).toMatchObject({ shirt: { text: 'VALE', mark: { tier: 'legend' } } });
  expect(walletOf(id).cash).toBe(150);

  await room.railTab('items');
  await room.subTab(1);
  const openPage = () => press('.lk-boost-lucky > .ui-btn');
  await openPage();
  const boxes = () => expect.poll(() => countInStock(id, 'luckybag'));
  // Each round loses one answer, of the purchase and then of the opening, and checks the server's
  // stock. The page still has to show 90 cash, which is 150 less the 60 for the box, and offer one
  // box when it is opened again, even after the server has taken the box from the stock.
  for (const [call, left] of [['shop/buy', 1] as const, ['chance/spin', 0] as const]) {
    await see('.lb1-prize');
    await game.page.route(`**/${call}`, route => route.fetch().then(() => route.abort()));
    await press('.lb1-foot .ui-btn');
    await boxes().toBe(left);
    await see('.lb1-foot .ui-btn:not([aria-busy])');
    await expect
      .poll(() => game.page.locator('.live-money:visible > :nth-child(2)').textContent())
      .toMatch(/^90/);
    await game.page.unroute(`**/${call}`);
    await room.back();
    await openPage();
    await game.seeText('You have 1 box');
  }
  await press('.lb1-foot .ui-btn');
  await see('.ch1-won');
  // The prize is shown now, with no second box paid for or opened. Once it is collected, the next
  // press is a new purchase, which puts one box in the stock.
  expect([countInStock(id, 'luckybag'), walletOf(id).cash]).toEqual([0, 90]);
  await game.tap('Collect');
  await game.seeText('You have 0 boxes');
  await press('.lb1-foot .ui-btn');
  await boxes().toBe(1);
});

test('keys are crafted; a booster, a tone and stickers are bought; celebrations and body are changed', async () => {
  const { id, room } = await withThings('Ines', player => grant(player, { key_pieces: 25 }, 'trial'));
  const act = () => game.tap(room.action);
  await room.railTab('skins');
  await room.subTab(1);
  await game.tap('Craft 2 Keys');
  // Two keys take 20 of the 25 pieces, which leaves 5 towards the next.
  await game.seeText('5 / 10');

  await room.railTab('items');
  await room.subTab(1);
  await press('.lk-showcase');
  await act();
  await hasPlayed('unlock-pop');
  await see('.lk-boost-on');
  expect(boostOf(id)).toBe(2);

  await room.folder('looks', 'social');
  await game.tap(game.page.locator('.lk-shelf .kit-tile', { hasText: 'Knee Slide' }).first());
  await act();
  await gone('.kit-buybar.on');
  await game.page.locator('.lk-shelf .kit-tile', { hasText: /Knee Slide\s*Use/ }).waitFor();
  await room.subTab(1);
  await press('.lk-stickers .kit-tile:nth-child(2)');
  await press('.lk-sticker-panel > .buy');
  await hasPlayed('unlock-pop');
  // The same button first buys the sticker and then puts it on.
  await press('.lk-sticker-panel > .buy');
  await gone('.lk-sticker-panel > .buy');
  const { chosen, worn } = celebrationsOf({ id, body: 'boy' });
  // The celebration was bought but not put to use, so it isn't among the chosen ones, while the
  // sticker is worn.
  expect([chosen.includes('knee_slide'), worn]).toEqual([false, 'stk_2']);

  await room.folder('looks', 'body');
  await room.subTab(1);
  await press('.lk-tones .kit-tile:nth-child(4)');
  await act();
  await hasPlayed('unlock-pop');
  await see('.lk-tones .kit-tile[data-owned]:nth-child(4)');
  await room.subTab(0);
  await press('.lk-body-tile:nth-child(2)');
  await act();
  await game.page.locator('.lk-body-tile:nth-child(2)', { hasText: 'Selected' }).waitFor();
  // Tones count from 0, so the fourth tile is skin 3. It has to outlast the change of body.
  expect(personOf(id).look).toMatchObject({ body: 'girl', skin: 3 });
  expect(walletOf(id)).toMatchObject({ gold: 450, cash: 210 });
});
