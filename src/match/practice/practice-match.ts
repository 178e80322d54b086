import {
  type ContactEvent,
  defaultStats,
  type GoalPoint,
  type KeeperDive,
  type KickOutcome,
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
} from '../../sim/index.ts';
import { keeperView } from '../../world/camera/presets.ts';
import type { ShotFlight } from '../kick/ball/flight.ts';
import { introShot, shotAfterKick } from '../kick/camera/camera-shots.ts';
import type { KickRole } from '../kick/figures/kicker.ts';
import { goalBoxOnScreen } from '../kick/goal-box.ts';
import { KickScene, type KickSceneParts } from '../kick/kick-scene.ts';
import type { MatchOutcome } from '../kick/result-picture.ts';
import { type Kicker, noEvents } from './events.ts';
import { BallTrail, HitBoxOverlay } from './hit-boxes.ts';
import { outcomeSeconds, robotDiveLevel, robotPreset, robotWaitSeconds } from './robots.ts';

const forcedDiveStart = 0.25;
const goalBoxTop = 2.83;
/** The swipe that is made for a player whose time is up. */
const softShot: readonly SwipePoint[] = [
  { x: 0, y: -0.25, t: 0 },
  { x: 0, y: -0.0625, t: 300 },
];

const newRandom = (): RandomSource => seededRandom(Math.floor(Math.random() * 2 ** 32));

/**
 * Plays one penalty at a time between the player and a robot, wholly on the device. It keeps no score: `PracticeGame`
 * makes a whole match of it.
 */
export class PracticeMatch extends KickScene {
  /** The callbacks of whoever runs the match. */
  events = noEvents;
  preview: KickRole | null = null;

  // For developers who examine a kick; no screen sets them.
  slowmo = 1;
  forcedDive: GoalPoint | null = null;
  autoKeeper = false;
  private readonly path: BallTrail | null;
  private boxes: HitBoxOverlay | null = null;

  private opponent = robotPreset('medium');
  private robotWait = -1;
  /** The shot, between the swipe and the moment when the foot meets the ball. */
  private pending: ShotParams | null = null;
  /** Page time in ms at which the ball was struck. */
  private kickAt: number | null = null;
  private outcome: KickOutcome | null = null;
  private outcomeAge = 0;
  private contactClip = 0;

  constructor(parts: KickSceneParts, showPath = false) {
    super(parts);
    this.group.name = 'practice-match';
    this.trail.accept = () => this.swipes.reading || this.keeperSwipes.enabled;
    this.path = showPath ? new BallTrail() : null;
    if (this.path) this.group.add(this.path.line);
  }

  // --- What others ask ----------------------------------------------------------------------------------------

  get who(): Kicker {
    return this.role === 'shooter' ? 'you' : 'robot';
  }
  get robot() {
    return this.opponent;
  }
  get goalBox(): DOMRect {
    return goalBoxOnScreen(this.camera, innerWidth, innerHeight, goalBoxTop);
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
  get highAction(): boolean {
    if (!this.active) return false;
    if (this.review.running || this.pending) return true;
    return this.flight !== null && (this.outcome === null || this.outcomeAge < 1);
  }

  showBoxes() {
    this.boxes ??= new HitBoxOverlay();
    this.group.add(this.boxes.group);
  }

  // --- A kick from its beginning to the foot's touch ----------------------------------------------------------

  begin(who: Kicker, difficulty: string) {
    this.opponent = robotPreset(difficulty);
    const { defence } = who === 'you' ? this.opponent.stats : defaultStats;
    // The shooter plays the whole run-up here, even when seen from behind the goal.
    this.lineUp(who === 'you' ? 'shooter' : 'keeper', defence, 'shooter');
    this.cameraShots.playV1(introShot(this.role));
    this.swipes.enabled = false;
    this.robotWait = who === 'robot' ? robotWaitSeconds : -1;
    this.keeperSwipes.enabled = who === 'robot' && !this.autoKeeper;
  }

  /** Shots are swiped in units of the window's shorter side, also where that is its width. */
  private get swipeAspect() {
    return Math.max(1, this.aspect);
  }

  shoot(points: readonly SwipePoint[], by: Kicker) {
    if (!this.active || this.pending || this.flight) return;
    const random = newRandom();
    const stats = by === 'robot' ? this.opponent.stats : defaultStats;
    const shot = shotFromSwipe([...points], stats, { aspect: this.swipeAspect }, random);
    if (!shot) return;
    this.changeKeeper({ dive: this.planRobotDive(shot, by, random) });
    this.pending = shot;
    this.contactClip = randomBelow(random, 3);
    this.kicker.kick(this.contactClip);
    this.swipes.enabled = false;
    const view = shotAfterKick(this.role, false);
    if (view) this.cameraShots.playV1(view);
    this.events.kicked();
  }

  /** Takes a soft shot for a player whose time is up. */
  autoShoot() {
    if (this.who === 'you') this.shoot(softShot, 'you');
  }

  protected shotSwipe(points: SwipePoint[]) {
    this.shoot(points, 'you');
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
    this.shoot(robotShooterSwipe(newRandom(), this.swipeAspect, level, stats), 'robot');
  }

  private kickBall(shot: ShotParams, nowMs: number) {
    this.kickOff(shot, true);
    this.pending = null;
    this.kickAt = nowMs;
    if (this.who === 'you') return;
    // Only a swipe that begins after the ball is struck counts.
    this.keeperSwipes.restart();
    this.trail.clear();
  }

  keeperSwipe(points: readonly SwipePoint[]) {
    const { flight } = this;
    if (!this.active || this.who !== 'robot' || !flight || this.inGoal.dive || this.outcome) return;
    const swipe = keeperSwipeToDive(points, keeperView, this.aspect, this.kickAt);
    if (!swipe) return;
    // A dive can't begin in the part of the flight that has been shown already, in which the keeper stood still.
    const start = Math.max(swipe.start / this.slowmo, flight.elapsed);
    this.changeKeeper({ dive: planKeeperDive(swipe.target, defaultStats.defence, start) });
    this.keeperSwipes.enabled = false;
    this.events.dived();
  }

  // --- Frame by frame -----------------------------------------------------------------------------------------

  override update(dt: number, nowMs: number) {
    if (!this.preview) {
      super.update(dt, nowMs);
      return;
    }
    this.kicker.update(dt);
    this.moveKeeperAndBall(dt);
    this.seeBall(dt, this.preview === 'keeper');
  }

  protected playOn(dt: number, nowMs: number) {
    const step = dt / this.slowmo;
    this.robotShoots(step);
    this.kicker.update(step);
    if (this.pending && this.kicker.reachedBall) this.kickBall(this.pending, nowMs);
    this.moveKeeperAndBall(step);
    if (this.flight) this.follow(this.flight, nowMs);
    this.boxes?.show(
      keeperShapesAt(this.flight && this.inGoal.dive, this.flightTime ?? 0, this.inGoal.defence),
    );
    this.countOutcome(step);
    if (!this.active) return; // The match has ended with this kick.
    this.turnWithDive();
    this.film(step);
    this.swipes.enabled = this.who === 'you' && !this.cameraShots.active && !this.flight && !this.pending;
    this.seeBall(dt, this.who === 'robot');
  }

  protected touched(contact: ContactEvent) {
    this.boxes?.hit(contact);
  }

  private follow(flight: ShotFlight, nowMs: number) {
    this.path?.add(this.ball.mesh.position);
    // A stalled or slowed flight runs behind the clock that times the keeper's finger. So the time of the kick
    // moves along.
    this.kickAt = nowMs - Math.max(0, flight.time()) * 1000 * this.slowmo;
    if (flight.over && !this.outcome) this.tellOutcome(flight);
  }

  private tellOutcome({ shot, ball }: ShotFlight) {
    // A ball that never reached the goal has missed it.
    const outcome = ball.outcome ?? 'wide';
    this.outcome = outcome;
    this.keeperSwipes.enabled = false;
    this.events.outcome(outcome, {
      ...(ball.ownGoal ? { ownGoal: true } : {}),
      ...(ball.keeperPinballOut ? { keeperPinballOut: true } : {}),
      ...(ball.varCheck ? { varCheck: ball.varCheck } : {}),
      replay: {
        shot,
        contactClip: this.contactClip,
        dive: this.inGoal.dive,
        keeperDefence: this.inGoal.defence,
        keeperPresent: true,
        woodwork3d: true,
      },
    });
  }

  /** Counts how long the outcome has been on show, without the time that a review takes. */
  private countOutcome(step: number) {
    const { outcome } = this;
    if (!outcome || this.review.running) return;
    this.outcomeAge += step;
    if (this.outcomeAge <= outcomeSeconds) return;
    this.flight = null;
    this.outcome = null;
    this.events.done(outcome);
  }

  // --- Around the kicks ---------------------------------------------------------------------------------------

  protected override clearKick() {
    super.clearKick();
    this.preview = null;
    this.robotWait = -1;
    this.pending = null;
    this.kickAt = null;
    this.outcome = null;
    this.outcomeAge = 0;
    this.path?.clear();
    this.boxes?.clear();
  }

  /** Ends the match, and sets the picture behind its result. */
  finish(result: MatchOutcome) {
    this.stop();
    this.standForResult(result);
  }

  /** Takes the pitch for a still picture of what a player sees in this role, for arranging buttons over it. */
  previewRole(role: KickRole) {
    this.takePitch();
    this.stop();
    this.opponent = robotPreset('medium');
    this.lineUp(role, defaultStats.defence);
    this.preview = role;
  }

  stopPreview() {
    if (this.preview) this.leavePitch();
  }

  override ended() {
    super.ended();
    this.events = noEvents; // Otherwise the last match's screen would stay in memory until the next one.
  }

  override resize() {
    if (this.preview) this.standCamera();
    else super.resize();
  }

  override dispose() {
    this.boxes?.dispose();
    this.path?.dispose();
    super.dispose();
  }
}
