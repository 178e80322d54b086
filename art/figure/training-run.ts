// Writes the run on the spot of the training screen, `src/data/training-run.json`: a loop of two strides on our rig.
//   node art/figure/training-run.ts
import { writeFileSync } from 'node:fs';
import { type CurveKey, curveAt } from '../tools/curve.ts';
import type { Vec3 } from '../tools/mesh.ts';
import { jointsOf } from '../tools/rig.ts';
import { type Pose, type Stance, stanceOf, standing } from './pose.ts';
import { boneAt, bones, type Side, sides, signOf } from './skeleton.ts';

/** A bone, its turn or its place, and one key or seventeen. */
type RunTrack = [bone: string, channel: 'r' | 't', values: number[]];

/**
 * Key 16 repeats key 0, so that the loop closes: 17 keys span 16 steps.
 */
const keys = 17;
const loop = 16;
/**
 * Half a loop of heights, read with `key % 8`: the body rises and sinks alike over the left and
 * the right foot.
 */
const hipHeights = [0.7125, 0.7247, 0.7369, 0.7432, 0.7399, 0.7309, 0.7224, 0.7148];

/** Share of a stride since the knee was bent most; degrees of the leg forward, degrees of the knee. */
const stride: CurveKey[] = (
  [
    [0, -12, 107],
    [0.12, 14, 92],
    [0.25, 32, 58],
    [0.36, 32, 34],
    [0.47, 17, 27],
    [0.625, 0, 37],
    [0.78, -30, 23],
    [0.88, -42, 60],
    [0.95, -30, 95],
  ] as const
).map(([t, ...value]) => ({ t, value }));

/**
 * Heights alone give the lengths, 0.28 for the thigh and 0.29 for the shin; the bones' slight
 * slant is ignored.
 */
const upper = Math.abs(boneAt('Bip01_L_Thigh')[1] - boneAt('Bip01_L_Calf')[1]);
const lower = Math.abs(boneAt('Bip01_L_Calf')[1] - boneAt('Bip01_L_Foot')[1]);

/**
 * Finds the point of the sole under the ankle. The law of cosines turns the knee's bend into the
 * distance from hip to ankle: at 107 degrees it is about 0.34, against 0.57 for a straight leg.
 * The hip joint lies 0.06 below the pelvis, and the 0.105 taken off is the ankle's height, which
 * `stanceOf` adds again.
 */
const ankleAt = (side: Side, key: number, hipHeight: number): Vec3 => {
  // The left knee is bent most at key 14, the right one half a loop away at key 6. Phases run from
  // -0.875 to 0.5625, so the stride has to be read as repeating.
  const phase = (key - 14 + (side === 'L' ? 0 : 8)) / loop;
  const [forward, bend] = curveAt(stride, phase, 1).map(angle => (angle * Math.PI) / 180);
  const reach = Math.sqrt(upper ** 2 + lower ** 2 + 2 * upper * lower * Math.cos(bend));
  const hip = hipHeight - 0.06;
  return [signOf(side) * 0.115 - 0.04, hip - Math.cos(forward) * reach - 0.105, Math.sin(forward) * reach];
};

/**
 * Each arm swings against the leg of its own side: `swing` is 1 at key 12, with the left arm
 * forward and the left leg behind. Twists of -8, 16 and -6 degrees nearly cancel, so the head
 * keeps looking ahead. With `turf` at 0, `stanceOf` does not lift the loose feet off the ground
 * and the stride stays as given.
 */
const poseAt = (key: number): Pose => {
  const height = hipHeights[key % 8];
  const swing = Math.cos(((key - 12) / loop) * Math.PI * 2);
  return {
    ...standing,
    hips: [-0.04, height, 0],
    hipsTurn: [9, -swing * 8, 0],
    chest: [5, swing * 16, 0],
    head: [-10, -swing * 6, 0],
    armL: [0.14, -0.2 - swing * 0.04, swing * 0.2 + 0.02],
    armR: [0.14, -0.2 + swing * 0.04, -swing * 0.2 + 0.02],
    elbowL: 25,
    elbowR: 25,
    gripL: 0.85,
    gripR: 0.85,
    footL: ankleAt('L', key, height),
    footR: ankleAt('R', key, height),
    looseL: 1,
    looseR: 1,
    pointL: 5,
    pointR: 5,
    turf: 0,
    kneeL: 2,
    kneeR: 2,
  };
};

const name = (side: Side, part: string) => `Bip01_${side}_${part}`;
/**
 * Lists all the left bones first, then the right ones.
 */
const both = (parts: string[]) => sides.flatMap(side => parts.map(part => name(side, part)));

const turning = [
  'Bip01_Pelvis',
  'Bip01_Spine',
  'Bip01_Head',
  ...both(['Clavicle', 'UpperArm', 'Forearm', 'Hand', 'Thigh', 'Calf', 'Foot', 'Toe0']),
];
const fingers = ['Finger0', 'Finger01', 'Finger1', 'Finger11', 'Finger2', 'Finger21'];
/**
 * One key is enough for these. `Bip01_Spine1` belongs here only because `trainingRun` first copies
 * its turn to `Bip01_Spine`, which leaves no turn between the two.
 */
const resting = ['Bip01_Spine1', ...both(fingers), 'Bone001', 'Bone002', 'Bone004', 'Bone006', 'Bone007'];
const moving = ['Bip01_Pelvis', ...both(['Thigh'])];
const fixed = [
  'Bip01_Head',
  'Bip01_Spine',
  ...both(['Hand', 'Finger0', 'Finger1', 'Finger2']),
  'Bip01_R_Clavicle',
  'Bone001',
  'Bone004',
  'Bone006',
];

/**
 * Adding 0 turns a -0, which rounding makes of tiny negative values, into a plain 0.
 */
const rounded = (values: number[]) => values.map(value => Math.round(value * 1e4) / 1e4 + 0);

export const trainingRun = (): RunTrack[] => {
  const stances = Array.from({ length: keys }, (_, key) => stanceOf(poseAt(key % loop)));
  const joints = new Map(jointsOf(bones).map(joint => [joint.name, joint]));
  // The waist already turns, so the upper back keeps still against it.
  for (const stance of stances) stance.get('Bip01_Spine')!.turn.copy(stance.get('Bip01_Spine1')!.turn);
  // A bone's turn as seen from its parent. A quaternion and its negative are the same turn, so w
  // is kept from being negative to give one spelling. `Bip01` has no parent and must not be asked
  // for.
  const turnIn = (stance: Stance, bone: string) => {
    const parent = bones.find(entry => entry.name === bone)!.parent!;
    const turn = stance.get(parent)!.turn.clone().invert().multiply(stance.get(bone)!.turn);
    return turn.w < 0 ? [-turn.x, -turn.y, -turn.z, -turn.w] : turn.toArray();
  };
  // `Bip01` stays unturned at the origin, so the pelvis's place in the figure's frame is also its
  // place in the parent. The other bones take theirs from the rig.
  const placeIn = (stance: Stance, bone: string) =>
    bone === 'Bip01_Pelvis' ? stance.get(bone)!.at.toArray() : joints.get(bone)!.at;
  // Values follow one another key by key: 17 turns make 68 numbers, 17 places make 51.
  const all = (of: (stance: Stance, bone: string) => number[], bone: string) =>
    rounded(stances.flatMap(stance => of(stance, bone)));
  return [
    ...turning.map((bone): RunTrack => [bone, 'r', all(turnIn, bone)]),
    ...moving.map((bone): RunTrack => [bone, 't', all(placeIn, bone)]),
    ...resting.map((bone): RunTrack => [bone, 'r', rounded(turnIn(stances[0], bone))]),
    ...fixed.map((bone): RunTrack => [bone, 't', rounded(placeIn(stances[0], bone))]),
  ];
};

// Importing `trainingRun` writes nothing; the file is replaced only when this module is run
// directly.
if (import.meta.main) {
  const file = new URL('../../src/data/training-run.json', import.meta.url);
  writeFileSync(
    file,
    `[\n${trainingRun()
      .map(track => JSON.stringify(track))
      .join(',\n')}\n]\n`,
  );
}
