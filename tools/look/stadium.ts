// Draws a stadium as a match shows it, from the game's own camera places.
//   ?model=classic   which stadium     ?share=0.05   how full the stands are
// The page then draws any view by name: await window.draw('keeper').
import * as THREE from 'three';
import { loadGoalNet, setNetStadium, updateKeeperNetFade } from '../../src/match/kick/goal-net.ts';
import { applyCameraPreset, type CameraPreset } from '../../src/world/camera/presets.ts';
import { Crowd } from '../../src/world/crowd/crowd.ts';
import { sharedFansTexture } from '../../src/world/crowd/shared-fans.ts';
import { gltfLoader } from '../../src/world/models/gltf.ts';
import { setTextureAnisotropy } from '../../src/world/models/textures.ts';
import { makeShadowPlane } from '../../src/world/stadium/shadow-plane.ts';
import { loadStadiumScene } from '../../src/world/stadium/stadium.ts';
import { views } from './stadium-views.ts';

const asked = new URLSearchParams(location.search);
const model = asked.get('model') ?? 'christmas';
/**
 * Linear fog, from where it begins to where it hides everything. A stadium without an entry takes
 * that of `classic`.
 */
const fogs: Record<string, [colour: number, near: number, far: number]> = {
  christmas: [0x2b5e92, 78, 195],
  classic: [0x94c6f3, 86, 235],
};

/**
 * Nothing here draws in a loop, so the buffer has to keep its picture until a screenshot is taken.
 */
const renderer = new THREE.WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = true;
document.body.append(renderer.domElement);

const scene = new THREE.Scene();
scene.background = new THREE.Color(0x8fd3ff);
scene.fog = new THREE.Fog(...(fogs[model] ?? fogs.classic));
scene.add(new THREE.HemisphereLight(0xffffff, 0x6a8a50, 1.6));
const sun = new THREE.DirectionalLight(0xffffff, 2);
sun.position.set(9.8, 14, 0.5);
sun.target.position.set(0, 0, 8.5);
sun.castShadow = true;
sun.shadow.mapSize.set(1024, 1024);
Object.assign(sun.shadow.camera, { left: -10, right: 10.5, top: 14.5, bottom: -7.5, near: 5, far: 38 });
scene.add(sun, sun.target, makeShadowPlane());

setTextureAnisotropy(4);
const begun = performance.now();
/**
 * Loads everything side by side. The fourth result gets no name: it is only waited for, so that
 * the fans' texture is there before the first drawing.
 */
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
// No frame loop follows that could fill the stands little by little, so the crowd is brought to
// its share here.
crowd.snap();

const camera = new THREE.PerspectiveCamera();
/**
 * Draws one view and returns figures about it. The name must be a key of `views`, or the
 * destructuring throws.
 */
const draw = (name: string) => {
  const { at, to, yaw = 0, pitch = 0, lens, near = 0.5, far = 400 } = views[name];
  const preset: CameraPreset = { position: at, yawDeg: yaw, pitchDeg: pitch, lensDeg: lens, near, far };
  applyCameraPreset(camera, preset, innerWidth / innerHeight);
  // A view with a `to` point looks there, whatever yaw and pitch the preset has just set.
  if (to) camera.lookAt(...to);
  // The net's fade gets the camera before the renderer would update its matrices.
  camera.updateMatrixWorld();
  updateKeeperNetFade(name === 'keeper', camera, ball.scene, ball.scene, 1);
  renderer.render(scene, camera);
  // Three.js counts anew for each render, so these belong to this picture alone.
  const { triangles, calls } = renderer.info.render;
  const hopping = crowd.build?.groups
    .flatMap(({ cards }) => cards)
    .filter(({ number }) => number < 1000).length;
  return { triangles, calls, fans: crowd.fans, layout: crowd.build?.layout, hopping, loadedMs };
};
// Set last, after all the loading: once `done` is true, `draw` can be called.
Object.assign(window, { draw, done: true });
