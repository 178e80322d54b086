import { BoxGeometry, Group, Mesh } from 'three';
import { beforeEach, expect, it, vi } from 'vitest';

const loads: { id: string; end(): void; fail(): void }[] = [];
const freed: string[] = [];
const silent = 'kit-099';

const modelOf = (id: string) => {
  const geometry = new BoxGeometry();
  vi.spyOn(geometry, 'dispose').mockImplementation(() => void freed.push(id));
  return { scene: new Group().add(new Mesh(geometry)), animations: [] };
};

vi.mock('../../world/models/warm-up.ts', () => ({ nextFrame: async () => {} }));
vi.mock('../../world/models/gltf.ts', () => ({
  fetchModelAhead: (path: string) => (path.includes(silent) ? new Promise(() => {}) : Promise.resolve()),
  gltfLoader: () => ({
    loadAsync: (path: string) =>
      new Promise((resolve, fail) => {
        const id = path.match(/(\w+-\d+)\.glb/)![1];
        loads.push({ id, end: () => resolve(modelOf(id)), fail });
      }),
  }),
}));

const turn = () => new Promise(resolve => setTimeout(resolve));
const started = () => loads.map(({ id }) => id);
const endAll = async () => {
  await turn();
  for (const load of loads) {
    load.end();
    await turn();
  }
};

let cache: typeof import('./cache.ts');
beforeEach(async () => {
  vi.resetModules();
  loads.length = freed.length = 0;
  cache = await import('./cache.ts');
});

it('loads the urgent first, and in the background only while nothing else loads', async () => {
  void cache.fetchItemModel(silent); // Its file never comes, which must not hold up the others.
  void cache.fetchItemModel('kit-001');
  for (const id of ['kit-002', 'kit-003', 'kit-004']) void cache.fetchItemModel(id, 'background');
  await turn();
  expect(started()).toEqual(['kit-001']);
  void cache.fetchItemModel('kit-004');
  void cache.fetchItemModel('kit-005');
  void cache.fetchItemModel('kit-006', 'match');
  await turn();
  expect(started()).toEqual(['kit-001', 'kit-004']);
  await endAll();
  expect(started().slice(2)).toEqual(['kit-006', 'kit-005', 'kit-002', 'kit-003']);
});

it('forgets a load that failed', async () => {
  const first = cache.fetchItemModel('kit-001');
  await turn();
  loads[0].fail();
  await expect(first).rejects.toBeUndefined();
  void cache.fetchItemModel('kit-001');
  await endAll();
  expect(cache.readyItemModel('kit-001')).not.toBeNull();
});

it('frees the least recently used beyond its limit, but none that is held or worn', async () => {
  cache.setModelCacheLimit(3);
  const letGo = cache.holdItemModel('hair-100');
  cache.modelUsers.add({ usesItem: id => id === 'hair-101', dropIdlePageCache: () => 0 });
  for (const number of [100, 101, 102, 103, 104, 105, 106, 107, 102, 108])
    void cache.fetchItemModel(`hair-${number}`);
  await endAll();
  expect(freed).toEqual(['hair-103']);
  expect(cache.releaseIdleModels()).toBe(6);
  letGo();
  letGo();
  expect(cache.releaseIdleModels()).toBe(1);
  expect(cache.readyItemModel('hair-101')).not.toBeNull();
});

it('frees a leased model with its last lease, unless the cache has taken it over', async () => {
  const [one, other, taken] = ['ball-002', 'ball-002', 'ball-003'].map(id => cache.leaseItemModel(id));
  void cache.fetchItemModel('ball-003');
  await endAll();
  expect(started()).toEqual(['ball-002', 'ball-003']);
  expect(cache.releaseIdleModels()).toBe(0);
  for (const { release } of [one, one, taken]) release();
  await turn();
  expect(freed).toEqual([]);
  other.release();
  await turn();
  expect(freed).toEqual(['ball-002']);
});
