// What is said of tasks. Which there are and what they pay: server/progress/tasks.ts.
import type { Wallet } from '../money/money.ts';
import type { Reward } from '../money/rewards.ts';

/** `done` means that the reward waits to be collected. */
export type Goal = { state: 'open' | 'done' | 'claimed'; count: number; target: number; reward: Reward };

export type Task = Goal & {
  id: string;
  textKey: string;
  params?: { n?: number | string };
  passPoints?: number;
  /** The screen on which an open task is done. */
  go: 'play' | 'shop';
};

export const taskPeriods = ['day', 'week'] as const;
export type TaskPeriod = (typeof taskPeriods)[number];

export type TasksView = {
  period: TaskPeriod;
  endsAt: number;
  tasks: Task[];
  /** The reward for finishing all tasks of a day. */
  bonus?: Goal;
  weeklyBonus?: Goal;
  passWeekly?: { pointsPerTask: number; claimed: number; max?: number };
};

export const taskBonusOf = (view: TasksView | undefined) => view?.bonus ?? view?.weeklyBonus ?? null;

/** How many rewards wait to be collected. */
export const doneTaskCount = (view: TasksView | undefined) =>
  [...(view?.tasks ?? []), taskBonusOf(view)].filter(goal => goal?.state === 'done').length;

export type TaskCalls = {
  'GET /tasks': { query: { period: TaskPeriod }; answer: TasksView };
  /** `task` is a task's id, `bonus` or `all`. */
  'POST /tasks/claim': {
    body: { period: TaskPeriod; task: string };
    answer: { wallet: Wallet; reward: Reward };
  };
};
