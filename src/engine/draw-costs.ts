// Changes how the engine draws, so that a frame costs the GPU's driver less.
import { type Material, Mesh, type MeshDepthMaterial, type RenderItem, type WebGLRenderer } from 'three';

const unlit = -1;

const ownerOf = ({ object }: RenderItem) => object.parent?.id ?? 0;

/**
 * Draws things that use the same shader one after the other. The engine sorts by material, and since every figure
 * has its own, it would change shaders all the time.
 */
export const sortByShader = (renderer: WebGLRenderer) => {
  const shaderOf = (material: Material) => {
    // Unlit things, such as the stadium, keep the order in which they were built.
    if (!('roughness' in material)) return unlit;
    const { currentProgram } = renderer.properties.get(material) as { currentProgram?: { id: number } };
    return currentProgram?.id ?? 0;
  };
  renderer.setOpaqueSort((a: RenderItem, b: RenderItem) => {
    const shader = shaderOf(a.material);
    return (
      a.groupOrder - b.groupOrder ||
      a.renderOrder - b.renderOrder ||
      shader - shaderOf(b.material) ||
      // The parts of one figure share their bones and their place.
      (shader === unlit ? 0 : ownerOf(a) - ownerOf(b)) ||
      a.material.id - b.material.id ||
      a.z - b.z ||
      a.id - b.id
    );
  });
};

/**
 * Draws the shadow of a thing with its picture only where that cuts holes into it. The engine binds the picture of
 * every mesh and keeps the last one for the next mesh that has none. If that picture was freed meanwhile, it would
 * come back onto the GPU for good.
 */
export const castShadowsWithoutPictures = () => {
  Mesh.prototype.onBeforeShadow = (_renderer, _mesh, _camera, _sun, _geometry, shadow) => {
    if (shadow.alphaTest === 0) (shadow as MeshDepthMaterial).map = null;
  };
};
