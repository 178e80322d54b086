// An item's model as a file, without what its meshes can do without: many are downloaded, and one by one.
import { type Accessor, NodeIO, VertexLayout } from '@gltf-transform/core';
import { KHRMaterialsUnlit } from '@gltf-transform/extensions';
import { bones } from '../figure/skeleton.ts';
import { type Model, writeGlb } from '../tools/gltf.ts';
import { jointsOf } from '../tools/rig.ts';

export const itemBudget = { triangles: 2754, bytes: 128 * 1024 };

/** A byte a weight; the first of each four takes what rounding leaves, so that they add up. */
const toBytes = (weights: Accessor) => {
  const bytes = Uint8Array.from(weights.getArray()!, weight => Math.floor(weight * 255));
  for (let k = 0; k < bytes.length; k += 4) bytes[k] = 255 - bytes[k + 1] - bytes[k + 2] - bytes[k + 3];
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
    if (weights) toBytes(weights);
    const material = primitive.getMaterial();
    if (!material?.getBaseColorTexture() && !material?.getEmissiveTexture())
      primitive.getAttribute('TEXCOORD_0')?.dispose();
  }
  return io.writeBinary(document);
};
