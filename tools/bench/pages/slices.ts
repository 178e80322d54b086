import type { Page } from 'playwright-core';

/** The longest time that a script may hold up the page. */
export const sliceMs = 50;

type TraceEvent = { name: string; pid: number; tid: number; tdur?: number; args?: { name?: string } };

/** The page's longest task, in processor time, which a busy machine doesn't make longer. */
export const longestSliceMs = async (page: Page, work: () => Promise<unknown>) => {
  const browser = page.context().browser()!;
  await browser.startTracing(page, { categories: ['toplevel'] });
  await work();
  const events: TraceEvent[] = JSON.parse(String(await browser.stopTracing())).traceEvents;
  const threadOf = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;
  const pageThreads = events.filter(({ args }) => args?.name === 'CrRendererMain').map(threadOf);
  const tasks = events.filter(event => event.tdur && pageThreads.includes(threadOf(event)));
  if (tasks.length === 0) throw new Error('The trace holds no task of the page');
  return tasks.reduce((longest, { tdur = 0 }) => Math.max(longest, tdur), 0) / 1000;
};
