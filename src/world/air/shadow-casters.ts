/*
 * Finds the players and balls that get a shadow on the ground and writes its place, its size and
 * their height into a list that is used again. The match's group and the scene go through
 * `consider`, which sorts an object once and then only reads its position; the lobby's row writes
 * its entries directly. Both collectors start at place 0 and return the number written, and
 * entries after that number are left over from earlier calls.
 */
import { type Light, type Mesh, type Object3D, type SkinnedMesh, Vector3 } from 'three';
import type { LobbyRowItem } from '../../lobby-row/item.ts';
import { ballRadius } from '../../sim/index.ts';
import type { BlobShadowEntry } from './blob-shadows.ts';

const passedOver = new Set([
  'net',
  'crowd',
  'blob-shadows',
  'shadows',
  'stage-actors',
  'stage-ground',
  'stage-backdrop',
  'stage-edge',
  'keeper-depth-prepass',
]);
const isPassedOver = ({ name }: Object3D) => passedOver.has(name) || name.startsWith('stadium:');

/** Figures and balls that stand in the scene by themselves. */
const standAlone = new Set([
  'face-off-me',
  'face-off-opponent',
  'face-off-me-partner',
  'face-off-opponent-partner',
  'face-off-ball',
  'pairing-opponent',
]);
const mostInGroup = 12;
const standingPelvis = 1.05;

type Caster = { kind: 'ignore' } | { kind: 'ball' } | { kind: 'player'; pelvis: Object3D | null };

/**
 * An object is sorted when it is first seen visible, and the answer is kept as long as the object
 * lives. Its meshes have to be in it by then, since later ones are not looked at.
 */
const casters = new WeakMap<Object3D, Caster>();

const holds = (root: Object3D, test: (node: Object3D) => boolean) => {
  let found = false;
  root.traverse(node => {
    found ||= test(node);
  });
  return found;
};

const isLight = (node: Object3D) => (node as Light).isLight === true;

/**
 * The order matters: a figure's skinned mesh is a mesh too and may cast a shadow, so asking for a
 * ball first could take a player for one.
 */
const readCaster = (root: Object3D): Caster => {
  if (isPassedOver(root) || isLight(root)) return { kind: 'ignore' };
  if (holds(root, node => (node as SkinnedMesh).isSkinnedMesh)) {
    const pelvis = root.getObjectByName('Bip01_Pelvis') ?? root.getObjectByName('Bip01') ?? null;
    return { kind: 'player', pelvis };
  }
  const isBall = (node: Object3D) =>
    (node as Mesh).isMesh && (node.castShadow || node.name === 'face-off-ball');
  return { kind: holds(root, isBall) ? 'ball' : 'ignore' };
};

const casterOf = (root: Object3D) => {
  let caster = casters.get(root);
  if (!caster) casters.set(root, (caster = readCaster(root)));
  return caster;
};

/**
 * Shared by all calls; `write` copies x and z out of it before the next one.
 */
const place = new Vector3();

/** Rewrites the record at a place of the list, so that a frame makes no new ones. */
const write = (
  entries: BlobShadowEntry[],
  at: number,
  { x, z }: Vector3,
  radius: number,
  radiusZ: number,
  height: number,
  fade = 1,
) => {
  entries[at] ??= { x: 0, z: 0, radius: 0 };
  const entry = entries[at];
  entry.x = x;
  entry.z = z;
  entry.radius = radius;
  entry.radiusZ = radiusZ;
  entry.height = height;
  entry.fade = fade;
  return at + 1;
};

const consider = (root: Object3D, entries: BlobShadowEntry[], at: number) => {
  if (!root.visible) return at;
  const caster = casterOf(root);
  if (caster.kind === 'ignore') return at;
  if (caster.kind === 'ball') {
    root.getWorldPosition(place);
    return write(entries, at, place, 0.3, 0.3, Math.max(0, place.y - ballRadius));
  }
  const { pelvis } = caster;
  (pelvis ?? root).getWorldPosition(place);
  // A pelvis at 1.4 is 0.35 above where it is when standing, so the player is taken to be that
  // high in the air. Crouching gives 0, not less. Without a pelvis the root's own height counts.
  return write(entries, at, place, 0.72, 0.6, Math.max(0, place.y - (pelvis ? standingPelvis : 0)));
};

/** Writes an entry for each player and ball of a match; answers how many there are. */
export const collectBlobShadowCasters = (
  scene: Object3D,
  matchGroup: Object3D | null,
  rowGroup: Object3D | null,
  entries: BlobShadowEntry[],
): number => {
  let count = 0;
  if (matchGroup?.visible) {
    for (const child of matchGroup.children) count = consider(child, entries, count);
  }
  for (const child of scene.children) {
    // The match's group was dealt with above and could get its shadows twice here.
    if (!child.visible || child === matchGroup || child === rowGroup) continue;
    if (isLight(child) || isPassedOver(child)) continue;
    if (standAlone.has(child.name)) {
      count = consider(child, entries, count);
    } else if (child.type === 'Group' && child.children.length > 0 && child.children.length <= mostInGroup) {
      for (const member of child.children) count = consider(member, entries, count);
    }
  }
  return count;
};

/** The same for the lobby's row of figures and entrances. */
export const writeMarketShadowEntries = (
  rowVisible: boolean,
  items: readonly Pick<LobbyRowItem, 'kind' | 'root' | 'fade'>[],
  entries: BlobShadowEntry[],
): number => {
  if (!rowVisible) return 0;
  let count = 0;
  for (const { kind, root, fade } of items) {
    if (!root.visible) continue;
    const [radius, radiusZ] = kind === 'entrance' ? [0.86, 0.8] : [0.68, 0.58];
    count = write(entries, count, root.position, radius, radiusZ, 0, fade);
  }
  return count;
};
