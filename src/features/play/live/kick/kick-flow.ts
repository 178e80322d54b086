import { clamp } from '../../../../base/numbers.ts';
import { clockFor } from '../../../../match/hud/state.ts';
import { windInfo } from '../../../../match/hud/wind.ts';
import { readShotSwipe } from '../../../../match/kick/swipes/kick-messages.ts';
import { noPlayEvents } from '../../../../match/online/play-events.ts';
import { reactionTiming } from '../../../../match/online/timelines.ts';
import { keeperScaleForVariant } from '../../../../rules/items/fun-variants.ts';
import type {
  ActiveSlots,
  RoundResult,
  RoundStart,
  RunUpNotice,
  ShotNotice,
  Wind,
} from '../../../../rules/match/messages.ts';
import type { Side } from '../../../../rules/match/seats.ts';
import {
  defaultStats,
  type GoalPoint,
  type ShotParams,
  type SwipePoint,
  toKmh,
} from '../../../../sim/index.ts';
import { playSound } from '../../../../sound/sounds.ts';
import type { TeamPlay } from '../screen/team-play.ts';
import type { MatchDesk } from '../state.ts';
import type { Aftermath } from './aftermath.ts';
import { woodworkAgrees } from './kick-sync.ts';
import { LiveKick } from './live-kick.ts';
import { kickSyncSink } from './sink.ts';

/** What every message about a kick says of it: enough to open the kick when its start was missed. */
export type KickFacts = Wind &
  ActiveSlots &
  Partial<Pick<RoundStart, 'round' | 'suddenDeath' | 'keeperDefence' | 'contactClip'>> & {
    kick: number;
    shooter: Side;
  };

/** All that a kick starts with: the server's `roundStart`, or the same facts when it is opened again after a pause. */
export type KickOpening = KickFacts &
  Pick<RoundStart, 'round' | 'suddenDeath' | 'score' | 'deadline' | 'lesson'> &
  Partial<Pick<RoundStart, 'swipeOpensAt' | 'introMs' | 'clockStartsAt' | 'seconds' | 'itemCaps'>>;

/** Plays one kick after another, from the message that opens it to its outcome on the screen. */
export class KickFlow {
  private readonly live: MatchDesk;
  private readonly team: TeamPlay;
  private readonly aftermath: Aftermath;
  private lastRound = 0;
  private theirDefence: number = defaultStats.defence;

  constructor(live: MatchDesk, team: TeamPlay, aftermath: Aftermath) {
    this.live = live;
    this.team = team;
    this.aftermath = aftermath;
    live.play.events = {
      ...noPlayEvents,
      shotSwipe: points => this.shoot(points),
      keeperSwipe: target => this.dive(target),
      footAtBall: () => live.state.kick?.onFootAtBall(),
      decided: () => live.state.kick?.onDecided(live.play.flightBall?.outcome ?? undefined),
      woodworkHit: () => aftermath.playSuspense(),
    };
    live.play.keeperTakes = () => live.state.kick?.mayDive(live.play.flightTime) ?? false;
  }

  // --- Opening ------------------------------------------------------------------------------------------------

  /**
   * `introMs` is how long the camera flies in and the banner stands; null for a kick that is under way already.
   */
  begin(opening: KickFacts, introMs: number | null = null): LiveKick {
    const { state, play, hud, sounds, game } = this.live;
    const { round = Math.ceil(opening.kick / 2), suddenDeath = false } = opening;
    this.aftermath.stop();
    sounds.stopItem();
    this.team.setActiveSlots(opening);
    const kick = new LiveKick({
      kick: opening.kick,
      shooter: opening.shooter,
      you: state.you,
      introEndsAt: state.now + (introMs ?? 0),
      contactClip: opening.contactClip,
      defence: this.defenceOf(opening),
      keeperScale: keeperScaleForVariant(
        state.fun?.variant,
        1,
        game.session.status?.config?.fun?.variantParams,
      ),
      settings: state.settings,
      sink: kickSyncSink(this.live),
    });
    const { sitsOut } = state;
    kick.opening = 'silent';
    state.oldestKick = opening.kick;
    state.kick = kick;
    state.turn = { role: sitsOut ? 'watcher' : kick.role, round, suddenDeath };
    state.wind = windInfo(opening);
    hud.update(); // Clears what it still shows of the last kick, even if this one is in the air already.

    this.live.items.begin(opening.kick, opening.shooter, kick.role);
    play.begin(sitsOut ? 'keeper' : kick.role, {
      defence: kick.keeper.defence,
      flyIn: introMs !== null && !sitsOut,
    });
    play.setKeeperScale(kick.keeper.scale);
    play.shooterOpen = false;
    play.keeperOpen = kick.role === 'keeper';
    if (sitsOut) play.quiet();
    if (introMs === null) kick.opening = 'over';
    return kick;
  }

  roundStart(opening: KickOpening) {
    const { state, hud, sounds, game } = this.live;
    if (opening.kick < state.oldestKick) return;
    const { swipeOpensAt, introMs = 0, clockStartsAt = 0, deadline, lesson, round } = opening;
    // The server writes this as the intro begins.
    if (swipeOpensAt && introMs) game.session.hearServerTime(swipeOpensAt - introMs);
    const opensInMs = swipeOpensAt === undefined ? introMs : swipeOpensAt - game.session.serverNow();
    state.takeScore({ score: opening.score });
    state.settings.shootSeconds = opening.seconds || state.settings.shootSeconds;
    const kick = this.begin(opening, Math.max(0, opensInMs));
    kick.clock = lesson === 'shoot' ? null : { startsAt: clockStartsAt, deadline, shown: null };
    if (opening.itemCaps) this.live.items.dock?.setCaps(opening.itemCaps);
    hud.el.dataset.lesson = lesson ?? '';
    hud.hideHint();
    kick.newRound = round !== this.lastRound;
    this.lastRound = round;
    sounds.followRound(opening, state.settings.kicksEach);
    this.openTurn(kick);
  }

  private defenceOf({ shooter, keeperDefence }: KickFacts): number {
    const { you, welcome } = this.live.state;
    if (shooter !== you) return keeperDefence ?? welcome?.myStats.counted.defence ?? defaultStats.defence;
    this.theirDefence = keeperDefence ?? this.theirDefence;
    return this.theirDefence;
  }

  /** The kick that a message is about. A new one is opened first; null for one that is over. */
  private kickOf(message: KickFacts): LiveKick | null {
    const { state } = this.live;
    if (message.kick < state.oldestKick) return null;
    return state.kick?.kick === message.kick ? state.kick : this.begin(message);
  }

  // --- Frame by frame -----------------------------------------------------------------------------------------

  frame() {
    const { state, play } = this.live;
    const { kick } = state;
    if (!kick || state.ended) return;
    this.openTurn(kick);
    if (!play.cameraMoving) this.whistle(kick);
    this.startClock(kick);
    if (kick.replayDue) this.showAgain(kick);
    const result = kick.takeOutcome();
    if (result) this.aftermath.showOutcome(kick, result);
  }

  private openTurn(kick: LiveKick) {
    const { state, play, conn } = this.live;
    // Whoever comes back to the page may find the kick under way already.
    if (kick.opening === 'over' || (state.now < kick.introEndsAt && !kick.begun)) return;
    this.whistle(kick);
    kick.opening = 'over';
    play.shooterOpen = !state.sitsOut && conn.state === 'open' && kick.mayShoot(state.now);
  }

  private whistle(kick: LiveKick) {
    if (kick.opening !== 'silent') return;
    kick.opening = 'whistled';
    playSound('whistle');
  }

  private startClock({ clock }: LiveKick) {
    const { state, play, game } = this.live;
    if (!clock || clock.shown || !play.waitingForShot) return;
    const serverNow = game.session.serverNow();
    if (serverNow < clock.startsAt) return;
    clock.shown = clockFor(clock.deadline - serverNow, state.settings.shootSeconds * 1000);
  }

  /** Shows the kick again. A keeper first gets a moment to see how their own dive ended. */
  private showAgain(kick: LiveKick) {
    const { state, play } = this.live;
    kick.replayAt ??= state.now + (kick.fix === 'replayAfter' ? reactionTiming.replayAfterMs : 0);
    if (!kick.result || state.now < kick.replayAt) return;
    kick.onReplayStarted();
    play.replay(kick.result.replay);
  }

  // --- The player's swipes ------------------------------------------------------------------------------------

  private shoot(points: SwipePoint[]) {
    const { state, play, hud, conn } = this.live;
    const { limits } = state.settings;
    const { kick } = state;
    if (!kick?.mayShoot(state.now)) return;
    // The server refuses windows outside these shapes. A swipe is measured by the shorter side, and so stays the same.
    const aspect = clamp(play.aspect, limits.aspectMin, limits.aspectMax);
    const { msg } = readShotSwipe(points, aspect, limits.maxPoints, limits);
    if (!msg) return;
    conn.send('shotInput', msg);
    play.shooterOpen = false;
    hud.showAfkWarn(null);
    kick.onShotSent();
    hud.update();
  }

  /** Takes back a shot that the server has refused, unless it has taken the kick itself meanwhile. */
  takeShotBack() {
    const { state, play } = this.live;
    const { kick } = state;
    if (!kick?.onShotRefused()) return;
    if (kick.clock) kick.clock.shown = null;
    play.shooterOpen = true;
    this.live.items.dock?.setOpen(true);
  }

  private dive(target: GoalPoint) {
    const { state, play, hud } = this.live;
    const { kick } = state;
    if (!kick) return;
    if (kick.onKeeperSwipe(target, play.flightTime)) {
      if (play.launched) play.setDive(kick.keeper.dive, kick.keeper.defence);
      hud.showAfkWarn(null);
      this.live.items.dock?.setOpen(false);
      return;
    }
    const late = kick.lateDive(target, play.flightTime);
    if (late) play.lateDive(late);
  }

  // --- The server's word --------------------------------------------------------------------------------------

  runUp(notice: RunUpNotice) {
    const kick = this.kickOf(notice);
    if (!kick || this.live.state.sitsOut) return;
    kick.onRunUp(notice);
    if (kick.role === 'shooter') this.shotTaken(kick, notice);
  }

  shot(notice: ShotNotice) {
    const kick = this.kickOf(notice);
    if (!kick || this.live.state.sitsOut) return;
    kick.onShot(notice);
    this.shotTaken(kick, notice);
    this.showSpeed(kick, notice.shot);
  }

  private shotTaken(kick: LiveKick, { weak }: RunUpNotice) {
    const { play, hud } = this.live;
    play.shooterOpen = false;
    // Only if time has run out: a shot that the player swiped before a reload arrives here as well.
    if (kick.role === 'shooter' && (weak || kick.slip)) hud.tellTimeUp(weak === 'late' || kick.swiped);
  }

  private showSpeed(kick: LiveKick, { speedKmh, speed, overdrive }: ShotParams) {
    const { state, hud } = this.live;
    if (state.fun?.swipeSpeed && kick.once('speed')) hud.showShotSpeed(speedKmh ?? toKmh(speed), overdrive);
  }

  /** Takes the verdict. `frame` then shows what follows: a replay if the picture was wrong, and the outcome. */
  roundResult(result: RoundResult) {
    const { state, play } = this.live;
    const kick = this.kickOf(result);
    if (!kick || kick.result) return;
    kick.boardBefore = { score: state.score, marks: state.marks };
    if (state.sitsOut) {
      kick.onWatchedResult(result);
      play.replay(result.replay);
    } else {
      if (kick.role === 'shooter') this.theirDefence = result.replay.keeperDefence;
      kick.onResult(result, play.flightTime);
      if (!kick.needsReplay) this.joinVerdict(kick, result);
    }
    state.takeScore(result);
    play.shooterOpen = false;
    this.showSpeed(kick, result.replay.shot);
  }

  /**
   * Goes on with the flight on the screen if it agrees with the verdict. Otherwise the kick will be shown again.
   */
  private joinVerdict(kick: LiveKick, result: RoundResult) {
    const { play } = this.live;
    const agrees =
      !this.drawnOtherwise(kick, result) && (kick.fix === 'none' || play.takeVerdictLive(result.replay));
    if (agrees) play.suppressNetRipple = false;
    else kick.forceReplay();
  }

  private drawnOtherwise({ drawn }: LiveKick, result: RoundResult): boolean {
    const ball = this.live.play.flightBall;
    if (!ball) return false;
    if (!woodworkAgrees(ball.woodwork3d === true, result)) return true;
    const sameFlags =
      !ball.ownGoal === !result.ownGoal && !ball.keeperPinballOut === !result.keeperPinballOut;
    return drawn.last !== null && (drawn.last !== result.outcome || !sameFlags);
  }
}
