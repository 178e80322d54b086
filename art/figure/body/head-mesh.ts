// The head's own mesh: skull, nose, ears, and the lids that lie hidden under the skin while the eyes are open.
import { type Mesh, mapUvs, merge, paint, place, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { bell, sheet, spaced, step, straight, through } from '../../tools/sheet.ts';
import { faceBones } from '../skeleton.ts';
import { bothWays, facePixel, headAt, landmarks, outOfHead } from './head.ts';
import { px } from './layout.ts';
import { gaspingMouth, openMouth } from './open-mouth.ts';
import { shaded } from './shade.ts';
import { headShares, type Shares, weighted } from './weights.ts';

const faceUv = (turnDeg: number, upDeg: number) => {
  const [x, y] = facePixel(turnDeg, upDeg);
  return px(x, 512 + y);
};

/**
 * Cheeks and lower lids go with the corners of the mouth, upper lids with the brows; all runs out into the skin around.
 */
const faceShares = (turnDeg: number, upDeg: number): Shares => {
  const aside = Math.abs(turnDeg);
  const corner = step(4, 14, aside) * step(50, 22, aside) * step(21, 7, Math.abs(upDeg - landmarks.mouth[1]));
  const brow = step(55, 32, aside) * step(40, 20, upDeg) * step(-12, 6, upDeg);
  const inner = step(29, 9, aside) * step(21, 5, Math.abs(upDeg - landmarks.brow[1])) * 0.9 * brow;
  const outer = brow - inner;
  return { Bip01_Head: 1 - corner - brow, [faceBones.mouth]: corner + outer, [faceBones.brows]: inner };
};

const skull = (fine: boolean) => {
  // Hair covers the back and the top of nearly every head: the triangles go to the face, which moves.
  const us = bothWays(
    fine
      ? [0, 7, 14, 21.5, 31, 42, 53, 65, 78, 92, 110, 131, 155, 180]
      : [0, 8, 17, 34, 54, 75, 101, 136, 180],
  );
  const vs = fine
    ? [90, 72, 55, 40, 26, 14, 2, -10, -20, -29, -38, -47, -56, -66, -77, -90]
    : [90, 56, 30, 13, -8, -25, -38, -52, -69, -90];
  const skin = shaded(
    sheet({ us, vs, at: (turn, up) => headAt(turn, up), uv: faceUv }),
    'skin',
    ([x, y, z], normal) =>
      step(-0.7, -1, normal[1]) * 0.4 +
      step(0.05, -0.15, z) * step(1.56, 1.42, y) * 0.25 +
      bell(Math.hypot(Math.abs(x) - 0.27, y - 1.57, z + 0.02), 0.06) * 0.35,
  );
  return weighted(skin, (_, vertex) =>
    faceShares(us[vertex % us.length], vs[Math.floor(vertex / us.length)]),
  );
};

/**
 * Rows of a lid from its crease down: how far down the eye (-1 to 1), by how much the middle hangs, and if it is
 * lashes.
 */
const lidRows: [down: number, bow: number, lashes: 0 | 1][] = [
  [-1, 0, 0],
  [-0.5, 0.05, 0],
  [0.2, 0.2, 0],
  [0.2, 0.2, 1],
  [0.3, 0.34, 1],
  [0.3, 0.34, 0],
  [1, 0, 0],
];

/** Metres under the place where it covers the eye. */
const hidden = 0.013;

const leftLid = (fine: boolean): Mesh => {
  const rows = fine ? lidRows : lidRows.filter((_, row) => row !== 1);
  const us = fine ? spaced(-1, 1, 5) : [-1, -0.45, 0.45, 1];
  const [middle, level] = landmarks.eye;
  const lid = sheet({
    us,
    vs: rows.map((_, row) => row),
    at: (across, row) => {
      const [down, bow] = straight(rows, row);
      const edge = ((across * 0.9) ** 4 + down ** 4) ** 0.25;
      return headAt(
        middle + across * (1 - 0.42 * down ** 4) * 17.5,
        level - (down * (1 - 0.2 * across ** 2) + bow * (1 - across ** 2)) * 16.5,
        (fine ? 0.0045 : 0.007) - 0.0065 * step(0.82, 1.05, edge) - hidden,
      );
    },
    // The strip of skin under the eyes: paint that covers the face covers the lids as well.
    uv: across => px(256 + 55 + across * 30, 512 + 184),
  });
  const round = {
    ...lid,
    normals: lid.positions.flatMap((_, at) =>
      at % 3 ? [] : outOfHead(lid.positions.slice(at, at + 3) as Vec3),
    ),
  };
  return paint(round, (_, __, vertex) => {
    const [down, , lashes] = rows[Math.floor(vertex / us.length)];
    return lashes ? [0.05, 0.03, 0.04] : down < 0 ? [0.93, 0.87, 0.86] : [1, 1, 1];
  });
};

/** A small round thing about the z axis; the rows are its radius and depth from the front backward. */
const button = (rows: readonly Vec2[], sides: number, vs: number[], outline: (angle: number) => Vec2) =>
  sheet({
    us: spaced(0, Math.PI * 2, sides),
    vs,
    at: (angle, row) => {
      const [radius, depth] = through(rows, row);
      const [x, y] = outline(angle);
      return [x * radius, y * radius, depth];
    },
    uv: () => [0, 0],
  });

const nose = (fine: boolean) => {
  const rows: Vec2[] = [
    [0, 0.036],
    [0.5, 0.032],
    [0.87, 0.018],
    [1, 0],
    [1.02, -0.016],
  ];
  const ball = button(rows, fine ? 10 : 6, fine ? [0, 1, 2, 3, 4] : [0, 1.7, 4], angle => [
    Math.cos(angle) * (0.037 - 0.005 * Math.sin(angle)),
    Math.sin(angle) * 0.029,
  ]);
  // It takes its paint from the bare strip between the eyes and the mouth.
  const painted = mapUvs(ball, ([x, y]) => px(256 + x * 250, 512 + 183 - y * 150));
  const warm = shaded(
    painted,
    'skin',
    ([, , z], normal) => step(0, 0.03, z) * 0.12 + step(0, -0.9, normal[1]) * 0.3,
  );
  return place(warm, { at: headAt(...landmarks.nose, -0.002), turnDeg: [-4, 0, 0] });
};

/** A bowl with a rolled rim, wider above than at the lobe. */
const leftEar = (fine: boolean) => {
  const rows: Vec2[] = [
    [0, 0],
    [0.46, 0.003],
    [0.68, 0.018],
    [0.92, 0.015],
    [1, -0.004],
    [0.66, -0.036],
  ];
  const bowl = button(rows, fine ? 12 : 8, fine ? [0, 1, 2, 3, 4, 5] : [0, 2.8, 5], angle => [
    Math.cos(angle) * (0.047 + 0.007 * Math.sin(angle)) + 0.008 * Math.sin(angle),
    Math.sin(angle) * 0.062,
  ]);
  const painted = mapUvs(bowl, ([x, y]) => faceUv(landmarks.ear[0] + x * 60, landmarks.ear[1] + y * 100));
  const deep = shaded(
    painted,
    'skin',
    ([x, y, z]) =>
      0.1 +
      (z > -0.002 ? step(0.85, 0.35, Math.hypot(x / 0.047, y / 0.062)) * 0.75 : step(0, -0.03, z) * 0.5),
  );
  return place(deep, { at: headAt(...landmarks.ear, 0.014), turnDeg: [6, 48, 0] });
};

export const head = (fine: boolean): Mesh => {
  const onBothSides = (left: Mesh) => {
    const right = place(left, { scale: [-1, 1, 1] });
    return merge(left, { ...right, uvs: right.uvs.map((value, at) => (at % 2 ? value : 0.5 - value)) });
  };
  return merge(
    skull(fine),
    weighted(merge(nose(fine), onBothSides(leftEar(fine))), headShares),
    weighted(onBothSides(leftLid(fine)), () => ({ [faceBones.lids]: 1 })),
    weighted(openMouth(fine), () => ({ [faceBones.brows]: 1 })),
    weighted(gaspingMouth(fine), () => ({ [faceBones.lids]: 1 })),
  );
};
