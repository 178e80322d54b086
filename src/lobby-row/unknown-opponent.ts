// The figure for Play: the opponent whom nobody knows yet, as a dark shape with a golden glow and a blank face.
import { type BufferGeometry, MeshStandardMaterial, type Object3D } from 'three';
import { isBodyPart } from '../items/body/meshes.ts';
import { applyRim } from '../items/body/rim.ts';
import type { PlayerModel } from '../items/figure/player-models.ts';
import { WornItem } from '../items/figure/worn-item.ts';
import { fetchItemModel, holdItemModel } from '../items/models/cache.ts';
import { itemModelEntry, loadItemModelCatalogue } from '../items/models/catalogue.ts';
import { ensurePacks } from '../net/content/assets.ts';
import { itemPackId } from '../rules/items/ids.ts';
import { meshesOf } from '../world/models/parts.ts';
import { StandingFigure } from './standing.ts';

const glow = { colour: 0xffb72a, threshold: 0.24 };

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

/**
 * What it wears, and the part of the body that this replaces. Bare arms and fingers would look like those of a skeleton,
 * as they have no colours.
 */
const worn = [['kit-076'], ['glove-002', 'glove'], ['boot-001', 'boot'], ['hair-001', 'hair']] as const;

export const unknownOpponent = (model: PlayerModel, index: number) => {
  const opponent = new StandingFigure(model, { index, kind: 'play', clip: 'random_challenge' });
  const dark = new MeshStandardMaterial({ color: '#15171C', roughness: 0.6 });
  applyRim(dark, glow.colour, glow.threshold);
  for (const mesh of meshesOf(opponent.root)) {
    mesh.material = dark;
    if (isBodyPart(mesh, 'head')) mesh.geometry = withoutNose(mesh.geometry);
  }
  // The eyelids, which would come out of the blank face at every blink.
  opponent.figure.bone('Bone007')?.scale.setScalar(0);
  opponent.ball.set('plain');
  return opponent;
};

/** Comes later than the figure itself, which stands there before any item can be had. */
export const dressUnknownOpponent = async (root: Object3D) => {
  const dark = meshesOf(root).find(mesh => isBodyPart(mesh, 'head'))!.material;
  await loadItemModelCatalogue();
  for (const [id, part] of worn) {
    await ensurePacks([itemPackId(id)], { priority: 'background' });
    holdItemModel(id);
    const item = new WornItem(itemModelEntry(id)!, await fetchItemModel(id, 'background'));
    for (const mesh of meshesOf(root)) if (part && isBodyPart(mesh, part)) mesh.visible = false;
    item.attachParts(root, 'boy');
    for (const mesh of item.parts) mesh.material = dark;
  }
};
