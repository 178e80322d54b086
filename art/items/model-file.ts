// Writes an item's model without anything that it doesn't need, since players download many of these files.
import { type Accessor, NodeIO, VertexLayout } from '@gltf-transform/core';
import { KHRMaterialsUnlit } from '@gltf-transform/extensions';
import { bones } from '../figure/skeleton.ts';
import { type Model, writeGlb } from '../tools/gltf.ts';
import { jointsOf } from '../tools/rig.ts';

export const itemBudget = { triangles: 2754, bytes: 128 * 1024 };

/**
 * Stores each weight in one byte. What rounding leaves over goes to the heaviest bone, and of equal ones to the first
 * of the rig, so that two corners in the same place get the same bytes however their bones are listed: else a seam
 * would open as the figure moves.
 */
const toBytes = (weights: Accessor, joints: Accessor) => {
  const bones = joints.getArray()!;
  const shares = Array.from(weights.getArray()!, weight => Math.round(weight * 255e3) / 1e3);
  const bytes = Uint8Array.from(shares, Math.floor);
  for (let first = 0; first < bytes.length; first += 4) {
    const places = [first, first + 1, first + 2, first + 3];
    const [heaviest] = places.toSorted((a, b) => shares[b] - shares[a] || bones[a] - bones[b]);
    bytes[heaviest] += 255 - places.reduce((sum, place) => sum + bytes[place], 0);
  }
  weights.setArray(bytes).setNormalized(true);
};

export const modelFile = async ({ parts, clips }: Pick<Model, 'parts' | 'clips'>): Promise<Uint8Array> => {
  const rig = parts.some(({ skinned }) => skinned) ? jointsOf(bones) : [];
  const io = new NodeIO().setVertexLayout(VertexLayout.SEPARATE).registerExtensions([KHRMaterialsUnlit]);
  const document = await io.readBinary(await writeGlb({ parts, clips, rig }));
  for (const primitive of document
    .getRoot()
    .listMeshes()
    .flatMap(mesh => mesh.listPrimitives())) {
    const weights = primitive.getAttribute('WEIGHTS_0');
    if (weights) toBytes(weights, primitive.getAttribute('JOINTS_0')!);
    const material = primitive.getMaterial();
    if (!material?.getBaseColorTexture() && !material?.getEmissiveTexture())
      primitive.getAttribute('TEXCOORD_0')?.dispose();
  }
  return io.writeBinary(document);
};
