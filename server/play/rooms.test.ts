/*
 * Runs whole matches and hub visits against one real game server, with clients that stand for
 * phones. A phone is a guest account with one hub and as many pages as a test opens, and some
 * phones reach the server through a wire that the test can cut, mend or choke. Most tests search
 * first, wait until both queues report a match, take the seats, and then compare what each link
 * has heard. All tests share the server and its queue, so searches are cancelled and links are
 * left or closed before a test ends; a player left searching could be paired with somebody from
 * the next test.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { createHub } from '../../src/net/hub.ts';
import { createMatchClient } from '../../src/net/match/client.ts';
import type { MatchLink } from '../../src/net/match/link.ts';
import { online, tell } from '../players/online.ts';
import { startGame } from '../testing/game.ts';
import { patiently } from '../testing/player.ts';
import { createWire } from '../testing/wire.ts';
import { liveMatchOf } from './live-match.ts';
import { timing } from './shootout/timing.ts';

/**
 * Filled in beforeAll. Default arguments such as game.origin are read at the moment of the call,
 * so phones can be made inside a test but not at the top of the file.
 */
let game: Awaited<ReturnType<typeof startGame>>;
beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  game = await startGame();
});
afterAll(() => game.close());

/**
 * Repeats the check until it no longer throws. That is why the expectations sit inside the
 * callback: one outside would look only once, before the message has come.
 */
const until = (check: () => void) => vi.waitFor(check, patiently);

/** A player on a phone, whose page keeps its storage through a reload. */
const createPhone = async (origin = game.origin, player?: Awaited<ReturnType<typeof game.guest>>) => {
  // Passing a player puts a second device on the same account. It gets a storage and a hub of its
  // own, so it knows nothing of a seat that the first device has stored.
  const guest = player ?? (await game.guest());
  let stored: string | null = null;
  const storage = {
    get: () => stored,
    set: (text: string) => void (stored = text),
    remove: () => void (stored = null),
  };
  const parts = {
    // Hub and pages use the same address and token. As refresh does nothing, a token that the
    // server has stopped accepting stays refused, which the tests of logging out and dropping a
    // device count on.
    serverUrl: () => origin,
    token: async () => guest.token,
    refresh: async () => {},
    version: '2.0.0',
  };
  return {
    ...guest,
    hub: createHub({ ...parts, config: { retryMs: [100], screenEveryMs: 1000, sendTimeoutMs: 1000 } }),
    // Each call gives a new client over the same storage, which is just what a reload leaves
    // behind. Whatever a page must remember has to pass through that storage.
    openPage: () => createMatchClient({ ...parts, storage }),
  };
};

/**
 * Pings are left out so that the last entry is always a message that means something. Some tests
 * read the list straight after this call, so they depend on the link giving a new listener the
 * messages that came earlier.
 */
const heardOn = (link: MatchLink) => {
  const heard: [string, Record<string, unknown>][] = [];
  link.onAny((kind, message) => kind !== 'ping' && heard.push([kind, message as Record<string, unknown>]));
  return heard;
};

const search = (phone: Awaited<ReturnType<typeof createPhone>>) =>
  phone.openPage().queue({ stadium: 'park', aspect: 2 });

/** The player's only device leaves the account: its token, its secret and its places in rooms end. */
const logOut = async ({ id, token }: { id: string; token: string }) => {
  const account = { username: id.toLowerCase(), password: 'long enough', device: 'old phone' };
  await game.call('POST /account/create', { token, body: account });
  expect((await game.call('POST /account/logout', { token })).status).toBe(200);
};

/** Both players sit in one match room. */
const seatTwo = async (first: Awaited<ReturnType<typeof createPhone>>, second: typeof first) => {
  // The searches start one after the other, and only then are both awaited, since neither can be
  // matched before the other is in the queue.
  const queues = [await search(first), await search(second)];
  await until(() => expect(queues.every(({ last }) => last.matched)).toBe(true));
  const pages = [first.openPage(), second.openPage()];
  // The index keeps each page with its own reservation, so the links come back in the order of the
  // phones.
  return Promise.all(pages.map((page, index) => page.seat(queues[index].last.matched!, queues[index])));
};

test('two players meet in one room; one is cut off, comes back, and leaves', async () => {
  // Only the second phone goes through the wire, so a cut hits b alone while a stays connected and
  // hears about it.
  const wire = await createWire(Number(new URL(game.origin).port));
  const [a, b] = [await createPhone(), await createPhone(wire.origin)];
  const [linkA, linkB] = await seatTwo(a, b);
  const [heardA, heardB] = [heardOn(linkA), heardOn(linkB)];
  // Two undefined match ids would be equal, but a.id is a real id, so this can't pass before b has
  // been welcomed.
  await until(() =>
    expect([linkA.welcome?.matchId, linkB.welcome?.opponent.id]).toEqual([linkB.welcome?.matchId, a.id]),
  );
  await expect(search(a)).rejects.toMatchObject({ code: 'inMatch' });

  wire.cut();
  await until(() => expect(heardA.at(-1)).toEqual(['peer', { state: 'waiting', seconds: 30 }]));
  expect(linkB.state).toBe('cut');
  // Somebody else logs out while b is away. That must not touch the place kept for b, who takes it
  // up again as soon as the wire is mended.
  await logOut(await game.guest());
  wire.mend();
  await until(() =>
    expect(heardB.at(-1)).toMatchObject(['resume', { comebacksLeft: 1, opponentConnected: true }]),
  );
  expect(linkB.state).toBe('open');
  await until(() => expect(heardA.at(-1)).toEqual(['peer', { state: 'back' }]));

  await linkB.leave();
  // No kick has been taken, so b's leaving makes the match void instead of giving a the win.
  await until(() =>
    expect(heardA.at(-1)).toMatchObject(['matchEnd', { endReason: 'quit', flags: ['voidBeforeKicks'] }]),
  );
  await linkA.leave();
  wire.close();
});

test('a page that is loaded again takes its seat again, and later shows the end again', async () => {
  const [a, b] = [await createPhone(), await createPhone()];
  const queues = [await search(a), await search(b)];
  await until(() => expect(queues.every(({ last }) => last.matched)).toBe(true));
  const wire = await createWire(Number(new URL(game.origin).port));
  // The same guest as a, now behind the wire and with empty storage. The reservation that a's
  // search won is used from here, so the seat is stored on this phone.
  const phone = await createPhone(wire.origin, a);
  const old = await phone.openPage().seat(queues[0].last.matched!, queues[0]);
  const other = await b.openPage().seat(queues[1].last.matched!, queues[1]);
  await until(() => expect(phone.openPage().storedSeat).not.toBeNull());

  // The old page is still open at this point; the reloaded one takes the seat over from storage
  // alone, without a reservation.
  const link = (await phone.openPage().resumeStored())!;
  const heard = heardOn(link);
  // The first message is a resume and no second welcome, yet the link must know the same welcome
  // as the page before it.
  await until(() => expect(heard[0]).toMatchObject(['resume', { phase: 'hold' }]));
  expect(link.welcome).toEqual(old.welcome);
  await other.leave();
  await until(() => expect(heard.at(-1)![0]).toBe('matchEnd'));
  // The match is over, but the seat is still stored, so one more reload gets the whole story at
  // once: welcome, resume and end, in that order. After that the stored seat is gone.
  const replay = (await phone.openPage().resumeStored())!;
  expect(heardOn(replay).map(([kind]) => kind)).toEqual(['welcome', 'resume', 'matchEnd']);
  replay.close();
  expect(phone.openPage().storedSeat).toBeNull();
  link.close();
  old.close();
  wire.close();
});

test('the queue refuses who may not play, forgets who is cut off, and sends a robot to who finds nobody', async () => {
  // An account fresh from this call is still in the tutorial, unlike the guests that game.guest()
  // gives. It may play the Coach, free of charge, but is refused in the ordinary queue.
  const { token } = (
    await game.call('POST /account/start', { body: { name: 'Newcomer', nation: 'de', body: 'boy' } })
  ).body;
  const newcomer = await createPhone(game.origin, { token, secret: '', id: '' });
  await expect(search(newcomer)).rejects.toMatchObject({ code: 'inTutorial' });
  const page = newcomer.openPage();
  await expect(page.queue({ stadium: 'moon', aspect: 2 })).rejects.toMatchObject({ code: 'unknownStadium' });
  const lesson = await page.queue({ stadium: 'park', mode: 'coach', aspect: 2 });
  await until(() =>
    expect(lesson.last.matched).toMatchObject({ fee: 0, opponent: { id: null, name: 'Coach' } }),
  );
  await lesson.cancel();

  const wire = await createWire(Number(new URL(game.origin).port));
  const lost = await search(await createPhone(wire.origin));
  const closed = vi.fn();
  lost.onClosed(closed);
  // The search that is cut off has to leave the queue as well. If it stayed, the next player could
  // be paired with it and would never come to the robot expected below.
  wire.cut();
  await until(() => expect(closed).toHaveBeenCalledWith({ error: 'noNetwork' }));
  const player = await createPhone();
  await expect(player.openPage().queue({ stadium: 'top', aspect: 2 })).rejects.toMatchObject({
    body: { error: 'level', level: 40 },
  });
  const queue = await search(player);
  await until(() => expect(queue.last.queued).toMatchObject({ robotAfterSeconds: 6, fee: 10 }));
  // Moves the game on by 6000 ms, the 6 seconds announced as robotAfterSeconds. The null id
  // together with a robotId then shows that the opponent is no person.
  await game.skip(6000);
  await until(() =>
    expect(queue.last.matched?.opponent).toMatchObject({ id: null, robotId: expect.any(Number) }),
  );
  await queue.cancel();
  wire.close();
});

test('a connection that breaks as a match is found keeps nobody from looking for another', async () => {
  const wire = await createWire(Number(new URL(game.origin).port));
  const [a, b] = [await createPhone(wire.origin), await createPhone()];
  const queues = [await search(a), await search(b)];
  await until(() => expect(queues.every(({ last }) => last.matched)).toBe(true));
  const heard = heardOn(await b.openPage().seat(queues[1].last.matched!, queues[1]));
  wire.cut();
  // The same account searches over a line that works. It was matched but never took its seat, so
  // it must not be refused with inMatch, as a seated player is.
  const again = await search(await createPhone(game.origin, a));
  // Nobody has walked out: three who do must wait.
  await until(() =>
    expect(heard.at(-1)).toMatchObject(['matchEnd', { endReason: 'noShow', flags: ['voidBeforeKicks'] }]),
  );
  await again.cancel();
  wire.close();
});

test('who plays the Coach again from the result card waits for no face-off', async () => {
  const guest = { body: { name: 'Beginner', nation: 'de', body: 'boy' } };
  const { token } = (await game.call('POST /account/start', guest)).body;
  // The id is needed to find the running match on the server side, which works because server and
  // test share one process.
  const { id } = (await game.call('GET /me', { token })).body;
  const page = (await createPhone(game.origin, { token, secret: '', id })).openPage();
  const playCoach = async () => {
    const queue = await page.queue({ stadium: 'park', mode: 'coach', aspect: 2, pairing: true });
    await until(() => expect(queue.last.matched).toBeDefined());
    const link = await page.seat(queue.last.matched!, queue);
    // The round can't be expected to start until the client has said that it is ready, so each
    // match answers its welcome with that.
    link.on('welcome', () => link.send('assetsReady'));
    return link;
  };
  const first = await playCoach();
  await until(() => expect(first.welcome).not.toBeNull());
  // Ends the first match from inside, so that the second one is a replay without a single kick
  // having to be played.
  liveMatchOf(id)!.put({ is: 'calledOff', reason: 'admin' });
  await until(() => expect(heardOn(first).at(-1)![0]).toBe('matchEnd'));
  const again = await playCoach();
  const seatedAt = Date.now();
  await until(() => expect(heardOn(again).some(([kind]) => kind === 'roundStart')).toBe(true));
  // The clock starts once the seat is taken. A match that held the full face-off would not reach
  // roundStart within this time.
  expect(Date.now() - seatedAt).toBeLessThan(timing.coachFaceOffMs);
  first.close();
  await again.leave();
});

test('the hub shows who is about, comes back after a cut, and belongs to the newest device', async () => {
  const wire = await createWire(Number(new URL(game.origin).port));
  const [a, b] = [await createPhone(wire.origin), await createPhone()];
  const lobbies: { people: { id: string | null }[] }[] = [];
  a.hub.on('lobby', lobby => lobbies.push(lobby));
  for (const { hub } of [a, b]) {
    hub.start();
    // The hub must have been greeted before it asks to watch. The phones start in turn, so b joins
    // a lobby that a is already watching.
    await until(() => expect(hub.hello?.publicChannel).toBe('public:world'));
    hub.send('watch', { topic: 'lobby', stadium: 'pro' });
  }
  await until(() => expect(lobbies.at(-1)?.people[0].id).toBe(b.id));
  // Just two phones are watching, so the other places are filled with people who have no phone
  // here.
  expect(lobbies.at(-1)?.people).toHaveLength(8);

  wire.cut();
  await until(() => expect(a.hub.state).toBe('waiting'));
  wire.mend();
  await until(() => expect(a.hub.state).toBe('open'));

  const tablet = await createPhone(game.origin, a);
  tablet.hub.start();
  // A newer device of the same account ends the older hub with "replaced" and not "waiting";
  // otherwise the two would keep pushing each other out.
  await until(() => expect([a.hub.state, tablet.hub.state]).toEqual(['replaced', 'open']));
  for (const { hub } of [a, b, tablet]) hub.stop();
  wire.close();
});

test('who logs out between the search and their seat does not get it, and nobody waits for him', async () => {
  const [a, b] = [await createPhone(), await createPhone()];
  const queues = [await search(a), await search(b)];
  await until(() => expect(queues.every(({ last }) => last.matched)).toBe(true));
  const linkB = await b.openPage().seat(queues[1].last.matched!, queues[1]);
  const heard = heardOn(linkB);
  // Falls between the match being found and a's seat being taken. The reservation alone must no
  // longer be enough, and b must get an end instead of waiting on.
  await logOut(a);
  await expect(a.openPage().seat(queues[0].last.matched!)).rejects.toMatchObject({ code: 'login' });
  await until(() => expect(heard.at(-1)).toMatchObject(['matchEnd', { endReason: 'tooLate' }]));
  // Being accepted by the queue again shows that the failed match no longer holds b.
  await (await search(b)).cancel();
  await linkB.leave();
});

test('a device that is dropped leaves the hub and its match at once and can not come back', async () => {
  const [a, b] = [await createPhone(), await createPhone()];
  const account = { username: 'dropped', password: 'long enough', device: 'old phone' };
  await game.call('POST /account/create', { token: a.token, body: account });
  a.hub.start();
  const [linkA, linkB] = await seatTwo(a, b);
  const heard = heardOn(linkB);
  const { token } = (await game.call('POST /account/login', { body: account })).body;
  const { items } = (await game.call('GET /account/devices', { token })).body;
  // The login above made a second device, which is the current one for this token. The other entry
  // is therefore the phone that sits in the match.
  const device = items.find(({ current }: { current: boolean }) => !current).id;
  await game.call('POST /account/devices/drop', { token, body: { device } });
  // The match link is closed for good, while the hub first takes this for an ordinary cut and
  // tries again. Only that new attempt brings the refusal checked next.
  await until(() => expect([a.hub.state, linkA.state]).toEqual(['waiting', 'closed']));
  await until(() => expect(a.hub.refusal).toEqual({ error: 'login' }));
  await until(() => expect(heard.at(-1)![0]).toBe('matchEnd'));
  a.hub.stop();
  await linkB.leave();
});

test('whoever stops reading is cut off before much piles up for them', async () => {
  const wire = await createWire(Number(new URL(game.origin).port));
  const phone = await createPhone(wire.origin);
  // Until the server knows that its greeting has come, messages wait for that and not on the line.
  const heard = new Promise(resolve => phone.hub.on('hello', resolve));
  phone.hub.start();
  await heard;
  wire.choke();
  const text = 'x'.repeat(100_000);
  // 200 messages of 100,000 characters make about 20 million, sent without a pause to a phone that
  // no longer reads. The server has to drop the phone instead of keeping all that in memory.
  for (let sent = 0; sent < 200; sent++)
    tell(phone.id, 'news', {
      item: { id: '1', at: 1, kind: 'update', textKey: 'news.update', params: { text } },
    });
  await expect.poll(() => online.has(phone.id)).toBe(false);
  phone.hub.stop();
  wire.close();
});
