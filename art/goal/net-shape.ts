// The net's points, in the order the game knows them: a sheet over roof and back, then the left and the right side.
import type { Vec2, Vec3 } from '../tools/mesh.ts';

export const netSize = { halfWidth: 3.5625, top: 2.958, depth: 2.157, tile: 0.287 };
const { halfWidth, top, depth, tile } = netSize;
/**
 * These count cells, not points: 12 across need 13 columns, and 3 + 6 rows need 10 rows of points.
 * The sheet has 130 points and each side 7 * 4 = 28, so 186 in all.
 */
const [across, roofRows, backRows] = [12, 3, 6];

export type NetForm = {
  ridgeZ: number;
  ridgeY: number;
  roofArch: number;
  backYLift: number;
  backZCurve: number;
  ridgeSag: number;
  backSag: number;
};
export const netForms = {
  box: {
    ridgeZ: 2.02,
    ridgeY: 2.915,
    roofArch: 0.25,
    backYLift: 0,
    backZCurve: 0.2,
    ridgeSag: 0.024,
    backSag: 0.025,
  },
  classic: {
    ridgeZ: 1.46,
    ridgeY: 2.66,
    roofArch: 0.15,
    backYLift: 0.06,
    backZCurve: 0.42,
    ridgeSag: 0.038,
    backSag: 0.028,
  },
  themed: {
    ridgeZ: 1.68,
    ridgeY: 2.78,
    roofArch: 0.2,
    backYLift: 0.03,
    backZCurve: 0.3,
    ridgeSag: 0.03,
    backSag: 0.025,
  },
} satisfies Record<string, NetForm>;

/** [z, y] of the net's outline seen from the side, from the bar over the ridge down to the ground. */
export const netOutline = ({ ridgeZ, ridgeY, roofArch, backYLift, backZCurve }: NetForm): Vec2[] => {
  // Blends a straight slope with a parabola that both end at the ridge. For box at t = 1/3 the
  // blend is 0.25/3 + 0.75/9 = 0.167, so the roof has dropped by about 0.007 of its 0.043.
  const roof = Array.from({ length: roofRows + 1 }, (_, row): Vec2 => {
    const t = row / roofRows;
    return [-ridgeZ * t, top - (top - ridgeY) * (roofArch * t + (1 - roofArch) * t * t)];
  });
  // Starts at t = 1/6, as the roof's last point already is the ridge; a second one would make a
  // row of cells without height.
  const back = Array.from({ length: backRows }, (_, row): Vec2 => {
    const t = (row + 1) / backRows;
    return [
      -ridgeZ - (depth - ridgeZ) * (t + backZCurve * t * (1 - t)),
      Math.max(0, ridgeY * (1 - t) * (1 + backYLift * t)),
    ];
  });
  // Pins the last point to exact numbers, free of the rounding in the formula above.
  back[backRows - 1] = [-depth, 0];
  return [...roof, ...back];
};

export type NetShape = { points: Vec3[]; uvs: Vec2[]; triangles: number[] };

export const netShape = (form: NetForm): NetShape => {
  const outline = netOutline(form);
  const points: Vec3[] = [];
  const uvs: Vec2[] = [];
  const triangles: number[] = [];
  // Needs the points row by row, columns + 1 to a row. With first = 0 and 12 columns, the first
  // cell gives the triangles 0, 13, 1 and 1, 13, 14.
  const cells = (first: number, rows: number, columns: number) => {
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const a = first + row * (columns + 1) + column;
        const below = a + columns + 1;
        triangles.push(a, below, a + 1, a + 1, below, below + 1);
      }
    }
  };

  // Length walked along the outline, so that the picture's meshes keep their size on the slope and
  // round the ridge. It ignores the sag.
  let run = 0;
  outline.forEach(([z, y], row) => {
    if (row) run += Math.hypot(z - outline[row - 1][0], y - outline[row - 1][1]);
    for (let column = 0; column <= across; column++) {
      const x = ((column / across) * 2 - 1) * halfWidth;
      // 1 in the middle, 0.75 halfway out and 0 at both edges, so the sagging sheet still meets
      // the side panels there.
      const slack = Math.max(0, 1 - (x / halfWidth) ** 2);
      let [sunk, pushed] = [y, z];
      if (row && row <= roofRows) {
        const t = row / roofRows;
        sunk -= form.ridgeSag * slack * t * (1.45 - 0.45 * t);
      } else if (row > roofRows && row < outline.length - 1) {
        // Takes up the ridge's sag and lets it fade towards the ground: the first row below keeps
        // 5/6 of it. The sine pushes the middle towards the goal line, since z is negative behind
        // it.
        const t = (row - roofRows) / backRows;
        sunk -= form.ridgeSag * slack * (1 - t);
        pushed += form.backSag * slack * Math.sin(Math.PI * t);
      }
      points.push([x, Math.max(0, sunk), Math.min(0, Math.max(-depth, pushed))]);
      uvs.push([(x + halfWidth) / tile, run / tile]);
    }
  });
  cells(0, roofRows + backRows, across);

  const mix = (a: number, b: number, t: number) => a + (b - a) * t;
  for (const side of [-halfWidth, halfWidth]) {
    const first = points.length;
    for (let row = 0; row <= backRows; row++) {
      const s = row / backRows;
      for (let r = 0; r <= roofRows; r++) {
        const b = r / roofRows;
        // Row 0 of the back's edge is the ridge, outline[3], and row 6 is the ground, outline[9].
        const [roof, back] = [outline[r], outline[roofRows + row]];
        // A patch spanned by the roof's edge, the ground, the post and the back's edge.
        const z =
          mix(roof[0], -depth * b, s) +
          mix(0, back[0], b) -
          mix(mix(0, -form.ridgeZ, b), mix(0, -depth, b), s);
        // Adds the blend between roof and ground to the one between post and back, then takes away
        // the blend of the corners, which was counted twice. At s = 0 only the roof's own height
        // remains.
        const y = mix(roof[1], 0, s) + mix(top * (1 - s), back[1], b) - mix(mix(top, form.ridgeY, b), 0, s);
        const place: Vec3 = [side, Math.min(top, Math.max(0, y)), Math.min(0, Math.max(-depth, z))];
        if (row === backRows) place[1] = 0;
        if (r === 0) place[2] = 0;
        points.push(place);
        uvs.push([-place[2] / tile, (top - place[1]) / tile]);
      }
    }
    cells(first, backRows, roofRows);
  }
  return { points, uvs, triangles };
};
