// The decoders of compressed shapes and textures. Each fetches its own files, which the build puts beside the
// scripts.
import { type CompressedTexture, LinearFilter, Loader, type WebGLRenderer } from 'three';
import { DRACOLoader } from 'three/addons/loaders/DRACOLoader.js';
import type { KTX2Loader } from 'three/addons/loaders/KTX2Loader.js';

/** Each decoder takes a worker and its memory, so they go when nothing has been loaded for this long. */
export const MODEL_IDLE_RELEASE_MS = 6000;
const LARGEST_EDGE = 2048;

let renderer: WebGLRenderer | null = null;
let maxEdge: number | undefined;
let transcoder: KTX2Loader | null = null;
let draco: DRACOLoader | null = null;
let activeLoads = 0;
let idleTimer: ReturnType<typeof setTimeout> | undefined;

/** Drops the largest pictures of a texture that is too big for the device. */
export const trimMips = (texture: CompressedTexture, edge: number) => {
  const { mipmaps } = texture;
  const fits = mipmaps.findIndex(
    ({ width, height }) => width * height <= edge * edge && Math.max(width, height) <= LARGEST_EDGE,
  );
  if (fits <= 0) return;
  const kept = mipmaps.slice(fits);
  texture.mipmaps = kept;
  texture.image.width = kept[0].width;
  texture.image.height = kept[0].height;
  if (kept.length === 1) texture.minFilter = LinearFilter;
  texture.needsUpdate = true;
};

/** Fetches the transcoder with the first compressed texture, since it is a lot of code that few files need. */
const sharedTranscoder = async (): Promise<KTX2Loader> => {
  const { KTX2Loader } = await import('three/addons/loaders/KTX2Loader.js');
  if (!renderer) throw new Error('A compressed texture came before the renderer was there');
  transcoder ??= new KTX2Loader().setWorkerLimit(1).detectSupport(renderer);
  return transcoder;
};

/**
 * Reads the compressed textures of a glTF file and makes them smaller where necessary. All loaders share one
 * transcoder, so none of them disposes it.
 */
class Ktx2TrimLoader extends Loader<CompressedTexture> {
  private readonly edge: number | undefined;

  constructor(edge: number | undefined) {
    super();
    this.edge = edge;
  }

  override load(
    address: string,
    done: (texture: CompressedTexture) => void,
    progress?: (event: ProgressEvent) => void,
    failed?: (error: unknown) => void,
  ) {
    const trimFirst = (texture: CompressedTexture) => {
      if (this.edge !== undefined && texture.isCompressedTexture) trimMips(texture, this.edge);
      done(texture);
    };
    sharedTranscoder().then(shared => shared.load(address, trimFirst, progress, failed), failed);
  }
}

/**
 * Called once, before the first model loads. `edge` is the longest that a stadium's or figure's texture may be.
 */
export const setupKtx2 = (nextRenderer: WebGLRenderer, edge?: number) => {
  renderer = nextRenderer;
  maxEdge = edge;
  transcoder?.dispose();
  transcoder = null;
};

export const currentKtx2MaxEdge = () => maxEdge;

export const isTrimmedModelPath = (path: string) => /^models\/(stadium|player|menu)\//.test(path);

export const ktx2LoaderFor = (path: string) =>
  new Ktx2TrimLoader(isTrimmedModelPath(path) ? maxEdge : undefined);

export const dracoDecoder = (): DRACOLoader => {
  draco ??= new DRACOLoader().setWorkerLimit(1);
  return draco;
};

/** Keeps the decoders until the returned function is called. */
export const holdDecoders = () => {
  activeLoads += 1;
  clearTimeout(idleTimer);
  return () => {
    activeLoads -= 1;
    if (activeLoads === 0) idleTimer = setTimeout(releaseIdleDecoders, MODEL_IDLE_RELEASE_MS);
  };
};

/** Frees the decoders unless something is loading, and returns how many that were. */
export const releaseIdleDecoders = (): number => {
  if (activeLoads > 0) return 0;
  clearTimeout(idleTimer);
  let released = 0;
  if (draco) {
    draco.dispose();
    draco = null;
    released += 1;
  }
  if (transcoder) {
    transcoder.dispose();
    transcoder = null;
    released += 1;
  }
  return released;
};
