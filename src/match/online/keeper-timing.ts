import { clamp } from '../../base/numbers.ts';
import { type GoalPoint, swipeLimits } from '../../sim/index.ts';

/**
 * Seconds from the keeper's first sight of a shot until the foot meets the ball. In a match on the server, its own
 * number counts: server/play/shootout/timing.ts.
 */
export const keeperKickSeconds = 0.37;

type Reach = Record<'maxDiveSide' | 'minDiveHeight' | 'maxDiveHeight', number>;

export const clampDiveTarget = ({ s, h }: GoalPoint, reach: Reach = swipeLimits): GoalPoint => ({
  s: clamp(s, -reach.maxDiveSide, reach.maxDiveSide),
  h: clamp(h, reach.minDiveHeight, reach.maxDiveHeight),
});
