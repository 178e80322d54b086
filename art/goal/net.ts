import type { Picture } from '../tools/gltf.ts';
import { type Mesh, smoothNormals } from '../tools/mesh.ts';
import { pngOfPixels } from '../tools/picture.ts';
import { type NetForm, netShape } from './net-shape.ts';

export const netMesh = (form: NetForm): Mesh => {
  const { points, uvs, triangles } = netShape(form);
  const mesh = { positions: points.flat(), normals: [], uvs: uvs.flat(), triangles };
  // Sheet and sides meet at the posts with vertices of their own, whose number and order must stay as they are.
  const normals = new Array<number>(mesh.positions.length).fill(0);
  const smooth = smoothNormals(mesh);
  smooth.triangles.forEach((corner, k) => {
    for (let axis = 0; axis < 3; axis++) normals[triangles[k] * 3 + axis] = smooth.normals[corner * 3 + axis];
  });
  return { ...mesh, normals };
};

const size = 128;
const meshesPerTile = 2;
const cord = 0.052;

/** Two by two square meshes of twisted white cord, thicker at the knots. */
export const netPicture = async (): Promise<Picture> => {
  const pixels = new Uint8Array(size * size * 4);
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const [u, v] = [x, y].map(value => (((value + 0.5) / size) * meshesPerTile) % 1);
      const [du, dv] = [u, v].map(value => Math.min(value, 1 - value));
      const knot = Math.hypot(du, dv);
      const twist = 0.007 * Math.sin((u + v) * Math.PI * 16);
      const far = Math.min(du + twist, dv + twist, knot - 0.045);
      const cover = Math.min(1, Math.max(0, (cord - far) / 0.03));
      const round = 1 - 0.2 * Math.min(1, Math.max(0, far / cord)) ** 2;
      const grey = Math.round(255 * round);
      pixels.set([grey, grey, Math.min(255, grey + 6), Math.round(cover * 255)], (y * size + x) * 4);
    }
  }
  return { name: 'net', bytes: await pngOfPixels(pixels, { width: size, height: size }), type: 'image/png' };
};
