import { ownAddress } from '../../net/content/versions.ts';

export type SpriteSheet = {
  file: string;
  cols: number;
  rows: number;
  /** A cell's picture in pixels, and the padding on each of its sides. */
  w: number;
  h: number;
  pad: number;
};

const percent = (share: number) => `${Number((share * 100).toFixed(4))}%`;

/** One cell of a sheet, as a whole `background` that fits an element of any size. */
export const spriteBackground = ({ file, cols, rows, w, h, pad }: SpriteSheet, cell: number): string => {
  const across = w + 2 * pad;
  const down = h + 2 * pad;
  const x = (cell % cols) * across + pad;
  const y = Math.floor(cell / cols) * down + pad;
  const width = cols * across;
  const height = rows * down;
  const position = `${percent(x / (width - w))} ${percent(y / (height - h))}`;
  return `url("${ownAddress(file)}") ${position} / ${percent(width / w)} ${percent(height / h)} no-repeat`;
};
