import type { CompressedTexture, WebGLRenderer } from 'three';
import { LinearFilter } from 'three';
import { DRACOLoader } from 'three/addons/loaders/DRACOLoader.js';
import { KTX2Loader } from 'three/addons/loaders/KTX2Loader.js';

/** Decoders hold a worker and its memory each: they go when nothing has been loaded for this long. */
export const MODEL_IDLE_RELEASE_MS = 6000;
const LARGEST_EDGE = 2048;

type WorkerConfig = KTX2Loader['workerConfig'];

let transcoder: KTX2Loader | null = null;
/** Kept when the transcoder goes, so that it can come back without the renderer. */
let workerConfig: WorkerConfig | null = null;
let maxEdge: number | undefined;
let trimmingLoader: Ktx2TrimLoader | null = null;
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

/** Stands between a glTF loader and the shared transcoder, which it leaves alone when it is disposed itself. */
class Ktx2TrimLoader extends KTX2Loader {
  private readonly shared: KTX2Loader;
  private readonly edge: number;

  constructor(shared: KTX2Loader, edge: number) {
    super();
    this.shared = shared;
    this.edge = edge;
  }

  private trimFirst(done?: (texture: CompressedTexture) => void) {
    return (texture: CompressedTexture) => {
      if (texture.isCompressedTexture) trimMips(texture, this.edge);
      done?.(texture);
    };
  }

  override load(
    address: string,
    done?: (texture: CompressedTexture) => void,
    progress?: (event: ProgressEvent) => void,
    failed?: (error: unknown) => void,
  ) {
    this.shared.load(address, this.trimFirst(done), progress, failed);
  }

  override parse(
    bytes: ArrayBuffer,
    done?: (texture: CompressedTexture) => void,
    failed?: (error: unknown) => void,
  ) {
    this.shared.parse(bytes, this.trimFirst(done), failed);
  }

  override dispose() {
    return this;
  }
}

const useTranscoder = (next: KTX2Loader) => {
  transcoder = next.setTranscoderPath('./basis/').setWorkerLimit(1);
  trimmingLoader = maxEdge === undefined ? null : new Ktx2TrimLoader(transcoder, maxEdge);
  return transcoder;
};

/** Once, before the first model loads. `edge` is the longest that a stadium's or figure's texture may be. */
export const setupKtx2 = (renderer: WebGLRenderer, edge?: number) => {
  maxEdge = edge;
  transcoder?.dispose();
  workerConfig = useTranscoder(new KTX2Loader().detectSupport(renderer)).workerConfig;
};

export const currentKtx2MaxEdge = () => maxEdge;

const sharedTranscoder = (): KTX2Loader | null => {
  if (transcoder || !workerConfig) return transcoder;
  const next = new KTX2Loader();
  next.workerConfig = workerConfig;
  return useTranscoder(next);
};

export const isTrimmedModelPath = (path: string) => /^models\/(stadium|player|menu)\//.test(path);

export const ktx2LoaderFor = (path: string): KTX2Loader | null => {
  const shared = sharedTranscoder();
  return (isTrimmedModelPath(path) && trimmingLoader) || shared;
};

export const dracoDecoder = (): DRACOLoader => {
  draco ??= new DRACOLoader().setDecoderPath('./draco/').setWorkerLimit(1);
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

/** Answers how many decoders were let go of. */
export const releaseIdleDecoders = (): number => {
  if (activeLoads > 0) return 0;
  clearTimeout(idleTimer);
  let released = 0;
  if (draco) {
    draco.dispose();
    draco = null;
    released += 1;
  }
  if (transcoder && workerConfig) {
    transcoder.dispose();
    transcoder = null;
    trimmingLoader = null;
    released += 1;
  }
  return released;
};
