// What the knockout's screens work out from its bracket. The figures stand in src/rules/competitions/knockout.ts.
import type {
  ActiveKnockout,
  KnockoutBracket,
  KnockoutMatch,
  KnockoutRules,
} from '../../../rules/competitions/knockout.ts';
import { cupRewardsAll } from '../../../rules/items/cup-rewards.ts';
import { boxColours, type PrizePart } from '../../../rules/money/rewards.ts';

type State = ActiveKnockout['state'];

export const isOver = (state: State) => state === 'finished' || state === 'paid' || state === 'cancelled';

/** True from the draw on. */
export const isBracketPhase = (state: State) => state !== 'searching' && state !== 'checkin';

const forfeits = ['walkover', 'afk', 'quit', 'tooLate', 'dropped', 'disqualified'];

export const isWalkoverReason = (state?: string | null) => forfeits.includes(state ?? '');
export const isOutOfKnockout = (state?: string | null) => state === 'out' || isWalkoverReason(state);

/** What the player's record would say of this bracket. */
export const activeBracketView = (bracket: KnockoutBracket | null): ActiveKnockout | null =>
  bracket?.mySeatId && bracket.myState && !isOver(bracket.state)
    ? { ...bracket, humans: bracket.humanCount }
    : null;

export const playsIn = (match: KnockoutMatch | null, seat: string | null) =>
  seat !== null && (match?.seatA === seat || match?.seatB === seat);

export const myKnockoutMatch = ({ matches, mySeatId }: KnockoutBracket) =>
  matches
    .filter(match => playsIn(match, mySeatId) && (match.state === 'calling' || match.state === 'playing'))
    .sort((one, other) => other.round - one.round)
    .at(0) ?? null;

export const entryOf = ({ entries }: KnockoutBracket, seat: string | null) =>
  entries.find(({ seatId }) => seatId === seat) ?? null;

export const myKnockoutOpponent = (bracket: KnockoutBracket, { seatA, seatB }: KnockoutMatch) =>
  entryOf(bracket, seatA === bracket.mySeatId ? seatB : seatA);

export const callIsOpen = ({ state, callUntil }: KnockoutMatch, now: number) =>
  state === 'calling' || (state === 'playing' && now < callUntil);

export const bracketBadge = (match: Pick<KnockoutMatch, 'state' | 'endReason'> | null) => {
  if (match?.state === 'playing') return 'live';
  if (match?.state === 'calling') return 'calling';
  if (match?.state !== 'done') return 'pending';
  if (match.endReason === 'bye' || match.endReason === 'afk') return match.endReason;
  return ['walkover', 'noShow', 'tooLate', 'quit', 'bothGone'].includes(match.endReason ?? '')
    ? 'wo'
    : 'done';
};

export type BracketColumn = { round: number; matches: (KnockoutMatch | null)[] };

/** The bracket's columns as they stand from left to right: one half, the final, the other half. */
export const bracketLayout = ({
  totalRounds,
  size,
  matches,
}: Pick<KnockoutBracket, 'totalRounds' | 'size' | 'matches'>) => {
  const last = Math.max(1, totalRounds);
  const at = (round: number, slot: number) =>
    matches.find(match => match.round === round && match.slot === slot) ?? null;
  const half = (side: 0 | 1) =>
    Array.from({ length: last - 1 }, (_, before): BracketColumn => {
      const round = before + 1;
      const length = Math.max(2, Math.floor(size / 2 ** round)) / 2;
      return { round, matches: Array.from({ length }, (_, slot) => at(round, side * length + slot)) };
    });
  return { left: half(0), final: at(last, 0), right: half(1).reverse() };
};

export type WireState = 'pending' | 'won' | 'mine';

export const wireState = (
  match: KnockoutMatch | null,
  next: KnockoutMatch | null,
  mySeat: string | null,
): WireState => {
  const winner = match?.state === 'done' ? match.winnerSeat : null;
  if ((winner && winner === mySeat) || (playsIn(match, mySeat) && playsIn(next, mySeat))) return 'mine';
  return winner ? 'won' : 'pending';
};

export const bracketSizeOf = ({ bracketSize }: KnockoutRules) => Math.max(2, bracketSize || 8);

/** The prizes for the winner, for the other finalist, and for the two who lose a semi-final. */
export const knockoutPrizes = (rules: KnockoutRules) =>
  cupRewardsAll(bracketSizeOf(rules), rules.prizes).map(({ shirt, box, cash, gold }) => {
    const parts: PrizePart[] = shirt ? [{ kind: 'shirt', tier: shirt }] : [];
    const colour = boxColours.find(known => known === box);
    if (colour) parts.push({ kind: 'box', colour });
    if (cash > 0) parts.push({ kind: 'currency', currency: 'cash', amount: cash });
    if (gold > 0) parts.push({ kind: 'currency', currency: 'gold', amount: gold });
    return parts;
  });
