// The figure for Play: the opponent whom nobody knows yet, as a dark shape with a golden glow and a blank face.
import { type BufferGeometry, Matrix4, MeshStandardMaterial, type Object3D, SkinnedMesh } from 'three';
import { prepareFigureMesh } from '../items/body/materials.ts';
import { isBodyPart, skinnedMeshesOf } from '../items/body/meshes.ts';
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

/** The aerial would reach behind the buttons at the top, so what is above this is half as high. */
const helmetTop = 1.93;

const withShortAerial = (figure: BufferGeometry): BufferGeometry => {
  const { position } = figure.attributes;
  for (let corner = 0; corner < position.count; corner++) {
    const above = position.getY(corner) - helmetTop;
    if (above > 0) position.setY(corner, helmetTop + above / 2);
  }
  return figure;
};

/**
 * What it wears, and the part of the body that this replaces. An astronaut's visor has no face, and in one colour it is
 * still seen what the suit is.
 */
export const unknownOutfit = [
  ['kit-203'],
  ['glove-002', 'glove'],
  ['boot-003', 'boot'],
  ['hair-135', 'hair'],
] as const;

const figureName = 'unknown-opponent';

/** All of it is one mesh, which is quicker to draw than one for each part. Those of the body only lend their shapes. */
export const unknownOpponent = (model: PlayerModel, index: number) => {
  const opponent = new StandingFigure(model, { index, kind: 'play', clip: 'random_challenge' });
  const { root } = opponent;
  const body = skinnedMeshesOf(root);
  for (const mesh of body) {
    mesh.visible = false;
    if (isBodyPart(mesh, 'head')) mesh.geometry = withoutNose(mesh.geometry);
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
  // All are asked for at once. One after the other, each would wait behind other people's items.
  const models = await Promise.all(
    unknownOutfit.map(async ([id]) => {
      await ensurePacks([itemPackId(id)]);
      return fetchItemModel(id);
    }),
  );
  for (const [index, [id, part]] of unknownOutfit.entries()) {
    const item = new WornItem(itemModelEntry(id)!, models[index]);
    item.attachParts(root, 'boy');
    const bare = parts.filter(mesh => !part || !isBodyPart(mesh, part));
    parts = [...bare, ...item.parts.filter(({ visible }) => visible)];
    item.remove();
  }
  figure.geometry.dispose();
  figure.geometry = withShortAerial(glowingShape(parts));
};
