import { clamp } from '../../../src/base/numbers.ts';
import type { MatchInputs, MatchRefusal } from '../../../src/rules/match/messages.ts';
import type { EndReason } from '../../../src/rules/match/results.ts';
import { type Slot, sideOfSlot } from '../../../src/rules/match/seats.ts';
import { close, endMatch, forfeitOf, voided } from './ending.ts';
import { useItem } from './items.ts';
import { dive, lessonGo, openKick, sendShot, swipe, takeUnswiped, unswipedAt } from './kicks.ts';
import { drop, leave, seat } from './links.ts';
import { comeBack, endPause } from './pauses.ts';
import {
  contestantIn,
  humansOf,
  isHere,
  isTwoAgainstTwo,
  type Match,
  placeOf,
  type Step,
  type Stock,
  tell,
  workingCopyOf,
} from './state.ts';
import { timing } from './timing.ts';
import { acknowledge, judge, noteUnfinished, shownUntil } from './verdict.ts';
import { emojiCount } from './views.ts';

const emoji = (step: Step, slot: Slot, message: unknown): MatchRefusal | null => {
  const { match, now } = step;
  const { id } = Object(message);
  const place = placeOf(match, slot);
  if (!Number.isInteger(id) || id < 0 || id >= emojiCount) return 'badRequest';
  if (place.emojiAt !== null && now - place.emojiAt < timing.emojiGapMs) return 'limited';
  place.emojiAt = now;
  const side = sideOfSlot(slot);
  const others = humansOf(match).filter(other => other !== slot);
  tell(step, others, 'emoji', { id, from: side, ...(isTwoAgainstTwo(match) && { fromSlot: slot }) });
  if (!match.ending)
    step.events.push({ t: 'playerEmoji', msg: { id, side, name: contestantIn(match, slot).seat.name } });
  return null;
};

/** What a player may say to the shootout. Each takes whatever came over the wire. */
const hears = {
  clientCaps: ({ match }, slot) => {
    placeOf(match, slot).welcomed = true;
  },
  assetsReady: ({ match }, slot) => {
    placeOf(match, slot).ready = true;
  },
  shotInput: swipe,
  diveInput: dive,
  useItem: (step, slot, message) => useItem(step, slot, Object(message).item),
  shown: (step, slot, message) => acknowledge(step, slot, 'shown', message),
  done: (step, slot, message) => acknowledge(step, slot, 'done', message),
  emoji,
  lessonGo,
} satisfies Partial<Record<keyof MatchInputs, (step: Step, slot: Slot, message: unknown) => unknown>>;

export type HeardKind = keyof typeof hears;

export const heardKinds = Object.keys(hears) as HeardKind[];

export type Input =
  /** Nothing but the passing of time. */
  | { is: 'time' }
  /** With the items that the player has by now, if they bring their own. */
  | { is: 'seated'; slot: Slot; stock?: Stock }
  | { is: 'dropped' | 'back'; slot: Slot }
  | { is: 'left'; slot: Slot; reason: EndReason }
  | { is: 'roundTrip'; slot: Slot; ms: number }
  | { is: 'message'; slot: Slot; kind: HeardKind; message: unknown }
  /** The match can't go on, and it is nobody's loss. */
  | { is: 'calledOff'; reason: EndReason };

const apply = (step: Step, input: Input) => {
  const { match } = step;
  switch (input.is) {
    case 'seated':
      return seat(step, input.slot, input.stock);
    case 'dropped':
      return drop(step, input.slot);
    case 'back':
      return comeBack(step, input.slot);
    case 'left':
      return leave(step, input.slot, input.reason);
    case 'roundTrip':
      placeOf(match, input.slot).roundTripMs = clamp(input.ms, 0, timing.longestRoundTripMs);
      return;
    case 'calledOff':
      if (!match.ending) endMatch(step, voided(input.reason));
      if (match.phase !== 'closed') close(step);
      return;
    case 'message': {
      const { slot, kind, message } = input;
      const reason = isHere(match, slot) ? hears[kind](step, slot, message) : 'wrongPhase';
      if (reason) tell(step, [slot], 'refused', { type: kind, reason });
    }
  }
};

/** The next thing that happens by itself. */
type Due = { at: number; run: (step: Step) => void };

const atOnce = (run: Due['run']): Due => ({ at: Number.NEGATIVE_INFINITY, run });

const faceOffDue = (match: Match): Due | null => {
  const places = humansOf(match).map(slot => ({ slot, ...placeOf(match, slot) }));
  const missing = places.filter(({ link }) => link === 'expected');
  const seatedAt = places.flatMap(place => (missing.includes(place) ? [] : (place.seatedAt ?? [])));
  const aloneAt = Math.min(...seatedAt) + timing.aloneMs;
  if (missing.length > 0) {
    const run = (step: Step) => {
      for (const { slot } of missing) leave(step, slot, 'noShow');
    };
    const { noShowLoses } = match.setup.rules;
    return {
      at: noShowLoses
        ? match.openedAt + timing.calledSeatMs
        : Math.min(match.openedAt + timing.seatMs, aloneAt),
      run,
    };
  }
  if (match.pausedAt !== null) return null;
  const lastAt = Math.max(match.openedAt, ...seatedAt);
  const { rules, straightIn } = match.setup;
  const faceOffMs = rules.lessons ? timing.coachFaceOffMs : timing.faceOffMs;
  const shownMs = straightIn ? timing.straightInMs : faceOffMs;
  const wantedAt = lastAt + (places.every(({ ready }) => ready) ? shownMs : timing.assetsMs);
  return { at: Math.min(wantedAt, Math.max(aloneAt, lastAt + timing.shortFaceOffMs)), run: openKick };
};

const finishKick = (step: Step) => {
  const { match } = step;
  noteUnfinished(step);
  if (match.ending) return close(step);
  const forfeit = forfeitOf(match);
  if (!forfeit) return openKick(step);
  endMatch(step, forfeit);
  close(step);
};

/**
 * Whether a player left before word of this kick can have come to their screen. The keeper hears of it with the
 * shot; a shooter who let the time run out, with the run-up.
 */
const leftUnaware = (match: Match, slot: Slot) => {
  const { keeper, taken } = match.kick!;
  const { link, goneAt } = placeOf(match, slot);
  if (link !== 'gone') return false;
  const { at, sentAt, how } = taken!;
  if (slot === keeper) return sentAt === null || goneAt < sentAt + timing.longestRoundTripMs;
  return how.timeUpSlip === true && goneAt < at + timing.longestRoundTripMs;
};

/**
 * A kick that has been taken is played out, whoever leaves. But a player who hasn't heard of the first one yet has just
 * read that leaving costs nothing.
 */
const isUnderWay = (match: Match) => {
  const { phase, kick, shootout } = match;
  if (phase !== 'runUp' && phase !== 'shotSent') return false;
  return shootout.kicks.length > 0 || ![kick!.shooter, kick!.keeper].some(slot => leftUnaware(match, slot));
};

const phaseDue = (match: Match): Due | null => {
  const { phase, kick, ending } = match;
  if (phase === 'closed') return null;
  const forfeit = isUnderWay(match) || ending ? null : forfeitOf(match);
  if (forfeit) return atOnce(step => endMatch(step, forfeit));
  if (ending && phase !== 'show') return atOnce(close);
  if (match.pausedAt !== null && humansOf(match).every(slot => placeOf(match, slot).link !== 'cut')) {
    return atOnce(endPause);
  }
  if (phase === 'faceOff') return faceOffDue(match);
  if (phase === 'shotSent') return { at: kick!.diveBy, run: step => judge(step, null) };
  if (match.pausedAt !== null) return null;
  if (phase === 'aim') return { at: unswipedAt(match), run: takeUnswiped };
  if (phase === 'runUp') return { at: kick!.taken!.sendAt, run: sendShot };
  return { at: shownUntil(match), run: finishKick };
};

const nextDue = (match: Match): Due | null => {
  let due = phaseDue(match);
  for (const slot of match.ending ? [] : humansOf(match)) {
    const { link, backBy } = placeOf(match, slot);
    if (link === 'cut' && (!due || backBy < due.at))
      due = { at: backBy, run: step => leave(step, slot, 'tooLate') };
  }
  return due;
};

const catchUp = (step: Step) => {
  for (let due = nextDue(step.match); due && due.at <= step.now; due = nextDue(step.match)) due.run(step);
};

/** When the match wants its next step although nothing comes in; null once it is closed. */
export const dueAt = (match: Match): number | null => nextDue(match)?.at ?? null;

/** The match after one input, and all that it has to say about it. The match that was handed in stays as it was. */
export const step = (before: Match, input: Input, now: number): Step => {
  const match = workingCopyOf(before);
  const next: Step = { match, now, messages: [], events: [], facts: [] };
  // Whatever is overdue must not stand in the way of an ending: it may be the very thing that can't be done.
  if (input.is !== 'left' && input.is !== 'calledOff') catchUp(next);
  apply(next, input);
  catchUp(next);
  return next;
};
