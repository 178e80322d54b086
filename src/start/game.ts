import { stored } from '../base/stored.ts';
import { probeDevice } from '../device/probe.ts';
import { defaultGraphicsTier, graphicsChosenInSettings } from '../device/tier.ts';
import { startEngine } from '../engine/engine.ts';
import { wireAccount } from '../features/account/wire.ts';
import { wirePractice } from '../features/play/practice/wire.ts';
import { wireSettings } from '../features/settings/wire.ts';
import { wireItems } from '../items/wire.ts';
import type { AppContext, Shell } from '../shell/context.ts';
import { wireLostGraphics } from '../shell/lost-graphics.ts';
import type { FramePacer } from '../shell/pacing/pacer.ts';
import { PREFS_KEY } from '../shell/prefs.ts';
import { wireMouseScrolling } from '../ui/mouse-scrolling.ts';
import { attachMenuCamera } from '../world/camera/menu-camera.ts';
import { nextFrame } from '../world/models/warm-up.ts';
import { wireStage } from '../world/stage/wire.ts';
import { bootLoad } from './boot-load.ts';
import type { GamePage } from './page.ts';
import { makeWorld } from './world.ts';

/** Starts the 3D engine, loads the world behind the title, and hands both to the features. */
export const startGame = async (shell: Shell, page: GamePage, pacer: FramePacer) => {
  const { prefs, nav } = shell;
  if (!graphicsChosenInSettings(stored(PREFS_KEY).get())) prefs.graphics = defaultGraphicsTier(probeDevice());

  wireMouseScrolling();
  wireItems();
  const engine = startEngine(shell, page.canvas, pacer);
  wireLostGraphics(page.canvas);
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
  engine.drive(makeWorld(game));
  show('lobby');
  game.row.enabled = false; // Until the lobby's screen shows.
  attachMenuCamera(game);
  wireStage(game);
  wireSettings(game);
  wireAccount(game);
  wirePractice(game);

  // The title and practice work from here on. What "Play" needs loads next, but only once the first frames have
  // been drawn, so that it doesn't delay them.
  const online = fadeIn(page.canvas)
    .then(() => import('./online.ts'))
    .then(({ startOnline }) => startOnline(game, page));
  nav.attach(game, online);
  return { online };
};

/** Shows the 3D picture from the third frame on, because something may still be missing in the first two. */
const fadeIn = async (canvas: HTMLCanvasElement) => {
  await nextFrame();
  await nextFrame();
  canvas.classList.remove('loading');
};
