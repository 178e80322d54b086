import { afterAll, beforeAll, expect, test } from 'vitest';
import { dayMs, weekMs } from '../../src/rules/calendar.ts';
import { teamChannel } from '../../src/rules/people/chat.ts';
import { type TeamDoor, teamRules } from '../../src/rules/people/teams.ts';
import { count } from '../players/counts.ts';
import { walletOf } from '../players/ledger.ts';
import { startGame, type TestGame } from '../testing/game.ts';
import { playForChest } from './chest.ts';

let game: TestGame;
beforeAll(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 5) });
});
afterAll(() => game.close());

const newcomer = () => game.player({ gold: 100, online: false });
const found = async (name: string, door: TeamDoor) => {
  const captain = await game.player({ level: 7, gold: 800, online: false });
  const body = {
    name,
    door,
    club: 'fox',
    crest: { shape: 'hex' as const, colours: [0, 1] },
    minLevel: 1,
    minLeague: 1,
  };
  return { captain, join: { body: { team: (await captain.call('POST /team/create', { body })).team.id } } };
};

test('of two who want the last place, one gets it and the other pays nothing', async () => {
  const { join } = await found('Last Place', 'open');
  for (let members = 1; members < teamRules.maxMembers - 1; members++)
    await (await newcomer()).call('POST /team/join', join);
  const both = [await newcomer(), await newcomer()];
  await Promise.allSettled(both.map(player => player.call('POST /team/join', join)));
  expect(both.map(({ id }) => walletOf(id).gold).sort()).toEqual([100, 70]);
});

test.each(['red foxes', 'روباه‌های سرخ'])('there is a team called %s already', async name => {
  await expect(found(name, 'open')).rejects.toMatchObject({ code: 'taken' });
});

test('an invitation into a full team says why it can’t be accepted, and waits', async () => {
  const { captain, join } = await found('Fully Booked', 'open');
  const guest = await newcomer();
  await captain.call('POST /team/invite-many', { body: { players: [guest.id] } });
  const members = await Promise.all(Array.from({ length: teamRules.maxMembers - 1 }, newcomer));
  for (const member of members) await member.call('POST /team/join', join);
  const answer = { body: { ...join.body, accept: true } };
  expect(await guest.refused('POST /team/invites/answer', answer)).toMatchObject({ error: 'full' });
  await members[0].call('POST /team/leave');
  expect((await guest.call('POST /team/invites/answer', answer)).team?.name).toBe('Fully Booked');
});

test('the fee of a request is kept by the team that takes the player, and comes back from all others', async () => {
  const [one, two] = [await found('Askers One', 'ask'), await found('Askers Two', 'ask')];
  const [anna, bo] = [await newcomer(), await newcomer()];
  for (const player of [anna, bo])
    for (const { join } of [one, two]) await player.call('POST /team/join', join);
  await one.captain.call('POST /team/requests/answer', { body: { player: anna.id, accept: true } });
  expect((await anna.call('GET /team/mine')).team).toMatchObject({ myRole: 'member', requests: [] });
  expect([walletOf(anna.id).gold, walletOf(bo.id).gold]).toEqual([70, 40]);
  await game.skip(3 * dayMs + 1000);
  expect(walletOf(bo.id).gold).toBe(100);
});

test('a team is not asked over and over', async () => {
  const { join } = await found('Often Asked', 'ask');
  const bo = await newcomer();
  for (let round = 0; round < 3; round++) {
    await bo.call('POST /team/join', join);
    await bo.call('POST /team/requests/withdraw', join);
  }
  expect(await bo.refused('POST /team/join', join)).toMatchObject({ error: 'tooMany' });
});

test('roles are checked, the captain stays, and whoever is out reads no more', async () => {
  const { captain, join } = await found('Roles', 'open');
  const [anna, bo] = [await newcomer(), await newcomer()];
  for (const player of [anna, bo]) await player.call('POST /team/join', join);
  const removal = ({ id }: { id: string }) => ({ body: { player: id, reason: 'other' as const } });
  expect(await anna.refused('POST /team/remove', removal(bo))).toMatchObject({ error: 'role' });
  await captain.call('POST /team/role', { body: { player: anna.id, role: 'manager' } });
  expect(await anna.refused('POST /team/remove', removal(captain))).toMatchObject({ error: 'role' });
  expect(await captain.refused('POST /team/leave')).toMatchObject({ error: 'captainStays' });

  await anna.call('POST /team/remove', removal(bo));
  const query = { channel: teamChannel(join.body.team) };
  expect(await bo.refused('GET /chat/history', { query })).toMatchObject({ error: 'noTeam' });
  await anna.call('POST /team/leave');
  expect(await anna.refused('POST /team/join', join)).toMatchObject({ error: 'teamCooldown' });
  await captain.call('POST /team/leave');
  expect(await bo.refused('POST /team/join', join)).toMatchObject({ error: 'notFound' });
});

test('as many friends can be invited at once as the page lets a captain tick', async () => {
  const { captain } = await found('Many Friends', 'closed');
  const friends = await Promise.all(Array.from({ length: teamRules.inviteMany }, newcomer));
  const body = { players: friends.map(({ id }) => id) };
  expect((await captain.call('POST /team/invite-many', { body })).skipped).toEqual([]);
});

test('an invitation is not repeated without end, and goes with a block', async () => {
  const { captain, join } = await found('Inviters', 'closed');
  const [anna, bo] = [await newcomer(), await newcomer()];
  const invite = ({ id }: { id: string }) =>
    captain.call('POST /team/invite-many', { body: { players: [id] } });
  for (let round = 0; round < 3; round++) {
    await invite(anna);
    await anna.call('POST /team/invites/answer', { body: { ...join.body, accept: false } });
  }
  expect((await invite(anna)).skipped).toMatchObject([{ reason: { error: 'tooMany' } }]);
  expect((await invite(bo)).sent).toEqual([bo.id]);
  await bo.call('POST /friends/block', { body: { player: captain.id } });
  for (const player of [anna, bo]) expect((await player.call('GET /team/mine')).invites).toEqual([]);
});

test('the chest pays those who played, once, also when the server was off', async () => {
  const { captain, join } = await found('Chesters', 'open');
  const idle = await newcomer();
  await idle.call('POST /team/join', join);
  playForChest(captain.id, 130);
  await game.restart(2 * weekMs);
  await game.skip(1000);
  const chests = async (player: typeof idle) =>
    (await player.call('GET /inbox')).items.filter(mail => mail.title === 'teams.chest');
  expect(await chests(captain)).toMatchObject([{ attachments: { gold: 40, coupons: 10 } }]);
  expect(await chests(idle)).toEqual([]);
});

test('a new server has teams to join', async () => {
  const anna = await newcomer();
  const { items } = await anna.call('GET /teams', { query: { q: 'FOXES' } });
  const open = items.find(({ locked }) => !locked)!;
  expect(items).toHaveLength(2);
  expect((await anna.call('POST /team/join', { body: { team: open.id } })).state).toBe('member');
  // In Persian, players read other names, and may have an Arabic keyboard or one without the half-space.
  for (const q of ['نقره\u200cای', 'نقره اي']) {
    const inPersian = await anna.call('GET /teams', { query: { q } });
    expect(inPersian.items.map(({ name }) => name)).toEqual(['Silver Foxes']);
  }
});

/** Players who have taken all free places in a team of residents. */
const fill = async (name: string) => {
  const anna = await newcomer();
  const [team] = (await anna.call('GET /teams', { query: { q: name } })).items;
  const join = { body: { team: team.id } };
  const players = await Promise.all(Array.from({ length: teamRules.maxMembers - team.members }, newcomer));
  for (const player of players) await player.call('POST /team/join', join);
  const isIn = async ({ call }: typeof anna) => (await call('GET /team/mine')).team !== null;
  const whoIsIn = async () => (await Promise.all(players.map(isIn))).filter(Boolean).length;
  return { anna, join, players, isIn, whoIsIn, free: players.length };
};

test('in a full team of residents, whoever has been away longest makes room, and reads why when they come back', async () => {
  const { anna, join, players, isIn, whoIsIn, free } = await fill('North FC');
  const [returned, ...gone] = players;
  await game.skip(3 * weekMs);
  await returned.goOnline();
  returned.goOffline();
  expect(await anna.refused('POST /team/join', join)).toMatchObject({ error: 'full' });
  await game.skip(weekMs + dayMs);
  expect(await whoIsIn()).toBe(free - 1);

  // Each newcomer who takes the last place finds another one's free for the next.
  const newcomers = [anna, ...(await Promise.all(gone.map(newcomer)))];
  for (const player of newcomers.slice(0, gone.length)) await player.call('POST /team/join', join);
  expect(await isIn(returned)).toBe(true);
  expect(await whoIsIn()).toBe(1);
  expect(await newcomers.at(-1)!.refused('POST /team/join', join)).toMatchObject({ error: 'full' });
  for (const player of gone)
    expect((await player.call('GET /inbox')).items[0]).toMatchObject({
      title: 'teams.removed',
      params: { team: 'North FC', reason: 'inactive' },
    });
});

test('a server that was off for months takes nobody’s share of the chest, and frees one place in a full team', async () => {
  const { players, whoIsIn, free } = await fill('Iron Bears');
  for (const { id } of players) playForChest(id, 100);
  await game.restart(9 * weekMs);
  await game.skip(weekMs); // In the days of their final nobody leaves a team.
  expect(await whoIsIn()).toBe(free - 1);
  for (const player of players)
    expect((await player.call('GET /inbox')).items.some(({ title }) => title === 'teams.chest')).toBe(true);
});

test('the medals of whoever leaves stay with the team until the week ends', async () => {
  const { captain, join } = await found('Stayers', 'open');
  const [anna, bo] = [await newcomer(), await newcomer()];
  await anna.call('POST /team/join', join);
  await game.skip(weekMs);
  await bo.call('POST /team/join', join);
  for (const player of [captain, anna, bo]) count(player.id, 'medals', 10);
  // Bo is new, so those points never counted.
  for (const player of [anna, bo]) await player.call('POST /team/leave');
  const medals = async () => (await captain.call('GET /team/mine')).team?.trophies;
  expect(await medals()).toBe(20);
  await game.skip(weekMs);
  expect(await medals()).toBe(0);
  await captain.call('POST /team/leave');
});
