import { isVeryWeakGpu, isWeakGpu } from '../../device/gpu.ts';
import { deviceMemoryGb, isLowGraphicsPage, isLowMemory, storedGpuName } from '../../device/tier.ts';

export type ParticleQuality = 'high' | 'lite' | 'ultra-lite';

let judged: { gpu: string; quality: ParticleQuality } | null = null;

/** Asked every frame, so the GPU's name is read only once. */
const hardwareQuality = (): ParticleQuality => {
  const gpu = storedGpuName();
  if (judged?.gpu !== gpu) {
    const poor = isLowMemory(deviceMemoryGb()) || isVeryWeakGpu(gpu);
    judged = { gpu, quality: poor ? 'ultra-lite' : isWeakGpu(gpu) ? 'lite' : 'high' };
  }
  return judged.quality;
};

export const deviceParticleQuality = (): ParticleQuality => {
  const quality = hardwareQuality();
  return quality === 'high' && isLowGraphicsPage() ? 'lite' : quality;
};

const thinnings = { high: 1, lite: 2, 'ultra-lite': 4 };

/** Only one in so many particles is made on this device. */
export const effectThinning = () => thinnings[deviceParticleQuality()];

export const itemFxShadows = () => !isLowGraphicsPage() && hardwareQuality() !== 'ultra-lite';
