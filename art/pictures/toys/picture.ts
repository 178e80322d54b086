// A toy as a model's parts, and as a picture in the light and the dark line of the item pictures.
import { Matrix3, Vector3 } from 'three';
import { isLacquer, lacquered, paintSurface } from '../../entrances/paint.ts';
import { portrait } from '../../items/studio/portrait.ts';
import { linear, stuffs } from '../../items/stuffs.ts';
import type { Piece, Shape } from '../../stadium/kit/shape.ts';
import type { Part } from '../../tools/gltf.ts';
import { type Mesh, merge, mix, normalAt, paint, positionAt, vertexCount } from '../../tools/mesh.ts';
import { oneFile, type Recipe } from '../../tools/recipe.ts';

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

/** Where a lacquer shows its own colour. An upright flat face would lie wholly in a metal's dark horizon. */
const plainFacing = 0.4;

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
  if (isLacquer(coat)) {
    const facings = [...mesh.normals];
    for (const v of flatCorners(piece.mesh)) facings[v * 3 + 1] = plainFacing;
    return { ...lacquered({ ...mesh, normals: facings }, coat), normals: mesh.normals };
  }
  const heights = piece.mesh.positions.filter((_, k) => k % 3 === 1);
  const [foot, top] = [Math.min(...heights), Math.max(...heights)];
  return paint(mesh, (point, _, v) => {
    if (typeof coat === 'function') return linear(coat(point));
    if (typeof coat === 'string') return linear(coat);
    return mix(linear(coat[0]), linear(coat[1]), (heights[v] - foot) / (top - foot));
  });
};

/** In metres: one part for all that is lacquered, one for all in colours of its own. */
export const toyParts = async (name: string, toy: Shape): Promise<Part[]> => {
  const paintBox = await paintSurface('lacquer');
  const groups = Map.groupBy(toy.size(0.01).pieces, ({ coat }) => isLacquer(coat));
  return [...groups].map(([isLacquered, pieces]) => ({
    name: `${name}_${isLacquered ? 'lacquer' : 'colour'}`,
    mesh: merge(...pieces.map(coloured)),
    surface: isLacquered ? paintBox : { ...stuffs.gloss, glow: [0.03, 0.03, 0.03] },
  }));
};

export const toyPicture = (parts: Part[]) => portrait(parts, { on: [], yaw: -14, tilt: 10 });

/** `pattern` is the path, with `*` for each toy's name. */
export const toyPictures = (pattern: string, toys: Record<string, () => Shape>): Recipe =>
  Object.entries(toys).map(([name, toy]) =>
    oneFile(pattern.replace('*', name), async () => toyPicture(await toyParts('toy', toy()))),
  );
