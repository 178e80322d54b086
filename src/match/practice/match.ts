/*
 * Runs a penalty from the swipe to the figures' reaction and moves ball, figures and camera with
 * it. `begin` clears the last kick, `shoot` turns a swipe into a pending shot, and `update` calls
 * `strike` when the foot reaches the ball. The flight then advances frame by frame until `decide`
 * reports the verdict, and `countOutcome` calls `done` after a while, so that the driver can begin
 * again. `pending`, `flight` and `verdict` together tell the phase of the kick. The driver must
 * set `active`, or `update` does nothing outside a preview.
 */
import { Group, type Object3D, type PerspectiveCamera, type Quaternion, Vector3 } from 'three';
import type { PlayerModel } from '../../items/figure/player-models.ts';
import {
  defaultStats,
  type GoalPoint,
  type KeeperDive,
  keeperInPlay,
  keeperShapesAt,
  keeperSwipeToDive,
  type PlayerStats,
  penaltySpot,
  planKeeperDive,
  type RandomSource,
  randomBelow,
  robotKeeperDive,
  robotLevels,
  robotShooterSwipe,
  type ShotParams,
  type ShotReplay,
  type SwipePoint,
  seededRandom,
  shotFromSwipe,
  type VarCheck,
  type Vec3,
  type Verdict,
} from '../../sim/index.ts';
import { applyCameraPreset, keeperView, shooterView } from '../../world/camera/presets.ts';
import { BallView } from '../kick/ball.ts';
import { MatchBallSwapper } from '../kick/ball-swapper.ts';
import { BallFollow } from '../kick/camera-follow.ts';
import { fitShooterLens, ShotDirector } from '../kick/camera-player.ts';
import { CameraShake, impactAmplitude } from '../kick/camera-shake.ts';
import { cameraShots, introShot, keeperTurnShot, reactionShot, shotAfterKick } from '../kick/camera-shots.ts';
import { usualReactions } from '../kick/celebration-clips.ts';
import { FingerTrail } from '../kick/finger-trail.ts';
import { ShotFlight } from '../kick/flight.ts';
import { goalBoxOnScreen } from '../kick/goal-box.ts';
import { resetKeeperNetFade, rippleNet, updateKeeperNetFade } from '../kick/goal-net.ts';
import { BallTrail, HitBoxOverlay } from '../kick/hit-boxes.ts';
import { KeeperFigure } from '../kick/keeper.ts';
import { KickerFigure, type KickRole } from '../kick/kicker.ts';
import type { BallContact } from '../kick/settle-ball.ts';
import { KeeperSwipeReader, ShotSwipeReader } from '../kick/swipe-readers.ts';
import { ballOnScreen } from '../kick/touch-zone.ts';
import type { VarLaser } from '../kick/var-overlay.ts';
import { VarScene } from '../kick/var-scene.ts';
import { WoodworkDirector } from '../kick/woodwork.ts';
import { outcomeSeconds, robotDiveLevel, robotPreset, robotWaitSeconds } from './robots.ts';

/**
 * Who shoots. The other one keeps goal, so 'robot' means that the player is the keeper.
 */
export type Kicker = 'you' | 'robot';

/** What there is to know of a kick besides its outcome. */
export type KickInfo = {
  /**
   * Left out, not false, when it doesn't apply: `decide` adds the key only if the ball has the
   * mark.
   */
  ownGoal?: true;
  keeperPinballOut?: true;
  /** The call was so close that it is reviewed. */
  varCheck?: VarCheck;
  /**
   * Holds the shot, the dive and the keeper's defence that the flight itself was given.
   */
  replay: ShotReplay;
};

export type PracticeEvents = {
  /**
   * The swipe gave no shot. Nothing has been changed by then, so the player can swipe again.
   */
  badSwipe(): void;
  /**
   * The swipe gave no dive. The dive window stays open for another try.
   */
  badDive(): void;
  dived(): void;
  kicked(): void;
  outcome(outcome: Verdict, info: KickInfo): void;
  /** The outcome has been seen: the next kick may begin. */
  done(outcome: Verdict): void;
};

const noEvents: PracticeEvents = {
  badSwipe() {},
  badDive() {},
  dived() {},
  kicked() {},
  outcome() {},
  done() {},
};

/**
 * In seconds of the flight, like the start that `keeperSwipe` works out.
 */
const forcedDiveStart = 0.25;
/** How long the ball is looked after before the figures react. */
const reactionAfter = 1.05;
const pelvis = 'Bip01_Pelvis';
/** How much the camera feels the foot on the ball, in metres, and a save against a post. */
const strikeAmplitude = 0.015;
/**
 * A save shakes the camera 0.6 times as much as a post hit at the same speed.
 */
const saveShare = 0.6;
const goalBoxTop = 2.83;
/** What the camera after the kick has already shown when the foot meets the ball. */
const runUpSeconds = 1.5;
/** What is shot for a player whose time is up. */
const softShot: readonly SwipePoint[] = [
  { x: 0, y: -0.25, t: 0 },
  { x: 0, y: -0.0625, t: 300 },
];

/**
 * Each call draws a new whole seed from 0 to 2 ** 32 - 1.
 */
const newRandom = (): RandomSource => seededRandom(Math.floor(Math.random() * 2 ** 32));

/** Plays one penalty at a time between the player and a robot, wholly on the device. */
export class PracticeMatch {
  readonly group = new Group();
  readonly ball: BallView;
  readonly ballSwapper = new MatchBallSwapper();
  readonly keeper: KeeperFigure;
  readonly kicker: KickerFigure;
  readonly shots = new ShotDirector();
  readonly swipes: ShotSwipeReader;
  readonly keeperSwipes: KeeperSwipeReader;
  readonly trail: FingerTrail;
  readonly woodwork = new WoodworkDirector();
  /** The driver's callbacks. */
  events: PracticeEvents = noEvents;
  /** Set by the driver when it takes the stage; `stop` clears it. */
  active = false;
  who: Kicker = 'you';
  /**
   * While it is set, `update` keeps the figures standing and plays no kick, whatever `active`
   * says.
   */
  preview: KickRole | null = null;
  /** Another view that plays on the same pitch answers these while it does. */
  goalBoxOverride: (() => DOMRect) | null = null;
  highActionOverride: (() => boolean) | null = null;
  /** Dresses both figures; installed by what knows their outfits. */
  __outfits: { dress(who: Kicker, difficulty: string): void } | null = null;

  // For looking into a kick; no screen sets them.
  slowmo = 1;
  /**
   * While set, it decides the dive whoever shoots. As `dive` is then filled at the shot,
   * `keeperSwipe` turns the player's swipes away.
   */
  forcedDive: GoalPoint | null = null;
  /**
   * Has a medium robot dive in the player's place when the robot shoots; `begin` then leaves the
   * keeper's swipes off.
   */
  autoKeeper = false;
  readonly path: BallTrail | null;
  boxes: HitBoxOverlay | null = null;

  private readonly camera: PerspectiveCamera;
  private readonly shake = new CameraShake();
  private readonly follow = new BallFollow();
  private readonly varScene: VarScene;
  /**
   * Scratch vector for the centre of a held ball and for the place of the pelvis, which saves
   * making a new one per frame.
   */
  private readonly held = new Vector3();
  private opponent = robotPreset('medium');
  /**
   * Seconds until the robot shoots. Zero or less means that no shot is due.
   */
  private robotWait = -1;
  /** The shot between the swipe and the foot's touch. */
  private pending: ShotParams | null = null;
  /**
   * Null until the foot meets the ball, and again once the outcome has had its time.
   */
  private flight: ShotFlight | null = null;
  /**
   * Null means that the keeper stands. It is set at the shot for a robot keeper and by a swipe for
   * the player.
   */
  private dive: KeeperDive | null = null;
  /** Page time in ms at which the ball was struck. */
  private kickAt: number | null = null;
  /**
   * True from the strike on when the player keeps goal. Swipes before that don't count.
   */
  private diveOpen = false;
  private verdict: Verdict | null = null;
  private outcomeAge = 0;
  /**
   * While true, the age of the outcome stands still, so neither the reaction nor `done` can come.
   */
  private varHold = false;
  private netGoalHit = false;
  /**
   * Whether the camera's turn after the keeper's dive has been dealt with, so that it starts once
   * per kick.
   */
  private turned = false;
  private contactClip = 0;
  /**
   * Makes the figures react once per kick. From then on `film` no longer lets the camera follow
   * the ball.
   */
  private reacting = false;
  /** Of this match, so that figures don't always react alike. */
  private kickNumber = 0;

  constructor(
    { ball }: { ball: Object3D | null },
    playerModel: PlayerModel,
    camera: PerspectiveCamera,
    canvas: HTMLCanvasElement,
    showPath = false,
  ) {
    this.camera = camera;
    this.ball = new BallView(ball);
    this.ballSwapper.attach(this.ball);
    this.keeper = new KeeperFigure(playerModel);
    this.keeper.seeThrough.prepare();
    this.kicker = new KickerFigure(playerModel);
    this.group.name = 'practice-match';
    this.group.add(this.ball.mesh, this.keeper.group, this.kicker.group, this.woodwork.fx.group);
    this.varScene = new VarScene(this.group, 'practice-isolated-var-ball');
    this.path = showPath ? new BallTrail() : null;
    if (this.path) this.group.add(this.path.line);

    this.swipes = new ShotSwipeReader(
      canvas,
      () => this.ballTouchZone,
      points => this.shoot(points, 'you'),
    );
    this.swipes.enabled = false;
    this.keeperSwipes = new KeeperSwipeReader(canvas, points => this.keeperSwipe(points));
    this.trail = new FingerTrail(canvas);
    // The finger's line is drawn while a shot is being read or the keeper's swipes are on. It asks
    // anew each time, since both change during a kick.
    this.trail.accept = () => this.swipes.reading || this.keeperSwipes.enabled;
  }

  // --- What others ask ----------------------------------------------------------------------------------------

  get aspect() {
    return innerWidth / innerHeight;
  }
  get robot() {
    return this.opponent;
  }
  get outcome() {
    return this.verdict;
  }
  /** Seconds after the kick that are shown now; null when no ball flies. */
  get flightTime() {
    return this.flight && Math.max(0, this.flight.time());
  }
  get ballTouchZone() {
    return ballOnScreen(this.camera);
  }
  get goalBox(): DOMRect {
    return this.goalBoxOverride?.() ?? goalBoxOnScreen(this.camera, innerWidth, innerHeight, goalBoxTop);
  }
  /**
   * The defence of whoever stands in goal: the robot's own stats when the player shoots, the
   * default ones when the player keeps.
   */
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
    // The frame rate may drop one second after the verdict, although the flight goes on until
    // `done`.
    return this.flight !== null && (this.verdict === null || this.outcomeAge < 1);
  }

  setBall(skin: string | null) {
    this.ballSwapper.set(skin);
  }

  // --- A kick from its beginning to the foot's touch ----------------------------------------------------------

  begin(who: Kicker, difficulty: string) {
    // Comes first, so that the review has let go of ball, figures and camera before they are
    // reset.
    this.leaveVar();
    this.who = who;
    this.opponent = robotPreset(difficulty);
    // Must stand before `robotWait` is set below, because it puts that back to -1.
    this.clearKick();
    this.kicker.reset();
    this.keeper.reset();
    this.ball.reset(penaltySpot);
    this.ball.mesh.visible = true;
    this.kickNumber += 1;
    this.path?.clear();
    this.boxes?.clear();
    // `film` turns the swipes on once the opening camera shot has ended.
    this.swipes.enabled = false;

    const role = who === 'you' ? 'shooter' : 'keeper';
    if (role === 'keeper') applyCameraPreset(this.camera, keeperView, this.aspect);
    this.shots.playV1(introShot(role));
    this.robotWait = role === 'keeper' ? robotWaitSeconds : -1;
    this.keeperSwipes.enabled = role === 'keeper' && !this.autoKeeper;
  }

  shoot(points: readonly SwipePoint[], by: Kicker) {
    // One shot per kick: a second swipe finds either the pending shot or the flight and is
    // dropped.
    if (!this.active || this.pending || this.flight) return;
    const random = newRandom();
    const stats = by === 'robot' ? this.opponent.stats : defaultStats;
    const shot = shotFromSwipe([...points], stats, { aspect: this.aspect }, random);
    if (!shot) {
      this.events.badSwipe();
      return;
    }
    // A robot keeper's dive is settled now, before the ball moves. For a player in goal this gives
    // null, unless a forced dive or `autoKeeper` is set.
    this.dive = this.planRobotDive(shot, by, random);
    this.pending = shot;
    // Kept in a field because `decide` writes it into the replay, which must show the same kick.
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
    // Once the wait has run out this line stops the method, so the robot shoots in the one frame
    // in which the wait crosses zero.
    if (this.robotWait <= 0) return;
    this.robotWait -= dt;
    if (this.robotWait > 0) return;
    const { level, stats } = this.opponent;
    this.shoot(robotShooterSwipe(newRandom(), this.aspect, level, stats), 'robot');
  }

  /**
   * The foot has met the ball. The flight gets the keeper as he is known now; a later dive by the
   * player replaces his shapes in `keeperSwipe`.
   */
  private strike(shot: ShotParams, nowMs: number) {
    this.flight = new ShotFlight(shot, keeperInPlay(this.dive, this.keeperStats.defence), {
      woodwork3d: true,
    });
    this.pending = null;
    this.kickAt = nowMs;
    this.ball.kicked(shot);
    this.shake.hit(strikeAmplitude);
    this.woodwork.reset();
    this.syncDiveWindow();
    // `shoot` has normally started this camera shot already. If another one is playing, it is
    // started here with the 1.5 seconds of the run-up skipped.
    if (this.who === 'you' && this.shots.currentV1 !== cameraShots.afterKick) {
      this.shots.playV1(cameraShots.afterKick, { from: runUpSeconds });
    }
  }

  // --- The player as keeper -----------------------------------------------------------------------------------

  /** Only a swipe that begins after the ball is struck counts. */
  syncDiveWindow() {
    // Does its work once per kick. A second run would restart the reader and lose a swipe that has
    // already begun.
    if (this.diveOpen || this.who !== 'robot' || !this.flight) return;
    this.diveOpen = true;
    this.keeperSwipes.restart();
    this.trail.clear();
  }

  keeperSwipe(points: readonly SwipePoint[]) {
    // One dive per kick: with `dive` set or a verdict given, further swipes are ignored.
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
    // The flight under way goes on with the diving keeper's shapes. Without this the ball would
    // still meet a standing one.
    this.flight.keeperShapes = keeperInPlay(this.dive, defaultStats.defence);
    this.keeperSwipes.enabled = false;
    this.events.dived();
  }

  // --- Frame by frame -----------------------------------------------------------------------------------------

  update(dt: number, nowMs: number) {
    if (this.preview) {
      this.kicker.update(dt);
      this.keeper.setDive(null);
      this.keeper.update(0, dt);
      this.seeBall(dt, this.preview === 'keeper', false);
      return;
    }
    if (!this.active) return;
    if (this.varScene.active) {
      this.flyUnderReview(dt);
      this.trail.draw(nowMs);
      return;
    }
    // The kick runs on `step`, which slow motion shortens: with `slowmo` 2, a frame of 0.016 s
    // gives the woodwork director 0.008 s. The shake and the fades still take the real `dt`.
    const step = this.woodwork.step(dt / this.slowmo);
    this.robotShoots(step);
    this.kicker.update(step);
    if (this.pending && this.kicker.reachedBall) this.strike(this.pending, nowMs);
    if (this.flight) this.fly(this.flight, step, nowMs);
    else this.waitForKick(step);
    this.countOutcome(step);
    if (!this.active) return; // The match has ended with this kick.
    this.film(step, dt, nowMs);
    this.seeBall(dt, this.who === 'robot', this.netGoalHit);
    this.trail.draw(nowMs);
  }

  private waitForKick(step: number) {
    this.keeper.setDive(null);
    this.keeper.update(0, step);
    this.boxes?.show(keeperShapesAt(null, 0, this.keeperStats.defence));
  }

  /**
   * `kickAt` is reckoned back from the flight on each frame. With 0.3 s flown and `slowmo` 2 it
   * lies 600 ms before now, so `keeperSwipe` divides a swipe's start by `slowmo` to get flight
   * time.
   */
  private fly(flight: ShotFlight, step: number, nowMs: number) {
    // Comes before `advance`, so that the director knows the flight and the shapes before contacts
    // are reported.
    this.woodwork.watch(flight, flight.keeperShapes);
    for (const contact of flight.advance(step)) this.meet(contact, flight);
    // A stalled or slowed flight runs behind the clock by which the keeper's finger is timed.
    this.kickAt = nowMs - Math.max(0, flight.time()) * 1000 * this.slowmo;
    this.showFlight(flight, step);
    this.boxes?.show(flight.keeperShapes(Math.max(0, flight.time())));
    this.path?.add(this.ball.mesh.position);
    // The flight may go on after it is over, so the verdict is tested too, and the outcome is
    // reported once.
    if (flight.over && !this.verdict) this.decide(flight);
  }

  private showFlight(flight: ShotFlight, step: number) {
    this.keeper.setDive(this.dive);
    this.keeper.update(Math.max(0, flight.time()), step);
    // Both must hold: the flight counts the ball as caught, and the figure has it in his hands.
    // Until then the ball stays on its own path.
    const caught = flight.ball.caught && this.keeper.holding;
    this.ball.place(caught ? this.keeper.heldBallCenter(this.held) : flight.position());
    this.ball.turn(flight, step);
  }

  private meet(contact: BallContact, flight: ShotFlight) {
    const { kind, speed, t } = contact;
    this.boxes?.hit(contact);
    if (kind === 'post' || kind === 'crossbar') {
      this.woodwork.touched(contact);
      this.shake.hit(impactAmplitude(speed));
    } else if (kind === 'keeper-catch' || kind === 'keeper-parry') {
      // The figure learns the flight time of the catch, and `showFlight` can then put the ball in
      // his hands.
      if (kind === 'keeper-catch') this.keeper.holdBall(t);
      this.shake.hit(impactAmplitude(speed) * saveShare);
    } else if (kind === 'net') {
      // The net can also be touched by a ball that is no goal, so the outcome is asked, not the
      // contact alone.
      const goal = flight.ball.outcome === 'goal';
      this.ball.touchedNet();
      if (goal) this.netGoalHit = true;
      rippleNet(flight.position(), speed, goal);
    } else if (kind === 'ground' && flight.settle) {
      this.ball.grip(flight.settle.vel);
    }
  }

  private decide({ shot, ball }: ShotFlight) {
    // A ball that never reached the goal has missed it.
    const outcome = ball.outcome ?? 'wide';
    // Stops `decide` from running again and starts the count in `countOutcome`.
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
    // Runs after `fly` in the same frame, so a fresh verdict is already counted with that frame's
    // step.
    if (!verdict || this.varHold) return;
    this.outcomeAge += step;
    if (this.outcomeAge > reactionAfter && !this.reacting) this.react(verdict === 'goal');
    if (this.outcomeAge <= outcomeSeconds) return;
    // Flight and verdict are cleared before `done`, because the listener may call `begin` or
    // `stop` at once. The local `verdict` still holds the value to report.
    this.flight = null;
    this.verdict = null;
    this.events.done(verdict);
  }

  /** The last look of a kick goes to the player's own figure. */
  private react(goal: boolean) {
    const { kicker, keeper, ball, shots } = this;
    this.reacting = true;
    if (keeper.holding) ball.mesh.visible = false; // He needs his hands.
    const has = {
      shooter: (clip: string) => kicker.clips.has(clip),
      keeper: (clip: string) => keeper.clips.has(clip),
    };
    // `has` lets the choice depend on the clips that each figure really has.
    const clips = usualReactions({ kick: this.kickNumber, goal, has });
    kicker.react(clips.shooter, pelvis);
    keeper.react(clips.keeper, pelvis);
    const [role, { figure }] =
      this.who === 'you' ? (['shooter', kicker] as const) : (['keeper', keeper] as const);
    // If the figure has no such bone, its root serves as the point to look at.
    const at = (figure.bone(pelvis) ?? figure.root).getWorldPosition(this.held);
    shots.playV1(reactionShot(role), { at });
  }

  private film(step: number, dt: number, nowMs: number) {
    const { flight, dive, shots, camera } = this;
    // The turn waits until the dive begins in the flight, not until the swipe is made: a dive that
    // starts at 0.4 s turns the camera at 0.4 s.
    if (this.who === 'robot' && flight && dive && !this.turned && flight.time() >= dive.start) {
      this.turned = true;
      const turn = keeperTurnShot(dive.T.s);
      if (turn) shots.playV1(turn);
    }
    // During a review that has the camera, neither shots nor follow nor shake may touch it.
    if (!this.varScene.cameraActive) {
      shots.update(camera, step, this.aspect);
      // The order counts: the camera shot sets the place, the follow adjusts it, and the shake is
      // put on top.
      if (flight && !this.reacting) {
        this.follow.apply(camera, this.ball.mesh.position, step, this.who === 'robot');
      }
      this.shake.apply(camera, dt, nowMs);
    }
    this.woodwork.update(dt, camera);
    // Worked out anew on each frame, so swiping opens by itself when the opening shot ends and
    // closes with the shot.
    this.swipes.enabled = this.active && this.who === 'you' && !shots.active && !this.flight && !this.pending;
  }

  /** Keeps the ball in sight of a player who looks over his keeper's shoulder. */
  private seeBall(dt: number, behindGoal: boolean, goalHit: boolean) {
    const { camera, keeper, ball } = this;
    // Once the ball is kept out he deserves to be seen.
    keeper.seeThrough.update(behindGoal && !this.verdict, camera, ball.mesh, dt);
    updateKeeperNetFade(behindGoal, camera, keeper.group, ball.mesh, dt, goalHit);
  }

  // --- Around the kicks ---------------------------------------------------------------------------------------

  private clearKick() {
    this.robotWait = -1;
    this.pending = null;
    this.flight = null;
    this.dive = null;
    this.kickAt = null;
    this.diveOpen = false;
    this.verdict = null;
    this.outcomeAge = 0;
    this.netGoalHit = false;
    this.turned = false;
    this.reacting = false;
    this.woodwork.reset();
    this.shake.end();
    this.follow.reset();
  }

  /**
   * Called by `begin` and `stop` whether or not a review is on. Without it a hold left over would
   * keep the next outcome from ever ending.
   */
  private leaveVar() {
    this.exitIsolatedVarReplay();
    this.releaseVarCamera();
    this.varHold = false;
  }

  stop() {
    this.leaveVar();
    this.active = false;
    // `begin` counts up before the kick, so the first kick of the next match is number 1.
    this.kickNumber = 0;
    this.preview = null;
    this.swipes.enabled = false;
    this.keeperSwipes.enabled = false;
    this.clearKick();
    this.shots.clear();
    this.trail.clear();
    this.kicker.clips.stop();
    this.keeper.clips.stop();
    this.ballSwapper.reset();
    this.keeper.seeThrough.close();
    resetKeeperNetFade();
  }

  /** A still picture of what a player sees, for arranging things over it. */
  previewRole(role: KickRole) {
    // Must come before `preview` is set, since `stop` clears it.
    this.stop();
    this.preview = role;
    this.who = role === 'shooter' ? 'you' : 'robot';
    this.kicker.reset(role);
    this.keeper.reset();
    this.ball.reset(penaltySpot);
    this.group.visible = true;
    this.__outfits?.dress(this.who, 'medium');
    this.applyPreset(role);
  }

  stopPreview() {
    if (this.preview) this.stop();
  }

  /**
   * The cases go by who has the camera now: the preview, somebody else, the review, a running
   * camera shot, or the resting view of shooter or keeper.
   */
  resize() {
    const { camera, aspect } = this;
    if (this.preview) {
      this.applyPreset(this.preview);
    } else if (!this.active) {
      // Whoever has the camera now looks after it.
    } else if (this.varScene.cameraActive) {
      camera.aspect = aspect;
      camera.updateProjectionMatrix();
    } else if (this.shots.current) {
      // A step of 0 fits the shot to the new aspect without moving it on.
      this.shots.update(camera, 0, aspect);
    } else if (this.who === 'you') {
      fitShooterLens(camera, aspect);
    } else {
      applyCameraPreset(camera, keeperView, aspect);
    }
  }

  private applyPreset(role: KickRole) {
    applyCameraPreset(this.camera, role === 'shooter' ? shooterView : keeperView, this.aspect);
  }

  showBoxes() {
    if (this.boxes) return;
    this.boxes = new HitBoxOverlay();
    this.group.add(this.boxes.group);
  }

  // --- Goal-line review ---------------------------------------------------------------------------------------

  /** Keeps the outcome on show; letting go starts its time afresh. */
  setVarHold(on: boolean) {
    this.varHold = on;
    // With a full outcome time ahead, the result can still be seen after the review.
    if (!on) this.outcomeAge = 0;
  }

  cameraSnapshot() {
    // Copies, because the camera's own vectors go on changing with each frame.
    const { position, quaternion, fov } = this.camera;
    return { position: position.clone(), quaternion: quaternion.clone(), fov };
  }

  enterIsolatedVarReplay() {
    if (this.varScene.active) return;
    // `update` skips `seeBall` during a review, so a fade in progress would stay as it is. The
    // fades are therefore ended before the ball and both figures are handed over.
    this.keeper.seeThrough.close();
    resetKeeperNetFade();
    this.woodwork.reset();
    this.varScene.enter(this.ball.mesh, [this.kicker.group, this.keeper.group]);
  }

  poseIsolatedVarReplay(
    position: Readonly<Vec3>,
    check: VarCheck,
    laser: VarLaser,
    scanProgress: number,
    groundCircle: boolean,
  ) {
    this.varScene.pose(position, check, laser, scanProgress, groundCircle);
  }

  exitIsolatedVarReplay() {
    this.varScene.exit();
  }

  /**
   * Once the review has the camera, `film` and `resize` leave its place alone until
   * `releaseVarCamera`.
   */
  applyVarCamera(position: Readonly<Vec3>, quaternion: Quaternion, fovDeg: number) {
    this.varScene.applyCamera(this.camera, position, quaternion, fovDeg);
  }

  releaseVarCamera() {
    this.varScene.releaseCamera(this.camera);
  }

  /** The kick goes on unseen, so that the live picture is right when it returns. */
  private flyUnderReview(dt: number) {
    const { flight } = this;
    if (!flight) return;
    // Muted just for this advance, so that the flight isn't left muted when the live picture
    // returns.
    flight.muted = true;
    // Of all contacts only the catch matters here, since it decides where the ball is afterwards.
    // Shake, net and woodwork effects are left out.
    for (const { kind, t } of flight.advance(dt)) if (kind === 'keeper-catch') this.keeper.holdBall(t);
    flight.muted = false;
    this.showFlight(flight, dt);
  }

  dispose() {
    // Ends the kick, the review and the readers first, while the parts that `stop` uses still
    // exist.
    this.stop();
    this.swipes.dispose();
    this.keeperSwipes.dispose();
    this.trail.dispose();
    this.woodwork.fx.dispose();
    this.varScene.dispose();
    this.boxes?.dispose();
    this.path?.dispose();
    this.group.removeFromParent();
  }
}
