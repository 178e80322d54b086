// npm run look -- account            settings, registering, logging out and in again, and the downloads
// npm run look -- account old        from the first screen back to a player of the earlier game
import { addOldAccount } from '../../../server/players/old-accounts.ts';
import { slowHash } from '../../../server/players/slow-hash.ts';
import type { Game } from '../../browser/driver.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLobby } from '../../browser/lobby.ts';
import type { Place, Studio } from '../studio.ts';

/**
 * Both walks use these words: one registers with them and logs in again, the other stores the hash
 * of the password with the earlier game's player.
 */
const login = { username: 'star.player', password: 'long enough' };

/**
 * Binds the walk's helpers to one game. `shown` is a locator, looked up again at each use, so it
 * follows whichever open screen comes last in the document.
 */
const steps = (studio: Studio, { page, tap }: Game) => {
  const shown = page.locator('.live-screen:not([hidden])').last();
  const save = async (name: string, selector: string) => {
    // The selector has to name something that only the awaited screen shows, or the picture is
    // taken too early.
    await page.locator(`${selector} >> visible=true`).first().waitFor();
    await page.waitForTimeout(700);
    await studio.save(page, `account-${name}`);
  };
  return {
    shown,
    save,
    async press(selector: string) {
      // Takes the last visible match, where `save` waits for the first, so with several matches
      // the one latest in the document is tapped.
      const control = page.locator(`${selector} >> visible=true`).last();
      await control.scrollIntoViewIfNeeded();
      await tap(control);
    },
    async fill(...values: string[]) {
      // Values go to inputs by position: three values fill inputs 0, 1 and 2, and further inputs
      // stay as they are.
      for (const [index, value] of values.entries()) await shown.locator('input').nth(index).fill(value);
    },
  };
};

/**
 * One unbroken walk: each step starts on the screen the step before it left open. Registering has
 * to come before the logouts, since the later login uses the account made here.
 */
const ownAccount = async (studio: Studio) => {
  const game = await studio.game({ player: { name: 'Nils Holm', nation: 'se', level: 9, cash: 80 } });
  const { press, save, fill } = steps(studio, game);
  await enterLobby(game);
  await openFeature(game, 'settings');
  await save('settings', '.live-storage-link');
  await press('.live-storage-link');
  await save('downloads', '.live-storage');
  await press('.ui-back');
  await openFeature(game, 'account');
  await save('name', '.country-choice');
  await press('.country-choice');
  await save('countries', '.country-picker');
  await press('.country-picker [role=option]');
  await press('.ui-back');

  await openFeature(game, 'accountForms');
  await save('forms', '.forms-side');
  await fill(login.username, login.password, login.password);
  await press('.forms-side .ui-btn.main');
  await save('code', '.forms-done');
  await press('.forms-buttons .ui-btn.main');
  await openFeature(game, 'accountForms');
  await save('hub', '.forms-devices .shell-row');
  await press('.pg-hub-cols .ui-btn.wide');
  await save('logout', '.live-dialog');
  await press('.live-dialog .main');
  await save('logged-out', '.lb-hud');

  await openFeature(game, 'accountForms', { tab: 'login' });
  // Either of the two elements will do; the wait ends with the first one visible.
  await save('login', '.forms-tip, .forms-guests');
  await fill(login.username, login.password);
  await press('.forms-side .ui-btn.main');
  await save('logged-in', '.lb-hud');

  await openFeature(game, 'settings');
  await press('.settings-account .ui-btn:last-child');
  await save('settings-logout', '.live-dialog');
  await press('.live-dialog .ui-btn:first-child');
  await save('title', '.title.ready');
  await press('.title-foot > :first-child');
  await save('title-login', '.forms-guests, .forms-tip');
  for (const error of game.errors) console.error(error);
};

/**
 * Starts without a player, so the walk begins at the title screen.
 */
const oldAccount = async (studio: Studio) => {
  const game = await studio.game();
  const { press, save } = steps(studio, game);
  // The same sixteen letters are typed below in groups of four with hyphens, as the field's
  // placeholder shows them.
  const code = 'ABCDEFGHJKLMNPQR';
  const old = { nation: 'br', xp: 4000, gold: 75, cash: 3, items: [], team: null, code, codeUntil: null };
  // The account must be in place before the form is sent. It holds the hash of the password, not
  // the password itself.
  addOldAccount({ ...old, username: 'oldie', name: 'Oldie', password: await slowHash(login.password) });
  await press('.title.ready .ui-btn.main');
  await save('first', '.first-old .ui-btn');
  await press('.first-old .ui-btn');
  await save('old', '.old-account');
  await game.page.getByPlaceholder('XXXX-XXXX-XXXX-XXXX').fill('ABCD-EFGH-JKLM-NPQR');
  await press('.old-account .shell-card:last-child .ui-btn');
  await save('old-code', '.old-account-code');
  await press('.live-dialog .main');
  await save('old-lobby', '.lb-hud');
  for (const error of game.errors) console.error(error);
};

/**
 * `old` may stand anywhere among the words; other words change nothing.
 */
const account: Place = (studio, about) => (about.includes('old') ? oldAccount(studio) : ownAccount(studio));
export default account;
