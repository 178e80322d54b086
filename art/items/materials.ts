// The materials of items. Most need no picture: their meshes have coloured vertices, and all meshes of one material are
// joined into one.
import { Color } from 'three';
import { weighted } from '../figure/body/weights.ts';
import type { Part, Surface } from '../tools/gltf.ts';
import { type Mesh, merge, paint, type Vec3 } from '../tools/mesh.ts';
import { grid } from '../tools/solids/plain.ts';

export const materials = {
  cloth: { name: 'cloth', roughness: 0.8 },
  /** cloth that is seen from both sides: capes, skirts, brims */
  sheet: { name: 'sheet', roughness: 0.8, doubleSided: true },
  gloss: { name: 'gloss', roughness: 0.3 },
  metal: { name: 'metal', roughness: 0.32, metalness: 0.6 },
  glass: { name: 'glass', roughness: 0.1, colour: [1, 1, 1, 0.4], alpha: 'BLEND' },
} satisfies Record<string, Surface>;

export const linear = (colour: string) => new Color(colour).toArray() as Vec3;

/** Shines by itself in one colour: lamps, flames, magic. */
export const glowing = (colour: string): Surface => ({
  name: `glow${colour}`,
  roughness: 0.5,
  glow: linear(colour).map(part => part * 0.55) as Vec3,
});

/** Colours a mesh; the shade that it already has stays. */
export const dyed = (mesh: Mesh, colour: string | ((point: Vec3, normal: Vec3) => string)): Mesh =>
  paint(mesh, (point, normal, vertex) => {
    const dye = linear(typeof colour === 'string' ? colour : colour(point, normal));
    return dye.map((part, k) => part * (mesh.colours?.[vertex * 3 + k] ?? 1)) as Vec3;
  });

export type Piece = { mesh: Mesh; surface: Surface };

/** One part for each surface, so that an item is drawn in few calls. Meshes with weights hang on the figure. */
export const partsOf = (name: string, pieces: Piece[]): Part[] =>
  [...Map.groupBy(pieces, ({ surface }) => surface.name).values()].map((same, index) => {
    const mesh = merge(...same.map(piece => piece.mesh));
    return { name: `${name}_${index}`, mesh, surface: same[0].surface, skinned: mesh.joints !== undefined };
  });

export type LayerName = 'cloth' | 'eyes' | 'mouth' | 'makeup' | 'face';

/** Carries a picture that the game paints onto the body. The mesh itself is never seen. */
export const layer = (name: LayerName, bytes: Uint8Array): Part => {
  const corners: Vec3[] = [
    [-0.1, 1.1, 0],
    [0.1, 1.1, 0],
    [-0.1, 0.9, 0],
    [0.1, 0.9, 0],
  ];
  return {
    name: `layer_${name}`,
    mesh: weighted(grid(corners, 2), () => ({ Bip01_Spine1: 1 })),
    surface: { name: `layer_${name}`, picture: { name, bytes } },
    skinned: true,
  };
};
