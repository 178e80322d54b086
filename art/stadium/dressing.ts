// What makes the ground a home: flags, masts with lights, and the big thing in the corner.
import { type Mesh, merge, place, type Vec3 } from '../tools/mesh.ts';
import { box, lathe, sphere, tube } from '../tools/solids.ts';
import { inColour, inStrip } from './atlas.ts';
import { type Lamps, lampString } from './lamps.ts';
import { type Line, thinSheet } from './ribbon.ts';
import type { Paint, Theme } from './theme.ts';
import { festiveFir } from './trees.ts';

const cornerPlace: Vec3 = [-25, 0, -4.2];

/** The village's big fir with its lamps, or in summer a ball as high as a house. */
export const cornerPiece = (theme: Theme): { solid: Mesh; lamps: Lamps | null } => {
  if (theme.corner === 'fir') {
    const { tree, lampPath } = festiveFir(8.6);
    const path = lampPath.map(([x, y, z]): Vec3 => [x + cornerPlace[0], y, z + cornerPlace[2]]);
    return { solid: place(tree, { at: cornerPlace }), lamps: lampString(path, 0, 1) };
  }
  const stand = lathe(
    [
      [0, 1.1],
      [1.3, 1.1],
      [1.5, 0.9],
      [1.9, 0.1],
      [1.9, 0],
    ],
    20,
  );
  const spots = sphere(1, 0);
  const patches = Array.from({ length: 12 }, (_, k) => {
    const [x, y, z] = spots.positions.slice(k * 3, k * 3 + 3);
    return place(sphere(0.56, 1), { at: [x * 1.2, 2.6 + y * 1.2, z * 1.2] });
  });
  const ball = place(sphere(1.7, 2), { at: [0, 2.6, 0] });
  const solid = merge(
    inColour(stand, 'concrete'),
    inColour(ball, 'white'),
    inColour(merge(...patches), 'accent'),
  );
  return { solid: place(solid, { at: cornerPlace }), lamps: null };
};

const flagPaints: Paint[] = ['accent', 'gold', 'second', 'white'];

/** Tall pennants along a wall, each a little differently in the wind. */
export const flagRow = (line: Line, apart: number, high = 3.2): Mesh => {
  const pieces: Mesh[] = [];
  let [run, next] = [0, apart / 2];
  for (let k = 1; k < line.length; k++) {
    const [a, b] = [line[k - 1], line[k]];
    const long = Math.hypot(b[0] - a[0], b[2] - a[2]);
    for (; next < run + long; next += apart) {
      const t = (next - run) / long;
      const at: Vec3 = [a[0] + (b[0] - a[0]) * t, a[1], a[2] + (b[2] - a[2]) * t];
      const order = Math.round(next / apart);
      const edge = (sign: number): Line =>
        [0, 0.4, 0.8, 1.2, 1.6].map(
          (x): Vec3 => [
            x,
            high - 0.5 - 0.1 * x + sign * 0.45 * (1 - x / 1.62),
            0.13 * x * Math.sin(x * 4 + order * 1.7),
          ],
        );
      const [top, low, paint] = [edge(1), edge(-1), flagPaints[order % 4]];
      const pole = tube(
        [
          [0, 0, 0],
          [0, high, 0],
        ],
        0.035,
        { sides: 4, closedEnds: false },
      );
      const flag = merge(inColour(pole, 'steel'), thinSheet([top, low], paint));
      pieces.push(place(flag, { at, turnDeg: [0, -20 + ((order * 37) % 30), 0] }));
    }
    run += long;
  }
  return merge(...pieces);
};

export const cornerFlags = (): Mesh =>
  merge(
    ...[-19.9, 19.9].flatMap(x =>
      [0, 73.4346].map(z => {
        const pole = inStrip(
          tube(
            [
              [0, 0, 0],
              [0, 1.6, 0],
            ],
            0.025,
            { sides: 6 },
          ),
          'candy',
          1.6,
          true,
        );
        const wave = (t: number) => 0.05 * Math.sin(t * 7);
        const line = (y: (t: number) => number): Line =>
          [0, 0.25, 0.5, 0.75, 1].map((t): Vec3 => [t * 0.5, y(t), wave(t)]);
        const flag = thinSheet([line(t => 1.58 - t * 0.15), line(t => 1.2 + t * 0.15)], 'red');
        return place(merge(pole, flag), {
          at: [x, 0, z],
          turnDeg: [0, 25, 0],
        });
      }),
    ),
  );

/** A tall mast with a tray of lamps; four of them look over the stands from outside. */
export const lightMasts = (): { masts: Mesh; lamps: Mesh } => {
  const pieces: Mesh[] = [];
  const lamps: Mesh[] = [];
  for (const [x, z] of [
    [-30, -27],
    [30, -27],
    [30, 100],
    [-30, 100],
  ]) {
    const turn = (Math.atan2(-x, 36.7 - z) * 180) / Math.PI;
    const put = (mesh: Mesh) => place(mesh, { at: [x, 0, z], turnDeg: [0, turn, 0] });
    pieces.push(
      put(
        inColour(
          tube(
            [
              [0, 0, 0],
              [0, 13.5, 0],
            ],
            t => 0.42 - 0.2 * t,
            { sides: 8 },
          ),
          'steel',
        ),
      ),
      put(inColour(place(box(5.2, 3.4, 0.35, 0.1), { at: [0, 14.8, 0], turnDeg: [16, 0, 0] }), 'accent')),
    );
    for (let row = 0; row < 3; row++) {
      for (let column = 0; column < 5; column++) {
        const lamp = lathe(
          [
            [0, 0.08],
            [0.34, 0.08],
            [0.42, 0],
          ],
          8,
        );
        const local = place(lamp, { turnDeg: [90, 0, 0], at: [(column - 2) * 1, (row - 1) * 1.02, 0.2] });
        lamps.push(put(inColour(place(local, { at: [0, 14.8, 0], turnDeg: [16, 0, 0] }), 'white')));
      }
    }
  }
  return { masts: merge(...pieces), lamps: merge(...lamps) };
};
