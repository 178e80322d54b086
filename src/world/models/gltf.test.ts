/*
 * Checks the model loader against a fake GLTFLoader that fetches nothing: paths, models loaded
 * ahead, the hold on the decoders and the count of progress. The fake takes its behaviour from
 * `files`, which tests change to make a load fail or wait, and notes there the addresses asked
 * for.
 */
import { BoxGeometry, Group, Mesh, MeshStandardMaterial } from 'three';
import { beforeEach, expect, it, vi } from 'vitest';
import { releaseIdleDecoders } from './decoders.ts';
import { appPathOf, dropPrewarmed, gltfLoader, prewarmModel } from './gltf.ts';
import { loadProgress, setLoadTotal } from './load-progress.ts';

/**
 * Vitest moves `vi.mock` above the imports, so what its factory uses must be hoisted as well.
 */
const files = vi.hoisted(() => ({ asked: [] as string[], broken: false, open: Promise.resolve() }));

vi.mock('three/addons/loaders/GLTFLoader.js', () => ({
  GLTFLoader: class {
    setDRACOLoader() {
      return this;
    }
    setKTX2Loader() {
      return this;
    }
    async loadAsync(address: string) {
      files.asked.push(address);
      await files.open;
      if (files.broken) throw new Error('not a model');
      const scene = new Group().add(new Mesh(new BoxGeometry(), new MeshStandardMaterial()));
      return { scene, animations: [], parser: { json: {}, associations: new Map() } };
    }
  },
}));

const cup = './models/cups/cup-00/cup.glb';
const cupPath = 'models/cups/cup-00/cup.glb';
const load = () => gltfLoader().loadAsync(cup);

// Changes the object in place, since the fake reads that same one, and drops models that an
// earlier test left waiting.
beforeEach(() => {
  Object.assign(files, { asked: [], broken: false, open: Promise.resolve() });
  dropPrewarmed();
});

it.each([
  ['./models/ball/ball.glb', 'models/ball/ball.glb'],
  ['models/ball/ball.glb', 'models/ball/ball.glb'],
  ['blob:http://game/1', null],
  ['HTTPS://game/ball.glb', null],
  ['/ball.glb', null],
])('%s is the game’s own file %s', (address, path) => {
  expect(appPathOf(address)).toBe(path);
});

// Two files are asked for, not three: the first load takes the model ahead, the second finds none
// and asks again.
it('hands a model loaded ahead to the first who asks, and loads it again for the next', async () => {
  const ahead = await prewarmModel(cupPath);
  expect(await load()).toBe(ahead);
  expect(await load()).not.toBe(ahead);
  expect(files.asked).toHaveLength(2);
});

it('forgets a model that failed ahead of need', async () => {
  files.broken = true;
  expect(await prewarmModel(cupPath)).toBeNull();
  files.broken = false;
  expect((await load()).scene.children).toHaveLength(1);
});

it('frees a model that nobody came for', async () => {
  const ahead = await prewarmModel(cupPath);
  const freed = vi.fn();
  (ahead!.scene.children[0] as Mesh).geometry.addEventListener('dispose', freed);
  expect(dropPrewarmed()).toBe(1);
  // The model is freed in a promise callback, after dropPrewarmed has returned.
  await expect.poll(() => freed).toHaveBeenCalled();
});

it('keeps the decoders while a model loads, whether it arrives or not', async () => {
  let go = () => {};
  files.open = new Promise(resolve => {
    go = resolve;
  });
  files.broken = true;
  const loading = load();
  // The fake is asked only after some awaits; by then the load holds the decoders.
  await expect.poll(() => files.asked).toHaveLength(1);
  expect(releaseIdleDecoders()).toBe(0);
  go();
  await expect(loading).rejects.toThrow('not a model');
  // The one decoder is Draco's: nothing here reads a compressed texture, so no transcoder was
  // made.
  expect(releaseIdleDecoders()).toBe(1);
});

it('counts every load that has ended towards those expected', async () => {
  const before = loadProgress();
  expect(before).toBe(1);
  // With 1000 loads expected, a single one that ends, even in failure, adds 1/1000.
  setLoadTotal(1000);
  const some = loadProgress();
  files.broken = true;
  await load().catch(() => {});
  expect(loadProgress() - some).toBeCloseTo(1 / 1000, 6);
});
