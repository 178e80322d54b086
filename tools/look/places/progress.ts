// npm run look -- progress                    every screen of gifts, mail, tasks, training, pass and wheels
// npm run look -- progress 640x320 pass spin  those whose names hold these words, in a window of that size
import { sql } from '../../../server/frame/database.ts';
import { setMaintenance } from '../../../server/frame/maintenance.ts';
import { daysOf } from '../../../server/locker/things.ts';
import { count } from '../../../server/players/counts.ts';
import { findByIdOrName, playerOf } from '../../../server/players/players.ts';
import { addPassPoints } from '../../../server/progress/pass/points.ts';
import { seasonOf } from '../../../server/progress/pass/season.ts';
import { placesOf, wheelCalendars } from '../../../server/progress/wheels/places.ts';
import { grant } from '../../../server/rewards/grant.ts';
import { mail } from '../../../server/rewards/mail.ts';
import { dayMs, month } from '../../../src/rules/calendar.ts';
import type { FeatureName } from '../../../src/shell/feature-names.ts';
import type { Game } from '../../browser/driver.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLobby } from '../../browser/lobby.ts';
import type { Place } from '../studio.ts';

/**
 * Brings the game to one view after another by short lists of steps and takes a picture of each. A
 * step gets the game and the player's id: some act on the page, some change what the server
 * answers, others write straight into the server's data. The entries of `views` share one player
 * and one page, so what a step stores for the player is still there for later views, and their
 * order matters. `ownViews` get a new game each. Before each view `backToLobby` drops the changed
 * answers and closes what is open.
 */
type Step = (game: Game, player: string) => unknown;

/**
 * Only builds the step; the feature opens when the step runs. `as never` switches off the type
 * check of `args`, so they must be matched to the feature by hand.
 */
const open =
  (name: FeatureName, args?: object): Step =>
  game =>
    openFeature(game, name, args as never);

/**
 * Looks only at visible matches and takes the first, so a hidden copy of the same button doesn't
 * catch the tap.
 */
const tap =
  (selector: string): Step =>
  game =>
    game.tap(game.page.locator(`${selector} >> visible=true`).first());

/**
 * Waits until the first match is visible. Used between steps where the next one needs something
 * that appears late.
 */
const see =
  (selector: string): Step =>
  ({ page }) =>
    page.locator(selector).first().waitFor();

/**
 * Waits until the element has left the page altogether; being hidden isn't enough. The `tasks`
 * view uses it to let the banner go before it opens the screen.
 */
const gone =
  (selector: string): Step =>
  ({ page }) =>
    page.locator(selector).waitFor({ state: 'detached' });

/** Changes the server's answers on one path until the picture is taken. Without a change they fail. */
const answer =
  (path: string, change?: object): Step =>
  ({ page }) =>
    page.route(new RegExp(`:\\d+/${path}(\\?|$)`), async route =>
      change
        ? route.fulfill({ json: { ...(await (await route.fetch()).json()), ...change } })
        : route.abort(),
    );

/**
 * Raises the player's counts on the server, as if matches had been played. The cast is only for
 * the compiler, since `Object.entries` turns the keys into plain strings; at run time each deed
 * keeps its own name.
 */
const playedWell: Step = (_, player) => {
  for (const [deed, amount] of Object.entries({ plays: 5, wins: 2, goals: 12, saves: 4, items: 1 } as const))
    count(player, deed as 'plays', amount);
};

/**
 * Sends the player a league prize with gold, cash, a key and a shirt. Each run adds another mail,
 * so by `celebration` a full run has sent two to the shared player.
 */
const post: Step = (_, player) => {
  const prize = {
    gold: 300,
    cash: 180,
    keys: 1,
    items: [{ item: 'kit-025', tier: 'legend' as const, number: 10 }],
  };
  mail(
    player,
    'fanLeague.prize',
    { league: 'league_3', place: 1, week: 'week:2026-W51', part: 'shirt', tier: 'legend' },
    prize,
  );
};

/**
 * Sets the expiry of the mails with odd ids to a day ago and leaves the even ones as they are, so
 * the inbox can show both kinds. The player must already have mail, because this sends none.
 */
const ranOut: Step = (_, player) =>
  sql.run('UPDATE mails SET expires_at = ? WHERE player = ? AND id % 2', Date.now() - dayMs, player);

/**
 * Adds to the points that the player already has, so running it twice for one player would give
 * 820.
 */
const climbed: Step = (_, player) => addPassPoints(player, 410);
/** Makes the server believe that it is a theme's second month. */
const hasPassSet: Step = (_, player) => {
  const { set, themeEndsAt } = seasonOf(month.at(Date.now()));
  // Rounded up, so that the things last at least until the theme ends: with 40.2 days left they
  // get 41, while 40 would run out too early.
  const days = Math.ceil((themeEndsAt - Date.now()) / dayMs);
  // Only things that `daysOf` gives days for get a limit; for the others the spread adds nothing.
  grant(player, { items: set.items.map(({ id }) => ({ item: id, ...(daysOf(id) && { days }) })) }, 'look');
};

/** For good: a wheel locks nothing that the player has only for some days. */
const hasWheelsLook: Step = (_, player) => {
  // Reads the coupon wheel as it stands now for this player, and expects a place of kind `look` on
  // it.
  const places = placesOf('coupon', wheelCalendars.coupon.at(Date.now()), playerOf(player));
  grant(player, places.find(({ kind }) => kind === 'look')!.reward, 'look');
  // Comes after the grant so that the new copy is covered too. It lifts the limit from every copy
  // the player has, not just from the wheel's.
  sql.run('UPDATE copies SET expires_at = NULL WHERE player = ?', player);
};

/**
 * Laid over the real answer for the pass, so only the tasks become empty and the rest of the
 * screen keeps its data.
 */
const noPassTasks = { daily: { endsAt: 0, tasks: [] }, weeks: [] };

/** Each view begins in the lobby. Those of failures stand first, before the page has stored any answers. */
const views: Record<string, Step[]> = {
  'daily-failed': [answer('daily'), open('daily')],
  'daily-classic': [answer('daily', { auto: false, claimedToday: false }), open('daily', { auto: true })],
  daily: [open('daily')],
  'daily-month': [open('daily'), tap('.pg-daily-foot .ui-btn')],
  'tasks-failed': [answer('tasks'), open('tasks')],
  'tasks-empty': [answer('tasks', { tasks: [], bonus: undefined }), open('tasks')],
  banner: [(_, player) => count(player, 'mostFans', 200), see('.pg-banner')],
  tasks: [playedWell, see('.pg-banner'), gone('.pg-banner'), open('tasks')],
  'tasks-week': [open('tasks'), tap('.ui-tab:last-child')],
  'inbox-failed': [answer('inbox'), open('inbox')],
  'inbox-empty': [answer('inbox', { items: [] }), open('inbox')],
  inbox: [post, open('inbox')],
  celebration: [post, open('inbox'), tap('.pg-reader .main')],
  bank: [open('bank')],
  'training-failed': [answer('training'), open('training')],
  training: [open('training')],
  'training-go': [open('training'), tap('.train-actions .main'), see('.train-change')],
  'pass-failed': [answer('pass'), open('pass')],
  pass: [climbed, open('pass')],
  'pass-tasks': [open('pass'), tap('.ui-rail button:last-child')],
  'pass-try': [
    open('pass'),
    tap('.ps-try-btn'),
    tap('.ps-try-which .ui-tab:last-child'),
    ({ page }) => page.waitForTimeout(6000),
  ],
  'pass-buy': [open('pass'), tap('.ps-sum .buy')],
  'pass-bought': [open('pass'), tap('.ps-sum .buy'), tap('.live-dialog .buy')],
  'wheel-failed': [answer('chance/chip'), open('wheel')],
  wheel: [open('wheel'), see('.ch1-ring')],
  'wheel-coupon': [open('wheel', { tab: 'coupon' }), see('.ch1-ring')],
  'wheel-golden': [open('wheel', { tab: 'golden' }), see('.ch1-ring')],
  'wheel-chances': [open('wheel', { tab: 'golden' }), tap('.ch1-end > .ui-btn')],
  'wheel-yours': [
    hasWheelsLook,
    open('wheel', { tab: 'coupon' }),
    see('.ch1-place.locked'),
    tap('.ch1-end > .ui-btn'),
  ],
  'wheel-won': [open('wheel'), tap('.ch1-spin'), see('.ch1-won')],
  'too-old': [open('maintenance', { kind: 'tooOld', minClient: '2.1.0' })],
  maintenance: [
    () => setMaintenance(Date.now() + 600_000),
    open('maintenance', { kind: 'maintenance', until: Date.now() + 600_000 }),
  ],
};

/** These views need a player or a page of their own. */
const ownViews: Record<string, { level: number; steps: Step[] }> = {
  'wheel-locked': { level: 2, steps: [open('wheel')] },
  'inbox-expired': { level: 18, steps: [ranOut, open('inbox'), tap('.pg-mail:nth-child(2)')] },
  'pass-again': { level: 20, steps: [hasPassSet, climbed, open('pass')] },
  'pass-again-buy': { level: 19, steps: [hasPassSet, open('pass'), tap('.ps-sum .buy')] },
  'pass-empty': {
    level: 5,
    steps: [answer('pass', noPassTasks), open('pass'), tap('.ui-rail button:last-child')],
  },
};

/** Makes the daily gift look taken, so that it doesn't open by itself in the lobby. */
const holdGiftBack = async (page: Game['page']) => {
  // Answers without asking the server, so the gift itself stays unclaimed there. The route holds
  // until the page's routes are removed.
  await page.route('**/daily', route => route.fulfill({ json: { claimedToday: true } }));
};

/**
 * Clears up after the view before. The old answers go first, then the gift is held back while the
 * lobby returns, as it would otherwise open by itself and cover it. The last `unrouteAll` has to
 * come before the view's steps, or the daily views would get the held-back answer instead of the
 * real one.
 */
const backToLobby = async ({ page }: Game) => {
  await page.unrouteAll();
  await holdGiftBack(page);
  // Presses Escape again and again until no dialog, party or screen other than the lobby is left,
  // because several can lie on top of each other. The pause gives one time to close before the
  // next count.
  while (await page.locator('.live-modal, .pg-party, .live-screen:not([data-screen="lobby"])').count()) {
    await page.keyboard.press('Escape');
    await page.waitForTimeout(300);
  }
  await page.waitForTimeout(900);
  await page.unrouteAll();
};

const progress: Place = async (studio, about) => {
  // A word such as `640x320` is the window's size, wherever it stands among the words. Without one
  // the studio's own size is used.
  const size = about.find(word => /^\d+x\d+$/.test(word));
  const [width, height] = size?.split('x').map(Number) ?? [studio.size.width, studio.size.height];
  // The size has to be taken out here, or it would count as a word to search for and match no
  // view.
  const words = about.filter(word => word !== size);
  // Part of a name is enough: `pass` also picks `pass-tasks` and `wheel-yours` is found by
  // `yours`.
  const isWanted = (name: string) => words.length === 0 || words.some(word => name.includes(word));

  // Plays the wanted views of one list with one player in one game. If none is wanted it returns
  // before a game is started, which keeps a run for a few words short.
  const visit = async (name: string, level: number, all: Record<string, Step[]>) => {
    const wanted = Object.entries(all).filter(([view]) => isWanted(view));
    if (wanted.length === 0) return;
    const player = { name, nation: 'pt', level, gold: 2480, cash: 735, chips: 3, coupons: 75 };
    const game = await studio.game({ width, height, player, gift: true, prepare: holdGiftBack });
    await enterLobby(game);
    for (const [view, steps] of wanted) {
      await backToLobby(game);
      // Steps run strictly one after another. The player is looked up by name, so two games of one
      // run must not use the same name.
      for (const step of steps) await step(game, findByIdOrName(name)!.id);
      await game.page.waitForTimeout(1500);
      // The size becomes part of the picture's name, as in `progress-pass-640x320`, so pictures of
      // different sizes don't replace each other.
      await studio.save(game.page, `progress-${view}${size ? `-${size}` : ''}`);
    }
    await game.close();
  };

  // The level is also part of the player's name, so each of these views needs a level of its own;
  // a second view with level 18 would meet the player of the first.
  for (const [view, { level, steps }] of Object.entries(ownViews))
    await visit(`Mira ${level}`, level, { [view]: steps });
  // Comes last because its final view puts the server into maintenance, and nothing is visited
  // after that.
  await visit('Mira Vale', 21, views);
};
export default progress;
