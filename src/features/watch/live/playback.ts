import { reactionTiming } from '../../../match/online/timelines.ts';
import type { WatchKick, WatchOver, WatchRound } from '../../../rules/match/recording.ts';

/** Milliseconds of the game's clock. */
export const WATCH_TIMING = {
  aimMs: 1100,
  itemLeadMs: 1000,
  /** From the deciding kick's outcome to the end shot. */
  endBandMs: 1200,
  endWaitMs: 3000,
  endShotMs: 3000,
  /** When the first message of the queue has waited this long, the rest is hurried through. */
  catchUpMs: 2500,
  catchUpAimMs: 400,
  catchUpItemLeadMs: 700,
  /** The longest that a message waits, whatever holds the screen. */
  maxHoldMs: 12_000,
  reviewHoldMs: 6500,
  afterReviewMs: 700,
};

export type KickStart = Pick<WatchRound, 'kick' | 'shooter' | 'shooterSlot' | 'keeperSlot'>;

/** What the playback calls to show each thing at its time. */
export type Show = {
  readonly cameraMoving: boolean;
  round(round: WatchRound): void;
  beginKick(start: KickStart, flyIn: boolean): void;
  useItems(kick: WatchKick): void;
  runUp(kick: WatchKick): void;
  review(kick: WatchKick, onOver: () => void): void;
  outcome(kick: WatchKick, reviewed: boolean): void;
  /** For a kick that is passed over: only the board counts it. */
  count(kick: WatchKick): void;
  react(kick: WatchKick): void;
  /** Clears whatever is still shown of a kick. */
  clear(): void;
  /** Returns false when there is no end shot to show. */
  endShot(last: WatchKick): boolean;
  endCard(over: WatchOver, kicksShown: number): void;
};

type Item = { round: WatchRound } | { kick: WatchKick } | { aside: () => void };

const newRun = (kicksShown: number) => ({
  queue: [] as (Item & { at: number })[],
  kicksShown,
  begun: null as { kick: number; at: number } | null,
  /** The kick that is being shown, and how far it has come. */
  shown: null as { kick: WatchKick; phase: 'aim' | 'flight' | 'review'; appliedAt: number } | null,
  reaction: null as { kick: WatchKick; at: number } | null,
  holdUntil: 0,
  finalKick: null as WatchKick | null,
  over: null as WatchOver | null,
  endShotAt: null as number | null,
  endCardAt: null as number | null,
  endCardShown: false,
});

/** Gives the messages of a match their pace. They come in bursts, or all at once from a recording. */
export class Playback {
  private readonly show: Show;
  private readonly live: boolean;
  private now = 0;
  private lastRunAt = 0;
  private run = newRun(0);

  constructor(show: Show, live: boolean) {
    this.show = show;
    this.live = live;
  }

  get flying() {
    const { shown } = this.run;
    return shown?.phase === 'flight' ? shown.kick : null;
  }
  get isOver() {
    return this.run.over !== null;
  }
  get catchingUp() {
    const [first] = this.run.queue;
    return this.live && first !== undefined && this.now - first.at > WATCH_TIMING.catchUpMs;
  }
  private get busy() {
    return this.run.shown !== null || (this.now < this.run.holdUntil && !this.catchingUp);
  }

  queue(item: Item) {
    this.run.queue.push({ ...item, at: this.now });
  }

  end(over: WatchOver) {
    this.run.over = over;
  }

  /** Forgets everything, as if this many kicks had been shown. */
  startOver(kicksShown: number) {
    this.run = newRun(kicksShown);
    this.lastRunAt = this.now;
    this.show.clear();
  }

  /**
   * Called when the pitch is ready. What has happened in a live match meanwhile is only counted. `underWay` is the
   * kick in which the watcher has joined.
   */
  open(underWay: KickStart | null) {
    const { run } = this;
    const lastRound = run.queue.findLastIndex(item => 'round' in item);
    for (const item of this.live ? run.queue.splice(0, Math.max(0, lastRound)) : []) {
      if (!('kick' in item)) continue;
      run.kicksShown++;
      this.show.count(item.kick);
    }
    for (const item of run.queue) item.at = this.now;
    this.lastRunAt = this.now;
    run.holdUntil = 0;
    if (underWay && lastRound < 0) this.beginKick(underWay, false);
  }

  beginKick(start: KickStart, flyIn: boolean) {
    this.cutShort();
    this.run.begun = { kick: start.kick, at: this.now };
    this.show.beginKick(start, flyIn);
  }

  /** Ends the kick on the screen early: it counts as shown, and nothing follows it. */
  cutShort() {
    const { run } = this;
    const { shown } = run;
    run.shown = run.reaction = null;
    run.holdUntil = 0;
    this.show.clear();
    if (!shown) return;
    if (shown.phase !== 'review') run.kicksShown++;
    this.show.count(shown.kick);
    if (!shown.kick.over) return;
    run.finalKick = shown.kick;
    run.endShotAt ??= this.now;
  }

  /**
   * Called when another screen covers this one. A kick whose outcome nobody has seen yet is shown again
   * afterwards.
   */
  interrupt() {
    const { shown, queue } = this.run;
    if (shown && shown.phase !== 'review') {
      this.run.shown = null;
      queue.unshift({ kick: shown.kick, at: this.now });
    }
    this.cutShort();
  }

  /** Called when the ball on the screen has come to its outcome. */
  decided() {
    const { run, flying: kick } = this;
    if (!kick) return;
    run.kicksShown++;
    if (!kick.varCheck || this.catchingUp) return this.showOutcome(kick, false);
    run.shown!.phase = 'review';
    this.show.review(kick, () => this.showOutcome(kick, true));
  }

  advance(ms: number) {
    this.now += ms;
  }

  /** Does all that is due by now. */
  act() {
    this.runQueue();
    this.startRunUp();
    const { run } = this;
    if (run.reaction && this.now >= run.reaction.at) {
      this.show.react(run.reaction.kick);
      run.reaction = null;
    }
    this.showEnd();
  }

  private runQueue() {
    const { run, show } = this;
    const { maxHoldMs, reviewHoldMs } = WATCH_TIMING;
    for (let item = run.queue[0]; item; item = run.queue[0]) {
      const waited = this.now - (this.live ? item.at : this.lastRunAt);
      if (this.busy && waited <= maxHoldMs + (run.shown?.phase === 'review' ? reviewHoldMs : 0)) return;
      run.queue.shift();
      this.lastRunAt = this.now;
      if ('aside' in item) item.aside();
      else if ('kick' in item) this.apply(item.kick);
      else {
        this.beginKick(item.round, true);
        show.round(item.round);
      }
    }
  }

  private apply(kick: WatchKick) {
    if (kick.kick !== this.run.begun?.kick) this.beginKick(kick, false);
    this.run.shown = { kick, phase: 'aim', appliedAt: this.now };
    this.show.useItems(kick);
  }

  private startRunUp() {
    const { shown, begun } = this.run;
    if (shown?.phase !== 'aim' || !begun) return;
    const { aimMs, catchUpAimMs, itemLeadMs, catchUpItemLeadMs } = WATCH_TIMING;
    const hurried = this.catchingUp;
    if (this.now - begun.at < (hurried ? catchUpAimMs : aimMs) || (this.show.cameraMoving && !hurried))
      return;
    if (shown.kick.items?.length && this.now - shown.appliedAt < (hurried ? catchUpItemLeadMs : itemLeadMs))
      return;
    shown.phase = 'flight';
    this.show.runUp(shown.kick);
  }

  private showOutcome(kick: WatchKick, reviewed: boolean) {
    const { run, now } = this;
    run.shown = null;
    this.show.outcome(kick, reviewed);
    if (kick.over) {
      run.finalKick = kick;
      run.endShotAt = now + WATCH_TIMING.endBandMs;
    } else if (!this.catchingUp) {
      run.reaction = { kick, at: now + (reviewed ? WATCH_TIMING.afterReviewMs : reactionTiming.bannerMs) };
      run.holdUntil = run.reaction.at + reactionTiming.reactionMs;
    }
  }

  private showEnd() {
    const { run, now } = this;
    if (
      run.finalKick &&
      run.endShotAt !== null &&
      now >= run.endShotAt + (run.over ? 0 : WATCH_TIMING.endWaitMs)
    ) {
      run.endShotAt = null;
      run.endCardAt = now + (this.show.endShot(run.finalKick) ? WATCH_TIMING.endShotMs : 0);
    }
    if (!run.over || run.endCardShown) return;
    const stopped = !run.finalKick && !run.shown && run.queue.length === 0 && now >= run.holdUntil;
    if (!stopped && (run.endCardAt === null || now < run.endCardAt)) return;
    run.endCardShown = true;
    this.show.endCard(run.over, run.kicksShown);
  }
}
