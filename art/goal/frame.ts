// Posts, bar and the tubes that hold the net, round the match goal's line.
import { type NetProfile, netLayout } from '../../src/match/kick/net-shape.ts';
import { crossbarCentreY, pipeRadius, postCentreX } from '../../src/sim/pitch.ts';
import { type Mesh, merge, place, type Vec3 } from '../tools/mesh.ts';
import { lathe, tube } from '../tools/solids/plain.ts';
import { netOutline } from './net.ts';

const { halfWidth, depth } = netLayout;

export type Frame = {
  /** posts and bar */
  posts: Mesh;
  /** tubes behind them */
  holders: Mesh;
  /** clamps and feet */
  fittings: Mesh;
};

/**
 * Samples the net's outline for the given profile, so the tubes follow the same shape as the
 * cords. Only the posts and bar are independent of the profile.
 */
export const goalFrame = (profile: NetProfile): Frame => {
  // Gives a corner's quarter circle from post to bar: 0 degrees lies on the post, 0.1 below the
  // bar's centre, and 90 degrees on the bar, 0.1 inside the post. The right corner must therefore
  // be reversed to keep one unbroken path.
  const rounded = (sign: number): Vec3[] =>
    [0, 15, 30, 45, 60, 75, 90].map((deg): Vec3 => {
      const angle = (deg * Math.PI) / 180;
      const bend = 0.1;
      return [
        sign * (postCentreX - bend + bend * Math.cos(angle)),
        crossbarCentreY - bend + bend * Math.sin(angle),
        0,
      ];
    });
  const posts = tube(
    [
      [-postCentreX, -0.02, 0],
      [-postCentreX, 1.4, 0],
      ...rounded(-1),
      [0, crossbarCentreY, 0],
      ...rounded(1).reverse(),
      [postCentreX, 1.4, 0],
      [postCentreX, -0.02, 0],
    ],
    pipeRadius,
    { sides: 18, up: [0, 0, 1] },
  );

  const outside = halfWidth + 0.05;
  const line = netOutline(profile);
  // The first outline point moves onto the post, where the tube is fixed. The others run just
  // outside the net; the floor of 0.05 keeps a tube of radius 0.032 above the grass.
  const holders = [-outside, outside].map(x =>
    tube(
      line.map(
        ([z, y], k): Vec3 =>
          k
            ? [x, Math.max(0.05, y + 0.02), z - 0.03]
            : [Math.sign(x) * postCentreX, crossbarCentreY - 0.02, -0.05],
      ),
      0.032,
      { sides: 8 },
    ),
  );
  const ground = tube(
    [
      [-outside, 0.045, -depth - 0.03],
      [outside, 0.045, -depth - 0.03],
    ],
    0.04,
    { sides: 8 },
  );
  const sides = [-outside, outside].map(x =>
    tube(
      [
        [x, 0.035, -0.05],
        [x, 0.035, -depth],
      ],
      0.03,
      { sides: 6 },
    ),
  );
  // Outline entries are [z, y], so ridge[1] is the height. The index is a plain number and does
  // not follow a change in the net's rows.
  const ridge = line[3];
  const back = tube(
    [
      [-outside, ridge[1] + 0.02, ridge[0]],
      [outside, ridge[1] + 0.02, ridge[0]],
    ],
    0.02,
    { sides: 6 },
  );

  const foot = lathe(
    [
      [0, 0.05],
      [0.13, 0.05],
      [0.16, 0.03],
      [0.16, -0.02],
    ],
    16,
  );
  const feet = [-postCentreX, postCentreX].map(x => place(foot, { at: [x, 0, 0] }));
  // The quarter turn about z lays the upright clamp along x, in line with the tube at the ridge.
  const clamps = [-outside, outside].map(x =>
    place(
      lathe(
        [
          [0, 0.05],
          [0.05, 0.05],
          [0.05, -0.05],
          [0, -0.05],
        ],
        10,
      ),
      { at: [x, ridge[1] + 0.02, ridge[0]], turnDeg: [0, 0, 90] },
    ),
  );
  return { posts, holders: merge(...holders, ground, ...sides, back), fittings: merge(...feet, ...clamps) };
};

/** The other goal is the same one, turned by 180 degrees about the middle of the pitch. */
export const atFarEnd = (mesh: Mesh): Mesh => place(mesh, { turnDeg: [0, 180, 0], at: [0, 0, 73.4346] });
