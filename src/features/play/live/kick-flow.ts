import { readShotSwipe } from '../../../match/kick/swipes/kick-messages.ts';
import { noPlayEvents } from '../../../match/online/play-events.ts';
import { reactionTiming } from '../../../match/online/timelines.ts';
import { keeperScaleForVariant } from '../../../rules/items/fun-variants.ts';
import type {
  ActiveSlots,
  RoundResult,
  RoundStart,
  RunUpNotice,
  ShotNotice,
  Wind,
} from '../../../rules/match/messages.ts';
import type { Side } from '../../../rules/match/seats.ts';
import { defaultStats, type GoalPoint, type ShotParams, type SwipePoint, toKmh } from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { Aftermath } from './aftermath.ts';
import { KickSync, type KickSyncSink, slipKick, woodworkAgrees } from './kick-sync.ts';
import { type Live, type LiveKick, sendNow } from './state.ts';
import type { TeamPlay } from './team-play.ts';

export type KickOpening = Wind &
  ActiveSlots & { kick: number; shooter: Side; keeperDefence?: number; contactClip?: number };

/** A kick from its beginning: the server's own message, or one that is opened again after a pause. */
export type RoundOpening = KickOpening &
  Pick<RoundStart, 'round' | 'suddenDeath' | 'score' | 'deadline' | 'lesson'> &
  Partial<Pick<RoundStart, 'swipeOpensAt' | 'introMs' | 'clockStartsAt' | 'seconds' | 'itemCaps'>>;

/** Plays one kick after another, from the message that opens it to its outcome on the screen. */
export class KickFlow {
  private readonly live: Live;
  private readonly team: TeamPlay;
  private readonly aftermath: Aftermath;
  private lastRound = 0;
  private theirDefence: number = defaultStats.defence;

  constructor(live: Live, team: TeamPlay, aftermath: Aftermath) {
    this.live = live;
    this.team = team;
    this.aftermath = aftermath;
    live.play.events = {
      ...noPlayEvents,
      shotSwipe: points => this.shoot(points),
      keeperSwipe: target => this.dive(target),
      footAtBall: () => live.state.kick?.sync.onFootAtBall(),
      decided: () => this.drawn(),
      woodworkHit: () => aftermath.holdBreath(),
    };
    live.play.keeperTakes = () => live.state.kick?.sync.mayDive(live.play.flightTime) ?? false;
  }

  // --- Opening ------------------------------------------------------------------------------------------------

  begin(opening: KickOpening, { flyIn = false, introMs = 0 } = {}): LiveKick {
    const { state, play, hud, sounds, game } = this.live;
    this.aftermath.stop();
    sounds.stopItem();
    this.team.setActiveSlots(opening);
    const sync = new KickSync({
      kick: opening.kick,
      shooter: opening.shooter,
      you: state.you,
      introEndsAt: state.now + introMs,
      contactClip: opening.contactClip,
      defence: this.defenceOf(opening),
      keeperScale: keeperScaleForVariant(
        state.fun?.variant,
        1,
        game.session.status?.config?.fun?.variantParams,
      ),
      settings: state.settings,
      sink: this.sink,
    });
    state.oldestKick = opening.kick;
    state.kick = {
      sync,
      introPassed: false,
      whistleDue: false,
      clock: null,
      clockStarted: false,
      timeUpTold: false,
      speedShown: false,
      suspensePlayed: false,
      firstDrawn: null,
      finalDrawn: null,
      atVerdict: null,
      replayAt: null,
    };
    hud.setWind(opening);
    hud.stopTimer();
    hud.clearOutcome();
    hud.setFlight(false);

    const { watching } = state;
    this.live.items.begin(opening.kick, opening.shooter, sync.role);
    play.begin(watching ? 'keeper' : sync.role, { defence: sync.keeper.defence, flyIn: flyIn && !watching });
    play.setKeeperScale(sync.keeper.scale);
    play.shooterOpen = false;
    play.keeperOpen = sync.role === 'keeper';
    if (watching) play.quiet();
    return state.kick;
  }

  roundStart(opening: RoundOpening) {
    const { state, hud, sounds, game } = this.live;
    if (opening.kick < state.oldestKick) return;
    const { swipeOpensAt, clockStartsAt = 0, deadline, lesson, round, suddenDeath } = opening;
    const introMs =
      swipeOpensAt === undefined ? (opening.introMs ?? 0) : swipeOpensAt - game.session.serverNow();
    state.takeScore({ score: opening.score });
    state.settings.shootSeconds = opening.seconds || state.settings.shootSeconds;
    const kick = this.begin(opening, { flyIn: true, introMs: Math.max(0, introMs) });
    kick.clock = lesson === 'shoot' ? null : { startsAt: clockStartsAt, deadline };
    kick.whistleDue = true;
    if (opening.itemCaps) this.live.items.dock?.setCaps(opening.itemCaps);
    hud.el.dataset.lesson = lesson ?? '';
    hud.hideHint();
    this.showTurn(kick, round, suddenDeath);
    if (round !== this.lastRound) {
      this.lastRound = round;
      hud.showRoundBanner(suddenDeath ? textCatalogue.hud.suddenDeath : textCatalogue.hud.round(round));
    }
    sounds.followRound(opening, state.settings.kicksEach);
    hud.showScore();
    this.endIntro(kick);
  }

  showTurn({ sync }: LiveKick, round: number, suddenDeath: boolean) {
    const { state, hud } = this.live;
    hud.setTurn(state.watching ? 'watcher' : sync.role, round, suddenDeath);
  }

  private defenceOf({ shooter, keeperDefence }: KickOpening): number {
    const { you, welcome } = this.live.state;
    if (shooter !== you) return keeperDefence ?? welcome?.myStats.counted.defence ?? defaultStats.defence;
    this.theirDefence = keeperDefence ?? this.theirDefence;
    return this.theirDefence;
  }

  /** The kick that a message is about, opened if it is a new one; null for one that is over. */
  private kickOf(message: KickOpening): LiveKick | null {
    const { state } = this.live;
    if (message.kick < state.oldestKick) return null;
    return state.kick?.sync.kick === message.kick ? state.kick : this.begin(message);
  }

  private readonly sink: KickSyncSink = {
    startRunUp: (clip, secondsToContact, slip) => {
      this.live.play.startRunUp(clip, secondsToContact, slip ? slipKick : null);
      this.live.hud.setFlight(true);
    },
    hold: () => this.live.play.hold(),
    ready: () => this.live.play.ready(),
    launch: (shot, options, since) => {
      const { play, state, sounds } = this.live;
      // The keeper may yet turn out to have stopped it.
      play.suppressNetRipple = state.kick?.sync.role === 'shooter' && !state.kick.sync.result;
      play.launch(shot, options, since);
      sounds.stopItem();
    },
    sendDive: input => sendNow(this.live, 'diveInput', input),
    windowOpens: () => this.live.play.restartKeeperSwipe(),
  };

  // --- Frame by frame -----------------------------------------------------------------------------------------

  frame() {
    const { state, play } = this.live;
    const { kick } = state;
    if (!kick || state.ended) return;
    this.endIntro(kick);
    if (!play.cameraMoving) this.whistle(kick);
    this.startClock(kick);
    if (kick.replayAt !== null && state.now >= kick.replayAt) this.startReplay(kick);
    const result = kick.sync.takeOutcome();
    if (result) this.aftermath.showOutcome(kick, result);
  }

  private endIntro(kick: LiveKick) {
    const { state, play, hud, conn } = this.live;
    if (kick.introPassed || state.now < kick.sync.introEndsAt) return;
    kick.introPassed = true;
    this.whistle(kick);
    hud.showRoundBanner(null);
    play.shooterOpen = !state.watching && conn.state === 'open' && kick.sync.mayShoot(state.now);
  }

  private whistle(kick: LiveKick) {
    if (!kick.whistleDue) return;
    kick.whistleDue = false;
    playSound('whistle');
  }

  private startClock(kick: LiveKick) {
    const { state, play, hud, game } = this.live;
    if (kick.clockStarted || !kick.clock || !play.waitingForShot) return;
    const serverNow = game.session.serverNow();
    if (serverNow < kick.clock.startsAt) return;
    kick.clockStarted = true;
    hud.startTimer(kick.clock.deadline - serverNow, state.settings.shootSeconds * 1000);
  }

  // --- The player's swipes ------------------------------------------------------------------------------------

  private shoot(points: SwipePoint[]) {
    const { state, play, hud, conn } = this.live;
    const { limits } = state.settings;
    const sync = state.kick?.sync;
    if (!sync?.mayShoot(state.now)) return;
    const { msg } = readShotSwipe(points, play.aspect, limits.maxPoints, limits);
    if (!msg) return;
    conn.send('shotInput', msg);
    play.shooterOpen = false;
    hud.showAfkWarn(null);
    hud.setFlight(true);
    sync.onShotSent();
  }

  /** false when there was no shot to take back. */
  takeShotBack(): boolean {
    const { state, play, hud } = this.live;
    if (!state.kick?.sync.onShotRefused()) return false;
    state.kick.clockStarted = false;
    hud.setFlight(false);
    play.shooterOpen = true;
    this.live.items.dock?.setOpen(true);
    return true;
  }

  private dive(target: GoalPoint) {
    const { state, play, hud } = this.live;
    const sync = state.kick?.sync;
    if (!sync) return;
    if (sync.onKeeperSwipe(target, play.flightTime)) {
      if (play.launched) play.setDive(sync.keeper.dive, sync.keeper.defence);
      hud.showAfkWarn(null);
      this.live.items.dock?.setOpen(false);
      return;
    }
    const late = sync.lateDive(target, play.flightTime);
    if (late) play.lateDive(late);
  }

  // --- The server's word --------------------------------------------------------------------------------------

  runUp(notice: RunUpNotice) {
    const kick = this.kickOf(notice);
    if (!kick || this.live.state.watching) return;
    kick.sync.onRunUp(notice);
    if (kick.sync.role === 'shooter') this.shotTaken(kick, notice);
  }

  shot(notice: ShotNotice) {
    const kick = this.kickOf(notice);
    if (!kick || this.live.state.watching) return;
    kick.sync.onShot(notice);
    this.shotTaken(kick, notice);
    this.showSpeed(kick, notice.shot);
  }

  private shotTaken({ sync }: LiveKick, { weak }: RunUpNotice) {
    const { play, hud } = this.live;
    play.shooterOpen = false;
    if (!hud.flying) hud.setFlight(true);
    // A swipe from before a reload is nobody's time running out.
    if (sync.role === 'shooter' && (weak || (sync.slip && !sync.swiped))) hud.tellTimeUp(weak === 'late');
  }

  private showSpeed(kick: LiveKick, { speedKmh, speed, overdrive }: ShotParams) {
    const { state, hud } = this.live;
    if (!state.fun?.swipeSpeed || kick.speedShown) return;
    kick.speedShown = true;
    hud.showShotSpeed(speedKmh ?? toKmh(speed), overdrive);
  }

  roundResult(result: RoundResult) {
    const { state, play, hud } = this.live;
    const kick = this.kickOf(result);
    if (!kick || kick.sync.result) return;
    if (state.watching) {
      kick.sync.onWatchedResult(result);
      play.replay(result.replay);
    } else {
      this.reconcile(kick, result);
    }
    state.takeScore(result);
    play.shooterOpen = false;
    if (!hud.flying) hud.setFlight(true);
    this.showSpeed(kick, result.replay.shot);
  }

  /** The flight on the screen stays where it agrees with the verdict. */
  private reconcile(kick: LiveKick, result: RoundResult) {
    const { play } = this.live;
    const { sync } = kick;
    if (sync.role === 'shooter') this.theirDefence = result.replay.keeperDefence;
    kick.atVerdict = { keeper: sync.keeper, flightTime: play.flightTime };
    const fix = sync.onResult(result, play.flightTime);
    if (fix === 'live' || fix === 'none') {
      const stands =
        !this.drawnOtherwise(kick, result) && (fix === 'none' || play.takeVerdictLive(result.replay));
      if (stands) play.suppressNetRipple = false;
      else sync.forceReplay();
    }
    this.planReplay(kick);
  }

  private drawnOtherwise({ firstDrawn }: LiveKick, result: RoundResult): boolean {
    const ball = this.live.play.flightBall;
    if (!ball) return false;
    if (!woodworkAgrees(ball.woodwork3d === true, result)) return true;
    const sameFlags =
      !ball.ownGoal === !result.ownGoal && !ball.keeperPinballOut === !result.keeperPinballOut;
    return firstDrawn !== null && (firstDrawn !== result.outcome || !sameFlags);
  }

  private drawn() {
    const { state, play } = this.live;
    const { kick } = state;
    if (!kick) return;
    const { sync } = kick;
    const outcome = play.flightBall?.outcome ?? 'wide'; // A ball that never reached the goal has missed it.
    kick.finalDrawn = outcome;
    if (!sync.replayStarted) {
      kick.firstDrawn ??= outcome;
      if (sync.result && outcome !== sync.result.outcome) sync.forceReplay();
    }
    sync.onDecided();
    this.planReplay(kick);
  }

  /** The shooter sees it at once; the keeper first sees how his own dive ends. */
  private planReplay(kick: LiveKick) {
    const { sync } = kick;
    if (!sync.replayDue) return;
    if (sync.fix === 'replayNow') this.startReplay(kick);
    else if (sync.drawnDecided) kick.replayAt ??= this.live.state.now + reactionTiming.replayAfterMs;
  }

  private startReplay(kick: LiveKick) {
    const { play, hud } = this.live;
    const { sync } = kick;
    kick.replayAt = null;
    if (!sync.result || !sync.replayDue) return;
    kick.finalDrawn = null;
    sync.onReplayStarted();
    play.replay(sync.result.replay);
    hud.showRoundBanner(textCatalogue.matchFlow.replay);
  }
}
