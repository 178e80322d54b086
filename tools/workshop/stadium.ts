// Draws a stadium as a match shows it, from the game's own camera places.
//   ?model=classic   which stadium     ?share=0.05   how full the stands are
// The page then draws any view by name: await window.draw('keeper').
import * as THREE from 'three';
import { loadGoalNet, setNetStadium, updateKeeperNetFade } from '../../src/match/kick/goal-net.ts';
import { addSkyLight } from '../../src/world/air/sky-light.ts';
import { applyShadowCameraPreset } from '../../src/world/air/sun-shadows.ts';
import { applyCameraPreset, type CameraPreset } from '../../src/world/camera/presets.ts';
import { Crowd } from '../../src/world/crowd/crowd.ts';
import { sharedFansTexture } from '../../src/world/crowd/shared-fans.ts';
import { gltfLoader } from '../../src/world/models/gltf.ts';
import { setTextureAnisotropy } from '../../src/world/models/textures.ts';
import { applyStadiumFog } from '../../src/world/stadium/fog.ts';
import { makeShadowPlane } from '../../src/world/stadium/shadow-plane.ts';
import { loadStadiumScene } from '../../src/world/stadium/stadium.ts';
import { views } from './stadium-views.ts';

const asked = new URLSearchParams(location.search);
const model = asked.get('model') ?? 'christmas';

const renderer = new THREE.WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = true;
document.body.append(renderer.domElement);

const scene = new THREE.Scene();
scene.background = new THREE.Color(0x8fd3ff);
applyStadiumFog(scene, model);
addSkyLight(scene);
const sun = new THREE.DirectionalLight(0xffffff, 2);
sun.castShadow = true;
sun.shadow.mapSize.set(1024, 1024);
applyShadowCameraPreset(sun, 'match');
scene.add(sun, sun.target, makeShadowPlane());

setTextureAnisotropy(4);
const begun = performance.now();
const [stadium, net, ball] = await Promise.all([
  loadStadiumScene(model),
  loadGoalNet(),
  gltfLoader().loadAsync('./models/ball/ball.glb'),
  new Promise(done => sharedFansTexture(done)),
]);
const loadedMs = Math.round(performance.now() - begun);
setNetStadium(model);
ball.scene.position.set(0, 0.163, 13.972);
ball.scene.traverse(node => {
  node.castShadow = true;
});
const crowd = new Crowd();
scene.add(stadium, net, ball.scene, crowd.group);
crowd.setModel(stadium);
crowd.target = Number(asked.get('share') ?? 1);
crowd.snap();

const camera = new THREE.PerspectiveCamera();
const draw = (name: string) => {
  const { at, to, yaw = 0, pitch = 0, lens, near = 0.5, far = 400 } = views[name];
  const preset: CameraPreset = { position: at, yawDeg: yaw, pitchDeg: pitch, lensDeg: lens, near, far };
  applyCameraPreset(camera, preset, innerWidth / innerHeight);
  if (to) camera.lookAt(...to);
  camera.updateMatrixWorld();
  updateKeeperNetFade(name === 'keeper', camera, ball.scene, ball.scene, 1);
  renderer.render(scene, camera);
  const { triangles, calls } = renderer.info.render;
  const hopping = crowd.build?.groups
    .flatMap(({ cards }) => cards)
    .filter(({ number }) => number < 1000).length;
  return { triangles, calls, fans: crowd.fans, layout: crowd.build?.layout, hopping, loadedMs };
};
Object.assign(window, { draw, done: true });
