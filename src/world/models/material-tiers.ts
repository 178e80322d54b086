/*
 * Lowers the cost of drawing loaded models by swapping or thinning their materials. Physical
 * materials that use no special effect become standard ones; after that the tier's flags decide
 * whether standard ones become Lambert materials or just lose their detail maps. Both swaps run
 * through `replaceMaterials`, which disposes the old material, so `remakeAs` has to carry over
 * whatever later steps still look up. Normalizing has to come first, since the Lambert swap passes
 * over materials that are still physical. The flags are shared state, read when a call brings none
 * of its own.
 */
import {
  Color,
  type Material,
  MeshLambertMaterial,
  type MeshPhysicalMaterial,
  MeshStandardMaterial,
  type Object3D,
  type Texture,
  Vector2,
} from 'three';
import type { GLTFParser } from 'three/addons/loaders/GLTFLoader.js';
import { meshMaterials, replaceMaterials, textureAt } from './parts.ts';

type Associations = GLTFParser['associations'] | null;

export type MaterialTierFlags = {
  /** Stadiums and menu models get the cheapest lit material. */
  lambertStadium: boolean;
  /** Models lose the maps that only show fine surface detail. */
  stripPbrMaps: boolean;
};

let tier: MaterialTierFlags = { lambertStadium: false, stripPbrMaps: false };

/** Sets the rules for models loaded from now on. Those already loaded keep their materials. */
export const setGltfShaderTier = (flags: MaterialTierFlags) => {
  // Copied, so that a caller who changes its own object later doesn't change the tier.
  tier = { ...flags };
};

// --- Copying from one kind of material to another -------------------------------------------------------------

const drawnAlike = [
  'name',
  'color',
  'map',
  'lightMap',
  'lightMapIntensity',
  'aoMap',
  'aoMapIntensity',
  'emissive',
  'emissiveMap',
  'emissiveIntensity',
  'alphaMap',
  'fog',
  'transparent',
  'opacity',
  'alphaTest',
  'side',
  'depthTest',
  'depthWrite',
  'colorWrite',
  'visible',
  'vertexColors',
  'blending',
  'polygonOffset',
  'polygonOffsetFactor',
  'polygonOffsetUnits',
  'wireframe',
  'dithering',
  'toneMapped',
  'premultipliedAlpha',
  'forceSinglePass',
];

/**
 * Copied only into standard materials. A Lambert material that is made from a standard one keeps
 * its defaults here, and so loses a normal map without any stripping.
 */
const surfaceDetail = [
  'roughness',
  'metalness',
  'bumpMap',
  'bumpScale',
  'normalMap',
  'normalMapType',
  'normalScale',
  'displacementMap',
  'displacementScale',
  'displacementBias',
  'roughnessMap',
  'metalnessMap',
  'envMap',
  'envMapIntensity',
  'flatShading',
];

const remakeAs = <Target extends Material>(
  target: Target,
  source: Material,
  fields: string[],
  associations: Associations,
): Target => {
  const from = source as unknown as Record<string, unknown>;
  const to = target as unknown as Record<string, unknown>;
  for (const field of fields) {
    const value = from[field];
    // Colours and vectors are cloned, so that tinting one material leaves the other alone.
    // Textures stay shared, as disposing the old material doesn't dispose them.
    to[field] = value instanceof Color || value instanceof Vector2 ? value.clone() : value;
  }
  // Takes along the `lightmap` mark that the steps for baked light check. The copy is shallow:
  // nested objects are still shared.
  target.userData = { ...source.userData };
  const origin = associations?.get(source);
  // `assignLightmapAo` finds a material's index in the file through this map. Without the entry a
  // remade material would get no baked light.
  if (origin) associations?.set(target, origin);
  return target;
};

// --- Plain materials ------------------------------------------------------------------------------------------

const isPhysical = (material: Material): material is MeshPhysicalMaterial =>
  (material as MeshPhysicalMaterial).isMeshPhysicalMaterial === true;

/**
 * A strength of 0 counts as unused, while a clearcoat of 0.5 keeps the material physical.
 */
const physicalStrengths = ['clearcoat', 'transmission', 'thickness', 'sheen', 'iridescence', 'anisotropy'];
const physicalMaps = [
  'clearcoatMap',
  'clearcoatRoughnessMap',
  'clearcoatNormalMap',
  'transmissionMap',
  'thicknessMap',
  'sheenColorMap',
  'sheenRoughnessMap',
  'iridescenceMap',
  'iridescenceThicknessMap',
  'anisotropyMap',
  'specularColorMap',
  'specularIntensityMap',
];

/** Whether a physical material uses nothing that the cheaper standard one lacks. */
const isPlainPhysical = (material: Material) =>
  isPhysical(material) &&
  physicalStrengths.every(strength => !material[strength as keyof MeshPhysicalMaterial]) &&
  physicalMaps.every(slot => !textureAt(material, slot));

/**
 * Counts materials, not meshes: two meshes that share one plain material count as 1 and share the
 * new one as well. New entries are written into the `associations` that the caller passed.
 */
export const normalizeMaterials = (root: Object3D, associations: Associations): number =>
  replaceMaterials(root, material =>
    isPlainPhysical(material)
      ? remakeAs(new MeshStandardMaterial(), material, [...drawnAlike, ...surfaceDetail], associations)
      : null,
  );

// --- Cheaper materials ----------------------------------------------------------------------------------------

const isStandard = (material: Material): material is MeshStandardMaterial =>
  (material as MeshStandardMaterial).isMeshStandardMaterial === true;

/**
 * Looks anywhere in the path, so a leading `./` or folder makes no difference.
 */
export const isTieredModelPath = (path: string) =>
  path.includes('models/stadium/') || path.includes('models/menu/');

const keptSlots = ['map', 'lightMap', 'aoMap', 'emissiveMap', 'alphaMap'];
const strippedSlots = ['normalMap', 'roughnessMap', 'metalnessMap', 'bumpMap', 'envMap'];

/**
 * Gathers the textures of all materials first and disposes afterwards. A texture that one material
 * loses as its `roughnessMap` may be another's `map`; it then leaves the first slot but stays on
 * the GPU.
 */
const stripDetail = (root: Object3D): number => {
  const kept = new Set<Texture | null>();
  const stripped = new Set<Texture>();
  let changed = 0;
  for (const material of meshMaterials(root)) {
    // Has to come before the check below, so that pictures in unlit materials count as kept too.
    for (const slot of keptSlots) kept.add(textureAt(material, slot));
    // Physical materials pass as well, since three.js marks them as standard too.
    if (!isStandard(material)) continue;
    const filled = strippedSlots.filter(slot => textureAt(material, slot));
    if (filled.length === 0) continue;
    for (const slot of filled) {
      stripped.add(textureAt(material, slot)!);
      Object.assign(material, { [slot]: null });
    }
    // The shader was built for the maps that were there, so it has to be chosen anew.
    material.needsUpdate = true;
    changed += 1;
  }
  for (const texture of stripped) if (!kept.has(texture)) texture.dispose();
  return changed;
};

/** Makes a model as cheap to draw as the device needs. Answers how many materials were replaced or changed. */
export const optimizeMaterialsForTier = (
  root: Object3D,
  path: string,
  associations: Associations,
  { lambertStadium, stripPbrMaps }: MaterialTierFlags = tier,
): number => {
  // With both flags on, a stadium only gets the Lambert swap and never reaches the stripping.
  // Materials marked `lightmap` stay standard, because `bakeLightmaps` accepts only standard and
  // basic ones.
  if (lambertStadium && isTieredModelPath(path)) {
    return replaceMaterials(root, material =>
      isStandard(material) && !isPhysical(material) && !material.userData.lightmap
        ? remakeAs(new MeshLambertMaterial(), material, drawnAlike, associations)
        : null,
    );
  }
  return stripPbrMaps ? stripDetail(root) : 0;
};
