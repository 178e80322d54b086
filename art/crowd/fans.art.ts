import sharp from 'sharp';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { fanCount, fanSize, fansPixels } from './fans.ts';

const fans = async () => {
  const raw = { width: fanSize.width * fanCount, height: fanSize.height, channels: 4 as const };
  const picture = sharp(Buffer.from(await fansPixels()), { raw });
  return picture.webp({ quality: 90, alphaQuality: 95, exact: true }).toBuffer();
};

export default [oneFile('models/crowd/shared-fans.webp', fans)] satisfies Recipe;
