// The figure for Play: the opponent whom nobody knows yet, as a dark shape with a golden glow and a blank face.
import { type BufferGeometry, Matrix4, MeshStandardMaterial, type Object3D, SkinnedMesh } from 'three';
import { clamp } from '../base/numbers.ts';
import { prepareFigureMesh } from '../items/body/materials.ts';
import { isBodyPart, isMainMesh, skinnedMeshesOf } from '../items/body/meshes.ts';
import { skeletonOf } from '../items/figure/binding.ts';
import type { PlayerModel } from '../items/figure/player-models.ts';
import { WornItem } from '../items/figure/worn-item.ts';
import { fetchItemModel } from '../items/models/cache.ts';
import { itemModelEntry, loadItemModelCatalogue } from '../items/models/catalogue.ts';
import { ensurePacks } from '../net/content/assets.ts';
import { itemPackId } from '../rules/items/ids.ts';
import { addGoldenGlow, glowingShape, goldenHalo } from './golden-glow.ts';
import { StandingFigure } from './standing.ts';

/** Where the nose takes its skin from the head's picture. No other part has all corners of a triangle there. */
const nosePaint = { u: 0.25, v: 0.6787, wide: 0.0105, high: 0.0055 };

/** The head without its nose, which would be a knob on a blank face. */
export const withoutNose = (head: BufferGeometry): BufferGeometry => {
  const { uv } = head.attributes;
  const isOnNose = (corner: number) =>
    Math.abs(uv.getX(corner) - nosePaint.u) < nosePaint.wide &&
    Math.abs(uv.getY(corner) - nosePaint.v) < nosePaint.high;
  const corners = Array.from(head.index!.array);
  const kept = corners.filter((_, at) => {
    const first = at - (at % 3);
    return !corners.slice(first, first + 3).every(isOnNose);
  });
  return head.clone().setIndex(kept);
};

/** How far the head reaches to each side without its ears, which stand out like knobs in one colour. */
const halfHead = 0.255;

const withFlatEars = (head: BufferGeometry): BufferGeometry => {
  const { position } = head.attributes;
  for (let corner = 0; corner < position.count; corner++)
    position.setX(corner, clamp(position.getX(corner), -halfHead, halfHead));
  return head;
};

/** In one colour the neck would be a post between head and shirt, so it is made wider. */
const withStrongNeck = (body: BufferGeometry): BufferGeometry => {
  const strong = body.clone();
  const { position } = strong.attributes;
  for (let corner = 0; corner < position.count; corner++) {
    const [x, y, z] = [position.getX(corner), position.getY(corner), position.getZ(corner)];
    if (y > 1.2 && y < 1.4 && Math.hypot(x, z) < 0.12) position.setXYZ(corner, 1.7 * x, y, 1.5 * z);
  }
  return strong;
};

/** What it wears, and the part of the body that this replaces. Without colours, bare arms and fingers look bony. */
export const unknownOutfit = [
  ['kit-376'],
  ['glove-002', 'glove'],
  ['boot-003', 'boot'],
  ['hair-147', 'hair'],
] as const;

const figureName = 'unknown-opponent';

/** All of it is one mesh, which is quicker to draw than one for each part. Those of the body only lend their shapes. */
export const unknownOpponent = (model: PlayerModel, index: number) => {
  const opponent = new StandingFigure(model, { index, kind: 'play', clip: 'random_challenge' });
  const { root } = opponent;
  const body = skinnedMeshesOf(root);
  for (const mesh of body) {
    mesh.visible = false;
    if (isBodyPart(mesh, 'head')) mesh.geometry = withFlatEars(withoutNose(mesh.geometry));
    if (isMainMesh(mesh)) mesh.geometry = withStrongNeck(mesh.geometry);
  }
  const dark = new MeshStandardMaterial({ color: '#15171C', roughness: 0.6 });
  addGoldenGlow(dark);
  const figure = new SkinnedMesh(glowingShape(body), dark);
  figure.name = figureName;
  figure.userData.ownMaterial = true; // The row fades it, and a copy of the material would have no glow.
  figure.bind(skeletonOf(root), new Matrix4());
  prepareFigureMesh(figure);
  root.add(figure, goldenHalo());
  // The eyelids, which would come out of the blank face at every blink.
  opponent.figure.bone('Bone007')?.scale.setScalar(0);
  opponent.ball.set('plain');
  return opponent;
};

/** Comes later than the figure itself, which stands there before any item can be had. */
export const dressUnknownOpponent = async (root: Object3D) => {
  const figure = root.getObjectByName(figureName) as SkinnedMesh;
  let parts = skinnedMeshesOf(root).filter(mesh => mesh !== figure);
  await loadItemModelCatalogue();
  for (const [id, part] of unknownOutfit) {
    await ensurePacks([itemPackId(id)], { priority: 'background' });
    const item = new WornItem(itemModelEntry(id)!, await fetchItemModel(id, 'background'));
    item.attachParts(root, 'boy');
    const bare = parts.filter(mesh => !part || !isBodyPart(mesh, part));
    parts = [...bare, ...item.parts.filter(({ visible }) => visible)];
    item.remove();
  }
  figure.geometry.dispose();
  figure.geometry = glowingShape(parts);
};
