/*
 * Moves a penalty ball through its flight in fixed ticks and decides how the kick ends.
 * `newBallState` makes the state, and `stepBall` then changes it in place: it moves the ball, lets
 * keeper and frame deflect it, bounces it on the ground, decides the outcome once and, after a
 * goal, holds the ball in the net. From the first hit on a round pipe, `woodworkTick` takes over
 * the whole step.
 */
import { clamp } from '../base/numbers.ts';
import { meetKeeperAndFrame } from './ball-contacts.ts';
import type { BallState, ContactEvent, KeeperShapesAt, KickOutcome } from './ball-types.ts';
import { accelerate, flownFrom, windDuringTick } from './flight.ts';
import { ballRadius, copyVec3, penaltySpot, type Vec3 } from './pitch.ts';
import type { ShotParams } from './shot-types.ts';
import { decisionLimitSeconds, finishAfterSeconds, simTickSeconds } from './time.ts';
import { physicsTuning } from './tuning.ts';
import { isNearFrame, newWoodworkState, woodworkSweep, woodworkTick } from './woodwork.ts';

const { bounce, goal, checkDistance } = physicsTuning;

/** Slower touches of ground and net make no event, and the ball rolls instead of bouncing. */
const softTouch = 0.3;
/** A ball must fall faster than this (m/s) for its first bounce to push it sideways. */
const pushFrom = 0.45;

export const newBallState = (
  shot: ShotParams,
  frameSeconds = physicsTuning.oldGameFrame,
  woodwork3d = false,
): BallState => {
  const ball: BallState = {
    frame: frameSeconds,
    pos: copyVec3(penaltySpot),
    vel: copyVec3(shot.velocity),
    curveAccel: shot.curveAccel,
    windZ: shot.windZ ?? 0,
    bouncePush: shot.bouncePush ?? 0,
    crossbarForgiving: shot.crossbarForgiving === true,
    gravity: shot.gravity,
    catchRadius: shot.catchRadius,
    tick: 0,
    outcome: null,
    decidedAt: null,
    caught: false,
    firstHit: null,
    finished: false,
    brushed: [],
  };
  // The two fields belong together: the flag makes `meetKeeperAndFrame` leave out the flat frame,
  // and the state serves the round pipes instead.
  if (woodwork3d) {
    ball.woodwork3d = true;
    ball.woodworkState = newWoodworkState();
  }
  return ball;
};

/** Flies the ball for one tick, changing it in place, and tells what it touched. */
export const stepBall = (ball: BallState, keeperShapesAt: KeeperShapesAt): ContactEvent[] => {
  const events: ContactEvent[] = [];
  // A caught ball may never become `finished`, since its ticks stop here, so a loop over ticks
  // must look at `caught` too.
  if (ball.finished || ball.caught) return events;
  if (ball.woodworkState?.hitWoodwork) {
    woodworkTick(ball, keeperShapesAt, events);
    return events;
  }

  // Worked out from the tick number, so rounding errors don't add up over the flight.
  const t0 = ball.tick * simTickSeconds;
  const t1 = (ball.tick + 1) * simTickSeconds;
  const from = ball.pos;
  const wind = windDuringTick(ball);
  // A new position each tick, so that callers may keep it; the velocity is written in place.
  ball.pos = flownFrom(from, ball.vel, ball, wind, simTickSeconds);
  // `accelerate` overwrites the velocity, but the sweep along the pipes needs the one from the
  // start of the tick.
  const startVelocity = ball.woodwork3d && isNearFrame(from, ball.pos) ? copyVec3(ball.vel) : null;
  accelerate(ball.vel, ball, wind, simTickSeconds);

  // A ball on its way out, or still far off, isn't tested, and the keeper's shapes aren't asked
  // for.
  const nearGoal = ball.vel.z < 0 && ball.pos.z < checkDistance;
  const keeperTouched = nearGoal && meetKeeperAndFrame(ball, from, t0, t1, keeperShapesAt, events);
  // A touch by the keeper has already ended the ball's way at the shape's plane, so the rest of
  // the path mustn't be swept. If a pipe is hit, the steps below are skipped, the tick count
  // included.
  if (startVelocity && !keeperTouched) {
    if (woodworkSweep(ball, from, startVelocity, ball.pos, wind, t0, keeperShapesAt, events)) return events;
  }
  if (!ball.caught && ball.pos.y < ballRadius) bounceOnGround(ball, from, t1, events);
  // Comes after the bounce, so that the height at the line is the corrected one, and before the
  // net, which thus holds the ball from the tick of the goal on.
  if (ball.outcome === null) decide(ball, from, t1);
  if (ball.outcome === 'goal') stayInNet(ball, t1, events);

  ball.tick += 1;
  ball.finished =
    t1 >= decisionLimitSeconds || (ball.decidedAt !== null && t1 - ball.decidedAt >= finishAfterSeconds);
  return events;
};

const bounceOnGround = (ball: BallState, from: Vec3, t: number, events: ContactEvent[]): void => {
  const { pos, vel } = ball;
  const fall = Math.abs(vel.y);
  pos.y = ballRadius;
  // Zeroing the push makes it work once. A fall at 0.4 m/s bounces but leaves the push for a
  // later, harder bounce.
  if (ball.bouncePush !== 0 && from.y > ballRadius && fall > pushFrom && pos.z > 0 && vel.z < 0) {
    vel.x += ball.bouncePush;
    ball.bouncePush = 0;
  }
  vel.y = fall > softTouch ? fall * bounce.ground : 0;
  if (fall > softTouch) events.push({ kind: 'ground', t, speed: fall });
};

const decide = (ball: BallState, from: Vec3, t: number): void => {
  const { pos, vel } = ball;
  // A ball that was caught stands still, which counts as saved.
  if (ball.firstHit && vel.z >= 0) {
    // Grazes don't set `firstHit`, so a grazed ball is judged at the line, as is one that still
    // moves toward the goal after a hit.
    ball.outcome = ball.firstHit === 'post' || ball.firstHit === 'crossbar' ? ball.firstHit : 'saved';
    ball.decidedAt = t;
  } else if (from.z > 0 && pos.z <= 0) {
    // From z 0.05 to -0.075 the share is 0.4, and x and y are taken at that point of the path.
    const share = from.z / (from.z - pos.z);
    const x = from.x + (pos.x - from.x) * share;
    const y = from.y + (pos.y - from.y) * share;
    ball.outcome = outcomeAt(x, y);
    ball.decidedAt = t;
    if (ball.outcome === 'goal') ball.goalAt = { x, y };
  }
};

const outcomeAt = (x: number, y: number): KickOutcome => {
  // Checked before the height, so a ball both wide and too high is wide.
  if (!(x >= goal.left && x <= goal.right)) return 'wide';
  return y >= 0 && y <= goal.top ? 'goal' : 'over';
};

const touchNet = (ball: BallState, speed: number, t: number, events: ContactEvent[]): void => {
  if (speed > softTouch) events.push({ kind: 'net', t, speed });
  ball.curveAccel = 0;
  ball.windZ = 0;
};

/**
 * Limits for the ball's centre, one radius inside the net.
 */
const netBack = -goal.depth + ballRadius;
const netLeft = goal.left + ballRadius;
const netRight = goal.right - ballRadius;
const netRoof = goal.top - ballRadius;

/** The simple model of the net: a box whose sides slow down the ball that touches them. */
const stayInNet = (ball: BallState, t: number, events: ContactEvent[]): void => {
  // The three checks are independent, so a ball in a corner can touch several sides in one tick.
  // The speed into a side drops to 0, which keeps later ticks from reporting the same touch again.
  const { pos, vel } = ball;
  if (pos.z < netBack) {
    touchNet(ball, Math.abs(vel.z), t, events);
    pos.z = netBack;
    vel.x *= bounce.netSide;
    vel.z = 0;
  }
  if (pos.x < netLeft || pos.x > netRight) {
    touchNet(ball, Math.abs(vel.x), t, events);
    pos.x = clamp(pos.x, netLeft, netRight);
    vel.x = 0;
  }
  if (pos.y > netRoof) {
    touchNet(ball, Math.abs(vel.y), t, events);
    pos.y = netRoof;
    vel.y = 0;
  }
};
