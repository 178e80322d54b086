import type { Figure } from '../bench.ts';
import { spareDrawing } from '../browser/spared-drawing.ts';
import { openWorkshop } from '../workshop/server.ts';
import { longestSliceMs, sliceMs } from './pages/slices.ts';

export const benchDressing = async (): Promise<Figure[]> => {
  const workshop = await openWorkshop('dressing');
  try {
    const page = await workshop.open('stage.html', { width: 240, height: 135 }, spareDrawing);
    const ask = <Result>(what: string) =>
      page.evaluate<Result>(`import('/tools/bench/pages/dressing.ts').then(bench => bench.${what})`);
    const tools = await page.context().newCDPSession(page);
    const heldAfter = async (outfits: number, openings: number) => {
      const held = await ask<{ textures: number; geometries: number }>(
        `wearAndShow(${outfits}, ${openings})`,
      );
      // Only a page that is being watched keeps what it has written to the console.
      await tools.send('Runtime.discardConsoleEntries');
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
