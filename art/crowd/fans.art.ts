import sharp from 'sharp';
import type { Recipe } from '../tools/recipe.ts';
import { fanCount, fanSize, fansPixels } from './fans.ts';

const fans: Recipe = async write => {
  const raw = { width: fanSize.width * fanCount, height: fanSize.height, channels: 4 as const };
  const picture = sharp(Buffer.from(await fansPixels()), { raw });
  write(
    'models/crowd/shared-fans.webp',
    await picture.webp({ quality: 90, alphaQuality: 95, exact: true }).toBuffer(),
  );
};
export default fans;
