// Keeps the loaded item models that figures are dressed from. When there are too many, the least recently used
// goes first, and never one that is in use.
import type { BufferGeometry, Texture } from 'three';
import { hasPack } from '../../net/content/assets.ts';
import { itemPackId } from '../../rules/items/ids.ts';
import { disposableResources } from '../../world/models/dispose.ts';
import { itemModelEntry, loadItemModelCatalogue } from './catalogue.ts';
import { freeModel, type ItemModel, type ModelLease, ModelLeasePool, once } from './lease-pool.ts';
import { hurryLoad, queueLoad } from './load-queue.ts';
import type { Priority } from './priority.ts';

export type ModelUser = { usesItem(id: string): boolean; dropIdlePageCache(): number };

type Cached = {
  model: Promise<ItemModel>;
  ready: ItemModel | null;
  leases: number;
  /** Geometries and textures that weren't on the GPU before the first lease. They leave it with the last one. */
  unseen: Set<BufferGeometry | Texture> | null;
};

const leastLimit = 8;

/** All dressers that exist now. */
export const modelUsers = new Set<ModelUser>();

const cache = new Map<string, Cached>();
const leased = new ModelLeasePool();
const wornPins = new Set<string>();
let screenPins = new Set<string>();
const holds = new Map<string, number>();
let limit = 48;

const isEvictable = (id: string) =>
  !wornPins.has(id) &&
  !screenPins.has(id) &&
  !holds.has(id) &&
  ![...modelUsers].some(user => user.usesItem(id));

const evictDownTo = (size: number): number => {
  const before = cache.size;
  for (const [id, { model }] of cache) {
    if (cache.size <= size) break;
    if (!isEvictable(id)) continue;
    cache.delete(id);
    freeModel(model);
  }
  return before - cache.size;
};

export const trimModelCache = () => void evictDownTo(limit);

export const setModelCacheLimit = (count: number) => {
  limit = Math.max(leastLimit, Math.floor(count));
  trimModelCache();
};

const startCaching = (id: string, priority: Priority): Cached => {
  const entry: Cached = {
    model: leased.promote(id) ?? queueLoad(id, priority),
    ready: null,
    leases: 0,
    unseen: null,
  };
  entry.model.then(
    model => {
      entry.ready = model;
    },
    () => {
      if (cache.get(id) === entry) cache.delete(id); // The next one who asks loads it again.
    },
  );
  return entry;
};

export const fetchItemModel = (id: string, priority: Priority = 'screen'): Promise<ItemModel> => {
  hurryLoad(id, priority);
  const entry = cache.get(id) ?? startCaching(id, priority);
  cache.delete(id);
  // Room is made first: in a cache full of models in use, the new one would be the only one that can go.
  evictDownTo(limit - 1);
  cache.set(id, entry);
  return entry.model;
};

/** The model if it is loaded, so that it can be shown in this very frame. */
export const readyItemModel = (id: string): ItemModel | null => cache.get(id)?.ready ?? null;

/** Keeps a model in the cache until the returned function is called. */
export const holdItemModel = (id: string): (() => void) => {
  holds.set(id, (holds.get(id) ?? 0) + 1);
  return once(() => {
    const left = holds.get(id)! - 1;
    if (left > 0) holds.set(id, left);
    else holds.delete(id);
    trimModelCache();
  });
};

/** Borrows a model for as long as a screen shows it. The last release frees what it took. */
export const leaseItemModel = (id: string, priority: Priority = 'screen'): ModelLease => {
  hurryLoad(id, priority);
  const entry = cache.get(id);
  if (!entry) {
    // If the cache takes the model over meanwhile, the hold keeps it there.
    const [lease, letGo] = [leased.acquire(id, () => queueLoad(id, priority)), holdItemModel(id)];
    const release = () => {
      lease.release();
      letGo();
    };
    return { model: lease.model, release };
  }
  const letGo = holdItemModel(id);
  entry.leases += 1;
  const model = entry.model.then(loaded => {
    if (entry.leases > 0) entry.unseen ??= disposableResources(loaded.scene);
    return loaded;
  });
  const release = once(() => {
    entry.leases -= 1;
    if (entry.leases === 0) {
      for (const resource of entry.unseen ?? []) resource.dispose();
      entry.unseen = null;
    }
    letGo();
  });
  return { model, release };
};

/** Frees every model that isn't in use, and returns how many those were. */
export const releaseIdleModels = (): number =>
  [...modelUsers].reduce((count, user) => count + user.dropIdlePageCache(), 0) + evictDownTo(0);

const laterThen = () => {}; // Whoever puts the item on asks for it again.

const pin = async (ids: readonly string[], keep: (known: string[]) => void) => {
  await loadItemModelCatalogue();
  const known = ids.filter(id => itemModelEntry(id));
  keep(known);
  trimModelCache();
  // One after the other: asked for at once, they would all be loaded before what a figure is waiting for.
  for (const id of known) {
    if (!cache.has(id) && hasPack(itemPackId(id))) await fetchItemModel(id).catch(laterThen);
  }
};

/** Fetches models ahead and keeps them for the whole run. */
export const pinWornModels = (ids: readonly string[]): Promise<void> =>
  pin(ids, known => {
    for (const id of known) wornPins.add(id);
  }).catch(laterThen);

/** Fetches models ahead and keeps them until the next call. */
export const pinScreenModels = (ids: readonly string[]): Promise<void> =>
  pin(ids, known => {
    screenPins = new Set(known);
  }).catch(laterThen);
