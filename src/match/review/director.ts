/*
 * Works out, step by step, what a goal-line review shows. A caller starts it with a judged ball
 * and the current camera, then calls step with the seconds passed; the elapsed time picks a beat,
 * and that beat's function fills in a frame prepared with live defaults. The director draws and
 * plays nothing itself: picture, camera pose and cues all travel in the frame. After the last
 * frame it keeps its data until stop is called.
 */
import type { PerspectiveCamera, Quaternion, Vector3 } from 'three';
import { clamp01, smoothstep } from '../../base/numbers.ts';
import type { VarCheck } from '../../sim/index.ts';
import { type CameraPose, varCameraPose, wideFov } from './line-camera.ts';

/** How many seconds each part of a review takes, in order. The parts are called beats. */
export const varTiming = {
  whistleFreeze: 0.58,
  wipeIn: 0.38,
  slowmoReplay: 1,
  freezeScan: 1,
  verdictReveal: 1.25,
  wipeOut: 0.36,
};
export type VarTiming = typeof varTiming;

/**
 * The order here is the order of the review, since start times are sums over the entries before.
 * With the default timing the beats begin at 0, 0.58, 0.96, 1.96, 2.96 and 4.21 s, and the end is
 * at 4.57 s.
 */
const beats = [
  { name: 'whistle-freeze', key: 'whistleFreeze', cue: 'whistle' },
  { name: 'wipe-in', key: 'wipeIn', cue: 'wipe-in' },
  { name: 'slowmo-replay', key: 'slowmoReplay', cue: null },
  { name: 'freeze-scan', key: 'freezeScan', cue: 'scan' },
  { name: 'verdict-reveal', key: 'verdictReveal', cue: 'verdict' },
  { name: 'wipe-out', key: 'wipeOut', cue: null },
] as const;

export type VarBeat = (typeof beats)[number]['name'];
/**
 * "return-live" belongs to no beat's start; it comes in the middle of the closing wipe.
 */
export type VarCue = NonNullable<(typeof beats)[number]['cue']> | 'return-live';

/** One step of a review: what to show, from where, and what happens now. */
export type VarFrame = {
  /** false on the last frame. */
  active: boolean;
  beat: VarBeat;
  sceneMode: 'live' | 'var-replay';
  /** Through the beat, 0 to 1. */
  beatProgress: number;
  elapsed: number;
  totalDuration: number;
  /** Seconds into the ball's flight at which to show the replayed ball. */
  replaySimTime: number;
  wipeAlpha: number;
  wipePhase: 'none' | 'in' | 'out';
  scanProgress: number;
  letterbox: number;
  verdictRevealed: boolean;
  canSkip: boolean;
  showGroundCircle: boolean;
  laserMode: 'scan' | 'verdict';
  /**
   * When false, the camera fields merely repeat the view from which the review began.
   */
  ownsCamera: boolean;
  cameraPos: Vector3;
  cameraQuat: Quaternion;
  cameraFov: number;
  /**
   * What begins on this very step; a cue isn't repeated on later frames of the same review.
   */
  cues: VarCue[];
};

/** The part of a camera that a review begins from and returns to. */
export type CameraView = Pick<PerspectiveCamera, 'position' | 'quaternion' | 'fov'>;

/**
 * Seconds of flight, not of screen time: the replay stretches them to a much longer stretch of the
 * review.
 */
const replayedSeconds = 0.19;
const earliestReplay = 0.02;
const closeFov = 23.5;
const closeScale = 0.92;
const swing = (18 * Math.PI) / 180;
const freezeZoomDeg = 2.2;
/**
 * The share of the scan done during slow motion; the freeze takes it from there to 1, so the laser
 * doesn't jump between the beats.
 */
const scanInReplay = 0.42;

const easeOut = (value: number) => 1 - (1 - clamp01(value)) ** 3;

/** Leads a goal-line review from the whistle to the return of the live picture. */
export class VarDirector {
  private info: VarCheck | null = null;
  private from: CameraPose | null = null;
  private timing: VarTiming = varTiming;
  private running = false;
  private elapsed = 0;
  private lastBeat: VarBeat | null = null;
  private returned = false;

  get isActive() {
    return this.running;
  }
  get currentInfo() {
    return this.info;
  }
  /** The rest can be skipped once the verdict is out. */
  get canSkip() {
    // Stays true during the closing wipe, where skip itself refuses.
    return this.running && this.elapsed >= this.startOf('verdict-reveal');
  }

  start(check: VarCheck, { position, quaternion, fov }: CameraView, timing: VarTiming = varTiming) {
    this.stop();
    this.running = true;
    this.elapsed = 0;
    this.info = check;
    // Copies, because the live camera is moved during the review while this view must stay as it
    // was.
    this.from = { pos: position.clone(), quat: quaternion.clone(), fov };
    this.timing = { ...timing };
  }

  skip(): boolean {
    const wipeOut = this.startOf('wipe-out');
    // Once the wipe has begun, setting the time to its start would turn the review back.
    if (!this.canSkip || this.elapsed >= wipeOut) return false;
    this.elapsed = wipeOut;
    return true;
  }

  stop() {
    this.running = false;
    this.info = null;
    this.from = null;
    this.lastBeat = null;
    this.returned = false;
  }

  /** null when no review has been started. */
  step(dt: number): VarFrame | null {
    const { info, from } = this;
    if (!info || !from) return null;
    const total = this.startOf(null);
    // A negative step counts as zero, and a very long one stops at the end instead of running past
    // it.
    this.elapsed = Math.min(total, this.elapsed + Math.max(0, dt));

    const { name, progress } = this.beatNow();
    const frame: VarFrame = {
      active: true,
      beat: name,
      sceneMode: 'live',
      beatProgress: clamp01(progress),
      elapsed: this.elapsed,
      totalDuration: total,
      replaySimTime: this.replayStart(info),
      wipeAlpha: 0,
      wipePhase: 'none',
      scanProgress: 0,
      letterbox: 1,
      verdictRevealed: false,
      canSkip: false,
      showGroundCircle: false,
      laserMode: 'scan',
      ownsCamera: true,
      cameraPos: from.pos.clone(),
      cameraQuat: from.quat.clone(),
      cameraFov: from.fov,
      cues: [],
    };
    // Must run before the lines below, which read the wipe, the verdict flag and the scene mode
    // that it sets.
    this.fill[name](frame, progress, info, from);
    frame.wipeAlpha = clamp01(frame.wipeAlpha);
    frame.canSkip = frame.verdictRevealed;
    frame.cues = this.cuesOf(frame);
    // The small tolerance lets a sum of many steps that falls a hair short still count as the end.
    if (this.elapsed >= total - 0.00001) {
      this.running = false;
      frame.active = false;
    }
    return frame;
  }

  private readonly fill: Record<
    VarBeat,
    (frame: VarFrame, progress: number, info: VarCheck, from: CameraPose) => void
  > = {
    'whistle-freeze': (frame, progress, _, from) => {
      // Narrows the view by 2.2 degrees in all; the first half of the next wipe holds that value,
      // so the picture doesn't jump.
      frame.cameraFov = from.fov - freezeZoomDeg * easeOut(progress);
      frame.letterbox = smoothstep(progress * 2.2);
    },
    'wipe-in': (frame, progress, info, from) => {
      frame.wipePhase = 'in';
      // Half a sine wave: 0 at both ends and 1 in the middle, where the scene changes behind the
      // full wipe.
      frame.wipeAlpha = Math.sin(Math.PI * progress);
      if (progress < 0.5) {
        frame.cameraFov = from.fov - freezeZoomDeg;
        return;
      }
      this.showReplay(frame, varCameraPose(info.atVar, wideFov), this.replayTime(info));
    },
    'slowmo-replay': (frame, progress, info) => {
      this.showReplay(frame, varCameraPose(info.atVar, wideFov), this.replayTime(info));
      frame.scanProgress = scanInReplay * progress;
    },
    'freeze-scan': (frame, progress, info) => {
      const share = smoothstep(progress);
      const wide = varCameraPose(info.atVar, wideFov);
      const close = varCameraPose(info.atVar, closeFov, 0, closeScale);
      // lerp and slerp change the wide pose in place, which is fine because both poses are built
      // anew on each step.
      const pose = {
        pos: wide.pos.lerp(close.pos, share),
        quat: wide.quat.slerp(close.quat, share),
        fov: wideFov + (closeFov - wideFov) * share,
      };
      this.showReplay(frame, pose, info.tVar);
      frame.scanProgress = scanInReplay + (1 - scanInReplay) * progress;
    },
    'verdict-reveal': (frame, progress, info) => {
      this.showVerdict(frame, info, smoothstep(progress));
    },
    'wipe-out': (frame, progress, info) => {
      if (progress < 0.5) {
        // A full swing holds the camera where the verdict beat left it, until the wipe covers the
        // change.
        this.showVerdict(frame, info, 1);
      } else {
        frame.ownsCamera = false;
        // The bars open over the second half: 1 at progress 0.5, 0.5 at 0.75 and 0 at the end.
        frame.letterbox = Math.max(0, 1 - 2 * (progress - 0.5));
        frame.scanProgress = 1;
        frame.verdictRevealed = true;
      }
      frame.wipePhase = 'out';
      frame.wipeAlpha = Math.sin(Math.PI * progress);
    },
  };

  private showReplay(frame: VarFrame, { pos, quat, fov }: CameraPose, replaySimTime: number) {
    frame.sceneMode = 'var-replay';
    frame.showGroundCircle = true;
    frame.replaySimTime = replaySimTime;
    frame.cameraPos = pos;
    frame.cameraQuat = quat;
    frame.cameraFov = fov;
  }

  private showVerdict(frame: VarFrame, info: VarCheck, swung: number) {
    this.showReplay(frame, varCameraPose(info.atVar, closeFov, swung * swing, closeScale), info.tVar);
    frame.scanProgress = 1;
    frame.verdictRevealed = true;
    frame.laserMode = 'verdict';
  }

  private cuesOf({ beat, sceneMode }: VarFrame): VarCue[] {
    const cues: VarCue[] = [];
    const entry = beats.find(({ name }) => name === beat)!.cue;
    // Only the beat reached by this step gives its cue, so beats leapt over in one long step stay
    // silent.
    if (beat !== this.lastBeat && entry) cues.push(entry);
    this.lastBeat = beat;
    if (beat === 'wipe-out' && sceneMode === 'live' && !this.returned) {
      this.returned = true;
      cues.push('return-live');
    }
    return cues;
  }

  /** Seconds at which a beat begins; null gives the end of the review. */
  private startOf(beat: VarBeat | null): number {
    let start = 0;
    for (const { name, key } of beats) {
      // null matches no name, so the loop then adds up all the beats.
      if (name === beat) break;
      start += this.timing[key];
    }
    return start;
  }

  private beatNow(): { name: VarBeat; progress: number } {
    // Searches from the back for the latest beat already begun; the copy is needed because reverse
    // works in place.
    const now = [...beats].reverse().find(({ name }) => this.elapsed >= this.startOf(name)) ?? beats[0];
    // The lower bound prevents a division by zero for a beat of no length.
    const length = Math.max(0.01, this.timing[now.key]);
    return { name: now.name, progress: (this.elapsed - this.startOf(now.name)) / length };
  }

  private replayStart({ tVar }: VarCheck) {
    // A ball judged at 1 s is replayed from 0.81 s; one judged at 0.1 s would start below zero and
    // begins at 0.02 s instead.
    return Math.max(earliestReplay, tVar - replayedSeconds);
  }

  /** The last moments of the flight, stretched from the middle of the wipe to the end of the slow motion. */
  private replayTime(info: VarCheck): number {
    const from = this.timing.whistleFreeze + this.timing.wipeIn / 2;
    const span = Math.max(0.01, this.startOf('freeze-scan') - from);
    const start = this.replayStart(info);
    // With default timing and a ball judged at 1 s, the replay runs from 0.77 to 1.96 s of the
    // review. At 1.365 s it is half done and shows the flight at 0.905 s.
    return start + (info.tVar - start) * clamp01((this.elapsed - from) / span);
  }
}
