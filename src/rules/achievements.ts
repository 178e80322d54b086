import type { Wallet } from './money.ts';
import { mergeRewards, type Reward } from './rewards.ts';

/** `done` means that its reward waits. */
export type AchievementStep = { state: 'open' | 'done' | 'claimed'; target: number; reward?: Reward };

export type AchievementTrack = {
  id: string;
  textKey: string;
  value: number;
  /** When a step was last reached. */
  reachedAt?: number;
  steps: AchievementStep[];
};

/** `byMail`: a step's reward comes as a mail, and nothing is left to claim. */
export type AchievementList = { byMail: boolean; items: AchievementTrack[] };

export const stepProgress = ({ value, steps }: Pick<AchievementTrack, 'value' | 'steps'>) => {
  const done = steps.filter(({ state }) => state === 'done');
  const open = steps.find(({ state }) => state === 'open');
  const highest = Math.max(...done.map(({ target }) => target));
  const toward = open ? { value, target: open.target } : null;
  return {
    reached: steps.filter(({ state }) => state !== 'open').length,
    claimable: done.length,
    claimableReward: mergeRewards(done.map(({ reward }) => reward)),
    next: open ? { target: open.target, reward: open.reward } : null,
    count: done.length > 0 ? { value: highest, target: highest } : toward,
  };
};

export type AchievementCalls = {
  'GET /achievements': { answer: AchievementList };
  'POST /achievements/claim': { body: { id: string }; answer: { wallet: Wallet } };
};
