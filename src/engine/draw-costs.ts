// What the engine is told so that a frame asks less of the GPU's driver.
import { type Material, Mesh, type MeshDepthMaterial, type RenderItem, type WebGLRenderer } from 'three';

const unlit = -1;

const ownerOf = ({ object }: RenderItem) => object.parent?.id ?? 0;

/** The engine sorts by material. Every figure has its own, so they would take turns at a few shaders all frame. */
export const sortByShader = (renderer: WebGLRenderer) => {
  const shaderOf = (material: Material) => {
    if (!('roughness' in material)) return unlit; // The stadium keeps the order in which it was built.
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
 * Only a cut-out's shadow needs its picture. The engine binds every one, and keeps the last for the next mesh that has
 * none: one that was freed meanwhile would come back onto the GPU for good.
 */
export const castShadowsWithoutPictures = () => {
  Mesh.prototype.onBeforeShadow = (_renderer, _mesh, _camera, _sun, _geometry, shadow) => {
    if (shadow.alphaTest === 0) (shadow as MeshDepthMaterial).map = null;
  };
};
