// The soft shine round lamps, moons and fires: cards that look at the middle of the pitch.
import { Vector3 } from 'three';
import type { Halo } from '../tools/coated/shape.ts';
import { hex } from '../tools/colour.ts';
import type { Part } from '../tools/gltf.ts';
import { emptyMesh } from '../tools/mesh.ts';
import { pngOfPixels } from '../tools/picture.ts';
import { linear } from './kit/lit.ts';

const haloPicture = async () => {
  const size = 64;
  const pixels = new Uint8Array(size * size * 4);
  for (let k = 0; k < size * size; k++) {
    const out = Math.hypot((k % size) + 0.5 - size / 2, Math.floor(k / size) + 0.5 - size / 2) / (size / 2);
    pixels.set([255, 255, 255, 215 * Math.max(0, 1 - out) ** 2], k * 4);
  }
  return {
    name: 'halo',
    bytes: await pngOfPixels(pixels, { width: size, height: size }),
    type: 'image/png' as const,
  };
};

const eye = new Vector3(0, 2, 22);

export const haloPart = async (halos: Halo[]): Promise<Part> => {
  const mesh = { ...emptyMesh(), colours: [] as number[] };
  halos.forEach(({ colour, move }, index) => {
    const middle = new Vector3().setFromMatrixPosition(move);
    const radius = move.getMaxScaleOnAxis();
    const right = new Vector3(0, 1, 0).cross(eye.clone().sub(middle)).setLength(radius);
    for (const corner of [0, 1, 2, 3]) {
      const [u, v] = [corner % 2, corner >> 1];
      mesh.positions.push(
        ...middle
          .clone()
          .addScaledVector(right, u * 2 - 1)
          .setY(middle.y + radius * (1 - v * 2)),
      );
      mesh.uvs.push(u, v);
      mesh.colours.push(...linear(hex(colour)));
    }
    mesh.triangles.push(...[0, 2, 1, 1, 2, 3].map(corner => index * 4 + corner));
  });
  // The game's fog spares whatever has `sky` in its name.
  const surface = {
    name: 'mat_sky_halos',
    picture: await haloPicture(),
    unlit: true,
    alpha: 'BLEND' as const,
  };
  return { name: 'stadium_halos', mesh, surface };
};
