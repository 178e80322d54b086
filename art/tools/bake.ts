// Paints what is known about a surface (place, normal) into the picture that its UVs point at.
import type { Mesh, Vec3 } from './mesh.ts';

/**
 * Bakes a function of place and normal into a square picture, and multiplies other pictures with
 * the result. Baking walks the triangles in UV space, mixes the corners' places and normals for
 * each pixel and stores three numbers. Spreading then grows the painted areas outwards, so that
 * smooth sampling at their edges doesn't pick up the blank ground. Shading reads the values with
 * bilinear sampling and works in linear light between two sRGB conversions.
 */
export type Baked = { size: number; values: Float32Array; covered: Uint8Array };

/** Three numbers for every pixel that a mesh covers; the rest takes them from its nearest neighbours. */
export const bake = (
  size: number,
  meshes: Mesh[],
  colourAt: (point: Vec3, normal: Vec3, u: number) => Vec3,
): Baked => {
  // Pixels that neither a triangle nor the spreading reaches keep 1, which changes nothing when
  // multiplied.
  const values = new Float32Array(size * size * 3).fill(1);
  const covered = new Uint8Array(size * size);
  for (const mesh of meshes) {
    for (let t = 0; t < mesh.triangles.length; t += 3) {
      const corners = mesh.triangles.slice(t, t + 3);
      // The shift by half a pixel puts pixel centres on whole numbers.
      const [a, b, c] = corners.map(v => [mesh.uvs[v * 2] * size - 0.5, mesh.uvs[v * 2 + 1] * size - 0.5]);
      const area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1]);
      // A triangle without area in the UVs covers no pixel and would lead to a division by zero
      // below.
      if (Math.abs(area) < 1e-9) continue;
      const range = (axis: number) => [
        Math.max(0, Math.ceil(Math.min(a[axis], b[axis], c[axis]) - 0.5)),
        Math.min(size - 1, Math.floor(Math.max(a[axis], b[axis], c[axis]) + 0.5)),
      ];
      const [[x0, x1], [y0, y1]] = [range(0), range(1)];
      for (let y = y0; y <= y1; y++) {
        for (let x = x0; x <= x1; x++) {
          // The area keeps its sign, which cancels out here, so triangles of either winding give
          // positive shares inside.
          const u = ((b[1] - c[1]) * (x - c[0]) + (c[0] - b[0]) * (y - c[1])) / area;
          const v = ((c[1] - a[1]) * (x - c[0]) + (a[0] - c[0]) * (y - c[1])) / area;
          const shares = [u, v, 1 - u - v];
          const index = y * size + x;
          // The small tolerance closes hairline gaps along shared edges. Where triangles overlap
          // in the UVs, the first one painted wins.
          if (shares.some(share => share < -0.02) || covered[index]) continue;
          const mixed = (list: number[]) =>
            [0, 1, 2].map(axis =>
              corners.reduce((sum, v2, n) => sum + list[v2 * 3 + axis] * shares[n], 0),
            ) as Vec3;
          // The mixed normal isn't brought back to length one before it is handed over.
          values.set(colourAt(mixed(mesh.positions), mixed(mesh.normals), x / size), index * 3);
          covered[index] = 1;
        }
      }
    }
  }
  return spread({ size, values, covered }, 6);
};

const spread = (baked: Baked, rounds: number): Baked => {
  const { size, values, covered } = baked;
  for (let round = 0; round < rounds; round++) {
    // Neighbours are judged by the state before the round, so paint grows by one pixel a round.
    // With the live array it would run on along the scan within a single round.
    const before = covered.slice();
    for (let y = 0; y < size; y++) {
      for (let x = 0; x < size; x++) {
        const index = y * size + x;
        if (before[index]) continue;
        const near = [index - 1, index + 1, index - size, index + size].filter(
          other => other >= 0 && other < before.length && before[other],
        );
        if (!near.length) continue;
        for (let part = 0; part < 3; part++) {
          values[index * 3 + part] =
            near.reduce((sum, other) => sum + values[other * 3 + part], 0) / near.length;
        }
        covered[index] = 1;
      }
    }
  }
  return baked;
};

/** Linear light of each byte of a picture. */
export const toLinear = Array.from({ length: 256 }, (_, byte) => {
  const value = byte / 255;
  return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
});
export const toByte = (value: number) => {
  const v = Math.min(1, Math.max(0, value));
  return Math.round(255 * (v <= 0.0031308 ? v * 12.92 : 1.055 * v ** (1 / 2.4) - 0.055));
};

/** Multiplies a picture (RGBA, square) with baked values, in linear light. */
export const shaded = (pixels: Uint8Array, width: number, { size, values }: Baked): Uint8Array => {
  const result = pixels.slice();
  const scale = size / width;
  for (let y = 0; y < width; y++) {
    // Stopping just short of the last row keeps y0 + 1 inside the picture: with size 4 the limit
    // is 2.999, which gives row 2 and a share of 0.999 for row 3.
    const sy = Math.min(size - 1.001, Math.max(0, (y + 0.5) * scale - 0.5));
    const [y0, fy] = [Math.floor(sy), sy - Math.floor(sy)];
    for (let x = 0; x < width; x++) {
      const sx = Math.min(size - 1.001, Math.max(0, (x + 0.5) * scale - 0.5));
      const [x0, fx] = [Math.floor(sx), sx - Math.floor(sx)];
      const corner = (y0 * size + x0) * 3;
      for (let part = 0; part < 3; part++) {
        const at = corner + part;
        const value =
          (values[at] * (1 - fx) + values[at + 3] * fx) * (1 - fy) +
          (values[at + size * 3] * (1 - fx) + values[at + size * 3 + 3] * fx) * fy;
        const pixel = (y * width + x) * 4 + part;
        // A white byte times 0.5 becomes 188, not 128, since the halving happens in linear light.
        // Alpha stays as copied.
        result[pixel] = toByte(toLinear[pixels[pixel]] * value);
      }
    }
  }
  return result;
};
