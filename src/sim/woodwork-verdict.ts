/*
 * Turns the state gathered while a ball flies on after woodwork into one verdict, and says when
 * the flight is over. As long as there is no outcome, each call tests the goal first, then a miss,
 * a ball kept out and finally the time limit; the first that holds is recorded together with its
 * side effects on the ball. Later calls leave the verdict alone and only update `finished`, so the
 * ball flies on for a while after it is decided.
 */
import { roundHalfUp } from '../base/numbers.ts';
import type { BallState, VarCheck, Verdict, WoodworkState } from './ball-types.ts';
import { speedOf } from './contacts.ts';
import { ballRadius } from './pitch.ts';
import { decisionLimitSeconds, finishAfterSeconds } from './time.ts';
import { woodworkTuning } from './woodwork-tuning.ts';

const { netSideX, netTopY, varBounceOutMaxCm, varLineMaxCm } = woodworkTuning;

/** Decides and ends the flight of a ball that has touched woodwork; runs after each of its ticks. */
export const woodworkDecision = (ball: BallState, state: WoodworkState, time: number): void => {
  if (ball.outcome === null) {
    const { pos, vel } = ball;
    // Only meaningful once firstWoodworkT is set: its starting value of -1 would add a second to
    // the wait.
    const sinceHit = time - state.firstWoodworkT;
    // Tested first, so a ball that has crossed can't become a miss or a post when it bounces back
    // out.
    if (state.goalCrossed) {
      const crossedAt = state.goalCrossT ?? time;
      const settled =
        pos.z <= -0.58 ||
        (state.bouncedBackOutAfterDeepest && pos.z >= 0.65) ||
        time - crossedAt >= 0.7 ||
        time >= decisionLimitSeconds;
      // The goal is dated to the crossing, not to the moment it settles. A ball that crosses at
      // 1.2 s and settles by waiting is decided at 1.9 s, yet finishes at 3.2 s, two seconds after
      // the crossing.
      if (settled) recordWoodworkOutcome(ball, state, 'goal', crossedAt);
    } else if (pos.z < -0.35 && passedOutside(ball, state)) {
      recordWoodworkOutcome(ball, state, Math.abs(pos.x) < netSideX ? 'over' : 'wide', time);
    } else if (
      (pos.z > 1.35 && vel.z > 0.25) ||
      (speedOf(vel) < 0.35 && pos.y <= ballRadius + 0.02 && sinceHit >= 0.65) ||
      sinceHit >= 1.75
    ) {
      // The fallback serves a state that has no first woodwork kind.
      recordWoodworkOutcome(ball, state, keptOut(ball, state) ?? 'post', time);
    } else if (time >= decisionLimitSeconds) {
      const missed = pos.y > netTopY ? 'over' : 'wide';
      // At the time limit a keeper's touch or the woodwork still goes before a miss.
      recordWoodworkOutcome(ball, state, keptOut(ball, state) ?? missed, time);
    }
  }
  // Worked out after the verdict, so that a decision made in this very call already counts.
  ball.finished =
    time >= decisionLimitSeconds || (ball.decidedAt !== null && time - ball.decidedAt >= finishAfterSeconds);
};

const passedOutside = ({ pos }: BallState, state: WoodworkState): boolean =>
  !state.inGoalNet || Math.abs(pos.x) >= netSideX || pos.y > netTopY;

/** A save when the keeper touched the ball before the woodwork, else the woodwork it met first. */
const keptOut = (ball: BallState, state: WoodworkState): Verdict | null =>
  ball.firstHit === 'keeper-parry' || ball.firstHit === 'keeper-catch' ? 'saved' : state.firstWoodworkKind;

/**
 * Overwrites whatever outcome the ball has; the null test in woodworkDecision is what keeps the
 * first verdict.
 */
export const recordWoodworkOutcome = (
  ball: BallState,
  state: WoodworkState,
  outcome: Verdict,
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
  // Taken at the moment of the verdict, so a deeper point reached afterwards doesn't change the
  // record.
  const check = varCheckOf(state, isGoal);
  if (check) ball.varCheck = check;
};

/** The record of a call close enough to review, or null. */
export const varCheckOf = (state: WoodworkState, isGoal: boolean): VarCheck | null => {
  if (!state.hitWoodwork || state.keeperReboundAfterWoodwork) return null;
  // deepestZ starts at infinity, which would make the clearance meaningless.
  if (!state.hasMouthApproach || !Number.isFinite(state.deepestZ)) return null;
  // Centimetres by which the whole ball was past the line: zero when its centre lies exactly one
  // radius behind it, negative when part of the ball was still on or before the line.
  const clearance = -(state.deepestZ + ballRadius) * 100;
  const clearanceCm = roundHalfUp(clearance * 10) / 10;
  const bouncedOut = state.bouncedBackOutAfterDeepest;
  // The rounded value is compared, so 8.04 cm becomes 8.0 and still falls within a limit of 8.
  if (Math.abs(clearanceCm) > (bouncedOut ? varBounceOutMaxCm : varLineMaxCm)) return null;
  return { isGoal, clearanceCm, tVar: state.deepestT, atVar: { ...state.deepestPos }, bouncedOut };
};
