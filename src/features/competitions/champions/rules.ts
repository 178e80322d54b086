import { clamp } from '../../../base/numbers.ts';
import type { ChampionsPhase, ChampionsView } from '../../../rules/champions.ts';

const phases: ChampionsPhase[] = ['signup', 'pool', 'bets', 'final', 'over'];

/** Below 0 while the step is still to come, 0 during it. */
export const phasesPast = (phase: ChampionsPhase, step: ChampionsPhase) =>
  phases.indexOf(phase) - phases.indexOf(step);

export const finalistsFixed = ({ phase }: ChampionsView) => phasesPast(phase, 'bets') >= 0;

export const mayBet = ({ canBet, rules }: ChampionsView) => canBet && rules.betsOn;

type BetRange = { minBet: number; maxBet: number };

export const clampBetAmount = (amount: number, { minBet, maxBet }: BetRange, gold = maxBet) =>
  clamp(Math.round(amount), minBet, Math.max(minBet, Math.min(maxBet, Math.floor(gold))));

const betStepFor = (amount: number) => {
  if (amount < 100) return 10;
  return amount < 500 ? 50 : 100;
};

/** A step down retraces the step up that led here. */
export const steppedBet = (amount: number, way: 1 | -1) =>
  amount + way * betStepFor(way > 0 ? amount : amount - 1);
