/*
 * Runs the 3D pairing from a search, a challenge or a seat already given until the match screen
 * takes over. Messages from the queue and from the pairing taker meet in `apply`, which takes in a
 * new view, and in `sitDown`, which takes the seat, opens the link and goes on to `faceOff`.
 * `phase` says what the board shows, `seat` how far the player is into the match, and `isOver`
 * tells late answers to stop. The frame loop calls `update`, which keeps the count-down, the lock
 * on leaving and the coach's start going.
 */
import { createCleanups } from '../../../base/cleanups.ts';
import { wait } from '../../../base/wait.ts';
import { fetchMatchIcons } from '../../../items/pictures/match-icons.ts';
import { type Band, layBand } from '../../../match/face-off/band.ts';
import { askBeforeLeaving, backGuard } from '../../../match/face-off/guard.ts';
import { screenAspect } from '../../../match/face-off/scene.ts';
import { celebrationClips } from '../../../match/online/celebrations.ts';
import { leaveWords } from '../../../match/terms.ts';
import { joinErrorBody } from '../../../net/join-error.ts';
import { watchServerLatency } from '../../../net/latency.ts';
import { matchClient, type QueueHandle } from '../../../net/match/client.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import { outfitOf } from '../../../rules/items/outfit-art.ts';
import type { PairingView } from '../../../rules/match/pairing.ts';
import type { MatchedSeat, Queued } from '../../../rules/match/seats.ts';
import type { ErrorReply } from '../../../rules/refusals.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { type LoopHandle, playSound, startLoop } from '../../../sound/sounds.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { busy, dialog, errorBodyOf, toast } from '../../../ui/index.ts';
import { holdStadium, isStadiumShown, switchStadiumWithin } from '../../../world/stadium/choice/gate.ts';
import { loadedStadiumList, onStadiums, refreshStadiumsFor } from '../../../world/stadium/choice/list.ts';
import { stage } from '../../../world/stage/current.ts';
import { loadItemFxAssets } from '../../match-items/effects/assets.ts';
import { matchScreen } from '../live/screen/screen.ts';
import { type Phase, pairingBoard } from './board.ts';
import { coachJoinAt, coachPairing } from './coach-pairing.ts';
import { failPairing } from './failure.ts';
import { PairingPitch } from './pitch.ts';
import { followQueue, searchLine } from './queue.ts';
import type { PairingStart, Search } from './request.ts';
import { addPairingTaker } from './takers.ts';
import { matchTerms, pairingClock } from './terms.ts';
import { showVersus } from './versus.ts';

/**
 * How long the server may stay silent after its next message was due. A lost connection would be back sooner, with the
 * message that was missed, so after this nothing more will come.
 */
const longestSilenceMs = 5000;

const stadiumOf = (start: PairingStart) => {
  // A search that has found somebody has both a view and a wished stadium; the view's wins.
  if ('view' in start) return start.view.stadium;
  return 'matched' in start ? start.matched.stadium : start.stadium;
};

/** One visit to the pairing scene, from the search or the count-down to the match screen. */
class Pairing {
  readonly board = pairingBoard({
    withdraw: button => this.withdraw(button),
    fight: button => this.fight(button),
  });
  private readonly game: AppContext;
  private readonly start: PairingStart;
  /**
   * null unless the scene came from a search; `joinQueue` relies on it and is only called for such
   * a start.
   */
  private readonly wish: Search | null;
  private readonly isCoach: boolean;
  private readonly pitch: PairingPitch;
  private readonly cleanups = createCleanups();
  private phase: Phase = 'search';
  private view: PairingView | null = null;
  private stadium: string;
  private queue: QueueHandle | undefined;
  private queued: Queued | null = null;
  private link: MatchLink | null = null;
  /** When the server's next message is due at the latest, in server time. */
  private messageDueAt: number;
  private cover: Band | null = null;
  private crowd: LoopHandle | null = null;
  /**
   * Set before the queue answers, because `count` runs in every frame and would join again for a
   * coach match.
   */
  private joined = false;
  /** How far the player has come into the match. Once the picture is being wiped away, nobody can leave. */
  private seat: 'none' | 'waitsForStadium' | 'taken' | 'wiping' | 'handedOver' = 'none';

  constructor(game: AppContext, start: PairingStart) {
    this.game = game;
    this.start = start;
    this.wish = start.kind === 'play' || start.kind === 'found' ? start : null;
    this.isCoach = start.kind === 'play' && start.mode === 'coach';
    this.stadium = stadiumOf(start);
    this.queue = 'queue' in start ? start.queue : undefined;
    this.link = start.kind === 'seated' ? start.conn : null;
    // Nothing is due yet, so the allowed silence starts now.
    this.messageDueAt = game.session.serverNow();
    stage()?.view?.close(true);
    // With a seat already given there is no flight: the versus view follows directly.
    this.pitch = new PairingPitch(game, { flies: !('matched' in start) });
  }

  open() {
    const { game, start, cleanups, board } = this;
    const { api, session } = game;
    // The coach's view is made here, without the server, so the count-down can begin before the
    // queue is joined.
    const view = this.isCoach
      ? coachPairing(session.me, this.stadium, session.serverNow())
      : 'view' in start && start.view;
    if (view) this.apply(view, { walk: pairingClock(view, session.serverNow()).flying });
    else this.pitch.opponent!.silhouette();
    if (!('matched' in start)) playSound('pairingTune');
    void fetchMatchIcons();
    // If the match screen had to load these, they would arrive in the middle of its first kick.
    void loadItemFxAssets();
    void celebrationClips();
    void refreshStadiumsFor();

    cleanups.add(holdStadium());
    cleanups.add(onStadiums(() => this.draw()));
    cleanups.add(watchServerLatency({ api, session, show: board.setPing }));
    cleanups.add(game.onFrame(dt => this.update(dt)));
    cleanups.add(
      addPairingTaker({
        // Before the first view any pairing is accepted, but only in a search; after it, just the
        // one with the same id.
        takes: id => (this.view ? id === this.view.id : this.phase === 'search'),
        put: next => this.apply(next),
        paired: seat => this.sitDown(seat),
      }),
    );

    board.setSearchLine(searchLine({ stadium: this.stadium }));
    if ('matched' in start) {
      // Set before `sitDown`, which would otherwise go to 'started'. It also makes `apply` ignore
      // views.
      this.phase = 'vs';
      // A rematch has its link already, so only a direct start has the joining to cover.
      if (start.kind === 'direct') this.coverWith(textCatalogue.loading);
      void this.sitDown(start.matched);
    } else if (start.kind === 'found') this.follow(start.queue);
    else if (start.kind === 'play' && !this.isCoach) void this.joinQueue();
    this.draw();
  }

  close() {
    // Comes first, so that answers which are still awaited find the scene over.
    this.cleanups.run();
    this.cover?.lift();
    const handedOver = this.seat === 'handedOver';
    this.pitch.dispose({ toLobby: !handedOver });
    void this.queue?.cancel();
    // After a hand-over the link and the crowd's sound are left running for the match; the queue
    // is cancelled either way.
    if (handedOver) return;
    this.crowd?.stop(600);
    void this.link?.leave();
  }

  async back() {
    if (this.phase !== 'vs' || !this.link) return this.withdraw(this.board.withdraw);
    if (!this.isOver && (await askBeforeLeaving(leaveWords(this.stadium)))) this.leave();
  }

  private get isOver() {
    // Wiping counts as over too, so a late error or an answered question can no longer take the
    // player out.
    return this.cleanups.done || this.seat === 'wiping' || this.seat === 'handedOver';
  }

  private leave() {
    if (this.isOver) return;
    // Running the cleanups sets `done`, so a second call returns at the top.
    this.cleanups.run();
    const { router } = this.game;
    router.uncover('pairing');
    router.back();
  }

  private fail(reply: ErrorReply) {
    if (!this.isOver) failPairing(reply, () => this.leave());
  }

  private async joinQueue() {
    const { stadium, mode, league } = this.wish!;
    this.joined = true;
    try {
      const wish = { stadium, mode, aspect: screenAspect(), pairing: true, league: league || undefined };
      this.queue = await matchClient.queue(wish);
    } catch (error) {
      return this.fail(joinErrorBody(error));
    }
    // When `close` ran during the wait there was no queue for it to cancel.
    if (this.isOver) void this.queue.cancel();
    else this.follow(this.queue);
  }

  private follow(queue: QueueHandle) {
    const stop = followQueue(queue, {
      queued: message => {
        this.queued = message;
        this.board.setSearchLine(searchLine(message));
        this.draw();
      },
      pairing: view => this.apply(view),
      matched: seat => this.sitDown(seat),
      stopped: reply => this.fail(reply),
      // After the opponent has run, the scene cancels the queue itself, and its closing is no
      // error.
      closed: reply => this.phase !== 'over' && this.fail(reply),
    });
    this.cleanups.add(stop);
  }

  private apply(view: PairingView, { walk = false } = {}) {
    // A view that comes late must not bring back a count that has ended.
    if (this.isOver || this.phase === 'over' || this.phase === 'vs') return;
    const words = textCatalogue.pairingVs;
    // Only the first view reveals the opponent and starts the crowd; the later ones replace the
    // data.
    if (!this.view) {
      void this.pitch.opponent?.reveal({
        outfit: outfitOf(view.opponent),
        seed: view.id,
        walk,
        plain: this.isCoach,
      });
      this.crowd = startLoop('stadium', { fadeMs: 1500 });
      this.phase = 'count';
    }
    this.view = view;
    this.stadium = view.stadium;
    // Until the count ends silence is normal; the patience of `isForgotten` starts there.
    this.messageDueAt = view.endsAt;
    if (view.state === 'started') this.phase = 'started';
    // Three ends: the opponent ran, which is played out on the pitch; the player ran; or the
    // pairing was called off. The last two leave at once and then say so.
    if (view.state === 'ran' && view.ranBy === 'opponent') this.watchThemRun(view.opponent.name);
    else if (view.state === 'ran' || view.state === 'calledOff') {
      this.leave();
      if (view.state === 'ran') toast(words.youRan, 'info');
      else toast(view.reason ? errorText(view.reason) : words.calledOff, 'bad');
    }
    this.draw();
  }

  private watchThemRun(name: string) {
    const { ranTitle, ranText, ok } = textCatalogue.pairingVs;
    this.phase = 'over';
    // Otherwise the server would go on looking for an opponent, unseen by the player.
    void this.queue?.cancel();
    this.pitch.opponent?.runAway(async () => {
      await dialog({
        title: ranTitle(name),
        text: ranText,
        actions: [{ label: ok, value: true, kind: 'main' }],
      });
      this.leave();
    });
  }

  /** Whether the match is long overdue, and no message has come about it. */
  private get isForgotten() {
    // With a link, or while the stadium loads, waiting is no sign of a lost pairing.
    if (this.link || this.seat === 'waitsForStadium') return false;
    // If the message was due at 20000, this turns true after 25000, and not at 25000 itself.
    return this.game.session.serverNow() > this.messageDueAt + longestSilenceMs;
  }

  /** Why the player can't back out any more; null while they can. */
  private get withdrawLock() {
    const { view, phase } = this;
    const words = textCatalogue.pairingVs;
    if (phase === 'search' || this.isForgotten) return null;
    // Past the search without a view, a seat has been given, so leaving stays locked.
    if (!view) return words.ruleLocked;
    if (view.mode === 'league' && phase === 'count') return words.noRunLocked;
    // The coach's match can be left only until the queue is joined.
    const canRun = pairingClock(view, this.game.session.serverNow()).canRun && !(this.isCoach && this.joined);
    return canRun && phase === 'count' && !view.fight.me ? null : words.ruleLocked;
  }

  private withdraw(button: HTMLElement) {
    if (this.withdrawLock) return;
    // Here the player just goes; otherwise the server is asked, and leaving is up to the view it
    // returns.
    if (!this.view || this.isCoach || this.isForgotten) this.leave();
    else void this.choose(button, false);
  }

  private fight(button: HTMLElement) {
    const { view } = this;
    if (!view || this.phase !== 'count' || view.fight.me) return;
    // The coach's view is not the server's, so both sides are marked as ready here.
    if (this.isCoach) this.view = { ...view, fight: { me: true, opponent: true } };
    else void this.choose(button, true);
  }

  private async choose(button: HTMLElement, fight: boolean) {
    const body = { pairing: this.view!.id, fight };
    const reply = await busy(button, async () => {
      try {
        return await this.game.api.call('POST /lobby/pair/answer', { body });
      } catch (error) {
        // The count ran out before the kick-off's tap arrived: the match starts, as the player wants.
        if (fight && errorBodyOf(error)?.error === 'tooLate') return null;
        throw error;
      }
    });
    // null stands for a tap that came too late: nothing is applied, and the scene waits for the
    // seat.
    if (reply.ok && reply.value) this.apply(reply.value);
    else if (this.isForgotten) this.leave();
  }

  private coverWith(words: string) {
    // One band is reused, so only its words change when a second reason to wait follows.
    this.cover ??= layBand();
    this.cover.say(words);
  }

  private async sitDown(matched: MatchedSeat) {
    // The queue and the pairing taker may both bring the seat; the first one is used, and `seat`
    // changes before the first wait.
    if (this.seat !== 'none' || this.isOver) return;
    this.seat = 'taken';
    this.messageDueAt = this.game.session.serverNow();
    this.stadium = matched.stadium;
    if (this.phase !== 'vs') this.phase = 'started';
    this.draw();
    if (!isStadiumShown(matched.stadium)) {
      this.coverWith(textCatalogue.title.loading);
      this.seat = 'waitsForStadium';
      await switchStadiumWithin(matched.stadium);
      this.seat = 'taken';
      if (this.isOver) return;
      // The time spent loading doesn't count as the server's silence.
      this.messageDueAt = this.game.session.serverNow();
      this.coverWith(textCatalogue.loading);
    }
    try {
      // A rematch keeps the link it came with.
      this.link ??= await matchClient.seat(matched, this.queue);
    } catch (error) {
      return this.fail(joinErrorBody(error));
    }
    // The coach's queue is joined before the count-down ends, so the face-off waits for the rest
    // of it.
    if (this.isCoach) await wait(this.view!.endsAt - this.game.session.serverNow());
    // The scene may have closed while the seat was being taken, and `close` could not leave a link
    // that didn't exist yet.
    if (this.isOver) void this.link.leave();
    else this.faceOff(matched, this.link);
  }

  private faceOff(matched: MatchedSeat, link: MatchLink) {
    const { game, start } = this;
    // A challenge carries no mode and is played as 'normal'.
    const mode = ('mode' in start && start.mode) || 'normal';
    this.phase = 'vs';
    this.draw();
    // The pitch is changed over while the cover, if there is one, still hides it.
    this.pitch.clearForFaceOff();
    this.cover?.lift();
    this.cover = null;
    const stop = showVersus(game, this.board.el, {
      matched,
      link,
      seed: this.view?.id ?? matched.stadium,
      opponentStats: start.kind === 'direct' ? start.opponentStats : undefined,
      onWipe: () => {
        this.seat = 'wiping';
      },
      handOver: () => {
        // Must be set before the router replaces the screen: `close` reads it and would otherwise
        // leave the link and bring back the lobby.
        this.seat = 'handedOver';
        game.router.uncover('pairing');
        game.router.replace(matchScreen(game, { conn: link, stadium: matched.stadium, mode, matched }));
      },
    });
    this.cleanups.add(stop);
  }

  private draw() {
    const { view, stadium, board } = this;
    const { me } = this.game.session;
    const entry = loadedStadiumList()?.find(({ id }) => id === stadium);
    const league = view ? view.mode === 'league' : this.wish?.league === true;
    // Second choice for the streak, and only when it belongs to this stadium.
    const arenaStreak = me?.toparena?.stadium === stadium ? me.toparena.streak : undefined;
    // The pairing's own terms come first, then the queue's fee, then the stadium list. `??` keeps
    // a real 0: with a view fee of 0 and a list fee of 50 the fee is 0.
    const terms = matchTerms({
      coach: this.isCoach,
      kind: view?.kind ?? 'play',
      counts: view?.counts ?? true,
      fee: view?.fee ?? this.queued?.fee ?? entry?.feeNow ?? 0,
      prize: view?.prize ?? entry?.prize ?? 0,
      walkoverPaysNothing: view?.walkoverPaysNothing,
      league,
      ticketCost: league ? entry?.ticketCost : undefined,
      stadium: entry && { streak: me?.streaks?.[stadium]?.now ?? arenaStreak ?? entry.streak },
    });
    board.setPhase(this.phase, view?.kind ?? 'play');
    board.setTerms(terms, stadium);
    board.label.draw(view?.opponent ?? null, stadium);
    if (!view) board.setRule(textCatalogue.pairingVs.ruleSearch);
    this.count();
  }

  private update(dt: number) {
    this.pitch.update(dt);
    this.board.label.place(this.phase === 'vs' || this.phase === 'over' ? null : this.pitch.labelAt());
    this.count();
  }

  private count() {
    const { view, board } = this;
    if (!view || (this.phase !== 'count' && this.phase !== 'started')) return;
    const words = textCatalogue.pairingVs;
    const clock = pairingClock(view, this.game.session.serverNow());
    if (this.isCoach && !this.joined && !clock.flying && clock.left <= coachJoinAt) void this.joinQueue();
    // The coach's count-down runs without the server's views, so the clock itself ends it.
    if (this.isCoach && clock.left === 0) this.phase = 'started';

    const waits = view.fight.me && !this.isCoach;
    const counting = waits ? words.waitingFor(view.opponent.name) : words.inSeconds(clock.secs);
    board.setCount(clock, this.phase === 'started' ? words.starting : counting, view.fight.me);
    const lock = this.withdrawLock;
    const free = this.isForgotten ? errorText({ error: 'noNetwork' }) : words.ruleFree;
    board.setRule(lock ?? free, { locked: lock !== null, hidden: lock === words.noRunLocked });
  }
}

/** The screen between the lobby and a match, on which two players are paired. */
export const pairingScene = (game: AppContext, start: PairingStart): Screen => {
  // Set when the router mounts the screen; the guard's callback reads it only when a step back
  // comes.
  let pairing: Pairing;
  const guard = backGuard(() => pairing.back());
  return {
    id: 'pairing',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      pairing = new Pairing(game, start);
      host.append(pairing.board.el);
      // What the queue has said already may end the scene at once, but the router can't go back from a screen that
      // is still mounting.
      queueMicrotask(() => pairing.open());
      return () => {
        guard.drop();
        pairing.close();
      };
    },
    shown: guard.install,
    hidden: guard.drop,
  };
};
