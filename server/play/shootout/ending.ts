import type { EndReason } from '../../../src/rules/match/results.ts';
import { type Side, type Slot, sides, swapSide } from '../../../src/rules/match/seats.ts';
import { giveItemsBack } from './items.ts';
import { type Ending, humansOf, isHere, type Match, placeOf, type Step, scoreOf, slotsOf } from './state.ts';
import { timing } from './timing.ts';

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

/**
 * Whether a player left after the time of a whole face-off, while another one had yet to come or to come back. That is no
 * walking out.
 */
export const hasWaited = (match: Match, slot: Slot) => {
  const { seatedAt, goneAt } = placeOf(match, slot);
  const isMissing = (other: Slot) => ['expected', 'cut'].includes(placeOf(match, other).link);
  if (seatedAt === null || !humansOf(match).some(isMissing)) return false;
  // Once a match has begun, it stands still from the moment that a line is lost.
  return goneAt - Math.max(seatedAt, match.pausedAt ?? 0) >= timing.faceOffMs;
};

/** How the match ends because a side has nobody left; null while both can play on. */
export const forfeitOf = (match: Match): Ending | null => {
  // The second may have left as well, while a kick was still being played out.
  const [loser] = sides
    .filter(side => hasLeft(match, side))
    .sort((a, b) => lastLeftAt(match, a) - lastLeftAt(match, b));
  if (!loser) return null;
  const winner = swapSide(loser);
  const [left] = slotsOf(match, loser);
  const reason = placeOf(match, left).goneFor!;
  const { countsFromStart, noShowLoses } = match.setup.rules;
  const nobodyWaits = !slotsOf(match, winner).some(slot => isHere(match, slot));
  if (reason === 'noShow')
    return noShowLoses && !nobodyWaits ? { reason, winner, void: false } : voided(reason);
  if (reason === 'tooLate' && nobodyWaits) return voided('bothGone');
  // Nobody wins by letting the other one wait until they go, unless one of the two has to go on to the next round.
  const countsNow = countsFromStart && (noShowLoses || !hasWaited(match, left));
  const counts = countsNow || match.shootout.kicks.length > 0;
  return counts ? { reason, winner, void: false } : voided(reason);
};
