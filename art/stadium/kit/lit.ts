// Turns shapes into a mesh whose vertex colours contain the light.
import { Matrix3, Vector3 } from 'three';
import { clamp } from '../../../src/base/numbers.ts';
import type { Piece, Shape } from '../../tools/coated/shape.ts';
import { between, type Colour, hex, toLinear } from '../../tools/colour.ts';
import { add, dot, emptyMesh, type Mesh, scaled, unit, type Vec3 } from '../../tools/mesh.ts';
import type { Occluders } from '../../tools/solids/occluders.ts';
import { type Hour, openness, towardsSun } from '../light.ts';

/** In the world, with the colours as they were given (sRGB), and how much each vertex shines by itself. */
export type Painted = Mesh & { paints: Colour[]; glows: number[] };

/** The colour of a face's corner. Corners of one colour get the very same list, and can share a vertex. */
const painterOf = ({
  mesh: { positions, triangles },
  coat,
}: Piece): ((vertex: number, face: number) => Colour) => {
  if (typeof coat === 'string') {
    const colour = hex(coat);
    return () => colour;
  }
  if (Array.isArray(coat)) {
    const [foot, top] = coat.map(hex);
    const heights = positions.filter((_, k) => k % 3 === 1);
    const [low, high] = [Math.min(...heights), Math.max(...heights)];
    const colours = heights.map(y => between(foot, top, (y - low) / (high - low || 1)));
    return vertex => colours[vertex];
  }
  const colours: Record<string, Colour> = {};
  const middle = (face: number, axis: number) =>
    triangles.slice(face, face + 3).reduce((sum, vertex) => sum + positions[vertex * 3 + axis] / 3, 0);
  return (_, face) => {
    const told = coat([middle(face, 0), middle(face, 1), middle(face, 2)]);
    return (colours[told] ??= hex(told));
  };
};

export const painted = ({ pieces }: Shape): Painted => {
  const result: Painted = { ...emptyMesh(), paints: [], glows: [] };
  const [point, turn] = [new Vector3(), new Matrix3()];
  for (const piece of pieces) {
    const { mesh, move, glow } = piece;
    const paintAt = painterOf(piece);
    const made: number[] = [];
    const order = move.determinant() < 0 ? [0, 2, 1] : [0, 1, 2];
    turn.getNormalMatrix(move);
    for (let face = 0; face < mesh.triangles.length; face += 3) {
      for (const corner of order) {
        const vertex = mesh.triangles[face + corner];
        const paint = paintAt(vertex, face);
        if (result.paints[made[vertex]] !== paint) {
          made[vertex] = result.paints.length;
          point
            .fromArray(mesh.positions, vertex * 3)
            .applyMatrix4(move)
            .toArray(result.positions, made[vertex] * 3);
          point
            .fromArray(mesh.normals, vertex * 3)
            .applyNormalMatrix(turn)
            .toArray(result.normals, made[vertex] * 3);
          result.paints.push(paint);
          result.glows.push(glow);
        }
        result.triangles.push(made[vertex]);
      }
    }
  }
  return result;
};

export type Lighting = {
  hour: Hour;
  /** shade in corners, from what stands within `reach` metres */
  corners?: { occluders: Occluders; reach: number };
  /** far things sink into this colour, their feet most */
  haze?: Colour;
};

export const linear = (colour: Colour) => colour.map(value => toLinear[Math.round(clamp(value, 0, 1) * 255)]);

/** Places on a grid of 1/1024 m leave the file a third smaller once it is packed. */
const snapped = (value: number) => Math.round(value * 1024) / 1024;

export const lit = (shape: Painted, { hour, corners, haze }: Lighting): Mesh => {
  const mesh: Mesh & { colours: number[] } = { ...emptyMesh(), colours: [] };
  const made = new Map<string, number>();
  const kept = shape.paints.map((paint, vertex) => {
    const at = shape.positions.slice(vertex * 3, vertex * 3 + 3).map(snapped) as Vec3;
    const normal = shape.normals.slice(vertex * 3, vertex * 3 + 3) as Vec3;
    const glow = shape.glows[vertex];
    const key = [...scaled(at, 1024), ...scaled(normal, 6), ...scaled(paint, 255), glow * 20]
      .map(Math.round)
      .join();
    const known = made.get(key);
    if (known !== undefined) return known;

    // Everything is looked at from the pitch, so the light leans that way: nothing is seen only from its dark side.
    const lamp = unit(add(scaled(towardsSun, 0.8), scaled(unit([-at[0], 0, 36.7 - at[2]]), 0.75)));
    const facing = clamp((dot(normal, lamp) + 0.3) / 1.05, 0, 1);
    const open =
      corners && glow < 1
        ? 0.78 +
          0.22 *
            openness(corners.occluders, add(at, scaled(normal, corners.reach * 0.03)), normal, corners.reach)
        : 1;
    const light = between(scaled(hour.shade, 0.76 + 0.07 * normal[1]), hour.sun, facing);
    let colour = paint.map((value, k) => value * (glow + (1 - glow) * light[k] * open)) as Colour;
    if (haze) {
      const far = clamp((Math.hypot(at[0], at[2] - 36.7) - 50) / 100, 0, 1);
      colour = between(colour, haze, far * (0.75 - 0.5 * clamp(at[1] / 28, 0, 1)) * (1 - 0.8 * glow));
    }
    mesh.positions.push(...at);
    mesh.colours.push(...linear(colour));
    made.set(key, made.size);
    return made.size - 1;
  });
  // The underside of a thing is left out: nobody sees it, and it would lie in one plane with the lawn.
  const isUnderneath = (vertex: number) =>
    shape.positions[vertex * 3 + 1] < 0.001 && shape.normals[vertex * 3 + 1] < -0.5;
  for (let face = 0; face < shape.triangles.length; face += 3) {
    const three = shape.triangles.slice(face, face + 3);
    if (!three.every(isUnderneath)) mesh.triangles.push(...three.map(vertex => kept[vertex]));
  }
  return mesh;
};
