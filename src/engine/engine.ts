import { watchPowerThermal } from '../device/health.ts';
import { askScreenRate } from '../device/screen-rate.ts';
import { isWeakGpu, storedGpuName } from '../device/tier.ts';
import { shareRendererWithBoxShow } from '../features/locker/box-show/shared.ts';
import { paceForBackdrop } from '../shell/backdrop.ts';
import type { AppContext, Place, Shell } from '../shell/context.ts';
import { FrameRateGovernor } from '../shell/pacing/governor.ts';
import type { FramePacer } from '../shell/pacing/pacer.ts';
import { recordFrame } from '../shell/reports.ts';
import type { GamePage } from '../start/page.ts';
import { StadiumAmbientFx } from '../world/air/ambient.ts';
import { BlobShadows } from '../world/air/blob-shadows.ts';
import { applyShadowCameraPreset } from '../world/air/sun-shadows.ts';
import { firstStadium } from '../world/stadium/looks.ts';
import { setShadowsNodeVisible } from '../world/stadium/shadow-plane.ts';
import { renderOutsideLoop } from '../world/stage/current.ts';
import { createGraphics } from './graphics.ts';
import { installRenderLoop } from './loop.ts';
import { memoryReleasers, releaseOnScreenChanges, watchMemoryPressure } from './memory.ts';
import { makeRenderer, makeScene } from './scene.ts';

export type Engine = ReturnType<typeof startEngine>;

/** The renderer, its scene and the loop that draws it: an empty sky until the game is put in. */
export const startEngine = (shell: Shell, { canvas }: GamePage, pacer: FramePacer) => {
  const { router, prefs } = shell;
  const renderer = makeRenderer(canvas, prefs.graphics);
  const gpuName = storedGpuName();
  const { scene, sun, camera } = makeScene();
  const blobShadows = new BlobShadows();
  const ambient = new StadiumAmbientFx();
  ambient.setModel(firstStadium);
  scene.add(blobShadows.group, ambient.points);
  const governor = new FrameRateGovernor(pacer, isWeakGpu(gpuName));
  const frameCallbacks = new Set<(dt: number) => void>();
  let game: AppContext | null = null;
  let place: Place = 'lobby';

  const parts = {
    prefs,
    router,
    renderer,
    scene,
    camera,
    sun,
    pacer,
    governor,
    blobShadows,
    ambient,
    frameCallbacks,
    place: () => place,
    game: () => game,
    loaded: () => game !== null,
    recordFrame,
  };
  const { applyPrefs, applyPixelRatio, applyAmbientQuality } = createGraphics(parts);
  shell.applyPrefs = applyPrefs;
  governor.onScaleChange = () => {
    applyPixelRatio(false);
    renderOutsideLoop(renderer, scene, camera); // A canvas of another size is empty until it is drawn again.
    pacer.requestDraw();
  };
  applyPrefs();
  pacer.pace = 'paused'; // Nothing is worth a frame until the game is in, and loading needs the time.
  shareRendererWithBoxShow(renderer, () => pacer.requestDraw());
  releaseOnScreenChanges(parts);
  installRenderLoop({ ...parts, applyPrefs });

  addEventListener('resize', () => {
    applyPixelRatio();
    pacer.requestDraw();
    if (place === 'match') game?.play.resize();
    else game?.row.resize(innerWidth / innerHeight);
  });
  watchMemoryPressure({ releasers: memoryReleasers, matchActive: () => place === 'match' });
  askScreenRate(governor.reason);
  governor.onChange = (_, reason) => askScreenRate(reason);
  watchPowerThermal(({ powerSave, thermalStatus, headroom }) => {
    governor.setDeviceHealth(powerSave, thermalStatus, headroom);
    applyAmbientQuality();
  });

  return {
    renderer,
    scene,
    camera,
    ambient,

    /** Switches the scene between what stands in the lobby and what is played on the pitch. */
    show(next: Place) {
      place = next;
      const inMatch = place === 'match';
      const { row, play } = game!;
      const { group } = play;
      row.group.visible = row.enabled = !inMatch;
      group.visible = inMatch;
      // Even unseen, its figures would have every bone put in place for each frame.
      if (inMatch && !game!.play.standIn) scene.add(group);
      else scene.remove(group);
      applyShadowCameraPreset(sun, place);
      const { enabled } = renderer.shadowMap;
      setShadowsNodeVisible(scene, enabled);
      blobShadows.setEnabled(!enabled);
      if (!inMatch) {
        governor.setBurst(false);
        row.resize(innerWidth / innerHeight);
      }
      pacer.requestDraw();
    },

    onFrame(callback: (dt: number) => void) {
      frameCallbacks.add(callback);
      return () => void frameCallbacks.delete(callback);
    },

    /** From here on the loop drives the game as well. */
    drive(loaded: AppContext) {
      game = loaded;
      pacer.pace = paceForBackdrop(router.top?.backdrop ?? 'clear');
    },
  };
};
