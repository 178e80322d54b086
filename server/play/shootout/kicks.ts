import type { MatchRefusal } from '../../../src/rules/match/messages.ts';
import { type Side, type Slot, swapSide } from '../../../src/rules/match/seats.ts';
import { sideKicks, sideToKick } from '../../../src/rules/match/shootout.ts';
import { randomBelow } from '../../../src/sim/random.ts';
import { replayShot } from '../../../src/sim/replay.ts';
import type { ShotParams } from '../../../src/sim/shot-types.ts';
import { swipeLimits } from '../../../src/sim/swipe-check.ts';
import { physicsTuning } from '../../../src/sim/tuning.ts';
import { drawWind, shootSecondsOf, variantRefusal } from './fun-variants.ts';
import { letRobotsUseItems } from './items.ts';
import { addStrike } from './links.ts';
import { diveOfInput, keeperDefenceOf, robotDive, robotShot, shotOfSwipe, softShot } from './shots.ts';
import {
  chanceFor,
  humansOf,
  isHere,
  isRobot,
  type Match,
  placeOf,
  type Step,
  scoreOf,
  slotsOf,
  type TakenHow,
  tell,
  tellAll,
} from './state.ts';
import { timing } from './timing.ts';
import { judge, replayOf } from './verdict.ts';
import { activeSlotsOf, roundOf, runUpOf, shotOf, watchedSlotsOf } from './views.ts';

const keeperRunUpMs = timing.keeperRunUpSeconds * 1000;

/** Team-mates take turns; one who is left alone takes them all. */
const slotOnTurn = (match: Match, side: Side, turnNumber: number): Slot => {
  const staying = slotsOf(match, side).filter(slot => placeOf(match, slot).link !== 'gone');
  return staying[turnNumber % staying.length];
};

export const openKick = (step: Step) => {
  const { match, now } = step;
  const { rules } = match.setup;
  const number = match.shootout.kicks.length + 1;
  const side = sideToKick(match.shootout)!;
  const shooter = slotOnTurn(match, side, sideKicks(match.shootout, side));
  // Of two team-mates the first begins as the shooter and the second in goal, as their room has told them.
  const keeper = slotOnTurn(match, swapSide(side), sideKicks(match.shootout, side) + 1);
  const random = chanceFor(match, number, 'opening');
  const playersPart = isRobot(match, shooter) ? 'keep' : 'shoot';
  const lesson = rules.lessons && number <= 2 ? playersPart : null;
  const introMs = number === 1 ? timing.firstIntroMs : timing.introMs;
  const opensAt = now + introMs;
  const seconds = shootSecondsOf(rules.fun);
  const kick = {
    number,
    shooter,
    keeper,
    lesson,
    wind: drawWind(rules.fun, random),
    contactClip: randomBelow(random, physicsTuning.contactTimes.length),
    opensAt,
    deadline: opensAt + (lesson ? timing.noClockMs : seconds * 1000),
    robotAt: opensAt + (lesson ? timing.noClockMs : Math.round(random.range(...timing.robotAimMs))),
    swipedWrongly: false,
    taken: null,
    diveBy: 0,
    result: null,
    outcomeAt: 0,
    doneBy: 0,
  } as const;
  match.kick = { ...kick, items: [], shown: {}, done: [], cameBack: [] };
  match.phase = 'aim';
  if (number === 1) step.facts.push({ is: 'begun' });

  const round = { ...roundOf(match), shooter: side, score: scoreOf(match), ...kick.wind };
  tellAll(step, 'roundStart', {
    ...round,
    ...activeSlotsOf(match),
    swipeOpensAt: opensAt,
    introMs,
    clockStartsAt: opensAt,
    deadline: kick.deadline,
    seconds,
    ...(lesson && { lesson }),
    keeperDefence: keeperDefenceOf(match),
    contactClip: kick.contactClip,
    contactTime: runUpOf(match).contactTime,
  });
  step.events.push({ t: 'round', msg: { ...round, ...watchedSlotsOf(match) } });
  letRobotsUseItems(step);
};

/**
 * The shooter begins the run-up at the swipe, the keeper sees only its end. The shot goes out early by the way there
 * and back, so that the dive reaches the shooter's screen before it is due there.
 */
export const startRunUp = (match: Match, at: number) => {
  const { shooter, keeper, taken } = match.kick!;
  const roundTrips = placeOf(match, shooter).roundTripMs + placeOf(match, keeper).roundTripMs;
  const lead = Math.max(timing.leastLeadMs, roundTrips + timing.leadMs);
  taken!.at = at;
  taken!.standsAtBall = false;
  taken!.sendAt = at + Math.max(0, Math.round(runUpOf(match).contactTime * 1000 - keeperRunUpMs - lead));
};

const take = (step: Step, shot: ShotParams, how: TakenHow = {}) => {
  const { match, now } = step;
  match.kick!.taken = { shot, how, at: now, sendAt: now, sentAt: null, standsAtBall: false };
  match.phase = 'runUp';
  startRunUp(match, now);
  tell(step, [match.kick!.shooter], 'runUp', runUpOf(match));
};

export const swipe = (step: Step, slot: Slot, input: unknown): MatchRefusal | null => {
  const { match, now } = step;
  const { kick } = match;
  if (kick && kick.shooter !== slot) return 'notYourTurn';
  if (!kick || match.phase !== 'aim' || match.pausedAt !== null) return 'wrongPhase';
  if (now < kick.opensAt - timing.clockSlackMs) return 'tooEarly';
  const shot = shotOfSwipe(match, input);
  if (typeof shot === 'string') return shot;
  const place = placeOf(match, slot);
  place.strikes = 0;
  const refusal = variantRefusal(match.setup.rules.fun, shot);
  if (refusal) {
    kick.swipedWrongly = true;
    return refusal;
  }
  if (now > kick.deadline + place.roundTripMs / 2) take(step, softShot(match), { weak: 'late' });
  else take(step, shot);
  return null;
};

/** When the server takes a kick that nobody has swiped for. */
export const unswipedAt = (match: Match): number => {
  const { shooter, opensAt, robotAt, deadline } = match.kick!;
  if (isRobot(match, shooter)) return robotAt;
  if (!isHere(match, shooter)) return opensAt + timing.robotAimMs[0];
  return deadline + timing.lateSwipeMs;
};

export const takeUnswiped = (step: Step) => {
  const { match } = step;
  const { shooter, swipedWrongly } = match.kick!;
  if (isRobot(match, shooter)) return take(step, robotShot(match));
  if (!isHere(match, shooter)) return take(step, softShot(match), { lazy: true });
  take(step, softShot(match), { timeUpSlip: true });
  if (!swipedWrongly) addStrike(step, shooter);
};

/** The player has read the lesson and is ready for the Coach's shot. */
export const lessonGo = ({ match, now }: Step) => {
  const { kick, phase } = match;
  if (phase !== 'aim' || kick?.lesson !== 'keep') return;
  kick.robotAt = Math.min(kick.robotAt, Math.max(now, kick.opensAt) + timing.robotAimMs[0]);
};

export const sendShot = (step: Step) => {
  const { match, now } = step;
  const kick = match.kick!;
  const taken = kick.taken!;
  taken.sentAt = now;
  match.phase = 'shotSent';
  // A shooter who stands at the ball gets the shot with the result, and so kicks when the dive is known.
  const told = humansOf(match).filter(slot => slot !== kick.shooter || !taken.standsAtBall);
  tell(step, told, 'shot', shotOf(match));
  if (isRobot(match, kick.keeper)) return judge(step, robotDive(match, taken.shot));
  if (!isHere(match, kick.keeper)) return judge(step, null);
  const flightSeconds = Math.min(swipeLimits.maxRelease, replayShot(replayOf(match, null)).decidedAt);
  const wayMs = placeOf(match, kick.keeper).roundTripMs + timing.lateDiveMs;
  kick.diveBy = now + Math.round(keeperRunUpMs + flightSeconds * 1000 + wayMs);
};

export const dive = (step: Step, slot: Slot, input: unknown): MatchRefusal | null => {
  const { match, now } = step;
  const { kick, phase } = match;
  if (kick && kick.keeper !== slot) return 'notYourTurn';
  if (phase === 'aim' || phase === 'runUp') return 'tooEarly';
  if (!kick || phase !== 'shotSent') return kick?.result?.replay.dive ? 'alreadyDived' : 'wrongPhase';
  const place = placeOf(match, slot);
  const flownMs = now - kick.taken!.sentAt! - keeperRunUpMs - place.roundTripMs;
  const planned = diveOfInput(match, input, Math.max(0, flownMs - timing.diveSlackMs) / 1000);
  if (typeof planned === 'string') return planned;
  place.strikes = 0;
  judge(step, planned);
  return null;
};
