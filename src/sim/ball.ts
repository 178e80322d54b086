import { meetKeeperAndFrame } from './ball-contacts.ts';
import type { BallState, ContactEvent, KeeperShapesAt, Verdict } from './ball-types.ts';
import { fly, type Motion, windDuringTick } from './flight.ts';
import { clamp } from './numbers.ts';
import { ballRadius, penaltySpot, type Vec3 } from './pitch.ts';
import type { ShotParams } from './shot-types.ts';
import { decisionLimitSeconds, finishAfterSeconds, simTickSeconds } from './time.ts';
import { physicsTuning } from './tuning.ts';
import { newWoodworkState, woodworkSweep, woodworkTick } from './woodwork.ts';

const { bounce, goal, checkDistance } = physicsTuning;

/** Slower touches of ground and net make no event, and the ball rolls instead of bouncing. */
const softTouch = 0.3;
/** Slowest fall at which a ball's first bounce kicks it sideways. */
const pushFrom = 0.45;

export const newBallState = (
  shot: ShotParams,
  frame = physicsTuning.oldGameFrame,
  woodwork3d = false,
): BallState => ({
  frame,
  pos: { ...penaltySpot },
  vel: { ...shot.velocity },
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
  ...(woodwork3d ? { woodwork3d, woodworkState: newWoodworkState() } : {}),
});

/** Flies the ball for one tick, changing it in place, and tells what it touched. */
export const stepBall = (ball: BallState, keeperShapesAt: KeeperShapesAt): ContactEvent[] => {
  const events: ContactEvent[] = [];
  if (ball.finished || ball.caught) return events;
  if (ball.woodworkState?.hitWoodwork) {
    woodworkTick(ball, keeperShapesAt, events);
    return events;
  }

  const { pos: from, vel: startVel } = ball;
  const wind = windDuringTick(ball);
  const move = fly(from, startVel, ball, wind, simTickSeconds);
  const t1 = (ball.tick + 1) * simTickSeconds;

  const nearGoal = move.vel.z < 0 && move.pos.z < checkDistance;
  const keeperTouched = nearGoal && meetKeeperAndFrame(ball, from, move, keeperShapesAt, events);
  if (ball.woodwork3d && !keeperTouched) {
    const t0 = ball.tick * simTickSeconds;
    if (woodworkSweep(ball, from, startVel, move.pos, wind, t0, keeperShapesAt, events)) return events;
  }
  if (!ball.caught && move.pos.y < ballRadius) bounceOnGround(ball, from, move, t1, events);
  if (ball.outcome === null) decide(ball, from, move, t1);
  if (ball.outcome === 'goal') stayInNet(ball, move, t1, events);

  ball.pos = move.pos;
  ball.vel = move.vel;
  ball.tick += 1;
  ball.finished =
    t1 >= decisionLimitSeconds || (ball.decidedAt !== null && t1 - ball.decidedAt >= finishAfterSeconds);
  return events;
};

const bounceOnGround = (
  ball: BallState,
  from: Vec3,
  { pos, vel }: Motion,
  t: number,
  events: ContactEvent[],
): void => {
  const fall = Math.abs(vel.y);
  pos.y = ballRadius;
  if (ball.bouncePush !== 0 && from.y > ballRadius && fall > pushFrom && pos.z > 0 && vel.z < 0) {
    vel.x += ball.bouncePush;
    ball.bouncePush = 0;
  }
  vel.y = fall > softTouch ? fall * bounce.ground : 0;
  if (fall > softTouch) events.push({ kind: 'ground', t, speed: fall });
};

const decide = (ball: BallState, from: Vec3, { pos, vel }: Motion, t: number): void => {
  if (ball.firstHit && vel.z >= 0) {
    ball.outcome = ball.firstHit === 'post' || ball.firstHit === 'crossbar' ? ball.firstHit : 'saved';
    ball.decidedAt = t;
  } else if (from.z > 0 && pos.z <= 0) {
    const share = from.z / (from.z - pos.z);
    const x = from.x + (pos.x - from.x) * share;
    const y = from.y + (pos.y - from.y) * share;
    ball.outcome = verdictAt(x, y);
    ball.decidedAt = t;
    if (ball.outcome === 'goal') ball.goalAt = { x, y };
  }
};

const verdictAt = (x: number, y: number): Verdict => {
  if (!(x >= goal.left && x <= goal.right)) return 'wide';
  return y >= 0 && y <= goal.top ? 'goal' : 'over';
};

/** The simple net: a box that takes the speed out of what touches it. */
const stayInNet = (ball: BallState, { pos, vel }: Motion, t: number, events: ContactEvent[]): void => {
  const touch = (speed: number) => {
    if (speed > softTouch) events.push({ kind: 'net', t, speed });
    ball.curveAccel = 0;
    ball.windZ = 0;
  };
  const back = -goal.depth + ballRadius;
  if (pos.z < back) {
    touch(Math.abs(vel.z));
    pos.z = back;
    vel.x *= bounce.netSide;
    vel.z = 0;
  }
  const left = goal.left + ballRadius;
  const right = goal.right - ballRadius;
  if (pos.x < left || pos.x > right) {
    touch(Math.abs(vel.x));
    pos.x = clamp(pos.x, left, right);
    vel.x = 0;
  }
  const roof = goal.top - ballRadius;
  if (pos.y > roof) {
    touch(Math.abs(vel.y));
    pos.y = roof;
    vel.y = 0;
  }
};
