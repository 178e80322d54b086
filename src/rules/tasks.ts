/*
 * Types the call that lists tasks; its query takes `period` from the answer's type, so both accept
 * the same values.
 */
import type { Reward } from './rewards.ts';

/** `done` means that its reward waits. */
export type Task = {
  id: string;
  state: 'open' | 'done' | 'claimed';
  count: number;
  target: number;
  reward: Reward;
};

export type TasksView = { period: 'day' | 'week'; endsAt: number; tasks: Task[] };

export type TaskCalls = {
  'GET /tasks': { query: { period: TasksView['period'] }; answer: TasksView };
};
