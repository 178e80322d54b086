import type { Object3D, PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import { deviceMemoryGb, isLowMemory, lowDetailWanted } from '../device/tier.ts';
import type { Engine } from '../engine/engine.ts';
import { PracticeMatch } from '../features/play/practice/stage.ts';
import { loadPlayerLodModel, loadPlayerModel, type PlayerModel } from '../items/figure/player-models.ts';
import { loadGoalNet, setNetStadium } from '../match/kick/goal-net.ts';
import type { Shell } from '../shell/context.ts';
import { describeError, reportClientError } from '../shell/reports.ts';
import { menuCameraMode } from '../world/camera/menu-camera.ts';
import { startCrowd } from '../world/crowd/start.ts';
import { disposeScene } from '../world/models/dispose.ts';
import { prewarmModel } from '../world/models/gltf.ts';
import { setLoadTotal } from '../world/models/load-progress.ts';
import { meshesOf } from '../world/models/parts.ts';
import { nextFrame, warmUp } from '../world/models/warm-up.ts';
import { applyStadiumFog } from '../world/stadium/fog.ts';
import { firstStadium } from '../world/stadium/looks.ts';
import { loadPitchBundle } from '../world/stadium/stadium.ts';
import { wireStadiums } from '../world/stadium/stadiums.ts';

/** Loads what the first match needs and has it all on the GPU before it is first seen. */
export const bootLoad = async ({ renderer, scene, camera, ambient, onFrame }: Engine, shell: Shell) => {
  const { prefs, session } = shell;
  const memoryGb = deviceMemoryGb();
  const lowDetail = lowDetailWanted(prefs.graphics, memoryGb);
  setLoadTotal(lowDetail ? 5 : 4);
  if (lowDetail) void prewarmModel('models/player/remaster/player-lod.glb');
  setNetStadium(firstStadium);
  applyStadiumFog(scene, firstStadium);
  const [pitch, player] = await Promise.all([loadPitchBundle(loadGoalNet), loadPlayerModel()]);
  const playerModel = lowDetail ? await lighterPlayer(player, isLowMemory(memoryGb)) : player;

  const play = new PracticeMatch({ ball: pitch.ball, playerModel, camera, canvas: renderer.domElement });
  const roots = [pitch.stadium, pitch.net, play.group];
  await warmUp(renderer, scene, camera, roots);
  scene.add(...roots);
  const onModel = (model: string) => {
    ambient.setModel(model);
    setNetStadium(model);
  };
  try {
    wireStadiums({ shell, renderer, scene, camera, stadium: pitch.stadium, onModel });
  } catch (error) {
    // Everything can be played in the first stadium.
    console.warn('[stadiums] not wired', error);
    reportClientError({
      kind: 'asset',
      ...describeError(error, 'Stadiums wire failed'),
      meta: { area: 'stadiums' },
    });
  }
  await startCrowd({ scene, session, onFrame, menuCameraMode });
  await drawOnce(renderer, scene, camera, play.group);
  return { play, playerModel };
};

const lighterPlayer = async (full: PlayerModel, freesFull: boolean) => {
  const light = await loadPlayerLodModel(full);
  if (freesFull && light !== full) disposeScene(full.scene);
  return light;
};

/** Parts that show up only later in a match would make that frame late: draws all of them once, out of sight. */
const drawOnce = async (
  renderer: WebGLRenderer,
  scene: Scene,
  camera: PerspectiveCamera,
  group: Object3D,
) => {
  const hidden: Object3D[] = [];
  group.traverse(node => {
    if (node !== group && !node.visible) hidden.push(node);
  });
  const culled = meshesOf(group).filter(({ frustumCulled }) => frustumCulled);
  for (const node of hidden) node.visible = true;
  for (const mesh of culled) mesh.frustumCulled = false;
  group.visible = true;
  await nextFrame();
  renderer.render(scene, camera);
  for (const node of hidden) node.visible = false;
  for (const mesh of culled) mesh.frustumCulled = true;
  group.visible = false;
};
