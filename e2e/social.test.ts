/*
 * Plays two phones, Mira's and Otto's, against a server whose functions the tests also call
 * directly, so that points, trophies or chat lines can arrive while a browser is watching. Both
 * games are opened once and stay open, and what one test does to them, such as a new name, is
 * still there in the next. The tests therefore step back out of what they opened, and their order
 * matters. Where a page has to be prepared differently or needs a fresh player, a test opens a
 * third game and closes it itself.
 */
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { transaction } from '../server/frame/database.ts';
import { giveCopy, putOn } from '../server/locker/copies.ts';
import { presenceOf } from '../server/players/online.ts';
import { renamePlayer } from '../server/players/players.ts';
import { awardTrophy } from '../server/rewards/trophies.ts';
import { everybodysChannel } from '../server/social/chat/channels.ts';
import { postLine } from '../server/social/chat/lines.ts';
import { playForChest } from '../server/teams/chest.ts';
import { publicChannel } from '../src/rules/people/chat.ts';
import { goBack, idOf, openFromLobby, phoneOf, say, tapTab } from '../tools/browser/company.ts';
import { type Arena, type Game, openArena } from '../tools/browser/driver.ts';
import { openFeature } from '../tools/browser/features.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

const [miraName, ottoName] = ['Mira Stone', 'Otto Lark'];

let arena: Arena;
let mira: Game;
let otto: Game;

beforeAll(async () => {
  arena = await openArena();
  const arrive = async (name: string) => {
    const game = await arena.open({
      width: 844,
      height: 390,
      player: { name, nation: 'se', level: 8, gold: 1000 },
    });
    await enterLobby(game);
    return game;
  };
  // Both arrive at the same time, yet the results come in the order of the list, whoever is first
  // in the lobby.
  [mira, otto] = await Promise.all([arrive(miraName), arrive(ottoName)]);
});
afterEach(() => {
  // A file that isn't there is a network error, and the game goes on without it.
  expect(
    [...mira.errors, ...otto.errors].filter(error => !error.startsWith('Failed to load resource')),
  ).toEqual([]);
});
afterAll(() => arena?.close());

/**
 * Screens that are hidden may still be in the document, and `:visible` passes over them. It is
 * appended to the end of the selector, so in a list like "a, b" it would bind only to b.
 */
const see = ({ page }: Game, selector: string, hasText?: string) =>
  page.locator(`${selector}:visible`, { hasText }).first().waitFor();
/**
 * Takes the last match where `see` takes the first. Keep that in mind when a selector fits several
 * elements.
 */
const press = ({ page, tap }: Game, selector: string, hasText?: string) =>
  tap(page.locator(`${selector}:visible`, { hasText }).last());

test('a team is founded and joined; its member is promoted, sees the chest fill, and is kicked while he types', async () => {
  await openFromLobby(mira, 'team');
  // On a slow machine the page opens before the game knows that she has no team. It offers this all the same.
  await press(mira, '.tm1-page button', 'Create team');
  await mira.page.getByPlaceholder('Your team’s name').fill('North  Lions');
  // The request does reach the server, which founds the team, and only the answer is thrown away.
  // To the page this looks like a failure.
  await mira.page.route('**/team/create', route => route.fetch().then(() => route.abort()));
  await press(mira, '.tm1-head .main');
  await see(mira, '.ns-toast.bad');
  await see(mira, '.tm1-page button', 'Cabinet'); // The page knows of the team, whose founding had no answer.
  await mira.page.unrouteAll();
  // The same press again, now with an answer. It has to end at the team that already exists.
  await press(mira, '.tm1-head .main');
  await see(mira, '.tm1-title', 'North Lions');
  await press(mira, '.tm1-foot button', 'Invite');
  await mira.page.getByPlaceholder('Player ID').fill(idOf(ottoName));
  await mira.tap('Add ID');
  await mira.tap('Invite 1');

  await see(otto, '[data-target="team"] .lb-dot', '1');
  await openFromLobby(otto, 'team');
  await tapTab(otto, 0);
  await otto.tap('Accept');
  await press(mira, '.tm1-member', ottoName);
  // The points come straight from the server while Mira has his entry open, and Otto's page has to
  // show them without a reload.
  transaction(() => playForChest(idOf(ottoName), 75));
  await mira.tap('Promote to manager');
  await see(otto, '.tm1-member.me', 'Manager');
  await see(otto, '.tm1-chest', '75/120 points');

  await press(otto, '.ch-edge');
  await tapTab(otto, 1);
  await say(otto, 'Thanks, captain');
  await see(otto, '.ch-line.mine', 'Thanks, captain');
  // Filled in but not sent, so that the kick meets him with a half-written line in the field.
  await otto.page.locator('.ch-write input').fill('and one more thi');
  await press(mira, '.tm1-member', ottoName);
  await mira.tap('Kick');
  await mira.tap('Not active');
  // Limited to the dialog's own buttons, since the button that led here is also called "Kick".
  await press(mira, '.live-dialog-actions button', 'Kick');
  await otto.seeText('Join a team to chat with your team mates.');
  // The lines of the team's chat go with the membership, his own included.
  expect(await otto.page.locator('.ch-line').count()).toBe(0);
  await tapTab(otto, 3);
  await see(otto, '.tm1-hero');
  await Promise.all([mira, otto].map(goBack));
});

test('a cup in full screen has the whole picture to itself, also on a weak phone', async () => {
  const won = { at: Date.now(), period: 'week:2026-W50' };
  transaction(() => awardTrophy(idOf(miraName), { kind: 'league', league: 'first', place: 1, ...won }));
  await mira.page.evaluate(() => {
    document.documentElement.dataset.graphics = 'low';
  });
  await press(mira, '.kit-bar-me');
  await tapTab(mira, 3);
  await press(mira, '.pc-with-cup .pc-story > .ui-btn:last-child');
  await mira.page.locator('.pc-full').waitFor();
  expect(await mira.page.locator('.kit-stage-sheet:visible').count()).toBe(0);
  // The first step back leaves only the full screen, and the page with the cup is still there. The
  // second leaves the page.
  await goBack(mira);
  await mira.page.locator('.pc-page:not(.pc-full)').waitFor();
  await goBack(mira);
});

test('who holds the phone upright sees no match, and is called to none until it is turned back', async () => {
  const { page } = mira;
  // Asks the server what others would be told about her. The matcher is returned unfinished, so
  // each use below polls until the state fits.
  const shown = () => expect.poll(() => presenceOf(idOf(miraName)).state);
  await shown().toBe('free');
  await page.setViewportSize({ width: 390, height: 844 });
  await mira.seeText('Rotate your phone');
  await shown().toBe('busy');
  await page.setViewportSize({ width: 844, height: 390 });
  await shown().toBe('free');
});

test('two players become friends by ID, talk, and meet in a challenge from the card', async () => {
  await Promise.all([mira, otto].map(game => openFromLobby(game, 'friends')));
  await mira.page.getByPlaceholder('Friend’s ID').fill(idOf(ottoName));
  await mira.tap('Add ID');
  await tapTab(otto, 1);
  await press(otto, '.fr-row button', 'Accept');
  await press(mira, '.fr-who', ottoName);

  // A message that would become an image if the chat took it for HTML. It has to appear letter by
  // letter, and the log must contain no image.
  const markup = '<img src=x onerror=alert(1)> hi';
  await press(mira, '.pc-actions button', 'Mail');
  await say(mira, markup);
  await see(otto, '.ch-edge .ui-dotmark', '1');
  await press(otto, '.ch-edge');
  await tapTab(otto, 2);
  await press(otto, '.ch-talk', miraName);
  await press(otto, '.ch-words', markup);
  expect(await otto.page.locator('.ch-log img').count()).toBe(0);
  await press(otto, '.ch-menu button', 'Reply');
  await say(otto, 'Play me');
  // The quote shows that this arrived as an answer to her line and not as a plain message.
  await see(mira, '.ch-line:not(.mine):has(.ch-quote)', 'Play me');
  await Promise.all([mira, otto].map(game => tapTab(game, 3)));
  await goBack(otto);

  // Otto changes gloves while she looks at what he wears.
  await tapTab(mira, 4);
  const [him, item] = [idOf(ottoName), 'glove-005'];
  // `giveCopy` is evaluated first and returns the id of the new copy, which `putOn` needs. One
  // transaction holds both.
  transaction(() => putOn(him, { id: giveCopy(him, { item }), item }));
  await see(mira, '[data-tab="wearing"]', 'Safe Hands');
  await tapTab(mira, 0);

  // The selector fits only an unlocked button, so the tap waits until she is allowed to challenge
  // him.
  await press(mira, '.pc-main [data-act="challenge"]:not(.live-locked)');
  await Promise.all([mira, otto].map(game => see(game, '[data-screen="pairing"]')));
});

/** Runs in the page. Messages from rooms come two seconds late, while calls are answered at once. */
const delayHub = () => {
  // The browser's own setter is kept, as it is the one that really connects a listener to the
  // socket.
  const { set } = Object.getOwnPropertyDescriptor(WebSocket.prototype, 'onmessage')!;
  Object.defineProperty(WebSocket.prototype, 'onmessage', {
    set(hear: (event: MessageEvent) => void) {
      // `this` is the socket, which is why the setter can't be an arrow function. Each message is
      // delayed by the same two seconds, so their order stays.
      set!.call(this, (event: MessageEvent) => setTimeout(() => hear(event), 2000));
    },
  });
};

test('a line that the history brings before the hub does is shown once, later under its sender’s new name', async () => {
  const late = await arena.open({
    player: { name: 'Late Lena', level: 8 },
    async prepare(page) {
      // Has to be in place before the game's own scripts run, because a listener that is already
      // set would not be delayed.
      await page.addInitScript(delayHub);
    },
  });
  await enterLobby(late);
  await press(late, '.ch-edge');
  await see(late, '.ch-write input');
  await tapTab(late, 3);
  const speaker = phoneOf(late, ottoName);
  await speaker.goOnline();
  speaker.send('chatSend', { channel: publicChannel, text: 'Only once' });
  // The server has sent the line out by now, but this browser hears of it two seconds later.
  // Opening the chat in between gets it from the history first.
  await speaker.heard('chat');
  await press(late, '.ch-edge');
  await see(late, '.ch-line', 'Only once');
  speaker.send('chatSend', { channel: publicChannel, text: 'And then' });
  await see(late, '.ch-line', 'And then');
  // "And then" was sent later and took the same delay, so the hub's copy of the first line has
  // arrived as well. Only now does the count mean something.
  expect(await late.page.locator('.ch-line', { hasText: 'Only once' }).count()).toBe(1);

  await tapTab(late, 3);
  transaction(() => renamePlayer(idOf(ottoName), 'Otto Swift', null));
  await press(late, '.ch-edge');
  await see(late, '.ch-line', 'Otto Swift');
  await late.close();
});

/**
 * Runs in the page. Behaves like a browser that translates it: longer words take the place of each new text, in elements
 * of their own. Notes where it has done so.
 */
const translatePage = () => {
  const translated: string[] = [];
  const translate = () => {
    const texts = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
    const found: Text[] = [];
    // All texts are collected before any is replaced. The walker stands on the current node and
    // would lose its way if that node were taken out.
    while (texts.nextNode()) found.push(texts.currentNode as Text);
    for (const text of found) {
      const { parentElement: place, data } = text;
      // Skips texts without Latin letters and those inside a `font`, which are translated already.
      // Without that they would double again every 50 ms.
      if (!/[a-z]/i.test(data) || place?.closest('font, head, script')) continue;
      const words = document.createElement('font');
      words.textContent = `${data} ${data}`;
      // The page's own text node leaves the document here. Code that keeps it and writes to it
      // later changes nothing that can be seen.
      text.replaceWith(words);
      translated.push(place!.className);
    }
  };
  setInterval(translate, 50);
  // Shares the list itself, so a later look finds everything noted up to then.
  Object.assign(window, { translated });
};

test('where the browser translates the page, the chat stays at its end and a lesson keeps its translation', async () => {
  const reader = await arena.open({
    player: { name: 'Reading Rosa', level: 8 },
    async prepare(page) {
      await page.addInitScript(translatePage);
    },
  });
  const { page } = reader;
  await enterLobby(reader);
  await press(reader, '.ch-edge');
  await see(reader, '.ch-write input');
  const isAtEnd = () =>
    page
      .locator('.ch-log')
      .evaluate(({ scrollHeight, scrollTop, clientHeight }) => scrollHeight - scrollTop - clientHeight < 2);
  // The first part fills the log; the second arrives when the lines above it have already been
  // translated and grown.
  for (const part of [1, 2]) {
    for (let line = 1; line <= 8; line++) {
      const text = `Part ${part}, line ${line}, ${'on and on '.repeat(5)}`;
      transaction(() => postLine(everybodysChannel, idOf(miraName), { text }));
    }
    await see(reader, '.ch-words > font', `Part ${part}, line 8`);
    await expect.poll(isAtEnd).toBe(true);
  }

  await openFeature(reader, 'locker', { folder: 'jersey', lesson: 'firstKit' });
  await see(reader, '.fk-bubble > font');
  // Time for about thirty rounds of translation. A bubble that kept writing its text anew would be
  // translated again and again, and be noted each time.
  await page.waitForTimeout(1500);
  const translated = await page.evaluate(() => Reflect.get(window, 'translated') as string[]);
  // The jersey's name in it may have been translated after the rest.
  expect(translated.filter(place => place.includes('fk-bubble')).length).toBeLessThan(3);
  // The check after each test looks only at Mira and Otto, so this reader's errors are checked
  // here.
  expect(reader.errors.filter(error => !error.startsWith('Failed to load resource'))).toEqual([]);
  await reader.close();
});

test('a keyboard that leaves half of the phone leaves the chat’s last line in sight', async () => {
  for (let line = 1; line <= 12; line++) {
    const text = `Line ${line}, ${'on and on '.repeat(7)}`;
    transaction(() => postLine(everybodysChannel, idOf(miraName), { text }));
  }
  const phone = await arena.open({ width: 844, height: 390, player: { name: 'Typing Tom', level: 8 } });
  await enterLobby(phone);
  await press(phone, '.ch-edge');
  const lastLine = phone.page.locator('.ch-line', { hasText: 'Line 12' });
  const isInSight = () =>
    lastLine.evaluate(line => {
      const log = line.closest('.ch-log')!.getBoundingClientRect();
      return line.getBoundingClientRect().bottom <= log.bottom;
    });
  await lastLine.waitFor();
  // First the keyboard opens and leaves 190 of 390 pixels, then it closes again. The last line
  // must be in sight after both.
  for (const height of [190, 390]) {
    await phone.page.setViewportSize({ width: 844, height });
    // Without the pause the poll could pass at once, on a layout that hasn't yet answered the new
    // height.
    await phone.page.waitForTimeout(500);
    await expect.poll(isInSight).toBe(true);
  }
  await phone.close();
});
