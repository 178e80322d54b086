import { watchPowerThermal } from '../device/health.ts';
import { askScreenRate } from '../device/screen-rate.ts';
import { isWeakGpu, storedGpuName } from '../device/tier.ts';
import { paceForBackdrop } from '../shell/backdrop.ts';
import type { Place, Shell } from '../shell/context.ts';
import { FrameRateGovernor } from '../shell/pacing/governor.ts';
import type { FramePacer } from '../shell/pacing/pacer.ts';
import { recordFrame } from '../shell/reports.ts';
import { StadiumAmbientFx } from '../world/air/ambient.ts';
import { BlobShadows } from '../world/air/blob-shadows.ts';
import { applyShadowCameraPreset } from '../world/air/sun-shadows.ts';
import { firstStadium } from '../world/stadium/looks.ts';
import { setShadowsNodeVisible } from '../world/stadium/shadow-plane.ts';
import { renderOutsideLoop, stage } from '../world/stage/current.ts';
import { inFrame } from './frame.ts';
import { createGraphics } from './graphics.ts';
import { installRenderLoop } from './loop.ts';
import { releaseOnScreenChanges, watchMemoryPressure } from './memory.ts';
import { memoryReleasers } from './release.ts';
import { makeRenderer, makeScene } from './scene.ts';
import type { World } from './world.ts';

export type Engine = ReturnType<typeof startEngine>;

/** Makes the renderer, its scene and the loop that draws it. The scene is an empty sky until a world is put in. */
export const startEngine = (shell: Shell, canvas: HTMLCanvasElement, pacer: FramePacer) => {
  const { router, prefs } = shell;
  const renderer = makeRenderer(canvas, prefs.graphics);
  const gpuName = storedGpuName();
  const { scene, sun, camera } = makeScene();
  const blobShadows = new BlobShadows();
  const ambient = new StadiumAmbientFx();
  ambient.setModel(firstStadium);
  scene.add(blobShadows.group, ambient.points);
  const governor = new FrameRateGovernor(pacer, isWeakGpu(gpuName));
  let world: World | null = null;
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
    place: () => place,
    world: () => world,
    loaded: () => world !== null,
    recordFrame,
  };
  const { applyPrefs, applyPixelRatio, applyAmbientQuality } = createGraphics(parts);
  shell.applyPrefs = applyPrefs;
  governor.onScaleChange = () => {
    applyPixelRatio(false);
    renderOutsideLoop(renderer, scene, camera); // A canvas that changes its size is empty until it is drawn again.
    pacer.requestDraw();
  };
  applyPrefs();
  pacer.pace = 'paused'; // There is nothing to see until the world is in, and loading needs the time.
  releaseOnScreenChanges(parts);
  router.onChange(() => {
    if (stage()?.drewPart) pacer.requestDraw();
  });
  installRenderLoop({ ...parts, applyPrefs });

  addEventListener('resize', () => {
    applyPixelRatio();
    pacer.requestDraw();
    world?.resize();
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
      world?.show(next);
      applyShadowCameraPreset(sun, place);
      const { enabled } = renderer.shadowMap;
      setShadowsNodeVisible(scene, enabled);
      blobShadows.setEnabled(!enabled);
      if (place === 'lobby') governor.setBurst(false);
      pacer.requestDraw();
    },

    onFrame: (callback: (dt: number) => void) => inFrame('screens', ({ dt }) => callback(dt)),

    /** Takes the loaded world, which is drawn from here on. */
    drive(loaded: World) {
      world = loaded;
      pacer.pace = paceForBackdrop(router.top?.backdrop ?? 'clear');
    },
  };
};
