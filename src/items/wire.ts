/*
 * Ties the caches and effects of items to the frame, the detail settings, the loss of graphics and
 * the release of memory. Nothing is connected until `wireItems` is called.
 */
import { isLowEndDevice, isWeakDevice, isWeakGpu, lowTierLimit, storedGpuName } from '../device/tier.ts';
import { type Detail, detailApplied, graphicsLost } from '../engine/detail.ts';
import { inFrame } from '../engine/frame.ts';
import { onRelease } from '../engine/release.ts';
import { setRimMode } from './body/rim.ts';
import { sweepItemEffects } from './effects/item-effect.ts';
import { activeSkinKeys, refreshOutfitGraphics } from './figure/outfit.ts';
import { clearShirtTextCache } from './marks/shirt-text.ts';
import { releaseIdleModels, setModelCacheLimit } from './models/cache.ts';
import { dropPowerupModels } from './models/powerups.ts';
import { dropSkinTones } from './paint/skin-tones.ts';
import { paintTexturePool } from './paint/texture-pool.ts';
import { dropBlobIconUrls } from './pictures/addresses.ts';

const applyDetail = ({ graphics, memoryGb, inMatch }: Detail) => {
  const weak = isWeakDevice(graphics, memoryGb);
  // A weak GPU counts before a weak device, and the smaller limit wins: if `lowTierLimit` gave 40,
  // a weak device would get 24 and one with a weak GPU 16.
  const most = isWeakGpu(storedGpuName()) ? 16 : weak ? 24 : Infinity;
  setRimMode(graphics === 'low' || isLowEndDevice(memoryGb) ? 'vertex' : 'pixel');
  setModelCacheLimit(Math.min(lowTierLimit(graphics, memoryGb), most));
  // Left alone during a match, for which the release handler below sets its own number.
  if (weak && !inMatch) paintTexturePool.keepIdle(0);
};

/**
 * Gives worn items their place in the frame, in the graphics settings and among what is freed when memory is
 * short.
 */
export const wireItems = () => {
  inFrame('itemEffects', ({ covered }) => sweepItemEffects(covered));
  detailApplied.on(applyDetail);
  graphicsLost.on(refreshOutfitGraphics);

  // The number to keep is set before idle textures are dropped. Other moments, and the lobby on a
  // stronger device, use the number set last.
  onRelease('paintings', (moment, weak) => {
    if (moment === 'match') paintTexturePool.keepIdle(weak ? 2 : 4);
    if (moment === 'lobby' && weak) paintTexturePool.keepIdle(0);
    return paintTexturePool.dropIdle();
  });
  onRelease('itemModels', releaseIdleModels);
  onRelease('powerupModels', dropPowerupModels);
  onRelease('shirtTexts', clearShirtTextCache);
  // Wrapped in a function so that the skins in use are read at each release, not once at wiring.
  onRelease('skinTones', () => dropSkinTones(activeSkinKeys()));
  onRelease('itemPictures', dropBlobIconUrls);
};
