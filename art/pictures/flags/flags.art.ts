// All flags on one sheet, in the order in which the game knows its nations, and a question mark for any other.
import { COUNTRY_CODES } from '../../../src/ui/values/countries.ts';
import { flagSheet, sizesOf } from '../../../src/ui/values/sheets.ts';
import { placed } from '../../tools/pen/marks.ts';
import { letters, pixelsOfSvg, svg, webpOfPixels } from '../../tools/picture.ts';
import { oneFile, type Recipe } from '../../tools/recipe.ts';
import { africa } from './africa.ts';
import { northAmerica, southAmerica } from './americas.ts';
import { asia } from './asia.ts';
import { europe } from './europe.ts';
import { oceania } from './oceania.ts';
import { field, high, wide } from './shapes.ts';

const drawings: Record<string, string> = {
  ...africa,
  ...asia,
  ...europe,
  ...northAmerica,
  ...southAmerica,
  ...oceania,
  '?': field('#5b7fb5') + letters('?', { x: wide / 2, y: 23.6, size: 27, style: 'fill="#fff"' }),
};

const finer = 6;
const { cols, pad } = flagSheet;
const { across, down, ...sheet } = sizesOf(flagSheet);

/** One flag as pixels; each is the mean of all that lies under it, so that thin lines keep their weight. */
const pixelsOf = async (drawing: string): Promise<Float32Array> => {
  const size = { width: wide * finer, height: high * finer };
  const fine = await pixelsOfSvg(svg(size, placed({ scale: finer }, drawing)));
  const pixels = new Float32Array(wide * high * 3);
  for (let y = 0; y < size.height; y++) {
    for (let x = 0; x < size.width; x++) {
      const at = (Math.floor(y / finer) * wide + Math.floor(x / finer)) * 3;
      for (let k = 0; k < 3; k++) pixels[at + k] += fine[(y * size.width + x) * 4 + k] / finer ** 2;
    }
  }
  return pixels;
};

const flags = async () => {
  const pixels = new Uint8Array(sheet.width * sheet.height * 4);
  for (const [cell, code] of [...COUNTRY_CODES, '?'].entries()) {
    if (!drawings[code]) throw new Error(`Nobody has drawn the flag of "${code}"`);
    const flag = await pixelsOf(drawings[code]);
    const [left, top] = [(cell % cols) * across, Math.floor(cell / cols) * down];
    // The edge goes on into the padding: a flag scaled on the screen has no seam.
    for (let y = 0; y < down; y++) {
      for (let x = 0; x < across; x++) {
        const [column, row] = [
          Math.min(wide - 1, Math.max(0, x - pad)),
          Math.min(high - 1, Math.max(0, y - pad)),
        ];
        const from = (row * wide + column) * 3;
        pixels.set(
          [flag[from], flag[from + 1], flag[from + 2], 255],
          ((top + y) * sheet.width + left + x) * 4,
        );
      }
    }
  }
  return webpOfPixels(pixels, sheet, 100);
};

export default [oneFile(flagSheet.file, flags)] satisfies Recipe;
