// The head as a function, for the head itself and for whatever sits on it: hair, hats, beards, glasses.
import {
  add,
  type Mesh,
  mapUvs,
  merge,
  place,
  scaled,
  subtract,
  unit,
  type Vec2,
  type Vec3,
} from '../../tools/mesh.ts';
import { bell, sheet, spaced, step, through } from '../../tools/sheet.ts';
import { radians } from './forms.ts';
import { px } from './layout.ts';
import { shaded } from './shade.ts';
import { headShares, weighted } from './weights.ts';

export const headMiddle: Vec3 = [0, 1.628, -0.004];

/** A place on the head: degrees from the nose toward its left ear, degrees above the middle, metres off the skin. */
export type Spot = readonly [turnDeg: number, upDeg: number, lift?: number];

/** The left ones of a pair. */
export const landmarks = {
  eye: [21.5, -6],
  brow: [22, 16],
  nose: [0, -22],
  mouth: [0, -37],
  chin: [0, -58],
  cheek: [46, -30],
  ear: [91, -13],
  crown: [180, 62],
  nape: [180, -48],
} as const satisfies Record<string, Spot>;

/** A round skull over full, low cheeks and a small chin; it narrows to the neck behind. */
export const headAt = (turnDeg: number, upDeg: number, lift = 0): Vec3 => {
  const [turn, up] = [radians(turnDeg), radians(upDeg)];
  const aside = Math.abs((Math.atan2(Math.sin(turn), Math.cos(turn)) * 180) / Math.PI);
  const front = step(150, 50, aside);
  const low = step(10, -45, upDeg);
  const ring = Math.max(0, Math.cos(up) - 1e-9) ** (0.9 + low * (0.04 - 0.17 * front));
  // The face is flatter than a ball, so that both eyes look ahead.
  const square = 1 + 0.045 * Math.sin(turn * 2) ** 2 * front * Math.cos(up);
  const plain: Vec3 = [
    Math.sin(turn) * 0.262 * ring * square,
    Math.sin(up) * (0.283 - 0.024 * low),
    Math.cos(turn) * (0.262 - 0.024 * front) * ring * square + (0.02 + 0.022 * front) * step(-8, -62, upDeg),
  ];
  const swell = ([at, height]: Spot, wide: number, high: number) =>
    (bell(aside - at, wide) + (at ? bell(aside + at, wide) : 0)) * bell(upDeg - height, high);
  const relief =
    0.016 * swell(landmarks.cheek, 24, 15) +
    0.017 * swell(landmarks.chin, 21, 12) -
    0.007 * swell(landmarks.eye, 17, 13);
  return add(headMiddle, add(plain, scaled(unit(plain), relief + lift)));
};

/** Straight out of the head at a place. */
export const outOfHead = (point: Vec3): Vec3 => unit(subtract(point, headMiddle));

/** Even as far as `evenTo`; beyond it ever tighter, so that nothing passes `limit`. */
const squeezed = (pixels: number, evenTo: number, limit: number) => {
  const over = Math.abs(pixels) - evenTo;
  return over <= 0
    ? pixels
    : Math.sign(pixels) * (evenTo + (limit - evenTo) * Math.tanh(over / (limit - evenTo)));
};

const pixelsPerDegree = 2.55;

/** Where a place of the head lies in the 512 pixels of the face picture: true to shape on the face, squeezed behind. */
export const facePixel = (turnDeg: number, upDeg: number): Vec2 => {
  const across = turnDeg * pixelsPerDegree * (0.4 + 0.6 * Math.cos(radians(upDeg)));
  const down = (landmarks.eye[1] - upDeg) * pixelsPerDegree;
  return [256 + squeezed(across, 130, 252), 140 + (down > 0 ? down : squeezed(down, 72, 137))];
};

const faceUv = (turnDeg: number, upDeg: number) => {
  const [x, y] = facePixel(turnDeg, upDeg);
  return px(x, 512 + y);
};

export const bothWays = (half: readonly number[]) => [
  ...half
    .slice(1)
    .map(turn => -turn)
    .reverse(),
  ...half,
];

const skull = (fine: boolean) =>
  shaded(
    sheet({
      // Hair covers the back and the top of nearly every head: the triangles go to the face's outline.
      us: bothWays(
        fine
          ? [0, 10, 20, 31, 42, 53, 64, 76, 88, 102, 118, 137, 158, 180]
          : [0, 17, 35, 53, 71, 90, 116, 147, 180],
      ),
      vs: fine
        ? [90, 72, 55, 40, 26, 13, 1, -10, -20, -29, -38, -47, -56, -66, -77, -90]
        : [90, 56, 28, 5, -13, -28, -42, -56, -72, -90],
      at: (turn, up) => headAt(turn, up),
      uv: faceUv,
    }),
    'skin',
    ([x, y, z], normal) =>
      step(-0.7, -1, normal[1]) * 0.4 +
      step(0.05, -0.15, z) * step(1.56, 1.42, y) * 0.25 +
      bell(Math.hypot(Math.abs(x) - 0.27, y - 1.57, z + 0.02), 0.06) * 0.35,
  );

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

/** Where an earring hangs on the left ear. */
export const earLobe: Vec3 = add(headAt(...landmarks.ear, 0.018), [0, -0.055, 0.004]);

export const head = (fine: boolean): Mesh => {
  const ear = leftEar(fine);
  return weighted(merge(skull(fine), nose(fine), ear, place(ear, { scale: [-1, 1, 1] })), headShares);
};
