import { Group, type Object3D, type PerspectiveCamera, Vector3 } from 'three';
import { createSignal } from '../../base/signal.ts';
import type { PlayerModel } from '../../items/figure/player-models.ts';
import {
  type ContactEvent,
  defaultStats,
  type KeeperDive,
  penaltySpot,
  type ShotParams,
  type SwipePoint,
} from '../../sim/index.ts';
import { applyCameraPreset, keeperView, shooterView } from '../../world/camera/presets.ts';
import { type KeeperInGoal, shapesOf, standingKeeper } from '../in-goal.ts';
import type { Pitch, PitchTenant } from '../pitch/pitch.ts';
import { KickReview } from '../review/kick-review.ts';
import { BallView } from './ball/ball.ts';
import { itemBallSkins } from './ball/ball-skins.ts';
import { MatchBallSwapper } from './ball/ball-swapper.ts';
import { fastForwardFlight, ShotFlight } from './ball/flight.ts';
import { fitShooterLens, ShotDirector, shooterViewCamera } from './camera/camera-player.ts';
import { keeperTurnShot } from './camera/camera-shots.ts';
import { KeeperFigure } from './figures/keeper.ts';
import { KickerFigure, type KickRole } from './figures/kicker.ts';
import { resetKeeperNetFade, rippleNet, updateKeeperNetFade } from './goal-net.ts';
import { type MatchOutcome, ResultPicture } from './result-picture.ts';
import { FingerTrail } from './swipes/finger-trail.ts';
import { KeeperSwipeReader, ShotSwipeReader } from './swipes/swipe-readers.ts';
import { ballOnScreen, circleUnion, type TouchZone } from './swipes/touch-zone.ts';

export type KickSceneParts = {
  /** null when it couldn't be loaded: a plain ball is kicked instead. */
  ball: Object3D | null;
  playerModel: PlayerModel;
  camera: PerspectiveCamera;
  canvas: HTMLCanvasElement;
  pitch: Pitch;
};

const settledView = shooterViewCamera();

/**
 * Ball, shooter and keeper on the pitch, the swipes that move them and the review of a close call. It decides
 * nothing: practice and the online view are built on it, and say what is kicked when.
 */
export abstract class KickScene implements PitchTenant {
  readonly group = new Group();
  readonly ball: BallView;
  readonly ballSwapper = new MatchBallSwapper(itemBallSkins);
  readonly keeper: KeeperFigure;
  readonly kicker: KickerFigure;
  /** Shots of the camera, not at the goal. */
  readonly cameraShots = new ShotDirector();
  readonly swipes: ShotSwipeReader;
  readonly keeperSwipes: KeeperSwipeReader;
  readonly trail: FingerTrail;
  readonly review: KickReview;
  /** Only an active scene moves. */
  active = false;
  /** The viewer's part in this kick. */
  role: KickRole = 'shooter';
  /** Keeps the net still, for a ball of which nobody knows yet whether it gets there. */
  suppressNetRipple = false;

  private readonly linedUp = createSignal<[role: KickRole]>();
  /** Called before every kick, when the figures stand ready: the moment to dress them. */
  readonly onLineUp = this.linedUp.on;
  private readonly left = createSignal();
  /** Called when the pitch is no longer this scene's. */
  readonly onLeave = this.left.on;

  private readonly pitch: Pitch;
  protected readonly camera: PerspectiveCamera;
  protected flight: ShotFlight | null = null;
  /** A dive that came too late for the ball, and is only shown. */
  protected shownDive: KeeperDive | null = null;
  private keeping = standingKeeper(defaultStats.defence);
  private netGoalHit = false;
  private turned = false;
  private resultPicture: ResultPicture | null = null;
  private windowAspect = 1;
  private readonly held = new Vector3();

  constructor({ ball, playerModel, camera, canvas, pitch }: KickSceneParts) {
    this.pitch = pitch;
    this.camera = camera;
    this.ball = new BallView(ball);
    this.ballSwapper.attach(this.ball);
    this.keeper = new KeeperFigure(playerModel);
    this.kicker = new KickerFigure(playerModel);
    this.group.add(this.ball.mesh, this.keeper.group, this.kicker.group);
    this.keeper.seeThrough.prepare();
    this.review = new KickReview({
      group: this.group,
      camera,
      ball: this.ball.mesh,
      figures: [this.kicker.group, this.keeper.group],
      onIsolate: () => this.clearView(),
    });
    this.swipes = new ShotSwipeReader(
      canvas,
      () => this.ballTouchZone,
      points => this.shotSwipe(points),
    );
    this.swipes.enabled = false;
    this.keeperSwipes = new KeeperSwipeReader(canvas, points => this.keeperSwipe(points));
    this.trail = new FingerTrail(canvas);
  }

  /** The goal's mouth on the screen; empty while nobody aims at it. */
  abstract get goalBox(): DOMRect;
  abstract get highAction(): boolean;
  /** A swipe from the ball: `PracticeMatch` kicks at once, `OnlineScene` tells whoever shows the match. */
  protected abstract shotSwipe(points: SwipePoint[]): void;
  protected abstract keeperSwipe(points: SwipePoint[]): void;
  /** Moves the live picture on by one frame. */
  protected abstract playOn(dt: number, nowMs: number): void;
  /** Called for every contact of the ball that is shown. */
  protected abstract touched(contact: ContactEvent): void;

  get aspect() {
    return this.windowAspect;
  }
  get inGoal(): KeeperInGoal {
    return this.keeping;
  }
  /** Seconds after the kick that are shown now; null when no ball flies. */
  get flightTime() {
    return this.flight && Math.max(0, this.flight.time());
  }
  /**
   * Where a shot's swipe may begin. While the camera still flies in, that includes where the ball will be when it
   * has arrived.
   */
  get ballTouchZone(): TouchZone {
    const now = ballOnScreen(this.camera);
    if (!this.cameraShots.active) return now;
    fitShooterLens(settledView, this.aspect);
    return circleUnion(now, ballOnScreen(settledView));
  }

  /** Takes the pitch, from whoever has it. */
  takePitch() {
    this.pitch.take(this);
    this.active = true;
  }

  leavePitch() {
    this.pitch.leave(this);
  }

  ended() {
    this.stop();
    this.group.visible = false; // The figures may stand anywhere until the next kick.
    this.left.tell();
  }

  setBall(skin: string | null) {
    this.ballSwapper.set(skin);
  }

  /** `nowMs` is on the same clock as the pointer events. */
  update(dt: number, nowMs: number) {
    if (!this.active) return;
    if (this.review.inIsolatedVar) this.flyUnseen(dt);
    else this.playOn(dt, nowMs);
    this.review.step(dt);
    this.trail.draw(nowMs);
  }

  resize() {
    this.measure();
    if (this.active) this.fitCamera(); // Otherwise the camera belongs to another screen.
  }

  /**
   * Fits the camera to the window. A scene that stands still doesn't do so by itself: if it can still be seen, its
   * owner must call this.
   */
  fitCamera() {
    this.measure();
    if (this.review.ownsCamera) {
      this.camera.aspect = this.aspect;
      this.camera.updateProjectionMatrix();
    } else if (this.cameraShots.current) {
      this.film(0);
    } else {
      this.standCamera();
    }
    this.resultPicture?.place();
  }

  /** Places the figures and the ball for the result, before the camera as it stands now. */
  standForResult(outcome: MatchOutcome) {
    this.resultPicture = new ResultPicture(this, this.camera, outcome);
    // From behind the goal the net would lie over the player.
    updateKeeperNetFade(this.role === 'keeper', this.camera, this.keeper.group, this.ball.mesh, 1, false);
  }

  /** Whether the figures stand beside a result, so that no kick follows. */
  get standsForResult() {
    return this.resultPicture !== null;
  }

  /** Ends all that is going on, and leaves everything on the pitch where it is. */
  stop() {
    this.active = false;
    this.clearKick();
    this.swipes.enabled = false;
    this.keeperSwipes.enabled = false;
    this.trail.clear();
    this.cameraShots.clear();
    this.kicker.clips.stop();
    this.keeper.clips.stop();
    this.ballSwapper.reset();
    this.clearView();
  }

  dispose() {
    this.leavePitch();
    this.stop();
    this.review.dispose();
    this.swipes.dispose();
    this.keeperSwipes.dispose();
    this.trail.dispose();
  }

  // --- One kick -----------------------------------------------------------------------------------------------

  /**
   * Gets ready for a new kick. `runUpFor` names the view whose run-up will be played, and so where the shooter
   * waits.
   */
  protected lineUp(role: KickRole, defence: number, runUpFor = role) {
    this.role = role;
    this.group.visible = true;
    this.clearKick();
    this.trail.clear();
    this.changeKeeper(standingKeeper(defence));
    this.takePlaces(runUpFor);
    this.cameraShots.clear();
    this.standCamera();
    this.linedUp.tell(role);
  }

  protected clearKick() {
    this.review.stop();
    this.flight = null;
    this.shownDive = null;
    this.suppressNetRipple = false;
    this.netGoalHit = false;
    this.turned = false;
    this.resultPicture = null;
  }

  protected takePlaces(runUpFor?: KickRole) {
    this.kicker.reset(runUpFor);
    this.keeper.reset();
    this.ball.reset(penaltySpot);
    this.ball.mesh.visible = true;
  }

  /** Changes the keeper. While the ball flies, the change counts from the next tick on. */
  protected changeKeeper(change: Partial<KeeperInGoal>) {
    this.keeping = { ...this.keeping, ...change };
    if (this.flight) this.flight.keeperShapes = shapesOf(this.keeping);
  }

  /** Starts the ball's flight, `since` seconds into it. */
  protected kickOff(shot: ShotParams, woodwork3d: boolean, since = 0) {
    const flight = new ShotFlight(shot, shapesOf(this.keeping), { woodwork3d });
    this.takeOver(flight, fastForwardFlight(flight, since));
    this.ball.kicked(shot);
  }

  /** Shows another flight from here on. */
  protected takeOver(flight: ShotFlight, caughtAt: number | null) {
    this.flight = flight;
    if (caughtAt !== null) this.keeper.holdBall(caughtAt);
  }

  /** Moves keeper and ball on by a frame, whether the ball flies or still lies on its spot. */
  protected moveKeeperAndBall(step: number) {
    const { flight } = this;
    if (!flight) {
      this.keeper.setDive(null);
      this.keeper.update(0, step);
      return;
    }
    for (const contact of flight.advance(step)) this.meet(contact, flight);
    this.showFlight(flight, step);
  }

  /** Moves the kick on while a review covers it, so that the live picture is right when it returns. */
  private flyUnseen(dt: number) {
    const { flight } = this;
    if (!flight) return;
    this.takeOver(flight, fastForwardFlight(flight, dt));
    this.showFlight(flight, dt);
  }

  private showFlight(flight: ShotFlight, step: number) {
    this.keeper.setDive(this.keeping.dive ?? this.shownDive);
    this.keeper.update(Math.max(0, flight.time()), step);
    const caught = flight.ball.caught && this.keeper.holding;
    this.ball.place(caught ? this.keeper.heldBallCenter(this.held) : flight.position());
    this.ball.turn(flight, step);
  }

  private meet(contact: ContactEvent, flight: ShotFlight) {
    const { kind, speed, t } = contact;
    if (kind === 'keeper-catch') {
      this.keeper.holdBall(t);
    } else if (kind === 'net' && !this.suppressNetRipple) {
      const goal = flight.ball.outcome === 'goal';
      this.ball.touchedNet();
      if (goal) this.netGoalHit = true;
      rippleNet(flight.position(), speed, goal);
    } else if (kind === 'ground' && flight.settle) {
      this.ball.grip(flight.settle.vel);
    }
    this.touched(contact);
  }

  // --- What the viewer sees -----------------------------------------------------------------------------------

  /**
   * Called only when the size can have changed: reading it makes the browser lay out the page, too slow for every
   * frame.
   */
  private measure() {
    this.windowAspect = innerWidth / innerHeight;
  }

  protected standCamera() {
    this.measure();
    applyCameraPreset(this.camera, this.role === 'shooter' ? shooterView : keeperView, this.aspect);
  }

  protected film(step: number) {
    if (!this.review.ownsCamera) this.cameraShots.update(this.camera, step, this.aspect);
  }

  /** The camera behind the goal turns after a wide dive, once a kick. */
  protected turnWithDive() {
    const { flight } = this;
    const { dive } = this.keeping;
    if (this.turned || this.role !== 'keeper' || !flight || !dive || flight.time() < dive.start) return;
    this.turned = true;
    const turn = keeperTurnShot(dive.T.s);
    if (turn) this.cameraShots.playV1(turn);
  }

  /** Keeps the ball in sight of a player who looks past their own keeper. */
  protected seeBall(dt: number, behindGoal: boolean) {
    const { camera, keeper, ball } = this;
    keeper.seeThrough.update(behindGoal, camera, ball.mesh, dt);
    updateKeeperNetFade(behindGoal, camera, keeper.group, ball.mesh, dt, this.netGoalHit);
  }

  /** Makes keeper and net solid again. */
  protected clearView() {
    this.keeper.seeThrough.close();
    resetKeeperNetFade();
  }
}
