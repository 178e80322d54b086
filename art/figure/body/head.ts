// The head, and how it lies in the face quarter of the body picture.
import { surfaceOf, thinned } from '../../tools/blend-mesh.ts';
import { emptyMesh, type Mesh, type Vec2, type Vec3, vertexCount } from '../../tools/mesh.ts';
import { px } from './layout.ts';
import { headField } from './shape.ts';
import { headShares, weighted } from './weights.ts';

const middle: Vec3 = [0, 1.655, -0.012];
const radius = 0.268;
export const eyeLine = 1.632;

/** Pixels of the face quarter (512 wide) for metres on the skin: even over the face, squeezed behind it. */
const squeezed = (metres: number, perMetre: number, evenTo: number, most: number, limit: number) => {
  const size = Math.abs(metres) * perMetre;
  if (size <= evenTo) return metres * perMetre;
  const rest = Math.min(1, (size - evenTo) / (most - evenTo));
  return Math.sign(metres) * (evenTo + (limit - evenTo) * (1 - (1 - rest) ** 1.6));
};

/** `turn` is the angle round the head from the face, which may pass half a turn at the seam behind. */
const faceUv = ([x, y, z]: Vec3, turn = Math.atan2(x - middle[0], z - middle[2])): Vec2 => {
  const flat = Math.hypot(x - middle[0], z - middle[2]);
  const tilt = Math.atan2(y - middle[1], flat);
  const climb = tilt * radius - (eyeLine - middle[1]);
  const row =
    climb > 0
      ? 125 - squeezed(climb, 640, 74, 0.44 * 640, 121)
      : 125 - squeezed(climb, 640, 190, 0.4 * 640, 375);
  const aside = turn * Math.min(radius, flat * 0.35 + radius * 0.65 * Math.cos(tilt));
  return px(256 + squeezed(aside, 575, 150, Math.PI * radius * 575, 248), 512 + row);
};

/** Gives every triangle UVs of one side of the seam that runs down behind the head. */
const withFaceUvs = (mesh: Mesh): Mesh => {
  const result: Mesh = { ...emptyMesh() };
  const made = new Map<string, number>();
  for (let t = 0; t < mesh.triangles.length; t += 3) {
    const corners = mesh.triangles.slice(t, t + 3);
    const points = corners.map(v => mesh.positions.slice(v * 3, v * 3 + 3) as Vec3);
    const turns = points.map(p => Math.atan2(p[0] - middle[0], p[2] - middle[2]));
    const side = Math.sign(turns.reduce((sum, turn) => sum + Math.sin(turn), 0)) || 1;
    const crosses = turns.some(turn => Math.abs(turn) > 2) && turns.some(turn => turn * side < 0);
    corners.forEach((v, n) => {
      const over = crosses && turns[n] * side < 0 && Math.abs(turns[n]) > Math.PI / 2;
      const key = `${v}:${over ? side : 0}`;
      let vertex = made.get(key);
      if (vertex === undefined) {
        vertex = made.size;
        made.set(key, vertex);
        result.positions.push(...points[n]);
        result.normals.push(...mesh.normals.slice(v * 3, v * 3 + 3));
        result.uvs.push(...faceUv(points[n], over ? turns[n] + side * Math.PI * 2 : turns[n]));
      }
      result.triangles.push(vertex);
    });
  }
  return result;
};

export const head = (fine: boolean): Mesh => {
  const dense = surfaceOf(headField, { from: [-0.36, 1.36, -0.32], to: [0.36, 2.02, 0.34] }, 0.0125);
  const mesh = thinned(withFaceUvs(dense), fine ? 1060 : 330, { keep: 0.5, keepUvs: 0.15 });
  if (vertexCount(mesh) === 0) throw new Error('the head lost all its triangles');
  return weighted(mesh, headShares);
};
