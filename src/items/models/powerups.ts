// Loads the models of the big hands and keeps the latest.
import type { Object3D } from 'three';
import { ensurePacks } from '../../net/content/assets.ts';
import { isIconPowerup, itemPackId } from '../../rules/items/ids.ts';
import { itemModelPath } from '../../rules/items/places.ts';
import { disposeScene } from '../../world/models/dispose.ts';
import { gltfLoader } from '../../world/models/gltf.ts';
import { once } from './lease-pool.ts';

const keptModels = 4;
const scenes = new Map<string, Object3D>();
const loads = new Map<string, Promise<Object3D | null>>();

/** How many figures and stages show a model now. */
const wearers = new Map<Object3D, number>();

/** Frees the oldest models, but none that is worn and not the one that was just asked for. */
const keepLatest = (count: number, askedFor?: string): number => {
  const idle = [...scenes].filter(([id, scene]) => id !== askedFor && !wearers.has(scene));
  const old = idle.slice(0, Math.max(0, scenes.size - count));
  for (const [id, scene] of old) {
    scenes.delete(id);
    disposeScene(scene);
  }
  return old.length;
};

const load = async (id: string) => {
  await ensurePacks([itemPackId(id)], { priority: 'screen' });
  return (await gltfLoader().loadAsync(`./${itemModelPath(id)}`)).scene;
};

/**
 * Loads a model; null when it can't be had. It belongs to this cache: show its geometry and materials, but never
 * free them.
 */
export const loadPowerupModel = async (id: string): Promise<Object3D | null> => {
  if (!isIconPowerup(id)) return null;
  if (!scenes.has(id) && !loads.has(id)) {
    const loading = load(id).catch(() => null);
    loads.set(id, loading);
    void loading.then(() => loads.delete(id));
  }
  const scene = scenes.get(id) ?? (await loads.get(id));
  if (!scene) return null;
  scenes.delete(id);
  scenes.set(id, scene);
  keepLatest(keptModels, id);
  return scene;
};

/** The model if it is loaded already, else null. */
export const cachedPowerupModel = (id: string): Object3D | null => {
  const scene = scenes.get(id);
  if (!scene) return null;
  scenes.delete(id);
  scenes.set(id, scene);
  return scene;
};

/** Keeps a model from being freed until the returned function is called. */
export const holdPowerupModel = (scene: Object3D): (() => void) => {
  wearers.set(scene, (wearers.get(scene) ?? 0) + 1);
  return once(() => {
    const left = wearers.get(scene)! - 1;
    if (left > 0) wearers.set(scene, left);
    else wearers.delete(scene);
  });
};

export const dropPowerupModels = (): number => keepLatest(0);
