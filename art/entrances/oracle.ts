// The octopus that stands for bets: it sits on a drum and shakes a pompom for each of the two sides.
import { type Lacquer, lacquered, withShade } from '../tools/coated/lacquer.ts';
import type { Clip, Joint, Model, Part, Quaternion, Surface } from '../tools/gltf.ts';
import { type Mesh, merge, place, type Vec3, vertexCount } from '../tools/mesh.ts';
import { several } from '../tools/several.ts';
import { lathe, sphere, tube } from '../tools/solids/plain.ts';
import { boardStar, lacquerTurned, levelTube } from './shapes.ts';

/**
 * The height of the drum's top and also of the joint oracle_body. Whatever hangs on that joint is
 * measured from here.
 */
const seat = 0.5;

const drum = (): Mesh =>
  merge(
    lacquerTurned(
      'cream',
      [
        [0, seat],
        [0.44, seat],
        [0.45, seat - 0.015],
      ],
      { sides: 36 },
    ),
    lacquerTurned(
      'blue',
      [
        [0.43, seat - 0.05],
        [0.43, 0.07],
      ],
      { sides: 36 },
    ),
    lacquerTurned(
      'gold',
      [
        [0.45, seat],
        [0.465, seat - 0.02],
        [0.465, seat - 0.055],
        [0.43, seat - 0.065],
      ],
      { sides: 36 },
    ),
    lacquerTurned(
      'gold',
      [
        [0.43, 0.085],
        [0.465, 0.075],
        [0.465, 0.02],
        [0.45, 0],
      ],
      { sides: 36 },
    ),
    ...Array.from({ length: 10 }, (_, k) => {
      // `step` runs from 0 to 1 across one of ten arcs of 36 degrees. Step 1 of one arc is step 0
      // of the next, so the cords join into a zigzag. The radius of 0.438 keeps them just outside
      // the blue wall at 0.43.
      const at = (step: number, y: number): Vec3 => {
        const angle = ((k + step) / 10) * Math.PI * 2;
        return [Math.sin(angle) * 0.438, y, Math.cos(angle) * 0.438];
      };
      return lacquered(
        tube(
          [at(0, seat - 0.06), at(0.25, 0.265), at(0.5, 0.08), at(0.75, 0.265), at(1, seat - 0.06)],
          0.011,
          { sides: 6 },
        ),
        'white',
      );
    }),
  );

/**
 * The skin is open at its lower edge, at 0.56. A crease angle of 180 degrees keeps the shading
 * smooth over the whole profile.
 */
const head = (): Mesh =>
  lacquerTurned(
    'purple',
    [
      [0, 1.62],
      [0.12, 1.6],
      [0.235, 1.53],
      [0.31, 1.42],
      [0.335, 1.28],
      [0.31, 1.13],
      [0.25, 1.0],
      [0.215, 0.88],
      [0.225, 0.76],
      [0.28, 0.64],
      [0.33, 0.56],
    ],
    { sides: 36, creaseDeg: 180 },
  );

const legs = (): Mesh[] =>
  several(6, k => {
    // The half step puts the first leg at 30 degrees, so that the front, at 0, falls between two
    // legs.
    const angle = ((k + 0.5) / 6) * Math.PI * 2;
    // `swing` is added to the leg's own angle in radians. It grows along the path to 0.56, about
    // 32 degrees, and so curls the leg sideways.
    const at = (out: number, y: number, swing = 0): Vec3 => [
      Math.sin(angle + swing) * out,
      y,
      Math.cos(angle + swing) * out,
    ];
    // Starts inside the head, so the joint is hidden, then crosses the drum's edge just above the
    // seat and hangs down outside it before the tip turns up.
    const path = [
      at(0.16, 0.74),
      at(0.28, 0.62),
      at(0.38, 0.57, 0.08),
      at(0.47, 0.53, 0.2),
      at(0.505, 0.43, 0.34),
      at(0.53, 0.35, 0.42),
      at(0.57, 0.34, 0.5),
      at(0.575, 0.39, 0.56),
    ];
    return lacquered(
      tube(path, t => 0.088 * (1 - t) + 0.026, { sides: 10 }),
      'purple',
    );
  });

/** Eye, cheek and brow. */
const halfFace = (x: number): Mesh =>
  merge(
    lacquered(place(sphere(0.098, 2), { at: [x * 0.125, 1.3, 0.275], scale: [1, 1.18, 0.6] }), 'white'),
    lacquered(place(sphere(0.052, 2), { at: [x * 0.115, 1.29, 0.322], scale: [1, 1.2, 0.5] }), 'black'),
    lacquered(place(sphere(0.017, 1), { at: [x * 0.115 + 0.02, 1.325, 0.346] }), 'white'),
    lacquered(
      place(sphere(0.045, 1), {
        at: [x * 0.215, 1.165, 0.225],
        scale: [1, 0.65, 0.4],
        turnDeg: [0, x * 40, 0],
      }),
      'pink',
    ),
    lacquered(
      tube(
        [
          [x * 0.06, 1.455, 0.27],
          [x * 0.125, 1.475, 0.252],
          [x * 0.185, 1.45, 0.225],
        ],
        0.017,
        { sides: 6 },
      ),
      'navy',
    ),
  );

const smile = (): Mesh =>
  lacquered(
    tube(
      Array.from({ length: 9 }, (_, k): Vec3 => {
        // x runs from -0.1 to 0.1. Its square lifts the corners by 0.05 and sets them back by
        // 0.016, to follow the round face.
        const x = (k / 8 - 0.5) * 0.2;
        return [x, 1.115 + x * x * 5, 0.312 - x * x * 1.6];
      }),
      0.014,
      { sides: 8 },
    ),
    'navy',
  );

/** Places on the head by angle and height, and a radius. */
const spots: [number, number, number][] = [
  [0.6, 1.5, 0.05],
  [-0.9, 1.54, 0.038],
  [2.1, 1.42, 0.06],
  [3.4, 1.48, 0.055],
  [-1.5, 1.3, 0.045],
  [1.55, 1.25, 0.04],
];
const dots = (): Mesh[] =>
  spots.map(([angle, y, size]) => {
    // Treats the head as an ellipse about height 1.28, with radius 0.335 and half height 0.345,
    // and sinks the spot by 0.008. Height 1.54 gives about 0.212. The max keeps the root from
    // becoming NaN for a spot above the ellipse.
    const out = 0.335 * Math.sqrt(Math.max(0, 1 - ((y - 1.28) / 0.345) ** 2)) - 0.008;
    return lacquered(
      place(sphere(size, 1), { at: [Math.sin(angle) * out, y, Math.cos(angle) * out], scale: [1, 1, 1] }),
      'lilac',
    );
  });

/**
 * Hat and band are turned separately but placed with the same position and tilt. Change both
 * together, or the band leaves the hat.
 */
const hat = (): Mesh =>
  merge(
    place(
      lacquerTurned(
        'cream',
        [
          [0, 0.15],
          [0.14, 0.15],
          [0.155, 0.135],
          [0.16, 0.03],
          [0.245, 0.022],
          [0.25, 0.005],
          [0, 0],
        ],
        { sides: 28 },
      ),
      { at: [0.05, 1.575, 0], turnDeg: [0, 0, -9] },
    ),
    place(
      lacquerTurned(
        'red',
        [
          [0.164, 0.085],
          [0.168, 0.03],
        ],
        { sides: 28 },
      ),
      { at: [0.05, 1.575, 0], turnDeg: [0, 0, -9] },
    ),
  );

/**
 * The lathe makes the disc lying flat; 84 degrees about x turn its upper face to the front. The
 * star is set 0.018 further out so that it shows on that face.
 */
const medal = (): Mesh =>
  merge(
    levelTube('red', { radius: 0.232, thick: 0.016, y: 0.98 }),
    lacquered(
      place(
        lathe(
          [
            [0, 0.016],
            [0.062, 0.016],
            [0.07, 0],
            [0, -0.01],
          ],
          20,
        ),
        { at: [0, 0.9, 0.25], turnDeg: [84, 0, 0] },
      ),
      'gold',
    ),
    lacquered(
      place(boardStar(0.036, { inner: 0.017 / 0.036, depth: 0.014, bevel: 0.004 }), { at: [0, 0.9, 0.268] }),
      'white',
    ),
  );

/**
 * The arms are left out: they bend with the rig, whereas all of this moves stiffly with the one
 * joint oracle_body.
 */
const body = (): Mesh =>
  merge(head(), ...legs(), halfFace(-1), halfFace(1), smile(), ...dots(), hat(), medal());

/** The joints of one arm at rest, from the body outwards and up to its tip. */
const armPoints = (sign: number): Vec3[] => [
  [sign * 0.2, 0.98, 0.08],
  [sign * 0.32, 0.97, 0.16],
  [sign * 0.37, 1.07, 0.23],
  [sign * 0.375, 1.2, 0.27],
];
/**
 * The value is the sign of x. The order counts as well: rigJoints lists the body as joint 0, then
 * left as 1 to 4 and right as 5 to 8, and the calls of `arm` pass 1 and 5 to match.
 */
const sides = { left: 1, right: -1 };
type Side = keyof typeof sides;

/**
 * Bends a tube through the resting joints and ties each vertex to one or two of them. The mesh
 * stays in the model's own space, as a skinned part is moved by its joints.
 */
const arm = (side: Side, firstJoint: number): Mesh => {
  const points = armPoints(sides[side]);
  const [tip, before] = [points[3], points[2]];
  const path: Vec3[] = [];
  const shares: number[] = [];
  // Goes 0.4 of the last stretch beyond the hand joint, so that there is some arm past it. For the
  // left arm the extra point is about (0.377, 1.252, 0.286).
  const all = [...points, tip.map((value, k) => value + (value - before[k]) * 0.4) as Vec3];
  for (let k = 0; k + 1 < all.length; k++) {
    for (let step = 0; step < 5; step++) {
      const t = step / 5;
      // The index is clamped, so the first and last points stand in for their missing neighbours.
      const [p0, p1, p2, p3] = [k - 1, k, k + 1, k + 2].map(
        at => all[Math.min(all.length - 1, Math.max(0, at))],
      );
      path.push(
        [0, 1, 2].map(
          a =>
            0.5 *
            (2 * p1[a] +
              (p2[a] - p0[a]) * t +
              (2 * p0[a] - 5 * p1[a] + 4 * p2[a] - p3[a]) * t * t +
              (3 * p1[a] - p0[a] - 3 * p2[a] + p3[a]) * t ** 3),
        ) as Vec3,
      );
      // Whole part: the joint; fraction: the way to the next. 2.4 is two fifths of the way from
      // joint 2 to joint 3. It must be pushed together with the path point, since the search below
      // reads both by the same index.
      shares.push(k + t);
    }
  }
  const ringSides = 10;
  const mesh = lacquered(
    tube(path, t => 0.082 * (1 - t) + 0.036, { sides: ringSides, creaseDeg: 180 }),
    'purple',
  );
  const joints: number[] = [];
  const weights: number[] = [];
  // Works from the finished positions, so it doesn't depend on the order in which the tube lists
  // its vertices.
  for (let v = 0; v < vertexCount(mesh); v++) {
    const at = mesh.positions.slice(v * 3, v * 3 + 3);
    // A point lies as far along the arm as the nearest ring of its path.
    let [best, share] = [Infinity, 0];
    path.forEach((point, k) => {
      const far = Math.hypot(...point.map((value, a) => value - at[a]));
      if (far < best) [best, share] = [far, shares[k]];
    });
    // Joint 3 is the last. Past the hand, say at 3.8, both indices are 3 and t is 0, so the hand
    // carries the full weight.
    const first = Math.min(3, Math.floor(share));
    const second = Math.min(3, first + 1);
    const t = first === second ? 0 : share - first;
    // The first half of each stretch follows its own joint alone, and the second half blends into
    // the next. A share of 1.8 gives 0.6, so joint 1 has weight 0.4 and joint 2 has 0.6.
    const bend = Math.min(1, Math.max(0, (t - 0.5) / 0.5));
    // glTF wants four joints and four weights per vertex. The unused ones get weight 0, and the
    // two in use add up to 1.
    joints.push(firstJoint + first, firstJoint + second, 0, 0);
    weights.push(1 - bend, bend, 0, 0);
  }
  return { ...mesh, joints, weights };
};

/**
 * A joint's place is relative to its parent. As nothing is turned at rest, subtracting the
 * parent's point is enough: arm_left_0 gets (0.2, 0.48, 0.08).
 */
const rigJoints = (): Joint[] => {
  const joints: Joint[] = [{ name: 'oracle_body', parent: null, at: [0, seat, 0] }];
  for (const side of Object.keys(sides) as Side[]) {
    // Each arm starts again from the body; otherwise the right arm would hang on the left hand.
    let [parent, from]: [string, Vec3] = ['oracle_body', [0, seat, 0]];
    armPoints(sides[side]).forEach((point, k) => {
      const name = k === 3 ? `hand_${side}` : `arm_${side}_${k}`;
      joints.push({ name, parent, at: point.map((value, a) => value - from[a]) as Vec3 });
      [parent, from] = [name, point];
    });
  }
  return joints;
};

/**
 * Multiplies a turn about x by one about z, so the z turn acts first. Dividing by 360 gives the
 * half angles a quaternion needs: turn(0, 90) is about (0, 0, 0.707, 0.707).
 */
const turn = (x: number, z: number): Quaternion => {
  const [a, b] = [x, z].map(deg => (deg * Math.PI) / 360);
  return [
    Math.sin(a) * Math.cos(b),
    -Math.sin(a) * Math.sin(b),
    Math.cos(a) * Math.sin(b),
    Math.cos(a) * Math.cos(b),
  ];
};

/** Sways twice to the left and twice to the right. */
const cheer = (): Clip => {
  const seconds = 2.4;
  // Twenty keys a second with both ends included makes 49, the last at 2.4.
  const times = Array.from({ length: seconds * 20 + 1 }, (_, k) => k / 20);
  // Goes once round the circle in a clip. The tracks use only whole multiples of it, so each ends
  // in the pose it began with and the loop has no jump.
  const beat = (time: number) => (time / seconds) * Math.PI * 2;
  const tracks: Clip['tracks'] = [
    {
      node: 'oracle_body',
      path: 'translation',
      times,
      values: times.flatMap(time => [0, seat + 0.022 * Math.abs(Math.sin(beat(time) * 2)), 0]),
    },
    {
      node: 'oracle_body',
      path: 'rotation',
      times,
      values: times.flatMap(time => turn(0, 5 * Math.sin(beat(time)))),
    },
  ];
  for (const side of Object.keys(sides) as Side[]) {
    const sign = sides[side];
    for (let k = 0; k < 4; k++) {
      // Has to build the same names as rigJoints, since the tracks find their joints by them.
      const node = k === 3 ? `hand_${side}` : `arm_${side}_${k}`;
      const values = times.flatMap(time => {
        // Runs between 0 and 1, and the sign makes one arm rise while the other sinks.
        const up = 0.5 - 0.5 * sign * Math.sin(beat(time));
        // Four shakes per clip. Each joint lags 0.8 behind the one before and swings wider, from
        // 1.2 degrees at the shoulder to 9 at the hand, so the motion runs outwards like a whip. A
        // raised arm shakes more, 1.4 times against 0.4.
        const shake = Math.sin(beat(time) * 4 - k * 0.8) * (1.2 + k * 2.6) * (0.4 + up);
        // Every joint turns between -9 and 8 degrees, and the turns add up along the chain.
        return turn(-6 * up, sign * (up * 17 - 9) + shake);
      });
      tracks.push({ node, path: 'rotation', times, values });
    }
  }
  return { name: 'cheer', tracks };
};

export const oracle = (paint: Surface): Model => {
  const upper = body();
  const low: Lacquer = 'white';
  // A mesh under oracle_body is measured from that joint, so it is lowered by the seat's height.
  // This comes after withShade, which needs drum and octopus in the same space.
  const local = (mesh: Mesh) => place(mesh, { at: [0, -seat, 0] });
  const pompom = lacquered(sphere(0.235, 1), low);
  const parts: Part[] = [
    { name: 'oracle_drum', mesh: withShade(drum(), upper), surface: paint },
    { name: 'oracle_octopus', mesh: local(withShade(upper, drum())), surface: paint, parent: 'oracle_body' },
    { name: 'oracle_arm_left', mesh: arm('left', 1), surface: paint, skinned: true },
    { name: 'oracle_arm_right', mesh: arm('right', 5), surface: paint, skinned: true },
    { name: 'Plane001', mesh: pompom, surface: paint, parent: 'hand_left', at: [0, 0.05, 0] },
    { name: 'Plane002', mesh: pompom, surface: paint, parent: 'hand_right', at: [0, 0.05, 0] },
  ];
  return { parts, rig: rigJoints(), clips: [cheer()] };
};
