// Soft shade is baked into the colours of the vertices, so it lies over every kit and every skin without being painted.
import {
  type Mesh,
  mix,
  normalAt,
  paint,
  positionAt,
  unit,
  type Vec3,
  vertexCount,
} from '../../tools/mesh.ts';

/** The share of the light that is left in deep shade, by colour: skin turns redder there, cloth bluer. */
export const deepest = {
  skin: [0.6, 0.36, 0.34],
  cloth: [0.42, 0.42, 0.52],
  hair: [0.36, 0.3, 0.32],
} satisfies Record<string, Vec3>;

/** `depthAt` goes from 0 in the open to 1 in a crevice. */
export const shaded = (
  mesh: Mesh,
  material: keyof typeof deepest,
  depthAt: (point: Vec3, normal: Vec3, vertex: number) => number,
): Mesh =>
  paint(mesh, (point, normal, vertex) =>
    mix([1, 1, 1], deepest[material], Math.min(1, Math.max(0, depthAt(point, normal, vertex)))),
  );

/** Turns normals a share of the way to those of a neighbour: two forms that run into each other then read as one. */
export const litAs = (
  mesh: Mesh,
  neighbour: (point: Vec3, normal: Vec3) => [normal: Vec3, share: number],
): Mesh => ({
  ...mesh,
  normals: Array.from({ length: vertexCount(mesh) }, (_, vertex) => {
    const own = normalAt(mesh, vertex);
    const [normal, share] = neighbour(positionAt(mesh, vertex), own);
    return unit(mix(own, unit(normal), share));
  }).flat(),
});
