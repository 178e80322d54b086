/** Many small pictures in one file, in rows. The scripts in `art/` draw a sheet by these measures. */
export type SpriteSheet = {
  file: string;
  cols: number;
  rows: number;
  /** A cell's picture in pixels, and the padding on each of its sides. */
  w: number;
  h: number;
  pad: number;
};

export const flagSheet: SpriteSheet = { file: 'flags/flags.webp', cols: 16, rows: 14, w: 47, h: 30, pad: 1 };
export const emblemSheet: SpriteSheet = {
  file: 'flags/emblems.webp',
  cols: 8,
  rows: 5,
  w: 64,
  h: 64,
  pad: 1,
};

/** The size of a cell with its padding, and of the whole sheet, in pixels. */
export const sizesOf = ({ cols, rows, w, h, pad }: SpriteSheet) => {
  const [across, down] = [w + 2 * pad, h + 2 * pad];
  return { across, down, width: cols * across, height: rows * down };
};
