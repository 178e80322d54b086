import type { KickOutcome, ShotReplay, VarCheck } from '../../sim/index.ts';

export type Kicker = 'you' | 'robot';

/** What there is to know of a kick besides its outcome. */
export type KickInfo = {
  ownGoal?: true;
  keeperPinballOut?: true;
  /** The call was so close that it is reviewed. */
  varCheck?: VarCheck;
  replay: ShotReplay;
};

export type PracticeEvents = {
  dived(): void;
  kicked(): void;
  outcome(outcome: KickOutcome, info: KickInfo): void;
  /** The outcome has been on the screen long enough: the next kick may begin. */
  done(outcome: KickOutcome): void;
};

export const noEvents: PracticeEvents = {
  dived() {},
  kicked() {},
  outcome() {},
  done() {},
};
