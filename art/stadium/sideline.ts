// What stands beside the pitch: a keeper of snow or a crate of balls, the camera man's place, dugouts and drummers.
import { type Mesh, merge, place, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { box, lathe, sphere, tube } from '../tools/solids.ts';
import { inColour, inStrip } from './atlas.ts';
import type { Block } from './plan.ts';
import { type Line, thinSheet } from './ribbon.ts';
import type { Paint, Theme } from './theme.ts';

const turned = (profile: Vec2[], paint: Paint, segments = 12) =>
  inColour(lathe(profile, segments, 60), paint);
const rod = (path: Vec3[], radius: number, paint: Paint, sides = 6) =>
  inColour(tube(path, radius, { sides }), paint);
const ball = (at: Vec3, size: number, paint: Paint, splits = 1, scale: Vec3 = [1, 1, 1]) =>
  inColour(place(sphere(size, splits), { at, scale }), paint);

/** He waits for his chance in goal, with gloves on. */
const snowKeeper = (): Mesh => {
  // Thirteen points make twelve steps of 30 degrees, so the last lands on the first and the ring
  // closes on itself; that is why its tube is built with `closedEnds` off.
  const scarf = Array.from({ length: 13 }, (_, k): Vec3 => {
    const angle = (k / 12) * Math.PI * 2;
    return [Math.sin(angle) * 0.29, 1.28, Math.cos(angle) * 0.29];
  });
  // The sign of `side` mirrors x alone, so one shape serves both arms. The fingers sink with their
  // distance from the middle of the four: the inner two sit 0.14 above the palm's centre, the
  // outer two 0.12.
  const glove = (side: number): Mesh => {
    const [x, y] = [side * 0.86, 1.5];
    return merge(
      rod(
        [
          [side * 0.34, 0.98, 0],
          [side * 0.62, 1.12, 0.05],
          [side * 0.82, 1.4, 0.05],
        ],
        0.03,
        'trunk',
      ),
      ball([x, y, 0.05], 0.13, 'gold', 1, [1, 1.1, 0.55]),
      ...[-0.09, -0.03, 0.03, 0.09].map((dx, k) =>
        ball([x + dx * 1.2, y + 0.15 - Math.abs(k - 1.5) * 0.02, 0.05], 0.045, 'gold', 0, [0.8, 1.7, 0.8]),
      ),
    );
  };
  // Everything faces +z. The mouth's dots rise with the square of x, by 0.043 at the ends, which
  // bends them into a smile. The buttons draw back by 0.3 of their distance from y = 1 to follow
  // the round chest, so the top one lies at z 0.337. Hat and band are merged before they are
  // tilted, so that they lean as one.
  return merge(
    ball([0, 0.42, 0], 0.56, 'white', 2, [1, 0.84, 1]),
    ball([0, 1.0, 0], 0.4, 'white', 2, [1, 0.9, 1]),
    ball([0, 1.52, 0], 0.3, 'white', 2),
    inColour(tube(scarf, 0.07, { sides: 6, closedEnds: false }), 'accent'),
    rod(
      [
        [0.16, 1.26, 0.26],
        [0.2, 1.05, 0.42],
        [0.21, 0.86, 0.42],
      ],
      0.07,
      'accent',
    ),
    inColour(
      place(
        lathe(
          [
            [0, 0.3],
            [0.05, 0],
          ],
          7,
        ),
        { at: [0, 1.5, 0.27], turnDeg: [90, 0, 0] },
      ),
      'gold',
    ),
    ...[-0.1, 0.1].map(x => ball([x, 1.6, 0.265], 0.036, 'dark', 0)),
    ...[-0.12, -0.06, 0, 0.06, 0.12].map(x => ball([x, 1.4 + x * x * 3, 0.265], 0.02, 'dark', 0)),
    ...[0.88, 1.04, 1.16].map(y => ball([0, y, 0.385 - Math.abs(y - 1) * 0.3], 0.034, 'dark', 0)),
    place(
      merge(
        turned(
          [
            [0, 0.3],
            [0.19, 0.3],
            [0.21, 0.05],
            [0.33, 0.04],
            [0.33, 0],
            [0, 0],
          ],
          'blue',
          14,
        ),
        turned(
          [
            [0.215, 0.13],
            [0.222, 0.05],
          ],
          'white',
          14,
        ),
      ),
      { at: [0.03, 1.755, 0], turnDeg: [-6, 0, -7] },
    ),
    glove(-1),
    glove(1),
  );
};

const ballRack = (): Mesh => {
  // Balls 0 to 3 lie in the lower row at x -0.5, -0.17, 0.16 and 0.49. Balls 4 to 6 start again
  // from the left, 0.27 higher and shifted by 0.16, so each rests over a gap: ball 4 is at x
  // -0.34, between the first two.
  const balls = Array.from({ length: 7 }, (_, k) =>
    ball(
      [-0.5 + (k % 4) * 0.33 + (k > 3 ? 0.16 : 0), 1.05 + (k > 3 ? 0.27 : 0), 0],
      0.163,
      k % 2 ? 'white' : 'gold',
      2,
    ),
  );
  // The white panel is centred on the box's front face at z = 0.4, so it stands out by 0.01
  // instead of sharing a plane with it.
  return merge(
    inColour(place(box(1.5, 0.88, 0.8, 0.05), { at: [0, 0.42, 0] }), 'accent'),
    inColour(place(box(1.3, 0.5, 0.02), { at: [0, 0.45, 0.4] }), 'white'),
    ...balls,
  );
};

/** A television camera on its stand, hooded against the weather. */
const cameraPlace = (snow: boolean): Mesh =>
  merge(
    ...[0, 1, 2].map(k => {
      // Three feet, 120 degrees apart and 0.5 out, lean to one point at 1.25.
      const angle = (k / 3) * Math.PI * 2;
      return rod(
        [
          [0, 1.25, 0],
          [Math.sin(angle) * 0.5, 0, Math.cos(angle) * 0.5],
        ],
        0.035,
        'dark',
      );
    }),
    inColour(place(box(0.42, 0.44, 0.85, 0.06), { at: [0, 1.5, 0] }), 'blue'),
    inColour(
      place(
        lathe(
          [
            [0.15, 0.34],
            [0.14, 0.02],
            [0.11, 0],
          ],
          14,
        ),
        { at: [0, 1.5, 0.42], turnDeg: [90, 0, 0] },
      ),
      'dark',
    ),
    inColour(
      place(
        lathe(
          [
            [0, 0.3],
            [0.13, 0.27],
          ],
          14,
        ),
        { at: [0, 1.5, 0.42], turnDeg: [90, 0, 0] },
      ),
      'window',
    ),
    inColour(place(box(0.46, 0.08, 0.95, 0.03), { at: [0, 1.745, 0.03] }), snow ? 'white' : 'accent'),
    ball([0.16, 1.66, 0.43], 0.035, 'red', 0),
  );

/** Bottles and a spare ball, low enough for the camera that looks along the goal line. */
const crate = (): Mesh =>
  merge(
    inColour(place(box(1, 0.28, 0.55, 0.04), { at: [0, 0.12, 0] }), 'accent'),
    ...Array.from({ length: 8 }, (_, k) =>
      inColour(
        place(
          lathe(
            [
              [0, 0.22],
              [0.03, 0.21],
              [0.055, 0.12],
              [0.055, 0],
            ],
            8,
          ),
          {
            at: [-0.36 + (k % 4) * 0.15, 0.26, k > 3 ? -0.1 : 0.1],
          },
        ),
        k % 3 ? 'blue' : 'white',
      ),
    ),
    ball([0.31, 0.4, 0], 0.16, 'gold', 2),
  );

/** What the walk's map keeps clear beside the goal. */
export const besideGoal = (theme: Theme): Mesh =>
  merge(
    place(theme.snow ? snowKeeper() : ballRack(), { at: [-5.6, 0, -2.5], turnDeg: [0, 24, 0] }),
    place(crate(), { at: [5.6, 0, -2.5], turnDeg: [0, -14, 0] }),
    place(cameraPlace(theme.snow), { at: [12.4, 0, -3.7], turnDeg: [0, -50, 0] }),
  );

/** Two long shells with benches, between the boards and the right stand. */
export const dugouts = (): Mesh => {
  // The cross-section in x and y, from the front lip over the roof and down the back to the
  // ground. Nothing closes the side of smaller x, where the pitch is.
  const arch: Vec2[] = [
    [21.95, 1.95],
    [22.35, 2.02],
    [22.75, 1.85],
    [22.95, 1.45],
    [22.97, 0],
  ];
  return merge(
    ...[24.5, 41.5].map(from => {
      const between = (low: number, high: number, [x, y]: Vec2): Line => [
        [x, y, low],
        [x, y, high],
      ];
      const shell = thinSheet(
        arch.map(point => between(from, from + 7.5, point)),
        'accent',
        'steel',
      );
      // Each end wall spans the arch and the same points dropped to the ground. The walls stand a
      // little inside the shell's ends, 0.05 at one and 0.1 at the other, so the roof reaches past
      // them.
      const sides = [from + 0.05, from + 7.4].map(z =>
        thinSheet([arch.map(([x, y]): Vec3 => [x, y, z]), arch.map(([x]): Vec3 => [x, 0, z])], 'accentDark'),
      );
      // Lip and bench are centred on half the shell's length. The bench is 0.5 shorter than the
      // shell, which keeps it between the end walls.
      return merge(
        shell,
        ...sides,
        inColour(place(box(0.1, 0.16, 7.5, 0.02), { at: [21.93, 1.93, from + 3.75] }), 'white'),
        inStrip(place(box(0.45, 0.5, 7, 0.04), { at: [22.6, 0.25, from + 3.75] }), 'planks', 4),
      );
    }),
  );
};

/** A platform with a big drum for each short row beside the goal stand. */
export const drumStands = (blocks: Block[], height: number): Mesh =>
  merge(
    ...blocks.map(({ rows: [[[x0, z], [x1]]] }) => {
      // Only the first two points of a block's front row are read, and z comes from the first, so
      // the row has to run along x. The points may come in either order: 8 and 11 give a centre of
      // 9.5 and a platform 3.5 wide, a quarter metre over at each end.
      const [x, wide] = [(x0 + x1) / 2, Math.abs(x1 - x0) + 0.5];
      const drum = merge(
        turned(
          [
            [0, 0.3],
            [0.42, 0.3],
          ],
          'white',
          16,
        ),
        turned(
          [
            [0.44, 0.3],
            [0.44, -0.3],
          ],
          'second',
          16,
        ),
        turned(
          [
            [0.46, 0.3],
            [0.46, 0.22],
          ],
          'gold',
          16,
        ),
      );
      // Turned by 78 degrees, the drum lies almost on its side with the white skin toward +z and
      // slightly up. Its back edge reaches about 0.49 below its centre, so at 0.46 above the
      // platform it sits just into the planks.
      return merge(
        inStrip(place(box(wide, height, 1.5, 0.05), { at: [x, height / 2, z - 0.2] }), 'planks', 4),
        place(drum, { at: [x, height + 0.46, z + 0.32], turnDeg: [78, 0, 0] }),
      );
    }),
  );
