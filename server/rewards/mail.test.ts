import { afterAll, beforeAll, expect, test } from 'vitest';
import { dayMs } from '../../src/rules/calendar.ts';
import { textCatalogue } from '../../src/text/index.ts';
import { now } from '../frame/clock.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { mail } from './mail.ts';

let game: TestGame;
beforeAll(async () => {
  game = await startGame();
});
afterAll(() => game.close());

test('the welcome mails pay once, one by one or all together, and only their owner', async () => {
  const [anna, bo] = [await game.player(), await game.player()];
  const { items, ...counters } = await anna.call('GET /inbox');
  expect(counters).toEqual({ unread: { rewards: 4, messages: 0 }, uncollected: 4 });
  const { bodies } = textCatalogue.progress101.mail;
  for (const kind of ['cash', 'coupons'] as const) {
    const letter = items.find(({ title }) => title === `welcome355.${kind}`)!;
    expect(bodies[`welcome355.${kind}`]({})).toMatch(RegExp(`^${letter.attachments?.[kind]} ${kind}`));
  }
  const first = { body: { mail: items[0].id } };
  expect(await bo.refused('POST /inbox/collect', first)).toEqual({ error: 'notFound' });
  expect(await bo.refused('POST /inbox/delete', first)).toEqual({ error: 'notFound' });
  expect(await anna.call('POST /inbox/collect', first)).toMatchObject({
    wallet: { gold: 250 },
    reward: { gold: 50 },
  });
  expect(await anna.refused('POST /inbox/collect', first)).toEqual({ error: 'alreadyCollected' });

  mail(anna.id, 'teams.removed', { team: 'Comet FC', by: 'Bo', reason: 'inactive' });
  expect(await anna.call('POST /inbox/collect-all')).toEqual({
    wallet: { gold: 250, cash: 20, chips: 1, coupons: 30 },
    collected: 3,
    reward: { cash: 20, chips: 1, coupons: 30, items: [{ item: 'luckybag' }] },
  });
  expect(await anna.call('POST /inbox/collect-all')).toMatchObject({ collected: 0, reward: {} });
  expect((await anna.call('GET /locker')).bags).toEqual([{ item: 'luckybag', count: 1 }]);
  expect((await anna.me()).badges?.inbox).toBe(0);
});

test('a new mail is told, and counts until it is read and collected', async () => {
  const [cleo, dev] = [await game.player(), await game.player({ name: 'Dev' })];
  mail(cleo.id, 'teams.invite', { team: 'Comet FC' }, {}, dev.id);
  mail('r17', 'cup.treat', { cup: 'Winter Cup' }, { gold: 50 });
  expect([await cleo.heard('notice'), (await cleo.heard('unread')).inbox]).toEqual([{ kind: 'mail' }, 5]);
  const [invitation, prize] = (await cleo.call('GET /inbox')).items;
  expect(invitation).toMatchObject({ from: { id: dev.id, name: 'Dev' }, params: { team: 'Comet FC' } });
  const waitingAfter = async (line: 'POST /inbox/read' | 'POST /inbox/delete', { id }: { id: string }) => {
    await cleo.call(line, { body: { mail: id } });
    return (await cleo.heard('unread')).inbox;
  };
  expect(await waitingAfter('POST /inbox/read', invitation)).toBe(4);
  expect(await waitingAfter('POST /inbox/read', prize)).toBe(4);
  expect(await waitingAfter('POST /inbox/delete', prize)).toBe(3);
});

test('a prize shirt says how long it lasts, and lasts that long', async () => {
  const fay = await game.player();
  mail(
    fay.id,
    'cup.prize',
    { cup: 'Winter Cup', place: 1 },
    { items: [{ item: 'kit-117', tier: 'legend' }] },
  );
  const [letter] = (await fay.call('GET /inbox')).items;
  const { reward } = await fay.call('POST /inbox/collect', { body: { mail: letter.id } });
  expect(reward).toEqual(letter.attachments);
  const { copies } = await fay.call('GET /locker');
  const { expiresAt } = copies.find(({ mark }) => mark?.tier === 'legend')!;
  expect(Math.round((expiresAt! - now()) / dayMs)).toBe(reward.items![0].days);
});

test('mail lasts 30 days, but one that pays back a stake a year', async () => {
  const eve = await game.player();
  const [welcome] = (await eve.call('GET /inbox')).items;
  mail(eve.id, 'bet.refund', { home: 'Comet FC', away: 'Oakfield' }, { cash: 100 });
  await game.skip(30 * dayMs);
  expect(await eve.refused('POST /inbox/collect', { body: { mail: welcome.id } })).toEqual({
    error: 'expired',
  });
  const { items, ...counters } = await eve.call('GET /inbox');
  expect(items.at(-1)).toMatchObject({
    title: 'welcome355.cash',
    attachments: { cash: 20 },
    collectedAt: null,
  });
  expect(counters).toEqual({ unread: { rewards: 1, messages: 0 }, uncollected: 1 });
  await game.skip(330 * dayMs);
  expect(await eve.call('POST /inbox/collect-all')).toMatchObject({ collected: 1, reward: { cash: 100 } });
});
