import type { AppContext } from '../../shell/context.ts';
import { keeperSwipeToDive, type SwipePoint } from '../../sim/index.ts';
import { keeperView } from '../../world/camera/presets.ts';
import { KickScene } from '../kick/kick-scene.ts';
import { noPlayEvents } from './play-events.ts';

type Game = Pick<AppContext, 'practice' | 'pitch' | 'playerModel' | 'camera' | 'canvas'>;

/** A scene that passes the viewer's swipes on to its owner, while the owner allows them. */
export abstract class OnlineScene extends KickScene {
  /** Set by whoever shows the match. */
  events = noPlayEvents;
  keeperOpen = false;
  /** Whether a dive would be taken now: only then does the finger leave a trail. */
  keeperTakes = () => false;

  protected readonly game: Game;
  protected inputOff = false;
  /** True from the run-up on. */
  protected kicking = false;
  private open = false;

  constructor(game: Game) {
    super({ ...game, ball: game.practice.ball.plainCopy() });
    this.game = game;
    this.group.name = 'online-play';
    this.trail.accept = ({ isPrimary }) =>
      this.swipes.reading || (this.keeperSwipes.enabled && isPrimary && this.keeperTakes());
  }

  override takePitch() {
    super.takePitch();
    this.inputOff = false;
  }

  override ended() {
    super.ended();
    // Otherwise the owner's screen would stay in memory until the next match.
    this.events = noPlayEvents;
    this.keeperTakes = () => false;
  }

  override stop() {
    super.stop();
    this.closeInput();
  }

  /** Takes no more input until the next kick begins. */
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
    this.swipes.enabled = on && this.role === 'shooter' && this.open && !this.kicking;
    this.keeperSwipes.enabled = on && this.role === 'keeper' && this.keeperOpen;
  }

  protected shotSwipe(points: SwipePoint[]) {
    if (this.active && this.role === 'shooter' && this.open) this.events.shotSwipe(points);
  }

  protected keeperSwipe(points: SwipePoint[]) {
    if (!this.active || this.role !== 'keeper' || !this.keeperOpen) return;
    const swipe = keeperSwipeToDive(points, keeperView, this.aspect, null);
    if (swipe) this.events.keeperSwipe(swipe.target);
  }
}
