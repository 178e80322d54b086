// How a knockout goes on: check-in, the draw, round after round, and the prizes.

import { day } from '../../../src/rules/calendar.ts';
import { type KnockoutCall, knockoutRules } from '../../../src/rules/competitions/knockout.ts';
import { cupReward } from '../../../src/rules/items/cup-rewards.ts';
import type { BoxColour } from '../../../src/rules/money/rewards.ts';
import { isResident } from '../../../src/rules/people/people.ts';
import { draw, shuffled, wholeBetween } from '../../frame/chance.ts';
import { now } from '../../frame/clock.ts';
import { afterCommit } from '../../frame/database.ts';
import { happened } from '../../frame/happenings.ts';
import { breakEndsAt } from '../../frame/maintenance.ts';
import { bookMatch, refusalOf } from '../../play/booking.ts';
import { robotLevelFor, seatOf } from '../../play/contestants.ts';
import { isInMatch } from '../../play/history.ts';
import { type LiveMatch, liveMatches, liveMatchOf } from '../../play/live-match.ts';
import type { Entrant, MatchReport, Mode } from '../../play/mode.ts';
import { scoreOf } from '../../play/shootout/state.ts';
import { openBooked } from '../../play/start.ts';
import { count } from '../../players/counts.ts';
import { giveBack, keep } from '../../players/ledger.ts';
import { tell } from '../../players/online.ts';
import { refOf } from '../../players/refs.ts';
import { allResidents } from '../../players/residents.ts';
import { mail } from '../../rewards/mail.ts';
import { awardTrophy } from '../../rewards/trophies.ts';
import { partsOf, rewardOf } from '../prizes.ts';
import {
  type Bracket,
  entryOf,
  findBracket,
  humansOf,
  saveBracket,
  seatsOf,
  showBracket,
  type Tie,
  totalRounds,
} from './brackets.ts';

/**
 * Moves a bracket through searching, check-in, and rounds with breaks between them, until it is
 * paid or cancelled. Each call of advance takes one step; the results of matches come in through
 * the mode's ended function and settle their ties, and the last tie of a round starts a break or
 * pays the prizes. The helpers change the bracket object in place, and advance or takeResult saves
 * it once at the end. Who has been called to which match is kept in memory in calledTo, apart from
 * the saved bracket.
 */
const { bracketSize, callSeconds, kicksEach } = knockoutRules;
const stadium = 'knockout';
const breakMs = 25_000;
/** How often a round is looked after. */
const lookAfterMs = 60_000;
/**
 * Added to a resident's robot level for each round after the first: 0, then 10, then 20 in the
 * final.
 */
const levelsMoreEachRound = 10;

/** The match that each player has been called to. A reservation dies with the process, and so does the bracket. */
export const calledTo = new Map<string, Extract<KnockoutCall, { kind: 'match' }>>();

/** Calls the player to what the bracket waits for them to do, if it does. */
export const callPlayer = (bracket: Bracket, player: string) => {
  const { id: bracketId, state, startsAt } = bracket;
  const match = calledTo.get(player);
  // During check-in the player must have an entry in this bracket, since the lookup isn't guarded.
  if (state === 'checkin' && !entryOf(bracket, player)!.ready)
    tell(player, 'knockoutCall', { kind: 'checkin', bracketId, until: startsAt });
  // Once the player has taken the seat the match no longer expects them, and coming back online
  // brings no second call.
  if (match && liveMatchOf(player)?.expects(player)) tell(player, 'knockoutCall', match);
};

export const cancel = (bracket: Bracket) => {
  for (const { who, fee } of humansOf(bracket)) {
    calledTo.delete(who);
    // A fee that is settled already, such as that of a player dropped at the draw, doesn't come
    // back, and then no notice goes out.
    if (!giveBack(fee!)) continue;
    tell(who, 'notice', { kind: 'knockoutCancelled', bracketId: bracket.id });
  }
  saveBracket({ ...bracket, state: 'cancelled', dueAt: null });
};

const payOut = (bracket: Bracket) => {
  const humans = humansOf(bracket);
  for (const { who, fee, place } of humans) {
    // Every human's fee is settled before the prize is looked at, so losers leave no hold open
    // either.
    keep(fee!);
    // A walkover or a drop has no place and so no prize. The number of humans decides what a place
    // is worth.
    const prize = place ? cupReward(place, humans.length) : null;
    if (!prize) continue;
    const { cash, gold, shirt, box } = prize;
    mail(
      who,
      'knockout.prize',
      { place: prize.place, tier: String(bracket.tier) },
      rewardOf(partsOf({ cash, gold, shirt, box: box as BoxColour })),
    );
    awardTrophy(who, { kind: 'knockout', place: prize.place, at: now(), period: day.at(now()).key });
    if (place !== 1) continue;
    count(who, 'cupsWon');
    tell(who, 'notice', { kind: 'knockoutWon', cash });
    happened('newsworthy', {
      kind: 'knockout',
      textKey: 'news.knockoutChampion',
      params: { winner: refOf(who).name },
      player: refOf(who),
    });
  }
  // Changes the object alone; the caller saves it.
  Object.assign(bracket, { state: 'paid', dueAt: null });
};

/** Whoever doesn't play a match to its end has no place, and no prize. */
const decide = (bracket: Bracket, tie: Tie, winner: string | null, endReason?: Tie['endReason']) => {
  // Without an endReason the match was played out. A winner of null makes both seats losers.
  Object.assign(tie, { state: 'done', winnerSeat: winner, endReason });
  for (const seat of seatsOf(tie)) {
    calledTo.delete(seat);
    const entry = entryOf(bracket, seat)!;
    if (seat === winner) entry.place = tie.round === totalRounds ? 1 : null;
    else {
      // The place is one more than the number still in after the round: of three rounds, the first
      // gives 4 + 1 = 5, the second 2 + 1 = 3 and the final 1 + 1 = 2.
      Object.assign(
        entry,
        endReason
          ? { state: 'walkover', place: null }
          : { state: 'out', place: 2 ** (totalRounds - tie.round) + 1 },
      );
      tell(seat, 'notice', { kind: 'knockoutOut' });
    }
  }
  // Two neighbouring ties feed one: slots 2 and 3 of a round lead to slot 1 of the next, the even
  // one to seat A and the odd one to seat B. The final finds no next tie.
  const next = bracket.matches.find(({ round, slot }) => round === tie.round + 1 && slot === tie.slot >> 1);
  if (next) next[tie.slot % 2 === 0 ? 'seatA' : 'seatB'] = winner;
};

const tiesOfRound = ({ matches, round }: Bracket) => matches.filter(tie => tie.round === round);

const endRoundIfDone = (bracket: Bracket) => {
  // Each result calls this, and so does playRound, as a round may need no match at all.
  if (tiesOfRound(bracket).some(({ state }) => state !== 'done')) return;
  if (bracket.round === totalRounds) payOut(bracket);
  else Object.assign(bracket, { state: 'break', dueAt: now() + breakMs });
};

const takeResult = (bracketId: string, tieId: string, { ending, recording }: MatchReport) => {
  // Read afresh, because other ties of the round may have been saved while this match was played.
  const bracket = findBracket(bracketId)!;
  const tie = bracket.matches.find(one => one.id === tieId)!;
  const goalsOf = (side: string) =>
    recording.events.filter(({ t, msg }) => t === 'kick' && msg.shooter === side && msg.goal).length;
  // The goals are stored before the ending is judged, so a match that somebody quit keeps its
  // score too.
  Object.assign(tie, { scoreA: goalsOf('home'), scoreB: goalsOf('away') });
  if (ending.reason === 'admin') return cancel(bracket);
  // Nobody has won a void match. A resident in it goes on; between two humans both are out and the
  // next seat stays empty.
  if (ending.void) decide(bracket, tie, seatsOf(tie).find(isResident) ?? null, 'bothGone');
  else {
    // A match that ended without a winner is settled by lot, since somebody has to go on.
    const winner = ending.winner ? tie[ending.winner === 'home' ? 'seatA' : 'seatB'] : draw(seatsOf(tie));
    decide(
      bracket,
      tie,
      winner,
      (['afk', 'noShow', 'tooLate', 'quit'] as const).find(reason => reason === ending.reason),
    );
  }
  endRoundIfDone(bracket);
  saveBracket(bracket);
};

const knockoutMatch = (bracketId: string, tieId: string): Mode => ({
  name: 'knockout',
  // The match itself costs and pays nothing, because the entry fee and the prizes belong to the
  // bracket.
  terms: () => ({ fee: 0, prize: 0, xp: 'home', counts: true }),
  admit: () => true,
  rules: () => ({
    kicksEach,
    countsFromStart: true,
    noShowLoses: true,
  }),
  // A result that arrives after the bracket was cancelled, or is gone, changes nothing.
  ended: report =>
    findBracket(bracketId)?.state === 'playing' ? takeResult(bracketId, tieId, report) : undefined,
});

/** From its first kick on a match can be watched, and each goal shows in the bracket. */
const showWhilePlayed = (live: LiveMatch, bracketId: string) => {
  let shown = '';
  live.stepped.on(() => {
    // Empty before the first kick, so even 0-0 is a change then and the match appears as
    // watchable.
    const score = live.state.kick ? JSON.stringify(scoreOf(live.state)) : '';
    if (score === shown) return;
    shown = score;
    const bracket = findBracket(bracketId);
    if (bracket) showBracket(bracket);
  });
};

const call = (bracket: Bracket, tie: Tie) => {
  const { round } = tie;
  // A resident gets a robot seat whose level rises with the round; a human is booked by id.
  const entrantOf = (who: string): Entrant =>
    isResident(who)
      ? {
          seat: seatOf(who, stadium),
          robotLevel: robotLevelFor(refOf(who).level) + (round - 1) * levelsMoreEachRound,
        }
      : who;
  // Seat A plays at home, which takeResult and shownBracket count on. Both seats must be filled,
  // as playRound makes sure.
  const [home, away] = seatsOf(tie).map(seat => [entrantOf(seat)]);
  const booking = bookMatch({
    mode: knockoutMatch(bracket.id, tie.id),
    stadium,
    home,
    away,
    shown: { knockout: { round, totalRounds } },
  });
  Object.assign(tie, { state: 'calling', callUntil: now() + callSeconds * 1000 });
  const devices = Object.fromEntries(humansOf(bracket).map(({ who, device }) => [who, device!]));
  const knockout = { bracketId: bracket.id, matchId: tie.id, round, totalRounds };
  // The match opens once the booking is committed. If opening fails, the error is logged and the
  // tie stays 'calling', so that a later advance finds no one in a match and cancels the bracket.
  afterCommit(() =>
    openBooked(booking, devices).then(seats => {
      showWhilePlayed(liveMatches.get(booking.setup.matchId)!, bracket.id);
      for (const [player, seat] of seats) {
        // Has to come before callPlayer, which reads it. It stays until the tie is decided, for
        // players who come back online.
        calledTo.set(player, {
          kind: 'match',
          ...knockout,
          until: tie.callUntil,
          opponent: refOf(seatsOf(tie).find(who => who !== player)!),
          matched: { ...seat, knockout },
        });
        callPlayer(bracket, player);
      }
    }, console.error),
  );
};

const playRound = (bracket: Bracket) => {
  Object.assign(bracket, { state: 'playing', round: bracket.round + 1, dueAt: now() + lookAfterMs });
  for (const tie of tiesOfRound(bracket)) {
    const seats = seatsOf(tie);
    const mode = knockoutMatch(bracket.id, tie.id);
    // Humans are checked again each round, since one may have been banned or be unable to play by
    // now.
    const free = seats.filter(seat => isResident(seat) || !refusalOf(seat, { mode, stadium }));
    // With one seat empty from the start it is a bye; with a seated player who can't play, a
    // walkover. If nobody is free, nobody goes on.
    if (free.length < 2) decide(bracket, tie, free[0] ?? null, seats.length < 2 ? 'bye' : 'walkover');
    else if (!seats.every(isResident)) call(bracket, tie);
    else {
      // Two residents get a score without a match. The loser has one or two goals fewer, and no
      // less than 0: against 4 goals that is 2 or 3, against 1 it is 0, so the tie can't end
      // level.
      const goals = wholeBetween(1, kicksEach);
      const [scoreA, scoreB] = shuffled([goals, wholeBetween(Math.max(0, goals - 2), goals - 1)]);
      decide(bracket, Object.assign(tie, { scoreA, scoreB }), scoreA > scoreB ? tie.seatA : tie.seatB);
    }
  }
  // Ties between residents, byes and walkovers are done by now. If no match was called, the round
  // ends at once.
  endRoundIfDone(bracket);
};

/** A match that has begun before others were locked may outlast the check-in: whoever sits in it gets the entry back. */
const releaseBusy = (bracket: Bracket) => {
  const busy = bracket.entries.filter(({ who }) => isInMatch(who));
  // Taken out of the entries altogether, so that neither the draw nor the payment touches a fee
  // that went back.
  bracket.entries = bracket.entries.filter(entry => !busy.includes(entry));
  for (const { who, fee } of busy) {
    giveBack(fee!);
    tell(who, 'notice', { kind: 'wallet' });
    mail(who, 'knockout.missed', { cash: knockoutRules.entryCash });
  }
};

/** Players who aren't ready are dropped, and their entry is gone. Residents of the tier take the empty seats. */
const drawSeats = (bracket: Bracket) => {
  // Comes first: a player still in a match who isn't ready would otherwise be dropped below and
  // lose the fee.
  releaseBusy(bracket);
  for (const entry of bracket.entries) {
    if (entry.ready) {
      count(entry.who, 'cupsPlayed');
      count(entry.who, 'cupsPlayed:knockout');
      tell(entry.who, 'notice', { kind: 'knockoutStarted' });
    } else {
      entry.state = 'dropped';
      keep(entry.fee!);
      tell(entry.who, 'notice', { kind: 'knockoutOut' });
    }
  }
  const ready = bracket.entries.filter(entry => entry.ready).map(({ who }) => who);
  // Residents don't play a bracket by themselves. Each fee is settled by now, given back or kept,
  // so the state is all that is left to change.
  if (ready.length === 0) return void Object.assign(bracket, { state: 'cancelled', dueAt: null });

  const { min, max } = knockoutRules.tiers.find(({ id }) => id === bracket.tier)!;
  // The top tier may have no maximum; a resident's own level then stands in for it and passes.
  const residents = shuffled(
    allResidents().filter(({ level }) => level >= min && level <= (max ?? level)),
  ).slice(0, bracketSize - ready.length);
  bracket.entries.push(
    ...residents.map(({ id }) => ({ who: id, ready: true, state: 'in' as const, place: null })),
  );
  const seats = shuffled([...ready, ...residents.map(({ id }) => id)]);
  for (let round = 1; round <= totalRounds; round++) {
    // Shifting eight by the round gives 4, 2 and 1 ties. The later rounds are made now too,
    // because decide puts winners into them.
    for (let slot = 0; slot < bracketSize >> round; slot++) {
      // The first round uses up the shuffled seats, so later ties start with null on both sides.
      // Too few residents would leave nulls in the first round, which playRound treats as byes.
      const [seatA = null, seatB = null] = seats.splice(0, 2);
      bracket.matches.push({
        id: `${bracket.id}-${round}-${slot}`,
        round,
        slot,
        seatA,
        seatB,
        scoreA: 0,
        scoreB: 0,
        state: 'waiting',
        winnerSeat: null,
        callUntil: 0,
      });
    }
  }
  playRound(bracket);
};

/** A match that has failed says nothing, and its players would wait for its result for good. */
const hasLostMatch = (bracket: Bracket) =>
  tiesOfRound(bracket).some(tie => tie.state === 'calling' && !seatsOf(tie).some(isInMatch));

/**
 * Must not get a bracket that is over: whatever is neither playing, searching nor in check-in has
 * its next round played.
 */
export const advance = (bracket: Bracket) => {
  if (bracket.state === 'playing') {
    if (hasLostMatch(bracket)) return cancel(bracket);
    // Nothing is wrong, so just the time of the next look moves on by a minute.
    return saveBracket({ ...bracket, dueAt: now() + lookAfterMs });
  }
  // Nobody can check in or play now, and by the end of the break nobody would be there any more.
  if (breakEndsAt() !== undefined) return cancel(bracket);
  if (bracket.state === 'searching') {
    Object.assign(bracket, { state: 'checkin', dueAt: bracket.startsAt });
    // The state has to be 'checkin' by now, or callPlayer would stay silent.
    for (const { who } of bracket.entries) callPlayer(bracket, who);
  } else if (bracket.state === 'checkin') drawSeats(bracket);
  else playRound(bracket);
  saveBracket(bracket);
};
