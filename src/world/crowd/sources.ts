/*
 * Turns the meshes with a crowd material into plain arrays of world positions and texture
 * coordinates, one source per mesh, and gathers one look per material name. A source carries its
 * material's name, which is the key to its look.
 */
import { type MeshStandardMaterial, type Object3D, type Side, type Texture, Vector3 } from 'three';
import { meshesOf } from '../models/parts.ts';
import { isCrowdMaterial } from '../stadium/repairs/fix-ups.ts';
import type { CrowdSource } from './cards.ts';

/** How the stadium itself would draw its fans. */
export type CrowdLook = {
  picture: Texture | null;
  light: Texture | null;
  alphaTest: number;
  side: Side;
};

/**
 * Used for a material whose own alphaTest is 0.
 */
export const usualAlphaTest = 0.39;

/** A mesh's texture coordinates in a list of their own. */
const uvOf = (uv: { count: number; getX(i: number): number; getY(i: number): number } | undefined) => {
  if (!uv) return undefined;
  const flat = new Float32Array(uv.count * 2);
  for (let vertex = 0; vertex < uv.count; vertex++) flat.set([uv.getX(vertex), uv.getY(vertex)], vertex * 2);
  return flat;
};

/** Reads the painted fans of a stadium as they stand in the world. */
export const readCrowdSources = (root: Object3D) => {
  // The corners are moved by matrixWorld below, which could be out of date for anything moved
  // since the last render.
  root.updateMatrixWorld(true);
  const sources: CrowdSource[] = [];
  const looks = new Map<string, CrowdLook>();
  const corner = new Vector3();
  for (const mesh of meshesOf(root)) {
    const { geometry, matrixWorld } = mesh;
    const { position, uv, uv1 } = geometry.attributes;
    if (Array.isArray(mesh.material) || !isCrowdMaterial(mesh.material) || !position) continue;
    const { name, map, lightMap, aoMap, alphaTest, side } = mesh.material as MeshStandardMaterial;
    const corners = new Float32Array(position.count * 3);
    for (let vertex = 0; vertex < position.count; vertex++) {
      corner
        .fromBufferAttribute(position, vertex)
        .applyMatrix4(matrixWorld)
        .toArray(corners, vertex * 3);
    }
    // The index array is handed on as it is, not copied, so it is still the geometry's own.
    sources.push({
      material: name,
      position: corners,
      uvs: [uvOf(uv), uvOf(uv1)],
      ...(geometry.index && { index: geometry.index.array }),
    });
    // Of several meshes with one material name, the first decides the look.
    if (!looks.has(name)) {
      looks.set(name, {
        picture: map ?? null,
        light: lightMap ?? aoMap ?? null,
        alphaTest: alphaTest || usualAlphaTest,
        side,
      });
    }
  }
  return { sources, looks };
};
