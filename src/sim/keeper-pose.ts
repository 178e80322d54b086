/*
 * Works out the keeper's clip, roll and feet position for a moment from the dive plan alone, so
 * moments can be asked for in any order. A full dive passes through takeoff, rise, fall and
 * landing, with boundaries rounded to whole frames. The feet follow their own ballistic path,
 * which uses the same rounded lift-off.
 */
import { clamp } from '../base/numbers.ts';
import { keeperShapeClips } from './keeper-clips.ts';
import { diveSide } from './keeper-dive.ts';
import type { KeeperClipId, KeeperDive, KeeperPose } from './keeper-types.ts';
import type { GoalPoint } from './pitch.ts';
import { physicsTuning } from './tuning.ts';

const { keeper, oldGameFrame } = physicsTuning;
const gravity = physicsTuning.gravity.keeper;

/** Keeps a time that should fall exactly on a boundary from landing just before it. */
const slack = 1e-9;

const durationOf = (clip: KeeperClipId): number => keeperShapeClips.clips[clip].duration;

/** Rounds a time up to whole frames, as all keeper timings are. */
const snap = (seconds: number, frameSeconds: number): number =>
  Math.ceil(seconds / frameSeconds - slack) * frameSeconds;

/**
 * The second remainder handles times before the kick: -0.5 in a clip of 2 seconds becomes 1.5.
 */
const wrap = (time: number, duration: number): number => ((time % duration) + duration) % duration;

/**
 * The keeper's pose at a time after the kick. It follows from the dive alone; without one the keeper stands ready.
 */
export const keeperPoseAt = (dive: KeeperDive | null, t: number, frameSeconds = oldGameFrame): KeeperPose => {
  if (!dive || t < dive.start) return standing(t);
  const since = t - dive.start + slack;
  if (dive.kind !== 'full') {
    return {
      clip: dive.kind,
      time: Math.min(since, durationOf(dive.kind)),
      loop: false,
      roll: 0,
      feet: { s: 0, h: 0 },
      canHold: dive.kind === 'stepUp',
    };
  }
  return fullDivePose(dive, t, since, frameSeconds);
};

const standing = (t: number): KeeperPose => ({
  clip: 'ready',
  time: wrap(t, durationOf('ready')),
  loop: true,
  roll: 0,
  feet: { s: 0, h: 0 },
  canHold: true,
});

const fullDivePose = (dive: KeeperDive, t: number, since: number, frameSeconds: number): KeeperPose => {
  const side = diveSide(dive);
  const feet = feetAt(dive, t, frameSeconds);
  // The angle from upright of the line from the feet's planned end to the aim point: 0 when the
  // target is straight above, positive toward positive s.
  const lean = Math.atan2(dive.T.s - dive.E.s, dive.T.h - dive.E.h);

  const liftOff = snap(keeper.liftOff, frameSeconds);
  // Takeoff lasts one frame longer than the turn, and the clip holds its last pose during it.
  const takeoffEnd = snap(keeper.turnTime, frameSeconds) + frameSeconds;
  if (since < takeoffEnd) {
    return {
      clip: `takeoff${side}`,
      time: Math.min(since, keeper.turnTime),
      loop: false,
      roll: -lean * clamp(since / keeper.takeoffTimes[side], 0, 1),
      feet,
      canHold: false,
    };
  }

  const apex = liftOff + dive.vh / gravity;
  const landing = liftOff + (2 * dive.vh) / gravity;
  // Each boundary is at least the one before. In a low leap whose top comes before takeoff ends, a
  // sideways dive therefore skips the rise.
  const riseEnd = Math.max(snap(apex, frameSeconds), takeoffEnd);
  const airEnd = Math.max(snap(landing + frameSeconds, frameSeconds), riseEnd);
  // A left dive with a lean of 60 degrees is rolled by 90 - 60 = 30 degrees in the air; a right
  // dive mirrors this.
  const airRoll = { Left: Math.PI / 2, Right: -Math.PI / 2, Up: 0 }[side] - lean;
  // An upward dive keeps the rise clip until it lands, while sideways dives change to the fall
  // after the top.
  if (since < airEnd && (side === 'Up' || since < riseEnd)) {
    const clip = `rise${side}` as const;
    return {
      clip,
      time: wrap(since - takeoffEnd, durationOf(clip)),
      loop: true,
      roll: airRoll,
      feet,
      canHold: true,
    };
  }
  if (since < airEnd && side !== 'Up') {
    const clip = `fall${side}` as const;
    // Counting from one frame before the fall means its first frame has already begun to turn
    // back. The lower limit avoids dividing by zero when the leap has no upward speed.
    const fallen = clamp((since - (riseEnd - frameSeconds)) / Math.max(1e-6, landing - apex), 0, 1);
    return {
      clip,
      time: Math.min(since - riseEnd, durationOf(clip)),
      loop: false,
      roll: airRoll * (1 - fallen),
      feet,
      canHold: false,
    };
  }

  // The first part is the height of the leap's top, so only low and fast sideways dives end in a
  // roll.
  const rolls =
    (dive.vh * dive.vh) / (2 * gravity) <= keeper.rollLandingTop &&
    Math.abs(dive.vs) > keeper.rollLandingSpeed;
  const clip: KeeperClipId = side !== 'Up' && rolls ? `roll${side}` : `land${side}`;
  const time = Math.min(since - airEnd, durationOf(clip));
  // Sideways dives were turned level during the fall. An upward dive loses its roll here, over the
  // length of the landing clip.
  return {
    clip,
    time,
    loop: false,
    roll: side === 'Up' ? airRoll * (1 - time / durationOf('landUp')) : 0,
    feet,
    canHold: false,
  };
};

/** Where a full dive has carried the keeper's feet. */
const feetAt = (dive: KeeperDive, t: number, frameSeconds: number): GoalPoint => {
  const liftOff = snap(keeper.liftOff, frameSeconds);
  const since = t - dive.start - liftOff + slack;
  if (since <= 0) return { s: 0, h: 0 };
  // Rounded in the same way as the pose phases, so that the feet stop on a whole frame.
  const airTime = snap(liftOff + (2 * dive.vh) / gravity, frameSeconds) - liftOff;
  const flown = Math.min(since, airTime);
  // Capping the flown time leaves the feet where they landed. The rounded air time can run past
  // the true landing, where the height would turn negative, hence the lower limit of 0.
  return { s: dive.vs * flown, h: Math.max(0, dive.vh * flown - (gravity * flown * flown) / 2) };
};
