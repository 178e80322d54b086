import type { ContactEvent, GoalPoint, SwipePoint } from '../../sim/index.ts';

export type PlayStep = 'aim' | 'runUp' | 'hold' | 'flight' | 'replay' | 'reaction' | 'end';

/**
 * What the online view tells its owner, who may call back into it at once: for a match's players that is `KickFlow`
 * (features/play/live/kick/), for those who look on the screen in features/watch/live/.
 */
export type PlayEvents = {
  shotSwipe(points: SwipePoint[]): void;
  keeperSwipe(target: GoalPoint): void;
  /** Once for each run-up, and never in a replay. */
  footAtBall(): void;
  /** Once for each flight, when it has an outcome or can't get one any more. */
  decided(): void;
  woodworkHit(contact: ContactEvent): void;
};

export const noPlayEvents: PlayEvents = {
  shotSwipe() {},
  keeperSwipe() {},
  footAtBall() {},
  decided() {},
  woodworkHit() {},
};
