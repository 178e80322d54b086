// Turns a toy (an icon or a cup that is put together from coated solids) into the parts of a model, and into a picture
// like those of the items.
import { Matrix3, Vector3 } from 'three';
import { linear, materials } from '../items/materials.ts';
import { portrait } from '../items/studio/portrait.ts';
import { isLacquer, lacquered, paintSurface } from '../tools/coated/lacquer.ts';
import type { Piece, Shape } from '../tools/coated/shape.ts';
import type { Part } from '../tools/gltf.ts';
import { type Mesh, merge, mix, normalAt, paint, positionAt, vertexCount } from '../tools/mesh.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';

const placed = ({ mesh, move }: Piece): Mesh => {
  const turn = new Matrix3().getNormalMatrix(move);
  const [positions, normals]: number[][] = [[], []];
  for (let v = 0; v < vertexCount(mesh); v++) {
    positions.push(...new Vector3(...positionAt(mesh, v)).applyMatrix4(move));
    normals.push(...new Vector3(...normalAt(mesh, v)).applyNormalMatrix(turn));
  }
  const triangles = move.determinant() < 0 ? mesh.triangles.toReversed() : mesh.triangles;
  return { positions, normals, triangles, uvs: new Array(vertexCount(mesh) * 2).fill(0) };
};

/**
 * Metal is dark where it faces down. The dark begins a little lower here, so that the underside of a bowl isn't all
 * dark.
 */
const lifted = (facing: number) => facing + 0.16 * (1 - facing * facing);

/** Shades flat faces from bottom to top, which would have a single tone otherwise. */
const flatFacing = (height: number) => 0.4 - 0.2 * height;

const flatCorners = (mesh: Mesh) => {
  const flat = new Set<number>();
  for (let t = 0; t < mesh.triangles.length; t += 3) {
    const corners = mesh.triangles.slice(t, t + 3);
    const square = (axis: number) => corners.every(v => Math.abs(mesh.normals[v * 3 + axis]) > 0.9995);
    if ([0, 1, 2].some(square)) for (const corner of corners) flat.add(corner);
  }
  return flat;
};

const coloured = (piece: Piece): Mesh => {
  const { coat } = piece;
  const mesh = placed(piece);
  const heights = piece.mesh.positions.filter((_, k) => k % 3 === 1);
  const [foot, top] = [Math.min(...heights), Math.max(...heights)];
  const heightOf = (v: number) => (heights[v] - foot) / (top - foot || 1);
  if (isLacquer(coat)) {
    const facings = mesh.normals.map(lifted);
    for (const v of flatCorners(piece.mesh)) facings[v * 3 + 1] = flatFacing(heightOf(v));
    return { ...lacquered({ ...mesh, normals: facings }, coat), normals: mesh.normals };
  }
  return paint(mesh, (point, _, v) => {
    if (typeof coat === 'function') return linear(coat(point));
    if (typeof coat === 'string') return linear(coat);
    return mix(linear(coat[0]), linear(coat[1]), heightOf(v));
  });
};

/** In metres: one part for all that is lacquered, one for all in colours of its own. */
export const toyParts = async (name: string, toy: Shape): Promise<Part[]> => {
  const paintBox = await paintSurface('lacquer');
  const groups = Map.groupBy(toy.size(0.01).pieces, ({ coat }) => isLacquer(coat));
  return [...groups].map(([isLacquered, pieces]) => ({
    name: `${name}_${isLacquered ? 'lacquer' : 'colour'}`,
    mesh: merge(...pieces.map(coloured)),
    surface: isLacquered ? paintBox : { ...materials.gloss, glow: [0.03, 0.03, 0.03] },
  }));
};

export const toyPicture = (parts: Part[]) => portrait(parts, { on: [], yaw: -14, tilt: 10 });

/** `pattern` is the path, with `*` for each toy's name. */
export const toyPictures = (pattern: string, toys: Record<string, () => Shape>): Recipe =>
  Object.entries(toys).map(([name, toy]) =>
    oneFile(pattern.replace('*', name), async () => toyPicture(await toyParts('toy', toy()))),
  );
