// The country round the stadium: rolling ground up to the sky, trees and a village.
import { type Mesh, merge, place, positionAt, type Vec3, vertexCount } from '../tools/mesh.ts';
import { box, extrude } from '../tools/solids.ts';
import { inColour, onStrip } from './atlas.ts';
import { chance, softNoise } from './chance.ts';
import { cloth, type Line } from './ribbon.ts';
import { skyCentreZ } from './sky.ts';
import type { Theme } from './theme.ts';
import { fir, roundTree } from './trees.ts';

const around = 60;
const noise = softNoise(77, 64);

/** Height of the ground at a share of the way from the stands (0) to the sky (1). */
const groundHeight = (angle: number, out: number) => {
  const [u, v] = [Math.sin(angle) * 3 + 20, Math.cos(angle) * 3 + 20];
  const swell = noise(u * 1.2, v * 1.2) * 0.65 + noise(u * 3.1, v * 3.1) * 0.35;
  return -0.06 + out ** 1.7 * (3 + 9 * swell);
};
export const onLand = (angle: number, out: number): Vec3 => {
  const wide = 40 + out * 84;
  const long = 60 + out * 46;
  return [Math.sin(angle) * wide, groundHeight(angle, out), skyCentreZ + Math.cos(angle) * long];
};

const ground = (): Mesh => {
  const lines: Line[] = [];
  for (const out of [0, 0.12, 0.26, 0.42, 0.6, 0.8, 1]) {
    lines.push(Array.from({ length: around + 1 }, (_, k) => onLand((k / around) * Math.PI * 2, out)));
  }
  const mesh = cloth(lines, 'ground', 180);
  const uvs = Array.from({ length: vertexCount(mesh) }, (_, v) => {
    const [x, , z] = positionAt(mesh, v);
    const far = Math.hypot(x / 124, (z - skyCentreZ) / 106);
    return onStrip('land', 1, Math.min(1, Math.max(0, (far - 0.4) / 0.6)));
  });
  return { ...mesh, uvs: uvs.flat() };
};

/** The flat ground under stands, boards and corners, with a hole where the lawn lies. */
const yard = (hole: { xMin: number; xMax: number; zMin: number; zMax: number }): Mesh => {
  const out = 0.12;
  const rim = (inset: number) =>
    Array.from({ length: around + 1 }, (_, k): Vec3 => {
      const angle = (k / around) * Math.PI * 2;
      const [x, , z] = onLand(angle, out);
      const [dx, dz] = [x, z - skyCentreZ];
      const inner = Math.min(
        Math.abs((dx > 0 ? hole.xMax : -hole.xMin) / (dx || 1e-6)),
        Math.abs((dz > 0 ? hole.zMax - skyCentreZ : skyCentreZ - hole.zMin) / (dz || 1e-6)),
      );
      const share = inner + (1 - inner) * inset;
      return [dx * share, -0.02, skyCentreZ + dz * share];
    });
  return cloth([rim(0), rim(0.2), rim(0.45), rim(0.95)], 'ground', 180);
};

const house = (
  wide: number,
  deep: number,
  high: number,
  snow: boolean,
  roof: 'roof' | 'accentDark' | 'second',
): Mesh => {
  const gable = extrude(
    [
      [-wide / 2, 0],
      [wide / 2, 0],
      [wide / 2, high],
      [0, high + wide * 0.5],
      [-wide / 2, high],
    ],
    deep,
  );
  const slab = (sign: number) =>
    place(box(wide * 0.86, 0.24, deep + 0.7 + sign * 0.03), {
      turnDeg: [0, 0, sign * -45],
      at: [sign * wide * 0.276, high + wide * 0.276, 0],
    });
  const windows = [-1, 1].flatMap(side =>
    [-0.24, 0.24].map(x =>
      place(box(wide * 0.2, wide * 0.24, 0.08), { at: [x * wide, high * 0.55, (side * deep) / 2] }),
    ),
  );
  return merge(
    inColour(gable, 'wall'),
    inColour(merge(slab(-1), slab(1)), snow ? 'white' : roof),
    inColour(merge(...windows), 'window'),
    inColour(place(box(0.6, 1.6, 0.6), { at: [wide * 0.2, high + wide * 0.5, deep * 0.2] }), roof),
  );
};

export const countryside = (theme: Theme, hole: Parameters<typeof yard>[0]): Mesh => {
  const next = chance(9);
  const pieces: Mesh[] = [ground(), yard(hole)];
  for (let k = 0; k < 130; k++) {
    const angle = next() * Math.PI * 2;
    const out = 0.16 + next() ** 0.8 * 0.6;
    const height = 4.5 + next() * 5;
    const tree = theme.snow || next() > 0.5 ? fir(height) : roundTree(height * 0.8);
    pieces.push(place(tree, { at: onLand(angle, out), turnDeg: [0, next() * 360, 0] }));
  }
  const roofs = ['roof', 'accentDark', 'second'] as const;
  for (let k = 0; k < 20; k++) {
    const angle = [-1.75, 0.2, 2.9][k % 3] + (next() - 0.5) * 0.9;
    const out = 0.2 + next() * 0.35;
    const wide = 4 + next() * 2;
    const home = house(wide, wide * (1 + next() * 0.5), 2.6 + next() * 2, theme.snow, roofs[k % 3]);
    pieces.push(place(home, { at: onLand(angle, out), turnDeg: [0, next() * 360, 0] }));
  }
  return merge(...pieces);
};
