import type { Move } from '../move.ts';

export const standingMoves: Record<string, Move> = {
  idle: {
    length: 4,
    loop: true,
    keys: [
      { t: 0, hips: [-0.04, 0.722, 0] },
      { t: 2, hips: [-0.035, 0.715, 0] },
    ],
  },
};
