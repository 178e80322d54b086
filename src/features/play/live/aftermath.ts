import { deviceMemoryGb, liteMaterialsWanted } from '../../../device/tier.ts';
import {
  roundWoodwork,
  woodworkCrowdSound,
  woodworkMoment,
} from '../../../match/kick/woodwork/woodwork-moments.ts';
import { CelebrationDirector } from '../../../match/online/celebrations.ts';
import { type ReactionHandlers, ReactionTimeline, reactionTiming } from '../../../match/online/timelines.ts';
import { VariantMarks } from '../../../match/online/variant-marks.ts';
import type { VarCue } from '../../../match/review/director.ts';
import { playVerdictSound } from '../../../match/review/verdict-sound.ts';
import type { RoundResult } from '../../../rules/match/messages.ts';
import { reportClientError } from '../../../shell/reports.ts';
import type { VarCheck } from '../../../sim/index.ts';
import { playSound, stopSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import { buildDesyncReport } from './desync.ts';
import { type Live, type LiveKick, sendNow } from './state.ts';

/** The review has said it all already. */
const afterReview = { ...reactionTiming, bannerMs: 700 };

/** From a kick's outcome on the screen to the word that this screen is done with it. */
export class Aftermath {
  readonly celebrations: CelebrationDirector;
  readonly marks: VariantMarks;
  private readonly live: Live;
  private readonly onLastKick: (result: RoundResult) => void;
  private reaction: { timeline: ReactionTimeline; handlers: ReactionHandlers } | null = null;

  constructor(live: Live, onLastKick: (result: RoundResult) => void) {
    this.live = live;
    this.marks = new VariantMarks(live.game);
    this.onLastKick = onLastKick;
    this.celebrations = new CelebrationDirector(live.game, live.play);
  }

  showOutcome(kick: LiveKick, result: RoundResult) {
    const { hud, play, sounds } = this.live;
    const good = (kick.sync.role === 'shooter') === result.goal;
    hud.showRoundBanner(null);
    hud.hideHint();
    sounds.stopItem();
    play.keeperOpen = false;
    sendNow(this.live, 'shown', { kick: result.kick });
    this.reportDesync(kick, result);
    if (result.varCheck) {
      this.review(result, result.varCheck, good);
      return;
    }
    const moment = woodworkMoment(result.outcome, roundWoodwork(result));
    hud.showOutcome(result.outcome, good);
    if (result.ownGoal) hud.showOwnGoal();
    else if (result.keeperPinballOut) hud.showKeeperPinballOut();
    else if (moment) hud.showWoodwork(moment);
    playSound(moment ? woodworkCrowdSound(moment, good) : good ? 'crowdGoal' : 'crowdMiss');
    this.goOn(result, reactionTiming);
  }

  /** The stands know a close call when they see one. */
  holdBreath() {
    const { kick } = this.live.state;
    if (!kick?.sync.result?.varCheck || kick.suspensePlayed) return;
    kick.suspensePlayed = true;
    playSound('varSuspense');
  }

  frame(dt: number) {
    this.reaction?.timeline.tick(this.live.state.now, this.reaction.handlers);
    this.celebrations.update(dt);
    this.marks.update(dt);
  }

  /** Whatever is still shown of the last kick makes way. */
  stop() {
    const { hud, play } = this.live;
    this.reaction = null;
    play.review.stop();
    stopSound('varSuspense', 120);
    this.celebrations.stop();
    hud.split(false);
    hud.showWaiting(null);
  }

  private review(result: RoundResult, check: VarCheck, good: boolean) {
    const { hud, play, host } = this.live;
    hud.clearOutcome();
    play.endWoodworkSlowMo();
    const onCue = (cue: VarCue) => {
      if (cue === 'whistle') this.holdBreath();
      if (cue === 'verdict') playVerdictSound(good);
    };
    const onOver = () => {
      hud.showVarOutcome(check.isGoal, good);
      this.goOn(result, afterReview);
    };
    play.review.start({ check, replay: result.replay, host, onCue, onOver });
  }

  private goOn(result: RoundResult, timing: typeof reactionTiming) {
    const { hud, state } = this.live;
    const { kick, funBadge = null } = result;
    hud.showScore();
    hud.showFunBadge(funBadge);
    if (funBadge === 'crossbar2x') {
      this.marks.flashCrossbar();
      hud.showCrossbarTag();
    }
    if (result.over) {
      this.celebrations.skip(kick);
      this.onLastKick(result);
      return;
    }
    const handlers = {
      reaction: () => this.react(result),
      done: () => {
        sendNow(this.live, 'done', { kick });
        hud.hideHint();
      },
      waiting: () => hud.showWaiting(textCatalogue.matchFlow.waiting),
    };
    this.reaction = { timeline: new ReactionTimeline(state.now, timing), handlers };
  }

  private react({ kick, goal, shooter }: RoundResult) {
    const { hud, state, game } = this.live;
    // It draws the scene twice.
    const split = state.settings.split && !liteMaterialsWanted(game.prefs.graphics, deviceMemoryGb());
    hud.clearOutcome();
    this.celebrations.start({ kick, goal, shooter, me: state.you, split });
    hud.split(split);
  }

  private reportDesync({ sync, firstDrawn, finalDrawn, atVerdict }: LiveKick, result: RoundResult) {
    const { state, conn, game } = this.live;
    const mode = state.mode ?? 'normal';
    const report = buildDesyncReport({
      matchId: state.welcome?.matchId,
      mode,
      vsRobot: ['coach', 'boss', 'legend'].includes(mode) || state.them.id === null,
      role: sync.role,
      fix: sync.fix,
      safetyReplay: sync.needsReplay,
      replayed: sync.replayStarted,
      replaysPref: game.prefs.replays,
      initialDrawnOutcome: firstDrawn,
      finalDrawnOutcome: finalDrawn,
      result,
      own: atVerdict?.keeper ?? sync.keeper,
      earlyDive: sync.sent?.early === true,
      rtt: conn.rtt,
      flightTimeAtResult: atVerdict?.flightTime ?? null,
    });
    if (report) reportClientError(report);
  }
}
