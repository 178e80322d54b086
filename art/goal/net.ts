// The meshes and the picture of a goal's net.
import { type NetProfile, netLayout, netVertexCount, shapeNet } from '../../src/match/kick/net-shape.ts';
import type { Picture } from '../tools/gltf.ts';
import type { Mesh, Vec2 } from '../tools/mesh.ts';
import { pngOfPixels } from '../tools/picture.ts';

const { spans, roofRows, backRows } = netLayout;

/** The net in one of the game's own shapes. It needs no normals: its cords carry their light. */
export const netMesh = (profile: NetProfile): Mesh => {
  const positions = new Float32Array(netVertexCount * 3);
  const uvs = new Float32Array(netVertexCount * 2);
  shapeNet(profile, positions, uvs);
  const triangles: number[] = [];
  let first = 0;
  for (const [rows, columns] of [
    [roofRows + backRows, spans],
    [backRows, roofRows],
    [backRows, roofRows],
  ]) {
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const a = first + row * (columns + 1) + column;
        const below = a + columns + 1;
        triangles.push(a, below, a + 1, a + 1, below, below + 1);
      }
    }
    first += (rows + 1) * (columns + 1);
  }
  return { positions: [...positions], normals: [], uvs: [...uvs], triangles };
};

/** [z, y] of the net's edge seen from the side, from the bar over the ridge down to the ground. */
export const netOutline = (profile: NetProfile): Vec2[] => {
  const { positions } = netMesh(profile);
  return Array.from({ length: roofRows + backRows + 1 }, (_, row) => {
    const at = row * (spans + 1) * 3;
    return [positions[at + 2], positions[at + 1]];
  });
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
