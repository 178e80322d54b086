import type { Browser } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { kicksIn } from '../src/rules/match/watch.ts';
import { launchChromium } from '../tools/browser/chromium.ts';
import { type Arena, type Game, openArena } from '../tools/browser/driver.ts';
import { openDuellist } from '../tools/browser/duellist.ts';
import { openFeature } from '../tools/browser/features.ts';
import { buildRoom, fromChat, funAct } from '../tools/browser/fun.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

let arena: Arena;
let browser: Browser;
const games: Game[] = [];

beforeAll(async () => {
  arena = await openArena();
  browser = await launchChromium();
});
afterEach(() => Promise.all(games.splice(0).map(game => game.close())));
afterAll(async () => {
  await browser?.close();
  await arena?.close();
});

const known = (name: string) => ({
  player: { name, level: 8 },
  prefs: { graphics: 'low', graphicsChosen: true, pointersDone: true },
});
const see = ({ page }: Game, selector: string) => page.locator(selector).first().waitFor();
const tap = (game: Game, selector: string) => game.tap(game.page.locator(selector).first());
const text = ({ page }: Game, selector: string) => page.locator(selector).first().textContent();

test('a new server has replays on TV: every kick is found again, and can be tried in goal', async () => {
  const game = await arena.open(known('Tessa Reed'));
  games.push(game);
  await enterLobby(game);
  await openFeature(game, 'tv');
  const fetched = game.page.waitForResponse(/\/tv\/replay\//);
  await tap(game, '[data-act=watch-replay]');
  const kicks = kicksIn((await (await fetched).json()).events);
  const scoreAfter = (kick: number) => `${kicks[kick].score.home} : ${kicks[kick].score.away}`;
  await see(game, '.wh-band:not([hidden])');
  expect(await text(game, '.wh-score')).toBe(scoreAfter(0));

  const lookAtFriends = async () => {
    await openFeature(game, 'friends');
    await game.page.locator('.wh').waitFor({ state: 'hidden' });
    await game.page.goBack();
  };
  await tap(game, '[data-act=replay-freecam]');
  await lookAtFriends();
  await tap(game, '[data-act=replay-speed]');
  await see(game, '[data-act=replay-freecam].active');
  await tap(game, '[data-act=replay-practice]');
  await lookAtFriends();
  await see(game, '.wh-practice-card:not([hidden])');
  await tap(game, '[data-act=practice-continue]');
  await tap(game, '[data-act=replay-pause]');
  const shown = Number.parseInt((await text(game, '.wh-progress'))!, 10);
  await tap(game, '[data-act=replay-speed]');
  for (let kick = shown; kick < kicks.length; kick++)
    await game.page.locator('[data-act=replay-skip]').dispatchEvent('click');
  expect(await text(game, '.wh-score')).toBe(scoreAfter(kicks.length - 2));
  await see(game, '.wh-end');
  expect(await text(game, '.wh-end .wh-duel > b')).toBe(scoreAfter(kicks.length - 1));
  const hears = (loop: string) =>
    game.page.waitForFunction(loop => __penaltySound.report().loops.join() === loop, loop);
  await openFeature(game, 'friends');
  await hears('lobbyMusic');
  await game.page.goBack();
  await hears('stadium');
  const newScores = game.page.waitForResponse(/\/tv\?/);
  await tap(game, '[data-act=locker]');
  await see(game, '.tv-card');
  await newScores;
  expect(game.errors).toEqual([]);
});

test('a room is posted, joined, played before a cheering watcher, and played again', async () => {
  const port = Number(new URL(arena.origin).port);
  const host = await openDuellist(browser, port, known('Mira Stone'), 'sure');
  const guest = await openDuellist(browser, port, known('Otto Lark'), 'wild');
  const watcher = await arena.open(known('Wanda Frost'));
  games.push(host, guest, watcher);
  await Promise.all(games.map(enterLobby));
  const start = async () => {
    await funAct(guest, 'ready');
    await funAct(host, 'start');
    return host.next('welcome');
  };

  await buildRoom(host, { variant: 'topCorners', kicksEach: 3 });
  await funAct(host, 'submit');
  await fromChat(guest, 'join');
  const first = await start();
  const ended = host.next('matchEnd');
  await host.next('roundStart');
  await fromChat(watcher, 'watch');
  await watcher.page.locator('.wh-preload[data-state=ready]').waitFor({ state: 'attached' });
  await tap(watcher, '[data-act=emoji-toggle]');
  await Promise.all([tap(watcher, '.wh-face'), see(host, '.pw-face')]);
  expect(await text(host, '.pw-n')).toBe('1');
  // A press elsewhere puts the faces away, also one on a button.
  await tap(watcher, '.wh-cam');
  await watcher.page.locator('.wh-emoji-pop').waitFor({ state: 'hidden' });

  const { score } = await ended;
  await see(watcher, '.wh-end');
  expect(await text(watcher, '.wh-end .wh-duel > b')).toBe(`${score.home} : ${score.away}`);
  for (const player of [host, guest]) await funAct(player, 'return-room');
  await see(guest, '.fun-sheet .fun-last');
  expect((await start()).matchId).not.toBe(first.matchId);
  await see(guest, '.fh');
  expect(games.flatMap(({ errors }) => errors)).toEqual([]);
});
