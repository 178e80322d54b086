// Three trophies on their pedestals. The game may swap the trophy, so it and the pedestal are meshes of their own.
import { type Lacquer, lacquered } from '../tools/coated/lacquer.ts';
import { type Mesh, merge, place, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { extrude, sphere, tube } from '../tools/solids/plain.ts';
import { boardStar, football, lacquerTurned, levelTube } from './shapes.ts';

/**
 * A trophy is modelled with its foot at height 0, and onPedestal in entrances.art.ts lifts it by
 * exactly this much, so a new height here moves the trophy along with the plate under it.
 */
export const pedestalTop = 0.82;

type Coat = { body: Lacquer; trim: Lacquer; steps: Lacquer };

/** A round column on two steps, with a golden rim and its sign on the front. */
export const pedestal = ({ body, trim, steps }: Coat, sign: Mesh): Mesh => {
  // Each pair is a radius and a height, listed from the top down as lacquerTurned expects.
  // Starting at radius 0 closes the top of the steps, while the end at radius 0.565 leaves the
  // underside open.
  const foot: Vec2[] = [
    [0, 0.2],
    [0.44, 0.2],
    [0.46, 0.185],
    [0.46, 0.115],
    [0.56, 0.11],
    [0.58, 0.095],
    [0.58, 0.012],
    [0.565, 0],
  ];
  // It has no caps of its own: the head closes it at height 0.7 and the foot at 0.2. Its ends must
  // keep those heights, or a gap opens.
  const column: Vec2[] = [
    [0.33, 0.7],
    [0.29, 0.63],
    [0.275, 0.5],
    [0.285, 0.36],
    [0.33, 0.265],
    [0.39, 0.2],
  ];
  // All heights but the last hang on pedestalTop. The last is fixed to the column's upper end at
  // 0.7, so pedestalTop has to stay above 0.795 or the profile would turn back upwards.
  const head: Vec2[] = [
    [0, pedestalTop],
    [0.4, pedestalTop],
    [0.425, pedestalTop - 0.018],
    [0.425, pedestalTop - 0.075],
    [0.4, pedestalTop - 0.095],
    [0.33, 0.7],
  ];
  // Two of the rings lie at the seams, at 0.7 and just above 0.2. The sign's middle is put 0.3 out
  // from the axis, where the column's radius is about 0.28, so half of a round sign stands out of
  // it.
  return merge(
    lacquerTurned(steps, foot, { sides: 32 }),
    lacquerTurned(body, column, { sides: 32, creaseDeg: 60 }),
    lacquerTurned(steps, head, { sides: 32 }),
    levelTube(trim, { radius: 0.35, thick: 0.022, y: 0.7 }),
    levelTube(trim, { radius: 0.385, thick: 0.024, y: 0.215 }),
    levelTube(trim, { radius: 0.428, thick: 0.014, y: pedestalTop - 0.046 }),
    place(sign, { at: [0, 0.46, 0.3] }),
  );
};

/**
 * It ends at radius 0.05 and height 0.34, the very point where the bowls of weeklyCup and
 * knockoutCup end. Move one and the others have to follow. The last point, at radius 0, closes the
 * underside.
 */
const stem = (colour: Lacquer): Mesh =>
  lacquerTurned(colour, [
    [0.05, 0.34],
    [0.034, 0.29],
    [0.036, 0.25],
    [0.075, 0.225],
    [0.075, 0.205],
    [0.036, 0.18],
    [0.045, 0.13],
    [0.1, 0.09],
    [0.17, 0.075],
    [0.185, 0.06],
    [0.185, 0.035],
    [0.2, 0.03],
    [0.2, 0],
    [0, 0],
  ]);

/**
 * Draws a Catmull-Rom curve through the given points, in the plane where z is 0, and wraps a tube
 * round it. The tube has 0.75 of `thick` at the ends and 1.25 in the middle.
 */
const handle = (path: Vec2[], thick: number, colour: Lacquer): Mesh => {
  const smooth: Vec3[] = [];
  for (let k = 0; k + 1 < path.length; k++) {
    // A curve piece needs a neighbour on either side. At the ends the index is clamped, so the
    // first piece uses point 0 twice and the last piece uses the last point twice.
    const [p0, p1, p2, p3] = [k - 1, k, k + 1, k + 2].map(
      at => path[Math.min(path.length - 1, Math.max(0, at))],
    );
    // t takes 0, 0.25, 0.5 and 0.75. It leaves out 1, because that is the next piece's 0 and would
    // give the same point twice.
    for (let step = 0; step < 4; step++) {
      const t = step / 4;
      // At t = 0 this yields p1 itself and at t = 1 it would yield p2, so the curve passes through
      // the points and is not just drawn towards them.
      const point = [0, 1].map(
        axis =>
          0.5 *
          (2 * p1[axis] +
            (p2[axis] - p0[axis]) * t +
            (2 * p0[axis] - 5 * p1[axis] + 4 * p2[axis] - p3[axis]) * t * t +
            (3 * p1[axis] - p0[axis] - 3 * p2[axis] + p3[axis]) * t * t * t),
      );
      smooth.push([point[0], point[1], 0]);
    }
  }
  // The loop stops at three quarters of the last piece, so the end is added by hand. Six points
  // give 5 × 4 + 1 = 21.
  const [x, y] = path[path.length - 1];
  smooth.push([x, y, 0]);
  // The path is flat, so its normal, the z axis, is never parallel to it and can serve as `up` all
  // the way along.
  return lacquered(
    tube(smooth, t => thick * (0.75 + 0.5 * Math.sin(Math.PI * t)), { sides: 8, up: [0, 0, 1] }),
    colour,
  );
};
/**
 * The copy is turned by half a turn, not mirrored, so its faces keep their winding. Its z is
 * reversed too, which shows only in a mesh whose front and back differ.
 */
const bothSides = (mesh: Mesh): Mesh => merge(mesh, place(mesh, { turnDeg: [0, 180, 0] }));

/** The weekly cup: a golden bowl with large handles, a red band and a football in it. */
export const weeklyCup = (): Mesh =>
  merge(
    stem('gold'),
    lacquerTurned('gold', [
      [0.215, 0.72],
      [0.235, 0.735],
      [0.25, 0.725],
      [0.238, 0.7],
      [0.232, 0.62],
    ]),
    lacquerTurned('red', [
      [0.232, 0.62],
      [0.226, 0.56],
      [0.208, 0.5],
    ]),
    lacquerTurned('gold', [
      [0.208, 0.5],
      [0.18, 0.44],
      [0.13, 0.385],
      [0.05, 0.34],
    ]),
    levelTube('gold', { radius: 0.234, thick: 0.011, y: 0.62 }),
    levelTube('gold', { radius: 0.21, thick: 0.011, y: 0.5 }),
    lacquerTurned('crimson', [
      [0, 0.66],
      [0.2, 0.68],
      [0.218, 0.722],
    ]),
    bothSides(
      handle(
        [
          [0.225, 0.66],
          [0.31, 0.7],
          [0.37, 0.63],
          [0.34, 0.52],
          [0.26, 0.45],
          [0.185, 0.45],
        ],
        0.019,
        'gold',
      ),
    ),
    place(football(0.145, 'white', 'navy'), { at: [0, 0.77, 0] }),
    place(lacquered(boardStar(0.075, { inner: 0.035 / 0.075, depth: 0.03 }), 'gold'), {
      at: [0, 0.56, 0.232],
    }),
  );

/**
 * A small player who stands `out` from the cup's middle and holds hands with the next ones, who are `apartDeg` away.
 */
const teamMate = (shirt: Lacquer, out: number, apartDeg: number): Mesh => {
  // Half of apartDeg in radians, hence 360 and not 180: 60 degrees become π / 6, which is 30
  // degrees.
  const half = (apartDeg * Math.PI) / 360;
  // Lies on the circle of radius `out`, midway to the neighbour. With 0.245 and 60 degrees that is
  // x = 0.1225 and z = 0.212. The neighbour's other arm, turned by 60 degrees, ends at the same
  // point.
  const hand: Vec3 = [Math.sin(half) * out, 0.155, Math.cos(half) * out];
  const arm = (side: number) =>
    tube(
      [
        [side * 0.025, 0.095, out],
        [side * hand[0], hand[1], hand[2]],
      ],
      0.016,
      { sides: 6 },
    );
  const trunk: Vec2[] = [
    [0, 0.125],
    [0.036, 0.11],
    [0.046, 0.06],
    [0.04, 0],
  ];
  // Two arms but only one hand: the ball at the other arm's end is the neighbour's. A ring is
  // therefore complete only when the players go all the way round.
  return merge(
    place(lacquerTurned(shirt, trunk, { sides: 10, creaseDeg: 90 }), { at: [0, 0, out] }),
    lacquered(merge(arm(1), arm(-1)), shirt),
    lacquered(place(sphere(0.045, 1), { at: [0, 0.16, out] }), 'gold'),
    lacquered(place(sphere(0.021, 0), { at: hand }), 'gold'),
  );
};

/** The teams' cup: six players hand in hand on the rim of a blue dish, round a star. */
export const teamsCup = (): Mesh => {
  // The number of shirts sets the spacing, here 60 degrees each, so adding one closes up the ring.
  // White comes twice, with other colours between.
  const shirts: Lacquer[] = ['red', 'white', 'green', 'orange', 'white', 'teal'];
  const apartDeg = 360 / shirts.length;
  // The dish's edge, the gold inside it and the players' feet all share this height.
  const rim = 0.43;
  // Scaling brings the stem's top from 0.34 down to 0.272, just above the dish's lower end at
  // 0.265, so the two overlap. The blue star has the same middle as the gold one but is deeper,
  // 0.08 against 0.06, so it sticks out of it.
  return merge(
    place(stem('gold'), { scale: [1.1, 0.8, 1.1] }),
    lacquerTurned('blue', [
      [0.29, rim],
      [0.27, 0.37],
      [0.2, 0.305],
      [0.05, 0.265],
    ]),
    lacquerTurned('gold', [
      [0, 0.66],
      [0.022, 0.64],
      [0.03, 0.52],
      [0.09, 0.45],
      [0.29, rim],
    ]),
    levelTube('gold', { radius: 0.29, thick: 0.018, y: rim }),
    levelTube('gold', { radius: 0.205, thick: 0.011, y: 0.308 }),
    ...shirts.map((shirt, k) =>
      place(teamMate(shirt, 0.245, apartDeg), { at: [0, rim, 0], turnDeg: [0, k * apartDeg, 0] }),
    ),
    place(lacquered(boardStar(0.15, { inner: 0.075 / 0.15, depth: 0.06, bevel: 0.02 }), 'gold'), {
      at: [0, 0.745, 0],
    }),
    place(lacquered(boardStar(0.075, { inner: 0.037 / 0.075, depth: 0.08 }), 'blue'), { at: [0, 0.745, 0] }),
  );
};

/** The knockout cup: steel, with a crown of eight points and lightning bolts as handles. */
export const knockoutCup = (): Mesh => {
  // Makes the bolt for the side of positive x only; bothSides adds the other one.
  const bolt = (): Mesh => {
    const outline: Vec2[] = [
      [0.02, -0.2],
      [0.115, 0.015],
      [0.055, 0.02],
      [0.14, 0.2],
      [-0.03, 0.06],
      [0.03, 0.045],
    ];
    return place(lacquered(extrudeFlat(outline), 'yellow'), { at: [0.255, 0.55, 0] });
  };
  // Eight points stand 45 degrees apart, the first at the front. An even number is needed for red
  // and teal to alternate without two equal neighbours.
  const crown = Array.from({ length: 8 }, (_, k) => {
    const angle = (k / 8) * Math.PI * 2;
    // The factors 1.1 and 1.12 further down lean each point outwards: from 0.222 at its foot to
    // about 0.244 at its tip and 0.249 at the ball.
    const [x, z] = [Math.sin(angle) * 0.222, Math.cos(angle) * 0.222];
    return merge(
      lacquered(
        tube(
          [
            [x, 0.66, z],
            [x * 1.1, 0.78, z * 1.1],
          ],
          t => 0.052 * (1 - t) + 0.008,
          { sides: 8 },
        ),
        'gold',
      ),
      lacquered(place(sphere(0.026, 1), { at: [x * 1.12, 0.8, z * 1.12] }), k % 2 ? 'red' : 'teal'),
    );
  });
  // The purple disc ends where the silver begins, at radius 0.2 and height 0.67, and so closes the
  // bowl. The ruby reaches down to 0.62, below the disc's middle at 0.64, and thus sits in it
  // without a gap.
  return merge(
    stem('steel'),
    lacquerTurned('silver', [
      [0.2, 0.67],
      [0.225, 0.685],
      [0.24, 0.66],
      [0.235, 0.56],
      [0.205, 0.46],
      [0.13, 0.375],
      [0.05, 0.34],
    ]),
    lacquerTurned('purple', [
      [0, 0.64],
      [0.2, 0.67],
    ]),
    levelTube('gold', { radius: 0.236, thick: 0.016, y: 0.645 }),
    levelTube('gold', { radius: 0.222, thick: 0.011, y: 0.5 }),
    ...crown,
    bothSides(bolt()),
    // A ruby, cut with flat faces.
    lacquerTurned(
      'red',
      [
        [0, 0.9],
        [0.07, 0.9],
        [0.135, 0.82],
        [0.08, 0.68],
        [0, 0.62],
      ],
      { sides: 8, creaseDeg: 10 },
    ),
    place(lacquered(boardStar(0.085, { points: 8, inner: 0.045 / 0.085, depth: 0.03 }), 'gold'), {
      at: [0, 0.575, 0.228],
    }),
  );
};

/**
 * Being a const, it exists only once the module has run to here. knockoutCup stands above it and
 * may use it because it is called later.
 */
const extrudeFlat = (outline: Vec2[]): Mesh => {
  // Sums twice the signed area, and only the sign matters: positive means counter-clockwise. The
  // square (0,0), (1,0), (1,1), (0,1) gives 2. The remainder joins the last point to the first.
  const area = outline.reduce((sum, [x, y], k) => {
    const [x2, y2] = outline[(k + 1) % outline.length];
    return sum + x * y2 - x2 * y;
  }, 0);
  // Extrudes counter-clockwise outlines as they are and others backwards. The copy is needed
  // because reverse works in place and would turn the caller's array round.
  return extrude(area > 0 ? outline : [...outline].reverse(), 0.05, 0.01);
};
