// Snow that lies where nobody has walked: on the boards, along their feet, and in heaps at the corners.
import { type Mesh, merge, place, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { sphere } from '../tools/solids.ts';
import { inColour } from './atlas.ts';
import { chance, softNoise } from './chance.ts';
import { cloth, type Line } from './ribbon.ts';

const drift = softNoise(52, 256);

/** A soft roll of snow from one point to another: `wide` across, `high` over its foot, flat below. */
export const snowRoll = (from: Vec3, to: Vec3, wide: number, high: number, piece = 0.6): Mesh => {
  const [dx, dz] = [to[0] - from[0], to[2] - from[2]];
  const long = Math.hypot(dx, dz);
  const parts = Math.ceil(long / piece);
  const across: Vec2 = [dz / long, -dx / long];
  const lines = [-0.5, -0.42, -0.15, 0.15, 0.42, 0.5].map((side): Line => {
    const rise = side === -0.5 || side === 0.5 ? 0 : Math.abs(side) > 0.4 ? 0.55 : 1;
    return Array.from({ length: parts + 1 }, (_, k): Vec3 => {
      const t = k / parts;
      const [x, z] = [from[0] + dx * t, from[2] + dz * t];
      const swell = 0.35 + 0.9 * drift(x * 0.9 + 60, z * 0.9 + 60);
      const closed = k === 0 || k === parts ? 0.2 : 1;
      const out = side * wide * (0.75 + 0.5 * drift(x * 1.7 + 20, z * 1.7)) * closed;
      return [x + across[0] * out, from[1] + high * rise * swell * closed, z + across[1] * out];
    });
  });
  return cloth(lines.reverse(), 'white', 180);
};

/** A few heaps that the ground staff have pushed together. */
export const snowHeap = (at: Vec3, size: number): Mesh => {
  const next = chance(Math.round(at[0] * 10 + at[2]) + 500);
  const lumps = [0, 1, 2, 3].map(k =>
    place(sphere(size * (1 - k * 0.16), 1), {
      at: [(next() - 0.5) * size * 2.4, -0.1 * size, (next() - 0.5) * size * 1.6],
      scale: [1, 0.62, 1],
      turnDeg: [0, k * 25, 0],
    }),
  );
  return place(inColour(merge(...lumps), 'white'), { at });
};
