// Writes the keeper clip table, `src/data/keeper-clips.json`: what the ball meets while each keeper clip plays.
//   node art/figure/keeper-clips.ts
import { writeFileSync } from 'node:fs';
import type { GatherClipId, KeeperClipId, KeeperShapeId } from '../../src/sim/index.ts';
import { keeperMoves } from './clips/keeper.ts';
import { rigPose } from './keeper-rig.ts';

export type Joint =
  | 'pelvis'
  | 'neck'
  | 'crown'
  | 'shoulderL'
  | 'wristL'
  | 'fingersL'
  | 'shoulderR'
  | 'wristR'
  | 'fingersR'
  | 'hipL'
  | 'soleL'
  | 'hipR'
  | 'soleR';

/** In the keeper's own frame: +x to the left, y up, +z to the front, with the root at the origin. */
export type Joints = Record<Joint, readonly [x: number, y: number, z: number]>;

/** Where the keeper's joints are while a clip plays. The whole table follows from these places. */
export type PoseAt = (clipName: string, timeSeconds: number) => Joints;

const fps = 30;

const clips: Record<KeeperClipId, string> = {
  ready: 'gk_ready',
  stepLeft: 'gk_save_middle_l_nb',
  stepRight: 'gk_save_middle_r_nb',
  stepUp: 'gk_save_up_nb',
  stepDown: 'gk_save_down_nb',
  takeoffLeft: 'gk_takeoff_135_nb',
  takeoffRight: 'gk_takeoff_45_nb',
  takeoffUp: 'gk_takeoff_90_nb',
  riseLeft: 'gk_flyup_135_nb',
  riseRight: 'gk_flyup_45_nb',
  riseUp: 'gk_fly_90_nb',
  fallLeft: 'gk_flydown_135_nb',
  fallRight: 'gk_flydown_45_nb',
  landLeft: 'gk_landing_135_nb',
  landRight: 'gk_landing_45_nb',
  landUp: 'gk_landing_90_nb',
  rollLeft: 'gk_roll_135_nb',
  rollRight: 'gk_roll_45_nb',
};

type Place = readonly [x: number, y: number, depth: number];

/** With the place of the held ball in the first and the last frame. */
const gather: Record<GatherClipId, [clip: string, first: Place, last: Place]> = {
  standing: ['gk_save_middle_wb', [0.041, 0.866, 0.616], [-0.002, 0.687, 0.578]],
  riseLeft: ['gk_flyup_135_wb', [1.383, 0.425, 0.808], [1.421, 0.444, 0.808]],
  riseRight: ['gk_flyup_45_wb', [-1.41, 0.455, 0.809], [-1.421, 0.444, 0.808]],
  riseUp: ['gk_fly_90_wb', [0.008, 1.31, 0.908], [0.008, 1.31, 0.908]],
  landLeft: ['gk_landing_135_wb', [1.418, 0.49, 0.808], [2.107, 0.167, 0.717]],
  landRight: ['gk_landing_45_wb', [-1.418, 0.49, 0.808], [-2.114, 0.214, 0.717]],
  landUp: ['gk_landing_90_wb', [-0.038, 1.3, 0.904], [0.008, 1.089, 0.928]],
};

/**
 * The members of the standing keeper: four corners and the depth of the contact plane, and the two joints that
 * carry them. This is the first frame of `ready` to the digit; every other frame is these quadrilaterals moved
 * along with their joints.
 */
const members: Record<KeeperShapeId, { quad: readonly number[]; from: Joint; to: Joint }> = {
  body: {
    quad: [0.275, 0.533, 0.28, 1.227, -0.277, 1.231, -0.283, 0.538, 0.629],
    from: 'pelvis',
    to: 'neck',
  },
  head: {
    quad: [0.301, 1.122, 0.311, 1.629, -0.287, 1.642, -0.297, 1.134, 0.861],
    from: 'neck',
    to: 'crown',
  },
  leftHand: {
    quad: [0.42, 0.828, 0.582, 0.544, 0.755, 0.643, 0.593, 0.927, 0.604],
    from: 'wristL',
    to: 'fingersL',
  },
  rightHand: {
    quad: [-0.581, 0.906, -0.742, 0.622, -0.569, 0.523, -0.407, 0.807, 0.589],
    from: 'wristR',
    to: 'fingersR',
  },
  leftArm: {
    quad: [0.212, 1.052, 0.501, 0.732, 0.629, 0.847, 0.34, 1.167, 0.478],
    from: 'shoulderL',
    to: 'wristL',
  },
  rightArm: {
    quad: [-0.333, 1.143, -0.616, 0.829, -0.487, 0.712, -0.204, 1.026, 0.455],
    from: 'shoulderR',
    to: 'wristR',
  },
  leftLeg: {
    quad: [0.046, 0.615, 0.242, -0.04, 0.455, 0.023, 0.258, 0.679, 0.403],
    from: 'hipL',
    to: 'soleL',
  },
  rightLeg: {
    quad: [-0.259, 0.678, -0.444, 0.022, -0.23, -0.038, -0.045, 0.618, 0.404],
    from: 'hipR',
    to: 'soleR',
  },
};
const shapes = Object.keys(members) as KeeperShapeId[];

/** Three decimals, without −0. */
const rounded = (value: number): number => Math.round(value * 1000) / 1000 + 0;

/** Middle, depth and direction of a member, as seen from the shooter. */
const placeOf = (joints: Joints, id: KeeperShapeId) => {
  const from = joints[members[id].from];
  const to = joints[members[id].to];
  return {
    x: (from[0] + to[0]) / 2,
    y: (from[1] + to[1]) / 2,
    z: (from[2] + to[2]) / 2,
    turn: Math.atan2(to[1] - from[1], to[0] - from[0]),
  };
};

const shapeIn = (joints: Joints, standing: Joints, id: KeeperShapeId): number[] => {
  const { quad } = members[id];
  const bound = placeOf(standing, id);
  const now = placeOf(joints, id);
  const cos = Math.cos(now.turn - bound.turn);
  const sin = Math.sin(now.turn - bound.turn);
  const corners = [0, 2, 4, 6].flatMap(corner => {
    const x = quad[corner] - bound.x;
    const y = quad[corner + 1] - bound.y;
    return [now.x + x * cos - y * sin, now.y + x * sin + y * cos];
  });
  return [...corners, quad[8] + now.z - bound.z].map(rounded);
};

const frameTimes = (clip: string): number[] =>
  Array.from({ length: Math.round(keeperMoves[clip].length * fps) + 1 }, (_, frame) => frame / fps);

/** Between the hands, led exactly from the first place to the last one. */
const heldBall = (pose: PoseAt, [clip, first, last]: (typeof gather)[GatherClipId]): number[][] => {
  const times = frameTimes(clip);
  const hands = times.map(time => {
    const { wristL, fingersL, wristR, fingersR } = pose(clip, time);
    return [0, 1, 2].map(axis => (wristL[axis] + fingersL[axis] + wristR[axis] + fingersR[axis]) / 4);
  });
  const end = times.length - 1;
  return hands.map((place, frame) =>
    place.map((value, axis) => {
      const atFirst = first[axis] - hands[0][axis];
      const atLast = last[axis] - hands[end][axis];
      return rounded(value + atFirst + ((atLast - atFirst) * frame) / end);
    }),
  );
};

export const keeperClipTable = (pose: PoseAt) => {
  const standing = pose(clips.ready, 0);
  const shapeFrames = (clip: string) => ({
    clip,
    duration: keeperMoves[clip].length,
    frames: frameTimes(clip).map(time => {
      const joints = pose(clip, time);
      return shapes.map(id => shapeIn(joints, standing, id));
    }),
  });
  return {
    fps,
    shapes,
    frame:
      'The keeper stands at the origin facing the shooter: x toward the shooter’s right, y up, in metres. The last number of a shape is the depth of its contact plane in front of the goal line.',
    clips: mapValues(clips, shapeFrames),
    gather: mapValues(gather, entry => ({
      clip: entry[0],
      duration: keeperMoves[entry[0]].length,
      frames: heldBall(pose, entry),
    })),
  };
};

const mapValues = <Key extends string, From, To>(
  record: Record<Key, From>,
  change: (value: From) => To,
): Record<Key, To> =>
  Object.fromEntries(Object.entries<From>(record).map(([key, value]) => [key, change(value)])) as Record<
    Key,
    To
  >;

/** Each number as the millimetres that it has moved since the frame before; `src/sim/keeper-clips.ts` adds them up. */
const inSteps = <Clip extends { frames: (number | number[])[][] }>(clip: Clip) => {
  const frames = clip.frames.map(frame => frame.flat().map(metres => Math.round(metres * 1000)));
  return {
    ...clip,
    frames: frames.map((frame, k) => frame.map((mm, at) => mm - (frames[k - 1]?.[at] ?? 0))),
  };
};

/** A frame a line, so that changes can be read. */
const asText = (table: ReturnType<typeof keeperClipTable>): string => {
  const lines = JSON.stringify(
    { ...table, clips: mapValues(table.clips, inSteps), gather: mapValues(table.gather, inSteps) },
    null,
    1,
  );
  return `${lines.replace(/\[\s+(-?[\d.]+,\s+)+-?[\d.]+\s+\]/g, list => list.replace(/\s+/g, ''))}\n`;
};

if (import.meta.main) {
  const file = new URL('../../src/data/keeper-clips.json', import.meta.url);
  writeFileSync(file, asText(keeperClipTable(rigPose)));
}
