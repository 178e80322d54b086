// Figures in the game's own dressing and light, many small views on one sheet. `drawSheet` takes them.
import { Mesh, MeshStandardMaterial, PlaneGeometry, Vector3 } from 'three';
import { radians } from '../../src/base/numbers.ts';
import { makeRenderer, makeScene } from '../../src/engine/scene.ts';
import { hideGlovesForBoneItems } from '../../src/items/figure/bone-items.ts';
import { FigureDresser } from '../../src/items/figure/dresser.ts';
import { FeetBall, feetBallItem } from '../../src/items/figure/feet-ball.ts';
import { AnimatedFigure } from '../../src/items/figure/figure.ts';
import { loadPlayerLodModel, loadPlayerModel } from '../../src/items/figure/player-models.ts';
import { loadArmband } from '../../src/items/marks/armband.ts';
import { numberDecal } from '../../src/items/marks/shirt-marks.ts';
import { fetchItemModel } from '../../src/items/models/cache.ts';
import { loadPowerupModel } from '../../src/items/models/powerups.ts';
import { isIconPowerup } from '../../src/rules/items/ids.ts';
import { splitLook } from '../../src/rules/items/look.ts';

export type Cell = {
  label: string;
  /** Item ids, and a `look:` entry if needed. */
  outfit: string[];
  /** The turn in degrees. */
  turn?: number;
  clip?: string;
  /** How far into the clip, 0 to 1. */
  share?: number;
  /** A bone to look at from near. */
  near?: string;
  lod?: boolean;
};

const renderer = makeRenderer(document.body.appendChild(document.createElement('canvas')), 'high');
renderer.setSize(innerWidth, innerHeight);
renderer.shadowMap.enabled = true;
const { scene, sun, camera } = makeScene();
Object.assign(sun.shadow.camera, { left: -2.2, right: 2.2, top: 2.2, bottom: -2.2 });
const ground = new Mesh(
  new PlaneGeometry(60, 60).rotateX(-Math.PI / 2),
  new MeshStandardMaterial({ color: 0x4f9a3a }),
);
ground.receiveShadow = true;
scene.add(ground);
/** The way to the sun, as it stands for the lobby's row. */
const toSun = new Vector3(3.7, 7, 5.2);

const full = await loadPlayerModel();

const makeWearer = async (lod: boolean) => {
  const figure = new AnimatedFigure(lod ? await loadPlayerLodModel(full) : full);
  return {
    figure,
    ball: new FeetBall(figure.root),
    dresser: new FigureDresser(figure.root, { lod, ...(lod && { paint: 512 }) }),
  };
};
const wearers = { full: await makeWearer(false), lod: await makeWearer(true) };

const draw = async ({ outfit, turn = 20, clip = 'idle', share = 0, near, lod }: Cell) => {
  const { figure, ball, dresser } = wearers[lod ? 'lod' : 'full'];
  // For an item without a model, the figure would keep what it wore in the cell before.
  const { ids } = splitLook(outfit);
  const loads = await Promise.allSettled(
    ids.map(id => (isIconPowerup(id) ? loadPowerupModel(id) : fetchItemModel(id))),
  );
  const missing = ids.filter((_, place) => loads[place].status === 'rejected');
  const worn = outfit.filter(id => !missing.includes(id));
  ball.set(feetBallItem(worn, true));
  await dresser.set(worn);
  // The dresser doesn't wait for the marks, and the ball doesn't wait for its model.
  const { look } = dresser;
  await Promise.all([look?.tier === 'captain' && loadArmband(), look?.number && numberDecal(look.number)]);
  await new Promise(done => setTimeout(done));
  ball.place(clip);
  const bigHands = worn.find(isIconPowerup);
  const takeOffHands = bigHands && hideGlovesForBoneItems(figure.root, (await loadPowerupModel(bigHands))!);
  if (figure.play(clip, false, 0)) figure.setTime(share * figure.duration);

  scene.add(figure.root);
  const aim = figure.bone(near ?? 'Bip01_Pelvis')!.getWorldPosition(new Vector3());
  aim.y = near ? aim.y + (near.endsWith('Head') ? 0.22 : 0) : Math.max(0.7, 0.5 * aim.y + 0.8);
  const far = (near ? (near.endsWith('Head') ? 2.7 : 1.7) : 5.9) * Math.max(1, 0.62 / camera.aspect);
  camera.position.setFromCylindricalCoords(far, radians(turn), 0.12 * far).add(aim);
  camera.lookAt(aim);
  sun.position.copy(aim).add(toSun);
  sun.target.position.copy(aim);
  renderer.render(scene, camera);
  scene.remove(figure.root);
  if (takeOffHands) takeOffHands();
  return missing;
};

const drawSheet = async (cells: Cell[], columns: number) => {
  const [width, height] = [innerWidth / columns, innerHeight / Math.ceil(cells.length / columns)].map(
    Math.floor,
  );
  const sheet = Object.assign(document.createElement('canvas'), { width: innerWidth, height: innerHeight });
  document.body.replaceChildren(sheet);
  renderer.setSize(width, height);
  Object.assign(camera, { fov: 25, aspect: width / height }).updateProjectionMatrix();
  for (const [place, cell] of cells.entries()) {
    const [x, y] = [(place % columns) * width, Math.floor(place / columns) * height];
    const missing = await draw(cell);
    sheet.getContext('2d')!.drawImage(renderer.domElement, x, y, width - 2, height - 2);
    const label = Object.assign(document.createElement('p'), { textContent: `${cell.label} ` });
    if (missing.length > 0)
      label.append(Object.assign(document.createElement('b'), { textContent: `no ${missing.join(' ')}` }));
    label.style.cssText = `left: ${x}px; top: ${y}px; width: ${width}px`;
    document.body.append(label);
  }
};

Object.assign(window, { drawSheet, done: true });
