// Draws a figure under the game's light, many small views on one sheet:
//   ?show=turn            the whole figure from all sides; &turns=
//   ?show=face            head from near, four sides
//   ?show=parts           hands, feet, shirt from near
//   ?show=spot&at=x,y,z    one place from near; &turns= &far= &up=
//   ?show=clips&clip=A,B  a row for each clip; &head=1 looks into the face
//   ?show=clip&clip=NAME  ten pictures a second; &from= &to= &side= (degrees) &ball=x,y,z &rate=
//   ?show=dive&target=x,y a whole dive as the match plays it, with what the ball meets; &catch=seconds
// and for all: &body=remaster,girl-lod,market,girl:skins/girl-skin03 (each in turn) &wire=1 &plain=1
import * as THREE from 'three';
import { GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { trainingRunClip } from '../../src/items/figure/training-run.ts';
import {
  heldBallPoseAt,
  keeperClipName,
  keeperPoseAt,
  keeperShapesAt,
  planKeeperDive,
} from '../../src/sim/index.ts';
import { addSkyLight } from '../../src/world/air/sky-light.ts';

const asked = new URLSearchParams(location.search);
const number = (name: string, fallback: number) => Number(asked.get(name) ?? fallback);
const show = asked.get('show') ?? 'turn';
const [width, height] = [innerWidth, innerHeight];

const renderer = new THREE.WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
renderer.setSize(width, height);
renderer.shadowMap.enabled = true;
renderer.shadowMap.type = THREE.PCFShadowMap;
renderer.setScissorTest(true);
document.body.append(renderer.domElement);

const scene = new THREE.Scene();
scene.background = new THREE.Color(0x8fd3ff);
addSkyLight(scene);
const sun = new THREE.DirectionalLight(0xffffff, 2);
sun.castShadow = true;
sun.shadow.mapSize.set(1024, 1024);
sun.shadow.bias = -0.0006;
sun.shadow.normalBias = 0.012;
sun.shadow.camera.far = 30;
scene.add(sun, sun.target);
const ground = new THREE.Mesh(
  new THREE.PlaneGeometry(60, 60, 60, 60).rotateX(-Math.PI / 2),
  new THREE.MeshStandardMaterial({ color: 0x4f9a3a, roughness: 1 }),
);
ground.receiveShadow = true;
scene.add(ground);
const lines = new THREE.GridHelper(30, 60, 0x3c8030, 0x47903a);
lines.position.y = 0.002;
scene.add(lines);

const loader = new GLTFLoader();
const load = (path: string) => loader.loadAsync(`/models/player/${path}`);
const full = await load('remaster/player.glb');
const loadBody = async (told: string) => {
  const [name, pictureName] = told.split(':');
  const model = await load(
    name.endsWith('-lod') ? `${name.slice(0, -4)}/player-lod.glb` : `${name}/player.glb`,
  );
  const picture =
    pictureName && (await new THREE.TextureLoader().loadAsync(`/models/player/${pictureName}.webp`));
  model.scene.traverse(node => {
    if (!(node instanceof THREE.SkinnedMesh)) return;
    node.castShadow = true;
    node.frustumCulled = false;
    if (picture && node.material.map.image.width === picture.image.width) {
      picture.flipY = false;
      picture.colorSpace = THREE.SRGBColorSpace;
      node.material.map = picture;
    }
    if (asked.get('wire')) node.material.wireframe = true;
    if (asked.get('plain'))
      node.material = new THREE.MeshStandardMaterial({ color: 0xd8d8d8, roughness: 0.7 });
  });
  return { ...model, mixer: new THREE.AnimationMixer(model.scene) };
};
const models = await Promise.all((asked.get('body') ?? 'remaster').split(',').map(loadBody));
let { scene: figure, mixer } = models[0];
const library = asked.get('library')
  ? await loader.loadAsync('/models/celebrations/clips/celebrations.glb')
  : null;
const clips = [
  trainingRunClip(),
  ...full.animations,
  ...models.flatMap(model => model.animations),
  ...(library?.animations ?? []),
];
const clipNames = (asked.get('clip') ?? (show.startsWith('clip') ? '' : 'idle')).split(',');
let action: THREE.AnimationAction | null = null;
const start = (name: string) => {
  mixer.stopAllAction();
  const clip = clips.find(known => known.name === name);
  action = clip ? mixer.clipAction(clip) : null;
  if (!action) return;
  action.setLoop(THREE.LoopOnce, 1);
  action.clampWhenFinished = true;
};
start(clipNames[0]);
const pose = (time: number) => {
  if (!action) return;
  action.reset().play();
  action.time = time;
  mixer.update(0);
};

const ballAt = asked.get('ball')?.split(',').map(Number);
if (ballAt) {
  const ball = new THREE.Mesh(
    new THREE.SphereGeometry(0.163, 24, 16),
    new THREE.MeshStandardMaterial({ color: 0xffffff, roughness: 0.5 }),
  );
  ball.position.set(ballAt[0], ballAt[1], ballAt[2]);
  ball.castShadow = true;
  scene.add(ball);
}

const outlineOf = (pts: readonly number[], z: number) => {
  const points = [0, 1, 2, 3].map(n => new THREE.Vector3(pts[n * 2], pts[n * 2 + 1], z + 0.3));
  return new THREE.LineLoop(
    new THREE.BufferGeometry().setFromPoints(points),
    new THREE.LineBasicMaterial({ color: 0xff0055 }),
  );
};

const goalFrame = () => {
  const bar = (x: number, y: number, width: number, height: number) => {
    const mesh = new THREE.Mesh(new THREE.BoxGeometry(width, height, 0.1), new THREE.MeshStandardMaterial());
    mesh.position.set(x, y, 0);
    return mesh;
  };
  return new THREE.Group().add(bar(-3.25, 1.2, 0.1, 2.4), bar(3.25, 1.2, 0.1, 2.4), bar(0, 2.4, 6.6, 0.1));
};

// The sun stands still in the stadium while figures face many ways: &yaw= is how this one is turned there.
const yaw = (number('yaw', show === 'dive' ? 0 : 94) * Math.PI) / 180;
const sunWay = new THREE.Vector3(9.8, 14, -8)
  .multiplyScalar(0.5)
  .applyAxisAngle(new THREE.Vector3(0, 1, 0), -yaw);

type View = {
  prepare?: () => void;
  clip?: string;
  time?: number;
  from: THREE.Vector3;
  to: THREE.Vector3;
  lens: number;
};
const views: View[] = [];
const round = (to: THREE.Vector3, turnDeg: number, far: number, up: number) => {
  const turn = (turnDeg * Math.PI) / 180;
  return new THREE.Vector3(to.x + Math.sin(turn) * far, to.y + up, to.z + Math.cos(turn) * far);
};
let columns = number('columns', 4);
const turnsOr = (usual: string) => (asked.get('turns') ?? usual).split(',').map(Number);

type Sides = { usualTurns: string; height: number; far: number; up: number };
const fromSides = ({ usualTurns, height, far, up }: Sides) => {
  const turns = turnsOr(usualTurns);
  columns = number('columns', turns.length);
  const to = new THREE.Vector3(-0.04, height, 0);
  for (const turn of turns)
    views.push({ from: round(to, turn, far, up), to, lens: 25, time: number('time', 0) });
};

const partsFromNear = () => {
  const spots: [number, number, number, number][] = [
    [0.3, 0.85, 25, 1.7],
    [0.3, 0.85, 120, 1.7],
    [0.0, 0.12, 30, 2],
    [0.0, 0.2, 130, 2],
    [0, 1.05, 10, 2.6],
    [0, 1.05, 180, 2.6],
    [0, 0.6, 20, 2.4],
    [0, 1.25, 60, 2.2],
  ];
  for (const [x, y, turn, far] of spots) {
    const to = new THREE.Vector3(x, y, 0.04);
    views.push({ from: round(to, turn, far, 0.35), to, lens: 25, time: 0 });
  }
};

const oneSpot = () => {
  columns = number('columns', 2);
  const to = new THREE.Vector3(
    ...((asked.get('at') ?? '0,1,0').split(',').map(Number) as [number, number, number]),
  );
  const turns = turnsOr('0,90');
  for (const turn of turns)
    views.push({ from: round(to, turn, number('far', 1.5), number('up', 0.2)), to, lens: 25, time: 0 });
};

const wholeDive = () => {
  columns = number('columns', 6);
  const [s, h] = (asked.get('target') ?? '2.5,1').split(',').map(Number);
  const dive = planKeeperDive({ s, h }, 50, 0);
  const caught = asked.has('catch') ? number('catch', 0) : null;
  const outlines = new THREE.Group();
  scene.add(outlines, goalFrame());
  const held = new THREE.Mesh(new THREE.SphereGeometry(0.163), new THREE.MeshStandardMaterial());
  if (caught !== null) scene.add(held);
  const step = 1 / number('rate', 15);
  for (let t = number('from', 0); t < number('to', 1.5); t += step) {
    const to = new THREE.Vector3(keeperPoseAt(dive, t).feet.s + s * 0.15, 0.9, 0.3);
    const prepare = () => {
      const holding = caught !== null && t >= caught ? heldBallPoseAt(dive, caught, t) : null;
      const posed = keeperPoseAt(dive, t);
      const { time, roll, feet } = holding ?? posed;
      start(holding?.clip ?? keeperClipName(posed.clip));
      pose(time);
      figure.rotation.z = roll;
      figure.position.set(feet.s, feet.h, 0);
      if (holding) held.position.set(holding.ball.x, holding.ball.y, holding.ball.z);
      outlines.clear();
      if (asked.get('shapes'))
        outlines.add(...keeperShapesAt(dive, t, 50).map(shape => outlineOf(shape.pts!, shape.z)));
    };
    views.push({ from: round(to, number('side', 0), number('far', 8), 0.5), to, lens: 25, prepare });
  }
};

const momentsOfClips = () => {
  columns = number('columns', 8);
  const spread = number('far', 5.6);
  const moments = clipNames.flatMap(clip => {
    const length = clips.find(({ name }) => name === clip)?.duration ?? 0;
    const from = number('from', 0);
    const till = Math.min(number('to', length), length);
    const count = show === 'clips' ? columns : Math.floor((till - from) * number('rate', 10) + 1.001);
    const gap = show === 'clips' ? (till - from) / (columns - 1) : 1 / number('rate', 10);
    return Array.from({ length: count }, (_, n) => ({ clip, t: from + n * gap }));
  });
  for (const { clip, t } of moments) {
    start(clip);
    pose(t);
    figure.updateMatrixWorld(true);
    const pelvis = figure.getObjectByName('Bip01_Pelvis')!.getWorldPosition(new THREE.Vector3());
    const to = new THREE.Vector3(pelvis.x, Math.max(0.6, pelvis.y * 0.6 + 0.62), pelvis.z);
    const side = (number('side', 60) * Math.PI) / 180;
    const head = asked.get('head') && figure.getObjectByName('Bip01_Head')!;
    if (head) head.localToWorld(to.set(0, 0.22, 0));
    views.push({
      from: head
        ? head.localToWorld(new THREE.Vector3(Math.sin(side) * spread, 0.3, Math.cos(side) * spread))
        : round(to, number('side', 60), spread, number('up', 0.6)),
      to,
      lens: number('lens', 25),
      time: t,
      clip,
    });
  }
};

const sheets: Record<string, () => void> = {
  turn: () => fromSides({ usualTurns: '0,35,90,145,180', height: 1.02, far: 5.3, up: 0.5 }),
  face: () => fromSides({ usualTurns: '0,35,90,180', height: 1.66, far: 2.3, up: 0.1 }),
  parts: partsFromNear,
  spot: oneSpot,
  dive: wholeDive,
  clips: momentsOfClips,
  clip: momentsOfClips,
};
sheets[show]();

const cells = models.flatMap(model => views.map(view => ({ model, view })));
const rows = Math.ceil(cells.length / columns);
const [cellWidth, cellHeight] = [Math.floor(width / columns), Math.floor(height / rows)];
for (const [index, { model, view }] of cells.entries()) {
  scene.remove(figure);
  ({ scene: figure, mixer } = model);
  scene.add(figure);
  start(view.clip ?? clipNames[0]);
  if (view.prepare) view.prepare();
  else pose(view.time ?? 0);
  const camera = new THREE.PerspectiveCamera(view.lens, cellWidth / cellHeight, 0.05, 200);
  camera.position.copy(view.from);
  camera.lookAt(view.to);
  sun.position.copy(view.to).add(sunWay);
  sun.target.position.set(view.to.x, 0.8, view.to.z);
  const box = sun.shadow.camera;
  box.left = box.bottom = -2.2;
  box.right = box.top = 2.2;
  box.updateProjectionMatrix();
  const x = (index % columns) * cellWidth;
  const y = height - (Math.floor(index / columns) + 1) * cellHeight;
  renderer.setViewport(x, y, cellWidth - 2, cellHeight - 2);
  renderer.setScissor(x, y, cellWidth - 2, cellHeight - 2);
  renderer.render(scene, camera);
}
(window as unknown as { done: boolean }).done = true;
