import {
  type BufferGeometry,
  type EventDispatcher,
  type Material,
  type Object3D,
  SkinnedMesh,
  type Texture,
} from 'three';
import { takePaintSource } from './paint-sources.ts';
import { materialsOf, meshesOf, meshMaterials, texturesIn } from './parts.ts';

const isBitmap = (image: unknown): image is ImageBitmap =>
  typeof ImageBitmap !== 'undefined' && image instanceof ImageBitmap;

/** Frees everything that the meshes under a root use. Meshes of the name to keep are left alone. */
export const disposeScene = (root: Object3D, keepName?: string) => {
  const geometries = new Set<BufferGeometry>();
  const materials = new Set<Material>();
  for (const mesh of meshesOf(root)) {
    if (keepName !== undefined && mesh.name === keepName) continue;
    geometries.add(mesh.geometry);
    for (const material of materialsOf(mesh)) materials.add(material);
    if (mesh instanceof SkinnedMesh) mesh.skeleton.dispose();
  }
  const textures = new Set([...materials].flatMap(texturesIn));
  const bitmaps = new Set<ImageBitmap>();
  for (const geometry of geometries) geometry.dispose();
  for (const material of materials) material.dispose();
  for (const texture of textures) {
    const paintSource = takePaintSource(texture);
    if (paintSource) bitmaps.add(paintSource);
    if (isBitmap(texture.image)) bitmaps.add(texture.image);
    texture.dispose();
  }
  for (const bitmap of bitmaps) bitmap.close();
};

/** Whether a thing is on the GPU. The renderer listens for the end of everything that it has put there. */
const wasDrawn = (resource: EventDispatcher) => {
  const { _listeners } = resource as { _listeners?: Record<string, unknown[]> };
  return (_listeners?.dispose?.length ?? 0) > 0;
};

/** The geometries and textures of a root that were never drawn, and so can be freed without harm. */
export const disposableResources = (root: Object3D): Set<BufferGeometry | Texture> => {
  const geometries = meshesOf(root).map(({ geometry }) => geometry);
  const textures = [...meshMaterials(root)].flatMap(texturesIn);
  return new Set([...geometries, ...textures].filter(resource => !wasDrawn(resource)));
};
