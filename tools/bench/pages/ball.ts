/*
 * Draws one model in a loop with the engine alone and counts the frames in `__drawn`.
 */
import { DirectionalLight, PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';

const renderer = new WebGLRenderer({ antialias: true });
renderer.setSize(innerWidth, innerHeight);
document.body.append(renderer.domElement);

const scene = new Scene();
const camera = new PerspectiveCamera(50, innerWidth / innerHeight, 0.01, 10);
camera.position.z = 0.5;
const { scene: ball } = await new GLTFLoader().loadAsync('/models/ball/ball.glb');
scene.add(ball, new DirectionalLight());

const drawn = { frames: 0 };
// Happens only once the model has loaded, so a reader must allow for `__drawn` being undefined
// until then.
Object.assign(globalThis, { __drawn: drawn });
renderer.setAnimationLoop(() => {
  renderer.render(scene, camera);
  drawn.frames += 1;
});
