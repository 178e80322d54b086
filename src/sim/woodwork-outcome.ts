import { roundHalfUp } from '../base/numbers.ts';
import type { BallState, KickOutcome, VarCheck, WoodworkState } from './ball-types.ts';
import { speedOf } from './contacts.ts';
import { ballRadius, type Vec3 } from './pitch.ts';
import { decisionLimitSeconds, finishAfterSeconds } from './time.ts';
import { woodworkTuning } from './woodwork-tuning.ts';

const { netSideX, netTopY, varBounceOutMaxCm, varLineMaxCm } = woodworkTuning;

/** Decides and ends the flight of a ball that has touched woodwork; runs after each of its ticks. */
export const woodworkDecision = (ball: BallState, state: WoodworkState, time: number): void => {
  const outcome = ball.outcome === null ? outcomeNow(ball, state, time) : null;
  if (outcome) {
    const decidedAt = outcome === 'goal' ? (state.goalCrossT ?? time) : time;
    recordWoodworkOutcome(ball, state, outcome, decidedAt);
  }
  ball.finished =
    time >= decisionLimitSeconds || (ball.decidedAt !== null && time - ball.decidedAt >= finishAfterSeconds);
};

/** Null while the ball may still go either way. */
const outcomeNow = (ball: BallState, state: WoodworkState, time: number): KickOutcome | null => {
  const { pos } = ball;
  const timeIsUp = time >= decisionLimitSeconds;
  if (state.goalCrossed) return timeIsUp || isGoalSettled(pos, state, time) ? 'goal' : null;
  if (pos.z < -0.35 && passedOutside(ball, state)) return Math.abs(pos.x) < netSideX ? 'over' : 'wide';
  if (hasStayedOut(ball, time - state.firstWoodworkT)) return keptOut(ball, state) ?? 'post';
  if (!timeIsUp) return null;
  return keptOut(ball, state) ?? (pos.y > netTopY ? 'over' : 'wide');
};

/** A goal is told once the ball lies deep in the net, has come back out of it, or had time to do either. */
const isGoalSettled = ({ z }: Vec3, state: WoodworkState, time: number): boolean =>
  z <= -0.58 || (state.bouncedBackOutAfterDeepest && z >= 0.65) || time - (state.goalCrossT ?? time) >= 0.7;

/** Whether the ball flies back into the field, has come to rest, or had enough time to go in. */
const hasStayedOut = ({ pos, vel }: BallState, sinceHit: number): boolean =>
  (pos.z > 1.35 && vel.z > 0.25) ||
  (speedOf(vel) < 0.35 && pos.y <= ballRadius + 0.02 && sinceHit >= 0.65) ||
  sinceHit >= 1.75;

const passedOutside = ({ pos }: BallState, state: WoodworkState): boolean =>
  !state.inGoalNet || Math.abs(pos.x) >= netSideX || pos.y > netTopY;

/** A save when the keeper touched the ball before the woodwork, else the woodwork it met first. */
const keptOut = (ball: BallState, state: WoodworkState): KickOutcome | null =>
  ball.firstHit === 'keeper-parry' || ball.firstHit === 'keeper-catch' ? 'saved' : state.firstWoodworkKind;

export const recordWoodworkOutcome = (
  ball: BallState,
  state: WoodworkState,
  outcome: KickOutcome,
  time: number,
): void => {
  ball.outcome = outcome;
  ball.decidedAt = time;
  const isGoal = outcome === 'goal';
  if (isGoal && state.goalCrossAt) ball.goalAt = { ...state.goalCrossAt };
  if (state.keeperReboundAfterWoodwork) {
    if (isGoal) ball.ownGoal = true;
    else ball.keeperPinballOut = true;
  }
  const check = varCheckOf(state, isGoal);
  if (check) ball.varCheck = check;
};

/** The record of a call close enough to review, or null. */
export const varCheckOf = (state: WoodworkState, isGoal: boolean): VarCheck | null => {
  if (!state.hitWoodwork || state.keeperReboundAfterWoodwork) return null;
  if (!state.hasMouthApproach || !Number.isFinite(state.deepestZ)) return null;
  const clearance = -(state.deepestZ + ballRadius) * 100;
  const clearanceCm = roundHalfUp(clearance * 10) / 10;
  const bouncedOut = state.bouncedBackOutAfterDeepest;
  if (Math.abs(clearanceCm) > (bouncedOut ? varBounceOutMaxCm : varLineMaxCm)) return null;
  return { isGoal, clearanceCm, tVar: state.deepestT, atVar: { ...state.deepestPos }, bouncedOut };
};
