// Plays the first match without all that an older Safari lacks, and in Firefox and in WebKit, the engine of Safari, each
// where it is installed. Opens a fun room in WebKit.
import type { Browser } from 'playwright-core';
import { expect, test } from 'vitest';
import { wait } from '../src/base/wait.ts';
import { chatRules } from '../src/rules/people/chat.ts';
import { installedBrowser, launchChromium } from '../tools/browser/chromium.ts';
import { type GameOptions, openGame, type Touch } from '../tools/browser/driver.ts';
import { openFirefox } from '../tools/browser/firefox.ts';
import { makeOldSafari } from '../tools/browser/old-safari.ts';
import { startOwnServer } from '../tools/browser/own-server.ts';
import { openWebKit } from '../tools/browser/webkit.ts';

const size = { width: 640, height: 320 };

/** What a player does in any browser. Elements are named by their selectors. */
type Player = {
  tap(element: string): Promise<void>;
  write(element: string, text: string): Promise<void>;
  swipe(path: Touch[]): Promise<void>;
  /** Waits until `look`, which runs in the page, returns something. */
  until(look: () => string | null): Promise<string>;
  errors(): Promise<string[]>;
  close(): Promise<void>;
};

const inBrowser = async (browser: Browser, address: string, options: GameOptions): Promise<Player> => {
  const game = await openGame(browser, address, { ...size, ...options });
  const first = (element: string) => game.page.locator(`${element} >> visible=true`).first();
  return {
    tap: element => game.tap(first(element)),
    write: (element, text) => first(element).fill(text),
    swipe: game.swipe,
    until: async look =>
      (await (await game.page.waitForFunction(look, null, { polling: 50 })).jsonValue()) as string,
    errors: async () => game.errors.filter(error => !error.includes('Failed to load resource')),
    close: () => browser.close(),
  };
};

const inFirefox = async (program: string, address: string) =>
  inBrowser(await openFirefox(program), address, { touch: false, sounds: true });

const inOldSafari = async (_: string, address: string) =>
  inBrowser(await launchChromium(), address, { prepare: makeOldSafari });

const inWebKit = (program: string, address: string): Promise<Player> => openWebKit(program, address, size);

/** Runs in the page. Tells what there is to do for the player, or null for nothing. */
const nextMove = () => {
  if (document.querySelector('.cr-banner')) return 'over';
  if (document.querySelector('.tut-lesson-layer.keep')) return 'lesson';
  if (document.querySelector('.tut-lesson-layer.kick, .fh-timer:not([hidden])')) return 'shoot';
  return document.querySelector('.fh.keeping.flying:not(.reacting)') ? 'dive' : null;
};

// All at once: none needs a core for itself.
test.concurrent.for([
  ['an older Safari', 'Chromium', inOldSafari],
  ['Firefox', 'Firefox', inFirefox],
  ['WebKit', 'WebKit', inWebKit],
] as const)(
  'a new player beats or loses to the Coach in %s',
  async ([, name, open], { skip, onTestFinished }) => {
    const program = installedBrowser(name);
    if (!program) return skip();
    const server = await startOwnServer([]);
    onTestFinished(() => server.close());
    const player = await open(program, `http://localhost:${server.port}`);
    onTestFinished(() => player.close());

    await player.tap('.title.ready .ui-btn.main');
    await player.write('[data-screen="firstRun"] input', 'Nova Vale');
    await player.tap('.country-choice');
    await player.tap('[role="option"]');
    await player.tap('[data-screen="firstRun"] .ui-btn.main');
    await player.tap('.lb-slot .lb-yellow');
    await player.tap('[data-screen="coach"] .ui-btn.main');

    const stroke = (aside: number, up: number) =>
      player.swipe(
        [0, 0.25, 0.5, 0.75, 1].map(share => ({
          x: size.width / 2 + aside * size.height * share,
          y: size.height * (0.77 - up * share),
          atMs: 120 * share,
        })),
      );
    const moves: Record<string, () => Promise<void>> = {
      lesson: () => player.tap('.tut-card .ui-btn'),
      shoot: () => stroke(0.2, 0.42),
      dive: () => stroke(-0.3, 0.3),
    };
    for (let move = ''; move !== 'over'; ) {
      move = await player.until(nextMove);
      await moves[move]?.();
      await wait(500);
    }
    expect(await player.until(() => document.querySelector('.cr-banner')!.textContent)).toMatch(
      /You (win|lose)/,
    );
    expect(await player.errors()).toEqual([]);
  },
);

/** Runs in the page. Finds a part of the fun room's sheet that isn't only there, but can be seen. */
const seenInRoom = () => {
  const seats = [...document.querySelectorAll('.fun-seat')];
  const isSeen = (seat: Element) => {
    const { x, y, width, height } = seat.getBoundingClientRect();
    return seat.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  };
  return seats.length > 0 && seats.every(isSeen) ? 'seats' : null;
};

// Not beside the match: two WebKits at once sometimes hang, or mix up their answers.
test('a fun room in WebKit shows its rules and its seats', async ({ skip, onTestFinished }) => {
  const program = installedBrowser('WebKit');
  if (!program) return skip();
  const server = await startOwnServer(['Otto'], chatRules.publicMinLevel);
  onTestFinished(() => server.close());
  const player = await openWebKit(program, `http://localhost:${server.port}`, size, server.secrets[0]);
  onTestFinished(() => player.close());

  await player.tap('.title.ready .ui-btn.main');
  await player.tap('.ch-edge');
  await player.tap('[data-fun-act="create"]');
  await player.tap('[data-fun-field="format"] button');
  await player.tap('.live-pop [data-val="2v2"]');
  await player.tap('.fun-foot .main');
  await player.until(seenInRoom);
  expect(await player.errors()).toEqual([]);
});
