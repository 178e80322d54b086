// The lobby's six entrances (or one model from all sides) under the game's light.
//   ?turn=30        each turned by so many degrees     ?time=1.2   moment of its clip
//   ?one=betting    eight views of one                 ?one=ball   the match ball
import * as THREE from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { addSkyLight } from '../../src/world/air/sky-light.ts';

const asked = new URLSearchParams(location.search);
const number = (name: string, fallback: number) => Number(asked.get(name) ?? fallback);
const names = ['history_match_icon', 'knockout_icon', 'worldcup_icon', 'cup_icon', 'slotmachine', 'betting'];
const one = asked.get('one');

const renderer = new THREE.WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = true;
document.body.append(renderer.domElement);
const scene = new THREE.Scene();
scene.background = new THREE.Color(0x5aa860);
addSkyLight(scene);
const sun = new THREE.DirectionalLight(0xffffff, 2);
// The row looks along +z here; in the lobby the sun stands to its right and before it.
sun.position.set(8, 14, 9.8);
sun.castShadow = true;
sun.shadow.mapSize.set(2048, 2048);
Object.assign(sun.shadow.camera, { left: -8, right: 8, top: 8, bottom: -8, near: 1, far: 50 });
sun.shadow.normalBias = 0.02;
scene.add(sun);
const floor = new THREE.Mesh(
  new THREE.PlaneGeometry(60, 60).rotateX(-Math.PI / 2),
  new THREE.MeshStandardMaterial({ color: 0x3f9a45, roughness: 1 }),
);
floor.receiveShadow = true;
scene.add(floor);

const views = one
  ? Array.from({ length: 8 }, (_, k) => ({ name: one, turn: k * 45 }))
  : names.map(name => ({ name, turn: number('turn', 0) }));
const columns = one ? 4 : 6;
const told: Record<string, unknown> = {};
for (const [k, { name, turn }] of views.entries()) {
  const path = name === 'ball' ? '/models/ball/ball.glb' : `/models/menu/${name}.glb`;
  const gltf = await new GLTFLoader().loadAsync(path);
  const root = gltf.scene;
  let triangles = 0;
  root.traverse(node => {
    if (!(node instanceof THREE.Mesh)) return;
    node.castShadow = node.receiveShadow = true;
    triangles += (node.geometry.index?.count ?? node.geometry.attributes.position.count) / 3;
    if (/^Plane00/.test(node.name))
      node.material = new THREE.MeshStandardMaterial({
        color: node.name === 'Plane001' ? 0xe5303f : 0x2c6be8,
      });
  });
  if (gltf.animations[0]) {
    const mixer = new THREE.AnimationMixer(root);
    mixer.clipAction(gltf.animations[0]).play();
    mixer.setTime(number('time', 0));
  }
  const size = new THREE.Box3().setFromObject(root).getSize(new THREE.Vector3());
  told[name] = {
    triangles,
    size: size
      .toArray()
      .map(value => value.toFixed(2))
      .join(' × '),
  };
  const holder = new THREE.Group();
  holder.add(root);
  holder.rotation.y = (turn * Math.PI) / 180;
  if (name === 'ball') {
    holder.scale.setScalar(5);
    holder.position.y = 0.85;
    holder.rotation.x = k * 0.3;
  }
  holder.position.x += ((k % columns) - (columns - 1) / 2) * 1.4975;
  holder.position.z += -Math.floor(k / columns) * 3;
  holder.position.y += Math.floor(k / columns) * 2.1;
  scene.add(holder);
}
const camera = new THREE.PerspectiveCamera(one ? 32 : 22, innerWidth / innerHeight, 0.1, 100);
camera.position.set(0, one ? 2.3 : 1.35, one ? 8.6 : 14);
camera.lookAt(0, one ? 1.75 : 0.95, 0);
renderer.render(scene, camera);
Object.assign(window, { told, done: true });
