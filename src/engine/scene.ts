import { Color, DirectionalLight, PCFShadowMap, PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import { gpuNameOf } from '../device/probe.ts';
import {
  antialiasWanted,
  deviceMemoryGb,
  type GraphicsTier,
  ktx2MaxEdge,
  setGpuName,
  shadowMapSize,
} from '../device/tier.ts';
import { seeShadowOnlyLayers } from '../world/air/shadow-layers.ts';
import { addSkyLight } from '../world/air/sky-light.ts';
import { setupKtx2 } from '../world/models/decoders.ts';
import { addStageEdgeLight } from '../world/stage/lights.ts';
import { castShadowsWithoutPictures, sortByShader } from './draw-costs.ts';

export const makeRenderer = (canvas: HTMLCanvasElement, graphics: GraphicsTier) => {
  const memoryGb = deviceMemoryGb();
  const renderer = new WebGLRenderer({
    canvas,
    antialias: antialiasWanted(graphics, memoryGb),
    powerPreference: 'high-performance',
  });
  renderer.shadowMap.type = PCFShadowMap;
  renderer.debug.checkShaderErrors = import.meta.env.DEV; // Asking for them makes the page wait for every shader.
  sortByShader(renderer);
  castShadowsWithoutPictures();
  setupKtx2(renderer, ktx2MaxEdge(graphics, memoryGb));
  setGpuName(gpuNameOf(renderer.getContext()));
  return renderer;
};

/** The one scene, in the light of a clear day. */
export const makeScene = () => {
  const scene = new Scene();
  scene.background = new Color(0x8fd3ff);
  const sun = new DirectionalLight(0xffffff, 2);
  sun.castShadow = true;
  sun.shadow.mapSize.set(shadowMapSize, shadowMapSize);
  scene.add(sun, sun.target);
  addSkyLight(scene);
  addStageEdgeLight(scene);
  const camera = new PerspectiveCamera();
  seeShadowOnlyLayers(sun, camera);
  return { scene, sun, camera };
};
