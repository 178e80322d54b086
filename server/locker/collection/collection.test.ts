/*
 * Plays the collection through a started game's calls and checks what the player gets back, while
 * the box odds are drawn straight from the odds functions. All tests share one game, so a one of
 * one found in one test is gone for the next, and each test makes players of its own. Refused
 * calls are compared by their error code, and several tests then read the collection again to see
 * that a refusal left nothing half done.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { dayMs } from '../../../src/rules/calendar.ts';
import { type Rarity, rarities } from '../../../src/rules/items/catalogue.ts';
import { grant } from '../../rewards/grant.ts';
import { startGame, type TestGame } from '../../testing/game.ts';
import { personOf } from '../person.ts';
import { collectForWin } from './collection.ts';
import { designOf, designs } from './designs.ts';
import { makeFind, uniquesLeft } from './finds.ts';
import { drawTier, droughtAfter } from './odds.ts';

let game: TestGame;
beforeAll(async () => {
  game = await startGame();
});
afterAll(() => game.close());

const boxes = 100_000;
/**
 * A call that goes through becomes 'done', so a missing refusal fails the comparison.
 */
const refusal = (call: Promise<unknown>) =>
  call.then(
    () => 'done',
    error => error.body?.error,
  );

/** Within four standard deviations. */
const expectShare = (drawn: Rarity[], tier: Rarity, percent: number) => {
  // For 10 percent of 100,000 draws, one deviation is about 0.00095, so a share from about 9.62 to
  // 10.38 percent passes.
  const [share, chance] = [drawn.filter(one => one === tier).length / drawn.length, percent / 100];
  expect(Math.abs(share - chance), tier).toBeLessThan(4 * Math.sqrt((chance * (1 - chance)) / drawn.length));
};

test('box after box is drawn by the odds that are shown, unless the pity is due; nobody waits longer than it says', async () => {
  const { tiers, pity, kinds } = await (await game.player()).call('GET /odds/collection');
  const byChance: Rarity[] = [];
  let drought = { epic: 0, legendary: 0 };
  const longest = { ...drought };
  for (let box = 0; box < boxes; box++) {
    const drawn = drawTier('purple', drought);
    // Boxes where a pity is due are left out, as they would push the epic and legendary shares
    // above the shown odds.
    if (drought.epic + 1 < pity.epic && drought.legendary + 1 < pity.legendary) byChance.push(drawn);
    drought = droughtAfter(drought, drawn);
    // The count plus one is the box that would end the wait. Epic is owed once its count is 9, so
    // the longest wait is exactly 10.
    for (const tier of ['epic', 'legendary'] as const)
      longest[tier] = Math.max(longest[tier], drought[tier] + 1);
  }
  for (const tier of rarities) expectShare(byChance, tier, tiers[tier]);
  expect(longest).toEqual(pity);

  const yellow = Array.from({ length: boxes }, () => drawTier('yellow', drought));
  expectShare(yellow, 'mythic', kinds.yellowMythic);
  expectShare(yellow, 'legendary', 100 - kinds.yellowMythic);
});

test('a box needs a key, opens once, and only for its owner', async () => {
  const [anna, bo] = [await game.player(), await game.player()];
  grant(anna.id, { boxes: [{ colour: 'red' }] }, 'trial');
  grant(bo.id, { keys: 1 }, 'trial');
  const body = { box: (await anna.call('GET /collection')).boxes[0].id };
  // The same box is opened further down, so this refusal must leave it with its owner.
  expect(await refusal(anna.call('POST /collection/open', { body }))).toBe('noKey');
  expect(await refusal(bo.call('POST /collection/open', { body }))).toBe('notFound');
  grant(anna.id, { keys: 2 }, 'trial');
  const { copy } = await anna.call('POST /collection/open', { body });
  expect(await refusal(anna.call('POST /collection/open', { body }))).toBe('notFound');
  // Two keys less the one spent leaves 1, so the second try at the opened box cost nothing. A red
  // box gives a mythic even when it holds a one of one.
  expect(await anna.call('GET /collection')).toMatchObject({
    keys: 1,
    boxes: [],
    copies: [{ id: copy.id, tier: 'mythic' }],
  });
});

test('what is worn, or one of one, is never broken or traded', async () => {
  const cleo = await game.player();
  const commons = Array.from({ length: 10 }, () => makeFind(cleo.id, designOf('ball-080')).id);
  // Picked from those still left, because the red box of an earlier test may have held one.
  const unique = designs.find(design => design.unique && uniquesLeft().includes(design))!;
  const isSecret = async () =>
    (await cleo.call('GET /collection')).items.find(({ item }) => item === unique.item)!.secret;
  expect(await isSecret()).toBe(true);
  const copy = makeFind(cleo.id, unique).id;
  expect(await isSecret()).toBe(false);
  expect(uniquesLeft()).not.toContain(unique);
  expect(await refusal(cleo.call('POST /collection/break', { body: { copy } }))).toBe('copyLimited');

  const wear = (copyUid: string | null) =>
    cleo.call('POST /collection/skin', { body: { slot: 'ball', copyUid } });
  const trade = () => cleo.call('POST /collection/tradeup', { body: { copies: commons } });
  // The worn copy is the last of the ten, so nine have already been given up when the trade is
  // refused. Finding 11 copies afterwards, ten balls and the one of one, shows that they came
  // back.
  await wear(commons[9]);
  expect(personOf(cleo.id).outfit).toContain('ball-080');
  expect(await refusal(trade())).toBe('copyWorn');
  expect((await cleo.call('GET /collection')).copies).toHaveLength(11);
  await wear(null);
  const balls = (await cleo.call('GET /collection')).copies.filter(({ item }) => item === 'ball-080');
  // With nothing worn, the best quality decides, and exactly one copy of the item may be active.
  expect(balls.filter(({ active }) => active)).toMatchObject([
    { quality: Math.max(...balls.map(({ quality }) => quality)) },
  ]);
  const rare = (await trade()).copy;
  expect(await cleo.call('POST /collection/break', { body: { copy: rare.id } })).toEqual({
    gained: 2,
    keysMade: 0,
    pieces: 2,
  });
});

test('trading up makes no one of one', async () => {
  const dora = await game.player();
  // Legendary trades up to mythic, the one tier that holds ones of one.
  const legendary = designs.find(({ tier }) => tier === 'legendary')!;
  for (let trade = 0; trade < 5; trade++) {
    const copies = Array.from({ length: 10 }, () => makeFind(dora.id, legendary).id);
    const { copy } = await dora.call('POST /collection/tradeup', { body: { copies } });
    expect(designOf(copy.item)).toMatchObject({ tier: 'mythic', unique: false });
  }
});

test('a skin over gear that has run out adds to the gear of the card as to that of the locker', async () => {
  const { id, call } = await game.player();
  const [copy] = grant(id, { items: [{ item: 'ball-007' }] }, 'trial').copies;
  await call('POST /locker/wear', { body: { slot: 'ball', copy } });
  await call('POST /collection/skin', {
    body: { slot: 'ball', copyUid: makeFind(id, designOf('ball-080')).id },
  });
  await game.skip(10 * dayMs);
  const card = await call('GET /profile/:id', { params: { id } });
  expect(card.skills.gear).toEqual((await call('GET /locker')).stats.gear);
});

test('wins bring two keys and one box a day at most', async () => {
  const dan = await game.player();
  const winInARow = (wins: number) =>
    Array.from({ length: wins }, (_, before) => collectForWin(dan.id, before + 1));
  winInARow(50);
  await game.skip(dayMs);
  winInARow(14);
  const { keys, boxes, keyRule } = await dan.call('GET /collection');
  // Wins 15 and 30 bring the first day's keys, and the count then rests at 30. The next day's 14
  // wins make it 44, which is 14 towards the next key. Each day's fifth win in a row brings its
  // box.
  expect([keys, boxes.length, keyRule.winsTowardKey]).toEqual([2, 2, 14]);
});
