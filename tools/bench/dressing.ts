import type { Page } from 'playwright-core';
import type { Figure } from '../bench.ts';
import { spareDrawing } from '../browser/spared-drawing.ts';
import { openWorkshop } from '../browser/workshop.ts';

const sliceMs = 50;

type TraceEvent = { name: string; pid: number; tid: number; tdur?: number; args?: { name?: string } };

/** The page's longest task in processor time, which a busy machine doesn't stretch. */
const longestSliceMs = async (page: Page, work: () => Promise<unknown>) => {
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

export const benchDressing = async (): Promise<Figure[]> => {
  const workshop = await openWorkshop('dressing');
  try {
    const page = await workshop.browser.newPage({ viewport: { width: 240, height: 135 } });
    await spareDrawing(page);
    await page.goto(`${workshop.address}/stage.html`);
    await page.waitForFunction('window.done === true', null, { timeout: 180_000 });
    const ask = <Result>(what: string) =>
      page.evaluate<Result>(`import('/tools/bench/pages/dressing.ts').then(bench => bench.${what})`);
    const tools = await page.context().newCDPSession(page);
    const heldAfter = async (outfits: number, openings: number) => {
      const held = await ask<{ textures: number; geometries: number }>(
        `wearAndShow(${outfits}, ${openings})`,
      );
      await tools.send('Runtime.discardConsoleEntries'); // Only a page that is being watched keeps them.
      await tools.send('HeapProfiler.collectGarbage');
      return { ...held, heap: (await tools.send('Runtime.getHeapUsage')).usedSize };
    };

    const models = await ask<number>('models');
    const loading = await longestSliceMs(page, () => ask('dressEight(0)'));
    const atHand = await longestSliceMs(page, () => ask('dressEight(1)'));
    await ask('dismissEight()');
    const early = await heldAfter(12, 4);
    const late = await heldAfter(300, 50);
    return [
      {
        name: `longest slice of dressing eight figures, to ${sliceMs} ms`,
        ratio: Math.max(loading, atHand) / sliceMs,
        limit: 1,
        note: `${loading.toFixed(0)} ms while loading, ${atHand.toFixed(0)} ms with all at hand; of ${models} models`,
      },
      ...(['heap', 'textures', 'geometries'] as const).map(what => ({
        name: `${what} after 300 outfits and 50 stage openings, to after the first few`,
        ratio: late[what] / early[what],
        limit: 1.1,
        note: `${late[what]} to ${early[what]}`,
      })),
    ];
  } finally {
    await workshop.close();
  }
};
