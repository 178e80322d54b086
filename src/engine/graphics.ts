/*
 * Carries the player's settings over to the renderer, the lights, the shaders, the textures and
 * the page. `applyPrefs` redoes all of it in a fixed order, while the pixel ratio and the ambient
 * effects can also be renewed alone, when the governor's scale or the device's health changes.
 * They share one memory figure, read at creation, and the ratio last applied.
 */
import type { Camera, DirectionalLight, Scene, WebGLRenderer } from 'three';
import {
  anisotropyLevel,
  deviceMemoryGb,
  effectsQuality,
  graphicsPresets,
  isLowEndDevice,
  isMobileDevice,
  lambertStadiumWanted,
  renderPixelRatio,
  resolutionScale,
  shadowsEnabled,
  storedGpuName,
  stripPbrMapsWanted,
} from '../device/tier.ts';
import type { Place } from '../shell/context.ts';
import { applyLanguage } from '../shell/language.ts';
import type { FrameRateGovernor } from '../shell/pacing/governor.ts';
import type { FramePacer } from '../shell/pacing/pacer.ts';
import type { Prefs } from '../shell/prefs.ts';
import type { StadiumAmbientFx } from '../world/air/ambient.ts';
import type { BlobShadows } from '../world/air/blob-shadows.ts';
import { setGltfShaderTier } from '../world/models/material-tiers.ts';
import { setTextureAnisotropy } from '../world/models/textures.ts';
import { warmUp } from '../world/models/warm-up.ts';
import { setShadowsNodeVisible } from '../world/stadium/shadow-plane.ts';
import { detailApplied, graphicsLost } from './detail.ts';
import type { World } from './world.ts';

export type GraphicsParts = {
  prefs: Prefs;
  renderer: WebGLRenderer;
  scene: Scene;
  camera: Camera;
  sun: DirectionalLight;
  pacer: FramePacer;
  governor: FrameRateGovernor;
  blobShadows: BlobShadows;
  ambient: StadiumAmbientFx;
  /**
   * Place and world are functions because both change after these parts are put together.
   */
  place(): Place;
  /** null while it loads. */
  world(): World | null;
};

/** Puts the player's settings into effect. */
export const createGraphics = (parts: GraphicsParts) => {
  const { prefs, renderer, scene, camera, sun, pacer, governor, blobShadows, ambient } = parts;
  const root = document.documentElement;
  const memoryGb = deviceMemoryGb();
  let lastRatio = 0;

  /** With `resizeCanvas` false only the sharpness changes, and a change too small to see is left out. */
  const applyPixelRatio = (resizeCanvas = true) => {
    const preset = graphicsPresets[prefs.graphics];
    const gpu = storedGpuName();
    const base = renderPixelRatio(preset, devicePixelRatio, innerHeight, isMobileDevice(), gpu, memoryGb);
    const lowest = resolutionScale(gpu, memoryGb);
    const { scale } = governor;
    // The floor matters only while the governor scales down. With a base of 1.5, a scale of 0.5
    // and a weak GPU's floor of 0.8, 0.75 is raised to 0.8.
    const ratio = scale < 1 ? Math.max(lowest, Math.min(base, base * scale)) : base;
    // `lastRatio` moves only when a ratio is applied, so tiny steps add up until they count. A
    // resize always goes on, since the window can change at the same ratio.
    if (!resizeCanvas && Math.abs(ratio - lastRatio) < 0.005) return;
    lastRatio = ratio;
    renderer.setPixelRatio(ratio);
    // The drawing buffer follows the ratio either way. The last argument decides whether three.js
    // also writes the canvas's size into its style.
    renderer.setSize(innerWidth, innerHeight, resizeCanvas);
  };

  const applyAmbientQuality = () => {
    const quality = effectsQuality(prefs.graphics, memoryGb);
    const hot = governor.thermalStatus >= 2 || governor.thermalHeadroom >= 0.85;
    // Heat only takes 'high' down to 'lite'; 'lite' and 'off' stay. The settings are asked anew
    // each time, so a cooled device gets 'high' back on the next call.
    ambient.setQuality(quality === 'high' && hot ? 'lite' : quality);
  };

  const applyShadows = (): { changed: boolean } => {
    const on = shadowsEnabled(prefs.graphics, memoryGb);
    // Must be compared before the two assignments below, or no change would ever be seen.
    const changed = sun.castShadow !== on || renderer.shadowMap.enabled !== on;
    sun.castShadow = on;
    renderer.shadowMap.enabled = on;
    setShadowsNodeVisible(scene, on);
    // Blob shadows stand in exactly when real ones are off.
    blobShadows.setEnabled(!on);
    return { changed };
  };

  const applyDetail = () => {
    const { graphics } = prefs;
    setGltfShaderTier({
      lambertStadium: lambertStadiumWanted(graphics, memoryGb),
      stripPbrMaps: stripPbrMapsWanted(graphics, memoryGb),
    });
    setTextureAnisotropy(
      anisotropyLevel(graphics, renderer.capabilities.getMaxAnisotropy(), storedGpuName(), memoryGb),
    );
    detailApplied.tell({ graphics, memoryGb, inMatch: parts.place() === 'match' });
    applyAmbientQuality();
  };

  const applyPrefs = () => {
    governor.configure(prefs.frameRate, prefs.graphics);
    applyPixelRatio();
    const shadows = applyShadows();

    // Read before the next line overwrites the page's mark, which serves as the memory of the last
    // tier.
    const tierChanged = root.dataset.graphics !== prefs.graphics;
    // Set before anyone is told, because `isLowGraphicsPage` and `deviceProfile` read the tier
    // from here.
    root.dataset.graphics = prefs.graphics;
    root.dataset.weakGpu = isLowEndDevice(memoryGb) ? '1' : '0';
    applyDetail();
    // Comes after `applyDetail`, so whoever rebuilds now finds the new shader tier and anisotropy
    // in place.
    if (tierChanged) graphicsLost.tell();

    applyLanguage(prefs.language);
    pacer.requestDraw();
    // Materials are compiled for the lights that are there, so a change of the shadows means compiling them again.
    const world = parts.world();
    // Not awaited, so `applyPrefs` returns while this may still be running.
    if (shadows.changed && world) void warmUp(renderer, scene, camera, [scene, ...world.groups]);
  };

  return { applyPrefs, applyPixelRatio, applyAmbientQuality };
};
