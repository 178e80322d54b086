/*
 * Drives the shell page of the workshop in a real browser, partly with taps and keys as a player
 * would and partly from inside through the page's globals. A test opens its own scene with `open`,
 * which puts the new page into the shared `page`; `tap` and `sees` then work on that page, so the
 * tests have to run one after another. Answers from the server are held back or released by hand
 * through `bench`, which lets a test choose the moment at which a late answer comes. What the
 * player would notice is checked on the screen, the rest in the router, the saved settings or the
 * list of calls.
 */
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import type { Shell } from '../src/shell/context.ts';
import type { soundStats } from '../src/sound/sounds.ts';
import { hidePage } from '../tools/browser/driver.ts';
import { openWorkshop, type Workshop } from '../tools/workshop/server.ts';
import type { GameParts } from '../tools/workshop/shell.ts';

/**
 * These names exist in the page and not in the test's own process. They are declared here so that
 * the functions handed to `page.evaluate` can be type-checked; used outside such a function they
 * would be undefined.
 */
declare global {
  var shell: Shell;
  var gameParts: GameParts;
  var bench: {
    entered: number;
    calls: { line: string; body: Record<string, unknown> }[];
    /**
     * Settles the start that Play is waiting for. In the tests `false` ends in "Could not
     * connect", or in the welcome of a new player if the secret is gone, and `true` raises
     * `entered`.
     */
    answerStart(signedIn: boolean): void;
    join(): void;
    signedIn: boolean;
  };
  var __penaltySound: { report(): ReturnType<typeof soundStats> };
}

let workshop: Workshop;
let page: Page;

beforeAll(async () => {
  workshop = await openWorkshop('shell', { built: true });
});

// If opening the workshop failed, there is nothing to close, and the `?.` keeps a second error
// from covering the first.
afterAll(() => workshop?.close());

// Closes the whole context and not just the page, since the context owns the storage and the
// routes. A language or volume that one test saved must not reach the next.
afterEach(() => page?.context().close());

const phone = { width: 844, height: 390 };
const open = async (scene: string, size = phone) => {
  page = await workshop.open(`shell.html?scene=${scene}`, size);
};
/**
 * A string matches any part of a button's name, so several buttons can fit. Without `first()`
 * Playwright would refuse to click when there is more than one.
 */
const tap = async (name: string | RegExp) => {
  await page.getByRole('button', { name }).first().click();
  // The game ignores whatever comes sooner after this tap.
  await page.waitForTimeout(300);
};
/**
 * Works as an assertion without `expect`: if the text doesn't show up in time, the wait throws and
 * the test fails.
 */
const sees = (text: string | RegExp) => page.getByText(text).first().waitFor();

test('a connection that answers after the player went back leaves the title alone', async () => {
  await open('title');
  await tap('Play');
  await sees('Connecting…');
  // The handle keeps the very function that is there during this first attempt, whatever
  // `bench.answerStart` holds by the time it is called.
  const lateAnswer = await page.evaluateHandle(() => bench.answerStart);
  await tap('Back');
  await page.getByRole('button', { name: 'Play' }).waitFor();
  await lateAnswer.evaluate(answer => answer(false));
  // `count()` doesn't wait, and nothing announces that a message stays away. So the late answer
  // gets 100 ms in which it could do harm.
  await page.waitForTimeout(100);
  expect(await page.getByText('Could not connect').count()).toBe(0);

  await tap('Play');
  await page.evaluate(() => bench.answerStart(false));
  await sees('Could not connect');
  // This is the step back of the browser or phone, where the first attempt was left with the
  // button on the screen. Both must lead to the title.
  await page.evaluate(() => history.back());
  await page.getByRole('button', { name: 'Play' }).waitFor();

  await tap('Play');
  await page.evaluate(() => bench.answerStart(true));
  await page.waitForFunction(() => bench.entered === 1);
});

test('Play waits for the rest of the game, and enters once', async () => {
  await open('joining');
  await tap('Play');
  await sees('Connecting…');
  await tap('Back');
  await tap('Play');
  // Play has been tapped twice by now. If the attempt that Back gave up still counted, the game
  // would be entered twice.
  await page.evaluate(() => {
    bench.signedIn = true;
    bench.join();
  });
  await page.locator('.title.leaving').waitFor({ state: 'attached' });
  expect(await page.evaluate(() => bench.entered)).toBe(1);
});

test('a phone that the server no longer knows is asked for a new player, not told of a lost line', async () => {
  await open('title');
  await tap('Play');
  await page.evaluate(() => {
    // In the first test the same answer, `false`, leads to "Could not connect". Only the missing
    // secret makes the difference here, so it has to be gone before the answer comes.
    Object.assign(shell.session, { hasSecret: false });
    bench.answerStart(false);
  });
  await sees('Welcome!');
});

test('the splash stays three seconds, however quick the game loads', async () => {
  // The time counts from before the page opens: on a slow machine the splash may be gone when the page has loaded.
  const began = Date.now();
  await open('quick');
  // An element that is already gone counts as detached too, so this wait ends at once if the
  // splash went before the test could look.
  await page.locator('.live-splash').waitFor({ state: 'detached' });
  expect(Date.now() - began).toBeGreaterThan(3000);
  await tap('Play');
});

test('the title speaks the language that was chosen in the settings', async () => {
  await open('title');
  // As after a start on which the Persian words didn't load.
  await page.evaluate(() => {
    shell.prefs.language = 'fa';
  });
  // Reads what was stored, not what the game holds in memory. The empty object stands in while
  // nothing has been saved, so that polling gives undefined instead of throwing.
  const saved = () => page.evaluate(() => JSON.parse(localStorage['penalty.prefs'] ?? '{}').language);
  await tap('Settings');
  await page.getByRole('tab', { name: 'English' }).click();
  // Memory already says Persian, so English is chosen first. That makes the later tap on the
  // Persian tab a real change.
  await expect.poll(saved).toBe('en');
  await page.waitForTimeout(300);
  await page.getByRole('tab', { name: 'فارسی' }).click();
  await page.getByText('تنظیمات').first().waitFor();
  await page.waitForTimeout(300);
  await page.evaluate(() => shell.router.back());
  await page.getByRole('button', { name: /بازی/ }).waitFor();
  expect(await saved()).toBe('fa');
});

test('a new player picks a name and a country, and starts', async () => {
  await open('first');
  await tap('Start');
  await sees('Pick a name first.');
  const field = page.getByRole('textbox', { name: 'Your name' });
  await field.click();
  // Typed key by key and in two parts: "Al" has two letters, one too few, and "ma" makes it
  // "Alma", which is long enough to be looked up.
  await field.pressSequentially('Al');
  await sees(/Use 3 to 20 letters/);
  await field.pressSequentially('ma');
  await sees('name is free');
  await tap('Your country');
  expect(await page.getByRole('tab', { selected: true, name: 'Europe' }).count()).toBe(1);
  await page.getByRole('option', { name: 'Sweden' }).press('Enter');
  // The choice shows the new country and has the focus again, so someone who uses the keyboard
  // goes on from where they were.
  await page.locator('.country-choice :focus', { hasText: 'Sweden' }).waitFor();
  await page.waitForTimeout(300);
  await page.getByRole('tab', { name: 'Girl' }).click();
  await page.waitForTimeout(300);
  // On a slow line the player's record comes late, and they tap again.
  const signIn = await page.evaluateHandle(() => {
    // Holds back the moment at which the login is taken over. The page keeps waiting on the
    // promise, while the test gets its `resolve` through the handle and calls it after the second
    // tap.
    const { promise, resolve } = Promise.withResolvers<void>();
    const { useLogin } = shell.session;
    shell.session.useLogin = reply => promise.then(() => useLogin(reply));
    return resolve;
  });
  await tap('Start');
  // Forced, because a normal click would wait until the button can be clicked, and the tap has to
  // fall while it is busy.
  await page.locator('.first-stage .ui-btn').click({ force: true }); // It shows that it is busy.
  await signIn.evaluate(resolve => resolve());
  const sent = await page.evaluate(() =>
    bench.calls.flatMap(({ line, body }) => (line === 'POST /account/start' ? body : [])),
  );
  // A list of exactly one: a second start, sent by the second tap, would make it two and fail.
  expect(sent).toEqual([expect.objectContaining({ name: 'Alma', nation: 'se', body: 'girl' })]);
  await page.waitForFunction(() => shell.router.current === 'boot');
});

test('the finger that closes a question leaves the slider below it alone', async () => {
  await open('settings');
  const volumes = () =>
    page.locator('.live-slider').evaluateAll(all => all.map(slider => (slider as HTMLInputElement).value));
  const before = await volumes();
  await tap('Log out');
  const { x, y, width, height } = (await page.getByRole('button', { name: 'Close' }).boundingBox())!;
  // A touch at a place on the screen, not a click on an element. Whatever lies there once the
  // question has closed could receive the rest of the same touch, and a slider would jump to it.
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await page.locator('.live-modal').waitFor({ state: 'detached' });
  expect(await volumes()).toEqual(before);
});

test('on a laptop, keys move a volume for good and answer a question, whose text has no scroll bar', async () => {
  await open('settings', { width: 1280, height: 720 });
  const music = page.locator('.live-slider').first();
  const before = Number(await music.inputValue());
  await music.press('ArrowLeft');
  expect(Number(await music.inputValue())).toBe(before - 100);
  const kept = await page.evaluate(() => JSON.parse(localStorage.getItem('penalty.prefs')!).music);
  // The slider counts in thousandths of what is saved. From 700 one key press leads to 600, which
  // is stored as 0.6.
  expect(kept).toBe((before - 100) / 1000);
  await tap('Log out');
  const scrolls = (boxes: Element[]) => boxes.filter(box => box.scrollHeight > box.clientHeight).length;
  expect(await page.locator('.live-dialog-text').evaluateAll(scrolls)).toBe(0);
  await page.keyboard.press('Escape');
  await page.locator('.live-modal').waitFor({ state: 'detached' });
  // Not awaited, since `evaluate` waits for the promise that the function returns, and the
  // dialog's settles only with the answer given below.
  void page.evaluate(() => gameParts.dialog({ title: 'Ready?', actions: [{ label: 'Yes', value: true }] }));
  await sees('Ready?');
  await page.waitForTimeout(300); // A dialog ignores what comes sooner, as it wouldn't have been read.
  await page.keyboard.press('Enter');
  await page.locator('.live-modal').waitFor({ state: 'detached' });
});

test('a name that is saved late closes its own screen and no other', async () => {
  await open('account');
  await page.evaluate(() => {
    shell.session.patchMe = () => {};
    // Each saving of a profile hangs until `bench.join` is called, which is a new function for
    // each of them. Other calls are answered at once.
    shell.api.call = (async (line: string) => {
      if (line === 'POST /me/profile') await new Promise<void>(saved => (bench.join = saved));
      return { ok: true, me: {} };
    }) as never;
  });
  const save = async (name: string) => {
    await page.getByRole('textbox', { name: 'Name' }).fill(name);
    await tap('Save');
  };
  await save('Alma');
  // Another screen comes on top while the name is still being saved. The answer that is released
  // next must not close this one.
  await page.evaluate(() => shell.router.go({ id: 'match', mount: () => {} }));
  await page.evaluate(() => bench.join());
  await page.waitForTimeout(100);
  expect(await page.evaluate(() => shell.router.current)).toBe('match');
  await page.evaluate(() => shell.router.back());
  // The counterpart: now the screen that saves is the one in front, and the answer does close it.
  await save('Berta');
  await page.evaluate(() => bench.join());
  await page.waitForFunction(() => shell.router.current === 'boot');
});

test('the page starts afresh also when a dialog has only just closed', async () => {
  await open('title');
  await page.evaluate(() => {
    // A mark on the global object doesn't survive a reload, so its absence later proves that the
    // page is a new one.
    Object.assign(globalThis, { old: true });
    void gameParts
      .dialog({ title: 'Log out?', actions: [{ label: 'Yes', value: true }] })
      .then(gameParts.reloadPage);
  });
  await tap('Yes');
  await page.waitForFunction(() => !('old' in globalThis));
});

test('a step back still closes a dialog after a reload in the middle of such a step', async () => {
  await open('title');
  const ask = (title: string) => page.evaluate(title => void gameParts.dialog({ title, actions: [] }), title);
  const isOpen = (title: string) => page.getByText(title).first().isVisible();
  // The second round starts from the history that the first one left behind, with its interrupted
  // step.
  for (let round = 0; round < 2; round++) {
    await ask('One?');
    await page.waitForTimeout(300);
    // The wait for `load` has to be set up before the reload starts, or the event could pass
    // unheard.
    await Promise.all([
      page.waitForEvent('load'),
      page.evaluate(() => {
        // `history.back()` only asks for the step, which happens later. The reload on the next
        // line therefore begins while the step is still under way.
        history.back();
        location.reload();
      }),
    ]);
    await page.getByRole('button', { name: 'Play' }).waitFor();
    await ask('Two?');
    await sees('Two?');
    await page.evaluate(() => history.back());
    await expect.poll(() => isOpen('Two?')).toBe(false);
  }
});

test('"You were logged out" outlasts a change of screen, and stays away once it is answered', async () => {
  await open('title');
  const changeScreen = (id: string) =>
    page.evaluate(id => shell.router.go({ id, backdrop: 'blur', mount: () => () => {} }), id);
  await page.evaluate(() => {
    const answered = gameParts.tellLostAccount(shell.nav)('ana');
    void answered.then(() => Object.assign(globalThis, { answered: true }));
  });
  await sees('You were logged out');
  const first = await page.getByText('You were logged out').first().elementHandle();
  await changeScreen('lobby');
  // Waits until the first message has left the document. Otherwise the next check could be
  // satisfied by the old element, just before it goes away with its screen.
  await page.waitForFunction(title => !title?.isConnected, first);
  await sees('You were logged out');
  await page.waitForTimeout(300);
  await tap('Later');
  await page.waitForFunction(() => 'answered' in globalThis);
});

test('a move code whose answer was lost is the same move when its sheet is opened again', async () => {
  await open('title');
  for (const tries of [1, 2]) {
    await page.evaluate(() => gameParts.migrateLoginDialog(shell, () => {}));
    await page.getByPlaceholder('XXXX-XXXX-XXXX-XXXX').fill('ABCD-EFGH-JKLM-NPQR');
    await page.waitForTimeout(300);
    await page.locator('.old-account .shell-card:last-child > button').click();
    // `bench.calls` grows over both rounds, so the round's number is also the count to wait for.
    // The sheet is closed only once the request has gone out.
    await page.waitForFunction(count => bench.calls.length === count, tries);
    await page.evaluate(() => history.back());
    await page.locator('.old-account').waitFor({ state: 'detached' });
  }
  const [first, second] = await page.evaluate(() => bench.calls);
  // Without this check two calls that both lack an id would count as the same move.
  expect(first?.body.requestId).toBeTruthy();
  expect(second).toEqual(first);
});

test('a text is copied also over plain http, and a number field takes Persian digits', async () => {
  await open('title');
  await page.evaluate(() => {
    const { button, copyToClipboard, h, input, sheet } = gameParts;
    // The browser offers this property through a getter on the prototype, so it is covered by one
    // on the object itself. Undefined is also what a page over plain http finds.
    Object.defineProperty(navigator, 'clipboard', { value: undefined });
    // Three Persian digits, a hyphen and two Arabic ones: the field has to turn both kinds into 0
    // to 9 and drop the hyphen, which gives 40842.
    const copy = button('Copy it', { onTap: () => copyToClipboard('۴۰۸-٤٢') });
    sheet(h('div', null, input({ kind: 'number', label: 'Amount' }).el, copy), { title: 'Numbers' });
  });
  await sees('Copy it');
  await page.waitForTimeout(300);
  await tap('Copy it');
  await sees('Copied');
  const field = page.getByRole('textbox', { name: 'Amount' });
  await field.click();
  await field.press('ControlOrMeta+v');
  expect(await field.inputValue()).toBe('40842');
});

/** A tenth of a second of silence, which the browser decodes whatever the file is called. */
const silence = () => {
  // 800 samples of two bytes each; at 8000 samples a second that is a tenth of a second.
  const samples = Buffer.alloc(1600);
  const head = Buffer.alloc(44);
  head.write('RIFF', 0);
  // A RIFF size leaves out the first eight bytes: the whole has 44 + 1600 = 1644 bytes, and 1636
  // is written.
  head.writeUInt32LE(36 + samples.length, 4);
  head.write('WAVEfmt ', 8);
  head.writeUInt32LE(16, 16);
  head.writeUInt16LE(1, 20);
  head.writeUInt16LE(1, 22);
  head.writeUInt32LE(8000, 24);
  head.writeUInt32LE(16_000, 28);
  head.writeUInt16LE(2, 32);
  head.writeUInt16LE(16, 34);
  head.write('data', 36);
  head.writeUInt32LE(samples.length, 40);
  return Buffer.concat([head, samples]);
};

test('buttons click, locked ones refuse, and each screen has its music', async () => {
  await open('title');
  // `push` returns the new length, so only the first request of all is broken off. Its repetition
  // and the other sounds get the silence.
  const asked: string[] = [];
  await page.route('**/sounds/*.opus', route => {
    // One download breaks off at first. An audio element in its place would sound late.
    if (asked.push(route.request().resourceType()) === 1) return route.abort();
    return route.fulfill({ body: silence(), contentType: 'audio/ogg' });
  });
  await hidePage(page, true); // The player looks elsewhere while the game loads.
  await page.evaluate(() => void gameParts.wireSound(shell));
  await page.waitForFunction(() => {
    // Before the sound is wired there is no report. Then `loaded` is undefined and `files - 1` is
    // -1, which are not equal, so the wait goes on.
    const { files = 0, loaded } = globalThis.__penaltySound?.report() ?? {};
    return loaded === files - 1; // The shop's music loads when it is wanted.
  });
  // An audio element would ask with the type "media", which would show up in this set.
  expect(new Set(asked)).toEqual(new Set(['xhr']));
  // The lobby's music is already chosen while the page is hidden, but nothing sounds until the
  // player looks.
  expect(await page.evaluate(() => __penaltySound.report())).toMatchObject({
    loops: ['lobbyMusic'],
    live: 0,
  });
  await hidePage(page, false);
  await page.waitForFunction(() => __penaltySound.report().live === 1);

  const played = () => page.evaluate(() => __penaltySound.report().played);
  await tap('Settings');
  expect(await played()).toMatchObject({ button: 1 });
  await page.evaluate(() => {
    const locked = document.querySelector('.shell-row[type=button]')!;
    locked.setAttribute('data-locked', 'later');
    locked.scrollIntoView();
  });
  const tapLocked = () => page.locator('.shell-row[data-locked]').first().click({ force: true });
  const endShield = await page.evaluateHandle(() => gameParts.clickShield(60_000));
  await tapLocked(); // Ignored, and so without a sound.
  // The shield would last a minute. It is ended by hand, so that the next tap on the same row
  // counts; a sound from the ignored tap would make `refuse` 2.
  await endShield.evaluate(end => end());
  await tapLocked();
  expect(await played()).toMatchObject({ button: 1, refuse: 1 });

  await page.evaluate(() => shell.router.go({ id: 'shop', mount() {} }));
  await page.waitForFunction(() => __penaltySound.report().loops.join() === 'shopMusic');
  await page.evaluate(() => shell.router.go({ id: 'match', mount() {} }));
  await page.waitForFunction(() => __penaltySound.report().loops.length === 0);
  // The download that broke off must have been made up for, or it would be listed here.
  expect(await page.evaluate(() => __penaltySound.report().failed)).toEqual([]);
});
