// Peaks at the edge of the land, in the clear colours that far mountains have. Each face has one of two tones.
import { type Mesh, merge, type Vec3 } from '../tools/mesh.ts';
import { chance } from './chance.ts';
import { towardsSun } from './light.ts';
import { face } from './ribbon.ts';
import type { Paint } from './theme.ts';

const peak = ([x, y, z]: Vec3, wide: number, high: number, next: () => number): Mesh => {
  const sides = 7;
  const [topX, topZ] = [x + (next() - 0.5) * wide * 0.3, z + (next() - 0.5) * wide * 0.3];
  const foot: Vec3[] = [];
  const line: Vec3[] = [];
  const start = next() * 6;
  for (let side = 0; side < sides; side++) {
    const angle = start + (side / sides) * Math.PI * 2;
    const out = wide * (0.8 + 0.4 * next());
    foot.push([x + Math.sin(angle) * out, y - 4, z + Math.cos(angle) * out]);
    // The snow line runs up and down from edge to edge.
    const rise = 0.56 + (side % 2 ? 0.17 : 0) + 0.08 * next();
    const bulge = 1.04 + 0.12 * next();
    line.push([
      topX + (foot[side][0] - topX) * (1 - rise) * bulge,
      y + high * rise,
      topZ + (foot[side][2] - topZ) * (1 - rise) * bulge,
    ]);
  }
  const top: Vec3 = [topX, y + high, topZ];
  const toned = (corners: Vec3[], sunny: Paint, shady: Paint) => {
    const sheet = face(corners, sunny);
    const [nx, , nz] = sheet.normals;
    return nx * towardsSun[0] + nz * towardsSun[2] > 0.02 ? sheet : face(corners, shady);
  };
  return merge(
    ...foot.flatMap((corner, side) => {
      const after = (side + 1) % sides;
      return [
        toned([corner, foot[after], line[after]], 'peak', 'peakShade'),
        toned([corner, line[after], line[side]], 'peak', 'peakShade'),
        toned([line[side], line[after], top], 'peakTop', 'peakTopShade'),
      ];
    }),
  );
};

export const mountains = (onLand: (angle: number, out: number) => Vec3): Mesh => {
  const next = chance(17);
  const count = 30;
  return merge(
    ...Array.from({ length: count }, (_, k) => {
      const angle = ((k + next() * 0.6) / count) * Math.PI * 2;
      const out = k % 2 ? 0.9 : 0.8;
      const [x, , z] = onLand(angle, out);
      const high = (k % 2 ? 21 : 12) + 15 * next() ** 1.3;
      return peak([x, 0, z], 11 + high * 0.35, high, next);
    }),
  );
};
