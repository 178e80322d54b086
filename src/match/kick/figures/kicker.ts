import type { Object3D } from 'three';
import { clamp } from '../../../base/numbers.ts';
import { AnimatedFigure } from '../../../items/figure/figure.ts';
import type { PlayerModel } from '../../../items/figure/player-models.ts';
import { playSound } from '../../../sound/sounds.ts';
import { standPoses } from '../../../world/camera/presets.ts';
import { ClipSet, playAnchored } from './clip-set.ts';

/** From which side the player watches the kick. */
export type KickRole = 'shooter' | 'keeper';

/** Seconds into each kick clip at which the foot meets the ball. */
export const kickContactTimes: Readonly<Record<string, number>> = {
  st_shoot_00: 1.504,
  st_shoot_01: 1.54,
  st_shoot_02: 1.504,
  st_shoot_timeup_l: 1.5,
  st_shoot_gkside: 0.421,
  st_shoot_gkside_timeup: 0.408,
};

const kickClips = ['st_shoot_00', 'st_shoot_01', 'st_shoot_02'];
const shortKickFade = 0.1;

/** The shooter: waits, runs up, kicks, and looks after the ball. */
export class KickerFigure {
  readonly figure: AnimatedFigure;
  readonly clips: ClipSet;
  private view: KickRole = 'shooter';
  private kicking = false;
  private holding = false;
  private soundDone = false;
  private contact = 0;

  constructor(model: PlayerModel) {
    this.figure = new AnimatedFigure(model);
    this.clips = new ClipSet(this.figure, model);
    this.reset();
  }

  get group(): Object3D {
    return this.figure.root;
  }
  get reachedBall() {
    return this.kicking && this.clips.time >= this.contact;
  }
  get contactTime() {
    return this.contact;
  }

  /** The ordinary run-up, in one of its three kinds. */
  kick(index: number, from = 0, fade?: number): boolean {
    const name = kickClips[clamp(Math.floor(index) || 0, 0, 2)];
    return this.kickClip(name, kickContactTimes[name], from, fade);
  }

  /** The short kick that is seen from behind the goal. */
  kickShort(secondsToContact: number, timeUp = false): boolean {
    const slipping = timeUp && this.clips.has('st_shoot_gkside_timeup');
    const name = slipping ? 'st_shoot_gkside_timeup' : 'st_shoot_gkside';
    const contact = kickContactTimes[name];
    return this.kickClip(name, contact, Math.max(0, contact - Math.max(0, secondsToContact)), shortKickFade);
  }

  /**
   * Plays a kick from `from` seconds in. One that doesn't start at its beginning has no fade unless one is asked
   * for.
   */
  kickClip(name: string, contact: number, from = 0, fade = from > 0 ? 0 : shortKickFade): boolean {
    const start = Math.min(Math.max(0, from), contact);
    if (!this.clips.play(name, { fade, from: start, restart: true })) return false;
    this.contact = contact;
    this.kicking = true;
    this.holding = false;
    this.soundDone = false;
    return true;
  }

  /** Freezes the kick once the foot is at the ball. */
  hold() {
    this.holding = true;
  }

  release() {
    if (!this.holding) return;
    this.holding = false;
    this.sound();
  }

  reset(view: KickRole = this.view) {
    this.view = view;
    this.kicking = false;
    this.holding = false;
    this.soundDone = false;
    const { position, yaw } = standPoses[view];
    this.group.position.set(...position);
    this.group.rotation.set(0, yaw, 0);
    this.clips.play('st_ready', { loop: true, restart: true });
  }

  /** Plays a reaction where the figure stands. */
  react(clip: string, anchorBone: string, fade = 0): boolean {
    if (!this.clips.has(clip)) return false;
    if (this.clips.playing === clip) return true;
    this.kicking = false;
    this.holding = false;
    playAnchored(this.figure, anchorBone, () => this.clips.play(clip, { fade }));
    return true;
  }

  update(dt: number) {
    if (!this.holding) {
      this.clips.update(dt);
      this.sound();
      return;
    }
    const left = this.contact - this.clips.time;
    if (left <= 0) return;
    this.clips.update(Math.min(dt, left));
    if (this.clips.time >= this.contact - 1e-6) this.clips.setTime(this.contact);
  }

  private sound() {
    if (!this.reachedBall || this.soundDone) return;
    this.soundDone = true;
    playSound('kick');
  }
}
