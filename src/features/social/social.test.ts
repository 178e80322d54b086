/*
 * Tests the rules, stores and feeds behind the social pages without a server. Most of them are
 * about timing: answers that come in the wrong order, pushes during a load, pages that have been
 * left. For these a fake call hands its resolvers to the test, which then answers when it likes,
 * and a fake hub sends the pushes. The rest are tables of cases for pure functions. Tests that use
 * fake timers or stub globals put the real ones back themselves before they check the result.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { expect, test, vi } from 'vitest';
import { createCleanups } from '../../base/cleanups.ts';
import { createSignal } from '../../base/signal.ts';
import { wait } from '../../base/wait.ts';
import type { FriendList } from '../../rules/people/friends.ts';
import { lockerNews, type NewsItem, type Story } from '../../rules/people/news.ts';
import type { MyTeamState } from '../../rules/people/teams.ts';
import type { AnswerOf } from '../../rules/wire.ts';
import { createFriendsStore } from '../../stores/friends.ts';
import { createTeamStore } from '../../stores/team.ts';
import { livePresencePoller } from './card/presence.ts';
import { jumpToLine } from './chat/log.ts';
import { newsFeed } from './news/feed.ts';
import { newsCategory, newsStory, newsTarget, newsVisual } from './news/story.ts';
import {
  championsTrophyLines,
  isoWeekStart,
  memberActions,
  teamDoorState,
  teamRulesOf,
} from './teams/rules.ts';
import { fakeHub } from './testing/hub.ts';

/** A call whose answers the test gives, in any order. */
const slowCall = <Answer>() => {
  // One resolver for each call, in the order of the calls: `answer[0]` settles the first one,
  // whenever the test gets to it.
  const answer: ((value: Answer) => void)[] = [];
  return {
    answer,
    // A promise of `never` fits whatever type the caller expects, so one fake serves different
    // stores.
    call: () => new Promise<never>(resolve => answer.push(resolve as (value: Answer) => void)),
  };
};

test('a list of friends that was asked for before a change is dropped', async () => {
  const { answer, call } = slowCall<FriendList>();
  const store = createFriendsStore({ api: { call }, hub: fakeHub().hub });
  const player = { id: 'OTTO', name: 'Otto', nation: null, level: 1 };
  const nobody: FriendList = { friends: [], incoming: [], outgoing: [], blocked: [], limit: 100 };
  // Three loads but two calls: the second `load` shares the call of the first, while `reload`
  // makes its own.
  const loads = [store.load(), store.load(), store.reload()];
  expect([answer.length, store.relationOf('OTTO')]).toEqual([2, null]);
  // The later call is answered first. The empty list that follows belongs to the earlier call and
  // must not wipe out Otto's request.
  answer[1]({ ...nobody, incoming: [{ player, at: 0 }] });
  answer[0](nobody);
  await Promise.all(loads);
  expect(store.relationOf('OTTO')).toBe('requestedByThem');
  // Blocking also takes the player out of the incoming requests, without another answer from the
  // server.
  store.setRelation(player, 'blocked');
  expect(store.data).toEqual({ ...nobody, blocked: [player] });
});

test('a friend who has gone into a match is there, also when an older list comes later', async () => {
  const { answer, call } = slowCall<FriendList>();
  const { hub, tell } = fakeHub();
  const store = createFriendsStore({ api: { call }, hub });
  const player = { id: 'OTTO', name: 'Otto', nation: null, level: 1 };
  const loading = store.load();
  // Comes while the list is still on its way. The list then says 'free', which is older than this
  // push and must lose.
  tell('presence', { player: 'OTTO', presence: { state: 'match' } });
  const friends = [{ player, presence: { state: 'free' as const }, since: 0 }];
  answer[0]({ friends, incoming: [], outgoing: [], blocked: [], limit: 100 });
  await loading;
  expect(store.presenceOf('OTTO')).toEqual({ state: 'match' });
});

test('what an action says of the team wins over a load that was under way, and the next load over both', async () => {
  const { answer, call } = slowCall<MyTeamState>();
  const store = createTeamStore(call, {
    state: 'ready',
    me: { id: 'ME', name: 'Mira', level: 1, nation: null },
  });
  const said = (cooldownUntil: number) => ({ team: null, invites: [], requests: [], cooldownUntil });
  const loading = store.load();
  // Comes between the question and its answer, so the answer with 0 is out of date when it
  // arrives.
  store.put(said(5));
  answer[0](said(0));
  await loading;
  expect(store.state.value).toEqual(said(5));
  // This resolver exists only because the store has asked again by itself after dropping the
  // outdated answer.
  answer[1](said(9)); // Another player has changed something meanwhile.
  // Nothing here returns a promise for the second load, so this gives its handlers a turn.
  await wait(0);
  expect(store.state).toMatchObject({ status: 'ready', value: said(9) });
});

test('only news that the page shows count as read', async () => {
  const { answer, call } = slowCall<AnswerOf<'GET /news'>>();
  const [cleanups, asked, setBadge] = [createCleanups(), vi.fn(call), vi.fn()];
  const newFeed = () => newsFeed({ api: { call: asked }, nav: { setBadge } }, cleanups, () => {});
  const items: NewsItem[] = [
    { id: 'a', at: 5, kind: 'cup', textKey: 'news.cupOpen', params: {}, unread: true },
  ];
  // This feed never loads. Its unread item must not cause a 'POST /news/read', as no page has
  // shown it.
  newFeed().add(items[0]);
  // Two feeds with the same cleanups, so that one can be answered before the page is left and the
  // other after.
  const loads = [newFeed().load(), newFeed().load()];
  answer[0]({ items, next: null, unread: 1 });
  await loads[0];
  // The page is left between the two answers; the second load then stops before it marks anything
  // as read.
  cleanups.run();
  answer[1]({ items, next: null, unread: 1 });
  await loads[1];
  // Two loads but a single mark, up to 5, which is the `at` of the newest item.
  expect(asked.mock.calls.flat()).toEqual([
    'GET /news',
    'GET /news',
    'POST /news/read',
    { body: { upTo: 5 } },
  ]);
  expect(setBadge).toHaveBeenCalledTimes(1);
});

test('older news are looked through until a filter has its stories', async () => {
  // Page 0 comes without a cursor, and each answer names the next page. There is no last page, so
  // only the `hasEnough` of the test can end the loop.
  const call = async (_: string, asked?: { query: { before: string } }) => {
    const page = Number(asked?.query.before ?? 0);
    const kind = page === 2 ? 'cup' : 'event';
    const items = [{ id: `${page}`, at: 9 - page, kind, textKey: '', params: {}, unread: false }];
    return { items, next: `${page + 1}`, unread: 0 };
  };
  const api = { call } as Parameters<typeof newsFeed>[0]['api'];
  const feed = newsFeed({ api, nav: { setBadge() {} } }, createCleanups(), () => {});
  await feed.load();
  // Page 0 is there from `load`. Page 1 is an event and isn't enough; page 2 is a cup, which
  // counts as a match, so page 3 is never asked for.
  await feed.loadOlder(() => feed.items.some(item => newsCategory(item) === 'matches'));
  expect(feed.items.map(({ id }) => id)).toEqual(['0', '1', '2']);
});

test('a card asks one thing at a time, and nothing while the page is hidden', async () => {
  vi.useFakeTimers();
  const page = Object.assign(new EventTarget(), { hidden: true });
  const pushes = createSignal();
  const asks: boolean[] = [];
  let pushed = 0;
  const stop = livePresencePoller({
    id: 'OTTO',
    hub: fakeHub().hub,
    page,
    active: () => true,
    // `push` notes the question at once and returns the new length, which the timer hands to
    // `resolve` 100 ms later. In between, the question counts as under way.
    ask: force => new Promise(resolve => setTimeout(resolve, 100, asks.push(force))),
    onLobby() {},
    pushed: () => String(pushed),
    onPushed: pushes.on,
  });
  // The page is hidden all this time, so nothing may be asked.
  await vi.advanceTimersByTimeAsync(9000);
  page.hidden = false;
  page.dispatchEvent(new Event('visibilitychange'));
  // Three pushes while the first question is still open. Together they may cause only one more.
  for (pushed = 1; pushed < 4; pushed++) pushes.tell();
  await vi.advanceTimersByTimeAsync(4300);
  stop();
  // Time enough for further questions, had `stop` not ended them.
  await vi.advanceTimersByTimeAsync(9000);
  vi.useRealTimers();
  // One forced question for the page coming into view, one for the three pushes together, then an
  // ordinary one.
  expect(asks).toEqual([true, true, false]);
});

// The last column joins category, target, background and headline. The row with 'constructor'
// makes sure that a key which every object inherits finds no text and falls back to the general
// title.
test.each<[Story['kind'], string, Story['params'], string]>([
  ['cup', 'news.game.cupResult', { cup: 'Night Cup', round: 2 }, 'matches cup night Night Cup · Semi-final'],
  [
    'cup',
    'news.game.cupFinal',
    { cup: 'Christmas Cup' },
    'events pass christmas Christmas Cup — Grand Final',
  ],
  ['update', 'other', lockerNews, 'updates locker splash New in the Locker'],
  ['update', 'news.passOpen', { season: 13 }, 'updates pass splash A new Zorv Pass'],
  ['event', 'constructor', {}, 'events null bigfinal News'],
])('a %s story %s finds its place', (kind, textKey, params, expected) => {
  const story = { kind, textKey, params };
  // Takes the file name without folders: 'icons/stadiums/night.webp' gives 'night'.
  const [, scene] = /(\w+)\.webp/.exec(newsVisual(story).bg)!;
  expect(`${newsCategory(story)} ${newsTarget(story)} ${scene} ${newsStory(story).headline}`).toBe(expected);
});

// Both stories are of the kind 'update', so the kind alone must not decide on the closing line.
test('only news of the locker end with a line that leads there', () => {
  const endOf = (textKey: string, params: Story['params']) =>
    newsStory({ kind: 'update', textKey, params }).context;
  expect(endOf('news.picks', lockerNews)).toMatch('locker');
  expect(endOf('news.passOpen', { season: 13 })).not.toMatch('locker');
});

// Nobody may act on a member of the same rank, and only a captain can change roles.
test.each([
  ['captain', 'manager', ['makeMember', 'handOver', 'remove']],
  ['captain', 'member', ['makeManager', 'handOver', 'remove']],
  ['manager', 'member', ['remove']],
  ['manager', 'manager', []],
  ['member', 'member', []],
] as const)('what a %s may do to a %s', (mine, role, actions) =>
  expect(memberActions(mine, { role })).toEqual(actions),
);

// Shows which reason wins when several hold: the own team comes before an open request, and that
// before a full team.
test.each([
  ['mine', 'full', true, 'a'],
  ['withdraw', 'full', true, undefined],
  ['full', 'full', false, undefined],
  ['notYet', 'level', false, undefined],
  ['ask', null, false, undefined],
])('a door is %s', (kind, error, asked, myTeam) => {
  const locked = error ? { error } : undefined;
  expect(teamDoorState({ id: 'a', door: 'ask', locked }, { asked, myTeam }).kind).toBe(kind);
});

test('figures of the server that make no sense give way to the usual ones', () => {
  // Whether 0 makes sense depends on the figure: joining may be free, but inviting 0 players falls
  // back to 50.
  const teams = { createCost: -1, joinCost: 0, inviteMany: 0, settingsRole: 'member' } as const;
  expect(teamRulesOf({ config: { teams } })).toMatchObject({
    createCost: 800,
    joinCost: 0,
    inviteMany: 50,
    settingsRole: 'captain',
  });
});

test('the cabinet dates its trophies by their week, and names the places that it lacks', () => {
  // Week 1 of 2026 begins on Monday, 29 December 2025; months count from 0, so 11 is December. The
  // other two are a week that no year has and a text without a year.
  expect(['2026-W01', '2026-W54', 'W07'].map(text => isoWeekStart(text))).toEqual([
    Date.UTC(2025, 11, 29),
    null,
    null,
  ]);
  const lines = championsTrophyLines(
    [{ kind: 'champions', place: 2, period: 'week:2026-W48', at: Date.UTC(2026, 10, 28) }],
    null,
  );
  // The trophy that was won comes first, then the missing places in order.
  expect(lines.map(({ line }) => line)).toEqual([
    '2nd · Season 12 · 28 Nov',
    '1st · not yet',
    '3rd · not yet',
  ]);
});

test('a line that an answer led to is freed with its chat', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('CSS', { escape: String });
  // A function of its own, so that no variable of the test keeps the line alive; only the WeakRef
  // leaves it.
  const jump = () => {
    const line = { scrollIntoView() {}, classList: { add() {}, remove() {} } };
    jumpToLine({ querySelector: () => line } as never, '7');
    return new WeakRef(line);
  };
  const line = jump();
  // Lets the timers of the jump run out, since a waiting callback could still hold the line.
  vi.runAllTimers();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  await wait(0); // Until the next task, a new WeakRef holds its target.
  setFlagsFromString('--expose-gc');
  // The flag was set after the start, so this context has no `gc`; one created afterwards does.
  runInNewContext('gc')();
  expect(line.deref()).toBeUndefined();
});
