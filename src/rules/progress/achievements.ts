import type { Wallet } from '../money/money.ts';
import { mergeRewards, type Reward } from '../money/rewards.ts';

/** `done` means that the reward waits to be collected. */
export type AchievementStep = { state: 'open' | 'done' | 'claimed'; target: number; reward?: Reward };

export type AchievementTrack = {
  id: string;
  textKey: string;
  value: number;
  /** When the latest step was reached. */
  reachedAt?: number;
  steps: AchievementStep[];
};

/** With `byMail` the rewards arrive as mails, so nothing can be collected here. */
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

/** Whether no step is left. */
export const isDone = ({ steps }: Pick<AchievementTrack, 'steps'>) =>
  steps.length > 0 && steps.every(({ state }) => state !== 'open');

export type AchievementCalls = {
  'GET /achievements': { answer: AchievementList };
  'POST /achievements/claim': { body: { id: string }; answer: { wallet: Wallet } };
};
