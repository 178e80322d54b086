import { setFirstRunGame } from '../features/arrival/first-run/first-run.ts';
import { lobbyRoute } from '../features/lobby/screen.ts';
import { wireOutfits } from '../match/outfits/wire.ts';
import { chooseServerOrigin } from '../net/origin.ts';
import { startSessionSoon } from '../net/session.ts';
import type { AppContext } from '../shell/context.ts';
import { dropIntoStadium } from '../world/camera/menu-camera.ts';
import { joinFeatures } from './features.ts';
import { joinServer } from './link.ts';
import type { GamePage } from './page.ts';

/** Joins the features and the server to the loaded world. */
export const startOnline = (game: AppContext, page: GamePage) => {
  wireOutfits(game);
  setFirstRunGame(game);
  joinFeatures(game);
  void reachServer(game.session);
  joinServer(game, page);
  return {
    async enterLobby() {
      const { router } = game;
      await dropIntoStadium();
      // A match that a reload has interrupted may have come on meanwhile: the lobby must not take its place.
      while (router.root?.id === 'boot' && router.depth > 1) await nextScreen(router);
      if (router.current === 'boot') router.replace(lobbyRoute(game));
    },
  };
};

const nextScreen = (router: AppContext['router']) =>
  new Promise<void>(changed => {
    const stop = router.onChange(() => {
      stop();
      changed();
    });
  });

/** Signs a known player in; a new one is asked who he is first, by the title. */
const reachServer = async (session: AppContext['session']) => {
  if (session.hasSecret) {
    startSessionSoon(Date.now(), { newGuest: false });
    return;
  }
  await chooseServerOrigin().catch(() => {}); // The built-in server is tried all the same.
  await session.loadStatus();
};
