/*
 * Joins the replay bar, the practice mode and the control that sends the recorded messages. Taps
 * on the bar either change a setting and repaint, or jump to a kick. A jump first clears practice,
 * playback, pitch and HUD through `rewind`, and only then has the messages sent again. The board
 * reports each round back, so `index` follows the running replay as well as the jumps.
 */
import { clamp } from '../../../base/numbers.ts';
import type { WatchHud } from '../hud/hud.ts';
import type { WatchPitch } from '../live/pitch.ts';
import type { Playback } from '../live/playback.ts';
import { replayBar } from './bar.ts';
import { PracticeSave } from './practice.ts';
import { practiceBar } from './practice-bar.ts';
import type { ReplayControl, ReplayKick } from './source.ts';

/**
 * The speed button goes through these in order: from the starting 1 to 1.5, then 2. After the last
 * one the lookup finds nothing and falls back to 0.5.
 */
export const REPLAY_SPEEDS = [0.5, 1, 1.5, 2];

type Parts = {
  control: ReplayControl;
  playback: Playback;
  pitch: WatchPitch;
  hud: WatchHud;
  ready(): boolean;
};

/**
 * The viewer's control of a replay: its speed, the place in it, the free camera, and their own try as the keeper.
 */
export class ReplayPlayer {
  readonly practice: PracticeSave;
  paused = false;
  speed = 1;
  private readonly parts: Parts;
  private readonly bar: ReturnType<typeof replayBar>;
  /** Which kick is shown; null before the first one. */
  private index: number | null = null;
  /** Whether the free camera was on before the viewer began to practise, so that it can be on again afterwards. */
  private wasFree = false;

  constructor(parts: Parts) {
    const { hud, pitch, control } = parts;
    // Wraps a change of setting so that the bar is repainted right after it.
    const painting = (change: () => unknown) => () => {
      change();
      this.paint();
    };
    this.parts = parts;
    this.bar = replayBar({
      // On the first kick, or before it, this asks for -1, which `seek` clamps to 0.
      previous: () => this.seek((this.index ?? 0) - 1),
      togglePause: painting(() => (this.paused = !this.paused)),
      next: () => this.next(),
      cycleSpeed: painting(
        () => (this.speed = REPLAY_SPEEDS[REPLAY_SPEEDS.indexOf(this.speed) + 1] ?? REPLAY_SPEEDS[0]),
      ),
      toggleFreeCam: painting(() => pitch.camera.setFree(!pitch.camera.free.active)),
      practise: () => this.practise(),
    });
    const practiceView = practiceBar({
      back: () => this.backFromPractice(),
      retry: () => this.practice.retry(),
      goOn: () => this.seek((this.index ?? 0) + 1),
    });
    this.practice = new PracticeSave(pitch, state => {
      hud.el.classList.toggle('practicing', state !== null);
      practiceView.show(state);
    });
    hud.el.append(this.bar.el, this.bar.hint, practiceView.el);
    hud.again = () => this.again();
    hud.board.onRound(({ kick }) => {
      // Looked up by the kick's number in the recording, not by counting rounds, so it stays right
      // after a jump. An unknown number leaves the index as it was.
      const index = control.kicks.findIndex(({ round }) => round.kick === kick);
      if (index >= 0) this.index = index;
      this.paint();
    });
    this.paint();
  }

  /**
   * Before the first kick this is already the first one, so practice can start from there. It is
   * undefined only when there is no such kick.
   */
  private get current(): ReplayKick | undefined {
    return this.parts.control.kicks[this.index ?? 0];
  }

  paint() {
    const { control, pitch } = this.parts;
    const { paused, speed, current } = this;
    this.bar.paint({
      paused,
      speed,
      kick: this.index === null ? 0 : this.index + 1,
      totalKicks: control.kicks.length,
      freeCam: pitch.camera.free.active,
      myKeep:
        control.mySide !== undefined && current !== undefined && control.mySide !== current.kick.shooter,
    });
  }

  /**
   * Also ends a pause, so each jump and restart plays on at once.
   */
  private rewind(kicksShown: number) {
    const { playback, pitch, hud } = this.parts;
    this.practice.exit();
    this.paused = false;
    playback.startOver(kicksShown);
    pitch.rewind();
    hud.rewind();
  }

  private again() {
    this.rewind(0);
    // Cleared before the messages are sent, so that a round they bring up can set it again.
    this.index = null;
    this.parts.control.restart();
    this.paint();
  }

  private seek(wanted: number) {
    const { control, playback, hud, ready } = this.parts;
    // With no kicks the upper limit below would be -1.
    if (control.kicks.length === 0) return;
    const index = clamp(wanted, 0, control.kicks.length - 1);
    this.rewind(index);
    this.index = index;
    control.seekKick(index);
    // `seekKick` sends no welcome message, unlike `restart`, so the standing before this kick is
    // put on the board here.
    hud.board.set(control.kicks[index].before, false);
    if (ready()) playback.act();
    this.paint();
  }

  private next() {
    const { control, playback, hud } = this.parts;
    const next = (this.index ?? 0) + 1;
    // Past the last kick there is nothing to jump to, so the current one is cut short instead: of
    // ten kicks, index 9 gives 10, which isn't below 10.
    if (next < control.kicks.length) return this.seek(next);
    this.paused = false;
    playback.cutShort();
    hud.clearBand();
    this.paint();
  }

  private practise() {
    const { pitch, hud, ready } = this.parts;
    const { current } = this;
    // The check for a running practice also protects `wasFree`: a second start would store false,
    // because the first has turned the free camera off.
    if (!current || !ready() || this.practice.active) return;
    this.wasFree = pitch.camera.free.active;
    pitch.camera.setFree(false);
    pitch.clear();
    hud.rewind();
    hud.board.setWind(current.round);
    this.practice.start(current.kick);
    this.paint();
  }

  private backFromPractice() {
    const { pitch } = this.parts;
    // Kept aside because `seek` ends the pause on its way through `rewind`.
    const { paused } = this;
    this.seek(this.index ?? 0);
    this.paused = paused;
    pitch.camera.place(0);
    pitch.camera.setFree(this.wasFree);
    this.paint();
  }
}
