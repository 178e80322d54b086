import { newBallState, stepBall } from './ball.ts';
import type {
  BallState,
  ContactEvent,
  ContactHow,
  KeeperShapesAt,
  KickOutcome,
  VarCheck,
} from './ball-types.ts';
import { keeperInPlay } from './keeper-shapes.ts';
import type { KeeperDive } from './keeper-types.ts';
import type { Vec3 } from './pitch.ts';
import type { ShotParams } from './shot-types.ts';
import { simTickSeconds } from './time.ts';
import { physicsTuning, type WoodworkPart } from './tuning.ts';
import { cloneWoodworkState } from './woodwork.ts';

/** All that a kick needs to be flown again, the same everywhere. Its key names cross the wire. */
export type ShotReplay = {
  shot: ShotParams;
  /** Run-up clip, 0 to 2; for the drawn kick only. */
  contactClip: number;
  /** Null: the keeper stays in the ready pose. */
  dive: KeeperDive | null;
  keeperPresent: boolean;
  keeperDefence: number;
  /** A keeper item's size; absent or 1 is the usual one. */
  keeperScale?: number;
  woodwork3d?: boolean;
};

export type WoodworkContact = { part: WoodworkPart; how: ContactHow; t: number; at: Vec3 };

export type ShotOutcome = {
  outcome: KickOutcome;
  decidedAt: number;
  woodwork: WoodworkContact[];
  goalAt?: { x: number; y: number };
  ownGoal?: true;
  keeperPinballOut?: true;
  varCheck?: VarCheck;
};

const noKeeper: KeeperShapesAt = () => [];

/** Flies a shot to its end; the path holds the ball's place after every tick. */
export const simulateShot = (
  shot: ShotParams,
  keeperShapesAt: KeeperShapesAt = noKeeper,
  frameSeconds = physicsTuning.oldGameFrame,
  woodwork3d = false,
): { ball: BallState; path: Vec3[]; events: ContactEvent[] } => {
  const ball = newBallState(shot, frameSeconds, woodwork3d);
  const path = [ball.pos];
  const events: ContactEvent[] = [];
  while (!ball.finished && !ball.caught) {
    const touched = stepBall(ball, keeperShapesAt);
    if (touched.length > 0) events.push(...touched);
    path.push(ball.pos);
  }
  return { ball, path, events };
};

/**
 * Flies a kick from its record and gives its outcome: `const { outcome } = replayShot(result.replay);`. The server's
 * verdict comes from here as well, when the kick is flown for the first time.
 */
export const replayShot = (replay: ShotReplay): ShotOutcome => {
  const { shot, dive, keeperPresent, keeperDefence, keeperScale, woodwork3d } = replay;
  const keeperShapesAt = keeperPresent ? keeperInPlay(dive, keeperDefence, keeperScale) : noKeeper;
  const { ball, events } = simulateShot(
    shot,
    keeperShapesAt,
    physicsTuning.oldGameFrame,
    woodwork3d === true,
  );
  const outcome = ball.outcome ?? 'wide';
  return {
    outcome,
    decidedAt: ball.decidedAt ?? 0,
    woodwork: woodworkContacts(events),
    ...(outcome === 'goal' && ball.goalAt ? { goalAt: ball.goalAt } : {}),
    ...(ball.ownGoal ? { ownGoal: true } : {}),
    ...(ball.keeperPinballOut ? { keeperPinballOut: true } : {}),
    ...(ball.varCheck ? { varCheck: ball.varCheck } : {}),
  };
};

export const shotOutcomeOf = (replay: ShotReplay): Pick<ShotOutcome, 'outcome' | 'decidedAt'> => {
  const { outcome, decidedAt } = replayShot(replay);
  return { outcome, decidedAt };
};

/** The touches of posts and crossbar among a flight's contacts. */
export const woodworkContacts = (events: readonly ContactEvent[]): WoodworkContact[] =>
  events.flatMap(({ part, how, t, at }) =>
    part && at ? [{ part, how: how ?? 'full', t, at: { ...at } }] : [],
  );

/** A copy to look ahead with: stepping it leaves the ball in flight as it is. */
export const cloneBallState = (ball: BallState): BallState => ({
  ...ball,
  pos: { ...ball.pos },
  vel: { ...ball.vel },
  brushed: [...ball.brushed],
  ...(ball.goalAt ? { goalAt: { ...ball.goalAt } } : {}),
  ...(ball.woodworkState ? { woodworkState: cloneWoodworkState(ball.woodworkState) } : {}),
  ...(ball.varCheck ? { varCheck: { ...ball.varCheck, atVar: { ...ball.varCheck.atVar } } } : {}),
});

/** When a shot comes within the keeper's zone, or null when it is decided before. */
export const timeToKeeperZone = (
  shot: ShotParams,
  frameSeconds = physicsTuning.oldGameFrame,
): number | null => {
  const ball = newBallState(shot, frameSeconds);
  while (!ball.finished && !ball.caught && ball.outcome === null) {
    if (ball.pos.z <= physicsTuning.closeToGoal && ball.vel.z < 0) return ball.tick * simTickSeconds;
    stepBall(ball, noKeeper);
  }
  return null;
};
