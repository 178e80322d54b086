/*
 * Connects the progress features to the shell: badge followers, texts for reward mails,
 * achievement banners, the daily offer, and the routes to their screens and sheets. The routes are
 * registered as functions with a dynamic import, so a screen's code loads when its function is
 * called and not at the start.
 */
import { hub } from '../../net/hub.ts';
import { prizeMailBodies, prizeMailTitles } from '../../panels/boards/mails.ts';
import { registerMailTexts } from '../../panels/mail-words.ts';
import type { AppContext } from '../../shell/context.ts';
import { textCatalogue } from '../../text/index.ts';
import { wireAchievements } from './achievement-banners/wire.ts';
import { followBadges, followFreeSpin } from './badges.ts';
import { wireDaily } from './daily/daily.ts';

/** Adds the features that reward a player for coming back: gifts, tasks, achievements, the pass and their like. */
export const wireProgress = (game: AppContext) => {
  const { nav, router } = game;
  followBadges(game);
  followFreeSpin(game);
  registerMailTexts(prizeMailTitles, prizeMailBodies);
  registerMailTexts({
    'tasks.day': () => textCatalogue.progressTexts.tasks.fromDaily,
    'tasks.week': () => textCatalogue.progressTexts.tasks.fromWeekly,
  });
  // The inner call runs first: wireAchievements has its banners set up before wireDaily gets what
  // it returns.
  const daily = wireDaily(game, wireAchievements(game, hub));
  // The notice that the server is closed may have opened over the lobby already.
  nav.onLobby(() => router.current === 'lobby' && daily.offerSoon());
  // A change to no player offers nothing.
  nav.onSession(player => player && daily.offerSoon());

  nav.registerScreen('inbox', async () => (await import('./inbox/screen.ts')).inboxScreen(game));
  // A sheet's loader resolves to a function that opens it, while a screen's loader resolves to the
  // screen itself.
  nav.registerSheet('tasks', async () => {
    const { openTasks } = await import('./tasks/sheet.ts');
    return () => openTasks(game);
  });
  nav.registerSheet('bank', async () => {
    const { openBank } = await import('./bank/sheet.ts');
    return () => openBank(game);
  });
  nav.registerScreen('pass', async () => (await import('./pass/screen.ts')).passScreen(game));
  nav.registerScreen('training', async () => (await import('./training/screen.ts')).trainingScreen(game));
  nav.registerScreen('wheel', async (_, args) =>
    (await import('./wheels/screen.ts')).wheelScreen(game, args),
  );
};
