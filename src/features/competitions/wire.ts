/*
 * Connects the competitions to the app: their screens, their mail texts, and the wiring of the
 * cup, the knockout and what follows a match. wireCompetitions hands the same context to each of
 * them. Screens come through dynamic imports inside their openers, so registering them doesn't
 * load their modules.
 */
import { levelRequired } from '../../panels/level-required.ts';
import { registerMailTexts } from '../../panels/mail-words.ts';
import { isBoardKind } from '../../rules/competitions/boards.ts';
import type { AppContext } from '../../shell/context.ts';
import { textCatalogue } from '../../text/index.ts';
import { toast } from '../../ui/notices/notices.ts';
import { wirePostMatch } from './after-match.ts';
import { betMailBodies, betMailTitles } from './bets/words.ts';
import { wireKnockout } from './knockout/wire.ts';
import { wireWeeklyCup } from './weekly-cup/notices.ts';

const { bet, boss101, kit } = textCatalogue;

/**
 * Gives the screen, or null once the player has been told why not. With need at 10, level 10 gets
 * in and level 9 gets the notice; when the status names no level, bets count as off. A missing
 * player has level 0, which the notice shows as 1.
 */
const openBets = async (game: AppContext, { tab }: { tab?: 'bet' | 'create' | 'mine' | 'rank' } = {}) => {
  const { session } = game;
  const need = session.status?.config.bet?.level;
  const level = session.me?.level ?? 0;
  if (need !== undefined && level >= need) return (await import('./bets/screen.ts')).betScreen(game, tab);
  if (need === undefined) toast(bet.off, 'info');
  else await levelRequired({ feature: bet.name, need, have: Math.max(1, level), ...kit.levelRequired.bet });
  return null;
};

export const wireCompetitions = (game: AppContext) => {
  const { nav } = game;
  for (const name of ['league', 'ladder', 'ranks'] as const) {
    // A rail that is missing or isn't a board's kind becomes 'league'.
    nav.registerScreen(name, async (_, args) => {
      const { boardsScreen } = await import('./boards/screen.ts');
      return boardsScreen(game, isBoardKind(args?.rail) ? args.rail : 'league');
    });
  }
  nav.registerScreen('cup', async () => (await import('./weekly-cup/screen.ts')).goalRushScreen(game));
  nav.registerScreen('champions', async () => (await import('./champions/screen.ts')).championsScreen(game));
  nav.registerScreen('boss', async () => (await import('./boss/screen.ts')).bossScreen(game));
  nav.registerScreen('legend', async () => (await import('./legend/screen.ts')).legendScreen(game));
  nav.registerScreen('bet', openBets);

  // Armbands that are missing or aren't a number count as 0.
  registerMailTexts(
    { ...betMailTitles, 'boss.slayerMail': () => boss101.slayerMailTitle },
    { ...betMailBodies, 'boss.slayerMail': ({ armbands }) => boss101.slayerMail(Number(armbands) || 0) },
  );
  wireWeeklyCup(game);
  wireKnockout(game);
  wirePostMatch(game, async popup => (await import('./popups.ts')).showPostMatchPopup(game, popup));
};
