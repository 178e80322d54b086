// What makes the ground a home: strings of lamps, flags, dugouts, masts, and the big thing in the corner.
import { box, lathe, type Mesh, merge, place, sphere, tube, type Vec3 } from '../tools/mesh.ts';
import { inColour, inStrip } from './atlas.ts';
import { chance } from './chance.ts';
import { fir } from './land.ts';
import { cloth, type Line } from './ribbon.ts';
import type { Paint, Theme } from './theme.ts';

const lampPaints: Paint[] = ['gold', 'red', 'gold', 'leaf', 'gold', 'blue'];

/** Lamps along a line, hanging in bows between every few of its points. */
export const lampString = (line: Line, bow: number, every = 6): { lamps: Mesh; places: Vec3[] } => {
  const places = line.map(([x, y, z], k): Vec3 => {
    const t = (k % every) / every;
    return [x, y - 4 * bow * t * (1 - t), z];
  });
  const bulb = sphere(0.085, 0);
  const lamps = places.map((at, k) =>
    inColour(
      place(bulb, { at: [at[0], at[1] - 0.06, at[2]], scale: [1, 1.3, 1] }),
      lampPaints[k % lampPaints.length],
    ),
  );
  const wire = inColour(tube(places, 0.014, { sides: 3, closedEnds: false }), 'dark');
  return { lamps: merge(...lamps), places, wire } as { lamps: Mesh; places: Vec3[]; wire: Mesh };
};

/** The village's big fir with baubles and a star, or in summer a ball as high as a house. */
export const cornerPiece = (theme: Theme): Mesh => {
  const at: Vec3 = [-24.6, 0, -4.3];
  if (theme.corner === 'fir') {
    const next = chance(4);
    const high = 8.4;
    const tree = fir(high, theme.snow, 14);
    const baubles = Array.from({ length: 46 }, (_, k) => {
      const tier = k % 3;
      const t = next();
      const low = high * (0.14 + tier * 0.25);
      const wide = high * (0.27 - tier * 0.062);
      const rise = high * (0.42 - tier * 0.02) * t * 0.72;
      const angle = k * 2.4;
      const out = wide * (1 - t * 0.72) + 0.04;
      const paint = (['gold', 'red', 'blue', 'white'] as const)[k % 4];
      return inColour(
        place(sphere(0.19, 1), { at: [Math.sin(angle) * out, low + rise, Math.cos(angle) * out] }),
        paint,
      );
    });
    const star = merge(
      ...[0, 1, 2, 3, 4].map(k =>
        place(
          lathe(
            [
              [0, 0.72],
              [0.17, 0.18],
              [0, 0],
            ],
            4,
            20,
          ),
          { turnDeg: [0, 0, k * 72] },
        ),
      ),
    );
    return place(merge(tree, ...baubles, inColour(place(star, { at: [0, high + 0.25, 0] }), 'gold')), { at });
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
  const ball = place(sphere(1.7, 3), { at: [0, 2.6, 0] });
  const spots = sphere(1, 0);
  const patches = Array.from({ length: 12 }, (_, k) => {
    const [x, y, z] = spots.positions.slice(k * 3, k * 3 + 3);
    return place(sphere(0.56, 1), { at: [x * 1.2, 2.6 + y * 1.2, z * 1.2] });
  });
  return place(
    merge(inColour(stand, 'concrete'), inColour(ball, 'white'), inColour(merge(...patches), 'accent')),
    { at },
  );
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
        const front = [line(t => 1.58 - t * 0.15), line(t => 1.2 + t * 0.15)];
        const back = [...front].reverse();
        return place(merge(pole, cloth(front, 'red'), cloth(back, 'red')), {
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
    [-41, -20],
    [41, -20],
    [41, 94],
    [-41, 94],
  ]) {
    const turn = (Math.atan2(-x, 36.7 - z) * 180) / Math.PI;
    const put = (mesh: Mesh) => place(mesh, { at: [x, 0, z], turnDeg: [0, turn, 0] });
    pieces.push(
      put(
        inColour(
          tube(
            [
              [0, 0, 0],
              [0, 19, 0],
            ],
            t => 0.42 - 0.2 * t,
            { sides: 8 },
          ),
          'steel',
        ),
      ),
      put(inColour(place(box(5.2, 3.4, 0.35, 0.1), { at: [0, 20.2, 0], turnDeg: [16, 0, 0] }), 'accent')),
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
        lamps.push(put(inColour(place(local, { at: [0, 20.2, 0], turnDeg: [16, 0, 0] }), 'white')));
      }
    }
  }
  return { masts: merge(...pieces), lamps: merge(...lamps) };
};
