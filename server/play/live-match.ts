import { createSignal } from '../../src/base/signal.ts';
import type { MatchMessage } from '../../src/rules/match/messages.ts';
import type { MatchEvent, RecordedEvent, Recording, WatchOpening } from '../../src/rules/match/recording.ts';
import type { MatchVerdict } from '../../src/rules/match/results.ts';
import { type Side, type Slot, sideOfSlot } from '../../src/rules/match/seats.ts';
import { after, caughtUp, now } from '../frame/clock.ts';
import { afterCommit, transaction } from '../frame/database.ts';
import type { Job } from '../frame/jobs.ts';
import { addStock, matchItemsOf, spendStock } from '../locker/stock.ts';
import { online } from '../players/online.ts';
import type { Booking } from './booking.ts';
import type { MatchReport } from './mode.ts';
import { canPay, resultOf, settle, settleLeaver, settleVoid, takeEntry } from './settlement.ts';
import { type Match, newMatch, placeOf, type Step, scoreOf } from './shootout/state.ts';
import { dueAt, type Input, step } from './shootout/step.ts';
import { watchOpeningOf } from './shootout/views.ts';

const running = new Map<string, LiveMatch>();
const seated = new Map<string, LiveMatch>();

/** The matches under way, by their ids. */
export const liveMatches: ReadonlyMap<string, LiveMatch> = running;

/** The match that a player sits in, until its result is final. */
export const liveMatchOf = (player: string) => seated.get(player) ?? null;

/** Refunds of matches that were called off while nothing could be written. */
const unwritten = new Set<() => void>();

/** Tries these refunds again once a minute, until the disk has room or the backup is over. */
export const callOffLater: Job = {
  dueAt: () => (unwritten.size > 0 ? 0 : null),
  run() {
    for (const callOff of unwritten) {
      callOff();
      afterCommit(() => unwritten.delete(callOff));
    }
  },
};

export const forgetLiveMatches = () => {
  running.clear();
  seated.clear();
  unwritten.clear();
};

export const isRecorded = (event: MatchEvent): event is RecordedEvent =>
  event.t !== 'peer' && event.t !== 'over';

/** The same message, with its moments so much later. */
const postponed = (said: MatchMessage, ms: number): MatchMessage => {
  if (said.kind !== 'roundStart') return said;
  const { swipeOpensAt, clockStartsAt, deadline } = said.message;
  const moments = {
    swipeOpensAt: swipeOpensAt + ms,
    clockStartsAt: clockStartsAt + ms,
    deadline: deadline + ms,
  };
  return { ...said, message: { ...said.message, ...moments } };
};

/** Carries a shootout through time: steps it, writes down what a step asks for, and only then lets anybody hear of it. */
export class LiveMatch {
  readonly booking: Booking;
  /** `MatchRoom` sends it to the player. */
  readonly said = createSignal<[to: Slot, message: MatchMessage]>();
  /** `Broadcast` hands it to those who look on. */
  readonly happening = createSignal<[MatchEvent]>();
  readonly stepped = createSignal();
  /** Players who lost their connection just as they were given their seat: they may know nothing of it. */
  readonly unaware = new Set<string>();
  state: Match;
  /** From the moment that the result is final. */
  report: MatchReport | null = null;
  readonly #caughtUpBefore = caughtUp();
  readonly #opening: WatchOpening;
  readonly #events: RecordedEvent[] = [];
  /** What the hub says of its players. */
  readonly #presence: { stadium: string; mode: string };
  #timer: { at: number; cancel: () => void } | null = null;

  constructor(booking: Booking) {
    const { setup, players } = booking;
    this.booking = booking;
    this.state = newMatch(setup, this.#now());
    this.#opening = watchOpeningOf(this.state);
    this.#presence = { stadium: setup.stadium, mode: setup.mode };
    running.set(setup.matchId, this);
    for (const { player } of players) {
      seated.set(player, this);
      online.play(player, this.#presence);
    }
    this.#setAlarm();
  }

  /**
   * When the server's clock catches up with the machine's, the match's own stays this far behind: otherwise the kick under
   * way would be over at once, and whoever has lost the line would be out. Only the pages go by the server's clock.
   */
  get #behindMs() {
    return caughtUp() - this.#caughtUpBefore;
  }

  #now() {
    return now() - this.#behindMs;
  }

  /** All that is recorded so far. */
  get events(): readonly RecordedEvent[] {
    return this.#events;
  }

  put(input: Input) {
    try {
      const next = step(this.state, input, this.#now());
      if (this.#isCovered(next)) this.#take(next, next.facts.length > 0 ? this.#write(next) : null);
    } catch (error) {
      console.error(`Match ${this.booking.setup.matchId} failed and is called off:`, error);
      this.#abandon();
    }
  }

  /** A player who is called to a match may still buy items before they sit down. */
  seat(slot: Slot) {
    const { player } = this.#bookedIn(slot);
    const isSandbox = this.booking.setup.shown?.funSandbox;
    this.put({ is: 'seated', slot, ...(!isSandbox && { stock: matchItemsOf(player) }) });
  }

  /** Whether one of its players has yet to sit down. */
  expects(player: string) {
    return placeOf(this.state, this.#slotOf(player)).link === 'expected';
  }

  /** Whether one of its players has taken their seat, even if they have to take it again since their line broke. */
  hasSeated(player: string) {
    return placeOf(this.state, this.#slotOf(player)).seatedAt !== null;
  }

  /** The player has turned back on the way to the seat: nobody needs to wait for them. */
  turnBack(player: string, reason: 'quit' | 'noShow' = 'quit') {
    if (this.expects(player)) this.put({ is: 'left', slot: this.#slotOf(player), reason });
  }

  #slotOf(player: string) {
    return this.booking.players.find(one => one.player === player)!.slot;
  }

  #bookedIn(slot: Slot) {
    return this.booking.players.find(one => one.slot === slot)!;
  }

  /** The player is free for another match, and may be in one by the time that this one ends. */
  #release(player: string) {
    if (seated.get(player) === this) seated.delete(player);
    online.endPlay(player, this.#presence);
  }

  /** The last messages that a player gets. */
  endFor(slot: Slot): MatchMessage[] {
    const { setup, plan } = this.booking;
    const { ending, shootout } = this.state;
    const players = this.report?.players ?? [];
    const own = players.find(one => one.slot === slot);
    const you = sideOfSlot(slot);
    // Of the other side the player learns no more than that it won or lost.
    const entryOf = (side: Side) =>
      side === you && own
        ? own.result
        : { result: resultOf(ending!, side), quit: players.find(one => one.side === side)?.result.quit };
    const verdict: MatchVerdict = {
      matchId: setup.matchId,
      you,
      mode: setup.mode,
      stadium: setup.stadium,
      score: scoreOf(this.state),
      counts: own?.result.counts === true,
      endReason: ending!.reason,
      ...(ending!.void && shootout.kicks.length === 0 && { flags: ['voidBeforeKicks'] }),
      ...(setup.shown?.knockout && { knockout: setup.shown.knockout }),
      ...(plan.funRoomId && { funRoomId: plan.funRoomId }),
      perPlayer: { home: entryOf('home'), away: entryOf('away') },
    };
    const end: MatchMessage = { kind: 'matchEnd', message: verdict };
    if (!own || Object.keys(own.extra).length === 0) return [end];
    return [end, { kind: 'matchExtra', message: { extra: own.extra } }];
  }

  /**
   * False, and the step is not taken, when a player hasn't got what it would cost: then the match is off, and nobody pays.
   * It costs with the first kick, or before it where somebody loses by leaving.
   */
  #isCovered({ match, facts }: Step) {
    const { booking } = this;
    const costs = facts.some(
      fact => fact.is === 'begun' || (fact.is === 'over' && !match.kick && !fact.ending.void),
    );
    const isCovered = !costs || booking.players.every(one => canPay(booking, one));
    if (!isCovered) this.put({ is: 'calledOff', reason: 'kicked' });
    return isCovered;
  }

  #recordingWith({ events }: Pick<Step, 'events'>): Recording {
    const over = events.find(event => event.t === 'over')!.msg;
    return { welcome: this.#opening, events: [...this.#events, ...events.filter(isRecorded)], over };
  }

  #write({ match, facts, events }: Step) {
    const { booking } = this;
    return transaction(() => {
      let report: MatchReport | null = null;
      for (const fact of facts) {
        if (fact.is === 'begun') for (const booked of booking.players) takeEntry(booking, booked);
        // Match items are spent only in matches, and nobody sits in two: what the player came with is still there.
        if (fact.is === 'itemSpent' && !booking.setup.shown?.funSandbox) {
          spendStock(this.#bookedIn(fact.slot).player, fact.item);
        }
        if (fact.is === 'itemBack' && !booking.setup.shown?.funSandbox) {
          addStock(this.#bookedIn(fact.slot).player, fact.item, 1);
        }
        if (fact.is === 'leftToMate') settleLeaver(booking, match, this.#bookedIn(fact.slot));
        if (fact.is === 'over') {
          report = settle(booking, match, this.#recordingWith({ events }));
        }
      }
      return report;
    });
  }

  #take({ match, messages, events, facts }: Step, report: MatchReport | null) {
    const { players, setup } = this.booking;
    this.state = match;
    this.report ??= report;
    this.#events.push(...events.filter(isRecorded));
    this.#setAlarm();
    for (const { to, ...message } of messages) {
      for (const slot of to) this.said.tell(slot, postponed(message, this.#behindMs));
    }
    for (const event of events) this.happening.tell(event);
    for (const fact of facts) {
      if (fact.is === 'leftToMate') this.#release(this.#bookedIn(fact.slot).player);
      if (fact.is === 'over') for (const { player } of players) this.#release(player);
    }
    if (facts.some(({ is }) => is === 'closed')) {
      running.delete(setup.matchId);
      for (const { slot } of players) for (const message of this.endFor(slot)) this.said.tell(slot, message);
    }
    this.stepped.tell();
  }

  /** Ends it without a result. Its players hear of that also when it can't be written down yet. */
  #abandon() {
    const last = step(this.state, { is: 'calledOff', reason: 'admin' }, this.#now());
    const callOff = () => {
      try {
        return this.#write(last);
      } catch {
        transaction(() => settleVoid(this.booking, last.match, this.#recordingWith(last)));
        return null;
      }
    };
    let report: MatchReport | null = null;
    try {
      report = callOff();
    } catch (error) {
      console.error('Its players get their fees back later:', error);
      unwritten.add(callOff);
    }
    this.#take(last, report);
  }

  #setAlarm() {
    const at = dueAt(this.state);
    if (at === this.#timer?.at) return;
    this.#timer?.cancel();
    const ring = () => {
      this.#timer = null;
      this.put({ is: 'time' });
    };
    this.#timer = at === null ? null : { at, cancel: after(at - this.#now(), ring) };
  }
}
