// A ball's picture. Each step names a drawing and, after a `_`, its layout: `propeller_4:2,3 seams_6:black`.
import { cubePicture } from '../../ball/cube-sphere.ts';
import { hex } from '../../tools/colour.ts';
import { placed } from '../../tools/pen/marks.ts';
import { pixelsOfSvg, svg, webpOfPixels } from '../../tools/picture.ts';
import type { GearLook } from '../gear/look.ts';
import { allOver, drawStep } from '../gear/paint.ts';
import { readSteps, type Step } from '../prints/steps.ts';
import { type Layout, layoutOf } from './layouts.ts';
import { motifs } from './motifs.ts';

const drawingSize = 600;
/**
 * The drawing spans 240 units from -120 to 120, so one unit takes 600 / 240 = 2.5 pixels.
 */
const perDegree = drawingSize / 240;
const mostBytes = 52 * 1024;

/**
 * Moves red, green and blue towards `colour` by the share `cover` and leaves alpha alone: 100 laid
 * with 200 at a cover of 0.25 becomes 125.
 */
const lay = (pixels: Uint8ClampedArray, pixel: number, colour: ArrayLike<number>, cover: number) => {
  for (let k = 0; k < 3; k++) pixels[pixel * 4 + k] += (colour[k] - pixels[pixel * 4 + k]) * cover;
};

const within = (value: number) => Math.min(1, Math.max(0, value));

/** Steps that follow the panels themselves: which of their colours a pixel takes, and how much of it. */
const byPanel: Record<string, (panel: number, toSeam: number) => [colour: number, cover: number]> = {
  // The line keeps its full 0.8 up to about 0.57 from the seam and ends at 0.9; the squared part
  // adds a faint shade that runs out at 4.
  seams: (_, far) => [0, within((0.9 - far) * 3) * 0.8 + within(1 - far / 4) ** 2 * 0.2],
  cords: (_, far) => [0, within((2.4 - far) * 3)],
  // Colour 0 runs along the seam up to 6 and colour 1 edges it, fading out just before 8.5.
  belts: (_, far) => [far < 6 ? 0 : 1, within((8.5 - far) * 3)],
  pentagons: panel => [0, panel < 12 ? 1 : 0],
  hexagons: panel => [panel % 2, panel < 12 ? 0 : 1],
  // Neighbouring numbers share a colour: panels 0 and 1 take the first, 2 and 3 the second, 4 and
  // 5 the third, then 6 starts again.
  panels: (panel, _) => [Math.floor(panel / 2) % 3, 1],
};

const layDrawing = async (pixels: Uint8ClampedArray, { x, y }: Layout, step: Step, index: number) => {
  // A shirt's panel has its middle at y 105 and reaches the ball's rim.
  const drawing =
    step.name in motifs
      ? drawStep(motifs, step, index)
      : placed({ y: -92, scale: 0.88 }, drawStep(allOver, step, index));
  const size = { width: drawingSize, height: drawingSize };
  const drawn = await pixelsOfSvg(
    svg(size, placed({ x: drawingSize / 2, y: drawingSize / 2, scale: perDegree }, drawing)),
  );
  // Turns a layout value into a pixel position, with the half pixel taken off because pixels are
  // measured at their middles: 0 gives 299.5. The upper limit of 598.999 keeps the neighbour at
  // floor + 1 inside the drawing.
  const inDrawing = (value: number) =>
    Math.min(drawingSize - 1.001, Math.max(0, (value + 120) * perDegree - 0.5));
  for (let pixel = 0; pixel < x.length; pixel++) {
    const [across, down] = [inDrawing(x[pixel]), inDrawing(y[pixel])];
    const colour = [0, 0, 0];
    let cover = 0;
    for (let corner = 0; corner < 4; corner++) {
      // The low bit of `corner` picks the left or right column and the high bit the upper or lower
      // row.
      const from = ((Math.floor(down) + (corner >> 1)) * drawingSize + Math.floor(across) + (corner & 1)) * 4;
      const share =
        ((corner & 1 ? across % 1 : 1 - (across % 1)) *
          (corner >> 1 ? down % 1 : 1 - (down % 1)) *
          drawn[from + 3]) /
        255;
      // Colours are weighted by their alpha, so the colour of clear pixels can't bleed into an
      // edge; dividing by `cover` later restores their strength.
      for (let k = 0; k < 3; k++) colour[k] += drawn[from + k] * share;
      cover += share;
    }
    // A cover of 0 must be skipped, or the division would give NaN.
    if (cover > 0)
      lay(
        pixels,
        pixel,
        colour.map(part => part / cover),
        cover,
      );
  }
};

export const ballPicture = async ({ colours, paint = '' }: GearLook): Promise<Uint8Array> => {
  const bytesOf = (colour: string) => hex(colour).map(part => part * 255);
  const ground = [...bytesOf(colours[0]), 255];
  const pixels = new Uint8ClampedArray(cubePicture.width * cubePicture.height * 4).map(
    (_, k) => ground[k % 4],
  );
  // Steps are laid in the order they are written, so a later one covers an earlier one.
  for (const [index, step] of readSteps(paint, colours).entries()) {
    const [name, on = 'both'] = step.name.split('_');
    const layout = layoutOf(on);
    // Names without a panel rule are drawings, and get their step back with the layout cut off the
    // name.
    if (!(name in byPanel)) {
      await layDrawing(pixels, layout, { ...step, name }, index);
      continue;
    }
    const dyes = step.colours.map(bytesOf);
    layout.toSeam.forEach((far, pixel) => {
      const [dye, cover] = byPanel[name](layout.panel[pixel], far);
      if (cover > 0) lay(pixels, pixel, dyes[dye], cover);
    });
  }
  const fine = await webpOfPixels(pixels, cubePicture, 80);
  return fine.length > mostBytes ? webpOfPixels(pixels, cubePicture, 40) : fine;
};
