import type { Group, Object3D, PerspectiveCamera } from 'three';
import type { ShotReplay, VarCheck } from '../../sim/index.ts';
import { playSound } from '../../sound/sounds.ts';
import { type VarCue, VarDirector, type VarFrame } from './director.ts';
import { type VarTrack, varReplayTrack } from './replay-track.ts';
import { VarHud } from './var-hud.ts';
import { VarScene } from './var-scene.ts';

type Pitch = {
  group: Group;
  camera: PerspectiveCamera;
  ball: Object3D;
  figures: readonly Object3D[];
  /** Called when the live picture gives way to the ball on the line. */
  onIsolate(): void;
};

export type ReviewWish = {
  check: VarCheck;
  replay: ShotReplay;
  /** Where its words are shown. */
  host: HTMLElement;
  onCue?(cue: VarCue): void;
  /** Called only for a review that has run to its end. */
  onOver(): void;
};

/** The review of a close call: shows the ball on the line, and whether it was a goal. */
export class KickReview {
  private readonly pitch: Pitch;
  private readonly scene: VarScene;
  private readonly director = new VarDirector();
  private shown: (ReviewWish & { track: VarTrack; hud: VarHud }) | null = null;

  constructor(pitch: Pitch) {
    this.pitch = pitch;
    this.scene = new VarScene(pitch.group);
  }

  get running() {
    return this.shown !== null;
  }
  /** Whether the review has taken the live kick's place on the screen. */
  get inIsolatedVar() {
    return this.scene.inIsolatedVar;
  }
  get ownsCamera() {
    return this.scene.varCameraActive;
  }

  start(wish: ReviewWish) {
    this.stop();
    this.shown = { ...wish, track: varReplayTrack(wish.replay, wish.check), hud: new VarHud(wish.host) };
    this.director.start(wish.check, this.pitch.camera);
  }

  /** Skips the rest of the verdict. Before the verdict it does nothing. */
  skip() {
    this.director.skip();
  }

  step(dt: number) {
    const { shown } = this;
    const frame = shown && this.director.step(dt);
    if (!shown || !frame) return;
    for (const cue of frame.cues) {
      if (cue === 'whistle') playSound('varWhistle');
      if (cue === 'scan') playSound('varScan');
      if (cue === 'return-live') this.returnLive();
      shown.onCue?.(cue);
    }
    this.pose(frame, shown);
    shown.hud.update(frame, shown.check);
    if (frame.active) return;
    this.stop();
    shown.onOver();
  }

  stop() {
    if (!this.shown) return;
    this.shown.hud.destroy();
    this.shown = null;
    this.director.stop();
    this.returnLive();
  }

  dispose() {
    this.stop();
    this.scene.dispose();
  }

  private returnLive() {
    this.scene.exitIsolatedVarReplay();
    this.scene.releaseVarCamera(this.pitch.camera);
  }

  private pose(frame: VarFrame, { track, check }: { track: VarTrack; check: VarCheck }) {
    const { scene, pitch } = this;
    if (frame.sceneMode === 'var-replay') {
      if (!scene.inIsolatedVar) pitch.onIsolate();
      scene.enterIsolatedVarReplay(pitch.ball, pitch.figures);
      const ball = track.sample(frame.replaySimTime);
      scene.poseIsolatedVarReplay(ball, check, frame.laserMode, frame.scanProgress, frame.showGroundCircle);
    }
    if (frame.ownsCamera)
      scene.applyVarCamera(pitch.camera, frame.cameraPos, frame.cameraQuat, frame.cameraFov);
  }
}
