import { Group, type Object3D, type PerspectiveCamera, type Quaternion, Vector3 } from 'three';
import type { PlayerModel } from '../../items/figure/player-models.ts';
import {
  type KeeperDive,
  type KeeperShapesAt,
  penaltySpot,
  type ShotParams,
  type VarCheck,
  type Vec3,
} from '../../sim/index.ts';
import { BallView } from './ball/ball.ts';
import { MatchBallSwapper } from './ball/ball-swapper.ts';
import { ShotFlight } from './ball/flight.ts';
import type { BallContact } from './ball/settle-ball.ts';
import type { ShotDirector } from './camera/camera-player.ts';
import { reactionShot } from './camera/camera-shots.ts';
import { KickCamera } from './camera/kick-camera.ts';
import { usualReactions } from './figures/celebration-clips.ts';
import { KeeperFigure } from './figures/keeper.ts';
import { KickerFigure, type KickRole } from './figures/kicker.ts';
import { resetKeeperNetFade, rippleNet, updateKeeperNetFade } from './goal-net.ts';
import { BallTrail, HitBoxOverlay } from './hit-boxes.ts';
import type { VarLaser } from './var-overlay.ts';
import { VarScene } from './var-scene.ts';
import { WoodworkDirector } from './woodwork/woodwork.ts';

const pelvis = 'Bip01_Pelvis';

/** Ball, shooter and keeper on the pitch, and all that happens to them while the ball flies. It decides nothing. */
export class KickStage {
  readonly group = new Group();
  readonly ball: BallView;
  readonly ballSwapper = new MatchBallSwapper();
  readonly keeper: KeeperFigure;
  readonly kicker: KickerFigure;
  readonly woodwork = new WoodworkDirector();
  readonly shots: ShotDirector;
  // For looking into a kick; no screen asks for them.
  readonly path: BallTrail | null;
  boxes: HitBoxOverlay | null = null;

  protected readonly camera: PerspectiveCamera;
  protected readonly filming: KickCamera;
  protected readonly varScene: VarScene;
  protected flight: ShotFlight | null = null;
  /** What the keeper does about the shot. */
  protected dive: KeeperDive | null = null;
  protected reacting = false;
  private netGoalHit = false;
  private readonly held = new Vector3();

  constructor(
    ball: Object3D | null,
    playerModel: PlayerModel,
    camera: PerspectiveCamera,
    { varBallName, showPath = false }: { varBallName: string; showPath?: boolean },
  ) {
    this.camera = camera;
    this.filming = new KickCamera(camera);
    this.shots = this.filming.shots;
    this.ball = new BallView(ball);
    this.ballSwapper.attach(this.ball);
    this.keeper = new KeeperFigure(playerModel);
    this.kicker = new KickerFigure(playerModel);
    this.group.add(this.ball.mesh, this.keeper.group, this.kicker.group, this.woodwork.fx.group);
    this.keeper.seeThrough.prepare();
    this.varScene = new VarScene(this.group, varBallName);
    this.path = showPath ? new BallTrail() : null;
    if (this.path) this.group.add(this.path.line);
  }

  get aspect() {
    return this.filming.aspect;
  }
  /** Seconds after the kick that are shown now; null when no ball flies. */
  get flightTime() {
    return this.flight && Math.max(0, this.flight.time());
  }

  setBall(skin: string | null) {
    this.ballSwapper.set(skin);
  }

  showBoxes() {
    if (this.boxes) return;
    this.boxes = new HitBoxOverlay();
    this.group.add(this.boxes.group);
  }

  // --- One kick -----------------------------------------------------------------------------------------------

  /** Everyone where he is before a kick. */
  protected lineUp(role?: KickRole) {
    this.kicker.reset(role);
    this.keeper.reset();
    this.ball.reset(penaltySpot);
    this.ball.mesh.visible = true;
    this.path?.clear();
    this.boxes?.clear();
  }

  protected clearFlight() {
    this.flight = null;
    this.dive = null;
    this.netGoalHit = false;
    this.reacting = false;
    this.woodwork.reset();
    this.filming.calm();
  }

  protected launch(shot: ShotParams, keeperShapes: KeeperShapesAt) {
    this.flight = new ShotFlight(shot, keeperShapes, { woodwork3d: true });
    this.woodwork.reset();
    this.ball.kicked(shot);
    this.filming.strike();
  }

  protected fly(flight: ShotFlight, step: number) {
    this.woodwork.watch(flight, flight.keeperShapes);
    for (const contact of flight.advance(step)) this.meet(contact, flight);
    this.showFlight(flight, step);
    this.boxes?.show(flight.keeperShapes(Math.max(0, flight.time())));
    this.path?.add(this.ball.mesh.position);
  }

  private showFlight(flight: ShotFlight, step: number) {
    this.keeper.setDive(this.dive);
    this.keeper.update(Math.max(0, flight.time()), step);
    const caught = flight.ball.caught && this.keeper.holding;
    this.ball.place(caught ? this.keeper.heldBallCenter(this.held) : flight.position());
    this.ball.turn(flight, step);
  }

  private meet(contact: BallContact, flight: ShotFlight) {
    const { kind, speed, t } = contact;
    this.boxes?.hit(contact);
    if (kind === 'post' || kind === 'crossbar') {
      this.woodwork.touched(contact);
      this.filming.woodwork(speed);
    } else if (kind === 'keeper-catch' || kind === 'keeper-parry') {
      if (kind === 'keeper-catch') this.keeper.holdBall(t);
      this.filming.save(speed);
    } else if (kind === 'net') {
      const goal = flight.ball.outcome === 'goal';
      this.ball.touchedNet();
      if (goal) this.netGoalHit = true;
      rippleNet(flight.position(), speed, goal);
    } else if (kind === 'ground' && flight.settle) {
      this.ball.grip(flight.settle.vel);
    }
  }

  /** Both figures take the outcome in, and the camera looks at the player's own. */
  protected react(kick: number, goal: boolean, role: KickRole) {
    const { kicker, keeper } = this;
    this.reacting = true;
    this.woodwork.reset();
    if (keeper.holding) this.ball.mesh.visible = false; // He needs his hands.
    const has = {
      shooter: (clip: string) => kicker.clips.has(clip),
      keeper: (clip: string) => keeper.clips.has(clip),
    };
    const clips = usualReactions({ kick, goal, has });
    kicker.react(clips.shooter, pelvis);
    keeper.react(clips.keeper, pelvis);
    const { figure } = role === 'shooter' ? kicker : keeper;
    const at = (figure.bone(pelvis) ?? figure.root).getWorldPosition(this.held);
    this.shots.playV1(reactionShot(role), { at });
  }

  /** Keeps the ball in sight of a player who looks over his keeper's shoulder; `decided` shows him whole again. */
  protected seeBall(dt: number, behindGoal: boolean, decided = false) {
    const { camera, keeper, ball } = this;
    keeper.seeThrough.update(behindGoal && !decided, camera, ball.mesh, dt);
    updateKeeperNetFade(behindGoal, camera, keeper.group, ball.mesh, dt, this.netGoalHit);
  }

  /** Leaves the pitch as it is, with nothing going on any more. */
  protected rest() {
    this.clearFlight();
    this.shots.clear();
    this.kicker.clips.stop();
    this.keeper.clips.stop();
    this.ballSwapper.reset();
    this.keeper.seeThrough.close();
    resetKeeperNetFade();
  }

  // --- Goal-line review ---------------------------------------------------------------------------------------

  cameraSnapshot() {
    const { position, quaternion, fov } = this.camera;
    return { position: position.clone(), quaternion: quaternion.clone(), fov };
  }

  enterIsolatedVarReplay() {
    if (this.varScene.active) return;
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

  applyVarCamera(position: Readonly<Vec3>, quaternion: Quaternion, fovDeg: number) {
    this.varScene.applyCamera(this.camera, position, quaternion, fovDeg);
  }

  releaseVarCamera() {
    this.varScene.releaseCamera(this.camera);
  }

  /** The kick goes on unseen, so that the live picture is right when it returns. */
  protected flyUnderReview(dt: number) {
    const { flight } = this;
    if (!flight) return;
    flight.muted = true;
    for (const { kind, t } of flight.advance(dt)) if (kind === 'keeper-catch') this.keeper.holdBall(t);
    flight.muted = false;
    this.showFlight(flight, dt);
  }

  dispose() {
    this.woodwork.fx.dispose();
    this.varScene.dispose();
    this.boxes?.dispose();
    this.path?.dispose();
    this.group.removeFromParent();
  }
}
