import { execFile } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { dayMs } from '../src/rules/calendar.ts';
import { teamRules } from '../src/rules/people/teams.ts';
import { levelStartXp } from '../src/rules/progress/levels.ts';
import { now } from './frame/clock.ts';
import { sql } from './frame/database.ts';
import { refusalOf } from './play/booking.ts';
import { openMatch } from './play/open-match.ts';
import { charge, noteGivenUp } from './players/ledger.ts';
import { oldAccountOf } from './players/old-accounts.ts';
import { online } from './players/online.ts';
import { grant } from './rewards/grant.ts';
import { startGame, type TestGame } from './testing/game.ts';
import { playMatch } from './testing/matches.ts';

let game: TestGame;
beforeAll(async () => {
  game = await startGame();
});
afterAll(() => game.close());

const operate = (...args: string[]) => operateOn(game.data, ...args);

const operateOn = (data: string, ...args: string[]) =>
  new Promise<string>(resolve => {
    const options = { env: { ...process.env, DATA: data } };
    execFile(process.execPath, ['server/operate.ts', ...args], options, (error, said, complaint) =>
      resolve(error ? `failed: ${complaint.trim()}` : said.trim()),
    );
  });

test('a player is set and mailed while he is online, and hears of it', async () => {
  const anna = await game.player({ name: 'Anna B', coachLocked: true });
  expect(await operate('player', 'anna b', '--level', '20', '--gold', '5', '--cash', '70', '--coached')).toBe(
    `Anna B (${anna.id}): level 20, 5 gold, 70 cash, the Coach is beaten.`,
  );
  expect(await anna.heard('notice')).toEqual({ kind: 'wallet' });
  expect(await anna.me()).toMatchObject({ level: 20, wallet: { gold: 5 }, tutorial: { locked: false } });
  expect((await anna.call('GET /locker')).copies.map(({ item }) => item)).toContain('kit-006');

  await operate('mail', anna.id, '{"keys":2}');
  expect(await anna.heard('notice')).toEqual({ kind: 'mail' });
  expect((await anna.call('GET /inbox')).items[0].attachments).toEqual({ keys: 2 });
});

test('the next result promises no gold for levels that were set, and tells those that follow', async () => {
  const [cara, dan] = [await game.player({ gold: 500 }), await game.player({ gold: 500 })];
  await playMatch(game, [cara, dan]);
  await Promise.all([
    operate('player', cara.id, '--level', '9'),
    operate('player', dan.id, '--level', '9', '--gold', '500'),
  ]);
  await operate('player', dan.id, '--level', '3');
  const [, { levelUp }] = await playMatch(game, [cara, dan]);
  expect(levelUp).toBeUndefined();
  grant(dan.id, { xp: levelStartXp(4) - levelStartXp(3) }, 'tasks');
  expect((await playMatch(game, [cara, dan]))[1].levelUp).toMatchObject({ from: 3, to: 4 });
});

test('what is wrong is said in a line, and nothing is done', async () => {
  const bo = await game.player();
  const said = await Promise.all([
    operate('player', 'nobody', '--gold', '1'),
    operate('player', bo.id, '--gold', '1', '--level', '0'),
    operate('mail', bo.id, '{"diamonds":3}'),
    operate('mail', bo.id, '{"items":[{"item":"kit-0"}]}'),
    operate('mail', bo.id, '{}'),
  ]);
  expect(said).toEqual([
    'failed: There is no player "nobody".',
    'failed: level must be a whole number from 1 to 999, not "0".',
    expect.stringMatching(/^failed: "diamonds" is no kind of money/),
    'failed: "kit-0" is no item that a player can own.',
    'failed: The reward holds nothing.',
  ]);
  expect(await bo.me()).toMatchObject({ wallet: { gold: 200 }, badges: { inbox: 4 } });
});

test('whoever a complaint is about can be muted, banned and let in again', async () => {
  const dora = await game.player({ name: 'Dora B', level: 20 });
  await operate('mute', 'dora b', '2');
  dora.send('chatSend', { channel: 'public:world', phrase: 'gg' });
  const until = expect.any(Number);
  expect(await dora.heard('refused')).toEqual({ type: 'chatSend', error: { error: 'muted', until } });

  expect(await operate('ban', 'Dora', 'B', '3')).toMatch(/^Dora B \(\w+\) is banned until 20/);
  expect(await dora.refused('GET /me')).toEqual({ error: 'banned', until });
  expect(await dora.refused('POST /account/logout')).toEqual({ error: 'forbidden', reason: 'noAccount' });
  expect(refusalOf(dora.id, { mode: openMatch, stadium: 'park' })).toEqual({ error: 'banned', until });
  await expect.poll(() => online.has(dora.id)).toBe(false);
  await expect(dora.goOnline()).rejects.toThrow('banned');
  await operate('ban', dora.id, 'off');
  await dora.goOnline();
});

test('a name that reads like a command makes nobody rich and mutes nobody else', async () => {
  const zed = await game.player({ name: 'Zed' });
  const rich = await game.player({ name: 'Zed --cash 999999999' });
  const late = await game.player({ name: 'Zed 24' });
  await game.player({ name: `${zed.id} 24` });

  const said = await operate('player', 'Zed', '--cash', '999999999');
  expect(said.split('\n').slice(0, 2)).toEqual([
    expect.stringMatching(/^Nothing was set: all these words are one player’s name/),
    expect.stringContaining(`Zed --cash 999999999 (${rich.id}): level 1, 200 gold, 0 cash`),
  ]);
  expect(await operate('player', 'Zed', '--cash=999999999')).toMatch(
    `Zed (${zed.id}): level 1, 200 gold, 999999999 cash`,
  );

  const refused = `failed: Nothing was done: "Zed 24" is the whole name of ${late.id}.`;
  const told = await Promise.all([
    operate('mute', 'Zed', '24'),
    operate('mail', 'Zed', '24'),
    operate('mute', 'Zed', '24', '3'),
    operate('mute', zed.id, '24'),
  ]);
  expect(told).toEqual(
    [refused, refused, `Zed 24 (${late.id}) is muted until`, `Zed (${zed.id}) is muted until`].map(begin =>
      expect.stringContaining(begin),
    ),
  );
});

test('what became of a player’s things can be read, and a backup holds it all', async () => {
  const eve = await game.player({ cash: 9 });
  charge(eve.id, { cash: 4 }, 'shop');
  noteGivenUp(eve.id, 'kit-030', 'tradeup');
  const file = join(game.data, 'backup.sqlite');
  const [told] = await Promise.all([operate('player', eve.id), operate('backup', file)]);
  expect(told.split('\n').slice(1, 3)).toEqual([
    expect.stringMatching(/^20.{17} {2}-1 kit-030 {2}tradeup$/),
    expect.stringMatching(/-4 cash {2}shop$/),
  ]);
  const lines = 'SELECT * FROM ledger ORDER BY id';
  expect(new DatabaseSync(file).prepare(lines).all()).toEqual(sql.all(lines));
  expect(await operate('backup', file)).toBe(`failed: ${file} exists already: name a new file.`);
});

test('after an update, the tables wait until the server that knows only the old ones has ended', async () => {
  const finn = await game.player({ name: 'Finn B' });
  const steps = "SELECT done FROM table_steps WHERE family = 'accounts'";
  const whole = sql.one(steps);
  sql.run("UPDATE table_steps SET done = done - 1 WHERE family = 'accounts'");
  const old = sql.one(steps);
  const copy = join(game.data, 'copy');
  mkdirSync(copy);
  sql.run('VACUUM INTO ?', join(copy, 'game.sqlite'));

  expect(await operate('player', finn.id)).toMatch(/^failed: The game was updated.* start it anew/);
  // An update begins with these two.
  expect(await operate('maintenance', 'off')).toBe('The game is open.');
  expect(await operate('backup', join(game.data, 'before.sqlite'))).toMatch('holds the whole game');
  expect(sql.one(steps)).toEqual(old);
  expect(await operateOn(copy, 'player', finn.id)).toMatch(/^Finn B/);
  expect(new DatabaseSync(join(copy, 'game.sqlite')).prepare(steps).get()).toEqual(whole);
  sql.run("UPDATE table_steps SET done = done + 1 WHERE family = 'accounts'");
});

test('during a break only the status is answered', async () => {
  const cleo = await game.player();
  await operate('maintenance', '10');
  const { maintenance } = await cleo.call('GET /status');
  expect(maintenance).toEqual({ on: true, until: expect.any(Number) });
  expect(await cleo.refused('POST /daily/claim')).toEqual({ error: 'maintenance', until: maintenance.until });
  await operate('maintenance', 'off');
  await cleo.call('POST /daily/claim');
});

test('old accounts from a file can move in, and the same file does no harm twice', async () => {
  const file = join(game.data, 'old.json');
  writeFileSync(
    file,
    JSON.stringify([{ username: 'Oldie', password: 'old password', name: 'Oldie', gold: 75 }]),
  );
  expect(await operate('old-accounts', file)).toBe('Old accounts taken in: 1; known before: 0.');
  expect(await operate('old-accounts', file)).toBe('Old accounts taken in: 0; known before: 1.');
  const body = { username: 'oldie', password: 'old password' };
  const { token } = (await game.call('POST /migrate/login', { body })).body;
  expect((await game.call('GET /me', { token })).body).toMatchObject({ name: 'Oldie', wallet: { gold: 75 } });
});

test('a file of old accounts with an unknown item is refused whole, and says whose it is', async () => {
  const file = join(game.data, 'unknown.json');
  const account = (username: string, item: string) =>
    `{"username":"${username}","password":"{[ password","name":"${username}","items":["ball-004","${item}"]}`;
  writeFileSync(file, `[\n${account('kit-9999', 'kit-030')},\n${account('hugo', 'kit\\u002d9999')}\n]`);
  expect(await operate('old-accounts', file)).toBe(
    'failed: Account 2 (line 3): "kit-9999" is no item that a player can wear. Nothing was taken in.',
  );
  expect(oldAccountOf('kit-9999')).toBeUndefined();
});

test('old accounts bring their items and their team', async () => {
  const file = join(game.data, 'team.json');
  const account = (username: string, more: object) => ({
    username,
    password: 'old password',
    name: username,
    ...more,
  });
  const move = async (username: string) => {
    const body = { username, password: 'old password' };
    const { token } = (await game.call('POST /migrate/login', { body })).body;
    const [me, locker, inbox] = await Promise.all([
      game.call('GET /me', { token }),
      game.call('GET /locker', { token }),
      game.call('GET /inbox', { token }),
    ]);
    const letter = inbox.body.items.find(({ title }: { title: string }) => title === 'teams.leftBehind');
    return {
      team: me.body.team?.name ?? null,
      letter: letter?.params,
      copies: locker.body.copies,
      wallet: me.body.wallet,
    };
  };

  const members = Array.from({ length: teamRules.maxMembers }, (_, index) => `member${index}`);
  const strays = { ivan: 'Red Foxes', jonas: '!', kim: 'Support' };
  const accounts = [
    account('gina', { gold: 5, items: ['ball-007', 'ball-004'], team: 'Old Guard' }),
    ...members.map(name => account(name, { team: 'old guard' })),
    ...Object.entries(strays).map(([name, team]) => account(name, { team })),
  ];
  writeFileSync(file, JSON.stringify(accounts));
  expect(await operate('old-accounts', file)).toMatch(`taken in: ${accounts.length};`);

  const gina = await move('gina');
  expect(gina).toMatchObject({ team: 'Old Guard', wallet: { gold: 5 } });
  const runsUntil = (item: string) =>
    gina.copies.find((copy: { item: string }) => copy.item === item)?.expiresAt;
  expect([runsUntil('ball-004'), runsUntil('ball-007')]).toEqual([
    null,
    expect.closeTo(now() + 10 * dayMs, -5),
  ]);

  const moved = [];
  for (const name of members) moved.push(await move(name));
  expect(moved.map(({ team }) => team)).toEqual([...Array(members.length - 1).fill('Old Guard'), null]);
  expect(moved.at(-1)!.letter).toEqual({ team: 'old guard', reason: 'full' });
  for (const [name, reason] of Object.entries({ ivan: 'taken', jonas: 'badName', kim: 'wordFilter' }))
    expect(await move(name)).toMatchObject({ team: null, letter: { reason } });
});
