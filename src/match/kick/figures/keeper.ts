/*
 * Poses the keeper from the simulation's dive and catch, and plays reactions once the kick is
 * decided. `setDive` and `holdBall` only store what `update` reads on the next frame. There a
 * reaction comes before a held ball, and a held ball before the dive. Simulated poses depend on
 * the flight's time, not on elapsed frames, so the same time gives the same body. `reset` ends a
 * reaction or a catch and returns the keeper to the ready pose.
 */
import { type Object3D, Vector3 } from 'three';
import { AnimatedFigure } from '../../../items/figure/figure.ts';
import type { PlayerModel } from '../../../items/figure/player-models.ts';
import {
  type GoalPoint,
  heldBallPoseAt,
  type KeeperDive,
  keeperClipName,
  keeperPoseAt,
} from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import { originPose } from '../../../world/camera/presets.ts';
import { ClipSet, playAnchored } from './clip-set.ts';
import { KeeperSeeThrough } from './see-through.ts';

const readyClip = 'gk_ready';
const readyFade = 0.1;
const [originX, originY, originZ] = originPose.position;

/** The keeper. While the ball flies, the figure shows exactly the body that the ball can meet. */
export class KeeperFigure {
  readonly figure: AnimatedFigure;
  readonly clips: ClipSet;
  readonly seeThrough: KeeperSeeThrough;
  /** Holds the ready pose at its first frame. */
  still = false;
  private dive: KeeperDive | null = null;
  /**
   * The dive whose jump has already sounded. It is compared by identity, so callers should pass
   * the same object throughout a dive.
   */
  private jumped: KeeperDive | null = null;
  private caughtAt: number | null = null;
  private reacting = false;
  /**
   * Refreshed by `update` while the ball is held, so it is meaningful only after an update that
   * follows the catch.
   */
  private readonly heldBall = new Vector3();

  constructor(model: PlayerModel) {
    this.figure = new AnimatedFigure(model);
    this.clips = new ClipSet(this.figure, model);
    this.seeThrough = new KeeperSeeThrough(this.figure.root);
    // Comes last because it uses the figure, the clips and `seeThrough`.
    this.reset();
  }

  get group(): Object3D {
    return this.figure.root;
  }
  get holding() {
    return this.caughtAt !== null;
  }
  get isReacting() {
    return this.reacting;
  }

  reset() {
    this.dive = null;
    this.jumped = null;
    this.caughtAt = null;
    this.reacting = false;
    this.still = false;
    this.seeThrough.close();
    this.place(0, { s: 0, h: 0 });
    this.clips.play(readyClip, { loop: true, restart: true });
  }

  react(clip: string, anchorBone: string): boolean {
    // Checked before anything moves, so a missing clip leaves the keeper as it was.
    if (!this.clips.has(clip)) return false;
    if (this.reacting && this.clips.playing === clip) return true;
    playAnchored(this.figure, anchorBone, () => {
      // Straightening up belongs inside the change: `playAnchored` then includes it when it
      // measures how far the pelvis moved, and corrects x and z.
      this.group.rotation.set(0, originPose.yaw, 0);
      this.group.position.y = 0;
      this.clips.play(clip);
    });
    this.reacting = true;
    return true;
  }

  setDive(dive: KeeperDive | null) {
    this.dive = dive;
  }

  /** Only the first catch counts. */
  holdBall(caughtAt: number) {
    this.caughtAt ??= caughtAt;
  }

  heldBallCenter(out: Vector3): Vector3 {
    return out.copy(this.heldBall);
  }

  /** The pose follows from `t`, the flight's time. Only a keeper who stands ready or reacts goes by `dt`. */
  update(t: number, dt: number) {
    if (this.reacting) {
      // The group isn't placed here, as that would undo the anchored position.
      this.clips.update(dt);
      return;
    }
    if (this.caughtAt !== null) {
      const { clip, time, roll, feet, ball } = heldBallPoseAt(this.dive, this.caughtAt, t);
      this.show(clip, time, false);
      this.place(roll, feet);
      this.heldBall.set(originX + ball.x, ball.y, originZ + ball.z);
      return;
    }
    const { clip, time, loop, roll, feet } = keeperPoseAt(this.dive, t);
    if (clip === 'ready') {
      // Repeated calls don't restart the clip; the fade applies only when another clip was
      // playing.
      this.clips.play(readyClip, { loop: true, fade: readyFade });
      if (this.still) this.clips.setTime(0);
      else this.clips.update(dt);
      this.place(0, feet);
      return;
    }
    // True once per dive object, on the first frame that is no longer the ready pose.
    if (this.dive !== this.jumped) {
      this.jumped = this.dive;
      playSound('keeperJump', { volume: this.dive?.kind === 'full' ? 1 : 0.5 });
    }
    this.show(keeperClipName(clip), time, loop);
    this.place(roll, feet);
  }

  private show(clip: string, time: number, loop: boolean) {
    // `play` changes nothing while the clip is already on, and `setTime` then sets the exact
    // moment. The clip must exist, since `setTime` acts on whichever one is current.
    this.clips.play(clip, { loop });
    this.clips.setTime(time);
  }

  private place(roll: number, feet: GoalPoint) {
    // The roll turns the body about z, in the plane of the goal. `feet.s` shifts it sideways and
    // `feet.h` upward from the origin pose, while the depth stays fixed.
    this.group.rotation.set(0, originPose.yaw, roll);
    this.group.position.set(originX + feet.s, originY + feet.h, originZ);
  }
}
