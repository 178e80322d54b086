// Shirt, shorts and socks, with hems that have a thickness and are turned in, so that nobody looks through them.
import { length, type Mesh, merge, place, subtract, type Vec2, type Vec3 } from '../../tools/mesh.ts';
import { bell, spaced, step } from '../../tools/sheet.ts';
import {
  type BodyKind,
  collarLine,
  leg,
  onSurface,
  pair,
  type Station,
  shirtHem,
  shorts,
  shortsHem,
  sleeve,
  sleeveEnd,
  sockTop,
  torso,
  trousers,
  wrap,
} from './forms.ts';
import { cloth, inArea, px, shortsSide } from './layout.ts';
import { litAs, shaded } from './shade.ts';
import { torsoShares, weighted } from './weights.ts';

/** Metres round the shirt, from the middle of its front or back. */
const wayRound = (kind: BodyKind, middle: number, turn: number, y: number) => {
  const points = spaced(middle, turn, 6).map(on => torso[kind].at(on, y));
  return points.slice(1).reduce((sum, point, index) => sum + length(subtract(point, points[index])), 0);
};

/** The rows over the shoulders are few on the back, so that the name lies on the shoulder blades. */
const shirtRow = (back: boolean, y: number) => {
  const climb = Math.max(0, (y - shirtHem) / (collarLine - shirtHem));
  if (!back) return cloth.frontHemRow + climb * (cloth.shoulderRow - cloth.frontHemRow);
  return cloth.backHemRow + Math.min(climb * 490, 196 + climb * 268);
};

const shirtHalf = (kind: BodyKind, back: boolean, fine: boolean): Mesh => {
  const middle = back ? 180 : 0;
  const pixelsPerMetre = 252 / Math.max(...[shirtHem, 0.87].map(y => wayRound(kind, 0, 90, y)));
  const stations: Station[] = fine
    ? [
        ...onSurface(collarLine, 1.3, 1.255, 1.19, 1.1, 1, 0.9, 0.81, 0.735),
        [shirtHem, -0.002],
        [shirtHem + 0.002, -0.04],
      ]
    : [...onSurface(collarLine, 1.26, 1.12, 0.9, shirtHem), [shirtHem + 0.006, -0.06]];
  return wrap(torso[kind], {
    stations,
    sides: fine ? 10 : 6,
    turns: [middle - 90, middle + 90],
    uv: (round, _, [x, y]): Vec2 => {
      const aside = wayRound(kind, middle, middle - 90 + round * 180, y) * pixelsPerMetre;
      return px(cloth.middle + Math.sign(x) * aside, shirtRow(back, y));
    },
  });
};

const collar = (kind: BodyKind, fine: boolean): Mesh => {
  const rows: [down: number, lift: number][] = fine
    ? [
        [-0.002, -0.014],
        [-0.009, 0.002],
        [0.004, 0.014],
        [0.02, -0.001],
      ]
    : [
        [-0.004, -0.02],
        [-0.008, 0.006],
        [0.022, 0.008],
      ];
  return wrap(torso[kind], {
    stations: rows.map(([down, lift]) => [collarLine - down, lift]),
    sides: fine ? 20 : 12,
    uv: (round, down) => inArea(cloth.collar, Math.abs(round * 2 - 1), 1 - down),
  });
};

/** Toward its root a sleeve is lit as the trunk is, so that no line shows where it enters. */
const setIn = (mesh: Mesh) =>
  litAs(mesh, ([x, y, z]) => [[x, Math.max(0, y - 1.17) * 1.5, (z + 0.01) * 1.7], step(0.26, 0.13, x) * 0.8]);

const sleeves = (kind: BodyKind, fine: boolean): Mesh => {
  const end = sleeveEnd[kind];
  const overElbow = [0.34, 0.405, 0.445, 0.485, 0.56].filter(x => x < end - 0.05);
  const stations: Station[] = fine
    ? [
        ...onSurface(0.06, 0.125, 0.17, 0.215, 0.27, ...overElbow, end - 0.012),
        [end, -0.005],
        [end - 0.004, -0.03],
      ]
    : [...onSurface(0.07, 0.17, 0.25, end), [end - 0.004, -0.035]];
  const one = (side: 'L' | 'R') =>
    wrap(sleeve[kind], {
      stations,
      sides: fine ? 12 : 8,
      uv: (round, _, [x]) => inArea(cloth.sleeve[side], 1 - round, Math.max(0, (x - 0.12) / (end - 0.12))),
    });
  const both = weighted(
    merge(setIn(one('L')), place(setIn(one('R')), { scale: [-1, 1, 1] })),
    sleeve[kind].shares,
  );
  return shaded(
    both,
    'cloth',
    ([x], normal) => step(0.2, -0.9, normal[1]) * (0.4 - step(0.2, 0.36, Math.abs(x)) * 0.2),
  );
};

/** Darker under the arms and the chin, with a few soft folds toward the hem. */
const shirtShade = ([x, y, z]: Vec3, normal: Vec3) => {
  const flank = step(0.55, 1, Math.abs(normal[0])) * (0.16 + 0.36 * bell(y - 1.1, 0.14));
  const fold = Math.max(0, Math.sin(Math.atan2(x, z) * 5 + 0.9)) * step(0.98, 0.72, y) * 0.13;
  return flank + fold + step(1.22, 1.34, y) * 0.28 + step(-0.75, -1, normal[1]) * 0.7;
};

export const shirt = (kind: BodyKind, fine: boolean): Mesh => {
  const trunk = merge(shirtHalf(kind, false, fine), shirtHalf(kind, true, fine), collar(kind, fine));
  return merge(shaded(weighted(trunk, torsoShares), 'cloth', shirtShade), sleeves(kind, fine));
};

const shortsTop = 0.77;

export const shortsMesh = (fine: boolean): Mesh => {
  const seam = 90 - shortsSide * 360;
  const left = wrap(shorts, {
    stations: fine
      ? [
          ...onSurface(shortsTop, 0.7, 0.63, 0.555, shortsHem + 0.012),
          [shortsHem, -0.006],
          [shortsHem + 0.012, -0.055],
        ]
      : [...onSurface(0.74, 0.62, shortsHem), [shortsHem + 0.012, -0.06]],
    sides: fine ? 14 : 8,
    turns: [seam, seam + 360],
    uv: (round, down) => inArea(cloth.shorts, round, down),
  });
  return shaded(
    pair(left, shorts.shares),
    'cloth',
    ([x, y], normal) => step(0.62, 0.73, y) * 0.5 + bell(x, 0.04) * 0.3 + step(-0.75, -1, normal[1]) * 0.7,
  );
};

export const trousersMesh = (): Mesh => {
  const left = wrap(trousers, {
    stations: [
      ...onSurface(shortsTop, 0.7, 0.63, 0.55, 0.46, 0.4, 0.34, 0.24, 0.125),
      [0.118, -0.006],
      [0.13, -0.04],
    ],
    sides: 14,
    uv: (round, down) => inArea(cloth.shorts, round, down),
  });
  return shaded(
    pair(left, trousers.shares),
    'cloth',
    ([x, y]) => step(0.62, 0.73, y) * 0.5 + bell(x, 0.05) * 0.35,
  );
};

export const socks = (fine: boolean): Mesh => {
  const left = wrap(leg, {
    stations: fine
      ? [
          [sockTop, -0.006],
          [sockTop - 0.003, 0.011],
          [0.292, 0.011],
          [0.284, 0.004],
          [0.24, 0.004],
          [0.185, 0.003],
          [0.135, 0.003],
          [0.085, 0],
        ]
      : [
          [sockTop + 0.004, -0.004],
          [sockTop - 0.008, 0.012],
          [0.26, 0.008],
          [0.1, 0.002],
        ],
    sides: fine ? 10 : 6,
    uv: (round, down) => inArea(cloth.socks, round, down),
  });
  return shaded(
    pair(left, leg.shares),
    'cloth',
    ([x, y], normal) => step(0.17, 0.1, y) * 0.45 + step(0.3, 1, -normal[0] * Math.sign(x)) * 0.2,
  );
};
