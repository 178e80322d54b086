// What the engine alone needs for the files of the lobby, moving and drawing only the figures in view. `?slot=-5`
// stands the camera before that slot, `?high` adds smooth edges and shadows.
import {
  AnimationMixer,
  DirectionalLight,
  Frustum,
  HemisphereLight,
  Matrix4,
  PCFShadowMap,
  PerspectiveCamera,
  Scene,
  Sphere,
  WebGLRenderer,
} from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { LOBBY_MENU_TABS } from '../../../src/lobby-row/entrance-files.ts';
import { putOnSlot, slotStep } from '../../../src/lobby-row/item.ts';
import { applyShadowCameraPreset } from '../../../src/world/air/sun-shadows.ts';
import { applyCameraPreset, lineupView } from '../../../src/world/camera/presets.ts';

const query = new URLSearchParams(location.search);
const renderer = new WebGLRenderer({ antialias: query.has('high') });
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = query.has('high');
renderer.shadowMap.type = PCFShadowMap;
document.body.append(renderer.domElement);

const scene = new Scene();
const camera = new PerspectiveCamera();
applyCameraPreset(camera, lineupView, innerWidth / innerHeight);
camera.position.addScaledVector(slotStep, Number(query.get('slot')));
camera.updateMatrixWorld();
const view = new Frustum().setFromProjectionMatrix(
  new Matrix4().multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse),
);
const sun = new DirectionalLight();
sun.castShadow = true;
applyShadowCameraPreset(sun, 'lobby');

const load = (model: string) => new GLTFLoader().loadAsync(`/models/${model}.glb`);
const [stadium, net, ball, player, other, market, ...entrances] = await Promise.all(
  [
    ...['stadium/christmas/stadium', 'goal/net', 'ball/ball'],
    ...['remaster/player', 'remaster/player-lod', 'market/player'].map(file => `player/${file}`),
    ...LOBBY_MENU_TABS.map(({ model }) => `menu/${model}`),
  ].map(load),
);
scene.add(stadium.scene, net.scene, ball.scene, new HemisphereLight(), sun, sun.target);

const row = [...Array<typeof other>(9).fill(other), player, other, ...entrances, market];
const mixers = row.flatMap((model, place) => {
  const root = clone(model.scene);
  putOnSlot(root, place - 10);
  if (!view.intersectsSphere(new Sphere(root.position.clone().setY(1), 2))) return [];
  root.traverse(node => Object.assign(node, { castShadow: true, frustumCulled: false }));
  scene.add(root);
  const mixer = new AnimationMixer(root);
  const clips = model === other ? player.animations : model.animations;
  const clip = clips.find(({ name }) => name === 'idle') ?? clips[0];
  if (clip) mixer.clipAction(clip).play();
  return mixer;
});

const drawn = { frames: 0 };
Object.assign(globalThis, { __drawn: drawn });
let last = performance.now();
renderer.setAnimationLoop(now => {
  for (const mixer of mixers) mixer.update((now - last) / 1000);
  last = now;
  renderer.render(scene, camera);
  drawn.frames += 1;
});
