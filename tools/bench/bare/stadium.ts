// What the engine alone needs for the picture of a match: the stadium's file, goal, ball and two moving figures,
// with light and shadow.
import {
  AnimationMixer,
  DirectionalLight,
  HemisphereLight,
  type Object3D,
  PCFShadowMap,
  PerspectiveCamera,
  Scene,
  WebGLRenderer,
} from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { applyShadowCameraPreset } from '../../../src/world/air/sun-shadows.ts';
import { applyCameraPreset, shooterView } from '../../../src/world/camera/presets.ts';

const renderer = new WebGLRenderer({ antialias: true });
renderer.setPixelRatio(devicePixelRatio);
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = PCFShadowMap;
document.body.append(renderer.domElement);

const scene = new Scene();
const camera = new PerspectiveCamera();
applyCameraPreset(camera, shooterView, innerWidth / innerHeight);
const sun = new DirectionalLight();
sun.castShadow = true;
applyShadowCameraPreset(sun, 'match');
const load = (model: string) => new GLTFLoader().loadAsync(`/models/${model}.glb`);
const [stadium, net, ball, player] = await Promise.all(
  ['stadium/classic/stadium', 'goal/net', 'ball/ball', 'player/remaster/player'].map(load),
);
scene.add(stadium.scene, net.scene, ball.scene, new HemisphereLight(), sun, sun.target);

const castShadow = (model: Object3D) => {
  model.traverse(node => {
    node.castShadow = true;
  });
};
castShadow(ball.scene);
castShadow(player.scene);
const mixers = [-1, 1].map(side => {
  const figure = clone(player.scene);
  figure.position.set(side, 0, 11);
  scene.add(figure);
  const mixer = new AnimationMixer(figure);
  mixer.clipAction(player.animations[0]).play();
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
