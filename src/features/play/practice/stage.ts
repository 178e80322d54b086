import type { Object3D, PerspectiveCamera } from 'three';
import type { PlayerModel } from '../../../items/figure/player-models.ts';
import type { ShotFlight } from '../../../match/kick/ball/flight.ts';
import {
  cameraShots,
  introShot,
  keeperTurnShot,
  shotAfterKick,
} from '../../../match/kick/camera/camera-shots.ts';
import type { KickRole } from '../../../match/kick/figures/kicker.ts';
import { goalBoxOnScreen } from '../../../match/kick/goal-box.ts';
import { KickStage } from '../../../match/kick/stage.ts';
import { FingerTrail } from '../../../match/kick/swipes/finger-trail.ts';
import { KeeperSwipeReader, ShotSwipeReader } from '../../../match/kick/swipes/swipe-readers.ts';
import { ballOnScreen } from '../../../match/kick/swipes/touch-zone.ts';
import {
  defaultStats,
  type GoalPoint,
  type KeeperDive,
  keeperInPlay,
  keeperShapesAt,
  keeperSwipeToDive,
  type PlayerStats,
  planKeeperDive,
  type RandomSource,
  randomBelow,
  robotKeeperDive,
  robotLevels,
  robotShooterSwipe,
  type ShotParams,
  type SwipePoint,
  seededRandom,
  shotFromSwipe,
  type Verdict,
} from '../../../sim/index.ts';
import { keeperView } from '../../../world/camera/presets.ts';
import { type Kicker, noEvents } from './events.ts';
import { outcomeSeconds, robotDiveLevel, robotPreset, robotWaitSeconds } from './robots.ts';

export type { Kicker, KickInfo, PracticeEvents } from './events.ts';

const forcedDiveStart = 0.25;
/** How long the ball is looked after before the figures react. */
const reactionAfter = 1.05;
const goalBoxTop = 2.83;
/** Seconds of the flight until the camera has come so close that the shooter is in its way. */
const shooterSeenFor = 0.5;
/** What the camera after the kick has already shown when the foot meets the ball. */
const runUpSeconds = 1.5;
/** What is shot for a player whose time is up. */
const softShot: readonly SwipePoint[] = [
  { x: 0, y: -0.25, t: 0 },
  { x: 0, y: -0.0625, t: 300 },
];

const newRandom = (): RandomSource => seededRandom(Math.floor(Math.random() * 2 ** 32));

/** Plays one penalty at a time between the player and a robot, wholly on the device. */
export class PracticeMatch extends KickStage {
  readonly swipes: ShotSwipeReader;
  readonly keeperSwipes: KeeperSwipeReader;
  readonly trail: FingerTrail;
  /** The driver's callbacks. */
  events = noEvents;
  /** Set by the driver when it takes the stage; `stop` clears it. */
  active = false;
  who: Kicker = 'you';
  preview: KickRole | null = null;
  /** Another view that plays on the same pitch answers these while it does. */
  goalBoxOverride: (() => DOMRect) | null = null;
  highActionOverride: (() => boolean) | null = null;
  /** Dresses both figures; installed by what knows their outfits. */
  __outfits: { dress(who: Kicker, difficulty: string): void } | null = null;

  // For looking into a kick; no screen sets them.
  slowmo = 1;
  forcedDive: GoalPoint | null = null;
  autoKeeper = false;

  private opponent = robotPreset('medium');
  private robotWait = -1;
  /** The shot between the swipe and the foot's touch. */
  private pending: ShotParams | null = null;
  /** Page time in ms at which the ball was struck. */
  private kickAt: number | null = null;
  private diveOpen = false;
  private verdict: Verdict | null = null;
  private outcomeAge = 0;
  private varHold = false;
  private turned = false;
  private contactClip = 0;
  /** Of this match, so that figures don't always react alike. */
  private kickNumber = 0;

  constructor(
    { ball }: { ball: Object3D | null },
    playerModel: PlayerModel,
    camera: PerspectiveCamera,
    canvas: HTMLCanvasElement,
    showPath = false,
  ) {
    super(ball, playerModel, camera, { varBallName: 'practice-isolated-var-ball', showPath });
    this.group.name = 'practice-match';
    this.swipes = new ShotSwipeReader(
      canvas,
      () => this.ballTouchZone,
      points => this.shoot(points, 'you'),
      () => this.events.badSwipe(),
    );
    this.swipes.enabled = false;
    this.keeperSwipes = new KeeperSwipeReader(canvas, points => this.keeperSwipe(points));
    this.trail = new FingerTrail(canvas);
    this.trail.accept = () => this.swipes.reading || this.keeperSwipes.enabled;
  }

  // --- What others ask ----------------------------------------------------------------------------------------

  private get role(): KickRole {
    return this.who === 'you' ? 'shooter' : 'keeper';
  }
  get robot() {
    return this.opponent;
  }
  get outcome() {
    return this.verdict;
  }
  get ballTouchZone() {
    return ballOnScreen(this.camera);
  }
  get goalBox(): DOMRect {
    return this.goalBoxOverride?.() ?? goalBoxOnScreen(this.camera, innerWidth, innerHeight, goalBoxTop);
  }
  get keeperStats(): Readonly<PlayerStats> {
    return this.who === 'you' ? this.opponent.stats : defaultStats;
  }
  get waitingForDive() {
    return this.active && this.keeperSwipes.enabled;
  }
  get waitingForYou() {
    return this.active && this.who === 'you' && this.swipes.enabled;
  }
  /** A kick under way, which deserves every frame. */
  get highAction(): boolean {
    if (this.highActionOverride) return this.highActionOverride();
    if (!this.active || this.preview) return false;
    if (this.varScene.active || this.pending) return true;
    return this.flight !== null && (this.verdict === null || this.outcomeAge < 1);
  }

  // --- A kick from its beginning to the foot's touch ----------------------------------------------------------

  begin(who: Kicker, difficulty: string) {
    this.leaveVar();
    this.who = who;
    this.opponent = robotPreset(difficulty);
    this.clearKick();
    this.lineUp();
    this.kickNumber += 1;
    this.swipes.enabled = false;
    if (who === 'robot') this.filming.stand('keeper');
    this.shots.playV1(introShot(this.role));
    this.robotWait = who === 'robot' ? robotWaitSeconds : -1;
    this.keeperSwipes.enabled = who === 'robot' && !this.autoKeeper;
  }

  shoot(points: readonly SwipePoint[], by: Kicker) {
    if (!this.active || this.pending || this.flight) return;
    const random = newRandom();
    const stats = by === 'robot' ? this.opponent.stats : defaultStats;
    const shot = shotFromSwipe([...points], stats, { aspect: this.aspect }, random);
    if (!shot) {
      this.events.badSwipe();
      return;
    }
    this.dive = this.planRobotDive(shot, by, random);
    this.pending = shot;
    this.contactClip = randomBelow(random, 3);
    this.kicker.kick(this.contactClip);
    this.swipes.enabled = false;
    if (by === 'you') this.shots.playV1(shotAfterKick('shooter')!);
    this.events.kicked();
  }

  /** The soft shot of a player whose time is up. */
  autoShoot() {
    if (this.who === 'you') this.shoot(softShot, 'you');
  }

  private planRobotDive(shot: ShotParams, by: Kicker, random: RandomSource): KeeperDive | null {
    const { defence } = this.keeperStats;
    if (this.forcedDive) return planKeeperDive(this.forcedDive, defence, forcedDiveStart);
    if (by === 'you') return robotKeeperDive(shot, robotDiveLevel(this.opponent), defence, random);
    return this.autoKeeper ? robotKeeperDive(shot, robotLevels.medium, defence, random) : null;
  }

  private robotShoots(dt: number) {
    if (this.robotWait <= 0) return;
    this.robotWait -= dt;
    if (this.robotWait > 0) return;
    const { level, stats } = this.opponent;
    this.shoot(robotShooterSwipe(newRandom(), this.aspect, level, stats), 'robot');
  }

  private strike(shot: ShotParams, nowMs: number) {
    this.launch(shot, keeperInPlay(this.dive, this.keeperStats.defence));
    this.pending = null;
    this.kickAt = nowMs;
    this.syncDiveWindow();
    if (this.who === 'you' && this.shots.currentV1 !== cameraShots.afterKick) {
      this.shots.playV1(cameraShots.afterKick, { from: runUpSeconds });
    }
  }

  // --- The player as keeper -----------------------------------------------------------------------------------

  /** Only a swipe that begins after the ball is struck counts. */
  syncDiveWindow() {
    if (this.diveOpen || this.who !== 'robot' || !this.flight) return;
    this.diveOpen = true;
    this.keeperSwipes.restart();
    this.trail.clear();
  }

  keeperSwipe(points: readonly SwipePoint[]) {
    const open = this.active && this.who === 'robot' && this.diveOpen && !this.dive && !this.verdict;
    if (!open || !this.flight) return;
    const swipe = keeperSwipeToDive(points, keeperView, this.aspect, this.kickAt);
    if (!swipe) {
      this.events.badDive();
      return;
    }
    // Never in the part of the flight that has been shown: there he stood.
    const start = Math.max(swipe.start / this.slowmo, this.flight.elapsed);
    this.dive = planKeeperDive(swipe.target, defaultStats.defence, start);
    this.flight.keeperShapes = keeperInPlay(this.dive, defaultStats.defence);
    this.keeperSwipes.enabled = false;
    this.events.dived();
  }

  // --- Frame by frame -----------------------------------------------------------------------------------------

  update(dt: number, nowMs: number) {
    if (this.preview) {
      this.kicker.update(dt);
      this.standReady(dt);
      this.seeBall(dt, this.preview === 'keeper');
      return;
    }
    if (!this.active) return;
    if (this.varScene.active) {
      this.flyUnderReview(dt);
      this.trail.draw(nowMs);
      return;
    }
    const step = this.woodwork.step(dt / this.slowmo);
    this.robotShoots(step);
    this.kicker.update(step);
    if (this.pending && this.kicker.reachedBall) this.strike(this.pending, nowMs);
    if (this.flight) this.flyOn(this.flight, step, nowMs);
    else this.standReady(step);
    this.countOutcome(step);
    if (!this.active) return; // The match has ended with this kick.
    this.film(step, dt, nowMs);
    this.seeBall(dt, this.who === 'robot', this.verdict !== null);
    this.trail.draw(nowMs);
  }

  private standReady(step: number) {
    this.keeper.setDive(null);
    this.keeper.update(0, step);
    this.boxes?.show(keeperShapesAt(null, 0, this.keeperStats.defence));
  }

  private flyOn(flight: ShotFlight, step: number, nowMs: number) {
    this.fly(flight, step);
    // A stalled or slowed flight runs behind the clock by which the keeper's finger is timed.
    this.kickAt = nowMs - Math.max(0, flight.time()) * 1000 * this.slowmo;
    if (this.who === 'you' && !this.reacting && flight.time() > shooterSeenFor) this.kicker.makeWay(step);
    if (flight.over && !this.verdict) this.decide(flight);
  }

  private decide({ shot, ball }: ShotFlight) {
    // A ball that never reached the goal has missed it.
    const outcome = ball.outcome ?? 'wide';
    this.verdict = outcome;
    this.keeperSwipes.enabled = false;
    this.events.outcome(outcome, {
      ...(ball.ownGoal ? { ownGoal: true } : {}),
      ...(ball.keeperPinballOut ? { keeperPinballOut: true } : {}),
      ...(ball.varCheck ? { varCheck: ball.varCheck } : {}),
      replay: {
        shot,
        contactClip: this.contactClip,
        dive: this.dive,
        keeperDefence: this.keeperStats.defence,
        keeperPresent: true,
        woodwork3d: true,
      },
    });
  }

  private countOutcome(step: number) {
    const { verdict } = this;
    if (!verdict || this.varHold) return;
    this.outcomeAge += step;
    if (this.outcomeAge > reactionAfter && !this.reacting) {
      this.react(this.kickNumber, verdict === 'goal', this.role);
    }
    if (this.outcomeAge <= outcomeSeconds) return;
    this.flight = null;
    this.verdict = null;
    this.events.done(verdict);
  }

  private film(step: number, dt: number, nowMs: number) {
    const { flight, dive, shots, role } = this;
    if (role === 'keeper' && flight && dive && !this.turned && flight.time() >= dive.start) {
      this.turned = true;
      const turn = keeperTurnShot(dive.T.s);
      if (turn) shots.playV1(turn);
    }
    if (!this.varScene.cameraActive) {
      const ball = flight && !this.reacting ? this.ball.mesh.position : null;
      this.filming.film(step, dt, nowMs, ball, role);
    }
    this.woodwork.update(dt, this.camera);
    this.swipes.enabled = role === 'shooter' && !shots.active && !flight && !this.pending;
  }

  // --- Around the kicks ---------------------------------------------------------------------------------------

  private clearKick() {
    this.clearFlight();
    this.robotWait = -1;
    this.pending = null;
    this.kickAt = null;
    this.diveOpen = false;
    this.verdict = null;
    this.outcomeAge = 0;
    this.turned = false;
  }

  private leaveVar() {
    this.exitIsolatedVarReplay();
    this.releaseVarCamera();
    this.varHold = false;
  }

  /** Keeps the outcome on show; letting go starts its time afresh. */
  setVarHold(on: boolean) {
    this.varHold = on;
    if (on) this.woodwork.endSlowMo();
    else this.outcomeAge = 0;
  }

  stop() {
    this.leaveVar();
    this.active = false;
    this.preview = null;
    this.kickNumber = 0;
    this.swipes.enabled = false;
    this.keeperSwipes.enabled = false;
    this.clearKick();
    this.trail.clear();
    this.rest();
  }

  /** A still picture of what a player sees, for arranging things over it. */
  previewRole(role: KickRole) {
    this.stop();
    this.preview = role;
    this.who = role === 'shooter' ? 'you' : 'robot';
    this.lineUp(role);
    this.group.visible = true;
    this.__outfits?.dress(this.who, 'medium');
    this.filming.stand(role);
  }

  stopPreview() {
    if (this.preview) this.stop();
  }

  resize() {
    this.filming.measure();
    if (this.preview) {
      this.filming.stand(this.preview);
    } else if (!this.active) {
      // Whoever has the camera now looks after it.
    } else if (this.varScene.cameraActive) {
      this.camera.aspect = this.aspect;
      this.camera.updateProjectionMatrix();
    } else {
      this.filming.resize(this.role);
    }
  }

  override dispose() {
    this.stop();
    this.swipes.dispose();
    this.keeperSwipes.dispose();
    this.trail.dispose();
    super.dispose();
  }
}
