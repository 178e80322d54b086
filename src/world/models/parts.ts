import { type Material, Mesh, type Object3D, Texture } from 'three';

export const materialsOf = ({ material }: { material?: Material | Material[] }): Material[] =>
  Array.isArray(material) ? material : material ? [material] : [];

/** All meshes under an object, and the object itself if it is one. */
export const meshesOf = (root: Object3D): Mesh[] => {
  const meshes: Mesh[] = [];
  root.traverse(node => {
    if (node instanceof Mesh) meshes.push(node);
  });
  return meshes;
};

/** Every material of the root's meshes, each once. */
export const meshMaterials = (root: Object3D): Set<Material> => new Set(meshesOf(root).flatMap(materialsOf));

/** Every texture that a material holds, whatever for. */
export const texturesIn = (material: Material): Texture[] =>
  Object.values(material).filter(value => value instanceof Texture);

/** The texture in one of a material's slots, for code that walks slots by name. */
export const textureAt = (material: Material, slot: string): Texture | null => {
  const value = (material as unknown as Record<string, unknown>)[slot];
  return value instanceof Texture ? value : null;
};

/**
 * Replaces some of the materials. `remake` is asked once for each material, and returns null to keep it. The
 * replaced ones are disposed, but their textures are used on in the new ones. Returns how many were replaced.
 */
export const replaceMaterials = (root: Object3D, remake: (material: Material) => Material | null): number => {
  const remade = new Map<Material, Material | null>();
  const next = (material: Material) => {
    if (!remade.has(material)) remade.set(material, remake(material));
    return remade.get(material) ?? material;
  };
  for (const mesh of meshesOf(root)) {
    mesh.material = Array.isArray(mesh.material) ? mesh.material.map(next) : next(mesh.material);
  }
  const replaced = [...remade].filter(([, other]) => other !== null);
  for (const [old] of replaced) old.dispose();
  return replaced.length;
};
