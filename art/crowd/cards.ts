// Rows of fans as upright cards. The game finds each card by its place and lets it hop and sway.
import { emptyMesh, type Mesh, unit, type Vec3 } from '../tools/mesh.ts';
import { fanCount, fanHeight, fanWidth } from './fans.ts';

/** Metres of their legs that are hidden by the row in front. */
const sunk = 0.45;

/** `size` makes the fans larger than life. */
export const crowdCards = (rows: Vec3[][], size: number): Mesh => {
  const mesh = emptyMesh();
  rows.forEach((line, card) => {
    const runs = line.map((point, k) =>
      k ? Math.hypot(point[0] - line[k - 1][0], point[2] - line[k - 1][2]) : 0,
    );
    const long = runs.reduce((sum, run) => sum + run, 0);
    // A whole number of fans, each row beginning with another one.
    const fans = Math.max(1, Math.round(long / fanWidth / size));
    let run = (card * 7) % fanCount;
    const first = mesh.positions.length / 3;
    const [a, b] = [line[0], line[line.length - 1]];
    const facing = unit([-(b[2] - a[2]), 0.9 * long, b[0] - a[0]]);
    line.forEach(([x, y, z], k) => {
      run += (runs[k] / long) * fans;
      mesh.positions.push(x, y - sunk, z, x, y - sunk + fanHeight * size, z);
      mesh.uvs.push(run / fanCount, 1, run / fanCount, 0);
      mesh.normals.push(...facing, ...facing);
      if (!k) return;
      const at = first + k * 2 - 2;
      mesh.triangles.push(at, at + 2, at + 1, at + 1, at + 2, at + 3);
    });
  });
  return mesh;
};

/** Feet stand in the shade of the row in front: that keeps the rows apart from afar. */
export const shadeFeet = (crowd: Mesh, bright: number): Mesh => ({
  ...crowd,
  uvs2: crowd.uvs2!.map((value, k) => value * [0.74 * bright, 1, bright, 1][k % 4]),
});
