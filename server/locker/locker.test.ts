/*
 * Plays the locker from outside, through client calls on one started game that all tests share,
 * and reads the results back through `personOf`, the calls' own answers and the database. Each
 * test makes its own players, so none depends on what another one's player owns or wears. Things
 * usually enter by `grant`, which hands back the ids of the copies that the wear calls then name.
 * `call` stands for a request that succeeds, `refused` for one whose error is the result.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { dayMs } from '../../src/rules/calendar.ts';
import { levelStartXp } from '../../src/rules/progress/levels.ts';
import { sql } from '../frame/database.ts';
import { grant } from '../rewards/grant.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { personOf } from './person.ts';
import { spendStock } from './stock.ts';

let game: TestGame;
beforeAll(async () => {
  game = await startGame();
});
afterAll(() => game.close());

test('a new player wears the first gear, and is handed the next at its level', async () => {
  const anna = await game.player({ body: 'girl' });
  expect(personOf(anna.id)).toMatchObject({
    look: { body: 'girl' },
    stats: { attack: 4, curve: 4, defence: 4 },
  });
  // `arrayContaining` leaves order and further pieces open: only these three must be among what
  // she wears.
  expect(personOf(anna.id).outfit).toEqual(expect.arrayContaining(['kit-022', 'hair-021', 'ball-001']));
  // Asks the server anew at each use, so the same helper shows the locker before and after the
  // grant.
  const owned = async () => (await anna.call('GET /locker')).copies.map(({ item }) => item);
  expect(await owned()).not.toContain('boot-002');
  // No call asks for the boots: reaching level 11 is enough, as the locker hears `levelReached`
  // and gives the gear of that level.
  grant(anna.id, { xp: levelStartXp(11) }, 'trial');
  expect((await owned()).filter(item => item.startsWith('boot'))).toEqual(['boot-001', 'boot-002']);
});

test('a prize shirt counts while it runs, and stays in its place when it has run out', async () => {
  const bo = await game.player();
  const [copy] = grant(bo.id, { items: [{ item: 'kit-901', tier: 'legend', number: 7 }] }, 'trial').copies;
  const { worn, stats } = await bo.call('POST /locker/wear', { body: { slot: 'shirt', copy } });
  expect([worn.shirt, stats.total]).toEqual([copy, { attack: 26, curve: 26, defence: 26 }]);
  expect(personOf(bo.id).look.shirt).toEqual({ mark: { tier: 'legend', number: 7 } });

  await game.skip(10 * dayMs);
  const later = await bo.call('GET /locker');
  // The newest copy comes last in the list. It is expired and still worn: running out does not
  // free the place.
  expect(later.copies.at(-1)).toMatchObject({ id: copy, expired: true, worn: true });
  // Attack is 3, against 4 for the newcomer in the first test: the expired shirt adds nothing, and
  // no other shirt has taken its place.
  expect(personOf(bo.id)).toMatchObject({ look: { body: 'boy' }, stats: { attack: 3 } });
  // Wearing it already does not help: a copy that has run out cannot be put on again.
  expect(await bo.refused('POST /locker/wear', { body: { slot: 'shirt', copy } })).toEqual({
    error: 'expired',
  });
});

test('no stat counts for more than the league allows', async () => {
  const cleo = await game.player();
  // `as const` keeps the tier a literal. Without it the type would widen to `string`, which is no
  // tier.
  const items = [{ item: 'kit-901', tier: 'captain' as const }, { item: 'boot-901' }];
  const [shirt, boots] = grant(cleo.id, { items }, 'trial').copies;
  await cleo.call('POST /locker/wear', { body: { slot: 'shirt', copy: shirt } });
  await cleo.call('POST /locker/wear', { body: { slot: 'boots', copy: boots } });
  // Attack adds up to 54 but only 40 of it counts, while `totalStats` keeps the full sum. Defence,
  // at 34, stays below the limit.
  expect(personOf(cleo.id)).toMatchObject({ stats: { attack: 40, defence: 34 }, totalStats: { attack: 54 } });
});

test('a thing that is given again runs longer, and what is kept for good is never lent', async () => {
  const { id, call } = await game.player();
  const give = (item: string) => grant(id, { items: [{ item, days: 3 }] }, 'trial').copies[0];
  const endOf = async (item: string) =>
    (await call('GET /locker')).copies.find(one => one.item === item)!.expiresAt;
  give('kit-023');
  // Must be read before the second gift, as that one moves the end.
  const first = await endOf('kit-023');
  for (const item of ['kit-023', 'kit-001']) give(item);
  // The second gift adds its 3 days to the old end, not to the present time, so the sum is exact
  // however long the calls take. `kit-001` is the player's for good: its end stays null although
  // the gift had a term.
  expect([await endOf('kit-023'), await endOf('kit-001')]).toEqual([first! + 3 * dayMs, null]);
});

test('only a player’s own things are worn, in their slot and on their body', async () => {
  const [dev, eve] = [await game.player(), await game.player()];
  const [copy] = grant(dev.id, { items: [{ item: 'beard-008' }] }, 'trial').copies;
  const beard = { body: { slot: 'beard', copy } };
  // Somebody else's copy is answered like one that does not exist.
  expect(await eve.refused('POST /locker/wear', beard)).toEqual({ error: 'notFound' });
  expect(await dev.refused('POST /locker/wear', { body: { slot: 'hair', copy } })).toMatchObject({
    error: 'badRequest',
  });
  expect((await dev.call('POST /locker/wear', beard)).looks.beard).toBe(copy);

  // The beard is still on at this point, so the change of body has to take it off.
  await dev.call('POST /locker/body', { body: { body: 'girl' } });
  // The full list, sorted because the order of an outfit is not what is tested. It would fail on a
  // beard left behind as well as on a place left empty.
  expect(personOf(dev.id).outfit.sort()).toEqual([
    'ball-001',
    'boot-001',
    'eyes-016',
    'glove-001',
    'hair-021',
    'kit-022',
    'mouth-013',
  ]);
  // The copy is still the player's and the slot is right, so the body is the only reason left.
  expect(await dev.refused('POST /locker/wear', beard)).toEqual({ error: 'itemLocked', reason: 'body' });
});

test('changing clothes and celebrations over and over leaves nothing behind on the disk', async () => {
  const fay = await game.player();
  const { worn } = await fay.call('GET /locker');
  // Counts the answers that the server has stored, for all players together.
  const kept = () => sql.one('SELECT count(*) AS answers FROM answers');
  const before = kept();
  // Puts on the shirt that is worn already: the call goes through in full without needing another
  // item.
  await fay.call('POST /locker/wear', { body: { slot: 'shirt', copy: worn.shirt! } });
  const { worn: pack } = await fay.call('POST /celebrations/choose', { body: { chosen: [] } });
  await fay.call('POST /celebrations/sticker', { body: { pack } });
  expect(kept()).toEqual(before);
});

test('a kit that was given in the other cut has one name, in the locker and on the card', async () => {
  const { id, call } = await game.player({ body: 'girl' });
  const [copy] = grant(id, { items: [{ item: 'kit-199' }] }, 'trial').copies;
  const { copies } = await call('POST /locker/wear', { body: { slot: 'shirt', copy } });
  const { item, name } = copies.find(one => one.id === copy)!;
  // The gift was `kit-199`, but the locker lists it as `kit-200`, the cut for her body.
  expect(item).toBe('kit-200');
  const card = await call('GET /profile/:id', { params: { id } });
  expect(card.worn).toContainEqual(expect.objectContaining({ item, name }));
});

test('match items and bags are counted, and a reward with a fault pays nothing', async () => {
  const { id, call, me } = await game.player();
  grant(id, { items: [{ item: 'tomato', count: 2 }, { item: 'luckybag' }] }, 'trial');
  // The gold is in order and only the count is wrong, so this shows whether a reward is paid in
  // part.
  expect(() => grant(id, { gold: 5, items: [{ item: 'tomato', count: -1 }] }, 'trial')).toThrow();
  // Of two tomatoes the first call takes one. The second wants two where one is left: it is
  // refused and takes nothing, so one remains below. The third item was never owned.
  expect([spendStock(id, 'tomato'), spendStock(id, 'tomato', 2), spendStock(id, 'dope')]).toEqual([
    true,
    false,
    false,
  ]);
  expect(await call('GET /locker')).toMatchObject({
    items: [{ item: 'tomato', count: 1 }],
    bags: [{ item: 'luckybag', count: 1 }],
  });
  // It would be 205 if the gold had been paid before the faulty item was found.
  expect((await me()).wallet?.gold).toBe(200);
});
