import { createSignal } from '../../base/signal.ts';
import type { AppContext } from '../../shell/context.ts';
import { keeperSwipeToDive, type SwipePoint } from '../../sim/index.ts';
import { keeperView } from '../../world/camera/presets.ts';
import { KickStage } from '../kick/stage.ts';
import type { MissedShot } from '../kick/swipes/swipe-readers.ts';
import { noPlayEvents } from './play-events.ts';

type Game = Pick<AppContext, 'scene' | 'play' | 'playerModel' | 'camera' | 'canvas'>;

/** A stage that borrows the pitch from practice, and hands the viewer's swipes on while its owner lets them in. */
export abstract class StandInStage extends KickStage {
  /** Replaced whole by the owner. */
  events = noPlayEvents;
  keeperOpen = false;
  /** Whether a dive would be taken now: only then does the finger leave a trail. */
  keeperTakes = () => false;

  private readonly detached = createSignal();
  readonly onDetach = this.detached.on;

  protected readonly game: Game;
  protected inputOff = false;
  /** From the run-up on. */
  protected kicking = false;
  private open = false;

  constructor(game: Game) {
    super({ ...game, ball: game.play.ball.plainCopy() });
    this.game = game;
    this.group.name = 'online-play';
    this.group.visible = false;
    this.trail.accept = ({ isPrimary }) =>
      this.swipes.reading || (this.keeperSwipes.enabled && isPrimary && this.keeperTakes());
  }

  /** The goal's mouth on the screen; empty while nobody aims at it. */
  abstract get goalBox(): DOMRect;
  /** A moment that deserves every frame. */
  abstract get highAction(): boolean;

  /** Takes the place of the practice stage. */
  attach() {
    const { scene, play } = this.game;
    scene.add(this.group);
    play.group.removeFromParent();
    play.standIn = this;
    this.active = true;
    this.inputOff = false;
  }

  detach() {
    const { scene, play } = this.game;
    this.stop();
    this.events = noPlayEvents;
    this.group.visible = false;
    this.group.removeFromParent(); // Even unseen, its figures would have every bone put in place for each frame.
    if (play.standIn === this) play.standIn = null;
    if (play.active) scene.add(play.group);
    this.detached.tell();
  }

  override stop() {
    super.stop();
    this.closeInput();
  }

  /** No more input until the next kick begins. */
  quiet() {
    this.inputOff = true;
    this.closeInput();
  }

  // --- Input --------------------------------------------------------------------------------------------------

  get shooterOpen() {
    return this.open;
  }
  set shooterOpen(open: boolean) {
    this.open = open;
    this.switchReaders();
  }

  restartKeeperSwipe() {
    this.keeperSwipes.restart();
  }

  private closeInput() {
    this.keeperOpen = false;
    this.shooterOpen = false;
    this.trail.clear();
  }

  protected switchReaders() {
    const on = this.active && !this.inputOff;
    this.swipes.watch = on && this.role === 'shooter';
    this.swipes.enabled = this.swipes.watch && this.open && !this.kicking;
    this.keeperSwipes.enabled = on && this.role === 'keeper' && this.keeperOpen;
  }

  protected shotSwipe(points: SwipePoint[]) {
    if (this.active && this.role === 'shooter' && this.open) this.events.shotSwipe(points);
  }

  protected missedShot(why: MissedShot) {
    if (this.active && this.role === 'shooter') this.events.missedShot(why);
  }

  protected keeperSwipe(points: SwipePoint[]) {
    if (!this.active || this.role !== 'keeper' || !this.keeperOpen) return;
    const swipe = keeperSwipeToDive(points, keeperView, this.aspect, null);
    if (swipe) this.events.keeperSwipe(swipe.target, points[points.length - 1].t);
    else this.events.badDive();
  }
}
