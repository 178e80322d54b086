/*
 * Flies a ball in quarter ticks around and after its first touch of a post or crossbar. The sweep
 * replays a tick in quarters with the ordinary flight until a pipe is hit, then hands the rest of
 * that tick to the simpler motion used after woodwork; later ticks run entirely on that motion.
 * Both ways end in finishTick, which stores the motion, advances the tick and asks for a decision.
 * The woodwork state carries spin, net entry, deepest point and goal crossing from one quarter to
 * the next, so quarters must run in order.
 */
import type { BallState, ContactEvent, KeeperShapesAt, WoodworkState } from './ball-types.ts';
import { accelerate, flownFrom, type Motion } from './flight.ts';
import { stayInsideNet, stayOutsideNet } from './goal-net.ts';
import { reboundFromKeeper } from './keeper-rebound.ts';
import { mayTouchPipe, pipeContacts } from './pipes.ts';
import { ballRadius, copyVec3, crossbarCentreY, penaltySpot, postCentreX, type Vec3, vec3 } from './pitch.ts';
import { simTickSeconds, subStepSeconds } from './time.ts';
import { woodworkDecision } from './woodwork-outcome.ts';
import { woodworkTuning } from './woodwork-tuning.ts';

const { postHitGravity, airDragAfterHit, netSideX, netTopY } = woodworkTuning;
/**
 * The same factor applies to every quarter: exp(−0.14 / 480), about 0.99971.
 */
const dragPerSubStep = Math.exp(-airDragAfterHit * subStepSeconds);
/**
 * Must agree with the divisor in subStepSeconds, or the quarters no longer add up to one tick.
 */
const subStepsPerTick = 4;

/**
 * Times of -1 lie before any kick, and an infinite deepestZ lets the first depth measured in the
 * mouth win. Each call builds its own vectors and cooldown table, so balls don't share them.
 */
export const newWoodworkState = (): WoodworkState => ({
  hitWoodwork: false,
  firstWoodworkKind: null,
  firstWoodworkT: -1,
  omega: vec3(),
  pipeCooldown: { 'post-left': -1, 'post-right': -1, crossbar: -1 },
  keeperReboundAfterWoodwork: false,
  lastKeeperReboundT: -1,
  inGoalNet: false,
  goalCrossed: false,
  goalCrossT: null,
  goalCrossAt: null,
  hasMouthApproach: false,
  deepestZ: Number.POSITIVE_INFINITY,
  deepestT: 0,
  deepestPos: { ...penaltySpot },
  bouncedBackOutAfterDeepest: false,
  atRest: false,
});

/**
 * The spread copies only the top level; without the further copies the clone would share its spin,
 * cooldowns and positions with the original.
 */
export const cloneWoodworkState = (state: WoodworkState): WoodworkState => ({
  ...state,
  omega: { ...state.omega },
  pipeCooldown: { ...state.pipeCooldown },
  goalCrossAt: state.goalCrossAt && { ...state.goalCrossAt },
  deepestPos: { ...state.deepestPos },
});

/**
 * Looks for the first touch of a pipe in quarters of the tick that was just flown. When there is one, it
 * finishes the tick itself and gives true.
 */
export const woodworkSweep = (
  ball: BallState,
  start: Vec3,
  startVelocity: Vec3,
  end: Vec3,
  wind: number,
  t0: number,
  keeperShapesAt: KeeperShapesAt,
  events: ContactEvent[],
): boolean => {
  const state = ball.woodworkState;
  // `end` serves only this quick test; the quarters below find their own places from the start.
  if (!state || state.hitWoodwork || !isNearFrame(start, end)) return false;
  let pos = start;
  const vel = copyVec3(startVelocity);
  for (let quarter = 1; quarter <= subStepsPerTick; quarter++) {
    const previous = pos;
    // The place comes before the velocity: it needs the speed at the start of the quarter.
    pos = flownFrom(previous, vel, ball, wind, subStepSeconds);
    accelerate(vel, ball, wind, subStepSeconds);
    const time = t0 + quarter * subStepSeconds;
    const hit = mayTouchPipe(pos) ? pipeContacts(ball, state, pos, vel, time, events) : null;
    if (!hit?.hitAny) {
      // Net entry is followed even without a hit, since a later quarter may strike a pipe with the
      // ball already behind the line.
      trackNetEntry(state, previous, pos);
      continue;
    }
    // This quarter has been flown and its pipe contact solved, so it isn't integrated again.
    // `previous` is passed because hit.pos is not where the quarter began, and the net entry test
    // needs that place.
    const after = woodworkSubStep(
      ball,
      state,
      hit.pos,
      hit.vel,
      time,
      keeperShapesAt,
      events,
      false,
      previous,
    );
    // A hit in quarter 2 leaves quarters 3 and 4 to fly. After one in quarter 4 the loop is empty
    // and only the storing and the decision remain.
    finishTick(ball, state, after, t0, quarter + 1, keeperShapesAt, events);
    return true;
  }
  return false;
};

/** Whether the ball may touch a pipe on its way between two places. */
export const isNearFrame = (start: Vec3, end: Vec3): boolean =>
  Math.max(start.z, end.z) >= -0.7 &&
  Math.min(start.z, end.z) <= 0.7 &&
  Math.min(start.y, end.y) <= crossbarCentreY + 0.7 &&
  Math.min(Math.abs(start.x), Math.abs(end.x)) <= postCentreX + 0.7;

/** The tick of a ball that has touched woodwork. */
export const woodworkTick = (
  ball: BallState,
  keeperShapesAt: KeeperShapesAt,
  events: ContactEvent[],
): void => {
  const state = (ball.woodworkState ??= newWoodworkState());
  finishTick(ball, state, ball, ball.tick * simTickSeconds, 1, keeperShapesAt, events);
};

const finishTick = (
  ball: BallState,
  state: WoodworkState,
  from: Motion,
  t0: number,
  firstQuarter: number,
  keeperShapesAt: KeeperShapesAt,
  events: ContactEvent[],
): void => {
  let { pos, vel } = from;
  for (let quarter = firstQuarter; quarter <= subStepsPerTick; quarter++) {
    const time = t0 + quarter * subStepSeconds;
    ({ pos, vel } = woodworkSubStep(ball, state, pos, vel, time, keeperShapesAt, events, true));
  }
  ball.pos = pos;
  ball.vel = vel;
  // Advanced before the decision, which therefore sees the time at the end of the tick, the same
  // as that of quarter 4.
  ball.tick += 1;
  woodworkDecision(ball, state, ball.tick * simTickSeconds);
};

/** A quarter tick after the woodwork: flight, keeper, pipes, turf and net, in this order. */
export const woodworkSubStep = (
  ball: BallState,
  state: WoodworkState,
  position: Vec3,
  velocity: Vec3,
  time: number,
  keeperShapesAt: KeeperShapesAt,
  events: ContactEvent[],
  integrate: boolean,
  previous = position,
): Motion => {
  // Copies even without flight, because the steps below write into the vectors in place.
  let move: Motion = integrate
    ? flyAfterHit(position, velocity)
    : { pos: { ...position }, vel: { ...velocity } };
  reboundFromKeeper(ball, state, move, time, keeperShapesAt, events);
  if (integrate) {
    const { pos, vel } = pipeContacts(ball, state, move.pos, move.vel, time, events);
    move = { pos, vel };
  }
  // Turf lifts the ball before the net is looked at, and net entry is updated before the choice
  // between the inner and outer side of the net, which would otherwise rest on the last quarter.
  meetTurf(state, move, time, events);
  trackNetEntry(state, previous, move.pos);
  trackMouth(state, move, time);
  if (state.inGoalNet) stayInsideNet(ball, move, time, events);
  else stayOutsideNet(ball, move, previous, time, events);
  return move;
};

/**
 * Gravity and drag only: neither wind nor spin bends the flight here. The place uses the speed
 * from before this quarter's drag.
 */
const flyAfterHit = (from: Vec3, v: Vec3): Motion => {
  const dt = subStepSeconds;
  return {
    pos: vec3(from.x + v.x * dt, from.y + v.y * dt - 0.5 * postHitGravity * dt * dt, from.z + v.z * dt),
    vel: vec3(v.x * dragPerSubStep, (v.y - postHitGravity * dt) * dragPerSubStep, v.z * dragPerSubStep),
  };
};

const meetTurf = (state: WoodworkState, { pos, vel }: Motion, t: number, events: ContactEvent[]): void => {
  const { turfRestitution, turfRestitutionMin, turfSpinGrip, rollDecel, rollDamp } = woodworkTuning;
  state.atRest = false;
  // A ball lying on the turf sinks a little below this height through gravity in each flown
  // quarter, so it comes back here and goes on rolling or resting.
  if (!(pos.y < ballRadius)) return;
  const fall = Math.abs(vel.y);
  pos.y = ballRadius;

  if (fall > 0.35) {
    const { omega } = state;
    vel.x = 0.88 * vel.x - omega.z * ballRadius * turfSpinGrip * 0.4;
    // Above 6.5 m/s the bounce weakens: a fall at 8 keeps 0.58 − 1.5 × 0.025 = 0.5425 and rises at
    // 4.34 m/s. From 14.5 m/s on, the floor of 0.38 holds.
    vel.y = fall * Math.max(turfRestitutionMin, turfRestitution - Math.max(0, fall - 6.5) * 0.025);
    vel.z = 0.86 * vel.z + omega.x * ballRadius * turfSpinGrip;
    // Set after the speed, since it follows from the new velocity: 0.65 of the spin of a ball that
    // rolls without slipping.
    state.omega = vec3((-vel.z / ballRadius) * 0.65, 0.7 * omega.y, (vel.x / ballRadius) * 0.65);
    events.push({ kind: 'ground', t, speed: fall, at: { ...pos } });
    return;
  }

  vel.y = 0;
  const roll = Math.sqrt(vel.x * vel.x + vel.z * vel.z);
  if (!(roll > 0.05)) {
    vel.x = 0;
    vel.z = 0;
    state.omega = vec3();
    state.atRest = true;
    return;
  }
  // The share of speed left after a quarter: at 2 m/s the loss is (0.82 + 0.55 × 2) / 480 = 0.004,
  // so 0.998 is kept. The inner minimum stops the loss from reversing the roll.
  const kept = (roll - Math.min(roll, (rollDecel + rollDamp * roll) * subStepSeconds)) / roll;
  vel.x *= kept;
  vel.z *= kept;
  state.omega = vec3(-vel.z / ballRadius, 0, vel.x / ballRadius);
};

/** The ball is in the net from the moment it passes the goal line inside the mouth until it comes back out. */
export const trackNetEntry = (state: WoodworkState, previous: Vec3, position: Vec3): void => {
  if (position.z >= 0) {
    state.inGoalNet = false;
    return;
  }
  // Only the step that crosses the line decides. A ball that went behind it outside the mouth
  // stays outside, wherever it drifts afterwards.
  if (!(previous.z >= 0)) return;
  const path = previous.z - position.z;
  // Where on the step the line was met: from z 0.03 to −0.01 it is 0.75 of the way, and x and y
  // are taken there.
  const share = path <= 1e-9 ? 0 : previous.z / path;
  const x = previous.x + (position.x - previous.x) * share;
  const y = previous.y + (position.y - previous.y) * share;
  state.inGoalNet = Math.abs(x) < netSideX && y < netTopY;
};

/** Remembers how deep the ball came, for the outcome and the review of close calls. */
const trackMouth = (state: WoodworkState, { pos, vel }: Motion, time: number): void => {
  const inMouth = pos.z >= 0 && pos.z < 0.45 && Math.abs(pos.x) < netSideX && pos.y < netTopY;
  const isIn = inMouth || state.inGoalNet;
  if (isIn) state.hasMouthApproach = true;
  // Strictly deeper, so of equal depths the earliest time is kept.
  if (isIn && pos.z < state.deepestZ) {
    state.deepestZ = pos.z;
    state.deepestT = time;
    state.deepestPos = { ...pos };
  }
  // One radius behind the line the whole ball is over it. The first such quarter is kept, with the
  // place at its end.
  if (state.inGoalNet && !state.goalCrossed && pos.z <= -ballRadius) {
    state.goalCrossed = true;
    state.goalCrossT = time;
    state.goalCrossAt = { x: pos.x, y: pos.y };
  }
  // A ball that went as deep as 0.58 behind the line doesn't count as bounced back, nor does one
  // that never came closer than 0.25 before it.
  const nearLine = state.deepestZ > -0.58 && state.deepestZ < 0.25;
  if (state.hasMouthApproach && nearLine && pos.z > 0.3 && vel.z > 0.5) {
    state.bouncedBackOutAfterDeepest = true;
  }
};
