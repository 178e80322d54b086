/*
 * Compares what this screen drew of a kick with the server's verdict and words the difference as a
 * client error event. `buildDesyncReport` first runs the replay through the local simulation, then
 * grades the mismatch, and looks for a reason only if there is one. Nothing is sent or stored
 * here; the caller passes the event on.
 */
import { type KeeperInGoal, keeperOfReplay } from '../../../../match/in-goal.ts';
import type { Role, RoundResult } from '../../../../rules/match/messages.ts';
import type { ClientErrorEvent } from '../../../../shell/reports.ts';
import { type KickOutcome, shotOutcomeOf } from '../../../../sim/index.ts';
import type { Fix } from './kick-sync.ts';

export type ShownKick = {
  matchId?: string;
  mode: string;
  vsRobot: boolean;
  role: Role;
  fix: Fix;
  safetyReplay: boolean;
  replayed: boolean;
  replaysPref: boolean;
  initialDrawnOutcome: KickOutcome | null;
  finalDrawnOutcome: KickOutcome | null;
  result: RoundResult;
  /** The keeper as this screen showed them. */
  own: KeeperInGoal;
  earlyDive: boolean;
  rtt: number | null;
  flightTimeAtResult: number | null;
};

/**
 * In seconds of flight: a verdict that comes more than 50 ms after the kick counts as late.
 */
const lateFrom = 0.05;

/**
 * Flies the replay again on this device. If one of the shot's numbers isn't finite, the verdict's
 * own outcome is returned, so that the kick doesn't count as a physics mismatch.
 */
const localOutcome = ({ replay, outcome }: RoundResult): KickOutcome => {
  const { velocity, gravity, curveAccel, catchRadius } = replay.shot;
  const numbers = [velocity.x, velocity.y, velocity.z, gravity, curveAccel, catchRadius];
  return numbers.every(Number.isFinite) ? shotOutcomeOf(replay).outcome : outcome;
};

/**
 * The gravest finding wins. With the verdict 'post', a local 'post' and a picture that went from
 * 'crossbar' to 'post', the result is 'visual_mismatch'.
 */
const severityOf = (shown: ShownKick, local: KickOutcome) => {
  // Null means that no outcome was drawn, which is no disagreement.
  const differs = (drawn: KickOutcome | null) => drawn !== null && drawn !== shown.result.outcome;
  if (differs(local)) return 'physics_replay_mismatch';
  if (differs(shown.finalDrawnOutcome)) return 'critical_final_mismatch';
  return differs(shown.initialDrawnOutcome) || shown.safetyReplay ? 'visual_mismatch' : null;
};

/**
 * A differing keeper is named first, since other stats or another size would also change the dive.
 */
const reasonOf = (shown: ShownKick, server: KeeperInGoal) => {
  const { own, role, flightTimeAtResult, initialDrawnOutcome } = shown;
  const sameKeeper =
    own.defence === server.defence &&
    Math.abs(own.scale - server.scale) <= 1e-6 &&
    own.present === server.present;
  if (!sameKeeper) return 'stat_or_item_mismatch';
  if (role === 'keeper') return 'keeper_dive_drift';
  // An unknown flight time counts as 0. At 0.2 s the verdict was late; at 0.03 s with no outcome
  // drawn yet, the dive is to blame.
  return (flightTimeAtResult ?? 0) > lateFrom || initialDrawnOutcome
    ? 'network_late_result'
    : 'dive_mismatch';
};

/**
 * Turns seconds into whole milliseconds, and divided by 1000 again it rounds a scale to three
 * decimals: 1.23456 becomes 1235, then 1.235.
 */
const thousandths = (value: number) => Math.round(value * 1000);

/** The report on a kick that this screen showed otherwise than the verdict says; null when all agreed. */
export const buildDesyncReport = (shown: ShownKick): ClientErrorEvent | null => {
  const { result, own, role, rtt, flightTimeAtResult } = shown;
  const localReplay = localOutcome(result);
  const severity = severityOf(shown, localReplay);
  if (!severity) return null;
  const server = keeperOfReplay(result.replay);
  const reason = severity === 'physics_replay_mismatch' ? 'physics_or_tamper' : reasonOf(shown, server);
  const drawn = shown.initialDrawnOutcome ?? 'none';
  // A blank id ends up as an empty string and is then left out of the report.
  const matchId = shown.matchId?.trim().slice(0, 120);
  return {
    kind: 'desync',
    message: `desync:${severity}:${role}:${drawn}->${result.outcome}:${reason}`,
    meta: {
      severity,
      reason,
      kick: result.kick,
      role,
      fix: shown.fix,
      drawn,
      finalDrawn: shown.finalDrawnOutcome ?? 'none',
      localReplay,
      verdict: result.outcome,
      replayed: shown.replayed,
      replaysPref: shown.replaysPref,
      ownDef: own.defence,
      srvDef: server.defence,
      ownScale: thousandths(own.scale) / 1000,
      srvScale: thousandths(server.scale) / 1000,
      earlyDive: shown.earlyDive,
      vsRobot: shown.vsRobot,
      mode: shown.mode,
      ...(matchId && { matchId }),
      ...(rtt !== null && { rtt: Math.round(rtt) }),
      ...(flightTimeAtResult !== null && { flightAtResMs: thousandths(flightTimeAtResult) }),
      ...(own.dive && server.dive && { diveDiffMs: thousandths(own.dive.start - server.dive.start) }),
    },
  };
};
