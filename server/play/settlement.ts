// What a match costs and pays. Each of these runs inside the transaction of the step that asks for it.

import type { Recording } from '../../src/rules/match/recording.ts';
import type { MatchResult, PlayerMatchResult } from '../../src/rules/match/results.ts';
import { type Side, swapSide } from '../../src/rules/match/seats.ts';
import { isHome, stadiums } from '../../src/rules/match/stadiums.ts';
import { kicksIn } from '../../src/rules/match/watch.ts';
import { isResident } from '../../src/rules/people/people.ts';
import { progressOf } from '../../src/rules/progress/levels.ts';
import { transaction } from '../frame/database.ts';
import { happened } from '../frame/happenings.ts';
import { boostOf } from '../locker/booster.ts';
import { count } from '../players/counts.ts';
import { balanceOf, giveBack, hold, keep, type LevelUp } from '../players/ledger.ts';
import { tell } from '../players/online.ts';
import { playerOf } from '../players/players.ts';
import { grant } from '../rewards/grant.ts';
import type { BookedPlayer, Booking } from './booking.ts';
import { closePlace, entryOf, keepRecording, noteEntry, voidPlaces } from './history.ts';
import type { MatchReport, PlayerReport } from './mode.ts';
import { xpForWin } from './open-match.ts';
import { recordOf } from './records.ts';
import { hasWaited } from './shootout/ending.ts';
import { type Ending, type Match, placeOf, scoreOf } from './shootout/state.ts';
import { levelsToTell, noteResult } from './standing.ts';
import { walkoversPay } from './terms.ts';

/** The player may have spent it since the seat was reserved. */
export const canPay = ({ plan }: Booking, { player, fee, ticket }: BookedPlayer) =>
  ticket ? plan.mode.ticket!.has(player) : balanceOf(player, 'gold') >= fee;

export const takeEntry = ({ plan, setup: { matchId } }: Booking, { player, fee, ticket }: BookedPlayer) => {
  if (ticket) plan.mode.ticket!.take(player);
  const held = fee > 0 ? hold(player, { gold: fee }, `match:${matchId}`) : null;
  noteEntry(matchId, player, { fee, hold: held, ticket: Number(ticket) });
};

export const resultOf = (ending: Ending, side: Side): MatchResult => {
  if (ending.void) return 'void';
  if (!ending.winner) return 'draw';
  return ending.winner === side ? 'win' : 'loss';
};

const shownLevelUp = (levelUp: LevelUp): PlayerMatchResult['levelUp'] => {
  const opened = stadiums.findLast(({ minLevel }) => minLevel > levelUp.from && minLevel <= levelUp.to);
  return { ...levelUp, ...(opened && { opened: opened.id, big: true }) };
};

const homeXpOf = (player: string) =>
  xpForWin[stadiums.find(stadium => isHome(stadium, playerOf(player).level))!.id];

const kicksOf = ({ events }: Recording, side: Side) => {
  const kicks = kicksIn(events);
  return {
    goals: kicks.filter(({ shooter, goal }) => shooter === side && goal).length,
    saves: kicks.filter(({ shooter, outcome }) => shooter !== side && outcome === 'saved').length,
  };
};

/** Why a match brings nothing. Friends, or a player and their own guests, could win against each other all day. */
const cutOf = ({ terms }: Booking, { player, opponent, side }: BookedPlayer, match: Match) => {
  if (opponent === null || isResident(opponent)) return null;
  if (terms.samePair) return 'samePair';
  const { reason, winner } = match.ending!;
  const { kicks } = match.shootout;
  if (winner !== side || reason === 'normal' || kicks.length >= match.setup.rules.kicksEach) return null;
  if (!walkoversPay(player)) return 'quitCap';
  count(player, 'walkovers');
  return null;
};

/** Keeps the fee or the ticket that a player has put in, or gives it back. */
const settleEntry = ({ plan, setup }: Booking, player: string, result: PlayerMatchResult, isCut: boolean) => {
  const entry = entryOf(setup.matchId, player);
  const { fee, hold: held, ticket } = entry;
  // A win that brings nothing doesn't cost anything either.
  const wasForNothing = result.result === 'void' || (isCut && result.result === 'win');
  if (ticket && wasForNothing) plan.mode.ticket!.giveBack(player);
  if (held === null) return entry;
  const comesBack = wasForNothing || result.result === 'draw';
  Object.assign(result, { fee }, comesBack && { feeBack: fee });
  if (comesBack) giveBack(held);
  else keep(held);
  return entry;
};

const settlePlayer = (
  booking: Booking,
  match: Match,
  booked: BookedPlayer,
  recording: Recording,
): PlayerReport => {
  const { terms, stake, setup } = booking;
  const { player, slot, side } = booked;
  const ending = match.ending!;
  const outcome = resultOf(ending, side);
  const quit = placeOf(match, slot).link === 'gone' && ending.reason !== 'normal';
  const counts = terms.counts && outcome !== 'void';
  const result: PlayerMatchResult = { result: outcome, counts, ...(quit && { quit }) };

  // Where a match counts from the start, it costs from the start as well.
  if (!match.kick && !ending.void) takeEntry(booking, booked);
  const cut = counts ? cutOf(booking, booked, match) : null;
  const { ticket } = settleEntry(booking, player, result, cut !== null);

  const earns = counts && !cut;
  const report = { ...booked, ...kicksOf(recording, side), ticket: ticket === 1, earns, result, extra: {} };
  if (!counts) return report;

  const boost = outcome === 'win' ? boostOf(player) : 1;
  const gold = earns && outcome === 'win' ? terms.prize * stake * boost : 0;
  const winXp = terms.xp === 'home' ? homeXpOf(player) : terms.xp;
  const xp = !earns || quit ? 0 : Math.round(winXp * (outcome === 'win' ? boost : 0.5));
  const gained = grant(player, { gold, xp }, `match:${setup.matchId}`).levelUp;
  // Who has walked out reads no result.
  const levelUp = quit ? null : levelsToTell(player, gained);
  Object.assign(result, { gold, xp }, levelUp && { levelUp: shownLevelUp(levelUp) });
  // A knockout's single match has no prize of which something could be missing.
  if (cut && setup.mode !== 'knockout') result.rewardCut = { reason: cut, share: 0 };
  noteResult(report, setup.stadium);
  return report;
};

/**
 * In two against two, a player who leaves has lost for now and is free for another match. At the end the match's own
 * result replaces this one.
 */
export const settleLeaver = ({ setup }: Booking, match: Match, { player, side }: BookedPlayer) => {
  const score = scoreOf(match);
  closePlace(setup.matchId, {
    player,
    result: { result: 'loss', counts: false, quit: true },
    leftEarly: false,
    score: { me: score[side], them: score[swapSide(side)] },
  });
};

/** Result, money and recording, and word of it to everybody. */
export const settle = (booking: Booking, match: Match, recording: Recording): MatchReport => {
  const { matchId: id, mode, stadium } = booking.setup;
  const ending = match.ending!;
  const players = booking.players.map(booked => settlePlayer(booking, match, booked, recording));
  const report = { id, mode, stadium, ending, players, recording };
  if (!ending.void) keepRecording(id, recording);
  booking.plan.mode.ended?.(report);
  happened('matchEnded', report);

  const score = scoreOf(match);
  for (const { player, opponent, slot, side, result } of players) {
    const walkedOut = ending.void && ending.reason === 'quit' && result.quit === true;
    const leftEarly = booking.terms.counts && walkedOut && !hasWaited(match, slot);
    if (booking.terms.counts) result.progress = progressOf(balanceOf(player, 'xp'));
    closePlace(id, { player, result, leftEarly, score: { me: score[side], them: score[swapSide(side)] } });
    if (result.counts && opponent !== null) {
      const { wins, losses, draws } = recordOf(player, opponent);
      if (wins + losses + draws > 1) result.headToHead = { wins, losses, draws };
    }
    // Whoever left in mid-kick has looked at the lobby since, and the room tells them nothing more.
    if (result.counts && placeOf(match, slot).link === 'gone')
      tell(player, 'notice', { kind: 'matchSettled' });
  }
  return report;
};

/** For a match at whose end somebody always fails: its players are free again, and its mode alone hears of it. */
export const settleVoid = (booking: Booking, { ending }: Match, recording: Recording) => {
  const { matchId: id, mode, stadium } = booking.setup;
  voidPlaces(id);
  const nothing = { earns: false, goals: 0, saves: 0, extra: {} };
  const players = booking.players.map(booked => ({
    ...booked,
    ...nothing,
    result: { result: 'void' as const, counts: false },
  }));
  try {
    transaction(() => booking.plan.mode.ended?.({ id, mode, stadium, ending: ending!, players, recording }));
  } catch (error) {
    console.error(`The mode of match ${id} fails at its end:`, error);
  }
};
