/*
 * Turns what is known of the device and its network into one set of budgets for downloads, icons,
 * URLs and models. `deviceProfile` gathers the facts afresh, `isWeak` judges them, and
 * `deviceProfileFor` picks one of three fixed tables. Weakness outranks the network: a weak device
 * on a slow network keeps the weak table and only has its `slowNetwork` flag set.
 */
import {
  deviceMemoryGb,
  type GraphicsTier,
  isLowMemory,
  isMobileDevice,
  isStrongGpu,
  isVeryWeakGpu,
  isWeakGpu,
  storedGpuName,
} from './tier.ts';

export type NetworkInformation = { saveData?: boolean; effectiveType?: string; type?: string };

export type DeviceFacts = {
  memoryGb?: number;
  cores?: number;
  gpu?: string;
  mobile: boolean;
  graphics?: GraphicsTier;
  connection?: NetworkInformation;
};

/** How much downloading and loading at once this device takes. */
export type DeviceProfile = {
  tier: 'weak' | 'normal';
  slowNetwork: boolean;
  maxParallelDownloads: number;
  maxBackgroundDownloads: number;
  backgroundYieldMs: number;
  urlKeepMs: number;
  maxObjectUrls: number;
  maxConcurrentIcons: number;
  waitForIconDecode: boolean;
  iconCacheLimit: number;
  shopEagerIcons: number;
  shopLazyMargin: string;
  shopWarmupIconPacks: boolean;
  shopTileChunkSize: number;
  shopSequentialCounts: boolean;
  maxConcurrentModels: number;
  maxPageModelCache: number;
};

export const normalProfile: DeviceProfile = {
  tier: 'normal',
  slowNetwork: false,
  maxParallelDownloads: 2,
  maxBackgroundDownloads: 1,
  backgroundYieldMs: 0,
  urlKeepMs: 60_000,
  maxObjectUrls: 160,
  maxConcurrentIcons: 3,
  waitForIconDecode: false,
  iconCacheLimit: 250,
  shopEagerIcons: 8,
  shopLazyMargin: '160px',
  shopWarmupIconPacks: true,
  shopTileChunkSize: Infinity,
  shopSequentialCounts: false,
  maxConcurrentModels: 2,
  maxPageModelCache: 8,
};

/**
 * Whatever isn't named here stays as in the normal profile, such as two models at once and the
 * tier 'normal'.
 */
const slowNetwork: DeviceProfile = {
  ...normalProfile,
  slowNetwork: true,
  maxParallelDownloads: 1,
  backgroundYieldMs: 25,
  urlKeepMs: 45_000,
  maxObjectUrls: 96,
  maxConcurrentIcons: 2,
  iconCacheLimit: 180,
  shopEagerIcons: 4,
  shopLazyMargin: '100px',
  shopWarmupIconPacks: false,
  shopSequentialCounts: true,
  maxPageModelCache: 6,
};

const weak: DeviceProfile = {
  tier: 'weak',
  slowNetwork: false,
  maxParallelDownloads: 1,
  maxBackgroundDownloads: 1,
  backgroundYieldMs: 40,
  urlKeepMs: 20_000,
  maxObjectUrls: 48,
  maxConcurrentIcons: 1,
  waitForIconDecode: true,
  iconCacheLimit: 64,
  shopEagerIcons: 0,
  shopLazyMargin: '40px',
  shopWarmupIconPacks: false,
  shopTileChunkSize: 4,
  shopSequentialCounts: true,
  maxConcurrentModels: 1,
  maxPageModelCache: 2,
};

/**
 * Data saving counts as slow even on '4g'. A missing `effectiveType` turns into the text
 * 'undefined', which matches nothing, so an unknown network counts as fast.
 */
export const isSlowConnection = (connection: NetworkInformation | undefined) =>
  connection !== undefined &&
  (connection.saveData === true ||
    ['slow-2g', '2g', '3g'].includes(String(connection.effectiveType).toLowerCase()));

const isWeak = ({ memoryGb, gpu = '', mobile, graphics, cores }: DeviceFacts) => {
  // Comes before the check for a strong GPU: a phone with 3 GB is weak even with an Adreno 730.
  if (isLowMemory(memoryGb) || isVeryWeakGpu(gpu)) return true;
  // Ends the matter before cores and tier are asked, so a strong phone with 4 cores stays normal.
  if (isStrongGpu(gpu)) return false;
  // Unknown memory counts against a phone here, unlike in `isLowMemory`. With 6 GB and the high
  // tier it falls through, and 4 cores or fewer can still make it weak.
  if (isWeakGpu(gpu) && (graphics === 'low' || (mobile && (memoryGb === undefined || memoryGb <= 4))))
    return true;
  return mobile && (graphics === 'low' || (cores !== undefined && cores <= 4));
};

export const deviceProfileFor = (facts: DeviceFacts): DeviceProfile => {
  const slow = isSlowConnection(facts.connection);
  if (isWeak(facts)) return { ...weak, slowNetwork: slow };
  // These tables are handed out uncopied, so callers must not write to them.
  return slow ? slowNetwork : normalProfile;
};

export const networkInformation = () =>
  (globalThis.navigator as { connection?: NetworkInformation } | undefined)?.connection;

const deviceFacts = (): DeviceFacts => {
  const marked = typeof document === 'undefined' ? undefined : document.documentElement.dataset.graphics;
  // Zero cores and an empty GPU name become undefined, meaning unknown. A 0 would otherwise pass
  // as "4 cores or fewer".
  return {
    memoryGb: deviceMemoryGb(),
    cores: globalThis.navigator?.hardwareConcurrency || undefined,
    gpu: storedGpuName() || undefined,
    mobile: isMobileDevice(),
    graphics: marked === 'low' || marked === 'high' ? marked : undefined,
    connection: networkInformation(),
  };
};

/** This device's budgets, worked out anew on each call: the tier and the network change while the game runs. */
export const deviceProfile = () => deviceProfileFor(deviceFacts());
