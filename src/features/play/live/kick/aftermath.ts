/*
 * Carries a decided kick from its outcome to the message that ends it for this client. `KickFlow`
 * hands each verdict to `showOutcome`, which either plays the crowd at once or lets a video review
 * run first; both ways meet in `tell`. Unless the match is over, `tell` sets up a timeline that
 * `frame` must tick, and its handlers start the celebration and send 'done'. `stop` has to run
 * before the next kick begins, because the review, the timeline, the split picture and
 * `state.isAhead` outlive the call that started them.
 */
import { deviceMemoryGb, liteMaterialsWanted } from '../../../../device/tier.ts';
import type { HudOutcome } from '../../../../match/hud/state.ts';
import {
  roundWoodwork,
  woodworkCrowdSound,
  woodworkMoment,
} from '../../../../match/kick/woodwork/woodwork-moments.ts';
import { BonusHighlight } from '../../../../match/online/bonus-highlight.ts';
import { CelebrationDirector } from '../../../../match/online/celebrations.ts';
import {
  afterReviewTiming,
  type ReactionHandlers,
  ReactionTimeline,
  reactionTiming,
} from '../../../../match/online/timelines.ts';
import type { VarCue } from '../../../../match/review/director.ts';
import { playVerdictSound } from '../../../../match/review/verdict-sound.ts';
import type { RoundResult } from '../../../../rules/match/messages.ts';
import { reportClientError } from '../../../../shell/reports.ts';
import type { VarCheck } from '../../../../sim/index.ts';
import { playSound, stopSound } from '../../../../sound/sounds.ts';
import { type MatchDesk, sendNow } from '../state.ts';
import { buildDesyncReport } from './desync.ts';
import type { LiveKick } from './live-kick.ts';

/** All that follows a kick's outcome on this screen, until it tells the server that it is done with the kick. */
export class Aftermath {
  readonly celebrations: CelebrationDirector;
  readonly highlight: BonusHighlight;
  private readonly live: MatchDesk;
  private readonly onLastKick: (result: RoundResult) => void;
  /**
   * Null until an outcome has been told, and again after `stop`. The kick that ends the match sets
   * none.
   */
  private reaction: { timeline: ReactionTimeline; handlers: ReactionHandlers } | null = null;

  constructor(live: MatchDesk, onLastKick: (result: RoundResult) => void) {
    this.live = live;
    this.highlight = new BonusHighlight(live.game);
    this.onLastKick = onLastKick;
    this.celebrations = new CelebrationDirector(live.game, live.play);
  }

  showOutcome(kick: LiveKick, result: RoundResult) {
    const { hud, play, sounds } = this.live;
    // Seen from this player's side: a goal is good for the shooter, and no goal is good for the
    // keeper, where false === false gives true.
    const good = (kick.role === 'shooter') === result.goal;
    hud.hideHint();
    sounds.stopItem();
    play.keeperOpen = false;
    // Goes out before the branch below, so a reviewed kick is also reported as shown before its
    // review starts.
    sendNow(this.live, 'shown', { kick: result.kick });
    this.reportDesync(kick, result);
    if (result.varCheck) {
      this.review(kick, result, result.varCheck);
      return;
    }
    const moment = woodworkMoment(result.outcome, roundWoodwork(result));
    // The first that applies gives the word: own goal, pinball off the keeper, woodwork, then the
    // plain outcome. The sound below heeds only the woodwork.
    const special = (result.ownGoal && 'ownGoal') || (result.keeperPinballOut && 'keeperPinballOut');
    const usualSound = good ? 'crowdGoal' : 'crowdMiss';
    playSound(moment ? woodworkCrowdSound(moment, good) : usualSound);
    this.tell(kick, result, { word: special || moment || result.outcome, good }, reactionTiming);
  }

  /** Plays the suspense sound, when the ball touches the woodwork in a kick that will be reviewed. */
  playSuspense() {
    const { kick } = this.live.state;
    // Both the ball's touch and the review's whistle lead here, and the shared 'suspense' key lets
    // just one of them sound. Without a verdict the test stops before `once`, so an early touch
    // doesn't use it up.
    if (kick?.result?.varCheck && kick.once('suspense')) playSound('varSuspense');
  }

  frame(dt: number) {
    this.reaction?.timeline.tick(this.live.state.now, this.reaction.handlers);
    this.celebrations.update(dt);
    this.highlight.update(dt);
  }

  /** Clears whatever is still shown of the last kick. */
  stop() {
    const { state, hud, play } = this.live;
    // Without its timeline, the old kick can no longer send 'done' or start a celebration during
    // the next one.
    this.reaction = null;
    play.review.stop();
    stopSound('varSuspense', 120);
    this.celebrations.stop();
    hud.split(false);
    state.isAhead = false;
  }

  private review(kick: LiveKick, result: RoundResult, check: VarCheck) {
    const { play, host } = this.live;
    const good = (kick.role === 'shooter') === result.goal;
    play.endWoodworkSlowMo();
    const onCue = (cue: VarCue) => {
      if (cue === 'whistle') this.playSuspense();
      if (cue === 'verdict') playVerdictSound(good);
    };
    // The word waits for the end of the review, so that it doesn't give the decision away.
    const onOver = () =>
      this.tell(kick, result, { word: check.isGoal ? 'varGoal' : 'varNoGoal', good }, afterReviewTiming);
    play.review.start({ check, replay: result.replay, host, onCue, onOver });
  }

  /** Shows the outcome's word and the new score, and starts what follows them. */
  private tell(kick: LiveKick, result: RoundResult, outcome: HudOutcome, timing: typeof reactionTiming) {
    const { hud, state } = this.live;
    const { funBadge: badge } = result;
    kick.outcome = { ...outcome, badge };
    // `KickFlow` kept the score and marks from before the verdict here; dropping them goes with
    // showing the word.
    kick.boardBefore = null;
    if (badge === 'crossbar2x') {
      this.highlight.flashCrossbar();
      hud.showCrossbarTag();
    }
    // The last kick gets no timeline, hence no celebration and no 'done' from here; `onLastKick`
    // takes over.
    if (result.over) {
      this.celebrations.skip(result.kick);
      this.onLastKick(result);
      return;
    }
    const handlers = {
      reaction: () => {
        kick.outcome = null;
        this.react(result);
      },
      done: () => {
        sendNow(this.live, 'done', { kick: result.kick });
        hud.hideHint();
      },
      waiting: () => {
        state.isAhead = true;
      },
    };
    // Counted from now, which after a review is its end and not the moment of the outcome.
    this.reaction = { timeline: new ReactionTimeline(state.now, timing), handlers };
  }

  private react({ kick, goal, shooter }: RoundResult) {
    const { hud, state, game } = this.live;
    // A split picture draws the scene twice, which is too much for a weak device.
    const split = state.settings.split && !liteMaterialsWanted(game.prefs.graphics, deviceMemoryGb());
    this.celebrations.start({ kick, goal, shooter, me: state.you, split });
    // Must be the same value that the celebration was given, or the layout and the picture would
    // disagree.
    hud.split(split);
  }

  private reportDesync(kick: LiveKick, result: RoundResult) {
    const { state, conn, game } = this.live;
    const mode = state.mode ?? 'normal';
    // `verdict.met` is preferred to the kick's present keeper, since that one may have been
    // replaced by the verdict's own.
    const report = buildDesyncReport({
      matchId: state.welcome?.matchId,
      mode,
      vsRobot: ['coach', 'boss', 'legend'].includes(mode) || state.them.id === null,
      role: kick.role,
      fix: kick.fix,
      safetyReplay: kick.needsReplay,
      replayed: Boolean(kick.verdict?.replayed),
      replaysPref: game.prefs.replays,
      initialDrawnOutcome: kick.drawn.first,
      finalDrawnOutcome: kick.drawn.last,
      result,
      own: kick.verdict?.met.keeper ?? kick.keeper,
      earlyDive: kick.divedEarly,
      rtt: conn.rtt,
      flightTimeAtResult: kick.verdict?.met.flightTime ?? null,
    });
    if (report) reportClientError(report);
  }
}
