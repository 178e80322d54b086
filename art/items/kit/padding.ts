// Finds out how far a badge must stand in front of a padded kit.
import { type Mesh, place, positionAt, type Vec3 } from '../../tools/mesh.ts';
import { badgePlaces, badgeTurn } from '../pin/places.ts';
import type { Cut } from './pieces/tailor.ts';

/** The spots of a badge, on the shirt, that must not be under something. */
const spotsOf = (at: Vec3): Vec3[] => {
  const round = Array.from({ length: 7 }, (_, k): Vec3 => {
    const far = k ? 0.035 : 0;
    return [Math.sin(k * 1.047) * far, Math.cos(k * 1.047) * far, 0];
  });
  const flat: Mesh = { positions: round.flat(), normals: round.flat(), uvs: [], triangles: [] };
  const leaning = place(flat, { at, turnDeg: badgeTurn });
  return round.map((_, k) => positionAt(leaning, k));
};

/** How far a mesh stands out in front of a spot. */
const aheadOf = ([x, y, z]: Vec3, mesh: Mesh) => {
  let ahead = 0;
  for (let t = 0; t < mesh.triangles.length; t += 3) {
    const [a, b, c] = [0, 1, 2].map(k => positionAt(mesh, mesh.triangles[t + k]));
    const area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1]);
    const second = ((x - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (y - a[1])) / area;
    const third = ((b[0] - a[0]) * (y - a[1]) - (x - a[0]) * (b[1] - a[1])) / area;
    if (!(second >= 0 && third >= 0 && second + third <= 1)) continue;
    ahead = Math.max(ahead, a[2] + second * (b[2] - a[2]) + third * (c[2] - a[2]) - z);
  }
  return ahead;
};

/** Less than this, such as the rim of a brooch, only touches a badge. */
const least = 0.02;

/** Metres that a badge must come forward on each body to sit on a padded costume; undefined where it needn't. */
export const paddingOf = (cuts: Cut[]): Record<string, number> | undefined => {
  const ahead = Object.entries(badgePlaces).map(([body, at]): [string, number] => {
    const most = Math.max(...spotsOf(at).flatMap(spot => cuts.map(({ mesh }) => aheadOf(spot, mesh))));
    return [body, Math.round(most * 1000) / 1000];
  });
  return ahead.some(([, metres]) => metres > least) ? Object.fromEntries(ahead) : undefined;
};
