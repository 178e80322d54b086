import type { EndReason } from '../../../src/rules/match/results.ts';
import { type Side, sides, swapSide } from '../../../src/rules/match/seats.ts';
import { giveItemsBack } from './items.ts';
import { type Ending, isHere, type Match, placeOf, type Step, scoreOf, slotsOf } from './state.ts';

export const endMatch = (step: Step, ending: Ending) => {
  const { match } = step;
  giveItemsBack(step);
  match.ending = ending;
  match.pausedAt = null;
  const why = ending.void ? 'void' : ending.reason;
  step.events.push({ t: 'over', msg: { why, score: scoreOf(match), winner: ending.winner } });
  step.facts.push({ is: 'over', ending });
};

export const close = (step: Step) => {
  step.match.phase = 'closed';
  step.facts.push({ is: 'closed' });
};

export const voided = (reason: EndReason): Ending => ({ reason, winner: null, void: true });

const hasLeft = (match: Match, side: Side) =>
  slotsOf(match, side).every(slot => placeOf(match, slot).link === 'gone');

const lastLeftAt = (match: Match, side: Side) =>
  Math.max(...slotsOf(match, side).map(slot => placeOf(match, slot).goneAt));

/** How the match ends because a side has nobody left; null while both can play on. */
export const forfeitOf = (match: Match): Ending | null => {
  // The second may have left as well, while a kick was still being played out.
  const [loser] = sides
    .filter(side => hasLeft(match, side))
    .sort((a, b) => lastLeftAt(match, a) - lastLeftAt(match, b));
  if (!loser) return null;
  const winner = swapSide(loser);
  const reason = placeOf(match, slotsOf(match, loser)[0]).goneFor!;
  const { countsFromStart, noShowLoses } = match.setup.rules;
  const nobodyWaits = !slotsOf(match, winner).some(slot => isHere(match, slot));
  if (reason === 'noShow')
    return noShowLoses && !nobodyWaits ? { reason, winner, void: false } : voided(reason);
  if (reason === 'tooLate' && nobodyWaits) return voided('bothGone');
  const counts = countsFromStart || match.shootout.kicks.length > 0;
  return counts ? { reason, winner, void: false } : voided(reason);
};
