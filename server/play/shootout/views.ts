import type {
  ActiveSlots,
  MatchConfig,
  MatchResume,
  MatchWelcome,
  RunUpNotice,
  ShotNotice,
} from '../../../src/rules/match/messages.ts';
import type { WatchOpening, WatchSeat } from '../../../src/rules/match/recording.ts';
import {
  type SeatPlayer,
  type Side,
  type Slot,
  sideOfSlot,
  swapSide,
} from '../../../src/rules/match/seats.ts';
import { swipeLimits } from '../../../src/sim/swipe-check.ts';
import { physicsTuning } from '../../../src/sim/tuning.ts';
import { shootSecondsOf } from './fun-variants.ts';
import { capsLeftOf, stockOf } from './items.ts';
import { keeperDefenceOf } from './shots.ts';
import {
  contestantIn,
  isHere,
  isTwoAgainstTwo,
  type Match,
  marksOf,
  placeOf,
  scoreOf,
  slotsOf,
} from './state.ts';
import { timing } from './timing.ts';

export const emojiCount = 8;

const configOf = ({ setup: { rules } }: Match): MatchConfig => ({
  match: { kicksEach: rules.kicksEach },
  shootSeconds: shootSecondsOf(rules.fun),
  comebacksPerMatch: timing.comebacks,
  reconnectSeconds: timing.reconnectSeconds,
  ...(rules.noPause && { noPause: true }),
  emojiCount,
  maxPoints: swipeLimits.maxPoints,
  matchTiming: { keeperKickSeconds: timing.keeperRunUpSeconds },
  flags: { woodworkVar: { on: true }, matchSplit: { on: true }, emoji: { on: true } },
});

const rosterOf = (match: Match, side: Side) =>
  slotsOf(match, side).map(slot => contestantIn(match, slot).seat);

export const welcomeFor = (match: Match, slot: Slot): MatchWelcome => {
  const { matchId, first, stadium, mode, rules, shown, counters } = match.setup;
  const you = sideOfSlot(slot);
  const { seat, stats } = contestantIn(match, slot);
  return {
    matchId,
    you,
    first,
    me: seat,
    opponent: rosterOf(match, swapSide(you))[0],
    ...(isTwoAgainstTwo(match) && {
      mySlot: slot,
      rosters: { home: rosterOf(match, 'home'), away: rosterOf(match, 'away') },
    }),
    stadium,
    mode,
    ...shown,
    ...(counters?.[slot] && { counter: counters[slot] }),
    ...(rules.fun && { fun: rules.fun }),
    items: stockOf(match, slot),
    ...(rules.itemCaps && { itemCaps: rules.itemCaps }),
    myStats: stats,
    config: configOf(match),
  };
};

export const roundOf = (match: Match) => {
  const kick = match.kick?.number ?? 0;
  return { kick, round: Math.ceil(kick / 2), suddenDeath: kick > 2 * match.setup.rules.kicksEach };
};

export const activeSlotsOf = (match: Match): ActiveSlots =>
  isTwoAgainstTwo(match) ? { activeShooter: match.kick!.shooter, activeKeeper: match.kick!.keeper } : {};

/** The same two, under the names that those who look on know them by. */
export const watchedSlotsOf = (match: Match) =>
  isTwoAgainstTwo(match) ? { shooterSlot: match.kick!.shooter, keeperSlot: match.kick!.keeper } : {};

export const runUpOf = (match: Match): RunUpNotice => {
  const { number, shooter, contactClip, taken } = match.kick!;
  const slips = taken?.how.timeUpSlip || taken?.how.lazy;
  return {
    kick: number,
    shooter: sideOfSlot(shooter),
    contactClip,
    contactTime: slips ? timing.slipContactSeconds : physicsTuning.contactTimes[contactClip],
    ...taken?.how,
  };
};

export const shotOf = (match: Match): ShotNotice => ({
  ...runUpOf(match),
  shot: match.kick!.taken!.shot,
  keeperKick: timing.keeperRunUpSeconds,
  keeperDefence: keeperDefenceOf(match),
  woodwork3d: true,
});

const phaseFor = ({ phase, kick, ending }: Match, slot: Slot): MatchResume['phase'] => {
  if (ending) return 'over';
  if (phase === 'aim') return 'shoot';
  if (phase === 'runUp' || phase === 'shotSent') return 'dive';
  if (!kick || kick.done.includes(slot)) return 'hold';
  return kick.shown[slot] === undefined ? 'show' : 'celebrate';
};

/** What a resume says of the kick under way. The shot stays out of it until everybody has been sent it. */
const kickFor = (match: Match, slot: Slot, now: number): Partial<MatchResume> => {
  const { kick, phase } = match;
  if (!kick) return {};
  const { taken } = kick;
  // The shooter goes on with the run-up, which ends later than the keeper's, and kicks when the result is in.
  const runsUp = phase === 'runUp' || (phase === 'shotSent' && slot === kick.shooter);
  return {
    shooter: sideOfSlot(kick.shooter),
    ...activeSlotsOf(match),
    ...kick.wind,
    ...(kick.lesson && { lesson: kick.lesson }),
    keeperDefence: keeperDefenceOf(match),
    kickItems: kick.items,
    lastResult: kick.result,
    ...(phase === 'aim' && { shootMsLeft: Math.max(0, kick.deadline - (match.pausedAt ?? now)) }),
    ...(runsUp && {
      runUp: { contactClip: kick.contactClip, ...taken!.how, sinceRunUpMs: Math.max(0, now - taken!.at) },
    }),
    ...(phase === 'shotSent' && !runsUp && { shot: { ...shotOf(match), sinceShotMs: now - taken!.sentAt! } }),
  };
};

export const resumeFor = (match: Match, slot: Slot, now: number): MatchResume => {
  const you = sideOfSlot(slot);
  const { itemCaps } = match.setup.rules;
  return {
    you,
    matchId: match.setup.matchId,
    phase: phaseFor(match, slot),
    paused: match.pausedAt !== null,
    ...roundOf(match),
    shooter: null,
    score: scoreOf(match),
    marks: marksOf(match),
    runUp: null,
    shot: null,
    lastResult: null,
    kickItems: [],
    ...kickFor(match, slot, now),
    items: stockOf(match, slot),
    ...(itemCaps && { itemCaps, capsLeft: capsLeftOf(match, slot) }),
    ...(isTwoAgainstTwo(match) && {
      goneSlots: slotsOf(match).filter(one => placeOf(match, one).link === 'gone'),
    }),
    comebacksLeft: placeOf(match, slot).comebacksLeft,
    opponentConnected: slotsOf(match, swapSide(you)).some(
      one => isHere(match, one) || placeOf(match, one).link === 'expected',
    ),
  };
};

const watchSeatOf = ({ id, robotId, name, nation, level, outfit, look }: SeatPlayer): WatchSeat => ({
  id,
  ...(robotId && { robotId }),
  name,
  nation,
  level,
  outfit,
  ...(look && { look }),
});

/** In two against two, a side is called by the names of both its players. */
const sideSeatOf = (roster: WatchSeat[]): WatchSeat => ({
  ...roster[0],
  name: roster.map(({ name }) => name).join(' & '),
});

export const watchOpeningOf = (match: Match): WatchOpening => {
  const { matchId, stadium, stadiumModel, first, rules } = match.setup;
  const [home, away] = [rosterOf(match, 'home').map(watchSeatOf), rosterOf(match, 'away').map(watchSeatOf)];
  const open = match.kick?.result === null ? match.kick : null;
  const { kick, suddenDeath } = roundOf(match);
  return {
    matchId,
    stadium,
    ...(stadiumModel && { stadiumModel }),
    seats: { home: sideSeatOf(home), away: sideSeatOf(away) },
    ...(isTwoAgainstTwo(match) && { rosters: { home, away } }),
    first,
    shooter: open && sideOfSlot(open.shooter),
    ...(open && { ...watchedSlotsOf(match), ...open.wind }),
    kick,
    suddenDeath,
    kicksEach: rules.kicksEach,
    score: scoreOf(match),
    marks: marksOf(match),
    ...(rules.fun && { fun: { variant: rules.fun.variant } }),
  };
};
