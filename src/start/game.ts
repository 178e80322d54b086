import { stored } from '../base/stored.ts';
import { probeDevice } from '../device/probe.ts';
import { defaultGraphicsTier, graphicsChosenInSettings } from '../device/tier.ts';
import { startEngine } from '../engine/engine.ts';
import { wireOutfits } from '../match/outfits/wire.ts';
import { chooseServerOrigin } from '../net/origin.ts';
import { startSessionSoon } from '../net/session.ts';
import type { AppContext, Shell } from '../shell/context.ts';
import type { FramePacer } from '../shell/pacing/pacer.ts';
import { PREFS_KEY } from '../shell/prefs.ts';
import { attachMenuCamera, dropIntoStadium } from '../world/camera/menu-camera.ts';
import { nextFrame } from '../world/models/warm-up.ts';
import { wireStage } from '../world/stage/wire.ts';
import { bootLoad } from './boot-load.ts';
import { joinFeatures } from './features.ts';
import type { GamePage } from './page.ts';

/** Brings up the 3D engine and the world behind the title, and hands them to the features. */
export const startGame = async (shell: Shell, page: GamePage, pacer: FramePacer) => {
  const { prefs, nav, session } = shell;
  if (!graphicsChosenInSettings(stored(PREFS_KEY).get())) prefs.graphics = defaultGraphicsTier(probeDevice());

  const engine = startEngine(shell, page, pacer);
  const loaded = await bootLoad(engine, shell);

  const { renderer, scene, camera, show, onFrame } = engine;
  const game: AppContext = {
    ...shell,
    ...loaded,
    renderer,
    scene,
    camera,
    canvas: page.canvas,
    show,
    onFrame,
  };
  engine.drive(game);
  show('lobby');
  game.row.enabled = false; // Until the lobby's screen is there.
  nav.attach(game);
  attachMenuCamera(game);
  wireStage(game);
  wireOutfits(game);
  joinFeatures(game);
  void fadeIn(page.canvas);
  void reachServer(session);
  void import('./link.ts').then(({ joinServer }) => joinServer(game, page));

  // Only now: the first frame doesn't need the lobby's screen, but the title must not offer a way into nothing.
  const { lobbyRoute } = await import('../features/lobby/screen.ts');
  return {
    async enterLobby() {
      await dropIntoStadium();
      shell.router.replace(lobbyRoute(game));
    },
  };
};

/** Signs a known player in; a new one is asked who he is first, by the title. */
const reachServer = async (session: Shell['session']) => {
  if (session.hasSecret) {
    startSessionSoon(Date.now(), { newGuest: false });
    return;
  }
  await chooseServerOrigin().catch(() => {}); // The built-in server is tried all the same.
  await session.loadStatus();
};

/** The first frames may still lack something: they are drawn unseen. */
const fadeIn = async (canvas: HTMLCanvasElement) => {
  await nextFrame();
  await nextFrame();
  canvas.classList.remove('loading');
};
