import { type CompressedTexture, LinearFilter, NearestFilter, type Object3D, type Texture } from 'three';
import { meshMaterials, textureAt, texturesIn } from './parts.ts';

let defaultAnisotropy = 1;

/** How sharp textures are when they are seen at a flat angle. Holds for models loaded from now on. */
export const setTextureAnisotropy = (level: number) => {
  defaultAnisotropy = Math.max(1, Math.floor(level || 1));
};

const sharpenedSlots = ['map', 'normalMap', 'roughnessMap', 'metalnessMap', 'emissiveMap'];

export const applyTextureAnisotropy = (
  root: Object3D | null | undefined,
  level: number = defaultAnisotropy,
): number => {
  if (!root || level <= 1) return 0;
  const textures = new Set<Texture>();
  for (const material of meshMaterials(root)) {
    for (const slot of sharpenedSlots) {
      const texture = textureAt(material, slot);
      if (texture && texture.anisotropy !== level) textures.add(texture);
    }
  }
  for (const texture of textures) texture.anisotropy = level;
  return textures.size;
};

/**
 * Lets a model draw with the pictures of another one. Those of the same name must be the same: the GPU then holds them
 * once.
 */
export const sharePictures = (model: Object3D, other: Object3D) => {
  const texturesOf = (root: Object3D) => [...meshMaterials(root)].flatMap(texturesIn);
  const sources = new Map(texturesOf(other).map(({ name, source }) => [name, source]));
  for (const texture of texturesOf(model)) texture.source = sources.get(texture.name) ?? texture.source;
};

const isCompressed = (texture: Texture): texture is CompressedTexture =>
  (texture as CompressedTexture).isCompressedTexture === true;

/**
 * Some compressed textures have no smaller versions, though their filter asks for them, and would stay black. This
 * gives them a filter that needs none.
 */
export const fixSingleMipFilters = (root: Object3D) => {
  for (const texture of new Set([...meshMaterials(root)].flatMap(texturesIn))) {
    if (!isCompressed(texture) || texture.mipmaps.length !== 1) continue;
    if (texture.minFilter === LinearFilter || texture.minFilter === NearestFilter) continue;
    texture.minFilter = LinearFilter;
    texture.needsUpdate = true;
  }
};
