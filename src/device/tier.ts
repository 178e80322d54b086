import { isStrongGpu, isVeryWeakGpu, isWeakGpu } from './gpu.ts';

export { isStrongGpu, isVeryWeakGpu, isWeakGpu };

export type GraphicsTier = 'low' | 'high';
export type EffectsQuality = 'high' | 'lite' | 'off';

/** A memory size in GB, or undefined where the browser doesn't tell. Unknown memory never counts as low. */
export type MemoryGb = number | undefined;

export const graphicsPresets = {
  low: { antialias: false, maxPixelRatio: 1, shadows: false },
  high: { antialias: true, maxPixelRatio: 2, shadows: true },
} as const satisfies Record<GraphicsTier, object>;

export type GraphicsPreset = (typeof graphicsPresets)[GraphicsTier];

export const shadowMapSize = 1024;

// --- What machine this is -------------------------------------------------------------------------------------

let gpuName = '';

/** Keeps the GPU's name, which the start reads once. The rules below use it when none is passed. */
export const setGpuName = (name: string) => {
  gpuName = name;
};
export const storedGpuName = () => gpuName;

export const deviceMemoryGb = (): MemoryGb => {
  const memory = (globalThis.navigator as { deviceMemory?: number } | undefined)?.deviceMemory;
  return typeof memory === 'number' && memory > 0 ? memory : undefined;
};

export const isMobileDevice = () => {
  if (typeof navigator === 'undefined') return false;
  const coarse = typeof matchMedia === 'function' && matchMedia('(pointer: coarse)').matches;
  return coarse || /android|iphone|ipad/i.test(navigator.userAgent ?? '');
};

export const isLowMemory = (memoryGb: MemoryGb) => memoryGb !== undefined && memoryGb <= 3;

// --- Which tier to start on -----------------------------------------------------------------------------------

export type DeviceProbe = {
  memoryGb?: number;
  cores?: number;
  mobile: boolean;
  webgl2: boolean;
  gpu?: string;
};

export const defaultGraphicsTier = ({
  webgl2,
  gpu = '',
  memoryGb,
  mobile,
  cores,
}: DeviceProbe): GraphicsTier => {
  if (!webgl2 || isWeakGpu(gpu)) return 'low';
  if (isStrongGpu(gpu)) return memoryGb !== undefined && memoryGb < 2 ? 'low' : 'high';
  const modestPhone = mobile && (isLowMemory(memoryGb) || (cores !== undefined && cores <= 4));
  return modestPhone ? 'low' : 'high';
};

/** Whether the stored settings hold a tier that the player picked, which no probe may overrule. */
export const graphicsChosenInSettings = (stored: string | null | undefined) => {
  try {
    const settings = JSON.parse(stored ?? '{}');
    return (
      (settings?.graphics === 'low' || settings?.graphics === 'high') && settings.graphicsChosen === true
    );
  } catch {
    return false;
  }
};

// --- What a tier means on this machine ------------------------------------------------------------------------

export const isLowTier = (tier: GraphicsTier, memoryGb: MemoryGb) => tier === 'low' || isLowMemory(memoryGb);

export const isLowEndDevice = (memoryGb: MemoryGb = deviceMemoryGb(), gpu = gpuName) =>
  isLowMemory(memoryGb) || isWeakGpu(gpu);

/** Whether this device has to free idle models and textures early. */
export const isWeakDevice = (tier: GraphicsTier, memoryGb: MemoryGb, gpu = gpuName) =>
  tier === 'low' || (memoryGb !== undefined && memoryGb <= 4) || isWeakGpu(gpu);

export const lowDetailWanted = (tier: GraphicsTier, memoryGb: MemoryGb, gpu = gpuName) =>
  isLowTier(tier, memoryGb) || isWeakGpu(gpu);

export const shadowsEnabled = (tier: GraphicsTier, memoryGb: MemoryGb, gpu = gpuName) =>
  graphicsPresets[tier].shadows && !isLowMemory(memoryGb) && !isVeryWeakGpu(gpu);

export const antialiasWanted = (tier: GraphicsTier, memoryGb: MemoryGb) =>
  graphicsPresets[tier].antialias && (memoryGb === undefined || memoryGb > 4);

export const lambertStadiumWanted = (tier: GraphicsTier, memoryGb: MemoryGb, gpu = gpuName) =>
  isLowTier(tier, memoryGb) || isVeryWeakGpu(gpu);

export const stripPbrMapsWanted = (tier: GraphicsTier, memoryGb: MemoryGb, gpu = gpuName) =>
  isLowMemory(memoryGb) || isVeryWeakGpu(gpu) || (tier === 'low' && isWeakGpu(gpu));

/** @alias The same devices get plainer materials. */
export const liteMaterialsWanted = stripPbrMapsWanted;

/** The width in pixels at which figures are painted that are seen from close by. */
export const textureSizeCap = (tier: GraphicsTier, memoryGb: MemoryGb, gpu = gpuName) =>
  stripPbrMapsWanted(tier, memoryGb, gpu) ? 512 : 1024;

export const effectsQuality = (tier: GraphicsTier, memoryGb: MemoryGb, gpu = gpuName): EffectsQuality => {
  if (isLowMemory(memoryGb) || isVeryWeakGpu(gpu)) return 'off';
  return tier === 'low' || isWeakGpu(gpu) ? 'lite' : 'high';
};

/** How many item models may stay cached. */
export const lowTierLimit = (tier: GraphicsTier, memoryGb: MemoryGb) => (isLowTier(tier, memoryGb) ? 16 : 48);

/**
 * The longest edge in pixels that compressed textures of stadiums, players and menus keep when they are loaded, or
 * undefined for no limit.
 */
export const ktx2MaxEdge = (tier: GraphicsTier, memoryGb: MemoryGb): number | undefined => {
  if (isLowMemory(memoryGb)) return 768;
  return tier === 'low' || (memoryGb !== undefined && memoryGb <= 4) ? 1024 : undefined;
};

/** How far the render resolution may fall when frames stay slow. */
export const resolutionScale = (gpu = gpuName, memoryGb?: MemoryGb) => {
  if (isLowMemory(memoryGb) || isVeryWeakGpu(gpu)) return 0.65;
  return isWeakGpu(gpu) ? 0.8 : 1;
};

export const anisotropyLevel = (
  tier: GraphicsTier,
  maxAnisotropy: number | undefined,
  gpu = gpuName,
  memoryGb?: MemoryGb,
) => {
  const most = Math.max(1, Math.floor(maxAnisotropy || 1));
  if (isVeryWeakGpu(gpu)) return 1;
  return Math.min(tier === 'low' && (isWeakGpu(gpu) || isLowMemory(memoryGb)) ? 2 : 4, most);
};

/** @public Lightmaps are baked on every tier, so the stadium loader has no need to ask. */
export const tierAllowsAlways = (_tier: GraphicsTier, _gpu?: string) => true;

/** What the page says its tier is, for code that has no settings at hand. */
export const isLowGraphicsPage = () =>
  typeof document !== 'undefined' && document.documentElement.dataset.graphics === 'low';

type PixelBudget = { cap: number; height: number };

const adaptiveBudget = (preset: GraphicsPreset, gpu: string, memoryGb: MemoryGb): PixelBudget | null => {
  const poor = isLowMemory(memoryGb) || isVeryWeakGpu(gpu);
  if (preset.maxPixelRatio > 1) {
    if (isStrongGpu(gpu) && !isLowMemory(memoryGb)) return { cap: 2, height: 1080 };
    if (gpu !== '' && !isWeakGpu(gpu) && !isLowMemory(memoryGb)) return { cap: 1.75, height: 900 };
    return poor ? { cap: 1.2, height: 540 } : { cap: Math.min(preset.maxPixelRatio, 1.5), height: 1080 };
  }
  if (gpu === '' && memoryGb === undefined) return null;
  if (poor) return { cap: 1, height: 480 };
  return isWeakGpu(gpu) ? { cap: 1.35, height: 600 } : { cap: 1.5, height: 720 };
};

export const renderPixelRatio = (
  preset: GraphicsPreset,
  devicePixelRatio: number,
  windowHeight: number,
  adaptive = false,
  gpu = gpuName,
  memoryGb?: MemoryGb,
) => {
  const { cap, height } = (adaptive && adaptiveBudget(preset, gpu, memoryGb)) || {
    cap: preset.maxPixelRatio,
    height: 1080,
  };
  const heightCap = windowHeight > 0 ? height / windowHeight : cap;
  return Math.max(1, Math.min(devicePixelRatio, cap, heightCap));
};
