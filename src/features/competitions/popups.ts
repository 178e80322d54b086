import type { AppContext } from '../../shell/context.ts';
import type { PostMatchPopup } from './after-match.ts';
import { bossWinScreen } from './boss/win-screen.ts';
import { offerLegendRematch, showBadgeMove } from './legend/dialogs.ts';
import { legendStore } from './legend/store.ts';
import { legendWheelScreen } from './legend/wheel-screen.ts';

/** Shows one of the popups after a match. Waits until a dialog has closed, but not until a screen has. */
export const showPostMatchPopup = async (game: AppContext, popup: PostMatchPopup) => {
  if (popup.kind === 'badge') return showBadgeMove(popup.move);
  if (popup.kind === 'lost') return offerLegendRematch(game, popup.rematch);
  if (popup.kind === 'bossWin') return game.router.go(bossWinScreen(game, popup.result));
  const view = legendStore.view ?? (await legendStore.load());
  game.router.go(legendWheelScreen(game, { ...popup, final: view?.final }));
};
