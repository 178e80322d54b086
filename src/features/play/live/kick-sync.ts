import { clamp } from '../../../base/numbers.ts';
import {
  type KeeperInGoal,
  keeperOfReplay,
  nearlyEqual,
  standingKeeper,
} from '../../../match/kick/in-goal.ts';
import { keeperDivePick } from '../../../match/kick/swipes/kick-messages.ts';
import { clampDiveTarget } from '../../../match/online/keeper-timing.ts';
import type { LaunchOptions } from '../../../match/online/play.ts';
import { isMatchItem, matchItemEffects } from '../../../rules/items/match-items.ts';
import type {
  DiveInput,
  ItemUsed,
  Role,
  RoundResult,
  RunUpNotice,
  ShotNotice,
  TakenFor,
} from '../../../rules/match/messages.ts';
import type { Side } from '../../../rules/match/seats.ts';
import {
  type GoalPoint,
  type KeeperDive,
  physicsTuning,
  planKeeperDive,
  type ShotParams,
} from '../../../sim/index.ts';
import type { RoomSettings } from './room-settings.ts';

/** The kick of a player whose time has run out. */
export const slipKick = { name: 'st_shoot_timeup_l', contactSeconds: 1.47 };
/** A dive that should have begun no longer ago than this still joins the flight unnoticed. */
const liveSlack = 0.05;

export type KickSyncSink = {
  /** Without `secondsToContact` from its first step. */
  startRunUp(clip: number, secondsToContact: number | null, slip: boolean): void;
  hold(): void;
  ready(): void;
  launch(shot: ShotParams, options: LaunchOptions, since: number): void;
  sendDive(input: DiveInput): void;
  /** From now on the keeper's swipe counts. */
  windowOpens(): void;
};

export type KickSyncParts = {
  kick: number;
  shooter: Side;
  you: Side;
  introEndsAt: number;
  contactClip?: number;
  defence: number;
  /** The keeper's size without any item. */
  keeperScale: number;
  settings: Pick<RoomSettings, 'keeperKick' | 'limits'>;
  sink: KickSyncSink;
};

/** How the verdict gets onto the screen. */
export type Fix = 'none' | 'live' | 'replayNow' | 'replayAfter';

type KeptShot = Pick<ShotNotice, 'shot' | 'contactClip' | 'woodwork3d'>;

export const isLazyKick = (record?: TakenFor | null): boolean =>
  record?.timeUpSlip === true || record?.lazy === true;

const woodworkLike = ({ woodwork = [], varCheck, ownGoal, keeperPinballOut, outcome }: RoundResult) =>
  woodwork.length > 0 ||
  Boolean(varCheck || ownGoal || keeperPinballOut) ||
  ['post', 'crossbar'].includes(outcome);

/** Whether a flight under this model of the woodwork can have looked like the verdict's. */
export const woodworkAgrees = (woodwork3d: boolean, result: RoundResult): boolean =>
  result.replay.woodwork3d ? woodwork3d : !woodwork3d || !woodworkLike(result);

/**
 * One kick between the room's messages, the player's swipes and the picture: when the run-up starts, what flies, and
 * whether the verdict needs a replay. It has no clock and no element, and acts only through its sink.
 */
export class KickSync {
  readonly kick: number;
  readonly shooter: Side;
  readonly role: Role;
  readonly introEndsAt: number;
  /** The keeper as this screen flies him. */
  keeper: KeeperInGoal;
  slip = false;
  swiped = false;
  sent: DiveInput | null = null;
  result: RoundResult | null = null;
  fix: Fix = 'none';
  replayStarted = false;
  /** This screen's flight has reached an outcome. */
  drawnDecided = false;
  outcomeOnScreen = false;

  private readonly parts: KickSyncParts;
  private readonly sink: KickSyncSink;
  private runningUp = false;
  private footAtBall = false;
  private held = false;
  private shot: KeptShot | null = null;
  private launched = false;
  /** Chosen before the kick, and sent with it. */
  private early: GoalPoint | null = null;
  private lateShown = false;

  constructor(parts: KickSyncParts) {
    this.parts = parts;
    this.sink = parts.sink;
    this.kick = parts.kick;
    this.shooter = parts.shooter;
    this.role = parts.shooter === parts.you ? 'shooter' : 'keeper';
    this.introEndsAt = parts.introEndsAt;
    this.keeper = { ...standingKeeper(parts.defence), scale: parts.keeperScale };
  }

  get replayDue() {
    return this.needsReplay && !this.replayStarted;
  }
  /** This screen's kick disagreed with the verdict. */
  get needsReplay() {
    return this.fix === 'replayNow' || this.fix === 'replayAfter';
  }

  // --- From the swipe to the foot at the ball -----------------------------------------------------------------

  mayShoot(now: number): boolean {
    const begun = this.swiped || this.runningUp || this.shot !== null || this.result !== null;
    return this.role === 'shooter' && !begun && now >= this.introEndsAt;
  }

  /** The run-up doesn't wait for the server, where its clip is known. */
  onShotSent() {
    this.swiped = true;
    const { contactClip } = this.parts;
    if (contactClip !== undefined) this.startRunUp(contactClip, null);
  }

  /** true when the shooter may swipe again. */
  onShotRefused(): boolean {
    if (!this.swiped || this.shot || this.result) return false;
    this.swiped = false;
    this.runningUp = false;
    this.footAtBall = false;
    this.held = false;
    this.sink.ready();
    return true;
  }

  /** `since` seconds of it are over already. A keeper sees no run-up before the shot. */
  onRunUp(notice: TakenFor & Pick<RunUpNotice, 'contactClip'>, since = 0) {
    this.slip ||= isLazyKick(notice);
    if (this.role !== 'shooter') return;
    this.startRunUp(notice.contactClip, since > 0 ? this.contactOf(notice) - since : null);
  }

  onShot(notice: ShotNotice) {
    if (!this.keep(notice)) return;
    const keeperKick = notice.keeperKick ?? this.parts.settings.keeperKick;
    this.startRunUp(notice.contactClip, this.role === 'keeper' ? keeperKick : null);
    if (this.footAtBall) this.launch();
  }

  /** Joins a kick that is under way; `sinceKick` is below zero while the foot is still on its way. */
  resumeShot(notice: ShotNotice, sinceKick: number) {
    if (!this.keep(notice)) return;
    this.startRunUp(notice.contactClip, Math.max(0, -sinceKick));
    if (sinceKick < 0) return;
    this.footAtBall = true;
    this.launch(sinceKick);
  }

  /** Shows a kick that was decided meanwhile, from the foot at the ball. */
  resumeResult(result: RoundResult) {
    this.slip ||= isLazyKick(result);
    this.startRunUp(result.replay.contactClip, 0);
    this.footAtBall = true;
    this.onResult(result, null);
  }

  onFootAtBall() {
    if (!this.runningUp || this.footAtBall) return;
    this.footAtBall = true;
    if (this.shot) {
      this.launch();
    } else if (this.role === 'shooter') {
      this.held = true;
      this.sink.hold();
    }
  }

  private contactOf({ contactClip }: Pick<RunUpNotice, 'contactClip'>) {
    const { contactTimes } = physicsTuning;
    return this.slip ? slipKick.contactSeconds : contactTimes[clamp(contactClip, 0, contactTimes.length - 1)];
  }

  private startRunUp(clip: number, secondsToContact: number | null) {
    if (this.runningUp) return;
    this.runningUp = true;
    this.sink.startRunUp(clip, secondsToContact, this.slip);
  }

  /** false for a shot that comes second. */
  private keep(notice: ShotNotice): boolean {
    if (this.shot) return false;
    this.shot = notice;
    this.slip ||= isLazyKick(notice);
    this.setDefence(notice.keeperDefence ?? this.keeper.defence);
    if (this.role === 'keeper') this.sink.windowOpens();
    return true;
  }

  private launch(since = 0) {
    const { shot, result, early } = this;
    if (!shot || this.launched) return;
    this.launched = true;
    this.early = null;
    if (result) {
      this.keeper = keeperOfReplay(result.replay);
      this.fix = 'live';
    } else if (early) {
      this.dive(early, { ...keeperDivePick(early, 0), early: true });
    }
    const woodwork3d = (result?.replay ?? shot).woodwork3d === true;
    this.sink.launch(shot.shot, { ...this.keeper, woodwork3d, cut: this.held }, since);
  }

  // --- The keeper ---------------------------------------------------------------------------------------------

  private get hasDived() {
    return this.keeper.dive !== null || this.early !== null || this.sent !== null;
  }

  mayDive(flightTime: number | null): boolean {
    const tooLate =
      this.result || this.drawnDecided || (flightTime ?? 0) > this.parts.settings.limits.maxRelease;
    return this.role === 'keeper' && this.shot !== null && !this.hasDived && !tooLate;
  }

  /** false for a swipe that doesn't count. One before the kick waits for it. */
  onKeeperSwipe(swiped: GoalPoint, flightTime: number | null): boolean {
    if (!this.mayDive(flightTime)) return false;
    const target = this.withinReach(swiped);
    if (this.launched && flightTime !== null) this.dive(target, keeperDivePick(target, flightTime));
    else this.early = target;
    return true;
  }

  /** A dive after the ball has passed: shown once, and never sent. */
  lateDive(target: GoalPoint, flightTime: number | null): KeeperDive | null {
    const due = this.role === 'keeper' && this.drawnDecided && !this.hasDived && !this.lateShown;
    if (!due || flightTime === null) return null;
    this.lateShown = true;
    return planKeeperDive(this.withinReach(target), this.keeper.defence, flightTime);
  }

  setDefence(defence: number) {
    this.keeper = { ...this.keeper, defence };
  }

  onItemUsed({ kick, side, used }: Pick<ItemUsed, 'kick' | 'side' | 'used'>) {
    if (kick !== this.kick || side === this.shooter || this.result) return;
    const { keeperScale } = matchItemEffects([], used.filter(isMatchItem));
    this.keeper = { ...this.keeper, scale: Math.max(this.parts.keeperScale, keeperScale) };
  }

  private withinReach(target: GoalPoint) {
    return clampDiveTarget(target, this.parts.settings.limits);
  }

  private dive(target: GoalPoint, input: DiveInput) {
    this.keeper = { ...this.keeper, dive: planKeeperDive(target, this.keeper.defence, input.release) };
    this.sent = input;
    this.sink.sendDive(input);
  }

  // --- The verdict --------------------------------------------------------------------------------------------

  onResult(result: RoundResult, flightTime: number | null): Fix {
    if (this.result) return this.fix;
    this.result = result;
    this.slip ||= isLazyKick(result);
    if (this.launched) {
      this.fix =
        this.role === 'shooter' ? this.shootersFix(result, flightTime ?? 0) : this.keepersFix(result);
      return this.fix;
    }
    const { shot, contactClip, woodwork3d = false } = result.replay;
    this.shot ??= { shot, contactClip, woodwork3d };
    this.startRunUp(contactClip, this.role === 'keeper' ? 0 : null);
    if (this.footAtBall) this.launch();
    return this.fix;
  }

  /** His ball has flown without a keeper's dive so far. */
  private shootersFix({ replay }: RoundResult, flightTime: number): Fix {
    const decided = keeperOfReplay(replay);
    if (decided.dive && decided.dive.start < flightTime - liveSlack) return 'replayNow';
    this.keeper = decided;
    return 'live';
  }

  private keepersFix(result: RoundResult): Fix {
    const same =
      nearlyEqual(this.keeper, keeperOfReplay(result.replay)) &&
      woodworkAgrees(this.shot?.woodwork3d === true, result);
    return same ? 'none' : 'replayAfter';
  }

  /** For somebody who only looks on: the owner plays its replay at once. */
  onWatchedResult(result: RoundResult) {
    this.result = result;
    this.keeper = keeperOfReplay(result.replay);
    this.onReplayStarted();
  }

  /** The picture has gone another way than the verdict. */
  forceReplay() {
    if (this.result) this.fix = this.role === 'shooter' ? 'replayNow' : 'replayAfter';
  }

  onReplayStarted() {
    this.replayStarted = true;
    this.drawnDecided = false;
  }

  onDecided() {
    this.drawnDecided = true;
  }

  /** The verdict, once, when the picture has come to the same end. */
  takeOutcome(): RoundResult | null {
    if (!this.result || !this.drawnDecided || this.replayDue || this.outcomeOnScreen) return null;
    this.outcomeOnScreen = true;
    return this.result;
  }
}
