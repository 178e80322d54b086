// Meshes laid over a surface that is given as a function, as coarse or fine as asked.
import { cross, emptyMesh, length, type Mesh, subtract, unit, type Vec2, type Vec3 } from './mesh.ts';

export type Sheet = {
  /** Seen from outside, u runs to the right and v down. It is also asked a little beyond the first and last u. */
  at: (u: number, v: number) => Vec3;
  us: readonly number[];
  vs: readonly number[];
  uv: (u: number, v: number, point: Vec3) => Vec2;
};

/** `steps` even steps, both ends included. */
export const spaced = (from: number, to: number, steps: number) =>
  Array.from({ length: steps + 1 }, (_, step) => from + ((to - from) * step) / steps);

/** 0 up to `from`, 1 from `to` on, and smooth between. */
export const step = (from: number, to: number, value: number) => {
  const t = Math.min(1, Math.max(0, (value - from) / (to - from)));
  return t * t * (3 - 2 * t);
};

/** 1 at 0, a third at `width`, and nothing far away. */
export const bell = (value: number, width: number) => Math.exp(-((value / width) ** 2));

/** A smooth line through rows of numbers that are one apart: at 1.5 it is between the second and the third. */
export const through = <Row extends readonly number[]>(rows: readonly Row[], place: number) => {
  const index = Math.min(rows.length - 2, Math.max(0, Math.floor(place)));
  const t = place - index;
  return rows[index].map((from, part) => {
    const to = rows[index + 1][part];
    const leaving = index > 0 ? (to - rows[index - 1][part]) / 2 : to - from;
    const arriving = index + 2 < rows.length ? (rows[index + 2][part] - from) / 2 : to - from;
    const rise = to - from;
    return (
      from + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)))
    );
  }) as { -readonly [Part in keyof Row]: number };
};

/** Like `through`, in straight lines: for hems and soles, which have corners. */
export const straight = <Row extends readonly number[]>(rows: readonly Row[], place: number) => {
  const index = Math.min(rows.length - 2, Math.max(0, Math.floor(place)));
  return rows[index].map((from, part) => from + (rows[index + 1][part] - from) * (place - index)) as {
    -readonly [Part in keyof Row]: number;
  };
};

const smallestGap = (values: readonly number[]) =>
  Math.min(...values.slice(1).map((value, index) => Math.abs(value - values[index])));

/** Normals are the surface's own and not the triangles', so a coarse sheet is lit as roundly as a fine one. */
export const sheet = ({ at, us, vs, uv }: Sheet): Mesh => {
  const mesh = emptyMesh();
  const du = smallestGap(us) * 0.3 * Math.sign(us[1] - us[0]);
  const dv = smallestGap(vs) * 0.3 * Math.sign(vs[1] - vs[0]);
  const points: Vec3[] = [];
  for (const [row, v] of vs.entries()) {
    const [above, below] = [row ? v - dv : v, row < vs.length - 1 ? v + dv : v];
    // Just inside the sheet, where a row that is drawn together to a tip still has a direction.
    const inside = v + (above + below - 2 * v) * 0.1;
    for (const u of us) {
      const point = at(u, v);
      const across = subtract(at(u + du, inside), at(u - du, inside));
      points.push(point);
      mesh.positions.push(...point);
      mesh.normals.push(...unit(cross(unit(subtract(at(u, below), at(u, above))), unit(across))));
      mesh.uvs.push(...uv(u, v, point));
    }
  }
  const addTriangle = (a: number, b: number, c: number) => {
    const area = length(cross(subtract(points[b], points[a]), subtract(points[c], points[a])));
    if (area > 1e-9) mesh.triangles.push(a, b, c);
  };
  for (let row = 0; row + 1 < vs.length; row++) {
    for (let column = 0; column + 1 < us.length; column++) {
      const [a, c] = [row * us.length + column, (row + 1) * us.length + column];
      // The diagonals of the two halves mirror each other, as the halves of a face do.
      const left = column < (us.length - 1) / 2;
      addTriangle(a, c, left ? c + 1 : a + 1);
      addTriangle(left ? a : c, c + 1, a + 1);
    }
  }
  return mesh;
};
