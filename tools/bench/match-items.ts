import type { Figure } from '../bench.ts';
import type { Measured } from '../workshop/match-items.ts';
import { openWorkshop } from '../workshop/server.ts';

export const benchMatchItems = async (): Promise<Figure[]> => {
  const workshop = await openWorkshop('match-items', { exact: true });
  try {
    const page = await workshop.open('match-items.html', { width: 160, height: 80 });
    const { warm, used, after, plainCalls, busiestCalls, plainMs, busiestMs } =
      await page.evaluate<Measured>('measure()');
    return [
      {
        name: 'shaders after the first use of items, to those after the warm-up',
        ratio: used.programs / warm.programs,
        limit: 1,
        note: `${used.programs} to ${warm.programs}`,
      },
      {
        name: "script a frame in the busiest kick, to a plain kick's",
        ratio: busiestMs / plainMs,
        limit: 2,
        note: `${busiestMs.toFixed(2)} to ${plainMs.toFixed(2)} ms; ${busiestCalls} to ${plainCalls} draw calls`,
      },
      {
        name: 'geometries and textures after 50 kicks with items, to before',
        ratio: (after.geometries + after.textures) / (used.geometries + used.textures),
        limit: 1,
        note: `${after.geometries} + ${after.textures} to ${used.geometries} + ${used.textures}`,
      },
    ];
  } finally {
    await workshop.close();
  }
};
