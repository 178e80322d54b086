/*
 * Places a caught ball in the keeper's hands by combining the keeper's body pose with a gather
 * clip that records where the ball is in each frame. The dive decides which clip is used and which
 * clock drives it.
 */
import { clamp } from '../base/numbers.ts';
import { framesAt, keeperShapeClips } from './keeper-clips.ts';
import { diveSide } from './keeper-dive.ts';
import { keeperPoseAt } from './keeper-pose.ts';
import type { GatherClipId, HeldBallPose, KeeperDive } from './keeper-types.ts';
import type { GoalPoint } from './pitch.ts';
import { physicsTuning } from './tuning.ts';

/** The pose in which the keeper holds a ball caught at `catchTime`, and where that ball is. */
export const heldBallPoseAt = (
  dive: KeeperDive | null,
  catchTime: number,
  t: number,
  frameSeconds = physicsTuning.oldGameFrame,
): HeldBallPose => {
  // Without a full dive under way the body pose is frozen at the moment of the catch, and only the
  // gather clip runs on.
  if (dive?.kind !== 'full' || catchTime < dive.start) {
    const { feet } = keeperPoseAt(dive, catchTime, frameSeconds);
    return gathered('standing', t - catchTime, 0, feet);
  }
  const { clip, time, roll, feet } = keeperPoseAt(dive, t, frameSeconds);
  const side = diveSide(dive);
  // On the ground the gather clip follows the landing's own time. Before that, takeoff and fall
  // included, it counts from the catch.
  const onGround = clip.startsWith('land') || clip.startsWith('roll');
  return onGround
    ? gathered(`land${side}`, time, roll, feet)
    : gathered(`rise${side}`, t - catchTime, roll, feet);
};

const gathered = (id: GatherClipId, clipTime: number, roll: number, feet: GoalPoint): HeldBallPose => {
  const { clip, duration, frames } = keeperShapeClips.gather[id];
  const time = clamp(clipTime, 0, duration);
  const { from, to, blend } = framesAt(frames.length, time);
  const [x, y, z] = frames[from].map((value, i) => value + (frames[to][i] - value) * blend);
  const cos = Math.cos(roll);
  const sin = Math.sin(roll);
  return {
    clip,
    time,
    roll,
    feet,
    ball: { x: x * cos - y * sin + feet.s, y: x * sin + y * cos + feet.h, z },
  };
};
