/*
 * Turns a stadium's meshes into plain arrays in world space for a search for overlaps, and later
 * moves the surfaces that the search picked. `liftableMeshes` chooses the meshes, `liftPartsOf`
 * describes them, and `applyLifts` writes the moves into their geometry. A part is known by its
 * place in the list of meshes, so the same list in the same order has to go to both steps.
 */
import {
  BufferAttribute,
  type BufferGeometry,
  type InterleavedBufferAttribute,
  type Mesh,
  type MeshStandardMaterial,
  type Object3D,
  type TypedArray,
  Vector3,
} from 'three';
import { meshesOf } from '../../models/parts.ts';
import { isCrowdMaterial } from './fix-ups.ts';

/** A mesh as the search for overlaps sees it. */
export type LiftPart = {
  /** In the world, three numbers a vertex. */
  positions: Float32Array;
  /** How the mesh reads its pictures, two numbers a vertex; null where it has no such set. */
  uvs: (Float32Array | null)[];
  /**
   * null when the vertices form triangles in the order they are stored, three at a time.
   */
  index: ArrayLike<number> | null;
  /** Parts of the same look show the same pictures. */
  look: string;
};

export type Lift = {
  part: number;
  /** Triangles by their number within the part. */
  triangles: number[];
  layer: number;
  /** In the world. */
  move: Vector3;
};

type LitMesh = Mesh<BufferGeometry, MeshStandardMaterial>;

/**
 * A part has one look, so a mesh with several materials is left out. Crowd, hidden and see-through
 * meshes are left out too.
 */
const isLiftable = (mesh: Mesh): mesh is LitMesh => {
  const { visible, material, geometry } = mesh;
  return (
    visible &&
    !Array.isArray(material) &&
    !material.transparent &&
    !isCrowdMaterial(material) &&
    geometry.attributes.position !== undefined
  );
};

export const liftableMeshes = (root: Object3D): LitMesh[] => {
  // Both the world positions and the later way back to local space read `matrixWorld`, so it must
  // be up to date here, and the meshes must not move in between.
  root.updateMatrixWorld(true);
  return meshesOf(root).filter(isLiftable);
};

type Attribute = BufferAttribute | InterleavedBufferAttribute;

const worldPositions = (position: Attribute, mesh: Mesh) => {
  const corner = new Vector3();
  const positions = new Float32Array(position.count * 3);
  for (let vertex = 0; vertex < position.count; vertex++) {
    corner
      .fromBufferAttribute(position, vertex)
      .applyMatrix4(mesh.matrixWorld)
      .toArray(positions, vertex * 3);
  }
  return positions;
};

const flatUvs = (uv: Attribute | undefined) => {
  if (!uv) return null;
  const flat = new Float32Array(uv.count * 2);
  for (let vertex = 0; vertex < uv.count; vertex++) {
    // The getters take care of interleaved and normalised storage, so the result is tightly
    // packed.
    flat[vertex * 2] = uv.getX(vertex);
    flat[vertex * 2 + 1] = uv.getY(vertex);
  }
  return flat;
};

const partOf = (mesh: LitMesh): LiftPart => {
  const { geometry, material } = mesh;
  const { attributes, index } = geometry;
  const light = material.lightMap ?? material.aoMap ?? null;
  const uvs = [flatUvs(attributes.uv)];
  // Channel 0 reads the attribute `uv`, channel 1 reads `uv1`, and so on. A missing attribute
  // becomes null but keeps its place in the list.
  if (light) uvs.push(flatUvs(attributes[light.channel === 0 ? 'uv' : `uv${light.channel}`]));
  return {
    positions: worldPositions(attributes.position, mesh),
    uvs,
    index: index?.array ?? null,
    look: `${material.map?.uuid ?? material.name}|${light?.uuid ?? ''}`,
  };
};

export const liftPartsOf = (meshes: LitMesh[]): LiftPart[] => meshes.map(partOf);

// --- Moving ---------------------------------------------------------------------------------------------------

/** The attribute with some of its vertices repeated at the end. */
const withCopies = (attribute: Attribute, copied: number[]): BufferAttribute => {
  const { count, itemSize, normalized } = attribute;
  const isInterleaved = 'data' in attribute;
  const stored = (isInterleaved ? attribute.data.array : attribute.array) as TypedArray;
  // In interleaved storage a vertex starts at its number times the stride plus the offset. With
  // stride 8 and offset 3, vertex 2 starts at 19. The copy is packed, and keeps the raw numbers,
  // their array type and the normalised flag.
  const stride = isInterleaved ? attribute.data.stride : itemSize;
  const offset = isInterleaved ? attribute.offset : 0;
  const Numbers = stored.constructor as new (length: number) => TypedArray;
  const values = new Numbers((count + copied.length) * itemSize);
  const copy = (from: number, to: number) => {
    for (let item = 0; item < itemSize; item++)
      values[to * itemSize + item] = stored[from * stride + offset + item];
  };
  for (let vertex = 0; vertex < count; vertex++) copy(vertex, vertex);
  for (const [place, vertex] of copied.entries()) copy(vertex, count + place);
  return new BufferAttribute(values, itemSize, normalized);
};

/**
 * A triangle may appear just once among the lifts of a mesh. After its lift its corners point past
 * the old vertices, where the stored attributes have nothing to copy.
 */
const liftMesh = (mesh: Mesh, lifts: Lift[]) => {
  const { geometry } = mesh;
  const { position } = geometry.attributes;
  const { count } = position;
  const index = geometry.index
    ? Array.from(geometry.index.array)
    : Array.from({ length: count }, (_, vertex) => vertex);
  const toLocal = mesh.matrixWorld.clone().invert();
  // A move is a direction, but the matrix also shifts it. Subtracting the shifted origin cancels
  // that: for a mesh at x = 10, the move (0, 1, 0) becomes (-10, 1, 0), and minus (-10, 0, 0) it
  // is (0, 1, 0) again.
  const origin = new Vector3().applyMatrix4(toLocal);
  const copied: number[] = [];
  const moves: Vector3[] = [];

  for (const { triangles, move } of lifts) {
    const local = move.clone().applyMatrix4(toLocal).sub(origin);
    // Starts afresh for each lift. Triangles of one lift share their copies and stay joined, while
    // two lifts that meet at a vertex each get their own.
    const copies = new Map<number, number>();
    for (const corner of triangles.flatMap(triangle => [triangle * 3, triangle * 3 + 1, triangle * 3 + 2])) {
      const vertex = index[corner];
      let copy = copies.get(vertex);
      if (copy === undefined) {
        // With 100 vertices and two copies so far, the next copy is number 102. `copied` and
        // `moves` grow together, so a place in one belongs to the same place in the other.
        copy = count + copied.length;
        copies.set(vertex, copy);
        copied.push(vertex);
        moves.push(local);
      }
      index[corner] = copy;
    }
  }

  // Every attribute is lengthened, not just the positions, because one index serves them all.
  for (const [name, attribute] of Object.entries(geometry.attributes)) {
    geometry.setAttribute(name, withCopies(attribute, copied));
  }
  // Has to be read again, since `position` is still the old attribute without the copies.
  const moved = geometry.attributes.position;
  const corner = new Vector3();
  moves.forEach((move, place) => {
    corner.fromBufferAttribute(moved, count + place).add(move);
    moved.setXYZ(count + place, corner.x, corner.y, corner.z);
  });
  // WebGL 2 keeps the index 65535 in 16 bits as a restart mark. With 65535 vertices the highest
  // index is 65534, which still fits; one more needs 32 bits.
  const Numbers = moved.count > 65535 ? Uint32Array : Uint16Array;
  geometry.setIndex(new BufferAttribute(Numbers.from(index), 1));
  // The old bounds don't include the moved corners, and culling by them could drop a visible mesh.
  geometry.computeBoundingBox();
  geometry.computeBoundingSphere();
};

/**
 * Moves the lifted surfaces. Corners that they share with other surfaces are copied first, so that those stay in
 * place.
 */
export const applyLifts = (meshes: Mesh[], lifts: Lift[]) => {
  meshes.forEach((mesh, part) => {
    // Meshes without a lift keep their geometry as it is.
    const own = lifts.filter(lift => lift.part === part);
    if (own.length > 0) liftMesh(mesh, own);
  });
};
