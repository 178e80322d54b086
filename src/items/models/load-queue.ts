// Item models are loaded a few at a time, the urgent ones first, so that loading never stalls a match or the lobby.
import { deviceProfile } from '../../device/profile.ts';
import { itemModelPath } from '../../rules/items/places.ts';
import { fetchModelAhead, gltfLoader } from '../../world/models/gltf.ts';
import { nextFrame } from '../../world/models/warm-up.ts';
import type { ItemModel } from './lease-pool.ts';
import { type Priority, ranks } from './priority.ts';
import { tidyItemModel } from './tidy.ts';

type Load = { id: string; rank: number; resolve(model: ItemModel): void; reject(error: unknown): void };

const waiting: Load[] = [];
let running = 0;

const run = async ({ id, resolve, reject }: Load, breatheAfter: boolean) => {
  running += 1;
  try {
    // Not the loader's whole result: its parser would keep the file's bytes for as long as the model lives.
    const { scene, animations } = await gltfLoader().loadAsync(`./${itemModelPath(id)}`);
    await tidyItemModel(scene);
    resolve({ scene, animations });
  } catch (error) {
    reject(error);
  }
  if (breatheAfter) await nextFrame();
  running -= 1;
  pump();
};

const pump = () => {
  const { maxConcurrentModels, maxParallelDownloads } = deviceProfile();
  const limit = Math.max(1, maxConcurrentModels);
  waiting.sort((a, b) => a.rank - b.rank);
  while (waiting.length > 0 && running < limit) {
    const background = waiting[0].rank === ranks.background;
    if (background && running > 0) break;
    void run(waiting.shift()!, background || limit === 1);
  }
  // A small file spends far longer on the line than in the loader.
  for (const { id } of waiting.slice(0, maxParallelDownloads)) fetchModelAhead(itemModelPath(id));
};

/** Moves a waiting load forward when somebody needs it sooner. */
export const hurryLoad = (id: string, priority: Priority) => {
  const late = waiting.filter(load => load.id === id && load.rank > ranks[priority]);
  for (const load of late) load.rank = ranks[priority];
  if (late.length > 0) pump();
};

export const queueLoad = (id: string, priority: Priority): Promise<ItemModel> =>
  new Promise((resolve, reject) => {
    hurryLoad(id, priority);
    waiting.push({ id, rank: ranks[priority], resolve, reject });
    pump();
  });
