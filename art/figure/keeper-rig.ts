// Finds where the joints of the keeper's model are in each clip.
import type { Vector3 } from 'three';
import { keeperMoves } from './clips/keeper.ts';
import type { Joint, PoseAt } from './keeper-clips.ts';
import { pointOn, poseOf } from './move.ts';
import { type Pose, stanceOf } from './pose.ts';

/** A joint rides on a bone, at a place of the bind pose. */
const places: Record<Joint, [bone: string, x: number, y: number, z: number]> = {
  pelvis: ['Bip01_Pelvis', 0, 0.735, 0],
  neck: ['Bip01_Spine1', 0, 1.34, -0.01],
  crown: ['Bip01_Head', 0, 1.93, -0.01],
  shoulderL: ['Bip01_L_UpperArm', 0.185, 1.225, -0.005],
  wristL: ['Bip01_L_Hand', 0.695, 1.225, -0.005],
  fingersL: ['Bip01_L_Hand', 0.925, 1.22, 0],
  shoulderR: ['Bip01_R_UpperArm', -0.185, 1.225, -0.005],
  wristR: ['Bip01_R_Hand', -0.695, 1.225, -0.005],
  fingersR: ['Bip01_R_Hand', -0.925, 1.22, 0],
  hipL: ['Bip01_L_Thigh', 0.115, 0.675, 0],
  soleL: ['Bip01_L_Foot', 0.12, 0, 0],
  hipR: ['Bip01_R_Thigh', -0.115, 0.675, 0],
  soleR: ['Bip01_R_Foot', -0.12, 0, 0],
};

/**
 * One sampler per clip name. `poseOf` sorts the keys of a move into channels once, and the table
 * then asks the same sampler for frame after frame.
 */
const posers = new Map<string, (t: number) => Pose>();

export const rigPose: PoseAt = (clipName, timeSeconds) => {
  let poseAt = posers.get(clipName);
  if (!poseAt) posers.set(clipName, (poseAt = poseOf(keeperMoves[clipName])));
  // The pose goes to `stanceOf` as it is, the way `clipOf` treats an `exact` move; the swings and
  // acting that it gives other moves do not show here.
  const stance = stanceOf(poseAt(timeSeconds));
  // `pointOn` takes each place from the bind pose to the posed bone. Wrist and fingers ride on the
  // same hand bone, so they keep their distance.
  const joints = Object.entries(places).map(([joint, [bone, ...at]]) => {
    const place: Vector3 = pointOn(stance, bone, at);
    return [joint, place.toArray()];
  });
  return Object.fromEntries(joints);
};
