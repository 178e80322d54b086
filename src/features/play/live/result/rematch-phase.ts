import type { RematchState } from '../../../../rules/match/results.ts';
import { type Side, swapSide } from '../../../../rules/match/seats.ts';

export type RematchPhase = Omit<RematchState, 'want' | 'by'> & {
  phase: 'open' | 'asked' | 'waiting' | 'starting' | 'ended';
  /** Whether the rival ended it, where that is known. */
  byThem?: boolean;
};

export const rematchPhase = ({ want, by, ...terms }: RematchState, you: Side): RematchPhase => {
  if (terms.ended === 'started') return { ...terms, phase: 'starting' };
  if (terms.ended) return { ...terms, phase: 'ended', byThem: by && by !== you };
  if (want[you]) return { ...terms, phase: 'waiting' };
  return { ...terms, phase: want[swapSide(you)] ? 'asked' : 'open' };
};

/** Whether the server's state is from before the player's tap, which it must not take back. */
export const stepsBack = (shown: RematchPhase['phase'], next: RematchPhase['phase']): boolean =>
  (shown === 'waiting' && next === 'open') || (shown === 'starting' && (next === 'asked' || next === 'open'));
