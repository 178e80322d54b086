import { FileLoader } from 'three';
import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import type { KTX2Loader } from 'three/addons/loaders/KTX2Loader.js';
import { assetUrl } from '../../net/content/assets.ts';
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

/** Files on their way for a load that hasn't begun; it takes them. null when one didn't come. */
const fetchedAhead = new Map<string, Promise<ArrayBuffer | null>>();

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

/** The one way to load a 3D model: `await gltfLoader().loadAsync('./models/ball/ball.glb')`. */
export const gltfLoader = () => ({ loadAsync });

export type ShownModel = Pick<Model, 'scene' | 'animations'>;

/** For a model that is kept: the loader's whole result would hold the file's bytes for as long. */
export const loadShownModel = async (address: string): Promise<ShownModel> => {
  const { scene, animations } = await gltfLoader().loadAsync(address);
  return { scene, animations };
};

/** Brings the bytes of a model that is sure to be loaded next, which costs the page no time. */
export const fetchModelAhead = (path: string) => {
  if (fetchedAhead.has(path) || prewarmed.has(path)) return;
  const bytes = assetUrl(path)
    .then(
      address => new FileLoader().setResponseType('arraybuffer').loadAsync(address) as Promise<ArrayBuffer>,
    )
    .catch(() => null); // The load asks again, and tells what is wrong.
  fetchedAhead.set(path, bytes);
};

/** Loads a model before it is needed. Never fails: without the model the next load tries again. */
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

/** Forgets the models that nobody came for, and frees each as soon as it is loaded. */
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
