import type { AppContext } from '../../shell/context.ts';
import type { PostMatchPopup } from './after-match.ts';
import { bossWinScreen } from './boss/win-screen.ts';
import { offerLegendRematch, showBadgeMove } from './legend/dialogs.ts';
import { legendStore } from './legend/store.ts';
import { legendWheelScreen } from './legend/wheel-screen.ts';

/** A dialog is waited for, a screen isn't. */
export const showPostMatchPopup = async (game: AppContext, popup: PostMatchPopup) => {
  if (popup.kind === 'badge') return showBadgeMove(popup.move);
  if (popup.kind === 'lost') return offerLegendRematch(game, popup.rematch);
  if (popup.kind === 'bossWin') return game.router.go(bossWinScreen(game, popup.result));
  const view = legendStore.view ?? (await legendStore.load());
  game.router.go(legendWheelScreen(game, { ...popup, final: view?.final }));
};
