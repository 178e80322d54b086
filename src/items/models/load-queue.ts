// Loads item models a few at a time, the urgent ones first, so that loading never holds up a match or the lobby.
import { deviceProfile } from '../../device/profile.ts';
import { itemModelPath } from '../../rules/items/places.ts';
import { fetchModelAhead, gltfLoader } from '../../world/models/gltf.ts';
import { nextFrame } from '../../world/models/warm-up.ts';
import type { ItemModel } from './lease-pool.ts';
import { type Priority, ranks } from './priority.ts';
import { tidyItemModel } from './tidy.ts';

type Load = {
  id: string;
  rank: number;
  file: 'notAsked' | 'coming' | 'here';
  resolve(model: ItemModel): void;
  reject(error: unknown): void;
};

/** More than are loaded at once, because a small file spends far longer on the line than in the loader. */
const filesAtOnce = 4;

const waiting: Load[] = [];
let running = 0;

const run = async ({ id, resolve, reject }: Load, breatheAfter: boolean) => {
  running += 1;
  try {
    // Only these two are kept: the loader's whole result would hold the file's bytes for as long as the model
    // lives.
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

const bringFile = async (load: Load) => {
  load.file = 'coming';
  await fetchModelAhead(itemModelPath(load.id));
  load.file = 'here';
  pump();
};

/** Starts whatever may start now. A file that doesn't come holds up none of the others. */
const pump = () => {
  const limit = Math.max(1, deviceProfile().maxConcurrentModels);
  waiting.sort((a, b) => a.rank - b.rank);
  for (const load of waiting.filter(({ file }) => file === 'here')) {
    const background = load.rank === ranks.background;
    if (running >= limit || (background && running > 0)) break;
    waiting.splice(waiting.indexOf(load), 1);
    void run(load, background || limit === 1);
  }
  // Urgent files don't wait for less urgent ones that are on their way.
  const begun = (rank: number) =>
    waiting.filter(load => load.file !== 'notAsked' && load.rank <= rank).length;
  for (const load of waiting) {
    if (load.file === 'notAsked' && begun(load.rank) < filesAtOnce) void bringFile(load);
  }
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
    waiting.push({ id, rank: ranks[priority], file: 'notAsked', resolve, reject });
    pump();
  });
