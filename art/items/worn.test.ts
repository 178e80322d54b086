// Wears items as the game does and moves the figure: a few telling ones, and with EVERY_ITEM=1, as in CI, every one.
import {
  AnimationMixer,
  DoubleSide,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  Raycaster,
  type SkinnedMesh,
  Vector3,
} from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { beforeAll, expect, it } from 'vitest';
import { isCutFor, WornItem } from '../../src/items/figure/worn-item.ts';
import type { BodyKind } from '../../src/rules/items/ids.ts';
import { itemInfo } from '../../src/rules/items/item-info.ts';
import type { ItemModelEntry } from '../../src/rules/items/models.ts';
import { slotOfCategory } from '../../src/rules/items/models.ts';
import { loadMade } from '../tools/made-model.ts';
import { allItems } from './tables/all-items.ts';

const few = ['boot-050', 'kit-104', 'kit-141', 'kit-167', 'kit-174'];
const onNoBones = ['ball', 'sticker', 'powerup'];
const items = allItems.filter(({ id, category }) =>
  process.env.EVERY_ITEM ? !onNoBones.includes(category) : few.includes(id),
);

/** Feet wide apart, one foot high, a dive, and arms thrown up. */
const moments = [
  ['gk_ready', 0.5],
  ['st_shoot_00', 0.6],
  ['gk_fly_90_nb', 0.6],
  ['st_round_win_02', 0.5],
] as const;
/** Metres: the hem of a gown between running legs is drawn out by 0.37. */
const longestPull = 0.45;
const widestSeam = 0.0015;

let player: GLTF;
let pin: GLTF;
beforeAll(async () => {
  player = await loadMade('player/remaster/player.glb');
  pin = await loadMade('items/pin/pin-001.glb');
});

const wear = (root: Object3D, id: string, category: string, model: GLTF, body: BodyKind = 'boy') => {
  const entry = { id, category, slot: slotOfCategory(category) } as ItemModelEntry;
  const item = new WornItem(entry, model);
  item.attachParts(root, body);
  return item;
};

const cornersOf = (mesh: SkinnedMesh) =>
  Array.from({ length: mesh.geometry.attributes.position.count }, (_, corner) =>
    mesh.getVertexPosition(corner, new Vector3()).applyMatrix4(mesh.matrixWorld),
  );

/** Pairs of corners that a triangle joins, and pairs that lie in the same place. */
const pairsOf = ({ geometry }: SkinnedMesh, corners: Vector3[]) => {
  const index = Array.from(geometry.index!.array);
  const sides = index.map((corner, k) => [corner, index[k % 3 === 2 ? k - 2 : k + 1]]);
  const places = Map.groupBy(corners.keys(), corner =>
    corners[corner].toArray().map(part => Math.round(part * 2e4)).join(),
  ); // biome-ignore format: one place a line
  const seams = [...places.values()].flatMap(([first, ...others]) => others.map(other => [first, other]));
  return { sides, seams };
};

const mostApart = (pairs: number[][], now: Vector3[], atRest: Vector3[]) =>
  pairs.reduce(
    (most, [a, b]) => Math.max(most, now[a].distanceTo(now[b]) - atRest[a].distanceTo(atRest[b])),
    0,
  );

/** The share of the number's place on the back that something stands before. */
const coveredDigits = (parts: SkinnedMesh[]) => {
  const solid = parts.map(({ geometry }) => new Mesh(geometry, new MeshBasicMaterial({ side: DoubleSide })));
  const spots = Array.from({ length: 11 * 9 }, (_, k) => [
    ((k % 11) - 5) * 0.023,
    0.905 + Math.floor(k / 11) * 0.0237,
  ]);
  const covered = spots.filter(([x, y]) => {
    const ray = new Raycaster(new Vector3(x, y, -2), new Vector3(0, 0, 1), 0, 1.89);
    return ray.intersectObjects(solid).length > 0;
  });
  return covered.length / spots.length;
};

/** Whether a badge is the first thing that one sees from the front where it is pinned. */
const showsBadge = (root: Object3D, kit: WornItem, body: BodyKind) => {
  const badge = wear(root, 'pin-001', 'pin', pin, body);
  badge.fitTo(body, kit);
  root.updateMatrixWorld(true);
  const parts = badge.parts.filter(part => isCutFor(part, body));
  const corners = parts.flatMap(cornersOf);
  const middle = corners.reduce((sum, corner) => sum.add(corner), new Vector3()).divideScalar(corners.length);
  const ray = new Raycaster(middle.setZ(2), new Vector3(0, 0, -1));
  const [first] = ray.intersectObjects([...parts, ...kit.parts]);
  badge.remove();
  return parts.includes(first.object as SkinnedMesh);
};

it.each(items)(
  '$id keeps its shape on a moving figure',
  async ({ id, category }) => {
    const root = clone(player.scene);
    root.updateMatrixWorld(true);
    const item = wear(root, id, category, await loadMade(`items/${category}/${id}.glb`));
    root.updateMatrixWorld(true);
    if (category === 'kit' && itemInfo(id)?.numberable)
      expect(coveredDigits(item.parts), 'of the number is covered').toBeLessThan(0.05);
    if (category === 'kit' && item.layers.length > 0)
      for (const body of ['boy', 'girl'] as const)
        expect(showsBadge(root, item, body), `a badge shows on the ${body}`).toBe(true);

    const parts = item.parts.map(mesh => {
      const atRest = cornersOf(mesh);
      return { mesh, atRest, ...pairsOf(mesh, atRest) };
    });
    const mixer = new AnimationMixer(root);
    for (const [name, share] of moments) {
      const clip = player.animations.find(animation => animation.name === name)!;
      mixer.stopAllAction();
      mixer.clipAction(clip).play().time = clip.duration * share;
      mixer.update(0);
      root.updateMatrixWorld(true);
      for (const { mesh, atRest, sides, seams } of parts) {
        const now = cornersOf(mesh);
        expect(mostApart(sides, now, atRest), `drawn out in ${name}`).toBeLessThan(longestPull);
        expect(mostApart(seams, now, atRest), `a seam opens in ${name}`).toBeLessThan(widestSeam);
      }
    }
  },
  120_000,
);
