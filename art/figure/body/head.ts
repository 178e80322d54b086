// The head as a function, for the head itself and for whatever sits on it: hair, hats, beards, glasses.
import { radians } from '../../../src/base/numbers.ts';
import { add, scaled, subtract, unit, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { bell, step } from '../../tools/sheet.ts';
import { headMiddle } from '../skeleton.ts';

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

/** The place on the face that a pixel near its middle shows. */
export const spotOfPixel = (x: number, y: number): Vec2 => {
  const up = landmarks.eye[1] - (y - 140) / pixelsPerDegree;
  return [(x - 256) / (pixelsPerDegree * (0.4 + 0.6 * Math.cos(radians(up)))), up];
};

export const bothWays = (half: readonly number[]) => [
  ...half
    .slice(1)
    .map(turn => -turn)
    .reverse(),
  ...half,
];

/** Where an earring hangs on the left ear. */
export const earLobe: Vec3 = add(headAt(...landmarks.ear, 0.018), [0, -0.055, 0.004]);
