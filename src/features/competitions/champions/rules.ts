// What the screens of the teams' champions work out from the server's view. The figures stand in
// src/rules/competitions/champions.ts.
import { clamp } from '../../../base/numbers.ts';
import type { ChampionsPhase, ChampionsView } from '../../../rules/competitions/champions.ts';

const phases: ChampionsPhase[] = ['signup', 'pool', 'bets', 'final', 'over'];

/** How many steps the tournament is past `step`: below 0 before it, 0 during it. */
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

/** The next higher or lower bet. Steps grow with the bet, and a step down undoes the step up that led here. */
export const steppedBet = (amount: number, way: 1 | -1) =>
  amount + way * betStepFor(way > 0 ? amount : amount - 1);
