import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import type { KTX2Loader } from 'three/addons/loaders/KTX2Loader.js';
import { assetUrl } from '../../net/content/assets.ts';
import { fetchFile } from '../../net/fetch-file.ts';
import { dracoDecoder, holdDecoders, ktx2LoaderFor } from './decoders.ts';
import { disposeScene } from './dispose.ts';
import { trackLoad } from './load-progress.ts';
import { normalizeMaterials, optimizeMaterialsForTier } from './material-tiers.ts';
import { keepPaintSources } from './paint-sources.ts';
import { applyTextureAnisotropy, fixSingleMipFilters } from './textures.ts';

export type Model = GLTF;
type Progress = (event: ProgressEvent) => void;

/** Models asked for ahead of need; the first load of their path takes them. */
const prewarmed = new Map<string, Promise<Model>>();

/** Files that are fetched before their load begins. The load then uses them, and fails when one can't be had. */
const fetchedAhead = new Map<string, Promise<ArrayBuffer>>();

/** The path under which the game knows a file, or null for an address from elsewhere. */
export const appPathOf = (address: string, base = './'): string | null => {
  if (/^(blob:|data:|[a-z]+:\/\/)/i.test(address)) return null;
  if (address.startsWith(base)) return address.slice(base.length);
  return address.startsWith('/') ? null : address;
};

const loadModel = async (address: string, path: string, progress?: Progress): Promise<Model> => {
  const release = holdDecoders();
  try {
    const loader = new GLTFLoader()
      .setDRACOLoader(dracoDecoder())
      .setKTX2Loader(ktx2LoaderFor(path) as unknown as KTX2Loader);
    const ahead = fetchedAhead.get(path);
    fetchedAhead.delete(path);
    const bytes = await ahead;
    const model = await (bytes ? loader.parseAsync(bytes, '') : loader.loadAsync(address, progress));
    const { scene, parser } = model;
    normalizeMaterials(scene, parser.associations);
    optimizeMaterialsForTier(scene, path, parser.associations);
    fixSingleMipFilters(scene);
    applyTextureAnisotropy(scene);
    await keepPaintSources(model, path);
    return model;
  } finally {
    release();
  }
};

const loadAsync = (address: string, progress?: Progress): Promise<Model> =>
  trackLoad(async () => {
    const path = appPathOf(address);
    if (path === null) return loadModel(address, '', progress);
    const ahead = prewarmed.get(path);
    if (ahead) {
      prewarmed.delete(path);
      return ahead;
    }
    return loadModel(await assetUrl(path), path, progress);
  });

/**
 * Loads a 3D model and fits it to this device: `await gltfLoader().loadAsync('./models/ball/ball.glb')`. Every
 * model is loaded this way.
 */
export const gltfLoader = () => ({ loadAsync });

export type ShownModel = Pick<Model, 'scene' | 'animations'>;

/** Loads a model that is kept. The loader's whole result would hold the file's bytes for as long as the model. */
export const loadShownModel = async (address: string): Promise<ShownModel> => {
  const { scene, animations } = await gltfLoader().loadAsync(address);
  return { scene, animations };
};

const fetchBytes = async (path: string) => (await fetchFile(await assetUrl(path))).arrayBuffer();

/**
 * Fetches the file of a model that is sure to be loaded next, while the page does other work. Resolves when the
 * load can begin, also after a failure.
 */
export const fetchModelAhead = async (path: string): Promise<void> => {
  if (prewarmed.has(path)) return;
  const bytes = fetchedAhead.get(path) ?? fetchBytes(path);
  fetchedAhead.set(path, bytes);
  await bytes.catch(() => {}); // The load itself reports what is wrong.
};

/** Loads a model before it is needed. Never fails: after an error the next load tries again. */
export const prewarmModel = (path: string): Promise<Model | null> => {
  let pending = prewarmed.get(path);
  if (!pending) {
    const started = assetUrl(path).then(address => loadModel(address, path));
    pending = started;
    prewarmed.set(path, started);
    started.catch(() => {
      if (prewarmed.get(path) === started) prewarmed.delete(path);
    });
  }
  return pending.catch(() => null);
};

/** Forgets the models that were loaded ahead but never used, and frees each as soon as it is loaded. */
export const dropPrewarmed = (): number => {
  const dropped = [...prewarmed.values()];
  prewarmed.clear();
  for (const pending of dropped) {
    pending.then(
      ({ scene }) => disposeScene(scene),
      () => {}, // Nothing to free.
    );
  }
  return dropped.length;
};
