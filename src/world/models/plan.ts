import { SLICE_MS } from './warm-up.ts';

/** Long work that can be interrupted wherever it yields. */
export type Plan<Result> = Generator<void, Result>;

export const runPlan = <Result>(plan: Plan<Result>): Result => {
  let step = plan.next();
  while (!step.done) step = plan.next();
  return step.value;
};

/** Waits for `pause` whenever the plan stops after more than a slice of work. */
export const runPlanInSlices = async <Result>(
  plan: Plan<Result>,
  pause: () => Promise<unknown>,
  sliceMs = SLICE_MS,
): Promise<Result> => {
  let began = performance.now();
  let step = plan.next();
  while (!step.done) {
    if (performance.now() - began > sliceMs) {
      await pause();
      began = performance.now();
    }
    step = plan.next();
  }
  return step.value;
};
