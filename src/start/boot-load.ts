import type { Object3D, PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import { deviceMemoryGb, isLowMemory, lowDetailWanted } from '../device/tier.ts';
import type { Engine } from '../engine/engine.ts';
import { loadPlayerModel } from '../items/figure/player-models.ts';
import { lineUp } from '../lobby-row/line-up.ts';
import { LOBBY_MODEL_COUNT, loadLobbyModels } from '../lobby-row/models.ts';
import { LobbyRow } from '../lobby-row/row.ts';
import { loadGoalNet, setNetStadium } from '../match/kick/goal-net.ts';
import { Pitch } from '../match/pitch/pitch.ts';
import { PracticeMatch } from '../match/practice/practice-match.ts';
import { lobbyPlaces } from '../rules/people/lobby.ts';
import type { Shell } from '../shell/context.ts';
import { describeError, reportClientError } from '../shell/reports.ts';
import { menuCameraMode } from '../world/camera/menu-camera.ts';
import { prepareCrowd } from '../world/crowd/crowd.ts';
import { sharedFansTexture } from '../world/crowd/shared-fans.ts';
import { startCrowd } from '../world/crowd/start.ts';
import { disposeScene } from '../world/models/dispose.ts';
import { setLoadTotal } from '../world/models/load-progress.ts';
import { meshesOf } from '../world/models/parts.ts';
import { sharePictures } from '../world/models/textures.ts';
import { makeBreather, nextFrame, warmUp } from '../world/models/warm-up.ts';
import { wireStadiums } from '../world/stadium/choice/wire.ts';
import { applyStadiumFog } from '../world/stadium/fog.ts';
import { firstStadium } from '../world/stadium/looks.ts';
import { loadPitchBundle } from '../world/stadium/stadium.ts';
import { fetchLaterScripts } from './later-scripts.ts';

const pitchAndPlayerModels = 4;
const lowDetailPlaces = 5;
/** More than usual: nothing on the title is moved by script, so a player sees no difference but the earlier end. */
const sliceMs = 16;

/** Loads what the lobby and the first match need, and sends it to the GPU before it is first shown. */
export const bootLoad = async ({ renderer, scene, camera, ambient, onFrame }: Engine, shell: Shell) => {
  const { prefs, session } = shell;
  const memoryGb = deviceMemoryGb();
  const lowDetail = lowDetailWanted(prefs.graphics, memoryGb);
  setLoadTotal(pitchAndPlayerModels + LOBBY_MODEL_COUNT);
  setNetStadium(firstStadium);
  applyStadiumFog(scene, firstStadium);
  const [bundle, models] = await Promise.all([
    loadPitchBundle(loadGoalNet),
    loadLobbyModels(loadPlayerModel()),
  ]);
  fetchLaterScripts();
  sharedFansTexture(() => {}); // Only starts the download: the stands are filled last.
  const playerModel = lowDetail ? models.playerLod : models.player;
  if (playerModel !== models.player && isLowMemory(memoryGb)) disposeScene(models.player.scene);
  else sharePictures(models.playerLod.scene, models.player.scene);
  for (const { scene: entrance } of models.tabs) sharePictures(entrance, models.tabs[0].scene);

  const figures = await lineUp(
    { ...models, player: playerModel },
    peoplePlaces(lowDetail),
    makeBreather(sliceMs),
  );
  const row = new LobbyRow(figures, camera);
  row.listen(renderer.domElement);
  const pitch = new Pitch(scene);
  const canvas = renderer.domElement;
  const practice = new PracticeMatch({ ball: bundle.ball, playerModel, camera, canvas, pitch });
  row.resize(innerWidth / innerHeight);
  const roots = [bundle.stadium, bundle.net, row.group, practice.group];
  await warmUp(renderer, scene, camera, roots, sliceMs);
  scene.add(...roots);
  const onModel = (model: string) => {
    ambient.setModel(model);
    setNetStadium(model);
    renderer.domElement.dataset.stadium = model;
  };
  onModel(firstStadium);
  try {
    wireStadiums({
      shell,
      renderer,
      scene,
      camera,
      stadium: bundle.stadium,
      onModel,
      seatFans: prepareCrowd,
    });
  } catch (error) {
    // The game goes on without the other stadiums: everything can be played in the first one.
    console.warn('[stadiums] not wired', error);
    reportClientError({
      kind: 'asset',
      ...describeError(error, 'Stadiums wire failed'),
      meta: { area: 'stadiums' },
    });
  }
  await startCrowd({ scene, session, onFrame, menuCameraMode });
  await drawOnce(renderer, scene, camera, [row.group, practice.group]);
  practice.group.removeFromParent();
  return { row, pitch, practice, playerModel };
};

/** `?robots=0` leaves the other people out of the lobby. */
const peoplePlaces = (lowDetail: boolean) => {
  const robots = Number(new URLSearchParams(location.search).get('robots') ?? 1);
  if (!(robots > 0)) return 0;
  return lowDetail ? lowDetailPlaces : lobbyPlaces;
};

/** Draws every hidden part once, out of sight. Otherwise the first frame that shows one would be late. */
const drawOnce = async (
  renderer: WebGLRenderer,
  scene: Scene,
  camera: PerspectiveCamera,
  groups: Object3D[],
) => {
  const hidden: Object3D[] = [];
  for (const group of groups) group.traverse(node => node.visible || hidden.push(node));
  const culled = groups.flatMap(meshesOf).filter(({ frustumCulled }) => frustumCulled);
  for (const node of hidden) node.visible = true;
  for (const mesh of culled) mesh.frustumCulled = false;
  await nextFrame();
  renderer.render(scene, camera);
  for (const node of [...hidden, ...groups]) node.visible = false;
  for (const mesh of culled) mesh.frustumCulled = true;
};
