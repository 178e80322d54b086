/*
 * Keeps a dive's target within reach: s equally far to both sides, h between the lowest and the
 * highest dive.
 */
import { clamp } from '../../base/numbers.ts';
import { type GoalPoint, swipeLimits } from '../../sim/index.ts';

type Reach = Record<'maxDiveSide' | 'minDiveHeight' | 'maxDiveHeight', number>;

export const clampDiveTarget = ({ s, h }: GoalPoint, reach: Reach = swipeLimits): GoalPoint => ({
  s: clamp(s, -reach.maxDiveSide, reach.maxDiveSide),
  h: clamp(h, reach.minDiveHeight, reach.maxDiveHeight),
});
