import { clamp } from '../../../../base/numbers.ts';
import { type KeeperInGoal, keeperOfReplay, nearlyEqual, standingKeeper } from '../../../../match/in-goal.ts';
import { keeperDivePick } from '../../../../match/kick/swipes/kick-messages.ts';
import { clampDiveTarget } from '../../../../match/online/dive-target.ts';
import { isMatchItem, matchItemEffects } from '../../../../rules/items/match-items.ts';
import type {
  DiveInput,
  ItemUsed,
  Role,
  RoundResult,
  RunUpNotice,
  ShotNotice,
  TakenFor,
} from '../../../../rules/match/messages.ts';
import type { Side } from '../../../../rules/match/seats.ts';
import {
  type GoalPoint,
  type KeeperDive,
  type KickOutcome,
  physicsTuning,
  planKeeperDive,
  type ShotReplay,
} from '../../../../sim/index.ts';
import type { RoomSettings } from '../room-settings.ts';
import type { KickSyncSink } from './sink.ts';

/** The run-up of a player whose time has run out. */
export const slipKick = { name: 'st_shoot_timeup_l', contactSeconds: 1.47 };
/** A dive that should have begun no longer ago than this, in seconds, can still join the flight unnoticed. */
const liveSlack = 0.05;

export type KickSyncParts = {
  kick: number;
  shooter: Side;
  you: Side;
  introEndsAt: number;
  contactClip?: number;
  defence: number;
  /** The keeper's size without any item. */
  keeperScale: number;
  settings: Pick<RoomSettings, 'keeperRunUpSeconds' | 'limits'>;
  sink: KickSyncSink;
};

/**
 * How the verdict gets onto the screen: it is there already, it joins the flight that is shown, or the kick is
 * shown again, at once or after a moment.
 */
export type Fix = 'none' | 'live' | 'replayNow' | 'replayAfter';

/** How far this screen has come with a kick. */
export type KickPhase =
  | { is: 'aiming' }
  | { is: 'runUp' }
  /** The foot is at the ball, and the server's shot isn't there yet. */
  | { is: 'atBall' }
  | { is: 'flight' }
  /** The ball has come to an outcome on this screen. */
  | { is: 'landed'; drawn: KickOutcome }
  /** The verdict is on the screen. */
  | { is: 'shown'; drawn: KickOutcome };

type KeptShot = Pick<ShotReplay, 'shot' | 'contactClip' | 'woodwork3d'>;

type KickVerdict = {
  result: RoundResult;
  fix: Fix;
  /** What this screen showed when the verdict came. */
  met: { keeper: KeeperInGoal; flightTime: number | null };
  /** The kick is being shown again. `drawnBefore` is the outcome of its first flight, or null if that had none. */
  replayed: { drawnBefore: KickOutcome | null } | null;
};

/** What the server has said of a kick so far. */
type ServersWord =
  | { said: 'nothing' }
  /** The kick is taken, by the player or for them. */
  | { said: 'runUp' }
  | { said: 'shot'; shot: KeptShot }
  | { said: 'verdict'; shot: KeptShot; verdict: KickVerdict };

/** A keeper has one dive in each kick. */
type Dive =
  | { is: 'open' }
  /** Chosen before the kick, and sent when the ball is struck. */
  | { is: 'early'; target: GoalPoint }
  | { is: 'sent'; input: DiveInput }
  /** It came after the ball had passed, and is only shown. */
  | { is: 'late' };

export const isLazyKick = (record?: TakenFor | null): boolean =>
  record?.timeUpSlip === true || record?.lazy === true;

const woodworkLike = ({ woodwork = [], varCheck, ownGoal, keeperPinballOut, outcome }: RoundResult) =>
  woodwork.length > 0 ||
  Boolean(varCheck || ownGoal || keeperPinballOut) ||
  ['post', 'crossbar'].includes(outcome);

/** Whether a flight in this model of the woodwork can have looked like the verdict's. */
export const woodworkAgrees = (woodwork3d: boolean, result: RoundResult): boolean =>
  result.replay.woodwork3d ? woodwork3d : !woodwork3d || !woodworkLike(result);

/**
 * One kick between the room's messages, the player's swipes and the picture. It decides when the run-up starts,
 * what flies, and whether the verdict needs a replay. It has no clock and no element, and acts only through its
 * sink.
 */
export class KickSync {
  readonly kick: number;
  readonly shooter: Side;
  readonly role: Role;
  readonly introEndsAt: number;
  phase: KickPhase = { is: 'aiming' };
  /** The keeper as this screen shows them. */
  keeper: KeeperInGoal;
  /** Whether the kick was taken for a player whose time had run out. */
  slip = false;
  /** Whether the player's own swipe has gone to the server. */
  swiped = false;

  private readonly parts: KickSyncParts;
  private readonly sink: KickSyncSink;
  private server: ServersWord = { said: 'nothing' };
  private dive: Dive = { is: 'open' };

  constructor(parts: KickSyncParts) {
    this.parts = parts;
    this.sink = parts.sink;
    this.kick = parts.kick;
    this.shooter = parts.shooter;
    this.role = parts.shooter === parts.you ? 'shooter' : 'keeper';
    this.introEndsAt = parts.introEndsAt;
    this.keeper = { ...standingKeeper(parts.defence), scale: parts.keeperScale };
  }

  get verdict(): KickVerdict | null {
    return this.server.said === 'verdict' ? this.server.verdict : null;
  }
  get result(): RoundResult | null {
    return this.verdict?.result ?? null;
  }
  get fix(): Fix {
    return this.verdict?.fix ?? 'none';
  }
  get divedEarly(): boolean {
    return this.dive.is === 'sent' && this.dive.input.early === true;
  }
  /** The ball's outcome on this screen: `first` is that of the first flight, `last` that of the latest. */
  get drawn(): { first: KickOutcome | null; last: KickOutcome | null } {
    const { phase, verdict } = this;
    const last = phase.is === 'landed' || phase.is === 'shown' ? phase.drawn : null;
    return { first: verdict?.replayed ? verdict.replayed.drawnBefore : last, last };
  }

  // --- From the swipe to the foot at the ball -----------------------------------------------------------------

  get begun(): boolean {
    return this.swiped || this.phase.is !== 'aiming';
  }

  mayShoot(now: number): boolean {
    return this.role === 'shooter' && !this.begun && now >= this.introEndsAt;
  }

  /** Starts the run-up without waiting for the server, if its clip is known. */
  onShotSent() {
    this.swiped = true;
    const { contactClip } = this.parts;
    if (contactClip !== undefined) this.startRunUp(contactClip, null);
  }

  /** Returns true when the shooter may swipe again. */
  onShotRefused(): boolean {
    if (!this.swiped || this.server.said !== 'nothing') return false;
    this.swiped = false;
    this.phase = { is: 'aiming' };
    this.sink.ready();
    return true;
  }

  /**
   * The server has taken a shot, whose run-up began `since` seconds ago. A keeper sees no run-up before the shot
   * is there.
   */
  onRunUp(notice: TakenFor & Pick<RunUpNotice, 'contactClip'>, since = 0) {
    this.slip ||= isLazyKick(notice);
    if (this.role !== 'shooter') return;
    if (this.server.said === 'nothing') this.server = { said: 'runUp' };
    this.startRunUp(notice.contactClip, since > 0 ? this.contactOf(notice) - since : null);
  }

  onShot(notice: ShotNotice) {
    if (!this.keep(notice)) return;
    const secondsToKick = notice.keeperKick ?? this.parts.settings.keeperRunUpSeconds;
    this.startRunUp(notice.contactClip, this.role === 'keeper' ? secondsToKick : null);
    if (this.phase.is === 'atBall') this.launch(notice);
  }

  /** Joins a kick that is under way. `sinceKick` is below zero while the foot is still on its way. */
  resumeShot(notice: ShotNotice, sinceKick: number) {
    if (!this.keep(notice)) return;
    this.startRunUp(notice.contactClip, Math.max(0, -sinceKick));
    if (sinceKick >= 0) this.launch(notice, sinceKick);
  }

  /** Shows a kick whose verdict came while the player was away, from the moment when the foot meets the ball. */
  resumeResult(result: RoundResult) {
    this.slip ||= isLazyKick(result);
    this.keeper = keeperOfReplay(result.replay);
    this.startRunUp(result.replay.contactClip, 0);
    this.onResult(result, null);
    this.onFootAtBall();
  }

  onFootAtBall() {
    if (this.phase.is !== 'runUp') return;
    const { server } = this;
    if ('shot' in server) {
      this.launch(server.shot);
    } else {
      this.phase = { is: 'atBall' };
      this.sink.hold();
    }
  }

  private contactOf({ contactClip }: Pick<RunUpNotice, 'contactClip'>) {
    const { contactTimes } = physicsTuning;
    return this.slip ? slipKick.contactSeconds : contactTimes[clamp(contactClip, 0, contactTimes.length - 1)];
  }

  private startRunUp(clip: number, secondsToContact: number | null) {
    if (this.phase.is !== 'aiming') return;
    this.phase = { is: 'runUp' };
    this.sink.startRunUp(clip, secondsToContact, this.slip);
  }

  /** Keeps the server's shot. Returns false if there is one already. */
  private keep(notice: ShotNotice): boolean {
    if ('shot' in this.server) return false;
    this.server = { said: 'shot', shot: notice };
    this.slip ||= isLazyKick(notice);
    this.setDefence(notice.keeperDefence ?? this.keeper.defence);
    if (this.role === 'keeper') this.sink.windowOpens();
    return true;
  }

  private launch({ shot, woodwork3d }: KeptShot, since = 0) {
    const { verdict, dive } = this;
    const cut = this.phase.is === 'atBall';
    this.phase = { is: 'flight' };
    if (verdict) {
      this.keeper = keeperOfReplay(verdict.result.replay);
      this.dive = { is: 'open' };
      verdict.fix = 'live';
    } else if (dive.is === 'early') {
      this.sendDive(dive.target, { ...keeperDivePick(dive.target, 0), early: true });
    }
    const model = verdict ? verdict.result.replay.woodwork3d : woodwork3d;
    this.sink.launch(shot, { ...this.keeper, woodwork3d: model === true, cut }, since);
  }

  // --- The keeper ---------------------------------------------------------------------------------------------

  private get hasDived() {
    return this.keeper.dive !== null || this.dive.is !== 'open';
  }

  mayDive(flightTime: number | null): boolean {
    const inTime = this.phase.is !== 'landed' && (flightTime ?? 0) <= this.parts.settings.limits.maxRelease;
    return this.role === 'keeper' && this.server.said === 'shot' && !this.hasDived && inTime;
  }

  /** Returns false for a swipe that doesn't count. A dive that is chosen before the kick waits for it. */
  onKeeperSwipe(swiped: GoalPoint, flightTime: number | null): boolean {
    if (!this.mayDive(flightTime)) return false;
    const target = this.withinReach(swiped);
    if (this.phase.is === 'flight' && flightTime !== null)
      this.sendDive(target, keeperDivePick(target, flightTime));
    else this.dive = { is: 'early', target };
    return true;
  }

  /** A dive after the ball has passed: shown once, and never sent. */
  lateDive(target: GoalPoint, flightTime: number | null): KeeperDive | null {
    const due = this.role === 'keeper' && this.phase.is === 'landed' && !this.hasDived;
    if (!due || flightTime === null) return null;
    this.dive = { is: 'late' };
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

  private sendDive(target: GoalPoint, input: DiveInput) {
    this.keeper = { ...this.keeper, dive: planKeeperDive(target, this.keeper.defence, input.release) };
    this.dive = { is: 'sent', input };
    this.sink.sendDive(input);
  }

  // --- The verdict --------------------------------------------------------------------------------------------

  onResult(result: RoundResult, flightTime: number | null): Fix {
    if (this.verdict) return this.fix;
    const { phase } = this;
    const { shot, verdict } = this.takeVerdict(result, flightTime);
    if (phase.is === 'flight' || phase.is === 'landed') {
      verdict.fix =
        this.role === 'shooter'
          ? this.shootersFix(result, flightTime ?? 0)
          : this.keepersFix(result, shot.woodwork3d === true);
    } else if (phase.is === 'atBall') {
      this.launch(shot);
    } else {
      this.startRunUp(result.replay.contactClip, this.role === 'keeper' ? 0 : null);
    }
    return verdict.fix;
  }

  private takeVerdict(result: RoundResult, flightTime: number | null) {
    const { server, keeper } = this;
    const shot: KeptShot = 'shot' in server ? server.shot : result.replay;
    const verdict: KickVerdict = { result, fix: 'none', met: { keeper, flightTime }, replayed: null };
    this.server = { said: 'verdict', shot, verdict };
    this.slip ||= isLazyKick(result);
    return { shot, verdict };
  }

  /**
   * The shooter's screen has shown no dive so far. The verdict's dive can join the flight if it has only just
   * begun.
   */
  private shootersFix({ replay }: RoundResult, flightTime: number): Fix {
    const keeper = keeperOfReplay(replay);
    if (keeper.dive && keeper.dive.start < flightTime - liveSlack) return 'replayNow';
    this.keeper = keeper;
    return 'live';
  }

  private keepersFix(result: RoundResult, woodwork3d: boolean): Fix {
    const same =
      nearlyEqual(this.keeper, keeperOfReplay(result.replay)) && woodworkAgrees(woodwork3d, result);
    return same ? 'none' : 'replayAfter';
  }

  /** For a player who only looks on: their screen plays the verdict's replay at once. */
  onWatchedResult(result: RoundResult) {
    this.keeper = keeperOfReplay(result.replay);
    this.takeVerdict(result, null);
    this.onReplayStarted();
  }

  /** The outcome was shown before the player came back. */
  resumeShown(result: RoundResult) {
    this.takeVerdict(result, null);
    this.phase = { is: 'shown', drawn: result.outcome };
  }

  /** To be called when the picture has gone another way than the verdict: the kick will be shown again. */
  forceReplay() {
    if (this.verdict) this.verdict.fix = this.role === 'shooter' ? 'replayNow' : 'replayAfter';
  }

  /** Whether the kick must be shown again, because this screen disagreed with the verdict. */
  get needsReplay(): boolean {
    return this.fix === 'replayNow' || this.fix === 'replayAfter';
  }

  /**
   * Whether it is time to show the kick again. The shooter sees that at once; the keeper first sees how their own
   * dive ends.
   */
  get replayDue(): boolean {
    return (
      this.needsReplay && !this.verdict?.replayed && (this.fix === 'replayNow' || this.phase.is === 'landed')
    );
  }

  onReplayStarted() {
    if (this.verdict) this.verdict.replayed = { drawnBefore: this.drawn.last };
    this.phase = { is: 'flight' };
  }

  /** The ball has come to an outcome on this screen. One that never reached the goal has missed it. */
  onDecided(drawn: KickOutcome = 'wide') {
    this.phase = { is: 'landed', drawn };
    const { verdict } = this;
    if (verdict && !verdict.replayed && drawn !== verdict.result.outcome) this.forceReplay();
  }

  /** Gives the verdict once, when the picture has come to the same end; otherwise null. */
  takeOutcome(): RoundResult | null {
    const { phase, result } = this;
    if (!result || phase.is !== 'landed' || this.replayDue) return null;
    this.phase = { is: 'shown', drawn: phase.drawn };
    return result;
  }
}
