/*
 * Drives a VAR replay over the practice stage, frame by frame. Starting it holds the stage's
 * outcome, builds a ball track from the kick's replay data and sets the director going. After that
 * the caller's steps pull frames from the director and hand each one to the sounds, the stage and
 * the HUD. The first frame that is no longer active ends the review and reports the kick to the
 * owner.
 */
import { type VarCue, VarDirector, type VarFrame } from '../../../match/review/director.ts';
import { type VarTrack, varReplayTrack } from '../../../match/review/replay-track.ts';
import { VarHud } from '../../../match/review/var-hud.ts';
import type { VarCheck } from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import type { KickInfo, PracticeMatch } from './stage.ts';

/**
 * Upper bound for one step: a dt of 0.5 after a stall moves the replay on by 0.1, and a negative
 * dt by 0.
 */
const longestStep = 0.1;

export type ReviewedKick = { check: VarCheck; yours: boolean };

/** The review of a close call: stops the match, shows the ball on the line, and says what it was. */
export class KickReview {
  private readonly stage: PracticeMatch;
  private readonly director = new VarDirector();
  private readonly hud: VarHud;
  private readonly onOver: (kick: ReviewedKick) => void;
  private running: (ReviewedKick & { track: VarTrack }) | null = null;

  constructor(stage: PracticeMatch, host: HTMLElement, onOver: (kick: ReviewedKick) => void) {
    this.stage = stage;
    this.hud = new VarHud(host);
    this.onOver = onOver;
  }

  get isRunning() {
    return this.running !== null;
  }

  start(check: VarCheck, replay: KickInfo['replay'], yours: boolean) {
    this.stage.setVarHold(true);
    this.running = { check, yours, track: varReplayTrack(replay, check) };
    this.director.start(check, this.stage.cameraSnapshot());
  }

  step(dt: number) {
    const { running } = this;
    if (!running) return;
    const frame = this.director.step(Math.min(longestStep, Math.max(0, dt)));
    if (!frame) return;
    const { check, yours } = running;
    // Good means good for the player: a goal when the shot was yours, or no goal when it was the
    // robot's (false === false).
    for (const cue of frame.cues) this.play(cue, check.isGoal === yours);
    this.pose(frame, running);
    this.hud.update(frame, check);
    if (frame.active) return;
    // Ended before reporting, so that `isRunning` is already false when the callback runs.
    this.end();
    this.onOver({ check, yours });
  }

  /** Gives the pitch back, and the outcome its full time on show. */
  end() {
    // Letting go of the hold sets the outcome's age back to 0, so a second call, as from
    // `destroy`, must not get that far.
    if (!this.running && !this.director.isActive) return;
    this.running = null;
    this.director.stop();
    this.hud.hide();
    this.stage.exitIsolatedVarReplay();
    this.stage.releaseVarCamera();
    this.stage.setVarHold(false);
  }

  destroy() {
    this.end();
    this.hud.destroy();
  }

  private play(cue: VarCue, good: boolean) {
    if (cue === 'whistle') playSound('varWhistle');
    if (cue === 'scan') playSound('varScan');
    if (cue === 'verdict') playSound(good ? 'varGoal' : 'varNoGoal', { volume: good ? 1 : 0.75 });
  }

  private pose(frame: VarFrame, { track, check }: { track: VarTrack; check: VarCheck }) {
    const { stage } = this;
    if (frame.sceneMode === 'var-replay') {
      const ball = track.sample(frame.replaySimTime);
      stage.enterIsolatedVarReplay();
      stage.poseIsolatedVarReplay(ball, check, frame.laserMode, frame.scanProgress, frame.showGroundCircle);
    }
    // The pitch and camera go back on this cue, while later frames may still feed the HUD.
    if (frame.cues.includes('return-live')) {
      stage.exitIsolatedVarReplay();
      stage.releaseVarCamera();
    }
    if (frame.ownsCamera) stage.applyVarCamera(frame.cameraPos, frame.cameraQuat, frame.cameraFov);
  }
}
