import { type EndHandlers, EndTimeline } from '../../../../match/online/timelines.ts';
import { setMatchDress } from '../../../../match/outfits/online.ts';
import { leavingAlwaysLoses } from '../../../../match/terms.ts';
import type { Celebration, RoundResult } from '../../../../rules/match/messages.ts';
import type { MatchExtra, MatchVerdict, RematchState } from '../../../../rules/match/results.ts';
import type { MatchedSeat } from '../../../../rules/match/seats.ts';
import { setMatchCalm } from '../../../../shell/pacing/calm.ts';
import { playSound } from '../../../../sound/sounds.ts';
import { invalidateLobbyCaches } from '../../../../stores/stale-me.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { dialog } from '../../../../ui/index.ts';
import { expectStadium } from '../../../../world/stadium/choice/gate.ts';
import { lobbyStadium } from '../../../../world/stadium/choice/rooms.ts';
import type { MatchDesk } from '../state.ts';
import { playEndShot } from './end-shot.ts';
import { mountResult, type ResultView, type ResultWays } from './mount.ts';

/** From the last kick's outcome to the result on the screen, and what still comes after it. */
export class Ending {
  private readonly live: MatchDesk;
  private readonly ways: ResultWays;
  private readonly onEnd: () => void;
  private running: { timeline: EndTimeline; handlers: EndHandlers } | null = null;
  private winPick: Celebration | null = null;
  /** The verdict, if it has come while the end is still being shown. */
  private waiting: MatchVerdict | null = null;
  private view: ResultView | null = null;
  private extras: MatchExtra[] = [];
  private rematchState: RematchState | null = null;

  /** `onEnd` clears away all that belongs to the running match. */
  constructor(live: MatchDesk, ways: ResultWays, onEnd: () => void) {
    this.live = live;
    this.ways = ways;
    this.onEnd = onEnd;
  }

  lastKickShown(last: RoundResult) {
    const { state, hud, conn } = this.live;
    const handlers = {
      matchOver() {
        state.closing = 'matchOver';
        hud.hideHint();
        conn.send('done', { kick: last.kick });
      },
      endShot: () => {
        state.closing = 'endShot';
        this.live.items.fx.reset();
        if (!state.leaving) playEndShot(this.live, last, this.winPick);
      },
      result: () => {
        this.running = null;
        if (this.waiting) this.end(this.waiting);
        // The other player's screen may be a long way behind, or hidden.
        else state.isAhead = true;
      },
    };
    this.running = { timeline: new EndTimeline(state.now), handlers };
  }

  pickWin(celebration: Celebration) {
    this.winPick ??= celebration;
  }

  frame() {
    this.running?.timeline.tick(this.live.state.now, this.running.handlers);
  }

  skip() {
    this.running?.timeline.skip(this.running.handlers);
  }

  matchEnd(verdict: MatchVerdict) {
    if (this.running) this.waiting = verdict;
    else this.end(verdict);
  }

  extra(extra: MatchExtra) {
    if (this.view) this.view.addExtra(extra);
    else this.extras.push(extra);
    void this.reloadPlayer();
  }

  rematch(state: RematchState) {
    this.rematchState = state;
    this.view?.rematch?.take(state);
  }

  matched(seat: MatchedSeat) {
    this.view?.rematch?.seat(seat);
  }

  private end(verdict: MatchVerdict) {
    const { state, play, hud, sounds, host, game } = this.live;
    if (state.ended) return;
    state.ended = verdict;
    state.takeScore({ score: verdict.score });
    this.running = null;
    this.onEnd();
    if (play.playStep !== 'end') this.setScene(verdict);
    play.quiet();
    sounds.stop();
    hud.update();
    const { result } = verdict.perPlayer[state.you];
    if (result === 'win' || result === 'loss') playSound(result === 'win' ? 'winSting' : 'loseSting');
    void this.reloadPlayer();
    if (this.leftBeforeKicks(verdict)) {
      void this.tellLeftEarly(verdict);
      return;
    }
    const view = mountResult(this.live, verdict, this.ways);
    this.view = view;
    host.append(view.el);
    for (const extra of this.extras.splice(0)) view.addExtra(extra);
    if (this.rematchState) view.rematch?.take(this.rematchState);
    setMatchCalm(true);
    expectStadium(lobbyStadium(game.prefs));
  }

  /** Sets the picture behind a result for which no end has been shown. */
  private setScene({ endReason, perPlayer }: MatchVerdict) {
    const { state, play } = this.live;
    const last = state.kick?.result;
    if (endReason === 'normal' && last?.winner) {
      // The page was hidden, or too slow for the server to wait any longer.
      playEndShot(this.live, last, this.winPick);
      return;
    }
    setMatchDress(null); // In two against two, it dressed the figures as whoever played the last kick.
    // The camera may still follow a figure that has run out of its picture.
    play.begin('shooter', { defence: play.inGoal.defence, flyIn: false });
    const { result } = perPlayer[state.you];
    play.standForResult(result === 'win' ? 'won' : result === 'loss' ? 'lost' : 'drawn');
  }

  private leftBeforeKicks({ mode, flags = [], endReason }: MatchVerdict): boolean {
    const { leaving, tooLate } = this.live.state;
    const byAbsence = ['quit', 'tooLate', 'noShow'].includes(endReason);
    return (
      flags.includes('voidBeforeKicks') && byAbsence && !leavingAlwaysLoses(mode) && !leaving && !tooLate
    );
  }

  private async tellLeftEarly({ perPlayer }: MatchVerdict) {
    const { state, cleanups } = this.live;
    const words = textCatalogue.result101;
    await dialog({
      icon: 'signal',
      title: words.leftEarly(state.them.name),
      text: perPlayer[state.you].feeBack ? words.leftEarlyFee : words.leftEarlyNoFee,
      actions: [{ label: words.ok, value: true, kind: 'main' }],
    });
    if (!cleanups.done) this.ways.backToCaller();
  }

  /**
   * Loads the player's record anew. A new level shows at once, and stays even if the record that comes is older
   * than the match.
   */
  private async reloadPlayer() {
    const { state, game } = this.live;
    const { session } = game;
    const level = state.ended?.perPlayer[state.you].levelUp?.to ?? 0;
    const takeLevel = () => {
      if (session.me && session.me.level < level) session.patchMe({ level });
    };
    takeLevel();
    invalidateLobbyCaches();
    await session.refreshMe().catch(() => {}); // If it fails, the lobby asks again.
    takeLevel();
  }
}
