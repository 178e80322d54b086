// Tests the connection to the server in real browsers. The tests cut the server off, stop it and start it again.

import type { BrowserContext, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { startGame } from '../server/testing/game.ts';
import { createWire } from '../server/testing/wire.ts';
import type { Hub } from '../src/net/hub.ts';
import type { MatchClient } from '../src/net/match/client.ts';
import type { MatchLink } from '../src/net/match/link.ts';
import type { Session } from '../src/net/session.ts';
import type { MatchedSeat } from '../src/rules/match/seats.ts';
import type { Router } from '../src/shell/router.ts';
import { openWorkshop, type Workshop } from '../tools/workshop/server.ts';

/**
 * Functions given to evaluate and waitForFunction run in the browser, where these names are
 * globals. This block gives them types and creates nothing; `link` is set by the match test
 * itself, inside each page.
 */
declare global {
  var session: Session;
  var hub: Hub;
  var router: Router;
  var matchClient: MatchClient;
  var link: MatchLink;
  var wireWebUpdate: typeof import('../src/shell/web-update/web-update.ts').wireWebUpdate;
}

let game: Awaited<ReturnType<typeof startGame>>;
let wire: Awaited<ReturnType<typeof createWire>>;
let workshop: Workshop;
/**
 * Filled by `open` and emptied after each test, so that no page of one test stays connected during
 * the next.
 */
const contexts: BrowserContext[] = [];

beforeAll(async () => {
  game = await startGame();
  // The wire stands between the pages and the game's port. Pages are given its origin instead of
  // the game's, so a cut takes their connection while the game server itself keeps running.
  wire = await createWire(Number(new URL(game.origin).port));
  workshop = await openWorkshop('link', { built: true });
});

// If the setup fails halfway, the later variables are still unset. The question marks let the
// cleanup go on and close what had been started.
afterAll(async () => {
  await workshop?.close();
  wire?.close();
  await game?.close();
});

// splice(0) hands over the contexts and empties the list in one step, so none is closed a second
// time after the next test.
afterEach(async () => {
  for (const context of contexts.splice(0)) await context.close();
});

/** Waits a moment. The game ignores a tap that comes right after another one, or after a change of screen. */
const settle = (page: Page) => page.waitForTimeout(300);

/**
 * `prepare` is sent to the browser as source text and runs before the page's own scripts, again on
 * each load. It therefore can't use variables from this file.
 */
const open = async (query = '', prepare?: () => void): Promise<Page> => {
  const size = { width: 844, height: 390 };
  const page = await workshop.open(`link.html?server=${wire.origin}&${query}`, size, async page => {
    contexts.push(page.context());
    if (prepare) await page.addInitScript(prepare);
  });
  await settle(page);
  return page;
};

const fill = async (page: Page, values: Record<string, string>) => {
  for (const [name, value] of Object.entries(values)) {
    // Without the exact match, 'Password' would also find 'Password again', and fill fails when
    // more than one field fits.
    await page.getByRole('textbox', { name, exact: true }).fill(value);
  }
};
const tap = async (page: Page, name: string) => {
  await page.getByRole('button', { name, exact: true }).first().click();
  await settle(page);
};
const sees = (page: Page, text: string) => page.getByText(text).first().waitFor();

test('a guest becomes an account, which a second phone logs in to and throws the first one out', async () => {
  const phone = await open('screen=accountForms');
  // The spaces and capitals matter: the tablet logs in as 'star.player' further down, so both
  // spellings must lead to the same account.
  await fill(phone, { 'User name': ' Star.Player ', Password: 'short', 'Password again': 'other' });
  await tap(phone, 'Create account');
  await sees(phone, 'At least 8 characters.');
  await sees(phone, 'The two passwords are not the same.');
  // The user name isn't filled in again, so the form has to keep it after a refused attempt.
  await fill(phone, { Password: 'long enough', 'Password again': 'long enough' });
  await tap(phone, 'Create account');
  await sees(phone, 'Shown once.');
  await tap(phone, 'I wrote it down');
  await sees(phone, 'star.player');

  const tablet = await open('screen=accountForms&tab=login');
  await fill(tablet, { 'User name': 'star.player', Password: 'wrong one' });
  await tap(tablet, 'Log in');
  await sees(tablet, 'Wrong user name or password.');
  await fill(tablet, { Password: 'long enough' });
  await tap(tablet, 'Log in');
  await sees(tablet, 'Logged in:');
  await phone.waitForFunction(() => hub.state === 'replaced');

  await tablet.evaluate('screens.accountForms()');
  await settle(tablet);
  await tap(tablet, 'Log out there');
  await sees(tablet, 'Logged in on 1 of 10');
  // A rejection inside the page comes out of evaluate as an error with a longer message that
  // contains the original one, so a part of the text is compared.
  await expect(phone.evaluate(() => session.refreshMe())).rejects.toThrow('badSecret');
  await expect.poll(() => phone.evaluate(() => session.me?.account)).toBeUndefined();
});

test('a lost server is told, and so is its return; the page itself finds its way back', async () => {
  const page = await open();
  await page.waitForFunction(() => hub.state === 'open');
  const player = await page.evaluate(() => session.me?.id);
  wire.cut();
  await sees(page, 'Connection lost');
  expect(await page.evaluate(() => session.state)).toBe('offline');
  wire.mend();
  await tap(page, 'Retry');
  await sees(page, 'Back online');
  expect(await page.evaluate(() => [session.me?.id, hub.state])).toEqual([player, 'open']);
});

test('two browsers share a match; one is loaded anew and sits in it again', async () => {
  const [first, second] = [await open(), await open()];
  // Both pages must queue at the same time. Each evaluate ends only after its player is matched,
  // so waiting for the first before starting the second would hang.
  await Promise.all(
    [first, second].map(page =>
      page.evaluate(async () => {
        const queue = await matchClient.queue({ stadium: 'park', aspect: 2 });
        const matched = await new Promise<MatchedSeat>(resolve => {
          // The match may have been made before the listener is attached, in which case it is read
          // from `last`. Should both happen, the second resolve does nothing.
          if (queue.last.matched) resolve(queue.last.matched);
          queue.on('matched', resolve);
        });
        globalThis.link = await matchClient.seat(matched, queue);
      }),
    ),
  );
  // The reload must wait for the stored seat, since it wipes the page's variables and resumeStored
  // has nothing else to start from.
  await first.waitForFunction(() => matchClient.storedSeat !== null);
  const match = await second.evaluate(() => link.welcome?.matchId);
  await first.reload();
  await first.waitForFunction('window.done === true');
  const back = await first.evaluate(async () => {
    globalThis.link = (await matchClient.resumeStored())!;
    return new Promise(resolve => link.on('resume', resolve));
  });
  expect(back).toMatchObject({ matchId: match, opponentConnected: true });
  // Not awaited here, because the match ends only when the second player leaves. The listener is
  // set going first so that it doesn't miss the end.
  const verdict = first.evaluate(() => new Promise(resolve => link.on('matchEnd', resolve)));
  await second.evaluate(() => link.leave());
  expect(await verdict).toMatchObject({ matchId: match, endReason: 'quit' });
});

test('a phone with a wrong clock and no storage plays like any other', async () => {
  const page = await open('', () => {
    // The real function is kept under another name; otherwise the replacement would call itself
    // without end. The clock then runs 3 × 24 × 3,600,000 = 259,200,000 ms ahead, which is three
    // days.
    const now = Date.now;
    Date.now = () => now() + 3 * 24 * 3_600_000;
    for (const name of ['localStorage', 'sessionStorage', 'caches']) {
      Object.defineProperty(window, name, {
        // Merely reading the property throws, as in a browser that denies storage, so even a check
        // whether storage exists has to be guarded.
        get() {
          throw new DOMException('denied', 'SecurityError');
        },
      });
    }
  });
  const facts = await page.evaluate(async () => {
    const first = await session.token();
    return [session.state, first === (await session.token()), session.serverNow()];
  });
  expect(facts.slice(0, 2)).toEqual(['ready', true]);
  // This Date.now belongs to the test process, whose clock isn't shifted. If the page's three days
  // leaked into serverNow, the difference would be far beyond two seconds.
  expect(Math.abs(Number(facts[2]) - Date.now())).toBeLessThan(2000);
});

test('a new version of the page waits until nobody plays', async () => {
  const page = await open();
  const log = await page.evaluate(async () => {
    const log: string[] = [];
    const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));
    const show = (id: string) => router.go({ id, mount: () => {} });
    // Each entry records the screen at the moment of the call, so the log proves both the order of
    // the steps and where they happened.
    const note = (what: string) => log.push(`${what} on ${router.current}`);
    show('match');
    wireWebUpdate({
      shell: { router },
      ready: Promise.resolve(),
      plugin: {
        info: async () => ({ nativeVersion: 1 }),
        install: async () => ({ downloaded: 0, bytes: 0 }),
        ready: async () => note('started'),
        applyNow: async () => {
          note('replaced');
          return { switched: true };
        },
      },
      check: async () => {
        note('asked');
        const manifest = { build: 'new' } as never;
        return { kind: 'decided', decision: { do: 'waiting' }, manifest, info: { nativeVersion: 1 } };
      },
    });
    // The pauses leave time for a step to come too early. Asking during the match, or replacing
    // the page in the lobby, would put a different screen name into the log.
    await pause(100);
    router.home();
    await pause(1000);
    show('boot');
    await pause(1000);
    return log;
  });
  expect(log).toEqual(['started on match', 'asked on lobby', 'replaced on boot']);
});
