/*
 * Draws the stadium model through the game's own camera preset, again and again, and counts the
 * frames in `__drawn`.
 */
import { PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { applyCameraPreset, shooterView } from '../../../src/world/camera/presets.ts';

const renderer = new WebGLRenderer({ antialias: true });
renderer.setSize(innerWidth, innerHeight);
document.body.append(renderer.domElement);

const scene = new Scene();
const camera = new PerspectiveCamera();
applyCameraPreset(camera, shooterView, innerWidth / innerHeight);
// The wait holds back all that follows, so no frame without the model is drawn or counted.
scene.add((await new GLTFLoader().loadAsync('/models/stadium/christmas/stadium.glb')).scene);

const drawn = { frames: 0 };
Object.assign(globalThis, { __drawn: drawn });
renderer.setAnimationLoop(() => {
  renderer.render(scene, camera);
  drawn.frames += 1;
});
