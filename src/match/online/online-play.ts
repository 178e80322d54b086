import { type AnimationClip, type Scene, Vector3 } from 'three';
import { clamp } from '../../base/numbers.ts';
import type { AppContext } from '../../shell/context.ts';
import {
  type ContactEvent,
  type KeeperDive,
  type ShotParams,
  type ShotReplay,
  timeToKeeperZone,
} from '../../sim/index.ts';
import { type KeeperInGoal, keeperOfReplay, nearlyEqual, shapesOf } from '../in-goal.ts';
import { fastForwardFlight, ShotFlight } from '../kick/ball/flight.ts';
import type { PlayOptions } from '../kick/camera/camera-player.ts';
import { CameraShake, impactAmplitude } from '../kick/camera/camera-shake.ts';
import {
  type CameraShot,
  cameraShots,
  introShot,
  introSkip,
  matchEndShot,
  pickReplayShot,
  reactionShot,
  shotAfterKick,
} from '../kick/camera/camera-shots.ts';
import { pelvisBone } from '../kick/figures/clip-set.ts';
import { type KickRole, kickContactTimes } from '../kick/figures/kicker.ts';
import { goalBoxOnScreen } from '../kick/goal-box.ts';
import { WoodworkDirector } from '../kick/woodwork/woodwork.ts';
import { EndShot, type MatchEnding } from './end-shot.ts';
import { OnlineScene } from './online-scene.ts';
import type { PlayStep } from './play-events.ts';
import { flightsAgree } from './same-flight.ts';

export type SpecialKick = { name: string; contactSeconds: number };

export type LaunchOptions = Partial<KeeperInGoal> & {
  woodwork3d: boolean;
  /** The shooter has stood waiting at the ball for this shot: a change of camera hides that. */
  cut?: boolean;
};

const usualContact = 1.5;
const replayRunUp = 0.3;
/** How far into a replay angle the kick's view starts, in seconds. Its beginning doesn't show the goal yet. */
const angleTurns = usualContact;
const goalInView: readonly PlayStep[] = ['aim', 'runUp', 'hold', 'flight'];
const busySteps: readonly PlayStep[] = ['runUp', 'flight', 'replay'];
const { afterKick } = cameraShots;
const spot = new Vector3();

/** Shows kicks that the server judges, to a player or a spectator: as they happen, or again once there is a verdict. */
export class OnlinePlay extends OnlineScene {
  private readonly woodwork = new WoodworkDirector();
  private readonly shake = new CameraShake();
  private extraClips: readonly AnimationClip[] = [];
  private step: PlayStep = 'aim';
  private runUpContact = usualContact;
  private footSaid = false;
  private decidedSaid = false;
  private keeperTouched = false;
  /** The flight time from which a keeper who hasn't dived stands still, just as the ball will meet them. */
  private closeAt: number | null = null;
  /** The kick that is being shown again, until the foot reaches the ball. */
  private replaying: ShotReplay | null = null;
  private ending: EndShot | null = null;

  constructor(game: AppContext) {
    super(game);
    this.group.add(this.woodwork.fx.group, this.woodwork.fx.primer);
  }

  // --- What its owner asks ------------------------------------------------------------------------------------

  get playStep() {
    return this.step;
  }
  get cameraMoving() {
    return this.cameraShots.active;
  }
  get launched() {
    return this.flight !== null;
  }
  get flightShot() {
    return this.flight?.shot ?? null;
  }
  /** What the shown ball has done so far. */
  get flightBall() {
    return this.flight?.ball ?? null;
  }
  /** null until the shown ball has come to one. */
  get flightOutcome() {
    return this.flight?.ball.outcome ?? null;
  }
  get flightKeeperTouched() {
    return this.keeperTouched;
  }
  get goalBox(): DOMRect {
    const seen = this.active && goalInView.includes(this.step);
    return seen ? goalBoxOnScreen(this.camera, innerWidth, innerHeight) : new DOMRect();
  }
  get highAction() {
    return this.active && (this.review.inIsolatedVar || busySteps.includes(this.step));
  }
  get waitingForShot() {
    return (
      this.active && this.role === 'shooter' && this.shooterOpen && !this.cameraShots.active && !this.kicking
    );
  }

  addClips(clips: readonly AnimationClip[]) {
    this.extraClips = [...new Set([...this.extraClips, ...clips])];
    this.kicker.clips.add(clips);
    this.keeper.clips.add(clips);
  }

  // --- The kick -----------------------------------------------------------------------------------------------

  begin(role: KickRole, { defence, flyIn }: { defence: number; flyIn: boolean }) {
    this.lineUp(role, defence);
    this.inputOff = false;
    this.step = 'aim';
    this.runUpContact = usualContact;
    const fly = introShot(role);
    // Without the flight the camera stands where it ends: that is how a keeper's swipes are read.
    this.cut(fly, { from: flyIn ? introSkip(role) : fly.duration });
  }

  protected override clearKick() {
    super.clearKick();
    this.shake.end();
    this.woodwork.reset();
    if (this.ending) this.camera.clearViewOffset();
    this.ending?.dispose();
    this.ending = null;
    this.replaying = null;
    this.closeAt = null;
    this.kicking = false;
    this.footSaid = false;
    this.decidedSaid = false;
    this.keeperTouched = false;
  }

  /**
   * `secondsToContact` is how long the foot still needs to the ball; null plays the run-up from its first step.
   * `skip` seconds of it are over already.
   */
  startRunUp(
    clip: number,
    secondsToContact: number | null = null,
    special: SpecialKick | null = null,
    skip = 0,
  ) {
    this.kicking = true;
    this.footSaid = false;
    this.step = 'runUp';
    this.switchReaders();
    if (this.role === 'keeper') this.kicker.kickShort(secondsToContact ?? usualContact, special !== null);
    else this.runUpFromBehind(clip, secondsToContact, special, skip);
    if (skip > 0) this.kicker.update(skip);
  }

  private runUpFromBehind(clip: number, toContact: number | null, special: SpecialKick | null, skip: number) {
    const numbered = `st_shoot_0${clamp(Math.floor(clip), 0, 2)}`;
    const name = special && this.kicker.clips.has(special.name) ? special.name : numbered;
    const contact = kickContactTimes[name] ?? special?.contactSeconds ?? 0;
    const from = toContact === null ? 0 : Math.max(0, contact - Math.max(0, toContact));
    this.runUpContact = contact;
    this.kicker.kickClip(name, contact, from);
    if (!this.replaying) this.cut(afterKick, { from: from + Math.max(0, skip) });
  }

  /** Stops the shooter with the foot at the ball, until the shot comes. */
  hold() {
    this.kicker.hold();
    this.step = 'hold';
  }

  /** Takes a refused shot back: the shooter stands ready again. */
  ready() {
    this.kicking = false;
    this.footSaid = false;
    this.step = 'aim';
    this.kicker.reset();
    if (this.cameraShots.current === afterKick) {
      this.cameraShots.clear();
      this.standCamera();
    }
    this.switchReaders();
  }

  /** Starts the flight, `since` seconds into it. */
  launch(shot: ShotParams, { woodwork3d, cut = false, ...keeper }: LaunchOptions, since = 0) {
    this.changeKeeper({ dive: null, present: true, ...keeper });
    this.kicker.release();
    this.fly(shot, woodwork3d, since);
    this.step = 'flight';
    const view = shotAfterKick(this.role, cut, Math.random, this.cameraShots.current);
    if (!view) return;
    if (cut) this.cut(view, { from: angleTurns });
    else if (this.cameraShots.current !== view || since > 0)
      this.cut(view, { from: this.runUpContact + since });
  }

  private fly(shot: ShotParams, woodwork3d: boolean, since = 0) {
    this.woodwork.reset();
    this.closeAt = timeToKeeperZone(shot);
    this.decidedSaid = false;
    this.kickOff(shot, woodwork3d, since);
  }

  setDive(dive: KeeperDive | null, defence = this.inGoal.defence) {
    this.changeKeeper({ dive, defence });
  }

  setKeeperScale(scale: number) {
    this.changeKeeper({ scale });
  }

  /** Shows a dive that came too late. It has no effect on the ball. */
  lateDive(dive: KeeperDive) {
    this.shownDive = dive;
  }

  /**
   * Goes on with the server's flight if nobody can see the difference. Otherwise it changes nothing and returns
   * false, and the kick must be shown again.
   */
  takeVerdictLive(replay: ShotReplay): boolean {
    const keeper = keeperOfReplay(replay);
    const shown = this.flight;
    if (shown) {
      const actual = new ShotFlight(replay.shot, shapesOf(keeper), { woodwork3d: replay.woodwork3d });
      const caughtAt = fastForwardFlight(actual, shown.elapsed);
      if (!flightsAgree(shown, actual)) return false;
      if (!actual.ball.outcome && !nearlyEqual(keeper, this.inGoal)) this.woodwork.reset();
      this.takeOver(actual, caughtAt);
    }
    this.changeKeeper(keeper);
    return true;
  }

  /** Shows the whole kick again, as the server has judged it. */
  replay(replay: ShotReplay) {
    this.clearKick();
    this.changeKeeper(keeperOfReplay(replay));
    this.replaying = replay;
    this.takePlaces();
    this.startRunUp(replay.contactClip, replayRunUp);
    this.footSaid = true;
    this.step = 'replay';
    this.cut(pickReplayShot(Math.random, this.cameraShots.current), { from: angleTurns - replayRunUp });
  }

  endWoodworkSlowMo() {
    this.woodwork.endSlowMo();
  }

  /** Both figures react to the outcome from where they are, and the camera films the viewer's own. */
  react(clips: Record<KickRole, string>, viewer: KickRole) {
    const { kicker, keeper } = this;
    this.review.stop();
    this.step = 'reaction';
    this.replaying = null;
    this.woodwork.reset();
    if (keeper.holding) this.ball.mesh.visible = false; // The reaction needs free hands.
    kicker.react(clips.shooter, pelvisBone);
    keeper.react(clips.keeper, pelvisBone);
    const { figure } = viewer === 'shooter' ? kicker : keeper;
    this.cut(reactionShot(viewer), { at: (figure.bone(pelvisBone) ?? figure.root).getWorldPosition(spot) });
  }

  endShot(ending: MatchEnding) {
    this.clearKick();
    this.step = 'end';
    this.ball.mesh.visible = false;
    this.ending = new EndShot(
      { scene: this, playerModel: this.game.playerModel, extraClips: this.extraClips },
      ending,
    );
    const { aspect } = this;
    this.camera.setViewOffset(aspect, 1, aspect * (ending.leftOfMiddle ?? 0), 0, aspect, 1);
    this.cut(matchEndShot(ending.won));
  }

  cut(shot: CameraShot, options?: PlayOptions) {
    this.shake.end();
    this.cameraShots.playV1(shot, options);
    this.film(0);
    // This frame is still drawn: a keeper who was see-through would be so in front of the new camera too.
    this.lookPastKeeper(0);
  }

  private lookPastKeeper(dt: number) {
    this.seeBall(dt, this.role === 'keeper' && !this.inputOff);
  }

  // --- Frame by frame -----------------------------------------------------------------------------------------

  protected playOn(dt: number, nowMs: number) {
    const seconds = this.woodwork.step(dt);
    this.kicker.update(seconds);
    if (this.kicking && this.kicker.reachedBall) this.reachBall();
    this.ending?.update(seconds);
    this.flyOn(seconds);
    if (this.step === 'flight') this.turnWithDive();

    this.shake.lift(this.camera);
    this.film(this.step === 'hold' && this.cameraShots.current === afterKick ? 0 : seconds);
    if (!this.review.ownsCamera) this.shake.apply(this.camera, dt, nowMs);
    this.lookPastKeeper(dt);
    this.woodwork.update(dt, this.camera);
    this.switchReaders();
  }

  private reachBall() {
    const { replaying } = this;
    if (replaying) {
      this.replaying = null;
      this.fly(replaying.shot, replaying.woodwork3d === true);
    } else if (!this.footSaid) {
      this.footSaid = true;
      this.events.footAtBall();
    }
  }

  private flyOn(seconds: number) {
    const { flight, closeAt } = this;
    if (flight) {
      const { dive } = this.inGoal;
      const t = flight.time() + seconds;
      this.keeper.still = closeAt !== null && t >= closeAt && (!dive || t < dive.start);
      this.woodwork.watch(flight, flight.keeperShapes);
    }
    this.moveKeeperAndBall(seconds);
    if (!flight?.over || this.decidedSaid) return;
    this.decidedSaid = true;
    this.events.decided();
  }

  protected touched(contact: ContactEvent) {
    if (contact.kind.startsWith('keeper')) this.keeperTouched = true;
    if (contact.kind !== 'post' && contact.kind !== 'crossbar') return;
    this.woodwork.touched(contact);
    this.shake.hit(impactAmplitude(contact.speed));
    this.events.woodworkHit(contact);
  }

  protected override clearView() {
    super.clearView();
    this.woodwork.reset();
  }
}

const views = new WeakMap<Scene, OnlinePlay>();

/** The online view of the game's scene, made when it is first asked for. */
export const onlinePlay = (game: AppContext): OnlinePlay => {
  const view = views.get(game.scene) ?? new OnlinePlay(game);
  views.set(game.scene, view);
  return view;
};
