// What the pictures of eyes, mouths, make-up and face paint share, in the 512 pixels of the face picture.
import { path, placed, times } from '../../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import { type LayerName, layer } from '../materials.ts';

export const white = '#ffffff';
export const black = '#17131c';

/** Rows of letters, each a square of the colour that `inks` gives it, round the origin. */
export const pixelArt = (size: number, inks: Record<string, string>, ...rows: string[]) =>
  times(rows.length, row =>
    times(rows[row].length, column => {
      const colour = inks[rows[row][column]];
      const [x, y] = [(column - rows[row].length / 2) * size, (row - rows.length / 2) * size];
      return colour ? path(colour, `M${x} ${y}h${size + 0.5}v${size + 0.5}h${-size - 0.5}z`) : '';
    }),
  );

/** An item that is nothing but a picture on the face; `picture` is a whole SVG. */
export const paintedItem = async (name: LayerName, picture: string) => ({
  parts: [layer(name, await webpOfSvg(picture, 92))],
});

/** With x = 0 on the nose: the eyes are at x ±55 and y 141, the nose at y 181, the mouth at 218, the chin at 272. */
export const aboutTheNose = (drawing: string) =>
  svg({ width: 512, height: 512 }, placed({ x: 256 }, drawing));
