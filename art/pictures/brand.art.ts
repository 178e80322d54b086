// The game's name as a picture, and the light behind it.
import { between, hex } from '../tools/colour.ts';
import { webpOfPixels } from '../tools/picture.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { finished, painting } from '../tools/relief.ts';
import { paintWordMark } from './word-mark.ts';

const logo = async () => {
  const finer = 3;
  const board = painting({ width: 672 * finer, height: 207 * finer });
  await paintWordMark(board, { unit: finer });
  return webpOfPixels(finished(board, finer), { width: 672, height: 207 }, 92);
};

/** A cold light with a warm heart; it is stretched behind the name, so it has no edge of its own. */
const glow = () => {
  const size = { width: 128, height: 56 };
  const pixels = new Uint8ClampedArray(size.width * size.height * 4);
  for (let y = 0, at = 0; y < size.height; y++) {
    for (let x = 0; x < size.width; x++, at += 4) {
      const away = Math.hypot((x + 0.5) / 64 - 1, (y + 0.5) / 28 - 1);
      const strength = Math.max(0, 1 - away) ** 1.5;
      const colour = between(hex('#5cb4ff'), hex('#fff3c4'), strength * 1.25);
      pixels.set([...colour.map(value => value * 255), strength * 215], at);
    }
  }
  return webpOfPixels(pixels, size, 90);
};

export default [oneFile('brand/glow.webp', glow), oneFile('brand/logo.webp', logo)] satisfies Recipe;
