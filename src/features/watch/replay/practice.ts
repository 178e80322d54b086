/*
 * Runs one attempt at a recorded shot through its phases: aim, run-up, flight, decided. `start`
 * sets the scene, `update` counts the aiming time down, `onFootAtBall` launches the shot and
 * `onDecided` stores the outcome; the steps after `start` ignore calls that come in another phase.
 * A swipe stores a dive target beside this, and that target also blocks a second dive. The owner
 * hears of the state at the start, at the outcome and, as null, at the exit.
 */
import { keeperOfReplay } from '../../../match/in-goal.ts';
import { clampDiveTarget } from '../../../match/online/dive-target.ts';
import type { WatchKick } from '../../../rules/match/recording.ts';
import { keeperRunUpSeconds } from '../../../rules/match/shootout.ts';
import { type GoalPoint, planKeeperDive, swipeLimits } from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import type { WatchPitch } from '../live/pitch.ts';

/**
 * Seconds before the run-up; a kick with items gets longer.
 */
const aimSeconds = { plain: 0.85, withItems: 1.1 };

export type PracticeState = {
  phase: 'aim' | 'runUp' | 'flight' | 'decided';
  outcome: 'saved' | 'goal' | 'miss' | null;
};

type Attempt = PracticeState & { kick: WatchKick; aimLeft: number; target: GoalPoint | null };

/** Takes a recorded shot again, with the viewer as the keeper. Nothing of it leaves this page. */
export class PracticeSave {
  private readonly pitch: WatchPitch;
  private readonly onState: (state: PracticeState | null) => void;
  private attempt: Attempt | null = null;

  constructor(pitch: WatchPitch, onState: (state: PracticeState | null) => void) {
    this.pitch = pitch;
    this.onState = onState;
  }

  get active() {
    return this.attempt !== null;
  }

  /**
   * One dive for each attempt, from the run-up until the flight has lasted `maxRelease`. A flight
   * time that isn't known counts as 0.
   */
  private get canDiveNow() {
    const { attempt } = this;
    if (!attempt || attempt.target) return false;
    return (
      attempt.phase === 'runUp' ||
      (attempt.phase === 'flight' && (this.pitch.play.flightTime ?? 0) <= swipeLimits.maxRelease)
    );
  }

  /**
   * Leaves `attempt` alone, so `goOn` can set the scene again under a finished attempt without
   * losing its outcome.
   */
  private lineUp(kick: WatchKick, flyIn: boolean) {
    const { pitch } = this;
    const { defence, scale } = keeperOfReplay(kick.replay);
    pitch.rewind();
    pitch.cast(kick);
    pitch.play.begin('keeper', { defence, flyIn });
    pitch.play.setKeeperScale(scale);
  }

  start(kick: WatchKick) {
    const { play } = this.pitch;
    const aimLeft = kick.items?.length ? aimSeconds.withItems : aimSeconds.plain;
    this.attempt = { kick, phase: 'aim', outcome: null, aimLeft, target: null };
    this.lineUp(kick, true);
    play.keeperOpen = true;
    // Passed as a function, so that the answer follows the phase at the moment it is asked for.
    play.keeperTakes = () => this.canDiveNow;
    this.pitch.useItems(kick);
    this.onState(this.attempt);
  }

  /** Called when the pitch is the viewer's again: a kick that had no outcome yet is taken anew. */
  goOn() {
    if (this.attempt?.outcome) this.lineUp(this.attempt.kick, false);
    else this.retry();
  }

  retry() {
    if (this.attempt) this.start(this.attempt.kick);
  }

  update(dt: number) {
    const { attempt } = this;
    if (attempt?.phase !== 'aim') return;
    // With 0.85 s and steps of 0.1 s, the ninth step goes below zero and starts the run-up.
    attempt.aimLeft -= dt;
    if (attempt.aimLeft > 0) return;
    attempt.phase = 'runUp';
    this.pitch.play.restartKeeperSwipe();
    this.pitch.play.startRunUp(attempt.kick.replay.contactClip, keeperRunUpSeconds);
  }

  /**
   * A dive that is chosen during the run-up waits for the kick. One that comes after the outcome is only shown.
   */
  onKeeperSwipe(swiped: GoalPoint) {
    const { attempt } = this;
    const { play } = this.pitch;
    // After the outcome a viewer who hasn't dived yet may still do so. The stored outcome doesn't
    // change.
    const late = attempt?.phase === 'decided' && !attempt.target;
    if (!attempt || !(late || this.canDiveNow)) return;
    attempt.target = clampDiveTarget(swiped);
    // During the run-up this plan isn't used: only the target is kept, and `onFootAtBall` plans
    // the dive again from time 0. In flight, the time already gone goes into the plan.
    const dive = planKeeperDive(attempt.target, play.inGoal.defence, play.flightTime ?? 0);
    if (late) play.lateDive(dive);
    else if (attempt.phase === 'flight') play.setDive(dive);
  }

  onFootAtBall() {
    const { attempt } = this;
    if (attempt?.phase !== 'runUp') return;
    const { play } = this.pitch;
    const { shot, woodwork3d } = attempt.kick.replay;
    attempt.phase = 'flight';
    play.launch(shot, {
      dive: attempt.target && planKeeperDive(attempt.target, play.inGoal.defence, 0),
      woodwork3d: woodwork3d === true,
    });
  }

  onDecided() {
    const { attempt } = this;
    if (attempt?.phase !== 'flight') return;
    const outcome = this.pitch.play.flightBall?.outcome;
    attempt.phase = 'decided';
    // Whatever is neither a save nor a goal counts as a miss, a missing outcome too.
    attempt.outcome = outcome === 'saved' || outcome === 'goal' ? outcome : 'miss';
    // The crowd is on the keeper's side here, so a goal gets the sound of a miss.
    playSound(outcome === 'goal' ? 'crowdMiss' : 'crowdGoal');
    this.onState(attempt);
  }

  exit() {
    // `rewind` in the player calls this on each jump; without an attempt it must not quiet the
    // pitch or report a state.
    if (!this.attempt) return;
    // Cleared before the report below, so that `active` is already false for whoever listens.
    this.attempt = null;
    this.pitch.play.quiet();
    this.pitch.fx.reset();
    this.onState(null);
  }
}
