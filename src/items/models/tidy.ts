// What is done once to an item's model between the loader and the cache.
import { type Material, type Mesh, type Object3D, SkinnedMesh, type Texture } from 'three';
import { deviceMemoryGb, isLowGraphicsPage, isWeakDevice } from '../../device/tier.ts';
import { paintSourceOf, takePaintSource } from '../../world/models/paint-sources.ts';
import { materialsOf, meshesOf, textureAt, texturesIn } from '../../world/models/parts.ts';
import { applyGlowMaterials } from './glow.ts';
import { joinSolidMeshes } from './one-draw.ts';

/** Whether a mesh is never drawn itself, and only brings a picture to paint on the body. */
export const isLayerMesh = ({ name }: Object3D) => name.startsWith('layer_');
/**
 * Whether a mesh is taken out of the scene, and what only it uses freed, before the model is
 * handed on.
 */
export const isPreviewMesh = ({ name }: Object3D) => name.startsWith('preview_');

/**
 * The largest layer pictures for weak devices, by mesh name. A layer that isn't listed keeps its
 * size.
 */
const lowEndLayerSizes: Record<string, [width: number, height: number]> = {
  layer_cloth: [256, 512],
  layer_eyes: [256, 256],
  layer_mouth: [256, 256],
  layer_makeup: [256, 256],
  layer_face: [256, 256],
};

/**
 * Disposing of a texture frees only its copy on the graphics card; decoded bitmaps hold their
 * memory until they are closed.
 */
const closePictures = (texture: Texture) => {
  takePaintSource(texture)?.close();
  (texture.image as Partial<ImageBitmap> | null)?.close?.();
};

/**
 * Sets, because meshes may share a geometry, a material or a picture, which should then be freed
 * once.
 */
const resourcesOf = (meshes: Mesh[]) => {
  const materials: Material[] = meshes.flatMap(materialsOf);
  return {
    shapes: new Set([...meshes.map(({ geometry }) => geometry), ...materials]),
    textures: new Set(materials.flatMap(texturesIn)),
  };
};

const stripPreviewMeshes = (scene: Object3D) => {
  const previews = meshesOf(scene).filter(isPreviewMesh);
  if (previews.length === 0) return;
  for (const mesh of previews) {
    mesh.removeFromParent();
    if (mesh instanceof SkinnedMesh) mesh.skeleton.dispose();
  }
  // Counted after the previews have left the scene, so that whatever a remaining mesh shares with
  // them is spared.
  const [gone, kept] = [resourcesOf(previews), resourcesOf(meshesOf(scene))];
  for (const shape of gone.shapes) if (!kept.shapes.has(shape)) shape.dispose();
  for (const texture of gone.textures) {
    if (kept.textures.has(texture)) continue;
    texture.dispose();
    closePictures(texture);
  }
};

const shrink = async (texture: Texture, [width, height]: [number, number]) => {
  const picture = paintSourceOf(texture) as ImageBitmap;
  // The smaller ratio keeps the proportions: 1024 × 1024 within 256 × 512 gives min(0.25, 0.5), so
  // 256 × 256. From 1 upwards the picture fits already and is never enlarged.
  const factor = Math.min(width / picture.width, height / picture.height);
  if (factor >= 1) return;
  const smaller = await createImageBitmap(picture, {
    resizeWidth: Math.max(1, Math.round(picture.width * factor)),
    resizeHeight: Math.max(1, Math.round(picture.height * factor)),
    // Enough for half the size. At a higher one Firefox darkens the edges, which show as a frame on other skin tones.
    resizeQuality: 'low',
    colorSpaceConversion: 'none',
  });
  // Only now, when the smaller picture exists: if making it fails, the texture still has its old
  // one.
  closePictures(texture);
  texture.image = smaller;
  texture.mipmaps = [];
};

const shrinkLayers = (layers: Mesh[]) => {
  // Keyed by texture, so that a picture used by several materials is shrunk once and not closed
  // under a second run.
  const sizes = new Map<Texture, [number, number]>();
  for (const mesh of layers) {
    const size = lowEndLayerSizes[mesh.name];
    const textures = materialsOf(mesh).flatMap(material =>
      ['map', 'normalMap'].map(slot => textureAt(material, slot)),
    );
    for (const texture of textures) if (size && texture) sizes.set(texture, size);
  }
  // A picture that can't be made smaller is used as it is.
  return Promise.allSettled([...sizes].map(([texture, size]) => shrink(texture, size)));
};

export const tidyItemModel = async (scene: Object3D) => {
  stripPreviewMeshes(scene);
  applyGlowMaterials(scene);
  // Comes after the glow step, which makes glowing materials transparent and so keeps them out of
  // the joining. Layers stay out because they are found by name afterwards, and a joined mesh
  // keeps only the first name.
  joinSolidMeshes(meshesOf(scene).filter(mesh => !isLayerMesh(mesh)));
  const layers = meshesOf(scene).filter(isLayerMesh);
  for (const mesh of layers) {
    mesh.visible = false;
    mesh.userData.canvasOnly = true;
  }
  if (isWeakDevice(isLowGraphicsPage() ? 'low' : 'high', deviceMemoryGb())) await shrinkLayers(layers);
};
