import { ownAddress } from '../../net/content/versions.ts';
import { type SpriteSheet, sizesOf } from '../values/sheets.ts';

const percent = (share: number) => `${Number((share * 100).toFixed(4))}%`;

/** One cell of a sheet, as a whole `background` that fits an element of any size. */
export const spriteBackground = (sheet: SpriteSheet, cell: number): string => {
  const { file, cols, w, h, pad } = sheet;
  const { across, down, width, height } = sizesOf(sheet);
  const x = (cell % cols) * across + pad;
  const y = Math.floor(cell / cols) * down + pad;
  const position = `${percent(x / (width - w))} ${percent(y / (height - h))}`;
  return `url("${ownAddress(file)}") ${position} / ${percent(width / w)} ${percent(height / h)} no-repeat`;
};
