// What the league's screens work out. What a prize takes stands in src/rules/competitions/boards.ts, the leagues and
// their caps in leagues.ts there.
import { clamp, clamp01 } from '../../../base/numbers.ts';
import { type LeagueView, leaguePrizeTerms } from '../../../rules/competitions/boards.ts';
import { uncapped } from '../../../rules/competitions/leagues.ts';
import type { LockerStats } from '../../../rules/items/locker.ts';
import { statBreakdown, statKeys } from '../../../sim/player-stats.ts';

export const prizeEligibility = (
  { matches, opponents, prizeReady }: Pick<LeagueView['me'], 'matches' | 'opponents' | 'prizeReady'>,
  config: Partial<typeof leaguePrizeTerms> = {},
) => {
  const needMatches = Math.max(1, config.prizeMinMatches ?? leaguePrizeTerms.prizeMinMatches);
  const needOpponents = Math.max(0, config.prizeMinOpponents ?? leaguePrizeTerms.prizeMinOpponents);
  const played = clamp01(matches / needMatches);
  const share = needOpponents > 0 ? (played + clamp01(opponents / needOpponents)) / 2 : played;
  return { needMatches, needOpponents, ready: prizeReady || share === 1, percent: Math.round(100 * share) };
};

export const statPercent150 = (value: number) => `${clamp((value / uncapped) * 100, 0, 100).toFixed(1)}%`;

/** For each skill: the points that count from training and from gear, and those that the cap cuts off. */
export const capBars = (
  { base, trained, gear }: Pick<LockerStats, 'base' | 'trained' | 'gear'>,
  cap: number,
) => {
  const [attack, defence, curve] = statKeys.map(skill => Math.round(base[skill] + trained[skill]));
  const own = { attack, defence, curve };
  const lines = statBreakdown(own, gear, cap);
  return statKeys.map(skill => {
    const { raw, effective, capped } = lines[skill];
    const counted = Math.min(own[skill], effective);
    return {
      skill,
      raw,
      effective,
      capped,
      trained: counted,
      gear: effective - counted,
      over: raw - effective,
    };
  });
};
